import type { VerticalApp } from '../../../kit';
import { screens } from './screens';

/** What a demo link opens: the daycare in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'checkin',
  darkMode: true,
  open: ['Attendance', 'Collections'],
  tabs: [
    { key: 'checkin', label: 'Check in' },
    { key: 'onsite', label: 'On site' },
    { key: 'register', label: 'Register' },
    { key: 'arrears', label: 'Fees' },
    { key: 'ratios', label: 'Rooms' },
    { key: 'reports', label: 'Reports' },
  ],
};
