/*
 * Shows the day's tickets as one list, with a single load feeding both the summary line and the
 * rows. The summary is added up on the client from the loaded tickets, and its amount joins in
 * only when `may('day', me)` holds. Each row spreads what `priceOf` returns before `pill`, so a
 * `pill` in it would be overwritten.
 */
import {
  formatTime,
  join,
  may,
  money,
  plural,
  RecordList,
  type ScreenProps,
  sum,
  useLoad,
} from '../../../kit';
import { laundryTicketsToday } from './calls';
import { numberOf, priceOf, statusPill } from './looks';

/** Every bag taken in today. */
export function TodayScreen({ me }: ScreenProps) {
  const day = useLoad(laundryTicketsToday);
  return (
    <RecordList
      title="Today"
      line={({ tickets = [] }) =>
        join(
          plural(tickets.length, 'ticket'),
          plural(
            sum(tickets, ticket => ticket.total_items),
            'item',
          ),
          may('day', me) && money(sum(tickets, ticket => ticket.total_amount)),
        )
      }
      load={day}
      rows={({ tickets }) => tickets}
      empty={['No tickets today', 'Ready for the first customer']}
      row={ticket => ({
        key: ticket.id,
        over: join(numberOf(ticket), formatTime(ticket.received_at)),
        title: ticket.customer_name,
        lines: [plural(ticket.total_items, 'item')],
        ...priceOf(ticket),
        pill: [statusPill(ticket.status), ticket.is_express && { text: 'Express', ink: 'warn' }],
      })}
    />
  );
}
