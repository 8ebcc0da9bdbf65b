import { daysBetween, formatDay, plural } from '../../src/kit/format';
import * as calls from '../../src/verticals/landlord/calls';
import { byId, cents, day, on, startOf, sum, totalOf } from '../practice';
import { monthOf, type Records, type Unit, written } from './records';
import { paidHow, positive, spanOf } from './rent';

const VACANT_LONG = 30;
const LEASE_ENDS_SOON = 30;

/** What the owner looks at, all of it worked out from the books. */
export function reports(records: Records) {
  const { properties, units, tenants, payments, expenses, leases, issues } = records;
  const { tenantIn, rentOf, placeOf } = records;

  const vacant = () => units.filter(unit => !tenantIn(unit));
  const emptyFor = (unit: Unit) => daysBetween(unit.vacant_since, day());
  const letting = (list: Unit[]) => ({
    occupancy_rate: records.rateOf(list),
    occupied: list.filter(tenantIn).length,
    vacant: list.filter(unit => !tenantIn(unit)).length,
    total: list.length,
  });
  const nameOf = (id: number) => byId(tenants, id).name;
  const thisMonth = ({ date }: { date: string }) => date >= startOf('month');

  /** Who lives here, and has no invoice for this month yet. */
  const unbilled = () => {
    const month = day().slice(0, 7);
    const count = tenants.filter(
      tenant => tenant.unit_id && !records.billsOf(tenant).some(({ period }) => period === month),
    ).length;
    return count
      ? [
          {
            title: `${plural(count, 'tenant')} without an invoice for ${monthOf(month)}`,
            description: 'See "Generate invoices"',
          },
        ]
      : [];
  };

  const actions = () => [
    ...unbilled(),
    ...records
      .debtors()
      .filter(({ months_owed }) => months_owed >= 2)
      .map(({ name, unit, months_owed }) => ({
        title: `${name} owes ${months_owed} months`,
        description: unit && `Unit ${unit}`,
      })),
    ...vacant()
      .filter(unit => emptyFor(unit) > VACANT_LONG)
      .map(unit => ({
        title: `${unit.number} has been empty for ${emptyFor(unit)} days`,
        description: 'See "Vacant Units"',
      })),
    ...tenants
      .flatMap(({ id, unit_id }) => leases.findLast(one => unit_id && one.tenant_id === id) ?? [])
      .filter(({ end }) => end && end >= day() && daysBetween(day(), end) <= LEASE_ENDS_SOON)
      .map(({ tenant_id, end = '' }) => ({
        title: `The lease of ${nameOf(tenant_id)} ends on ${written(end)}`,
        description: 'Renew it under "Leases"',
      })),
    ...issues
      .filter(({ mended }) => !mended)
      .map(issue => ({
        title: `${issue.what} in ${placeOf(issue)}`,
        description: issue.how_bad,
      })),
  ];

  return [
    on(calls.landlordDashboard, () => ({
      date: formatDay(day(), { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' }),
      collected: totalOf(payments.filter(thisMonth)),
      outstanding: totalOf(tenants, records.outstandingOf),
      occupancy_rate: records.rateOf(units),
      vacant_units: vacant().length,
      actions: actions(),
      recent_payments: payments
        .filter(({ back }) => !back)
        .slice(-10)
        .reverse()
        .map(payment => ({
          tenant_name: nameOf(payment.tenant_id),
          unit: placeOf(payment),
          date: written(payment.date),
          amount: payment.amount,
        })),
      top_arrears: records.debtors(),
    })),
    on(calls.landlordOccupancy, () => {
      const homeless = units.filter(({ property_id }) => !property_id);
      return {
        ...letting(units),
        by_property: [
          ...properties.map(({ id, name }) => ({
            id,
            name,
            ...letting(units.filter(({ property_id }) => property_id === id)),
          })),
          ...(homeless.length ? [{ id: 0, name: 'No property yet', ...letting(homeless) }] : []),
        ],
      };
    }),
    on(calls.landlordVacancy, () => ({
      vacant_units: vacant().map(unit => ({
        id: unit.id,
        number: unit.number,
        unit_type: unit.unit_type,
        rent: rentOf(unit),
        vacant_since: written(unit.vacant_since),
        days_vacant: emptyFor(unit),
      })),
      rent_lost: sum(vacant(), unit => rentOf(unit)),
    })),
    on(calls.landlordProfit, ({ period }) => {
      const isIn = ({ date }: { date: string }) => date >= startOf(period);
      const income = totalOf(payments.filter(isIn));
      const spent = expenses.filter(isIn);
      const kinds = [...new Set(spent.map(({ category }) => category))];
      return {
        income,
        expenses_total: totalOf(spent),
        net: cents(income - totalOf(spent)),
        lines: [
          { label: 'Rent received', amount: income },
          ...kinds.map(kind => ({
            label: kind,
            amount: -totalOf(spent.filter(({ category }) => category === kind)),
          })),
        ],
      };
    }),
    on(calls.landlordOwnerStatement, ({ from_date, to_date, property_id }) => {
      const { period, isIn } = spanOf(from_date, to_date);
      const property = property_id ? byId(properties, property_id, 'property') : undefined;
      const ours = (id?: number) => !property || id === property.id;
      const came = payments.filter(one => isIn(one) && ours(records.unitOf(one)?.property_id));
      const went = expenses.filter(one => isIn(one) && ours(one.property_id));
      const lines = [
        ...came.map(payment => ({
          date: payment.date,
          description: `${nameOf(payment.tenant_id)} · ${paidHow(payment)}`,
          amount: payment.amount,
        })),
        ...went.map(({ date, category, note, amount }) => ({
          date,
          description: note ? `${category} · ${note}` : category,
          amount: -amount,
        })),
      ].sort((a, b) => a.date.localeCompare(b.date));
      return {
        owner_name: records.owner,
        period: property ? `${property.name} · ${period}` : period,
        total_income: totalOf(came),
        total_expenses: totalOf(went),
        net_income: cents(totalOf(came) - totalOf(went)),
        lines: lines.map(line => ({ ...line, date: written(line.date) })),
      };
    }),
    on(calls.landlordExpenses, () =>
      expenses
        .map(({ property_id, ...expense }) => ({
          ...expense,
          date: written(expense.date),
          property: properties.find(({ id }) => id === property_id)?.name,
        }))
        .reverse(),
    ),
    on(calls.landlordExpenseSave, ({ category, amount, property_id, note }) => {
      records.spend({ category, amount: positive(amount), property_id, note });
      return { done: true };
    }),
  ];
}
