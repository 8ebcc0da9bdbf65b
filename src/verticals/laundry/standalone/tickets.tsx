/*
 * Shows tickets in two lists: all that came in today, with their amounts, and the signed-in
 * person's own bags, with a button that moves each one a step on. Both take the pill for a status
 * from the shared looks. The button sends the ticket id and the status that the table of steps
 * gives for the present one.
 */
import { formatDay, join, money, plural, RecordList, tw, useLoad, useSave } from '../../../kit';
import {
  laundryStandaloneMyWork,
  laundryStandaloneTicketsToday,
  laundryStandaloneTicketUpdate,
} from './calls';
import { numberOf, statusPill, ticketRow } from './looks';

/** Every ticket taken in today. */
export function TodayScreen() {
  const tickets = useLoad(laundryStandaloneTicketsToday);
  return (
    <RecordList
      title="Today"
      line={list => plural(list.length, 'ticket')}
      load={tickets}
      empty="No tickets today"
      row={ticket => ({
        ...ticketRow(
          ticket,
          join(ticket.service_name || '—', `Qty ${ticket.quantity || 1}`),
          ticket.ready_by && `Ready by: ${formatDay(ticket.ready_by)}`,
        ),
        right: money(ticket.amount),
        pill: statusPill(ticket.status),
      })}
    />
  );
}

/**
 * Maps a status to the one after it, so a pending bag gets "Mark as washing". These words are both
 * sent as the new status and shown on the button. A status without an entry, such as ready, ends
 * the chain.
 */
const NEXT: Record<string, string> = {
  pending: 'washing',
  washing: 'pressing',
  pressing: 'ready',
};

/** The bags of the person who is signed in, and the step that each takes next. */
export function MyJobsScreen() {
  const jobs = useLoad(laundryStandaloneMyWork);
  const move = useSave(laundryStandaloneTicketUpdate, { refused: 'Could not update' });
  return (
    <RecordList
      title="My jobs"
      line={list => `${plural(list.length, 'bag')} assigned to you`}
      load={jobs}
      empty="No jobs assigned to you today"
      row={ticket => {
        const { id, status = '', service_name, quantity, ready_by } = ticket;
        // Undefined for a missing or unlisted status, and the row then has no button.
        const next = NEXT[status];
        return {
          key: id,
          title: numberOf(ticket),
          lines: [
            service_name || '—',
            join(`Qty ${quantity || 1}`, `Promise ${formatDay(ready_by)}`),
          ],
          pill: { ...statusPill(status), ...(status === 'pressing' && { ink: tw.violet800 }) },
          actions: next
            ? [
                {
                  label: `Mark as ${next}`,
                  busyLabel: 'Updating...',
                  ...move.button({ ticket_id: id, status: next }, id),
                },
              ]
            : [],
        };
      }}
    />
  );
}
