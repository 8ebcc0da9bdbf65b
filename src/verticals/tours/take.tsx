import type { ReactNode } from 'react';
import type { Me } from '../../api/signInCalls';
import {
  choicesOf,
  EntryForm,
  formatAmount,
  Loaded,
  may,
  money,
  Overpaid,
  Page,
  Picker,
  Rows,
  type ScreenProps,
  Tip,
  titled,
  useChosen,
  useLoad,
} from '../../kit';
import { METHODS, type Trip, toursExpense, toursPayment, toursTrips } from './calls';
import { bar } from './looks';

type ForOneTrip = ScreenProps & { tripId?: number };

/** What is asked about a trip: the one that the screen was opened for, or one that is chosen here. */
function OfTrip({
  tripId,
  children,
}: {
  tripId?: number;
  children: (id: number, trip?: Trip) => ReactNode;
}) {
  const trips = useLoad(toursTrips, {});
  const [chosen, choose] = useChosen<number>();
  const id = tripId || chosen;
  const all = trips.data?.trips ?? [];
  const trip = all.find(one => one.id === id);
  const line = (one: Trip) => {
    const { client, name, departure, balance } = one;
    // The same client goes on the same trip again: only the day tells which one is paid.
    const isAgain = all.some(
      other => other !== one && other.name === name && other.client === client,
    );
    return bar(client, isAgain && departure, `Balance: ${formatAmount(balance)}`);
  };
  return (
    <>
      <Loaded load={trips}>
        {({ trips = [] }) =>
          tripId ? (
            <Rows rows={trip ? [{ title: trip.name, lines: [line(trip)] }] : []} />
          ) : (
            <Picker
              label="Trip"
              hint="Select a trip"
              most={10}
              options={choicesOf(trips, one => line(one))}
              value={chosen}
              onChange={choose}
            />
          )
        }
      </Loaded>
      {id ? children(id, trip) : null}
    </>
  );
}

/** An inquiry owes nothing yet: its quote is the measure, where it is in shillings. */
const mostOf = ({ status, currency, quoted, balance = 0 }: Trip) =>
  status !== 'inquiry' ? balance : (currency === 'KSh' && quoted) || Number.POSITIVE_INFINITY;

const TYPES = (['deposit', 'balance', 'refund'] as const).map(value => ({
  value,
  label: titled(value),
}));

/** Giving money back is not for everybody. */
const typesFor = (me?: Me) => TYPES.filter(({ value }) => value !== 'refund' || may('day', me));

/** A deposit, a payment towards the balance, or money that goes back. */
export const RecordPaymentScreen = ({ tripId, goInstead, me }: ForOneTrip) => (
  <Page title="Record a Payment">
    <OfTrip tripId={tripId}>
      {(id, trip) => (
        <EntryForm
          id={id}
          fields={{
            amount: {
              label: 'Amount *',
              kind: 'amount',
              hint: '0',
              need: 'Amount required',
              after: 'KSh',
              big: true,
              autoFocus: true,
            },
            method: { label: 'Payment Method', options: METHODS, start: 'mpesa', stays: true },
            payment_type: {
              label: 'Payment Type',
              options: typesFor(me),
              start: 'deposit',
            },
            mpesa_code: {
              label: 'M-Pesa Code',
              kind: 'capitals',
              hint: 'e.g. SJK234ABCD',
              when: { method: 'mpesa' },
            },
            reference: { label: 'Reference', hint: 'Optional reference' },
          }}
          call={toursPayment}
          entry={({ mpesa_code = '', ...typed }) => ({ trip_id: id, ...typed, mpesa_code })}
          button="Record Payment"
          busyLabel="Recording..."
          done={({ trip_balance }) => {
            goInstead('TripDetail', { tripId: id });
            return [
              'Payment Recorded',
              trip_balance === undefined ? undefined : `Balance: ${money(trip_balance)}`,
            ];
          }}
        >
          {({ amount, payment_type }) =>
            trip && payment_type !== 'refund' ? (
              <Overpaid amount={amount} owed={mostOf(trip)} />
            ) : null
          }
        </EntryForm>
      )}
    </OfTrip>
  </Page>
);

const COSTS = ['park_fee', 'lodge', 'fuel', 'meals', 'transfer', 'guide_fee', 'other'].map(
  value => ({ value, label: titled(value) }),
);

/** What a trip cost, one receipt after the other. */
export function TripExpensesScreen({ tripId }: ForOneTrip) {
  return (
    <Page title="Submit Trip Expense">
      <OfTrip tripId={tripId}>
        {(id, trip) => (
          <EntryForm
            id={id}
            fields={{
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
            entry={typed => ({ ...typed, trip_id: id })}
            button="Submit Expense"
            busyLabel="Submitting..."
            done={({ trip_total_costs, trip_margin }) => [
              'Expense Recorded',
              trip_margin === undefined
                ? undefined
                : bar(`Trip costs: ${money(trip_total_costs)}`, `Margin: ${trip_margin}%`),
            ]}
          >
            {({ amount = 0 }) =>
              trip?.currency === 'KSh' && trip.quoted && amount > trip.quoted ? (
                <Tip tone="warn" title={`The whole trip was sold for ${money(trip.quoted)}`} />
              ) : null
            }
          </EntryForm>
        )}
      </OfTrip>
    </Page>
  );
}
