/*
 * Builds the live books of the workshop from the opening tables and hands them out with the
 * helpers that read and change them. Settings come first, since their rates price the labour of
 * the opening jobs; those jobs then get their cloth through priced, the same helper that new
 * orders use. Totals and margins are worked out on demand by orderOf, so a job needs no update
 * when a line of cloth is added. The lists are shared, and callers change them in place.
 */
import type { Person } from '../../src/core/staff';
import type { ClothLine } from '../../src/verticals/tailor/counter/calls';
import type { Order, Settings } from '../../src/verticals/tailor/orders';
import { at, byId, cents, day, nextId, now, type Profile, refuse, totalOf } from '../practice';
import {
  AUDIT,
  type Entry,
  EXPENSES,
  JOB_TYPES,
  MACHINES,
  MATERIALS,
  MEASURED,
  ORDERS,
  OWN_CLOTH,
  PHONES,
} from './history';

/** The workshop's books: every figure on its screens follows from these tables. */

type Derived = 'order_number' | 'payment_status' | 'total_cost' | 'margin';

/**
 * The stored form of an order. The derived fields are left out so that they cannot fall out of
 * step with the figures behind them.
 */
export interface Job extends Required<Omit<Order, Derived>> {
  overhead_cost: number;
  /** Cloth of the shop at the price of that day. */
  materials: (ClothLine & { cost: number })[];
  /**
   * Absent until the order is handed over.
   */
  collected_on?: string;
}

/**
 * Numbers rows from 1 by position; an id already in the row would win, as it is spread last. Each
 * row is copied, so later edits do not reach the opening tables.
 */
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
  // Gives an empty name for a missing or unknown id.
  const nameOf = (id?: number) => staff.find(person => person.id === id)?.name ?? '';

  /** What a line costs the shop: nothing where the customer brought the cloth. */
  const priced = (line: ClothLine) => {
    // The negation also catches a missing quantity and NaN.
    if (!(line.quantity > 0)) refuse('How much cloth?');
    if (line.is_customer_supplied) return { ...line, cost: 0 };
    const { name, cost } = byId(MATERIALS, line.material_id, 'material');
    // The cost is for the whole line, not for one unit: 3.5 metres at 450 make 1,575. It is fixed
    // at this moment, and the material's name replaces any description given.
    return { ...line, description: name, cost: cents(cost * line.quantity) };
  };

  // The hour of recording is spread by id over nine hours: order 1 gets 8:15, order 9 gets 16:15
  // and order 10 starts again at 8:15.
  const jobs: Job[] = ORDERS.map(
    ({ taken, promised, collected, hours, cloth, worker_id, ...order }) => ({
      deposit_amount: 0,
      balance_paid: 0,
      ...order,
      customer_phone: PHONES[order.customer_name] ?? '',
      collection_date: promised === undefined ? 'False' : day(promised),
      labour_cost: hours * settings.labour_rate,
      overhead_cost: hours * settings.overhead_rate,
      materials: [
        ...(cloth?.split(' ') ?? []).map(line => {
          // '3:3.5' becomes material 3 and quantity 3.5. A part without a colon gets quantity 0,
          // which priced refuses.
          const [material_id, quantity = 0] = line.split(':').map(Number);
          return priced({ material_id, quantity });
        }),
        ...OWN_CLOTH.filter(({ order_id }) => order_id === order.id).map(({ order_id, ...line }) =>
          priced({ ...line, is_customer_supplied: true }),
        ),
      ],
      assigned_worker_name: nameOf(worker_id),
      recorded_at: at(taken, `${8 + ((order.id - 1) % 9)}:15`),
      collected_on: collected === undefined ? undefined : day(collected),
    }),
  );
  /** The cash that came in. */
  const drawer = ORDERS.flatMap(({ taken, collected = taken, ...order }) => [
    { date: day(taken), amount: order.deposit_amount },
    { date: day(collected), amount: order.balance_paid },
  ]);

  const clothCost = (job: Job) => totalOf(job.materials, ({ cost }) => cost);
  const numberOf = (job: Job) => `T-${100 + job.id}`;

  const orderOf = (job: Job): Order => {
    // For order 5 this is 2,060 + 2,900 + 600 = 5,560, and the price of 4,300 leaves a margin of
    // -1,260.
    const total_cost = cents(clothCost(job) + job.labour_cost + job.overhead_cost);
    return {
      ...job,
      order_number: numberOf(job),
      payment_status: job.deposit_amount ? 'deposit' : 'unpaid',
      total_cost,
      margin: cents(job.quoted_price - total_cost),
    };
  };

  // The time and the staff id become a date and a name, which is the form that log writes too.
  const audit = withIds<Entry & { user_name: string; create_date: string }>(
    AUDIT.map(({ ago, time, by, ...entry }) => ({
      ...entry,
      user_name: nameOf(by),
      create_date: at(ago, time),
    })),
  );

  return {
    settings,
    materials: MATERIALS,
    jobTypes: withIds(JOB_TYPES),
    jobs,
    drawer,
    audit,
    priced,
    clothCost,
    numberOf,
    orderOf,
    // A function and not a list, so that each call sees the jobs as they are now.
    orders: () => jobs.map(orderOf),
    expenses: withIds(
      EXPENSES.map(({ ago, lasts, ...expense }) => ({
        ...expense,
        expense_date: day(ago),
        is_capital: Boolean(lasts),
      })),
    ),
    machines: withIds(MACHINES),
    measurements: withIds(
      MEASURED.map(({ ago, ...measured }) => ({
        ...measured,
        measurement_date: day(ago),
        measured_by: 'Amina Hassan',
      })),
    ),
    // Returns the stored job itself, which is how the counter's changes to status, balance and
    // cloth are kept.
    jobOf: (id: number) => byId(jobs, id, 'order'),
    // Adds at the end, which keeps the list oldest first as the audit screen expects.
    log(who: Person, entry: Entry) {
      audit.push({
        ...entry,
        id: nextId(audit),
        user_name: who.name,
        create_date: now(),
      });
    },
  };
}

/**
 * Taken from the return value, so a new book or helper above reaches the other modules without a
 * second declaration.
 */
export type Records = ReturnType<typeof openRecords>;
