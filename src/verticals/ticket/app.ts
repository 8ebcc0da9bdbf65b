/*
 * Describes the ticket app to the kit: its screens, start page, tabs and theme. The start, the
 * button's target and the tabs refer to screens by key.
 */
import { makeTheme, type VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: 'StaffPins',
  start: 'Dashboard',
  cta: { label: 'Scan tickets', target: 'GateScanner' },
  tabs: [
    { key: 'Dashboard', label: 'Events' },
    { key: 'GateScanner', label: 'Scan' },
    { key: 'SellWalkin', label: 'Sell' },
    { key: 'MyGate', label: 'My gate' },
  ],
  theme: mode => makeTheme(mode, '#3B82F6'),
};
