/*
 * Shows how the business stands: the dashboard, the day's takings, deposits held, balances still
 * owed and the variance. Each screen makes one load and turns the answer into figures, rows or
 * both. The dashboard is the hub, since its figures and quick actions lead on to other screens by
 * key. Booking rows come from rowOf and open the booking when tapped.
 */
import {
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { bdDashboard, bdDeposits, bdOutstanding, bdTakings, bdVariance } from './calls';
import { PAID, rowOf } from './looks';

/**
 * The dashboard keeps the first five of the answer, in the order in which they came.
 */
const RECENT = 5;

/**
 * field names a figure in the dashboard answer and key the screen that a tap opens, so the key has
 * to exist in the screen table. as const keeps the names literal, which lets sums[field] be
 * type-checked.
 */
const SUMS = [
  { label: 'Deposits Held', field: 'deposits_held', key: 'deposits-held' },
  { label: 'Balance Due (Week)', field: 'balance_due_week', key: 'outstanding' },
  { label: 'Revenue (Month)', field: 'revenue_month', key: 'money-report' },
] as const;

/** What is on today, and where the money stands. */
export function DashboardScreen({ go, link }: ScreenProps) {
  // The quick actions stand outside Loaded and do not depend on the answer. The recent bookings
  // do, so "No bookings yet" cannot appear before the answer is there. A sum that the answer lacks
  // is dropped, while the two counts fall back to 0.
  const dashboard = useLoad(bdDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ bookings_today = 0, upcoming = 0, ...sums }) => (
          <StatGrid
            stats={[
              {
                label: "Today's Bookings",
                value: bookings_today,
                // go runs at the tap, while link(key) below is called during rendering and its
                // result becomes the handler.
                onPress: () => go('today-bookings'),
              },
              { label: 'Upcoming', value: upcoming, onPress: () => go('upcoming') },
              ...SUMS.map(
                ({ label, field, key }) =>
                  sums[field] !== undefined && {
                    label,
                    value: money(sums[field]),
                    onPress: link(key),
                  },
              ),
            ]}
          />
        )}
      </Loaded>
      <Rows
        label="Quick Actions"
        rows={[
          { title: 'New Booking', onPress: () => go('new-booking') },
          { title: 'Record Deposit', onPress: () => go('record-deposit') },
          { title: 'Check Calendar', onPress: () => go('calendar') },
        ]}
      />
      {dashboard.data ? (
        <Rows
          label="Recent Bookings"
          empty="No bookings yet"
          rows={(dashboard.data.recent_bookings ?? []).slice(0, RECENT).map(booking => ({
            ...rowOf(booking, go),
            lines: [booking.event_date],
          }))}
        />
      ) : null}
    </Page>
  );
}

/** What came in and went out today. */
export function DailyTakingsScreen() {
  // Refunds default to 0 so that the tone test has a number: 0 is dim, anything above it bad. The
  // net is shown as it came and not worked out here.
  const takings = useLoad(bdTakings);
  return (
    <Page title="Daily Takings">
      <Loaded load={takings}>
        {({ deposits, balances, refunds = 0, net, payments = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Deposits In', value: money(deposits) },
                { label: 'Balances In', value: money(balances) },
                { label: 'Refunds Out', value: money(refunds), tone: refunds > 0 ? 'bad' : 'dim' },
                { label: 'Net', value: money(net), tone: PAID },
              ]}
            />
            <Rows
              label="Payments Today"
              empty="No payments today"
              rows={payments.map(({ booking_ref, customer, type, amount }) => ({
                title: `${booking_ref} - ${customer}`,
                right: `${type} ${money(amount)}`,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Deposits for what is still to come: money that may have to go back. */
export function DepositsHeldScreen({ go }: ScreenProps) {
  // The total comes with the answer and is not added up from the rows. It is left out when
  // undefined, but a total of 0 is still shown.
  const held = useLoad(bdDeposits);
  return (
    <RecordList
      title="Deposits Held"
      load={held}
      head={({ total_held }) => (
        <StatGrid
          stats={[
            total_held !== undefined && {
              label: 'Total Held',
              value: money(total_held),
              tone: PAID,
            },
          ]}
        />
      )}
      rows={answer => answer.deposits}
      empty="No deposits held"
      row={booking => ({
        ...rowOf(booking, go),
        right: money(booking.deposit_paid),
      })}
    />
  );
}

/** Who still has to pay, and how much. */
export function OutstandingScreen({ go }: ScreenProps) {
  // A search narrows by ref and customer name, while the total above is the one from the answer,
  // not a sum of the rows.
  const owed = useLoad(bdOutstanding);
  return (
    <RecordList
      title="Outstanding Balances"
      load={owed}
      head={({ total_outstanding }) => (
        <StatGrid
          stats={[
            total_outstanding !== undefined && {
              label: 'Total Outstanding',
              value: money(total_outstanding),
              tone: 'warn',
            },
          ]}
        />
      )}
      rows={answer => answer.bookings}
      empty="All paid up"
      search={{ hint: 'Search a booking or customer', texts: one => [one.ref, one.customer_name] }}
      row={booking => ({
        ...rowOf(booking, go),
        right: `Due: ${money(booking.balance_due)}`,
      })}
    />
  );
}

/** What the bookings are worth, and what has come of it. */
export function VarianceScreen() {
  // The variance is taken from the answer, not subtracted here. Below 0, such as -500, it is toned
  // bad; from 0 up it has the colour of money that came in.
  const answer = useLoad(bdVariance);
  return (
    <Page title="Variance">
      <Loaded load={answer}>
        {({ expected, received, variance = 0 }) => (
          <StatGrid
            stats={[
              { label: 'Expected', value: money(expected) },
              { label: 'Received', value: money(received) },
              { label: 'Variance', value: money(variance), tone: variance < 0 ? 'bad' : PAID },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}
