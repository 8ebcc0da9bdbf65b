/*
 * Fills the car wash books with nine weeks of trade. The washes are written first, because the
 * evening counts take their expected cash from the payments on them; bookings and expenses follow.
 * Washes go in from today backwards, so the log has the newest first and the first entries can be
 * put on the ground. Services and classes are looked up by name, so the names in the lists here
 * must match those in the records.
 */
import type { Person } from '../../src/core/staff';
import type { Booking, Stage } from '../../src/verticals/carwash/standalone/calls';
import { at, byName, day, nextId, table, totalOf } from '../practice';
import { ACCOUNTS, type Records } from './records';

const WEEKS = 9;
const TODAY = ['09:50', '09:15', '08:40', '08:05', '07:30'];
/**
 * Latest first, like today's times, since washes are pushed from new to old.
 */
const EARLIER = ['16:20', '14:45', '11:10', '09:30', '09:05'];

/** Some came only between two days, which are counted back from today. */
const CARS: { plate: string; kind: string; first?: number; last?: number }[] = [
  { plate: 'KDG 412B', kind: 'Saloon' },
  { plate: 'KCA 123A', kind: 'Saloon' },
  { plate: 'KDA 558T', kind: 'Hatchback' },
  { plate: 'KBZ 907C', kind: 'Pickup' },
  { plate: 'KMFB 221K', kind: 'Motorbike' },
  { plate: 'KCY 640D', kind: 'Saloon' },
  { plate: 'KDK 318Q', kind: 'SUV / 4×4' },
  { plate: 'KCG 155N', kind: 'Lorry' },
  { plate: 'KDH 702M', kind: 'Saloon' },
  { plate: 'KDJ 118P', kind: 'Saloon' },
  { plate: 'KCT 094P', kind: 'SUV / 4×4' },
  { plate: 'KDB 633E', kind: 'Hatchback' },
  { plate: 'KDM 271J', kind: 'SUV / 4×4', first: 4 },
  { plate: 'KCX 486H', kind: 'Saloon', first: 9 },
  { plate: 'KBN 350V', kind: 'Saloon', first: 99, last: 38 },
  { plate: 'KCE 871R', kind: 'SUV / 4×4', first: 99, last: 45 },
];

/**
 * The plate is only used to find the kind of car, which gives the class of the booking.
 */
const BOOKED = table<Omit<Booking, 'id'> & { ago: number; plate: string; service: string }>()(`
  ago | time_slot | plate    | service             | customer_name      | customer_phone | arrival_status
    0 | 8:00am    | KDH 702M | Full wash           | Peter Njoroge      | 0722 410 118   | arrived
    0 | 10:00am   | KCT 094P | Engine and interior | Faith Akinyi       | 0711 305 264   | booked
    0 | 11:30am   | KDK 318Q | Full wash           | Savannah Logistics | 0733 900 451   | booked
    0 | 2:00pm    | KDB 633E | Exterior            | Samuel Kiptoo      |                | booked
    1 | 9:00am    | KCX 486H | Full wash           | Grace Wambui       | 0720 118 937   | no_show
    2 | 3:00pm    | KCA 123A | Engine and interior | John Mwangi        | 0745 662 010   | arrived
`);

/** What is bought every so many days, and how many days ago it was last. */
const BOUGHT = [
  { every: 5, last: 0, category: 'Water', amount: 600, note: 'Bowser' },
  { every: 7, last: 3, category: 'Soap & chemicals', amount: 1800, note: '20 litres of shampoo' },
  { every: 21, last: 9, category: 'Cloths & sponges', amount: 650, note: '' },
  { every: 30, last: 12, category: 'Power', amount: 2400, note: 'Tokens' },
  { every: 31, last: 20, category: 'Other', amount: 8000, note: 'Rent' },
];

/** What is washed, in turn. */
const WASHED = ['Exterior', 'Full wash', 'Exterior', 'Full wash', 'Engine and interior'];

/** The newest cars are still on the ground, at their stage for so many minutes. */
const ON_GROUND: Record<Stage, number> = { waiting: 6, in_progress: 18, ready: 12 };

const washerOf = (staff: Person[], turn: number) => {
  // Turns wrap around the attendants. Without any the result is undefined, and callers have to
  // handle that.
  const washers = staff.filter(person => person.role === 'attendant');
  return washers[turn % washers.length];
};

/** Some weeks of washes, and what is booked, bought and counted with them. */
export function writeHistory(records: Records) {
  const { staff, services, classes, counts, bookings, expenses } = records;
  writeWashes(records);
  // The last six evenings, oldest first; today has no count yet.
  for (let daysAgo = 6; daysAgo > 0; daysAgo--) {
    const washer = washerOf(staff, daysAgo);
    if (!washer) continue;
    const expected = totalOf(records.inCash(records.paidFrom(day(daysAgo), day(daysAgo))));
    // Two days ago the count was 200 short, but never below zero: 900 gives 700, and 100 gives 0.
    const counted = daysAgo === 2 ? Math.max(0, expected - 200) : expected;
    const { id: by, name } = washer;
    counts.push({ by, name, at: at(daysAgo, '18:00'), expected, counted });
  }
  for (const { ago, service, customer_phone = '', ...booked } of BOOKED) {
    // A plate that is not in the list gives an empty kind, for which no class is named here.
    const { kind = '' } = CARS.find(({ plate }) => plate === booked.plate) ?? {};
    bookings.push({
      ...booked,
      customer_phone,
      id: nextId(bookings),
      date: day(ago),
      service_id: byName(services, service).id,
      class_id: byName(classes, kind).id,
    });
  }
  // Goes from old to new and puts each in front, so ids rise with the date and the newest comes
  // first. The remainder finds the days: every 31 with last 20 falls 51 and 20 days ago. A last
  // that is not below every would never match.
  for (let daysAgo = WEEKS * 7 - 1; daysAgo >= 0; daysAgo--)
    for (const { every, last, ...bought } of BOUGHT)
      if (daysAgo % every === last)
        expenses.unshift({ ...bought, id: nextId(expenses), date: day(daysAgo) });
}

/** The newest first. */
function writeWashes({ staff, services, classes, price, log }: Records) {
  for (let daysAgo = 0; daysAgo < WEEKS * 7; daysAgo++) {
    // Without limits a car comes throughout, as 99 lies beyond the 62 days gone back. A first of 4
    // means a new customer of the last days, a last of 38 one who has stayed away since.
    const coming = CARS.filter(({ first = 99, last = 0 }) => daysAgo <= first && daysAgo >= last);
    for (const time of (daysAgo ? EARLIER : TODAY).slice(daysAgo % 3)) {
      const id = log.length + 1;
      const washer = washerOf(staff, Math.floor(id / 3));
      const car = coming[id % coming.length];
      // Ends the whole method, so the stages at the end are not set either.
      if (!washer || !car) return;
      const { plate, kind } = car;
      // A motorbike gets the exterior wash whatever its turn.
      const service = kind === 'Motorbike' ? 'Exterior' : (WASHED[id % WASHED.length] ?? '');
      const service_id = byName(services, service).id;
      const class_id = byName(classes, kind).id;
      const account = ACCOUNTS.find(({ plates }) => plates.includes(plate));
      // An account owes for every wash of its last days: with behind at 30, those from 0 to 29
      // days ago. Of the other cars each fourth id owes, and only today and yesterday: 1, 5 and 9,
      // unless they belong to an account.
      const owes = account ? daysAgo < account.behind : id % 4 === 1 && daysAgo < 2;
      // Stored with the wash, so the entry holds the price for its service and class at this
      // moment.
      const amount = price(service_id, class_id);
      const recorded_at = at(daysAgo, time);
      const method = id % 3 ? 'mpesa' : 'cash';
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
        paid: owes ? [] : [{ amount, paid_at: recorded_at, method }],
      });
    }
  }
  // The stages are matched by position: the newest wash is waiting, the second in progress and the
  // third ready. Reordering the object would move them.
  Object.entries(ON_GROUND).forEach(([stage, minutes], i) => {
    // Minutes become milliseconds: 6 minutes are 360,000 before now.
    const stage_at = new Date(Date.now() - minutes * 60_000).toISOString();
    // With fewer than three washes the remaining stages are passed over.
    if (log[i]) Object.assign(log[i], { stage, stage_at });
  });
}
