/*
 * Lists tickets that still have a balance and takes payments for them. The heading adds up the
 * balances, so 300 and 200 read as 500, and a missing list counts as none. Opening a row shows
 * PaymentForm for that ticket.
 */
import { formatDay, join, money, plural, RecordList, sum, useLoad, useSave } from '../../../kit';
import { laundryOwed, laundryTakePayment } from './calls';
import { numberOf, ticketSearch } from './looks';
import { PaymentForm } from './payment';

/** Bags that went home before they were paid. */
export function LaundryOwedScreen() {
  const owed = useLoad(laundryOwed);
  // Lives in the screen and is handed to the forms, which pass their ticket id to its button.
  const pay = useSave(laundryTakePayment, {
    refused: 'Could not record the payment',
  });
  return (
    <RecordList
      title="Owed"
      line={({ tickets = [] }) =>
        join('Collected, not yet paid', money(sum(tickets, ticket => ticket.balance)))
      }
      load={owed}
      rows={({ tickets }) => tickets}
      empty="Nobody owes you anything"
      search={ticketSearch}
      row={ticket => ({
        key: ticket.id,
        over: numberOf(ticket),
        title: ticket.customer_name,
        lines: [
          ticket.customer_phone,
          join(plural(ticket.total_items, 'item'), formatDay(ticket.received_at)),
        ],
        right: money(ticket.balance),
      })}
      open={ticket => <PaymentForm ticket={ticket} pay={pay} />}
    />
  );
}
