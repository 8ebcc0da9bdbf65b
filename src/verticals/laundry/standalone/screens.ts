/*
 * Gathers the laundry's screens into one table, keyed by short names and grouped under headings
 * such as Tickets and Money. Each `section` call takes a heading, an audience and its entries, and
 * the results are spread into a single object, with the sample pages added at the end. Components
 * are passed by reference and not called here, so their loads start only when a screen is
 * rendered.
 */
import { type ScreenTable, section } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { AccountsScreen, CustomersScreen } from './customers';
import { DashboardScreen, MoneyScreen } from './dashboard';
import { RecordExpenseScreen } from './expenses';
import { IntakeScreen } from './intake';
import { MaintenanceScreen } from './machines';
import { DamageScreen, RewashScreen } from './mishaps';
import { OverdueScreen, ReadyScreen } from './notify';
import { PrepaidScreen } from './prepaid';
import { ProfitScreen } from './profit';
import { SAMPLES } from './samples';
import { ServicesScreen } from './services';
import { OnHandScreen, ShelfScreen } from './shelf';
import { ShiftScreen, VarianceScreen } from './shift';
import { StaffScreen } from './staff';
import { StockScreen } from './stock';
import { TemplateScreen } from './template';
import { MyJobsScreen, TodayScreen } from './tickets';

/**
 * Keys have to be unique over the whole table, not just within a section, because a later spread
 * silently replaces an earlier entry of the same key; the samples come last and would win over a
 * working screen. Where an entry has its own `for`, it names another audience than its section
 * does: `stock` is for 'work' inside a 'business' section. Titles here are separate from those the
 * screens give themselves, so "On hand" in this table is headed "On hand / shelf" on its page, and
 * a new title may have to be set in both places.
 */
export const screens: ScreenTable = {
  ...section('Tickets', 'work', {
    intake: { title: 'New ticket', screen: IntakeScreen },
    'my-jobs': { title: 'My jobs', screen: MyJobsScreen },
    today: { title: 'Today', screen: TodayScreen },
    ready: { title: 'Ready for pickup', screen: ReadyScreen },
    overdue: { title: 'Overdue', screen: OverdueScreen },
    'on-hand': { title: 'On hand', for: 'business', screen: OnHandScreen },
    shelf: { title: 'Shelf', screen: ShelfScreen },
    rewash: { title: 'Flag for rewash', screen: RewashScreen },
    damage: { title: 'Record damage', screen: DamageScreen },
    template: { title: 'Customer ticket', screen: TemplateScreen },
  }),
  ...section('Money', 'business', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    money: { title: 'Money today', for: 'day', screen: MoneyScreen },
    shift: { title: 'Close shift', for: 'day', screen: ShiftScreen },
    variance: { title: 'Variance report', screen: VarianceScreen },
    'record-expense': { title: 'Record expense', screen: RecordExpenseScreen },
    profit: { title: 'Profit', screen: ProfitScreen },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: CustomersScreen },
    accounts: { title: 'Corporate accounts', for: 'business', screen: AccountsScreen },
    prepaid: { title: 'Prepaid packages', screen: PrepaidScreen },
  }),
  ...section('Staff', 'business', {
    output: { title: 'Staff output', screen: StaffScreen },
  }),
  ...section('Shop', 'business', {
    services: { title: 'Services', screen: ServicesScreen },
    stock: { title: 'Consumables', for: 'work', screen: StockScreen },
    machines: { title: 'Machines', for: 'day', screen: MaintenanceScreen },
  }),

  ...sampleScreens(SAMPLES),
};
