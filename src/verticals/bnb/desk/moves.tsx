import { StyleSheet, View } from 'react-native';
import type { Call } from '../../../api/call';
import {
  Button,
  Card,
  Field,
  isValid,
  join,
  type Load,
  Loaded,
  money,
  Note,
  notice,
  Overpaid,
  Page,
  type Question,
  Row,
  type RowItem,
  readAmount,
  said,
  toNumber,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { bnbArrivals, bnbCheckin, bnbCheckout, bnbDepartures } from './calls';

interface Guest {
  id: number;
  guest_name: string;
}

interface MoveProps<B extends Guest, P> {
  title: string;
  line: string;
  load: Load<B[]>;
  empty: string;
  row: (booking: B) => Omit<RowItem, 'title'>;
  /** What the guest has to pay now. */
  due: (booking: B) => number | undefined;
  /** The deposit that goes back to them. */
  held?: (booking: B) => number | undefined;
  /** Where it says more than the hint. */
  label?: string;
  hint: string;
  button: string;
  call: Call<P, object>;
  entry: (booking_id: number, amount: number) => P;
  refused: string;
  /** Asked before it ends for good. */
  question?: (booking: B) => Question;
  /** What is said when it is done. */
  done: string;
}

/** The guests who come or go today. */
const Moves = <B extends Guest, P>(props: MoveProps<B, P>) => (
  <Page title={props.title} line={props.line}>
    <Loaded load={props.load}>
      {list =>
        list.length ? (
          list.map(booking => <MoveCard key={booking.id} {...props} booking={booking} />)
        ) : (
          <Note>{props.empty}</Note>
        )
      }
    </Loaded>
  </Page>
);

/** One guest at the desk. The amount typed here is theirs alone. */
function MoveCard<B extends Guest, P>(props: MoveProps<B, P> & { booking: B }) {
  const { booking, row, hint, label = hint, button, call, entry, refused } = props;
  const { id, guest_name } = booking;
  const due = toNumber(props.due(booking));
  const held = toNumber(props.held?.(booking));
  // Left and offered again, an amount tells whose it is: by then the guest may have gone from the list.
  const { entry: typed, edit, form } = useDraft({ guest: '', amount: '' }, id);
  const amount = readAmount(typed.amount, 0);
  const paid = isValid(amount) ? amount : 0;
  const refund = held > 0 && `give back the deposit of ${money(held)}`;
  const words = [props.done, join(guest_name, `${money(paid)} taken`, refund)] as const;
  const save = useSave(call, {
    form,
    refused,
    done: () => said(...words),
    // The next press elsewhere would take away what nobody has read, and the guest waits for the money.
    missed: () => (refund ? notice : said)(...words),
  });
  return (
    <Card>
      <Row last item={{ title: guest_name, ...row(booking) }} />
      <View style={styles.form}>
        <Field
          label={label}
          whose={guest_name}
          kind="amount"
          hint={hint}
          value={typed.amount}
          onChange={amount => edit({ guest: amount && guest_name, amount })}
        />
        <Overpaid amount={paid} owed={due} />
        <Button
          label={button}
          whose={guest_name}
          {...save.button(isValid(amount) && entry(id, amount), id, props.question?.(booking))}
        />
      </View>
    </Card>
  );
}

/** Lets today's guests in and takes what they pay. */
export const CheckinScreen = () => (
  <Moves
    title="Check In"
    line="Today's arrivals"
    load={useLoad(bnbArrivals)}
    empty="No arrivals today"
    row={({ room, amount_due, status }) => ({
      lines: [`Room: ${room} · Due: ${money(amount_due)}`],
      pill: { text: status, ink: tw.indigo600 },
    })}
    due={({ amount_due }) => amount_due}
    label="Cash payment (KSh)"
    hint="Payment (KSh)"
    button="Check In"
    call={bnbCheckin}
    entry={(booking_id, payment_amount) => ({
      booking_id,
      payment_amount,
      payment_method: 'cash' as const,
    })}
    refused="Check-in failed"
    done="Guest checked in successfully"
  />
);

/** Takes the last payment and lets today's guests go, with their deposit. */
export const CheckoutScreen = () => (
  <Moves
    title="Check Out"
    line="Today's departures"
    load={useLoad(bnbDepartures)}
    empty="No departures today"
    row={({ room, balance_due, deposit_held = 0 }) => ({
      lines: [
        join(
          `Balance: ${money(balance_due)}`,
          deposit_held > 0 && `Deposit: ${money(deposit_held)}`,
        ),
      ],
      under: `Room: ${room}`,
    })}
    due={({ balance_due }) => balance_due}
    held={({ deposit_held }) => deposit_held}
    hint="Final payment (KSh)"
    button="Check Out"
    call={bnbCheckout}
    entry={(booking_id, final_payment) => ({
      booking_id,
      final_payment,
      deposit_action: 'refunded' as const,
    })}
    refused="Checkout failed"
    question={({ guest_name, room }) => ['Check Out', `${guest_name} leaves ${room}?`, 'Check Out']}
    done="Guest checked out"
  />
);

const styles = StyleSheet.create({
  form: { gap: 14, padding: 16, paddingTop: 0 },
});
