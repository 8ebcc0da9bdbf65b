/*
 * Answers the calls about tenants, payments, invoices, statements, deposits and late fees. Bills
 * and balances come from the shared books on each request, so a payment saved here lowers the
 * arrears at the next look. A deposit is a figure on the tenant and counts as income only when it
 * is turned into a rent payment. Tenants who moved out stay in the table, and so in the totals.
 */
import { formatAmount, join } from '../../src/kit/format';
import * as calls from '../../src/verticals/landlord/calls';
import { day, digits, during, isSame, nextId, on, refuse, startOf, totalOf } from '../practice';
import type { Records, Tenant } from './records';

const PAID_BY = { cash: 'Cash', mpesa: 'M-Pesa', deposit: 'From the deposit' };

/** What tenants are billed, what they pay, and what is held for them. */
export function rent(records: Records) {
  const { tenants, units, invoices, payments, expenses, lateFees } = records;
  const { tenant, tenantIn, unitOf, billsOf, owedBy } = records;

  const paidBy = ({ id }: Tenant) => payments.filter(({ tenant_id }) => tenant_id === id);
  const thisMonth = startOf('month');

  // Billed and collected cover this month, while outstanding covers all months, so it need not
  // equal the difference of the two.
  const accountOf = (one: Tenant) => ({
    tenant_name: one.name,
    billed: totalOf(billsOf(one).filter(({ period }) => thisMonth.startsWith(period))),
    collected: totalOf(during(paidBy(one), thisMonth)),
    outstanding: owedBy(one),
  });

  return [
    on(calls.landlordTenants, () =>
      tenants.map(one => ({
        ...one,
        unit: unitOf(one)?.number,
        rent: unitOf(one)?.rent,
        arrears: owedBy(one),
        last_payment: records.lastPaid(one),
      })),
    ),
    on(calls.landlordTenantSave, ({ unit, ...person }) => {
      // A tenant may be saved without a unit, but a unit that is named has to exist and be empty.
      const home = units.find(({ number }) => isSame(number, unit));
      if (unit && !home) refuse(`There is no unit ${unit}`);
      if (home && tenantIn(home)) refuse(`${tenantIn(home)?.name} lives in ${unit}`);
      // Somebody who comes back has the old account.
      const known = tenants.find(
        ({ unit_id, name, phone }) =>
          !unit_id && isSame(name, person.name) && digits(phone) === digits(person.phone),
      );
      const entry = { ...person, unit_id: home?.id, move_in_date: day() };
      // A returning tenant keeps the id, and with it the old invoices, payments and deposit. Only
      // tenants without a home are matched, by both name and phone, so a namesake who still lives
      // here gets a separate account.
      if (known) Object.assign(known, entry);
      else tenants.push({ ...entry, id: nextId(tenants), held: 0 });
      return {};
    }),
    on(calls.landlordPayment, ({ tenant_id, ...entry }) => {
      records.pay(tenant(tenant_id), entry);
      return {};
    }),
    on(calls.landlordSummary, () => {
      // Counts former tenants as well, so the totals can exceed the sum over the units below.
      const all = tenants.map(accountOf);
      return {
        billed: totalOf(all, one => one.billed),
        collected: totalOf(all, one => one.collected),
        outstanding: totalOf(all, one => one.outstanding),
        occupancy_rate: records.letting(units).occupancy_rate,
        units: units.map(unit => {
          // An empty unit shows just its id and number, since spreading undefined adds nothing.
          const one = tenantIn(unit);
          return { id: unit.id, unit: unit.number, ...(one && accountOf(one)) };
        }),
      };
    }),
    on(calls.landlordArrears, records.debtors),
    on(calls.landlordInvoices, () =>
      tenants
        .flatMap(one =>
          billsOf(one).map(({ tenant_id, paid, open, ...invoice }) => ({
            ...invoice,
            tenant_name: one.name,
            status: !open ? 'paid' : invoice.due_date < day() ? 'overdue' : 'pending',
          })),
        )
        .sort((a, b) => b.id - a.id),
    ),
    on(calls.landlordInvoiceGenerate, ({ period = day().slice(0, 7) }) =>
      /^\d{4}-(0[1-9]|1[0-2])$/.test(period)
        ? records.bill(period)
        : refuse('Write the month as 2027-01'),
    ),
    on(calls.landlordStatement, ({ tenant_id, from_date = '', to_date = day() }) => {
      const one = tenant(tenant_id);
      // Bills are negative and payments positive. The sort is stable, so on the same day the bill
      // stays ahead of the payment.
      const lines = [
        ...invoices
          .filter(invoice => invoice.tenant_id === one.id)
          .map(({ date, period, amount }) => ({
            date,
            description: `Rent for ${period}`,
            amount: -amount,
          })),
        ...paidBy(one).map(({ date, method, month, amount }) => ({
          date,
          description: join(PAID_BY[method], month),
          amount,
        })),
      ].sort((a, b) => a.date.localeCompare(b.date));
      // The closing balance does not depend on from_date, and its sign is turned so that a
      // positive figure is owed: a bill of 26500 and a payment of 10000 close at 16500. The `|| 0`
      // keeps a settled account from showing as -0.
      return {
        tenant_name: one.name,
        lines: during(lines, from_date, to_date),
        closing_balance: -totalOf(during(lines, '', to_date)) || 0,
      };
    }),
    on(calls.landlordDeposits, () =>
      tenants.map(one => ({ ...one, tenant_name: one.name, unit: unitOf(one)?.number })),
    ),
    on(calls.landlordDepositTransact, ({ deposit_id, type, amount }) => {
      // There is no table of deposits; deposit_id is the tenant's id.
      const one = tenant(deposit_id);
      // Whatever is not 'received' takes money out, and no more than is held.
      if (type !== 'received' && amount > one.held)
        refuse(`Only ${formatAmount(one.held)} is held for ${one.name}`);
      one.held += type === 'received' ? amount : -amount;
      // Money moved to rent becomes an ordinary payment, so it lowers the arrears and shows up as
      // income.
      if (type === 'rent') records.pay(one, { amount, method: 'deposit' });
      // What a tenant broke costs the landlord nothing.
      if (type === 'damage')
        expenses.push({ id: nextId(expenses), date: day(), category: 'Repairs', amount: -amount });
      return {};
    }),
    on(calls.landlordLateFees, () => lateFees),
    on(calls.landlordLateFeeConfig, entry => Object.assign(lateFees, entry)),
  ];
}
