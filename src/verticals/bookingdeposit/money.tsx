import {
  choicesOf,
  EntryForm,
  join,
  Loaded,
  money,
  Note,
  Overpaid,
  Page,
  Picker,
  Rows,
  type ScreenProps,
  useChosen,
  useLoad,
} from '../../kit';
import { bdBooking, bdOutstanding, bdPayment, METHODS } from './calls';
import { nameOf } from './looks';

interface TakeMoneyProps extends ScreenProps {
  /** The booking that it was opened from; else it asks for which one the money is. */
  bookingId?: number;
  title: string;
  ptype: 'deposit' | 'balance';
  done: string;
}

function TakeMoney({ bookingId, title, ptype, done, goInstead }: TakeMoneyProps) {
  const [id, choose] = useChosen(bookingId);
  const outstanding = useLoad(bdOutstanding, bookingId ? null : undefined);
  const load = useLoad(bdBooking, id ? { booking_id: id } : null);
  const { booking } = load.data ?? {};
  const { balance_due = 0, deposit_amount = 0, deposit_paid = 0 } = booking ?? {};
  return (
    <Page title={title}>
      {bookingId ? (
        <Loaded load={load}>
          {() => (booking ? <Rows rows={[{ title: nameOf(booking) }]} /> : null)}
        </Loaded>
      ) : (
        <Loaded load={outstanding}>
          {({ bookings = [] }) => (
            <Picker
              label="Booking"
              hint="Search a booking or customer"
              empty="All paid up"
              options={choicesOf(
                bookings.map(one => ({ ...one, name: nameOf(one) })),
                one => `Due: ${money(one.balance_due)}`,
              )}
              value={id}
              onChange={choose}
            />
          )}
        </Loaded>
      )}
      {id ? (
        <EntryForm
          id={id}
          title={ptype === 'deposit' ? 'Payment Details' : undefined}
          fields={{
            amount: {
              label: 'Amount (KSh) *',
              kind: 'amount',
              need: 'Amount must be greater than 0',
              big: true,
              note:
                ptype === 'deposit' && deposit_amount > deposit_paid
                  ? `Deposit expected: ${money(deposit_amount - deposit_paid)}`
                  : undefined,
            },
            method: { label: 'Payment Method', options: METHODS, start: 'mpesa' },
            mpesa_ref: {
              label: 'M-Pesa ref (optional)',
              kind: 'capitals',
              when: { method: 'mpesa' },
            },
          }}
          call={bdPayment}
          entry={({ mpesa_ref, ...typed }) => ({
            booking_id: id,
            ptype,
            ...typed,
            ...(mpesa_ref && { mpesa_ref }),
          })}
          lacks="Error"
          button={title}
          refused="Failed"
          done={(_, { amount }) => {
            goInstead('dashboard');
            return [done, join(booking && nameOf(booking), money(amount))];
          }}
        >
          {({ amount = 0 }) =>
            booking &&
            (amount > balance_due ? (
              <Overpaid amount={amount} owed={balance_due} />
            ) : (
              <Note>{`${money(balance_due - amount)} is left to pay after this`}</Note>
            ))
          }
        </EntryForm>
      ) : null}
    </Page>
  );
}

export const RecordDepositScreen = (props: ScreenProps & { bookingId?: number }) => (
  <TakeMoney {...props} title="Record Deposit" ptype="deposit" done="Deposit recorded" />
);
export const RecordPaymentScreen = (props: ScreenProps & { bookingId?: number }) => (
  <TakeMoney {...props} title="Record Payment" ptype="balance" done="Payment recorded" />
);
