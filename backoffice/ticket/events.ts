/*
 * Answers the calls that list events, show one, create one, move it to its next status and list
 * its invited guests. Sales figures are gathered through eventWith at each call, so nothing
 * counted is stored on the event. A new event enters the tables together with its ticket types and
 * gates. From there its status moves one step at a time.
 */
import { readDay, readTime } from '../../src/kit/read';
import * as calls from '../../src/verticals/ticket/calls';
import { on, refuse } from '../practice';
import { ofType, type Records, scanned } from './records';

/** Where an event can go from where it stands. */
const NEXT: Partial<Record<calls.Status, calls.Status>> = {
  draft: 'open',
  open: 'live',
  live: 'closed',
  closed: 'archived',
};

/** The events, from the first plan to the last, and who is invited. */
export function eventAnswers(records: Records) {
  const { events, eventWith, gateLine } = records;
  return [
    on(calls.ticketEvents, ({ status }) => ({
      events: events
        .filter(event => !status || event.status === status)
        .map(event => {
          // Invited guests are not part of sold, so they raise neither the sold nor the scanned
          // count here.
          const { sold, figures } = eventWith(event.id);
          return {
            ...event,
            tickets_sold: sold.length,
            tickets_scanned: scanned(sold).length,
            total_revenue: figures.revenue,
          };
        }),
    })),
    on(calls.ticketEvent, ({ event_id }) => {
      const { event, types, gates, sold } = eventWith(event_id);
      return {
        event: {
          name: event.name,
          notes: event.notes,
          types: types.map(type => ({ ...type, sold_count: ofType(sold, type).length })),
          gates: gates.map(gateLine),
        },
      };
    }),
    on(
      calls.ticketEventCreate,
      ({ ticket_types, gates, ...event }) => {
        // Without an end the start is simply checked twice.
        for (const text of [event.date_start, event.date_end ?? event.date_start]) {
          const [date = '', time = ''] = text.split(' ');
          // A text passes when reading it gives back the very same text. The fixed form matters
          // later: reports sort events by comparing date_start as text and cut the day from its
          // first ten characters.
          if (readDay(date) !== date || readTime(time) !== time)
            refuse(`Write the date as YYYY-MM-DD HH:MM, not "${text}"`);
        }
        if (!ticket_types.length) refuse('At least one ticket type is required');
        // The status stands after the spread, so a new event begins as a draft whatever the entry
        // holds.
        return { id: records.addEvent({ ...event, status: 'draft' }, ticket_types, gates) };
      },
      'name',
      'date_start',
    ),
    on(calls.ticketEventStatus, ({ event_id, status }) => {
      const { event, gates } = eventWith(event_id);
      // From draft, for example, open is accepted but live is refused. An archived event has no
      // next status, so every request is refused.
      if (NEXT[event.status] !== status) refuse(`This event is ${event.status} already`);
      // The cash must be counted while the event is live: once it has left that status, an
      // uncounted gate shows as waiting and ticketGateClose refuses it.
      const open = gates.find(gate => !gate.closed);
      if (status === 'closed' && open) refuse(`Count the cash of ${open.name} first`);
      event.status = status;
      return {};
    }),
    on(calls.ticketComps, ({ event_id }) => ({
      comps: eventWith(event_id).comps.map(one => ({
        id: one.id,
        guest_name: one.buyer_name,
        guest_phone: one.buyer_phone,
        reason: one.reason,
        admitted: Boolean(one.scan),
      })),
    })),
  ];
}
