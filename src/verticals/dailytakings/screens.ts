/*
 * Ties each screen key to its title, its component and the people it is for, grouped into the
 * sections of the app. The keys are what `go` and `link` are called with elsewhere: money.tsx goes
 * to "count" and "unsettled", and setup.tsx links to "record". Renaming a key therefore means
 * changing its callers too.
 */
import { type ScreenTable, section } from '../../kit';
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

/**
 * The second argument of `section` is the right for its entries, and `for` sets another one for a
 * single entry: the dashboard stands among the "day" screens but is for "business", and the staff
 * list is for "owner". All sections are spread into one object, so a key must be unique across
 * them, or the later entry replaces the earlier.
 */
export const screens: ScreenTable = {
  ...section('Daily takings', 'day', {
    dashboard: { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    record: { title: 'Record a sale', for: 'work', screen: RecordScreen },
    today: { title: "Today's sales", optional: ['staffFilter'], screen: TodayScreen },
    money: { title: 'Money', screen: MoneyScreen },
    count: { title: 'Count the till', screen: CountScreen },
    unsettled: { title: 'Unsettled cash', screen: UnsettledScreen },
  }),
  ...section('My view', 'work', {
    'my-entries': { title: 'My entries', screen: MyEntriesScreen },
    'my-shifts': { title: 'My shifts', screen: MyShiftsScreen },
  }),
  ...section('Reports', 'business', {
    'sales-report': { title: 'Sales report', screen: SalesReportScreen },
    'variance-history': { title: 'Variance history', screen: VarianceScreen },
  }),
  ...section('Business', 'business', {
    staff: { title: 'Staff', for: 'owner', screen: StaffScreen },
    categories: { title: 'Categories', screen: CategoriesScreen },
    profile: { title: 'Profile', screen: ProfileScreen },
    setup: { title: 'Set-up', screen: SetupScreen },
  }),
};
