/*
 * Holds two sets of answers, one for households and one for zones, both reading and writing the
 * arrays in Records. Saves run their checks first and then change the stored row in place or push
 * a new one. Status, balance and fee are worked out when a row is read, so a change of fee or a
 * new payment needs no follow-up here. Dates stay raw for sorting and comparing, and become text
 * last.
 */
import { spanFrom } from '../../src/kit/format';
import * as calls from '../../src/verticals/waste/calls';
import { day, isSame, nextId, on, refuse } from '../practice';
import {
  checkAmount,
  type Household,
  monthOf,
  newest,
  type Records,
  WEEKDAYS,
  written,
} from './records';

/** Everybody whose waste is collected, with what each has paid. */
export function householdAnswers(records: Records) {
  const { households, payments, pickups, nameOf, zoneOf, householdOf, feeOf } = records;
  const { billsOf, paymentsOf, openBills, balanceOf, statusOf } = records;

  // Leaves out the household's own fee_amount and gives fee in its place, the figure that applies
  // after falling back on the zone's.
  const line = (household: Household) => {
    const { fee_amount, joined, ...one } = household;
    const zone = zoneOf(one.zone_id).name;
    const [status, balance, fee] = [statusOf(household), balanceOf(household), feeOf(household)];
    return { ...one, zone, status, balance, fee };
  };
  // Starts from the month of the last bill, goes back one month for each open bill and forward for
  // each full fee in credit. Last bill in March with two open gives January; none open and 1000 in
  // credit at a fee of 400 gives floor(2.5) = 2 months ahead, May.
  const paidThrough = (one: Household) => {
    const last = billsOf(one).at(-1)?.date;
    if (!last) return '';
    const ahead = Math.floor(Math.max(0, -balanceOf(one)) / feeOf(one));
    const through = spanFrom(last, 'month', ahead - openBills(one).length);
    // Landing before the joining date means that no month is fully paid yet, so the text is empty.
    return through < one.joined ? '' : monthOf(through);
  };
  const check = ({ name, zone_id, gate_ref }: calls.HouseholdEntry, id?: number) => {
    if (!name.trim()) refuse('A name is needed');
    const zone = zoneOf(zone_id);
    // Name, zone and gate together tell households apart, so one name may stand twice in a zone at
    // different gates.
    const twin = households.find(
      one => one.zone_id === zone.id && isSame(one.name, name) && isSame(one.gate_ref, gate_ref),
    );
    // A household being saved finds itself as the twin, which is allowed. A new one has no id, so
    // any twin stops it.
    if (twin && twin.id !== id)
      refuse(`${name} is there already. Another gate or plot tells them apart.`);
  };

  return [
    on(calls.wasteHouseholds, () => ({ households: households.map(line) })),
    on(calls.wasteHouseholdAdd, entry => {
      check(entry);
      households.push({ ...entry, id: nextId(households), joined: day() });
      return {};
    }),
    on(calls.wasteHouseholdSave, ({ household_id, ...entry }) => {
      check(entry, household_id);
      // household_id was taken off the entry above, so it does not end up as a stray field on the
      // stored row.
      Object.assign(householdOf(household_id), entry);
      return {};
    }),
    on(calls.wasteHousehold, ({ household_id }) => {
      const one = householdOf(household_id);
      const own = <T extends { household_id: number; date: string; id: number }>(list: T[]) =>
        newest(list.filter(entry => entry.household_id === one.id))
          .slice(0, 6)
          .map(entry => ({ ...entry, date: written(entry.date) }));
      // The spread of line comes after the raw row, so its figures would win where names meet. A
      // payment method that is not in METHODS gets an empty label.
      return {
        household: {
          ...one,
          ...line(one),
          paid_through: paidThrough(one),
          join_date: written(one.joined),
        },
        payments: own(payments).map(payment => ({
          ...payment,
          method: calls.METHODS.find(({ value }) => value === payment.method)?.label ?? '',
        })),
        collections: own(pickups).map(({ id, by, date }) => ({
          id,
          collected_by: nameOf(by),
          date,
        })),
      };
    }),
    on(calls.wasteStatement, ({ household_id }) => {
      const one = householdOf(household_id);
      // Payments are negative so that invoices and payments can share one column. Invoices are
      // listed first, and as the sort is stable they stay above payments of the same date.
      const entries = [
        ...billsOf(one).map(({ date, amount }) => ({ date, what: 'Invoice', amount })),
        ...paymentsOf(one).map(({ date, amount }) => ({ date, what: 'Payment', amount: -amount })),
      ];
      return {
        household: one.name,
        balance: balanceOf(one),
        entries: entries
          .sort((a, b) => b.date.localeCompare(a.date))
          .map(entry => ({ ...entry, date: written(entry.date) })),
      };
    }),
  ];
}

/** The zones: their fees and days, and how well they pay. */
export function zoneAnswers(records: Records) {
  const { zones, households, zoneOf, rateOf, statusOf, balanceOf } = records;
  const householdsIn = (id: number) => households.filter(one => one.zone_id === id);
  const line = (zone: (typeof zones)[number]) => ({
    ...zone,
    household_count: householdsIn(zone.id).length,
    collection_rate: rateOf(zone),
  });

  return [
    on(calls.wasteZones, () => ({ zones: zones.map(line) })),
    on(calls.wasteZone, ({ zone_id }) => ({
      zone: line(zoneOf(zone_id)),
      households: householdsIn(zone_id).map(one => ({
        name: one.name,
        gate_ref: one.gate_ref,
        status: statusOf(one),
        balance: balanceOf(one),
      })),
    })),
    on(calls.wasteZoneSave, ({ id, crew_leader = '', ...entry }) => {
      checkAmount(entry.fee_amount);
      // One known day is enough to pass. The text is lowered before the comparison, so the names
      // in WEEKDAYS must be lower case to match.
      if (!WEEKDAYS.some(name => entry.collection_days.toLowerCase().includes(name)))
        refuse('Write the collection days like "Mon, Thu"');
      // Figures by zone are keyed by name, so two zones with one name would fall together. Without
      // an id, as for a new zone, every stored zone counts as another one.
      if (zones.some(one => one.id !== id && isSame(one.name, entry.name)))
        refuse(`There is a zone ${entry.name} already`);
      // crew_leader defaults to an empty text and is written each time, so a save that leaves it
      // out clears the leader.
      if (id) Object.assign(zoneOf(id), entry, { crew_leader });
      else zones.push({ id: nextId(zones), ...entry, crew_leader });
      return {};
    }),
  ];
}
