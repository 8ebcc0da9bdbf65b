/*
 * Puts the daily takings app together: screens, tabs, main button and the PIN gate.
 */
import { may, type VerticalApp } from '../../kit';
import { PinGate } from './pinGate';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: false,
  // `dailyDashboard` is for 'business', so whoever lacks that right starts at their own entries.
  start: me => (may('business', me) ? 'dashboard' : 'my-entries'),
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'record', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'money', label: 'Money' },
    { key: 'my-entries', label: 'Mine' },
  ],
  cta: { label: 'Record a sale', target: 'record' },
  Gate: PinGate,
};
