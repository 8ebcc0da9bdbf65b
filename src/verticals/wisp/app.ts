/*
 * Describes this vertical to the kit: its screens, tabs, menu sections and colours. It starts on
 * the dashboard, and the payment form can be reached by tab and by the main button.
 */
import { makeTheme, type VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: 'staff',
  start: 'dashboard',
  open: [
    'Subscribers',
    'Billing',
    'Suspension',
    'Jobs and network',
    'Equipment',
    'Expenses and reports',
    'Business',
  ],
  cta: { label: 'Record Payment', target: 'record-payment' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'my-jobs', label: 'My jobs' },
    { key: 'subscribers', label: 'Subscribers' },
    { key: 'record-payment', label: 'Pay' },
  ],
  theme: mode => makeTheme(mode, '#2563EB'),
};
