import { type ScreenTable, section } from '../../../kit';
import { DairyCollectScreen } from './collect';
import { DairyDashboardScreen } from './dashboard';
import { DairyFarmersScreen } from './farmers';
import { DairyMyShiftScreen, DairyShiftScreen } from './shift';

export const milkScreens: ScreenTable = {
  ...section('Milk', 'work', {
    'dairy-collect': { title: 'Record collection', screen: DairyCollectScreen },
    dairy: { title: 'Today', for: 'day', screen: DairyDashboardScreen },
    'dairy-shift': { title: 'This shift', for: 'day', screen: DairyShiftScreen },
    'dairy-my-shift': { title: 'My shift', screen: DairyMyShiftScreen },
  }),
  ...section('Farmers', 'work', {
    'dairy-farmers': { title: 'Farmers', screen: DairyFarmersScreen },
  }),
};
