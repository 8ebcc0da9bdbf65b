import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { addDays, formatDay, spanFrom, today } from '../../src/kit/format';
import type { PaymentEntry } from '../../src/verticals/cleaning/money/calls';
import type {
  ClientEntry,
  Config,
  MessageEntry,
  ServiceEntry,
  Terms,
} from '../../src/verticals/cleaning/office/calls';
import type { CrewEntry } from '../../src/verticals/cleaning/visits/calls';
import { at, byId, cents, day, nextId, openOf, type Profile, totalOf } from '../practice';
import { CLIENTS, CREWS, EXPENSES, SERVICES, writeHistory } from './history';

/** The cleaners' books: every figure on their screens follows from these tables. */

type Stored<T> = T & { id: number };
type Frequency = Terms['frequency'];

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

export const monthName = (value: string) => formatDay(value, { month: 'long', year: 'numeric' });
export const firstOf = ({ month, year }: { month: number; year: number }) =>
  `${year}-${String(month).padStart(2, '0')}-01`;
export const newest = <T extends { day: string }>(list: readonly T[]) =>
  [...list].reverse().sort((a, b) => b.day.localeCompare(a.day));
/** Who checks out half a day later had forgotten it. */
const minutesOf = ({ checkin = '', checkout = '' }: Visit) => {
  const minutes = Math.round((Date.parse(checkout) - Date.parse(checkin)) / 60_000);
  return minutes < 720 ? minutes : undefined;
};
export const statusOf = ({ day, checkin, checkout }: Visit) =>
  checkout ? 'done' : !checkin && day < today() ? 'missed' : 'scheduled';

/** Who is cleaned for, by whom and when. */
function openVisits(staff: Person[], profile: Profile) {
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
  const services: Stored<ServiceEntry>[] = SERVICES.map((service, i) => ({
    id: i + 1,
    description: '',
    ...service,
  }));
  const crews: (Stored<CrewEntry> & { member_count: number })[] = CREWS.map(
    ({ leader, ...crew }, i) => ({
      id: i + 1,
      ...crew,
      leader_name: staff.find(one => one.id === leader)?.name ?? '',
      leader_phone: staff.find(one => one.id === leader)?.phone ?? '0722 000 410',
      role: 'crew_leader',
    }),
  );
  const clients: Stored<ClientEntry>[] = CLIENTS.map((client, i) => ({
    id: i + 1,
    contact_person: '',
    ...client,
    phone: `0722 000 ${401 + i}`,
    email: '',
  }));
  const contracts: Contract[] = [];
  const visits: Visit[] = [];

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
    from = today(),
  ) => {
    const last = end_date && end_date < day(-AHEAD) ? end_date : day(-AHEAD);
    for (let on = start_date; on <= last; on = addDays(on, STEPS[frequency]))
      if (on >= from)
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

  return {
    config,
    services,
    crews,
    clients,
    contracts,
    visits,
    contractOf,
    priceOf,
    plan,
    clientOf: ({ client_id }: { client_id: number }) => byId(clients, client_id, 'client'),
    /** What the lists say of a visit. */
    visitRow: (visit: Visit) => {
      const { name, address } = byId(clients, visit.client_id);
      return {
        id: visit.id,
        client_name: name,
        address,
        service_name: byId(services, visit.service_id).name,
        crew_name: crews.find(one => one.id === visit.crew_id)?.name,
        status: statusOf(visit),
        date: visit.day,
        time: visit.time,
        // A night's work is still there after midnight.
        scheduled_time: visit.day < today() ? `${visit.day} ${visit.time}` : visit.time,
        duration: minutesOf(visit),
        reason: visit.reason,
      };
    },
    /** Whose visits these are: a leader sees those of their crews, everybody else all of them. */
    visitsOf: (who: Person) => {
      const led = crews.filter(one => one.leader_name === who.name).map(({ id }) => id);
      if (!led.length) return may('day', who) ? visits : [];
      return visits.filter(({ crew_id = 0 }) => led.includes(crew_id));
    },
  };
}
type Visits = ReturnType<typeof openVisits>;

/** What the clients were billed, and what they have paid. */
function openBills({ config, clients, contractOf, priceOf }: Visits) {
  const invoices: Invoice[] = [];
  const payments: (Stored<PaymentEntry> & { day: string })[] = [];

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
  const invoicesOf = (id: number) =>
    invoices.filter(one => one.client_id === id).sort((a, b) => a.month.localeCompare(b.month));
  const balanceOf = (id: number) => cents(totalOf(invoicesOf(id)) - totalOf(paymentsOf(id)));
  /** How much of each invoice is paid. */
  const covered = () =>
    clients.flatMap(({ id }) => openOf(invoicesOf(id), totalOf(paymentsOf(id))));

  return { invoices, payments, toBill, bill, paymentsOf, balanceOf, covered };
}
export type Books = Visits & ReturnType<typeof openBills>;

export function openRecords(staff: Person[], profile: Profile) {
  for (const person of staff) {
    const role = { 3: 'crew_leader', 4: 'accountant' }[person.id];
    if (role) person.roles = { ...person.roles, cleaning: role };
  }
  const visits = openVisits(staff, profile);
  const books = { ...visits, ...openBills(visits) };
  writeHistory(books);
  const expenses = EXPENSES.flatMap(({ ago, recurring, ...expense }) =>
    (recurring ? [ago, ago + 30] : [ago]).map(days => ({
      ...expense,
      recurring: Boolean(recurring),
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

  return { profile, ...books, expenses, messages, issues };
}

export type Records = ReturnType<typeof openRecords>;
