/*
 * Declares the office endpoints of the bakery, each with the type it sends and the type it
 * answers. The screens pass these objects to useLoad or to a form, so a changed field shows up
 * there as a type error. Expense categories live here too, as one list that serves the form's
 * choices, the type and the labels.
 */
import { call } from '../../../api/call';
import type { Span } from '../../../kit/format';
import type { Ingredient } from '../recipes/calls';

/** What the bakery earns and spends, and how it is set up. */

export interface Profit {
  /**
   * When this is false, the profit screen shows a note in place of all the figures.
   */
  has_data: boolean;
  /**
   * Shown in the order given. A negative amount gets a minus sign, and a bg makes the row strong
   * even without bold.
   */
  pnl: {
    label: string;
    amount: number;
    note?: string;
    bold?: boolean;
    bg?: 'good' | 'warn' | 'highlight';
    color?: 'good' | 'warn';
  }[];
  stats?: { k: string; v: string; sub?: string; ink?: string }[];
  /** Amount and share as texts, and the length of the bar, such as "45%". */
  expense_split?: { k: string; v: string; pct: string; w: string }[];
  cash?: { k: string; v: string }[];
}

export const bakeryProfit = call<{ period: Span }, Profit>('/bakery/profit', { for: 'business' });

export interface Dashboard {
  today_sales: number;
  today_sale_count: number;
  orders_due: number;
  below_margin_count: number;
  /**
   * The month's three sums can be absent. The dashboard tests mtd_profit for undefined to decide
   * whether to show them.
   */
  mtd_revenue?: number;
  mtd_expenses?: number;
  mtd_profit?: number;
  orders_due_list?: { customer: string; description: string; total: number }[];
  below_margin_list?: { name: string; margin: number }[];
}

export const bakeryDashboard = call<void, Dashboard>('/bakery/dashboard', {
  for: 'day',
  only: { business: ['mtd_revenue', 'mtd_expenses', 'mtd_profit'] },
});
/**
 * The stock rows are ingredients without their cost per gram, so a screen that reads it here does
 * not compile.
 */
export const bakeryStock = call<void, { items: Omit<Ingredient, 'cost_per_gram'>[] }>(
  '/bakery/stock',
);

/**
 * The const assertion keeps each value as a literal, from which the category type below is
 * derived.
 */
export const CATEGORIES = [
  { value: 'wages', label: 'Wages' },
  { value: 'gas_power', label: 'Gas & Power' },
  { value: 'rent', label: 'Rent' },
  { value: 'licences', label: 'Licences' },
  { value: 'transport', label: 'Transport' },
  { value: 'marketing', label: 'Marketing' },
  { value: 'owner_drawings', label: 'Owner drawings' },
  { value: 'other', label: 'Other' },
] as const;

type ExpenseCategory = (typeof CATEGORIES)[number]['value'];

/**
 * A category that is not in the list is shown as it came: "rent" gives "Rent", "repairs" stays
 * "repairs".
 */
export const categoryLabel = (category: string) =>
  CATEGORIES.find(({ value }) => value === category)?.label ?? category;

export interface Expense {
  id: number;
  category: ExpenseCategory;
  description?: string;
  date: string;
  recurring?: boolean;
  amount: number;
}

interface ExpenseEntry {
  category: ExpenseCategory;
  amount: number;
  description: string;
  /** Every month. */
  recurring: boolean;
}

export const bakeryExpenses = call<{ days: number }, { expenses: Expense[]; total?: number }>(
  '/bakery/expenses',
  { for: 'business' },
);
export const bakeryExpenseRecord = call<ExpenseEntry>('/bakery/expense');

export interface AuditEntry {
  id: number;
  type: string;
  description: string;
  old_value?: string;
  new_value?: string;
  who?: string;
  when?: string;
}

/**
 * The total counts beyond the page that is returned, which is how the log knows whether more can
 * be loaded.
 */
export const bakeryAudit = call<
  { limit: number; offset: number },
  { entries: AuditEntry[]; total?: number }
>('/bakery/audit', { for: 'business' });

interface Rates {
  /** An hour. */
  labour_rate: number;
  /** A batch. */
  default_fuel_cost: number;
  /** A month. */
  default_rent_allocation: number;
}

export const bakeryConfig = call<void, Rates>('/bakery/config');
export const bakeryConfigSave = call<Rates>('/bakery/config/save', { for: 'business' });

interface MarginTarget {
  category: string;
  target_margin: number;
}

export const bakeryMarginTargets = call<void, { targets: (MarginTarget & { id: number })[] }>(
  '/bakery/margin-targets',
);
export const bakeryMarginTargetSave = call<MarginTarget>('/bakery/margin-target/save', {
  for: 'business',
});
