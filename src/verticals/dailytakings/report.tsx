/*
 * Shows the takings of a chosen period: the totals, then the sum of each day and the share of each
 * category. The chosen period is the input of the load, and the answer fills the whole page below
 * the chips. Average and percentages arrive ready made, nothing is added up here.
 */
import { Bars, Lines, Loaded, money, Page, StatGrid, useChoice, useLoad } from '../../kit';
import { dailyReport } from './calls';

/** What came in over a period, by day and by category. */
export function SalesReportScreen() {
  // The keys go to the server as they stand, while the labels are only for the chips and can
  // change freely. The heading over the totals is the answer's own `period_label`.
  const [period, chips] = useChoice('week', {
    day: 'Today',
    week: 'This Week',
    month: 'This Month',
  });
  // A category's `pct` is on a scale of 100 and serves both as the length of its bar and as its
  // note: 40 gives a share of 40 and "40%".
  const report = useLoad(dailyReport, { period });
  return (
    <Page title="Sales Report">
      {chips}
      <Loaded load={report}>
        {({ period_label, by_day = [], by_category = [], ...takings }) => (
          <>
            <StatGrid
              label={period_label}
              stats={[
                { label: 'Total', value: money(takings.total), tone: 'good' },
                { label: 'Cash', value: money(takings.cash) },
                { label: 'M-Pesa', value: money(takings.mpesa) },
                { label: 'Avg/day', value: money(takings.avg_daily) },
              ]}
            />
            <Lines
              label="By day"
              lines={by_day.map(({ date, total }) => ({ label: date, value: money(total) }))}
            />
            <Bars
              label="By category"
              bars={by_category.map(({ name, pct, total }) => ({
                label: name,
                value: money(total),
                share: pct,
                note: `${pct}%`,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
