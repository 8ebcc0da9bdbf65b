/*
 * Declares the calls for the salon's money: closing the drawer, pay and commission, vouchers,
 * retail and expenses. As at the desk, each constant ties a path to the types that go out and come
 * back, and many also carry a `for` mark of 'day', 'business' or 'owner'. Nothing is reckoned
 * here: totals, gaps and margins arrive finished from the server. Some calls belong in pairs,
 * where one reads what the other then saves, such as the expected shift and its closing, or the
 * commission rates.
 */
import { call, listCall, Refusal } from '../../../api/call';
import type { Span } from '../../../kit/format';
import type { Service } from '../desk/calls';

/** The salon's money: the drawer, what people earn, what is sold beside the chair. */

export interface Shift {
  already_closed?: boolean;
  shift_id?: number;
  expected_cash: number;
  mpesa: number;
  card: number;
}

/**
 * `shift_id` is the one that Shift came with, and may be missing here just as it may there.
 */
interface ShiftClose {
  shift_id?: number;
  counted_cash: number;
  float_next: number;
}

/** A gap above 0 is money that is missing. */
interface Variance {
  total_sessions: number;
  total_expected: number;
  total_actual: number;
  total_gap: number;
  /**
   * The gap is what was expected less what came in: 5000 expected and 4800 received is a gap of
   * 200, and a surplus falls below 0.
   */
  stylists: { name: string; sessions: number; expected: number; actual: number; gap: number }[];
}

interface Profit {
  net_profit: number;
  net_margin_pct: number;
  session_count: number;
  service_revenue: number;
  commission_cost: number;
  tips_passthrough: number;
  date_start: string;
  date_end: string;
}

interface CrewMember {
  id: number;
  name: string;
  sessions: number;
  commission: number;
  tips: number;
  net_payable: number;
}

interface MyEarnings {
  weekly_total: number;
  /**
   * `tips` may be missing for a day, so adding up a week needs a 0 in its place.
   */
  days: { date: string; day: string; sessions: number; commission: number; tips?: number }[];
  net_pay: number;
}

interface Tips {
  total_tips: number;
  per_stylist: { name: string; sessions_with_tips: number; tips?: number }[];
}

interface Voucher {
  id: number;
  code: string;
  purchaser: string;
  type: string;
  remaining?: number;
  status: string;
}

interface VoucherSale {
  /**
   * Decides which of the fields below counts: `amount` for an amount, `service_id` for a service.
   */
  value_type: 'Amount' | 'Service';
  /** 0 for a service. */
  amount: number;
  service_id: number | null;
  purchaser_name: string;
}

/**
 * How a bill is split: with 1000 on the voucher and a bill of 700, 700 is applied, 300 remains and
 * the customer pays 0. With a bill of 1500, 1000 is applied, 0 remains and 500 is left to pay.
 */
export interface Redemption {
  applied: number;
  /** What stays on the voucher. */
  remaining: number;
  customer_pays: number;
}

export interface Product {
  id: number;
  name: string;
  price?: number;
  /**
   * Like the price it may be missing, which isn't the same as 0, so check before reckoning with
   * it.
   */
  stock_qty?: number;
}

interface Expense {
  id: number;
  category: string;
  amount: number;
  date: string;
  note?: string;
}

export const salonShift = call<void, Shift>('/salon/shift/expected', { for: 'day' });
export const salonShiftClose = call<ShiftClose>('/salon/shift/close', { for: 'day', once: true });
export const salonTips = call<void, Tips>('/salon/tips', { for: 'day' });

export const salonVariance = call<void, Variance>('/salon/variance', { for: 'owner' });
export const salonProfit = call<{ period: Span }, Profit>('/salon/profit', { for: 'business' });

export const salonCommission = listCall<void, Service>('/salon/commission', 'services', {
  for: 'business',
});
/**
 * Takes a list, so several rates can go in one request. The percentage is required here but
 * optional in Service, so a service without one needs a number before it can be sent.
 */
export const salonCommissionSave = call<{ rates: { id: number; commission_percent: number }[] }>(
  '/salon/commission/save',
  { for: 'business' },
);
/**
 * Takes just these two periods, where salonProfit takes any Span.
 */
export const salonCrewPay = call<
  { period: 'week' | 'month' },
  { crew: CrewMember[]; total_payable: number }
>('/salon/crew-pay', { for: 'business' });
export const salonMyEarnings = call<void, MyEarnings>('/salon/my-earnings');

export const salonVouchers = listCall<void, Voucher>('/salon/voucher/list');
/**
 * The code is optional in the answer, so a caller has to manage without one.
 */
export const salonVoucherSell = call<VoucherSale, { code?: string }>('/salon/voucher/sell');
export const salonVoucherRedeem = call<{ code: string; bill_amount: number }, Redemption>(
  '/salon/voucher/redeem',
);

export const salonProducts = listCall<void, Product>('/salon/retail/products');
export const salonRetailSell = call<{
  product_id: number;
  quantity: number;
  /**
   * Written with a capital here, while SessionEntry has 'paid' and 'unpaid'; the values can't be
   * passed from one to the other.
   */
  payment_status: 'Paid' | 'Unpaid';
}>('/salon/retail/sell');

export const salonExpenses = call<void, { expenses: Expense[] }>('/salon/expenses', {
  for: 'business',
  // An empty answer is turned into a refusal, so a caller sees a failure and doesn't go on to read
  // `expenses` from nothing.
  read: answer => {
    if (!answer) throw new Refusal({});
    return answer as { expenses: Expense[] };
  },
});
/**
 * `note` is optional in an expense that is read but must be given in one that is saved. The id and
 * the date are not sent.
 */
export const salonExpenseSave =
  call<Required<Pick<Expense, 'category' | 'amount' | 'note'>>>('/salon/expense/save');
