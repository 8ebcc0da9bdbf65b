import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export { app as communityApp } from './community/app';

/** The app of every shop without a kind of its own, and the first one that a guest sees. */
export const app: VerticalApp = {
  screens,
  start: 'sell',
  tabs: [
    { key: 'sell', label: 'Sell' },
    { key: 'today', label: 'Today' },
    { key: 'expenses', label: 'Expenses' },
    { key: 'debts', label: 'Debts' },
    { key: 'products', label: 'Products' },
  ],
  cta: { label: 'New sale', target: 'sell' },
  roleNote: 'Staff sell, take payments and record expenses. Profit is for who runs the shop.',
  darkMode: true,
};
