import { Loaded, money, Note, Page, type ScreenProps, type Stat, StatGrid } from '../../kit';
import { useTakings } from './takings';
import { isOwner } from './who';

/** The day's money so far. Staff see what was sold, the owner also what is left of it. */
export function TodayScreen({ me, showFigure }: ScreenProps) {
  const today = useTakings(showFigure);
  const owner = isOwner(me);
  return (
    <Page title="Today" line="What the shop has sold since this morning">
      <Loaded load={today} failed="Could not load today's money">
        {({ sold, spent, profit, comparison, has_no_cost_items }) => {
          const stats: Stat[] = [{ label: 'Sold', value: money(sold), tone: 'good' }];
          if (owner && spent !== undefined)
            stats.push(
              { label: 'Spent', value: money(spent) },
              { label: 'Profit', value: money(profit), tone: (profit ?? 0) < 0 ? 'bad' : 'good' },
            );
          return (
            <>
              <StatGrid stats={stats} />
              {owner && comparison ? <Note>{comparison}</Note> : null}
              {owner && has_no_cost_items ? (
                <Note>Profit excludes items without a cost price.</Note>
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
