/*
 * Fetches the business's figures in one load and lays them out as a grid of numbers, a list of
 * alerts and two short lists, one of clients in arrears and one of missed visits. The answer
 * reaches the page through Loaded, whose render function gives a default to each part, so a reply
 * that leaves one out still draws. Both lists go through one local helper, which closes them with
 * a link that opens the full screen by name.
 */
import {
  Alerts,
  Link,
  Loaded,
  money,
  Page,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../../kit';
import { visitChip } from '../looks';
import { cleaningDashboard } from './calls';

/** How the business stands, and what needs the owner. */
export function DashboardScreen({ go }: ScreenProps) {
  const load = useLoad(cleaningDashboard);
  // An empty list gives nothing at all, so neither its heading nor its link stands alone. The
  // target is the name handed to go, such as 'arrears'.
  const section = (label: string, rows: RowItem[], target: string) =>
    rows.length ? (
      <>
        <Rows label={label} rows={rows} />
        <Link label="View All" onPress={() => go(target)} />
      </>
    ) : null;
  return (
    <Page title="Dashboard">
      <Loaded load={load}>
        {({ stats = {}, alerts = [], top_arrears = [], recent_missed = [] }) => {
          // The rate is both printed and compared, hence one default for the two uses: without a
          // rate the tile reads 0% in the bad tone. Exactly 80 already counts as good.
          const { collection_rate = 0 } = stats;
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'Billed', value: money(stats.billed) },
                  { label: 'Collected', value: money(stats.collected) },
                  { label: 'Outstanding', value: money(stats.outstanding) },
                  {
                    label: 'Collection Rate',
                    value: `${collection_rate}%`,
                    tone: collection_rate >= 80 ? 'good' : 'bad',
                  },
                  { label: 'Visits Today', value: stats.visits_today ?? 0 },
                  { label: 'Attendance', value: `${stats.attendance_rate ?? 0}%` },
                ]}
              />
              <Alerts label="Alerts" alerts={alerts.map(({ message }) => message)} />
              {section(
                'Top Arrears',
                top_arrears.map(one => ({
                  key: one.client_id,
                  title: one.client_name,
                  right: money(one.amount),
                  rightTone: 'bad',
                })),
                'arrears',
              )}
              {section(
                'Recent Missed Visits',
                recent_missed.map(one => ({
                  key: one.id,
                  title: one.client_name,
                  lines: [one.date],
                  pill: visitChip('missed'),
                })),
                'missed-visits',
              )}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
