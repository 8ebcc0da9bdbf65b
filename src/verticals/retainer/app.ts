/*
 * Joins the retainer screens and theme to their navigation, which refers to screens by key, so a
 * renamed key must change here too.
 */
import type { VerticalApp } from '../../kit';
import { theme } from './looks';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  theme,
  staff: { menu: 'Settings' },
  start: 'rt-dashboard',
  cta: { label: 'Log Time', target: 'rt-log-time' },
  tabs: [
    { key: 'rt-dashboard', label: 'Home' },
    { key: 'rt-my-timesheet', label: 'Timesheet' },
    { key: 'rt-log-time', label: 'Log' },
    { key: 'rt-clients', label: 'Clients' },
  ],
};
