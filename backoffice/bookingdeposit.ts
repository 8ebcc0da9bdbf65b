/*
 * Plays an events business that takes deposits, with its books held in memory. `openRecords` turns
 * the tables at the top into customers, services and bookings, dated from today, and three groups
 * of answers then read and change that one set. A booking stores only its payments and, if it was
 * called off, the charge; `bookingOf` works out its status and balance whenever they are asked
 * for. New bookings go through `add` and new payments through `pay`, which give out the ids.
 */
import { addDays, dayOf, money } from '../src/kit/format';
import { matches } from '../src/kit/matches';
import * as calls from '../src/verticals/bookingdeposit/calls';
import {
  byId,
  byName,
  cents,
  day,
  isSame,
  nextId,
  on,
  type Practice,
  refuse,
  startOf,
  sum,
  table,
  totalOf,
} from './practice';

/**
 * Ids follow the order of this list. The bookings below name their customer in words, so a name
 * changed here has to change there too.
 */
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
 * A booking's total is this price plus its lines, so a price of 0 leaves the items alone to make
 * up the total.
 */
const SERVICES = [
  { name: 'Wedding décor', price: 45000 },
  { name: 'Birthday set-up', price: 12000 },
  { name: 'Sound and MC', price: 18500 },
  { name: 'Funeral set-up', price: 15000 },
  { name: 'Hire only', price: 0 },
];

/**
 * The names are matched against the text in the bookings table and later against the lines of a
 * booking, so they are the key that ties stock to bookings.
 */
const ITEMS = [
  { name: '100-seater tent', price: 6000, quantity_owned: 6 },
  { name: 'Plastic chair', price: 20, quantity_owned: 600 },
  { name: 'Round table', price: 250, quantity_owned: 40 },
  { name: 'Chair cover', price: 50, quantity_owned: 300 },
  { name: 'Generator', price: 4500, quantity_owned: 2 },
];

/** Two months of events, of which some are still to come. */
interface Start {
  /**
   * Has to be a name in `CUSTOMERS`, as the id is looked up from it.
   */
  customer: string;
  /** The day of the event, from today. */
  in_days: number;
  /**
   * Left blank when only items are hired; the total then comes from the lines alone.
   */
  service?: string;
  /**
   * Pieces such as `2 × 100-seater tent`, parted by a comma and a space. The name after the sign
   * has to be spelt as in `ITEMS`.
   */
  items?: string;
  /** How many days ago the deposit was paid, and the rest. */
  deposit?: number;
  rest?: number;
  /** How many days ago it was called off, and what was kept of the deposit. */
  cancelled?: number;
  /**
   * Read only for a booking that was cancelled, and taken as 0 when left blank.
   */
  kept?: number;
}

/**
 * Rows are added from top to bottom, so their order sets the ids, the references and the places.
 * Dates are offsets from today, which keeps some events past and some to come whenever the records
 * are opened.
 */
const BOOKINGS = table<Start>()(`
  customer          | in_days | service         | items                                                       | deposit | rest | cancelled | kept
  Naomi Wambui      |     -27 | Wedding décor   | 2 × 100-seater tent                                         |      40 |   28 |           |
  Kiprotich Langat  |     -22 | Birthday set-up |                                                             |      30 |   22 |           |
  St. Mary’s Parish |     -19 |                 | 3 × 100-seater tent, 250 × Plastic chair                    |      26 |   18 |           |
  Mercy Atieno      |     -15 | Funeral set-up  |                                                             |      17 |   15 |           |
  Rotary Nakuru     |     -12 | Sound and MC    | 120 × Plastic chair, 12 × Round table                       |      20 |   12 |           |
  Ali Hassan        |      -8 | Birthday set-up | 50 × Plastic chair                                          |      12 |      |        10 | 2500
  Jane Nyambura     |      -5 | Funeral set-up  | 1 × 100-seater tent, 100 × Plastic chair                    |       6 |      |           |
  Paul Odhiambo     |      -3 | Birthday set-up |                                                             |       9 |    3 |           |
  Naomi Wambui      |      -1 |                 | 1 × 100-seater tent, 80 × Plastic chair                     |       5 |      |           |
  St. Mary’s Parish |       0 | Sound and MC    | 2 × 100-seater tent, 200 × Plastic chair, 1 × Generator     |      11 |    0 |           |
  Beatrice Moraa    |       0 | Birthday set-up | 40 × Plastic chair, 4 × Round table                         |       8 |      |           |
  Mercy Atieno      |       1 | Birthday set-up |                                                             |       2 |      |           |
  Kiprotich Langat  |       2 |                 | 2 × 100-seater tent, 150 × Plastic chair, 15 × Round table  |       4 |      |           |
  Jane Nyambura     |       5 | Wedding décor   | 120 × Chair cover                                           |      13 |      |         1 | 5000
  Rotary Nakuru     |       7 | Sound and MC    |                                                             |       0 |      |           |
  Paul Odhiambo     |       8 |                 | 60 × Plastic chair                                          |         |      |           |
  Ali Hassan        |      12 | Wedding décor   | 3 × 100-seater tent, 300 × Plastic chair, 300 × Chair cover |       1 |      |           |
  Beatrice Moraa    |      15 | Funeral set-up  |                                                             |         |      |           |
  Naomi Wambui      |      21 | Wedding décor   | 1 × Generator                                               |       3 |      |           |
  St. Mary’s Parish |      26 |                 | 4 × 100-seater tent, 400 × Plastic chair                    |         |      |           |
`);

const PLACES = ['Nakuru Athletic Club', 'Njoro', 'Lake View Gardens', 'Gilgil'];

/**
 * The date is required here because takings, monthly revenue and the deposit report pick payments
 * by it.
 */
type Payment = calls.Booking['payments'][number] & { date: string };

/** A booking as it is kept: where it stands follows from its payments. */
interface BookingRecord extends Omit<calls.Booking, 'status' | 'deposit_paid' | 'balance_due'> {
  /**
   * Links the booking to its customer. The name and phone are also copied into the booking when it
   * is made.
   */
  customer_id: number;
  payments: Payment[];
  /** What was kept of the money when it was called off. */
  cancellation_charge?: number;
}

export const practice: Practice = {
  name: 'Sherehe Events',
  location: 'Nakuru',
  // Opens new records each time it is called and hands the same set to all three groups, so a
  // payment taken in one shows up in the reports of another.
  answers: () => {
    const records = openRecords();
    return [...bookingAnswers(records), ...moneyAnswers(records), ...setupAnswers(records)];
  },
};

/**
 * Compares with undefined because a charge of 0 also means cancelled, with all the money given
 * back. A plain truth test would count such a booking as live.
 */
const isLive = ({ cancellation_charge }: BookingRecord) => cancellation_charge === undefined;

/**
 * Refunds are stored as positive amounts and taken off here. A deposit of 6,500 with a refund of
 * 4,000 gives a net of 2,500.
 */
const sumsOf = (list: Payment[]) => {
  const total = (type: string) => totalOf(list.filter(one => one.type === type));
  const [deposits, balances, refunds] = [total('deposit'), total('balance'), total('refund')];
  return { deposits, balances, refunds, net: cents(deposits + balances - refunds) };
};

/** A booking with what follows from its payments. */
const bookingOf = (booking: BookingRecord) => {
  const { total_amount, deposit_amount, payments, event_date } = booking;
  const { deposits, net } = sumsOf(payments);
  // Nothing is due on a cancelled booking, whatever its total, so it drops out of the outstanding
  // list and takes no more payments.
  const balance_due = isLive(booking) ? cents(total_amount - net) : 0;
  // The order of the tests decides. A booking paid in full is settled even after its day, so
  // completed means that the day has passed with money still due. An event of today is not yet
  // completed. Only payments of type deposit count towards `deposit_paid`: for a total of 23,000
  // at 50 percent they have to reach 11,500.
  const status = !isLive(booking)
    ? 'cancelled'
    : !balance_due
      ? 'settled'
      : event_date < day()
        ? 'completed'
        : deposits >= deposit_amount
          ? 'deposit_paid'
          : 'confirmed';
  // Gives a new object and leaves the stored booking as it was, so the derived fields cannot go
  // stale there. The lists of lines and payments are still shared with the record.
  return { ...booking, deposit_paid: deposits, balance_due, status };
};

function openRecords() {
  const customers = CUSTOMERS.map((customer, i) => ({ id: i + 1, ...customer }));
  const services = SERVICES.map((service, i) => ({ id: i + 1, ...service }));
  // This one object is read by `add` and changed by the settings call, so it has to be altered in
  // place and not replaced.
  const settings: calls.Settings = {
    mode: 'items',
    mpesa_enabled: true,
    cash_enabled: true,
    bank_enabled: true,
    default_deposit_pct: 50,
    reminders_enabled: true,
  };
  const bookings: BookingRecord[] = [];

  // The id is taken over the payments of all bookings together, so it is unique across the books
  // and not just within one booking.
  const pay = ({ payments }: BookingRecord, payment: Omit<Payment, 'id'>) =>
    payments.push({ id: nextId(bookings.flatMap(one => one.payments)), ...payment });
  type Wanted = Pick<BookingRecord, 'event_date' | 'total_amount'> & Partial<BookingRecord>;
  // Both the sample rows and the booking call come through here. `wanted` is spread after the
  // default for `lines` but before the other fields, so a caller can bring lines but cannot set
  // the id, the reference, the deposit or the payments.
  const add = (customer_id: number, service_id: number | undefined, wanted: Wanted) => {
    const id = nextId(bookings);
    const { name, phone } = byId(customers, customer_id, 'customer');
    // The reference follows from the id, so booking 7 is BK-1007. The deposit is fixed now at the
    // percentage in force: 57,000 at 50 percent gives 28,500, and a later change of the setting
    // leaves it alone.
    const booking: BookingRecord = {
      lines: [],
      ...wanted,
      id,
      ref: `BK-${1000 + id}`,
      customer_id,
      customer_name: name,
      customer_phone: phone,
      service_name: service_id ? byId(services, service_id, 'service').name : undefined,
      deposit_amount: cents((wanted.total_amount * (settings.default_deposit_pct ?? 50)) / 100),
      payments: [],
    };
    bookings.push(booking);
    return booking;
  };

  for (const { customer, in_days, service, items = '', ...paid } of BOOKINGS) {
    const offer = service ? byName(services, service) : undefined;
    // An empty text splits into one empty piece, which matches no item and so gives no line.
    const lines = items.split(', ').flatMap((piece, i) => {
      const item = ITEMS.find(({ name }) => piece.endsWith(` × ${name}`));
      // Parsing stops at the first character that is not a digit, so `2 × 100-seater tent` gives 2
      // and the 100 in the name does no harm.
      const quantity = Number.parseInt(piece, 10);
      return item
        ? { id: i + 1, item_name: item.name, quantity, line_total: item.price * quantity }
        : [];
    });
    // `day` counts backwards, so the sign is turned: an event in 5 days is `day(-5)`. The place is
    // picked before the booking is added, so the first row gets the first place and the fifth row
    // gets it again.
    const booking = add(byName(customers, customer).id, offer?.id, {
      event_date: day(-in_days),
      time_start: '10:00',
      time_end: '17:00',
      location: PLACES[bookings.length % PLACES.length],
      total_amount: (offer?.price ?? 0) + sum(lines, one => one.line_total),
      lines,
    });
    const { deposit, rest, cancelled, kept = 0 } = paid;
    // Half for the deposit and half for the rest, which fits the 50 percent in `settings`. If that
    // default changes, the sample deposits no longer equal the deposit asked for.
    const amount = booking.total_amount / 2;
    // Tests for undefined because 0 is a real value here and means paid today.
    if (deposit !== undefined)
      pay(booking, { type: 'deposit', amount, method: 'mpesa', date: day(deposit) });
    if (rest !== undefined)
      pay(booking, { type: 'balance', amount, method: 'cash', date: day(rest) });
    if (cancelled) {
      // The charge marks the booking as cancelled, and the refund brings its net down to that
      // charge. For a total of 13,000 the deposit is 6,500; with 2,500 kept, 4,000 goes back.
      booking.cancellation_charge = kept;
      pay(booking, {
        type: 'refund',
        amount: amount - kept,
        method: 'mpesa',
        date: day(cancelled),
      });
    }
  }
  // `pay` and `add` go out with the lists because they work on these very arrays.
  return { customers, services, settings, bookings, pay, add };
}
type Records = ReturnType<typeof openRecords>;

/** What is booked day by day, and by whom. */
function bookingAnswers({ customers, bookings, add }: Records) {
  // Finds the customer for a new booking or makes one. With a phone, both name and phone have to
  // match, so a known name with another number becomes a new customer. Without a phone, the first
  // customer of that name is taken.
  const customerFor = (name: string, phone: string) => {
    const same = customers.filter(one => isSame(one.name, name));
    const known = phone ? same.find(one => matches(phone, one.phone)) : same[0];
    if (known) return known.id;
    const id = nextId(customers);
    customers.push({ id, name, phone });
    return id;
  };
  const customerRows = () =>
    customers.map(customer => {
      // Cancelled bookings count too, and add what was kept of their deposit. Ali Hassan starts
      // with two bookings: 2,500 kept from the first and 42,000 paid on the second make 44,500
      // spent.
      const own = bookings.filter(({ customer_id }) => customer_id === customer.id);
      const total_spent = totalOf(own, ({ payments }) => sumsOf(payments).net);
      return { ...customer, booking_count: own.length, total_spent };
    });

  // The list filters by status after `bookingOf`, since a stored booking has no status to filter
  // on.
  return [
    on(calls.bdCalendar, ({ year, month }) => {
      // Months come in as 1 to 12 while `Date` counts from 0, hence the minus one. Day 0 of the
      // following month is the last day of this one, so February 2024 gives 29 days.
      const first = dayOf(new Date(year, month - 1, 1));
      const days = Array.from({ length: new Date(year, month, 0).getDate() }, (_, i) =>
        addDays(first, i),
      );
      // Days without bookings stay in the calendar with a count of 0, and cancelled bookings are
      // left out.
      const countOn = (date: string) =>
        bookings.filter(one => isLive(one) && one.event_date === date).length;
      return { days: days.map(date => ({ date, booking_count: countOn(date) })) };
    }),
    on(
      calls.bdBook,
      ({ customer_name, customer_phone, service_id, ...wanted }) =>
        add(customerFor(customer_name, customer_phone), service_id, wanted),
      'customer_name',
      'event_date',
      'total_amount',
    ),
    on(calls.bdBooking, ({ booking_id }) => ({
      booking: bookingOf(byId(bookings, booking_id, 'booking')),
    })),
    on(calls.bdBookings, ({ status }) =>
      bookings
        .map(bookingOf)
        .filter(one => !status || one.status === status)
        .sort((a, b) => a.event_date.localeCompare(b.event_date)),
    ),
    on(calls.bdCancellations, () => ({
      cancellations: bookings.flatMap(({ id, ref, customer_name: customer, ...one }) =>
        one.cancellation_charge === undefined
          ? []
          : { id, ref, customer, cancellation_charge: one.cancellation_charge },
      ),
    })),
    on(calls.bdCustomers, ({ search = '' }) => ({
      customers: customerRows().filter(({ name, phone }) => matches(search, name, phone)),
    })),
    on(calls.bdRepeatCustomers, () => ({
      customers: customerRows().filter(({ booking_count }) => booking_count > 1),
    })),
    on(calls.bdCustomer, ({ customer_id }) => ({
      customer: byId(customerRows(), customer_id, 'customer'),
      bookings: bookings.filter(one => one.customer_id === customer_id).reverse(),
    })),
  ];
}

/** What the bookings come to, by day, month and customer. */
function moneyAnswers({ bookings, pay }: Records) {
  // A function and not a fixed list, so that each answer sees bookings and payments made since the
  // last one.
  const live = () => bookings.filter(isLive).map(bookingOf);
  // Takes in `from` but not `to`, so the first day of the next week or month can serve as the end
  // without being counted twice.
  const between = (from: string, to: string) =>
    live().filter(({ event_date }) => event_date >= from && event_date < to);
  // Goes by the day of payment, not of the event, and includes cancelled bookings, so that their
  // refunds are taken off the takings.
  const paidSince = (date: string) =>
    bookings.flatMap(({ payments }) => payments).filter(one => one.date >= date);
  // A deposit counts as held up to and including the day of the event, even if the rest has been
  // paid as well.
  const held = () => live().filter(one => one.deposit_paid && one.event_date >= day());
  const owing = () => live().filter(one => one.balance_due > 0);
  const inMonth = () => between(startOf('month'), startOf('month', 1));
  // Here the last day is included, so it is one day before the start of next month: 1 to 31 March,
  // where `inMonth` stops before 1 April.
  const period = () => ({
    date_from: startOf('month'),
    date_to: addDays(startOf('month', 1), -1),
  });

  // The dashboard mixes two clocks: the balance due this week goes by the day of the event, the
  // month's revenue by the day of payment.
  return [
    on(calls.bdDashboard, () => ({
      bookings_today: live().filter(({ event_date }) => event_date === day()).length,
      upcoming: live().filter(({ event_date }) => event_date > day()).length,
      deposits_held: totalOf(held(), one => one.deposit_paid),
      balance_due_week: totalOf(
        between(startOf('week'), startOf('week', 1)),
        one => one.balance_due,
      ),
      revenue_month: sumsOf(paidSince(startOf('month'))).net,
      recent_bookings: [...bookings].reverse(),
    })),
    on(calls.bdPayment, ({ booking_id, ptype: type, ...payment }) => {
      const { amount } = payment;
      if (!booking_id) return refuse('Choose the booking that it is for');
      const booking = byId(bookings, booking_id, 'booking');
      // Worked out before the payment is added, so the limit below is what was due up to now.
      const { balance_due, ref } = bookingOf(booking);
      // Written as a negation so that an amount which is not a number is refused too, as any
      // comparison with NaN is false.
      if (!(amount > 0)) refuse('Amount must be greater than 0');
      // With 11,500 still due, 12,000 is refused and 11,500 settles the booking. A settled or
      // cancelled booking has 0 due, so any amount is too much for it.
      if (amount > balance_due) refuse(`Only ${money(balance_due)} is still to be paid on ${ref}`);
      pay(booking, { ...payment, type, date: day() });
      return {};
    }),
    on(calls.bdTakings, () => ({
      ...sumsOf(paidSince(day())),
      payments: bookings.flatMap(({ ref, customer_name, payments }) =>
        payments
          .filter(({ date }) => date === day())
          .map(({ type, amount }) => ({ booking_ref: ref, customer: customer_name, type, amount })),
      ),
    })),
    on(calls.bdDeposits, () => ({
      total_held: totalOf(held(), one => one.deposit_paid),
      deposits: held(),
    })),
    on(calls.bdOutstanding, () => ({
      total_outstanding: totalOf(owing(), one => one.balance_due),
      bookings: owing(),
    })),
    on(calls.bdVariance, () => {
      // Both sums cover live bookings only, so money kept from cancelled ones is in neither. With
      // 100,000 expected and 60,000 received the variance is -40,000: below zero means money still
      // to come.
      const expected = totalOf(live(), one => one.total_amount);
      const received = totalOf(live(), one => sumsOf(one.payments).net);
      return { expected, received, variance: cents(received - expected) };
    }),

    on(calls.bdBookingReport, () => ({
      ...period(),
      total_bookings: inMonth().length,
      total_value: totalOf(inMonth(), one => one.total_amount),
    })),
    on(calls.bdDepositReport, () => {
      // Counts payments, not bookings, and goes by the day they were made, so a deposit paid this
      // month for a later event belongs here.
      const deposits = paidSince(startOf('month')).filter(({ type }) => type === 'deposit');
      return { ...period(), total_deposits: totalOf(deposits), count: deposits.length };
    }),
    on(calls.bdMoneyReport, () => ({ ...period(), ...sumsOf(paidSince(startOf('month'))) })),
    on(calls.bdCustomerReport, () => ({
      ...period(),
      unique_customers: new Set(inMonth().map(({ customer_id }) => customer_id)).size,
    })),
  ];
}

/** What is offered, what of it is in the store, and how the business works. */
function setupAnswers({ services, settings, bookings }: Records) {
  // What is out is worked out from today's live bookings alone, by item name. At the start those
  // hold 200 and 40 plastic chairs, so 240 of the 600 are out and 360 are available.
  const stock = () =>
    ITEMS.map(({ name, quantity_owned: owned }, i) => {
      const today = bookings.filter(one => isLive(one) && one.event_date === day());
      const lines = today.flatMap(one => one.lines).filter(one => one.item_name === name);
      const out = sum(lines, one => one.quantity);
      return { id: i + 1, name, owned, out, available: owned - out };
    });

  // Saving settings writes the entry into the shared object and returns it, so a new deposit
  // percentage applies from the next booking. Fields that the entry does not name keep their
  // values.
  return [
    on(calls.bdServices, () => ({ services })),
    on(calls.bdItems, () => ({
      items: stock().map(({ id, name, owned, available }) => ({
        id,
        name,
        quantity_owned: owned,
        quantity_available: available,
      })),
    })),
    on(calls.bdStock, () => ({ items: stock() })),
    on(calls.bdSettings, () => settings),
    on(calls.bdSettingsSave, entry => Object.assign(settings, entry)),
  ];
}
