import { addDays, daysBetween, parseDay, today } from '../../src/kit/format';
import type { ExpenseEntry } from '../../src/verticals/cleaning/money/calls';
import type { Terms } from '../../src/verticals/cleaning/office/calls';
import { at, day, nextId, startOf } from '../practice';
import { type Books, newest } from './records';

/** What the cleaners' books begin with. */

export const SERVICES = [
  { name: 'Office Cleaning', rate: 18000, description: 'Floors, desks, kitchen and washrooms' },
  { name: 'Home Cleaning', rate: 9500, description: '' },
  {
    name: 'Fumigation',
    rate: 6000,
    description: 'Cockroaches, ants and bedbugs, with a certificate',
  },
  { name: 'Window Cleaning', rate: 4500, description: 'Inside and out, up to the fourth floor' },
];

export const CLIENTS = [
  {
    name: 'Acacia Medical Centre',
    address: 'Ngong Road, Nairobi',
    contact_person: 'Dr. Ruth Omondi',
  },
  {
    name: 'Riverside Court',
    address: 'Riverside Drive, Nairobi',
    contact_person: 'Joseph Kariuki',
  },
  {
    name: 'Mwangi & Sons Advocates',
    address: 'Kimathi Street, Nairobi',
    contact_person: 'Peter Mwangi',
  },
  { name: 'Grace Njeri', address: 'Kileleshwa, house 14', contact_person: '' },
  { name: 'Little Stars Nursery', address: 'Lavington, Nairobi', contact_person: 'Mary Achieng' },
  { name: 'Tamu Bakers', address: 'Industrial Area, gate 3', contact_person: 'Hassan Ali' },
  { name: 'Halima Yusuf', address: 'South C, plot 88', contact_person: '' },
  { name: 'Upendo Fitness', address: 'Kilimani, Nairobi', contact_person: 'Brenda Wekesa' },
];

interface Agreed {
  client_id: number;
  service_id: number;
  frequency: Terms['frequency'];
  crew: number;
  /** Days since it began, and until it ends. */
  ago: number;
  ends?: number;
  /** How many of the newest invoices are unpaid. */
  unpaid?: number;
}

const CONTRACTS: Agreed[] = [
  { client_id: 1, service_id: 1, frequency: 'daily', crew: 1, ago: 210 },
  { client_id: 2, service_id: 1, frequency: 'weekly', crew: 1, ago: 140, ends: 5, unpaid: 1 },
  { client_id: 3, service_id: 1, frequency: 'weekly', crew: 2, ago: 119, ends: 24 },
  { client_id: 4, service_id: 2, frequency: 'weekly', crew: 2, ago: 100, unpaid: 3 },
  { client_id: 5, service_id: 1, frequency: 'weekly', crew: 1, ago: 92, ends: 52 },
  { client_id: 6, service_id: 3, frequency: 'monthly', crew: 2, ago: 90, ends: 180, unpaid: 2 },
  { client_id: 7, service_id: 2, frequency: 'biweekly', crew: 2, ago: 70 },
  { client_id: 8, service_id: 4, frequency: 'biweekly', crew: 1, ago: 63, ends: 120 },
];

/** The leader is somebody on the staff list. */
export const CREWS = [
  { name: 'Team Alpha', member_count: 4, leader: 3 },
  { name: 'Team Beta', member_count: 3, leader: 2 },
];

/** What recurs came a month earlier, too. */
export const EXPENSES: {
  category: ExpenseEntry['category'];
  amount: number;
  description: string;
  ago: number;
  recurring?: boolean;
}[] = [
  { category: 'supplies', amount: 4350, description: 'Detergent and disinfectant', ago: 0 },
  { category: 'transport', amount: 1200, description: 'Fuel for the van', ago: 1 },
  {
    category: 'salary',
    amount: 38000,
    description: 'Wages of both crews',
    ago: 2,
    recurring: true,
  },
  { category: 'rent', amount: 8000, description: 'Store in Ngara', ago: 3, recurring: true },
  {
    category: 'utilities',
    amount: 1450.5,
    description: 'Water and electricity',
    ago: 5,
    recurring: true,
  },
  { category: 'equipment', amount: 6500, description: 'Second-hand floor polisher', ago: 12 },
  { category: 'transport', amount: 900, description: 'Boda with the ladder', ago: 19 },
  { category: 'supplies', amount: 2800, description: 'Fumigation chemicals', ago: 26 },
];

const REASONS = ['Gate was locked', 'Van broke down', 'Client asked to skip'];

/** The contracts, a month of visits and four of invoices. */
export function writeHistory({ contracts, visits, invoices, payments, plan, bill }: Books) {
  CONTRACTS.forEach(({ client_id, service_id, frequency, crew, ago, ends }, i) => {
    const contract = {
      id: i + 1,
      client_id,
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
    const unpaid = CONTRACTS[client_id - 1]?.unpaid ?? 0;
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
}
