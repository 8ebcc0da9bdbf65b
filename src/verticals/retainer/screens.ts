/*
 * Gathers the screens of the retainer vertical into one table, grouped in five sections, which the
 * tests walk through and open by key. An entry joins a key to a title and a component, and may add
 * who it is for, its parent screen and the ids it needs. The components come from four
 * neighbouring modules and get their ids as props, so the names listed here have to match the
 * props they declare.
 */
import { type ScreenTable, section } from '../../kit';
import {
  ClientDetailScreen,
  ClientsScreen,
  EditTermsScreen,
  NewClientScreen,
  StatementScreen,
} from './clients';
import {
  AgingScreen,
  ArrearsScreen,
  CollectionRateScreen,
  GenerateInvoiceScreen,
  InvoicesScreen,
  MonthlyRevenueScreen,
  PaymentsTodayScreen,
  RecordPaymentScreen,
} from './money';
import {
  BusinessProfileScreen,
  DashboardScreen,
  ExpensesScreen,
  PnlScreen,
  ProfitabilityScreen,
  RevenueByClientScreen,
  RulesScreen,
  StaffRolesScreen,
  UnprofitableScreen,
  UtilizationScreen,
} from './office';
import { AllTimesheetsScreen, LogTimeScreen, MyTimesheetScreen, TimeByClientScreen } from './time';

/**
 * For screens that work with or without a client. Log Time, for example, opens with the client
 * already chosen when it is reached from one, and otherwise asks for one. `as const` keeps the
 * literal name in the type instead of widening it to string.
 */
const optional = ['clientId'] as const;
/**
 * Shared by the screens below a single client. They make no sense without a `clientId`, so it
 * stands under `ids` and not under `optional`, and their parent is the client's own screen.
 */
const ofClient = { parent: 'rt-client-detail', ids: ['clientId'] } as const;

/**
 * The keys are also written out as plain text elsewhere: the time screens go to `rt-log-time` and
 * `rt-client-detail`, and the tests open screens by key. Rename them together. The two entries
 * with `menu: false` name a parent, the list that they belong to.
 */
export const screens: ScreenTable = {
  ...section('Time', 'work', {
    'rt-dashboard': { title: 'Dashboard', for: 'day', screen: DashboardScreen },
    'rt-log-time': { title: 'Log Time', optional, screen: LogTimeScreen },
    'rt-my-timesheet': { title: 'My Timesheet', screen: MyTimesheetScreen },
    'rt-all-timesheets': { title: 'All Timesheets', screen: AllTimesheetsScreen },
    'rt-time-by-client': { title: 'Time by Client', screen: TimeByClientScreen },
  }),
  ...section('Clients', 'work', {
    'rt-clients': { title: 'Clients', screen: ClientsScreen },
    'rt-new-client': {
      title: 'New Client',
      menu: false,
      parent: 'rt-clients',
      screen: NewClientScreen,
    },
    'rt-client-detail': {
      title: 'Client',
      parent: 'rt-clients',
      ids: ['clientId'],
      screen: ClientDetailScreen,
    },
    'rt-client-statement': { title: 'Statement', ...ofClient, screen: StatementScreen },
    'rt-edit-terms': {
      title: 'Edit Retainer Terms',
      for: 'business',
      ...ofClient,
      screen: EditTermsScreen,
    },
    'rt-profitability': {
      title: 'Client Profitability',
      for: 'business',
      screen: ProfitabilityScreen,
    },
    'rt-unprofitable': {
      title: 'Unprofitable Clients',
      for: 'business',
      screen: UnprofitableScreen,
    },
  }),
  ...section('Money', 'work', {
    'rt-record-payment': { title: 'Record Payment', optional, screen: RecordPaymentScreen },
    'rt-payments-today': { title: 'Payments Today', screen: PaymentsTodayScreen },
    'rt-arrears': { title: 'Arrears', screen: ArrearsScreen },
    'rt-arrears-aging': { title: 'Arrears Aging', screen: AgingScreen },
    'rt-invoices': { title: 'Invoices', screen: InvoicesScreen },
    'rt-generate-invoice': {
      title: 'Generate Invoice',
      menu: false,
      parent: 'rt-invoices',
      optional,
      screen: GenerateInvoiceScreen,
    },
    'rt-expenses': { title: 'Expenses', screen: ExpensesScreen },
  }),
  ...section('Reports', 'business', {
    'rt-monthly-revenue': { title: 'Monthly Revenue', screen: MonthlyRevenueScreen },
    'rt-revenue-by-client': { title: 'Revenue by Client', screen: RevenueByClientScreen },
    'rt-collection-rate': { title: 'Collection Rate', screen: CollectionRateScreen },
    'rt-pnl': { title: 'P&L', screen: PnlScreen },
    'rt-staff-utilization': { title: 'Staff Utilization', for: 'work', screen: UtilizationScreen },
  }),
  ...section('Settings', 'work', {
    'rt-staff-roles': { title: 'Staff & Roles', for: 'owner', screen: StaffRolesScreen },
    'rt-business-profile': { title: 'Business Profile', screen: BusinessProfileScreen },
    'rt-retainer-rules': { title: 'Retainer Rules', screen: RulesScreen },
  }),
};
