import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { JobCardScreen } from './card';
import {
  ContractDetailScreen,
  ContractsScreen,
  ContractTemplatesScreen,
  DueVisitsScreen,
} from './contracts';
import { DESK, isDesk, OWNERS } from './crew';
import { CustomerDetailScreen, CustomersScreen } from './customers';
import {
  BoardScreen,
  CompletedScreen,
  DispatchScreen,
  MyJobsScreen,
  OverdueScreen,
  OwedScreen,
  TodayScreen,
} from './lists';
import { ArrearsScreen, InvoicesScreen, MoneyScreen, ReconciliationScreen } from './money';
import { PartsMarkupScreen, PartsStockScreen, PartsUsedScreen } from './parts';
import { RecordJobScreen } from './record';
import {
  ByServiceTypeScreen,
  ByTechnicianScreen,
  DashboardScreen,
  ProfitScreen,
  RevenueScreen,
} from './reports';
import {
  BusinessProfileScreen,
  BusinessSettingsScreen,
  CommissionRulesScreen,
  ServicesAndPricesScreen,
} from './setup';
import { MyPayScreen, StaffListScreen, StaffPerformanceScreen } from './team';

export const screens: ScreenTable = {
  ...section('Jobs', DESK, {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    RecordJob: { title: 'Record a Job', screen: RecordJobScreen },
    Dispatch: { title: 'Dispatch', screen: DispatchScreen },
    Board: { title: 'Job Board', screen: BoardScreen },
    Today: { title: "Today's Jobs", screen: TodayScreen },
    MyJobs: { roles: undefined, title: 'My Jobs', screen: MyJobsScreen },
    Overdue: { title: 'Overdue Jobs', screen: OverdueScreen },
    Completed: { title: 'Awaiting Invoice', screen: CompletedScreen },
  }),
  ...section('Customers', DESK, {
    Customers: { title: 'Customers', screen: CustomersScreen },
    DueVisits: { title: 'Due Visits', screen: DueVisitsScreen },
    Contracts: { title: 'Contracts', screen: ContractsScreen },
    ContractTemplates: { title: 'Contract Templates', screen: ContractTemplatesScreen },
  }),
  ...section('Money', DESK, {
    Money: { title: 'Money', screen: MoneyScreen },
    Owed: { title: 'Owed', screen: OwedScreen },
    Invoices: { title: 'Invoices', screen: InvoicesScreen },
    Arrears: { title: 'Arrears', screen: ArrearsScreen },
    Reconciliation: { title: 'Daily Reconciliation', screen: ReconciliationScreen },
  }),
  ...section('Parts', DESK, {
    PartsUsed: { title: 'Parts Used Today', screen: PartsUsedScreen },
    PartsStock: { title: 'Parts Stock', screen: PartsStockScreen },
    PartsMarkup: { title: 'Parts Markup', screen: PartsMarkupScreen },
  }),
  ...section('Team', DESK, {
    MyPay: { roles: undefined, title: 'My Pay', screen: MyPayScreen },
    // The owner's own list is the one that changes people.
    StaffList: {
      roles: DESK.filter(role => role !== 'owner'),
      title: 'Who Works Here',
      screen: StaffListScreen,
    },
    StaffPerformance: { roles: OWNERS, title: 'Staff Performance', screen: StaffPerformanceScreen },
  }),
  ...section('Reports', OWNERS, {
    Revenue: { title: 'Revenue', screen: RevenueScreen },
    Profit: { title: 'Profit & Loss', screen: ProfitScreen },
    ByTechnician: { title: 'Revenue by Technician', screen: ByTechnicianScreen },
    ByServiceType: { title: 'Revenue by Service Type', screen: ByServiceTypeScreen },
  }),
  ...section('Business', OWNERS, {
    ServicesAndPrices: { title: 'Services & Prices', screen: ServicesAndPricesScreen },
    CommissionRules: { title: 'Commission Rules', screen: CommissionRulesScreen },
    BusinessProfile: { title: 'Business Profile', screen: BusinessProfileScreen },
    BusinessSettings: { title: 'Business Settings', screen: BusinessSettingsScreen },
  }),

  JobCard: { title: 'Job', parent: 'Board', ids: ['jobId'], screen: JobCardScreen },
  CustomerDetail: {
    roles: DESK,
    title: 'Customer',
    parent: 'Customers',
    ids: ['customerId'],
    screen: CustomerDetailScreen,
  },
  ContractDetail: {
    roles: DESK,
    title: 'Contract',
    parent: 'Contracts',
    ids: ['contractId'],
    screen: ContractDetailScreen,
  },
};

/** What a business opens that sends technicians out and does nothing else. */
export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles', menu: 'Team' },
  start: me => (isDesk(me) ? 'Dashboard' : 'MyJobs'),
  cta: { label: 'Record a Job', target: 'RecordJob' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'Board', label: 'Jobs' },
    { key: 'Dispatch', label: 'Dispatch' },
    { key: 'MyJobs', label: 'My jobs' },
  ],
};
