/*
 * Binds each money request to its path, to the shape of what is sent and to the shape of what
 * comes back. The screens hand these constants to useLoad for reading and to useSave for writing.
 * Those made with call give an answer with several fields, and those made with listCall give the
 * array itself, so a screen can read its length or map it directly. The interfaces exist only at
 * compile time, so an answer that differs from them is not caught here.
 */
import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';
import type { ListedStudent } from '../students/calls';

export type PaymentMethod = 'cash' | 'mpesa' | 'bank';

interface PaymentEntry {
  student_id: number;
  amount: number;
  method: PaymentMethod;
  /** An M-Pesa code or a receipt number. */
  ref: string;
  /**
   * Optional because the payment screen does not fill it in. It is the field that drivingPay names
   * as its reference.
   */
  client_ref?: string;
}

/**
 * Cash and M-Pesa have sums of their own, while a bank payment has none, although PaymentMethod
 * allows it.
 */
interface Takings {
  total: number;
  cash: number;
  mpesa: number;
  by_person: { name: string; amount: number }[];
  payments: {
    id: number;
    student_id: number;
    student_name: string;
    method: string;
    reference?: string;
    recorded_by?: string;
    amount: number;
  }[];
}

interface Arrears {
  total: number;
  /** The largest debt first. */
  students: (ListedStudent<'balance_owed'> & { days_enrolled: number })[];
  /** What is outstanding by age in days: "0_7", "8_14", "15_30", "31_60" and "60_plus". */
  by_age: Record<string, number>;
}

interface Shift {
  id: number;
  date: string;
  expected_cash: number;
  /**
   * Variance is counted minus expected: 6,250 counted against 6,500 expected gives -250.
   */
  counted_cash: number;
  /** Below 0 when the drawer was short. */
  variance: number;
  closed_by?: string;
}

/**
 * The answer to closing a shift. It is the first time the closing screen learns what was expected,
 * so these names are read by its result view and differ from those of Shift.
 */
export interface ShiftResult {
  expected: number;
  counted: number;
  variance: number;
}

/**
 * The balance in the answer is what is left after this payment: 8,000 owed and 1,500 paid gives
 * 6,500. The reference lets a payment that is sent again after a lost answer count once, so keep
 * it tied to client_ref.
 */
export const drivingPay = call<PaymentEntry, { receipt_ref: string; balance_owed: number }>(
  '/driving/payments/create',
  { reference: 'client_ref', prefix: 'PAY' },
);
export const drivingTakings = call<void, Takings>('/driving/money/today', { for: 'day' });
/**
 * The total and the ages are tied to the day right, the same one that ArrearsScreen checks before
 * it prints the total. A reader must therefore cope without them.
 */
export const drivingArrears = call<void, Arrears>('/driving/money/arrears', {
  only: { day: ['total', 'by_age'] },
});
export const drivingInstalments = listCall<
  { unpaid_only: boolean },
  {
    id: number;
    student_id: number;
    student_name: string;
    due_date: string;
    amount: number;
  }
>('/driving/instalments', 'instalments');
export const drivingCloseShift = call<{ counted_cash: number; notes: string }, ShiftResult>(
  '/driving/shift/close',
  { for: 'day' },
);
/**
 * Needs only the day right, though it takes a period. VarianceScreen asks for 'day' when the
 * person lacks the business right.
 */
export const drivingShifts = call<{ period: Span }, { total_variance: number; shifts: Shift[] }>(
  '/driving/shift/history',
  { for: 'day' },
);

interface Earning {
  instructor_id: number;
  instructor_name: string;
  lessons_taught: number;
  commission_rate: number;
  total_earned: number;
}

interface Reconciliation {
  total_lessons: number;
  total_fees: number;
  total_gap: number;
  instructors: {
    instructor_id: number;
    instructor_name: string;
    lessons_taught: number;
    fees_received: number;
    student_count: number;
    /** Taught but not paid for, in shillings. */
    gap: number;
  }[];
}
export const drivingEarnings = listCall<{ period: Span; instructor_id?: number }, Earning>(
  '/driving/staff/earnings',
  'earnings',
);
export const drivingReconciliation = call<{ period: Span }, Reconciliation>(
  '/driving/staff/reconciliation',
  { for: 'business' },
);

/** Without a field when there is nothing to report yet. */
interface Profit {
  /**
   * A 0 is a figure, and only undefined means that nothing is known. PnlScreen falls back to its
   * note when sales and net_profit are both undefined, so sales of 0 still give a full statement.
   */
  sales?: number;
  commission?: number;
  gross_profit?: number;
  expenses?: number;
  net_profit?: number;
  expense_breakdown?: { category: string; amount: number }[];
}

/** Without a field when there is nothing to report yet. */
interface Collection {
  billed?: number;
  collected?: number;
  /** In percent. */
  rate?: number;
  by_class?: { class: string; collected: number; billed: number; rate: number }[];
}

interface VehicleCost {
  vehicle_id: number;
  plate: string;
  make_model: string;
  fuel_cost: number;
  maintenance_cost: number;
  total_cost: number;
}

export const drivingProfit = call<{ period: Span }, Profit>('/driving/reports/pnl', {
  for: 'business',
});
export const drivingCollection = call<{ period: Span }, Collection>('/driving/reports/collection', {
  for: 'business',
});
export const drivingRevenue = listCall<
  { period: Span },
  { instructor_id: number; instructor_name: string; revenue: number; payments: number }
>('/driving/reports/revenue_per_instructor', 'instructors', { for: 'business' });
export const drivingVehicleCosts = call<
  { period: Span },
  { total: number; vehicles: VehicleCost[] }
>('/driving/reports/vehicle_costs', { for: 'business' });
