import { useState } from 'react';
import { Bars, Choices, Lines, Loaded, money, Note, Page, StatGrid, useLoad } from '../../kit';
import { dailyReport, type Period } from './calls';

const PERIODS: { value: Period; label: string }[] = [
  { value: 'day', label: 'Today' },
  { value: 'week', label: 'This Week' },
  { value: 'month', label: 'This Month' },
];

/** What came in over a period, by day and by category. */
export function SalesReportScreen() {
  const [period, setPeriod] = useState<Period>('week');
  const report = useLoad(dailyReport, { period });
  return (
    <Page title="Sales Report">
      <Choices quiet label="Period" options={PERIODS} value={period} onChange={setPeriod} />
      <Loaded load={report}>
        {({ period_label, by_day = [], by_category = [], ...takings }) => (
          <>
            {period_label ? <Note>{period_label}</Note> : null}
            <StatGrid stats={[{ label: 'Total', value: money(takings.total), tone: 'good' }]} />
            <StatGrid
              stats={[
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
