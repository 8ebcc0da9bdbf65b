import type { VerticalApp } from '../../kit';
import { screens } from './screens';

/** What a business opens that pays people and does nothing else. */
export const app: VerticalApp = {
  screens,
  darkMode: true,
  start: 'dashboard',
  cta: { label: 'Run payroll', target: 'run-payroll' },
  // An employee may open the first of them only, and finds their own screens beside it.
  tabs: [
    { key: 'dashboard', label: 'Dashboard' },
    { key: 'run-payroll', label: 'Run payroll' },
    { key: 'employees', label: 'Employees' },
    { key: 'filing-dashboard', label: 'Filings' },
  ],
};
