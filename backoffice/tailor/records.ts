import type { Person } from '../../src/core/staff';
import { dayOf } from '../../src/kit/format';
import type { ClothLine, Condition, Measures } from '../../src/verticals/tailor/counter/calls';
import type { Expense } from '../../src/verticals/tailor/money/calls';
import type { JobType, Machine } from '../../src/verticals/tailor/office/calls';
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

const MATERIALS: [name: string, cost: number, unit: string][] = [
  ['Ankara wax print', 450, 'metre'],
  ['Cotton poplin', 280, 'metre'],
  ['Suiting wool blend', 950, 'metre'],
  ['Gabardine', 420, 'metre'],
  ['Chiffon', 350, 'metre'],
  ['Lining', 180, 'metre'],
  ['Zip and buttons', 120, 'set'],
];

const JOB_TYPES: [name: string, hours: number, price: number][] = [
  ['Dress', 7, 5500],
  ['Suit', 16, 14500],
  ['Shirt', 3, 2400],
  ['Trousers', 4, 3400],
  ['Skirt', 3, 2300],
  ['School uniform', 3, 2400],
  ['Alteration', 1, 500],
];

const CUSTOMERS: [name: string, phone: string][] = [
  ['Grace Wambui', '0722 000 411'],
  ['Hassan Omar', '0722 000 412'],
  ['Lucy Njeri', '0722 000 413'],
  ['Peter Kamau', '0722 000 414'],
  ['Baraka Academy', '0722 000 415'],
  ['Faith Atieno', '0722 000 416'],
  ['Samuel Kiptoo', '0722 000 417'],
  ['Mercy Chebet', '0722 000 418'],
  ['Joseph Maina', ''],
];

/**
 * What was taken in, oldest first. Days are counted back from today, so a promise for the day after
 * tomorrow is -2. `later` is what was paid after the deposit. Cloth is a material and how much of it.
 */
type Row = [
  customer: number,
  what: string,
  taken: number,
  promised: number | undefined,
  status: string,
  price: number,
  deposit: number,
  hours: number,
  cloth: [material: number, quantity: number][],
  worker?: number,
  later?: number,
  collected?: number,
];

const ORDERS: Row[] = [
  [
    2,
    'Suit — two-piece, navy',
    98,
    84,
    'ready',
    14500,
    7500,
    16,
    [
      [3, 3.5],
      [6, 2],
      [7, 1],
    ],
    3,
  ],
  [
    3,
    'Dress — long, Ankara',
    66,
    56,
    'ready',
    5200,
    2600,
    7,
    [
      [1, 4],
      [7, 1],
    ],
    4,
  ],
  [
    5,
    'School uniform — 20 sets',
    52,
    31,
    'collected',
    46000,
    23000,
    56,
    [
      [2, 30],
      [4, 24],
    ],
    4,
    15000,
    30,
  ],
  [
    4,
    'Trousers — grey',
    45,
    36,
    'collected',
    3400,
    1700,
    4,
    [
      [4, 1.5],
      [7, 1],
    ],
    3,
    1700,
    35,
  ],
  [
    6,
    'Dress — bridesmaid, lilac',
    40,
    30,
    'collected',
    4300,
    2000,
    10,
    [
      [5, 4],
      [6, 3],
      [7, 1],
    ],
    4,
    2300,
    28,
  ],
  [
    7,
    'Shirt — white, long sleeves',
    30,
    22,
    'collected',
    2400,
    1200,
    3,
    [
      [2, 2],
      [7, 1],
    ],
    3,
    1200,
    21,
  ],
  [
    1,
    'Skirt — pleated',
    26,
    18,
    'collected',
    2300,
    1000,
    3,
    [
      [4, 2],
      [7, 1],
    ],
    4,
    1300,
    16,
  ],
  [
    8,
    'Dress — kitenge, short',
    24,
    14,
    'collected',
    5500,
    3000,
    7,
    [
      [1, 3],
      [7, 1],
    ],
    3,
    2500,
    12,
  ],
  [9, 'Alteration — waist taken in', 15, 10, 'collected', 500, 0, 1, [], 4, 500, 9],
  [2, 'Shirt — kanzu, cream', 20, 9, 'collected', 3100, 1600, 4, [[2, 3.5]], 3, 1500, 5],
  [
    6,
    'Suit — skirt suit, black',
    22,
    8,
    'sewing',
    13200,
    6600,
    15,
    [
      [3, 3],
      [6, 2],
      [7, 1],
    ],
    3,
  ],
  [
    7,
    'Trousers — khaki, two pairs',
    16,
    4,
    'cutting',
    6500,
    3000,
    8,
    [
      [4, 3],
      [7, 2],
    ],
    4,
  ],
  [
    3,
    'Dress — school prize day',
    14,
    3,
    'ready',
    4800,
    2400,
    6,
    [
      [2, 3],
      [7, 1],
    ],
    4,
  ],
  [
    4,
    'Suit — three-piece, charcoal',
    13,
    0,
    'collected',
    17800,
    9000,
    19,
    [
      [3, 4],
      [6, 2.5],
      [7, 1],
    ],
    3,
    8800,
    0,
  ],
  [
    1,
    'Dress — church, blue',
    12,
    1,
    'fitting',
    5500,
    2500.5,
    7,
    [
      [5, 3.5],
      [6, 2],
      [7, 1],
    ],
    1,
  ],
  [
    8,
    'Skirt — office, grey',
    10,
    0,
    'ready',
    2300,
    1200,
    3,
    [
      [4, 1.5],
      [7, 1],
    ],
    4,
    1100,
  ],
  [
    9,
    'Trousers — black',
    9,
    0,
    'sewing',
    3400,
    1700,
    4,
    [
      [4, 1.5],
      [7, 1],
    ],
    3,
  ],
  [
    6,
    'Shirt — two, checked',
    8,
    0,
    'collected',
    4600,
    2300,
    6,
    [
      [2, 4],
      [7, 2],
    ],
    4,
    2300,
    0,
  ],
  [
    5,
    'School uniform — 12 sports sets',
    6,
    -8,
    'cutting',
    27500,
    14000,
    34,
    [
      [2, 18],
      [4, 10],
    ],
    4,
  ],
  [2, 'Dress — gift, own kitenge', 4, -3, 'sewing', 2200, 1000, 7, [[7, 1]], 1],
  [
    7,
    'Suit — wedding, beige',
    3,
    -11,
    'measured',
    15200,
    7600,
    17,
    [
      [3, 3.5],
      [6, 2],
      [7, 1],
    ],
  ],
  [3, 'Alteration — three hems', 1, undefined, 'measured', 900, 0, 2, []],
  [1, 'Skirt — kitenge, wrap', 0, -10, 'measured', 2400, 1200, 3, [[1, 2]]],
];

/** Cloth that customers brought, by order. */
const OWN_CLOTH: [order: number, description: string, quantity: number, condition: Condition][] = [
  [11, 'Black wool, her mother’s', 2, 'minor_wear'],
  [20, 'Kitenge, green and gold', 5, 'good'],
  [12, 'Khaki twill', 3, 'stained'],
];

const MEASURED: [customer: number, name: string, ago: number, measures: Measures][] = [
  [1, '', 12, { chest: 96, waist: 78, hips: 104, shoulder: 40, sleeve: 58, back_length: 41 }],
  [1, 'Zawadi Wambui', 60, { chest: 64, waist: 58, hips: 68, shoulder: 29, sleeve: 42 }],
  [1, '', 210, { chest: 94, waist: 75, hips: 102, shoulder: 40, sleeve: 58, back_length: 41 }],
  [
    2,
    '',
    98,
    { chest: 108, waist: 96, shoulder: 47, sleeve: 64, inseam: 80, outseam: 106, neck: 41 },
  ],
  [
    4,
    '',
    13,
    { chest: 102, waist: 90, shoulder: 45, sleeve: 62.5, inseam: 81, outseam: 107, neck: 40 },
  ],
  [
    7,
    '',
    3,
    { chest: 99, waist: 86, shoulder: 45, sleeve: 62, inseam: 79, outseam: 104, neck: 39 },
  ],
];

const EXPENSES: [
  category: string,
  amount: number,
  ago: number,
  notes: string,
  capital?: boolean,
][] = [
  ['rent', 12000, 31, 'December'],
  ['electricity', 2350, 24, 'Tokens'],
  ['thread', 1480, 17, 'Black, white, navy'],
  ['needles', 350, 17, 'Size 14 and 16'],
  ['transport', 600, 11, 'Cloth from Eastleigh'],
  ['other', 18500, 9, 'Cutting table', true],
  ['rent', 12000, 0, 'January'],
  ['thread', 420.5, 0, 'Gold thread'],
];

const MACHINES: Omit<Machine, 'id'>[] = [
  ['Butterfly 1', 'straight', 'working', 1800, 6] as const,
  ['Butterfly 2', 'straight', 'working', 0, 0] as const,
  ['Overlocker', 'overlock', 'repair', 3200, 12.5] as const,
  ['Embroidery machine', 'embroidery', 'working', 0, 0] as const,
].map(([name, machine_type, status, total_repair_cost, total_downtime_hours]) => ({
  name,
  machine_type,
  status,
  total_repair_cost,
  total_downtime_hours,
}));

const withIds = <T extends object>(list: T[]) => list.map((one, i) => ({ id: i + 1, ...one }));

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
  const materials = withIds(MATERIALS.map(([name, cost, unit]) => ({ name, cost, unit })));
  const jobTypes: JobType[] = withIds(
    JOB_TYPES.map(([name, default_labour_hours, default_price]) => ({
      name,
      default_labour_hours,
      default_price,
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
    const [customer, description, taken, promised, status, quoted_price, , hours, cloth] = row;
    const [customer_name = '', customer_phone = ''] = CUSTOMERS[customer - 1] ?? [];
    const own = OWN_CLOTH.filter(([order]) => order === i + 1);
    const collected = row[11];
    return {
      id: i + 1,
      customer_name,
      customer_phone,
      description,
      status,
      collection_date: promised === undefined ? 'False' : day(promised),
      quoted_price,
      labour_cost: hours * settings.labour_rate,
      overhead_cost: hours * settings.overhead_rate,
      materials: [
        ...cloth.map(([material_id, quantity]) => priced({ material_id, quantity })),
        ...own.map(([, brought, quantity, condition]) =>
          priced({ is_customer_supplied: true, description: brought, quantity, condition }),
        ),
      ],
      worker_id: row[9],
      recorded_at: at(taken, `${8 + (i % 9)}:15`),
      collected_on: collected === undefined ? undefined : day(collected),
    };
  });
  ORDERS.forEach(([, , taken, , , , deposit, , , , later = 0, collected = 2], i) => {
    const payment_method = i % 3 ? 'cash' : 'mpesa';
    for (const [kind, amount, ago] of [
      ['deposit', deposit, taken],
      ['balance', later, collected],
    ] as const)
      if (amount)
        payments.push({
          id: nextId(payments),
          order_id: i + 1,
          amount,
          payment_method,
          kind,
          date: day(ago),
        });
  });

  const paid = (job: Job, kind: Payment['kind']) =>
    cents(sum(payments, one => (one.order_id === job.id && one.kind === kind ? one.amount : 0)));
  const clothCost = (job: Job) => cents(sum(job.materials, ({ cost }) => cost));
  const numberOf = (job: Job) => `T-${100 + job.id}`;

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

  const audit = withIds([
    {
      entry_type: 'material_price_change',
      description: 'Suiting wool blend went up',
      old_value: 'KSh 880',
      new_value: 'KSh 950',
      user_name: 'Wanjiku Kamau',
      create_date: at(99, '16:20'),
    },
    {
      entry_type: 'price_override',
      order_number: 'T-105',
      description: 'Price below cost for a bridesmaid of four',
      old_value: 'KSh 7,950',
      new_value: 'KSh 4,300',
      user_name: 'Wanjiku Kamau',
      create_date: at(40, '11:05'),
    },
    {
      entry_type: 'date_change',
      order_number: 'T-111',
      description: 'Customer travels later',
      old_value: day(12),
      new_value: day(8),
      user_name: 'Brian Otieno',
      create_date: at(14, '09:40'),
    },
    {
      entry_type: 'deposit_waiver',
      order_number: 'T-122',
      description: 'Taken in without a deposit',
      user_name: 'Brian Otieno',
      create_date: at(1, '13:15'),
    },
  ] as (Entry & { user_name: string; create_date: string })[]);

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
    orders: () => jobs.map(orderOf),
    expenses: withIds<Omit<Expense, 'id'>>(
      EXPENSES.map(([category, amount, ago, notes, is_capital = false]) => ({
        category,
        amount,
        expense_date: day(ago),
        notes,
        is_capital,
      })),
    ),
    machines: withIds(MACHINES),
    measurements: withIds(
      MEASURED.map(([customer, name, ago, measures]) => {
        const [customer_name = '', customer_phone = ''] = CUSTOMERS[customer - 1] ?? [];
        return {
          ...measures,
          customer_name: name || customer_name,
          customer_phone,
          measurement_date: day(ago),
          measured_by: 'Amina Hassan',
        };
      }),
    ),
    jobOf: (id: number) => byId(jobs, id, 'order'),
    pay(job: Job, kind: Payment['kind'], amount: number, payment_method: PaymentMethod) {
      const date = dayOf(new Date());
      if (amount)
        payments.push({
          id: nextId(payments),
          order_id: job.id,
          amount,
          payment_method,
          kind,
          date,
        });
    },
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
