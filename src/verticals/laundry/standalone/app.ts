import type { VerticalApp } from '../../../kit';
import { screens } from './screens';

/** What a demo link opens: the laundry in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'intake',
  darkMode: true,
  open: ['Tickets', 'Money'],
  tabs: [
    { key: 'intake', label: 'Take in' },
    { key: 'due', label: 'Due' },
    { key: 'ready', label: 'Ready' },
    { key: 'money', label: 'Money' },
    { key: 'owed', label: 'Owed' },
    { key: 'today', label: 'Today' },
    { key: 'overdue', label: 'Overdue' },
  ],
};
