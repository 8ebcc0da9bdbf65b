/*
 * Declares the requests of retainer billing as typed functions, each bound to one path. The first
 * type is what is sent, with void for nothing, and the second is the answer. The options tie a
 * whole call (for) or single fields of its answer (only) to a right such as 'day', 'business' or
 * 'owner'. The interfaces are shared pieces that calls narrow with Pick or extend with &, so
 * changing a field in one of them reaches the lists, the details and the forms built on it.
 */
import { call } from '../../api/call';

/** What retainer billing asks of the server. Amounts are KSh, hours are decimal. */

export interface Terms {
  /** The fee of a month. */
  retainer_amount: number;
  /** What the fee covers in a month. */
  hours_included: number;
  /** For each hour beyond. */
  overage_rate: number;
  /**
   * Settings takes its type from here, so another cycle needs adding only once.
   */
  billing_cycle: 'monthly' | 'quarterly';
  cycle_start_day: number;
  grace_days: number;
}

/**
 * The four fields are required, so creating a client has to send a string for each, even for one
 * left blank.
 */
interface Contact {
  name: string;
  contact_person: string;
  phone: string;
  email: string;
}

export interface Client extends Contact, Terms {
  id: number;
  /** "current", or any other word for one who is behind. */
  status: string;
}

/**
 * Cut out of Client, so a field renamed there shows up here at compile time. Contact details and
 * the overage rate are not in the list and have to come from retainerClient.
 */
export type ClientRow = Pick<
  Client,
  'id' | 'name' | 'status' | 'retainer_amount' | 'hours_included'
> & {
  hours_this_month: number;
};

/**
 * The choices offered for new entries. Entries that are read back have a plain string as category,
 * so code that shows them must cope with a word not listed here.
 */
export const CATEGORIES = [
  'advisory',
  'drafting',
  'meeting',
  'call',
  'research',
  'court',
  'travel',
  'admin',
] as const;

/**
 * The client is given as text and not as an id, so an entry alone does not lead back to the
 * client's record. Calls that return other people's entries add a user to this type.
 */
export interface TimeEntry {
  id: number;
  client: string;
  date: string;
  hours: number;
  description: string;
  category: string;
}

/**
 * The keys are what requests and answers carry, the values are what people read. Method is derived
 * from the keys, so a new key at once becomes valid in payments and expected in by_method.
 */
export const METHODS = { mpesa: 'M-Pesa', cash: 'Cash', bank_transfer: 'Bank' };
export type Method = keyof typeof METHODS;

export interface Payment {
  id: number;
  amount: number;
  method: Method;
  reference?: string;
  period: string;
}

export interface Invoice {
  id: number;
  number: string;
  /** "draft", "sent", "paid" or "void". */
  status: string;
  client: string;
  period: string;
  total: number;
  /**
   * Reads together with Terms: with 10 hours included, 12 worked and an overage rate of 3000, 2
   * hours are over and come to 6000.
   */
  overage_hours: number;
  overage_amount: number;
}

interface Alert {
  message: string;
  /**
   * Can be missing, so check it before leading from an alert to a client.
   */
  client_id?: number;
}

/**
 * The dashboard as a whole asks for 'day', and two of its figures are further tied to 'business'.
 */
export const retainerDashboard = call<
  void,
  {
    clients_count: number;
    collected_this_month: number;
    arrears_total: number;
    active_retainers: number;
    hours_this_week: number;
    unprofitable_count: number;
    alerts: Alert[];
  }
>('/retainer/dashboard', {
  for: 'day',
  only: { business: ['collected_this_month', 'active_retainers'] },
});

export const retainerClients = call<void, { clients: ClientRow[] }>('/retainer/clients');
/**
 * Takes only three of the terms. The billing cycle, its start day and the grace days are not part
 * of this request and are set through retainerTerms.
 */
export const retainerClientCreate = call<
  Contact & Pick<Terms, 'retainer_amount' | 'hours_included' | 'overage_rate'>
>('/retainer/client/create');
export const retainerClient = call<
  { client_id: number },
  {
    /**
     * Optional, so a screen must handle an answer without a client before it reads the name or the
     * terms.
     */
    client?: Client;
    profitability: {
      hours_this_month: number;
      hours_included: number;
      overage_hours: number;
      effective_rate: number;
    };
    time_entries: (TimeEntry & { user: string })[];
    payments: (Payment & { date: string })[];
    invoices: Invoice[];
  }
>('/retainer/client/detail');
/**
 * Asks for the full set of terms and not just the changed ones, so a form has to send the
 * untouched values along.
 */
export const retainerTerms = call<Terms & { client_id: number }>('/retainer/client/terms', {
  for: 'business',
  once: true,
});

export const retainerStatement = call<
  { client_id: number },
  {
    client?: { name: string };
    total_owed: number;
    periods: { month: string; billed: number; paid: number; overage?: number; balance: number }[];
  }
>('/retainer/client/statement');

export interface Profit {
  id: number;
  name: string;
  verdict: string;
  retainer: number;
  hours: number;
  effective_rate: number;
  target_rate: number;
  profit_loss: number;
}

export const retainerProfit = call<void, { clients: Profit[] }>('/retainer/profitability', {
  for: 'business',
});
/**
 * Has the same rows as retainerProfit, so one way of drawing a row serves both.
 */
export const retainerUnprofitable = call<void, { clients: Profit[] }>(
  '/retainer/profitability/unprofitable',
  { for: 'business' },
);

export interface Hours {
  name: string;
  hours: number;
}

/**
 * The remaining hours may be absent from the answer, so a confirmation has to read well without
 * them.
 */
export const retainerLog = call<
  { client_id: number; hours: number; description: string; category: string },
  { retainer_remaining?: number }
>('/retainer/time/log');
export const retainerMyTime = call<
  void,
  { total_hours: number; by_client: Hours[]; entries: TimeEntry[] }
>('/retainer/time/mine');
export const retainerAllTime = call<
  void,
  {
    by_staff: Hours[];
    by_client: Hours[];
    entries: (TimeEntry & { user: string })[];
  }
>('/retainer/time/all');
export const retainerTimeByClient = call<
  void,
  { clients: (Hours & { id: number; retainer_hours: number; utilization_pct: number })[] }
>('/retainer/time/by-client');

/**
 * The reference is required here though optional on a Payment that is read back, so a blank one is
 * sent as an empty string.
 */
export const retainerPayment = call<{
  client_id: number;
  amount: number;
  method: Method;
  reference: string;
}>('/retainer/payment/record');
/**
 * The sums are tied to 'day' while the list of payments is not, so a screen should be able to show
 * the payments alone.
 */
export const retainerToday = call<
  void,
  { total: number; by_method: Record<Method, number>; payments: (Payment & { client: string })[] }
>('/retainer/payments/today', { only: { day: ['total', 'by_method'] } });
export const retainerRevenue = call<
  void,
  {
    total_collected: number;
    total_billed: number;
    total_overage: number;
    by_client: { name: string; collected: number }[];
  }
>('/retainer/revenue', { for: 'business' });

export interface Debtor {
  id: number;
  name: string;
  amount_due: number;
  days_overdue: number;
  last_payment_date?: string;
}

/**
 * These keys are used twice in the aging answer: totals holds an amount under each, and beside
 * totals there is a list of clients under the same key. One key therefore finds both the sum and
 * the people behind it.
 */
export type Age = 'current' | 'd30' | 'd60' | 'd90';

export const retainerArrears = call<void, { total: number; clients: Debtor[] }>(
  '/retainer/arrears',
  { only: { day: ['total'] } },
);
export const retainerAging = call<
  void,
  { totals: Record<Age, number> } & Record<Age, Pick<Debtor, 'id' | 'name' | 'amount_due'>[]>
>('/retainer/arrears/aging', { only: { day: ['totals'] } });
export const retainerRate = call<
  void,
  {
    rate_pct: number;
    collected: number;
    billed: number;
    by_month: { month: string; rate_pct: number }[];
  }
>('/retainer/collection-rate', { for: 'business' });

/**
 * What billing one client returns. It is not an Invoice: the number is called invoice_number here,
 * and there is no id or status to open it by.
 */
export interface Billed {
  invoice_number: string;
  retainer: number;
  overage_hours: number;
  overage_amount: number;
  total: number;
}

export const retainerInvoices = call<void, { invoices: Invoice[] }>('/retainer/invoices');
export const retainerBill = call<{ client_id: number; period_month: string }, Billed>(
  '/retainer/invoice/generate',
);

/**
 * Every field is a number, but margin_pct is a percentage among amounts of money and needs its own
 * formatting.
 */
export const retainerPnl = call<
  void,
  Record<
    | 'retainer_revenue'
    | 'overage_revenue'
    | 'revenue'
    | 'staff_cost'
    | 'expenses'
    | 'gross_profit'
    | 'net_profit'
    | 'margin_pct',
    number
  >
>('/retainer/pnl', { for: 'business' });
export const retainerUtilization = call<
  void,
  {
    staff: {
      id: number;
      name: string;
      role: string;
      hours_logged: number;
      hours_available: number;
      utilization_pct: number;
    }[];
  }
>('/retainer/staff/utilization');
export const retainerByClient = call<
  void,
  { clients: { id: number; name: string; total: number; share_pct: number }[] }
>('/retainer/revenue/by-client', { for: 'business' });

export const EXPENSES = [
  'rent',
  'utilities',
  'supplies',
  'transport',
  'subscriptions',
  'other',
] as const;

interface ExpenseEntry {
  category: string;
  amount: number;
  description: string;
}

export const retainerExpenses = call<
  void,
  {
    total: number;
    by_category: Record<string, number>;
    expenses: (ExpenseEntry & { id: number; date: string; recurring?: boolean })[];
  }
>('/retainer/expenses', { only: { business: ['total', 'by_category'] } });
/**
 * The day is sent as date_str, though the list of expenses returns it as date, so an expense that
 * was read cannot be sent back unchanged.
 */
export const retainerExpense = call<ExpenseEntry & { date_str: string }>(
  '/retainer/expense/record',
);

export interface Settings {
  business_name: string;
  paybill_number: string;
  invoice_prefix: string;
  billing_cycle: Terms['billing_cycle'];
  grace_days: number;
  default_overage_rate: number;
  /** Work before this hour counts for the day before. */
  day_rollover_hour: number;
}

/**
 * Any setting may be missing from the answer, so whoever reads one needs a fallback. Saving is
 * partial as well, and a request may carry just some of the fields.
 */
export const retainerSettings = call<void, { settings: Partial<Settings> }>('/retainer/settings');
export const retainerSettingsSave = call<Partial<Settings>>('/retainer/settings/update', {
  for: 'business',
  once: true,
});

interface Colleague {
  /** Missing, 0 or false for somebody whose rates nobody has set yet. */
  id?: number | false;
  user_id: number;
  name: string;
  role: string;
  hourly_rate: number;
  monthly_cost: number;
  available_hours: number;
}

export const retainerStaff = call<void, { staff: Colleague[] }>('/retainer/staff', {
  for: 'owner',
});
/**
 * Differs from the Colleague that was read in two ways: the hours go out as available_hours_month,
 * and id must be a number or left out. A false from the list does not fit, so it has to be dropped
 * before saving, and user_id still says whose rates these are.
 */
export const retainerStaffSave = call<
  Omit<Colleague, 'id' | 'name' | 'available_hours'> & {
    id?: number;
    available_hours_month: number;
  }
>('/retainer/staff/save', { for: 'owner', once: true });
