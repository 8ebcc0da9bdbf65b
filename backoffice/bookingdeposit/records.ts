/*
 * Keeps the customers, services, items, settings and bookings in memory, with the functions that
 * write to them. openRecords makes the tables first, then adds outOn, pay, cancel and add to that
 * same object, so all callers share one state. Bookings hold only facts such as payments and a
 * cancellation charge. flow, stand and standing derive the sums, balance and status from them on
 * each reading.
 */
import { addDays, daysBetween } from '../../src/kit/format';
import {
  type Booking,
  lastDay,
  type Method,
  type Settings,
} from '../../src/verticals/bookingdeposit/calls';
import { byId, cents, day, nextId, sum, totalOf } from '../practice';

/** Every figure follows from the bookings, and from what was paid on them. */

const CUSTOMERS = [
  { name: 'Naomi Wambui', phone: '0712 000 501', email: 'naomi@example.com' },
  { name: 'Kiprotich Langat', phone: '0712 000 502' },
  { name: 'Mercy Atieno', phone: '0712 000 503' },
  { name: 'St. Mary’s Parish', phone: '0712 000 504', email: 'office@example.com' },
  { name: 'Ali Hassan', phone: '0712 000 505' },
  { name: 'Jane Nyambura', phone: '0712 000 506' },
  { name: 'Rotary Nakuru', phone: '0712 000 507' },
  { name: 'Paul Odhiambo', phone: '0712 000 508' },
  { name: 'Beatrice Moraa', phone: '0712 000 509' },
];

/**
 * Ids are given by position, starting at 1, and the history finds these by name. A new order
 * changes ids; a new name has to be changed there too.
 */
const SERVICES = [
  { name: 'Wedding décor', price: 45000 },
  { name: 'Birthday set-up', price: 12000 },
  { name: 'Sound and MC', price: 18500 },
  { name: 'Funeral set-up', price: 15000 },
];

/**
 * quantity_owned is the whole stock. What is free on a day is this less what outOn counts.
 */
const ITEMS = [
  { name: '100-seater tent', price: 6000, quantity_owned: 6 },
  { name: 'Plastic chair', price: 20, quantity_owned: 600 },
  { name: 'Round table', price: 250, quantity_owned: 40 },
  { name: 'Chair cover', price: 50, quantity_owned: 300 },
  { name: 'Generator', price: 4500, quantity_owned: 2 },
];

/** A booking as it is kept: where it stands follows from its payments. */
export interface Kept extends Omit<Booking, 'status' | 'deposit_paid' | 'balance_due'> {
  /**
   * Ties the booking to its customer; the name and phone on the booking are copies taken when it
   * was added.
   */
  customer_id: number;
  /**
   * The date lets the takings and the monthly figures pick payments by day.
   */
  payments: (Booking['payments'][number] & { date: string })[];
  /**
   * outOn matches on this id, so renaming an item does not lose what is out.
   */
  lines: (Booking['lines'][number] & { item_id: number })[];
}
type Type = Booking['payments'][number]['type'];

/**
 * Tests for undefined, not for a falsy value: a booking cancelled at a charge of 0 is still
 * cancelled.
 */
export const isLive = ({ cancellation_charge }: Kept) => cancellation_charge === undefined;
/**
 * Both ends count, so a booking holds its pieces on its first day, its last and those between.
 */
export const liveOn = (bookings: Kept[], date: string) =>
  bookings.filter(one => isLive(one) && one.event_date <= date && lastDay(one) >= date);

export const total = (list: Kept['payments'], type: Type) =>
  totalOf(list, one => (one.type === type ? one.amount : 0));
/**
 * Refunds are stored as positive amounts and taken off here: 6500 in deposits less 4000 refunded
 * gives a net of 2500.
 */
export const flow = (list: Kept['payments']) => {
  const deposits = total(list, 'deposit');
  const balances = total(list, 'balance');
  const refunds = total(list, 'refund');
  return { deposits, balances, refunds, net: cents(deposits + balances - refunds) };
};

/** A booking with what follows from its payments. */
export const stand = (booking: Kept) => {
  const { total_amount, deposit_amount, payments } = booking;
  const { deposits, net } = flow(payments);
  // Nothing more is owed on a cancelled booking, whatever was paid on it.
  const balance_due = isLive(booking) ? cents(total_amount - net) : 0;
  // The first match wins. A booking paid in full is settled even before its event, and one whose
  // last day has passed is completed even if money is owed. The test for deposits above 0 matters
  // when the agreed deposit is 0: otherwise an unpaid booking would show as deposit_paid.
  const status = !isLive(booking)
    ? 'cancelled'
    : !balance_due
      ? 'settled'
      : lastDay(booking) < day()
        ? 'completed'
        : deposits > 0 && deposits >= deposit_amount
          ? 'deposit_paid'
          : 'confirmed';
  // A copy, so the derived fields never reach the kept booking. outOn and cancel need the kept
  // one.
  return { ...booking, deposit_paid: deposits, balance_due, status };
};
/**
 * map makes a new array, so sorting it leaves the order of bookings as it was. Events on the same
 * date stay in the order they were booked.
 */
export const standing = (list: Kept[]) =>
  list.map(stand).sort((a, b) => a.event_date.localeCompare(b.event_date));

export function openRecords() {
  const tables = openTables();
  // Extends the tables in place. When the settings are replaced on the records, add sees the new
  // ones, since both hold the same object.
  return Object.assign(tables, openBookings(tables));
}

export type Records = ReturnType<typeof openRecords>;

/** What can be booked, who books, and on which terms. */
function openTables() {
  const settings: Settings = {
    mode: 'items',
    mpesa_enabled: true,
    cash_enabled: true,
    bank_enabled: true,
    default_deposit_pct: 50,
    reminders_enabled: true,
  };
  const bookings: Kept[] = [];
  return {
    customers: CUSTOMERS.map((customer, i) => ({ id: i + 1, ...customer })),
    services: SERVICES.map((service, i) => ({ id: i + 1, ...service })),
    items: ITEMS.map((item, i) => ({ id: i + 1, ...item })),
    settings,
    bookings,
  };
}

/** Writes bookings down, with the money for them, and tells what they leave in the store. */
function openBookings(tables: ReturnType<typeof openTables>) {
  const { customers, services, items, bookings } = tables;
  /** How many are out on the busiest of these days. */
  const outOn = (item_id: number, from = day(), to = from, besides?: Kept) => {
    // One more than the difference, as both ends count: a booking over three days has a difference
    // of 2. Without dates this is today alone.
    const days = Array.from({ length: daysBetween(from, to) + 1 }, (_, i) => addDays(from, i));
    const lines = (date: string) =>
      liveOn(bookings, date)
        .filter(one => one !== besides)
        .flatMap(one => one.lines)
        .filter(line => line.item_id === item_id);
    // The highest day, not the sum of them, since pieces that come back can go out again. With 2
    // tents out on the first day and 3 on the second, the answer is 3.
    return Math.max(...days.map(date => sum(lines(date), line => line.quantity)));
  };

  const pay = (
    { payments }: Kept,
    type: Type,
    amount: number,
    method: Method,
    more: { date?: string; mpesa_ref?: string } = {},
  ) => {
    // Drawn from the payments of all bookings, so that an id is not used again on another booking.
    const id = nextId(bookings.flatMap(one => one.payments));
    // more comes last, so a date given by the caller replaces today's.
    payments.push({ id, type, amount, method, date: day(), ...more });
  };
  const cancel = (booking: Kept, charge: number, method: Method, date = day()) => {
    const { net } = flow(booking.payments);
    booking.cancellation_charge = charge;
    // Only the part above the charge goes back; when the two are equal, no refund is written. The
    // date applies to the refund alone.
    if (net > charge) pay(booking, 'refund', cents(net - charge), method, { date });
  };

  type Wanted = Pick<Kept, 'event_date' | 'total_amount'> & Partial<Kept>;
  const add = (
    customer_id: number,
    service_id: number | undefined,
    lines: { item_id: number; quantity: number }[],
    wanted: Wanted,
  ) => {
    const id = nextId(bookings);
    const { name, phone } = byId(customers, customer_id, 'customer');
    // wanted is spread first, so the id, reference, deposit and payments set here win over
    // anything in it. Booking 1 gets BK-1001, and 57000 at 50 percent asks for a deposit of 28500.
    // A share of 0 stays 0; only an unset one falls back to 50.
    const booking: Kept = {
      ...wanted,
      id,
      ref: `BK-${1000 + id}`,
      customer_id,
      customer_name: name,
      customer_phone: phone,
      service_name: service_id ? byId(services, service_id, 'service').name : undefined,
      deposit_amount: cents(
        (wanted.total_amount * (tables.settings.default_deposit_pct ?? 50)) / 100,
      ),
      payments: [],
      lines: lines.map(({ item_id, quantity }, i) => {
        // Name and price are taken as they are now, so a later price leaves this line alone: 250
        // chairs at 20 stay 5000.
        const { name: item_name, price } = byId(items, item_id, 'item');
        return { id: i + 1, item_id, item_name, quantity, line_total: cents(price * quantity) };
      }),
    };
    // Comes after the lookups, so an unknown customer, service or item cannot leave half a booking
    // behind.
    bookings.push(booking);
    return booking;
  };
  return { outOn, pay, cancel, add };
}
