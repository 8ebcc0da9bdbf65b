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
import { byId, cents, day, nextId, refuse, startOf, sum } from '../practice';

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

const PROPERTIES = [
  ['Baraka Court', 'Kasarani'],
  ['Mwangaza Flats', 'Ruaka'],
  ['Soko Shops', 'Githurai 45'],
];

type Home = [
  property: number,
  unit: string,
  type: string,
  rent: number,
  charges: number,
  /** Vacant for so many days, or who lives there, since how many months. */
  tenant: number | string,
  months?: number,
  /** What part came in of the rent of each of the last months, this one last. */
  paid?: number[],
];

const HOMES: Home[] = [
  [1, 'A1', '2 bedroom', 25000, 1500, 'Grace Njeri', 26, [1, 1, 1, 1]],
  [1, 'A2', '2 bedroom', 25000, 1500, 'Peter Otieno', 11, [1, 1, 1, 0.5]],
  [1, 'A3', '1 bedroom', 18000, 1200, 'Mary Wambui', 14, [1, 0, 0, 0]],
  [1, 'A4', '1 bedroom', 18000, 1200, 47],
  [1, 'A5', 'Bedsitter', 9500, 650.5, 'Kevin Mutua', 8, [1, 1, 1, 1]],
  [2, 'B1', '1 bedroom', 16500, 1000, 'Halima Abdi', 19, [1, 1, 1, 1.2]],
  [2, 'B2', '1 bedroom', 16500, 1000, 'Joseph Kariuki', 7, [1, 1, 1, 0]],
  [2, 'B3', 'Bedsitter', 9000, 600, 'Lucy Chebet', 5, [1, 1, 1, 1]],
  [2, 'B4', 'Bedsitter', 9000, 600, 18],
  [2, 'B5', 'Bedsitter', 9000, 600, 6],
  [3, 'S1', 'Shop', 32000, 2500, 'Samuel Kimani', 31, [1, 1, 1, 1]],
  [3, 'S2', 'Shop', 28000, 2500, 'Esther Auma', 4, [1, 1, 0.4, 0]],
];

/** Days ago, what for, how much, where and what exactly. */
const EXPENSES: [number, string, number, number?, string?][] = [
  [0, 'Garbage', 3500, 1, 'Collection for the month'],
  [4, 'Repairs', 4500, 2, 'Roof of B3'],
  [9, 'Electricity', 2840.5, 1, 'Stairs and pump'],
  [16, 'Security', 12000, undefined, 'Night guard'],
  [23, 'Water', 8600, 2, 'Two bowsers'],
  [34, 'Caretaker', 15000, undefined, 'Wages'],
  [46, 'Security', 12000, undefined, 'Night guard'],
  [65, 'Caretaker', 15000, undefined, 'Wages'],
  [80, 'Land rates', 21000, 3, 'County'],
];

export const written = (date: string) =>
  formatDay(date, { day: 'numeric', month: 'short', year: 'numeric' });
export const monthOf = (period: string) =>
  formatDay(`${period}-01`, { month: 'long', year: 'numeric' });

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[]) {
  const properties = PROPERTIES.map(([name = '', location], i) => ({ id: i + 1, name, location }));
  const units: Unit[] = [];
  const tenants: Tenant[] = [];
  const invoices: Invoice[] = [];
  const payments: Payment[] = [];
  const expenses: Expense[] = [];
  const leases: Lease[] = [];
  const issues: Issue[] = [];
  const inspections: {
    id: number;
    unit_id: number;
    date: string;
    condition: Condition;
    notes?: string;
    by: string;
  }[] = [];
  /** Nobody's income: it is held for the tenant. */
  const deposits: {
    tenant_id: number;
    date: string;
    type: DepositMove;
    amount: number;
    note?: string;
  }[] = [];
  const lateFees: LateFees = { grace_days: 5, fee_type: 'fixed', fee_amount: 0 };

  const tenantIn = (unit: Unit) => tenants.find(({ unit_id }) => unit_id === unit.id);
  const unitOf = ({ unit_id }: { unit_id?: number }) => units.find(({ id }) => id === unit_id);
  const placeOf = (record: { unit_id?: number }) => unitOf(record)?.number;
  const unitCalled = (number: string) =>
    units.find(unit => unit.number.toLowerCase() === number.trim().toLowerCase()) ??
    refuse(`There is no unit ${number.trim()}`);
  const rentOf = (unit?: Unit, date = day()) =>
    unit?.rents.findLast(({ from }) => from <= date)?.rent ?? 0;
  const setRent = (unit: Unit, rent: number, from = day(), reviewed?: string) => {
    if (rent <= 0) refuse('The rent must be more than 0');
    // The last word counts, also over a change that was planned for later.
    unit.rents = [...unit.rents.filter(one => one.from < from), { from, rent, reviewed }];
  };

  const billsOf = ({ id }: Tenant) => invoices.filter(({ tenant_id }) => tenant_id === id);
  const paidBy = ({ id }: Tenant) => payments.filter(({ tenant_id }) => tenant_id === id);
  /** Where a tenant lives, or lived last. */
  const homeOf = (tenant: Tenant) => unitOf(tenant) ?? unitOf(billsOf(tenant).at(-1) ?? {});
  const total = (list: { amount?: number }[]) => cents(sum(list, ({ amount }) => amount));
  /** What was invoiced and is not paid; below 0 what was paid ahead. */
  const balanceOf = (tenant: Tenant) => cents(total(billsOf(tenant)) - total(paidBy(tenant)));
  /** Money pays for the oldest month first. Who has left owes the rest at once. */
  const standing = (tenant: Tenant) => {
    let left = total(paidBy(tenant));
    return billsOf(tenant)
      .sort((a, b) => a.period.localeCompare(b.period))
      .map(invoice => {
        const paid = Math.min(left, invoice.amount);
        left = cents(left - paid);
        const isLate = invoice.due < day() || !tenant.unit_id;
        const status = paid === invoice.amount ? 'paid' : isLate ? 'overdue' : 'pending';
        return { ...invoice, status, owed: cents(invoice.amount - paid) };
      });
  };
  const owed = (bills: ReturnType<typeof standing>) => cents(sum(bills, one => one.owed));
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
  /** How many of these units are let, in percent. */
  const rateOf = (list: Unit[]) =>
    list.length ? Math.round((list.filter(tenantIn).length / list.length) * 1000) / 10 : 0;

  /** A month that is late is fined once. */
  const fine = (tenant: Tenant) => {
    const { grace_days = 0, fee_type, fee_amount = 0 } = lateFees;
    const late = standing(tenant).filter(
      one => one.owed && !one.fined && daysBetween(one.due, day()) > grace_days,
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
        const rent = rentOf(unit, `${period}-01`) || rentOf(unit);
        const amount = cents(rent + total(unit.rates) + fine(tenant));
        return [{ tenant_id: tenant.id, unit_id: unit.id, period, date, due, amount }];
      });
    for (const invoice of fresh) invoices.push({ ...invoice, id: nextId(invoices) });
    return { count: fresh.length, total: total(fresh), period: monthOf(period) };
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

  const spend = (entry: Omit<Expense, 'id' | 'date'>, date = day()) =>
    expenses.push({ ...entry, id: nextId(expenses), date });

  const heldFor = ({ id }: Tenant) =>
    cents(
      sum(deposits, ({ tenant_id, type, amount }) =>
        tenant_id === id ? (type === 'received' ? amount : -amount) : 0,
      ),
    );

  /** Somebody who comes back has the old account: only the name and the whole number tell. */
  const moveIn = (unit: Unit, name: string, phone: string, date = day()) => {
    const there = tenantIn(unit);
    if (there) refuse(`${there.name} lives in ${unit.number}`);
    const known = tenants.find(
      one =>
        !one.unit_id &&
        one.name.toLowerCase() === name.toLowerCase() &&
        isSameNumber(phone, one.phone),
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

  const months = (ago: number) => startOf('month', -ago);
  HOMES.forEach(([property_id, number, unit_type, rent, charges, who, since = 0], i) => {
    const from = typeof who === 'string' ? months(since) : day(400);
    const last = 1200 + i * 137;
    const unit: Unit = {
      id: i + 1,
      property_id,
      number,
      unit_type,
      rents: [{ from, rent }],
      rates: [
        { name: 'Garbage', amount: 300 },
        { name: 'Security', amount: charges - 300 },
      ],
      vacant_since: day(Number(who) || 0),
      readings: [
        { date: day(41), reading: last },
        { date: day(11), reading: last + 4 + (i % 5) * 1.5 },
      ],
    };
    units.push(unit);
    if (typeof who !== 'string') return;
    const tenant = moveIn(unit, who, `0712 000 ${401 + i}`, from);
    lease(tenant, from, rent, { A2: day(-24), S1: day(-340) }[number]);
    deposits.push({ tenant_id: tenant.id, date: from, type: 'received', amount: rent });
  });
  // Most rents were looked at this year; two come up now, and one has just been done.
  for (const unit of units) {
    const ago = { A1: 13, B1: 11 }[unit.number] ?? 6;
    const [first] = unit.rents;
    if (first && first.from < months(ago)) unit.rents.push({ ...first, from: months(ago) });
  }
  const shop = unitCalled('S1');
  setRent(shop, 33500, months(0), months(0));

  [3, 2, 1, 0].forEach((ago, i) => {
    const first = months(ago);
    const period = first.slice(0, 7);
    bill(period, first);
    for (const tenant of tenants) {
      const share = HOMES[(tenant.unit_id ?? 0) - 1]?.[7]?.[i] ?? 0;
      const invoice = billsOf(tenant).find(one => one.period === period);
      const amount = cents((invoice?.amount ?? 0) * share);
      if (amount > 0) pay(tenant, { amount, method: tenant.id % 3 ? 'mpesa' : 'cash' }, first);
    }
  });
  lateFees.fee_amount = 500;

  for (const [ago, category, amount, property_id, note] of EXPENSES)
    spend({ category, amount, property_id, note }, day(ago));
  expenses.sort((a, b) => a.date.localeCompare(b.date));

  const caretaker = staff[1]?.name ?? '';
  issues.push(
    {
      id: 1,
      unit_id: unitCalled('B2').id,
      what: 'Blocked drain',
      who: 'Joseph Kariuki',
      how_bad: 'Cannot use the bathroom',
      date: day(1),
      by: caretaker,
    },
    {
      id: 2,
      unit_id: unitCalled('A1').id,
      what: 'Socket sparks',
      who: 'Grace Njeri',
      how_bad: 'She has switched it off',
      date: day(5),
      by: caretaker,
    },
    {
      id: 3,
      unit_id: unitCalled('B3').id,
      what: 'Roof leaks',
      who: 'Lucy Chebet',
      how_bad: 'Water on the bed',
      date: day(8),
      by: caretaker,
      mended: day(4),
      cost: 4500,
    },
  );
  inspections.push(
    {
      id: 1,
      unit_id: unitCalled('A4').id,
      date: day(46),
      condition: 'fair',
      notes: 'Kitchen tap drips, walls need paint',
      by: caretaker,
    },
    {
      id: 2,
      unit_id: unitCalled('B5').id,
      date: day(6),
      condition: 'good',
      notes: 'Clean, all keys returned',
      by: caretaker,
    },
  );
  // Somebody came today, and has no invoice yet.
  const newest = moveIn(unitCalled('B5'), 'Daniel Mwangi', '0712 000 420');
  lease(newest, day(), 9000);
  deposits.push({ tenant_id: newest.id, date: day(), type: 'received', amount: 9000 });

  return {
    owner: staff[0]?.name ?? '',
    properties,
    units,
    tenants,
    invoices,
    payments,
    expenses,
    leases,
    issues,
    inspections,
    deposits,
    lateFees,
    tenantIn,
    unitOf,
    placeOf,
    unitCalled,
    rentOf,
    setRent,
    billsOf,
    paidBy,
    total,
    balanceOf,
    arrearsOf,
    outstandingOf,
    standing,
    homeOf,
    lastPayment,
    debtors,
    rateOf,
    bill,
    pay,
    spend,
    heldFor,
    moveIn,
    lease,
    tenant: (id: unknown) => byId(tenants, id, 'tenant'),
    unit: (id: unknown) => byId(units, id, 'unit'),
  };
}
