/*
 * Shows the owner one `dailyDashboard` answer as tiles, with any alerts below. The tiles for today
 * and for the last till count lead on to their details through `go`. The footer buttons stand
 * outside `Loaded`, so they do not depend on the answer.
 */
import {
  Alerts,
  Button,
  ButtonRow,
  Loaded,
  money,
  Page,
  plural,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { dailyDashboard } from './calls';
import { varianceText, varianceTone } from './looks';

/** The owner's first look: the day, the week, the till. */
export function DashboardScreen({ go }: ScreenProps) {
  // An answer without a trend or alerts still draws, with 0% and no alerts. A trend of 12 reads
  // +12%, since the plus has to be added, while -5 brings its own minus.
  const dashboard = useLoad(dailyDashboard);
  return (
    <Page
      title="Dashboard"
      footer={
        <ButtonRow>
          <Button label="Record a sale" onPress={() => go('record')} />
          <Button secondary label="Count the till" onPress={() => go('count')} />
        </ButtonRow>
      }
    >
      <Loaded load={dashboard} failed="Unable to load dashboard">
        {({ trend_pct: trend = 0, last_variance: last, alerts = [], ...takings }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Today',
                  value: money(takings.today_total),
                  sub: plural(takings.sales_count_today, 'sale'),
                  tone: 'good',
                  onPress: () => go('today'),
                },
                { label: 'Yesterday', value: money(takings.yesterday_total) },
                { label: 'This week', value: money(takings.week_total) },
                {
                  label: 'Week-on-week',
                  value: `${trend > 0 ? '+' : ''}${trend}%`,
                  sub: `Last week: ${money(takings.last_week_total)}`,
                  tone: trend > 0 ? 'good' : trend < 0 ? 'bad' : 'faint',
                },
                last
                  ? {
                      label: 'Last till count',
                      value: varianceText(last.amount),
                      sub: last.staff,
                      tone: varianceTone(last.amount),
                      // The tile depends on whether there is a last count, not on its amount, so a
                      // variance of 0 is shown too. Without a count, `false` takes its place in
                      // the list.
                      onPress: () => go('variance-history'),
                    }
                  : false,
              ]}
            />
            <Alerts label="Alerts" alerts={alerts.map(alert => alert.message)} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
