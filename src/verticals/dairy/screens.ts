import type { ScreenTable } from '../../kit';
import { buyerScreens } from './buyers/screens';
import { milkScreens } from './milk/screens';
import { officeScreens } from './office/screens';
import { payoutScreens } from './payout/screens';
import { qualityScreens } from './quality/screens';

/** In the order of the menu. */
export const screens: ScreenTable = {
  ...milkScreens,
  ...payoutScreens,
  ...buyerScreens,
  ...qualityScreens,
  ...officeScreens,
};
