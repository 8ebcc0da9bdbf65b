import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { counterScreens } from './counter/screens';
import { moneyScreens } from './money/screens';
import { customerScreens, officeScreens } from './office/screens';
import { BulkScreen } from './samples/bulk';
import { SAMPLES } from './samples/samples';
import { OrderList } from './together/board';
import { ShortOrder } from './together/order';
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

export const app: VerticalApp = {
  screens,
  together: section('Tailoring', 'work', {
    tailor: { title: 'Orders', screen: OrderList },
    'tailor-order': {
      title: 'New order',
      menu: false,
      parent: 'tailor',
      screen: ShortOrder,
    },
  }),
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
