/*
 * Lists late tickets and lets one be marked ready from its row. The days late are counted here,
 * from ready_date to today, and do not go below 1: three days past reads '3d late', and a missing
 * date reads '1d late'.
 */
import {
  daysBetween,
  join,
  plural,
  RecordList,
  today,
  useLoad,
  useSave,
  wholeAmount,
} from '../../../kit';
import { laundryOverdue, laundryUpdateTicket } from './calls';
import { numberOf } from './looks';

/** Bags that were promised for an earlier day and are not ready. */
export function OverdueScreen() {
  const overdue = useLoad(laundryOverdue);
  // Shared by the rows, each passing its ticket id. No question goes along, as handsOutUnpaid has
  // one for collected bags and none for ready ones.
  const move = useSave(laundryUpdateTicket, {
    refused: 'Could not update',
  });
  return (
    <RecordList
      title="Overdue"
      line={({ tickets }) => plural(tickets?.length, 'ticket')}
      load={overdue}
      rows={({ tickets }) => tickets}
      empty={['✔ Nothing overdue', 'Every promise kept.']}
      row={ticket => ({
        key: ticket.id,
        over: numberOf(ticket),
        title: ticket.customer_name,
        lines: [
          ticket.customer_phone,
          join(
            plural(ticket.total_items || 1, 'item'),
            ticket.total_amount && wholeAmount(ticket.total_amount),
          ),
        ],
        pill: {
          text: `${Math.max(1, daysBetween(ticket.ready_date || today(), today()))}d late`,
          ink: 'warn',
        },
        actions: [
          {
            label: 'Mark ready',
            busyLabel: 'Updating...',
            ...move.button({ ticket_id: ticket.id, status: 'ready' }, ticket.id),
          },
        ],
      })}
    />
  );
}
