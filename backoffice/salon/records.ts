/*
 * Holds the salon's books in memory and the rules for changing them. Services and clients, the
 * till, the shop and the diary are opened one by one and merged into a single object, which all
 * answers share. The shop and the diary are handed the till, so paid sales, vouchers and sessions
 * end up in the same takings. A recorded session freezes its price and commission, and reports add
 * up these stored figures. The lists are captured by the functions that change them, so they must
 * be changed in place and not replaced.
 */
import { type Person, roleIn } from '../../src/core/staff';
import { parseDay, today } from '../../src/kit/format';
import type { Formula } from '../../src/verticals/salon/clients/calls';
import type { Method, Service, SessionEntry } from '../../src/verticals/salon/desk/calls';
import { formatHours, LAST_START, OPENS } from '../../src/verticals/salon/hours';
import type { Product } from '../../src/verticals/salon/money/calls';
import type { BackBarItem } from '../../src/verticals/salon/office/calls';
import {
  at,
  byId,
  cents,
  day,
  dayAt,
  digits,
  during,
  isSame,
  nextId,
  now,
  type Profile,
  refuse,
  sum,
  table,
  totalOf,
} from '../practice';

/** What the salon's books begin with. */

const SERVICES = table<Required<Omit<Service, 'active'>>>()(`
  id | name              | price | duration | commission_percent
  1  | Haircut           | 500   | 30       | 40
  2  | Haircut and beard | 800   | 45       | 40
  3  | Wash and blow-dry | 800   | 45       | 35
  4  | Cornrows          | 1200  | 90       | 40
  5  | Retouch           | 2000  | 90       | 35
  6  | Box braids        | 3500  | 240      | 40
  7  | Colour            | 3200  | 120      | 30
  8  | Manicure          | 750   | 45       | 37.5
  9  | Wedding trial     | 0     | 60       | 40
  10 | Perm              | 2800  | 120      | 30
`);

const CLIENTS = table<Omit<Client, 'birth_month'>>()(`
  id | name            | phone
  1  | Mary Atieno     | 0711 204 118
  2  | Grace Njeri     | 0722 310 552
  3  | Fatuma Ali      | 0733 405 090
  4  | Esther Wambui   | 0712 118 307
  5  | Lucy Nekesa     | 0720 664 215
  6  | Ann Wairimu     | 0701 932 440
  7  | Beatrice Chebet | 0715 570 981
  8  | Caroline Mwende | 0724 083 366
  9  | Janet Moraa     | 0710 447 129
  10 | Nancy Kemunto   | 0728 291 704
  11 | Joseph Kiprop   | 0723 650 018
  12 | Peter Ochieng   | 0702 355 871
  13 | Rose Adhiambo   | 0714 809 253
  14 | Hellen Wangari  | 0721 146 630
  15 | Victor Omondi   | 0705 778 192
`);

const PRODUCTS = table<Required<Product>>()(`
  id | name                 | price | stock_qty
  1  | Argan oil 100 ml     | 850   | 9
  2  | Edge control         | 450   | 2
  3  | Leave-in conditioner | 1200  | 6
  4  | Braiding hair        | 180.5 | 40
  5  | Satin bonnet         | 350   | 0
`);

const BACK_BAR = table<BackBarItem & { brand?: string }>()(`
  id | name             | qty | unit   | threshold | brand
  1  | Relaxer, regular | 6   | tubs   | 3         | Nywele
  2  | Relaxer, mild    | 1   | tubs   | 2         | Nywele
  3  | Developer 20 vol | 2.5 | litres | 2         | Rangi
  4  | Shampoo          | 12  | litres | 5         | Nywele
  5  | Gloves           | 40  | pairs  | 50        |
  6  | Neck strips      | 4   | rolls  | 4         |
`);

/**
 * The client is linked by name and not by id. The column ago counts days back and becomes a date
 * when the books are opened, so the cards keep their age.
 */
const FORMULAS = table<
  Formula & { id: number; client: string; stylist_id: number; ago: number }
>()(`
  id | client        | formula_text                      | relaxer_strength | products_used   | notes                      | stylist_id | ago
  1  | Fatuma Ali    | 6.35 + 7.3 (1:1), 20 vol, 35 min  | none             | Rangi 6.35, 7.3 | Sensitive at the temples   | 3          | 6
  2  | Grace Njeri   | Regrowth only, 15 min             | mild             | Nywele mild     |                            | 3          | 12
  3  | Nancy Kemunto | 4.0 to the roots, 5.4 to the ends | none             | Rangi 4.0, 5.4  | Wants it lighter next time | 2          | 20
  4  | Grace Njeri   | Whole head, 20 min                | regular          | Nywele regular  | A little too strong        | 3          | 61
`);

/**
 * Rows stand newest first, as ago shows, because new expenses are put in front.
 */
const EXPENSES = table<{
  id: number;
  category: string;
  amount: number;
  ago: number;
  note?: string;
}>()(`
  id | category  | amount | ago | note
  6  | products  | 4350.5 | 2   | Relaxer and gloves
  5  | utilities | 2800   | 4   | Electricity tokens
  4  | marketing | 1500   | 9   | Flyers for the estate
  3  | utilities | 900    | 13  | Water
  2  | rent      | 28000  | 18  |
  1  | equipment | 5200   | 24  | New clipper
`);

/** The salon's books: every figure on its screens follows from these tables. */

export interface Client {
  id: number;
  name: string;
  phone: string;
  /**
   * From 1 to 12 for the clients of the table, 0 for one added by clientFor.
   */
  birth_month: number;
}

/** One finished service. Its commission is counted here, once: later rates change nothing. */
export interface Session {
  id: number;
  /** Nobody knows the name of a walk-in. */
  client?: Client;
  stylist_id: number;
  service_id: number;
  /** What the service cost on that day. */
  price: number;
  /**
   * What was charged, without the tip. It is the price unless another amount was given.
   */
  amount: number;
  commission: number;
  tip: number;
  method: Method | 'voucher';
  is_paid: boolean;
  at: string;
  by: string;
}

export type Status = 'booked' | 'confirmed' | 'arrived' | 'in_chair' | 'done';

export interface Appointment {
  id: number;
  client: Client;
  stylist_id: number;
  service_id: number;
  date: string;
  /**
   * Hours as a decimal number: 14.5 is half past two.
   */
  time_start: number;
  status: Status | 'no_show' | 'cancelled';
  made_at: string;
  by: string;
  /** What came of it. */
  session?: Session;
}

/** Money that went into the till, in whatever way. */
interface Taking {
  /**
   * Negative when a voucher covers part of a bill.
   */
  amount: number;
  method: string;
  at: string;
}

interface Voucher {
  id: number;
  code: string;
  purchaser: string;
  type: 'Amount' | 'Service';
  /**
   * Money, also for the type Service: there it starts as the price of that service.
   */
  remaining: number;
}

/** "3 Jan 2027", as the server writes a day. */
export const written = (moment: string) =>
  parseDay(moment).toLocaleDateString('en-GB', { day: 'numeric', month: 'short', year: 'numeric' });

/** Rounded to one decimal. */
export const tenth = (value: number) => Math.round(value * 10) / 10;

export const roleOf = (person: Person) => (person.owner ? 'owner' : roleIn(person, 'salon'));

/**
 * A refusal is expected to throw: callers ignore the result and write on the next line.
 */
export const checkRate = (rate: number) => rate <= 100 || refuse('A commission is 100% at most');

/**
 * Whole minutes can be compared exactly: 9:20 is about 9.333 hours, and times 60 that is rounded
 * to 560.
 */
const minutes = (hours: number) => Math.round(hours * 60);
const minutesNow = () => new Date().getHours() * 60 + new Date().getMinutes();
/**
 * In minutes. A booking for 10:00 today can still be made at 10:30, but not at 10:31.
 */
const LATE = 30;

/** It takes the stylist's time. */
export const isOn = ({ status }: Appointment) => status !== 'no_show' && status !== 'cancelled';
/** The client is still waited for, or waits. */
export const isToCome = ({ status }: Appointment) =>
  ['booked', 'confirmed', 'arrived', 'in_chair'].includes(status);

/**
 * Tips are not part of this sum, and unpaid sessions are left out. Without a method every way of
 * paying counts.
 */
export const collected = (list: readonly Session[], method?: string) =>
  totalOf(
    list.filter(one => one.is_paid && (!method || one.method === method)),
    one => one.amount,
  );
/**
 * Unpaid sessions count as well. A haircut of 500 at 40% with a tip of 50 gives 200 + 50 = 250
 * pay.
 */
export const earned = (list: readonly Session[]) => {
  const commission = totalOf(list, session => session.commission);
  const tips = totalOf(list, session => session.tip);
  return { sessions: list.length, commission, tips, pay: cents(commission + tips) };
};

/** Who comes, who works, and what is done for how much. */
function openServices(staff: Person[]) {
  // Copies, so that a changed price or rate does not reach the table above.
  const services = SERVICES.map(service => ({ ...service, active: service.name !== 'Perm' }));
  // The months run on from the current one, so somebody has a birthday in the month the books are
  // opened. In March the first client gets (2 + 0) % 12 + 1 = 3, and the thirteenth gets 3 again.
  const clients = CLIENTS.map((client, i) => ({
    ...client,
    birth_month: ((new Date().getMonth() + i) % 12) + 1,
  }));
  /** A stylist's own commission counts in place of the service's. */
  const rates: Record<number, number> = {};

  const names = new Map<number, string>();
  /** What is known of people stays in the books when they leave. */
  const nameOf = (id: number) => {
    // The staff list comes first, so a changed name shows at once. The remembered name serves only
    // when the person is gone from the list.
    const name = staff.find(person => person.id === id)?.name ?? names.get(id) ?? 'Former stylist';
    names.set(id, name);
    return name;
  };
  const serviceOf = ({ service_id }: { service_id: number }) =>
    byId(services, service_id, 'service');
  // A service without a duration, or with 0, takes 30 minutes. With 0 a booking would have no
  // length, and another could start at the same moment.
  const durationOf = (record: { service_id: number }) => serviceOf(record).duration || 30;

  const clientFor = (name: string, phone = ''): Client => {
    // A missing phone on either side does not stop a match: Mary Atieno without a number is client
    // 1, but with another number she is a new client.
    const known = clients.find(
      one =>
        isSame(one.name, name) && (!phone || !one.phone || digits(one.phone) === digits(phone)),
    );
    const client = known ?? { id: nextId(clients), name, phone, birth_month: 0 };
    if (!known) clients.push(client);
    // Fills a gap only: a known number is not overwritten.
    client.phone ||= phone;
    return client;
  };

  return { services, clients, rates, nameOf, serviceOf, durationOf, clientFor };
}
type Services = ReturnType<typeof openServices>;

/** Money that came in, and the float that each shift left. */
function openTill() {
  const takings: Taking[] = [];
  /** Oldest first. */
  const shifts: { closed_at: string; float: number }[] = [];

  // A zero leaves no entry, while a negative amount does and lowers the till.
  const take = (amount: number, method: string, moment = now()) => {
    if (amount) takings.push({ amount, method, at: moment });
  };
  /** What should lie in the drawer: the float of the last close and the cash taken since. */
  const inTill = (method: string) => {
    const last = shifts.at(-1);
    const float = method === 'cash' ? (last?.float ?? 0) : 0;
    // Times are compared as text, so they must all have the same format. With a float of 2000 and
    // cash of 500 and 800 since the close, 3300 should be there. Other methods start from 0.
    const since = takings.filter(taking => taking.at > (last?.closed_at ?? ''));
    return cents(float + sum(since, one => (one.method === method ? one.amount : 0)));
  };

  /** A close after midnight is that of the evening before, and leaves the next evening's open. */
  const isNight = (moment: Date) => moment.getHours() < OPENS;
  const closedToday = () =>
    during(shifts, shift => shift.closed_at, day()).some(
      ({ closed_at }) => isNight(new Date(closed_at)) === isNight(new Date()),
    );
  const closeShift = (float: number) => {
    if (closedToday()) refuse('This shift is already closed');
    shifts.push({ closed_at: now(), float });
    return {};
  };

  return { takings, shifts, take, inTill, closedToday, closeShift };
}
type Till = ReturnType<typeof openTill>;

/** Products and vouchers. */
function openShop({ take }: Till) {
  const vouchers: Voucher[] = [
    { id: 1, code: 'GV-7K2M', purchaser: 'Samuel Njoroge', type: 'Amount', remaining: 3000 },
    { id: 2, code: 'GV-4XQ9', purchaser: 'Halima Yusuf', type: 'Service', remaining: 1200 },
    { id: 3, code: 'GV-9TRW', purchaser: 'Daniel Muli', type: 'Amount', remaining: 450.5 },
  ];
  const products = PRODUCTS.map(product => ({ ...product }));
  const sales: { amount: number; at: string }[] = [];

  // Without a bill the whole rest of the voucher is used.
  const redeem = (code: string, bill = Infinity) => {
    // Spaces, dashes and case do not matter: gv 7k2m finds GV-7K2M.
    const bare = (text: string) => text.replace(/[\s-]/g, '').toUpperCase();
    const voucher =
      vouchers.find(one => bare(one.code) === bare(code)) ?? refuse(`There is no voucher ${code}`);
    if (!voucher.remaining) refuse('This voucher is used up');
    if (!(bill > 0)) refuse('How much is the bill?');
    // A voucher of 3000 against a bill of 800 keeps 2200, and the customer pays 0. A bill above
    // the balance empties the voucher, and the difference is left to pay.
    const applied = Math.min(voucher.remaining, bill);
    voucher.remaining = cents(voucher.remaining - applied);
    return { applied, remaining: voucher.remaining, customer_pays: cents(bill - applied) };
  };
  const sellVoucher = (sale: Omit<Voucher, 'id' | 'code'>) => {
    // This also stops a voucher for a service that has no price, such as the wedding trial at 0.
    if (!(sale.remaining > 0)) refuse('What is the voucher worth?');
    // A random number can have fewer than four digits in base 36, so the code is filled up: 0.5 is
    // 0.i there and gives GV-IXXX.
    const code = `GV-${Math.random().toString(36).slice(2, 6).toUpperCase().padEnd(4, 'X')}`;
    vouchers.push({ ...sale, id: nextId(vouchers), code });
    take(sale.remaining, 'cash');
    return { code };
  };
  /** Without a way to pay it is not paid yet. */
  const sell = (product_id: number, quantity: number, method?: string) => {
    const product = byId(products, product_id, 'product');
    if (!(quantity >= 1)) refuse('Enter a valid quantity');
    if (quantity > product.stock_qty) refuse(`Only ${product.stock_qty} units available`);
    // This stands before the return below, so unpaid goods leave the stock too.
    product.stock_qty -= quantity;
    if (!method) return;
    const sale = { amount: cents(product.price * quantity), at: now() };
    sales.push(sale);
    take(sale.amount, method, sale.at);
  };

  return { vouchers, products, sales, redeem, sellVoucher, sell };
}

/** The diary, and the services that were done. */
function openVisits(
  staff: Person[],
  { rates, nameOf, serviceOf, durationOf }: Services,
  { take }: Till,
) {
  const sessions: Session[] = [];
  const appointments: Appointment[] = [];

  const record = (
    entry: Pick<SessionEntry, 'stylist_id' | 'service_id' | 'amount'> & {
      client?: Client;
      tip: number;
      method: Session['method'];
      is_paid: boolean;
    },
    by: string,
    moment = now(),
  ) => {
    const { price, commission_percent } = serviceOf(entry);
    // Only a missing amount falls back to the price. A given 0 stays 0, so work can be entered as
    // free.
    const amount = entry.amount ?? price;
    // A manicure of 750 at 37.5% earns 281.25. With a stylist's own rate of 50 it earns 375, and
    // an own rate of 0 also counts.
    const rate = rates[entry.stylist_id] ?? commission_percent;
    // So that it is known when they have left.
    nameOf(entry.stylist_id);
    // A service without a fixed price takes the amount charged as its price, so once paid it shows
    // no gap between expected and collected money.
    const session: Session = {
      ...entry,
      id: nextId(sessions),
      price: price || amount,
      amount,
      commission: cents((amount * rate) / 100),
      at: moment,
      by,
    };
    sessions.push(session);
    if (session.is_paid) take(amount, session.method, moment);
    // A tip was given, whether the service is paid or not.
    take(session.tip, session.method, moment);
    // The session settles a booking of the same client, stylist and day. The service is not
    // compared, and clients are compared as objects, so a copied client would not match. A walk-in
    // without a name matches nothing. With two bookings on that day, the first takes the first
    // session and the other waits for the next.
    const visit = appointments.find(
      one =>
        one.client === session.client &&
        one.stylist_id === session.stylist_id &&
        one.date === dayAt(moment) &&
        isOn(one) &&
        !one.session,
    );
    if (visit) Object.assign(visit, { status: 'done', session });
    return session;
  };

  /** Who has the stylist at that time already. */
  const clashOf = (
    wanted: Pick<Appointment, 'stylist_id' | 'service_id' | 'date' | 'time_start'>,
  ) => {
    // Both ends are strict, so visits may touch: with a haircut from 10:00 to 10:30, a start at
    // 10:30 gives 630 < 630, which is false. Visits that are done still hold their time.
    const start = minutes(wanted.time_start);
    return appointments.find(
      one =>
        one.stylist_id === wanted.stylist_id &&
        one.date === wanted.date &&
        isOn(one) &&
        minutes(one.time_start) < start + durationOf(wanted) &&
        start < minutes(one.time_start) + durationOf(one),
    );
  };

  /** The one way into the diary. */
  const appoint = (
    wanted: Pick<Appointment, 'client' | 'stylist_id' | 'service_id' | 'date' | 'time_start'>,
    by: string,
  ) => {
    const { date, time_start } = wanted;
    byId(staff, wanted.stylist_id, 'stylist');
    if (date < today()) refuse(`${written(date)} has passed`);
    // A client who is a little late is still booked for her time.
    if (date === today() && minutes(time_start) + LATE < minutesNow())
      refuse(`${formatHours(time_start)} has passed`);
    // Turned round like this, the test also refuses NaN, which answers both comparisons with
    // false.
    if (!(time_start >= OPENS && time_start <= LAST_START))
      refuse(
        `${formatHours(time_start)} is outside the salon's hours: ${formatHours(OPENS)} to ${formatHours(LAST_START)}`,
      );
    const clash = clashOf(wanted);
    if (clash) {
      const until = formatHours(clash.time_start + durationOf(clash) / 60);
      const conflict = `${nameOf(clash.stylist_id)} has ${clash.client.name} from ${formatHours(clash.time_start)} to ${until}`;
      refuse(conflict, { conflict });
    }
    const made_at = now();
    appointments.push({ ...wanted, id: nextId(appointments), status: 'booked', made_at, by });
  };

  /** What a stylist, or everybody, did between two days. */
  const done = (from: string, to?: string, stylist_id?: number) =>
    during(sessions, session => session.at, from, to).filter(
      session => stylist_id === undefined || session.stylist_id === stylist_id,
    );
  /** Who came without an appointment. */
  const walkedIn = (list: readonly Session[]) =>
    list.filter(session => !appointments.some(one => one.session === session));
  /** Sessions by stylist, in the order of the staff list. */
  const byStylist = (list: readonly Session[]) =>
    [...new Set(list.map(session => session.stylist_id))]
      .sort((a, b) => a - b)
      .map(id => ({
        id,
        name: nameOf(id),
        own: list.filter(session => session.stylist_id === id),
      }));

  return { sessions, appointments, record, clashOf, appoint, done, walkedIn, byStylist };
}

export function openRecords(staff: Person[], profile: Profile) {
  // Services and till come first because the shop and the diary are built on them. Opening a
  // second till would split the takings.
  const services = openServices(staff);
  const till = openTill();
  const records = {
    staff,
    profile,
    ...services,
    ...till,
    ...openShop(till),
    ...openVisits(staff, services, till),
    backBar: BACK_BAR.map(item => ({ ...item })),
    formulas: FORMULAS.map(({ ago, ...formula }) => ({ ...formula, date: day(ago) })),
    /** Newest first. */
    expenses: EXPENSES.map(({ ago, ...expense }) => ({ ...expense, date: day(ago) })),
    walkins: [
      { id: 1, client_name: 'Brian Kimani', service_id: 1, at: at(0, '09:40') },
      { id: 2, client_name: 'Achieng', service_id: 0, at: at(0, '09:55') },
    ],
    clockings: [
      { staff_id: 1, in: at(0, '08:45') },
      { staff_id: 2, in: at(0, '07:40') },
      { staff_id: 3, in: at(0, '07:55') },
      { staff_id: 4, in: at(0, '08:05') },
    ] as { staff_id: number; in: string; out?: string }[],
    settings: {
      business_hours: '7:00 AM - 8:00 PM',
      mpesa_till: '5120044',
      currency: 'KSh',
      appointment_reminder_hours: '24,2',
    },
  };
  return records;
}

export type Records = ReturnType<typeof openRecords>;
