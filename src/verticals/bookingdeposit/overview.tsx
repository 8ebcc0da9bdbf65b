import {
  Button,
  ButtonRow,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  useLoad,
} from '../../kit';
import { bdDashboard, bdDeposits, bdOutstanding, bdTakings, bdVariance } from './calls';
import { rowOf } from './looks';

const RECENT = 5;

const SUMS = [
  { label: 'Deposits Held', field: 'deposits_held', key: 'deposits-held' },
  { label: 'Balance Due (Week)', field: 'balance_due_week', key: 'outstanding' },
  { label: 'Revenue (Month)', field: 'revenue_month', key: 'money-report' },
] as const;

/** What is on today, and where the money stands. */
export function DashboardScreen({ go, link }: ScreenProps) {
  const dashboard = useLoad(bdDashboard);
  return (
    <Page title="Dashboard">
      <ButtonRow>
        <Button small label="New Booking" onPress={() => go('new-booking')} />
        <Button small secondary label="Record Deposit" onPress={() => go('record-deposit')} />
        <Button small secondary label="Check Calendar" onPress={() => go('calendar')} />
      </ButtonRow>
      <Loaded load={dashboard}>
        {({ bookings_today = 0, upcoming = 0, recent_bookings = [], ...sums }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: "Today's Bookings",
                  value: bookings_today,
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
            <Rows
              label="Recent Bookings"
              empty="No bookings yet"
              rows={recent_bookings.slice(0, RECENT).map(booking => ({
                ...rowOf(booking, go),
                lines: [booking.event_date],
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What came in and went out today. */
export function DailyTakingsScreen() {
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
                { label: 'Net', value: money(net), tone: 'good' },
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
  const held = useLoad(bdDeposits);
  return (
    <RecordList
      title="Deposits Held"
      load={held}
      head={({ total_held }) => (
        <StatGrid stats={[{ label: 'Total Held', value: money(total_held), tone: 'good' }]} />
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
  const owed = useLoad(bdOutstanding);
  return (
    <RecordList
      title="Outstanding Balances"
      load={owed}
      head={({ total_outstanding }) => (
        <StatGrid
          stats={[{ label: 'Total Outstanding', value: money(total_outstanding), tone: 'warn' }]}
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
  const answer = useLoad(bdVariance);
  return (
    <Page title="Variance">
      <Loaded load={answer}>
        {({ expected, received, variance }) => (
          <StatGrid
            stats={[
              { label: 'Expected', value: money(expected) },
              { label: 'Received', value: money(received) },
              { label: 'Variance', value: money(variance), tone: signTone(variance) },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}
