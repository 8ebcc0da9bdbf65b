import { type ScreenTable, section } from '../../../kit';
import { LaundryDashboardScreen } from '../office/dashboard';
import { LaundryDeliveryScreen } from './delivery';
import { LaundryIntakeScreen } from './intake';
import { LaundryMyWorkScreen } from './myWork';
import { LaundryOverdueScreen } from './overdue';
import { LaundryRackScreen } from './rack';
import { LaundryTodayScreen } from './today';
import { LaundryUncollectedScreen } from './uncollected';

export const counterScreens: ScreenTable = section('Counter', 'work', {
  'laundry-dashboard': { title: 'Dashboard', for: 'day', screen: LaundryDashboardScreen },
  'laundry-intake': { title: 'New ticket', screen: LaundryIntakeScreen },
  'laundry-rack': { title: 'The rack', screen: LaundryRackScreen },
  'laundry-overdue': { title: 'Overdue', parent: 'laundry-rack', screen: LaundryOverdueScreen },
  'laundry-today': { title: 'Today', screen: LaundryTodayScreen },
  'laundry-my-work': { title: 'My work', screen: LaundryMyWorkScreen },
  'laundry-uncollected': {
    title: 'Uncollected',
    for: 'business',
    screen: LaundryUncollectedScreen,
  },
  'laundry-delivery': { title: 'Delivery', screen: LaundryDeliveryScreen },
});
