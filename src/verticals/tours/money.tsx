/*
 * Shows money from four sides: collected today, held as deposits, still owed, and paid so far.
 * Each screen makes its own call and prints what comes back; no sum is added up here, so totals
 * and rows agree only as far as the answers do. Deposits and debts are rows per trip and lead to
 * that trip, and a debt can also go straight to the payment form.
 */
import {
  formatAmount,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  visible,
  words,
} from '../../kit';
import { toursDeposits, toursMoney, toursOwed, toursPayments } from './calls';
import { bar, capitalized, methodName } from './looks';

/**
 * Turns a map of sums into rows, in the order of the map. The raw key stays the row key and nameOf
 * makes the title: { 'jane mwende': 500 } becomes the title 'Jane Mwende' with money(500) at the
 * right. A map that is undefined gives no rows.
 */
const amounts = (map: Record<string, number> = {}, nameOf = capitalized) =>
  Object.entries(map).map(([key, amount]) => ({ key, title: nameOf(key), right: money(amount) }));

/** What came in today, and through whose hands. */
export function MoneyTodayScreen() {
  // Methods are named through methodName, which tries the METHODS labels first; people keep the
  // default, which just raises the first letter of each word.
  const today = useLoad(toursMoney);
  return (
    <Page title="Money Collected Today">
      <Loaded load={today}>
        {({ collected, by_method, by_person }) => (
          <>
            <StatGrid stats={[{ label: 'Total Collected', value: money(collected) }]} />
            <Rows label="By Method" rows={amounts(by_method, methodName)} />
            <Rows label="By Person" rows={amounts(by_person)} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Money that would go back if its trip did not take place. */
export const DepositsHeldScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Deposits Held"
    load={useLoad(toursDeposits)}
    head={({ total }) => (
      <StatGrid stats={[total !== undefined && { label: 'Total Deposits', value: money(total) }]} />
    )}
    rows={answer => answer.deposits}
    row={({ trip_id, trip, client, status, departure, deposit, balance }) => ({
      key: trip_id,
      title: trip,
      lines: [bar(client, words(status), departure)],
      right: money(deposit),
      rightTone: 'good',
      under: `Bal: ${formatAmount(balance)}`,
      underTone: 'bad',
      onPress: () => go('TripDetail', { tripId: trip_id }),
    })}
  />
);

/**
 * A total that is undefined leaves the head without its tile, while a total of 0 is shown. The
 * search goes over trip and client, not over the balance.
 */
export const OwedScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Owed / Balance Due"
    load={useLoad(toursOwed)}
    head={({ total }) => (
      <StatGrid
        stats={[total !== undefined && { label: 'Total Owed', value: money(total), tone: 'bad' }]}
      />
    )}
    rows={answer => answer.owed}
    search={{ hint: 'Search trips...', texts: ({ trip, client }) => [trip, client] }}
    row={({ trip_id, trip, client, status, balance }) => ({
      key: trip_id,
      title: trip,
      lines: [bar(client, words(status))],
      right: money(balance),
      rightTone: 'bad',
      // The row opens the trip. Collect opens the payment form with the same tripId, and given
      // one, that form names the trip instead of asking for it.
      onPress: () => go('TripDetail', { tripId: trip_id }),
      actions: [{ label: 'Collect', onPress: () => go('RecordPayment', { tripId: trip_id }) }],
    })}
  />
);

/**
 * What is shown depends on me twice: without the 'business' right the page carries the line
 * 'Today', and the payments pass through visible before they become rows. Keep the two in step
 * when the rule changes.
 */
export const PaymentHistoryScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Payment History"
    line={may('business', me) ? undefined : 'Today'}
    load={useLoad(toursPayments)}
    rows={answer => visible(answer.payments, me)}
    search={{
      hint: 'Search payments...',
      // The code and the amount are searched too, so a payment can be found from a receipt. The
      // code has its own line in the row, there only when a payment has one.
      texts: ({ trip, client, mpesa_code, amount }) => [trip, client, mpesa_code, amount],
    }}
    row={({ id, trip, client, method, type, date, mpesa_code, amount }) => ({
      key: id,
      title: trip,
      lines: [bar(client, words(method), words(type), date), mpesa_code && `M-Pesa: ${mpesa_code}`],
      right: money(amount),
      rightTone: 'good',
    })}
  />
);
