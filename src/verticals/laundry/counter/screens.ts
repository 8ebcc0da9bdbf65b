import type { ScreenTable } from '../../../kit';
import { OWNERS } from '../roles';
import { LaundryDeliveryScreen } from './delivery';
import { LaundryIntakeScreen } from './intake';
import { LaundryMyWorkScreen } from './myWork';
import { LaundryOverdueScreen } from './overdue';
import { LaundryOwedScreen } from './owed';
import { LaundryRackScreen } from './rack';
import { LaundryTodayScreen } from './today';
import { LaundryUncollectedScreen } from './uncollected';

export const counterScreens: ScreenTable = {
  'laundry-intake': { title: 'New ticket', menu: 'Counter', screen: LaundryIntakeScreen },
  'laundry-rack': { title: 'The rack', menu: 'Counter', screen: LaundryRackScreen },
  'laundry-overdue': {
    title: 'Overdue',
    menu: 'Counter',
    parent: 'laundry-rack',
    screen: LaundryOverdueScreen,
  },
  'laundry-today': { title: 'Today', menu: 'Counter', screen: LaundryTodayScreen },
  'laundry-my-work': { title: 'My work', menu: 'Counter', screen: LaundryMyWorkScreen },
  'laundry-uncollected': {
    title: 'Uncollected',
    menu: 'Counter',
    roles: OWNERS,
    screen: LaundryUncollectedScreen,
  },
  'laundry-owed': { title: 'Owed', menu: 'Counter', screen: LaundryOwedScreen },
  'laundry-delivery': { title: 'Delivery', menu: 'Counter', screen: LaundryDeliveryScreen },
};
