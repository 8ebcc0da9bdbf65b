import type { ScreenTable } from '../../kit';
import { DairyFarmersScreen } from './milk/farmers';

export const screens: ScreenTable = {
  'dairy-farmers': { title: 'Farmers', menu: 'Dairy', screen: DairyFarmersScreen },
};
