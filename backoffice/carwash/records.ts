import type { Person } from '../../src/core/staff';
import { money } from '../../src/kit/format';
import type { Service } from '../../src/verticals/carwash/calls';
import type {
  Booking,
  Expense,
  Stage,
  VehicleClass,
  Wash,
} from '../../src/verticals/carwash/standalone/calls';
import { at, byName, day, during, nextId, now, table, totalOf } from '../practice';

/** The car wash's books: every figure on the screens of both apps follows from these tables. */

interface Logged extends Wash {
  service: string;
  amount: number;
  attendant: string;
  attendant_id: number;
  recorded_by: number;
  recorded_at: string;
  /** How and when it was paid. */
  method?: 'cash' | 'mpesa';
  paid_at?: string;
  /** While the car stands on the ground, and since when at this stage. */
  stage?: Stage;
  stage_at?: string;
}

/** What was too much or too little in the drawer when a shift ended. */
interface Count {
  by: number;
  name: string;
  at: string;
  amount: number;
}

const WEEKS = 9;
const TODAY = ['09:50', '09:15', '08:40', '08:05', '07:30'];
const EARLIER = ['16:20', '14:45', '11:10', '09:30', '09:05'];

/** Some came only between two days, which are counted back from today. */
const CARS = table<{ plate: string; kind: string; first?: number; last?: number }>()(`
  plate     | kind      | first | last
  KDG 412B  | Saloon    |       |
  KCA 123A  | Saloon    |       |
  KDA 558T  | Hatchback |       |
  KBZ 907C  | Pickup    |       |
  KMFB 221K | Motorbike |       |
  KCY 640D  | Saloon    |       |
  KDK 318Q  | SUV / 4×4 |       |
  KCG 155N  | Lorry     |       |
  KDH 702M  | Saloon    |       |
  KDJ 118P  | Saloon    |       |
  KCT 094P  | SUV / 4×4 |       |
  KDB 633E  | Hatchback |       |
  KDM 271J  | SUV / 4×4 | 4     |
  KCX 486H  | Saloon    | 9     |
  KBN 350V  | Saloon    | 99    | 38
  KCE 871R  | SUV / 4×4 | 99    | 45
`);

/** What is washed, in turn. */
const WASHED = ['Exterior', 'Full wash', 'Exterior', 'Full wash', 'Engine and interior'];

/** Who washes on account, and pays so many days later. */
export const ACCOUNTS = [
  { name: 'Savannah Logistics', plates: ['KDK 318Q', 'KCT 094P'], behind: 11 },
  { name: 'Mwangaza Sacco', plates: ['KCY 640D'], behind: 6 },
];

/** The newest cars are still on the ground, at their stage for so many minutes. */
const ON_GROUND: Record<Stage, number> = { waiting: 6, in_progress: 18, ready: 12 };

const BOOKINGS = table<Booking & { ago: number }>()(`
  id | ago | time_slot | service             | vehicle_class | customer_name      | customer_phone | arrival_status
   1 |   0 | 8:00am    | Full wash           | Saloon        | Peter Njoroge      | 0722 410 118   | arrived
   2 |   0 | 10:00am   | Engine and interior | SUV / 4×4     | Faith Akinyi       | 0711 305 264   | booked
   3 |   0 | 11:30am   | Full wash           | SUV / 4×4     | Savannah Logistics | 0733 900 451   | booked
   4 |   0 | 2:00pm    | Exterior            | Hatchback     | Samuel Kiptoo      |                | booked
   5 |   1 | 9:00am    | Full wash           | Saloon        | Grace Wambui       | 0720 118 937   | no_show
`);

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
  const priceOf = ({ price }: Service, kind?: string) =>
    Math.round(price * (classes.find(({ name }) => name === kind)?.multiplier ?? 1));

  /** Newest first, like the expenses and the changes. */
  const log: Logged[] = [];
  const counts: Count[] = [];
  const bookings = BOOKINGS.map(({ ago, ...booking }) => ({ ...booking, date: day(ago) }));
  const expenses: (Expense & { date: string })[] = [];
  const changes: { description: string; by: string; at: string; type: string }[] = [];
  /** Writes down who changed what. */
  const note = (who: Person, type: string, description: string, moment = now()) =>
    changes.unshift({ description, by: who.name, at: moment, type });

  const washedFrom = (from: string, to?: string) => during(log, wash => wash.recorded_at, from, to);
  /** The money of a day is what came in on it, also for an older wash. */
  const paidFrom = (from: string, to?: string) => during(log, wash => wash.paid_at, from, to);
  const inCash = (list: Logged[]) => totalOf(list.filter(({ method }) => method === 'cash'));
  /** The cash since the drawer was last counted, also on another day. */
  const inDrawer = () => {
    const { at: last = '' } = counts.at(-1) ?? {};
    return inCash(log.filter(({ paid_at = '' }) => paid_at > last));
  };
  const count = (who: Person, counted: number, expected = inDrawer(), moment = now()) => {
    counts.push({ by: who.id, name: who.name, at: moment, amount: counted - expected });
    note(who, 'Shift', `Drawer counted: ${money(counted)}`, moment);
  };

  const washers = staff.filter(person => person.role === 'attendant');
  for (let daysAgo = 0; daysAgo < WEEKS * 7 && washers.length; daysAgo++) {
    const coming = CARS.filter(({ first = 99, last = 0 }) => daysAgo <= first && daysAgo >= last);
    for (const time of (daysAgo ? EARLIER : TODAY).slice(daysAgo % 3)) {
      const id = log.length + 1;
      const { id: attendant_id, name } = washers[Math.floor(id / 3) % washers.length] as Person;
      const { plate, kind } = coming[id % coming.length] as (typeof CARS)[number];
      const service = kind === 'Motorbike' ? 'Exterior' : (WASHED[id % WASHED.length] ?? '');
      const account = ACCOUNTS.find(({ plates }) => plates.includes(plate));
      const owes = account ? daysAgo < account.behind : id % 4 === 1 && daysAgo < 2;
      const recorded_at = at(daysAgo, time);
      log.push({
        id,
        plate,
        service,
        vehicle_class: kind,
        amount: priceOf(byName(services, service), kind),
        attendant: name,
        attendant_id,
        recorded_by: attendant_id,
        recorded_at,
        ...(!owes && { paid_at: recorded_at, method: id % 3 ? 'mpesa' : 'cash' }),
      });
    }
  }
  Object.entries(ON_GROUND).forEach(([stage, minutes], i) => {
    const stage_at = new Date(Date.now() - minutes * 60_000).toISOString();
    if (log[i]) Object.assign(log[i], { stage, stage_at });
  });
  for (let daysAgo = 6; daysAgo > 0 && washers.length; daysAgo--) {
    const taken = inCash(paidFrom(day(daysAgo), day(daysAgo)));
    const counted = daysAgo === 2 ? taken - 200 : taken;
    count(washers[daysAgo % washers.length] as Person, counted, taken, at(daysAgo, '18:00'));
  }
  for (let daysAgo = 0; daysAgo < WEEKS * 7; daysAgo++)
    for (const { every, last, ...bought } of BOUGHT)
      if (daysAgo % every === last) expenses.push({ ...bought, date: day(daysAgo) });

  return {
    staff,
    services,
    classes,
    priceOf,
    log,
    counts,
    count,
    bookings,
    expenses,
    changes,
    note,
    washedFrom,
    paidFrom,
    unpaid: () => log.filter(({ paid_at }) => !paid_at),
    inCash,
    inDrawer,
    nextId: () => nextId(log),
  };
}
