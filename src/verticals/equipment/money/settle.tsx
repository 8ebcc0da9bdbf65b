import {
  EntryForm,
  type FormProps,
  join,
  Lines,
  money,
  Note,
  RecordList,
  Tip,
  useLoad,
} from '../../../kit';
import { bookingRow, bookingSearch, unitsOf } from '../looks';
import {
  type DamagedBooking,
  equipmentDamage,
  equipmentDamaged,
  equipmentSettle,
  equipmentUnsettled,
  outcomeOf,
  type UnsettledBooking,
} from './calls';

const missing = ({ shortfall_qty }: DamagedBooking) =>
  shortfall_qty ? `${shortfall_qty} not returned` : undefined;

/** What came back damaged or short, and what the customer is charged for it. */
export function DamageScreen() {
  const damaged = useLoad(equipmentDamaged);
  return (
    <RecordList
      title="Damage Charges"
      load={damaged}
      search={bookingSearch}
      empty="No items with damage"
      row={booking => ({
        ...bookingRow(booking),
        lines: [
          ...(bookingRow(booking).lines ?? []),
          join(missing(booking), booking.damage_notes || 'No notes'),
        ],
        under: booking.damage_charge
          ? `Current charge: ${money(booking.damage_charge)}`
          : undefined,
      })}
      open={(booking, close) => <DamageForm booking={booking} onClose={close} />}
    />
  );
}

function DamageForm({ booking, ...form }: FormProps & { booking: DamagedBooking }) {
  const { id, damage_charge, damage_notes, replacement_value } = booking;
  return (
    <>
      <Note>{join(missing(booking), damage_notes || 'No notes recorded')}</Note>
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
      row={booking => ({
        ...bookingRow(booking),
        lines: [
          unitsOf(booking),
          join(
            `Deposit ${money(booking.deposit_amount)}`,
            `Charges ${money(outcomeOf(booking, booking).total)}`,
            missing(booking),
          ),
        ],
        right: money(outcomeOf(booking, booking).refund),
        rightTone: 'good',
        under: 'Refund',
      })}
      open={(booking, close) => <SettleForm booking={booking} onClose={close} />}
    />
  );
}

const charge = (label: string, start = 0) =>
  ({ label: `${label} Charge (KSh)`, kind: 'amount', start, ifEmpty: 0, hint: '0' }) as const;

function SettleForm({ booking, ...form }: FormProps & { booking: UnsettledBooking }) {
  const { id, customer_name, deposit_amount } = booking;
  return (
    <>
      <Tip tone="warn" title={join(missing(booking), booking.damage_notes)} />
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
        question={charges => {
          const { refund, uncovered } = outcomeOf(booking, charges);
          const text = [
            `Refund ${money(refund)} to ${customer_name}?`,
            uncovered && `${customer_name} owes ${money(uncovered)} more.`,
            !charges.damage_charge &&
              missing(booking) &&
              `${missing(booking)}, and not charged for.`,
          ];
          return ['Confirm Settlement', text.filter(Boolean).join(' '), 'Settle'];
        }}
        button="Settle Deposit"
        busyLabel="Settling..."
        refused="Settlement failed"
        done={(_, charges) => {
          const { refund, uncovered } = outcomeOf(booking, charges);
          const rest = uncovered ? `. ${customer_name} still owes ${money(uncovered)}` : '';
          return ['Settled', `Deposit settled. Refund: ${money(refund)}${rest}`];
        }}
      >
        {charges => {
          const { total, refund, uncovered } = outcomeOf(booking, charges);
          return (
            <Lines
              lines={[
                { label: 'Deposit held', value: money(deposit_amount) },
                { label: 'Total charges', value: `- ${money(total)}`, tone: 'bad' },
                { label: 'Refund to customer', value: money(refund), tone: 'good', strong: true },
                uncovered > 0 && {
                  label: 'Not covered by the deposit',
                  value: money(uncovered),
                  tone: 'bad',
                },
              ]}
            />
          );
        }}
      </EntryForm>
    </>
  );
}
