import type { ScreenTable } from '../../../kit';
import { DairyCollectScreen } from './collect';
import { DairyDashboardScreen } from './dashboard';
import { DairyFarmersScreen } from './farmers';
import { DairyMyShiftScreen, DairyShiftScreen } from './shift';

export const milkScreens: ScreenTable = {
  'dairy-collect': { title: 'Record collection', menu: 'Milk', screen: DairyCollectScreen },
  dairy: { title: 'Today', menu: 'Milk', screen: DairyDashboardScreen },
  'dairy-shift': { title: 'This shift', menu: 'Milk', screen: DairyShiftScreen },
  'dairy-my-shift': { title: 'My shift', menu: 'Milk', screen: DairyMyShiftScreen },
  'dairy-farmers': { title: 'Farmers', menu: 'Farmers', screen: DairyFarmersScreen },
};
