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

export interface Payment {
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

export const labourInvoices = listCall<void, Invoice>('/labour/invoices', 'invoices', {
  for: 'day',
});
/** Bills the attendance that no invoice has yet, and answers only the invoices that this made. */
export const labourBill = call<Span, { invoices: Invoice[] }>('/labour/invoices/generate', {
  for: 'business',
  once: true,
});
export const labourInvoice = call<{ id: number }, { invoice: Invoice }>('/labour/invoice/detail', {
  ...missing,
  for: 'day',
});
export const labourPay = call<
  { invoice_id: number; amount: number; method: PaymentMethod; reference: string },
  { invoice_balance: number }
>('/labour/payment/create', { for: 'day' });
export const labourArrears = call<void, Arrears>('/labour/arrears', { for: 'business' });

export interface Payslip {
  id: number;
  worker_name: string;
  worker_phone?: string;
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

export interface Payroll {
  run: {
    id: number;
    /** The month that it pays. */
    period: string;
    /** "draft" until it is confirmed. */
    status: string;
    total_gross: number;
    total_net: number;
    /** What the funds get, from the workers and from the employer. */
    total_statutory: number;
    total_employer_cost: number;
  };
  payslips: Payslip[];
}

interface Statutory {
  nssf_total: number;
  shif_total: number;
  paye_total: number;
  housing_total: number;
  by_worker?: Payslip[];
}

/** Works out the pay that is due by that month; nobody is paid before it is confirmed. */
export const labourRunPayroll = call<{ period: string }, Payroll>('/labour/payroll/run', {
  for: 'business',
  once: true,
});
export const labourConfirmPayroll = call<{ id: number }>('/labour/payroll/confirm', {
  for: 'business',
  once: true,
});

/** The newest payroll that was confirmed. */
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
