import {
  choicesOf,
  EntryForm,
  Loaded,
  money,
  Note,
  Overpaid,
  Page,
  Picker,
  type ScreenProps,
  useChosen,
  useLoad,
} from '../../kit';
import { bdBooking, bdOutstanding, bdPayment, bdSettings, METHODS } from './calls';
import { nameOf } from './looks';

interface TakeMoneyProps extends ScreenProps {
  /** Opened from a booking, or else it asks for which one the money is. */
  bookingId?: number;
  title: string;
  ptype: 'deposit' | 'balance';
  done: string;
}

function TakeMoney({ bookingId, title, ptype, done, goInstead }: TakeMoneyProps) {
  const [id, choose] = useChosen(bookingId);
  const outstanding = useLoad(bdOutstanding);
  const booked = useLoad(bdBooking, ptype === 'deposit' && id ? { booking_id: id } : null);
  const { deposit_amount = 0, deposit_paid = 0 } = booked.data?.booking ?? {};
  const settings = useLoad(bdSettings);
  const enabled = METHODS.filter(({ value }) => settings.data?.[`${value}_enabled`] !== false);
  const methods = enabled.length ? enabled : METHODS;
  return (
    <Page title={title}>
      <Loaded load={outstanding}>
        {({ bookings = [] }) => {
          const booking = bookings.find(one => one.id === id);
          return (
            <>
              {id && !booking ? <Note>Nothing is left to pay on this booking.</Note> : null}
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
              {booking ? (
                <EntryForm
                  id={booking.id}
                  fields={{
                    amount: {
                      label: 'Amount (KSh) *',
                      kind: 'amount',
                      need: 'Amount must be greater than 0',
                      big: true,
                      note:
                        deposit_amount > deposit_paid
                          ? `Deposit expected: ${money(deposit_amount - deposit_paid)}`
                          : undefined,
                    },
                    method: {
                      label: 'Payment Method',
                      options: methods,
                      start: methods[0]?.value ?? 'cash',
                    },
                    mpesa_ref: {
                      label: 'M-Pesa ref (optional)',
                      kind: 'capitals',
                      when: { method: 'mpesa' },
                    },
                  }}
                  call={bdPayment}
                  entry={({ mpesa_ref, ...typed }) => ({
                    booking_id: booking.id,
                    ptype,
                    ...typed,
                    ...(mpesa_ref && { mpesa_ref }),
                  })}
                  lacks="Error"
                  button={title}
                  refused="Failed"
                  done={(_, { amount }) => {
                    goInstead('dashboard');
                    return [done, `${nameOf(booking)} · ${money(amount)}`];
                  }}
                >
                  {({ amount = 0 }) =>
                    amount > booking.balance_due ? (
                      <Overpaid amount={amount} owed={booking.balance_due} />
                    ) : (
                      <Note>{`${money(booking.balance_due - amount)} is left to pay after this`}</Note>
                    )
                  }
                </EntryForm>
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

export const RecordDeposit = (props: ScreenProps & { bookingId?: number }) => (
  <TakeMoney {...props} title="Record Deposit" ptype="deposit" done="Deposit recorded" />
);
export const RecordPayment = (props: ScreenProps & { bookingId?: number }) => (
  <TakeMoney {...props} title="Record Payment" ptype="balance" done="Payment recorded" />
);
