/*
 * Joins the milk and farmer screens into one table in which each key is the name a screen is
 * opened by, so renaming a key breaks whoever opens it. Only the dashboard and the whole shift are
 * marked for the day.
 */
import { type ScreenTable, section } from '../../../kit';
import { CollectScreen } from './collect';
import { DashboardScreen } from './dashboard';
import { FarmersScreen } from './farmers';
import { MyShiftScreen, ShiftScreen } from './shift';

export const milkScreens: ScreenTable = {
  ...section('Milk', 'work', {
    'dairy-collect': { title: 'Record collection', screen: CollectScreen },
    dairy: { title: 'Today', for: 'day', screen: DashboardScreen },
    'dairy-shift': { title: 'This shift', for: 'day', screen: ShiftScreen },
    'dairy-my-shift': { title: 'My shift', screen: MyShiftScreen },
  }),
  ...section('Farmers', 'work', {
    'dairy-farmers': { title: 'Farmers', screen: FarmersScreen },
  }),
};
