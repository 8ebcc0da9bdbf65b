import { at, day, sum } from '../practice';
import type { Records, RoundStop } from './records';

/** Two months of the station, so that this month can be held against the one before. */
const DAYS = 62;

/** Name, phone, kind, route, address, landmark, terms, credit limit. */
const CUSTOMERS = [
  ['Ann Wairimu', '0700 300 401', 'household', 'Kilimani', 'Rose Court, A4', 'Blue gate', 'cod'],
  ['Joseph Kiprop', '0700 300 402', 'household', 'Kilimani', 'Kindaruma Road 12', '', 'cod'],
  ['Mwezi Guest House', '0700 300 403', 'hotel', 'Kilimani', 'Elgeyo Road', '', 'monthly', 9000],
  ['Jacaranda Clinic', '0700 300 404', 'institution', 'Lavington', 'Valley Arcade', '', 'monthly'],
  ['Peter Ochieng', '0700 300 405', 'household', 'Lavington', 'Mbaazi Avenue 7', '', 'prepaid'],
  [
    'Uzima School',
    '0700 300 406',
    'school',
    'Lavington',
    'Muthangari',
    'Green roof',
    'monthly',
    15000,
  ],
  ['Lucy Nekesa', '0700 300 407', 'household', 'Kileleshwa', 'Laikipia Road 3', '', 'cod'],
  ['Baraka Hardware', '0700 300 408', 'shop', 'Kileleshwa', 'Othaya Road', '', 'weekly', 3000],
  ['Fatuma Ali', '', 'household', '', '', '', 'cod'],
  ['Neema Church', '0700 300 410', 'church', 'Kileleshwa', 'Mandera Road', '', 'cod'],
  ['Tumaini Offices', '0700 300 411', 'office', 'Kilimani', 'Ngong Road, 3rd floor', '', 'weekly'],
  ['Daniel Muli', '0700 300 412', 'household', 'Kilimani', 'Wood Avenue', '', 'weekly'],
  ['Grace Njeri', '0700 300 413', 'household', 'Lavington', 'James Gichuru 40', '', 'cod'],
] as const;

const PRODUCTS = [
  ['20L refill', 100, 'refill', false],
  ['10L refill', 60, 'refill', false],
  ['5L refill', 30, 'refill', false],
  ['20L delivered', 180, 'refill', true],
  ['10L delivered', 110, 'refill', true],
  ['1L bottle', 45, 'bottled', false],
] as const;
const [BIG, MEDIUM] = [4, 5];

/** Customer, product, how many, how often, on which day. */
const ORDERS = [
  [1, BIG, 2, 'daily'],
  [13, BIG, 2, 'daily'],
  [3, BIG, 3, 'daily'],
  [4, BIG, 2, 'daily'],
  [7, BIG, 1, 'daily'],
  [5, BIG, 1, 'alternate'],
  [11, BIG, 4, 'mon_wed_fri'],
  [6, BIG, 4, 'mon_wed_fri'],
  [2, BIG, 2, 'tue_thu_sat'],
  [8, MEDIUM, 4, 'weekly', 'monday'],
  [10, BIG, 5, 'weekly', 'saturday', false],
] as const;

/** What the counter sells in a day: customer (0 for a walk-in), product, how many, how it is paid. */
const COUNTER = [
  [0, 1, 2, 'cash'],
  [0, 2, 1, 'mpesa'],
  [9, 1, 1, 'cash'],
  [0, 1, 3, 'mpesa'],
  [0, 6, 6, 'cash'],
  [0, 3, 2, 'cash'],
  [8, 1, 1, 'account'],
] as const;

/** Bought ahead: customer, how many, price, how many days ago. */
const PACKAGES = [
  [5, 20, 3200, 55],
  [1, 20, 3200, 40],
  [5, 20, 3200, 14],
] as const;

/** Who pays the account, and on which day of every two weeks. Baraka Hardware and Daniel Muli don't. */
const PAYERS: Record<number, number> = { 3: 5, 4: 9, 6: 0, 11: 2 };

const EXPENSES = [
  ['wages', 5500, 'Two riders and the counter', 7],
  ['electricity', 3800, 'Pumps', 30],
  ['water_bill', 2600, '', 30],
  ['fuel', 900, 'Motorbike and tuk-tuk', 7],
  ['rent', 9000, '', 30],
  ['filters', 1200, 'Sediment filters', 21],
  ['chemicals', 650, 'Chlorine', 30],
] as const;

export function writeHistory(records: Records) {
  const { products, packages, orders, containers, expenses } = records;
  const { newCustomer, sell, pay, handOut, balanceOf, riders, issue, deliver } = records;

  for (const row of CUSTOMERS) {
    const [name, phone, customer_type, route, address, landmark, terms, credit_limit = 0] = row;
    const is_account = terms === 'monthly' || terms === 'weekly';
    const where = { route, address, landmark, payment_terms: terms };
    newCustomer({ name, phone, customer_type, ...where, is_account, credit_limit });
  }
  for (const id of [1, 2, 12, 13]) records.customerOf(id).deposits = 2;
  Object.assign(records.customerOf(1), { notes: 'Ring the caretaker' });
  Object.assign(records.customerOf(12), { status: 'dormant' });
  Object.assign(records.customerOf(10), { status: 'paused' });

  for (const [name, price, product_type, is_delivery] of PRODUCTS) {
    const id = products.length + 1;
    const more = { description: '', sequence: id * 10, active: true };
    products.push({ id, name, price, product_type, is_delivery, ...more });
  }
  for (const [customer_id, product_id, quantity, frequency, on = '', active = true] of ORDERS) {
    const more = { quantity, frequency, delivery_day: on, active };
    orders.push({ id: orders.length + 1, customer_id, product_id, ...more });
  }
  containers.push(
    { type: '20L bottle', litres: 20, owned: 80, lost: 0, cost: 950 },
    { type: '10L bottle', litres: 10, owned: 30, lost: 0, cost: 600 },
    { type: '5L bottle', litres: 5, owned: 20, lost: 0, cost: 350 },
  );

  sell(
    { customer_id: 12, product_id: 1, quantity: 6, method: 'account', channel: 'counter' },
    at(96),
  );
  sell(
    { customer_id: 12, product_id: 1, quantity: 4, method: 'account', channel: 'counter' },
    at(70),
  );
  handOut(12, 1, 2, at(70));
  handOut(13, 1, 1, at(36));

  let turn = 0;
  const visit = (stop: RoundStop, moment: string, ago: number) => {
    turn += 1;
    const { customer_id, quantity } = stop;
    const isLocked = customer_id === 7 && ago % 5 === 2;
    if (isLocked || (ago && turn % 41 === 20)) {
      const reason = isLocked ? 'gate_locked' : 'nobody_home';
      return Object.assign(stop, { status: 'failed', reason, reschedule: !isLocked });
    }
    const { is_account } = records.customerOf(customer_id);
    const has = records.holds(stop);
    const empties = has - (ago && turn % 60 === 33 && has ? 1 : 0);
    const method = is_account ? 'account' : customer_id % 2 ? 'cash' : 'mpesa';
    deliver(stop, { quantity, empties, method }, moment);
  };

  for (let ago = DAYS; ago >= 0; ago--) {
    const date = day(ago);
    for (const [customer_id, total_quantity, price_paid, bought] of PACKAGES)
      if (bought === ago)
        records.sellPackage(
          { customer_id, product_id: BIG, total_quantity, price_paid },
          at(ago, '08:05'),
        );
    COUNTER.forEach(([customer_id, product_id, quantity, method], i) => {
      if (customer_id && (ago + i) % 6) return;
      const more = { method, channel: 'counter' } as const;
      sell({ customer_id, product_id, quantity, ...more }, at(ago, `${9 + i}:20`.padStart(5, '0')));
    });
    for (const [id, turn] of Object.entries(PAYERS))
      if (ago % 14 === turn) {
        const whole = Math.floor(balanceOf(Number(id)) / 100) * 100;
        pay(
          { customer_id: Number(id), amount: ago ? whole : whole / 2, method: 'mpesa' },
          at(ago, '08:40'),
        );
      }

    riders().forEach((rider, i) => {
      const items = [
        { product_id: BIG, quantity: 20 },
        { product_id: MEDIUM, quantity: 4 },
      ];
      const { round } = issue(rider.id, items, date);
      if ((ago + i) % 8 === 0)
        records.addStop({
          round_id: round.id,
          customer_id: 2,
          product_id: BIG,
          quantity: 1,
          is_adhoc: true,
          promised_time: '3pm',
        });
      const own = records.stopsOf(round);
      // The first rider is still on the road.
      const done = ago || i ? own : own.slice(0, Math.ceil(own.length / 2));
      done.forEach((stop, n) => {
        visit(stop, at(ago, `${10 + Math.floor(n / 2)}:${n % 2 ? 40 : 10}`), ago);
      });
      if (done === own) {
        const [cash, empties] = [records.cashOf(round), records.emptiesOf(round)];
        const isShort = cash > 100 && (ago + i) % 9 === 1;
        const isLost = empties > 0 && (ago + i) % 20 === 11;
        records.reconcile(round, cash - (isShort ? 100 : 0), empties - (isLost ? 1 : 0), date);
      }
    });

    const sold = sum(
      records.sales.filter(sale => sale.sold_at >= at(ago, '00:00')),
      sale => sale.litres,
    );
    const treated_litres = Math.ceil(sold / 50) * 50 + 50;
    const waste = { wastage_backwash: 20, wastage_flushing: 10, wastage_spillage: 5 };
    const source_litres = Math.ceil(treated_litres * 1.3);
    const wastage_rejects = source_litres - treated_litres - 35;
    const batch_code = `B-${date.replaceAll('-', '')}`;
    records.runs.push({
      date,
      source_litres,
      treated_litres,
      wastage_rejects,
      ...waste,
      batch_code,
    });

    for (const [category, amount, description, every] of EXPENSES)
      if (ago % every === every - 2)
        expenses.unshift({ id: expenses.length + 1, category, amount, description, date });
    if (ago % 7 === 3)
      records.tests.unshift({
        id: records.tests.length + 1,
        date,
        tds_ppm: 280 + ((ago * 13) % 90),
        ph: 7 + (ago % 5) / 10,
        chlorine_residual_ppm: 0.4,
        microbiological: 'pass',
      });
  }
  packages.sort((a, b) => b.id - a.id);

  const [first, second] = riders();
  const papers = (insurance: number, inspection: number, licence: number) => ({
    insurance_expiry: day(-insurance),
    inspection_expiry: day(-inspection),
    licence_expiry: day(-licence),
  });
  records.vehicles.push(
    {
      id: 1,
      registration: 'KMFA 123B',
      vehicle_type: 'motorbike',
      driver_name: first?.name,
      ...papers(140, 60, 200),
      purchase_cost: 145000,
    },
    {
      id: 2,
      registration: 'KTWB 456C',
      vehicle_type: 'tuk_tuk',
      driver_name: second?.name,
      ...papers(18, 90, 120),
      purchase_cost: 390000,
    },
    { id: 3, registration: 'Handcart 1', vehicle_type: 'handcart', purchase_cost: 12000 },
  );
}
