/*
 * Charges customers for damage and settles the deposits held on their bookings. Each screen loads
 * a list of bookings, and opening a row gives a form that sends the charges with the booking's id.
 * For settlements, outcomeOf works out the total and the refund, from the recorded charges in the
 * list and from the typed ones in the form. Sending all of this sum through outcomeOf keeps the
 * row, the preview, the question and the closing message in step.
 */
import { EntryForm, type FormProps, Lines, money, RecordList, Rows, useLoad } from '../../../kit';
import { badPill, bookingRow, bookingSearch, quietPill } from '../looks';
import {
  type DamagedBooking,
  equipmentDamage,
  equipmentDamaged,
  equipmentSettle,
  equipmentUnsettled,
  outcomeOf,
  type UnsettledBooking,
} from './calls';

/** What came back damaged, and what the customer is charged for it. */
export function DamageScreen() {
  const damaged = useLoad(equipmentDamaged);
  // The note is added after the lines that bookingRow gives, which may be none. The spread has to
  // come first, or it would replace these lines. A charge of 0 shows nothing underneath, the same
  // as no charge.
  return (
    <RecordList
      title="Damage Charges"
      load={damaged}
      search={bookingSearch}
      empty="No items with damage"
      row={booking => ({
        ...bookingRow(booking),
        lines: [...(bookingRow(booking).lines ?? []), booking.damage_notes || 'No notes'],
        under: booking.damage_charge
          ? `Current charge: ${money(booking.damage_charge)}`
          : undefined,
      })}
      open={(booking, close) => <DamageForm booking={booking} onClose={close} />}
    />
  );
}

function DamageForm({ booking, ...form }: FormProps & { booking: DamagedBooking }) {
  // A charge already recorded fills the field for changing, while 0 or none leaves it blank, so
  // the hint shows. The id is sent as booking_id.
  const { id, damage_charge, damage_notes, replacement_value } = booking;
  return (
    <>
      <Rows
        label="Apply Damage Charge"
        rows={[{ title: 'Damage Notes', lines: [damage_notes || 'No notes recorded'] }]}
      />
      <EntryForm
        {...form}
        id={id}
        fields={{
          damage_charge: {
            label: 'Damage Charge (KSh)',
            kind: 'amount',
            start: damage_charge || '',
            need: 'Charge must be greater than 0',
            big: true,
            hint: 'Enter charge amount',
            note: replacement_value ? `Replacement value: ${money(replacement_value)}` : undefined,
          },
        }}
        call={equipmentDamage}
        entry={typed => ({ booking_id: id, ...typed })}
        button="Apply Charge"
        busyLabel="Applying..."
        refused="Failed to apply charge"
        done={(_, sent) => ['Charge Applied', `${money(sent.damage_charge)} damage charge applied`]}
      />
    </>
  );
}

/** Gives deposits back, less what the hire has cost the yard. */
export function SettleScreen() {
  const unsettled = useLoad(equipmentUnsettled);
  return (
    <RecordList
      title="Settle Deposits"
      load={unsettled}
      search={bookingSearch}
      empty="No unsettled deposits"
      row={booking => {
        // The booking is passed twice on purpose: the second argument is where the charges are
        // read from, and here they are the ones already recorded on it.
        const { total, refund } = outcomeOf(booking, booking);
        // The keys after the spread replace those of bookingRow. The pill is picked by the total:
        // anything above 0 gets badPill, and 0 gets quietPill.
        return {
          ...bookingRow(booking),
          lines: [booking.item, `Deposit ${money(booking.deposit_amount)}`],
          right: money(refund),
          rightTone: 'good',
          under: 'Refund',
          pill: (total > 0 ? badPill : quietPill)(`Charges ${money(total)}`),
        };
      }}
      open={(booking, close) => <SettleForm booking={booking} onClose={close} />}
    />
  );
}

/**
 * A charge that is undefined starts at 0, and a field that has been emptied counts as 0 too, so
 * the sums have a number to work with. The const assertion keeps kind as the literal 'amount' and
 * not just any string.
 */
const charge = (label: string, start = 0) =>
  ({ label: `${label} Charge (KSh)`, kind: 'amount', start, ifEmpty: 0, hint: '0' }) as const;

/**
 * The booking is taken out of the props so that only the form's own props are spread into
 * EntryForm.
 */
function SettleForm({ booking, ...form }: FormProps & { booking: UnsettledBooking }) {
  const { id, customer_name, deposit_amount } = booking;
  // Used by the question, the preview and the closing message. The refund is counted here from the
  // charges and the booking, and the answer of the server is not read for it.
  const refundOf = (charges: Partial<UnsettledBooking>) =>
    money(outcomeOf(booking, charges).refund);
  // The child function gets the charges as they are typed, so the total and the refund follow the
  // fields before anything is sent.
  return (
    <EntryForm
      {...form}
      id={id}
      fields={{
        damage_charge: charge('Damage', booking.damage_charge),
        cleaning_charge: charge('Cleaning', booking.cleaning_charge),
        late_charge: charge('Late', booking.late_charge),
      }}
      call={equipmentSettle}
      entry={typed => ({ booking_id: id, ...typed })}
      question={charges => [
        'Confirm Settlement',
        `Refund ${refundOf(charges)} to ${customer_name}?`,
        'Settle',
      ]}
      button="Settle Deposit"
      busyLabel="Settling..."
      refused="Settlement failed"
      done={(_, charges) => ['Settled', `Deposit settled. Refund: ${refundOf(charges)}`]}
    >
      {charges => (
        <Lines
          lines={[
            { label: 'Deposit held', value: money(deposit_amount) },
            {
              label: 'Total charges',
              value: `- ${money(outcomeOf(booking, charges).total)}`,
              tone: 'bad',
            },
            { label: 'Refund to customer', value: refundOf(charges), tone: 'good', strong: true },
          ]}
        />
      )}
    </EntryForm>
  );
}
