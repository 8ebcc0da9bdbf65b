/*
 * Draws the day's answer as figures with notes below them. What the answer leaves out is left out
 * here too, so one screen serves people who are told more and people who are told less.
 */
import { Loaded, money, Note, Page, type ScreenProps, StatGrid, signTone } from '../../kit';
import { useToday } from './takings';

/** The day's money so far, and for who runs the shop also what is left of it. */
export function TodayScreen(props: ScreenProps) {
  const today = useToday(props);
  // Spent and profit are tested against undefined, not for truth, so a profit of 0 still gets its
  // figure.
  return (
    <Page title="Today" line="What the shop has sold since this morning">
      <Loaded load={today} failed="Could not load today's money">
        {({ sold, spent, profit, comparison, has_no_cost_items }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Sold', value: money(sold), tone: 'good' },
                spent !== undefined && { label: 'Spent', value: money(spent) },
                profit !== undefined && {
                  label: 'Profit',
                  value: money(profit),
                  tone: signTone(profit),
                },
              ]}
            />
            {comparison ? <Note>{comparison}</Note> : null}
            {has_no_cost_items ? <Note>Profit excludes items without a cost price.</Note> : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
