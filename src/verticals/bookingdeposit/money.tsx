/*
 * Records money against a booking, as a deposit or as a balance. Opened from a booking, the form
 * loads that one and shows what is due; opened without one, it loads the bookings that still owe
 * and lets one be chosen. The entry takes its booking_id from the choice or else from the opener,
 * gets the ptype of its screen and goes out through bdPayment. Success leads to the dashboard.
 */
import {
  choicesOf,
  EntryForm,
  Loaded,
  money,
  Page,
  Rows,
  type ScreenProps,
  useLoad,
} from '../../kit';
import { bdBooking, bdOutstanding, bdPayment, METHODS } from './calls';
import { nameOf } from './looks';

interface TakeMoneyProps extends ScreenProps {
  /** The booking that it was opened from; else one may be chosen. */
  bookingId?: number;
  title: string;
  /**
   * Goes out with the entry and also decides the wording: only 'deposit' shows the expected and
   * the paid deposit.
   */
  ptype: 'deposit' | 'balance';
  done: string;
}

/**
 * The entry callback gives either the object to send or a string that tells why it cannot be sent.
 * An empty mpesa_ref becomes undefined.
 */
function TakeMoney({ bookingId, title, ptype, done, goInstead }: TakeMoneyProps) {
  const isDeposit = ptype === 'deposit';
  // The two loads take turns. With bookingId 7 this one asks for booking 7 and the next gets null;
  // without it this one gets null and the next gets undefined, the same as a call with no
  // argument.
  const load = useLoad(bdBooking, bookingId ? { booking_id: bookingId } : null);
  const outstanding = useLoad(bdOutstanding, bookingId ? null : undefined);
  const { booking } = load.data ?? {};
  // While there is no answer this is an empty list, and the field for choosing a booking stays
  // hidden.
  const owing = (outstanding.data?.bookings ?? []).map(one => ({ ...one, name: nameOf(one) }));
  return (
    <Page title={title}>
      <Loaded load={load} />
      <Loaded load={outstanding} />
      {booking ? (
        <Rows
          rows={[
            {
              title: nameOf(booking),
              lines: [
                isDeposit && `Deposit Expected: ${money(booking.deposit_amount)}`,
                isDeposit && `Deposit Paid: ${money(booking.deposit_paid)}`,
              ],
              right: `Due: ${money(booking.balance_due)}`,
            },
          ]}
        />
      ) : null}
      <EntryForm
        title={isDeposit ? 'Payment Details' : undefined}
        fields={{
          booking_id: {
            label: 'Booking',
            hint: 'Search a booking or customer',
            options: choicesOf(owing, one => `Due: ${money(one.balance_due)}`),
            // Without one the money would count for nobody.
            need: 'Choose the booking that it is for',
            when: owing.length > 0,
          },
          amount: {
            label: 'Amount (KSh) *',
            kind: 'amount',
            need: 'Amount must be greater than 0',
            big: true,
          },
          method: { label: 'Payment Method', options: METHODS, start: 'mpesa' },
          mpesa_ref: {
            label: isDeposit ? 'M-Pesa ref (optional)' : 'M-Pesa ref',
            kind: 'reference',
            when: { method: 'mpesa' },
          },
        }}
        call={bdPayment}
        // Money for a booking that could not be chosen yet would count for none.
        entry={({ booking_id = bookingId, mpesa_ref, ...typed }) =>
          bookingId || outstanding.data
            ? { ...typed, booking_id, ptype, mpesa_ref: mpesa_ref || undefined }
            : 'The bookings have not loaded yet'
        }
        lacks="Error"
        button={title}
        refused="Failed"
        done={() => {
          goInstead('dashboard');
          return ['Success', done];
        }}
      />
    </Page>
  );
}

export const RecordDepositScreen = (props: ScreenProps & { bookingId?: number }) => (
  <TakeMoney {...props} title="Record Deposit" ptype="deposit" done="Deposit recorded" />
);
export const RecordPaymentScreen = (props: ScreenProps & { bookingId?: number }) => (
  <TakeMoney {...props} title="Record Payment" ptype="balance" done="Payment recorded" />
);
