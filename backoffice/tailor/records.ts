import type { Person } from '../../src/core/staff';
import {
  type ClothLine,
  type Condition,
  MEASURES,
  type Measures,
} from '../../src/verticals/tailor/counter/calls';
import type { Expense } from '../../src/verticals/tailor/money/calls';
import type { JobType, Machine, MachineStatus } from '../../src/verticals/tailor/office/calls';
import type { Order, PaymentMethod, Settings } from '../../src/verticals/tailor/orders';
import { at, byId, cents, day, nextId, type Profile, refuse, sum } from '../practice';

/** The workshop's books: every figure on its screens follows from these tables. */

export interface Job {
  id: number;
  customer_name: string;
  customer_phone: string;
  description: string;
  status: string;
  collection_date: string;
  quoted_price: number;
  labour_cost: number;
  overhead_cost: number;
  /** Cloth of the shop at the price of that day. */
  materials: (ClothLine & { cost: number })[];
  worker_id?: number;
  recorded_at: string;
  collected_on?: string;
  called_off_on?: string;
  notes?: string;
}

interface Payment {
  id: number;
  order_id: number;
  amount: number;
  payment_method: PaymentMethod;
  kind: 'deposit' | 'balance';
  date: string;
}

interface Entry {
  entry_type: string;
  order_number?: string;
  description: string;
  old_value?: string;
  new_value?: string;
}

/** One record a line, its fields between bars. */
const table = (text: string) =>
  text
    .trim()
    .split('\n')
    .map(line => line.split('|').map(cell => cell.trim()));

/** Nothing stays nothing. */
const number = (cell = '') => (cell ? Number(cell) : undefined);

/** Name, price, unit. */
const MATERIALS = table(`
  Ankara wax print   | 450 | metre
  Cotton poplin      | 280 | metre
  Suiting wool blend | 950 | metre
  Gabardine          | 420 | metre
  Chiffon            | 350 | metre
  Lining             | 180 | metre
  Zip and buttons    | 120 | set
`);

/** Name, hours, price. */
const JOB_TYPES = table(`
  Dress          |  7 |  5500
  Suit           | 16 | 14500
  Shirt          |  3 |  2400
  Trousers       |  4 |  3400
  Skirt          |  3 |  2300
  School uniform |  3 |  2400
  Alteration     |  1 |   500
`);

const CUSTOMERS = table(`
  Grace Wambui   | 0722 000 411
  Hassan Omar    | 0722 000 412
  Lucy Njeri     | 0722 000 413
  Peter Kamau    | 0722 000 414
  Baraka Academy | 0722 000 415
  Faith Atieno   | 0722 000 416
  Samuel Kiptoo  | 0722 000 417
  Mercy Chebet   | 0722 000 418
  Joseph Maina   |
`);

/**
 * Customer, garment, days since it came in, days since the promised one, stage, price, deposit, hours, cloth
 * (material:quantity), who makes it, what was paid after the deposit, days since it was collected.
 */
const ORDERS = table(`
  2 | Suit — two-piece, navy          | 98 |  84 | ready     | 14500 | 7500   | 16 | 3:3.5 6:2 7:1 | 3
  3 | Dress — long, Ankara            | 66 |  56 | ready     |  5200 | 2600   |  7 | 1:4 7:1       | 4
  5 | School uniform — 20 sets        | 52 |  31 | collected | 46000 | 23000  | 56 | 2:30 4:24     | 4 | 15000 | 30
  4 | Trousers — grey                 | 45 |  36 | collected |  3400 | 1700   |  4 | 4:1.5 7:1     | 3 | 1700  | 35
  6 | Dress — bridesmaid, lilac       | 40 |  30 | collected |  4300 | 2000   | 10 | 5:4 6:3 7:1   | 4 | 2300  | 28
  7 | Shirt — white, long sleeves     | 30 |  22 | collected |  2400 | 1200   |  3 | 2:2 7:1       | 3 | 1200  | 21
  1 | Skirt — pleated                 | 26 |  18 | collected |  2300 | 1000   |  3 | 4:2 7:1       | 4 | 1300  | 16
  8 | Dress — kitenge, short          | 24 |  14 | collected |  5500 | 3000   |  7 | 1:3 7:1       | 3 | 2500  | 12
  9 | Alteration — waist taken in     | 15 |  10 | collected |   500 |        |  1 |               | 4 | 500   | 9
  2 | Shirt — kanzu, cream            | 20 |   9 | collected |  3100 | 1600   |  4 | 2:3.5         | 3 | 1500  | 5
  6 | Suit — skirt suit, black        | 22 |   8 | sewing    | 13200 | 6600   | 15 | 3:3 6:2 7:1   | 3
  7 | Trousers — khaki, two pairs     | 16 |   4 | cutting   |  6500 | 3000   |  8 | 4:3 7:2       | 4
  3 | Dress — school prize day        | 14 |   3 | ready     |  4800 | 2400   |  6 | 2:3 7:1       | 4
  4 | Suit — three-piece, charcoal    | 13 |   0 | collected | 17800 | 9000   | 19 | 3:4 6:2.5 7:1 | 3 | 8800  | 0
  1 | Dress — church, blue            | 12 |   1 | fitting   |  5500 | 2500.5 |  7 | 5:3.5 6:2 7:1 | 1
  8 | Skirt — office, grey            | 10 |   0 | ready     |  2300 | 1200   |  3 | 4:1.5 7:1     | 4 | 1100
  9 | Trousers — black                |  9 |   0 | sewing    |  3400 | 1700   |  4 | 4:1.5 7:1     | 3
  6 | Shirt — two, checked            |  8 |   0 | collected |  4600 | 2300   |  6 | 2:4 7:2       | 4 | 2300  | 0
  5 | School uniform — 12 sports sets |  6 |  -8 | cutting   | 27500 | 14000  | 34 | 2:18 4:10     | 4
  2 | Dress — gift, own kitenge       |  4 |  -3 | sewing    |  2200 | 1000   |  7 | 7:1           | 1
  7 | Suit — wedding, beige           |  3 | -11 | measured  | 15200 | 7600   | 17 | 3:3.5 6:2 7:1 |
  3 | Alteration — three hems         |  1 |     | measured  |   900 |        |  2 |               |
  1 | Skirt — kitenge, wrap           |  0 | -10 | measured  |  2400 | 1200   |  3 | 1:2           |
`);

/** Cloth that customers brought: order, what it is, how much, its condition. */
const OWN_CLOTH = table(`
  11 | Black wool, her mother’s | 2 | minor_wear
  20 | Kitenge, green and gold  | 5 | good
  12 | Khaki twill              | 3 | stained
`);

/** Customer, whose measures where it is somebody else, days ago, then the measures in their order. */
const MEASURED = table(`
  1 |               |  12 |  96 | 78 | 104 | 40 | 58   |    |     |    | 41
  1 | Zawadi Wambui |  60 |  64 | 58 |  68 | 29 | 42   |    |     |    |
  1 |               | 210 |  94 | 75 | 102 | 40 | 58   |    |     |    | 41
  2 |               |  98 | 108 | 96 |     | 47 | 64   | 80 | 106 | 41 |
  4 |               |  13 | 102 | 90 |     | 45 | 62.5 | 81 | 107 | 40 |
  7 |               |   3 |  99 | 86 |     | 45 | 62   | 79 | 104 | 39 |
`);

/** Category, amount, days ago, notes, and whether it buys something that lasts. */
const EXPENSES = table(`
  rent        | 12000 | 31 | December
  electricity | 2350  | 24 | Tokens
  thread      | 1480  | 17 | Black, white, navy
  needles     | 350   | 17 | Size 14 and 16
  transport   | 600   | 11 | Cloth from Eastleigh
  other       | 18500 |  9 | Cutting table        | yes
  rent        | 12000 |  0 | January
  thread      | 420.5 |  0 | Gold thread
`);

/** Name, type, status, spent on repairs, hours out of work. */
const MACHINES = table(`
  Butterfly 1        | straight   | working | 1800 | 6
  Butterfly 2        | straight   | working |    0 | 0
  Overlocker         | overlock   | repair  | 3200 | 12.5
  Embroidery machine | embroidery | working |    0 | 0
`);

/** Days ago, time, type, order, what happened, before, after, who. */
const AUDIT = table(`
  99 | 16:20 | material_price_change |       | Suiting wool blend went up                | KSh 880   | KSh 950   | 1
  40 | 11:05 | price_override        | T-105 | Price below cost for a bridesmaid         | KSh 5,560 | KSh 4,300 | 1
  14 | 09:40 | date_change           | T-111 | Needed sooner: the customer is travelling | 2 weeks   | 1 week    | 2
   1 | 13:15 | deposit_waiver        | T-122 | Taken in without a deposit                |           |           | 2
`);

const withIds = <T extends object>(list: T[]) => list.map((one, i) => ({ id: i + 1, ...one }));

const customerOf = (row?: string) => {
  const [customer_name = '', customer_phone = ''] = CUSTOMERS[Number(row) - 1] ?? [];
  return { customer_name, customer_phone };
};

export function openRecords(staff: Person[], profile: Profile) {
  const settings: Settings = {
    business_name: profile.business_name ?? '',
    location: profile.city ?? '',
    open_hours: '7:00am - 6:00pm',
    labour_rate: 290,
    overhead_rate: 60,
    target_margin: 35,
    overload_threshold: 4,
    deposit_rule_text: 'Half, before cutting',
    mpesa_paybill: '400 222',
  };
  const materials = withIds(
    MATERIALS.map(([name = '', cost, unit]) => ({ name, cost: Number(cost), unit })),
  );
  const jobTypes: JobType[] = withIds(
    JOB_TYPES.map(([name = '', hours, price]) => ({
      name,
      default_labour_hours: Number(hours),
      default_price: Number(price),
    })),
  );
  const payments: Payment[] = [];
  const nameOf = (id?: number) => staff.find(person => person.id === id)?.name;

  /** What a line costs the shop: nothing where the customer brought the cloth. */
  const priced = (line: ClothLine) => {
    if (!(line.quantity > 0)) refuse('How much cloth?');
    if (line.is_customer_supplied) return { ...line, cost: 0 };
    const { name, cost } = byId(materials, line.material_id, 'material');
    return { ...line, description: name, cost: cents(cost * line.quantity) };
  };

  const jobs: Job[] = ORDERS.map((row, i) => {
    const [customer, description = '', taken, promised, status = '', price, , hours] = row;
    const [cloth = '', worker, , collected] = row.slice(8);
    const own = OWN_CLOTH.filter(([order]) => Number(order) === i + 1);
    return {
      id: i + 1,
      ...customerOf(customer),
      description,
      status,
      collection_date: promised ? day(Number(promised)) : 'False',
      quoted_price: Number(price),
      labour_cost: Number(hours) * settings.labour_rate,
      overhead_cost: Number(hours) * settings.overhead_rate,
      materials: [
        ...cloth
          .split(' ')
          .filter(Boolean)
          .map(line => {
            const [material_id, quantity] = line.split(':').map(Number);
            return priced({ material_id, quantity: quantity ?? 0 });
          }),
        ...own.map(([, brought, quantity, condition]) =>
          priced({
            is_customer_supplied: true,
            description: brought,
            quantity: Number(quantity),
            condition: condition as Condition,
          }),
        ),
      ],
      worker_id: number(worker),
      recorded_at: at(Number(taken), `${8 + (i % 9)}:15`),
      collected_on: collected && day(Number(collected)),
    };
  });
  const addPayment = (payment: Omit<Payment, 'id'>) =>
    payment.amount && payments.push({ id: nextId(payments), ...payment });
  ORDERS.forEach((row, i) => {
    const [taken, deposit, later, collected = 2] = [2, 6, 10, 11].map(cell => number(row[cell]));
    const payment_method = i % 3 ? 'cash' : 'mpesa';
    const common = { order_id: i + 1, payment_method } as const;
    addPayment({ ...common, kind: 'deposit', amount: deposit ?? 0, date: day(taken) });
    addPayment({ ...common, kind: 'balance', amount: later ?? 0, date: day(collected) });
  });

  const paid = (job: Job, kind: Payment['kind']) =>
    cents(sum(payments, one => (one.order_id === job.id && one.kind === kind ? one.amount : 0)));
  const clothCost = (job: Job) => cents(sum(job.materials, ({ cost }) => cost));
  const numberOf = (job: Job) => `T-${100 + job.id}`;

  /** An order that was called off stands in no list. */
  const standing = () => jobs.filter(job => !job.called_off_on);

  const orderOf = (job: Job): Order => {
    const total_cost = cents(clothCost(job) + job.labour_cost + job.overhead_cost);
    const deposit_amount = paid(job, 'deposit');
    return {
      ...job,
      order_number: numberOf(job),
      deposit_amount,
      balance_paid: paid(job, 'balance'),
      payment_status: deposit_amount ? 'deposit' : 'unpaid',
      total_cost,
      margin: cents(job.quoted_price - total_cost),
      assigned_worker_name: nameOf(job.worker_id),
    };
  };

  const audit = withIds<Entry & { user_name: string; create_date: string }>(
    AUDIT.map(
      ([ago, time, entry_type = '', order_number, description = '', before, after, who]) => ({
        entry_type,
        order_number,
        description,
        old_value: before,
        new_value: after,
        user_name: nameOf(Number(who)) ?? '',
        create_date: at(Number(ago), time),
      }),
    ),
  );

  return {
    staff,
    settings,
    materials,
    jobTypes,
    jobs,
    payments,
    audit,
    priced,
    clothCost,
    numberOf,
    orderOf,
    standing,
    orders: () => standing().map(orderOf),
    /** What customers paid for orders that they called off, and did not get back. */
    kept: (from: string, to = day()) =>
      sum(jobs, ({ called_off_on: on = '', quoted_price }) =>
        on >= from && on <= to ? quoted_price : 0,
      ),
    expenses: withIds<Omit<Expense, 'id'>>(
      EXPENSES.map(([category = '', amount, ago, notes = '', lasts]) => ({
        category,
        amount: Number(amount),
        expense_date: day(Number(ago)),
        notes,
        is_capital: Boolean(lasts),
      })),
    ),
    machines: withIds<Omit<Machine, 'id'>>(
      MACHINES.map(([name = '', machine_type = '', status, spent, hours]) => ({
        name,
        machine_type,
        status: status as MachineStatus,
        total_repair_cost: Number(spent),
        total_downtime_hours: Number(hours),
      })),
    ),
    measurements: withIds(
      MEASURED.map(([customer, name, ago, ...measures]) => ({
        ...(Object.fromEntries(
          Object.keys(MEASURES).map((key, i) => [key, number(measures[i])]),
        ) as Measures),
        ...customerOf(customer),
        ...(name && { customer_name: name }),
        measurement_date: day(Number(ago)),
        measured_by: 'Amina Hassan',
      })),
    ),
    jobOf(id: number) {
      const job = byId(jobs, id, 'order');
      return job.called_off_on ? refuse(`${numberOf(job)} has been called off`) : job;
    },
    pay: (job: Job, kind: Payment['kind'], amount: number, payment_method: PaymentMethod) =>
      addPayment({ order_id: job.id, kind, amount, payment_method, date: day() }),
    log(who: Person, entry: Entry) {
      audit.push({
        ...entry,
        id: nextId(audit),
        user_name: who.name,
        create_date: new Date().toISOString(),
      });
    },
  };
}

export type Records = ReturnType<typeof openRecords>;
