import type { Person } from '../../src/core/staff';
import { addDays, formatDay, parseDay, spanFrom } from '../../src/kit/format';
import type { Method } from '../../src/verticals/waste/calls';
import { byId, day, nextId, startOf } from '../practice';

export const DAILY_WAGE = 900;
export const GRACE_DAYS = 10;

/** Name, fee, collection days, and who on the staff list leads the crew. */
const ZONES: [string, number, string, number][] = [
  ['Kahawa West', 500, 'Mon, Thu', 2],
  ['Githurai 44', 400, 'Tue, Fri', 3],
  ['Zimmerman', 450, 'Wed, Sat', 4],
  ['Soko Stalls', 1500, 'Sun, Wed', 2],
];

/** Zone, name, gate, since how many months, how many of them are unpaid, and a fee of its own. */
const HOUSEHOLDS: [number, string, string, number, number, number?][] = [
  [1, 'Mary Wanjiku', 'House 4', 8, 0],
  [1, 'Peter Otieno', 'House 9, blue gate', 5, 1],
  [1, 'Mary Wanjiku', 'Plot 31', 3, 2],
  [1, 'Joseph Kariuki', 'House 12', 11, 0, 800],
  [1, 'Kahawa Heights', '24 flats', 7, 0, 9600],
  [2, 'Samuel Kimani', 'Block C, 18 flats', 6, 1, 7200],
  [2, 'Lucy Chebet', 'Plot 8', 4, 1],
  [2, 'Mary Wanjiku', 'Plot 22', 7, 0],
  [2, 'David Mwangi', '', 9, 3],
  [3, 'Zimmerman Court', '30 flats', 12, 0, 12000],
  [3, 'John Kiptoo', 'House 3', 5, 0],
  [3, 'Ruth Nyambura', 'Green gate', 0, 0],
  [3, 'Hassan Omar', 'House 15', 8, 1],
  [4, 'Baraka Academy', 'School gate', 10, 0, 16500],
  [4, 'Mama Njeri Hotel', 'Stall 3', 6, 1],
];

/** Households that the truck left out on the last run of their zone. */
const LEFT_OUT = [3, 9];

/** Who paid this morning, by household. */
const PAID_TODAY: [number, Method][] = [
  [2, 'mpesa'],
  [6, 'bank'],
  [7, 'cash'],
];

/** Days ago, what for, how much, and a note. */
const EXPENSES: [number, 'fuel' | 'maintenance' | 'other', number, string][] = [
  [0, 'fuel', 1500, 'KCB 214X'],
  [3, 'fuel', 2400, 'KCB 214X'],
  [8, 'maintenance', 3200, 'Two tyres, used'],
  [12, 'fuel', 2250.5, 'KCB 214X'],
  [19, 'other', 850, 'Gloves and sacks'],
  [26, 'fuel', 2400, 'KCB 214X'],
];

export const monthOf = (date: string) => formatDay(date, { month: 'long', year: 'numeric' });

export const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];

/** The books of the practice waste collector. Every figure is worked out from these tables. */
export function openRecords(staff: Person[]) {
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Former staff';
  const zones = ZONES.map(([name, fee_amount, collection_days, leader], i) => ({
    id: i + 1,
    name,
    fee_amount,
    collection_days,
    crew_leader: nameOf(leader),
  }));
  type Zone = (typeof zones)[number];
  const isRun = (zone: Zone, date: string) =>
    zone.collection_days.toLowerCase().includes(WEEKDAYS[parseDay(date).getDay()] ?? '-');

  const households = HOUSEHOLDS.map(([zone_id, name, gate_ref, months, , fee_amount = 0], i) => ({
    id: i + 1,
    zone_id,
    name,
    gate_ref,
    phone: i % 5 === 4 ? '' : `07${String(12_345_678 + i * 1_010_101).padStart(8, '0')}`,
    fee_amount,
    joined: startOf('month', -months),
  }));
  const feeOf = ({ fee_amount, zone_id }: { fee_amount: number; zone_id: number }) =>
    fee_amount || byId(zones, zone_id, 'zone').fee_amount;

  /** Who joined this month has no bill yet. */
  const invoices = households.flatMap(one => {
    const months = HOUSEHOLDS[one.id - 1]?.[3];
    return [...Array(months ? months + 1 : 0).keys()].map(i => ({
      household_id: one.id,
      date: spanFrom(one.joined, 'month', i),
      amount: feeOf(one),
      made: spanFrom(one.joined, 'month', i),
    }));
  });

  interface Payment {
    id: number;
    household_id: number;
    date: string;
    amount: number;
    method: Method;
    reference: string;
    period_covered: string;
    taken_back?: boolean;
  }
  const payments: Payment[] = [];
  const pay = (entry: Omit<Payment, 'id'>) => payments.push({ id: nextId(payments), ...entry });
  for (const { household_id, date, amount } of invoices) {
    const unpaid = HOUSEHOLDS[household_id - 1]?.[4];
    const paid = addDays(date, 2 + ((household_id * 5) % 20));
    if (paid >= day() || (unpaid && date >= startOf('month', -unpaid))) continue;
    pay({
      household_id,
      date: paid,
      amount,
      method: household_id % 3 ? 'mpesa' : 'cash',
      reference: household_id % 3 ? `TL${household_id}K${date.slice(5, 7)}QX7P` : '',
      period_covered: monthOf(date),
    });
  }
  for (const [household_id, method] of PAID_TODAY)
    pay({
      household_id,
      date: day(),
      amount: feeOf(byId(households, household_id)),
      method,
      reference: method === 'mpesa' ? `UA1${household_id}RX9KD` : '',
      period_covered: monthOf(startOf('month', -1)),
    });

  const collections: { id: number; household_id: number; by: number; date: string }[] = [];
  const collect = (household_id: number, by: number, date: string) =>
    collections.push({ id: nextId(collections), household_id, by, date });
  for (const zone of zones) {
    const runs = [...Array(30).keys()].map(i => day(30 - i)).filter(date => isRun(zone, date));
    const served = households.filter(one => one.zone_id === zone.id);
    for (const date of runs)
      for (const { id, joined } of served)
        if (joined <= date && !(date === runs.at(-1) && LEFT_OUT.includes(id)))
          collect(id, ZONES[zone.id - 1]?.[3] ?? 1, date);
    // Today's truck is halfway.
    if (isRun(zone, day()))
      for (const { id } of served.slice(0, 2)) collect(id, ZONES[zone.id - 1]?.[3] ?? 1, day());
  }

  const expenses = EXPENSES.map(([ago, category, amount, note], i) => ({
    id: i + 1,
    date: day(ago),
    category,
    amount,
    note,
  }));
  const trips = [1, 5, 8, 12, 15, 19, 22, 26].map((ago, i) => ({
    id: i + 1,
    date: day(ago),
    site: 'Dandora dump site',
    fee: 1200,
  }));

  return {
    nameOf,
    isRun,
    feeOf,
    pay,
    collect,
    zones,
    households,
    invoices,
    payments,
    collections,
    expenses,
    trips,
  };
}
