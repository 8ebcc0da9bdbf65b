/*
 * Answers the calls about properties, units, leases, meters, rent reviews, move-outs, issues and
 * inspections by reading and changing the landlord's tables in memory. A home and its tenant are
 * tied by the tenant's unit_id alone, so who lives where, occupancy and vacancy all follow from
 * that one field. Bills are made from the rent on the unit, which is why saving a lease or a rent
 * review writes to the unit. Lists that show the newest first reverse a copy, so the tables keep
 * their order.
 */
import * as calls from '../../src/verticals/landlord/calls';
import { byId, cents, day, isSame, nextId, on, refuse, totalOf } from '../practice';
import type { Records } from './records';

/** Who lives where, on what terms, and in what state the place is. */
export function homes(records: Records) {
  const { properties, units, leases, reviews, issues, inspections } = records;
  const { tenant, tenantIn, unitOf, letting } = records;
  const withTenants = () =>
    units.map(unit => ({ ...unit, unit: unit.number, tenant_name: tenantIn(unit)?.name }));

  return [
    on(calls.landlordProperties, () =>
      properties.map(property => {
        const own = units.filter(({ property_id }) => property_id === property.id);
        // An empty home yields nothing here, so its rent is not in total_rent. The first property
        // opens with five units and four tenants: 25000 + 25000 + 18000 + 9500 = 77500, without
        // the 18000 of the empty A4.
        const theirs = own.flatMap(unit => tenantIn(unit) ?? []);
        return {
          ...property,
          unit_count: own.length,
          occupied_count: theirs.length,
          total_rent: totalOf(theirs, one => unitOf(one)?.rent),
          total_arrears: totalOf(theirs, records.owedBy),
        };
      }),
    ),
    on(calls.landlordPropertySave, ({ location = '', ...entry }) => {
      properties.push({ ...entry, location, id: nextId(properties) });
      return {};
    }),
    on(calls.landlordUnits, withTenants),
    on(calls.landlordUnitSave, ({ rent = 0, ...entry }) => {
      // Numbers must differ across all properties, not just within one, because a new tenant is
      // placed by unit number alone.
      if (units.some(({ number }) => isSame(number, entry.number)))
        refuse(`There is a unit ${entry.number} already`);
      // With no rates the bill is the bare rent, and a unit whose rent stays 0 is not billed at
      // all.
      units.push({ ...entry, rent, id: nextId(units), rates: [], vacant_since: day() });
      return {};
    }),
    on(calls.landlordUnitRates, withTenants),
    on(calls.landlordOccupancy, () => ({
      ...letting(units),
      by_property: properties.map(property => ({
        ...property,
        ...letting(units.filter(({ property_id }) => property_id === property.id)),
      })),
    })),
    on(calls.landlordVacancy, () => {
      // The loss is one month's rent of each empty unit, however long it has stood empty: A4 and
      // B4 give 18000 + 9000 = 27000.
      const vacant = records.vacant();
      return { vacant_units: vacant, rent_lost: totalOf(vacant, ({ rent }) => rent) };
    }),
    on(calls.landlordLeases, () =>
      leases
        .map(({ tenant_id, ...lease }) => ({
          ...lease,
          tenant_name: tenant(tenant_id).name,
          status: lease.end_date && lease.end_date < day() ? 'expired' : 'active',
        }))
        .reverse(),
    ),
    on(calls.landlordLeaseSave, ({ lease_type, ...lease }) => {
      const unit = unitOf(tenant(lease.tenant_id));
      // The next bill takes the new rent; invoices already made keep their amount.
      if (unit) unit.rent = lease.rent;
      leases.push({ ...lease, id: nextId(leases), unit: unit?.number });
      return {};
    }),
    on(calls.landlordMeterReadings, () =>
      units.map(({ last_reading, ...unit }) => ({
        ...unit,
        unit_id: unit.id,
        unit: unit.number,
        meter_type: 'Water',
        last_reading,
        consumption:
          last_reading === undefined
            ? undefined
            : cents(Number(unit.current_reading) - last_reading),
      })),
    ),
    on(calls.landlordMeterReadingSave, ({ unit_id, reading }) => {
      const unit = byId(units, unit_id, 'unit');
      // Read before the assignment below, which moves the old reading to last_reading. A1 stands
      // at 1204.5, so a reading of 1210 shows a consumption of 5.5. After a unit's first reading
      // there is no last_reading, hence no consumption.
      const last_reading = unit.current_reading;
      if (last_reading && reading < last_reading)
        refuse(`The meter of ${unit.number} stood at ${last_reading} already`);
      Object.assign(unit, { last_reading, current_reading: reading, read_date: day() });
      return {};
    }),
    on(calls.landlordRentReviews, () =>
      reviews.map(review => {
        const one = tenant(review.tenant_id);
        const unit = unitOf(one);
        return {
          ...review,
          unit_id: unit?.id,
          tenant_name: one.name,
          unit: unit?.number,
          current_rent: unit?.rent,
        };
      }),
    ),
    on(calls.landlordRentReviewSave, ({ tenant_id, unit_id, new_rent, effective_date = day() }) => {
      const review = reviews.find(one => one.tenant_id === tenant_id);
      Object.assign(review ?? {}, { status: 'applied', review_date: effective_date });
      // The rent changes even when the tenant has no review to mark as applied.
      byId(units, unit_id, 'unit').rent = new_rent;
      return {};
    }),
    on(calls.landlordMoveOut, ({ tenant_id, move_out_date }) => {
      const one = tenant(tenant_id);
      // The unit has to be looked up before unit_id is cleared below. The tenant stays in the
      // table, so their invoices, payments and arrears remain.
      const unit = unitOf(one) ?? refuse(`${one.name} has moved out already`);
      unit.vacant_since = move_out_date;
      one.unit_id = undefined;
      for (const lease of leases) if (lease.tenant_id === tenant_id) lease.end_date = move_out_date;
      return {};
    }),
    on(calls.landlordIssues, () => issues.toReversed()),
    on(calls.landlordIssueSave, entry => {
      issues.push({ ...entry, id: nextId(issues), date: day() });
      return {};
    }),
    on(calls.landlordInspections, () => inspections.toReversed()),
    on(calls.landlordInspectionSave, ({ unit_id, ...entry }) => {
      // Inspections keep the unit's number rather than its id.
      const unit = byId(units, unit_id, 'unit').number;
      inspections.push({ ...entry, unit, id: nextId(inspections), date: day() });
      return {};
    }),
    on(calls.landlordMessage, () => ({})),
  ];
}
