/*
 * Answers the calls of a waste crew: the households of a zone, marking one as collected, taking a
 * mark back, and lists of what was done. The pickups table is the shared state, and a household
 * counts as collected today when a pickup with today's date is in it. What a person sees or may
 * undo depends on who made the mark and on their rights.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { formatDay } from '../../src/kit/format';
import * as calls from '../../src/verticals/waste/calls';
import { byId, day, on, refuse } from '../practice';
import { isToday, newest, type Records } from './records';

/** What a person may see and take back: their own marks, or everybody's. */
const isTheirs = (who: Person) => (one: { by: number }) => may('day', who) || one.by === who.id;

/** The crew's way through a zone, and what was collected. */
export function collectionAnswers(records: Records) {
  const { households, pickups, nameOf, householdOf, whose, byZone, statusOf } = records;
  const pickupOn = (household_id: number, date: string) =>
    pickups.find(one => one.household_id === household_id && one.date === date);

  return [
    on(calls.wasteRoute, ({ zone_id }) => ({
      households: households
        .filter(one => one.zone_id === zone_id)
        .map(one => ({
          id: one.id,
          name: one.name,
          gate_ref: one.gate_ref,
          status: statusOf(one),
          collected_today: Boolean(pickupOn(one.id, day())),
          missed_since: records.missedSince(one, day(1)),
        })),
    })),
    on(calls.wasteCollect, ({ household_id }, who) => {
      const { id } = householdOf(household_id);
      const date = day();
      // Two people on one truck may both mark it.
      if (!pickupOn(id, date)) records.collect(id, who.id, date);
      // Looked up again, so the second person to mark a household gets the id of the first mark
      // and no new one is added.
      return { id: pickupOn(id, date)?.id };
    }),
    on(calls.wasteCollectBack, ({ id }, who) => {
      const pickup = byId(pickups, id, 'pickup');
      if (!isTheirs(who)(pickup)) refuse('Somebody else marked this household');
      // Relies on byId handing out the table's own object. With a copy indexOf would give -1, and
      // splice would remove the last pickup instead.
      pickups.splice(pickups.indexOf(pickup), 1);
      return {};
    }),
    on(calls.wasteToday, (_, who) => {
      const today = newest(pickups.filter(isToday).filter(isTheirs(who))).map(
        ({ id, household_id, by }) => ({ id, ...whose(household_id), collected_by: nameOf(by) }),
      );
      // The missed households are the same for everyone, while the stats count only the marks this
      // person may see.
      return {
        missed: records.missed(),
        stats: {
          total: today.length,
          by_zone: byZone(({ name }) => today.filter(one => one.zone === name).length),
        },
        collections: today,
      };
    }),
    on(calls.wasteMyCollections, (_, who) => {
      // Here being the owner decides, not the day right used above.
      const mine = who.owner ? pickups : pickups.filter(({ by }) => by === who.id);
      // Sorted before formatDay is applied, since the order rests on the stored dates and not on
      // the text shown.
      const days = [...new Set(mine.map(({ date }) => date))].sort().reverse();
      return {
        days: days.map(date => ({
          date: formatDay(date),
          collected: mine.filter(one => one.date === date).length,
        })),
      };
    }),
  ];
}
