/*
 * Describes the salon to the app around it: start screen, main button, search and tabs, which name
 * screens by key and so must follow any renaming there.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles' },
  start: 'salon',
  cta: { label: 'Record a session', target: 'salon-record' },
  search: { label: 'Search a client', target: 'salon-clients' },
  tabs: [
    { key: 'salon-record', label: 'Record' },
    { key: 'salon-overview', label: 'Today' },
    { key: 'salon-diary', label: 'Diary' },
    { key: 'salon-variance', label: 'Variance' },
  ],
  roleNote: 'A stylist sees her own diary and her own earnings. Only the owner sees the variance.',
};
