/*
 * Describes the credit app as plain data: its screens, starting point, main action and tabs, where
 * `start` and `target` repeat tab keys.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Record a sale', target: 'record-sale' },
  tabs: [
    { key: 'dashboard', label: 'Dashboard' },
    { key: 'record-sale', label: 'Sale' },
    { key: 'record-payment', label: 'Payment' },
    { key: 'customers', label: 'Customers' },
    { key: 'today-sales', label: 'Today' },
  ],
};
