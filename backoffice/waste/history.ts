import { addDays } from '../../src/kit/format';
import type { Method } from '../../src/verticals/waste/calls';
import { byName, day, startOf, table } from '../practice';
import { monthOf, type Records } from './records';

/** The leader of the crew is somebody on the staff list. */
const ZONES = [
  { name: 'Kahawa West', fee_amount: 500, collection_days: 'Mon, Thu', leader: 2 },
  { name: 'Githurai 44', fee_amount: 400, collection_days: 'Tue, Fri', leader: 3 },
  { name: 'Zimmerman', fee_amount: 450, collection_days: 'Wed, Sat', leader: 4 },
  { name: 'Soko Stalls', fee_amount: 1500, collection_days: 'Sun, Wed', leader: 2 },
];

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

/** Households that the truck left out on the last run of their zone. */
const LEFT_OUT = [3, 9];

const EXPENSES = table<Omit<Records['expenses'][number], 'id' | 'date'> & { ago: number }>()(`
  ago | category    | amount | note
    0 | fuel        |   1500 | KCB 214X
    3 | fuel        |   2400 | KCB 214X
    8 | maintenance |   3200 | Two tyres, used
   12 | fuel        | 2250.5 | KCB 214X
   19 | other       |    850 | Gloves and sacks
   26 | fuel        |   2400 | KCB 214X
`);

/** What the books begin with. */
export function writeHistory(records: Records) {
  const { zones, households, expenses, trips, householdOf, feeOf, isRun, collect } = records;
  ZONES.forEach(({ leader, ...zone }, i) => {
    zones.push({ id: i + 1, ...zone, crew_leader: records.nameOf(leader) });
  });

  const pay = (id: number, date: string, month: string, method: Method, reference = '') => {
    const [amount, period_covered] = [feeOf(householdOf(id)), monthOf(month)];
    records.pay({ household_id: id, date, amount, method, reference, period_covered });
  };
  HOUSEHOLDS.forEach(({ zone, name, gate_ref = '', months, unpaid = -1, fee_amount = 0 }, i) => {
    const [id, zone_id, joined] = [i + 1, byName(zones, zone).id, startOf('month', -months)];
    const phone = i % 5 === 4 ? '' : `07${String(12_345_678 + i * 1_010_101).padStart(8, '0')}`;
    households.push({ id, zone_id, name, gate_ref, phone, fee_amount, joined });
    // Who joined this month has no bill yet.
    for (let ago = months; months && ago >= 0; ago--) {
      const month = startOf('month', -ago);
      records.bill(householdOf(id), month, month);
      const date = addDays(month, 2 + ((id * 5) % 20));
      if (date >= day() || ago <= unpaid) continue;
      if (id % 3) pay(id, date, month, 'mpesa', `TL${id}K${month.slice(5, 7)}QX7P`);
      else pay(id, date, month, 'cash');
    }
  });
  // This morning.
  pay(2, day(), startOf('month', -1), 'mpesa', 'UA12RX9KD');
  pay(6, day(), startOf('month', -1), 'bank');
  pay(7, day(), startOf('month', -1), 'cash');

  zones.forEach((zone, i) => {
    const by = ZONES[i]?.leader ?? 1;
    const runs = [...Array(30).keys()].map(ago => day(30 - ago)).filter(date => isRun(zone, date));
    const served = households.filter(one => one.zone_id === zone.id);
    for (const date of runs)
      for (const { id, joined } of served)
        if (joined <= date && !(date === runs.at(-1) && LEFT_OUT.includes(id)))
          collect(id, by, date);
    // Today's truck is halfway.
    if (isRun(zone, day())) for (const { id } of served.slice(0, 2)) collect(id, by, day());
  });

  EXPENSES.forEach(({ ago, ...expense }, i) => {
    expenses.push({ id: i + 1, date: day(ago), ...expense });
  });
  [1, 5, 8, 12, 15, 19, 22, 26].forEach((ago, i) => {
    trips.push({ id: i + 1, date: day(ago), site: 'Dandora dump site', fee: 1200 });
  });
}
