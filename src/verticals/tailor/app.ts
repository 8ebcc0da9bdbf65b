/*
 * Describes the tailor app as data: its own screens and tabs, starting at `record`, and two
 * further screens under `together`. There `tailor-order` is kept out of the menu and names
 * `tailor` as its parent.
 */
import { section, type VerticalApp } from '../../kit';
import { screens } from './screens';
import { OrderListScreen } from './together/board';
import { ShortOrderScreen } from './together/order';

export const app: VerticalApp = {
  screens,
  together: section('Tailoring', 'work', {
    tailor: { title: 'Orders', screen: OrderListScreen },
    'tailor-order': {
      title: 'New order',
      menu: false,
      parent: 'tailor',
      screen: ShortOrderScreen,
    },
  }),
  staff: false,
  start: 'record',
  darkMode: true,
  open: ['Jobs', 'Money'],
  tabs: [
    { key: 'record', label: 'New job' },
    { key: 'due', label: 'Due' },
    { key: 'ready', label: 'Ready' },
    { key: 'money', label: 'Takings' },
    { key: 'quote', label: 'Quote' },
    { key: 'fittings', label: 'Fittings' },
    { key: 'shift', label: 'Close' },
  ],
};
