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
  money,
  Note,
  Page,
  Picker,
  RecordList,
  readAmount,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import type { Booking } from '../hire/calls';
import { bookingSearch, unitsApart } from '../looks';
import {
  equipmentDamage,
  equipmentDamaged,
  equipmentDeposit,
  equipmentPayment,
  equipmentUnsettled,
  outcomeOf,
  settleAsSeen,
} from '../money/calls';
import { listToPay } from './calls';

const METHODS = waysToPay('cash', 'mpesa', 'bank');

interface BookingFormProps extends FormProps {
  booking: Booking;
}

const shortOf = ({ shortfall_qty }: Booking) => shortfall_qty && `${shortfall_qty} short`;

const charge = (label: string, start?: number) =>
  ({ label, kind: 'amount', start: start || '', ifEmpty: 0, hint: '0' }) as const;

/** What came back damaged or short, charged against its deposit. */
export function Damage() {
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
          booking.damage_notes,
        ],
        right: booking.damage_charge ? money(booking.damage_charge) : undefined,
        under: booking.damage_charge ? 'charged' : undefined,
      })}
      openLabel="Charge"
      open={(booking, close) => <ChargeForm booking={booking} onClose={close} />}
    />
  );
}

const ChargeForm = ({ booking, ...form }: BookingFormProps) => (
  <EntryForm
    {...form}
    id={booking.id}
    fields={{
      damage_charge: {
        label: 'Charge amount (KES)',
        kind: 'amount',
        start: booking.damage_charge || '',
        need: 'Charge must be greater than 0',
      },
      description: { label: 'Description', hint: 'Damage description' },
    }}
    call={equipmentDamage}
    entry={typed => ({ booking_id: booking.id, ...typed })}
    button="Apply charge"
    refused="Charge failed"
    done={({ deposit_remaining }, { damage_charge }) => [
      `${money(damage_charge)} charged — ${money(deposit_remaining)} deposit remaining`,
    ]}
  />
);

/** Gives deposits back, less the charges. */
export function DepositSettlement() {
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

function SettleForm({ booking, ...form }: BookingFormProps) {
  const { id, damage_charge, owing = 0 } = booking;
  return (
    <EntryForm
      {...form}
      id={id}
      fields={{
        cleaning_charge: charge('Cleaning charge', booking.cleaning_charge),
        late_charge: charge('Late return charge', booking.late_charge),
        refund_method: { label: 'Refund paid by', options: METHODS, start: 'cash' },
      }}
      call={settleAsSeen}
      entry={typed => ({ booking_id: id, ...typed, seen: booking })}
      button="Settle deposit"
      done={({ deposit_amount, total_deductions, refund_amount, customer_owes }) => {
        const sums = `Settled: ${money(deposit_amount)} deposit — ${money(total_deductions)} deductions`;
        const refund =
          refund_amount || !customer_owes ? ` = ${money(refund_amount)} to refund` : '';
        return [sums + refund + (customer_owes ? `. Customer owes ${money(customer_owes)}` : '')];
      }}
    >
      {charges => {
        const { refund, uncovered } = outcomeOf(booking, { damage_charge, ...charges });
        return (
          <>
            {booking.shortfall_qty && !damage_charge ? (
              <Tip tone="warn" title={`${shortOf(booking)}, and not charged for`} />
            ) : null}
            <Outcome refund={refund} owed={cents(owing + uncovered)} />
          </>
        );
      }}
    </EntryForm>
  );
}

/** What goes back to the customer, and what is still owed for the hire and the charges. */
const Outcome = ({ refund, owed }: { refund: number; owed: number }) => (
  <>
    {refund || !owed ? <Tip title={`${money(refund)} to refund`} /> : null}
    {owed ? <Tip tone="warn" title={`Customer owes ${money(owed)}`} /> : null}
  </>
);

/** Takes money against a booking. A deposit is held apart; everything else pays for the hire. */
export function TakePayment() {
  const bookings = useLoad(listToPay, undefined, { refused: 'Could not load bookings' });
  const { entry, bind, clear } = useDraft(
    {
      booking: undefined as number | undefined,
      kind: 'Deposit',
      method: 'mpesa' as (typeof METHODS)[number]['value'],
      amount: '',
    },
    { about: 'booking' },
  );
  const { kind, method } = entry;
  const isDeposit = kind === 'Deposit';
  const booking = bookings.data?.find(({ id }) => id === entry.booking);
  const owing = booking?.owing ?? 0;
  const due = (isDeposit ? booking?.deposit_required : owing) ?? 0;
  const amount = readAmount(entry.amount, due);
  const options = {
    refused: 'Payment failed',
    done: (answer: { owing: number }, sent: { amount: number }) => {
      const label = METHODS.find(({ value }) => value === method)?.label ?? method;
      const left = answer.owing > 0 ? `${money(answer.owing)} still owing.` : 'Settled in full.';
      said(
        `${join(money(sent.amount), kind.toLowerCase(), label.toLowerCase(), booking?.customer_name)}. ${left}`,
      );
      // Nobody's next payment is ready to be recorded by a stray tap.
      clear();
    },
  };
  const [deposit, hire] = [useSave(equipmentDeposit, options), useSave(equipmentPayment, options)];
  const payment = booking &&
    isValid(amount) &&
    amount > 0 && { booking_id: booking.id, amount, payment_method: method };

  return (
    <Page title="Take payment">
      <Loaded load={bookings}>
        {list =>
          list.length ? (
            <Picker
              label="Against which booking"
              hint="Search a customer"
              options={list.map(one => ({
                value: one.id,
                label: join(one.customer_name, formatDay(one.out_date)),
                // A customer has one booking for each item, often all on one day.
                sub: join(
                  unitsApart(one),
                  one.total_paid || one.deposit_amount
                    ? `${money(one.owing)} owing of ${money(one.total_amount)}`
                    : `${money(one.total_amount)} · nothing paid yet`,
                ),
              }))}
              {...bind('booking')}
            />
          ) : (
            <Note>No unpaid bookings. All bookings are paid up.</Note>
          )
        }
      </Loaded>
      <Choices
        label="What kind of payment"
        options={['Deposit', 'Balance', 'Full hire']}
        {...bind('kind')}
      />
      <Field big label="How much" kind="amount" hint={String(due)} {...bind('amount')} />
      <Choices label="How it came in" options={METHODS} {...bind('method')} />
      {payment ? <Preview amount={payment.amount} due={due} rest={isDeposit ? owing : 0} /> : null}
      <Button
        label={payment ? 'Record the payment' : 'Enter an amount'}
        {...(isDeposit ? deposit : hire).button(payment)}
      />
      <Tip
        title="A deposit is not a payment for the hire"
        body="It is money you are holding against kit coming back whole. The app keeps the two apart on purpose — the day's takings never count a deposit, because the day you spend one is the day you cannot refund it."
      />
    </Page>
  );
}

/** What a payment leaves: `rest` is owed in any case. */
function Preview({ amount, due, rest }: { amount: number; due: number; rest: number }) {
  const left = cents(due - amount);
  if (left < 0)
    return (
      <Tip
        tone="warn"
        title={money(amount)}
        body={`${money(-left)} more than is owed — record the difference as a credit, not as hire`}
      />
    );
  const owing = left + rest;
  return (
    <Tip
      title={money(amount)}
      body={owing ? `${money(owing)} would still be owing` : 'Settles this booking in full'}
    />
  );
}
