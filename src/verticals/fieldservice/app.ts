import type { ScreenTable, VerticalApp } from '../../kit';
import { JobCardScreen } from './card';
import {
  ContractDetailScreen,
  ContractsScreen,
  ContractTemplatesScreen,
  DueVisitsScreen,
} from './contracts';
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
import { MyPayScreen, StaffAndRolesScreen, StaffListScreen, StaffPerformanceScreen } from './team';

export const screens: ScreenTable = {
  Dashboard: { title: 'Dashboard', menu: 'Jobs', screen: DashboardScreen },
  RecordJob: { title: 'Record a Job', menu: 'Jobs', screen: RecordJobScreen },
  Dispatch: { title: 'Dispatch', menu: 'Jobs', screen: DispatchScreen },
  Board: { title: 'Job Board', menu: 'Jobs', screen: BoardScreen },
  JobCard: { title: 'Job', parent: 'Board', ids: ['jobId'], screen: JobCardScreen },
  Today: { title: "Today's Jobs", menu: 'Jobs', screen: TodayScreen },
  MyJobs: { title: 'My Jobs', menu: 'Jobs', screen: MyJobsScreen },
  Overdue: { title: 'Overdue Jobs', menu: 'Jobs', screen: OverdueScreen },
  Completed: { title: 'Awaiting Invoice', menu: 'Jobs', screen: CompletedScreen },

  Customers: { title: 'Customers', menu: 'Customers', screen: CustomersScreen },
  CustomerDetail: {
    title: 'Customer',
    parent: 'Customers',
    ids: ['customerId'],
    screen: CustomerDetailScreen,
  },
  DueVisits: { title: 'Due Visits', menu: 'Customers', screen: DueVisitsScreen },
  Contracts: { title: 'Contracts', menu: 'Customers', screen: ContractsScreen },
  ContractDetail: {
    title: 'Contract',
    parent: 'Contracts',
    ids: ['contractId'],
    screen: ContractDetailScreen,
  },
  ContractTemplates: {
    title: 'Contract Templates',
    menu: 'Customers',
    screen: ContractTemplatesScreen,
  },

  Money: { title: 'Money', menu: 'Money', screen: MoneyScreen },
  Owed: { title: 'Owed', menu: 'Money', screen: OwedScreen },
  Invoices: { title: 'Invoices', menu: 'Money', screen: InvoicesScreen },
  Arrears: { title: 'Arrears', menu: 'Money', screen: ArrearsScreen },
  Reconciliation: { title: 'Daily Reconciliation', menu: 'Money', screen: ReconciliationScreen },

  PartsUsed: { title: 'Parts Used Today', menu: 'Parts', screen: PartsUsedScreen },
  PartsStock: { title: 'Parts Stock', menu: 'Parts', screen: PartsStockScreen },
  PartsMarkup: { title: 'Parts Markup', menu: 'Parts', screen: PartsMarkupScreen },

  MyPay: { title: 'My Pay', menu: 'Team', screen: MyPayScreen },
  StaffList: { title: 'Who Works Here', menu: 'Team', screen: StaffListScreen },
  StaffPerformance: { title: 'Staff Performance', menu: 'Team', screen: StaffPerformanceScreen },
  StaffAndRoles: { title: 'Staff & Roles', menu: 'Team', screen: StaffAndRolesScreen },

  Revenue: { title: 'Revenue', menu: 'Reports', screen: RevenueScreen },
  Profit: { title: 'Profit & Loss', menu: 'Reports', screen: ProfitScreen },
  ByTechnician: { title: 'Revenue by Technician', menu: 'Reports', screen: ByTechnicianScreen },
  ByServiceType: {
    title: 'Revenue by Service Type',
    menu: 'Reports',
    screen: ByServiceTypeScreen,
  },

  ServicesAndPrices: {
    title: 'Services & Prices',
    menu: 'Business',
    screen: ServicesAndPricesScreen,
  },
  CommissionRules: { title: 'Commission Rules', menu: 'Business', screen: CommissionRulesScreen },
  BusinessProfile: { title: 'Business Profile', menu: 'Business', screen: BusinessProfileScreen },
  BusinessSettings: {
    title: 'Business Settings',
    menu: 'Business',
    screen: BusinessSettingsScreen,
  },
};

/** What a business opens that sends technicians out and does nothing else. */
export const app: VerticalApp = {
  screens,
  staff: true,
  start: 'Dashboard',
  cta: { label: 'Record a Job', target: 'RecordJob' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'Board', label: 'Jobs' },
    { key: 'Dispatch', label: 'Dispatch' },
    { key: 'MyJobs', label: 'My jobs' },
  ],
};
