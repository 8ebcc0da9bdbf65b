import * as calls from '../../src/verticals/retainer/calls';
import { byId, cents, nextId, on, percent, refuse } from '../practice';
import { hoursBy, hoursOf, type Records } from './records';

/** The hours that people write down, by client and by person. */
export function timeAnswers(records: Records) {
  const { staff, today, clients, work, workOf, thisMonth, showWork } = records;
  return [
    on(
      calls.retainerLog,
      (entry, who) => {
        const client = byId(clients, entry.client_id, 'client');
        if (!(entry.hours >= 0.25)) refuse('Hours must be at least 0.25');
        const day = work.filter(({ user_id, date }) => user_id === who.id && date === today());
        if (hoursOf(day) + entry.hours > 24) refuse('That makes more than 24 hours today');
        work.push({ ...entry, id: nextId(work), user_id: who.id, date: today() });
        const left = client.hours_included - hoursOf(workOf(client.id));
        return { success: true, retainer_remaining: cents(left) };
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
        const utilization_pct = hours_included ? percent(hours, hours_included) : hours ? 100 : 0;
        return { id, name, hours, retainer_hours: hours_included, utilization_pct };
      }),
    })),
  ];
}
