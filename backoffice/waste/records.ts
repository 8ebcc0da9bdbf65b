import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, formatDay, parseDay } from '../../src/kit/format';
import type {
  ExpenseEntry,
  HouseholdEntry,
  PaymentEntry,
  Zone,
} from '../../src/verticals/waste/calls';
import { byId, cents, day, nextId, openOf, refuse, startOf, totalOf } from '../practice';

/** The waste collector's books: every figure on its screens follows from these tables. */

export interface Household extends HouseholdEntry {
  id: number;
  joined: string;
}

interface Payment extends Omit<PaymentEntry, 'client_ref'> {
  id: number;
  date: string;
  taken_back?: boolean;
}

export const GRACE_DAYS = 10;
export const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];

export const monthOf = (date: string) => formatDay(date, { month: 'long', year: 'numeric' });
export const written = (date: string) =>
  formatDay(date, { day: 'numeric', month: 'short', year: 'numeric' });

export const isToday = ({ date }: { date: string }) => date === day();
export const isThisMonth = ({ date }: { date: string }) => date >= startOf('month');
export const checkAmount = (amount: number) => {
  if (!(amount > 0)) refuse('The amount must be more than 0');
};
export const newest = <T extends { date: string; id: number }>(list: readonly T[]) =>
  [...list].sort((a, b) => b.date.localeCompare(a.date) || b.id - a.id);

export function openRecords(staff: Person[]) {
  const tables = openTables(staff);
  return { ...tables, ...openAccounts(tables), ...openRuns(tables) };
}

export type Records = ReturnType<typeof openRecords>;

function openTables(staff: Person[]) {
  const zones: Omit<Zone, 'household_count' | 'collection_rate'>[] = [];
  const households: Household[] = [];
  /** Each is dated the first day of its month. */
  const invoices: { household_id: number; date: string; amount: number; made: string }[] = [];
  const payments: Payment[] = [];
  const pickups: { id: number; household_id: number; by: number; date: string }[] = [];
  const expenses: ({ id: number; date: string } & ExpenseEntry)[] = [];
  const trips: { id: number; date: string; site: string; fee: number }[] = [];

  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Former staff';
  const zoneOf = (id: number) => byId(zones, id, 'zone');
  const householdOf = (id: number) => byId(households, id, 'household');
  /** Several households have one name: the zone and the gate tell them apart. */
  const whose = (household_id: number) => {
    const { name: household, gate_ref, zone_id } = householdOf(household_id);
    return { household, gate_ref, zone: zoneOf(zone_id).name };
  };
  /** A figure for each zone that has one. */
  const byZone = (of: (zone: { id: number; name: string }) => number) =>
    Object.fromEntries(zones.map(zone => [zone.name, of(zone)]).filter(([, figure]) => figure));

  const tables = { staff, zones, households, invoices, payments, pickups, expenses, trips };
  return { ...tables, nameOf, zoneOf, householdOf, whose, byZone };
}

type Tables = ReturnType<typeof openTables>;

/** What the households are billed, have paid and owe. */
function openAccounts({ invoices, payments, zoneOf, householdOf }: Tables) {
  const feeOf = ({ fee_amount, zone_id }: Household) => fee_amount || zoneOf(zone_id).fee_amount;
  const bill = (one: Household, date: string, made = day()) =>
    invoices.push({ household_id: one.id, date, amount: feeOf(one), made });
  const pay = (entry: Omit<Payment, 'id'>) => payments.push({ id: nextId(payments), ...entry });
  /** The payments that count. */
  const paid = () => payments.filter(one => !one.taken_back);

  const billsOf = ({ id }: Household) => invoices.filter(one => one.household_id === id);
  const paymentsOf = ({ id }: Household) => paid().filter(one => one.household_id === id);
  const balanceOf = (one: Household) => cents(totalOf(billsOf(one)) - totalOf(paymentsOf(one)));
  /** The bills that are not paid, each with what is left of it. */
  const openBills = (one: Household) =>
    openOf(billsOf(one), totalOf(paymentsOf(one)))
      .filter(({ open }) => open)
      .map(bill => ({ ...bill, amount: bill.open }));
  /** Nobody is late with a bill that was made a moment ago, whatever month it is for. */
  const isLate = ({ made }: { made: string }) => addDays(made, GRACE_DAYS) < day();
  const monthsOverdue = (one: Household) => openBills(one).filter(isLate).length;
  const statusOf = (one: Household) => (monthsOverdue(one) ? 'overdue' : 'active');

  /** The newest bills that should be paid by now. */
  const lastBills = () => {
    const dates = invoices.filter(isLate).map(({ date }) => date);
    const last = dates.sort().at(-1);
    return invoices.filter(({ date }) => date === last);
  };
  /** How much of them a zone has paid, in percent. */
  const rateOf = ({ id }: { id: number }) => {
    const bills = lastBills().filter(one => householdOf(one.household_id).zone_id === id);
    const open = bills.flatMap(({ household_id, date }) =>
      openBills(householdOf(household_id)).filter(one => one.date === date),
    );
    return bills.length ? Math.round(100 * (1 - totalOf(open) / totalOf(bills))) : 100;
  };

  const bills = { bill, billsOf, openBills, lastBills };
  const payers = { balanceOf, monthsOverdue, statusOf, rateOf };
  return { feeOf, ...bills, pay, paid, paymentsOf, ...payers };
}

/** Where the truck was, and whom it has left out. */
function openRuns({ households, pickups, zoneOf, whose }: Tables) {
  const isRun = ({ collection_days }: { collection_days: string }, date: string) =>
    collection_days.toLowerCase().includes(WEEKDAYS[parseDay(date).getDay()] ?? '-');
  /** One that was taken back leaves its id to no other. */
  let lastId = 0;
  const collect = (household_id: number, by: number, date: string) => {
    lastId += 1;
    pickups.push({ id: lastId, household_id, by, date });
  };

  /** The first run since the last pickup that left this household out. */
  const missedSince = ({ id, joined, zone_id }: Household, until = day()) => {
    const served = pickups.filter(one => one.household_id === id).map(({ date }) => date);
    const last = [addDays(joined, -1), ...served].sort().at(-1) ?? joined;
    const days = Math.min(60, daysBetween(last, until));
    return [...Array(Math.max(0, days)).keys()]
      .map(i => addDays(until, i + 1 - days))
      .find(date => isRun(zoneOf(zone_id), date));
  };
  const missed = (until?: string) =>
    households.flatMap(one => {
      const since = missedSince(one, until);
      return since ? [{ ...whose(one.id), since: formatDay(since) }] : [];
    });
  return { isRun, collect, missedSince, missed };
}
