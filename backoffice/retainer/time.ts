/*
 * Takes down the hours that people work and reports them by client and by person. A new entry is
 * checked here and then goes to records.log, which prices it and returns the hours left under the
 * fee. The reports read the same list of work, for the current month.
 */
import * as calls from '../../src/verticals/retainer/calls';
import { day, on, percent, refuse } from '../practice';
import { hoursBy, hoursOf, type Records } from './records';

/** The hours that people write down, by client and by person. */
export function timeAnswers(records: Records) {
  const { staff, clients, work, workOf, thisMonth, showWork } = records;
  return [
    on(
      calls.retainerLog,
      (entry, who) => {
        if (!(entry.hours >= 0.25)) refuse('Hours must be at least 0.25');
        // Counts the person's work for all clients, since the limit is on the day. After 20 hours
        // an entry of 4 still passes, and one of 5 is refused.
        const today = work.filter(({ user_id, date }) => user_id === who.id && date === day());
        if (hoursOf(today) + entry.hours > 24) refuse('That makes more than 24 hours today');
        return { retainer_remaining: records.log({ ...entry, user_id: who.id, date: day() }) };
      },
      'description',
    ),
    on(calls.retainerMyTime, (_, who) => {
      const mine = thisMonth().filter(({ user_id }) => user_id === who.id);
      return {
        total_hours: hoursOf(mine),
        by_client: hoursBy(mine, clients, 'client_id'),
        entries: showWork(mine),
      };
    }),
    on(calls.retainerAllTime, () => ({
      by_staff: hoursBy(thisMonth(), staff, 'user_id'),
      by_client: hoursBy(thisMonth(), clients, 'client_id'),
      entries: showWork(thisMonth()),
    })),
    on(calls.retainerTimeByClient, () => ({
      clients: clients.map(({ id, name, hours_included }) => {
        const hours = hoursOf(workOf(id));
        // Without included hours there is nothing to divide by, so having worked at all counts as
        // 100.
        const utilization_pct = hours_included ? percent(hours, hours_included) : hours ? 100 : 0;
        return { id, name, hours, retainer_hours: hours_included, utilization_pct };
      }),
    })),
  ];
}
