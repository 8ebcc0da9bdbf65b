/*
 * Wires rent into the app shell; the start, button and tab keys must name entries of the imported
 * screens table.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { menu: 'Settings' },
  start: 'rent-dashboard',
  cta: { label: 'Record Payment', target: 'rent-record' },
  tabs: [
    { key: 'rent-dashboard', label: 'Home' },
    { key: 'rent-record', label: 'Record' },
    { key: 'rent-arrears', label: 'Arrears' },
    { key: 'rent-units', label: 'Units' },
  ],
};
