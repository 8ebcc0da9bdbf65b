import { ask, Lines, RecordList, said, useLoad, useSave } from '../../../kit';
import { bookingRow, bookingSearch, unitsOf } from '../rows';
import { equipmentDispatch, equipmentReady } from './calls';

/** What is paid for and waits in the yard: picked, loaded and sent out. */
export function EquipmentDispatchScreen() {
  const ready = useLoad(equipmentReady);
  const send = useSave(equipmentDispatch, { refused: 'Dispatch failed', reload: ready.reload });
  return (
    <RecordList
      title="Dispatch Kit"
      load={ready}
      search={bookingSearch}
      empty="Nothing ready to dispatch"
      row={booking => ({
        ...bookingRow(booking),
        actions: [
          {
            label: 'Dispatch',
            busyLabel: 'Dispatching...',
            busy: send.sending(booking.id),
            onPress: async () => {
              const { id, customer_name, item } = booking;
              const text = `Dispatch ${unitsOf(booking)} to ${customer_name}?`;
              if (
                (await ask('Confirm Dispatch', text, 'Dispatch')) &&
                (await send.send({ booking_id: id }, id))
              )
                said('Dispatched', `${item} dispatched to ${customer_name}`);
            },
          },
        ],
      })}
      openLabel="Picking List"
      open={booking => (
        <Lines
          label="Picking List"
          lines={[
            { label: 'Item', value: booking.item },
            { label: 'Quantity', value: booking.quantity },
            { label: 'Customer', value: booking.customer_name },
            { label: 'Out Date', value: booking.out_date ?? '-' },
            { label: 'Return Date', value: booking.return_date ?? '-' },
          ]}
        />
      )}
    />
  );
}
