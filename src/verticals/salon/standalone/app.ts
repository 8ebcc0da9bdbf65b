import type { VerticalApp } from '../../../kit';
import { screens } from './screens';

/** What a demo link opens: the salon in a frame of its own. */
export const app: VerticalApp = {
  screens,
  start: 'appointments',
  darkMode: true,
  staff: false,
  open: ['Appointments', 'Money'],
  tabs: [
    { key: 'appointments', label: 'Diary' },
    { key: 'calendar', label: 'Calendar' },
    { key: 'book', label: 'New' },
    { key: 'checkout', label: 'Checkout' },
    { key: 'money', label: 'Money' },
    { key: 'owed', label: 'Owed' },
    { key: 'shift', label: 'Shift' },
  ],
};
