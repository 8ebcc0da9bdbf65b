/*
 * Sets up the gym app around its screens table: it starts on dashboard, the last tab, while its
 * main button leads to checkin, the first.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Check in', target: 'checkin' },
  darkMode: true,
  open: ['Check-in', 'Members'],
  tabs: [
    { key: 'checkin', label: 'Check in' },
    { key: 'innow', label: 'In now' },
    { key: 'members', label: 'Members' },
    { key: 'take', label: 'Payment' },
    { key: 'atrisk', label: 'At risk' },
    { key: 'classes', label: 'Classes' },
    { key: 'dashboard', label: 'Today' },
  ],
};
