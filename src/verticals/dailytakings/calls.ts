/*
 * Declares the server calls of daily takings, with the types of what goes out and what comes back.
 * Two of them are wrapped and share the `selling` promise: `dailySale` leaves the sale under way
 * there, and `dailyLogin` waits for it before the next person is logged in. The staff, category
 * and profile calls each do several jobs over one path, told apart by `action`.
 */
import { call, makeCall } from '../../api/call';
import { waysToPay } from '../../kit/pay';

export const METHODS = waysToPay('cash', 'mpesa', 'card');
/**
 * Derived from `METHODS`, so a way to pay added there is at once allowed in a `SaleEntry`.
 */
export type Method = (typeof METHODS)[number]['value'];

/**
 * Not exported: other modules log in through `dailyLogin`, which waits for the sale under way.
 */
const login = call<{ pin: string }, { user_id: number; user_name: string; role?: string }>(
  '/daily/login',
  { once: true },
);

/** Settles with the sale that is on its way. */
let selling: Promise<unknown> = Promise.resolve();

/**
 * Who stands at the till. The server credits to them what reaches it from then on, so a slow sale of the
 * person before goes first.
 */
export const dailyLogin = makeCall(login, async (entry, signal) => {
  // This cannot throw, because `selling` holds a promise whose failure is already caught: a failed
  // sale delays the login but does not stop it. Before the first sale the promise is resolved from
  // the start.
  await selling;
  return login(entry, signal);
});

export interface SaleEntry {
  /** Whole shillings. */
  amount: number;
  method: Method;
  category_id?: number;
  note?: string;
  uuid?: string;
}

/** A sale of one's own. */
export interface OwnSale {
  id: number;
  amount: number;
  method: string;
  category_name?: string;
  create_date: string;
}

export interface Sale extends OwnSale {
  voided: boolean;
  staff_name: string;
}

/**
 * Generic in its rows, so that `dailyToday` with `Sale` and `dailyMyEntries` with `OwnSale` share
 * the totals.
 */
export interface DaySales<Sold> {
  sales: Sold[];
  total: number;
  cash_total: number;
  mpesa_total: number;
}

/**
 * Callers may leave `uuid` out: it is the reference of the sale, and what is sent under it begins
 * with `dt-`.
 */
const dailySell = call<SaleEntry>('/daily/sale', { reference: 'uuid', prefix: 'dt' });
export const dailySale = makeCall(dailySell, (entry, signal) => {
  const sale = dailySell(entry, signal);
  // Set before the sale is returned, with no await in between, so a login begun right afterwards
  // already finds it. The catch applies only to this stored promise; the caller still gets the
  // failure from `sale` itself.
  selling = sale.catch(() => {});
  return sale;
});
export const dailyVoid = call<{ sale_id: number; reason: string }>('/daily/void', {
  for: 'business',
  once: true,
});
export const dailyToday = call<{ staff_id?: number }, DaySales<Sale>>('/daily/today', {
  for: 'day',
});
export const dailyMyEntries = call<void, DaySales<OwnSale>>('/daily/my-entries');

export interface Shift {
  date: string;
  sales_count: number;
  total: number;
  cash: number;
  mpesa: number;
  count_result?: { variance: number } | null;
}

export const dailyMyShifts = call<void, { shifts: Shift[] }>('/daily/my-shifts');

export interface Dashboard {
  today_total: number;
  sales_count_today: number;
  yesterday_total: number;
  week_total: number;
  last_week_total: number;
  trend_pct: number;
  /**
   * Null or missing when there is nothing to tell; the dashboard then leaves its tile out.
   */
  last_variance?: { amount: number; staff?: string } | null;
  alerts: { message: string }[];
}

export const dailyDashboard = call<void, Dashboard>('/daily/dashboard', { for: 'business' });

/** The cash in the till against the cash sales. The variance is below 0 when cash is missing. */
export interface LastCount {
  /**
   * Counted less expected: 900 in the till against 1,000 expected gives -100.
   */
  variance: number;
  counted: number;
  expected: number;
}

export interface Money {
  total: number;
  cash: number;
  mpesa: number;
  card: number;
  last_count?: LastCount | null;
  by_person: { staff_id: number; name: string; total: number }[];
  by_category: { id?: number; name: string; total: number }[];
}

/**
 * The figures of `LastCount` with two of the names changed, so neither type can stand in for the
 * other.
 */
export interface CountResult {
  counted_cash: number;
  expected_cash: number;
  variance: number;
}

export interface Unsettled {
  staff_id: number;
  name: string;
  last_count_date?: string | null;
  days_since_count?: number;
  expected_cash: number;
}

export const dailyMoney = call<void, Money>('/daily/money', { for: 'day' });
export const dailyCount = call<{ counted_cash: number; note?: string }, CountResult>(
  '/daily/count',
  { for: 'day' },
);
export const dailyUnsettled = call<void, { unsettled: Unsettled[]; total_unsettled: number }>(
  '/daily/unsettled',
  { for: 'day' },
);

export type Period = 'day' | 'week' | 'month';

export interface Report {
  period_label: string;
  total: number;
  cash: number;
  mpesa: number;
  avg_daily: number;
  by_day: { date: string; total: number }[];
  by_category: { name: string; pct: number; total: number }[];
}

interface Variances {
  total_variance: number;
  by_person: { name: string; count_count: number; total_variance: number }[];
  counts: (LastCount & { date: string; staff_name: string })[];
}

export const dailyReport = call<{ period: Period }, Report>('/daily/report', { for: 'business' });
/**
 * Narrower than `Period`: 'day' suits `dailyReport` but does not compile here.
 */
export const dailyVariance = call<{ period: 'week' | 'month' }, Variances>('/daily/variance', {
  for: 'business',
});

export interface StaffMember {
  id: number;
  name: string;
  role?: string;
  pin_set?: boolean;
  /** False once removed. */
  active: boolean;
}

export interface Category {
  id: number;
  name: string;
  /** False once removed. */
  active: boolean;
}

/** A path that lists and changes its records says which in `action`. */
type Listing = { action: 'list' };

/**
 * Whichever action goes out, the answer is typed as the staff list. An edit may carry the name,
 * the PIN or both, so one can change without sending the other.
 */
export const dailyStaff = call<
  | Listing
  | { action: 'add'; name: string; pin: string }
  | { action: 'edit'; user_id: number; name?: string; pin?: string }
  | { action: 'deactivate'; user_id: number },
  { staff: StaffMember[] }
>('/daily/staff', { for: 'owner' });

export const dailyCategories = call<
  | Listing
  | { action: 'add'; name: string }
  | { action: 'edit'; category_id: number; name: string }
  | { action: 'deactivate'; category_id: number },
  { categories: Category[] }
>('/daily/categories');

export interface Profile {
  name: string;
  location: string;
  phone: string;
  /** The hour at which a new business day begins; 0 is midnight. */
  day_rollover_hour: number;
  max_sale_amount: number;
  require_category: boolean;
  allow_card: boolean;
}

/**
 * An update carries the whole `Profile`, not just what changed, so read it with 'get' first and
 * lay the changes over that.
 */
export const dailyProfile = call<{ action: 'get' } | ({ action: 'update' } & Profile), Profile>(
  '/daily/profile',
  { once: true },
);

interface SetupStep {
  key: string;
  label: string;
  done: boolean;
}

export const dailySetup = call<void, { steps: SetupStep[]; completed: number; total: number }>(
  '/daily/setup',
  { for: 'business' },
);
