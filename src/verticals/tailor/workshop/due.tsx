/*
 * Shows the day's figures from a single request, with tiles that lead on to the lists behind them.
 * Figures about money appear only for those who may see them, so the second grid can differ from
 * person to person. Under the tiles come the orders due today and those priced below cost, each
 * part only when its count is above 0. A margin below zero is written as a loss without its sign:
 * -250 reads as a loss of 250.
 */
import {
  Loaded,
  may,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  toNumber,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { titleOf } from '../orders';
import { tailorDashboard } from './calls';

/** What needs attention today. */
export function DueScreen({ go, me }: ScreenProps) {
  // Counts that are compared with 0 get 0 as their default when they are missing, and the other
  // counts go through `toNumber`.
  const dashboard = useLoad(tailorDashboard);
  return (
    <Page title="Due today">
      <Loaded load={dashboard} failed="Could not load dashboard">
        {({ due_today = 0, overdue_count = 0, below_cost_count = 0, ...figures }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Due today', value: due_today, tone: due_today > 0 ? undefined : 'good' },
                {
                  label: 'Overdue',
                  value: overdue_count,
                  tone: overdue_count > 0 ? 'bad' : undefined,
                  // Can be tapped at 0 too; the list then says that all is clear.
                  onPress: () => go('overdue'),
                },
                {
                  label: 'In progress',
                  value: toNumber(figures.in_progress),
                  // Opens the jobs of all stages, so the list may be longer than this figure.
                  onPress: () => go('jobs'),
                },
                {
                  label: 'Ready',
                  value: toNumber(figures.ready_count),
                  tone: 'good',
                  // Leads to where finished orders are handed over.
                  onPress: () => go('ready'),
                },
              ]}
            />
            <StatGrid
              stats={[
                may('business', me) && {
                  label: 'Revenue MTD',
                  value: wholeMoney(figures.revenue_mtd),
                },
                may('day', me) && {
                  label: 'Deposits held',
                  value: wholeMoney(figures.deposits_held),
                  sub: 'Liability',
                },
                may('business', me) && {
                  label: 'Collected MTD',
                  value: toNumber(figures.collected_mtd),
                  sub: 'jobs',
                },
              ]}
            />
            {due_today > 0 && figures.due_today_orders?.length ? (
              <Rows
                label="Due today"
                rows={figures.due_today_orders.map(order => ({
                  key: order.id,
                  title: titleOf(order),
                  lines: [order.description],
                }))}
              />
            ) : null}
            {below_cost_count > 0 ? (
              <Rows
                label={`Below cost (${below_cost_count})`}
                rows={(figures.below_cost_orders ?? []).map(order => ({
                  key: order.id,
                  title: titleOf(order),
                  lines: [order.description],
                  right: `Loss ${wholeMoney(Math.abs(order.margin))}`,
                  rightTone: 'bad',
                  tint: 'bad',
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
