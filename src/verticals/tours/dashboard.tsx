/*
 * Draws the day's summary of the tours business and a plain list of its alerts, both from the
 * toursDashboard call. The dashboard turns a single answer into stat tiles, then alerts, upcoming
 * trips, active trips and payments, and leaves out a list that has no rows. Counts and sums are
 * shown as the answer gives them; they are not worked out from the lists below them. Tiles lead on
 * through link, trip rows through tripRow.
 */
import {
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  Tip,
  tw,
  useLoad,
  words,
} from '../../kit';
import { toursDashboard } from './calls';
import { bar, driverOf, statusBadge, tripRow, vehicleOf } from './looks';

/** Who leaves, who comes back, who is late, and the money of the day. */
export function DashboardScreen({ go, link }: ScreenProps) {
  const dashboard = useLoad(toursDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ stats = {}, alerts = [], upcoming = [], active_trips = [], recent_payments = [] }) => {
          // The key names the screen the tile opens and has to match an entry of the table in
          // screens.ts, such as 'TripBoard'. link(key) runs while the tile is built, and what it
          // returns becomes the press handler.
          const tile = (label: string, value: string | number, tone: string, key: string) => ({
            label,
            value,
            tone,
            onPress: link(key),
          });
          // The answer uses active_trips twice: as a list at its top and as a count inside stats.
          // The count is renamed to out because the list already holds that name in this function,
          // and the Active Trips rows below still need it.
          const { active_trips: out = 0, departing_today = 0, returning_today = 0 } = stats;
          // The two sums have no default, unlike the counts. Undefined means the answer left the
          // sum out, and then its tile is dropped; a sum of 0 still gets a tile. With a default of
          // 0 the tile would show in both cases.
          const { overdue = 0, today_collected, total_deposits_held } = stats;
          // With 0 overdue the tile is grey like something at rest; from 1 on it turns red.
          const late = overdue ? tw.red500 : tw.slate400;
          return (
            <>
              <StatGrid
                stats={[
                  tile('Active Trips', out, tw.blue500, 'TripBoard'),
                  tile('Departing Today', departing_today, tw.amber500, 'TodayDepartures'),
                  tile('Returning Today', returning_today, '#10b981', 'TodayReturns'),
                  tile('Overdue', overdue, late, 'OverdueReturns'),
                  today_collected !== undefined &&
                    tile('Today Collected', money(today_collected), '#8b5cf6', 'MoneyToday'),
                  total_deposits_held !== undefined &&
                    tile('Deposits Held', money(total_deposits_held), '#06b6d4', 'DepositsHeld'),
                ]}
              />
              {alerts.length ? <SectionLabel>Alerts</SectionLabel> : null}
              {alerts.map(({ type, message }, i) => (
                <Tip
                  // biome-ignore lint/suspicious/noArrayIndexKey: two alerts may say the same
                  key={i}
                  tone={type === 'overdue' ? 'bad' : 'warn'}
                  title={message}
                />
              ))}
              {upcoming.length ? (
                <Rows
                  label="Upcoming Trips"
                  rows={upcoming.map(trip =>
                    tripRow(go, trip, {
                      lines: [bar(trip.client, trip.departure, `${trip.pax} pax`)],
                      pill: statusBadge(trip.status),
                    }),
                  )}
                />
              ) : null}
              {active_trips.length ? (
                <Rows
                  label="Active Trips"
                  rows={active_trips.map(trip =>
                    tripRow(go, trip, {
                      lines: [bar(driverOf(trip), vehicleOf(trip))],
                      pill: statusBadge(trip.status),
                    }),
                  )}
                />
              ) : null}
              {recent_payments.length ? (
                <Rows
                  label="Recent Payments"
                  rows={recent_payments.map(({ id, trip, method, type, amount }) => ({
                    key: id,
                    title: trip,
                    lines: [bar(words(method), words(type))],
                    right: money(amount),
                    rightTone: 'good',
                  }))}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * Takes its rows from the alerts of the dashboard answer, so a change to that answer touches both
 * screens. Here the type is the title and the message the line below, while the dashboard puts the
 * message in the title.
 */
export const NotificationsScreen = () => (
  <RecordList
    title="Notifications"
    load={useLoad(toursDashboard)}
    rows={answer => answer.alerts}
    empty="No notifications"
    row={({ type, message }) => ({ title: words(type), lines: [message] })}
  />
);
