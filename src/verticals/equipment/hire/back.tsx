import {
  Field,
  type FormProps,
  isValid,
  RecordList,
  readWhole,
  Tip,
  Toggle,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { bookingRow, bookingSearch } from '../rows';
import { type Booking, equipmentOut, equipmentReturn } from './calls';

/** Counts back in what was out: how many came, how they look, and what is missing. */
export function EquipmentReturnScreen() {
  const out = useLoad(equipmentOut);
  return (
    <RecordList
      title="Return & Count"
      load={out}
      search={bookingSearch}
      empty="Nothing currently out"
      row={bookingRow}
      open={(booking, close) => <CountForm booking={booking} reload={out.reload} onClose={close} />}
    />
  );
}

function CountForm({ booking, ...form }: FormProps & { booking: Booking }) {
  const { id, customer_name, quantity = 0 } = booking;
  return (
    <EntryForm
      {...form}
      id={id}
      title={`${quantity} dispatched`}
      start={{ count: String(quantity), notes: '', cleaning: false }}
      call={equipmentReturn}
      entry={({ count, notes, cleaning }) => {
        const quantity_returned = readWhole(count);
        return isValid(quantity_returned) && quantity_returned > 0
          ? {
              booking_id: id,
              quantity_returned,
              damage_notes: notes.trim(),
              cleaning_needed: cleaning,
            }
          : 'Quantity must be greater than 0';
      }}
      question={({ quantity_returned = 0 }) =>
        quantity_returned < quantity
          ? [
              'Shortfall Warning',
              `${quantity - quantity_returned} item(s) not returned. Continue?`,
              'Continue',
            ]
          : undefined
      }
      button={['Record Return', 'Processing...']}
      refused="Return failed"
      done={({ quantity_returned }) => [
        'Returned',
        `${quantity_returned} item(s) returned from ${customer_name}`,
      ]}
    >
      {({ bind, entry }) => {
        const count = readWhole(entry.count, 0);
        const short = isValid(count) ? quantity - count : 0;
        return (
          <>
            <Field big label="Quantity Returned" kind="whole" {...bind('count')} />
            {short > 0 ? (
              <Tip tone="warn" title={`Shortfall: ${short} item(s) not returned`} />
            ) : null}
            <Field
              label="Damage Notes"
              kind="note"
              hint="Describe any damage..."
              {...bind('notes')}
            />
            <Toggle label="Cleaning Needed" {...bind('cleaning')} />
          </>
        );
      }}
    </EntryForm>
  );
}
