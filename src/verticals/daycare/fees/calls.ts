import { call } from '../../../api/call';
import type { Account, Child, Term } from '../calls';

export const daycareSummary = call<void, { total_outstanding: number }>('/daycare/summary', {
  for: 'business',
});

export type PaymentMethod = 'cash' | 'mpesa' | 'bank';

interface PaymentEntry {
  child_id: number;
  amount: number;
  method: PaymentMethod;
  reference?: string;
}

export const daycarePayment = call<PaymentEntry, { new_balance?: number; child_name?: string }>(
  '/daycare/payment',
  { for: 'business' },
);

interface Debt extends Account {
  balance: number;
  /** How old the debt is: "current", "1month", "2months" or "term_plus". */
  aging_bucket?: string;
  days_since_payment?: number;
}

/** The children who owe. */
export const daycareOutstanding = call<void, { children: Debt[] }>('/daycare/outstanding', {
  for: 'business',
});

interface InstalmentPlan {
  id: number;
  child_name: string;
  total_amount: number;
  status: string;
  instalments?: { amount: number; due_date: string; status: string }[];
}

export const daycareInstalments = call<void, { plans: InstalmentPlan[]; children: Child[] }>(
  '/daycare/instalment/list',
  { for: 'business' },
);
export const daycareInstalmentCreate = call<{
  child_id: number;
  total_amount: number;
  instalment_count: number;
  first_due_date: string;
}>('/daycare/instalment/create', { for: 'business' });

interface Invoice {
  id: number;
  child_name: string;
  room: string;
  date: string;
  amount?: number;
  status?: string;
}

interface InvoiceRun {
  /** Only lists, and makes none. */
  list_only?: true;
  term_id?: number;
  /** The room's id; left out for all of them. */
  class_room?: number;
}

/** Lists the invoices, or makes those that a term still lacks. */
export const daycareInvoices = call<
  InvoiceRun,
  { terms?: Term[]; rooms?: { id: number; name: string }[]; invoices: Invoice[]; created?: number }
>('/daycare/invoice/generate', { for: 'business' });
