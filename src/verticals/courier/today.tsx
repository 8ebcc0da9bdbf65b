/*
 * Shows one day of courier work in two ways: a searchable list of the parcels with their counts
 * above it, and a dashboard with money, the dispatch queue and alerts. Each screen makes a single
 * load and passes its result to kit components, which draw it through the callbacks given here.
 * The fields of an answer may be missing, so what is shown depends on what arrived. Buttons and
 * alert rows lead on through `go`, parcel rows through `link`.
 */
import {
  Button,
  formatNumber,
  Lines,
  Loaded,
  md,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  Tip,
  useLoad,
} from '../../kit';
import { courierDashboard, courierToday } from './calls';
import { COD, onTimeTone, parcelRow, parcelSearch, takenIn } from './looks';

/** Today's parcels. In the demo it stands alone, and its rows lead nowhere. */
export function TodayScreen({ go, link }: Partial<ScreenProps>) {
  // Both props may be missing. Without `link` a row gets `onPress: undefined`; without `go` the
  // button below the list is left out.
  const day = useLoad(courierToday);
  // The record button waits for `day.data`, so it doesn't show while nothing has been loaded.
  // After that a missing `parcels` counts as an empty list.
  return (
    <RecordList
      title="Today's parcels"
      load={day}
      failed="Could not load today's parcels."
      head={({ counts = {} }) => (
        <StatGrid
          stats={[
            { label: 'Total', value: formatNumber(counts.total) },
            { label: 'Delivered', value: formatNumber(counts.delivered), tone: 'good' },
            { label: 'In Transit', value: formatNumber(counts.in_transit), tone: COD },
            { label: 'Failed', value: formatNumber(counts.failed), tone: 'bad' },
          ]}
        />
      )}
      rows={answer => answer.parcels}
      search={parcelSearch}
      empty={['No parcels recorded yet today.', 'Record the first one.']}
      below={
        go && day.data && !day.data.parcels?.length ? (
          <Button label="Record parcel" onPress={() => go('courier-record')} />
        ) : null
      }
      row={parcel => ({
        ...parcelRow(parcel, parcel.zone, takenIn(parcel.time)),
        right: money(parcel.delivery_fee),
        onPress: link?.('courier-parcel-detail', { parcelId: parcel.id }),
      })}
    />
  );
}

/** How an alert looks, and where it is seen to. */
const OTHER = { text: 'Look', ink: md.yellow900, to: 'courier-board' };
/**
 * Keyed by the `type` of an alert. A type without an entry here falls back to `OTHER`, so a new
 * kind of alert still gets a pill and a place to go.
 */
const ALERTS: Record<string, typeof OTHER> = {
  overdue: { text: 'Overdue', ink: 'bad', to: 'courier-overdue' },
  cod: { text: 'COD', ink: COD, to: 'courier-handover' },
};

/** What waits, what is on its way and what is late, for whoever runs the day. */
export function DashboardScreen({ go }: ScreenProps) {
  // The figures need a parcel count or revenue other than 0: a total of 0 with revenue of 500
  // shows them, while 0 and 0, or no `stats`, shows the welcome.
  const dashboard = useLoad(courierDashboard);
  // An `on_time_pct` of 0 is shown as "0%"; only `undefined` drops the tile. A `queue` of 0 hides
  // the dispatch tile. An empty `alerts` says that there are none, but a missing one says nothing,
  // because then it isn't known.
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard} failed="Could not load dashboard.">
        {({ stats, queue, alerts }) =>
          stats?.total || stats?.revenue ? (
            <>
              <StatGrid
                stats={[
                  { label: 'In transit', value: formatNumber(stats.in_transit), tone: COD },
                  {
                    label: 'COD outstanding',
                    value: money(stats.cod_outstanding),
                    tone: stats.cod_outstanding > 0 ? COD : 'good',
                  },
                  { label: 'Revenue today', value: money(stats.revenue) },
                  stats.on_time_pct !== undefined && {
                    label: 'On time',
                    value: `${stats.on_time_pct}%`,
                    tone: onTimeTone(stats.on_time_pct),
                  },
                ]}
              />
              {queue ? (
                <StatGrid
                  stats={[
                    {
                      label: 'parcels waiting for dispatch',
                      value: queue,
                      sub: 'Dispatch now ›',
                      tone: md.blue800,
                      onPress: () => go('courier-dispatch'),
                    },
                  ]}
                />
              ) : null}
              <Lines
                label="Today's parcels"
                lines={[
                  { label: 'Total', value: formatNumber(stats.total) },
                  { label: 'Delivered', value: formatNumber(stats.delivered), tone: 'good' },
                  { label: 'In transit', value: formatNumber(stats.in_transit), tone: COD },
                  { label: 'Failed', value: formatNumber(stats.failed), tone: 'bad' },
                  {
                    label: 'Received (waiting)',
                    value: formatNumber(stats.received),
                    tone: md.blue800,
                  },
                ]}
              />
              {alerts?.length ? (
                <Rows
                  label="Alerts"
                  rows={alerts.map(({ type = '', message }, key) => {
                    // `to` is split off so that the pill gets only its text and ink.
                    const { to, ...look } = ALERTS[type] ?? OTHER;
                    // The position serves as the key, since an alert is read only for its type and
                    // message.
                    return { key, title: message, pill: look, onPress: () => go(to) };
                  })}
                />
              ) : alerts ? (
                <Tip title="No alerts. Everything looks good." />
              ) : null}
            </>
          ) : (
            <>
              <Tip title="Welcome. Record your first parcel to see your dashboard." />
              <Button label="Record parcel" onPress={() => go('courier-record')} />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}
