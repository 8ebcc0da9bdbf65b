import type { Person } from '../../src/core/staff';
import { today } from '../../src/kit/format';
import type { Service, Settlement } from '../../src/verticals/carwash/calls';
import {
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

/** Plate and class, and for a few the days ago between which they came. */
const CARS: [plate: string, class_id: number, first?: number, last?: number][] = [
  ['KDG 412B', 1],
  ['KCA 123A', 1],
  ['KDA 558T', 2],
  ['KBZ 907C', 4],
  ['KMFB 221K', 6],
  ['KCY 640D', 1],
  ['KDK 318Q', 3],
  ['KCG 155N', 5],
  ['KDH 702M', 1],
  ['KDJ 118P', 1],
  ['KCT 094P', 3],
  ['KDB 633E', 2],
  ['KDM 271J', 3, 4],
  ['KCX 486H', 1, 9],
  ['KBN 350V', 1, 99, 38],
  ['KCE 871R', 3, 99, 45],
];

/** Who washes on account, and pays within a week of the wash. */
export const ACCOUNTS = [
  { id: 1, name: 'Savannah Logistics', plates: ['KDK 318Q', 'KCT 094P'], behind: 11 },
  { id: 2, name: 'Mwangaza Sacco', plates: ['KCY 640D'], behind: 6 },
];

/** Days ago, time, plate, service, class, customer, phone, and whether they came. */
const BOOKED = [
  [0, '8:00am', 'KDH 702M', 1, 1, 'Peter Njoroge', '0722 410 118', 'arrived'],
  [0, '10:00am', 'KCT 094P', 3, 3, 'Faith Akinyi', '0711 305 264', 'booked'],
  [0, '11:30am', 'KDK 318Q', 1, 3, 'Savannah Logistics', '0733 900 451', 'booked'],
  [0, '2:00pm', 'KDB 633E', 2, 2, 'Samuel Kiptoo', '', 'booked'],
  [1, '9:00am', 'KCX 486H', 1, 1, 'Grace Wambui', '0720 118 937', 'no_show'],
  [2, '3:00pm', 'KCA 123A', 3, 1, 'John Mwangi', '0745 662 010', 'arrived'],
] as const;

/** What is bought every so many days, and how many days ago it was last. */
const BOUGHT: [every: number, last: number, category: string, amount: number, note: string][] = [
  [5, 0, 'Water', 600, 'Bowser'],
  [7, 3, 'Soap & chemicals', 1800, '20 litres of shampoo'],
  [21, 9, 'Cloths & sponges', 650, ''],
  [30, 12, 'Power', 2400, 'Tokens'],
  [31, 20, 'Other', 8000, 'Rent'],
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
    const coming = CARS.filter(([, , first = 99, last = 0]) => daysAgo <= first && daysAgo >= last);
    for (const time of (daysAgo ? EARLIER : TODAY).slice(daysAgo % 3)) {
      const id = log.length + 1;
      const washer = washerOf(Math.floor(id / 3)) as Person;
      const [plate, class_id] = coming[id % coming.length] ?? ['', 1];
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
  const onGround: [Stage, number][] = [
    ['waiting', 6],
    ['in_progress', 18],
    ['ready', 12],
  ];
  onGround.forEach(([stage, minutes], i) => {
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

  const bookings = BOOKED.map(
    ([daysAgo, time_slot, plate, service_id, class_id, name, phone, arrival_status], i) => ({
      id: i + 1,
      date: day(daysAgo),
      time_slot,
      plate,
      service_id,
      class_id,
      customer_name: name,
      customer_phone: phone,
      arrival_status,
    }),
  );

  const expenses: Required<Expense>[] = [];
  for (let daysAgo = WEEKS * 7 - 1; daysAgo >= 0; daysAgo--)
    for (const [every, last, category, cost, note] of BOUGHT)
      if (daysAgo % every === last)
        expenses.unshift({
          id: nextId(expenses),
          category,
          amount: cost,
          note,
          date: day(daysAgo),
        });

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
