/*
 * Keeps the tables of one waste collector and the functions that read and write them, all closed
 * over the same arrays. openRecords starts with everything empty but the staff, and hands out the
 * arrays themselves, so callers that push into them change the books for all. Balance, overdue
 * months and rates are not stored but follow from bills, payments and today's date. Dates are
 * strings compared as text, which holds while they run year, month, day.
 */
import type { Person } from '../../src/core/staff';
import { addDays, formatDay } from '../../src/kit/format';
import type { HouseholdEntry, PaymentEntry, Zone } from '../../src/verticals/waste/calls';
import { byId, cents, day, nextId, openOf, startOf, totalOf } from '../practice';

/** The waste collector's books: every figure on its screens follows from these tables. */

export interface Household extends HouseholdEntry {
  id: number;
  joined: string;
}

interface Payment extends Omit<PaymentEntry, 'client_ref'> {
  id: number;
  date: string;
}

export interface Expense {
  date: string;
  category: string;
  amount: number;
  note: string;
}

/**
 * Days a bill may stay open before it counts as overdue.
 */
export const GRACE_DAYS = 10;

export const monthOf = (date: string) => formatDay(date, { month: 'long', year: 'numeric' });
export const written = (date: string) =>
  formatDay(date, { day: 'numeric', month: 'short', year: 'numeric' });

export const isToday = ({ date }: { date: string }) => date === day();
/**
 * There is no upper bound, so a date after this month would count as well.
 */
export const isThisMonth = ({ date }: { date: string }) => date >= startOf('month');
/**
 * Works on a copy, so the table keeps its order. Reversing first makes the stable sort put the row
 * added last on top among rows of one day.
 */
export const newest = <T extends { date: string }>(list: readonly T[]) =>
  [...list].reverse().sort((a, b) => b.date.localeCompare(a.date));

/**
 * Derived from what openRecords returns, so a table or function added there is known to all users
 * of the type.
 */
export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[]) {
  const zones: (Zone & { fee_amount: number })[] = [];
  const households: Household[] = [];
  const bills: { household_id: number; date: string; amount: number }[] = [];
  const payments: Payment[] = [];
  const pickups: { id: number; household_id: number; by: number; date: string }[] = [];
  const expenses: Expense[] = [];

  // Old pickups may name somebody no longer on the staff list, so a missing person gets a text and
  // not an error.
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Former staff';
  const zoneOf = (id: number) => byId(zones, id, 'zone');
  const householdOf = (id: number) => byId(households, id, 'household');
  const whose = (id: number) => {
    const { name: household, zone_id } = householdOf(id);
    return { household, zone: zoneOf(zone_id).name };
  };
  /** A figure for each zone that has one. */
  const byZone = (of: (zone: string) => number) =>
    Object.fromEntries(zones.map(({ name }) => [name, of(name)]).filter(([, figure]) => figure));

  // A household fee of 0 means "use the zone's": 800 in a zone of 500 gives 800, and 0 gives 500.
  const feeOf = ({ fee_amount, zone_id }: Household) => fee_amount || zoneOf(zone_id).fee_amount;
  // The fee is copied into the bill, so a later change of fee leaves old bills as they were.
  const bill = (one: Household, date: string) =>
    bills.push({ household_id: one.id, date, amount: feeOf(one) });
  const pay = (entry: Omit<Payment, 'id'>) => payments.push({ id: nextId(payments), ...entry });
  const collect = (household_id: number, by: number, date: string) =>
    pickups.push({ id: nextId(pickups), household_id, by, date });

  const own = <T extends { household_id: number }>(list: readonly T[], { id }: Household) =>
    list.filter(one => one.household_id === id);
  /** The bills of a household, each with what is still open of it. */
  const billsOf = (one: Household) => openOf(own(bills, one), totalOf(own(payments, one)));
  // Below zero when more was paid than billed, which is credit.
  const balanceOf = (one: Household) =>
    cents(totalOf(own(bills, one)) - totalOf(own(payments, one)));
  // Counts bills, not days. With 10 days of grace a bill of 1 March is still in time on the 11th
  // and overdue from the 12th, if any part is open.
  const monthsOverdue = (one: Household) =>
    billsOf(one).filter(({ open, date }) => open && addDays(date, GRACE_DAYS) < day()).length;
  const statusOf = (one: Household) => (monthsOverdue(one) ? 'overdue' : 'active');
  /** What the lists say of a household. */
  const lineOf = (one: Household) => {
    // Phone and joining date are kept out of the lists; fee_amount gives way to fee, which
    // includes the zone's.
    const { joined, fee_amount, phone, ...line } = one;
    const { zone } = whose(one.id);
    return { ...line, zone, status: statusOf(one), balance: balanceOf(one), fee: feeOf(one) };
  };
  /** How much of last month's bills a zone has paid, in percent. */
  const rateOf = ({ id }: Zone) => {
    // Last month is taken from its first day up to, but not including, the first of this month.
    const due = households
      .filter(one => one.zone_id === id)
      .flatMap(billsOf)
      .filter(({ date }) => date < startOf('month') && date >= startOf('month', -1));
    // Weighs by amount, not by number of bills: 1000 paid of 1500 gives 67. A zone without bills
    // last month shows 100, which also avoids dividing by zero.
    return due.length ? Math.round((100 * totalOf(due, one => one.paid)) / totalOf(due)) : 100;
  };

  const tables = { staff, zones, households, bills, payments, pickups, expenses };
  const find = { nameOf, zoneOf, householdOf, whose, byZone, own };
  const write = { bill, pay, collect };
  const accounts = { feeOf, billsOf, balanceOf, monthsOverdue, lineOf, rateOf };
  return { ...tables, ...find, ...write, ...accounts };
}
