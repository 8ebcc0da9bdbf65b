import { addDays } from '../../src/kit/format';
import type { Method } from '../../src/verticals/equipment/hire/calls';
import { day } from '../practice';
import type { Records } from './records';

/** Name, phone and where they want it. */
const CUSTOMERS = [
  ['Grace Njeri', '0700 200 301', 'Ruiru Sports Club'],
  ['Neema Church', '0700 200 302', 'Kasarani, by the chief’s camp'],
  ['Joseph Kiprop', '0700 200 303', 'Juja, Gate 4'],
  ['Fatuma Ali', '0700 200 304', 'Eastleigh, Second Avenue'],
  ['Uzuri Events', '0700 200 305', 'Thika Road, Garden Estate'],
  ['Peter Ochieng', '0700 200 306', 'Kahawa West'],
  ['Baraka Gardens', '0700 200 307', 'Kiambu Road'],
  ['Lucy Nekesa', '', 'Githurai 44'],
] as const;

/** Pays by the month. */
const CORPORATE = 4;

interface Outcome {
  late?: number;
  short?: number;
  notes?: string;
  charge?: number;
  cleaning?: boolean;
}

/** Customer, item, units, how many days ago it went out (ahead when below 0), for how many days. */
type Row = [who: number, item: number, units: number, ago: number, days: number, how?: Outcome];

const SETTLED: Row[] = [
  [0, 1, 200, 33, 1],
  [0, 2, 2, 33, 1],
  [1, 4, 1, 31, 2],
  [2, 3, 20, 28, 1],
  [2, 1, 160, 28, 1, { short: 3, notes: 'Two broken, one lost', charge: 2700 }],
  [3, 7, 150, 26, 1],
  [4, 2, 3, 24, 2],
  [4, 1, 250, 24, 2],
  [5, 5, 2, 21, 1, { late: 1 }],
  [5, 4, 1, 21, 1],
  [6, 6, 1, 19, 3],
  [1, 1, 120, 17, 1],
  [7, 2, 1, 14, 1, { cleaning: true }],
  [7, 3, 12, 14, 1],
  [3, 1, 300, 12, 2],
  [2, 7, 200, 10, 1, { short: 8, charge: 2000 }],
  [0, 6, 1, 8, 2],
  [4, 5, 1, 7, 1],
];
const BACK: Row[] = [
  [3, 1, 150, 5, 2, { notes: 'Four chairs cracked' }],
  [5, 2, 1, 4, 2, { cleaning: true }],
  [2, 7, 100, 3, 1, { short: 6 }],
];
const OUT: Row[] = [
  [6, 1, 120, 4, 2],
  [4, 2, 2, 1, 1],
  [4, 1, 80, 1, 1],
  [7, 6, 1, 2, 5],
  [1, 4, 1, 0, 2],
];
const READY: Row[] = [
  [0, 1, 60, 0, 1],
  [5, 3, 10, -1, 1],
  [0, 2, 1, -2, 1],
];
const BOOKED: Row[] = [
  [1, 1, 100, -3, 1],
  [3, 2, 2, -5, 2],
  [6, 5, 1, -6, 1],
];

const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'bank'];

/** Five weeks of hires, from the settled ones to those that are only booked. */
export function writeHistory(records: Records) {
  const { staff, hires, holds, assignments, book, pay, takeBack, settle } = records;

  const enter = ([who, item_id, quantity, ago, days]: Row) => {
    const [customer_name = '', customer_phone, notes] = CUSTOMERS[who] ?? [];
    return book({
      customer_name,
      customer_phone,
      notes,
      item_id,
      quantity,
      out_date: day(ago),
      return_date: day(ago - days),
    });
  };
  const deposit = (row: Row) => {
    const hire = enter(row);
    const method = METHODS[hire.id % 4];
    const reference = method === 'mpesa' ? `TAM${4100 + hire.id}KX` : '';
    const date = day(Math.max(0, row[3] + 3));
    pay(hire, hire.deposit, { isDeposit: true, method, reference, date });
    return { hire, method, reference };
  };
  const send = (row: Row) => {
    const { hire, method, reference } = deposit(row);
    const [who, , , ago] = row;
    hire.dispatched = hire.out_date;
    const part = hire.id % 6 === 0 ? 0.5 : 1;
    if (who !== CORPORATE || ago > 20)
      pay(hire, hire.price * part, { method, reference, date: hire.out_date });
    return hire;
  };
  const fetch = (row: Row) => {
    const hire = send(row);
    const { late = 0, short = 0, notes, cleaning } = row[5] ?? {};
    const date = addDays(hire.return_date, late);
    takeBack(hire, { count: hire.quantity - short, notes, cleaning, date });
    return hire;
  };

  for (const row of SETTLED) {
    const hire = fetch(row);
    hire.damage_charge = row[5]?.charge ?? 0;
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
