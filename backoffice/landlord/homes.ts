import { daysBetween, spanFrom } from '../../src/kit/format';
import * as calls from '../../src/verticals/landlord/calls';
import { byId, cents, day, isSame, nextId, on, refuse, sum, totalOf } from '../practice';
import { type Records, type Unit, written } from './records';

/** So many days ahead a rent review comes up. */
const REVIEW_AHEAD = 60;

/** Who lives where, on what terms, and in what state the place is. */
export function homes(records: Records) {
  const { properties, units, tenants, invoices, leases, issues, inspections, deposits } = records;
  const { tenantIn, unitOf, placeOf, rentOf, arrearsOf, balanceOf, heldFor } = records;

  const free = (number: string, id?: number) =>
    units.some(unit => unit.id !== id && isSame(unit.number, number))
      ? refuse(`There is a unit ${number} already`)
      : number;

  const reviewOf = (unit: Unit) => {
    const newest = unit.rents.at(-1);
    const tenant = tenantIn(unit);
    if (!newest || !tenant) return [];
    const applied = newest.reviewed !== undefined && daysBetween(newest.reviewed, day()) <= 31;
    const [, since = ''] = [newest.from, tenant.move_in].sort();
    const due = spanFrom(since, 'day', 365);
    if (!applied && daysBetween(day(), due) > REVIEW_AHEAD) return [];
    const rent = rentOf(unit);
    return [
      {
        id: unit.id,
        tenant_id: tenant.id,
        unit_id: unit.id,
        tenant_name: tenant.name,
        unit: unit.number,
        status: applied ? 'applied' : due < day() ? 'overdue' : undefined,
        current_rent: rent,
        suggested_rent: applied ? newest.rent : Math.round((rent * 1.05) / 100) * 100,
        review_date: written(applied ? newest.from : due),
      },
    ];
  };

  return [
    on(calls.landlordProperties, () =>
      properties.map(property => {
        const own = units.filter(({ property_id }) => property_id === property.id);
        return {
          ...property,
          unit_count: own.length,
          occupied_count: own.filter(tenantIn).length,
          total_rent: sum(own.filter(tenantIn), unit => rentOf(unit)),
          total_arrears: totalOf(tenants, one =>
            records.homeOf(one)?.property_id === property.id ? arrearsOf(one) : 0,
          ),
        };
      }),
    ),
    on(
      calls.landlordPropertySave,
      ({ name, location = '' }) => {
        if (properties.some(one => one.name === name)) refuse(`${name} is on file already`);
        properties.push({ id: nextId(properties), name, location });
        return { done: true };
      },
      'name',
    ),
    on(calls.landlordUnits, () =>
      units.map(unit => ({
        id: unit.id,
        number: unit.number,
        unit_type: unit.unit_type,
        rent: rentOf(unit),
        tenant_name: tenantIn(unit)?.name,
      })),
    ),
    on(
      calls.landlordUnitSave,
      ({ number, unit_type, rent = 0 }) => {
        units.push({
          id: nextId(units),
          number: free(number),
          unit_type,
          rents: [{ from: day(), rent }],
          rates: [],
          vacant_since: day(),
          readings: [],
        });
        return { done: true };
      },
      'number',
    ),
    on(calls.landlordUnitRates, () =>
      units.map(unit => ({
        id: unit.id,
        unit: unit.number,
        unit_type: unit.unit_type,
        property_id: unit.property_id,
        tenant_name: tenantIn(unit)?.name,
        rent: rentOf(unit),
        rates: unit.rates,
      })),
    ),
    on(
      calls.landlordUnitChange,
      ({ id, rent, number, ...change }) => {
        const unit = records.unit(id);
        Object.assign(unit, { ...change, number: free(number, id) });
        if (rent !== rentOf(unit)) records.setRent(unit, rent);
        return { done: true };
      },
      'number',
    ),
    on(calls.landlordLeases, () =>
      leases
        .map(({ id, tenant_id, unit_id, start, end, rent }) => {
          const status = end && end < day() ? 'expired' : start > day() ? 'upcoming' : 'active';
          return {
            id,
            status,
            tenant_name: byId(tenants, tenant_id).name,
            unit: placeOf({ unit_id }),
            // A rent review changes the lease that runs.
            rent: status === 'active' ? rentOf(unitOf({ unit_id })) : rent,
            start_date: written(start),
            end_date: end && written(end),
          };
        })
        .reverse(),
    ),
    on(
      calls.landlordLeaseSave,
      ({ tenant_id, start_date, end_date, rent }) => {
        if (end_date && end_date < start_date) refuse('The lease ends before it starts');
        const tenant = records.tenant(tenant_id);
        const unit = unitOf(tenant) ?? refuse(`${tenant.name} has no unit yet: use "Move in"`);
        records.setRent(unit, rent, start_date);
        records.lease(tenant, start_date, rent, end_date);
        return { done: true };
      },
      'start_date',
    ),
    on(calls.landlordMeterReadings, () =>
      units.map(unit => {
        const [last, current] = unit.readings.slice(-2);
        const newest = current ?? last;
        return {
          id: unit.id,
          unit_id: unit.id,
          unit: unit.number,
          meter_type: 'Water',
          last_reading: current && last?.reading,
          current_reading: newest?.reading,
          consumption: current && last && cents(current.reading - last.reading),
          read_date: newest && written(newest.date),
        };
      }),
    ),
    on(calls.landlordMeterReadingSave, ({ unit_id, reading }) => {
      const unit = records.unit(unit_id);
      // A second reading on the same day puts the first one right.
      const before = unit.readings.filter(({ date }) => date < day());
      const last = before.at(-1)?.reading ?? 0;
      if (reading < last) refuse(`The meter of ${unit.number} stood at ${last} already`);
      unit.readings = [...before, { date: day(), reading }];
      return { done: true };
    }),
    on(calls.landlordRentReviews, () => units.flatMap(reviewOf)),
    on(calls.landlordRentReviewSave, ({ tenant_id, unit_id, new_rent, effective_date }) => {
      const unit = records.unit(unit_id);
      const tenant = records.tenant(tenant_id);
      if (tenant.unit_id !== unit.id) refuse(`${tenant.name} no longer lives in ${unit.number}`);
      records.setRent(unit, new_rent, effective_date, day());
      return { done: true };
    }),
    on(
      calls.landlordMoveIn,
      ({ unit_id, name, phone, move_in_date, deposit, ...terms }) => {
        const unit = records.unit(unit_id);
        const rent = terms.rent ?? rentOf(unit);
        if (!rent) refuse(`Enter the rent of ${unit.number}`);
        if (move_in_date > day(-31)) refuse('That is more than a month ahead');
        const tenant = records.moveIn(unit, name, phone, move_in_date);
        // Also in the place of a raise that was planned for the tenant before.
        records.setRent(unit, rent, move_in_date);
        records.lease(tenant, move_in_date, rent);
        if (deposit)
          deposits.push({ tenant_id: tenant.id, date: day(), type: 'received', amount: deposit });
        return { done: true };
      },
      'name',
      'phone',
      'move_in_date',
    ),
    on(calls.landlordMoveOut, ({ tenant_id, move_out_date }) => {
      const tenant = records.tenant(tenant_id);
      const unit = unitOf(tenant) ?? refuse(`${tenant.name} has moved out already`);
      if (move_out_date > day()) refuse('Record it on the day, or after it');
      if (move_out_date < tenant.move_in) refuse(`${tenant.name} moved in after that`);
      unit.vacant_since = move_out_date;
      tenant.unit_id = undefined;
      for (const lease of leases)
        if (lease.tenant_id === tenant.id && !(lease.end && lease.end < move_out_date))
          lease.end = move_out_date;
      // Nobody pays for the months after the one they left in.
      for (const bill of records.billsOf(tenant))
        if (bill.period > move_out_date.slice(0, 7)) invoices.splice(invoices.indexOf(bill), 1);
      // What was paid ahead goes back with the deposit.
      const ahead = Math.max(0, -balanceOf(tenant));
      if (ahead) {
        records.pay(tenant, { amount: -ahead, method: 'deposit', back: true });
        const note = 'Rent paid ahead';
        deposits.push({ tenant_id, date: day(), type: 'received', amount: ahead, note });
      }
      return { arrears: arrearsOf(tenant), deposit: heldFor(tenant), ahead };
    }),
    on(calls.landlordIssues, () =>
      issues
        .map(issue => ({
          ...issue,
          unit: placeOf(issue) ?? '',
          date: written(issue.date),
          reported_by: issue.by,
          mended: issue.mended && written(issue.mended),
        }))
        .reverse(),
    ),
    on(
      calls.landlordIssueSave,
      ({ unit, what, who, how_bad }, person) => {
        issues.push({
          id: nextId(issues),
          unit_id: records.unitCalled(unit).id,
          what: what.trim(),
          who: who.trim(),
          how_bad: how_bad.trim(),
          date: day(),
          by: person.name,
        });
        return { done: true };
      },
      'what',
    ),
    on(calls.landlordIssueMended, ({ id, cost }) => {
      const issue = byId(issues, id, 'repair');
      if (issue.mended) refuse('This was mended already');
      Object.assign(issue, { mended: day(), cost });
      if (cost)
        records.spend({
          category: 'Repairs',
          amount: cost,
          property_id: unitOf(issue)?.property_id,
          note: `${issue.what} in ${placeOf(issue)}`,
        });
      return { done: true };
    }),
    on(calls.landlordInspections, () =>
      inspections
        .map(one => ({ ...one, unit: placeOf(one) ?? '', date: written(one.date) }))
        .reverse(),
    ),
    on(calls.landlordInspectionSave, ({ unit_id, condition, notes }, { name }) => {
      const { id } = records.unit(unit_id);
      const entry = { unit_id: id, condition, notes, date: day(), by: name };
      inspections.push({ ...entry, id: nextId(inspections) });
      return { done: true };
    }),
    on(
      calls.landlordMessage,
      ({ tenant_ids }) => ({ sent: tenant_ids.filter(id => records.tenant(id).phone).length }),
      'text',
    ),
  ];
}
