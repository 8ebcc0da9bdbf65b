import { at, byName, day, sum } from '../practice';
import { type Records, type RoundStop, type Sale, type StoredCustomer, WALK_IN } from './records';

/** Two months of the station, so that this month can be held against the one before. */
const DAYS = 62;

/** Households that pay on delivery, where ACCOUNTS says nothing else. */
const CUSTOMERS = [
  { name: 'Ann Wairimu', route: 'Kilimani', address: 'Rose Court, A4', landmark: 'Blue gate' },
  { name: 'Joseph Kiprop', route: 'Kilimani', address: 'Kindaruma Road 12' },
  { name: 'Mwezi Guest House', route: 'Kilimani', address: 'Elgeyo Road' },
  { name: 'Jacaranda Clinic', route: 'Lavington', address: 'Valley Arcade' },
  { name: 'Peter Ochieng', route: 'Lavington', address: 'Mbaazi Avenue 7' },
  { name: 'Uzima School', route: 'Lavington', address: 'Muthangari', landmark: 'Green roof' },
  { name: 'Lucy Nekesa', route: 'Kileleshwa', address: 'Laikipia Road 3' },
  { name: 'Baraka Hardware', route: 'Kileleshwa', address: 'Othaya Road' },
  { name: 'Fatuma Ali', phone: '', route: '', address: '' },
  { name: 'Neema Church', route: 'Kileleshwa', address: 'Mandera Road' },
  { name: 'Tumaini Offices', route: 'Kilimani', address: 'Ngong Road, 3rd floor' },
  { name: 'Daniel Muli', route: 'Kilimani', address: 'Wood Avenue' },
  { name: 'Grace Njeri', route: 'Lavington', address: 'James Gichuru 40' },
];

const ACCOUNTS: Record<string, Partial<StoredCustomer>> = {
  'Mwezi Guest House': { customer_type: 'hotel', payment_terms: 'monthly', credit_limit: 9000 },
  'Jacaranda Clinic': { customer_type: 'institution', payment_terms: 'monthly' },
  'Peter Ochieng': { payment_terms: 'prepaid' },
  'Uzima School': { customer_type: 'school', payment_terms: 'monthly', credit_limit: 15000 },
  'Baraka Hardware': { customer_type: 'shop', payment_terms: 'weekly', credit_limit: 3000 },
  'Neema Church': { customer_type: 'church', status: 'paused' },
  'Tumaini Offices': { customer_type: 'office', payment_terms: 'weekly' },
  'Daniel Muli': { payment_terms: 'weekly', status: 'dormant' },
};

const PRODUCTS = [
  { name: '20L refill', price: 100, product_type: 'refill', is_delivery: false },
  { name: '10L refill', price: 60, product_type: 'refill', is_delivery: false },
  { name: '5L refill', price: 30, product_type: 'refill', is_delivery: false },
  { name: '20L delivered', price: 180, product_type: 'refill', is_delivery: true },
  { name: '10L delivered', price: 110, product_type: 'refill', is_delivery: true },
  { name: '1L bottle', price: 45, product_type: 'bottled', is_delivery: false },
];
const [REFILL, BIG, MEDIUM] = [1, 4, 5];

const ORDERS = [
  { customer: 'Ann Wairimu', product_id: BIG, quantity: 2, frequency: 'daily' },
  { customer: 'Grace Njeri', product_id: BIG, quantity: 2, frequency: 'daily' },
  { customer: 'Mwezi Guest House', product_id: BIG, quantity: 3, frequency: 'daily' },
  { customer: 'Jacaranda Clinic', product_id: BIG, quantity: 2, frequency: 'daily' },
  { customer: 'Lucy Nekesa', product_id: BIG, quantity: 1, frequency: 'daily' },
  { customer: 'Peter Ochieng', product_id: BIG, quantity: 1, frequency: 'alternate' },
  { customer: 'Tumaini Offices', product_id: BIG, quantity: 4, frequency: 'mon_wed_fri' },
  { customer: 'Uzima School', product_id: BIG, quantity: 4, frequency: 'mon_wed_fri' },
  { customer: 'Joseph Kiprop', product_id: BIG, quantity: 2, frequency: 'tue_thu_sat' },
  {
    customer: 'Baraka Hardware',
    product_id: MEDIUM,
    quantity: 4,
    frequency: 'weekly',
    delivery_day: 'monday',
  },
  {
    customer: 'Neema Church',
    product_id: BIG,
    quantity: 5,
    frequency: 'weekly',
    delivery_day: 'saturday',
    active: false,
  },
];

/** What the counter sells in a day. Who has no name walks in. */
const COUNTER: (Pick<Sale, 'quantity' | 'method'> & { customer?: string; product: string })[] = [
  { product: '20L refill', quantity: 2, method: 'cash' },
  { product: '10L refill', quantity: 1, method: 'mpesa' },
  { customer: 'Fatuma Ali', product: '20L refill', quantity: 1, method: 'cash' },
  { product: '20L refill', quantity: 3, method: 'mpesa' },
  { product: '1L bottle', quantity: 6, method: 'cash' },
  { product: '5L refill', quantity: 2, method: 'cash' },
  { customer: 'Baraka Hardware', product: '20L refill', quantity: 1, method: 'account' },
];

/** Who bought twenty refills ahead. */
const PACKAGES = [
  { ago: 55, customer: 'Peter Ochieng' },
  { ago: 40, customer: 'Ann Wairimu' },
  { ago: 14, customer: 'Peter Ochieng' },
];

/** Who pays the account, and on which day of every two weeks. Baraka Hardware and Daniel Muli don't. */
const PAYERS = {
  'Mwezi Guest House': 5,
  'Jacaranda Clinic': 9,
  'Uzima School': 0,
  'Tumaini Offices': 2,
};

const EXPENSES = [
  { category: 'wages', amount: 5500, description: 'Two riders and the counter', every: 7 },
  { category: 'electricity', amount: 3800, description: 'Pumps', every: 30 },
  { category: 'water_bill', amount: 2600, description: '', every: 30 },
  { category: 'fuel', amount: 900, description: 'Motorbike and tuk-tuk', every: 7 },
  { category: 'rent', amount: 9000, description: '', every: 30 },
  { category: 'filters', amount: 1200, description: 'Sediment filters', every: 21 },
  { category: 'chemicals', amount: 650, description: 'Chlorine', every: 30 },
];

export function writeHistory(records: Records) {
  writeOffer(records);
  writeVehicles(records);
  const { customers, products, packages, expenses } = records;
  const { sell, pay, handOut, balanceOf, riders, issue, deliver } = records;
  const idOf = (customer?: string) => (customer ? byName(customers, customer).id : WALK_IN);

  const refills = { customer_id: idOf('Daniel Muli'), product_id: REFILL };
  sell({ ...refills, quantity: 6, method: 'account', channel: 'counter' }, at(96));
  sell({ ...refills, quantity: 4, method: 'account', channel: 'counter' }, at(70));
  handOut(idOf('Daniel Muli'), REFILL, 2, at(70));
  handOut(idOf('Grace Njeri'), REFILL, 1, at(36));

  let turn = 0;
  const visit = (stop: RoundStop, moment: string, ago: number) => {
    turn += 1;
    const { customer_id, quantity } = stop;
    const isLocked = customer_id === idOf('Lucy Nekesa') && ago % 5 === 2;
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
    for (const { ago: bought, customer } of PACKAGES)
      if (bought === ago) {
        const pack = { product_id: BIG, total_quantity: 20, price_paid: 3200 };
        records.sellPackage({ customer_id: idOf(customer), ...pack }, at(ago, '08:05'));
      }
    COUNTER.forEach(({ customer, product, ...sale }, i) => {
      const customer_id = idOf(customer);
      if (customer_id && (ago + i) % 6) return;
      const product_id = byName(products, product).id;
      const moment = at(ago, `${9 + i}:20`.padStart(5, '0'));
      sell({ customer_id, product_id, ...sale, channel: 'counter' }, moment);
    });
    for (const [customer, turn] of Object.entries(PAYERS))
      if (ago % 14 === turn) {
        const customer_id = idOf(customer);
        const whole = Math.floor(balanceOf(customer_id) / 100) * 100;
        pay({ customer_id, amount: ago ? whole : whole / 2, method: 'mpesa' }, at(ago, '08:40'));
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
          customer_id: idOf('Joseph Kiprop'),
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

    for (const { every, ...expense } of EXPENSES)
      if (ago % every === every - 2)
        expenses.unshift({ id: expenses.length + 1, ...expense, date });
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
}

/** Who buys what. */
function writeOffer({ customers, products, orders, containers, newCustomer }: Records) {
  CUSTOMERS.forEach((customer, i) => {
    const phone = `0700 300 ${401 + i}`;
    const { payment_terms = 'cod', ...account } = ACCOUNTS[customer.name] ?? {};
    const is_account = payment_terms === 'monthly' || payment_terms === 'weekly';
    newCustomer({ phone, landmark: '', ...customer, ...account, payment_terms, is_account });
  });
  for (const name of ['Ann Wairimu', 'Joseph Kiprop', 'Daniel Muli', 'Grace Njeri'])
    byName(customers, name).deposits = 2;
  byName(customers, 'Ann Wairimu').notes = 'Ring the caretaker';

  for (const product of PRODUCTS) {
    const id = products.length + 1;
    products.push({ id, ...product, description: '', sequence: id * 10, active: true });
  }
  for (const { customer, ...order } of ORDERS) {
    const [id, customer_id] = [orders.length + 1, byName(customers, customer).id];
    orders.push({ id, customer_id, delivery_day: '', active: true, ...order });
  }
  containers.push(
    { type: '20L bottle', litres: 20, owned: 80, lost: 0, cost: 950 },
    { type: '10L bottle', litres: 10, owned: 30, lost: 0, cost: 600 },
    { type: '5L bottle', litres: 5, owned: 20, lost: 0, cost: 350 },
  );
}

function writeVehicles({ vehicles, riders }: Records) {
  const [first, second] = riders();
  const papers = (insurance: number, inspection: number, licence: number) => ({
    insurance_expiry: day(-insurance),
    inspection_expiry: day(-inspection),
    licence_expiry: day(-licence),
  });
  vehicles.push(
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
