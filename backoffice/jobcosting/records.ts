/*
 * Builds the workshop's books in memory and the functions that work out figures from them.
 * `openRecords` goes in a fixed order: prices first, then jobs, which need materials and
 * templates, then money, which needs jobs and payments. The results are merged into one object
 * that the handlers share. Functions such as `paidOn` and `figures` hold on to the same arrays, so
 * changes must be made in place; replacing an array would leave them reading the old one.
 */
import type { Person } from '../../src/core/staff';
import type { Figures, State } from '../../src/verticals/jobcosting/calls';
import { estimate, LABOUR_RATE } from '../../src/verticals/jobcosting/sums';
import { byId, byName, cents, day, during, nextId, percent, totalOf } from '../practice';
import { CUSTOMERS, EXPENSES, JOBS, MATERIALS, PAYMENTS, TEMPLATES } from './history';

/** The workshop's books: every figure on its screens is worked out from the jobs, the payments and the expenses. */

interface Used {
  id: number;
  material_id: number;
  /**
   * The planned quantity, which stays as it was when the job was added.
   */
  est_qty: number;
  /**
   * The price per unit on the day the job was added, so later price changes leave the job alone.
   */
  price: number;
  /**
   * Starts at 0 and is filled in by `use`.
   */
  act_qty: number;
}

export interface Job {
  id: number;
  name: string;
  state: State;
  customer_id: number;
  template_id?: number;
  description: string;
  quoted_price: number;
  estimated_cost: number;
  estimated_hours: number;
  deposit_amount: number;
  due_date?: string;
  created: string;
  /**
   * Set once the work is done. The cost functions test this date, not the state, to tell a
   * finished job from a running one.
   */
  completed?: string;
  materials: Used[];
  /**
   * Each entry keeps its own rate. A non-empty list also tells `lineCost` that actual quantities
   * count.
   */
  labour: { id: number; by: number; hours: number; date: string; rate: number }[];
  assigned: number[];
}

/**
 * Work that was agreed but is not finished; only such a job can be late.
 */
const OPEN: State[] = ['accepted', 'in_progress'];
export const MOVES: State[] = ['quoted', ...OPEN];

/**
 * Compares day strings as text. A job due today is not late yet.
 */
export const isLate = ({ state, due_date }: Job) =>
  OPEN.includes(state) && due_date !== undefined && due_date < day();

/** What was planned, until something was written down. */
export const lineCost = (job: Job, { est_qty, price, act_qty }: Used) =>
  cents((job.labour.length || job.completed ? act_qty : est_qty) * price);
/** Without a share of the rent, which counts among the expenses. */
export const hourCost = ({ hours, rate }: Job['labour'][number]) => cents(hours * rate);
/**
 * Counts only what was used and worked, so it is 0 for a job not yet started, even though
 * `lineCost` shows planned amounts for it. Each line is rounded before adding, to match the lines
 * on the screen.
 */
export const actualCost = (job: Job) =>
  cents(
    totalOf(job.materials, one => cents(one.act_qty * one.price)) + totalOf(job.labour, hourCost),
  );
/** Until a job is done, it is expected to cost what was planned, or more. */
export const marginIn = (job: Job) => {
  // The estimate is a floor while the job runs: 2000 spent of an estimated 7000 still counts as
  // 7000, and 8000 spent counts as 8000.
  const cost = Math.max(actualCost(job), job.completed ? 0 : job.estimated_cost);
  return percent(job.quoted_price - cost, job.quoted_price);
};
export const isBelow = (job: Job) => actualCost(job) > job.quoted_price;

/**
 * 950 for a pack of 6 gives 158.33 each. A pack size of 0 or none counts as 1, which avoids
 * dividing by 0.
 */
export const unitPrice = (pack: { pack_price: number; pack_size: number }) =>
  cents(pack.pack_price / (pack.pack_size || 1));

/** What the materials cost, and what goes into the jobs that are made again and again. */
function openPrices() {
  const materials = MATERIALS.map((one, i) => ({ ...one, id: i + 1 }));
  // The ids are places in the materials table, and each new price equals the pack price there, so
  // the log ends at the current prices.
  const changes = [
    { material_id: 15, date: day(16), old_price: 3500, new_price: 3800 },
    { material_id: 5, date: day(9), old_price: 3700, new_price: 4200 },
    { material_id: 18, date: day(5), old_price: 1000, new_price: 900 },
  ];

  // Here `needs` is a column name, and `[needs]: qty` reads that column from each material. Empty
  // cells are dropped: `grill` gives four lines, with 18 of flat bar as the first.
  const templates = TEMPLATES.map(({ needs, ...template }, i) => ({
    id: i + 1,
    ...template,
    needs: materials.flatMap(({ id, [needs]: qty }) => (qty ? [{ material_id: id, qty }] : [])),
  }));

  return { materials, changes, templates };
}
type Prices = ReturnType<typeof openPrices>;

/** Who ordered what, what went into it and what was paid. */
function openJobs(staff: Person[], { materials, templates }: Prices) {
  const customers = CUSTOMERS.map((name, i) => ({ id: i + 1, name, phone: `0712 000 ${601 + i}` }));
  const jobs: Job[] = [];
  const payments: { job_id: number; date: string; amount: number; method: string }[] = [];
  // Pay per hour by staff id; past work by someone not listed falls back to `LABOUR_RATE`.
  const rates: Record<number, number> = { 2: 400, 3: 300 };
  const settings = {
    target_margin: 30,
    overhead_rate: 80,
    default_deposit_pct: 50,
    day_rollover: 18,
    deposit_required: true,
  };

  const nameOf = (id: number) => staff.find(one => one.id === id)?.name ?? 'Former staff';
  const paidOn = ({ id }: Job) => totalOf(payments.filter(one => one.job_id === id));
  // Nothing is owed on a quoted or cancelled job. A door at 21500 with 10750 and 6450 paid leaves
  // 4300.
  const balanceOf = (job: Job) =>
    [...OPEN, 'completed'].includes(job.state) ? cents(job.quoted_price - paidOn(job)) : 0;
  /** Money for work that is not done belongs to the customer. */
  const heldFor = (job: Job) => (MOVES.includes(job.state) ? paidOn(job) : 0);

  /** A job wherever jobs are listed. */
  const rowOf = (job: Job) => ({
    id: job.id,
    name: job.name,
    state: job.state,
    customer: byId(customers, job.customer_id).name,
    template: job.template_id ? byId(templates, job.template_id).name : undefined,
    quoted_price: job.quoted_price,
    deposit_paid: job.deposit_amount > 0 && paidOn(job) >= job.deposit_amount,
    due_date: job.due_date,
  });
  // Work in progress counts whatever its date, next to what was ordered or finished today.
  const todays = () =>
    jobs.filter(one => one.state === 'in_progress' || [one.created, one.completed].includes(day()));

  const addJob = (
    entry: Omit<Job, 'id' | 'name' | 'estimated_cost' | 'materials' | 'labour'>,
    lines: { material_id: number; qty: number }[],
  ) => {
    const id = nextId(jobs);
    const used = lines.map(({ material_id, qty }, i) => {
      const price = unitPrice(byId(materials, material_id, 'material'));
      return { id: i + 1, material_id, est_qty: qty, price, act_qty: 0 };
    });
    const title = entry.template_id ? byId(templates, entry.template_id).name : 'Custom job';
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
  const use = (job: Job, share: number) => {
    // Sets the quantity instead of adding to it, so a second call replaces the first. Materials
    // planned in whole numbers stay whole: 24 ft at 15/16 is 22.5 and becomes 23, while 7.5 m at
    // 1.3 becomes 9.75.
    for (const line of job.materials) {
      const used = line.est_qty * share;
      line.act_qty = Number.isInteger(line.est_qty) ? Math.round(used) : cents(used);
    }
  };

  for (const { state, done, hours, ...past } of JOBS) {
    const { id, needs, default_price, estimated_hours } = byName(templates, past.job);
    // `??` keeps a written 0 apart from an empty cell; only the latter falls back to the planned
    // hours or, if unfinished, to 0.
    const worked = hours ?? (done === undefined ? 0 : estimated_hours);
    const job = addJob(
      {
        state,
        customer_id: byName(customers, past.customer).id,
        template_id: id,
        description: '',
        quoted_price: default_price,
        estimated_hours,
        deposit_amount: default_price / 2,
        due_date: day(past.due),
        created: day(past.ago),
        completed: done === undefined ? undefined : day(done),
        assigned: id % 2 ? [3] : [2, 3],
      },
      needs,
    );
    // Without hours the job keeps an empty labour list, so its lines go on showing planned
    // amounts.
    if (!worked) continue;
    use(job, worked / estimated_hours);
    // Hours are shared equally among the workers: 31 hours for two are 15.5 each. For an
    // unfinished job they are dated yesterday.
    job.labour = job.assigned.map((by, i) => ({
      id: i + 1,
      by,
      hours: worked / job.assigned.length,
      date: day(done ?? 1),
      rate: rates[by] ?? LABOUR_RATE,
    }));
  }
  for (const { job, ago, share, method } of PAYMENTS) {
    // Runs after the jobs are in, as it needs their price, and relies on `nextId` having numbered
    // them from 1 in table order.
    const amount = cents(byId(jobs, job).quoted_price * share);
    payments.push({ job_id: job, date: day(ago), amount, method });
  }

  return {
    customers,
    jobs,
    payments,
    rates,
    settings,
    nameOf,
    paidOn,
    balanceOf,
    heldFor,
    rowOf,
    todays,
    addJob,
    use,
  };
}
type Jobs = ReturnType<typeof openJobs>;

/** What came in, what was spent and what is left. */
function openMoney({ jobs, payments, balanceOf }: Jobs) {
  const expenses = EXPENSES.map(({ ago, note = '', ...expense }, i) => ({
    id: i + 1,
    ...expense,
    note,
    date: day(ago),
    method: 'cash',
  }));

  // Goes by the day of completion, so sales fall on that day whatever the day of order or payment.
  const completed = (from: string, to?: string) => during(jobs, job => job.completed, from, to);

  /** What was earned and spent. */
  const figures = (from: string, to?: string) => {
    const list = completed(from, to);
    const sales = totalOf(list, one => one.quoted_price);
    const cost_of_sales = totalOf(list, actualCost);
    const gross_profit = cents(sales - cost_of_sales);
    const spent = during(expenses, from, to);
    // Lists only categories with spending in the period, in the order they first occur.
    const breakdown = [...new Set(spent.map(one => one.category))].map(category => ({
      category,
      amount: totalOf(spent.filter(one => one.category === category)),
    }));
    // The expenses come off here once, as a whole; they are not part of the cost of a job.
    const net_profit = cents(gross_profit - totalOf(spent));
    const sums: Figures = {
      sales,
      cost_of_sales,
      gross_profit,
      gross_margin: percent(gross_profit, sales),
      net_profit,
      net_margin: percent(net_profit, sales),
    };
    return { sums, breakdown };
  };

  const takings = (from: string) => {
    // Goes by the day of payment, so deposits count before the work is done. `credit` is
    // different: it is what is still unpaid on jobs completed in that time.
    const list = during(payments, from);
    const by = (method: string) => totalOf(list.filter(one => one.method === method));
    return {
      collected: totalOf(list),
      cash: by('cash'),
      mpesa: by('mpesa'),
      credit: totalOf(completed(from), balanceOf),
    };
  };
  const owing = () => jobs.filter(one => balanceOf(one) > 0);
  const owed = () => totalOf(owing(), balanceOf);

  return { expenses, completed, figures, takings, owing, owed };
}

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[]) {
  const prices = openPrices();
  const jobs = openJobs(staff, prices);
  // Later spreads would win over earlier ones, so names must stay distinct across the three parts.
  return { ...prices, ...jobs, ...openMoney(jobs) };
}
