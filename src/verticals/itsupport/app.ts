/*
 * Joins the screen table to its ways in; log-ticket is the start, the main button and the first
 * tab at once.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'log-ticket',
  open: ['Tickets', 'Money', 'Clients', 'Time', 'Reports', 'Business'],
  cta: { label: 'Log a ticket', target: 'log-ticket' },
  tabs: [
    { key: 'log-ticket', label: 'Log' },
    { key: 'board', label: 'Board' },
    { key: 'ready', label: 'Ready' },
    { key: 'owed', label: 'Owed' },
  ],
};
