/*
 * Describes the quote business to the kit as one `VerticalApp`; `start`, `cta` and `tabs` point at
 * screens by their keys.
 */
import type { VerticalApp } from '../../kit';
import { theme } from './looks';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles' },
  theme,
  start: 'qi-dashboard',
  cta: { label: 'New Quote', target: 'qi-create-quote' },
  tabs: [
    { key: 'qi-dashboard', label: 'Home' },
    { key: 'qi-quotes', label: 'Quotes' },
    { key: 'qi-invoices', label: 'Invoices' },
    { key: 'qi-customers', label: 'Customers' },
  ],
};
