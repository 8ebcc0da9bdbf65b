import type { Person } from '../../src/core/staff';
import { today } from '../../src/kit/format';
import type { Service, Settlement } from '../../src/verticals/carwash/calls';
import {
  type Booking,
  type Expense,
  plateOf,
  priceOf,
  type Stage,
  type VehicleClass,
} from '../../src/verticals/carwash/standalone/calls';
import { at, byId, cents, day, during, nextId, sum } from '../practice';

/** The car wash's books: every figure on the screens of both apps follows from these tables. */

interface Payment {
  amount: number;
  paid_at: string;
  method: Settlement['method'];
}

/** A line of the log. */
export interface Logged {
  id: number;
  plate: string;
  service_id: number;
  class_id: number;
  /** What it cost on that day. */
  amount: number;
  attendant: string;
  attendant_id: number;
  recorded_by: number;
  recorded_at: string;
  /** Oldest first; below 0 where money went back. */
  paid: Payment[];
  /** While the car stands on the ground, and since when at this stage. */
  stage?: Stage;
  stage_at?: string;
}

interface Correction {
  wash_id: number;
  service_id: number;
  amount: number;
}

/** The drawer, counted when a shift ends. */
interface Count {
  by: number;
  name: string;
  at: string;
  expected: number;
  counted: number;
}

const WEEKS = 9;
const TODAY = ['09:50', '09:15', '08:40', '08:05', '07:30'];
const EARLIER = ['16:20', '14:45', '11:10', '09:30', '09:05'];

/** Some came only between two days, which are counted back from today. */
const CARS: { plate: string; class_id: number; first?: number; last?: number }[] = [
  { plate: 'KDG 412B', class_id: 1 },
  { plate: 'KCA 123A', class_id: 1 },
  { plate: 'KDA 558T', class_id: 2 },
  { plate: 'KBZ 907C', class_id: 4 },
  { plate: 'KMFB 221K', class_id: 6 },
  { plate: 'KCY 640D', class_id: 1 },
  { plate: 'KDK 318Q', class_id: 3 },
  { plate: 'KCG 155N', class_id: 5 },
  { plate: 'KDH 702M', class_id: 1 },
  { plate: 'KDJ 118P', class_id: 1 },
  { plate: 'KCT 094P', class_id: 3 },
  { plate: 'KDB 633E', class_id: 2 },
  { plate: 'KDM 271J', class_id: 3, first: 4 },
  { plate: 'KCX 486H', class_id: 1, first: 9 },
  { plate: 'KBN 350V', class_id: 1, first: 99, last: 38 },
  { plate: 'KCE 871R', class_id: 3, first: 99, last: 45 },
];

/** Who washes on account, and pays within a week of the wash. */
export const ACCOUNTS = [
  { id: 1, name: 'Savannah Logistics', plates: ['KDK 318Q', 'KCT 094P'], behind: 11 },
  { id: 2, name: 'Mwangaza Sacco', plates: ['KCY 640D'], behind: 6 },
];

const BOOKED: (Omit<Booking, 'id'> & { ago: number; plate: string; service_id: number })[] = [
  {
    ago: 0,
    time_slot: '8:00am',
    plate: 'KDH 702M',
    service_id: 1,
    customer_name: 'Peter Njoroge',
    customer_phone: '0722 410 118',
    arrival_status: 'arrived',
  },
  {
    ago: 0,
    time_slot: '10:00am',
    plate: 'KCT 094P',
    service_id: 3,
    customer_name: 'Faith Akinyi',
    customer_phone: '0711 305 264',
    arrival_status: 'booked',
  },
  {
    ago: 0,
    time_slot: '11:30am',
    plate: 'KDK 318Q',
    service_id: 1,
    customer_name: 'Savannah Logistics',
    customer_phone: '0733 900 451',
    arrival_status: 'booked',
  },
  {
    ago: 0,
    time_slot: '2:00pm',
    plate: 'KDB 633E',
    service_id: 2,
    customer_name: 'Samuel Kiptoo',
    customer_phone: '',
    arrival_status: 'booked',
  },
  {
    ago: 1,
    time_slot: '9:00am',
    plate: 'KCX 486H',
    service_id: 1,
    customer_name: 'Grace Wambui',
    customer_phone: '0720 118 937',
    arrival_status: 'no_show',
  },
  {
    ago: 2,
    time_slot: '3:00pm',
    plate: 'KCA 123A',
    service_id: 3,
    customer_name: 'John Mwangi',
    customer_phone: '0745 662 010',
    arrival_status: 'arrived',
  },
];

/** What is bought every so many days, and how many days ago it was last. */
const BOUGHT = [
  { every: 5, last: 0, category: 'Water', amount: 600, note: 'Bowser' },
  { every: 7, last: 3, category: 'Soap & chemicals', amount: 1800, note: '20 litres of shampoo' },
  { every: 21, last: 9, category: 'Cloths & sponges', amount: 650, note: '' },
  { every: 30, last: 12, category: 'Power', amount: 2400, note: 'Tokens' },
  { every: 31, last: 20, category: 'Other', amount: 8000, note: 'Rent' },
];

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[]) {
  const services: Service[] = [
    { id: 1, name: 'Full wash', price: 500, description: 'Body, tyres and vacuum' },
    { id: 2, name: 'Exterior', price: 300, description: 'Body and tyres' },
    { id: 3, name: 'Engine and interior', price: 1200, description: 'Engine, seats and carpets' },
  ];
  const classes: VehicleClass[] = [
    { id: 1, name: 'Saloon', multiplier: 1 },
    { id: 2, name: 'Hatchback', multiplier: 1 },
    { id: 3, name: 'SUV / 4×4', multiplier: 1.4 },
    { id: 4, name: 'Pickup', multiplier: 1.4 },
    { id: 5, name: 'Lorry', multiplier: 2.2, description: 'Seven tonnes and more' },
    { id: 6, name: 'Motorbike', multiplier: 0.5 },
  ];
  const price = (service_id: number, class_id = 1) =>
    priceOf(byId(services, service_id, 'service'), byId(classes, class_id, 'vehicle class'));

  const washers = staff.filter(person => person.role === 'attendant');
  const washerOf = (turn: number) => washers[turn % washers.length];

  /** Some weeks of washes, newest first. */
  const log: Logged[] = [];
  for (let daysAgo = 0; washers.length && daysAgo < WEEKS * 7; daysAgo++) {
    const coming = CARS.filter(({ first = 99, last = 0 }) => daysAgo <= first && daysAgo >= last);
    for (const time of (daysAgo ? EARLIER : TODAY).slice(daysAgo % 3)) {
      const id = log.length + 1;
      const washer = washerOf(Math.floor(id / 3)) as Person;
      const { plate, class_id } = coming[id % coming.length] as (typeof CARS)[number];
      const service_id = class_id === 6 ? 2 : ([2, 1, 2, 1, 3][id % 5] ?? 1);
      const account = ACCOUNTS.find(({ plates }) => plates.includes(plate));
      const owes = account ? daysAgo < account.behind : id % 4 === 1 && daysAgo < 2;
      const amount = price(service_id, class_id);
      const recorded_at = at(daysAgo, time);
      log.push({
        id,
        plate,
        service_id,
        class_id,
        amount,
        attendant: washer.name,
        attendant_id: washer.id,
        recorded_by: washer.id,
        recorded_at,
        paid: owes
          ? []
          : [{ amount, paid_at: recorded_at, method: id % 3 ? ('mpesa' as const) : 'cash' }],
      });
    }
  }
  const onGround: { stage: Stage; minutes: number }[] = [
    { stage: 'waiting', minutes: 6 },
    { stage: 'in_progress', minutes: 18 },
    { stage: 'ready', minutes: 12 },
  ];
  onGround.forEach(({ stage, minutes }, i) => {
    const stage_at = new Date(Date.now() - minutes * 60_000).toISOString();
    if (log[i]) Object.assign(log[i], { stage, stage_at });
  });

  const corrections: Correction[] = [];
  /** The washes as they stand: of several corrections the last one counts. */
  const washes = () =>
    log.map(entry => {
      const { service_id, amount } =
        corrections.findLast(({ wash_id }) => wash_id === entry.id) ?? entry;
      return {
        ...entry,
        service_id,
        amount,
        /** Below 0 it is the customer who gets money back. */
        owed: cents(amount - sum(entry.paid, payment => payment.amount)),
        service: byId(services, service_id).name,
        vehicle_class: byId(classes, entry.class_id).name,
      };
    });
  const washedFrom = (from: string, to?: string) =>
    during(washes(), wash => wash.recorded_at, from, to);
  /** The money of a day is what came in on it, also for an older wash: each payment with its wash. */
  const paidFrom = (from: string, to?: string) =>
    during(
      washes().flatMap(wash => wash.paid.map(payment => ({ ...wash, ...payment }))),
      payment => payment.paid_at,
      from,
      to,
    );
  /** The washes of which something is still to pay, with that as their amount. */
  const unpaid = () =>
    washes()
      .filter(wash => wash.owed > 0)
      .map(wash => ({ ...wash, amount: wash.owed }));
  const amount = (list: { amount: number }[]) => sum(list, one => one.amount);
  const inCash = (list: ReturnType<typeof paidFrom>) =>
    list.filter(payment => payment.method === 'cash');

  const counts: Count[] = [6, 5, 4, 3, 2, 1].flatMap(daysAgo => {
    const washer = washerOf(daysAgo);
    const expected = amount(inCash(paidFrom(day(daysAgo), day(daysAgo))));
    const counted = daysAgo === 2 ? Math.max(0, expected - 200) : expected;
    return washer
      ? [{ by: washer.id, name: washer.name, at: at(daysAgo, '18:00'), expected, counted }]
      : [];
  });
  /** Today's money since the drawer was last counted. */
  const sinceCount = () =>
    paidFrom(today()).filter(payment => payment.paid_at > (counts.at(-1)?.at ?? ''));

  const bookings = BOOKED.map(({ ago, ...booked }, i) => ({
    ...booked,
    id: i + 1,
    date: day(ago),
    class_id: CARS.find(({ plate }) => plate === booked.plate)?.class_id ?? 1,
  }));

  const expenses: Required<Expense>[] = [];
  for (let daysAgo = WEEKS * 7 - 1; daysAgo >= 0; daysAgo--)
    for (const { every, last, ...bought } of BOUGHT)
      if (daysAgo % every === last)
        expenses.unshift({ ...bought, id: nextId(expenses), date: day(daysAgo) });

  const changes: { id: number; description: string; by: string; at: string; type: string }[] = [];
  /** Writes down who changed what. */
  const note = (who: Person, type: string, description: string) => {
    const moment = new Date().toISOString();
    changes.unshift({ id: nextId(changes), description, by: who.name, at: moment, type });
  };

  return {
    staff,
    services,
    classes,
    price,
    log,
    corrections,
    washes,
    washedFrom,
    paidFrom,
    unpaid,
    amount,
    inCash,
    counts,
    sinceCount,
    bookings,
    expenses,
    changes,
    note,
    /** Takes what is still to pay for a wash, or gives back what is too much. */
    settle: (id: number, method: Payment['method']) => {
      const { owed } = byId(washes(), id, 'wash');
      byId(log, id).paid.push({ amount: owed, paid_at: new Date().toISOString(), method });
    },
    /** Writes a wash down as the newest. */
    record: (
      wash: Omit<Logged, 'id' | 'amount' | 'attendant' | 'paid'>,
      method?: Payment['method'],
    ) => {
      const amount = price(wash.service_id, wash.class_id);
      const entry = {
        ...wash,
        id: nextId(log),
        plate: plateOf(wash.plate),
        amount,
        attendant: byId(staff, wash.attendant_id, 'attendant').name,
        paid: method ? [{ amount, paid_at: wash.recorded_at, method }] : [],
      };
      log.unshift(entry);
      return entry;
    },
  };
}
