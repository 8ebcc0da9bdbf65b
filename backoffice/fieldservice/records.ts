/*
 * Builds the tables of a field service business in memory and works out jobs, invoices, commission
 * and due visits from them. The text tables become customers, services, stock and contracts first,
 * then the past jobs are replayed through record and invoice, the same helpers that are handed out
 * for later use. Amounts, names and promise dates aren't stored on a job but derived from it,
 * while its state, done_at, due and paid fields decide which lists it falls in. Callers share the
 * returned arrays, so a change made by one is seen by the others.
 */
import { type Person, roleIn } from '../../src/core/staff';
import { addDays } from '../../src/kit/format';
import type { JobState, Method, Part, Service } from '../../src/verticals/fieldservice/calls';
import type { JobCard, JobEntry } from '../../src/verticals/fieldservice/jobs/calls';
import type { Invoice } from '../../src/verticals/fieldservice/money/calls';
import type { Config } from '../../src/verticals/fieldservice/office/calls';
import {
  at,
  byId,
  byName,
  cents,
  day,
  dayAt,
  during,
  nextId,
  now,
  startOf,
  table,
  totalOf,
} from '../practice';

/** The field service's books: every figure on its screens follows from these tables. */

export interface JobRecord
  extends Pick<
    JobCard,
    'id' | 'state' | 'priority' | 'site_address' | 'description' | 'corrections'
  > {
  customer_id: number;
  service_id: number;
  technician_id?: number;
  /** Who took it in. */
  taken_by?: number;
  contract_id?: number;
  /** What the service cost when the job was recorded: a new price list changes no old job. */
  price: number;
  at: string;
  /**
   * The reports, the unpaid list and the overdue list test this field, not the state, to tell
   * finished work.
   */
  done_at?: string;
  /** The day on which its invoice is due; without one there is no invoice. */
  due?: string;
  /**
   * Its presence makes an invoice show as paid, unless the job is voided.
   */
  paid?: { method: Method; at: string };
  parts: (Part & { at: string })[];
}

/**
 * Row order matters: ids are given by position from 1, and the contracts and jobs below point to
 * customers by that number. Add new rows at the end, or those references move to another customer.
 */
const CUSTOMERS = table<{ name: string; address?: string; site_notes?: string }>()(`
  name              | address                      | site_notes
  Grace Njeri       | Section 58, house 14         | The dog is loose until eight
  Kwetu Hotel       | Kenyatta Avenue, Nakuru      | Ask for the manager at the back gate
  Peter Kiptoo      | Milimani, plot 7             |
  Baraka Academy    | Lanet, off the Nairobi road  | Not during the morning break
  Mary Achieng      | Free Area, block C4          |
  Rift Dairy        | Industrial Area, gate 3      | Sign in at the guard
  Joseph Mwangi     | Kiamunyi, last house         |
  Fatuma Ali        | Bondeni, shop 22             |
  St. Luke's Clinic | Naka estate                  |
  Daniel Rono       | Njoro town                   |
  Lucy Wambui       |                              |
`);

/**
 * A service_id in the jobs is the position in this list, so 5 is Pump service. The seeded jobs
 * copy their price and description from here.
 */
const SERVICES = table<Omit<Service, 'id'>>()(`
  name                 | price | duration_hours | description
  Pipe repair          | 2500  | 2              | Leaks, taps and blocked drains
  Electrical fault     | 3000  | 1.5            | Finding and mending a fault
  Fridge repair        | 3500  | 2.5            |
  Water heater service | 2800  | 1.5            | Cleaning, and a test of the thermostat
  Pump service         | 6500  | 4              | Borehole and booster pumps
  Generator service    | 5500  | 3              | Oil, filters and a run under load
`);

/**
 * Jobs find their part here by name, so renaming an item means renaming it in the jobs table too.
 */
const STOCK = table<{
  name: string;
  unit_cost: number;
  sell_price: number;
  bought: number;
  reorder_level: number;
}>()(`
  name            | unit_cost | sell_price | bought | reorder_level
  Ball valve      | 350       | 600        | 14     | 4
  Circuit breaker | 450       | 800        | 10     | 3
  Thermostat      | 1200      | 1950       | 6      | 3
  Refrigerant gas | 900       | 1800       | 9      | 3
  Float switch    | 850       | 1500       | 5      | 2
  Oil filter      | 650.5     | 1100       | 6      | 5
`);

/** The next visit is due in so many days. */
const CONTRACTS = table<{
  name: string;
  customer_id: number;
  services: string;
  amount: number;
  cycle: 'monthly' | 'quarterly';
  state: string;
  /**
   * Negative when the visit was missed: -1 puts it on yesterday.
   */
  in_days: number;
}>()(`
  name             | customer_id | services                           | amount | cycle     | state     | in_days
  Hotel pumps      | 2           | Pump service, Water heater service | 9000   | monthly   | active    | -1
  School generator | 4           | Generator service                  | 6500   | quarterly | active    | 0
  Cold room        | 6           | Fridge repair, Electrical fault    | 12500  | monthly   | active    | 9
  Clinic power     | 9           | Generator service                  | 7500   | monthly   | suspended | 20
`);

/** The jobs of the last months, and how each stands now. Where `paid` says how, it is paid. */
const JOBS = table<{
  /**
   * Days before today on which the job was taken in. Rows run from the oldest to the newest, so
   * ids rise with time and the lists can show the newest first by reversing.
   */
  ago: number;
  customer_id: number;
  service_id: number;
  technician_id?: number;
  contract_id?: number;
  part?: string;
  /**
   * Blank means paid, the default that the loop below fills in.
   */
  state?: JobState;
  paid?: Method;
}>()(`
  ago | customer_id | service_id | technician_id | contract_id | part            | state       | paid
  95  | 10          | 5          | 3             |             | Float switch    | invoiced    |
  52  | 8           | 3          | 3             |             | Refrigerant gas | invoiced    |
  32  | 2           | 5          | 4             | 1           |                 |             | mpesa
  29  | 1           | 1          | 3             |             | Ball valve      |             | mpesa
  27  | 7           | 4          | 3             |             |                 |             | mpesa
  25  | 8           | 3          | 4             |             | Refrigerant gas | invoiced    |
  22  | 4           | 2          | 3             |             | Circuit breaker |             | mpesa
  21  | 6           | 3          | 4             | 3           |                 |             | mpesa
  18  | 1           | 4          | 4             |             | Thermostat      |             | cash
  16  | 3           | 1          | 3             |             |                 |             | mpesa
  13  | 7           | 1          | 3             |             | Ball valve      |             | cash
  11  | 9           | 6          | 3             | 4           | Oil filter      |             | mpesa
  9   | 11          | 1          | 4             |             | Ball valve      | voided      |
  7   | 4           | 4          | 4             |             | Thermostat      | invoiced    |
  5   | 3           | 5          | 4             |             | Float switch    |             | mpesa
  4   | 7           | 3          | 4             |             |                 | dispatched  |
  2   | 1           | 1          | 4             |             | Ball valve      | done        |
  1   | 5           | 4          | 3             |             |                 |             | cash
  1   | 11          | 1          |               |             |                 | new         |
  0   | 8           | 2          | 3             |             | Circuit breaker |             | cash
  0   | 3           | 4          | 4             |             | Thermostat      |             | mpesa
  0   | 10          | 1          | 3             |             | Ball valve      | done        |
  0   | 2           | 3          | 4             |             |                 | in_progress |
  0   | 4           | 1          | 3             |             |                 | dispatched  |
  0   | 9           | 2          |               |             |                 | new         |
`);

/** The reports cover this many days. */
const REPORTED = 30;

export const isToday = (moment = '') => dayAt(moment) === day();
export const chargedFor = (parts: readonly Part[]) =>
  totalOf(parts, part => part.sell_price * part.quantity);
export const costOf = (parts: readonly Part[]) =>
  totalOf(parts, part => part.cost_price * part.quantity);
export const partsIn = (jobs: readonly JobRecord[]) => jobs.flatMap(({ parts }) => parts);
/**
 * The price kept on the job plus its parts at selling price: a pipe repair at 2500 with one ball
 * valve at 600 comes to 3100.
 */
const amountOf = ({ price, parts }: JobRecord) => cents(price + chargedFor(parts));
export const amountIn = (jobs: readonly JobRecord[]) => totalOf(jobs, amountOf);
/**
 * Job 7 is JOB-0007; an id of more than four digits is shown in full.
 */
export const referenceOf = ({ id }: JobRecord) => `JOB-${String(id).padStart(4, '0')}`;
/**
 * An urgent job is promised for the day it came in, any other for two days later.
 */
const promisedIn = ({ at, priority }: JobRecord) => addDays(at, priority === 'urgent' ? 0 : 2);

export function openRecords(staff: Person[]) {
  // The defaults stand before the spread so that a row's own address or notes win.
  const customers = CUSTOMERS.map((customer, i) => ({
    phone: customer.name === 'Mary Achieng' ? '' : `0722 410 ${101 + i}`,
    address: '',
    site_notes: '',
    ...customer,
    id: i + 1,
  }));
  // Fresh objects for each set of records, so that an edited price doesn't reach the constant
  // table or other records opened from it.
  const services: Service[] = SERVICES.map((service, i) => ({ ...service, id: i + 1 }));
  const stock = STOCK.map((item, i) => ({ ...item, id: i + 1 }));
  // day counts backwards, so the sign is turned: in_days 9 becomes day(-9), nine days ahead.
  const contracts = CONTRACTS.map(({ in_days, ...contract }, i) => ({
    ...contract,
    id: i + 1,
    next: day(-in_days),
  }));
  const config: Config = {
    currency: 'KES',
    default_payment_terms: 7,
    arrears_grace_days: 7,
    commission_rate: 0.2,
    commission_basis: 'revenue_minus_parts',
  };
  const jobs: JobRecord[] = [];

  // No id gives an empty name, as for a job not yet assigned. An id that the staff list doesn't
  // hold gives 'Former staff', so old jobs can still be shown.
  const nameOf = (id?: number) =>
    id ? (staff.find(person => person.id === id)?.name ?? 'Former staff') : '';
  const customerOf = (job: { customer_id: number }) => byId(customers, job.customer_id, 'customer');
  const serviceOf = (job: { service_id: number }) => byId(services, job.service_id, 'service');

  // Puts a job at the end of the list and hands back the stored object itself. The loop below
  // relies on that: it adds parts, dates and the state afterwards.
  const record = (
    entry: Omit<JobEntry, 'client_ref' | 'customer_name' | 'customer_phone'> & {
      customer_id: number;
      taken_by?: number;
    },
    when = now(),
  ) => {
    const { price } = serviceOf(entry);
    const rest = { id: nextId(jobs), price, at: when, parts: [], corrections: [] };
    // The id, price, time and empty lists are spread last, so an entry can't set them.
    const job: JobRecord = { state: 'new', ...entry, ...rest };
    jobs.push(job);
    return job;
  };
  // An invoice is nothing but a due date on the job; the state is left to the caller. With terms
  // of 7 days, one made on the 3rd is due on the 10th.
  const invoice = (job: JobRecord, on = day()) => {
    job.due = addDays(on, config.default_payment_terms || 7);
  };

  // A row is recorded first and then brought to where it stands now, through the events of its
  // day: parts at 11:30, done at 12:15, paid at 17:00.
  JOBS.forEach(({ ago, part, state = 'paid', paid: method, ...entry }, i) => {
    // Address and description are copied, so the job keeps them when the customer or the service
    // changes later.
    const { address: site_address } = customerOf(entry);
    const { description = '' } = serviceOf(entry);
    // Every sixth row is urgent, which here means those with i of 5, 11, 17 and 23.
    const priority = i % 6 === 5 ? 'urgent' : 'normal';
    const job = record({ site_address, description, priority, ...entry }, at(ago, '08:40'));
    // A contract visit costs the contract's amount instead of the list price: the hotel's pump
    // visit is 9000, not 6500.
    if (entry.contract_id) job.price = byId(contracts, entry.contract_id).amount;
    if (part) {
      // Name and prices are copied onto the job, so later changes to the stock leave its amount
      // and commission as they were.
      const { name, unit_cost: cost_price, sell_price } = byName(STOCK, part);
      job.parts.push({ id: 1, name, quantity: 1, cost_price, sell_price, at: at(ago, '11:30') });
    }
    // Voided, new, dispatched and running jobs get no completion time, which keeps them out of the
    // reports.
    if (['done', 'invoiced', 'paid'].includes(state)) job.done_at = at(ago, '12:15');
    // Contract work has an invoice even when it is paid already; the other paid rows have none.
    if (state === 'invoiced' || entry.contract_id) invoice(job, day(ago));
    if (method) job.paid = { method, at: at(ago, '17:00') };
    // The job stays in the list with the reason on it; live is what leaves it out of the counts.
    if (state === 'voided')
      job.corrections.push({ id: 1, reason: 'Voided by owner', corrected_by: nameOf(1) });
    // Set last, because record has put the job down as new.
    job.state = state;
  });

  const live = () => jobs.filter(({ state }) => state !== 'voided');
  // Ownership comes before any role in the staff list. A supervisor is called manager here and
  // other roles pass unchanged; seenBy depends on 'attendant' being one of those.
  const roleOf = (person: Person) => {
    const role = roleIn(person, 'field_service');
    return person.owner ? 'owner' : role === 'supervisor' ? 'manager' : role;
  };
  // The derived fields are worked out anew on each call, so a renamed customer or service shows at
  // once, while the amount still rests on the price kept with the job.
  const show = (job: JobRecord): JobCard => ({
    ...job,
    reference: referenceOf(job),
    customer_name: customerOf(job).name,
    service_name: serviceOf(job).name,
    technician_name: nameOf(job.technician_id),
    actual_amount: amountOf(job),
    promise_date: promisedIn(job),
    parts_charged: chargedFor(job.parts),
    parts_cost: costOf(job.parts),
  });

  return {
    customers,
    services,
    stock,
    contracts,
    config,
    jobs,
    nameOf,
    customerOf,
    serviceOf,
    record,
    invoice,
    live,
    show,
    // map makes a new array, so reversing it leaves the caller's list in order.
    list: (some: readonly JobRecord[]) => some.map(show).reverse(),
    /** A technician is told of the jobs that they do, or took in. */
    seenBy: (who: Person, some: readonly JobRecord[]) =>
      some.filter(
        job => roleOf(who) !== 'attendant' || [job.technician_id, job.taken_by].includes(who.id),
      ),
    // Goes by the day of payment, so a job done last week and paid today is in.
    paidToday: () => live().filter(({ paid }) => isToday(paid?.at)),
    // The promised day itself still counts as in time. A normal job taken in four days ago was
    // promised for two days ago, so it is overdue if unfinished; one from yesterday is not.
    overdue: () => live().filter(job => !job.done_at && promisedIn(job) < day()),
    /** Done and not paid. */
    owed: () => live().filter(({ done_at, paid }) => done_at && !paid),
    /** Done in the time that the reports cover. */
    reported: () => during(live(), ({ done_at }) => done_at, day(REPORTED - 1)),
    // Taken from all jobs and not from live, so that a voided one with an invoice still appears,
    // marked void by invoiceOf.
    invoices: () => jobs.filter(({ due }) => due).reverse(),
    // Voided is tested before paid, so a job that is both shows as void.
    invoiceOf: (job: JobRecord): Invoice => ({
      id: job.id,
      customer_name: customerOf(job).name,
      due_date: job.due ?? '',
      amount: amountOf(job),
      state: job.state === 'voided' ? 'void' : job.paid ? 'paid' : 'sent',
    }),
    /** Active contracts' visits up to Sunday, the missed ones too. */
    dueVisits: () =>
      contracts.filter(({ state, next }) => state === 'active' && next < startOf('week', 1)),
    // The share is taken of the jobs' total, less the cost price of their parts if the basis says
    // so. A job of 3100 with a part that cost 350 gives 2750 × 0.2 = 550; on another basis it
    // gives 620.
    commissionOn: (some: readonly JobRecord[]) => {
      const parts = config.commission_basis === 'revenue_minus_parts' ? costOf(partsIn(some)) : 0;
      return cents((amountIn(some) - parts) * (config.commission_rate || 0.2));
    },
    /** Those who have done some of these jobs, with their jobs. */
    byTechnician: (some: readonly JobRecord[]) =>
      [...new Set(some.map(({ technician_id = 0 }) => technician_id))].map(id => ({
        id,
        name: nameOf(id),
        own: some.filter(({ technician_id = 0 }) => technician_id === id),
      })),
    team: () =>
      staff.map(person => ({
        id: person.id,
        name: person.name,
        phone: person.phone,
        role: roleOf(person),
      })),
  };
}

/**
 * Follows from what openRecords returns, so a helper added there reaches the handlers without a
 * second declaration.
 */
export type Records = ReturnType<typeof openRecords>;
