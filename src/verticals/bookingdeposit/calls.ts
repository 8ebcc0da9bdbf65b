/*
 * Declares the requests that the booking app can make, each with its path, the shape of what it
 * sends and the shape of its answer. The screens and tests import these functions, so the types
 * here are what both sides of the app rely on. Most calls are plain declarations; bdLiveBookings
 * is put together from two requests. The options `for` and `only` use the words 'day' and
 * 'business', `for` on a whole call and `only` on single fields of its answer.
 */
import { call, listCall, makeCall } from '../../api/call';
import { waysToPay } from '../../kit/pay';

/**
 * The values of this list also form the type of `method` in bdPayment, so adding a way to pay here
 * widens what a payment accepts.
 */
export const METHODS = waysToPay('mpesa', 'cash', 'bank');

export interface Booking {
  id: number;
  ref: string;
  status: string;
  customer_name: string;
  customer_phone?: string;
  service_name?: string;
  event_date: string;
  /** "HH:MM" */
  time_start?: string;
  /**
   * Can be missing although there is a start time, so readers must allow for an open end.
   */
  time_end?: string;
  location?: string;
  notes?: string;
  total_amount: number;
  /** The deposit that is expected. */
  deposit_amount: number;
  deposit_paid: number;
  /**
   * For a booking that is not cancelled this is total_amount less all payments: 12,500.50 with
   * 6,250.25 paid leaves 6,250.25.
   */
  balance_due: number;
  /**
   * The deposit is among these too, so adding deposit_paid to their sum would count it twice.
   */
  payments: { id: number; type: string; method: string; mpesa_ref?: string; amount: number }[];
  lines: { id: number; item_name: string; quantity: number; line_total: number }[];
}

/**
 * Lists send just a few fields of a booking. Picking them from Booking keeps names and types in
 * step, and id and ref are there in every case, for opening and naming the row.
 */
type Listed<K extends keyof Booking> = Pick<Booking, 'id' | 'ref' | K>;
export type BookingRow = Listed<'customer_name' | 'event_date' | 'total_amount'>;

export interface Customer {
  id: number;
  name: string;
  phone: string;
  booking_count: number;
}

/**
 * Everything is optional, so a reader has to tell an unset value from one set to false or 0; a
 * deposit of 0 % is a real choice.
 */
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
  {
    customer_name: string;
    customer_phone: string;
    service_id?: number;
    event_date: string;
    event_end_date?: string;
    time_start?: string;
    time_end?: string;
    location?: string;
    total_amount: number;
    notes?: string;
  },
  { ref: string }
>('/bd/booking');
export const bdBooking = call<{ booking_id: number }, { booking: Booking }>('/bd/booking/get');
/**
 * Resolves to the rows themselves, not to an object around them. Without a status it also returns
 * cancelled bookings.
 */
export const bdBookings = listCall<{ status?: string }, BookingRow>('/bd/bookings', 'bookings');
/** The list of all does not tell which of them were cancelled. */
export const bdLiveBookings = makeCall<void, BookingRow[]>(bdBookings.path, async (_, signal) => {
  // Both requests run at the same time and share the signal, so aborting stops the pair. If either
  // fails the whole call fails, rather than returning a list with cancelled events in it.
  const [all, cancelled] = await Promise.all([
    bdBookings({}, signal),
    bdBookings({ status: 'cancelled' }, signal),
  ]);
  // Matching goes by id: with 13 and 14 in the full list and 14 among the cancelled, only 13 is
  // left.
  return all.filter(({ id }) => !cancelled.some(one => one.id === id));
});
export const bdCalendar = call<
  { year: number; month: number },
  { days: { date: string; booking_count: number }[] }
>('/bd/calendar');

/**
 * The kind of payment is sent as `ptype`, while a booking's own payments carry it as `type`.
 */
export const bdPayment = call<{
  booking_id?: number;
  amount: number;
  method: (typeof METHODS)[number]['value'];
  ptype: 'deposit' | 'balance';
  mpesa_ref?: string;
}>('/bd/payment');
/**
 * The name is called `customer` here and in the takings, not `customer_name` as in a booking, so
 * Listed does not fit.
 */
export const bdCancellations = call<
  void,
  { cancellations: { id: number; ref: string; customer: string; cancellation_charge: number }[] }
>('/bd/cancellations');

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
>('/bd/deposits', { only: { day: ['total_held'] } });
export const bdOutstanding = call<
  void,
  { total_outstanding: number; bookings: Listed<'customer_name' | 'balance_due'>[] }
>('/bd/outstanding', { only: { day: ['total_outstanding'] } });
/**
 * Negative while money is outstanding: it equals the total owed with the sign turned.
 */
export const bdVariance = call<void, { expected: number; received: number; variance: number }>(
  '/bd/variance',
  { for: 'business' },
);

export const bdCustomers = call<{ search?: string }, { customers: Customer[] }>('/bd/customers');
export const bdRepeatCustomers = call<{ search?: string }, { customers: Customer[] }>(
  '/bd/customers/repeat',
);
/**
 * The answer leaves out the customer's id, which the caller already has from its request.
 */
export const bdCustomer = call<
  { customer_id: number },
  {
    customer: Omit<Customer, 'id'> & { email?: string; total_spent?: number };
    bookings: Listed<'event_date' | 'total_amount'>[];
  }
>('/bd/customer/get', { only: { business: ['total_spent'] } });

export const bdServices = call<void, { services: { id: number; name: string; price: number }[] }>(
  '/bd/services',
);
export const bdItems = call<
  void,
  { items: { id: number; name: string; quantity_owned: number; quantity_available: number }[] }
>('/bd/items');
export const bdStock = call<
  void,
  { items: { name: string; owned: number; out: number; available: number }[] }
>('/bd/stock');

/** Each report tells some of these. */
export interface Report {
  /**
   * All fields are optional because four report calls share this one type, so a screen must cope
   * with any of them being absent.
   */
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
export const bdSettingsSave = call<Settings>('/bd/settings/save', {
  for: 'business',
  once: true,
});
