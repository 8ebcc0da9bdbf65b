/*
 * Describes the requests of the standalone app, pairing a path with the types of what is sent and
 * what comes back. The interfaces are gone at run time, so an optional field is one its readers
 * have to expect missing. One names table serves many of the calls and repeats some alternatives,
 * such as label under both description and hour, so an entry added for one answer concerns the
 * others that share the table. carwashReports differs in making two of these requests and merging
 * their answers.
 */
import { call, listCall, makeCall } from '../../../api/call';

/** What the car wash's standalone app reads and writes. Its washes are those of the main app. */

/** The office may call a thing by any of these names. */
const names = {
  amount: ['price'],
  amount_owed: ['owed'],
  at: ['changed_at', 'time'],
  attendant: ['attendant_name', 'who'],
  board: ['expected'],
  by: ['changed_by'],
  by_day: ['days'],
  cars: ['count', 'cars_week'],
  collected: ['total_collected', 'v'],
  commission: ['my_commission', 'earned'],
  commission_rate: ['rate'],
  cost_of_sales: ['consumables'],
  day: ['date', 'k'],
  description: ['label', 'meta', 'k', 'action', 'note'],
  diff: ['variance'],
  earned_today: ['commission_today'],
  earned_week: ['commission_week'],
  handed: ['collected'],
  hour: ['label', 'k'],
  lifetime_value: ['total_spent'],
  method: ['k'],
  multiplier: ['mult'],
  name: ['company'],
  note: ['example', 'approved_by'],
  other_expenses: ['expenses'],
  owed: ['total_owed', 'commission_owed', 'pay_owed'],
  per_person: ['staff'],
  returned: ['repeat'],
  revenue: ['brought_in'],
  service: ['service_name', 'svc', 'name', 'k'],
  service_name: ['name', 'k'],
  total_cars: ['cars'],
  type: ['state'],
  visits: ['wash_count'],
};

export interface Wash {
  id: number;
  plate: string;
  vehicle_class?: string;
  service?: string;
  attendant?: string;
  time?: string;
  amount?: number;
  /**
   * Tells both whether and how a wash was paid, where the main app's entry screen offers only paid
   * and unpaid.
   */
  payment_status?: 'cash' | 'mpesa' | 'not_paid';
}

/**
 * The counts that come with the queue call the middle stage washing.
 */
export type Stage = 'waiting' | 'in_progress' | 'ready';

interface QueueEntry {
  id: number;
  plate: string;
  vehicle_class?: string;
  service?: string;
  /** Nobody while the car waits. */
  attendant?: string;
  /** Minutes since it came to this stage. */
  elapsed?: number;
  status: Stage;
}

export interface Booking {
  id: number;
  time_slot: string;
  service?: string;
  vehicle_class?: string;
  customer_name?: string;
  customer_phone?: string;
  arrival_status: 'booked' | 'arrived' | 'no_show';
}

/** How the washes are spread: what sells, when, and how it is paid. */
interface Mix {
  /**
   * Day and Week share these fields, which lets carwashReports fill a gap in the week from the
   * day.
   */
  avg_ticket?: number;
  service_mix?: { service_name: string; cars: number; revenue: number }[];
  by_hour?: { hour: string; cars: number }[];
  payment_split?: { method: string; amount: number }[];
}

interface Day extends Mix {
  collected: number;
  owed: number;
  /** What today's washes come to at listed prices. */
  board?: number;
  cash: number;
  mpesa: number;
  total_cars: number;
  paid_cars: number;
}

interface Week extends Mix {
  /** In percent. */
  repeat_pct?: number;
  busiest_day?: string;
}

/** A company that washes on account. */
export interface Account {
  name?: string;
  description?: string;
  amount_owed?: number;
  days_overdue?: number;
}

interface Dashboard {
  alerts: string[];
  today: { cars: number; collected: number; owed: number };
  /** `diff` is above 0 when this month is ahead. */
  month: { this_month: number; last_month: number; diff?: number };
  /**
   * Has no id, so a car can't be advanced from this list, and its status may be missing, unlike in
   * the queue itself.
   */
  queue: { plate: string; service?: string; attendant?: string; status?: Stage; good?: boolean }[];
}

interface Variance {
  /** `diff` is above 0 when less was handed over than the board says. */
  summary: { board: number; collected: number; diff: number; cars?: number };
  /**
   * Carries no diff of its own. By the summary's sign it would be board less handed: 5000 on the
   * board and 4600 handed over leave 400.
   */
  per_person: { name: string; handed: number; board: number; cars: number }[];
  by_day: { day: string; collected: number }[];
}

export type Period = 'today' | 'week' | 'month';

export interface Profit {
  revenue: number;
  cost_of_sales: number;
  gross_profit: number;
  commission: number;
  other_expenses: number;
  net_profit: number;
  break_even: number;
  /** In percent. */
  vs_last_period?: number;
  expense_split: { k: string; v: string; w: string; meta?: string; fill?: string }[];
  cash_in_hand: number;
  credit_owed: number;
  credit_warn?: string;
}

export interface Customer {
  plate: string;
  visits?: number;
  usual_service?: string;
  last_visit?: string;
  lifetime_value?: number;
}

interface Lapsed {
  plate: string;
  days_since?: number;
  visits?: number;
  lifetime_value?: number;
}

export interface Retained {
  retention: { returned: number; lapsed?: Lapsed[] };
  /**
   * The list may stand here or inside retention, so a reader has to look in both places.
   */
  lapsed?: Lapsed[];
}

/** What one service pays: `rate` percent of the price, or else what `v` says. */
interface Rule {
  service: string;
  /**
   * At 30, a wash priced 500 pays 150.
   */
  rate?: number;
  v?: string;
}

interface Pay {
  by_day: { day: string; commission: number; cars: number }[];
  /** `example` is what one such wash pays. */
  pay_rules?: (Rule & { example?: number })[];
  /**
   * A second place for the rules beside pay_rules; either may be missing.
   */
  summary?: { rules?: (Rule & { example?: number })[] };
  advances: { description: string; amount: number; note?: string }[];
}

export interface VehicleClass {
  id: number;
  name: string;
  multiplier?: number;
  description?: string;
}

/**
 * Serves both ways: it is what a save sends and, with an optional date added, what the list of
 * expenses brings.
 */
export interface Expense {
  category: string;
  amount: number;
  note: string;
}

/**
 * Has no for of its own, while only ties the two money fields to 'day'.
 */
export const carwashStandaloneToday = call<
  void,
  { washes: Wash[]; total_cars?: number; collected: number; owed: number }
>('/carwash/standalone/today', {
  only: { day: ['collected', 'owed'] },
  names: { ...names, washes: ['[]'] },
});
export const carwashStandaloneQueue = call<
  void,
  { queue: QueueEntry[]; stats: { waiting: number; washing: number; ready: number } }
>('/carwash/queue');
/**
 * Sends no target stage, so the next one has to be worked out on the other side from where the car
 * stands.
 */
export const carwashStandaloneQueueAdvance = call<{ id: number }>('/carwash/queue/advance', {
  once: true,
});
export const carwashStandaloneBookings = call<
  void,
  { bookings: Booking[]; stats: { booked: number; arrived: number; no_shows_week: number } }
>('/carwash/bookings');
/**
 * Takes only the two outcomes, so a booking can't be put back to booked through it.
 */
export const carwashStandaloneBookingStatus = call<{ id: number; status: 'arrived' | 'no_show' }>(
  '/carwash/booking/status',
  { once: true },
);

export const carwashStandaloneDay = call<void, Day>('/carwash/standalone/day', {
  for: 'day',
  names,
});
export const carwashStandaloneWeek = call<void, Week>('/carwash/standalone/week', {
  for: 'business',
  names,
});
/** The week, and of the day what the week's answer lacks. */
export const carwashReports = makeCall<void, Week>(carwashStandaloneWeek, async (_, signal) => {
  // The two requests run side by side under one signal, so an abort reaches both. If either fails
  // the whole call fails, even when the other has its answer.
  const [day, week] = await Promise.all([
    carwashStandaloneDay(undefined, signal),
    carwashStandaloneWeek(undefined, signal),
  ]);
  // The week stands last and wins where both have a field. With an avg_ticket of 450 in the day
  // and 520 in the week the result is 520, while a by_hour that only the day has is kept. A field
  // that the week holds as null still covers the day's.
  return { ...day, ...week };
});
export const carwashStandaloneOwed = call<
  void,
  {
    /**
     * One row joins a wash with the account fields, so it may carry amount_owed and days_overdue
     * next to its amount.
     */
    washes: (Omit<Wash, 'vehicle_class' | 'payment_status'> & Account)[];
    accounts: Account[];
    summary?: { total_owed?: number; overdue?: number };
  }
>('/carwash/owed', { for: 'day', names: { ...names, washes: ['[]'], accounts: ['corporate'] } });
export const carwashStandaloneShiftClose = call<{ counted: number }>('/carwash/shift/close', {
  for: 'day',
});
export const carwashStandaloneDashboard = call<void, Dashboard>('/carwash/dashboard', {
  for: 'business',
  names,
});
export const carwashStandaloneVariance = call<{ days: number }, Variance>('/carwash/variance', {
  for: 'business',
  names: { ...names, summary: [''] },
});
export const carwashStandaloneProfit = call<{ period: Period }, Profit>('/carwash/profit', {
  for: 'business',
  names,
});

export const carwashStandaloneCustomers = call<
  void,
  {
    customers: Customer[];
    customer_summary: {
      total?: number;
      repeat_pct: number;
      best_plate?: string;
      best_sub?: string;
    };
    /** Stand for the customers where there is no list of them. */
    washes?: Pick<Customer, 'plate' | 'lifetime_value'>[];
  }
>('/carwash/customers', { for: 'business', names });
export const carwashStandaloneRetention = call<void, Retained>('/carwash/retention', {
  for: 'business',
  names,
});

export const carwashStandaloneCommission = call<
  void,
  {
    /**
     * The rate here belongs to a person, while commission_rules below sets pay by service.
     */
    staff: { name: string; role?: string; commission_rate?: number }[];
    commission_rules: (Rule & { note?: string })[];
  }
>('/carwash/commission', { for: 'business', names: { ...names, staff: ['[]'] } });
export const carwashStandaloneCrew = call<
  void,
  {
    crew_pay: {
      name: string;
      cars?: number;
      revenue?: number;
      /** In percent of the price. */
      commission_rate?: number;
      owed?: number;
    }[];
  }
>('/carwash/crew', { for: 'business', names: { ...names, crew_pay: ['[]', 'staff'] } });
export const carwashStandaloneMyJobs = call<
  void,
  {
    jobs: (Pick<Wash, 'plate' | 'service' | 'time' | 'payment_status'> & {
      commission?: number;
      status?: string;
    })[];
    summary: { earned_today: number; earned_week: number };
  }
>('/carwash/my/jobs', { names: { ...names, jobs: ['[]', 'washes'] } });
/**
 * Has no for, unlike the crew's pay above, which is marked 'business'.
 */
export const carwashStandaloneMyPay = call<void, Pay>('/carwash/my/pay', { names });

export const carwashStandaloneStock = call<
  void,
  {
    /**
     * Both quantities are optional, so a reader can't count on comparing them; the number of low
     * items comes ready in stats.
     */
    items: { name: string; reorder_point?: number; current_qty?: number }[];
    stats: { items_count?: number; low_stock: number };
  }
>('/carwash/stock');
export const carwashStandaloneExpenses = call<
  void,
  { expenses: (Expense & { date?: string })[]; stats: { total: number } }
>('/carwash/expenses', { for: 'business' });
export const carwashStandaloneExpenseSave = call<Expense>('/carwash/expense/save', {
  for: 'business',
});

/**
 * The id is optional, so a service can be sent before it has one; the same goes for a class below.
 */
export const carwashStandaloneServiceSave = call<{ id?: number; name: string; base_price: number }>(
  '/carwash/service/save',
  { for: 'business' },
);
export const carwashStandaloneClasses = listCall<void, VehicleClass>(
  '/carwash/classes',
  'classes',
  { names },
);
export const carwashStandaloneClassSave = call<{ id?: number; name: string; multiplier: number }>(
  '/carwash/class/save',
  { for: 'business' },
);
export const carwashStandaloneAudit = call<
  void,
  { audit: { description?: string; by?: string; at?: string; type?: string }[] }
>('/carwash/audit', {
  for: 'business',
  names: { ...names, audit: ['[]', 'corrections', 'audit_log'] },
});
/**
 * Leaves the shared names out, so their alternatives are not offered for the settings.
 */
export const carwashStandaloneSettings = call<
  void,
  { settings: { business_name?: string; location?: string; currency?: string } }
>('/carwash/settings', { names: { settings: [''] } });
