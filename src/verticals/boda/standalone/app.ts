import type { VerticalApp } from '../../../kit';
import { screens } from './screens';

/** What a demo link opens: the fleet in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'record',
  darkMode: true,
  open: ['Collections', 'Bikes'],
  tabs: [
    { key: 'record', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'notremitted', label: 'Not in' },
    { key: 'arrears', label: 'Arrears' },
    { key: 'riders', label: 'Riders' },
    { key: 'bikes', label: 'Bikes' },
    { key: 'repairs', label: 'Repairs' },
  ],
};
