/*
 * Gathers the butchery's screens into one table, from which a screen is found by its key. Each
 * section gives a heading, an access level for its group and the entries themselves; an entry with
 * its own `for` names a different level from its group. The keys are also what other screens pass
 * to go, such as 'today' from the dashboard and 'yield' from the reports menu, so renaming one
 * means changing those callers too.
 */
import { type ScreenTable, section } from '../../kit';
import { CarcassStatusScreen, CarcassYieldScreen, ReceiveCarcassScreen } from './carcass';
import { CommissionScreen, CrewScreen, MyEarningsScreen, MySalesScreen, StaffScreen } from './crew';
import { CustomerStatementScreen, CustomersScreen, OwedScreen } from './customers';
import { DailyTakingsScreen, DayCloseScreen, TodayScreen, VarianceScreen } from './day';
import { DashboardScreen, ExpensesScreen, ProfitScreen, ReportsScreen } from './reports';
import { RecordSaleScreen } from './sell';
import { AnimalTypesScreen, AuditScreen, CutsAndPricesScreen, SettingsScreen } from './setup';

/**
 * The sections are spread into a single object, so a key must be unique across all of them: a
 * later entry with the same key would silently replace the earlier one. The customer statement
 * lists its id as optional, so it has to cope with being opened without a customer.
 */
export const screens: ScreenTable = {
  ...section('Sales', 'work', {
    'record-sale': { title: 'Record Sale', screen: RecordSaleScreen },
    today: { title: 'Today', screen: TodayScreen },
  }),
  ...section('Carcass', 'work', {
    'receive-carcass': { title: 'Receive Carcass', screen: ReceiveCarcassScreen },
    'carcass-status': { title: 'Carcass Status', screen: CarcassStatusScreen },
  }),
  ...section('Money', 'day', {
    money: { title: 'Daily Takings', for: 'business', screen: DailyTakingsScreen },
    owed: { title: 'Credit & Arrears', for: 'work', screen: OwedScreen },
    'day-close': { title: 'Close Day', screen: DayCloseScreen },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Credit Customers', screen: CustomersScreen },
    'customer-statement': {
      title: 'Customer Statement',
      optional: ['id'],
      screen: CustomerStatementScreen,
    },
  }),
  ...section('Reports', 'business', {
    dashboard: { title: 'Dashboard', for: 'day', screen: DashboardScreen },
    profit: { title: 'Profit & Loss', screen: ProfitScreen },
    yield: { title: 'Carcass Yield', for: 'work', screen: CarcassYieldScreen },
    variance: { title: 'Variance', screen: VarianceScreen },
    reports: { title: 'Reports Hub', screen: ReportsScreen },
    expenses: { title: 'Expenses', for: 'work', screen: ExpensesScreen },
  }),
  ...section('Staff', 'work', {
    'staff-roles': { title: 'Staff & Roles', screen: StaffScreen },
    commission: { title: 'Commission Rules', for: 'business', screen: CommissionScreen },
    crew: { title: 'Crew Pay', for: 'business', screen: CrewScreen },
    'my-sales': { title: 'My Sales', screen: MySalesScreen },
    'my-earnings': { title: 'My Earnings', screen: MyEarningsScreen },
  }),
  ...section('Settings', 'work', {
    cuts: { title: 'Cuts & Prices', screen: CutsAndPricesScreen },
    animals: { title: 'Animal Types', screen: AnimalTypesScreen },
    settings: { title: 'Business Settings', screen: SettingsScreen },
  }),
  ...section('Compliance', 'business', { audit: { title: 'Audit Log', screen: AuditScreen } }),
};
