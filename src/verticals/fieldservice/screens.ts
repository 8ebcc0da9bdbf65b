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
import { MyPayScreen, StaffListScreen, StaffPerformanceScreen } from './office/team';

export const screens: ScreenTable = {
  ...section('Jobs', 'day', {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    RecordJob: { title: 'Record a Job', for: 'work', screen: RecordJobScreen },
    Dispatch: { title: 'Dispatch', screen: DispatchScreen },
    Board: { title: 'Job Board', screen: BoardScreen },
    Today: { title: "Today's Jobs", for: 'work', screen: TodayScreen },
    MyJobs: { title: 'My Jobs', for: 'work', screen: MyJobsScreen },
    Overdue: { title: 'Overdue Jobs', screen: OverdueScreen },
    Completed: { title: 'Awaiting Invoice', screen: CompletedScreen },
    JobCard: { title: 'Job', for: 'work', parent: 'Board', ids: ['jobId'], screen: JobCardScreen },
  }),
  ...section('Customers', 'day', {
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
  ...section('Money', 'day', {
    Money: { title: 'Money', screen: MoneyScreen },
    Owed: { title: 'Owed', screen: OwedScreen },
    Invoices: { title: 'Invoices', for: 'business', screen: InvoicesScreen },
    Arrears: { title: 'Arrears', screen: ArrearsScreen },
    Reconciliation: { title: 'Daily Reconciliation', screen: ReconciliationScreen },
  }),
  ...section('Parts', 'day', {
    PartsUsed: { title: 'Parts Used Today', screen: PartsUsedScreen },
    PartsStock: { title: 'Parts Stock', screen: PartsStockScreen },
    PartsMarkup: { title: 'Parts Markup', for: 'business', screen: PartsMarkupScreen },
  }),
  ...section('Team', 'business', {
    MyPay: { title: 'My Pay', for: 'work', screen: MyPayScreen },
    StaffList: { title: 'Who Works Here', for: 'day', screen: StaffListScreen },
    StaffPerformance: { title: 'Staff Performance', screen: StaffPerformanceScreen },
  }),
  ...section('Reports', 'business', {
    Revenue: { title: 'Revenue', screen: RevenueScreen },
    Profit: { title: 'Profit & Loss', screen: ProfitScreen },
    ByTechnician: { title: 'Revenue by Technician', screen: ByTechnicianScreen },
    ByServiceType: { title: 'Revenue by Service Type', screen: ByServiceTypeScreen },
  }),
  ...section('Business', 'business', {
    ServicesAndPrices: { title: 'Services & Prices', screen: ServicesAndPricesScreen },
    CommissionRules: { title: 'Commission Rules', screen: CommissionRulesScreen },
    BusinessProfile: { title: 'Business Profile', screen: BusinessProfileScreen },
    BusinessSettings: { title: 'Business Settings', screen: BusinessSettingsScreen },
  }),
};
