import type { ScreenTable } from '../../../kit';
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

const EXPENSES = 'Expenses and reports';

export const screens: ScreenTable = {
  'record-expense': { title: 'Record an expense', menu: EXPENSES, screen: RecordExpense },
  'expenses-by-category': {
    title: 'Expenses by category',
    menu: EXPENSES,
    screen: ExpensesByCategory,
  },
  recurring: { title: 'Recurring expenses', menu: EXPENSES, screen: RecurringExpenses },
  upstream: { title: 'Upstream cost', menu: EXPENSES, screen: UpstreamCost },
  pnl: { title: 'Profit and loss', menu: EXPENSES, screen: Pnl },
  'collections-report': { title: 'Collections report', menu: EXPENSES, screen: CollectionsReport },
  'expenses-report': { title: 'Expenses report', menu: EXPENSES, screen: ExpensesReport },
  growth: { title: 'Subscriber growth', menu: EXPENSES, screen: Growth },
  churn: { title: 'Suspensions and churn', menu: EXPENSES, screen: Churn },
  'service-report': { title: 'Service report', menu: EXPENSES, screen: ServiceReport },
  'network-report': { title: 'Network report', menu: EXPENSES, screen: NetworkReport },
  'equipment-report': { title: 'Equipment report', menu: EXPENSES, screen: EquipmentReport },

  packages: { title: 'Packages & Pricing', menu: 'Business', screen: Packages },
  'billing-rules': { title: 'Billing Cycle & Rules', menu: 'Business', screen: BillingRules },
  profile: { title: 'WISP Profile', menu: 'Business', screen: Profile },
  staff: { title: 'Staff & Roles', menu: 'Business', screen: Staff },
  audit: { title: 'Audit log', menu: 'Business', screen: Audit },
};
