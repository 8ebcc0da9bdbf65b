/*
 * Binds each billing address of the server to the type of what is sent and what comes back, so
 * that the screens need to know neither paths nor raw answers. Reading calls feed the lists; the
 * writing ones carry a guard of their own, `once` or a reference. `only` lists the fields of an
 * answer that go with a right such as `day`, and `for` names the right for a whole call.
 */
import { call, listCall } from '../../../api/call';
import { waysToPay } from '../../../kit/pay';

/** What subscribers are billed, what they pay, and who is cut off for what they don't. */

export type Period = 'month' | 'quarter' | 'year' | 'all';

export interface Invoice {
  /**
   * The invoice's own number, used as the key of its row. `subscriber_id` is the one that opens
   * the subscriber.
   */
  id: number;
  subscriber_id: number;
  subscriber_name: string;
  period_start: string;
  period_end: string;
  status: string;
  total: number;
}

export const wispInvoices = listCall<void, Invoice>('/wisp/invoices');
/** Nobody is billed twice for the same period, however often it is asked. */
export const wispInvoicesGenerate = call<object>('/wisp/invoices/generate', { once: true });
export const wispCreditNotes = call<
  void,
  {
    count: number;
    total: number;
    credit_notes: {
      id: number;
      subscriber_id: number;
      subscriber: string;
      period_start: string;
      period_end: string;
      total: number;
    }[];
  }
>('/wisp/credit-notes');

export const METHODS = waysToPay('mpesa', 'cash', 'bank');

export interface PaymentEntry {
  subscriber_id: number;
  /** Whole shillings. */
  amount: number;
  /**
   * Taken from `METHODS`, so a way to pay is added or dropped there and this type follows.
   */
  method: (typeof METHODS)[number]['value'];
  reference?: string;
  /**
   * The field that `wispPayment` names as its reference, with the prefix `pay`. It is separate
   * from `reference` above, which is what the receipts show next to the method.
   */
  uuid?: string;
}

export const wispPayment = call<PaymentEntry>('/wisp/payment', {
  reference: 'uuid',
  prefix: 'pay',
});

interface Debtor {
  id: number;
  name: string;
  phone: string;
  package_name: string;
  amount_owed: number;
  last_payment?: string;
}

export const wispArrears = listCall<void, Debtor>('/wisp/arrears');
export const wispAging = call<
  void,
  {
    current: number;
    m1: number;
    m2: number;
    m3plus: number;
    total: number;
    /**
     * The names of the buckets are not fixed by the type; the aging screen lists them as they
     * come. These are numbers of people and not sums, and they are left out of `only` below.
     */
    counts: Record<string, number>;
  }
>('/wisp/arrears/aging', { only: { day: ['current', 'm1', 'm2', 'm3plus', 'total'] } });
export const wispCollectionRate = call<void, { billed: number; collected: number; rate: number }>(
  '/wisp/collection-rate',
  { for: 'business' },
);
export const wispPromises = call<
  void,
  {
    open_count: number;
    overdue_count: number;
    promised_total: number;
    promises: {
      id: number;
      subscriber_id: number;
      subscriber: string;
      phone: string;
      promised_date: string;
      amount: number;
      /**
       * May be absent, so a screen has to test it before it writes how late a promise is.
       */
      days_overdue?: number;
    }[];
  }
>('/wisp/promises', { only: { day: ['promised_total'] } });
export const wispReceipts = call<
  { period: Period },
  {
    total: number;
    count: number;
    receipts: {
      id: number;
      subscriber_id: number;
      subscriber: string;
      date: string;
      method: string;
      reference?: string;
      amount: number;
    }[];
  }
>('/wisp/receipts');
export const wispCredits = call<
  void,
  {
    count: number;
    total_credit: number;
    credits: { id: number; name: string; phone: string; total_paid: number; credit: number }[];
  }
>('/wisp/credits', { only: { day: ['total_credit'] } });

/** Somebody who owes for longer than the grace period, and is still on. */
export interface PastGrace {
  id: number;
  name: string;
  phone: string;
  amount_owed: number;
  days_overdue: number;
  days_past_grace: number;
}

export const wispSuspendList = listCall<void, PastGrace>('/wisp/suspend/list');
export const wispSuspend = call<{ id: number; reason: 'non_payment' }>('/wisp/subscriber/suspend', {
  once: true,
});
export const wispSuspendBulk = call<{ subscriber_ids: number[] }, { suspended_count: number }>(
  '/wisp/suspend/bulk',
  { once: true },
);
export const wispSuspensions = call<
  void,
  {
    count: number;
    still_suspended: number;
    suspensions: {
      id: number;
      subscriber_id: number;
      subscriber: string;
      suspended_date: string;
      reason: string;
      days_suspended: number;
      resumed_date?: string;
    }[];
  }
>('/wisp/suspensions');
