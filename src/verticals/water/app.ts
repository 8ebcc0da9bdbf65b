/*
 * Assembles the water vertical from its screens and the keys its buttons and tabs point to; the
 * start key 'water' is the second tab, while 'water-sell' comes first.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'water',
  cta: { label: 'Record sale', target: 'water-sell' },
  search: { label: 'Search a customer', target: 'water-customers' },
  tabs: [
    { key: 'water-sell', label: 'Sell' },
    { key: 'water', label: 'Today' },
    { key: 'water-rounds', label: 'Rounds' },
    { key: 'water-container-recon', label: 'Containers' },
  ],
  roleNote: 'A rider sees his own round. Only the owner sees the containers and the money.',
};
