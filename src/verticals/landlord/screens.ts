import type { ScreenTable } from '../../kit';
import { LandlordDashboardScreen } from './host';
import { LandlordUnitsScreen } from './portfolio';

export const screens: ScreenTable = {
  landlord: { title: 'Rent', menu: 'Landlord', for: 'work', screen: LandlordDashboardScreen },
  'landlord-units': {
    title: 'Units',
    parent: 'landlord',
    for: 'business',
    screen: LandlordUnitsScreen,
  },
};
