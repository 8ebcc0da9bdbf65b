import type { ScreenTable } from '../../kit';
import { buyerScreens } from './buyers/screens';
import { milkScreens } from './milk/screens';
import { officeScreens } from './office/screens';
import { payoutScreens } from './payout/screens';
import { qualityScreens } from './quality/screens';

export const screens: ScreenTable = {
  ...milkScreens,
  ...qualityScreens,
  ...payoutScreens,
  ...buyerScreens,
  ...officeScreens,
};
