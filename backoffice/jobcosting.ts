/*
 * Answers the calls of a job costing back office from sample data held in memory. jobcosting()
 * gives ids to the materials, templates and customers, replays PAST through addJob, use and work
 * into jobs and payments, and returns a list of handlers. The handlers share those arrays through
 * the closure: calls such as jobUpdate, jobSettle and jobMaterialPrice change them, so the next
 * reading call already shows the new balance, margin or profit. Order matters during the replay,
 * because it reads the price changes, hourly rates and settings declared before it.
 */
import { may } from '../src/api/rights';
import { type Person, roleIn } from '../src/core/staff';
import { addDays, daysBetween, type Span } from '../src/kit/format';
import { matches } from '../src/kit/matches';
import {
  type CATEGORIES,
  type Figures,
  jobCloseDay,
  jobCreate,
  jobCustomer,
  jobCustomers,
  jobDepositClose,
  jobDeposits,
  jobDetail,
  jobExpense,
  jobExpenses,
  jobMaterialPrice,
  jobMaterials,
  jobMoney,
  jobPriceImpact,
  jobProfit,
  jobProfitability,
  jobSettings,
  jobSettingsSave,
  jobSettle,
  jobStaff,
  jobsAll,
  jobsBelowQuote,
  jobsDashboard,
  jobsOwed,
  jobsToday,
  jobTemplates,
  jobUpdate,
  myHours,
  myJobs,
  type State,
} from '../src/verticals/jobcosting/calls';
import { costOf, estimate, LABOUR_RATE, marginOf } from '../src/verticals/jobcosting/sums';
import { byId, cents, day, nextId, on, type Practice, refuse, startOf, sum } from './practice';

/**
 * jobcosting is a function declaration and therefore hoisted, so it can be named here above its
 * body. The jobSettings handler reads the name back from this object as business_name.
 */
export const practice: Practice = {
  name: 'Fundi Bora Workshop',
  location: 'Nakuru',
  answers: jobcosting,
};

/**
 * A material's id is its position counted from 1 across all categories, so Red oxide primer is 10
 * and Gate hinges is 22. TEMPLATES, KITCHEN and the price changes refer to these ids; a row
 * inserted in the middle shifts the later ones and silently changes what those tables mean. New
 * rows belong at the end. The price is for a whole pack of the given size.
 */
const MATERIALS: [category: string, rows: [string, size: number, unit: string, price: number][]][] =
  [
    [
      'Steel',
      [
        ['Square tube 25mm', 6, 'm', 950],
        ['Square tube 40mm', 6, 'm', 1650],
        ['Angle line 40mm', 6, 'm', 1400],
        ['Flat bar 25mm', 6, 'm', 620],
        ['Steel sheet 18g', 1, 'sheet', 4200],
        ['Round bar 12mm', 6, 'm', 780],
        ['Welding rods', 5, 'kg', 1100],
        ['Cutting discs', 10, 'pcs', 1500],
        ['Grinding discs', 10, 'pcs', 1300],
      ],
    ],
    [
      'Paint',
      [
        ['Red oxide primer', 4, 'litres', 1900],
        ['Gloss paint', 4, 'litres', 2800],
        ['Thinner', 5, 'litres', 1250],
        ['Varnish', 4, 'litres', 2600],
      ],
    ],
    [
      'Timber',
      [
        ['Cypress 2x4', 100, 'ft', 4500],
        ['Mahogany board', 10, 'ft', 3800],
        ['MDF board 18mm', 1, 'sheet', 3400],
        ['Plywood 12mm', 1, 'sheet', 2600],
        ['Edge banding', 50, 'm', 900],
        ['Wood glue', 5, 'kg', 1600],
        ['Sandpaper', 10, 'sheets', 500],
        ['Worktop', 3, 'm', 9600],
      ],
    ],
    [
      'Fittings',
      [
        ['Gate hinges', 2, 'pcs', 450],
        ['Gate lock', 1, 'pc', 1450],
        ['Gate wheels', 2, 'pcs', 1900],
        ['Screws', 200, 'pcs', 350],
        ['Nails', 5, 'kg', 900],
        ['Cabinet hinges', 2, 'pcs', 180],
        ['Drawer runners', 1, 'pair', 450],
        ['Cabinet handles', 10, 'pcs', 1200],
        ['Silicone', 1, 'tube', 450],
      ],
    ],
  ];

/**
 * Quantities are in the material's own unit, not in packs. [2, 36] means 36 m of 40 mm square
 * tube, which is six packs of 6 m, or 36 times 275 in money.
 */
type Needs = [material: number, quantity: number][];
/**
 * One quantity per material, in the order of MATERIALS: the first is for material 1 and the
 * thirtieth for material 30. The length must stay equal to the number of materials, because the
 * index becomes the material id.
 */
const KITCHEN = [
  6, 3, 6, 3, 0.5, 3, 0.5, 2, 2, 0.5, 1, 1.5, 2, 40, 12, 9, 4, 60, 2.5, 12, 4.5, 2, 1, 2, 350, 0.5,
  24, 8, 18, 3,
];

/**
 * The position counted from 1 is the template id that PAST uses. Hours are for the whole job,
 * shared by whoever is assigned, and the target is a margin in percent.
 */
const TEMPLATES: [string, string, hours: number, price: number, target: number, Needs][] = [
  [
    'Sliding gate',
    'Metalwork',
    24,
    58000,
    30,
    [
      [2, 36],
      [1, 30],
      [5, 3],
      [7, 2.5],
      [8, 3],
      [10, 2],
      [11, 2],
      [23, 1],
      [24, 2],
    ],
  ],
  [
    'Window grill',
    'Metalwork',
    3.5,
    5200,
    20,
    [
      [4, 18],
      [6, 6],
      [7, 0.5],
      [10, 0.5],
    ],
  ],
  [
    'Steel door',
    'Metalwork',
    9,
    21500,
    30,
    [
      [5, 1.5],
      [1, 12],
      [22, 4],
      [23, 1],
      [7, 1],
      [11, 1],
    ],
  ],
  [
    'Dining table',
    'Joinery',
    16,
    24000,
    30,
    [
      [15, 24],
      [14, 20],
      [19, 0.5],
      [13, 1],
      [20, 5],
    ],
  ],
  [
    'School desk',
    'Joinery',
    2.5,
    4200,
    15,
    [
      [1, 7.5],
      [16, 0.5],
      [7, 0.3],
      [25, 12],
    ],
  ],
  ['Kitchen fit-out', 'Joinery', 46.5, 145000, 30, KITCHEN.map((quantity, i) => [i + 1, quantity])],
];

const CUSTOMERS = [
  'Grace Njeri',
  'Peter Otieno',
  'Tumaini Academy',
  'Samuel Kimani',
  'Lucy Chebet',
  'Joseph Kariuki',
];

/**
 * The share is a part of the template's default price, so 0.5 on a sliding gate at 58000 is a
 * payment of 29000.
 */
type Paid = [daysAgo: number, share: number, method: 'cash' | 'mpesa'];
/**
 * Template and customer are ids counted from 1. dueIn counts from today and not from the day the
 * job was made: the first row was made 48 days ago, fell due 38 days ago and was completed 39 days
 * ago, a day early.
 */
type Past = [
  template: number,
  customer: number,
  state: State,
  daysAgo: number,
  dueIn: number,
  /** How much of the planned hours and materials went into it. */
  used: number,
  paid: Paid[],
  completedDaysAgo?: number,
];

/**
 * The fractions in the sixth column are chosen against the planned hours: 15 / 16 of a 16 hour
 * dining table is 15 hours, and 25 / 24 of a 24 hour gate is 25. A value of 0 means that work has
 * not begun.
 */
const PAST: Past[] = [
  [3, 1, 'completed', 48, -38, 1, [[48, 1, 'mpesa']], 39],
  [4, 4, 'completed', 44, -33, 15 / 16, [[44, 1, 'cash']], 34],
  [2, 2, 'completed', 30, -26, 1, [[27, 1, 'cash']], 27],
  [
    5,
    3,
    'completed',
    28,
    -22,
    1.3,
    [
      [28, 0.5, 'mpesa'],
      [20, 0.5, 'mpesa'],
    ],
    21,
  ],
  [1, 5, 'completed', 25, -10, 25 / 24, [[25, 0.5, 'mpesa']], 11],
  [4, 6, 'completed', 18, -4, 1, [[18, 1, 'cash']], 5],
  [3, 2, 'completed', 12, -2, 10 / 9, [[12, 0.5, 'cash']], 2],
  [2, 1, 'completed', 5, 0, 6 / 7, [[0, 1, 'cash']], 0],
  [
    3,
    4,
    'completed',
    8,
    0,
    1,
    [
      [8, 0.5, 'mpesa'],
      [0, 0.3, 'mpesa'],
    ],
    0,
  ],
  [6, 5, 'in_progress', 14, 6, 2 / 3, [[13, 0.5, 'mpesa']]],
  [1, 3, 'in_progress', 15, -3, 3 / 4, [[14, 0.5, 'mpesa']]],
  [4, 2, 'accepted', 4, 9, 0, [[3, 0.5, 'cash']]],
  [3, 6, 'accepted', 2, 12, 0, []],
  [5, 3, 'quoted', 1, 14, 0, []],
  [1, 1, 'quoted', 0, 21, 0, []],
  [2, 4, 'cancelled', 20, -12, 0, []],
];

/**
 * The first number is how many days ago the money was spent. Rows run from oldest to newest
 * because new expenses are appended and jobExpenses reverses the list for display.
 */
const EXPENSES: [number, string, number, (typeof CATEGORIES)[number], string?][] = [
  [40, 'Workshop rent', 15000, 'rent'],
  [26, 'Electricity tokens', 4500, 'utilities'],
  [9, 'Workshop rent', 15000, 'rent'],
  [6, 'Welding gloves', 1200, 'consumables', '4 pairs'],
  [3, 'Pickup to Njoro', 2500, 'transport', 'Steel door'],
  [0, 'Electricity tokens', 1000, 'utilities'],
];

/**
 * One material line of a job. est_qty and price are fixed when the job is made, while use()
 * overwrites act_qty and act_price, so the plan can still be compared with the outcome after
 * prices move.
 */
interface Used {
  id: number;
  material_id: number;
  est_qty: number;
  price: number;
  act_qty: number;
  act_price: number;
}

interface Job {
  id: number;
  name: string;
  state: State;
  customer_id: number;
  /**
   * Absent for a custom job, which then has no template name in the replies.
   */
  template_id?: number;
  description: string;
  quoted_price: number;
  estimated_cost: number;
  estimated_hours: number;
  deposit_amount: number;
  due_date?: string;
  created: string;
  /**
   * The dates completed, cancelled and kept decide in which period a job enters figures(), so they
   * must be set together with the change they record.
   */
  completed?: string;
  cancelled?: string;
  /** The day on which it was decided that its deposit is not given back. */
  kept?: string;
  materials: Used[];
  /**
   * Rate and overhead are copied into each entry when the hours are written down. A later change
   * to the settings therefore leaves the cost of past work as it was.
   */
  labour: {
    id: number;
    by: number;
    hours: number;
    date: string;
    rate: number;
    overhead: number;
  }[];
  /**
   * Staff ids. work() splits the hours evenly among them, and myJobs shows a job only to the
   * people listed here.
   */
  assigned: number[];
}

/**
 * Agreed but unfinished work. Only these states can be late, and together with completed they are
 * the ones that can owe money.
 */
const OPEN: State[] = ['accepted', 'in_progress'];
/**
 * States a job can still leave. Completed and cancelled are final, since jobUpdate refuses any
 * move out of them.
 */
const MOVES: State[] = ['quoted', ...OPEN];

/** A phone number without the country code. */
const numberOf = (phone: string) => phone.replace(/\D/g, '').slice(-9);
/**
 * Rounds to one decimal, so a margin of 33.36 becomes 33.4.
 */
const percent = (price: number, cost: number) => Math.round(marginOf(price, cost) * 10) / 10;

/** Every figure on every screen is worked out from the jobs, the payments and the expenses. */
function jobcosting(staff: Person[]) {
  // The rows are copied into new objects, so a price set through jobMaterialPrice changes only
  // this call's materials and not the MATERIALS table.
  const materials = MATERIALS.flatMap(([category, rows]) =>
    rows.map(([name, pack_size, unit, pack_price]) => ({
      category,
      name,
      pack_size,
      unit,
      pack_price,
    })),
  ).map((one, i) => ({ ...one, id: i + 1 }));
  type Material = (typeof materials)[number];
  // Price of one unit: a 6 m tube at 1650 comes to 275 per metre. A pack size of 0 is taken as 1
  // to avoid dividing by zero. Only the two pack fields are required, so callers can pass a
  // material with another pack price put in.
  const unitPrice = ({ pack_price, pack_size }: Pick<Material, 'pack_price' | 'pack_size'>) =>
    cents(pack_price / (pack_size || 1));

  // Must stay in date order, oldest first, because priceOn takes the first match. jobMaterialPrice
  // keeps to this by appending with today's date.
  const changes = [
    { material_id: 15, date: day(16), old_price: 3500, new_price: 3800 },
    { material_id: 5, date: day(9), old_price: 3700, new_price: 4200 },
    { material_id: 18, date: day(5), old_price: 1000, new_price: 900 },
  ];
  // Finds the unit price in force on a date. The first change after that date still knows the
  // price before it; with no later change, the current price applies. A steel sheet cost 3700
  // twelve days ago and 4200 from nine days ago on, since a change counts from its own day.
  const priceOn = (material: Material, date: string) => {
    const next = changes.find(one => one.material_id === material.id && one.date > date);
    return unitPrice(next ? { ...material, pack_price: next.old_price } : material);
  };

  const templates = TEMPLATES.map(([name, category, hours, default_price, target, needs], i) => ({
    id: i + 1,
    name,
    category,
    estimated_hours: hours,
    default_price,
    target_margin: target,
    needs,
  }));
  const customers = CUSTOMERS.map((name, i) => ({ id: i + 1, name, phone: `0712 000 ${601 + i}` }));
  // Kept in order of entry, which newest() relies on. Sample jobs get their place from PAST and
  // are not sorted by creation date.
  const jobs: Job[] = [];
  // Amounts may be negative: a deposit given back is written as a payment below zero, which lowers
  // both what the job has paid and the day's takings.
  const payments: { job_id: number; date: string; amount: number; method: string }[] = [];
  const expenses = EXPENSES.map(([ago, name, amount, category, note = ''], i) => ({
    id: i + 1,
    name,
    amount,
    category,
    note,
    date: day(ago),
    method: 'cash' as 'cash' | 'mpesa',
  }));
  // Keyed by staff id. Anyone not listed works at LABOUR_RATE, though jobStaff sends the bare
  // entry and so leaves their rate undefined.
  const rates: Record<number, number> = { 2: 400, 3: 300 };
  const settings = {
    target_margin: 30,
    overhead_rate: 80,
    default_deposit_pct: 50,
    day_rollover: 18,
    deposit_required: true,
  };

  const rateOf = (id: number) => rates[id] ?? LABOUR_RATE;
  // Labour entries outlive the staff list, so an id that is no longer found still gets a label.
  const nameOf = (id: number) => staff.find(one => one.id === id)?.name ?? 'Former staff';
  const customerOf = ({ customer_id }: Job) => byId(customers, customer_id).name;
  const total = (list: readonly { amount: number }[]) => cents(sum(list, one => one.amount));
  // Net of anything paid back, because refunds are negative payments.
  const paidOn = ({ id }: Job) => total(payments.filter(one => one.job_id === id));
  // A quote or a cancelled job owes nothing. For the steel door with payments of 0.5 and 0.3 of
  // 21500, 17200 is paid and 4300 remains.
  const balanceOf = (job: Job) =>
    [...OPEN, 'completed'].includes(job.state) ? cents(job.quoted_price - paidOn(job)) : 0;
  /** Money for work that is not done belongs to the customer. */
  const heldFor = (job: Job) => (job.completed || job.kept ? 0 : paidOn(job));
  // A job with no agreed deposit answers false, even though nothing is outstanding on it.
  const hasDeposit = (job: Job) => job.deposit_amount > 0 && paidOn(job) >= job.deposit_amount;
  // Dates are compared as text, and a job due today is not late yet.
  const isLate = ({ state, due_date }: Job) =>
    OPEN.includes(state) && due_date !== undefined && due_date < day();

  /** What was planned, until something was written down. */
  const lineCost = (job: Job, { est_qty, price, act_qty, act_price }: Used) =>
    job.labour.length || job.completed ? costOf(act_qty, act_price) : costOf(est_qty, price);
  /** An hour carries its share of rent and power, so that the lines add up to what the job cost. */
  const hourCost = ({ hours, rate, overhead }: Job['labour'][number]) =>
    costOf(hours, rate + overhead);
  // Uses the prices and rates stored on the job's own lines, not today's. It is 0 until materials
  // or hours are written down.
  const actualCost = (job: Job) =>
    cents(
      sum(job.materials, one => costOf(one.act_qty, one.act_price)) + sum(job.labour, hourCost),
    );
  /** Until a job is done, it is expected to cost what was planned, or more. */
  const marginIn = (job: Job) =>
    percent(
      job.quoted_price,
      job.state === 'completed' ? actualCost(job) : Math.max(job.estimated_cost, actualCost(job)),
    );
  // Breaking even does not count: the cost has to exceed the price.
  const isBelow = (job: Job) => actualCost(job) > job.quoted_price;

  // Makes a job from its entry and material lines. The omitted fields are the ones worked out
  // here; state and dates come from the caller, so the sample jobs and jobCreate share this path.
  const addJob = (
    entry: Omit<Job, 'id' | 'name' | 'estimated_cost' | 'materials' | 'labour'>,
    lines: { material_id: number; qty: number }[],
  ) => {
    const id = nextId(jobs);
    const used = lines.map(({ material_id, qty }, i) => {
      // The price is the one of the creation day, which lets a sample job made before a price rise
      // keep its old estimate. act_price starts equal to it, with a used quantity of 0.
      const price = priceOn(byId(materials, material_id, 'material'), entry.created);
      return { id: i + 1, material_id, est_qty: qty, price, act_qty: 0, act_price: price };
    });
    const title = entry.template_id ? byId(templates, entry.template_id).name : 'Custom job';
    // The job joins the list only after the lookups and the estimate, so an exception in them
    // leaves no half-made job behind. An id of 1 gives a name that starts with JC-101.
    const job: Job = {
      ...entry,
      id,
      name: `JC-${100 + id} ${title}`,
      estimated_cost: estimate(
        used.map(({ est_qty, price }) => ({ qty: est_qty, unit_price: price })),
        entry.estimated_hours,
      ),
      materials: used,
      labour: [],
    };
    jobs.push(job);
    return job;
  };
  /** Writes down a share of the planned materials as used. */
  const use = (job: Job, share: number, date: string) => {
    // Sets the used amounts instead of adding to them, so a second call replaces the first.
    for (const line of job.materials) {
      const used = line.est_qty * share;
      // What is planned in whole units is used in whole units: 12 screws at a share of 1.3 make
      // 15.6, written down as 16. A fractional plan such as 7.5 m keeps its fraction.
      line.act_qty = Number.isInteger(line.est_qty) ? Math.round(used) : cents(used);
      // Priced on the day of use, which can differ from the plan. The steel door made 12 days ago
      // and finished 2 days ago plans its sheet at 3700 and books it at 4200.
      line.act_price = priceOn(byId(materials, line.material_id), date);
    }
  };
  /** The same for the planned hours. */
  const work = (job: Job, share: number, date: string) => {
    // Adds one entry per assigned person with an equal part of the hours. Two thirds of the 46.5
    // hour kitchen is 31 hours, or 15.5 for each of two people. Unlike use(), it appends, so a
    // second call would count the hours twice and repeat the entry ids.
    job.assigned.forEach((by, i) => {
      job.labour.push({
        id: i + 1,
        by,
        hours: cents((job.estimated_hours * share) / job.assigned.length),
        date,
        rate: rateOf(by),
        overhead: settings.overhead_rate,
      });
    });
  };

  // Has to come after changes, rates, settings and the helpers above, because they are constants
  // and reading one before its declaration throws.
  for (const [template_id, customer_id, state, ago, dueIn, used, paid, doneAgo] of PAST) {
    const { needs, default_price, estimated_hours } = byId(templates, template_id);
    const job = addJob(
      {
        state,
        customer_id,
        template_id,
        description: '',
        quoted_price: default_price,
        estimated_hours,
        deposit_amount: default_price / 2,
        due_date: day(-dueIn),
        created: day(ago),
        completed: doneAgo === undefined ? undefined : day(doneAgo),
        assigned: template_id % 2 ? [3] : [2, 3],
      },
      needs.map(([material_id, qty]) => ({ material_id, qty })),
    );
    // Jobs not yet started get no labour entries, and lineCost then goes on showing the plan.
    // Unfinished work is dated yesterday.
    if (used) {
      use(job, used, day(doneAgo ?? 1));
      work(job, used, day(doneAgo ?? 1));
    }
    for (const [paidAgo, share, method] of paid)
      payments.push({
        job_id: job.id,
        date: day(paidAgo),
        amount: cents(default_price * share),
        method,
      });
  }

  // Takes from the first day up to but not including the last, so two periods that meet share no
  // day. The default end is tomorrow, which includes today. Passing undefined selects the default
  // too, so callers can hand on an optional end.
  const since = <T extends { date: string }>(list: T[], from: string, to = addDays(day(), 1)) =>
    list.filter(({ date }) => date >= from && date < to);
  /** The jobs that came to this end in that time. */
  const ended = (how: 'completed' | 'cancelled' | 'kept', from: string, to = addDays(day(), 1)) =>
    jobs.filter(({ [how]: date }) => date && date >= from && date < to);
  const completed = (from: string, to?: string) => ended('completed', from, to);

  /** What was earned and spent. Job costs hold a share of the rent, which must not count twice. */
  const figures = (from: string, to?: string) => {
    // A sale counts on the day the job is completed, at its full price, whether or not it has been
    // paid. Payments matter here only for deposits that were kept.
    const list = completed(from, to);
    const sales = cents(sum(list, one => one.quoted_price));
    const cost_of_sales = cents(sum(list, actualCost));
    const gross_profit = cents(sales - cost_of_sales);
    const spent = since(expenses, from, to);
    const cancelled = ended('cancelled', from, to);
    // Materials and hours spent on a cancelled job bring no sale, so their cost is booked as an
    // expense of the period in which it was cancelled.
    const lost = cents(sum(cancelled, actualCost));
    const kept = cents(sum(ended('kept', from, to), paidOn));
    // Cancelled jobs belong here as well, since their labour in lost carries overhead too. Ten
    // hours at an overhead of 80 put 800 into job costs, and the same 800 is taken off the
    // expenses.
    const shared = cents(
      sum(
        [...list, ...cancelled].flatMap(one => one.labour),
        one => costOf(one.hours, one.overhead),
      ),
    );
    const breakdown = [
      ...[...new Set(spent.map(one => one.category))].map(category => ({
        category: category as string,
        amount: total(spent.filter(one => one.category === category)),
      })),
      ...(lost ? [{ category: 'cancelled_jobs', amount: lost }] : []),
      ...(kept ? [{ category: 'kept_deposits', amount: -kept }] : []),
      ...(shared ? [{ category: 'overhead_already_in_job_costs', amount: -shared }] : []),
    ];
    // Negative entries in the breakdown raise the profit. With a gross profit of 10000, rent of
    // 15000 and 3000 of overhead already in job costs, the expenses come to 12000 and the result
    // is -2000.
    const net_profit = cents(gross_profit - total(breakdown));
    const sums: Figures = {
      sales,
      cost_of_sales,
      gross_profit,
      gross_margin: percent(sales, cost_of_sales),
      net_profit,
      net_margin: percent(sales, sales - net_profit),
    };
    return { sums, breakdown };
  };

  // Money received since a day, less refunds. credit is different: it is what jobs completed in
  // that time still owe now, so a later payment lowers it.
  const takings = (from: string) => {
    const list = since(payments, from);
    const by = (method: string) => total(list.filter(one => one.method === method));
    return {
      collected: total(list),
      cash: by('cash'),
      mpesa: by('mpesa'),
      credit: cents(sum(completed(from), balanceOf)),
    };
  };
  const owing = () => jobs.filter(one => balanceOf(one) > 0);
  const owed = () => cents(sum(owing(), balanceOf));
  // One filter with alternatives, so a job that meets several of them, such as being made and
  // completed today, is counted once.
  const todays = () =>
    jobs.filter(
      ({ state, created, completed, due_date }) =>
        state === 'in_progress' ||
        created === day() ||
        completed === day() ||
        (state === 'accepted' && due_date === day()),
    );
  const row = (job: Job) => ({
    id: job.id,
    name: job.name,
    state: job.state,
    customer: customerOf(job),
    quoted_price: job.quoted_price,
    deposit_paid: hasDeposit(job),
    due_date: job.due_date,
  });
  // Copies first, because reverse() works in place and would otherwise disturb the order of the
  // shared jobs list.
  const newest = (list: Job[]) => [...list].reverse();
  const templateName = ({ template_id }: Job) =>
    template_id ? byId(templates, template_id).name : undefined;
  const usersOf = (material_id: number) =>
    templates
      .filter(({ needs }) => needs.some(([id]) => id === material_id))
      .map(({ name }) => ({ name }));

  // A handler gets the call's input and the person asking. The checks in them rely on refuse() not
  // returning, since nothing after a refusal stops the code from going on to change data.
  return [
    on(jobsDashboard, (_, who) => {
      // The month's cost below is sales less net profit, so it includes general expenses as well
      // as job costs.
      const { sums } = figures(startOf('month'));
      // Late jobs are shown to whoever opens the dashboard, while the alerts about cost need the
      // business right. For those, a job without a completion date counts as 0 days old and stays
      // listed; a completed one drops out after 30 days.
      const late = jobs.filter(isLate);
      return {
        today: {
          jobs: todays().length,
          revenue: figures(day()).sums.sales,
          collected: takings(day()).collected,
        },
        active: {
          in_progress: jobs.filter(one => one.state === 'in_progress').length,
          quoted: jobs.filter(one => one.state === 'quoted').length,
          overdue: late.length,
        },
        mtd: {
          revenue: sums.sales,
          cost: cents(sums.sales - sums.net_profit),
          profit: sums.net_profit,
          margin: sums.net_margin,
        },
        alerts: [
          ...late.map(job => ({
            type: 'overdue',
            message: `${job.name} is ${daysBetween(job.due_date ?? '', day())}d overdue`,
            amount: balanceOf(job),
            job_id: job.id,
          })),
          ...(may('business', who) ? jobs : [])
            .filter(one => isBelow(one) && daysBetween(one.completed ?? day(), day()) <= 30)
            .map(job => ({
              type: 'below_quote',
              message: `${job.name} cost more than its price`,
              amount: cents(actualCost(job) - job.quoted_price),
              job_id: job.id,
            })),
        ],
      };
    }),
    on(
      jobCreate,
      ({ customer_name, customer_phone, template_id, materials: lines, ...entry }) => {
        const name = customer_name.trim();
        if (!name) refuse('Customer name is required');
        // Written as a negation so that NaN is refused along with zero and negative prices.
        if (!(entry.quoted_price > 0)) refuse('Quoted price must be positive');
        if (entry.deposit_amount > entry.quoted_price) refuse('The deposit is more than the price');
        // Two people may share a phone, or a name.
        const known = customers.find(
          one =>
            one.name.toLowerCase() === name.toLowerCase() &&
            (!customer_phone || numberOf(customer_phone) === numberOf(one.phone)),
        );
        // With a phone given, both name and number must match; without one, the name alone is
        // enough. Numbers are compared by their last nine digits, so +254 712 000 601 and 0712 000
        // 601 are the same.
        const customer = known ?? { id: nextId(customers), name, phone: customer_phone };
        const job = addJob(
          {
            state: 'quoted',
            customer_id: customer.id,
            template_id: template_id || undefined,
            description: entry.description,
            quoted_price: entry.quoted_price,
            estimated_hours: entry.estimated_hours,
            deposit_amount: entry.deposit_amount,
            due_date: entry.due_date || undefined,
            created: day(),
            assigned: entry.assigned_worker_ids,
          },
          lines,
        );
        // Stored only once addJob has returned, so that a failure there does not leave a customer
        // without a job.
        if (!known) customers.push(customer);
        return { name: job.name, margin_pct: marginIn(job) };
      },
      'customer_name',
    ),
    on(jobsToday, () => {
      const list = todays();
      return {
        jobs: newest(list).map(row),
        counts: {
          total: list.length,
          in_progress: list.filter(one => one.state === 'in_progress').length,
          completed: list.filter(one => one.state === 'completed').length,
        },
      };
    }),
    on(jobsAll, ({ state }) => {
      const list = jobs.filter(one => !state || one.state === state);
      return { jobs: newest(list).map(row), total: list.length };
    }),
    on(jobUpdate, ({ id, state }, who) => {
      // The checks come before the first assignment, so a refused move leaves the job as it was.
      // Cancelling needs the day right, while the other moves do not ask for one.
      const job = byId(jobs, id, 'job');
      if (state === 'cancelled' && !may('day', who)) refuse('Ask the owner to cancel a job');
      if (!MOVES.includes(job.state)) refuse(`${job.name} is ${job.state} already`);
      if (job.state === state) refuse(`${job.name} is there already`);
      job.state = state;
      if (state === 'cancelled') job.cancelled = day();
      if (state === 'completed') {
        // From this date on the job counts as a sale, and its payments are no longer held for the
        // customer.
        job.completed = day();
        // Where nobody wrote down what it took, it took the materials that were planned.
        if (!job.labour.length) use(job, 1, day());
      }
      return { done: true };
    }),
    on(jobDetail, ({ id }) => {
      // Material totals follow lineCost: they show planned cost until hours are written down or
      // the job is completed, then actual cost. Until then they can add up to more than
      // actual_cost, which counts only what was used.
      const job = byId(jobs, id, 'job');
      return {
        ...row(job),
        template: templateName(job),
        description: job.description,
        estimated_hours: job.estimated_hours,
        actual_hours: cents(sum(job.labour, one => one.hours)),
        estimated_cost: job.estimated_cost,
        actual_cost: actualCost(job),
        margin_pct: marginIn(job),
        deposit_amount: job.deposit_amount,
        balance_due: balanceOf(job),
        materials: job.materials.map(line => ({
          id: line.id,
          material: byId(materials, line.material_id).name,
          est_qty: line.est_qty,
          act_qty: line.act_qty,
          total: lineCost(job, line),
        })),
        labour: job.labour.map(one => ({
          id: one.id,
          worker: nameOf(one.by),
          hours: one.hours,
          date: one.date,
          total: hourCost(one),
        })),
        assigned_to: job.assigned.map(by => ({ name: nameOf(by) })),
      };
    }),

    on(jobMoney, ({ period }) => ({
      ...takings(period === 'today' ? day() : startOf(period)),
      owed: owed(),
    })),
    on(jobsOwed, () => ({
      total: owed(),
      count: owing().length,
      jobs: owing().map(job => ({
        id: job.id,
        name: job.name,
        customer: customerOf(job),
        days_overdue: job.due_date ? Math.max(0, daysBetween(job.due_date, day())) : 0,
        balance_due: balanceOf(job),
      })),
    })),
    on(jobSettle, ({ job_id, amount, method }) => {
      const job = byId(jobs, job_id, 'job');
      if (!(amount > 0)) refuse('The amount must be more than 0');
      // Stops overpayment, and also turns away payments on quoted or cancelled jobs, whose balance
      // is 0.
      if (amount > balanceOf(job)) refuse(`${job.name} owes less than that`);
      payments.push({ job_id: job.id, date: day(), amount, method });
      return { done: true };
    }),
    on(jobDeposits, () => {
      // heldFor doubles as the filter, as an amount of 0 is falsy. In the reply, deposit_amount is
      // the money actually held, not the deposit that was agreed.
      const held = jobs.filter(heldFor);
      return {
        total_held: cents(sum(held, heldFor)),
        count: held.length,
        jobs: held.map(job => ({ ...row(job), deposit_amount: heldFor(job) })),
      };
    }),
    on(jobDepositClose, ({ job_id, by }) => {
      const job = byId(jobs, job_id, 'job');
      if (job.state !== 'cancelled') refuse(`${job.name} is not cancelled`);
      // Also stops a second closing: after a refund the payments sum to 0, and after keeping the
      // deposit the kept date makes the held amount 0.
      if (!heldFor(job)) refuse(`Nothing is held for ${job.name}`);
      // Keeping the deposit leaves the payments alone and only sets the date by which figures()
      // counts them as income. Giving it back books the opposite amount today, so 29000 held
      // becomes a payment of -29000 under the chosen method.
      if (by === 'kept') job.kept = day();
      else payments.push({ job_id, date: day(), amount: -heldFor(job), method: by });
      return { done: true };
    }),
    on(jobCloseDay, ({ counted_cash: counted }) => {
      const { cash, collected } = takings(day());
      const spent = since(expenses, day());
      // Only cash counts for the drawer, and cash refunds are already inside the takings as
      // negative payments. With 5200 taken and 1000 spent in cash, 4200 is expected; counting 4000
      // gives a variance of -200, a shortfall.
      const expected = cents(cash - total(spent.filter(one => one.method === 'cash')));
      return {
        expected,
        counted,
        variance: cents(counted - expected),
        day_summary: {
          jobs_count: todays().length,
          total_collected: collected,
          expenses: total(spent),
        },
      };
    }),
    on(jobExpenses, ({ period }) => {
      // since() returns a new array, so reversing it in place leaves the stored expenses in order.
      const list = since(expenses, startOf(period)).reverse();
      return { total: total(list), expenses: list };
    }),
    on(
      jobExpense,
      ({ client_ref: _, ...entry }) => {
        if (!(entry.amount > 0)) refuse('The amount must be more than 0');
        // The id and date follow the spread, so they win over anything of that name in the input.
        // client_ref has been dropped before this.
        expenses.push({ ...entry, id: nextId(expenses), date: day() });
        return { done: true };
      },
      'name',
    ),

    on(jobCustomers, ({ search }) => ({
      customers: customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(customer => {
          // Money paid on any of the customer's jobs counts, less refunds. A customer without jobs
          // gets no last_job_date.
          const own = jobs.filter(one => one.customer_id === customer.id);
          return {
            ...customer,
            jobs_count: own.length,
            total_spent: cents(sum(own, paidOn)),
            last_job_date: own
              .map(one => one.created)
              .sort()
              .at(-1),
          };
        }),
    })),
    on(jobCustomer, ({ id }) => {
      const customer = byId(customers, id, 'customer');
      const own = jobs.filter(one => one.customer_id === customer.id);
      return {
        customer,
        total_spent: cents(sum(own, paidOn)),
        outstanding: cents(sum(own, balanceOf)),
        jobs: newest(own).map(row),
      };
    }),

    on(jobsBelowQuote, () => ({
      jobs: newest(jobs.filter(isBelow)).map(job => ({
        ...row(job),
        actual_cost: actualCost(job),
        margin_pct: marginIn(job),
      })),
    })),
    on(jobProfitability, ({ period }) => {
      // The average gives each job equal weight regardless of its price: margins of 20 and 35
      // average 27.5. An empty period answers 0 instead of dividing by zero.
      const list = newest(completed(startOf(period)));
      return {
        avg_margin: list.length ? Math.round((sum(list, marginIn) / list.length) * 10) / 10 : 0,
        below_quote_count: list.filter(isBelow).length,
        jobs: list.map(job => ({
          id: job.id,
          name: job.name,
          customer: customerOf(job),
          template: templateName(job),
          quoted: job.quoted_price,
          actual_cost: actualCost(job),
          margin_pct: marginIn(job),
        })),
      };
    }),
    on(jobProfit, ({ period }) => {
      const span: Span = period;
      // The prior period ends where this one starts, and since the end is excluded, that day is
      // counted only here.
      const { sums, breakdown } = figures(startOf(span));
      return {
        ...sums,
        expenses_breakdown: breakdown,
        prior_period: figures(startOf(span, -1), startOf(span)).sums,
      };
    }),
    on(jobPriceImpact, () => ({
      changes: [...changes].reverse().map(({ material_id, date, old_price, new_price }) => {
        const material = byId(materials, material_id);
        // Unit prices before and after the change, because job lines hold prices per unit and not
        // per pack.
        const [before, price] = [old_price, new_price].map(pack_price =>
          unitPrice({ ...material, pack_price }),
        ) as [number, number];
        // Only unfinished jobs planned below the new price are affected. Three sheets planned at
        // 3700 and now at 4200 cost 1500 extra. After rises from 100 to 110 to 130, a line planned
        // at 100 shows 10 under the first and 20 under the second, because the later one starts
        // from the higher of the old price and the planned price.
        return {
          material: material.name,
          pct_change: Math.round(((new_price - old_price) / old_price) * 1000) / 10,
          old_price,
          new_price,
          date,
          affected_templates: usersOf(material_id),
          affected_jobs: jobs
            .filter(one => MOVES.includes(one.state) && one.created <= date)
            .flatMap(({ name, materials: lines }) =>
              lines
                .filter(line => line.material_id === material_id && line.price < price)
                // An earlier rise has a line of its own.
                .map(line => ({
                  name,
                  extra: costOf(line.est_qty, price - Math.max(before, line.price)),
                })),
            ),
        };
      }),
    })),

    on(myJobs, (_, who) => ({
      jobs: jobs
        .filter(one => MOVES.includes(one.state) && one.assigned.includes(who.id))
        .map(job => ({
          id: job.id,
          name: job.name,
          state: job.state,
          description: job.description,
          hours_logged: cents(
            sum(
              job.labour.filter(one => one.by === who.id),
              one => one.hours,
            ),
          ),
          due_date: job.due_date,
        })),
    })),
    on(myHours, ({ period }, who) => {
      // Earnings use the hourly rate alone. The overhead in the same entry is a cost to the
      // workshop and not pay.
      const mine = jobs.flatMap(({ id, name, labour }) =>
        since(labour, startOf(period))
          .filter(one => one.by === who.id)
          .map(({ hours, rate, date }) => ({
            job_id: id,
            job: name,
            date,
            hours,
            earnings: costOf(hours, rate),
          })),
      );
      const sums = (list: typeof mine) => ({
        hours: cents(sum(list, one => one.hours)),
        earnings: cents(sum(list, one => one.earnings)),
      });
      const all = sums(mine);
      // by_job has a row for each labour entry, so a job appears again for further entries. by_day
      // merges entries of the same date, in ascending order.
      return {
        total_hours: all.hours,
        total_earnings: all.earnings,
        by_job: mine.map(({ date: _, ...one }) => one),
        by_day: [...new Set(mine.map(one => one.date))]
          .sort()
          .map(date => ({ date, ...sums(mine.filter(one => one.date === date)) })),
      };
    }),

    on(jobMaterials, () => ({
      materials: materials.map(one => ({ ...one, unit_price: unitPrice(one) })),
    })),
    on(jobMaterialPrice, ({ id, pack_price }) => {
      const material = byId(materials, id, 'material');
      if (!(pack_price > 0)) refuse('Enter a valid price');
      // The change must be logged before pack_price is overwritten, as the old price is read from
      // the material. Saving the same price again logs nothing, so no change of 0 percent appears
      // in the price impact.
      if (pack_price !== material.pack_price)
        changes.push({
          material_id: material.id,
          date: day(),
          old_price: material.pack_price,
          new_price: pack_price,
        });
      material.pack_price = pack_price;
      return { affected_templates: usersOf(material.id) };
    }),
    on(jobTemplates, () => ({
      templates: templates.map(({ needs, ...template }) => {
        // Templates are costed at today's unit prices, unlike jobs, which keep the prices of the
        // day they were made. A new material price therefore shows here at once.
        const lines = needs.map(([material_id, quantity], i) => {
          const material = byId(materials, material_id);
          return {
            id: i + 1,
            material_id,
            material_name: material.name,
            quantity,
            unit: material.unit,
            unit_price: unitPrice(material),
          };
        });
        return {
          ...template,
          computed_cost: estimate(
            lines.map(one => ({ ...one, qty: one.quantity })),
            template.estimated_hours,
          ),
          materials: lines,
        };
      }),
    })),
    on(jobStaff, () => ({
      staff: staff.map(one => ({
        id: one.id,
        name: one.name,
        role: one.role ?? roleIn(one, 'jobcosting'),
        hourly_rate: rates[one.id],
      })),
    })),
    on(jobSettings, () => ({ ...settings, business_name: practice.name })),
    on(jobSettingsSave, entry => {
      if (entry.day_rollover > 23) refuse('The rollover hour is from 0 to 23');
      // Writes into the existing object because jobSettings reads the same one. Settings absent
      // from the entry keep their value.
      Object.assign(settings, entry);
      return { done: true };
    }),
  ];
}
