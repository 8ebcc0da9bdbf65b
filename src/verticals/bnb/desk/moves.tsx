import type { ReactNode } from 'react';
import type { Call } from '../../../api/call';
import {
  Button,
  Choices,
  Field,
  FormCard,
  isValid,
  join,
  type Load,
  Loaded,
  money,
  Note,
  Overpaid,
  Page,
  Row,
  type RowItem,
  readAmount,
  type ScreenProps,
  said,
  toNumber,
  tw,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import {
  type Arrival,
  bnbArrivals,
  bnbCheckin,
  bnbCheckout,
  bnbDepartures,
  type Departure,
} from './calls';

const METHODS = waysToPay('cash', 'mpesa');
type Method = (typeof METHODS)[number]['value'];

interface MoveProps<P> {
  booking: { id: number; guest_name: string };
  row: RowItem;
  /** What the guest has to pay now. */
  due: number;
  /** The deposit that goes back to them. */
  held?: number;
  hint: string;
  button: string;
  call: Call<P, object>;
  entry: (amount: number, method: Method, refund: Method) => P;
  refused: string;
  /** What is said when it is done. */
  done: string;
}

/** One guest at the desk. The amount typed here is theirs alone. */
function MoveCard<P>(props: MoveProps<P>) {
  const { booking, row, due, held = 0, hint, button, call, entry, refused, done } = props;
  const {
    entry: typed,
    bind,
    clear,
  } = useDraft({ amount: '', method: 'cash' as Method, refund: 'cash' as Method }, booking.id);
  const amount = readAmount(typed.amount, 0);
  const paid = isValid(amount) ? amount : 0;
  const open = due > paid && `${money(due - paid)} stays open`;
  const save = useSave(call, {
    refused,
    done: () => {
      clear();
      const refund =
        held > 0 &&
        `give back the deposit of ${money(held)} ${typed.refund === 'cash' ? 'in cash' : 'by M-Pesa'}`;
      said(done, join(booking.guest_name, `${money(paid)} taken`, open, refund));
    },
  });
  return (
    <FormCard>
      <Row last item={row} />
      <Field
        label={`${hint}, ${booking.guest_name}`}
        kind="amount"
        hint={hint}
        note={open || (paid && paid === due ? 'Pays all that is due' : undefined)}
        {...bind('amount')}
      />
      <Overpaid amount={paid} owed={due} />
      {paid ? <Choices quiet label="Paid by" options={METHODS} {...bind('method')} /> : null}
      {held > 0 ? (
        <Choices label="Deposit given back by" options={METHODS} {...bind('refund')} />
      ) : null}
      <Button
        label={button}
        {...save.button(isValid(amount) && entry(amount, typed.method, typed.refund), booking.id)}
      />
    </FormCard>
  );
}

interface ListProps<B> {
  title: string;
  line: string;
  action?: ReactNode;
  load: Load<B[]>;
  empty: string;
  card: (booking: B) => ReactNode;
}

const MovePage = <B,>({ load, empty, card, ...head }: ListProps<B>) => (
  <Page {...head}>
    <Loaded load={load}>{list => (list.length ? list.map(card) : <Note>{empty}</Note>)}</Loaded>
  </Page>
);

/** Lets today's guests in and takes what they pay. */
export function BnbCheckinScreen({ go }: ScreenProps) {
  const arrivals = useLoad(bnbArrivals);
  return (
    <MovePage
      title="Check In"
      line="Today's arrivals"
      // Who stands at the desk without a booking gets one first.
      action={<Button small label="+ New booking" onPress={() => go('bnb-book')} />}
      load={arrivals}
      empty="No arrivals today"
      card={(booking: Arrival) => (
        <MoveCard
          key={booking.id}
          booking={booking}
          row={{
            title: booking.guest_name,
            lines: [`Room: ${booking.room} · Due: ${money(booking.amount_due)}`],
            pill: { text: booking.status ?? '', ink: tw.indigo600 },
          }}
          due={toNumber(booking.amount_due)}
          hint="Payment (KSh)"
          button="Check In"
          call={bnbCheckin}
          entry={(payment_amount, payment_method) => ({
            booking_id: booking.id,
            payment_amount,
            payment_method,
          })}
          refused="Check-in failed"
          done="Guest checked in successfully"
        />
      )}
    />
  );
}

/** Takes the last payment and lets today's guests go, with their deposit. */
export function BnbCheckoutScreen() {
  const departures = useLoad(bnbDepartures);
  return (
    <MovePage
      title="Check Out"
      line="Today's departures"
      load={departures}
      empty="No departures today"
      card={(booking: Departure) => {
        const held = toNumber(booking.deposit_held);
        return (
          <MoveCard
            key={booking.id}
            booking={booking}
            row={{
              title: booking.guest_name,
              lines: [
                join(
                  `Balance: ${money(booking.balance_due)}`,
                  held > 0 && `Deposit: ${money(held)}`,
                ),
              ],
              under: `Room: ${booking.room}`,
            }}
            due={toNumber(booking.balance_due)}
            held={held}
            hint="Final payment (KSh)"
            button="Check Out"
            call={bnbCheckout}
            entry={(final_payment, payment_method, refund) => ({
              booking_id: booking.id,
              final_payment,
              payment_method,
              deposit_action: 'refunded' as const,
              refund_method: held > 0 ? refund : undefined,
            })}
            refused="Checkout failed"
            done="Guest checked out"
          />
        );
      }}
    />
  );
}
