import { type Person, roleIn } from '../../src/core/staff';
import { addDays, daysBetween, spanFrom } from '../../src/kit/format';
import type {
  Job,
  JobState,
  Method,
  Part,
  Priority,
  Service,
} from '../../src/verticals/fieldservice/calls';
import type { ContractEntry } from '../../src/verticals/fieldservice/customers/calls';
import type { JobEntry } from '../../src/verticals/fieldservice/jobs/calls';
import type { Invoice } from '../../src/verticals/fieldservice/money/calls';
import type { Config } from '../../src/verticals/fieldservice/office/calls';
import {
  at,
  byId,
  cents,
  day,
  dayAt,
  dayInMonth,
  during,
  isSame,
  nextId,
  now,
  refuse,
  startOf,
  sum,
  table,
} from '../practice';

/** The field service's books: every figure on its screens follows from these tables. */

export interface JobRecord {
  id: number;
  state: JobState;
  priority: Priority;
  customer_id: number;
  service_id: number;
  technician_id?: number;
  site_address: string;
  description: string;
  /** What the service cost when the job was recorded: a new price list changes no old job. */
  price: number;
  promised: string;
  at: string;
  started_at?: string;
  done_at?: string;
  /** The day on which its invoice is due; without one there is no invoice. */
  due?: string;
  paid?: { method: Method; at: string };
  corrections: { id: number; reason: string; corrected_by: string }[];
}

interface UsedPart extends Part {
  job_id: number;
  at: string;
  /** Where it came from the store, and was not bought on the way. */
  stock_id?: number;
}

type Cycle = ContractEntry['cycle'];

interface StoredContract {
  id: number;
  name: string;
  customer_id: number;
  service_ids: number[];
  /** For each visit, one in a cycle. */
  amount: number;
  cycle: Cycle;
  billing_day: number;
  state: string;
}

interface Visit {
  id: number;
  contract_id: number;
  date: string;
  job_id?: number;
}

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

const SERVICES = table<Omit<Service, 'id'>>()(`
  name                 | price | duration_hours | description
  Pipe repair          | 2500  | 2              | Leaks, taps and blocked drains
  Electrical fault     | 3000  | 1.5            | Finding and mending a fault
  Fridge repair        | 3500  | 2.5            |
  Water heater service | 2800  | 1.5            | Cleaning, and a test of the thermostat
  Pump service         | 6500  | 4              | Borehole and booster pumps
  Generator service    | 5500  | 3              | Oil, filters and a run under load
`);

const STOCK = [
  { name: 'Ball valve', unit_cost: 350, price: 600, bought: 14, reorder_level: 4 },
  { name: 'Circuit breaker', unit_cost: 450, price: 800, bought: 10, reorder_level: 3 },
  { name: 'Thermostat', unit_cost: 1200, price: 1950, bought: 6, reorder_level: 3 },
  { name: 'Refrigerant gas', unit_cost: 900, price: 1800, bought: 9, reorder_level: 3 },
  { name: 'Float switch', unit_cost: 850, price: 1500, bought: 5, reorder_level: 2 },
  { name: 'Oil filter', unit_cost: 650.5, price: 1100, bought: 8, reorder_level: 5 },
];

/** A job of the last months as it is written down here, and how it stands now. */
interface Seed {
  ago: number;
  customer_id: number;
  service_id: number;
  technician_id?: number;
  /** Their numbers in the store. */
  parts?: number[];
  state?: JobState;
  paid?: Method;
  /** So many days after the work. */
  later?: number;
}

const JOBS: Seed[] = [
  { ago: 95, customer_id: 10, service_id: 5, technician_id: 3, parts: [5], state: 'invoiced' },
  { ago: 52, customer_id: 8, service_id: 3, technician_id: 3, parts: [4], state: 'invoiced' },
  { ago: 29, customer_id: 1, service_id: 1, technician_id: 3, parts: [1], paid: 'mpesa' },
  { ago: 28, customer_id: 3, service_id: 2, technician_id: 4, parts: [2, 2], paid: 'cash' },
  { ago: 27, customer_id: 7, service_id: 4, technician_id: 3, paid: 'mpesa' },
  { ago: 25, customer_id: 8, service_id: 3, technician_id: 4, parts: [4], state: 'invoiced' },
  { ago: 24, customer_id: 5, service_id: 1, technician_id: 3, parts: [1], paid: 'cash' },
  { ago: 22, customer_id: 4, service_id: 2, technician_id: 3, parts: [2], paid: 'mpesa', later: 4 },
  { ago: 21, customer_id: 10, service_id: 5, technician_id: 4, parts: [5], paid: 'mpesa' },
  { ago: 19, customer_id: 9, service_id: 3, technician_id: 3, parts: [4], paid: 'mpesa' },
  { ago: 18, customer_id: 1, service_id: 4, technician_id: 4, parts: [3], paid: 'cash' },
  { ago: 16, customer_id: 3, service_id: 1, technician_id: 3, paid: 'mpesa' },
  { ago: 15, customer_id: 6, service_id: 2, technician_id: 4, parts: [2], paid: 'mpesa', later: 6 },
  { ago: 13, customer_id: 7, service_id: 1, technician_id: 3, parts: [1, 1], paid: 'cash' },
  { ago: 12, customer_id: 2, service_id: 3, technician_id: 4, parts: [4], paid: 'mpesa', later: 3 },
  { ago: 10, customer_id: 5, service_id: 2, technician_id: 3, paid: 'cash' },
  { ago: 9, customer_id: 11, service_id: 1, technician_id: 4, parts: [1], state: 'voided' },
  { ago: 8, customer_id: 8, service_id: 1, technician_id: 3, paid: 'mpesa' },
  { ago: 7, customer_id: 4, service_id: 4, technician_id: 4, parts: [3], state: 'invoiced' },
  { ago: 6, customer_id: 10, service_id: 2, technician_id: 3, parts: [2], paid: 'mpesa', later: 6 },
  { ago: 5, customer_id: 3, service_id: 5, technician_id: 4, parts: [5], paid: 'mpesa' },
  { ago: 4, customer_id: 7, service_id: 3, technician_id: 4, state: 'dispatched' },
  { ago: 3, customer_id: 9, service_id: 2, technician_id: 3, parts: [2], state: 'invoiced' },
  { ago: 2, customer_id: 1, service_id: 1, technician_id: 4, parts: [1], state: 'done' },
  { ago: 1, customer_id: 5, service_id: 4, technician_id: 3, paid: 'cash' },
  { ago: 1, customer_id: 11, service_id: 1, state: 'new' },
  { ago: 0, customer_id: 8, service_id: 2, technician_id: 3, parts: [2], paid: 'cash' },
  { ago: 0, customer_id: 3, service_id: 4, technician_id: 4, parts: [3], paid: 'mpesa' },
  { ago: 0, customer_id: 10, service_id: 1, technician_id: 3, parts: [1], state: 'done' },
  { ago: 0, customer_id: 2, service_id: 3, technician_id: 4, state: 'in_progress' },
  { ago: 0, customer_id: 4, service_id: 1, technician_id: 3, state: 'dispatched' },
  { ago: 0, customer_id: 9, service_id: 2, state: 'new' },
];

/** The next visit is due in so many days, and there were so many before it. */
const CONTRACTS = table<
  Pick<StoredContract, 'name' | 'customer_id' | 'amount'> &
    Partial<StoredContract> & { service: number; other?: number; inDays: number; before: number }
>()(`
  name             | customer_id | service | other | amount | inDays | before | cycle     | state
  Hotel pumps      | 2           | 5       | 4     | 9000   | -1     | 2      |           |
  School generator | 4           | 6       |       | 6500   | 0      | 1      | quarterly |
  Cold room        | 6           | 3       | 2     | 12500  | 9      | 1      |           |
  Clinic power     | 9           | 6       | 2     | 7500   | 20     | 1      |           | suspended
`);

/** What was paid ahead to a technician, by their id. */
const ADVANCES: Record<number, number> = { 3: 1500 };

/** In months. */
const CYCLES = { monthly: 1, quarterly: 3, yearly: 12 };

/** The reports cover this many days. */
const REPORTED = 30;

export const isToday = (moment = '') => dayAt(moment) === day();

export function openRecords(staff: Person[]) {
  const work = openWork(staff);
  const contracts = openContracts(work);
  writeHistory(work, contracts);
  return { ...work, ...contracts, ...openReports(work) };
}

export type Records = ReturnType<typeof openRecords>;

type Work = ReturnType<typeof openWork>;

/** The jobs, with what went into them and what they cost. */
function openWork(staff: Person[]) {
  const customers = CUSTOMERS.map((customer, i) => ({
    phone: customer.name === 'Mary Achieng' ? '' : `0722 410 ${101 + i}`,
    address: '',
    site_notes: '',
    ...customer,
    id: i + 1,
  }));
  const services: Service[] = SERVICES.map((service, i) => ({ ...service, id: i + 1 }));
  const stock = STOCK.map(({ price, ...item }, i) => ({ ...item, id: i + 1 }));
  const config: Config = {
    currency: 'KES',
    default_payment_terms: 7,
    arrears_grace_days: 7,
    commission_rate: 0.2,
    commission_basis: 'revenue_minus_parts',
  };
  const jobs: JobRecord[] = [];
  const parts: UsedPart[] = [];

  const nameOf = (id?: number) =>
    id ? (staff.find(person => person.id === id)?.name ?? 'Former staff') : '';
  const customerOf = (id: number) => byId(customers, id, 'customer');
  const serviceOf = (id: number) => byId(services, id, 'service');
  const referenceOf = (id: number) => `JOB-${String(id).padStart(4, '0')}`;

  const partsOf = ({ id }: JobRecord) => parts.filter(part => part.job_id === id);
  const chargedFor = (list: readonly Part[]) =>
    cents(sum(list, part => part.sell_price * part.quantity));
  const costOf = (list: readonly Part[]) =>
    cents(sum(list, part => part.cost_price * part.quantity));
  const amountOf = (job: JobRecord) => cents(job.price + chargedFor(partsOf(job)));
  const totalOf = (list: readonly JobRecord[]) => cents(sum(list, amountOf));

  const show = (job: JobRecord): Job => ({
    id: job.id,
    reference: referenceOf(job.id),
    state: job.state,
    priority: job.priority,
    customer_name: customerOf(job.customer_id).name,
    service_name: serviceOf(job.service_id).name,
    technician_id: job.technician_id,
    technician_name: nameOf(job.technician_id),
    site_address: job.site_address,
    description: job.description,
    actual_amount: amountOf(job),
    promise_date: job.promised,
  });

  /** What is on the shelf: a part of a voided job lies there again. */
  const leftOf = ({ id, bought }: { id: number; bought: number }) =>
    bought -
    sum(
      parts.filter(part => part.stock_id === id && byId(jobs, part.job_id).state !== 'voided'),
      part => part.quantity,
    );

  const inStore = (name: string) => stock.find(item => isSame(item.name, name));

  const record = (
    entry: Omit<JobEntry, 'client_ref' | 'customer_name' | 'customer_phone'> & {
      customer_id: number;
      price?: number;
    },
    when = now(),
  ) => {
    const job: JobRecord = {
      ...entry,
      id: nextId(jobs),
      state: 'new',
      price: entry.price ?? serviceOf(entry.service_id).price,
      promised: addDays(when, entry.priority === 'urgent' ? 0 : 2),
      at: when,
      corrections: [],
    };
    jobs.push(job);
    return job;
  };

  const fitPart = (job: JobRecord, part: Omit<Part, 'id'>, when = now()) => {
    const item = inStore(part.name);
    const stock_id = item && leftOf(item) >= part.quantity ? item.id : undefined;
    parts.push({ ...part, id: nextId(parts), job_id: job.id, stock_id, at: when });
  };

  const invoice = (job: JobRecord, on = day()) => {
    job.state = 'invoiced';
    job.due = addDays(on, config.default_payment_terms ?? 7);
  };

  return {
    staff,
    customers,
    services,
    stock,
    config,
    jobs,
    parts,
    nameOf,
    customerOf,
    serviceOf,
    referenceOf,
    partsOf,
    chargedFor,
    costOf,
    amountOf,
    totalOf,
    show,
    inStore,
    leftOf,
    record,
    fitPart,
    invoice,
    refuseClosed: (job: JobRecord) => {
      if (job.state === 'paid') refuse('This job is paid already');
      if (job.state === 'voided') refuse('This job was voided');
    },
  };
}

/** The contracts, and the visits that they promise. */
function openContracts({ jobs, customerOf, serviceOf, record }: Work) {
  const contracts: StoredContract[] = [];
  const visits: Visit[] = [];

  const addVisit = (contract_id: number, date: string) =>
    visits.push({ id: nextId(visits), contract_id, date });

  /** The same day of the month, some cycles on. */
  const visitAfter = ({ cycle, billing_day }: StoredContract, date: string, cycles = 1) =>
    dayInMonth(spanFrom(date, 'month', CYCLES[cycle] * cycles), billing_day);

  /** A visit waits until there is a job for it that still stands. */
  const isOpen = ({ job_id }: Visit) => !job_id || byId(jobs, job_id).state === 'voided';

  const visit = (one: Visit, when?: string) => {
    const contract = byId(contracts, one.contract_id);
    const job = record(
      {
        customer_id: contract.customer_id,
        service_id: contract.service_ids[0] ?? 0,
        site_address: customerOf(contract.customer_id).address,
        description: `${contract.name}: ${contract.service_ids.map(id => serviceOf(id).name).join(', ')}`,
        priority: 'normal',
        price: contract.amount,
      },
      when,
    );
    one.job_id = job.id;
    const next = visitAfter(contract, one.date);
    if (!visits.some(({ contract_id, date }) => contract_id === contract.id && date >= next))
      addVisit(contract.id, next);
    return job;
  };

  const agree = (
    entry: Omit<StoredContract, 'id' | 'billing_day' | 'state'> & { state?: string },
    first: string,
  ) => {
    const billing_day = Number(first.slice(8));
    const contract = { state: 'active', ...entry, id: nextId(contracts), billing_day };
    contracts.push(contract);
    addVisit(contract.id, first);
    return contract;
  };

  return {
    contracts,
    visits,
    visit,
    agree,
    addVisit,
    visitAfter,
    isOpen,
    monthlyOf: ({ amount, cycle }: StoredContract) => amount / CYCLES[cycle],
    /** Active contracts' visits up to Sunday, the missed ones too, that nobody has made into a job. */
    dueVisits: () =>
      visits
        .filter(one => one.date < addDays(startOf('week'), 7) && isOpen(one))
        .filter(one => byId(contracts, one.contract_id).state === 'active')
        .sort((a, b) => a.date.localeCompare(b.date)),
  };
}

/** What the reports and the pay are worked out from. */
function openReports(work: Work) {
  const { staff, config, jobs, nameOf, partsOf, costOf, amountOf } = work;
  const commissionOn = (job: JobRecord) => {
    const { commission_rate = 0.2, commission_basis } = config;
    const parts = commission_basis === 'revenue_minus_parts' ? costOf(partsOf(job)) : 0;
    return cents(Math.max(0, amountOf(job) - parts) * commission_rate);
  };

  const live = () => jobs.filter(({ state }) => state !== 'voided');
  const newest = <T extends { id: number }>(list: readonly T[]) =>
    [...list].sort((a, b) => b.id - a.id);

  /** Those who have done some of these jobs, with their jobs. */
  const byTechnician = (list: readonly JobRecord[]) =>
    [...new Set(list.map(({ technician_id = 0 }) => technician_id))].map(id => ({
      id,
      name: nameOf(id),
      own: list.filter(({ technician_id = 0 }) => technician_id === id),
    }));

  return {
    commissionOn,
    live,
    newest,
    byTechnician,
    list: (some: readonly JobRecord[]) => newest(some).map(work.show),
    partsIn: (some: readonly JobRecord[]) => some.flatMap(partsOf),
    paidToday: () => live().filter(({ paid }) => isToday(paid?.at)),
    overdue: () => live().filter(({ done_at, promised }) => !done_at && promised < day()),
    invoiceOf: (job: JobRecord): Invoice => ({
      id: job.id,
      customer_name: work.customerOf(job.customer_id).name,
      customer_phone: work.customerOf(job.customer_id).phone,
      due_date: job.due ?? '',
      amount: amountOf(job),
      state: job.state === 'voided' ? 'void' : job.paid ? 'paid' : 'sent',
    }),
    advanceOf: (id: number) => ADVANCES[id] ?? 0,
    /** Done in the time that the reports cover. */
    reported: () => during(live(), ({ done_at }) => done_at, day(REPORTED - 1)),
    /** Done and not paid. */
    owed: () => live().filter(({ done_at, paid }) => done_at && !paid),
    invoices: () => newest(jobs.filter(({ due }) => due)),
    team: () =>
      staff.map(person => {
        const role = roleIn(person, 'field_service');
        const own = person.owner ? 'owner' : role === 'supervisor' ? 'manager' : role;
        return { id: person.id, name: person.name, phone: person.phone, role: own };
      }),
  };
}

/** The last months: the contracts with their visits, and the jobs, each brought to where it stands now. */
function writeHistory(
  { customerOf, serviceOf, record, fitPart, invoice, nameOf }: Work,
  { visits, agree, addVisit, visitAfter, visit }: ReturnType<typeof openContracts>,
) {
  const finish = (job: JobRecord, seed: Seed) => {
    const { ago, technician_id, parts = [], paid, state = 'paid', later = 0 } = seed;
    job.state = state;
    job.technician_id = technician_id;
    for (const id of parts) {
      const { name, unit_cost, price } = STOCK[id - 1] as (typeof STOCK)[number];
      fitPart(
        job,
        { name, quantity: 1, cost_price: unit_cost, sell_price: price },
        at(ago, '11:30'),
      );
    }
    if (['new', 'dispatched', 'voided'].includes(state)) return;
    job.started_at = at(ago, '10:15');
    if (state === 'in_progress') return;
    const minutes = serviceOf(job.service_id).duration_hours * 60 + ((job.id * 7) % 5) * 6;
    job.done_at = new Date(Date.parse(job.started_at) + minutes * 60_000).toISOString();
    if (job.done_at > now()) job.done_at = at(0, '23:59');
    if (state === 'invoiced' || later) invoice(job, day(ago));
    if (paid) job.paid = { method: paid, at: at(ago - later, '17:00') };
    job.state = state;
  };

  for (const { service, other, inDays, before, ...agreed } of CONTRACTS) {
    const service_ids = other ? [service, other] : [service];
    const contract = agree({ cycle: 'monthly', ...agreed, service_ids }, day(-inDays));
    for (let cycles = before; cycles > 0; cycles--)
      addVisit(contract.id, visitAfter(contract, day(-inDays), -cycles));
  }
  const visited = visits
    .filter(({ date }) => date < day(7))
    .map((one): Seed & { one: Visit } => ({
      one,
      ago: daysBetween(one.date, day()),
      customer_id: 0,
      service_id: 0,
      technician_id: 3 + (one.id % 2),
      paid: 'mpesa',
      later: 5,
    }));
  const seeds: (Seed & { one?: Visit })[] = [...JOBS, ...visited];
  seeds
    .sort((a, b) => b.ago - a.ago)
    .forEach((seed, i) => {
      const { one, ago, customer_id, service_id } = seed;
      const when = at(ago, ['08:10', '08:40', '09:25'][i % 3]);
      const job = one
        ? visit(one, when)
        : record(
            {
              customer_id,
              service_id,
              site_address: customerOf(customer_id).address,
              description: serviceOf(service_id).description ?? '',
              priority: i % 6 === 5 ? 'urgent' : 'normal',
            },
            when,
          );
      finish(job, seed);
      if (job.state === 'voided')
        job.corrections.push({ id: 1, reason: 'Voided by owner', corrected_by: nameOf(1) });
    });
}
