/*
 * Declares the server calls behind the money screens and the shapes of their answers: the day's
 * figures, the profit report and the expenses. The profit figures arrive worked out, so screens
 * show them instead of adding them up again.
 */
import { call } from '../../../api/call';

interface Day {
  /** What came into the drawer today. */
  revenue: number;
  /**
   * The counts stand beside revenue in one answer, so closing the day needs a single load.
   */
  new_today: number;
  in_progress: number;
  ready: number;
  collected_today: number;
}

export const tailorDay = call<void, Day>('/tailor/day', { for: 'day' });

interface Profit {
  job_count: number;
  revenue: number;
  cost_materials: number;
  cost_labour: number;
  cost_overhead: number;
  gross_profit: number;
  gross_margin_pct: number;
  expenses: number;
  net_profit: number;
  net_margin_pct: number;
  periods: { label: string; revenue: number; profit: number }[];
}

/** The current month, quarter or year. */
export const tailorProfit = call<{ period: 'month' | 'quarter' | 'year' }, Profit>(
  '/tailor/profit',
  { for: 'business' },
);

/**
 * The keys are what is saved with an expense and the values are what people read. A label can
 * change freely, but a renamed key leaves saved expenses showing their raw key.
 */
export const CATEGORIES = {
  rent: 'Rent',
  electricity: 'Electricity',
  thread: 'Thread & needles',
  needles: 'Needles',
  maintenance: 'Maintenance',
  transport: 'Transport',
  licences: 'Licences',
  wages: 'Wages',
  other: 'Other',
};

/**
 * The part that a person fills in; a listed expense adds its id and date.
 */
interface ExpenseEntry {
  category: string;
  amount: number;
  notes: string;
  /** Buys something that lasts, such as a machine. */
  is_capital: boolean;
}

export interface Expense extends ExpenseEntry {
  id: number;
  expense_date: string;
}

export const tailorExpenses = call<void, { expenses: Expense[]; total: number }>(
  '/tailor/expenses',
  { for: 'business' },
);
export const tailorExpenseSave = call<ExpenseEntry>('/tailor/expense/save');
