/*
 * Turns the tables below into units, tenants and leases, then bills and pays the last four months
 * so that the books open with a history. The arrays are returned along with functions that read
 * the same arrays, so callers must change them in place; a replaced array would be lost on those
 * functions. No balance is stored: a tenant's invoices are set against the sum of their payments
 * on each call, and arrears and the list of debtors follow from that.
 */
import { daysBetween } from '../../src/kit/format';
import type { Charge, Condition, LateFees, Method } from '../../src/verticals/landlord/calls';
import { byId, cents, day, nextId, openOf, percent, startOf, table, totalOf } from '../practice';

/** The books of the practice landlord. Every figure on every screen is worked out from these tables. */

interface Home {
  property_id: number;
  number: string;
  unit_type: string;
  /** For a month, as the charges. */
  rent: number;
  /**
   * Split into 300 for garbage and the rest for security, so it must not be below 300: 650.5 gives
   * 300 and 350.5.
   */
  charges: number;
  /** For so many days. */
  vacant?: number;
  tenant?: string;
  /** How many months ago they came. */
  months?: number;
  /** What part came in of the rent of each of the last months, this one last. */
  paid?: string;
  /** In how many days the lease ends. */
  ends?: number;
}

/**
 * The order of the rows matters. A row's position gives the unit id, and tenants are numbered in
 * the same order with the empty homes left out, so from A5 on the two ids differ: A5 is unit 5
 * with tenant 4. The reviews opened below point at tenants 1 and 5 by number.
 */
const HOMES = table<Home>()(`
  property_id | number | unit_type | rent  | charges | vacant | tenant         | months | paid      | ends
  1           | A1     | 2 bedroom | 25000 | 1500    |        | Grace Njeri    | 26     | 1 1 1 1   |
  1           | A2     | 2 bedroom | 25000 | 1500    |        | Peter Otieno   | 11     | 1 1 1 0.5 | 24
  1           | A3     | 1 bedroom | 18000 | 1200    |        | Mary Wambui    | 14     | 1 0 0 0   |
  1           | A4     | 1 bedroom | 18000 | 1200    | 47     |                |        |           |
  1           | A5     | Bedsitter |  9500 |  650.5  |        | Kevin Mutua    | 8      | 1 1 1 1   |
  2           | B1     | 1 bedroom | 16500 | 1000    |        | Halima Abdi    | 19     | 1 1 1 1   |
  2           | B2     | 1 bedroom | 16500 | 1000    |        | Joseph Kariuki | 7      | 1 1 1 0   |
  2           | B3     | Bedsitter |  9000 |  600    |        | Lucy Chebet    | 5      | 1 1 1 1   |
  2           | B4     | Bedsitter |  9000 |  600    | 18     |                |        |           |
  2           | B5     | Bedsitter |  9000 |  600    |        | Daniel Mwangi  | 0      | 0         |
  3           | S1     | Shop      | 32000 | 2500    |        | Samuel Kimani  | 31     | 1 1 1 1   | 340
  3           | S2     | Shop      | 28000 | 2500    |        | Esther Auma    | 4      | 1 1 0.4 0 |
`);

interface Expense {
  category: string;
  amount: number;
  /**
   * Left out for a cost that no single property bears; the owner's statement for one property then
   * omits it.
   */
  property_id?: number;
  note?: string;
}

const EXPENSES = table<Expense & { ago: number }>()(`
  ago | category    | amount | property_id | note
  65  | Caretaker   | 15000  |             | Wages
  34  | Caretaker   | 15000  |             | Wages
  16  | Security    | 12000  |             | Night guard
  9   | Electricity | 2840.5 | 1           | Stairs and pump
  4   | Repairs     | 4500   | 2           | Roof of B3
  0   | Garbage     | 3500   | 1           | Collection for the month
`);

interface Issue {
  unit: string;
  what: string;
  who: string;
  how_bad: string;
}

const ISSUES = table<Issue & { ago: number }>()(`
  ago | unit | what          | who            | how_bad
  5   | A1   | Socket sparks | Grace Njeri    | She has switched it off
  1   | B2   | Blocked drain | Joseph Kariuki | Cannot use the bathroom
`);

interface Inspection {
  unit: string;
  condition: Condition;
  notes?: string;
}

const INSPECTIONS = table<Inspection & { ago: number }>()(`
  ago | unit | condition | notes
  46  | A4   | fair      | Kitchen tap drips, walls need paint
  6   | B5   | good      | Clean, all keys returned
`);

/**
 * Turns an age in days into a date and numbers the rows from 1 in the order of the table.
 */
const dated = <Row extends { ago: number }>(rows: Row[]) =>
  rows.map(({ ago, ...row }, i) => ({ ...row, id: i + 1, date: day(ago) }));

export interface Unit {
  id: number;
  property_id?: number;
  number: string;
  unit_type?: string;
  rent: number;
  /**
   * Added to the rent on each monthly invoice.
   */
  rates: Charge[];
  /** Counts only while nobody lives there. */
  vacant_since: string;
  /**
   * The reading before the current one; a unit that has been read once has none.
   */
  last_reading?: number;
  current_reading?: number;
  read_date?: string;
}

export interface Tenant {
  id: number;
  name: string;
  phone: string;
  /**
   * The only link between a tenant and a home; empty after moving out.
   */
  unit_id?: number;
  move_in_date: string;
  /** The deposit, which is nobody's income. */
  held: number;
}

interface Invoice {
  id: number;
  tenant_id: number;
  unit: string;
  /**
   * Year and month, as in 2027-01, so that comparing the text also compares the months.
   */
  period: string;
  date: string;
  due_date: string;
  amount: number;
}

interface Payment {
  tenant_id: number;
  /**
   * The home at the time of payment, so the money stays with that property when the tenant moves.
   */
  unit_id?: number;
  date: string;
  amount: number;
  method: Method | 'deposit';
  /**
   * Shown on the statement only; it does not steer the payment to that month's bill.
   */
  month?: string;
}

interface Lease {
  id: number;
  tenant_id: number;
  unit?: string;
  rent: number;
  start_date: string;
  end_date?: string;
}

/** What is let, to whom, and what of the rent is paid. */
export function openRecords() {
  const units: Unit[] = HOMES.map(({ property_id, number, unit_type, rent, ...home }, i) => ({
    id: i + 1,
    property_id,
    number,
    unit_type,
    rent,
    rates: [
      { name: 'Garbage', amount: 300 },
      { name: 'Security', amount: home.charges - 300 },
    ],
    vacant_since: day(home.vacant),
    last_reading: 1200 + i * 137,
    current_reading: 1204.5 + i * 138,
    read_date: day(11),
  }));
  const tenants: Tenant[] = [];
  const leases: Lease[] = [];
  const invoices: Invoice[] = [];
  const payments: Payment[] = [];
  const lateFees: LateFees = { grace_days: 5, fee_type: 'fixed', fee_amount: 500 };

  const tenant = (id: unknown) => byId(tenants, id, 'tenant');
  // Gives the first match, so two tenants must not share a unit_id; saving a tenant refuses a home
  // that is taken.
  const tenantIn = (unit: Unit) => tenants.find(({ unit_id }) => unit_id === unit.id);
  // Takes a tenant or a payment alike, and finds nothing where there is no unit_id.
  const unitOf = ({ unit_id }: { unit_id?: number }) => units.find(({ id }) => id === unit_id);
  const isTheirs =
    ({ id }: Tenant) =>
    ({ tenant_id }: { tenant_id: number }) =>
      tenant_id === id;
  /** How far each month is paid. */
  const billsOf = (tenant: Tenant) =>
    openOf(
      invoices.filter(isTheirs(tenant)).sort((a, b) => a.period.localeCompare(b.period)),
      totalOf(payments.filter(isTheirs(tenant))),
    );
  // Takes the last row, not the latest date, so payments must be added in order of time.
  const lastPaid = (tenant: Tenant) => payments.findLast(isTheirs(tenant))?.date;
  // For A3 the bill is 18000 + 1200 = 19200 a month; with one month paid out of four, 57600 is
  // owed.
  const owedBy = (tenant: Tenant) => totalOf(billsOf(tenant), ({ open }) => open);

  /** Who owes, the most first. */
  const debtors = () =>
    tenants
      .filter(owedBy)
      .map(one => ({
        ...one,
        unit: unitOf(one)?.number,
        arrears: owedBy(one),
        months_owed: billsOf(one).filter(({ open }) => open).length,
        last_payment: lastPaid(one),
      }))
      .sort((a, b) => b.arrears - a.arrears);

  const vacant = () =>
    units
      .filter(unit => !tenantIn(unit))
      .map(unit => ({ ...unit, days_vacant: daysBetween(unit.vacant_since, day()) }));
  /** How many of these units are let. */
  const letting = (some: Unit[]) => {
    const [total, occupied] = [some.length, some.filter(tenantIn).length];
    return {
      total,
      occupied,
      vacant: total - occupied,
      occupancy_rate: percent(occupied, total),
    };
  };

  /** Bills every tenant who has no invoice for this month yet. */
  const bill = (period: string, date = day()) => {
    const fresh = tenants.flatMap(one => {
      const unit = unitOf(one);
      // Both tests count. Somebody who came on 2027-03-10 gets no bill for 2027-02, even when it
      // is made on 2027-03-20. A bill dated 2027-03-01 passes them over too, but one made for
      // March on a later day charges the full month.
      const isDue = one.move_in_date <= date && one.move_in_date.slice(0, 7) <= period;
      // A tenant without a home or with a rent of 0 is passed over, and so is one already billed
      // for the period, so a second run in the same month adds nothing.
      if (!unit?.rent || !isDue || billsOf(one).some(bill => bill.period === period)) return [];
      // For A1 this is 25000 + 300 + 1200 = 26500.
      const amount = cents(unit.rent + totalOf(unit.rates));
      const due_date = `${period}-05`;
      return [{ tenant_id: one.id, unit: unit.number, period, date, due_date, amount }];
    });
    // The id is taken inside the loop, after the invoice before it was added; taken above, the new
    // invoices would all share one.
    for (const invoice of fresh) invoices.push({ ...invoice, id: nextId(invoices) });
    return { count: fresh.length, total: totalOf(fresh), period };
  };
  const pay = (tenant: Tenant, entry: Pick<Payment, 'amount' | 'method' | 'month'>, date = day()) =>
    payments.push({ ...entry, tenant_id: tenant.id, unit_id: tenant.unit_id, date });

  // Numbered before the empty homes are dropped, so that unit_id still matches the row's place
  // among the units.
  const homes = HOMES.map((home, i) => ({ ...home, unit_id: i + 1 })).filter(one => one.tenant);
  for (const { tenant: name = '', unit_id, number, rent, months, ends } of homes) {
    const id = nextId(tenants);
    // Zero months means that they moved in today.
    const move_in_date = months ? startOf('month', -months) : day();
    // The deposit opens as one month's rent, without the charges.
    tenants.push({ id, name, phone: `0712 000 ${400 + id}`, unit_id, move_in_date, held: rent });
    const end_date = ends ? day(-ends) : undefined;
    leases.push({ id, tenant_id: id, unit: number, rent, start_date: move_in_date, end_date });
  }
  // Goes from the oldest month to the current one, which keeps payments in order of time. `i`
  // picks the matching share in `paid`: for S2 the third share, 0.4, belongs to last month, so 0.4
  // of 30500, that is 12200, came in.
  for (const [i, ago] of [3, 2, 1, 0].entries()) {
    const first = startOf('month', -ago);
    bill(first.slice(0, 7), first);
    for (const { tenant_id, amount } of invoices.filter(({ date }) => date === first)) {
      // Relies on tenant ids running from 1 in the order of `homes`. A missing share becomes NaN
      // and, like 0, leaves no payment.
      const share = Number(homes[tenant_id - 1]?.paid?.split(' ')[i]);
      const method = tenant_id % 3 ? 'mpesa' : 'cash';
      if (share) pay(tenant(tenant_id), { amount: cents(amount * share), method }, first);
    }
  }

  // Each suggested rent is the tenant's deposit, still one month's rent at this point, plus 5
  // percent: 25000 becomes 26250.
  return {
    properties: [
      { id: 1, name: 'Baraka Court', location: 'Kasarani' },
      { id: 2, name: 'Mwangaza Flats', location: 'Ruaka' },
      { id: 3, name: 'Soko Shops', location: 'Githurai 45' },
    ],
    units,
    tenants,
    leases,
    invoices,
    payments,
    lateFees,
    expenses: dated(EXPENSES),
    issues: dated(ISSUES),
    inspections: dated(INSPECTIONS),
    reviews: [1, 5].map(id => ({
      id,
      tenant_id: id,
      status: id === 1 ? 'overdue' : undefined,
      suggested_rent: Math.round((tenants[id - 1]?.held ?? 0) * 1.05),
      review_date: day(id === 1 ? 20 : -20),
    })),
    tenant,
    tenantIn,
    unitOf,
    billsOf,
    owedBy,
    lastPaid,
    debtors,
    vacant,
    letting,
    bill,
    pay,
  };
}

export type Records = ReturnType<typeof openRecords>;
