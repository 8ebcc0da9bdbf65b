/*
 * Describes the laundry to the app's shell: it opens on the dashboard, which is not among the four
 * tabs, while main button and search lead to screens that are.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'laundry-dashboard',
  cta: { label: 'New ticket', target: 'laundry-intake' },
  search: { label: 'Search a ticket or customer', target: 'laundry-rack' },
  tabs: [
    { key: 'laundry-intake', label: 'Intake' },
    { key: 'laundry-rack', label: 'Rack' },
    { key: 'laundry-today', label: 'Today' },
    { key: 'laundry-uncollected', label: 'Uncollected' },
  ],
  roleNote:
    'Staff take in and hand out. Only the owner sees the money and what is still on the shelf.',
};
