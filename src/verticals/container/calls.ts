/*
 * Declares the server calls for lending containers, with the types of what is sent and answered.
 * Screens load or save through these constants, so a path, its permission and its shape are stated
 * in one place. Movements build on one another: Movement is the base, Entry adds the customer, and
 * single calls add a deposit or a date. Board and Holder recur in several answers, which have to
 * agree on the same stock and deposits.
 */
import { call, listCall } from '../../api/call';

/** Containers go out against a deposit, and the deposit goes back with them. */

export interface ContainerType {
  id: number;
  name: string;
  /** For one container. */
  deposit_value: number;
  /**
   * What a new container costs, which can be more than the deposit: losing one with a deposit of
   * 250 and a cost of 350 leaves a loss of 100.
   */
  replacement_cost: number;
  owned_total: number;
}

/** Whom containers are lent to. */
export interface Borrower {
  id: number;
  name: string;
  phone: string;
  containers_held?: number;
}

/**
 * Narrows Borrower: the count held is certain here, while the answer to saving a customer may lack
 * it.
 */
export interface Customer extends Borrower {
  containers_held: number;
  status: string;
  /**
   * Not the count times the deposit value. Containers on credit add nothing and a settlement
   * lowers it, so a customer can hold 2 containers with a balance of 0.
   */
  deposit_balance: number;
}

/** Where the containers are: what is owned is at the depot, out, or lost. */
export interface Board {
  /**
   * The other three add up to this: 100 owned with 20 out and 5 lost leaves 75 at the depot.
   */
  total_owned: number;
  at_depot: number;
  out_customers: number;
  lost: number;
}

/** Some containers of one type that moved. */
export interface Movement {
  id: number;
  /** "issued", "returned", "damaged", "lost" or another word. */
  action: string;
  quantity: number;
  type_name: string;
}

/**
 * For lists that mix customers; the history of a single customer uses Movement, where the name
 * would be the same on each line.
 */
export interface Entry extends Movement {
  customer_name: string;
}

type Counts = Record<'issued' | 'returned' | 'damaged' | 'lost', number>;

/**
 * `only` groups fields by the permission they belong to, at whatever depth they stand:
 * deposits_net lies in `today`, out_customers in `board`, and alerts at the top. The parts are
 * optional, so a reader has to cope without them.
 */
export const containerDashboard = call<
  void,
  {
    board?: Board;
    today?: Pick<Counts, 'issued' | 'returned'> & { deposits_net: number };
    alerts?: { overdue_60_days: number; overdue_30_days: number; total_deposit_liability: number };
  }
>('/container/dashboard', {
  only: { day: ['deposits_net'], business: ['out_customers', 'alerts'] },
});
export const containerToday = call<
  void,
  {
    entries: (Entry & { deposit_amount?: number; recorded_by?: string; voided?: boolean })[];
    summary: Partial<Counts>;
  }
>('/container/today');
export const containerBoard = call<void, { board?: Board }>('/container/board', {
  for: 'business',
});
export const containerDeposits = call<
  void,
  {
    collected: number;
    refunded: number;
    net: number;
    entries: (Entry & { deposit_amount: number })[];
  }
>('/container/deposits/today', { for: 'day' });

/**
 * The board again, split by type. The `out` of the types adds up to the board's out_customers.
 */
export const containerReconciliation = call<
  void,
  {
    board?: Board;
    by_type: {
      type_id: number;
      type_name: string;
      owned: number;
      at_depot: number;
      out: number;
      lost_damaged: number;
      check: boolean;
    }[];
  }
>('/container/reconciliation', { for: 'business' });

/**
 * The second argument names the field of the answer that holds the list, and the caller gets the
 * array itself.
 */
export const containerTypes = listCall<void, ContainerType>('/container/types', 'types');
export const containerSaveType = call<Omit<ContainerType, 'id'> & { type_id: number }>(
  '/container/type/save',
  { for: 'business' },
);
export const containerCustomers = listCall<{ limit: number; search?: string }, Customer>(
  '/container/customers',
  'customers',
);
export const containerSaveCustomer = call<{ name: string; phone: string }, Borrower>(
  '/container/customer/save',
);
export const containerCustomer = call<
  { customer_id: number },
  { customer?: Customer; logs: (Movement & { deposit_amount?: number; date: string })[] }
>('/container/customer/detail');

/** Some containers of one type, from or to one customer. */
export interface Move {
  /**
   * Shared by issue, return and damage. Each of them names client_ref as its reference, with a
   * prefix of its own, so an issue carries something like "ct-", digits, a dash and a word. A
   * return sent again after its answer was lost is thereby paid out once.
   */
  customer_id: number;
  type_id: number;
  qty: number;
  client_ref?: string;
}

export type Method = 'cash' | 'mpesa' | 'credit';

export const containerIssue = call<Move & { payment_method: Method }, { amount: number }>(
  '/container/issue',
  { reference: 'client_ref', prefix: 'ct' },
);
/**
 * The payment method can be nothing but 'cash' by type, even if the deposit came in by mpesa.
 */
export const containerReturn = call<Move & { payment_method: 'cash' }, { amount: number }>(
  '/container/return',
  { reference: 'client_ref', prefix: 'ct-ret' },
);
/**
 * Needs no payment method, as no deposit is paid back. `notes` is required, so a report without
 * any sends an empty string.
 */
export const containerDamage = call<Move & { action: 'damaged' | 'lost'; notes: string }>(
  '/container/damage',
  { reference: 'client_ref', prefix: 'ct-dmg' },
);

/** One customer's line in a list of what is out. */
export interface Holder {
  id: number;
  name: string;
  containers_held: number;
  deposit_balance: number;
}

/**
 * total_held is the sum of the customers' counts, and total_deposit equals the total of
 * containerLiability.
 */
export const containerOut = call<
  void,
  {
    totals?: { total_held: number; total_deposit: number };
    customers: (Holder & { days_out: number })[];
  }
>('/container/out', { for: 'business' });
export const containerRecovery = listCall<
  { threshold_days: number },
  Holder & { phone: string; days_since_activity: number }
>('/container/recovery', 'customers', { for: 'business' });
export const containerOwed = listCall<void, Holder>('/container/deposits/owed', 'customers', {
  for: 'day',
});
/**
 * Pays out part or all of a balance without moving a container, so the count held stays as it was.
 * More than the balance is refused.
 */
export const containerSettle = call<
  { customer_id: number; amount: number },
  { new_balance?: number }
>('/container/deposits/settle', { for: 'day' });

export const containerMyLog = call<void, { staff_name: string; entries: Entry[] }>(
  '/container/staff/log',
);
export const containerMySummary = call<
  void,
  Partial<Counts> & { staff_name: string; days_active: number }
>('/container/staff/summary');

export const containerLosses = call<
  { period: 'week' | 'month' },
  { totals?: { quantity: number; replacement_cost: number }; entries: (Entry & { date: string })[] }
>('/container/reports/loss', { for: 'business' });
export const containerLiability = call<void, { total_liability: number; customers: Holder[] }>(
  '/container/reports/deposit-liability',
  { for: 'business' },
);
/**
 * A lost container counts on both sides: its deposit is kept and its replacement is written off,
 * so 250 kept and 350 lost moves `net` by -100.
 */
export const containerProfit = call<
  void,
  Record<'deposits_collected' | 'deposits_refunded' | 'forfeitures' | 'write_offs' | 'net', number>
>('/container/reports/pnl', { for: 'business' });

export const containerAudit = listCall<
  void,
  {
    id: number;
    /** "void", or another kind of change. */
    correction_type: string;
    reason: string;
    /** The movement that it changed. */
    log_id: number;
    old_quantity: number;
    new_quantity: number;
    corrected_by?: string;
    correction_date: string;
  }
>('/container/audit', 'corrections', { for: 'business' });

/**
 * 0 is a real setting here, so a fallback has to test for a missing value and not for a falsy one.
 */
export interface Rules {
  allow_credit_issue: boolean;
  /** 0 for no limit. */
  max_containers_per_customer: number;
  aging_threshold_days: number;
  day_rollover_hour: number;
}

export interface Profile {
  business_name: string;
  owner_name: string;
  owner_phone: string;
  city: string;
}

/**
 * One path both reads and writes: without `save` the request asks, with it the request changes.
 * All the rest is optional, so a form can send just the fields that were edited.
 */
type Settings = { save?: true } & Partial<Rules & Profile>;
export const containerRules = call<Settings, Partial<Rules>>('/container/settings');
/** With `save` it changes what it carries, and nothing else. */
export const containerSettings = call<Settings>('/container/settings', { for: 'business' });
export const containerSetup = call<
  void,
  { progress_pct: number; steps: { key: string; label: string; done: boolean }[] }
>('/container/setup-progress', { for: 'business' });
/** Who is signed in, and their business. */
export const containerMe = call<
  void,
  { name?: string; business?: { name?: string; city?: string } }
>('/me', { for: 'owner' });
