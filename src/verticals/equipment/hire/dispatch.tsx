/*
 * Lists the bookings that are ready to leave as picking lists, and sends each one out after a
 * confirmation. A row takes its key, number and title from bookingRow and then replaces the lines
 * with the picking details. Only the booking's id goes to equipmentDispatch, so the message
 * afterwards looks up the item and the customer by that id.
 */
import { RecordList, said, useLoad, useSave } from '../../../kit';
import { bookingRow, bookingSearch, unitsOf } from '../looks';
import { equipmentDispatch, equipmentReady } from './calls';

/** What is paid for and waits in the yard: picked, loaded and sent out. */
export function DispatchScreen() {
  const ready = useLoad(equipmentReady);
  const send = useSave(equipmentDispatch, {
    refused: 'Dispatch failed',
    done: (_, { booking_id }) => {
      // When the booking can't be found in the loaded list, the message is "Dispatched" with no
      // detail.
      const sent = ready.data?.find(({ id }) => id === booking_id);
      said('Dispatched', sent && `${sent.item} dispatched to ${sent.customer_name}`);
    },
  });
  return (
    <RecordList
      title="Dispatch Kit"
      load={ready}
      search={bookingSearch}
      empty="Nothing ready to dispatch"
      row={booking => ({
        ...bookingRow(booking),
        lines: [
          'Picking List',
          `Item: ${booking.item}`,
          `Quantity: ${booking.quantity}`,
          `Customer: ${booking.customer_name}`,
          booking.out_date && `Out Date: ${booking.out_date}`,
          booking.return_date && `Return Date: ${booking.return_date}`,
        ],
        actions: [
          {
            label: 'Dispatch',
            busyLabel: 'Dispatching...',
            ...send.button({ booking_id: booking.id }, booking.id, [
              'Confirm Dispatch',
              `Dispatch ${unitsOf(booking)} to ${booking.customer_name}?`,
              'Dispatch',
            ]),
          },
        ],
      })}
    />
  );
}
