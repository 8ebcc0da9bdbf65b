/*
 * Fills the records with a dairy's past, from the first of last month to today, out of fixed
 * tables and remainders of day counts, with no chance involved. The steps of a day all write into
 * the same records and build on each other: milk must be in before it can be sold, and deliveries
 * must stand before a buyer settles them. Days are counted backwards as ago, so 0 is today and a
 * larger number is longer past.
 */
import { addDays, daysBetween, money, parseDay, today } from '../../src/kit/format';
import type { Band } from '../../src/verticals/dairy/milk/calls';
import { cycleOf, lastCycle, lastMonth } from '../../src/verticals/dairy/periods';
import { at, byId, cents, day, nextId, sum } from '../practice';
import { inSpan, litresOf, type QualityTest, type Records } from './records';

/** The litres of a usual morning, farmer by farmer. */
const USUAL = [18, 12.5, 0, 24, 9, 31, 14.5, 21, 7.5, 11];

/**
 * An entry is written when the loop in writeHistory reaches its ago, so one that lies before the
 * first of last month never appears. A row with instalment_amount becomes a loan with fixed
 * recovery, the others plain advances.
 */
const ADVANCES = [
  { ago: 29, farmer_id: 5, amount: 800 },
  { ago: 24, farmer_id: 4, amount: 15000, instalment_amount: 2500 },
  { ago: 9, farmer_id: 1, amount: 3000 },
  { ago: 4, farmer_id: 6, amount: 5000 },
];

const ISSUES = [
  { ago: 27, farmer_id: 1, product_id: 1, quantity: 1 },
  { ago: 22, farmer_id: 8, product_id: 1, quantity: 2 },
  { ago: 15, farmer_id: 2, product_id: 3, quantity: 1 },
  { ago: 8, farmer_id: 6, product_id: 5, quantity: 1 },
  { ago: 3, farmer_id: 10, product_id: 2, quantity: 1 },
  { ago: 1, farmer_id: 1, product_id: 3, quantity: 2 },
];

/** Each month, on a day of it. */
const EXPENSES = [
  { on: 1, category: 'rent', amount: 8000, description: 'Centre and yard', recurring: true },
  { on: 2, category: 'reagents', amount: 1250.5, description: 'Alcohol test' },
  { on: 5, category: 'kdb_levy', amount: 2400, description: '', recurring: true },
  { on: 8, category: 'electricity', amount: 5200, description: 'Tokens for the cooler' },
  { on: 14, category: 'wages', amount: 9500, description: 'Two clerks' },
  { on: 18, category: 'cooling', amount: 2800, description: 'Compressor service' },
  { on: 22, category: 'cans', amount: 3600, description: 'Two 20-litre cans' },
  { on: 28, category: 'wages', amount: 9500, description: 'Two clerks' },
];

/** From the first of last month to this morning, day by day. */
export function writeHistory(records: Records) {
  // Oldest day first, because payBills subtracts the payments made so far and payFarmers needs
  // every collection of a cycle that ended two days before.
  for (let ago = daysBetween(lastMonth().date_from, today()); ago >= 0; ago--) {
    bringMilk(records, ago);
    sellMilk(records, ago);
    payBills(records, ago);
    lend(records, ago);
    spend(records, ago);
    payFarmers(records, ago);
  }
  // Stands after the loop so that it reaches the lines of every payout made in it.
  for (const payout of records.payouts)
    for (const line of payout.lines) line.payment_status = 'confirmed';

  // The correction is only asked for: the collection keeps its litres, and the pending entry gives
  // dairyDashboard something to show the owner.
  const wrong = records.collections.findLast(({ farmer_id }) => farmer_id === 6);
  if (wrong)
    records.corrections.push({
      id: 1,
      collection_id: wrong.id,
      field_changed: 'litres',
      old_value: String(wrong.litres),
      new_value: String(wrong.litres - 3),
      reason: 'Read from the wrong can',
      requested_by: 'Kevin Mutua',
      status: 'pending',
    });
}

function bringMilk(records: Records, ago: number) {
  const { staff, farmers, tests, rejections } = records;
  const date = day(ago);
  for (const [i, { id: farmer_id, location }] of farmers.entries()) {
    const usual = USUAL[i] ?? 0;
    for (const shift of ['morning', 'evening'] as const) {
      // Farmers come four minutes apart. The minutes stay below 60 up to index 12, where 10 + 48
      // makes 58.
      const recorded_at = at(ago, `${shift === 'morning' ? '06' : '16'}:${10 + i * 4}`);
      // This evening's milk is stamped from 16:10 on, so it is left out until 17:00 and nothing
      // lies in the future.
      const isEarly = ago === 0 && shift === 'evening' && new Date().getHours() < 17;
      if (!usual || isEarly || (shift === 'evening' && i % 3 !== 0)) continue;
      const clerk = byId(staff, location === 'Gatundu' ? 3 : 4);
      // Shifts the pattern by three days per farmer, so that they don't all vary alike. The first
      // farmer 34 days ago has turn 34: 18 + 4 / 2 - 1 makes 19 litres in the morning, and as 34
      // is a multiple of 17, the band is c. Both shifts of a day share the turn, and so the band.
      const turn = ago + i * 3;
      const litres = (shift === 'morning' ? usual : usual / 2) + (turn % 5) / 2 - 1;
      const band = turn % 17 === 0 ? 'c' : (turn + i * 2) % 4 === 0 ? 'b' : 'a';
      const milk = { farmer_id, litres, shift, quality_band: band } as const;
      const { id: collection_id } = records.collect(milk, clerk, recorded_at);
      if (turn % 7 === 0 && shift === 'morning')
        tests.push({ id: nextId(tests), collection_id, farmer_id, date, ...TESTED[band], band });
      if (turn % 41 === 0) {
        const id = nextId(rejections);
        const reason = ['sour', 'watered', 'dirty_can'][rejections.length % 3] ?? 'sour';
        rejections.push({ id, farmer_id, date, shift, litres_rejected: 6.5, reason, recorded_at });
        records.log('rejection', id, '6.5L rejected', clerk.name, recorded_at);
      }
    }
  }
}

/** The bulk goes to the creamery; a cooler that stood still for a night costs more than the rest. */
function sellMilk(records: Records, ago: number) {
  const date = day(ago);
  const weekday = parseDay(date).getDay();
  const litres = litresOf(inSpan(records.collections, { date_from: date, date_to: date }));
  // Rounded down to whole litres after the loss. On a Tuesday with 150 litres, 147.75 becomes 147;
  // buyers 2 to 4 take 30, 25 and 40, which leaves 52 for buyer 1.
  const kept = Math.floor(litres * (ago % 19 === 11 ? 0.93 : 0.985));
  const others = [0, 30, weekday % 6 ? 25 : 0, weekday === 2 ? 40 : 0];
  // The first place is still 0 while the sum is taken, so only the fixed parts are subtracted. The
  // place in the list plus one is the buyer's id.
  others[0] = kept - sum(others, part => part);
  for (const [i, part] of others.entries())
    if (part > 0) records.deliver(i + 1, part, byId(records.staff, 2), at(ago, '10:30'));
}

/** The school is behind with everything, the yoghurt maker pays two weeks late. */
function payBills({ buyers, deliveries, payments, staff, log }: Records, ago: number) {
  const date = day(ago);
  for (const { buyer_id, wait, every } of [
    { buyer_id: 1, wait: 14, every: 7 },
    { buyer_id: 2, wait: 0, every: 1 },
    { buyer_id: 4, wait: 21, every: 7 },
  ]) {
    // A buyer settles all that was delivered up to wait days earlier, less all he has paid so far.
    // Buyer 4, paying 14 days ago, covers the deliveries up to 35 days ago.
    const due = inSpan(deliveries, { date_to: addDays(date, -wait) });
    const amount = cents(
      sum(due, one => (one.buyer_id === buyer_id ? one.amount : 0)) -
        sum(payments, one => (one.buyer_id === buyer_id ? one.amount : 0)),
    );
    if (amount <= 0 || ago % every) continue;
    const id = nextId(payments);
    payments.push({ id, buyer_id, date, amount });
    const detail = `${money(amount)} from ${byId(buyers, buyer_id).name}`;
    log('buyer.payment', id, detail, byId(staff, 1).name, at(ago, '12:00'));
  }
}

/** Advances, and inputs on credit. */
function lend({ staff, farmers, products, advances, issues, log }: Records, ago: number) {
  const date = day(ago);
  for (const { farmer_id, amount, instalment_amount = 0 } of ADVANCES.filter(
    one => one.ago === ago,
  )) {
    const id = nextId(advances);
    advances.push({
      id,
      farmer_id,
      type: instalment_amount ? 'loan' : 'advance',
      amount,
      recovered: 0,
      recovery_method: instalment_amount ? 'fixed' : 'per_payout',
      instalment_amount,
      deduction_cap_pct: 30,
      date,
      status: 'active',
    });
    const detail = `${money(amount)} to ${byId(farmers, farmer_id).name}`;
    log('advance', id, detail, byId(staff, 1).name, at(ago, '11:00'));
  }
  for (const { farmer_id, product_id, quantity } of ISSUES.filter(one => one.ago === ago)) {
    const id = nextId(issues);
    const { name, unit_price } = byId(products, product_id);
    const amount = quantity * unit_price;
    issues.push({ id, farmer_id, product_id, quantity, amount, recovered: 0, date });
    log('input.issue', id, `${name} x${quantity}`, 'Brian Otieno', at(ago, '11:10'));
  }
}

function spend(records: Records, ago: number) {
  const date = day(ago);
  const owner = byId(records.staff, 1);
  // The date ends in the day of the month, which slice(8) cuts out. No entry is later than the
  // 28th, so each fits into every month.
  for (const { on, ...expense } of EXPENSES)
    if (on === Number(date.slice(8))) records.spend(expense, owner, at(ago, '14:00'));
  if ([1, 3, 5].includes(parseDay(date).getDay()) && ago > 0)
    records.drive(
      {
        route_id: 3,
        shift: 'morning',
        departure_time: '05:40',
        arrival_time: '07:35',
        litres_carried: 55,
        cost_model: 'per_trip',
        cost_rate: 450,
        note: '',
      },
      owner,
      at(ago, '08:00'),
    );
}

/** Every cycle but the last one is paid, two days after its end. */
function payFarmers(records: Records, ago: number) {
  // Asks whether a cycle ended exactly two days before the day being written: one that ends on the
  // 15th is paid on the 17th. A cycle that began before last month is passed over, since its milk
  // isn't all in the records.
  const ended = cycleOf(day(ago + 2));
  const isDue = ended.date_to === day(ago + 2) && ended.date_from >= lastMonth().date_from;
  if (isDue && ended.date_to < lastCycle().date_from)
    records.release(records.calculate(ended), byId(records.staff, 1), at(ago, '15:00'));
}

/**
 * Readings that fit the band already given to the milk, so that a test never contradicts its
 * collection.
 */
const TESTED: Record<Band, Pick<QualityTest, 'butterfat' | 'snf' | 'density' | 'temperature'>> = {
  a: { butterfat: 3.8, snf: 8.7, density: 1.029, temperature: 4 },
  b: { butterfat: 3.3, snf: 8.3, density: 1.028, temperature: 5 },
  c: { butterfat: 2.8, snf: 7.9, density: 1.026, temperature: 6 },
};
