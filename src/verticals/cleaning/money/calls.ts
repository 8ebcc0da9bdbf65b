/*
 * Declares the typed server calls for payments, receipts, credits, arrears, invoices, expenses and
 * profit, next to the option lists that the forms offer. Each call pairs a path with the shape
 * sent and the shape answered, and each is marked for 'books'. The types of a payment's method and
 * an expense's category are derived from the `as const` lists, so an option and the value that may
 * be sent cannot drift apart. Types are gone at run time, which is why the screens put defaults
 * where a field may be absent.
 */
import { call } from '../../../api/call';
import type { Month } from '../visits/calls';

/** What clients are billed, what they pay, and what the business spends. */

export const METHODS = [
  { value: 'cash', label: 'Cash' },
  { value: 'mpesa', label: 'Mpesa' },
  { value: 'bank', label: 'Bank' },
  { value: 'cheque', label: 'Cheque' },
] as const;

/**
 * The inherited month is the one the money is for, which may differ from the month it is paid in.
 */
export interface PaymentEntry extends Month {
  client_id: number;
  amount: number;
  method: (typeof METHODS)[number]['value'];
  reference: string;
}

export const cleaningPayment = call<PaymentEntry>('/cleaning/payment', { for: 'books' });
export const cleaningReceipts = call<
  void,
  {
    receipts: {
      id: number;
      client_name: string;
      amount: number;
      date: string;
      method?: string;
      for_month?: string;
      reference?: string;
    }[];
  }
>('/cleaning/receipts', { for: 'books' });
export const cleaningCredits = call<
  void,
  {
    total_credit: number;
    credits: {
      client_id: number;
      client_name: string;
      credit_amount: number;
      source?: string;
      last_payment_date?: string;
    }[];
  }
>('/cleaning/credits', { for: 'books' });

/** What one client owes. */
export interface Debt {
  client_id: number;
  client_name: string;
  amount: number;
}

export const cleaningArrears = call<
  void,
  {
    total: number;
    arrears: (Debt & { months_overdue?: number; last_payment_date?: string })[];
  }
>('/cleaning/arrears', { for: 'books' });

/**
 * The aging answer is grouped by these keys, and their order here is the order of the report. A
 * key added here also needs a colour in `AGE_TONES`, which is read by the same keys.
 */
export const AGES = {
  current: 'Current (0-30 days)',
  days_30: '31-60 days',
  days_60: '61-90 days',
  days_90: '90+ days',
};

/**
 * `Partial` lets an age be missing as a whole, so a reader must cope with an undefined group as
 * well as with undefined fields in it.
 */
export const cleaningAging = call<
  void,
  {
    aging: Partial<Record<keyof typeof AGES, { total?: number; count?: number; clients?: Debt[] }>>;
  }
>('/cleaning/arrears/aging', { for: 'books' });
export const cleaningCollectionRate = call<
  void,
  {
    /** Percent. */
    rate: number;
    billed: number;
    collected: number;
    outstanding: number;
    months: { label: string; billed?: number; collected?: number }[];
  }
>('/cleaning/collection-rate', { for: 'books' });

export const cleaningInvoicePreview = call<Month, { count: number; total: number; items: Debt[] }>(
  '/cleaning/invoice/preview',
  { for: 'books' },
);
export const cleaningInvoiceGenerate = call<Month, { count: number }>(
  '/cleaning/invoice/generate',
  { for: 'books' },
);
export const cleaningInvoices = call<
  { status?: string },
  {
    invoices: {
      id: number;
      client_name: string;
      status?: string;
      number?: string;
      period?: string;
      amount: number;
    }[];
  }
>('/cleaning/invoices', { for: 'books' });

/**
 * A value added here widens `ExpenseEntry` by itself, but its pill colour stands in a separate
 * table beside the expenses screen.
 */
export const CATEGORIES = [
  { value: 'supplies', label: 'Supplies' },
  { value: 'transport', label: 'Transport' },
  { value: 'equipment', label: 'Equipment' },
  { value: 'salary', label: 'Salary' },
  { value: 'rent', label: 'Rent' },
  { value: 'utilities', label: 'Utilities' },
  { value: 'other', label: 'Other' },
] as const;

export interface ExpenseEntry {
  category: (typeof CATEGORIES)[number]['value'];
  amount: number;
  description: string;
  /** It comes every month. */
  recurring: boolean;
}

export const cleaningExpenses = call<
  void,
  { total: number; expenses: (ExpenseEntry & { id: number; date: string })[] }
>('/cleaning/expenses', { for: 'books' });
export const cleaningExpenseSave = call<ExpenseEntry>('/cleaning/expense/save', { for: 'books' });

export interface Profit {
  total_revenue: number;
  total_expenses: number;
  revenue: { by_service?: { name: string; amount?: number }[] };
  expenses: { by_category?: { category: string; amount?: number }[] };
}

export const cleaningProfit = call<Month, Profit>('/cleaning/profit', { for: 'books' });
