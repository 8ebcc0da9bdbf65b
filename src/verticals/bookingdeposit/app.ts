/*
 * Ties screens and theme into one app definition; start, tabs and the call-to-action refer to
 * screens by key, so 'dashboard' is both start and first tab.
 */
import type { VerticalApp } from '../../kit';
import { theme } from './looks';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  theme,
  staff: { menu: 'Settings' },
  open: ['Overview', 'Bookings', 'Money', 'Customers', 'Items', 'Reports', 'Settings'],
  start: 'dashboard',
  cta: { label: 'New Booking', target: 'new-booking' },
  tabs: [
    { key: 'dashboard', label: 'Today' },
    { key: 'new-booking', label: 'Book' },
    { key: 'record-payment', label: 'Payment' },
    { key: 'calendar', label: 'Calendar' },
  ],
};
