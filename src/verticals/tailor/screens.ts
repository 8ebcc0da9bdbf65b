import type { ScreenTable } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { counterScreens } from './counter/screens';
import { moneyScreens } from './money/screens';
import { customerScreens, officeScreens } from './office/screens';
import { BulkScreen } from './samples/bulk';
import { SAMPLES } from './samples/samples';
import { workshopScreens } from './workshop/screens';

/** In the order of the menu. */
export const screens: ScreenTable = {
  ...counterScreens,
  ...workshopScreens,
  ...customerScreens,
  ...moneyScreens,
  ...officeScreens,
  ...sampleScreens(SAMPLES),
  bulk: { title: 'Move several jobs', menu: 'Samples', for: 'business', screen: BulkScreen },
};
