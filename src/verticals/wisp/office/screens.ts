/*
 * Builds the office part of the screen table, tying each key to a title and a component. The
 * components come from the expense, report and setup modules, and two `section` calls group them
 * under a heading. Their results are spread into one exported object, which the table of the whole
 * vertical then takes in.
 */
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

/**
 * Each section passes one access word, and the entries with a `for` of their own name the other:
 * 'work' under 'business', and 'business' for the audit log under 'work'. Keys should differ
 * between the sections, because a later spread replaces an equal key.
 */
export const screens: ScreenTable = {
  ...section('Expenses and reports', 'business', {
    'record-expense': { title: 'Record an expense', for: 'work', screen: RecordExpenseScreen },
    'expenses-by-category': { title: 'Expenses by category', screen: ExpensesByCategoryScreen },
    recurring: { title: 'Recurring expenses', screen: RecurringExpensesScreen },
    upstream: { title: 'Upstream cost', for: 'work', screen: UpstreamCostScreen },
    pnl: { title: 'Profit and loss', screen: PnlScreen },
    'collections-report': { title: 'Collections report', screen: CollectionsReportScreen },
    'expenses-report': { title: 'Expenses report', screen: ExpensesReportScreen },
    growth: { title: 'Subscriber growth', for: 'work', screen: GrowthScreen },
    churn: { title: 'Suspensions and churn', for: 'work', screen: ChurnScreen },
    'service-report': { title: 'Service report', for: 'work', screen: ServiceReportScreen },
    'network-report': { title: 'Network report', for: 'work', screen: NetworkReportScreen },
    'equipment-report': { title: 'Equipment report', for: 'work', screen: EquipmentReportScreen },
  }),
  ...section('Business', 'work', {
    packages: { title: 'Packages & Pricing', screen: PackagesScreen },
    'billing-rules': { title: 'Billing Cycle & Rules', screen: BillingRulesScreen },
    profile: { title: 'WISP Profile', screen: ProfileScreen },
    staff: { title: 'Staff & Roles', screen: StaffScreen },
    audit: { title: 'Audit log', for: 'business', screen: AuditScreen },
  }),
};
