/*
 * Records what a customer brings back against what went out. Opening a booking from equipmentOut
 * puts up a count that starts at the full quantity, so a complete return needs no typing. While
 * the count is below that quantity the form shows the shortfall, and sending it asks for a
 * confirmation. The entry goes to equipmentReturn with the booking's id added to the typed values.
 */
import { EntryForm, type FormProps, RecordList, Tip, useLoad } from '../../../kit';
import { bookingRow, bookingSearch } from '../looks';
import { type Booking, equipmentOut, equipmentReturn } from './calls';

/** Counts back in what was out: how many came, how they look, and what is missing. */
export function ReturnScreen() {
  const out = useLoad(equipmentOut);
  return (
    <RecordList
      title="Return & Count"
      load={out}
      search={bookingSearch}
      empty="Nothing currently out"
      row={bookingRow}
      open={(booking, close) => <CountForm booking={booking} onClose={close} />}
    />
  );
}

/**
 * With 5 dispatched and 3 counted, the tip and the question both say 5 - 3 = 2 missing. A count of
 * 5 or more brings up neither, and a count that is undefined is taken as 0 in both.
 */
function CountForm({ booking, ...form }: FormProps & { booking: Booking }) {
  const { id, customer_name, item, quantity = 0 } = booking;
  return (
    <EntryForm
      {...form}
      id={id}
      title={`${item} - ${quantity} dispatched`}
      fields={{
        quantity_returned: {
          label: 'Quantity Returned',
          kind: 'count',
          start: quantity,
          need: 'Quantity must be greater than 0',
          big: true,
        },
        damage_notes: { label: 'Damage Notes', kind: 'note', hint: 'Describe any damage...' },
        cleaning_needed: { label: 'Cleaning Needed', kind: 'toggle' },
      }}
      call={equipmentReturn}
      entry={typed => ({ booking_id: id, ...typed })}
      question={({ quantity_returned = 0 }) =>
        quantity_returned < quantity
          ? [
              'Shortfall Warning',
              `${quantity - quantity_returned} item(s) not returned. Continue?`,
              'Continue',
            ]
          : undefined
      }
      button="Record Return"
      busyLabel="Processing..."
      refused="Return failed"
      done={(_, { quantity_returned }) => [
        'Returned',
        `${quantity_returned} item(s) returned from ${customer_name}`,
      ]}
    >
      {({ quantity_returned = 0 }) =>
        quantity_returned < quantity ? (
          <Tip
            tone="warn"
            title={`Shortfall: ${quantity - quantity_returned} item(s) not returned`}
          />
        ) : null
      }
    </EntryForm>
  );
}
