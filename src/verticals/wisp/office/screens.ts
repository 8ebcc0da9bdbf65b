import { type ScreenTable, section } from '../../../kit';
import { ExpensesByCategory, RecordExpense, RecurringExpenses, UpstreamCost } from './expenses';
import {
  Churn,
  CollectionsReport,
  EquipmentReport,
  ExpensesReport,
  Growth,
  NetworkReport,
  Pnl,
  ServiceReport,
} from './reports';
import { Audit, BillingRules, Packages, Profile, Staff } from './setup';

export const screens: ScreenTable = {
  ...section('Expenses and reports', 'business', {
    'record-expense': { title: 'Record an expense', for: 'day', screen: RecordExpense },
    'expenses-by-category': { title: 'Expenses by category', screen: ExpensesByCategory },
    recurring: { title: 'Recurring expenses', screen: RecurringExpenses },
    upstream: { title: 'Upstream cost', screen: UpstreamCost },
    pnl: { title: 'Profit and loss', screen: Pnl },
    'collections-report': { title: 'Collections report', screen: CollectionsReport },
    'expenses-report': { title: 'Expenses report', screen: ExpensesReport },
    growth: { title: 'Subscriber growth', screen: Growth },
    churn: { title: 'Suspensions and churn', screen: Churn },
    'service-report': { title: 'Service report', screen: ServiceReport },
    'network-report': { title: 'Network report', screen: NetworkReport },
    'equipment-report': { title: 'Equipment report', screen: EquipmentReport },
  }),
  ...section('Business', 'business', {
    packages: { title: 'Packages & Pricing', screen: Packages },
    'billing-rules': { title: 'Billing Cycle & Rules', screen: BillingRules },
    profile: { title: 'WISP Profile', screen: Profile },
    staff: { title: 'Staff & Roles', for: 'owner', screen: Staff },
    audit: { title: 'Audit log', screen: Audit },
  }),
};
