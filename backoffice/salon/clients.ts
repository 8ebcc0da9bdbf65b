/*
 * Works out from past sessions how often each client comes, who has stopped coming and whom a
 * message would reach. The figures start in known, which joins a client with their visits; the
 * lists of visitors, lapsed clients and segments build on it in turn, and the handlers shape these
 * for the screen. Nothing derived is stored, so a new session counts at the next call. Formula
 * cards and new appointments are written to the shared records.
 */
import { addDays, dayOf, daysBetween } from '../../src/kit/format';
import {
  salonClients,
  salonFormulaSave,
  salonFormulas,
  salonLapsed,
  salonMessageSend,
  salonNoShows,
  salonRebook,
  salonSegments,
} from '../../src/verticals/salon/clients/calls';
import { byId, day, nextId, on, refuse, sum } from '../practice';
import { type Client, isOn, type Records, written } from './records';

/** Days past the usual gap from which a client counts as lapsed. */
const LATE = 14;

export function clientBooks(records: Records) {
  const { clients, sessions, appointments, formulas, nameOf, serviceOf } = records;

  // Sessions are matched by the client object itself, not by name or id, so a session without a
  // client counts for nobody.
  const known = (client: Client) => {
    const visits = sessions
      .filter(session => session.client === client)
      .sort((a, b) => a.at.localeCompare(b.at));
    const days = visits.map(visit => dayOf(new Date(visit.at)));
    const [first = '', last = ''] = [days[0], days.at(-1)];
    // The average number of days between visits, taken from three visits on. Visits 131, 108, 87
    // and 65 days ago span 66 days in 3 steps, so the gap is 22 and the client is 65 - 22 = 43
    // days overdue. With fewer visits both figures stay 0, and the client does not count as
    // lapsed.
    const gap = visits.length > 2 ? daysBetween(first, last) / (visits.length - 1) : 0;
    return {
      ...client,
      visits: visits.length,
      last,
      gap,
      overdue: gap ? daysBetween(last, day()) - gap : 0,
      stylist: visits.length ? nameOf(visits.at(-1)?.stylist_id ?? 0) : '',
      spend: sum(visits, visit => (visit.is_paid ? visit.amount : 0)),
    };
  };
  // Includes clients who have not been here yet, whom all() leaves out.
  const everybody = () => clients.map(known).sort((a, b) => b.visits - a.visits);
  /** Who has been here, most visits first. */
  const all = () => everybody().filter(client => client.visits);
  const lapsed = () =>
    all()
      .filter(client => client.overdue > LATE)
      .sort((a, b) => b.overdue - a.overdue);
  // The count takes in members with a phone number alone, so it can be lower than the length of
  // the matching list.
  const segments = () =>
    [
      { id: 'all', name: 'All clients', in: all() },
      {
        id: 'birthday',
        name: 'Birthday this month',
        in: all().filter(client => client.birth_month === new Date().getMonth() + 1),
      },
      { id: 'lapsed', name: 'Lapsed clients', in: lapsed() },
    ].map(({ in: members, ...segment }) => ({
      ...segment,
      count: members.filter(client => client.phone).length,
    }));
  // The id may be anything, so it is looked up among the segments, and an unknown one is refused.
  // A message of nothing but spaces is refused first.
  const send = (id: unknown, message: string) => {
    if (!message.trim()) refuse('There is nothing to send');
    const segment = segments().find(one => one.id === id) ?? refuse('No such segment');
    return { sent_count: segment.count };
  };

  const answers = [
    on(salonClients, () => ({
      clients: all().map(({ name, visits, last, stylist, spend }) => ({
        name,
        visits,
        last_visit: written(last),
        stylist,
        spend,
      })),
    })),
    on(salonLapsed, () => ({
      lapsed_count: lapsed().length,
      clients: lapsed().map(client => ({
        name: client.name,
        avg_gap_days: client.gap,
        last_visit: written(client.last),
        visit_count: client.visits,
        lifetime_spend: client.spend,
        days_overdue: client.overdue,
      })),
    })),
    on(salonNoShows, ({ days }) => {
      // The window includes today: 7 days run from six days ago up to today, which leaves out
      // appointments still to come.
      const missed = appointments.filter(
        one => !isOn(one) && one.date >= addDays(day(), 1 - days) && one.date <= day(),
      );
      const count = (status: string) => missed.filter(one => one.status === status).length;
      // Reversing in place is fine here, because the filter made a list of its own and the shared
      // appointments keep their order.
      return {
        items: missed.reverse().map(one => ({
          id: one.id,
          client_name: one.client.name,
          service: serviceOf(one).name,
          stylist: nameOf(one.stylist_id),
          date: written(one.date),
          time_start: one.time_start,
          status: one.status,
        })),
        no_show_count: count('no_show'),
        cancel_count: count('cancelled'),
      };
    }),

    on(salonFormulas, () =>
      formulas.map(({ stylist_id, date, ...card }) => ({
        ...card,
        date: written(date),
        stylist: nameOf(stylist_id),
      })),
    ),
    on(
      salonFormulaSave,
      ({ customer_name, ...card }, who) => {
        const client = customer_name.trim();
        // New cards go to the front. The stylist and the date come after the spread, so they are
        // set here whatever the entry holds.
        formulas.unshift({
          id: nextId(formulas),
          client,
          ...card,
          stylist_id: who.id,
          date: day(),
        });
        return {};
      },
      'customer_name',
      'formula_text',
    ),
    on(salonRebook, ({ session_id, appt_date: date, time_start }, who) => {
      const session = byId(sessions, session_id, 'session');
      // The default applies to a session without a client, since an appointment needs one; the
      // stylist and the service are those of the earlier session.
      const { client = records.clientFor('Walk-in'), stylist_id, service_id } = session;
      const visit = { client, stylist_id, service_id, date, time_start };
      records.appoint(visit, who.name);
      return {};
    }),

    on(salonSegments, segments),
    on(salonMessageSend, ({ segment_id, message }) => send(segment_id, message)),
  ];
  // The functions go out with the answers so that other code can use the same lists and the same
  // rules for sending.
  return { answers, everybody, lapsed, segments, send };
}
