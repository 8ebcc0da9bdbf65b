import type { ScreenTable } from '../../kit';
import { LandlordDashboardScreen } from './host';
import { LandlordUnitsScreen } from './portfolio';

export const screens: ScreenTable = {
  landlord: { title: 'Rent', menu: 'Landlord', screen: LandlordDashboardScreen },
  'landlord-units': { title: 'Units', parent: 'landlord', screen: LandlordUnitsScreen },
};
