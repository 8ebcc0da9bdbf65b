import { useState } from 'react';
import { Bars, Choices, Loaded, money, Note, Page, useLoad } from '../../kit';
import { merchantHistory, type Period } from './calls';

const PERIODS: { value: Period; label: string }[] = [
  { value: 'yesterday', label: 'Yesterday' },
  { value: 'week', label: 'This week' },
  { value: 'month', label: 'This month' },
];

/** One day beside the other. */
export function HistoryScreen() {
  const [period, setPeriod] = useState<Period>('week');
  const history = useLoad(merchantHistory, { period });
  return (
    <Page title="History" line="What the shop sold each day">
      <Choices quiet label="Period" options={PERIODS} value={period} onChange={setPeriod} />
      <Loaded load={history} failed="Could not load your history">
        {({ days = [], best_day, worst_day }) => {
          const most = Math.max(1, ...days.map(day => day.sold));
          const ends = [
            best_day && `Best day: ${best_day}`,
            worst_day && `Worst day: ${worst_day}`,
          ].filter(Boolean);
          return (
            <>
              <Bars
                bars={days.map(({ date, sold }) => ({
                  label: date,
                  value: money(sold),
                  share: (sold / most) * 100,
                }))}
              />
              {ends.length ? <Note>{ends.join('  ·  ')}</Note> : null}
              {days.length ? null : <Note>Not enough data yet.</Note>}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
