import { type ScreenTable, section } from '../../../kit';
import {
  ExpensesByCategoryScreen,
  RecordExpenseScreen,
  RecurringExpensesScreen,
  UpstreamCostScreen,
} from './expenses';
import {
  ChurnScreen,
  CollectionsReportScreen,
  EquipmentReportScreen,
  ExpensesReportScreen,
  GrowthScreen,
  NetworkReportScreen,
  PnlScreen,
  ServiceReportScreen,
} from './reports';
import {
  AuditScreen,
  BillingRulesScreen,
  PackagesScreen,
  ProfileScreen,
  StaffScreen,
} from './setup';

export const screens: ScreenTable = {
  ...section('Expenses and reports', 'business', {
    'record-expense': { title: 'Record an expense', for: 'day', screen: RecordExpenseScreen },
    'expenses-by-category': { title: 'Expenses by category', screen: ExpensesByCategoryScreen },
    recurring: { title: 'Recurring expenses', screen: RecurringExpensesScreen },
    upstream: { title: 'Upstream cost', screen: UpstreamCostScreen },
    pnl: { title: 'Profit and loss', screen: PnlScreen },
    'collections-report': { title: 'Collections report', screen: CollectionsReportScreen },
    'expenses-report': { title: 'Expenses report', screen: ExpensesReportScreen },
    growth: { title: 'Subscriber growth', screen: GrowthScreen },
    churn: { title: 'Suspensions and churn', screen: ChurnScreen },
    'service-report': { title: 'Service report', screen: ServiceReportScreen },
    'network-report': { title: 'Network report', screen: NetworkReportScreen },
    'equipment-report': { title: 'Equipment report', screen: EquipmentReportScreen },
  }),
  ...section('Business', 'business', {
    packages: { title: 'Packages & Pricing', screen: PackagesScreen },
    'billing-rules': { title: 'Billing Cycle & Rules', screen: BillingRulesScreen },
    profile: { title: 'WISP Profile', screen: ProfileScreen },
    staff: { title: 'Staff & Roles', for: 'owner', screen: StaffScreen },
    audit: { title: 'Audit log', screen: AuditScreen },
  }),
};
