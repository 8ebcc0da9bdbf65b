import { type Person, roleIn } from '../../src/core/staff';
import { addDays, dayOf, daysBetween, formatDay, spanFrom } from '../../src/kit/format';
import type {
  Config,
  ContractEntry,
  Job,
  JobEntry,
  JobState,
  Method,
  Part,
  Priority,
  Service,
} from '../../src/verticals/fieldservice/calls';
import { at, byId, cents, day, nextId, refuse, startOf, sum } from '../practice';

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

/** Name, phone, address, what to know on the site. */
const CUSTOMERS: [string, string, string, string?][] = [
  ['Grace Njeri', '0722 410 101', 'Section 58, house 14', 'The dog is loose until eight'],
  [
    'Kwetu Hotel',
    '0722 410 102',
    'Kenyatta Avenue, Nakuru',
    'Ask for the manager at the back gate',
  ],
  ['Peter Kiptoo', '0722 410 103', 'Milimani, plot 7'],
  ['Baraka Academy', '0722 410 104', 'Lanet, off the Nairobi road', 'Not during the morning break'],
  ['Mary Achieng', '', 'Free Area, block C4'],
  ['Rift Dairy', '0722 410 106', 'Industrial Area, gate 3', 'Sign in at the guard'],
  ['Joseph Mwangi', '0722 410 107', 'Kiamunyi, last house'],
  ['Fatuma Ali', '0722 410 108', 'Bondeni, shop 22'],
  ["St. Luke's Clinic", '0722 410 109', 'Naka estate'],
  ['Daniel Rono', '0722 410 110', 'Njoro town'],
  ['Lucy Wambui', '0722 410 111', ''],
];

/** Name, price, hours, description. */
const SERVICES: [string, number, number, string?][] = [
  ['Pipe repair', 2500, 2, 'Leaks, taps and blocked drains'],
  ['Electrical fault', 3000, 1.5, 'Finding and mending a fault'],
  ['Fridge repair', 3500, 2.5],
  ['Water heater service', 2800, 1.5, 'Cleaning, and a test of the thermostat'],
  ['Pump service', 6500, 4, 'Borehole and booster pumps'],
  ['Generator service', 5500, 3, 'Oil, filters and a run under load'],
];

/** Name, cost, price, pieces bought, reorder level. */
const STOCK: [string, number, number, number, number][] = [
  ['Ball valve', 350, 600, 14, 4],
  ['Circuit breaker', 450, 800, 10, 3],
  ['Thermostat', 1200, 1950, 6, 3],
  ['Refrigerant gas', 900, 1800, 9, 3],
  ['Float switch', 850, 1500, 5, 2],
  ['Oil filter', 650.5, 1100, 8, 5],
];

type Seed = [
  ago: number,
  customer: number,
  service: number,
  technician: number,
  parts: number[],
  state: JobState,
  method?: Method,
  paidDaysLater?: number,
];

const JOBS: Seed[] = [
  [95, 10, 5, 3, [5], 'invoiced'],
  [52, 8, 3, 3, [4], 'invoiced'],
  [29, 1, 1, 3, [1], 'paid', 'mpesa'],
  [28, 3, 2, 4, [2, 2], 'paid', 'cash'],
  [27, 7, 4, 3, [], 'paid', 'mpesa'],
  [25, 8, 3, 4, [4], 'invoiced'],
  [24, 5, 1, 3, [1], 'paid', 'cash'],
  [22, 4, 2, 3, [2], 'paid', 'mpesa', 4],
  [21, 10, 5, 4, [5], 'paid', 'mpesa'],
  [19, 9, 3, 3, [4], 'paid', 'mpesa'],
  [18, 1, 4, 4, [3], 'paid', 'cash'],
  [16, 3, 1, 3, [], 'paid', 'mpesa'],
  [15, 6, 2, 4, [2], 'paid', 'mpesa', 6],
  [13, 7, 1, 3, [1, 1], 'paid', 'cash'],
  [12, 2, 3, 4, [4], 'paid', 'mpesa', 3],
  [10, 5, 2, 3, [], 'paid', 'cash'],
  [9, 11, 1, 4, [1], 'voided'],
  [8, 8, 1, 3, [], 'paid', 'mpesa'],
  [7, 4, 4, 4, [3], 'invoiced'],
  [6, 10, 2, 3, [2], 'paid', 'mpesa', 6],
  [5, 3, 5, 4, [5], 'paid', 'mpesa'],
  [4, 7, 3, 4, [], 'dispatched'],
  [3, 9, 2, 3, [2], 'invoiced'],
  [2, 1, 1, 4, [1], 'done'],
  [1, 5, 4, 3, [], 'paid', 'cash'],
  [1, 11, 1, 0, [], 'new'],
  [0, 8, 2, 3, [2], 'paid', 'cash'],
  [0, 3, 4, 4, [3], 'paid', 'mpesa'],
  [0, 10, 1, 3, [1], 'done'],
  [0, 2, 3, 4, [], 'in_progress'],
  [0, 4, 1, 3, [], 'dispatched'],
  [0, 9, 2, 0, [], 'new'],
];

/** Name, customer, services, amount, cycle, days to the next visit, visits before it, state. */
const CONTRACTS: [string, number, number[], number, Cycle, number, number, string][] = [
  ['Hotel pumps', 2, [5, 4], 9000, 'monthly', -1, 2, 'active'],
  ['School generator', 4, [6], 6500, 'quarterly', 0, 1, 'active'],
  ['Cold room', 6, [3, 2], 12500, 'monthly', 9, 1, 'active'],
  ['Clinic power', 9, [6, 2], 7500, 'monthly', 20, 1, 'suspended'],
];

/** What was paid ahead to a technician, by their id. */
const ADVANCES: Record<number, number> = { 3: 1500 };

/** In months. */
const CYCLES = { monthly: 1, quarterly: 3, yearly: 12 };

/** The reports cover this many days. */
const REPORTED = 30;

export const isOn = (date: string, moment?: string) =>
  Boolean(moment) && dayOf(new Date(moment ?? '')) === date;

export function openRecords(staff: Person[]) {
  const customers = CUSTOMERS.map(([name, phone, address, site_notes = ''], i) => ({
    id: i + 1,
    name,
    phone,
    address,
    site_notes,
  }));
  const services: Service[] = SERVICES.map(([name, price, duration_hours, description], i) => ({
    id: i + 1,
    name,
    description,
    price,
    duration_hours,
  }));
  const stock = STOCK.map(([name, unit_cost, , bought, reorder_level], i) => ({
    id: i + 1,
    name,
    unit_cost,
    bought,
    reorder_level,
  }));
  const config: Config = {
    currency: 'KES',
    default_payment_terms: 7,
    arrears_grace_days: 7,
    commission_rate: 0.2,
    commission_basis: 'revenue_minus_parts',
  };
  const jobs: JobRecord[] = [];
  const parts: UsedPart[] = [];
  const contracts: StoredContract[] = [];
  const visits: Visit[] = [];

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
    promise_date: formatDay(job.promised),
  });

  /** What is on the shelf: a part of a voided job lies there again. */
  const leftOf = ({ id, bought }: { id: number; bought: number }) =>
    bought -
    sum(
      parts.filter(part => part.stock_id === id && byId(jobs, part.job_id).state !== 'voided'),
      part => part.quantity,
    );

  const inStore = (name: string) =>
    stock.find(item => item.name.toLowerCase() === name.trim().toLowerCase());

  const record = (
    entry: Omit<JobEntry, 'client_ref' | 'customer_name' | 'customer_phone'> & {
      customer_id: number;
      price?: number;
    },
    when = new Date().toISOString(),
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

  const fitPart = (job: JobRecord, part: Omit<Part, 'id'>, when = new Date().toISOString()) => {
    const item = inStore(part.name);
    const stock_id = item && leftOf(item) >= part.quantity ? item.id : undefined;
    parts.push({ ...part, id: nextId(parts), job_id: job.id, stock_id, at: when });
  };

  const invoice = (job: JobRecord, on = day()) => {
    job.state = 'invoiced';
    job.due = addDays(on, config.default_payment_terms ?? 7);
  };

  const addVisit = (contract_id: number, date: string) =>
    visits.push({ id: nextId(visits), contract_id, date });

  /** The same day of the month, some cycles on; the last one where a month is shorter. */
  const visitAfter = ({ cycle, billing_day }: StoredContract, date: string, cycles = 1) => {
    const first = spanFrom(date, 'month', CYCLES[cycle] * cycles);
    const length = daysBetween(first, spanFrom(first, 'month', 1));
    return addDays(first, Math.min(billing_day, length) - 1);
  };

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

  /** Brings a job of the past to where it stands now. */
  const finish = (job: JobRecord, seed: Seed) => {
    const [ago, , , technician, used, state, method, later = 0] = seed;
    job.state = state;
    job.technician_id = technician || undefined;
    for (const id of used) {
      const [name, cost_price, sell_price] = STOCK[id - 1] ?? ['', 0, 0];
      fitPart(job, { name, quantity: 1, cost_price, sell_price }, at(ago, '11:30'));
    }
    if (['new', 'dispatched', 'voided'].includes(state)) return;
    job.started_at = at(ago, '10:15');
    if (state === 'in_progress') return;
    const minutes = serviceOf(job.service_id).duration_hours * 60 + ((job.id * 7) % 5) * 6;
    job.done_at = new Date(Date.parse(job.started_at) + minutes * 60_000).toISOString();
    if (job.done_at > new Date().toISOString()) job.done_at = at(0, '23:59');
    if (state === 'invoiced' || later) invoice(job, day(ago));
    if (method) job.paid = { method, at: at(ago - later, '17:00') };
    job.state = state;
  };

  const agree = (entry: Omit<StoredContract, 'id' | 'billing_day' | 'state'>, first: string) => {
    const billing_day = Number(first.slice(8));
    const contract = { ...entry, id: nextId(contracts), billing_day, state: 'active' };
    contracts.push(contract);
    addVisit(contract.id, first);
    return contract;
  };

  for (const [name, customer_id, service_ids, amount, cycle, inDays, before, state] of CONTRACTS) {
    const contract = agree({ name, customer_id, service_ids, amount, cycle }, day(-inDays));
    contract.state = state;
    for (let cycles = before; cycles > 0; cycles--)
      addVisit(contract.id, visitAfter(contract, day(-inDays), -cycles));
  }
  const seeds = [
    ...JOBS.map(seed => ({ seed, one: undefined })),
    ...visits
      .filter(({ date }) => date < day(7))
      .map(one => {
        const ago = daysBetween(one.date, day());
        const seed: Seed = [ago, 0, 0, 3 + (one.id % 2), [], 'paid', 'mpesa', 5];
        return { seed, one };
      }),
  ].sort((a, b) => b.seed[0] - a.seed[0]);
  seeds.forEach(({ seed, one }, i) => {
    const [ago, customer_id, service_id] = seed;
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
    customers,
    services,
    stock,
    config,
    jobs,
    parts,
    contracts,
    visits,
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
    visit,
    agree,
    isOpen,
    commissionOn,
    live,
    newest,
    byTechnician,
    monthlyOf: ({ amount, cycle }: StoredContract) => amount / CYCLES[cycle],
    advanceOf: (id: number) => ADVANCES[id] ?? 0,
    /** Done in the time that the reports cover. */
    reported: () =>
      live().filter(({ done_at }) => done_at && dayOf(new Date(done_at)) > day(REPORTED)),
    /** Done and not paid. */
    owed: () => live().filter(({ done_at, paid }) => done_at && !paid),
    invoices: () => newest(jobs.filter(({ due }) => due)),
    /** Active contracts' visits up to Sunday, the missed ones too, that nobody has made into a job. */
    dueVisits: () =>
      visits
        .filter(one => one.date < addDays(startOf('week'), 7) && isOpen(one))
        .filter(one => byId(contracts, one.contract_id).state === 'active')
        .sort((a, b) => a.date.localeCompare(b.date)),
    team: () =>
      staff.map(person => {
        const role = roleIn(person, 'field_service');
        const own = person.owner ? 'owner' : role === 'supervisor' ? 'manager' : role;
        return { id: person.id, name: person.name, phone: person.phone, role: own };
      }),
    refuseClosed: (job: JobRecord) => {
      if (job.state === 'paid') refuse('This job is paid already');
      if (job.state === 'voided') refuse('This job was voided');
    },
  };
}
