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
import { byId, cents, day, nextId, on, type Practice, refuse, startOf, sum } from './practice';

const CUSTOMERS = [
  ['Naomi Wambui', '0712 000 501', 'naomi@example.com'],
  ['Kiprotich Langat', '0712 000 502'],
  ['Mercy Atieno', '0712 000 503'],
  ['St. Mary’s Parish', '0712 000 504', 'office@example.com'],
  ['Ali Hassan', '0712 000 505'],
  ['Jane Nyambura', '0712 000 506'],
  ['Rotary Nakuru', '0712 000 507'],
  ['Paul Odhiambo', '0712 000 508'],
  ['Beatrice Moraa', '0712 000 509'],
];

const SERVICES: [name: string, price: number][] = [
  ['Wedding décor', 45000],
  ['Birthday set-up', 12000],
  ['Sound and MC', 18500],
  ['Funeral set-up', 15000],
];

const ITEMS: [name: string, price: number, owned: number][] = [
  ['100-seater tent', 6000, 6],
  ['Plastic chair', 20, 600],
  ['Round table', 250, 40],
  ['Chair cover', 50, 300],
  ['Generator', 4500, 2],
];

/** Who booked what for a day so far from today, and how many days ago they paid the deposit and the rest. */
const BOOKINGS: [
  customer: number,
  inDays: number,
  service: number,
  lines: [item: number, quantity: number][],
  deposit?: number,
  rest?: number,
][] = [
  [1, -27, 1, [[1, 2]], 40, 28],
  [2, -22, 2, [], 30, 22],
  [
    4,
    -19,
    0,
    [
      [1, 3],
      [2, 250],
    ],
    26,
    18,
  ],
  [3, -15, 4, [], 17, 15],
  [
    7,
    -12,
    3,
    [
      [2, 120],
      [3, 12],
    ],
    20,
    12,
  ],
  [5, -8, 2, [[2, 50]], 12],
  [
    6,
    -5,
    4,
    [
      [1, 1],
      [2, 100],
    ],
    6,
  ],
  [8, -3, 2, [], 9, 3],
  [
    1,
    -1,
    0,
    [
      [1, 1],
      [2, 80],
    ],
    5,
  ],
  [
    4,
    0,
    3,
    [
      [1, 2],
      [2, 200],
      [5, 1],
    ],
    11,
    0,
  ],
  [
    9,
    0,
    2,
    [
      [2, 40],
      [3, 4],
    ],
    8,
  ],
  [3, 1, 2, [], 2],
  [
    2,
    2,
    0,
    [
      [1, 2],
      [2, 150],
      [3, 15],
    ],
    4,
  ],
  [6, 5, 1, [[4, 120]], 13],
  [7, 7, 3, [], 0],
  [8, 8, 0, [[2, 60]]],
  [
    5,
    12,
    1,
    [
      [1, 3],
      [2, 300],
      [4, 300],
    ],
    1,
  ],
  [9, 15, 4, []],
  [1, 21, 1, [[5, 1]], 3],
  [
    4,
    26,
    0,
    [
      [1, 4],
      [2, 400],
    ],
  ],
];
const PLACES = ['Nakuru Athletic Club', 'Njoro', 'Lake View Gardens', 'Gilgil'];
/** Called off by the customer: which booking, how many days ago, and what was kept of the deposit. */
const CANCELLED: [id: number, ago: number, charge: number][] = [
  [6, 10, 2500],
  [14, 1, 5000],
];

/** A booking as it is kept: where it stands follows from its payments. */
interface Kept extends Omit<Booking, 'status' | 'deposit_paid' | 'balance_due'> {
  customer_id: number;
  payments: (Booking['payments'][number] & { date: string })[];
  lines: (Booking['lines'][number] & { item_id: number })[];
}
type Type = Booking['payments'][number]['type'];

export const practice: Practice = {
  name: 'Sherehe Events',
  location: 'Nakuru',
  answers: events,
};

function events() {
  const customers = CUSTOMERS.map(([name = '', phone = '', email], i) => ({
    id: i + 1,
    name,
    phone,
    email,
  }));
  const services = SERVICES.map(([name, price], i) => ({ id: i + 1, name, price }));
  const items = ITEMS.map(([name, price, owned], i) => ({
    id: i + 1,
    name,
    price,
    quantity_owned: owned,
  }));
  let settings: Settings = {
    mode: 'items',
    mpesa_enabled: true,
    cash_enabled: true,
    bank_enabled: true,
    default_deposit_pct: 50,
    reminders_enabled: true,
  };
  const bookings: Kept[] = [];

  const isLive = ({ cancellation_charge }: Kept) => cancellation_charge === undefined;
  const live = () => bookings.filter(isLive);
  const liveOn = (date: string) =>
    live().filter(one => one.event_date <= date && lastDay(one) >= date);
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
  const paidSince = (date: string) =>
    bookings.flatMap(({ payments }) => payments).filter(one => one.date >= date);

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
  const held = () => standing(live()).filter(one => one.deposit_paid && lastDay(one) >= day());
  const owing = () => standing(live()).filter(one => one.balance_due > 0);
  const inMonth = () =>
    live().filter(({ event_date }) => event_date >= startOf('month') && event_date < nextMonth());
  const nextMonth = () => startOf('month', 1);

  /** How many are out on the busiest of these days. */
  const outOn = (item_id: number, from = day(), to = from, besides?: Kept) => {
    const days = Array.from({ length: daysBetween(from, to) + 1 }, (_, i) => addDays(from, i));
    const lines = (date: string) =>
      liveOn(date)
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

  for (const [customer, inDays, service, pieces, deposit, rest] of BOOKINGS) {
    const lines = pieces.map(([item_id, quantity]) => ({ item_id, quantity }));
    const price = service ? byId(services, service).price : 0;
    const booking = add(customer, service, lines, {
      event_date: day(-inDays),
      time_start: '10:00',
      time_end: '17:00',
      location: PLACES[bookings.length % PLACES.length],
      total_amount: price + sum(lines, line => byId(items, line.item_id).price * line.quantity),
    });
    const half = booking.deposit_amount;
    if (deposit !== undefined) pay(booking, 'deposit', half, 'mpesa', { date: day(deposit) });
    if (rest !== undefined)
      pay(booking, 'balance', booking.total_amount - half, 'cash', { date: day(rest) });
  }
  for (const [id, ago, charge] of CANCELLED) cancel(byId(bookings, id), charge, 'mpesa', day(ago));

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

  const period = () => ({ date_from: startOf('month'), date_to: addDays(nextMonth(), -1) });

  return [
    on(bdDashboard, () => {
      const all = standing(live());
      const [monday, next] = [startOf('week'), startOf('week', 1)];
      const ofWeek = all.filter(({ event_date }) => event_date >= monday && event_date < next);
      return {
        bookings_today: liveOn(day()).length,
        upcoming: all.filter(({ event_date }) => event_date > day()).length,
        deposits_held: cents(sum(held(), one => one.deposit_paid)),
        balance_due_week: cents(sum(ofWeek, one => one.balance_due)),
        revenue_month: flow(paidSince(startOf('month'))).net,
        recent_bookings: [...bookings].reverse(),
      };
    }),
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
    on(bdCalendar, ({ year, month }) => {
      const first = dayOf(new Date(year, month - 1, 1));
      const count = new Date(year, month, 0).getDate();
      return {
        days: Array.from({ length: count }, (_, i) => {
          const date = addDays(first, i);
          return { date, booking_count: liveOn(date).length };
        }),
      };
    }),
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
    on(bdSettings, () => settings),
    on(bdSettingsSave, entry => {
      if ((entry.default_deposit_pct ?? 0) > 100) refuse('A deposit is at most 100%');
      settings = { ...entry };
      return {};
    }),
  ];
}
