import { call, listCall } from '../../../api/call';
import { cents } from '../../../kit/format';
import type { Service, Settlement } from '../calls';

/** What the car wash's own app reads and writes. Its washes are those of the host shell's screens. */

export type PaymentStatus = 'cash' | 'mpesa' | 'not_paid';

export interface Wash {
  id: number;
  plate: string;
  vehicle_class?: string;
  service_name?: string;
  attendant_name?: string;
  /** As it is shown: of today the time, else the day. */
  time?: string;
  amount?: number;
  payment_status?: PaymentStatus;
  /** What the signed-in attendant earns with it. */
  commission?: number;
}

export interface VehicleClass {
  id: number;
  name: string;
  multiplier?: number;
  description?: string;
}

/** What a service costs for a class of vehicles, in whole shillings. 34.4999… of 1.15 × 30 is 34.50. */
export const priceOf = ({ price }: Pick<Service, 'price'>, { multiplier = 1 }: VehicleClass) =>
  Math.round(cents(price * multiplier));

/** As it stands on the plate, however it was typed: one car is one customer. */
export const plateOf = (typed: string) =>
  typed
    .trim()
    .toUpperCase()
    .replace(/^([A-Z]+)[\s-]*(\d+)[\s-]*([A-Z]?)$/, '$1 $2$3');

export interface WashEntry {
  plate: string;
  service_id: number;
  class_id: number;
  attendant_id: number;
  payment_status: PaymentStatus;
  client_uuid?: string;
}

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

export interface Day {
  collected: number;
  owed: number;
  /** What today's washes come to at listed prices. */
  board: number;
  cash: number;
  mpesa: number;
  total_cars: number;
  paid_cars: number;
  /** The cash since the drawer was last counted. */
  drawer?: number;
  /** What came by M-Pesa since then. */
  shift_mpesa?: number;
}

export interface Account {
  id: number;
  name: string;
  description?: string;
  amount_owed?: number;
  days_overdue?: number;
}

export interface Week {
  avg_ticket: number;
  /** In percent. */
  repeat_pct: number;
  busiest_day?: string;
  service_mix: { service_name: string; count: number; revenue: number }[];
  by_hour: { hour: string; count: number }[];
  payment_split: { method: string; amount: number }[];
}

export interface Dashboard {
  alerts: string[];
  today: { cars: number; collected: number; owed: number };
  month: { this_month: number; last_month: number; diff: number };
  queue: { id: number; plate: string; service_name?: string; attendant?: string; status: Stage }[];
}

export interface Variance {
  /** Above 0 when less was handed over than the board says. */
  summary: { board: number; collected: number; diff: number; cars: number };
  per_person: { id: number; name: string; handed: number; board: number; cars: number }[];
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

export interface Lapsed {
  plate: string;
  days_since?: number;
  visits?: number;
  lifetime_value?: number;
}

export interface Pay {
  by_day: { day: string; commission: number; cars: number }[];
  /** `example` is what one such wash pays. */
  pay_rules: { service_name: string; rate: number; example: number }[];
  advances: { id: number; description: string; amount: number; note?: string }[];
}

export interface CrewPay {
  id: number;
  name: string;
  cars_week?: number;
  revenue?: number;
  /** In percent of the price. */
  commission_rate?: number;
  owed?: number;
}

export interface CommissionRules {
  staff: { id: number; name: string; role?: string; commission_rate?: number }[];
  commission_rules: { service_name: string; rate?: number; v?: string; note?: string }[];
}

export interface StockItem {
  id: number;
  name: string;
  reorder_point?: number;
  current_qty?: number;
}

export interface Expense {
  id?: number;
  category: string;
  note: string;
  amount: number;
  date?: string;
}

export interface Change {
  id: number;
  description?: string;
  by?: string;
  at?: string;
  type?: string;
}

export const carwashRecord = call<WashEntry, { id: number; amount: number }>(
  '/carwash/standalone/record',
  { reference: 'client_uuid' },
);
export const carwashToday = call<
  void,
  { washes: Wash[]; total_cars: number; collected: number; owed: number }
>('/carwash/standalone/today', { only: { day: ['collected', 'owed'] } });
export const carwashQueue = call<
  void,
  { queue: QueueEntry[]; stats: { waiting: number; washing: number; ready: number } }
>('/carwash/queue');
/** `status` is the stage that the screen shows: a car that somebody else moved stays where it is. */
export const carwashQueueAdvance = call<{ id: number; status: Stage }>('/carwash/queue/advance', {
  once: true,
});
export const carwashBookings = call<
  void,
  { bookings: Booking[]; stats: { booked: number; arrived: number; no_shows_week: number } }
>('/carwash/bookings');
export const carwashBookingStatus = call<{ id: number; status: 'arrived' | 'no_show' }>(
  '/carwash/booking/status',
  { once: true },
);

export const carwashDay = call<void, Day>('/carwash/standalone/day', { for: 'day' });
export const carwashWeek = call<void, Week>('/carwash/standalone/week', { for: 'business' });
export const carwashOwed = call<
  void,
  { washes: Wash[]; accounts: Account[]; summary: { total_owed: number; overdue: number } }
>('/carwash/owed', { for: 'day' });
export const carwashSettle = call<Settlement>('/carwash/settle', { for: 'day', once: true });
/** `expected` is the cash that the screen shows: a count beside an older figure would be over or short. */
export const carwashShiftClose = call<{ counted: number; expected: number }>(
  '/carwash/shift/close',
  { for: 'day', once: true },
);
export const carwashDashboard = call<void, Dashboard>('/carwash/dashboard', { for: 'business' });
export const carwashVariance = call<{ days: number }, Variance>('/carwash/variance', {
  for: 'business',
});
export const carwashProfit = call<{ period: Period }, Profit>('/carwash/profit', {
  for: 'business',
});

export const carwashCustomers = call<
  void,
  {
    customers: Customer[];
    customer_summary: { total: number; repeat_pct: number; best_plate?: string; best_sub?: string };
  }
>('/carwash/customers', { for: 'business' });
export const carwashRetention = call<void, { retention: { returned: number }; lapsed: Lapsed[] }>(
  '/carwash/retention',
  { for: 'business' },
);

export const carwashCommissionRules = call<void, CommissionRules>('/carwash/commission', {
  for: 'business',
});
export const carwashCrew = listCall<void, CrewPay>('/carwash/crew', 'crew_pay', {
  for: 'business',
});
export const carwashMyJobs = call<
  void,
  { jobs: Wash[]; summary: { earned_today: number; earned_week: number } }
>('/carwash/my/jobs');
export const carwashMyPay = call<void, Pay>('/carwash/my/pay');

export const carwashStock = call<
  void,
  { items: StockItem[]; stats: { items_count: number; low_stock: number } }
>('/carwash/stock');
export const carwashExpenses = call<void, { expenses: Expense[]; stats: { total: number } }>(
  '/carwash/expenses',
  { for: 'business' },
);
export const carwashExpenseSave = call<Expense>('/carwash/expense/save', { for: 'business' });

export const carwashServiceSave = call<{ id?: number; name: string; base_price: number }>(
  '/carwash/service/save',
  { for: 'business' },
);
export const carwashClasses = listCall<void, VehicleClass>('/carwash/classes', 'classes');
export const carwashClassSave = call<{ id?: number; name: string; multiplier: number }>(
  '/carwash/class/save',
  { for: 'business' },
);
export const carwashAudit = listCall<void, Change>('/carwash/audit', 'audit', { for: 'business' });
export const carwashSettings = call<
  void,
  { business_name?: string; location?: string; currency?: string }
>('/carwash/settings', { for: 'business' });
