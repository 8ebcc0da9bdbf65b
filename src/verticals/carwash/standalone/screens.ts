/*
 * Builds the screen table of the standalone carwash app, from which a screen is opened by its key,
 * such as `record` or `my-pay`. The screens themselves come from the sibling modules. `section`
 * takes a heading, a level of access and a group of entries, and the results are spread into one
 * flat object. Where an entry has a `for` of its own, that level counts in place of the section's.
 * Keys have to differ across sections, since a later spread silently replaces an earlier entry of
 * the same key.
 */
import { type ScreenTable, section } from '../../../kit';
import { RecordScreen } from '../record';
import { AuditScreen, DataUseScreen, SettingsScreen } from './business';
import { AccountsScreen, CustomersScreen, RetentionScreen } from './customers';
import { BookingsScreen, QueueScreen, TodayScreen } from './day';
import { DashboardScreen, ProfitScreen, ReportsScreen, VarianceScreen } from './figures';
import { MoneyScreen, OwedScreen, ShiftScreen } from './money';
import { ClassesScreen, ServicesScreen } from './prices';
import { CommissionScreen, CrewScreen, MyJobsScreen, MyPayScreen, StaffScreen } from './staff';
import { ExpensesScreen, StockScreen } from './stock';

/**
 * The level decides who gets in. Person 2 of the tests opens `shift`, a `day` screen, but is kept
 * out of `profit`, a `business` one. `my-jobs` sits in a `business` section yet opens for
 * attendant-level person 3 through its own `for: 'work'`, so moving it or dropping that field
 * changes who can see it.
 */
export const screens: ScreenTable = {
  ...section('Jobs', 'work', {
    record: { title: 'New job', screen: RecordScreen },
    today: { title: 'Today’s jobs', screen: TodayScreen },
    queue: { title: 'Queue', screen: QueueScreen },
    book: { title: 'Bookings', screen: BookingsScreen },
  }),
  ...section('Money', 'day', {
    money: { title: 'Daily takings', screen: MoneyScreen },
    owed: { title: 'Credit & arrears', screen: OwedScreen },
    shift: { title: 'Shift & drawer', screen: ShiftScreen },
    variance: { title: 'Variance', for: 'business', screen: VarianceScreen },
  }),
  ...section('Customers', 'business', {
    customers: { title: 'Customers', screen: CustomersScreen },
    accounts: { title: 'Corporate accounts', screen: AccountsScreen },
    retention: { title: 'Lapsed customers', screen: RetentionScreen },
  }),
  ...section('Staff', 'business', {
    staff: { title: 'Staff & roles', screen: StaffScreen },
    commission: { title: 'Commission rules', screen: CommissionScreen },
    crew: { title: 'Crew pay', screen: CrewScreen },
    'my-jobs': { title: 'My jobs', for: 'work', screen: MyJobsScreen },
    'my-pay': { title: 'My pay', for: 'work', screen: MyPayScreen },
  }),
  ...section('Stock', 'work', {
    stock: { title: 'Stock on hand', screen: StockScreen },
  }),
  ...section('Reporting & accounting', 'business', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    profit: { title: 'Profit & loss', screen: ProfitScreen },
    reports: { title: 'Reports', screen: ReportsScreen },
    expenses: { title: 'Expenses', screen: ExpensesScreen },
    audit: { title: 'Audit log', screen: AuditScreen },
  }),
  ...section('Settings', 'work', {
    services: { title: 'Services & prices', screen: ServicesScreen },
    classes: { title: 'Vehicle classes', screen: ClassesScreen },
    settings: { title: 'Business settings', screen: SettingsScreen },
    datause: { title: 'How your records are used', for: 'owner', screen: DataUseScreen },
  }),
};
