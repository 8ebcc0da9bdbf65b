/*
 * Holds the two forms that book money on a trip: a payment and an expense. Both rely on useTrips,
 * which loads the trips and gives back a head that names the trip, a field that asks for it and a
 * lookup by id. Opened with a tripId, a form hides the field and fills the id in when it builds
 * its entry; opened without, the field supplies it. The payment form also compares the amount with
 * what the trip owes and moves on to the trip afterwards.
 */
import {
  choicesOf,
  EntryForm,
  formatAmount,
  Loaded,
  money,
  Overpaid,
  Page,
  Rows,
  type ScreenProps,
  titled,
  useLoad,
} from '../../kit';
import { METHODS, type Trip, toursExpense, toursPayment, toursTrips } from './calls';
import { bar } from './looks';

/**
 * tripId is optional because both screens can be opened from the menu as well as from a trip.
 */
type ForOneTrip = ScreenProps & { tripId?: number };

/** Asks for the trip, unless the screen was opened for one: then it says which one that is. */
function useTrips(tripId?: number) {
  // The list is loaded even when the trip is known, since its name, its balance and the
  // overpayment check are all looked up in it.
  const load = useLoad(toursTrips, {});
  const trips = load.data?.trips ?? [];
  // Called without an id, or with undefined, it looks for the trip the screen was opened for. The
  // payment form counts on this: its trip field is hidden then and may hold no value.
  const tripOf = (id = tripId) => trips.find(one => one.id === id);
  const line = (one: Trip) => {
    const { client, name, departure, balance } = one;
    // The same client goes on the same trip again: only the day tells which one is paid.
    const isAgain = trips.some(
      other => other !== one && other.name === name && other.client === client,
    );
    // bar drops false, so the departure shows up just for trips that share name and client with
    // another one; for the rest the line is client and balance.
    return bar(client, isAgain && departure, `Balance: ${formatAmount(balance)}`);
  };
  // Undefined while the list is loading, when no tripId was given, or when the list does not hold
  // it; the head then shows no trip row.
  const known = tripOf();
  return {
    tripOf,
    head: (
      <>
        <Loaded load={load} />
        {known ? <Rows rows={[{ title: known.name, lines: [line(known)] }]} /> : null}
      </>
    ),
    field: {
      label: 'Trip',
      hint: 'Select a trip',
      options: choicesOf(trips, line),
      need: 'Select a trip',
      stays: true,
      when: !tripId,
    },
  } as const;
}

/** An inquiry owes nothing yet: its quote is the measure, where it is in shillings. */
const mostOf = ({ status, currency, quoted, balance = 0 }: Trip) =>
  status !== 'inquiry' ? balance : (currency === 'KSh' && quoted) || Number.POSITIVE_INFINITY;

/**
 * as const keeps the values as literal types, so the comparison with 'refund' further down is
 * checked against this list.
 */
const TYPES = (['deposit', 'balance', 'refund'] as const).map(value => ({
  value,
  label: titled(value),
}));

/** A deposit, a payment towards the balance, or money that goes back. */
export function RecordPaymentScreen({ tripId, goInstead }: ForOneTrip) {
  const { head, field, tripOf } = useTrips(tripId);
  return (
    <Page title="Record a Payment">
      {head}
      <EntryForm
        fields={{
          trip_id: field,
          amount: {
            label: 'Amount *',
            kind: 'amount',
            hint: '0',
            need: 'Amount required',
            after: 'KSh',
            big: true,
            autoFocus: Boolean(tripId),
          },
          method: { label: 'Payment Method', options: METHODS, start: 'mpesa' },
          payment_type: { label: 'Payment Type', options: TYPES, start: 'deposit' },
          mpesa_code: {
            label: 'M-Pesa Code',
            kind: 'capitals',
            hint: 'e.g. SJK234ABCD',
            when: { method: 'mpesa' },
          },
          reference: { label: 'Reference', hint: 'Optional reference' },
        }}
        call={toursPayment}
        entry={({ trip_id = tripId ?? 0, mpesa_code = '', ...typed }) => ({
          ...typed,
          trip_id,
          mpesa_code,
        })}
        button="Record Payment"
        busyLabel="Recording..."
        done={({ trip_balance }, { trip_id }) => {
          // Uses goInstead rather than go, with the trip_id handed to done, so it works for a
          // chosen trip as well as for the one the screen was opened for.
          goInstead('TripDetail', { tripId: trip_id });
          return [
            'Payment Recorded',
            trip_balance === undefined ? undefined : `Balance: ${money(trip_balance)}`,
          ];
        }}
      >
        {({ trip_id, amount, payment_type }) => {
          // Looked up from the current choice, so the measure follows when another trip is picked.
          const trip = tripOf(trip_id);
          // A refund goes the other way, so there is nothing to overpay. Otherwise mostOf sets the
          // limit: a confirmed trip with a balance of 12000 gives 12000, an inquiry quoted at
          // 40000 in KSh gives 40000, and an inquiry in another currency gives infinity, which no
          // amount exceeds.
          return trip && payment_type !== 'refund' ? (
            <Overpaid amount={amount} owed={mostOf(trip)} />
          ) : null;
        }}
      </EntryForm>
    </Page>
  );
}

/**
 * The raw word is the value sent and titled makes the label. The form starts on 'fuel', so that
 * word has to stay in the list.
 */
const COSTS = ['park_fee', 'lodge', 'fuel', 'meals', 'transfer', 'guide_fee', 'other'].map(
  value => ({ value, label: titled(value) }),
);

/** What a trip cost, one receipt after the other. */
export function TripExpensesScreen({ tripId }: ForOneTrip) {
  // tripOf is not needed here, as an expense is not measured against a balance. After saving there
  // is no move to another screen, and the type keeps its choice for the next receipt. If
  // trip_margin is undefined, the message leaves out the costs along with the margin.
  const { head, field } = useTrips(tripId);
  return (
    <Page title="Submit Trip Expense">
      {head}
      <EntryForm
        fields={{
          trip_id: field,
          cost_type: { label: 'Expense Type', options: COSTS, start: 'fuel', stays: true },
          description: { label: 'Description', hint: 'e.g. Diesel in Narok' },
          amount: {
            label: 'Amount (KSh) *',
            kind: 'amount',
            hint: '0',
            need: 'Amount required',
          },
        }}
        call={toursExpense}
        entry={({ trip_id = tripId ?? 0, ...typed }) => ({ ...typed, trip_id })}
        button="Submit Expense"
        busyLabel="Submitting..."
        done={({ trip_total_costs, trip_margin }) => [
          'Expense Recorded',
          trip_margin === undefined
            ? undefined
            : bar(`Trip costs: ${money(trip_total_costs)}`, `Margin: ${trip_margin}%`),
        ]}
      />
    </Page>
  );
}
