import { call } from '../../api/call';
import { waysToPay } from '../../kit/pay';

export const METHODS = waysToPay('mpesa', 'cash', 'bank');
export type Method = (typeof METHODS)[number]['value'];

/** What is agreed, and may change later. */
export interface Terms {
  event_date: string;
  event_end_date?: string;
  /** "HH:MM" */
  time_start?: string;
  time_end?: string;
  location?: string;
  notes?: string;
  total_amount: number;
}

export interface Booking extends Terms {
  id: number;
  ref: string;
  status: string;
  customer_name: string;
  customer_phone?: string;
  service_name?: string;
  /** The deposit that is expected. */
  deposit_amount: number;
  deposit_paid: number;
  /** The total less the deposit and every payment; nothing for a cancelled booking. */
  balance_due: number;
  /** What was kept when it was cancelled. */
  cancellation_charge?: number;
  payments: {
    id: number;
    type: 'deposit' | 'balance' | 'refund';
    method: Method;
    mpesa_ref?: string;
    amount: number;
  }[];
  lines: { id: number; item_name: string; quantity: number; line_total: number }[];
}

type Listed<K extends keyof Booking> = Pick<Booking, 'id' | 'ref' | K>;
export type BookingRow = Listed<
  'customer_name' | 'event_date' | 'event_end_date' | 'total_amount' | 'status'
>;

/** The day on which it is over. */
export const lastDay = ({
  event_date,
  event_end_date,
}: Pick<Terms, 'event_date' | 'event_end_date'>) => event_end_date || event_date;

export interface Customer {
  id: number;
  name: string;
  phone: string;
  email?: string;
  booking_count: number;
  total_spent?: number;
}

export interface Service {
  id: number;
  name: string;
  price: number;
}

export interface Item {
  id: number;
  name: string;
  /** For one piece, for one booking. */
  price: number;
  quantity_owned: number;
  quantity_available: number;
}

export interface Settings {
  mode?: 'service' | 'items';
  mpesa_enabled?: boolean;
  cash_enabled?: boolean;
  bank_enabled?: boolean;
  default_deposit_pct?: number;
  reminders_enabled?: boolean;
}

export const bdDashboard = call<
  void,
  {
    bookings_today: number;
    upcoming: number;
    deposits_held: number;
    balance_due_week: number;
    revenue_month: number;
    recent_bookings: Listed<'customer_name' | 'event_date'>[];
  }
>('/bd/dashboard', {
  only: { day: ['deposits_held'], business: ['balance_due_week', 'revenue_month'] },
});

export const bdBook = call<
  Terms & {
    customer_name: string;
    customer_phone: string;
    service_id?: number;
    /** What goes out with the booking, in items mode. */
    lines?: { item_id: number; quantity: number }[];
  },
  { ref: string }
>('/bd/booking');
/** What is left out is not agreed any more. */
export const bdChange = call<Terms & { booking_id: number }>('/bd/booking/update', { for: 'day' });
export const bdBooking = call<{ booking_id: number }, { booking: Booking }>('/bd/booking/get');
export const bdBookings = call<{ status?: string }, { bookings: BookingRow[] }>('/bd/bookings');
export const bdCalendar = call<
  { year: number; month: number },
  { days: { date: string; booking_count: number }[] }
>('/bd/calendar');

export const bdPayment = call<{
  booking_id: number;
  amount: number;
  method: Method;
  ptype: 'deposit' | 'balance';
  mpesa_ref?: string;
}>('/bd/payment');
/** Keeps the charge out of what was paid, and gives the rest back. */
export const bdCancel = call<{
  booking_id: number;
  cancellation_charge: number;
  /** What the screen showed: somebody else may have taken money since. */
  paid: number;
  method: Method;
}>('/bd/booking/cancel', { for: 'business', once: true });
export const bdCancellations = call<
  void,
  { cancellations: { id: number; ref: string; customer: string; cancellation_charge: number }[] }
>('/bd/cancellations', { for: 'business' });

export const bdTakings = call<
  void,
  {
    deposits: number;
    balances: number;
    refunds: number;
    net: number;
    payments: { booking_ref: string; customer: string; type: string; amount: number }[];
  }
>('/bd/takings', { for: 'day' });
export const bdDeposits = call<
  void,
  { total_held: number; deposits: Listed<'customer_name' | 'deposit_paid'>[] }
>('/bd/deposits', { for: 'day' });
export const bdOutstanding = call<
  void,
  { total_outstanding: number; bookings: Listed<'customer_name' | 'balance_due'>[] }
>('/bd/outstanding', { only: { day: ['total_outstanding'] } });
export const bdVariance = call<void, { expected: number; received: number; variance: number }>(
  '/bd/variance',
  { for: 'business' },
);

export const bdCustomers = call<{ search?: string }, { customers: Customer[] }>('/bd/customers', {
  only: { business: ['total_spent'] },
});
export const bdRepeatCustomers = call<object, { customers: Customer[] }>('/bd/customers/repeat', {
  for: 'business',
});
export const bdCustomer = call<
  { customer_id: number },
  { customer: Customer; bookings: BookingRow[] }
>('/bd/customer/get', { only: { business: ['total_spent'] } });

export const bdServices = call<void, { services: Service[] }>('/bd/services');
export const bdServiceSave = call<{ service_id?: number; name: string; price: number }>(
  '/bd/service/save',
  { for: 'business' },
);
/** What is free today, or on all the days that are named. */
export const bdItems = call<{ date?: string; until?: string }, { items: Item[] }>('/bd/items');
export const bdItemSave = call<{
  item_id?: number;
  name: string;
  price: number;
  quantity_owned: number;
}>('/bd/item/save', { for: 'business' });
export const bdStock = call<
  void,
  { items: { name: string; owned: number; out: number; available: number }[] }
>('/bd/stock');

/** Each report tells some of these. */
export interface Report {
  date_from?: string;
  date_to?: string;
  total_bookings?: number;
  total_value?: number;
  total_deposits?: number;
  count?: number;
  net?: number;
  deposits?: number;
  balances?: number;
  refunds?: number;
  unique_customers?: number;
}
export const bdBookingReport = call<void, Report>('/bd/report/bookings', { for: 'business' });
export const bdDepositReport = call<void, Report>('/bd/report/deposits', { for: 'business' });
export const bdMoneyReport = call<void, Report>('/bd/report/money', { for: 'business' });
export const bdCustomerReport = call<void, Report>('/bd/report/customers', { for: 'business' });

export const bdSettings = call<void, Settings>('/bd/settings');
export const bdSettingsSave = call<Settings>('/bd/settings/save', { for: 'business' });
