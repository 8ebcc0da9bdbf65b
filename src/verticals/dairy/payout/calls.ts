/*
 * Declares the dairy's calls for payouts, statements, advances and inputs bought on credit, with
 * the shapes they send and receive. A payout takes two steps: calculating gives a `payout_id`, and
 * approving that id releases the money. The `for` of a call names the right it needs, and screens
 * can read it from there.
 */
import { call, listCall } from '../../../api/call';
import type { Shift } from '../milk/calls';
import type { Span } from '../periods';

/** What farmers get for their milk, and what comes off it. */

export interface PayoutLine {
  id: number;
  farmer: string;
  litres: number;
  gross: number;
  /**
   * Taken off the gross to give `net`. Debts can exceed the milk: a gross of 50 with deductions of
   * 400 leaves -350.
   */
  deductions: number;
  /** May be below 0. */
  net: number;
  payment_status: string;
}

export interface Payout {
  payout_id: number;
  farmer_count: number;
  total_gross: number;
  total_deductions: number;
  total_net: number;
  lines: PayoutLine[];
}

/**
 * Pays nothing yet. The `payout_id` in its answer is what the approval has to name.
 */
export const dairyPayoutCalculate = call<Span, Payout>('/dairy/payout/calculate', {
  for: 'business',
});
/**
 * Needs the owner, though 'business' is enough to calculate, so a manager can prepare a payout
 * that he can't release.
 */
export const dairyPayoutApprove = call<{ payout_id?: number; period?: string }>(
  '/dairy/payout/approve',
  { for: 'owner' },
);

export interface Statement {
  farmer_name?: string;
  period?: string;
  route?: string;
  total_litres: number;
  gross_value: number;
  total_deductions: number;
  /** May be below 0. Without it, it is what the deductions leave. */
  net_paid?: number;
  /** What came off, by its name. */
  deductions: Record<string, number>;
  daily: { date: string; shift?: Shift; rate?: number; band?: string; litres: number }[];
  rejected_litres?: number;
}

/** Of some days, or of a month such as "2027-01"; without either, of the current one. */
export const dairyStatement = call<
  { farmer_id: number; period?: string } & Partial<Span>,
  Statement
>('/dairy/farmer/statement', { for: 'day', names: { date: ['day'] } });

export type AdvanceStatus = 'active' | 'recovered' | 'written_off';

interface Advance {
  id: number;
  farmer: string;
  type: string;
  amount: number;
  balance: number;
  recovery_method: string;
  instalment_amount?: number;
  deduction_cap_pct: number;
  date_issued: string;
}

export interface AdvanceEntry {
  farmer_id: number;
  amount: number;
  advance_type: 'advance' | 'loan';
  recovery_method: 'per_payout' | 'fixed';
  /**
   * Required here but optional on a stored `Advance`; the form sends 0 when recovery is per
   * payout.
   */
  instalment_amount: number;
  deduction_cap_pct: number;
}

/**
 * There is no request for all statuses at once: one must be named.
 */
export const dairyAdvances = call<{ status: AdvanceStatus }, { advances: Advance[] }>(
  '/dairy/advances',
  { for: 'business' },
);
export const dairyAdvanceIssue = call<AdvanceEntry, { amount?: number; farmer: string }>(
  '/dairy/advance/issue',
  { for: 'business' },
);

/** A released payout, and what each farmer got. */
interface PayoutRun {
  payout_id: number;
  /**
   * Text that begins with the first day of the run, by which the tests find the runs of a cycle.
   */
  period: string;
  total_net: number;
  total_gross: number;
  total_deductions: number;
  farmer_count: number;
  lines: { farmer: string; net: number; litres: number; method: string }[];
}

export const dairyPayroll = call<
  void,
  {
    period_from: string;
    period_to: string;
    grand_net: number;
    unique_farmers: number;
    payout_count: number;
    runs: PayoutRun[];
  }
>('/dairy/payroll', { for: 'business' });

export interface Product {
  id: number;
  name: string;
  category?: string;
  unit_price: number;
  stock_qty: number;
}

/** The dairy's standalone app knows price and stock by other names. */
interface OfferedProduct extends Product {
  unit?: string;
  price?: number;
  stock?: number;
}

interface StockedProduct extends Product {
  stock_value: number;
  total_issued: number;
  outstanding: number;
}

/**
 * Callers get the bare array, unlike with `dairyStock`, whose answer keeps its list under
 * `products` beside the totals.
 */
export const dairyProducts = listCall<void, OfferedProduct>('/dairy/inputs/products', 'products');
export const dairyFarmerCredit = call<{ farmer_id: number }, { credit_balance: number }>(
  '/dairy/inputs/farmer-credit',
);
export const dairyInputIssue = call<
  { farmer_id: number; product_id: number; quantity: number },
  { product_name: string; quantity: number; total_amount: number; farmer_credit_balance: number }
>('/dairy/inputs/issue');

export const dairyStock = call<
  void,
  {
    /**
     * Typed as if it were there for everybody, but `only` below ties both totals to the 'day'
     * right. Check that right before reading them, as the stock screen does.
     */
    total_stock_value: number;
    total_outstanding_credit: number;
    products: StockedProduct[];
  }
>('/dairy/inputs/stock', { only: { day: ['total_stock_value', 'total_outstanding_credit'] } });
/**
 * `quantity` is what is added, not the new level; the level afterwards comes back as
 * `new_stock_qty`.
 */
export const dairyRestock = call<
  { product_id: number; quantity: number },
  { name: string; new_stock_qty: number }
>('/dairy/inputs/restock');
