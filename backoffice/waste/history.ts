/*
 * Fills empty books with an invented past, counted back from today, so the same rows give fresh
 * dates whenever it runs. The order of steps is fixed: zones come first because households find
 * theirs by name, and a household must be stored before it can be billed or pay. Pickups and
 * expenses follow at the end. Ids are given by position, starting at 1, so this belongs on new
 * tables and must run once.
 */
import { addDays, formatDay } from '../../src/kit/format';
import type { Method } from '../../src/verticals/waste/calls';
import { byName, day, startOf, table } from '../practice';
import { type Expense, monthOf, type Records } from './records';

/** The leader of the crew is somebody on the staff list. */
const ZONES = [
  { name: 'Kahawa West', fee_amount: 500, collection_days: 'Mon, Thu', leader: 2 },
  { name: 'Githurai 44', fee_amount: 400, collection_days: 'Tue, Fri', leader: 3 },
  { name: 'Zimmerman', fee_amount: 450, collection_days: 'Wed, Sat', leader: 4 },
  { name: 'Soko Stalls', fee_amount: 1500, collection_days: 'Sun, Wed', leader: 2 },
];

/**
 * One row of the table below. A blank optional cell falls back on the default that writeHistory
 * gives it.
 */
interface Past {
  zone: string;
  name: string;
  gate_ref?: string;
  /** Since how many months it is served, and how many of them are unpaid. */
  months: number;
  unpaid?: number;
  /** In place of the zone's. */
  fee_amount?: number;
}

/**
 * The position of a row becomes its household id, and the payments of this morning name ids 2, 6
 * and 7. Add new rows at the end, or those payments move to other households.
 */
const HOUSEHOLDS = table<Past>()(`
  zone        | name             | gate_ref           | months | unpaid | fee_amount
  Kahawa West | Mary Wanjiku     | House 4            |      8 |        |
  Kahawa West | Peter Otieno     | House 9, blue gate |      5 |      1 |
  Kahawa West | Mary Wanjiku     | Plot 31            |      3 |      2 |
  Kahawa West | Joseph Kariuki   | House 12           |     11 |        |   800
  Kahawa West | Kahawa Heights   | 24 flats           |      7 |        |  9600
  Githurai 44 | Samuel Kimani    | Block C, 18 flats  |      6 |      1 |  7200
  Githurai 44 | Lucy Chebet      | Plot 8             |      4 |      1 |
  Githurai 44 | Mary Wanjiku     | Plot 22            |      7 |        |
  Githurai 44 | David Mwangi     |                    |      9 |      3 |
  Zimmerman   | Zimmerman Court  | 30 flats           |     12 |        | 12000
  Zimmerman   | John Kiptoo      | House 3            |      5 |        |
  Zimmerman   | Ruth Nyambura    | Green gate         |      0 |        |
  Zimmerman   | Hassan Omar      | House 15           |      8 |      1 |
  Soko Stalls | Baraka Academy   | School gate        |     10 |        | 16500
  Soko Stalls | Mama Njeri Hotel | Stall 3            |      6 |      1 |
`);

/**
 * Here ago counts days before today; writeHistory turns it into the date of the expense.
 */
const EXPENSES = table<Omit<Expense, 'date'> & { ago: number }>()(`
  ago | category    | amount | note
   26 | fuel        |   2400 | KCB 214X
   22 | disposal    |   1200 | Dandora dump site
   19 | other       |    850 | Gloves and sacks
   15 | disposal    |   1200 | Dandora dump site
   12 | fuel        | 2250.5 | KCB 214X
    8 | maintenance |   3200 | Two tyres, used
    5 | disposal    |   1200 | Dandora dump site
    3 | fuel        |   2400 | KCB 214X
    1 | disposal    |   1200 | Dandora dump site
    0 | fuel        |   1500 | KCB 214X
`);

/** What the books begin with. */
export function writeHistory(records: Records) {
  const { zones, households, expenses, householdOf, feeOf, collect } = records;
  // The leader's number is swapped for a name, as the zone row keeps text. An id that is not on
  // the staff list becomes "Former staff".
  ZONES.forEach(({ leader, ...zone }, i) => {
    zones.push({ id: i + 1, ...zone, crew_leader: records.nameOf(leader) });
  });

  // Pays exactly one month's fee. The date says when the money came, while month says which bill
  // it is meant for.
  const pay = (id: number, date: string, month: string, method: Method, reference = '') => {
    const [amount, period_covered] = [feeOf(householdOf(id)), monthOf(month)];
    records.pay({ household_id: id, date, amount, method, reference, period_covered });
  };
  HOUSEHOLDS.forEach(({ zone, name, gate_ref = '', months, unpaid = -1, fee_amount = 0 }, i) => {
    const [id, zone_id, joined] = [i + 1, byName(zones, zone).id, startOf('month', -months)];
    // Every fifth household has no phone, so the screens also meet that case. The others get
    // distinct numbers: i = 1 gives 0713355779.
    const phone = i % 5 === 4 ? '' : `07${String(12_345_678 + i * 1_010_101).padStart(8, '0')}`;
    // Stored before the loop, because both billing and paying look the household up by id.
    households.push({ id, zone_id, name, gate_ref, phone, fee_amount, joined });
    // Who joined this month has no bill yet.
    for (let ago = months; months && ago >= 0; ago--) {
      // The loop runs from the oldest month to this one, so bills are stored in date order; code
      // that takes the last bill relies on that.
      const month = startOf('month', -ago);
      records.bill(householdOf(id), month);
      // Spreads the payments over the month: household 3 gives 2 + 15 = 17 days after the first,
      // the 18th.
      const date = addDays(month, 2 + ((id * 5) % 20));
      // A payment that would fall today or later has not happened yet. With unpaid 1 the bills of
      // last month and this month stay open; the default of -1 holds back none.
      if (date >= day() || ago <= unpaid) continue;
      if (id % 3) pay(id, date, month, 'mpesa', `TL${id}K${month.slice(5, 7)}QX7P`);
      else pay(id, date, month, 'cash');
    }
  });
  // This morning.
  pay(2, day(), startOf('month', -1), 'mpesa', 'UA12RX9KD');
  // These three households have unpaid 1, so last month's bill was still open. One fee each leaves
  // them owing this month's.
  pay(6, day(), startOf('month', -1), 'bank');
  pay(7, day(), startOf('month', -1), 'cash');

  for (let ago = 30; ago >= 0; ago--)
    zones.forEach(({ id, collection_days }, i) => {
      if (!collection_days?.includes(formatDay(day(ago), { weekday: 'short' }))) return;
      // Nobody is collected from before the day they joined.
      const served = households.filter(one => one.zone_id === id && one.joined <= day(ago));
      // Today's truck is halfway.
      for (const one of ago ? served : served.slice(0, 2))
        collect(one.id, ZONES[i]?.leader ?? 1, day(ago));
    });

  for (const { ago, ...expense } of EXPENSES) expenses.push({ date: day(ago), ...expense });
}
