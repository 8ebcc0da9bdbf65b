/*
 * Describes the staff attendance app to the kit: its screens, where it starts, its main button and
 * its tabs.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'StaffList',
  cta: { label: 'Clock in / out', target: 'ClockInOut' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'ClockInOut', label: 'Clock' },
    { key: 'PaySummary', label: 'Pay' },
    { key: 'StaffList', label: 'Staff' },
  ],
};
