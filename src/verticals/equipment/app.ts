/*
 * Describes the equipment vertical to the app: its screens, where it starts, its main action,
 * search and tabs. The same screen names recur in several entries, such as 'equipment-book' in
 * both `cta` and `tabs`, so rename them together.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'equipment',
  cta: { label: 'Book out', target: 'equipment-book' },
  search: { label: 'Search an item or customer', target: 'equipment-customers' },
  tabs: [
    { key: 'equipment', label: 'Today' },
    { key: 'equipment-book', label: 'Book out' },
    { key: 'equipment-return', label: 'Return' },
    { key: 'equipment-availability', label: 'Free' },
  ],
  roleNote: 'Crew dispatch and count back in. Only the owner sees deposits and damage.',
};
