/*
 * Fills new records with sample hires, so that each stage of the work has something to show. A
 * text table gives the rows, with dates told as days before today, so the history moves along with
 * the calendar. Each row is booked and then taken through payment, return and settlement as far as
 * its stage says, using the records' own functions. A hold and the crew's assignments are added at
 * the end.
 */
import { addDays } from '../../src/kit/format';
import type { Method } from '../../src/verticals/equipment/hire/calls';
import { day, table } from '../practice';
import { ITEMS, type Records } from './records';

/**
 * The keys are what the who column of the table uses, so renaming one means changing its rows as
 * well. The place ends up in the notes of the hire.
 */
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

/**
 * One line of the table below. The optional fields are for hires that came back with something to
 * tell; left blank, they count as nothing late, short or charged.
 */
interface Row {
  /** How far it has come: booked, its deposit taken, out, back, its deposit settled. */
  now: 'booked' | 'ready' | 'out' | 'back' | 'settled';
  who: keyof typeof CUSTOMERS;
  /** By its category. */
  item: string;
  units: number;
  /** How many days ago it went out; below 0, it is still to go. */
  ago: number;
  /**
   * The return date is this many days after the out date: out 33 days ago for 1 day is due back 32
   * days ago.
   */
  days: number;
  /** How it came back. */
  late?: number;
  short?: number;
  notes?: string;
  charge?: number;
  cleaning?: 'yes';
}

/**
 * The order of the rows matters. The id of each hire picks its payment method, its part payment
 * and its crew, so a row put in the middle can change those for the rows after it.
 */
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

/**
 * The order is the rule: a row's place here says how many steps to play. 'out' is 2, so it passes
 * the tests for above 0 and above 1 but not the one for the return.
 */
const STEPS = ['booked', 'ready', 'out', 'back', 'settled'];
const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'bank'];

/** Five weeks of hires, from the settled ones to those that are only booked. */
export function writeHistory(records: Records) {
  const { staff, hires, holds, assignments, book, earn, takeBack, settle } = records;
  // late and short become 0 when blank, because both go into sums below. Notes, charge and
  // cleaning stay together in row.
  for (const { now, who, item, units, ago, days, late = 0, short = 0, ...row } of HIRES) {
    const { name, phone, place } = CUSTOMERS[who];
    const step = STEPS.indexOf(now);
    // The item is found by category, so the first match wins; with no match the id is 0. The
    // deposit counts as taken from 'ready' on.
    const hire = book({
      customer_name: name,
      customer_phone: phone,
      notes: place,
      item_id: ITEMS.find(one => one.category === item)?.id ?? 0,
      quantity: units,
      out_date: day(ago),
      return_date: day(ago - days),
      deposit: step > 0,
    });
    if (step > 1) {
      hire.dispatched = hire.out_date;
      // The id chooses the method by its remainder: hire 5 gives 1, cash; hire 4 gives 0, mpesa,
      // with the reference TAM4104KX. Only mpesa payments get a reference.
      const method = METHODS[hire.id % 4];
      const reference = method === 'mpesa' ? `TAM${4100 + hire.id}KX` : '';
      // Hires 6, 12, 18 and so on pay half, which leaves the rest of their price owing.
      const part = hire.id % 6 === 0 ? 0.5 : 1;
      // The company pays by the month.
      if (who !== 'uzuri' || ago > 20)
        earn(hire, hire.price * part, { method, reference, date: hire.out_date });
    }
    // The real day of return. The lighting that went out 21 days ago for 1 day was due 20 days
    // ago; 1 day late makes it 19, and it is settled a day later, 18 days ago.
    const date = addDays(hire.return_date, late);
    // The count is what came back: 160 chairs with 3 short are taken back as 157.
    if (step > 2)
      takeBack(hire, { count: units - short, notes: row.notes, cleaning: !!row.cleaning, date });
    if (step > 3) {
      // Set before settle, which is handed only the hire and a date and so has to find the charge
      // on the hire.
      hire.damage_charge = row.charge ?? 0;
      settle(hire, addDays(date, 1));
    }
  }

  // A hold for a single day, three days ahead. It was placed 20 hours ago, an hour being 3,600,000
  // milliseconds.
  holds.push({
    customer_name: 'Grace Njeri',
    item_id: 1,
    quantity: 150,
    start_date: day(-3),
    end_date: day(-3),
    placed_at: Date.now() - 20 * 3_600_000,
  });

  const crew = staff.filter(person => !person.owner);
  // A hire of more than 100 units gets the whole crew, any other just one person by the remainder
  // of its id: with a crew of 2, hire 5 goes to the second. With no crew the inner loop does not
  // run, so nothing is divided by 0.
  for (const hire of hires)
    for (const [i, { id }] of crew.entries())
      if (hire.id % crew.length === i || hire.quantity > 100)
        assignments.push({ id: assignments.length + 1, hire_id: hire.id, staff_id: id });
}
