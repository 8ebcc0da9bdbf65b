/*
 * Charges damage, settles deposits and takes payments for bookings. The first two are lists whose
 * rows open a form. The payment screen is one form over all unpaid bookings: it proposes an amount
 * from the chosen booking and kind, previews what would be left, and records it. DEPOSIT comes
 * from the booking screen, so the share proposed here is the one asked for there. The closing
 * messages prefer the server's figures, while the previews are counted here.
 */
import { useState } from 'react';
import {
  Button,
  Choices,
  cents,
  EntryForm,
  Field,
  type FormProps,
  formatDay,
  isValid,
  join,
  Loaded,
  labelOf,
  money,
  Note,
  Page,
  RecordList,
  readAmount,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { bookingSearch, unitsApart } from '../looks';
import {
  type DamagedBooking,
  equipmentDamage,
  equipmentDamaged,
  equipmentDeposit,
  equipmentSettle,
  equipmentUnpaid,
  equipmentUnsettled,
  outcomeOf,
  type UnsettledBooking,
} from '../money/calls';
import { DEPOSIT } from './booking';

const METHODS = waysToPay('cash', 'mpesa', 'bank');

/**
 * With no shortfall this gives back the empty value itself and not a text, so a caller that needs
 * a string has to supply one, as the pill in the settlement list does.
 */
const shortOf = ({ shortfall_qty }: DamagedBooking) => shortfall_qty && `${shortfall_qty} short`;

/**
 * A charge of 0 or none starts as a blank field with 0 as its hint, and a field left blank counts
 * as 0. The const assertion keeps kind as a literal type.
 */
const charge = (label: string, start?: number) =>
  ({ label, kind: 'amount', start: start || '', ifEmpty: 0, hint: '0' }) as const;

/** What came back damaged or short, charged against its deposit. */
export function DamageScreen() {
  const damaged = useLoad(equipmentDamaged);
  return (
    <RecordList
      title="Damage"
      load={damaged}
      search={bookingSearch}
      empty={['No damage recorded', 'Returns with damage or shortfall appear here for charging.']}
      row={booking => ({
        key: booking.id,
        title: booking.customer_name,
        lines: [
          join(
            booking.item,
            shortOf(booking),
            booking.deposit_amount && `deposit ${money(booking.deposit_amount)}`,
          ),
          booking.damage_charge && `${money(booking.damage_charge)} charged`,
        ],
        under: booking.damage_notes,
        underTone: 'warn',
      })}
      openLabel="Charge"
      open={(booking, close) => <ChargeForm booking={booking} onClose={close} />}
    />
  );
}

/**
 * The charge is asked for in whole shillings. The closing message adds the remaining deposit only
 * when the server sends one; the test is against undefined, so a remainder of 0 is still told.
 */
const ChargeForm = ({ booking, ...form }: FormProps & { booking: DamagedBooking }) => (
  <EntryForm
    {...form}
    id={booking.id}
    fields={{
      damage_charge: {
        label: 'Charge amount (KES)',
        kind: 'whole',
        hint: '0',
        need: 'Enter the charge in whole shillings',
      },
      description: { label: 'Description', hint: 'Damage description' },
    }}
    call={equipmentDamage}
    entry={typed => ({ booking_id: booking.id, ...typed })}
    button="Apply charge"
    refused="Charge failed"
    done={({ deposit_remaining }, { damage_charge }) => [
      `${money(damage_charge)} charged${
        deposit_remaining === undefined ? '' : ` — ${money(deposit_remaining)} deposit remaining`
      }`,
    ]}
  />
);

/** Gives deposits back, less the charges. */
export function DepositSettlementScreen() {
  const unsettled = useLoad(equipmentUnsettled);
  return (
    <RecordList
      title="Deposit settlement"
      load={unsettled}
      search={bookingSearch}
      empty="No deposits to settle"
      row={booking => ({
        key: booking.id,
        title: booking.customer_name,
        lines: [
          join(
            booking.item,
            `deposit ${money(booking.deposit_amount)}`,
            `damage ${money(booking.damage_charge)}`,
          ),
        ],
        pill: booking.shortfall_qty ? { text: shortOf(booking) || '', ink: 'warn' } : undefined,
      })}
      openLabel="Settle"
      open={(booking, close) => <SettleForm booking={booking} onClose={close} />}
    />
  );
}

function SettleForm({ booking, ...form }: FormProps & { booking: UnsettledBooking }) {
  // The damage charge has no field here and is not sent. It is taken from the booking only to make
  // the preview complete.
  const { id, damage_charge, cleaning_charge, late_charge } = booking;
  return (
    <EntryForm
      {...form}
      id={id}
      fields={{
        cleaning_charge: charge('Cleaning charge', cleaning_charge),
        late_charge: charge('Late return charge', late_charge),
      }}
      call={equipmentSettle}
      entry={typed => ({ booking_id: id, ...typed })}
      button="Settle deposit"
      done={({ deposit_amount, total_deductions, refund_amount, customer_owes }) => [
        `Settled: ${money(deposit_amount)} deposit — ${money(total_deductions)} deductions${
          refund_amount > 0
            ? ` = ${money(refund_amount)} to refund`
            : `. Customer owes ${money(customer_owes)}`
        }`,
      ]}
    >
      {charges => {
        // Without the damage charge the preview would promise too much back, since the form holds
        // only cleaning and late charges.
        const { refund, uncovered } = outcomeOf(booking, { damage_charge, ...charges });
        // An uncovered amount means that the charges are more than the deposit, so what the
        // customer owes is shown in place of a refund.
        return uncovered ? (
          <Tip tone="warn" title={`Customer owes ${money(uncovered)}`} />
        ) : (
          <Tip title={`${money(refund)} to refund`} />
        );
      }}
    </EntryForm>
  );
}

/** Takes money against a booking: its deposit, or what is left to pay. */
export function TakePaymentScreen() {
  const bookings = useLoad(equipmentUnpaid, undefined, { refused: 'Could not load bookings' });
  return (
    <Page title="Take payment">
      <Loaded load={bookings}>
        {list =>
          list.length ? (
            <PaymentForm bookings={list} />
          ) : (
            <Note>No unpaid bookings. All bookings are paid up.</Note>
          )
        }
      </Loaded>
      <Tip
        title="A deposit is not a payment for the hire"
        body="It is money you are holding against kit coming back whole. The app keeps the two apart on purpose — the day's takings never count a deposit, because the day you spend one is the day you cannot refund it."
      />
    </Page>
  );
}

/**
 * Rendered only for a list that is not empty. The list may change after a payment while the form
 * stays in place, so nothing below may assume that the chosen booking is still in it.
 */
function PaymentForm({ bookings }: { bookings: Awaited<ReturnType<typeof equipmentUnpaid>> }) {
  // Once that one is paid up, nobody else stands in its place.
  const [first] = useState(bookings[0]?.id);
  /** The booking that has just paid: its next amount is typed, and never ready for a stray tap. */
  const [paid, setPaid] = useState<number>();
  const { entry, bind, edit, form } = useDraft(
    {
      booking: first,
      kind: 'Deposit',
      method: 'mpesa' as (typeof METHODS)[number]['value'],
      amount: '',
    },
    { about: 'booking', stays: ['booking', 'kind', 'method'] },
  );
  const { kind, method } = entry;
  // Undefined once the chosen booking has left the list. The totals then fall back to 0 and no
  // payment can be made until another booking is picked.
  const booking = bookings.find(({ id }) => id === entry.booking);
  const { total_amount = 0, deposit_amount = 0 } = booking ?? {};
  // What has been paid so far is read from deposit_amount, for each kind of payment.
  const owing = cents(total_amount - deposit_amount);
  // The proposed amount. On a total of 10,000 with 1,000 paid, a deposit proposes 3,000 - 1,000 =
  // 2,000, while the other two kinds propose the 9,000 still owing. With 4,000 paid the deposit is
  // already covered, and Math.max holds it at 0.
  const due =
    booking?.id === paid
      ? 0
      : kind === 'Deposit'
        ? Math.max(0, Math.round((total_amount * DEPOSIT) / 100 - deposit_amount))
        : owing;
  // A blank field stands for the proposed amount, which is also shown as its hint. For a booking
  // that has just paid the proposal is 0, so a blank field gives no payment.
  const amount = readAmount(entry.amount, due);
  const save = useSave(equipmentDeposit, {
    form,
    refused: 'Payment failed',
    done: (answer, sent) => {
      // The server's figure comes first, and ?? lets its 0 through as a real answer. Only when it
      // gives none is the rest counted from what was owing before this payment.
      const left = answer.owing ?? cents(owing - sent.amount);
      const rest = left > 0 ? `${money(left)} still owing.` : 'Settled in full.';
      said(
        `${join(money(sent.amount), kind.toLowerCase(), labelOf(METHODS, method)?.toLowerCase(), booking?.customer_name)}. ${rest}`,
      );
      // From here the proposal for this booking is 0, until another kind is picked. Choosing a
      // different booking brings a proposal too, since its id is not the one kept here.
      setPaid(sent.booking_id);
    },
  });
  // Holds the entry to send, or something falsy when there is no booking or the amount is
  // unreadable or not above 0. The preview, the button's label and the save all go by this one
  // value, so they cannot disagree.
  const payment = booking &&
    isValid(amount) &&
    amount > 0 && { booking_id: booking.id, amount, payment_method: method };

  return (
    <>
      <Choices
        label="Against which booking"
        options={bookings.map(one => ({
          value: one.id,
          label: join(one.customer_name, one.out_date && formatDay(one.out_date)),
          // A customer has one booking for each item, often all on one day.
          sub: join(
            unitsApart(one),
            one.deposit_amount
              ? `${money(cents(one.total_amount - one.deposit_amount))} owing of ${money(one.total_amount)}`
              : `${money(one.total_amount)} · nothing paid yet`,
          ),
        }))}
        {...bind('booking')}
      />
      <Choices
        label="What kind of payment"
        options={['Deposit', 'Balance', 'Full hire']}
        value={kind}
        onChange={next => {
          // An amount typed for one kind would be wrong for the next, so it is emptied and the new
          // proposal takes its place.
          edit({ kind: next, amount: '' });
          // Picking a kind is a deliberate step, so a booking that has just paid gets a proposed
          // amount again.
          setPaid(undefined);
        }}
      />
      <Field big label="How much" kind="amount" hint={String(due)} {...bind('amount')} />
      <Choices label="How it came in" options={METHODS} {...bind('method')} />
      {payment ? <Preview amount={payment.amount} owing={owing} /> : null}
      <Button
        label={payment ? 'Record the payment' : 'Enter an amount'}
        {...save.button(payment)}
      />
    </>
  );
}

/** What a payment leaves to pay. */
function Preview({ amount, owing }: { amount: number; owing: number }) {
  // With 3,000 owing, a payment of 3,500 leaves -500 and is shown as 500 too much, 2,000 leaves
  // 1,000 owing, and 3,000 leaves 0 and settles the booking.
  const left = cents(owing - amount);
  if (left < 0)
    return (
      <Tip
        tone="warn"
        title={money(amount)}
        body={`${money(-left)} more than is owed — record the difference as a credit, not as hire`}
      />
    );
  // Only 0 or more gets this far, so a falsy rest means exactly paid. That is why the subtraction
  // goes through cents: a stray fraction would read as money still owing.
  return (
    <Tip
      title={money(amount)}
      body={left ? `${money(left)} would still be owing` : 'Settles this booking in full'}
    />
  );
}
