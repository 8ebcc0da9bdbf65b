import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import {
  addDays,
  daysBetween,
  formatDay,
  formatTime,
  parseDay,
  spanFrom,
  today,
} from '../../src/kit/format';
import type { ExpenseEntry, PaymentEntry } from '../../src/verticals/cleaning/money/calls';
import type {
  ClientEntry,
  Config,
  MessageEntry,
  ServiceEntry,
  Terms,
} from '../../src/verticals/cleaning/office/calls';
import type { CrewEntry } from '../../src/verticals/cleaning/visits/calls';
import { at, byId, day, nextId, type Profile, startOf, sum } from '../practice';

/** The cleaners' books: every figure on their screens follows from these tables. */

type Stored<T> = T & { id: number };
type Frequency = Terms['frequency'];

const SERVICES: [name: string, rate: number, description: string][] = [
  ['Office Cleaning', 18000, 'Floors, desks, kitchen and washrooms'],
  ['Home Cleaning', 9500, ''],
  ['Fumigation', 6000, 'Cockroaches, ants and bedbugs, with a certificate'],
  ['Window Cleaning', 4500, 'Inside and out, up to the fourth floor'],
];

/**
 * Name, address, contact person, service, how often, crew, days since the contract began and until it
 * ends (0: open end), how many of the newest invoices are unpaid.
 */
const CLIENTS: [string, string, string, number, Frequency, number, number, number, number][] = [
  ['Acacia Medical Centre', 'Ngong Road, Nairobi', 'Dr. Ruth Omondi', 1, 'daily', 1, 210, 0, 0],
  ['Riverside Court', 'Riverside Drive, Nairobi', 'Joseph Kariuki', 1, 'weekly', 1, 140, 5, 1],
  [
    'Mwangi & Sons Advocates',
    'Kimathi Street, Nairobi',
    'Peter Mwangi',
    1,
    'weekly',
    2,
    119,
    24,
    0,
  ],
  ['Grace Njeri', 'Kileleshwa, house 14', '', 2, 'weekly', 2, 100, 0, 3],
  ['Little Stars Nursery', 'Lavington, Nairobi', 'Mary Achieng', 1, 'weekly', 1, 92, 52, 0],
  ['Tamu Bakers', 'Industrial Area, gate 3', 'Hassan Ali', 3, 'monthly', 2, 90, 180, 2],
  ['Halima Yusuf', 'South C, plot 88', '', 2, 'biweekly', 2, 70, 0, 0],
  ['Upendo Fitness', 'Kilimani, Nairobi', 'Brenda Wekesa', 4, 'biweekly', 1, 63, 120, 0],
];

/** Name, members, and who on the staff list leads it. */
const CREWS: [name: string, members: number, leader: number][] = [
  ['Team Alpha', 4, 3],
  ['Team Beta', 3, 2],
];

/** Category, amount, what for, days ago; what recurs came a month earlier, too. */
const EXPENSES: [ExpenseEntry['category'], number, string, number, boolean?][] = [
  ['supplies', 4350, 'Detergent and disinfectant', 0],
  ['transport', 1200, 'Fuel for the van', 1],
  ['salary', 38000, 'Wages of both crews', 2, true],
  ['rent', 8000, 'Store in Ngara', 3, true],
  ['utilities', 1450.5, 'Water and electricity', 5, true],
  ['equipment', 6500, 'Second-hand floor polisher', 12],
  ['transport', 900, 'Boda with the ladder', 19],
  ['supplies', 2800, 'Fumigation chemicals', 26],
];

const REASONS = ['Gate was locked', 'Van broke down', 'Client asked to skip'];

/** What comes after each visit, in days. */
const STEPS: Record<Frequency, number> = { daily: 1, weekly: 7, biweekly: 14, monthly: 28 };

/** Visits are planned two weeks ahead. */
const AHEAD = 13;

export interface Contract extends Terms {
  id: number;
  client_id: number;
  start_date: string;
  end_date?: string;
}

export interface Visit {
  id: number;
  client_id: number;
  service_id: number;
  crew_id?: number;
  day: string;
  time: string;
  checkin?: string;
  checkout?: string;
  notes: string;
  reason?: string;
}

export interface Invoice {
  id: number;
  number: string;
  client_id: number;
  service_id: number;
  /** The first day of the month that it bills. */
  month: string;
  /** The last day to pay it. */
  due: string;
  amount: number;
}

/** A calendar day as people write it. */
export const dated = (value?: string) =>
  value ? formatDay(value, { day: 'numeric', month: 'short', year: 'numeric' }) : '';
export const monthName = (value: string) => formatDay(value, { month: 'long', year: 'numeric' });
export const firstOf = ({ month, year }: { month: number; year: number }) =>
  `${year}-${String(month).padStart(2, '0')}-01`;
export const percent = (part: number, whole: number) =>
  whole ? Math.round((part / whole) * 1000) / 10 : 0;
export const newest = <T extends { day: string }>(list: readonly T[]) =>
  [...list].reverse().sort((a, b) => b.day.localeCompare(a.day));
export const minutesOf = ({ checkin, checkout }: Visit) =>
  checkin && checkout && dated(checkin) === dated(checkout)
    ? Math.round((Date.parse(checkout) - Date.parse(checkin)) / 60_000)
    : 0;
export const statusOf = ({ day, checkin, checkout }: Visit) =>
  checkout ? 'done' : !checkin && day < today() ? 'missed' : 'scheduled';
/** The moment of a check-in, with its day where that is not the day of the visit. */
export const clocked = (moment: string | undefined, visitDay: string) =>
  moment && (dated(moment) === dated(visitDay) ? '' : `${dated(moment)}, `) + formatTime(moment);

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[], profile: Profile) {
  for (const person of staff) {
    const role = { 3: 'crew_leader', 4: 'accountant' }[person.id];
    if (role) person.roles = { ...person.roles, cleaning: role };
  }
  const config: Config = {
    business_name: profile.business_name ?? '',
    business_phone: profile.owner_phone ?? '',
    business_email: 'hello@usafi.example',
    city: profile.city ?? '',
    address: 'Ngara Road, Nairobi',
    late_fee_rate: 0,
    grace_days: 7,
    auto_suspend_days: 60,
    default_contract_months: 12,
    billing_cycle: 'monthly',
    billing_day: 1,
    invoice_prefix: 'CLN-',
    payment_terms_days: 14,
    receipt_footer: 'Asante for keeping it clean with us.',
  };
  const services: Stored<ServiceEntry>[] = SERVICES.map(([name, rate, description], i) => ({
    id: i + 1,
    name,
    rate,
    description,
  }));
  const crews: (Stored<CrewEntry> & { member_count: number })[] = CREWS.map(
    ([name, member_count, leader], i) => ({
      id: i + 1,
      name,
      member_count,
      leader_name: staff.find(one => one.id === leader)?.name ?? '',
      leader_phone: staff.find(one => one.id === leader)?.phone ?? '0722 000 410',
      role: 'crew_leader',
    }),
  );
  const clients: Stored<ClientEntry>[] = [];
  const contracts: Contract[] = [];
  const visits: Visit[] = [];
  const invoices: Invoice[] = [];
  const payments: (Stored<PaymentEntry> & { day: string })[] = [];

  /** What a client is under contract for on some day of these. */
  const contractOf = (client_id: number, from = today(), to = from) =>
    contracts.find(
      one =>
        one.client_id === client_id && one.start_date <= to && (one.end_date ?? '9999') >= from,
    );
  const priceOf = ({ service_id }: Terms) => byId(services, service_id, 'service').rate;

  const plan = (
    { client_id, service_id, frequency, start_date, end_date }: Contract,
    crew_id?: number,
  ) => {
    const last = end_date && end_date < day(-AHEAD) ? end_date : day(-AHEAD);
    for (let on = start_date; on <= last; on = addDays(on, STEPS[frequency]))
      if (on >= day(30))
        visits.push({
          id: nextId(visits),
          client_id,
          service_id,
          crew_id,
          day: on,
          time: ['07:30', '09:00', '11:00', '14:00'][client_id % 4] ?? '',
          notes: '',
        });
  };

  /** Who gets an invoice for this month: whoever has a contract in it, and has none yet. */
  const toBill = (month: string) =>
    clients.flatMap(({ id, name }) => {
      const contract = contractOf(id, month, addDays(spanFrom(month, 'month', 1), -1));
      const isBilled = invoices.some(one => one.client_id === id && one.month === month);
      return contract && !isBilled ? [{ id, name, contract, amount: priceOf(contract) }] : [];
    });
  /** One that is made ahead goes out with its month. */
  const bill = (month: string, made = today()) => {
    const due = addDays(made > month ? made : month, config.payment_terms_days);
    const unbilled = toBill(month);
    for (const { id, contract, amount } of unbilled) {
      const next = nextId(invoices);
      invoices.push({
        id: next,
        number: `${config.invoice_prefix}${1000 + next}`,
        client_id: id,
        service_id: contract.service_id,
        month,
        due,
        amount,
      });
    }
    return unbilled;
  };

  const paymentsOf = (id: number) => payments.filter(one => one.client_id === id);
  const totalOf = (list: readonly { amount: number }[]) => sum(list, one => one.amount);
  const balanceOf = (id: number) =>
    totalOf(invoices.filter(one => one.client_id === id)) - totalOf(paymentsOf(id));
  /** How much of each invoice is paid: money pays the oldest one first. */
  const covered = () =>
    clients.flatMap(({ id }) => {
      let left = totalOf(paymentsOf(id));
      return invoices
        .filter(one => one.client_id === id)
        .sort((a, b) => a.month.localeCompare(b.month))
        .map(invoice => {
          const paid = Math.min(left, invoice.amount);
          left -= paid;
          return { ...invoice, paid, open: invoice.amount - paid };
        });
    });

  CLIENTS.forEach(([name, address, contact_person, service_id, frequency, crew, ago, ends], i) => {
    const id = i + 1;
    clients.push({ id, name, phone: `0722 000 ${400 + id}`, email: '', contact_person, address });
    const contract = {
      id,
      client_id: id,
      service_id,
      frequency,
      start_date: day(ago),
      end_date: ends ? day(-ends) : undefined,
    };
    contracts.push(contract);
    plan(contract, crew);
  });
  for (const steps of [-3, -2, -1, 0]) bill(startOf('month', steps), startOf('month', steps));
  // The newest client is still to be billed for this month.
  invoices.pop();
  for (const { client_id, amount, month } of [...invoices]) {
    const unpaid = CLIENTS[client_id - 1]?.[8] ?? 0;
    if (month > startOf('month', -unpaid)) continue;
    const paidOn = addDays(month, client_id);
    const method = (['mpesa', 'bank', 'cash', 'cheque'] as const)[client_id % 4] ?? 'mpesa';
    payments.push({
      id: nextId(payments),
      client_id,
      amount,
      method,
      reference: method === 'mpesa' ? `TLA${client_id}K${month.slice(5, 7)}QXP` : '',
      month: parseDay(month).getMonth() + 1,
      year: parseDay(month).getFullYear(),
      day: [paidOn, today()].sort()[0] ?? today(),
    });
  }
  // One paid too much last time.
  const last = payments.findLast(one => one.client_id === 5);
  if (last) last.amount += 2000;

  let past = 0;
  for (const visit of newest(visits.filter(one => one.day < today()))) {
    past += 1;
    const ago = daysBetween(visit.day, today());
    if (past % 11 === 6 && ago > 1) {
      visit.reason = REASONS[past % REASONS.length];
      continue;
    }
    visit.checkin = at(ago, visit.time);
    // Yesterday somebody forgot to check out.
    if (ago === 1 && visit.client_id === 5) continue;
    visit.checkout = new Date(
      Date.parse(visit.checkin) + (50 + (past % 7) * 10) * 60_000,
    ).toISOString();
  }
  // Two visits still need a crew.
  for (const visit of visits.filter(one => one.client_id === 4 && one.day > today()))
    visit.crew_id = undefined;

  const expenses = EXPENSES.flatMap(([category, amount, description, ago, recurring = false]) =>
    (recurring ? [ago, ago + 30] : [ago]).map(days => ({
      category,
      amount,
      description,
      recurring,
      day: day(days),
    })),
  )
    .sort((a, b) => a.day.localeCompare(b.day))
    .map((one, i) => ({ ...one, id: i + 1 }));
  const messages: (Omit<MessageEntry, 'scope' | 'template'> & {
    id: number;
    status: string;
    at: string;
  })[] = [
    {
      id: 1,
      client_id: 4,
      channel: 'sms',
      body: 'Dear Grace Njeri, your account has an outstanding balance. Please settle it this week.',
      status: 'delivered',
      at: at(6, '10:05'),
    },
    {
      id: 2,
      client_id: 6,
      channel: 'whatsapp',
      body: 'Dear Tamu Bakers, your cleaning schedule has been updated. Please contact us for details.',
      status: 'failed',
      at: at(2, '16:40'),
    },
  ];
  const issues: { visit_id?: number; description: string; severity: string }[] = [];

  return {
    staff,
    profile,
    config,
    services,
    crews,
    clients,
    contracts,
    visits,
    invoices,
    payments,
    expenses,
    messages,
    issues,
    contractOf,
    priceOf,
    plan,
    toBill,
    bill,
    paymentsOf,
    totalOf,
    balanceOf,
    covered,
    clientOf: ({ client_id }: { client_id: number }) => byId(clients, client_id, 'client'),
    /** What every list says of a visit. */
    visitRow: (visit: Visit) => ({
      id: visit.id,
      client_name: byId(clients, visit.client_id).name,
      service_name: byId(services, visit.service_id).name,
      crew_name: crews.find(one => one.id === visit.crew_id)?.name,
      status: statusOf(visit),
      date: dated(visit.day),
      duration: minutesOf(visit) || undefined,
    }),
    /** Whose visits these are: a crew's leader sees the crew's, everybody else all of them. */
    visitsOf: (who: Person) => {
      const crew = crews.find(one => one.leader_name === who.name);
      if (!crew) return may('day', who) ? visits : [];
      return visits.filter(one => one.crew_id === crew.id);
    },
  };
}
