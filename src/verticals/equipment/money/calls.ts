/*
 * Declares the requests about the yard's money and the shapes they carry, from deposits and
 * payments through damage and settlement to takings, profit and expenses. A list request names its
 * path and the key that its rows are under; the others name a path and the types of what is sent
 * and, where it is used, what comes back. The one calculation is outcomeOf, which works out what a
 * deposit covers without any request.
 */
import { call, listCall } from '../../../api/call';
import { cents, sum } from '../../../kit/format';
import type { Booking, Method } from '../hire/calls';

interface UnpaidBooking extends Booking {
  total_amount: number;
  /** What is still to be taken of the deposit that was asked. */
  deposit_required?: number;
  /** What has been paid so far. */
  deposit_amount: number;
}

interface OwedBooking extends Booking {
  total_amount: number;
  total_paid: number;
  owing: number;
}

export interface DamagedBooking extends Booking {
  damage_notes?: string;
  damage_charge?: number;
  replacement_value?: number;
  /** Pieces that did not come back. */
  shortfall_qty?: number;
  deposit_amount?: number;
}

/**
 * Holds all three charges that outcomeOf adds up, since damage_charge is inherited from
 * DamagedBooking.
 */
export interface UnsettledBooking extends Omit<DamagedBooking, 'replacement_value'> {
  cleaning_charge?: number;
  late_charge?: number;
}

export interface PaymentEntry {
  booking_id: number;
  amount: number;
  method: Method;
  reference: string;
}

/** The yard's standalone app says it in its own way. */
interface DepositEntry extends Partial<PaymentEntry> {
  /**
   * The id and the amount are declared again because Partial makes them optional, and a deposit
   * needs both.
   */
  booking_id: number;
  amount: number;
  payment_method?: Method;
}

interface SettleEntry {
  booking_id: number;
  /** The charge on the booking stands when it is left out. */
  damage_charge?: number;
  /**
   * Unlike the damage charge, this one and the late charge can't be left out, so having none is
   * sent as 0.
   */
  cleaning_charge: number;
  late_charge: number;
}

interface Settlement {
  deposit_amount: number;
  total_deductions: number;
  refund_amount: number;
  /** What the deposit did not cover. */
  customer_owes: number;
}

interface Takings {
  cash: number;
  mpesa: number;
  bank: number;
  total: number;
  count: number;
  payments: {
    id: number;
    customer_name: string;
    amount: number;
    method?: string;
    reference?: string;
  }[];
}

export type Period = 'month' | 'quarter' | 'year';

/** The same figures twice, because two reports read them in two forms. */
export interface ProfitAnswer {
  /**
   * The flat form starts here and runs down to net_profit; the grouped form is `revenue` and
   * `costs`. Some names differ between them: cleaning_recovered here is cleaning_charges there,
   * and each group calls its sum `subtotal`.
   */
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
  /**
   * Expenses are a list of categories with amounts here, where the flat form keys the amounts by
   * category. Fields inside both groups are optional, so a reader of this form has to allow for
   * gaps.
   */
  costs: {
    expenses?: { category: string; amount?: number }[];
    subhire_cost?: number;
    subtotal?: number;
  };
}

interface Expense {
  id?: number;
  category: string;
  amount?: number;
  note?: string;
  date?: string;
  /** The yard's standalone app reads these two. */
  description?: string;
  reference?: string;
}

interface ExpenseEntry {
  category: string;
  amount: number;
  note?: string;
  booking_id?: number;
  description?: string;
  reference?: string;
}

export const equipmentUnpaid = listCall<void, UnpaidBooking>('/equipment/unpaid', 'bookings', {
  for: 'day',
});
export const equipmentDeposit = call<DepositEntry, { owing?: number }>('/equipment/deposit', {
  for: 'day',
});
export const equipmentOutstanding = listCall<void, OwedBooking>(
  '/equipment/payments/outstanding',
  'bookings',
);
export const equipmentPayment = call<PaymentEntry>('/equipment/payment');

export const equipmentDamaged = listCall<void, DamagedBooking>('/equipment/damaged', 'bookings', {
  for: 'business',
});
export const equipmentDamage = call<
  { booking_id: number; damage_charge: number; description?: string },
  { deposit_remaining?: number }
>('/equipment/damage', { for: 'business', once: true });
export const equipmentUnsettled = listCall<void, UnsettledBooking>(
  '/equipment/unsettled',
  'bookings',
  { for: 'business' },
);
export const equipmentSettle = call<SettleEntry, Settlement>('/equipment/settle', {
  for: 'business',
  once: true,
});

/**
 * A charge must be named here to be taken off the deposit. `as const` keeps the names as literal
 * types, which lets them index a booking.
 */
const CHARGES = ['damage_charge', 'cleaning_charge', 'late_charge'] as const;

/** What the charges leave of a deposit, and what of them it does not cover. */
export function outcomeOf(
  { deposit_amount = 0 }: Partial<UnsettledBooking>,
  charges: Partial<UnsettledBooking>,
) {
  // The charges come from the second argument and only the deposit from the first, so figures that
  // are still being typed can be tried against a booking without changing it.
  const total = cents(sum(CHARGES, charge => charges[charge]));
  // A deposit of 1000 with charges of 300, 200 and 100 leaves 400: the refund is 400 and nothing
  // is uncovered. A deposit of 500 leaves -100: no refund, and 100 uncovered. At most one of the
  // two is above 0, and neither is negative.
  const left = cents(deposit_amount - total);
  return { total, refund: Math.max(0, left), uncovered: Math.max(0, -left) };
}

export const equipmentTakings = call<{ target_date: string }, Takings>('/equipment/takings', {
  for: 'day',
});
export const equipmentProfit = call<{ period: Period }, ProfitAnswer>('/equipment/profit', {
  for: 'business',
});

/**
 * `names` gives the other keys under which a field may arrive: recorded_at for the date, and
 * `what` for the description.
 */
export const equipmentExpenses = listCall<void, Expense>('/equipment/expenses', 'expenses', {
  for: 'business',
  names: { date: ['recorded_at'], description: ['what'] },
});
export const equipmentExpense = call<ExpenseEntry>('/equipment/expense');
