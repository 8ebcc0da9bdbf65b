/*
 * Answers the calls about zones, the day's route, collections and single households from one
 * shared Records object, whose tables are arrays in memory. Figures are worked out again at each
 * call by filtering those arrays, so a pickup stored by the collect call shows in the next route,
 * day list and household answer. Two calls write: a collection goes through records.collect, and a
 * new household is pushed straight into the array. Rows are sorted by their raw dates before those
 * become readable text.
 */
import * as calls from '../../src/verticals/waste/calls';
import { day, nextId, on, refuse } from '../practice';
import { type Household, isToday, monthOf, newest, type Records, written } from './records';

/** The zones, who lives there, and the crew's way to them. */
export function fieldAnswers(records: Records) {
  const { zones, households, bills, payments, pickups, nameOf, zoneOf, householdOf } = records;
  const { whose, byZone, own, billsOf, balanceOf, lineOf } = records;

  const inZone = (id: number) => households.filter(one => one.zone_id === id);
  const zoneLine = (zone: calls.Zone) => ({
    ...zone,
    household_count: inZone(zone.id).length,
    collection_rate: records.rateOf(zone),
  });
  // Looks at today's pickups alone, so the mark lapses by itself when the day changes and nothing
  // has to be reset.
  const isCollected = ({ id }: { id: number }) =>
    pickups.filter(isToday).some(one => one.household_id === id);
  // The order matters: newest compares raw date strings, and a text like "3 Mar 2025" would no
  // longer sort by time.
  const recent = <T extends { household_id: number; date: string }>(list: T[], one: Household) =>
    newest(own(list, one)).map(entry => ({ ...entry, date: written(entry.date) }));

  return [
    on(calls.wasteZones, () => ({ zones: zones.map(zoneLine) })),
    on(calls.wasteZone, ({ zone_id }) => ({
      zone: zoneLine(zoneOf(zone_id)),
      households: inZone(zone_id).map(lineOf),
    })),
    on(calls.wasteRoute, ({ zone_id }) => ({
      households: inZone(zone_id).map(one => ({
        ...lineOf(one),
        collected_today: isCollected(one),
      })),
    })),
    on(calls.wasteCollect, ({ household_id }, who) => {
      const one = householdOf(household_id);
      // Two people on one truck may both mark it.
      if (!isCollected(one)) records.collect(one.id, who.id, day());
      // A second mark gets the same empty answer as the first. No second row is stored, so the
      // day's total stays right and the first person remains the collector.
      return {};
    }),
    on(calls.wasteToday, () => {
      const collections = newest(pickups.filter(isToday)).map(({ id, household_id, by }) => ({
        id,
        ...whose(household_id),
        collected_by: nameOf(by),
      }));
      // A zone with no pickup today is missing here instead of showing 0, since byZone drops empty
      // figures.
      const by_zone = byZone(name => collections.filter(({ zone }) => zone === name).length);
      return { stats: { total: collections.length, by_zone }, collections };
    }),
    on(calls.wasteMyCollections, (_, who) => ({
      collections: newest(pickups)
        .filter(({ by }) => who.owner || by === who.id)
        .map(({ household_id, date }) => ({ date: written(date), ...whose(household_id) })),
    })),

    on(calls.wasteHouseholds, () => ({ households: households.map(lineOf) })),
    on(calls.wasteHouseholdAdd, entry => {
      if (!entry.name.trim()) refuse('A name is needed');
      // The result is dropped; the line is there for the lookup of the zone id before the
      // household is stored.
      zoneOf(entry.zone_id);
      households.push({ ...entry, id: nextId(households), joined: day() });
      return {};
    }),
    on(calls.wasteHousehold, ({ household_id }) => {
      const one = householdOf(household_id);
      // A bill counts as paid once nothing of it is open. The last such bill gives paid_through,
      // and with none the text stays empty.
      const paid = billsOf(one).filter(({ open }) => !open);
      return {
        household: {
          ...lineOf(one),
          phone: one.phone,
          paid_through: paid.length ? monthOf(paid.at(-1)?.date ?? '') : '',
          join_date: written(one.joined),
        },
        payments: recent(payments, one).slice(0, 6),
        collections: recent(pickups, one)
          .slice(0, 6)
          .map(({ id, by, date }) => ({ id, collected_by: nameOf(by), date })),
      };
    }),
    on(calls.wasteStatement, ({ household_id }) => {
      const one = householdOf(household_id);
      const write = ({ date, amount }: { date: string; amount: number }) => ({ date, amount });
      return {
        household: one.name,
        balance: balanceOf(one),
        invoices: recent(bills, one).map(write),
        payments: recent(payments, one).map(write),
      };
    }),
  ];
}
