import { addDays } from '../../src/kit/format';
import type { Method } from '../../src/verticals/equipment/hire/calls';
import { day } from '../practice';
import type { Records } from './records';

const CUSTOMERS = {
  grace: { name: 'Grace Njeri', phone: '0700 200 301', place: 'Ruiru Sports Club' },
  neema: { name: 'Neema Church', phone: '0700 200 302', place: 'Kasarani, by the chief’s camp' },
  joseph: { name: 'Joseph Kiprop', phone: '0700 200 303', place: 'Juja, Gate 4' },
  fatuma: { name: 'Fatuma Ali', phone: '0700 200 304', place: 'Eastleigh, Second Avenue' },
  uzuri: { name: 'Uzuri Events', phone: '0700 200 305', place: 'Thika Road, Garden Estate' },
  peter: { name: 'Peter Ochieng', phone: '0700 200 306', place: 'Kahawa West' },
  baraka: { name: 'Baraka Gardens', phone: '0700 200 307', place: 'Kiambu Road' },
  lucy: { name: 'Lucy Nekesa', phone: '', place: 'Githurai 44' },
};

/** What the yard hires out, by category. Rates and worth are those of one unit. */
export const ITEMS = {
  chair: { name: 'Plastic chairs', owned: 400, daily_rate: 15, deposit: 10, worth: 900 },
  tent: { name: 'Tent 10 by 20', owned: 6, daily_rate: 6000, deposit: 3000, worth: 85000 },
  table: { name: 'Round tables', owned: 40, daily_rate: 150, deposit: 100, worth: 4500 },
  sound: { name: 'Sound system', owned: 2, daily_rate: 8000, deposit: 5000, worth: 180000 },
  lighting: { name: 'Stage lights', owned: 3, daily_rate: 3500, deposit: 2000, worth: 60000 },
  generator: { name: 'Generator 10 kVA', owned: 2, daily_rate: 5000, deposit: 5000, worth: 240000 },
  crockery: { name: 'Dinner plates', owned: 600, daily_rate: 8, deposit: 5, worth: 250 },
  other: { name: 'Red carpet 20 m', owned: 1, daily_rate: 2000, deposit: 1000, worth: 18000 },
};

interface Row {
  who: keyof typeof CUSTOMERS;
  item: keyof typeof ITEMS;
  units: number;
  /** How many days ago it went out; below 0, it is still to go. */
  ago: number;
  days: number;
  /** How it came back. */
  late?: number;
  short?: number;
  notes?: string;
  charge?: number;
  cleaning?: boolean;
}

const SETTLED: Row[] = [
  { who: 'grace', item: 'chair', units: 200, ago: 33, days: 1 },
  { who: 'grace', item: 'tent', units: 2, ago: 33, days: 1 },
  { who: 'neema', item: 'sound', units: 1, ago: 31, days: 2 },
  { who: 'joseph', item: 'table', units: 20, ago: 28, days: 1 },
  {
    who: 'joseph',
    item: 'chair',
    units: 160,
    ago: 28,
    days: 1,
    short: 3,
    notes: 'Two broken, one lost',
    charge: 2700,
  },
  { who: 'fatuma', item: 'crockery', units: 150, ago: 26, days: 1 },
  { who: 'uzuri', item: 'tent', units: 3, ago: 24, days: 2 },
  { who: 'uzuri', item: 'chair', units: 250, ago: 24, days: 2 },
  { who: 'peter', item: 'lighting', units: 2, ago: 21, days: 1, late: 1 },
  { who: 'peter', item: 'sound', units: 1, ago: 21, days: 1 },
  { who: 'baraka', item: 'generator', units: 1, ago: 19, days: 3 },
  { who: 'neema', item: 'chair', units: 120, ago: 17, days: 1 },
  { who: 'lucy', item: 'tent', units: 1, ago: 14, days: 1, cleaning: true },
  { who: 'lucy', item: 'table', units: 12, ago: 14, days: 1 },
  { who: 'fatuma', item: 'chair', units: 300, ago: 12, days: 2 },
  { who: 'joseph', item: 'crockery', units: 200, ago: 10, days: 1, short: 8, charge: 2000 },
  { who: 'grace', item: 'generator', units: 1, ago: 8, days: 2 },
  { who: 'uzuri', item: 'lighting', units: 1, ago: 7, days: 1 },
];
const BACK: Row[] = [
  { who: 'fatuma', item: 'chair', units: 150, ago: 5, days: 2, notes: 'Four chairs cracked' },
  { who: 'peter', item: 'tent', units: 1, ago: 4, days: 2, cleaning: true },
  { who: 'joseph', item: 'crockery', units: 100, ago: 3, days: 1, short: 6 },
];
const OUT: Row[] = [
  { who: 'baraka', item: 'chair', units: 120, ago: 4, days: 2 },
  { who: 'uzuri', item: 'tent', units: 2, ago: 1, days: 1 },
  { who: 'uzuri', item: 'chair', units: 80, ago: 1, days: 1 },
  { who: 'lucy', item: 'generator', units: 1, ago: 2, days: 5 },
  { who: 'neema', item: 'sound', units: 1, ago: 0, days: 2 },
];
const READY: Row[] = [
  { who: 'grace', item: 'chair', units: 60, ago: 0, days: 1 },
  { who: 'peter', item: 'table', units: 10, ago: -1, days: 1 },
  { who: 'grace', item: 'tent', units: 1, ago: -2, days: 1 },
];
const BOOKED: Row[] = [
  { who: 'neema', item: 'chair', units: 100, ago: -3, days: 1 },
  { who: 'fatuma', item: 'tent', units: 2, ago: -5, days: 2 },
  { who: 'baraka', item: 'lighting', units: 1, ago: -6, days: 1 },
];

const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'bank'];

/** Five weeks of hires, from the settled ones to those that are only booked. */
export function writeHistory(records: Records) {
  const { staff, hires, holds, assignments, book, pay, takeBack, settle } = records;

  const enter = ({ who, item, units, ago, days }: Row) => {
    const { name, phone, place } = CUSTOMERS[who];
    return book({
      customer_name: name,
      customer_phone: phone,
      notes: place,
      item_id: Object.keys(ITEMS).indexOf(item) + 1,
      quantity: units,
      out_date: day(ago),
      return_date: day(ago - days),
    });
  };
  const deposit = (row: Row) => {
    const hire = enter(row);
    const method = METHODS[hire.id % 4];
    const reference = method === 'mpesa' ? `TAM${4100 + hire.id}KX` : '';
    const date = day(Math.max(0, row.ago + 3));
    pay(hire, hire.deposit, { isDeposit: true, method, reference, date });
    return { hire, method, reference };
  };
  const send = (row: Row) => {
    const { hire, method, reference } = deposit(row);
    hire.dispatched = hire.out_date;
    const part = hire.id % 6 === 0 ? 0.5 : 1;
    // The company pays by the month.
    if (row.who !== 'uzuri' || row.ago > 20)
      pay(hire, hire.price * part, { method, reference, date: hire.out_date });
    return hire;
  };
  const fetch = (row: Row) => {
    const hire = send(row);
    const { late = 0, short = 0, notes, cleaning } = row;
    const date = addDays(hire.return_date, late);
    takeBack(hire, { count: hire.quantity - short, notes, cleaning, date });
    return hire;
  };

  for (const row of SETTLED) {
    const hire = fetch(row);
    hire.damage_charge = row.charge ?? 0;
    settle(hire, METHODS[hire.id % 4], addDays(hire.returned ?? '', 1));
  }
  BACK.forEach(fetch);
  OUT.forEach(send);
  READY.forEach(deposit);
  BOOKED.forEach(enter);

  holds.push({
    customer_name: 'Grace Njeri',
    item_id: 1,
    quantity: 150,
    start_date: day(-3),
    end_date: day(-3),
    placed_at: Date.now() - 20 * 3_600_000,
  });

  const crew = staff.filter(person => !person.owner);
  for (const hire of hires)
    for (const [i, { id }] of crew.entries())
      if (hire.id % crew.length === i || hire.quantity > 100)
        assignments.push({ id: assignments.length + 1, hire_id: hire.id, staff_id: id });
}
