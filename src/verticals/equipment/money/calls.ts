import { call, listCall, makeCall, Refusal } from '../../../api/call';
import { cents, humanize, join, money, sum } from '../../../kit/format';
import type { Booking, Method } from '../hire/calls';

export interface PaymentEntry {
  booking_id: number;
  amount: number;
  /** The yard's own app calls it `payment_method`. */
  method?: Method;
  payment_method?: Method;
  reference?: string;
}

interface SettleEntry {
  booking_id: number;
  /** The charge on the booking stands when it is left out. */
  damage_charge?: number;
  cleaning_charge: number;
  late_charge: number;
  refund_method?: Method;
}

interface Settlement {
  deposit_amount: number;
  total_deductions: number;
  refund_amount: number;
  /** What the deposit did not cover. */
  customer_owes: number;
}

interface Taking {
  id: number;
  customer_name: string;
  amount: number;
  method?: string;
  reference?: string;
}

interface Takings {
  cash: number;
  mpesa: number;
  bank: number;
  total: number;
  count: number;
  payments: Taking[];
  /** What is held and not earned. An amount below 0 was given back. */
  deposits: Taking[];
}

export type Period = 'month' | 'quarter' | 'year';

/** The same figures twice, because two reports read them in two forms. */
export interface ProfitAnswer {
  hire_revenue: number;
  damage_recovered: number;
  cleaning_recovered: number;
  late_fees: number;
  total_revenue: number;
  expense_by_category: Record<string, number>;
  subhire_cost: number;
  total_cost: number;
  net_profit: number;
  revenue: {
    hire_revenue?: number;
    damage_recovered?: number;
    cleaning_charges?: number;
    late_fees?: number;
    subtotal?: number;
  };
  costs: {
    expenses?: { category: string; amount?: number }[];
    subhire_cost?: number;
    subtotal?: number;
  };
}

export interface Expense {
  id?: number;
  category: string;
  amount?: number;
  note?: string;
  date?: string;
  /** The yard's own app reads these two. */
  description?: string;
  reference?: string;
}

export interface ExpenseEntry {
  category: string;
  amount: number;
  note?: string;
  booking_id?: number;
  description?: string;
  reference?: string;
}

export const equipmentUnpaid = listCall<void, Booking>('/equipment/unpaid', 'bookings', {
  for: 'business',
});
export const equipmentDeposit = call<PaymentEntry, { owing: number }>('/equipment/deposit', {
  for: 'business',
});
export const equipmentOutstanding = listCall<void, Booking>(
  '/equipment/payments/outstanding',
  'bookings',
  { for: 'day' },
);
export const equipmentPayment = call<PaymentEntry, { owing: number }>('/equipment/payment', {
  for: 'day',
});

export const equipmentDamaged = listCall<void, Booking>('/equipment/damaged', 'bookings', {
  for: 'business',
});
export const equipmentDamage = call<
  { booking_id: number; damage_charge: number; description?: string },
  { deposit_remaining: number }
>('/equipment/damage', { for: 'business', once: true });
export const equipmentUnsettled = listCall<void, Booking>('/equipment/unsettled', 'bookings', {
  for: 'business',
});
export const equipmentSettle = call<SettleEntry, Settlement>('/equipment/settle', {
  for: 'business',
  once: true,
});

const CHARGES = ['damage_charge', 'cleaning_charge', 'late_charge'] as const;

/** What the charges leave of a deposit, and what of them it does not cover. */
export function outcomeOf({ deposit_amount = 0 }: Partial<Booking>, charges: Partial<Booking>) {
  const total = cents(sum(CHARGES, charge => charges[charge]));
  const left = cents(deposit_amount - total);
  return { total, refund: Math.max(0, left), uncovered: Math.max(0, -left) };
}

/** Settles by the charges that the person saw. Where somebody else has changed them, it says so first. */
export const settleAsSeen = makeCall(
  equipmentSettle,
  async ({ seen, ...entry }: SettleEntry & { seen: Booking }, signal) => {
    const unsettled = await equipmentUnsettled(undefined, signal);
    const now = unsettled.find(({ id }) => id === entry.booking_id) ?? seen;
    const changed = CHARGES.filter(charge => (now[charge] ?? 0) !== (seen[charge] ?? 0));
    if (changed.length) {
      const news = join(...changed.map(charge => `${humanize(charge)} ${money(now[charge])}`));
      throw new Refusal({ error: `Somebody has changed the charges: ${news}` });
    }
    const answer = await equipmentSettle(entry, signal);
    // The server names what the deposit did not cover; the hire may be unpaid, too.
    return { ...answer, customer_owes: cents((answer.customer_owes ?? 0) + (now.owing ?? 0)) };
  },
);

export const equipmentTakings = call<{ target_date: string }, Takings>('/equipment/takings', {
  for: 'business',
});
export const equipmentProfit = call<{ period: Period }, ProfitAnswer>('/equipment/profit', {
  for: 'business',
});

export const equipmentExpenses = listCall<void, Expense>('/equipment/expenses', 'expenses', {
  for: 'business',
});
export const equipmentExpense = call<ExpenseEntry>('/equipment/expense', {
  for: 'business',
});
