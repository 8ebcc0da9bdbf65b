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

const optional = ['clientId'] as const;
const ofClient = { parent: 'rt-client-detail', ids: ['clientId'] } as const;

export const screens: ScreenTable = {
  ...section('Time', 'work', {
    'rt-dashboard': { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    'rt-log-time': { title: 'Log Time', optional, screen: LogTimeScreen },
    'rt-my-timesheet': { title: 'My Timesheet', screen: MyTimesheetScreen },
    'rt-all-timesheets': { title: 'All Timesheets', for: 'business', screen: AllTimesheetsScreen },
    'rt-time-by-client': { title: 'Time by Client', for: 'business', screen: TimeByClientScreen },
  }),
  ...section('Clients', 'business', {
    'rt-clients': { title: 'Clients', for: 'work', screen: ClientsScreen },
    'rt-new-client': {
      title: 'New Client',
      for: 'work',
      menu: false,
      parent: 'rt-clients',
      screen: NewClientScreen,
    },
    'rt-client-detail': {
      title: 'Client',
      for: 'work',
      parent: 'rt-clients',
      ids: ['clientId'],
      screen: ClientDetailScreen,
    },
    'rt-client-statement': { title: 'Statement', for: 'day', ...ofClient, screen: StatementScreen },
    'rt-edit-terms': { title: 'Edit Retainer Terms', ...ofClient, screen: EditTermsScreen },
    'rt-profitability': { title: 'Client Profitability', screen: ProfitabilityScreen },
    'rt-unprofitable': { title: 'Unprofitable Clients', screen: UnprofitableScreen },
  }),
  ...section('Money', 'day', {
    'rt-record-payment': { title: 'Record Payment', optional, screen: RecordPaymentScreen },
    'rt-payments-today': { title: 'Payments Today', screen: PaymentsTodayScreen },
    'rt-arrears': { title: 'Arrears', screen: ArrearsScreen },
    'rt-arrears-aging': { title: 'Arrears Aging', screen: AgingScreen },
    'rt-invoices': { title: 'Invoices', for: 'business', screen: InvoicesScreen },
    'rt-generate-invoice': {
      title: 'Generate Invoice',
      for: 'business',
      menu: false,
      parent: 'rt-invoices',
      optional,
      screen: GenerateInvoiceScreen,
    },
    'rt-expenses': { title: 'Expenses', for: 'business', screen: ExpensesScreen },
  }),
  ...section('Reports', 'business', {
    'rt-monthly-revenue': { title: 'Monthly Revenue', screen: MonthlyRevenueScreen },
    'rt-revenue-by-client': { title: 'Revenue by Client', screen: RevenueByClientScreen },
    'rt-collection-rate': { title: 'Collection Rate', screen: CollectionRateScreen },
    'rt-pnl': { title: 'P&L', screen: PnlScreen },
    'rt-staff-utilization': { title: 'Staff Utilization', screen: UtilizationScreen },
  }),
  ...section('Settings', 'business', {
    'rt-staff-roles': { title: 'Staff & Roles', for: 'owner', screen: StaffRolesScreen },
    'rt-business-profile': { title: 'Business Profile', screen: BusinessProfileScreen },
    'rt-retainer-rules': { title: 'Retainer Rules', screen: RulesScreen },
  }),
};
