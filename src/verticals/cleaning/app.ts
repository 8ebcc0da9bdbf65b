/*
 * Puts the cleaning business together as an app: its screens, tabs, main button and theme, and the
 * screen on which each role starts.
 */
import { makeTheme, type VerticalApp } from '../../kit';
import { screens } from './screens';

const STARTS: Record<string, string> = {
  supervisor: 'week-schedule',
  crew_leader: 'my-sites',
  accountant: 'arrears',
};

export const app: VerticalApp = {
  screens,
  // A role without an entry, or nobody signed in, starts on the dashboard.
  start: me => STARTS[me?.role ?? ''] ?? 'dashboard',
  cta: { label: 'Record Payment', target: 'record-payment' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'today-visits', label: 'Today' },
    { key: 'clients', label: 'Clients' },
    { key: 'record-payment', label: 'Pay' },
    { key: 'arrears', label: 'Owed' },
  ],
  theme: mode => makeTheme(mode, '#0D9488'),
};
