/*
 * Fills a cleaning firm's books with a past counted back from today, changing the records and the
 * staff it is given. `writeHistory` sets roles, then writes services, clients and crews before
 * `workAndBill`, because contracts refer to them by number. That function signs contracts, plans
 * visits, bills four months and then adds payments and the outcome of past visits. The tables
 * count on lists that are empty at the start, so that a row's position is also its number.
 */
import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, parseDay, today } from '../../src/kit/format';
import type { ExpenseEntry } from '../../src/verticals/cleaning/money/calls';
import type { ServiceEntry, Terms } from '../../src/verticals/cleaning/office/calls';
import { at, day, nextId, startOf, table } from '../practice';
import { newest, type Records, type Stored } from './records';

/** What the cleaners' books begin with. */

const SERVICES = table<Omit<ServiceEntry, 'description'> & { description?: string }>()(`
  name            | rate  | description
  Office Cleaning | 18000 | Floors, desks, kitchen and washrooms
  Home Cleaning   | 9500  |
  Fumigation      | 6000  | Cockroaches, ants and bedbugs, with a certificate
  Window Cleaning | 4500  | Inside and out, up to the fourth floor
`);

const CLIENTS = table<{ name: string; address: string; contact_person?: string }>()(`
  name                    | address                  | contact_person
  Acacia Medical Centre   | Ngong Road, Nairobi      | Dr. Ruth Omondi
  Riverside Court         | Riverside Drive, Nairobi | Joseph Kariuki
  Mwangi & Sons Advocates | Kimathi Street, Nairobi  | Peter Mwangi
  Grace Njeri             | Kileleshwa, house 14     |
  Little Stars Nursery    | Lavington, Nairobi       | Mary Achieng
  Tamu Bakers             | Industrial Area, gate 3  | Hassan Ali
  Halima Yusuf            | South C, plot 88         |
  Upendo Fitness          | Kilimani, Nairobi        | Brenda Wekesa
`);

interface Agreed {
  client_id: number;
  service_id: number;
  frequency: Terms['frequency'];
  /**
   * The number of the crew, which is its place in the list below.
   */
  crew: number;
  /** Days since it began, and until it ends. */
  ago: number;
  ends?: number;
  /** How many of the newest invoices are unpaid. */
  unpaid?: number;
}

/**
 * One contract for each client, in the order of the clients: the payments look up a client's row
 * by its position, so a row moved or left out would give the wrong `unpaid`.
 */
const CONTRACTS = table<Agreed>()(`
  client_id | service_id | frequency | crew | ago | ends | unpaid
  1         | 1          | daily     | 1    | 210 |      |
  2         | 1          | weekly    | 1    | 140 | 5    | 1
  3         | 1          | weekly    | 2    | 119 | 24   |
  4         | 2          | weekly    | 2    | 100 |      | 3
  5         | 1          | weekly    | 1    | 92  | 52   |
  6         | 3          | monthly   | 2    | 90  | 180  | 2
  7         | 2          | biweekly  | 2    | 70  |      |
  8         | 4          | biweekly  | 1    | 63  | 120  |
`);

/** The leader is somebody on the staff list. */
const CREWS = [
  { name: 'Team Alpha', member_count: 4, leader: 3 },
  { name: 'Team Beta', member_count: 3, leader: 2 },
];

/** What recurs came a month earlier, too. */
const EXPENSES = table<Omit<ExpenseEntry, 'recurring'> & { ago: number; recurring?: 'monthly' }>()(`
  category  | amount | description                | ago | recurring
  supplies  | 4350   | Detergent and disinfectant | 0   |
  transport | 1200   | Fuel for the van           | 1   |
  salary    | 38000  | Wages of both crews        | 2   | monthly
  rent      | 8000   | Store in Ngara             | 3   | monthly
  utilities | 1450.5 | Water and electricity      | 5   | monthly
  equipment | 6500   | Second-hand floor polisher | 12  |
  transport | 900    | Boda with the ladder       | 19  |
  supplies  | 2800   | Fumigation chemicals       | 26  |
`);

const REASONS = ['Gate was locked', 'Van broke down', 'Client asked to skip'];

/** Writes rows down, numbered from 1. */
const write = <T extends object>(records: Stored<T>[], rows: readonly T[]) => {
  // The number is drawn anew for each row, after the one before it has been added.
  for (const row of rows) records.push({ ...row, id: nextId(records) });
};

export function writeHistory(records: Records, staff: Person[]) {
  for (const person of staff) {
    // Staff 3 and 4 get a role here and the others stay as they are. Roles that a person holds
    // elsewhere are kept.
    const role = { 3: 'crew_leader', 4: 'accountant' }[person.id];
    if (role) person.roles = { ...person.roles, cleaning: role };
  }
  write(
    records.services,
    SERVICES.map(service => ({ description: '', ...service })),
  );
  write(
    records.clients,
    CLIENTS.map((client, i) => ({
      contact_person: '',
      ...client,
      phone: `0722 000 ${401 + i}`,
      email: '',
    })),
  );
  write(
    records.crews,
    CREWS.map(({ leader, ...crew }) => {
      // If the leader is not on the staff list, the crew is still written, with an empty name and
      // the spare phone number.
      const { name = '', phone = '0722 000 410' } = staff.find(({ id }) => id === leader) ?? {};
      return { ...crew, leader_name: name, leader_phone: phone, role: 'crew_leader' };
    }),
  );
  workAndBill(records);
  // A monthly expense from 2 days ago is written for 32 days ago as well, so eight rows become
  // eleven. Sorting before writing makes the numbers follow the dates.
  write(
    records.expenses,
    EXPENSES.flatMap(({ ago, recurring, ...expense }) =>
      (recurring ? [ago, ago + 30] : [ago]).map(days => ({
        ...expense,
        recurring: Boolean(recurring),
        date: day(days),
      })),
    ).sort((a, b) => a.date.localeCompare(b.date)),
  );
  write(records.messages, [
    {
      client_id: 4,
      channel: 'sms',
      body: 'Dear Grace Njeri, your account has an outstanding balance. Please settle it this week.',
      status: 'delivered',
      at: at(6, '10:05'),
    },
    {
      client_id: 6,
      channel: 'whatsapp',
      body: 'Dear Tamu Bakers, your cleaning schedule has been updated. Please contact us for details.',
      status: 'failed',
      at: at(2, '16:40'),
    },
  ]);
}

/** The contracts, a month of visits and four of invoices. */
function workAndBill({ contracts, visits, invoices, payments, plan, bill }: Records) {
  CONTRACTS.forEach(({ crew, ago, ends, unpaid, ...terms }, i) => {
    // Days are counted backwards, so a negative number lies ahead. A contract with no end given
    // stays open.
    const end_date = ends ? day(-ends) : undefined;
    const contract = { ...terms, id: i + 1, start_date: day(ago), end_date };
    contracts.push(contract);
    plan(contract, crew, day(30));
  });
  // Billing runs from the oldest month to this one, so the invoice removed next is one of the
  // newest month.
  for (const steps of [-3, -2, -1, 0]) bill(startOf('month', steps), startOf('month', steps));
  // The newest client is still to be billed for this month.
  invoices.pop();
  for (const { client_id, amount, month } of [...invoices]) {
    // With 0 unpaid, all billed months are paid; with 1, this month stays open; with 3, just the
    // oldest of the four is paid.
    const unpaid = CONTRACTS[client_id - 1]?.unpaid ?? 0;
    if (month > startOf('month', -unpaid)) continue;
    // Each client pays a fixed number of days into the month, client 4 on the 5th. A date still
    // ahead is brought back to today below.
    const paidOn = addDays(month, client_id);
    // The remainder picks the method: clients 4 and 8 pay by mpesa, 1 and 5 by bank.
    const method = (['mpesa', 'bank', 'cash', 'cheque'] as const)[client_id % 4] ?? 'mpesa';
    payments.push({
      id: nextId(payments),
      client_id,
      amount,
      method,
      reference: method === 'mpesa' ? `TLA${client_id}K${month.slice(5, 7)}QXP` : '',
      month: parseDay(month).getMonth() + 1,
      year: parseDay(month).getFullYear(),
      date: [paidOn, today()].sort()[0] ?? today(),
    });
  }
  // One paid too much last time.
  const last = payments.findLast(one => one.client_id === 5);
  // The invoice keeps its amount, so the extra 2,000 is more than was billed.
  if (last) last.amount += 2000;

  let past = 0;
  for (const visit of newest(visits.filter(one => one.date < today()))) {
    past += 1;
    const ago = daysBetween(visit.date, today());
    // Of the past visits, the 6th, 17th, 28th and so on did not take place, unless they were
    // yesterday's. Steps of 11 also move through the three reasons in turn: places 0, 2 and 1.
    // Such a visit gets a reason and no times.
    if (past % 11 === 6 && ago > 1) {
      visit.reason = REASONS[past % REASONS.length];
      continue;
    }
    visit.checkin = at(ago, visit.time);
    // Yesterday somebody forgot to check out.
    if (ago === 1 && visit.client_id === 5) continue;
    // Visits last from 50 to 110 minutes: the third one counted takes 50 + 3 × 10 = 80.
    visit.checkout = new Date(
      Date.parse(visit.checkin) + (50 + (past % 7) * 10) * 60_000,
    ).toISOString();
  }
  // Two visits still need a crew.
  for (const visit of visits.filter(one => one.client_id === 4 && one.date > today()))
    visit.crew_id = undefined;
}
