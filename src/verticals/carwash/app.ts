/*
 * Describes the car wash app around its screen table: the start, the targets and the tab keys are
 * screen keys, so they must change together with that table.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'record',
  cta: { label: 'Record a wash', target: 'record' },
  search: { label: 'Search a number plate', target: 'today' },
  tabs: [
    { key: 'record', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'money', label: 'Money' },
    { key: 'owed', label: 'Owed' },
  ],
  roleNote: 'An attendant records and sees his own work. Only the owner sees all the money.',
};
