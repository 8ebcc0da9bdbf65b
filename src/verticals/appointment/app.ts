/*
 * Declares the appointment app as plain data: its table of screens, where it starts, and its tabs.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Book', target: 'book' },
  tabs: [
    { key: 'dashboard', label: 'Today' },
    { key: 'diary', label: 'Diary' },
    { key: 'book', label: 'Book' },
    { key: 'clients', label: 'Clients' },
  ],
};
