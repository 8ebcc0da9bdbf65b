import { addDays, dayOf, daysBetween, money } from '../src/kit/format';
import { matches } from '../src/kit/matches';
import {
  type Booking,
  bdBook,
  bdBooking,
  bdBookingReport,
  bdBookings,
  bdCalendar,
  bdCancel,
  bdCancellations,
  bdChange,
  bdCustomer,
  bdCustomerReport,
  bdCustomers,
  bdDashboard,
  bdDepositReport,
  bdDeposits,
  bdItemSave,
  bdItems,
  bdMoneyReport,
  bdOutstanding,
  bdPayment,
  bdRepeatCustomers,
  bdServiceSave,
  bdServices,
  bdSettings,
  bdSettingsSave,
  bdStock,
  bdTakings,
  bdVariance,
  lastDay,
  type Method,
  type Settings,
  type Terms,
} from '../src/verticals/bookingdeposit/calls';
import {
  byId,
  byName,
  cents,
  day,
  nextId,
  on,
  type Practice,
  refuse,
  startOf,
  sum,
} from './practice';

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

const SERVICES = [
  { name: 'Wedding décor', price: 45000 },
  { name: 'Birthday set-up', price: 12000 },
  { name: 'Sound and MC', price: 18500 },
  { name: 'Funeral set-up', price: 15000 },
];

const ITEMS = [
  { name: '100-seater tent', price: 6000, quantity_owned: 6 },
  { name: 'Plastic chair', price: 20, quantity_owned: 600 },
  { name: 'Round table', price: 250, quantity_owned: 40 },
  { name: 'Chair cover', price: 50, quantity_owned: 300 },
  { name: 'Generator', price: 4500, quantity_owned: 2 },
];

interface Start {
  customer: string;
  /** The day of the event, from today. */
  inDays: number;
  service?: string;
  items?: Record<string, number>;
  /** How many days ago the deposit was paid, and the rest. */
  deposit?: number;
  rest?: number;
}

const BOOKINGS: Start[] = [
  {
    customer: 'Naomi Wambui',
    inDays: -27,
    service: 'Wedding décor',
    items: { '100-seater tent': 2 },
    deposit: 40,
    rest: 28,
  },
  { customer: 'Kiprotich Langat', inDays: -22, service: 'Birthday set-up', deposit: 30, rest: 22 },
  {
    customer: 'St. Mary’s Parish',
    inDays: -19,
    items: { '100-seater tent': 3, 'Plastic chair': 250 },
    deposit: 26,
    rest: 18,
  },
  { customer: 'Mercy Atieno', inDays: -15, service: 'Funeral set-up', deposit: 17, rest: 15 },
  {
    customer: 'Rotary Nakuru',
    inDays: -12,
    service: 'Sound and MC',
    items: { 'Plastic chair': 120, 'Round table': 12 },
    deposit: 20,
    rest: 12,
  },
  {
    customer: 'Ali Hassan',
    inDays: -8,
    service: 'Birthday set-up',
    items: { 'Plastic chair': 50 },
    deposit: 12,
  },
  {
    customer: 'Jane Nyambura',
    inDays: -5,
    service: 'Funeral set-up',
    items: { '100-seater tent': 1, 'Plastic chair': 100 },
    deposit: 6,
  },
  { customer: 'Paul Odhiambo', inDays: -3, service: 'Birthday set-up', deposit: 9, rest: 3 },
  {
    customer: 'Naomi Wambui',
    inDays: -1,
    items: { '100-seater tent': 1, 'Plastic chair': 80 },
    deposit: 5,
  },
  {
    customer: 'St. Mary’s Parish',
    inDays: 0,
    service: 'Sound and MC',
    items: { '100-seater tent': 2, 'Plastic chair': 200, Generator: 1 },
    deposit: 11,
    rest: 0,
  },
  {
    customer: 'Beatrice Moraa',
    inDays: 0,
    service: 'Birthday set-up',
    items: { 'Plastic chair': 40, 'Round table': 4 },
    deposit: 8,
  },
  { customer: 'Mercy Atieno', inDays: 1, service: 'Birthday set-up', deposit: 2 },
  {
    customer: 'Kiprotich Langat',
    inDays: 2,
    items: { '100-seater tent': 2, 'Plastic chair': 150, 'Round table': 15 },
    deposit: 4,
  },
  {
    customer: 'Jane Nyambura',
    inDays: 5,
    service: 'Wedding décor',
    items: { 'Chair cover': 120 },
    deposit: 13,
  },
  { customer: 'Rotary Nakuru', inDays: 7, service: 'Sound and MC', deposit: 0 },
  { customer: 'Paul Odhiambo', inDays: 8, items: { 'Plastic chair': 60 } },
  {
    customer: 'Ali Hassan',
    inDays: 12,
    service: 'Wedding décor',
    items: { '100-seater tent': 3, 'Plastic chair': 300, 'Chair cover': 300 },
    deposit: 1,
  },
  { customer: 'Beatrice Moraa', inDays: 15, service: 'Funeral set-up' },
  {
    customer: 'Naomi Wambui',
    inDays: 21,
    service: 'Wedding décor',
    items: { Generator: 1 },
    deposit: 3,
  },
  {
    customer: 'St. Mary’s Parish',
    inDays: 26,
    items: { '100-seater tent': 4, 'Plastic chair': 400 },
  },
];
const PLACES = ['Nakuru Athletic Club', 'Njoro', 'Lake View Gardens', 'Gilgil'];
/** Called off by the customer, and what was kept of the deposit. */
const CANCELLED = [
  { booking: 6, ago: 10, charge: 2500 },
  { booking: 14, ago: 1, charge: 5000 },
];

/** A booking as it is kept: where it stands follows from its payments. */
interface Kept extends Omit<Booking, 'status' | 'deposit_paid' | 'balance_due'> {
  customer_id: number;
  payments: (Booking['payments'][number] & { date: string })[];
  lines: (Booking['lines'][number] & { item_id: number })[];
}
type Type = Booking['payments'][number]['type'];

const isLive = ({ cancellation_charge }: Kept) => cancellation_charge === undefined;
const liveOn = (bookings: Kept[], date: string) =>
  bookings.filter(one => isLive(one) && one.event_date <= date && lastDay(one) >= date);

const total = (list: Kept['payments'], type: Type) =>
  cents(sum(list, one => (one.type === type ? one.amount : 0)));
const flow = (list: Kept['payments']) => {
  const [deposits, balances, refunds] = [
    total(list, 'deposit'),
    total(list, 'balance'),
    total(list, 'refund'),
  ];
  return { deposits, balances, refunds, net: cents(deposits + balances - refunds) };
};

/** A booking with what follows from its payments. */
const stand = (booking: Kept) => {
  const { total_amount, deposit_amount, payments } = booking;
  const { deposits, net } = flow(payments);
  const balance_due = isLive(booking) ? cents(total_amount - net) : 0;
  const status = !isLive(booking)
    ? 'cancelled'
    : !balance_due
      ? 'settled'
      : lastDay(booking) < day()
        ? 'completed'
        : deposits > 0 && deposits >= deposit_amount
          ? 'deposit_paid'
          : 'confirmed';
  return { ...booking, deposit_paid: deposits, balance_due, status };
};
const standing = (list: Kept[]) =>
  list.map(stand).sort((a, b) => a.event_date.localeCompare(b.event_date));

export const practice: Practice = {
  name: 'Sherehe Events',
  location: 'Nakuru',
  answers: events,
};

function events() {
  const customers = CUSTOMERS.map((customer, i) => ({ id: i + 1, ...customer }));
  const services = SERVICES.map((service, i) => ({ id: i + 1, ...service }));
  const items = ITEMS.map((item, i) => ({ id: i + 1, ...item }));
  let settings: Settings = {
    mode: 'items',
    mpesa_enabled: true,
    cash_enabled: true,
    bank_enabled: true,
    default_deposit_pct: 50,
    reminders_enabled: true,
  };
  const bookings: Kept[] = [];

  /** How many are out on the busiest of these days. */
  const outOn = (item_id: number, from = day(), to = from, besides?: Kept) => {
    const days = Array.from({ length: daysBetween(from, to) + 1 }, (_, i) => addDays(from, i));
    const lines = (date: string) =>
      liveOn(bookings, date)
        .filter(one => one !== besides)
        .flatMap(one => one.lines)
        .filter(line => line.item_id === item_id);
    return Math.max(...days.map(date => sum(lines(date), line => line.quantity)));
  };
  const check = (
    { event_date, event_end_date, total_amount }: Terms,
    lines: { item_id: number; quantity: number }[],
    own?: Kept,
  ) => {
    if (!(total_amount > 0)) refuse('Amount must be greater than 0');
    if (event_end_date && event_end_date < event_date)
      refuse('The end date is before the event date');
    for (const { item_id, quantity } of lines) {
      const { name, quantity_owned } = byId(items, item_id, 'item');
      const free = quantity_owned - outOn(item_id, event_date, event_end_date, own);
      if (quantity > free) refuse(`${name}: only ${free} are free then`);
    }
  };
  const stocked = (date?: string, until?: string) =>
    items.map(item => ({
      ...item,
      quantity_available: item.quantity_owned - outOn(item.id, date, until),
    }));

  const pay = (
    { payments }: Kept,
    type: Type,
    amount: number,
    method: Method,
    more: { date?: string; mpesa_ref?: string } = {},
  ) => {
    const id = nextId(bookings.flatMap(one => one.payments));
    payments.push({ id, type, amount, method, date: day(), ...more });
  };
  const cancel = (booking: Kept, charge: number, method: Method, date = day()) => {
    const { net } = flow(booking.payments);
    booking.cancellation_charge = charge;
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
    const booking: Kept = {
      ...wanted,
      id,
      ref: `BK-${1000 + id}`,
      customer_id,
      customer_name: name,
      customer_phone: phone,
      service_name: service_id ? byId(services, service_id, 'service').name : undefined,
      deposit_amount: cents((wanted.total_amount * (settings.default_deposit_pct ?? 50)) / 100),
      payments: [],
      lines: lines.map(({ item_id, quantity }, i) => {
        const { name: item_name, price } = byId(items, item_id, 'item');
        return { id: i + 1, item_id, item_name, quantity, line_total: cents(price * quantity) };
      }),
    };
    bookings.push(booking);
    return booking;
  };

  for (const { customer, inDays, service, items: wanted = {}, deposit, rest } of BOOKINGS) {
    const offer = service ? byName(services, service) : undefined;
    const pieces = Object.entries(wanted).map(([name, quantity]) => {
      const { id: item_id, price } = byName(items, name);
      return { item_id, quantity, price };
    });
    const booking = add(byName(customers, customer).id, offer?.id, pieces, {
      event_date: day(-inDays),
      time_start: '10:00',
      time_end: '17:00',
      location: PLACES[bookings.length % PLACES.length],
      total_amount: (offer?.price ?? 0) + sum(pieces, one => one.price * one.quantity),
    });
    const half = booking.deposit_amount;
    if (deposit !== undefined) pay(booking, 'deposit', half, 'mpesa', { date: day(deposit) });
    if (rest !== undefined)
      pay(booking, 'balance', booking.total_amount - half, 'cash', { date: day(rest) });
  }
  for (const { booking, ago, charge } of CANCELLED)
    cancel(byId(bookings, booking), charge, 'mpesa', day(ago));

  const customerFor = (name: string, phone: string) => {
    const same = customers.filter(one => one.name.toLowerCase() === name.toLowerCase());
    const known = phone ? same.find(one => matches(phone, one.phone)) : same[0];
    if (known) return known.id;
    const id = nextId(customers);
    customers.push({ id, name, phone, email: undefined });
    return id;
  };
  const known = () =>
    customers.map(customer => {
      const own = bookings.filter(({ customer_id }) => customer_id === customer.id);
      return {
        ...customer,
        booking_count: own.length,
        total_spent: cents(sum(own, ({ payments }) => flow(payments).net)),
      };
    });

  return [
    on(
      bdBook,
      ({ customer_name, customer_phone, service_id, lines = [], ...wanted }) => {
        check(wanted, lines);
        return add(customerFor(customer_name, customer_phone), service_id, lines, wanted);
      },
      'customer_name',
      'event_date',
    ),
    on(
      bdChange,
      ({ booking_id, ...terms }) => {
        const booking = byId(bookings, booking_id, 'booking');
        const { total_amount, deposit_amount, payments, lines, ref } = booking;
        if (!isLive(booking)) refuse(`${ref} is cancelled already`);
        const { net } = flow(payments);
        if (terms.total_amount < net) refuse(`${money(net)} is paid already on ${ref}`);
        check(terms, lines, booking);
        Object.assign(
          booking,
          { event_end_date: undefined, time_start: undefined, time_end: undefined },
          terms,
          // The same share as agreed.
          { deposit_amount: cents((deposit_amount * terms.total_amount) / total_amount) },
        );
        return {};
      },
      'event_date',
    ),
    on(bdBooking, ({ booking_id }) => ({ booking: stand(byId(bookings, booking_id, 'booking')) })),
    on(bdBookings, ({ status }) => ({
      bookings: standing(bookings).filter(one => !status || one.status === status),
    })),
    on(bdPayment, ({ booking_id, amount, method, ptype, mpesa_ref }) => {
      const booking = byId(bookings, booking_id, 'booking');
      const { balance_due, ref } = stand(booking);
      if (!(amount > 0)) refuse('Amount must be greater than 0');
      if (amount > balance_due) refuse(`Only ${money(balance_due)} is still to be paid on ${ref}`);
      pay(booking, ptype, amount, method, { mpesa_ref });
      return {};
    }),
    on(bdCancel, ({ booking_id, cancellation_charge: charge, method }) => {
      const booking = byId(bookings, booking_id, 'booking');
      if (!isLive(booking)) refuse(`${booking.ref} is cancelled already`);
      const { net } = flow(booking.payments);
      if (charge > net) refuse(`Only ${money(net)} was paid on ${booking.ref}`);
      cancel(booking, charge, method);
      return {};
    }),
    on(bdCustomers, ({ search = '' }) => ({
      customers: known().filter(({ name, phone }) => matches(search, name, phone)),
    })),
    on(bdRepeatCustomers, () => ({
      customers: known().filter(({ booking_count }) => booking_count > 1),
    })),
    on(bdCustomer, ({ customer_id }) => ({
      customer: byId(known(), customer_id, 'customer'),
      bookings: standing(bookings.filter(one => one.customer_id === customer_id)).reverse(),
    })),
    on(bdServices, () => ({ services })),
    on(
      bdServiceSave,
      ({ service_id, ...entry }) => {
        if (service_id) Object.assign(byId(services, service_id, 'service'), entry);
        else services.push({ ...entry, id: nextId(services) });
        return {};
      },
      'name',
    ),
    on(bdItems, ({ date, until }) => ({ items: stocked(date, until) })),
    on(
      bdItemSave,
      ({ item_id, ...entry }) => {
        if (item_id) Object.assign(byId(items, item_id, 'item'), entry);
        else items.push({ ...entry, id: nextId(items) });
        return {};
      },
      'name',
    ),
    on(bdStock, () => ({
      items: stocked().map(({ name, quantity_owned: owned, quantity_available: available }) => ({
        name,
        owned,
        available,
        out: owned - available,
      })),
    })),
    on(bdSettings, () => settings),
    on(bdSettingsSave, entry => {
      if ((entry.default_deposit_pct ?? 0) > 100) refuse('A deposit is at most 100%');
      settings = { ...entry };
      return {};
    }),
    ...reports(bookings),
  ];
}

/** What the bookings come to, by day, month and customer. */
function reports(bookings: Kept[]) {
  const live = () => bookings.filter(isLive);
  const paidSince = (date: string) =>
    bookings.flatMap(({ payments }) => payments).filter(one => one.date >= date);
  const held = () => standing(live()).filter(one => one.deposit_paid && lastDay(one) >= day());
  const owing = () => standing(live()).filter(one => one.balance_due > 0);
  const inMonth = () =>
    live().filter(({ event_date }) => event_date >= startOf('month') && event_date < nextMonth());
  const nextMonth = () => startOf('month', 1);
  const period = () => ({ date_from: startOf('month'), date_to: addDays(nextMonth(), -1) });

  return [
    on(bdDashboard, () => {
      const all = standing(live());
      const [monday, next] = [startOf('week'), startOf('week', 1)];
      const ofWeek = all.filter(({ event_date }) => event_date >= monday && event_date < next);
      return {
        bookings_today: liveOn(bookings, day()).length,
        upcoming: all.filter(({ event_date }) => event_date > day()).length,
        deposits_held: cents(sum(held(), one => one.deposit_paid)),
        balance_due_week: cents(sum(ofWeek, one => one.balance_due)),
        revenue_month: flow(paidSince(startOf('month'))).net,
        recent_bookings: [...bookings].reverse(),
      };
    }),
    on(bdCalendar, ({ year, month }) => {
      const first = dayOf(new Date(year, month - 1, 1));
      const count = new Date(year, month, 0).getDate();
      return {
        days: Array.from({ length: count }, (_, i) => {
          const date = addDays(first, i);
          return { date, booking_count: liveOn(bookings, date).length };
        }),
      };
    }),
    on(bdCancellations, () => ({
      cancellations: bookings
        .filter(one => !isLive(one))
        .map(({ id, ref, customer_name, cancellation_charge = 0 }) => ({
          id,
          ref,
          customer: customer_name,
          cancellation_charge,
        })),
    })),
    on(bdTakings, () => ({
      ...flow(paidSince(day())),
      payments: bookings.flatMap(({ ref, customer_name, payments }) =>
        payments
          .filter(({ date }) => date === day())
          .map(({ type, amount }) => ({
            booking_ref: ref,
            customer: customer_name,
            type,
            amount,
          })),
      ),
    })),
    on(bdDeposits, () => ({
      total_held: cents(sum(held(), one => one.deposit_paid)),
      deposits: held(),
    })),
    on(bdOutstanding, () => ({
      total_outstanding: cents(sum(owing(), one => one.balance_due)),
      bookings: owing(),
    })),
    on(bdVariance, () => {
      const expected = cents(sum(live(), one => one.total_amount));
      const received = cents(sum(live(), one => flow(one.payments).net));
      return { expected, received, variance: cents(received - expected) };
    }),
    on(bdBookingReport, () => ({
      ...period(),
      total_bookings: inMonth().length,
      total_value: cents(sum(inMonth(), one => one.total_amount)),
    })),
    on(bdDepositReport, () => {
      const deposits = paidSince(startOf('month')).filter(({ type }) => type === 'deposit');
      return {
        ...period(),
        total_deposits: total(deposits, 'deposit'),
        count: deposits.length,
      };
    }),
    on(bdMoneyReport, () => ({ ...period(), ...flow(paidSince(startOf('month'))) })),
    on(bdCustomerReport, () => ({
      ...period(),
      unique_customers: new Set(inMonth().map(({ customer_id }) => customer_id)).size,
    })),
  ];
}
