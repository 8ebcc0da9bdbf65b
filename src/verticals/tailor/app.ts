import type { ScreenTable, VerticalApp } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { counterScreens } from './counter/screens';
import { moneyScreens } from './money/screens';
import { customerScreens, officeScreens } from './office/screens';
import { BulkScreen } from './samples/bulk';
import { SAMPLES } from './samples/samples';
import { workshopScreens } from './workshop/screens';

/** In the order of the menu. */
const screens: ScreenTable = {
  ...counterScreens,
  ...workshopScreens,
  ...customerScreens,
  ...moneyScreens,
  ...officeScreens,
  ...sampleScreens(SAMPLES),
  bulk: { title: 'Move several jobs', menu: 'Samples', for: 'business', screen: BulkScreen },
};

/** The workshop's own app, for a business that does nothing else, and behind the demo link. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'record',
  darkMode: true,
  tabs: [
    { key: 'record', label: 'New job' },
    { key: 'jobs', label: 'Jobs' },
    { key: 'due', label: 'Due' },
    { key: 'ready', label: 'Ready' },
    { key: 'shift', label: 'Close' },
  ],
};
