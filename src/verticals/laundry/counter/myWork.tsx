/*
 * Loads a queue of bags with the day's count and pay, and lets a bag take its next step. The
 * loaded next_status decides whether a row has a button and next_label what it says, with Advance
 * as the fallback. The button sends the id and that status through laundryUpdateTicket, with the
 * question from handsOutUnpaid where there is one.
 */
import { money, plural, RecordList, StatGrid, useLoad, useSave } from '../../../kit';
import { laundryMyWork, laundryUpdateTicket } from './calls';
import { handsOutUnpaid, numberOf, statusPill } from './looks';

/** The bags of the person who is signed in. The server says which step comes next. */
export function MyWorkScreen() {
  const work = useLoad(laundryMyWork);
  // One save serves all rows; the ticket id given to move.button tells them apart.
  const move = useSave(laundryUpdateTicket, { refused: 'Could not update' });
  return (
    <RecordList
      title="My work"
      line="Your assigned items"
      load={work}
      head={({ items_today, pay_accrued }) => (
        <StatGrid
          stats={[
            { label: 'Items today', value: items_today ?? 0 },
            { label: 'Pay accrued', value: money(pay_accrued), tone: 'good' },
          ]}
        />
      )}
      rows={({ queue }) => queue}
      empty={['No items assigned', 'Check with your supervisor']}
      row={({ next_status, next_label, ...ticket }) => ({
        key: ticket.id,
        over: numberOf(ticket),
        title: ticket.customer_name,
        lines: [plural(ticket.total_items, 'item')],
        pill: statusPill(ticket.status),
        actions: next_status
          ? [
              {
                label: next_label || 'Advance',
                busyLabel: 'Updating...',
                ...move.button(
                  { ticket_id: ticket.id, status: next_status },
                  ticket.id,
                  handsOutUnpaid(ticket, next_status),
                ),
              },
            ]
          : [],
      })}
    />
  );
}
