import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { addDays, formatDay, spanFrom, today } from '../../src/kit/format';
import type { ExpenseEntry, PaymentEntry } from '../../src/verticals/cleaning/money/calls';
import type {
  ClientEntry,
  Config,
  MessageEntry,
  ServiceEntry,
  Terms,
} from '../../src/verticals/cleaning/office/calls';
import type { CrewEntry } from '../../src/verticals/cleaning/visits/calls';
import { byId, cents, day, nextId, openOf, type Profile, totalOf } from '../practice';

/** The cleaners' books: every figure on their screens follows from these tables. */

export type Stored<T> = T & { id: number };

/** What comes after each visit, in days. */
const STEPS: Record<Terms['frequency'], number> = {
  daily: 1,
  weekly: 7,
  biweekly: 14,
  monthly: 28,
};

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
  date: string;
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
export const newest = <T extends { date: string }>(list: readonly T[]) =>
  [...list].reverse().sort((a, b) => b.date.localeCompare(a.date));
/** Who checks out half a day later had forgotten it. */
const minutesOf = ({ checkin = '', checkout = '' }: Visit) => {
  const minutes = Math.round((Date.parse(checkout) - Date.parse(checkin)) / 60_000);
  return minutes < 720 ? minutes : undefined;
};
export const statusOf = ({ date, checkin, checkout }: Visit) =>
  checkout ? 'done' : !checkin && date < today() ? 'missed' : 'scheduled';

/** Who is cleaned for, by whom and when. */
function openVisits() {
  const services: Stored<ServiceEntry>[] = [];
  const crews: (Stored<CrewEntry> & { member_count: number })[] = [];
  const clients: Stored<ClientEntry>[] = [];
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
          date: on,
          time: ['07:30', '09:00', '11:00', '14:00'][client_id % 4] ?? '',
          notes: '',
        });
  };

  return {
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
        ...visit,
        client_name: name,
        address,
        service_name: byId(services, visit.service_id).name,
        crew_name: crews.find(one => one.id === visit.crew_id)?.name,
        status: statusOf(visit),
        // A night's work is still there after midnight.
        scheduled_time: visit.date < today() ? `${visit.date} ${visit.time}` : visit.time,
        duration: minutesOf(visit),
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
function openBills({ clients, contractOf, priceOf }: Visits, config: Config) {
  const invoices: Invoice[] = [];
  const payments: (Stored<PaymentEntry> & { date: string })[] = [];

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

/** The books as they are opened, with nothing in them yet. */
export function openRecords(profile: Profile) {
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
  const visits = openVisits();
  const expenses: (Stored<ExpenseEntry> & { date: string })[] = [];
  const messages: Stored<
    Omit<MessageEntry, 'scope' | 'template'> & { status: string; at: string }
  >[] = [];
  const issues: { visit_id?: number; description: string; severity: string }[] = [];

  return { profile, config, ...visits, ...openBills(visits, config), expenses, messages, issues };
}

export type Records = ReturnType<typeof openRecords>;
