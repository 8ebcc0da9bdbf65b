/*
 * Binds each request for invoices, payments, arrears and payroll to its path and to the types of
 * what is sent and answered. Screens hand these functions to `useLoad` or `useSave` and name no
 * paths themselves. `missing` goes with requests whose answer can come without its content; for
 * the newest payroll and the statutory totals the types say so with `Partial`. The payroll,
 * payslip and statutory requests are marked `for: 'business'`.
 */
import { call, listCall } from '../../../api/call';
import type { Span } from '../attendance/calls';
import { missing } from '../missing';

/** Amounts are in shillings, days are "YYYY-MM-DD", months "YYYY-MM". */

type PaymentMethod = 'mpesa' | 'bank' | 'cheque' | 'cash';

export interface Invoice {
  id: number;
  client_name: string;
  period_start: string;
  period_end: string;
  guard_days: number;
  guard_amount: number;
  cleaner_days: number;
  cleaner_amount: number;
  adjustments: number;
  total: number;
  paid_amount: number;
  balance: number;
  /** "draft", "sent", "partial", "paid" or "overdue". */
  status: string;
  due_date?: string;
  payments: Payment[];
}

interface Payment {
  id: number;
  amount: number;
  date: string;
  method: PaymentMethod;
  reference: string;
}

interface Arrears {
  total_owed: number;
  /** By how many days they are late. */
  aging: { current: number; d30: number; d60: number; d90: number };
  clients: { name: string; owed: number; oldest_date?: string }[];
}

export const labourInvoices = listCall<
  void,
  Pick<
    Invoice,
    'id' | 'client_name' | 'status' | 'period_start' | 'period_end' | 'total' | 'balance'
  >
>('/labour/invoices', 'invoices');
export type MadeInvoice = Pick<
  Invoice,
  'id' | 'client_name' | 'guard_days' | 'cleaner_days' | 'total'
>;
/** Answers only the invoices that this made. */
export const labourBill = call<Span, { invoices: MadeInvoice[] }>('/labour/invoices/generate', {
  once: true,
});
export const labourInvoice = call<{ id: number }, { invoice: Invoice }>(
  '/labour/invoice/detail',
  missing,
);
/**
 * `invoice_balance` is what is left after this payment, so the screen can name it without loading
 * the invoice again.
 */
export const labourPay = call<
  { invoice_id: number; amount: number; method: PaymentMethod; reference: string },
  { invoice_balance: number }
>('/labour/payment/create');
/**
 * `total_owed` and `aging` are tied to the 'day' right, so a screen must cope with an answer that
 * has only `clients`.
 */
export const labourArrears = call<void, Arrears>('/labour/arrears', {
  only: { day: ['total_owed', 'aging'] },
});

/**
 * Net is gross less the two employee shares, SHIF and PAYE; the two employer shares are a cost on
 * top and do not lower it.
 */
export interface Payslip {
  id: number;
  worker_name: string;
  worker_type: string;
  days_worked: number;
  gross_pay: number;
  nssf_employee: number;
  shif: number;
  paye: number;
  housing_employee: number;
  net_pay: number;
  nssf_employer: number;
  housing_employer: number;
}

interface Run {
  id: number;
  /** "draft" until it is confirmed. */
  status: string;
  total_gross: number;
  total_net: number;
}

/**
 * Payslips in a list carry four common fields plus the one named in `More`: `gross_pay` in a
 * draft, `worker_type` in the newest payroll.
 */
type Slip<More extends keyof Payslip> = Pick<
  Payslip,
  'id' | 'worker_name' | 'days_worked' | 'net_pay' | More
>;

/**
 * `run.status` can already be "confirmed" here, when the month was confirmed before.
 */
export interface Draft {
  run: Run & { total_statutory: number };
  payslips: Slip<'gross_pay'>[];
}

interface Payroll {
  run: Run & { period: string; total_employer_cost: number };
  payslips: Slip<'worker_type'>[];
}

interface Statutory {
  nssf_total: number;
  shif_total: number;
  paye_total: number;
  housing_total: number;
  by_worker?: Omit<Payslip, 'id' | 'worker_type' | 'days_worked' | 'gross_pay' | 'net_pay'>[];
}

/** Works out a month's pay; nobody is paid before it is confirmed. */
export const labourRunPayroll = call<{ period: string }, Draft>('/labour/payroll/run', {
  for: 'business',
  once: true,
});
export const labourConfirmPayroll = call<{ id: number }>('/labour/payroll/confirm', {
  for: 'business',
  once: true,
});

/** The newest payroll. */
export const labourPayroll = call<void, Partial<Payroll>>('/labour/payroll/summary', {
  ...missing,
  for: 'business',
});
export const labourPayslip = call<{ id: number }, { payslip: Payslip }>('/labour/payslip/detail', {
  ...missing,
  for: 'business',
});
export const labourStatutory = call<void, Partial<Statutory>>('/labour/statutory', {
  ...missing,
  for: 'business',
});
