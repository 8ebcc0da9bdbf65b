import type { VerticalApp } from '../../../kit';
import { screens } from './screens';

/** What a demo link opens: the yard in a frame of its own. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  darkMode: true,
  // Who may do what is one of its samples.
  staff: false,
  open: ['Home', 'Bookings'],
  tabs: [
    { key: 'dashboard', label: 'Today' },
    { key: 'checkadate', label: 'Check' },
    { key: 'newbooking', label: 'New' },
    { key: 'outrightnow', label: 'Out' },
    { key: 'todaysreturns', label: 'Back' },
    { key: 'takepayment', label: 'Pay' },
  ],
};
