/*
 * Gathers the field service screens into one table, grouped into seven sections that are spread
 * into a single object. Each entry ties a key to a title and a screen component, and the key is
 * the name by which other code reaches it: RecordJobScreen goes to Today after a save, so renaming
 * that key here means changing it there too. The components come from the jobs, customers, money,
 * office folders, and nothing is computed here beyond the calls to section.
 */
import { type ScreenTable, section } from '../../kit';
import {
  ContractDetailScreen,
  ContractsScreen,
  ContractTemplatesScreen,
  DueVisitsScreen,
} from './customers/contracts';
import { CustomerDetailScreen, CustomersScreen } from './customers/customers';
import { JobCardScreen } from './jobs/card';
import {
  BoardScreen,
  CompletedScreen,
  DispatchScreen,
  MyJobsScreen,
  OverdueScreen,
  OwedScreen,
  TodayScreen,
} from './jobs/lists';
import { RecordJobScreen } from './jobs/record';
import { ArrearsScreen, InvoicesScreen, MoneyScreen, ReconciliationScreen } from './money/money';
import { PartsMarkupScreen, PartsStockScreen, PartsUsedScreen } from './money/parts';
import {
  ByServiceTypeScreen,
  ByTechnicianScreen,
  DashboardScreen,
  ProfitScreen,
  RevenueScreen,
} from './money/reports';
import {
  BusinessProfileScreen,
  BusinessSettingsScreen,
  CommissionRulesScreen,
  ServicesAndPricesScreen,
} from './office/setup';
import {
  MyPayScreen,
  StaffAndRolesScreen,
  StaffListScreen,
  StaffPerformanceScreen,
} from './office/team';

/**
 * Keys have to differ across all sections, not just within one: when two spread results hold the
 * same key, the later one replaces the earlier without an error. The detail entries JobCard,
 * CustomerDetail and ContractDetail name a parent, which is itself a key of this table, and list
 * the ids they are opened with, such as jobId under Board. Reports is the one section given
 * 'business' as its second argument, while the others pass 'work' and mark single entries with
 * their own "for", as PartsMarkup does.
 */
export const screens: ScreenTable = {
  ...section('Jobs', 'work', {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    RecordJob: { title: 'Record a Job', screen: RecordJobScreen },
    Dispatch: { title: 'Dispatch', for: 'day', screen: DispatchScreen },
    Board: { title: 'Job Board', screen: BoardScreen },
    Today: { title: "Today's Jobs", screen: TodayScreen },
    MyJobs: { title: 'My Jobs', screen: MyJobsScreen },
    Overdue: { title: 'Overdue Jobs', screen: OverdueScreen },
    Completed: { title: 'Awaiting Invoice', screen: CompletedScreen },
    JobCard: { title: 'Job', parent: 'Board', ids: ['jobId'], screen: JobCardScreen },
  }),
  ...section('Customers', 'work', {
    Customers: { title: 'Customers', screen: CustomersScreen },
    CustomerDetail: {
      title: 'Customer',
      parent: 'Customers',
      ids: ['customerId'],
      screen: CustomerDetailScreen,
    },
    DueVisits: { title: 'Due Visits', screen: DueVisitsScreen },
    Contracts: { title: 'Contracts', screen: ContractsScreen },
    ContractDetail: {
      title: 'Contract',
      parent: 'Contracts',
      ids: ['contractId'],
      screen: ContractDetailScreen,
    },
    ContractTemplates: { title: 'Contract Templates', screen: ContractTemplatesScreen },
  }),
  ...section('Money', 'work', {
    Money: { title: 'Money', for: 'day', screen: MoneyScreen },
    Owed: { title: 'Owed', screen: OwedScreen },
    Invoices: { title: 'Invoices', screen: InvoicesScreen },
    Arrears: { title: 'Arrears', screen: ArrearsScreen },
    Reconciliation: { title: 'Daily Reconciliation', for: 'day', screen: ReconciliationScreen },
  }),
  ...section('Parts', 'work', {
    PartsUsed: { title: 'Parts Used Today', screen: PartsUsedScreen },
    PartsStock: { title: 'Parts Stock', screen: PartsStockScreen },
    PartsMarkup: { title: 'Parts Markup', for: 'business', screen: PartsMarkupScreen },
  }),
  ...section('Team', 'work', {
    MyPay: { title: 'My Pay', screen: MyPayScreen },
    StaffList: { title: 'Staff List', screen: StaffListScreen },
    StaffAndRoles: { title: 'Staff & Roles', screen: StaffAndRolesScreen },
    StaffPerformance: {
      title: 'Staff Performance',
      for: 'business',
      screen: StaffPerformanceScreen,
    },
  }),
  ...section('Reports', 'business', {
    Revenue: { title: 'Revenue', screen: RevenueScreen },
    Profit: { title: 'Profit & Loss', screen: ProfitScreen },
    ByTechnician: { title: 'Revenue by Technician', screen: ByTechnicianScreen },
    ByServiceType: { title: 'Revenue by Service Type', screen: ByServiceTypeScreen },
  }),
  ...section('Business', 'work', {
    ServicesAndPrices: { title: 'Services & Prices', screen: ServicesAndPricesScreen },
    CommissionRules: { title: 'Commission Rules', for: 'business', screen: CommissionRulesScreen },
    BusinessProfile: { title: 'Business Profile', screen: BusinessProfileScreen },
    BusinessSettings: { title: 'Business Settings', screen: BusinessSettingsScreen },
  }),
};
