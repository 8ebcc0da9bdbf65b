/*
 * Merges the daycare's four screen tables into one; of two equal keys, the later spread wins.
 */
import type { ScreenTable } from '../../kit';
import { careScreens } from './care/screens';
import { doorScreens } from './door/screens';
import { feeScreens } from './fees/screens';
import { officeScreens } from './office/screens';

export const screens: ScreenTable = {
  ...doorScreens,
  ...careScreens,
  ...feeScreens,
  ...officeScreens,
};
