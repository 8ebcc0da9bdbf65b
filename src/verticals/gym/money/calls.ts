/*
 * Declares the typed requests behind the gym's money screens. In each one the first type is what
 * is sent, void where nothing is, and the second is what comes back. The saving calls and the
 * refund name no answer type. Some calls also carry a `for` mark, 'day' or 'business', the same
 * words that the shift screens pass to may().
 */
import { call } from '../../../api/call';

export interface ShiftClose {
  cash_total: number;
  mpesa_total: number;
  card_total: number;
  bank_total: number;
  grand_total: number;
  payment_count: number;
  /**
   * May be missing, so the heading that shows it has to cope without a name.
   */
  staff_name?: string;
  lines: {
    id: number;
    member_name: string;
    plan: string;
    payment_method: string;
    amount: number;
  }[];
}

/** What the desk has taken today, and given back: those amounts are below 0. */
export const gymShiftClose = call<void, ShiftClose>('/gym/shift/close', { for: 'day' });

export interface Shift {
  id: number;
  staff_name: string;
  shift: 'morning' | 'evening';
  closed_at: string;
  opening_float: number;
  counted_cash: number;
}

/** How the drawer was handed over. */
export const gymShifts = call<void, { shifts: Shift[] }>('/gym/shift/list');
/**
 * A new handover is sent without its id and closing time, so a form for it must not ask for them.
 */
export const gymShiftSave = call<Omit<Shift, 'id' | 'closed_at'>>('/gym/shift/save');

/**
 * The amount is entered as a plain figure, while pro_rated travels beside it as a flag. Nothing on
 * this side recalculates the amount from it.
 */
export const gymRefund = call<{
  member_id: number;
  amount: number;
  reason: 'request' | 'overcharge' | 'complaint' | 'other';
  reason_notes: string;
  pro_rated: boolean;
}>('/gym/refund', { for: 'business' });

export const gymMrr = call<
  void,
  {
    total_mrr: number;
    plans: { name: string; members: number; monthly_equivalent: number; mrr: number }[];
  }
>('/gym/mrr', { for: 'business' });

/**
 * These words are sent as they are and are also the keys of the chips on the profit screen, so a
 * new period needs a chip there too.
 */
export type Period = 'month' | 'quarter' | 'year';

/**
 * Profits and margins come as finished figures, and the margins are already percentages: 12 is
 * shown as "12%".
 */
export interface Profit {
  total_sales: number;
  cost_of_sales: number;
  gross_profit: number;
  gross_margin_pct: number;
  total_expenses: number;
  net_profit: number;
  net_margin_pct: number;
}

export const gymProfit = call<{ period: Period }, Profit>('/gym/profit', { for: 'business' });

/** What members should have paid in each month, and what came. */
export const gymCollectionRate = call<
  { months: number },
  { bars: { month: string; rate: number; collected: number; billed: number }[] }
>('/gym/rate', { for: 'business' });

export interface Expense {
  id: number;
  category: string;
  description?: string;
  date: string;
  recurring: boolean;
  amount: number;
}

export const gymExpenses = call<{ days: number }, { expenses: Expense[] }>('/gym/expense/list', {
  for: 'business',
});
/**
 * The description is required here although a listed expense may lack one: a blank one is sent as
 * text.
 */
export const gymExpenseSave = call<
  Pick<Expense, 'category' | 'amount' | 'recurring'> & { description: string }
>('/gym/expense/save');
