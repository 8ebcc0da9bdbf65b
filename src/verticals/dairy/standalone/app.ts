import type { VerticalApp } from '../../../kit';
import { screens } from './screens';

/** What a demo link opens: the dairy in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'record',
  darkMode: true,
  open: ['Home', 'Collection'],
  tabs: [
    { key: 'record', label: 'Record' },
    { key: 'shift', label: 'Shift' },
    { key: 'register', label: 'Register' },
    { key: 'payout', label: 'Payout' },
    { key: 'quality', label: 'Quality' },
    { key: 'loss', label: 'Loss' },
    { key: 'farmers', label: 'Farmers' },
  ],
};
