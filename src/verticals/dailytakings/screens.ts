import type { ScreenTable } from '../../kit';
import { CategoriesScreen } from './categories';
import { CountScreen } from './count';
import { DashboardScreen } from './dashboard';
import { MoneyScreen, UnsettledScreen } from './money';
import { MyShiftsScreen } from './myShifts';
import { ProfileScreen } from './profile';
import { RecordScreen } from './record';
import { SalesReportScreen } from './report';
import { MyEntriesScreen, TodayScreen } from './sales';
import { SetupScreen } from './setup';
import { StaffScreen } from './staff';
import { VarianceScreen } from './varianceHistory';

const roles = ['owner'];

/** Staff record sales and see their own; the money of the day is the owner's. */
export const screens: ScreenTable = {
  dashboard: { title: 'Dashboard', menu: 'Daily takings', roles, screen: DashboardScreen },
  record: { title: 'Record a sale', menu: 'Daily takings', screen: RecordScreen },
  today: {
    title: "Today's sales",
    menu: 'Daily takings',
    roles,
    optional: ['staffFilter'],
    screen: TodayScreen,
  },
  money: { title: 'Money', menu: 'Daily takings', roles, screen: MoneyScreen },
  count: { title: 'Count the till', menu: 'Daily takings', roles, screen: CountScreen },
  unsettled: { title: 'Unsettled cash', menu: 'Daily takings', roles, screen: UnsettledScreen },

  'my-entries': { title: 'My entries', menu: 'My view', screen: MyEntriesScreen },
  'my-shifts': { title: 'My shifts', menu: 'My view', screen: MyShiftsScreen },

  'sales-report': { title: 'Sales report', menu: 'Reports', roles, screen: SalesReportScreen },
  'variance-history': { title: 'Variance history', menu: 'Reports', roles, screen: VarianceScreen },

  staff: { title: 'Staff', menu: 'Business', roles, screen: StaffScreen },
  categories: { title: 'Categories', menu: 'Business', roles, screen: CategoriesScreen },
  profile: { title: 'Profile', menu: 'Business', roles, screen: ProfileScreen },
  setup: { title: 'Set-up', menu: 'Business', roles, screen: SetupScreen },
};
