import type { ScreenTable } from '../../kit';
import { EquipmentBookScreen } from './book';

export const screens: ScreenTable = {
  'equipment-book': { title: 'Book out', menu: 'Equipment hire', screen: EquipmentBookScreen },
};
