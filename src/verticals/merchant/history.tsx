/*
 * Shows the shop's sales per day as bars, for a period that the owner picks.
 */
import { Bars, Loaded, money, Note, Page, useChoice, useLoad } from '../../kit';
import { merchantHistory } from './calls';

/** One day beside the other. */
export function HistoryScreen() {
  const [period, periods] = useChoice('week', {
    yesterday: 'Yesterday',
    week: 'This week',
    month: 'This month',
  });
  // The period is part of the request, so each choice asks for its own days and nothing is
  // filtered here.
  const history = useLoad(merchantHistory, { period });
  return (
    <Page title="History" line="What the shop sold each day">
      {periods}
      <Loaded load={history} failed="Could not load your history">
        {({ days = [], best_day, worst_day }) => {
          // Either day may be missing. Filtering first means the separator appears just between
          // two texts, and with neither the note is left out.
          const ends = [
            best_day && `Best day: ${best_day}`,
            worst_day && `Worst day: ${worst_day}`,
          ].filter(Boolean);
          return (
            <>
              <Bars
                empty="Not enough data yet."
                bars={days.map(({ date, sold }) => ({
                  label: date,
                  value: money(sold),
                  amount: sold,
                }))}
              />
              {ends.length ? <Note>{ends.join('  ·  ')}</Note> : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
