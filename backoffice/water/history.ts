/*
 * Fills empty records with two months of trade, day by day up to today, through the records' own
 * steps such as sell, issue, deliver and reconcile. writeHistory first has writeOffer put in
 * customers, products, orders and vehicles, since everything after it looks them up. Each day then
 * runs in order: packages and counter sales, payments, the rounds with their stops, and last the
 * plant, whose litres follow from what was sold. Nothing is random: remainders of the day's number
 * and of the ids decide what happens.
 */
import { at, byName, day, sum, table } from '../practice';
import {
  type Expense,
  type Records,
  type RoundStop,
  type Sale,
  type StoredCustomer,
  type StoredOrder,
  WALK_IN,
} from './records';

/** Two months of the station, so that this month can be held against the one before. */
const DAYS = 62;

/**
 * The order of the rows counts. Routes are dealt to the riders in the order they first appear
 * here, and for customers without an account an odd or even id picks cash or mpesa at the door.
 */
const CUSTOMERS = table<StoredCustomer>()(`
  name              | route      | address               | customer_type | payment_terms | credit_limit | status  | notes
  Ann Wairimu       | Kilimani   | Rose Court, A4        | household     | cod           | 0            | active  | Ring the caretaker
  Joseph Kiprop     | Kilimani   | Kindaruma Road 12     | household     | cod           | 0            | active  |
  Mwezi Guest House | Kilimani   | Elgeyo Road           | hotel         | monthly       | 9000         | active  |
  Jacaranda Clinic  | Lavington  | Valley Arcade         | institution   | monthly       | 0            | active  |
  Peter Ochieng     | Lavington  | Mbaazi Avenue 7       | household     | prepaid       | 0            | active  |
  Uzima School      | Lavington  | Muthangari            | school        | monthly       | 15000        | active  |
  Lucy Nekesa       | Kileleshwa | Laikipia Road 3       | household     | cod           | 0            | active  |
  Baraka Hardware   | Kileleshwa | Othaya Road           | shop          | weekly        | 3000         | active  |
  Fatuma Ali        |            |                       | household     | cod           | 0            | active  |
  Neema Church      | Kileleshwa | Mandera Road          | church        | cod           | 0            | paused  |
  Tumaini Offices   | Kilimani   | Ngong Road, 3rd floor | office        | weekly        | 0            | active  |
  Daniel Muli       | Kilimani   | Wood Avenue           | household     | weekly        | 0            | dormant |
  Grace Njeri       | Lavington  | James Gichuru 40      | household     | cod           | 0            | active  |
`);

/**
 * A product's id is its place in this table, counted from 1. The constants below, the orders and
 * the counter all use those numbers, so a new product belongs at the end. The name counts too: 20L
 * in it makes 20 litres and picks the 20L bottle.
 */
const PRODUCTS = table<{ name: string; price: number; product_type: string }>()(`
  name          | price | product_type
  20L refill    | 100   | refill
  10L refill    | 60    | refill
  5L refill     | 30    | refill
  20L delivered | 180   | refill
  10L delivered | 110   | refill
  1L bottle     | 45    | bottled
`);
const [REFILL, BIG, MEDIUM] = [1, 4, 5];

const ORDERS = table<StoredOrder & { customer: string }>()(`
  customer          | product_id | quantity | frequency   | delivery_day
  Ann Wairimu       | 4          | 2        | daily       |
  Grace Njeri       | 4          | 2        | daily       |
  Mwezi Guest House | 4          | 3        | daily       |
  Jacaranda Clinic  | 4          | 2        | daily       |
  Lucy Nekesa       | 4          | 1        | daily       |
  Peter Ochieng     | 4          | 1        | alternate   |
  Tumaini Offices   | 4          | 4        | mon_wed_fri |
  Uzima School      | 4          | 4        | mon_wed_fri |
  Joseph Kiprop     | 4          | 2        | tue_thu_sat |
  Baraka Hardware   | 5          | 4        | weekly      | monday
  Neema Church      | 4          | 5        | weekly      | saturday
`);

/** What the counter sells in a day. Who has no name walks in; the others come once in six days. */
const COUNTER = table<
  Pick<Sale, 'product_id' | 'quantity' | 'method'> & { customer?: string; time: string }
>()(`
  time  | customer        | product_id | quantity | method
  09:20 |                 | 1          | 2        | cash
  10:20 |                 | 2          | 1        | mpesa
  11:20 | Fatuma Ali      | 1          | 1        | cash
  12:20 |                 | 1          | 3        | mpesa
  13:20 |                 | 6          | 6        | cash
  14:20 |                 | 3          | 2        | cash
  15:20 | Baraka Hardware | 1          | 1        | account
`);

/** Who pays the account every two weeks, and on which day of them. Baraka Hardware and Daniel Muli don't. */
const PAYERS = {
  'Mwezi Guest House': 5,
  'Jacaranda Clinic': 9,
  'Uzima School': 0,
  'Tumaini Offices': 2,
};

const EXPENSES = table<Expense & { every: number }>()(`
  category    | amount | every | description
  wages       | 5500   | 7     | Two riders and the counter
  electricity | 3800   | 30    | Pumps
  water_bill  | 2600   | 30    | County water
  fuel        | 900    | 7     | Motorbike and tuk-tuk
  rent        | 9000   | 30    | The station
  filters     | 1200   | 21    | Sediment filters
  chemicals   | 650    | 30    | Chlorine
`);

export function writeHistory(records: Records) {
  writeOffer(records);
  const { customers, sell, handOut, balanceOf, deliver } = records;
  const idOf = (customer?: string) => (customer ? byName(customers, customer).id : WALK_IN);

  // These debts lie before the daily loop. 6 and 4 refills at 100 make 1000 on account that this
  // history never pays off, and the two bottles, 70 days out, are past the 60 days after which the
  // office flags them.
  const old = { customer_id: idOf('Daniel Muli'), product_id: REFILL, channel: 'counter' } as const;
  sell({ ...old, quantity: 6, method: 'account' }, at(96));
  sell({ ...old, quantity: 4, method: 'account' }, at(70));
  handOut(idOf('Daniel Muli'), REFILL, 2, day(70));
  handOut(idOf('Fatuma Ali'), REFILL, 1, day(36));

  const visit = (stop: RoundStop, moment: string, ago: number) => {
    const { id, customer_id, product_id, quantity } = stop;
    const isLocked = customer_id === idOf('Lucy Nekesa') && ago % 5 === 2;
    // Stops 20, 61, 102 and so on find nobody home, except today, when ago is 0. A failed stop
    // leaves here without deliver, so there is no sale and no bottle moves.
    if (isLocked || (ago && id % 41 === 20)) {
      const reason = isLocked ? 'gate_locked' : 'nobody_home';
      return Object.assign(stop, { status: 'failed', reason, reschedule: !isLocked });
    }
    const { is_account } = records.customerOf(customer_id);
    const method = is_account ? 'account' : customer_id % 2 ? 'cash' : 'mpesa';
    // Read before deliver hands out new bottles, so it counts just those from earlier visits. All
    // of them go back: 3 held, 3 brought and 3 taken leave 3.
    const empties = records.heldBy(customer_id, product_id).length;
    deliver(stop, { quantity, empties, method }, moment);
  };

  for (let ago = DAYS; ago >= 0; ago--) {
    const date = day(ago);
    // 20 bottles for 3200 make 160 each instead of 180. At one bottle every other day a package
    // lasts about 40 days, so the second comes 41 days after the first. It is sold before the
    // day's stops run, so that day's bottle is prepaid already.
    if (ago === 55 || ago === 14) {
      const pack = { product_id: BIG, total_quantity: 20, price_paid: 3200 };
      records.sellPackage({ customer_id: idOf('Peter Ochieng'), ...pack }, at(ago, '08:05'));
    }
    COUNTER.forEach(({ time, customer, ...sale }, i) => {
      if (!customer || (ago + i) % 6 === 0)
        sell({ customer_id: idOf(customer), ...sale, channel: 'counter' }, at(ago, time));
    });
    for (const [customer, turn] of Object.entries(PAYERS)) {
      const customer_id = idOf(customer);
      // Whole hundreds are paid: of 3240 owed, 3200 is paid and 40 stays. Below 100 the amount is
      // 0 and no payment is written. The day's deliveries come later in the loop and wait for the
      // next payment.
      const amount = Math.floor(balanceOf(customer_id) / 100) * 100;
      if (ago % 14 === turn && amount) records.pay({ customer_id, amount }, at(ago, '08:40'));
    }

    records.riders().forEach((rider, i) => {
      const items = [
        { product_id: BIG, quantity: 20 },
        { product_id: MEDIUM, quantity: 4 },
      ];
      const round = records.issue(rider.id, items, date);
      // The extra stop is added after issue and so comes last in the round. For the first rider it
      // falls on today too, where only the first half of the round is run, so it is still to do.
      if ((ago + i) % 8 === 0) {
        const order = { customer_id: idOf('Joseph Kiprop'), product_id: BIG, quantity: 1 };
        records.addStop({ round_id: round.id, ...order, is_adhoc: true, promised_time: '3pm' });
      }
      const own = records.stopsOf(round);
      // The first rider is still on the road.
      const isOut = !ago && !i;
      // Stops are half an hour apart: n of 0, 1 and 2 gives 10:10, 10:40 and 11:10. Half a round
      // is rounded up, so of 5 stops 3 are run and 2 stay pending.
      own.slice(0, isOut ? Math.ceil(own.length / 2) : own.length).forEach((stop, n) => {
        visit(stop, at(ago, `${10 + Math.floor(n / 2)}:${n % 2 ? 40 : 10}`), ago);
      });
      // The round's own sums are handed back, so no cash is short and no bottle is lost. The date
      // must go along, or every old round would count as reconciled today.
      if (!isOut) records.reconcile(round, records.cashOf(round), records.emptiesOf(round), date);
    });
    writePlant(records, ago);
  }
}

/** The water of a day, what it cost, and how clean it was. */
function writePlant({ soldFrom, runs, expenses, tests }: Records, ago: number) {
  const date = day(ago);
  // Rounds up to the next 50 and adds 50, so the plant makes more than was sold: 620 litres become
  // 650, then 700.
  const treated_litres = Math.ceil(sum(soldFrom(date, date), sale => sale.litres) / 50) * 50 + 50;
  const source_litres = Math.ceil(treated_litres * 1.3);
  const waste = { wastage_backwash: 20, wastage_flushing: 10, wastage_spillage: 5 };
  // The 35 is the sum of the three fixed wastes and must change with them, so that the water adds
  // up: 910 in is 700 treated, 35 fixed waste and 175 rejects.
  const wastage_rejects = source_litres - treated_litres - 35;
  runs.push({ date, source_litres, treated_litres, wastage_rejects, ...waste, batch_code: '' });

  // An expense of every 30 days falls 58 and 28 days ago, one of every 7 days falls 5, 12, 19 days
  // ago and so on. New rows go on top, so the latest comes first.
  for (const { every, ...expense } of EXPENSES)
    if (ago % every === every - 2) expenses.unshift({ ...expense, id: expenses.length + 1, date });
  if (ago % 7 === 3) {
    const readings = { tds_ppm: 280 + ((ago * 13) % 90), ph: 7.2, chlorine_residual_ppm: 0.4 };
    tests.unshift({ id: tests.length + 1, date, ...readings, microbiological: 'pass' });
  }
}

/** Who buys what, and what brings it. */
function writeOffer({ newCustomer, customers, products, orders, vehicles, riders }: Records) {
  CUSTOMERS.forEach((customer, i) => {
    const is_account = ['monthly', 'weekly'].includes(customer.payment_terms ?? '');
    newCustomer({ ...customer, phone: `0700 300 ${401 + i}`, is_account });
  });
  PRODUCTS.forEach((product, i) => {
    const is_delivery = product.name.endsWith('delivered');
    const usual = { description: '', sequence: (i + 1) * 10, active: true };
    products.push({ id: i + 1, ...product, is_delivery, ...usual });
  });
  ORDERS.forEach(({ customer, ...order }, i) => {
    const { id: customer_id, status } = byName(customers, customer);
    const active = status === 'active';
    orders.push({
      ...order,
      id: i + 1,
      customer_id,
      delivery_day: order.delivery_day ?? '',
      active,
    });
  });

  const [first, second] = riders();
  // The arguments are days still to go, negated because day counts backwards. With 18 days of
  // insurance the second vehicle's papers are expiring, while the first's, at 60 or more, are ok.
  const papers = (insurance: number, inspection: number, licence: number) => ({
    insurance_expiry: day(-insurance),
    inspection_expiry: day(-inspection),
    licence_expiry: day(-licence),
  });
  const bike = { registration: 'KMFA 123B', vehicle_type: 'motorbike', purchase_cost: 145000 };
  const tuk = { registration: 'KTWB 456C', vehicle_type: 'tuk_tuk', purchase_cost: 390000 };
  vehicles.push(
    { id: 1, ...bike, driver_name: first?.name, ...papers(140, 60, 200) },
    { id: 2, ...tuk, driver_name: second?.name, ...papers(18, 90, 120) },
    { id: 3, registration: 'Handcart 1', vehicle_type: 'handcart', purchase_cost: 12000 },
  );
}
