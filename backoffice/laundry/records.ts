import type { Person } from '../../src/core/staff';
import { addDays, daysBetween } from '../../src/kit/format';
import type { PaymentMethod, Service, TicketItem } from '../../src/verticals/laundry/counter/calls';
import type {
  Expense,
  MachineService,
  PrepaidEntry,
} from '../../src/verticals/laundry/office/calls';
import {
  at,
  byId,
  cents,
  day,
  dayAt,
  digits,
  during,
  eveningOf,
  isSame,
  nextId,
  now,
  refuse,
  sum,
  table,
  totalOf,
} from '../practice';

/** The laundry's books: every figure on its screens follows from these tables. */

export type Stage = 'received' | 'washing' | 'pressing' | 'ready' | 'collected';

/** One ticket's washing. Moments are ISO texts, days are "YYYY-MM-DD". */
export interface Bag {
  id: number;
  ticket_number: string;
  customer_id: number;
  items: TicketItem[];
  is_express: boolean;
  stage: Stage;
  /** Who works on it. */
  staff_id: number;
  received_at: string;
  /** The promised day. */
  ready_date: string;
  ready_at?: string;
  collected_at?: string;
  rewashes: { reason: string; at: string }[];
  damages: { description: string; at: string }[];
}

export interface Payment {
  id: number;
  /** Left out where a prepaid package was sold. */
  bag_id?: number;
  amount: number;
  /** "prepaid" is work that a package paid for: no new money. */
  method: PaymentMethod | 'prepaid';
  paid_at: string;
}

export interface ShiftClose {
  id: number;
  closed_by: string;
  closed_at: string;
  expected_cash: number;
  counted_cash: number;
  float_amount: number;
}

interface Package extends PrepaidEntry {
  id: number;
  package_name?: string;
  remaining_qty: number;
}

interface Consumable {
  id: number;
  name: string;
  unit?: string;
  quantity: number;
  low_threshold: number;
  /** Of one unit. */
  cost: number;
}

/** Writes a new record down. */
export function add<T extends { id: number }>(list: T[], record: Omit<T, 'id'>) {
  const added = { id: nextId(list), ...record } as T;
  list.push(added);
  return added;
}

export function openRecords(staff: Person[]) {
  const shop = openShop(staff);
  const money = openMoney(shop);
  const records = { ...shop, ...money, ...openBags(shop, money) };
  writeHistory(records);
  return records;
}

export type Records = ReturnType<typeof openRecords>;
type Shop = ReturnType<typeof openShop>;

/** What the laundry offers, who comes, and what stands in the back. */
const openShop = (staff: Person[]) => ({
  staff,
  services: table<Service>()(`
    id | name                | price | turnaround_days
    1  | Wash and iron       | 150   | 2
    2  | Dry cleaning        | 600   | 3
    3  | Ironing only        | 70    | 1
    4  | Duvets and blankets | 500   | 3
  `),
  customers: table<{ id: number; name: string; phone?: string }>()(`
    id | name              | phone
    1  | Ann Wairimu       | 0700 100 201
    2  | Joseph Kiprop     | 0700 100 202
    3  | Mwezi Guest House | 0700 100 203
    4  | Fatuma Ali        | 0700 100 204
    5  | Peter Ochieng     | 0700 100 205
    6  | Jacaranda Clinic  | 0700 100 206
    7  | Lucy Nekesa       |
    8  | Daniel Muli       | 0700 100 208
  `),
  /** The customers who pay by the month. */
  accounts: [
    { id: 1, customer_id: 3, contact_person: 'Halima Yusuf', credit_terms: '30 days' },
    { id: 2, customer_id: 6, contact_person: 'Samuel Njoroge', credit_terms: '14 days' },
  ],
  packages: [] as Package[],
  runs: [
    { id: 1, date: day(), status: 'in_progress', area: 'Kilimani', stops: ['Ann Wairimu'] },
    { id: 2, date: day(-1), status: 'scheduled', area: 'Lavington', stops: ['Mwezi Guest House'] },
    {
      id: 3,
      date: day(4),
      status: 'completed',
      area: 'Westlands',
      stops: ['Fatuma Ali', 'Clinic'],
    },
  ],
  /** Newest first. */
  expenses: table<Omit<Expense, 'date'> & { ago: number }>()(`
    id | category    | amount | ago | notes
    11 | electricity | 4200   | 2   | Tokens
    10 | wages       | 9000   | 5   |
    9  | water       | 2600   | 9   | Two bowsers
    8  | repairs     | 3500   | 11  | Dryer
    7  | wages       | 9000   | 12  |
    6  | gas         | 3100   | 16  | Boiler
    5  | wages       | 9000   | 19  |
    4  | rent        | 25000  | 24  |
    3  | wages       | 9000   | 26  |
    2  | electricity | 3900   | 31  | Tokens
    1  | repairs     | 1800   | 33  | Washer 1
  `).map(({ ago, ...expense }): Expense => ({ ...expense, date: day(ago) })),
  consumables: table<Consumable>()(`
    id | name           | unit   | quantity | low_threshold | cost
    1  | Detergent      | kg     | 14       | 10            | 210
    2  | Softener       | litres | 3        | 5             | 180
    3  | Hangers        |        | 160      | 50            | 8
    4  | Garment covers | rolls  | 2        | 2             | 950
  `),
  machines: table<{ id: number; name: string; type: string; status: string }>()(`
    id | name     | type            | status
    1  | Washer 1 | 15 kg washer    | operational
    2  | Washer 2 | 15 kg washer    | maintenance
    3  | Dryer    | 18 kg gas dryer | operational
    4  | Press    | Steam press     | down
  `),
  /** What was done to the machines, oldest first. */
  machineServices: table<MachineService & { id: number; ago: number }>()(`
    id | machine_id | service_type | description       | cost | technician   | ago
    1  | 1          | routine      | Filters and belts | 1800 | Musa Barasa  | 33
    2  | 3          | repair       | New igniter       | 3500 | Musa Barasa  | 11
  `).map(({ ago, ...service }) => ({ ...service, date: day(ago) })),
  bags: [] as Bag[],
  payments: [] as Payment[],
  /** Oldest first. */
  shifts: [] as ShiftClose[],
});

/** What came in, was spent, and lies in the drawer. */
function openMoney({ payments, shifts, expenses, packages }: Shop) {
  /** The money taken between two days, in all or in one way. */
  const moneyIn = (from: string, to?: string, method?: PaymentMethod) =>
    sum(
      during(payments, payment => payment.paid_at, from, to).filter(payment =>
        method ? payment.method === method : payment.method !== 'prepaid',
      ),
      payment => payment.amount,
    );
  /** What should lie in the drawer: the float of the last close and the cash taken since. */
  const expectedCash = () => {
    const last = shifts.at(-1);
    const since = last?.closed_at ?? '';
    return cents(
      (last?.float_amount ?? 0) +
        sum(payments, ({ method, paid_at, amount }) =>
          method === 'cash' && paid_at > since ? amount : 0,
        ),
    );
  };

  /** Every cost is an expense, wherever it was typed. */
  const spend = (category: string, amount: number, notes: string) => {
    expenses.unshift({ id: nextId(expenses), category, amount, notes, date: day() });
    return {};
  };

  const pay = (payment: Omit<Payment, 'id' | 'paid_at'>, paid_at = now()) => {
    if (payment.amount > 0) add(payments, { ...payment, paid_at });
  };

  const sellPackage = (sold: Omit<Package, 'id' | 'remaining_qty'>, moment = now()) => {
    pay({ amount: sold.package_price, method: 'cash' }, moment);
    return add(packages, { ...sold, remaining_qty: sold.total_qty });
  };

  return { moneyIn, expectedCash, spend, pay, sellPackage };
}

/** The washing, from the counter to the shelf and home again. */
function openBags(
  { staff, services, customers, packages, bags, payments }: Shop,
  { pay }: ReturnType<typeof openMoney>,
) {
  const customerOf = (bag: Bag) => byId(customers, bag.customer_id, 'customer');
  /** The customer with this name and number. A name alone will do where only one has it. */
  const customerFor = (name: string, phone: string) => {
    const known = customers.filter(
      one => isSame(one.name, name) && (!phone || digits(one.phone) === digits(phone)),
    );
    if (known.length > 1) refuse(`${known.length} customers are called ${name}. Which number?`);
    return (known[0] ?? add(customers, { name, phone })).id;
  };
  const amountOf = (bag: Bag) => totalOf(bag.items, item => item.price);
  const piecesOf = (bag: Bag) => sum(bag.items, item => item.quantity);
  const owedFor = (bag: Bag) =>
    cents(amountOf(bag) - sum(payments, ({ bag_id, amount }) => (bag_id === bag.id ? amount : 0)));
  const receivedFrom = (from: string, to?: string) =>
    during(bags, bag => bag.received_at, from, to);
  /** Days past the promise, for a bag that is not ready yet. */
  const daysLate = ({ stage, ready_date }: Bag) =>
    stage === 'ready' || stage === 'collected' ? 0 : Math.max(0, daysBetween(ready_date, day()));
  /** Days that a ready bag has waited for its owner. */
  const daysOnShelf = ({ stage, ready_at }: Bag) =>
    stage === 'ready' && ready_at ? daysBetween(dayAt(ready_at), day()) : 0;

  /** Takes a bag in. An express bag is promised for the next day; a prepaid package pays its part. */
  const takeIn = (bag: Pick<Bag, 'customer_id' | 'items' | 'is_express'>, received_at = now()) => {
    const id = nextId(bags);
    const days = bag.items.map(item => byId(services, item.service_id, 'service').turnaround_days);
    const taken: Bag = {
      ...bag,
      id,
      ticket_number: String(1000 + id),
      stage: 'received',
      staff_id: staff[id % staff.length]?.id ?? 1,
      received_at,
      ready_date: addDays(dayAt(received_at), bag.is_express ? 1 : Math.max(1, ...days)),
      rewashes: [],
      damages: [],
    };
    bags.push(taken);
    for (const { item_type, service_id, quantity, price } of bag.items) {
      let left = quantity;
      for (const pack of packages) {
        if (pack.customer_id !== bag.customer_id || pack.item_type !== item_type) continue;
        if (pack.service_id && pack.service_id !== service_id) continue;
        const pieces = Math.min(pack.remaining_qty, left);
        pack.remaining_qty -= pieces;
        left -= pieces;
        pay({ bag_id: id, amount: (price * pieces) / quantity, method: 'prepaid' }, received_at);
      }
    }
    return taken;
  };

  const moveTo = (bag: Bag, stage: Stage, moment = now()) => {
    bag.stage = stage;
    if (stage === 'ready') bag.ready_at = moment;
    if (stage === 'collected') bag.collected_at = moment;
  };

  return {
    customerOf,
    customerFor,
    amountOf,
    piecesOf,
    owedFor,
    receivedFrom,
    daysLate,
    daysOnShelf,
    takeIn,
    moveTo,
  };
}

/** What people bring, by turns. */
const BROUGHT = table<
  Pick<TicketItem, 'item_type' | 'service_id' | 'quantity'> & { id: number }
>()(`
  id | item_type | service_id | quantity
  1  | shirt     | 1          | 5
  2  | suit      | 2          | 1
  3  | duvet     | 4          | 1
  4  | dress     | 3          | 2
  5  | coat      | 2          | 1
  6  | trouser   | 1          | 3
  7  | blanket   | 4          | 2
`);

/** How far the bags of today, yesterday and the days before have come; older ones are collected. */
const RECENT: Stage[][] = [
  ['received', 'received', 'washing', 'received', 'received'],
  ['washing', 'pressing', 'received', 'ready', 'washing'],
  ['ready', 'pressing', 'ready', 'collected', 'ready'],
  ['washing', 'ready', 'pressing', 'collected', 'collected'],
];

/** Five weeks of five bags a day, and three bags that nobody fetched long before. */
function writeHistory(records: Records) {
  const { services, customers, accounts, payments, shifts } = records;
  const { takeIn, moveTo, pay, sellPackage, owedFor, moneyIn } = records;
  const shirts = { item_type: 'shirt', service_id: 1 };
  sellPackage({ ...shirts, customer_id: 5, total_qty: 6, package_price: 780 }, at(101, '08:00'));

  /** A moment that has passed, also before the shop opens. */
  const past = (ago: number, time: string) =>
    [at(Math.max(0, ago), time), now()].sort()[0] ?? now();

  const weeks = Array.from({ length: 36 }, (_, i) => 35 - i);
  let turn = 0;
  for (const ago of [100, 63, 41, ...weeks])
    for (const [n, time] of ['08:10', '09:35', '11:05', '14:20', '16:45'].entries()) {
      if (ago > 35 && n > 0) continue;
      turn += 1;
      const received = past(ago, time);
      const bag = takeIn(
        {
          customer_id: (turn % customers.length) + 1,
          is_express: turn % 9 === 4,
          items: [turn, turn + 3].slice(turn % 2).map(n => {
            const { id, ...item } = byId(BROUGHT, (n % BROUGHT.length) + 1);
            const price = item.quantity * byId(services, item.service_id).price;
            return { ...item, price, condition_notes: '', special_instructions: '' };
          }),
        },
        received,
      );
      const left = ago > 35 || turn % 23 === 0;
      const stage = RECENT[ago]?.[n] ?? (left ? 'ready' : 'collected');
      const collected = past(ago - 3, '12:30');
      if (stage === 'ready' || stage === 'collected') moveTo(bag, 'ready', past(ago - 2, '07:45'));
      moveTo(bag, stage, stage === 'collected' ? collected : bag.ready_at);
      if (turn % 40 === 7) bag.rewashes.push({ reason: 'Collar still dirty', at: received });
      if (turn % 90 === 30) bag.damages.push({ description: 'Missing button', at: received });

      const method = (['cash', 'mpesa', 'card'] as const)[turn % 5] ?? 'cash';
      const payPart = (part: number, moment: string) =>
        pay({ bag_id: bag.id, method, amount: Math.ceil(owedFor(bag) * part) }, moment);
      if (accounts.some(account => account.customer_id === bag.customer_id)) {
        if (ago > 28 && stage === 'collected') payPart(1, at(ago - 28, '10:00'));
        continue;
      }
      payPart([1, 0.5][turn % 3] ?? 0, received);
      if (stage === 'collected') payPart(1, collected);
    }
  sellPackage({ ...shirts, customer_id: 1, total_qty: 20, package_price: 2600 }, at(1, '08:00'));
  payments.sort((a, b) => a.paid_at.localeCompare(b.paid_at));

  const float = 2000;
  // After midnight it is still the evening before, and that shift is open.
  for (const ago of weeks.filter(ago => day(ago) < eveningOf())) {
    const expected_cash = float + moneyIn(day(ago), day(ago), 'cash');
    add(shifts, {
      closed_by: 'Brian Otieno',
      closed_at: at(ago, '19:00'),
      expected_cash,
      counted_cash: expected_cash - (ago % 9 === 3 ? 50 : 0),
      float_amount: float,
    });
  }
}
