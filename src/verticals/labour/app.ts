/*
 * Sets up the labour app around its screens: where it starts, its main action, its search and its
 * tabs, with each target given as a route name.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'labour',
  cta: { label: 'Mark attendance', target: 'labour-mark-attendance' },
  search: { label: 'Search a worker', target: 'labour-guards' },
  tabs: [
    { key: 'labour', label: 'Today' },
    { key: 'labour-mark-attendance', label: 'Attendance' },
    { key: 'labour-guards', label: 'Workers' },
    { key: 'labour-invoices', label: 'Invoices' },
  ],
  roleNote: 'Who came is marked at the site. Pay and invoices follow from it.',
};
