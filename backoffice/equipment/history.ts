import { addDays } from '../../src/kit/format';
import type { Method } from '../../src/verticals/equipment/hire/calls';
import { day, table } from '../practice';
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
  /** How far it has come: booked, its deposit taken, out, back, its deposit settled. */
  now: 'booked' | 'ready' | 'out' | 'back' | 'settled';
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
  cleaning?: 'yes';
}

const HIRES = table<Row>()(`
  now     | who    | item      | units | ago | days | late | short | charge | cleaning | notes
  settled | grace  | chair     | 200   | 33  | 1    |      |       |        |          |
  settled | grace  | tent      | 2     | 33  | 1    |      |       |        |          |
  settled | neema  | sound     | 1     | 31  | 2    |      |       |        |          |
  settled | joseph | table     | 20    | 28  | 1    |      |       |        |          |
  settled | joseph | chair     | 160   | 28  | 1    |      | 3     | 2700   |          | Two broken, one lost
  settled | fatuma | crockery  | 150   | 26  | 1    |      |       |        |          |
  settled | uzuri  | tent      | 3     | 24  | 2    |      |       |        |          |
  settled | uzuri  | chair     | 250   | 24  | 2    |      |       |        |          |
  settled | peter  | lighting  | 2     | 21  | 1    | 1    |       |        |          |
  settled | peter  | sound     | 1     | 21  | 1    |      |       |        |          |
  settled | baraka | generator | 1     | 19  | 3    |      |       |        |          |
  settled | neema  | chair     | 120   | 17  | 1    |      |       |        |          |
  settled | lucy   | tent      | 1     | 14  | 1    |      |       |        | yes      |
  settled | lucy   | table     | 12    | 14  | 1    |      |       |        |          |
  settled | fatuma | chair     | 300   | 12  | 2    |      |       |        |          |
  settled | joseph | crockery  | 200   | 10  | 1    |      | 8     | 2000   |          |
  settled | grace  | generator | 1     | 8   | 2    |      |       |        |          |
  settled | uzuri  | lighting  | 1     | 7   | 1    |      |       |        |          |
  back    | fatuma | chair     | 150   | 5   | 2    |      |       |        |          | Four chairs cracked
  back    | peter  | tent      | 1     | 4   | 2    |      |       |        | yes      |
  back    | joseph | crockery  | 100   | 3   | 1    |      | 6     |        |          |
  out     | baraka | chair     | 120   | 4   | 2    |      |       |        |          |
  out     | uzuri  | tent      | 2     | 1   | 1    |      |       |        |          |
  out     | uzuri  | chair     | 80    | 1   | 1    |      |       |        |          |
  out     | lucy   | generator | 1     | 2   | 5    |      |       |        |          |
  out     | neema  | sound     | 1     | 0   | 2    |      |       |        |          |
  ready   | grace  | chair     | 60    | 0   | 1    |      |       |        |          |
  ready   | peter  | table     | 10    | -1  | 1    |      |       |        |          |
  ready   | grace  | tent      | 1     | -2  | 1    |      |       |        |          |
  booked  | neema  | chair     | 100   | -3  | 1    |      |       |        |          |
  booked  | fatuma | tent      | 2     | -5  | 2    |      |       |        |          |
  booked  | baraka | lighting  | 1     | -6  | 1    |      |       |        |          |
`);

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
    const { late = 0, short = 0, notes } = row;
    const date = addDays(hire.return_date, late);
    const cleaning = row.cleaning === 'yes';
    takeBack(hire, { count: hire.quantity - short, notes, cleaning, date });
    return hire;
  };

  const close = (row: Row) => {
    const hire = fetch(row);
    hire.damage_charge = row.charge ?? 0;
    settle(hire, METHODS[hire.id % 4], addDays(hire.returned ?? '', 1));
  };
  const bring = { booked: enter, ready: deposit, out: send, back: fetch, settled: close };
  for (const row of HIRES) bring[row.now](row);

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
