import { call, Refusal } from '../../../api/call';
import { waysToPay } from '../../../kit/pay';

/** What was sold, to whom, and what came in for it. */

export const PAYMENTS = [
  ...waysToPay('cash', 'mpesa'),
  { value: 'not_paid', label: 'Not paid' },
] as const;

export type Payment = (typeof PAYMENTS)[number]['value'];

interface SaleEntry {
  recipe_id: number;
  quantity: number;
  payment: Payment;
  /** As typed; empty for somebody at the counter. */
  customer: string;
}

interface Sold {
  product: string;
  quantity: number;
  amount: number;
  customer?: string;
}

export const bakerySell = call<SaleEntry, Sold>('/bakery/sell');

export interface Customer {
  id: number;
  name: string;
  phone?: string;
  is_wholesale?: boolean;
  order_count: number;
  sale_count: number;
  /** Owed now. */
  credit_balance: number;
}

export interface CustomerEntry {
  /** `null` for a new customer. */
  id: number | null;
  name: string;
  phone: string;
  is_wholesale: boolean;
}

export const bakeryCustomers = call<void, { customers: Customer[] }>('/bakery/customers');
export const bakeryCustomerSave = call<CustomerEntry>('/bakery/customer/save');

export interface Takings {
  stats: {
    collected: number;
    cash: number;
    mpesa: number;
    /** Of the period's sales. */
    owed: number;
    sale_count: number;
    owed_count: number;
  };
  /** Who took the money. */
  breakdown?: { name: string; count: number; total: number }[];
  batches?: { recipe: string; actual_yield: number; baker: string; time: string; cost: number }[];
}

export const bakeryToday = call<{ period: 'today' | 'week' | 'month' }, Takings>(
  '/bakery/takings',
  {
    for: 'day',
    // Without its figures an answer says nothing: it is no day without sales.
    read: answer => {
      if (!(answer as Takings | undefined)?.stats) throw new Refusal({});
      return answer as Takings;
    },
  },
);

export interface Credit {
  total_owed?: number;
  customer_count: number;
  rows: { customer: string; amount: number; count: number; days_oldest: number }[];
}

export const bakeryCredit = call<void, Credit>('/bakery/credit', {
  only: { day: ['total_owed'] },
});

interface DaySummary {
  /** Without the float. */
  expected_cash: number;
  float_at_open: number;
  mpesa_total: number;
  not_paid_total: number;
  shift_who: string;
  already_closed: boolean;
}

export const bakeryDay = call<void, DaySummary>('/bakery/day', { for: 'day' });
export const bakeryDayClose = call<{ counted: number }>('/bakery/day/close', {
  for: 'day',
  once: true,
});
