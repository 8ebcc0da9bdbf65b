import type { Person } from '../../src/core/staff';
import { addDays, formatDay, parseDay, spanFrom } from '../../src/kit/format';
import type { Method } from '../../src/verticals/waste/calls';
import { byId, day, nextId, startOf } from '../practice';

export const DAILY_WAGE = 900;
export const GRACE_DAYS = 10;

/** The leader of the crew is somebody on the staff list. */
const ZONES = [
  { name: 'Kahawa West', fee_amount: 500, collection_days: 'Mon, Thu', leader: 2 },
  { name: 'Githurai 44', fee_amount: 400, collection_days: 'Tue, Fri', leader: 3 },
  { name: 'Zimmerman', fee_amount: 450, collection_days: 'Wed, Sat', leader: 4 },
  { name: 'Soko Stalls', fee_amount: 1500, collection_days: 'Sun, Wed', leader: 2 },
];

interface Household {
  zone_id: number;
  name: string;
  gate_ref: string;
  /** Since how many months it is served, and how many of them are unpaid. */
  months: number;
  unpaid?: number;
  /** In place of the zone's. */
  fee_amount?: number;
}

const HOUSEHOLDS: Household[] = [
  { zone_id: 1, name: 'Mary Wanjiku', gate_ref: 'House 4', months: 8 },
  { zone_id: 1, name: 'Peter Otieno', gate_ref: 'House 9, blue gate', months: 5, unpaid: 1 },
  { zone_id: 1, name: 'Mary Wanjiku', gate_ref: 'Plot 31', months: 3, unpaid: 2 },
  { zone_id: 1, name: 'Joseph Kariuki', gate_ref: 'House 12', months: 11, fee_amount: 800 },
  { zone_id: 1, name: 'Kahawa Heights', gate_ref: '24 flats', months: 7, fee_amount: 9600 },
  {
    zone_id: 2,
    name: 'Samuel Kimani',
    gate_ref: 'Block C, 18 flats',
    months: 6,
    unpaid: 1,
    fee_amount: 7200,
  },
  { zone_id: 2, name: 'Lucy Chebet', gate_ref: 'Plot 8', months: 4, unpaid: 1 },
  { zone_id: 2, name: 'Mary Wanjiku', gate_ref: 'Plot 22', months: 7 },
  { zone_id: 2, name: 'David Mwangi', gate_ref: '', months: 9, unpaid: 3 },
  { zone_id: 3, name: 'Zimmerman Court', gate_ref: '30 flats', months: 12, fee_amount: 12000 },
  { zone_id: 3, name: 'John Kiptoo', gate_ref: 'House 3', months: 5 },
  { zone_id: 3, name: 'Ruth Nyambura', gate_ref: 'Green gate', months: 0 },
  { zone_id: 3, name: 'Hassan Omar', gate_ref: 'House 15', months: 8, unpaid: 1 },
  { zone_id: 4, name: 'Baraka Academy', gate_ref: 'School gate', months: 10, fee_amount: 16500 },
  { zone_id: 4, name: 'Mama Njeri Hotel', gate_ref: 'Stall 3', months: 6, unpaid: 1 },
];

/** Households that the truck left out on the last run of their zone. */
const LEFT_OUT = [3, 9];

/** Who paid this morning. */
const PAID_TODAY: { household_id: number; method: Method }[] = [
  { household_id: 2, method: 'mpesa' },
  { household_id: 6, method: 'bank' },
  { household_id: 7, method: 'cash' },
];

const EXPENSES: {
  ago: number;
  category: 'fuel' | 'maintenance' | 'other';
  amount: number;
  note: string;
}[] = [
  { ago: 0, category: 'fuel', amount: 1500, note: 'KCB 214X' },
  { ago: 3, category: 'fuel', amount: 2400, note: 'KCB 214X' },
  { ago: 8, category: 'maintenance', amount: 3200, note: 'Two tyres, used' },
  { ago: 12, category: 'fuel', amount: 2250.5, note: 'KCB 214X' },
  { ago: 19, category: 'other', amount: 850, note: 'Gloves and sacks' },
  { ago: 26, category: 'fuel', amount: 2400, note: 'KCB 214X' },
];

export const monthOf = (date: string) => formatDay(date, { month: 'long', year: 'numeric' });

export const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];

/** The books of the practice waste collector. Every figure is worked out from these tables. */
export function openRecords(staff: Person[]) {
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Former staff';
  const zones = ZONES.map(({ leader, ...zone }, i) => ({
    id: i + 1,
    ...zone,
    crew_leader: nameOf(leader),
  }));
  type Zone = (typeof zones)[number];
  const isRun = (zone: Zone, date: string) =>
    zone.collection_days.toLowerCase().includes(WEEKDAYS[parseDay(date).getDay()] ?? '-');

  const households = HOUSEHOLDS.map(({ months, unpaid: _, fee_amount = 0, ...one }, i) => ({
    id: i + 1,
    ...one,
    phone: i % 5 === 4 ? '' : `07${String(12_345_678 + i * 1_010_101).padStart(8, '0')}`,
    fee_amount,
    joined: startOf('month', -months),
  }));
  const feeOf = ({ fee_amount, zone_id }: { fee_amount: number; zone_id: number }) =>
    fee_amount || byId(zones, zone_id, 'zone').fee_amount;

  /** Who joined this month has no bill yet. */
  const invoices = households.flatMap(one => {
    const months = HOUSEHOLDS[one.id - 1]?.months;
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
    const unpaid = HOUSEHOLDS[household_id - 1]?.unpaid;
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
  for (const { household_id, method } of PAID_TODAY)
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
          collect(id, ZONES[zone.id - 1]?.leader ?? 1, date);
    // Today's truck is halfway.
    if (isRun(zone, day()))
      for (const { id } of served.slice(0, 2)) collect(id, ZONES[zone.id - 1]?.leader ?? 1, day());
  }

  const expenses = EXPENSES.map(({ ago, ...expense }, i) => ({
    id: i + 1,
    date: day(ago),
    ...expense,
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
