/*
 * Answers the calls of a rental practice from records held in memory. The house keeps units and
 * tenants, the ledger keeps invoices and payments, and some months of history go into both before
 * the handlers are returned. That order matters: the ledger reads the tenants of the house, and
 * the history bills a month before it pays for it. No balance is stored. Debts, ages and rates are
 * worked out anew from invoices and payments at each call, so a handler that adds a record has
 * changed the reports too.
 */
import type { Person } from '../src/core/staff';
import { addDays, dayOf, daysBetween, formatDay, formatTime } from '../src/kit/format';
import * as calls from '../src/verticals/rent/calls';
import {
  at,
  byId,
  cents,
  day,
  digits,
  type Hire,
  isSame,
  nextId,
  now,
  on,
  openOf,
  type Practice,
  type Profile,
  percent,
  refuse,
  startOf,
  totalOf,
} from './practice';

export const practice: Practice = {
  name: 'Jirani Rentals',
  location: 'Thika',
  answers: rent,
};

interface Unit {
  id: number;
  /**
   * The label that people use, such as A1. Records point to a unit by its id, and rentUnitSave
   * refuses a label that is taken.
   */
  number: string;
  unit_type?: string;
  base_rent: number;
}

interface Tenant {
  id: number;
  name: string;
  phone: string;
  /**
   * Stays when the tenant leaves, so that a debtor who is gone can still be listed with a unit.
   * Who lives there now is what tenantIn finds.
   */
  unit_id: number;
  /**
   * With 0 here no rent is agreed yet: bill makes no invoice and reports the tenant by name.
   */
  agreed_rent: number;
  moved_in: string;
  hasLeft?: boolean;
}

/**
 * A tenant has at most one for a period, because bill looks for it before it adds another.
 */
interface Invoice {
  tenant_id: number;
  /** "2027-01" */
  period: string;
  due: string;
  /**
   * Copied from the agreed rent at billing, so a later change of rent leaves old invoices as they
   * were.
   */
  amount: number;
}

interface Payment {
  id: number;
  tenant_id: number;
  /**
   * A moment, not a day. It goes through dayOf before it is compared with a day or a month.
   */
  at: string;
  amount: number;
  method: calls.Method;
  by: number;
}

const UNITS = [
  { number: 'A1', unit_type: 'shop', base_rent: 22000 },
  { number: 'A2', unit_type: 'shop', base_rent: 18500 },
  { number: 'B1', unit_type: '2br', base_rent: 16000 },
  { number: 'B2', unit_type: '2br', base_rent: 16000 },
  { number: 'B3', unit_type: '1br', base_rent: 11500 },
  { number: 'B4', unit_type: '1br', base_rent: 11500 },
  { number: 'C1', unit_type: 'bedsitter', base_rent: 6500 },
  { number: 'C2', unit_type: 'bedsitter', base_rent: 6500 },
  { number: 'C3', unit_type: 'bedsitter', base_rent: 6500 },
  { number: 'C4', unit_type: 'bedsitter', base_rent: 6500 },
];

/** What part of the rent came in for each of the last months, this one last. */
const TENANTS = [
  { unit: 'A1', name: 'Samuel Kimani', paid: [1, 1, 1, 1] },
  { unit: 'A2', name: 'Esther Auma', paid: [1, 1, 0.6, 0] },
  { unit: 'B1', name: 'Grace Njeri', paid: [1, 1, 1, 1] },
  { unit: 'B2', name: 'Peter Otieno', paid: [1, 0, 0, 0] },
  { unit: 'B3', name: 'Mary Wambui', paid: [1, 1, 1, 0.5] },
  { unit: 'C1', name: 'Kevin Barasa', paid: [1, 1, 1, 1] },
  { unit: 'C2', name: 'Lucy Chebet', paid: [1, 1, 1, 1.5] },
  { unit: 'C3', name: 'Joseph Kariuki', paid: [1, 1, 1, 0] },
];

/**
 * Takes days past the due day: 0 or less is not late, 30 is still month_1, 31 is month_2, and 61
 * starts month_3_plus.
 */
const ageOf = (days: number): calls.Age =>
  days <= 0 ? 'current' : days <= 30 ? 'month_1' : days <= 60 ? 'month_2' : 'month_3_plus';

const thisMonth = () => day().slice(0, 7);
const monthOf = (period: string) => formatDay(`${period}-01`, { month: 'short', year: 'numeric' });

/** The units, and who lives in them. */
function openHouse() {
  const units: Unit[] = UNITS.map((unit, i) => ({ id: i + 1, ...unit }));
  const tenants: Tenant[] = [];

  // Skips those who have left, so a unit can have many past tenants and be let again.
  const tenantIn = ({ id }: { id: number }) =>
    tenants.find(({ unit_id, hasLeft }) => unit_id === id && !hasLeft);
  const moveIn = (entry: Omit<Tenant, 'id' | 'moved_in'>, moved_in = day()) =>
    tenants.push({ ...entry, id: nextId(tenants), moved_in });

  for (const { unit, name } of TENANTS) {
    const { id: unit_id, base_rent: agreed_rent } =
      units.find(({ number }) => number === unit) ?? refuse(`No such unit: ${unit}`);
    const phone = `0712 000 ${500 + unit_id}`;
    // Well before the first month that the history bills, so these tenants get an invoice for all
    // four months.
    moveIn({ name, phone, unit_id, agreed_rent }, startOf('month', -9));
  }

  return { units, tenants, tenantIn, moveIn };
}
type House = ReturnType<typeof openHouse>;

/** What was billed and what came in. Every figure on every screen is worked out from these. */
function openLedger({ tenants }: House) {
  const invoices: Invoice[] = [];
  const payments: Payment[] = [];
  // Changed in place by rentRulesSave, so bill reads the new due day at its next run. Putting
  // another object here would cut that link.
  const rules = {
    due_day: 5,
    grace_days: 5,
    late_fee_type: 'flat',
    late_fee_amount: 500,
    paybill: '400200',
    receipt_header: practice.name,
  };

  const paidBy = ({ id }: Tenant) => payments.filter(({ tenant_id }) => tenant_id === id);
  const billsOf = ({ id }: Tenant) => invoices.filter(({ tenant_id }) => tenant_id === id);
  // Above 0 the tenant owes, below 0 the tenant has paid ahead.
  const balanceOf = (tenant: Tenant) => cents(totalOf(billsOf(tenant)) - totalOf(paidBy(tenant)));
  /** What is not paid yet. The oldest is paid first, also where a month was billed late. */
  const unpaid = (tenant: Tenant) => {
    // Sorting is harmless to the ledger, as billsOf returns a new array.
    const bills = billsOf(tenant).sort((a, b) => a.period.localeCompare(b.period));
    return openOf(bills, totalOf(paidBy(tenant)))
      .filter(({ open }) => open)
      .map(({ due, open: amount }) => ({ late: daysBetween(due, day()), amount }));
  };
  const pay = (payment: Omit<Payment, 'id'>) => payments.push({ ...payment, id: nextId(payments) });

  const bill = (period: string) => {
    // Months compare as text because they are zero-padded: whoever moved in on 2027-01-20 is left
    // out of 2026-12 and taken in for 2027-01.
    const active = tenants.filter(one => !one.hasLeft && one.moved_in.slice(0, 7) <= period);
    const isBilled = (tenant: Tenant) => billsOf(tenant).some(one => one.period === period);
    // Makes a second run for the same month harmless: tenants who have their invoice are counted
    // as skipped and get no other.
    const open = active.filter(tenant => !isBilled(tenant));
    const due_date = `${period}-${String(rules.due_day).padStart(2, '0')}`;
    const fresh = open.filter(({ agreed_rent }) => agreed_rent > 0);
    for (const tenant of fresh) {
      // With due day 5, the invoice for 2027-01 is due on 2027-01-05, but on 2027-01-20 for a
      // tenant who came that day.
      const { id: tenant_id, agreed_rent: amount, moved_in } = tenant;
      // Nobody is late for a day before they came.
      const due = due_date < moved_in ? moved_in : due_date;
      invoices.push({ tenant_id, period, due, amount });
    }
    return {
      generated: fresh.length,
      skipped: active.length - open.length,
      errors: open
        .filter(({ agreed_rent }) => !(agreed_rent > 0))
        .map(({ name }) => ({ tenant: name, reason: 'No rent agreed' })),
    };
  };

  return { invoices, payments, rules, paidBy, pay, unpaid, balanceOf, bill };
}
type Ledger = ReturnType<typeof openLedger>;

/** The last months, as the practice house begins. */
function writeHistory({ units, tenants, moveIn }: House, { bill, pay }: Ledger) {
  // Goes from the oldest month to this one, so that month is also the index into the paid parts of
  // TENANTS. Tenants and TENANTS must still be in the same order here.
  [3, 2, 1, 0].forEach((ago, month) => {
    const first = startOf('month', -ago);
    bill(first.slice(0, 7));
    tenants.forEach((tenant, i) => {
      // A part of 0.6 on a rent of 18500 gives 11100, and 1.5 pays half a month ahead. A part of 0
      // leaves no payment at all.
      const amount = cents(tenant.agreed_rent * (TENANTS[i]?.paid[month] ?? 0));
      // Some of this month's rent came in today, to the owner.
      const isToday = ago === 0 && i % 3 === 0;
      // The first tenant pays on the 1st, the next on the 2nd and so on. Early in the month such a
      // day may still be ahead, and the payment then counts as today's.
      const daysAgo = isToday ? 0 : Math.max(0, daysBetween(addDays(first, i), day()));
      if (amount)
        pay({
          tenant_id: tenant.id,
          at: at(daysAgo, `08:${10 + i * 4}`),
          amount,
          method: i % 2 ? 'cash' : 'mpesa',
          by: isToday ? 1 : 2 + (i % 2),
        });
    });
  });
  // They came after the month was billed. With one, nobody wrote down the rent.
  moveIn({ name: 'Daniel Mwangi', phone: '0712 000 520', unit_id: 6, agreed_rent: 11500 });
  // Billing this month now makes one invoice, for Daniel Mwangi, skips eight tenants and reports
  // this one for having no rent.
  moveIn({ name: 'Ann Wairimu', phone: '0712 000 521', unit_id: 10, agreed_rent: 0 });
  units.push({ id: 11, number: 'C5', unit_type: 'bedsitter', base_rent: 6000 });
}

/** Who moves in and out. */
function letting({ units, tenants, tenantIn, moveIn }: House, { balanceOf }: Ledger) {
  return [
    on(calls.rentUnits, () => ({
      units: units.map(unit => {
        const tenant = tenantIn(unit);
        return {
          ...unit,
          status: tenant ? 'occupied' : 'vacant',
          ...(tenant && {
            tenant_id: tenant.id,
            tenant_name: tenant.name,
            tenant_phone: tenant.phone,
            balance: balanceOf(tenant),
          }),
        };
      }),
    })),
    on(
      calls.rentUnitSave,
      entry => {
        if (units.some(({ number }) => isSame(number, entry.number)))
          refuse(`There is a unit ${entry.number} already`);
        units.push({ ...entry, id: nextId(units) });
        return { done: true };
      },
      'number',
    ),
    on(
      calls.rentTenantSave,
      ({ phone = '', ...entry }) => {
        const unit = byId(units, entry.unit_id, 'unit');
        // Must come before any change to a tenant, as a unit holds one at a time.
        const there = tenantIn(unit);
        if (there) refuse(`${there.name} lives in ${unit.number}`);
        // Whoever comes back still owes what was owed, and nobody else who has the number.
        const known = tenants.find(
          one =>
            one.hasLeft &&
            phone &&
            digits(one.phone) === digits(phone) &&
            isSame(one.name, entry.name),
        );
        // The old record keeps its id, and with it the invoices and payments. The new moved_in
        // keeps bill from charging for months before the return.
        if (known) Object.assign(known, entry, { hasLeft: false, moved_in: day() });
        else moveIn({ ...entry, phone });
        return { done: true };
      },
      'name',
    ),
    on(calls.rentVacate, ({ tenant_id }) => {
      const tenant = byId(tenants, tenant_id, 'tenant');
      if (tenant.hasLeft) refuse(`${tenant.name} has left already`);
      // The record stays, since debtors and unpaid go over past tenants as well. The unit shows as
      // vacant from the next call on.
      tenant.hasLeft = true;
      return { done: true };
    }),
  ];
}

/** How the rent comes in, and who is behind. */
function reports({ units, tenants, tenantIn }: House, ledger: Ledger) {
  const { invoices, payments, paidBy, unpaid, balanceOf } = ledger;

  // Whoever has a balance above 0, the largest first, including tenants who have left. An invoice
  // not yet due counts in total_owed but not in months_behind.
  const debtors = () =>
    tenants
      .filter(tenant => balanceOf(tenant) > 0)
      .sort((a, b) => balanceOf(b) - balanceOf(a))
      .map(tenant => {
        const last = paidBy(tenant).at(-1);
        return {
          tenant_id: tenant.id,
          name: tenant.name,
          unit: byId(units, tenant.unit_id).number,
          phone: tenant.phone,
          months_behind: unpaid(tenant).filter(({ late }) => late > 0).length,
          last_paid: last && formatDay(last.at),
          total_owed: balanceOf(tenant),
        };
      });
  // Adds up debts alone. What one tenant has paid ahead does not lower what the others owe.
  const outstanding = () => totalOf(debtors(), ({ total_owed }) => total_owed);
  /** What was billed for a month, and what came in during it. */
  const monthly = (period: string) => {
    const billed = totalOf(invoices.filter(invoice => invoice.period === period));
    // Goes by the day the money came, whatever month it pays for, so old debts paid now can lift
    // the rate above 100.
    const collected = totalOf(payments.filter(one => dayOf(new Date(one.at)).startsWith(period)));
    return { billed, collected, rate: percent(collected, billed) };
  };

  return [
    on(calls.rentDashboard, () => {
      const occupied = units.filter(tenantIn).length;
      return {
        ...monthly(thisMonth()),
        units: { total: units.length, occupied, vacant: units.length - occupied },
        outstanding: outstanding(),
        top_arrears: debtors()
          .slice(0, 3)
          .map(({ name, months_behind: months, total_owed: amount }) => ({ name, months, amount })),
      };
    }),
    on(calls.rentArrears, () => ({
      arrears: debtors(),
      totals: { ...monthly(thisMonth()), total_owed: outstanding() },
    })),
    on(calls.rentAging, () => {
      const open = tenants.flatMap(unpaid);
      const ages = (age?: calls.Age) => {
        // Without an age it takes the whole list. An open amount has exactly one age, so the four
        // groups add up to the total.
        const list = open.filter(({ late }) => !age || ageOf(late) === age);
        return { count: list.length, amount: totalOf(list) };
      };
      return {
        total: ages(),
        current: ages('current'),
        month_1: ages('month_1'),
        month_2: ages('month_2'),
        month_3_plus: ages('month_3_plus'),
      };
    }),
    on(calls.rentRate, () => ({
      periods: [3, 2, 1, 0].map(ago => {
        const period = startOf('month', -ago).slice(0, 7);
        return { period: monthOf(period), ...monthly(period) };
      }),
    })),
  ];
}

/**
 * Each call opens a new house and ledger, which the returned handlers share for as long as they
 * are in use.
 */
function rent(staff: Person[], _: Profile, hire: Hire) {
  const house = openHouse();
  const ledger = openLedger(house);
  writeHistory(house, ledger);
  const { tenants } = house;
  const { payments, rules, pay, balanceOf, bill } = ledger;

  return [
    ...letting(house, ledger),
    ...reports(house, ledger),
    on(calls.rentPayment, ({ client_ref: _, tenant_id, ...entry }, who) => {
      const tenant = byId(tenants, tenant_id, 'tenant');
      // Written as a negation so that NaN is refused too, which a test for 0 or less would let
      // through.
      if (!(entry.amount > 0)) refuse('The amount must be more than 0');
      pay({ ...entry, tenant_id, at: now(), by: who.id });
      // Worked out after pay, so it includes this payment. It is below 0 when the tenant has now
      // paid ahead.
      return { new_balance: balanceOf(tenant) };
    }),
    on(calls.rentMyCollections, (_, who) => {
      // What this person took in today. The filter makes a new array, so reversing it below for
      // newest first leaves the ledger's order alone.
      const mine = payments.filter(one => one.by === who.id && dayOf(new Date(one.at)) === day());
      return {
        total: totalOf(mine),
        collections: mine.reverse().map(({ id, tenant_id, at, amount, method }) => ({
          id,
          amount,
          method,
          tenant_name: byId(tenants, tenant_id).name,
          time: formatTime(at),
        })),
      };
    }),
    on(calls.rentReminder, ({ tenant_id }) => {
      const { name, phone } = byId(tenants, tenant_id, 'tenant');
      // A tenant can be saved without a number, which rentTenantSave keeps as an empty text.
      if (!phone) refuse(`There is no phone number for ${name}`);
      return { done: true };
    }),
    on(calls.rentInvoices, ({ period }) => {
      if (!/^\d{4}-(0[1-9]|1[0-2])$/.test(period)) refuse('Write the month as 2026-08');
      // In 2027-01 this lets 2027-02 through and refuses 2027-03. It relies on the pattern above,
      // as text of another shape would not compare by time.
      if (period > startOf('month', 1).slice(0, 7))
        refuse('Only the next month can be invoiced ahead');
      return bill(period);
    }),
    on(calls.rentRules, () => ({
      ...rules,
      staff: staff.map(({ id, name, role = 'owner' }) => ({ id, name, role })),
    })),
    on(calls.rentRulesSave, entry => {
      // Every month has a day 28, so bill can write this day into any month and get a real date.
      if (entry.due_day < 1 || entry.due_day > 28) refuse('The due day is from 1 to 28');
      Object.assign(rules, entry);
      return { done: true };
    }),
    on(
      calls.rentStaffSave,
      ({ pin, ...entry }) => {
        // The PIN may be left out, and its length is checked only where one is given.
        if (pin && pin.length < 4) refuse('A PIN has 4 digits');
        hire({ ...entry, sign_in: 'pin' }, pin);
        return { done: true };
      },
      'name',
    ),
  ];
}
