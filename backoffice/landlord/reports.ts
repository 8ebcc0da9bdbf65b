/*
 * Works out the dashboard, the profit and the owner's statement from payments and expenses as they
 * stand at the request, and records new expenses. Income is money received, not money billed; what
 * is still unpaid appears on the dashboard as outstanding. A deposit kept for damage sits among
 * the expenses as a negative amount, so it lowers their total and raises the net.
 */
import { join } from '../../src/kit/format';
import * as calls from '../../src/verticals/landlord/calls';
import { byId, cents, day, during, nextId, on, startOf, totalOf } from '../practice';
import type { Records } from './records';

/** What the owner looks at, all of it worked out from the books. */
export function reports(records: Records, owner: string) {
  const { properties, tenants, units, payments, expenses, tenant, unitOf } = records;

  return [
    on(calls.landlordDashboard, () => {
      const vacant = records.vacant();
      const debtors = records.debtors();
      // The actions name tenants with at least two open months, a partly paid month included, and
      // homes empty for more than 30 days: at 47 days A4 is listed, at 18 days B4 is not.
      return {
        date: day(),
        collected: totalOf(during(payments, startOf('month'))),
        outstanding: totalOf(tenants, records.owedBy),
        occupancy_rate: records.letting(units).occupancy_rate,
        vacant_units: vacant.length,
        actions: [
          ...debtors
            .filter(({ months_owed }) => months_owed > 1)
            .map(({ name, months_owed }) => ({ title: `${name} owes ${months_owed} months` })),
          ...vacant
            .filter(({ days_vacant }) => days_vacant > 30)
            .map(({ number, days_vacant }) => ({
              title: `${number} has been empty for ${days_vacant} days`,
            })),
        ],
        recent_payments: payments
          .map(one => ({
            ...one,
            tenant_name: tenant(one.tenant_id).name,
            unit: unitOf(one)?.number,
          }))
          .reverse(),
        top_arrears: debtors,
      };
    }),
    on(calls.landlordProfit, ({ period }) => {
      const spent = during(expenses, startOf(period));
      const income = totalOf(during(payments, startOf(period)));
      // One line for each category in the period, in order of first appearance. Costs are shown
      // negative, so 15000 spent on a caretaker appears as -15000.
      const kinds = [...new Set(spent.map(({ category }) => category))];
      return {
        income,
        expenses_total: totalOf(spent),
        net: cents(income - totalOf(spent)),
        lines: [
          { label: 'Rent', amount: income },
          ...kinds.map(label => ({
            label,
            amount: -totalOf(spent.filter(({ category }) => category === label)),
          })),
        ],
      };
    }),
    on(calls.landlordOwnerStatement, ({ from_date, to_date = day(), property_id }) => {
      const from = from_date ?? startOf('month');
      // Without a property everything passes. With one, an expense tied to no property is left
      // out, and so is a payment that has no unit.
      const isOurs = (one?: { property_id?: number }) =>
        !property_id || one?.property_id === property_id;
      // The property comes from the unit noted on the payment, not from where the tenant lives
      // now.
      const came = during(payments, from, to_date).filter(one => isOurs(unitOf(one)));
      const went = during(expenses, from, to_date).filter(isOurs);
      return {
        owner_name: owner,
        period: `${property_id ? `${byId(properties, property_id).name}, ` : ''}${from} to ${to_date}`,
        total_income: totalOf(came),
        total_expenses: totalOf(went),
        net_income: cents(totalOf(came) - totalOf(went)),
        lines: [
          ...came.map(({ date, tenant_id, amount }) => ({
            date,
            description: tenant(tenant_id).name,
            amount,
          })),
          ...went.map(({ date, category, note, amount }) => ({
            date,
            description: join(category, note),
            amount: -amount,
          })),
        ].sort((a, b) => a.date.localeCompare(b.date)),
      };
    }),
    on(calls.landlordExpenseSave, entry => {
      // The date comes after the entry, so an expense is booked on the day it is saved.
      expenses.push({ ...entry, id: nextId(expenses), date: day() });
      return {};
    }),
  ];
}
