import type { Person } from '../../src/core/staff';
import { daysBetween, formatDay, spanFrom } from '../../src/kit/format';
import {
  type Charge,
  type Condition,
  type DepositMove,
  isSameNumber,
  type LateFees,
  type Method,
} from '../../src/verticals/landlord/calls';
import { byId, cents, day, isSame, nextId, openOf, percent, refuse, totalOf } from '../practice';
import { writeHistory } from './history';

/** The books of the practice landlord. Every figure on every screen is worked out from these tables. */

export interface Unit {
  id: number;
  property_id?: number;
  number: string;
  unit_type?: string;
  /** What it costs a month, and since when; the last one that has begun counts. */
  rents: { from: string; rent: number; reviewed?: string }[];
  rates: Charge[];
  vacant_since: string;
  /** The water meter, newest last. */
  readings: { date: string; reading: number }[];
}

export interface Tenant {
  id: number;
  name: string;
  phone: string;
  unit_id?: number;
  move_in: string;
}

interface Invoice {
  id: number;
  tenant_id: number;
  unit_id: number;
  /** "2027-01" */
  period: string;
  date: string;
  due: string;
  amount: number;
  /** A later invoice has the fee for this one being late. */
  fined?: boolean;
}

export interface Payment {
  id: number;
  tenant_id: number;
  unit_id?: number;
  date: string;
  amount: number;
  method: Method | 'deposit';
  month?: string;
  /** Taken back, or what takes another one back. */
  back?: boolean;
}

interface Expense {
  id: number;
  date: string;
  category: string;
  /** Below 0 where a deposit paid for it. */
  amount: number;
  property_id?: number;
  note?: string;
}

interface Lease {
  id: number;
  tenant_id: number;
  unit_id: number;
  start: string;
  end?: string;
  rent: number;
}

interface Issue {
  id: number;
  unit_id: number;
  what: string;
  who: string;
  how_bad: string;
  date: string;
  by: string;
  mended?: string;
  cost?: number;
}

interface Inspection {
  id: number;
  unit_id: number;
  date: string;
  condition: Condition;
  notes?: string;
  by: string;
}

/** Nobody's income: it is held for the tenant. */
interface Deposit {
  tenant_id: number;
  date: string;
  type: DepositMove;
  amount: number;
  note?: string;
}

export const written = (date: string) =>
  formatDay(date, { day: 'numeric', month: 'short', year: 'numeric' });
export const monthOf = (period: string) =>
  formatDay(`${period}-01`, { month: 'long', year: 'numeric' });

/** What is let, to whom, and on what terms. */
function openHomes(staff: Person[]) {
  const owner = staff[0]?.name ?? '';
  const properties = [
    { id: 1, name: 'Baraka Court', location: 'Kasarani' },
    { id: 2, name: 'Mwangaza Flats', location: 'Ruaka' },
    { id: 3, name: 'Soko Shops', location: 'Githurai 45' },
  ];
  const units: Unit[] = [];
  const tenants: Tenant[] = [];
  const leases: Lease[] = [];

  const tenant = (id: unknown) => byId(tenants, id, 'tenant');
  const unit = (id: unknown) => byId(units, id, 'unit');
  const tenantIn = (unit: Unit) => tenants.find(({ unit_id }) => unit_id === unit.id);
  const unitOf = ({ unit_id }: { unit_id?: number }) => units.find(({ id }) => id === unit_id);
  const placeOf = (record: { unit_id?: number }) => unitOf(record)?.number;
  const unitCalled = (number: string) =>
    units.find(unit => isSame(unit.number, number)) ?? refuse(`There is no unit ${number.trim()}`);
  const rentOf = (unit?: Unit, date = day()) =>
    unit?.rents.findLast(({ from }) => from <= date)?.rent ?? 0;
  const setRent = (unit: Unit, rent: number, from = day(), reviewed?: string) => {
    if (rent <= 0) refuse('The rent must be more than 0');
    // The last word counts, also over a change that was planned for later.
    unit.rents = [...unit.rents.filter(one => one.from < from), { from, rent, reviewed }];
  };

  /** How many of these units are let, in percent. */
  const rateOf = (list: Unit[]) => percent(list.filter(tenantIn).length, list.length);

  /** Somebody who comes back has the old account: only the name and the whole number tell. */
  const moveIn = (unit: Unit, name: string, phone: string, date = day()) => {
    const there = tenantIn(unit);
    if (there) refuse(`${there.name} lives in ${unit.number}`);
    const known = tenants.find(
      one => !one.unit_id && isSame(one.name, name) && isSameNumber(phone, one.phone),
    );
    const tenant = known ?? { id: nextId(tenants), name, phone, move_in: date };
    if (!known) tenants.push(tenant);
    return Object.assign(tenant, { unit_id: unit.id, move_in: date });
  };

  const lease = (tenant: Tenant, start: string, rent: number, end?: string) => {
    const unit = unitOf(tenant) ?? refuse(`${tenant.name} has no unit yet: use "Move in"`);
    for (const old of leases)
      if (old.tenant_id === tenant.id && (!old.end || old.end >= start)) old.end = start;
    leases.push({ id: nextId(leases), tenant_id: tenant.id, unit_id: unit.id, start, end, rent });
  };

  return {
    owner,
    properties,
    units,
    tenants,
    leases,
    tenant,
    unit,
    tenantIn,
    unitOf,
    placeOf,
    unitCalled,
    rentOf,
    setRent,
    rateOf,
    moveIn,
    lease,
  };
}
type Homes = ReturnType<typeof openHomes>;

/** What tenants were billed, what they paid, and what is held for them. */
function openAccounts({ tenants, unitOf, placeOf, rentOf }: Homes) {
  const invoices: Invoice[] = [];
  const payments: Payment[] = [];
  const deposits: Deposit[] = [];
  const lateFees: LateFees = { grace_days: 5, fee_type: 'fixed', fee_amount: 0 };

  const billsOf = ({ id }: Tenant) => invoices.filter(({ tenant_id }) => tenant_id === id);
  const paidBy = ({ id }: Tenant) => payments.filter(({ tenant_id }) => tenant_id === id);
  /** Where a tenant lives, or lived last. */
  const homeOf = (tenant: Tenant) => unitOf(tenant) ?? unitOf(billsOf(tenant).at(-1) ?? {});
  /** What was invoiced and is not paid; below 0 what was paid ahead. */
  const balanceOf = (tenant: Tenant) => cents(totalOf(billsOf(tenant)) - totalOf(paidBy(tenant)));
  /** How far each month is paid. Who has left owes the rest at once. */
  const standing = (tenant: Tenant) => {
    const bills = billsOf(tenant).sort((a, b) => a.period.localeCompare(b.period));
    return openOf(bills, totalOf(paidBy(tenant))).map(invoice => {
      const isLate = invoice.due < day() || !tenant.unit_id;
      return { ...invoice, status: !invoice.open ? 'paid' : isLate ? 'overdue' : 'pending' };
    });
  };
  const owed = (bills: ReturnType<typeof standing>) => totalOf(bills, one => one.open);
  /** Rent is in arrears after its day, not when it is invoiced. */
  const arrearsOf = (tenant: Tenant) =>
    owed(standing(tenant).filter(({ status }) => status === 'overdue'));
  /** What is still to come for this month, and from before. */
  const outstandingOf = (tenant: Tenant) =>
    owed(standing(tenant).filter(({ period }) => period <= day().slice(0, 7)));

  const lastPayment = (tenant: Tenant) => {
    const last = paidBy(tenant).findLast(({ back }) => !back);
    return last && written(last.date);
  };
  /** Who owes, the most first. */
  const debtors = () =>
    tenants
      .filter(arrearsOf)
      .sort((a, b) => arrearsOf(b) - arrearsOf(a))
      .map(tenant => ({
        id: tenant.id,
        name: tenant.name,
        phone: tenant.phone,
        unit: placeOf(tenant),
        arrears: arrearsOf(tenant),
        months_owed: standing(tenant).filter(({ status }) => status === 'overdue').length,
        last_payment: lastPayment(tenant),
      }));

  /** A month that is late is fined once. */
  const fine = (tenant: Tenant) => {
    const { grace_days = 0, fee_type, fee_amount = 0 } = lateFees;
    const late = standing(tenant).filter(
      one => one.open && !one.fined && daysBetween(one.due, day()) > grace_days,
    );
    if (!late.length || !fee_amount) return 0;
    for (const { id } of late) byId(invoices, id).fined = true;
    return fee_type === 'percent' ? cents((owed(late) * fee_amount) / 100) : fee_amount;
  };

  /** Bills every tenant who has no invoice for this month yet. */
  const bill = (period: string, date = day()) => {
    const next = spanFrom(`${period}-01`, 'month', 1);
    const due = `${period}-05` > date ? `${period}-05` : date;
    const fresh = tenants
      .filter(({ move_in }) => move_in < next)
      .filter(tenant => !billsOf(tenant).some(invoice => invoice.period === period))
      .flatMap(tenant => {
        const unit = unitOf(tenant);
        if (!unit) return [];
        // A new tenant's rent begins with them.
        const [, from] = [`${period}-01`, tenant.move_in].sort();
        const rent = rentOf(unit, from) || rentOf(unit);
        // Without a rent the month stays open, until somebody enters it.
        if (!rent) return [];
        const amount = cents(rent + totalOf(unit.rates) + fine(tenant));
        return [{ tenant_id: tenant.id, unit_id: unit.id, period, date, due, amount }];
      });
    for (const invoice of fresh) invoices.push({ ...invoice, id: nextId(invoices) });
    return { count: fresh.length, total: totalOf(fresh), period: monthOf(period) };
  };

  const pay = (
    tenant: Tenant,
    entry: Pick<Payment, 'amount' | 'method' | 'month' | 'back'>,
    date = day(),
  ) =>
    payments.push({
      ...entry,
      id: nextId(payments),
      tenant_id: tenant.id,
      unit_id: homeOf(tenant)?.id,
      date,
    });

  const heldFor = ({ id }: Tenant) =>
    totalOf(deposits, ({ tenant_id, type, amount }) =>
      tenant_id === id ? (type === 'received' ? amount : -amount) : 0,
    );

  return {
    invoices,
    payments,
    deposits,
    lateFees,
    billsOf,
    paidBy,
    homeOf,
    balanceOf,
    standing,
    arrearsOf,
    outstandingOf,
    lastPayment,
    debtors,
    bill,
    pay,
    heldFor,
  };
}

/** What the houses cost, and what state they are in. */
function openUpkeep() {
  const expenses: Expense[] = [];
  const issues: Issue[] = [];
  const inspections: Inspection[] = [];

  const spend = (entry: Omit<Expense, 'id' | 'date'>, date = day()) =>
    expenses.push({ ...entry, id: nextId(expenses), date });

  return { expenses, issues, inspections, spend };
}

export type Records = Homes & ReturnType<typeof openAccounts> & ReturnType<typeof openUpkeep>;

export function openRecords(staff: Person[]): Records {
  const homes = openHomes(staff);
  const records = { ...homes, ...openAccounts(homes), ...openUpkeep() };
  writeHistory(records, staff[1]?.name);
  return records;
}
