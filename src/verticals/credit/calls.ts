import { call } from '../../api/call';
import { getConfig } from '../../core/staff';

/** Somebody who takes goods on credit. */
export interface Customer {
  id: number;
  name: string;
  phone?: string;
  /** What they owe; below 0 for who paid ahead. */
  balance: number;
  /** "current", "due", "behind" or "lapsed" by how long no money came; "settled" without a debt. */
  status?: string;
  last_payment_date?: string;
}

interface Limited extends Customer {
  /** 0 for none. */
  credit_limit: number;
  over: boolean;
}

/** A line of the book. */
export interface Entry {
  id: number;
  /** "credit" for goods taken, which raises the balance; a payment and all others lower it. */
  entry_type: string;
  amount: number;
  description?: string;
  recorded_at: string;
  staff_name?: string;
  /** It stays in the book and no longer counts. */
  void?: boolean;
  void_reason?: string;
}

/** Where the list is about several customers. */
export interface NamedEntry extends Entry {
  customer_name: string;
}

/** Who owes, and for how long no money came. */
export interface Debtor {
  id: number;
  name: string;
  balance: number;
  /** 999 for who never paid. */
  days_silent: number;
}

export const AGES = ['lapsed', 'behind', 'due', 'current'] as const;
export type Age = (typeof AGES)[number];

export interface Terms {
  /** For new customers; 0 for none. */
  default_credit_limit: number;
  payment_cycle: 'weekly' | 'biweekly' | 'monthly';
  due_threshold_days: number;
  behind_threshold_days: number;
  lapsed_threshold_days: number;
  auto_reminder_enabled: boolean;
  reminder_template: string;
}

export interface Collected {
  /** What was owed when the period began. */
  billed: number;
  /** How much of that has been paid, in percent. */
  rate: number;
  /** All money that came in the period, also for goods taken since. */
  collected: number;
}

export interface Dashboard {
  exposure: number;
  /** This month. */
  collected: number;
  collection_rate: number;
  behind_count: number;
  behind_amount: number;
  lapsed_count: number;
  lapsed_amount: number;
  alerts: (Omit<Debtor, 'id'> & { customer_id: number; severity: string })[];
}

export interface BusinessProfile {
  business_name: string;
  owner_phone: string;
  city: string;
}

export type Period = 'week' | 'month';
export type PaymentMethod = 'cash' | 'mpesa' | 'bank';
export type Channel = 'sms' | 'whatsapp';

export const creditDashboard = call<void, Dashboard>('/credit/dashboard', { for: 'business' });
export const creditCustomers = call<
  void,
  { customers: Customer[]; totals: { exposure: number; count_with_balance: number } }
>('/credit/customers', { only: { day: ['exposure'] } });
export const creditLedger = call<
  { customer_id: number },
  {
    customer: Pick<Limited, 'name' | 'phone' | 'balance' | 'credit_limit'>;
    /** Each with what was owed after it. */
    entries: (Entry & { running_balance: number })[];
  }
>('/credit/ledger');
/** `payments` is all that lowered the balance. */
export const creditStatement = call<
  { customer_id: number },
  {
    customer: Pick<Customer, 'name' | 'phone'>;
    opening: number;
    credits: number;
    payments: number;
    closing: number;
    entries: Entry[];
  }
>('/credit/statement');

export const creditToday = call<
  void,
  { entries: NamedEntry[]; totals: { credit: number; payments: number; net: number } }
>('/credit/today', { only: { day: ['totals'] } });
/** Newest first. */
export const creditEntries = call<
  { offset?: number; limit: number },
  { entries: NamedEntry[]; total: number }
>('/credit/entries', { for: 'business' });
export const creditExposure = call<
  void,
  { total: number; by_customer: Limited[]; over_limit: Limited[] }
>('/credit/exposure', { only: { day: ['total'] } });
export const creditAging = call<
  void,
  Record<Age, Debtor[]> & { totals: Record<Age, { count: number; amount: number }> }
>('/credit/aging', { only: { day: ['amount'] } });
export const creditCollectionRate = call<{ period: Period }, Collected>('/credit/collection-rate', {
  for: 'business',
});

/** A name that the book does not hold yet becomes a customer. */
export const creditRecordSale = call<
  {
    customer_name: string;
    customer_phone: string;
    amount: number;
    description: string;
    client_ref?: string;
  },
  { entry: { amount: number; customer_name: string }; balance: number }
>('/credit/sale', { reference: 'client_ref', prefix: 'cb' });
export const creditRecordPayment = call<
  {
    customer_id: number;
    amount: number;
    method: PaymentMethod;
    mpesa_ref: string;
    client_ref?: string;
  },
  { entry: { amount: number }; balance: number }
>('/credit/payment', { reference: 'client_ref', prefix: 'cp' });
export const creditVoid = call<{ entry_id: number; reason: string }, { balance: number }>(
  '/credit/void',
  { for: 'business', once: true },
);
/** Writes off what a customer owes: all of it, where no amount is given. */
export const creditSettle = call<
  { customer_id: number; amount?: number; reason: string },
  { balance: number }
>('/credit/write-off', { for: 'business' });
export const creditRemind = call<{ customer_id: number; channel: Channel }, { sent_at?: string }>(
  '/credit/remind',
);

export const creditConfig = call<void, { config: Terms }>('/credit/terms');
export const creditSaveConfig = call<Terms>('/credit/terms/save', { for: 'business', once: true });

/** Servers differ in where they keep these and what they call them. */
export const creditBusiness = call<void, { business: BusinessProfile }>(getConfig.path, {
  names: { business: [''], business_name: ['name'], owner_phone: ['phone'], city: ['location'] },
});
export const creditSaveBusiness = call<BusinessProfile>('/credit/business', {
  for: 'business',
  once: true,
});
