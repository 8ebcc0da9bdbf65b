/*
 * Takes money against a booking, either the deposit or what is still owed. The two screens differ
 * only in what they pass to TakeMoney: the list to load, the call to send, the amount to begin
 * with and the wording. TakeMoney shows the list and hands all of its props on to MoneyForm when a
 * row is opened. The form then sends the booking's id with the amount, the method and the
 * reference.
 */
import type { Call } from '../../../api/call';
import {
  EntryForm,
  type FormProps,
  join,
  type Load,
  money,
  Note,
  RecordList,
  type RowItem,
  useLoad,
  waysToPay,
} from '../../../kit';
import type { Booking } from '../hire/calls';
import { bookingRow, bookingSearch } from '../looks';
import {
  equipmentDeposit,
  equipmentOutstanding,
  equipmentPayment,
  equipmentUnpaid,
  type PaymentEntry,
} from './calls';

/** Takes the deposit on what is reserved, so that it may leave the yard. */
export const DepositScreen = () => (
  <TakeMoney
    title="Take Deposit"
    load={useLoad(equipmentUnpaid)}
    empty="No unpaid reservations"
    row={({ deposit_required }) => ({
      right: money(deposit_required),
      rightTone: 'bad',
      under: 'Deposit',
    })}
    due={booking => booking.deposit_required || ''}
    note={booking =>
      `Total: ${money(booking.total_amount)} | Deposit required: ${money(booking.deposit_required)}`
    }
    call={equipmentDeposit}
    amountLabel="Deposit Amount (KSh)"
    referenceLabel="M-Pesa Reference"
    button="Record Deposit"
    refused="Deposit failed"
    done={(amount, booking) => [
      'Deposit Recorded',
      `${amount} deposit taken for ${booking.customer_name}`,
    ]}
  />
);

/** Takes what is still owed for a hire. */
export const PaymentScreen = () => (
  <TakeMoney
    title="Outstanding Payments"
    load={useLoad(equipmentOutstanding)}
    empty="No outstanding payments"
    row={booking => ({
      lines: [
        booking.item,
        join(`Total ${money(booking.total_amount)}`, `Paid ${money(booking.total_paid)}`),
      ],
      right: money(booking.owing),
      rightTone: 'bad',
      under: 'Owing',
    })}
    due={booking => booking.owing}
    note={booking => `${booking.item} - Owing ${money(booking.owing)}`}
    call={equipmentPayment}
    amountLabel="Amount (KSh)"
    referenceLabel="M-Pesa Code"
    button="Record Payment"
    refused="Payment failed"
    done={amount => ['Recorded', `${amount} payment recorded`]}
  />
);

/**
 * B is fixed by the load, so row, due, note and done may read fields that only that list's
 * bookings have, such as owing or deposit_required.
 */
interface TakeMoneyProps<B extends Booking> {
  title: string;
  load: Load<B[]>;
  empty: string;
  /**
   * Only what differs from bookingRow has to be given; the rest of the row stays as it is.
   */
  row: (booking: B) => Partial<RowItem>;
  /** What the amount begins with. */
  due: (booking: B) => number | '';
  note: (booking: B) => string;
  /**
   * The answer is typed as a bare object because the form reads nothing from it. Both calls have
   * to accept the same PaymentEntry.
   */
  call: Call<PaymentEntry, object>;
  amountLabel: string;
  referenceLabel: string;
  button: string;
  refused: string;
  /**
   * The amount arrives already formatted by money, and is the amount that was sent, not the one
   * first proposed. The pair is the title and the text of the message.
   */
  done: (amount: string, booking: B) => [string, string];
}

/**
 * The caller's part is spread last so that it wins over bookingRow: PaymentScreen replaces the
 * lines this way, while DepositScreen leaves them alone.
 */
const TakeMoney = <B extends Booking>(props: TakeMoneyProps<B>) => (
  <RecordList
    title={props.title}
    load={props.load}
    search={bookingSearch}
    empty={props.empty}
    row={booking => ({ ...bookingRow(booking), ...props.row(booking) })}
    open={(booking, close) => <MoneyForm {...props} booking={booking} onClose={close} />}
  />
);

/**
 * The values are used by name in the form below: 'cash' is where the method starts, and 'mpesa' is
 * the one that the reference depends on. Renaming one here means changing it there.
 */
const METHODS = waysToPay('cash', 'mpesa', 'bank');

function MoneyForm<B extends Booking>({
  booking,
  ...props
}: TakeMoneyProps<B> & FormProps & { booking: B }) {
  // The reference hangs on the method being 'mpesa'. Where the form gives none, entry puts in an
  // empty string, so the key is sent whichever method is chosen. The start amount comes from due:
  // a deposit_required of 0 becomes a blank field, while owing is passed on as it stands.
  const { id } = booking;
  return (
    <>
      <Note>{props.note(booking)}</Note>
      <EntryForm
        onClose={props.onClose}
        id={id}
        fields={{
          amount: {
            label: props.amountLabel,
            kind: 'amount',
            start: props.due(booking),
            need: 'Amount must be greater than 0',
            big: true,
            hint: 'Enter amount',
          },
          method: { label: 'Payment Method', options: METHODS, start: 'cash' },
          reference: {
            label: props.referenceLabel,
            kind: 'reference',
            when: { method: 'mpesa' },
            hint: 'e.g. SJ12ABC456',
          },
        }}
        call={props.call}
        entry={({ reference = '', ...typed }) => ({ booking_id: id, ...typed, reference })}
        button={props.button}
        busyLabel="Recording..."
        refused={props.refused}
        done={(_, { amount }) => props.done(money(amount), booking)}
      />
    </>
  );
}
