/*
 * Draws two read-only reports, the state of the shop and the money of the day. Each screen makes a
 * single load and turns the answer into figures, lines and warnings, without sending anything
 * back. Totals and averages come ready from the answer and are not added up here.
 */
import {
  Lines,
  Loaded,
  Note,
  Page,
  plural,
  StatGrid,
  Tip,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { laundryStandaloneDashboard, laundryStandaloneMoneyToday } from './calls';

/** How the shop stands at this moment. */
export function DashboardScreen() {
  const dashboard = useLoad(laundryStandaloneDashboard);
  // The warnings further down use a conditional with null instead of `&&`, because a count of 0
  // would otherwise be handed to the renderer as a value of its own. With 0 or no count, the tip
  // is simply not there; the figures in the grid fall back to 0 instead and stay visible.
  return (
    <Page title="Dashboard" line="What is happening right now">
      <Loaded load={dashboard}>
        {now => (
          <>
            <StatGrid
              stats={[
                {
                  label: "Today's revenue",
                  value: wholeMoney(now.revenue_today),
                  sub: `${now.tickets_today ?? 0} tickets today`,
                  tone: 'primary',
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'In shop', value: now.in_shop ?? 0 },
                { label: 'Ready', value: now.ready ?? 0, tone: 'good' },
                { label: 'Overdue', value: now.overdue ?? 0, tone: 'bad' },
                { label: 'On shelf', value: now.uncollected ?? 0, tone: 'warn' },
              ]}
            />
            {now.overdue ? (
              <Tip
                tone="bad"
                title={`${plural(now.overdue, 'ticket')} past promised date — contact customers`}
              />
            ) : null}
            {now.machines_due_service ? (
              <Tip
                tone="warn"
                title={`${plural(now.machines_due_service, 'machine')} due for service`}
              />
            ) : null}
            {now.low_stock_count ? (
              <Tip tone="warn" title={`${plural(now.low_stock_count, 'consumable')} running low`} />
            ) : null}
            <Lines
              lines={[
                { label: 'MTD revenue', value: wholeMoney(now.mtd_revenue) },
                { label: 'MTD expenses', value: wholeMoney(now.mtd_expenses) },
                { label: 'Avg ticket value', value: wholeMoney(now.avg_ticket_value) },
                { label: 'Rewash rate', value: `${now.rewash_rate ?? 0}%` },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The order here is the order of the lines on screen. `as const` keeps each key a literal type,
 * which lets `today[method]` be checked against MoneyToday; as plain strings the keys would not
 * index it.
 */
const METHODS = [
  ['cash', 'Cash'],
  ['mpesa', 'M-Pesa'],
  ['card', 'Card'],
  ['deposits', 'Deposits'],
  ['corporate', 'Corporate'],
] as const;

/** What came in today, by the way it was paid, and what is still owed. */
export function MoneyScreen() {
  // This `money` is the load, not the formatter of that name in the kit; amounts on this screen go
  // through wholeMoney.
  const money = useLoad(laundryStandaloneMoneyToday);
  return (
    <Page title="Money today">
      <Loaded load={money}>
        {today => {
          // Drops ways to pay that are 0 or missing: with cash 3000, mpesa 0 and no card field,
          // only the Cash line remains. If none is left, the note about no payments takes the
          // place of the lines, whatever `total` says.
          const paid = METHODS.filter(([method]) => today[method]);
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Total collected',
                    value: wholeMoney(today.total),
                    sub: `${today.ticket_count ?? 0} tickets settled`,
                    tone: 'primary',
                  },
                ]}
              />
              {paid.length ? (
                <Lines
                  lines={paid.map(([method, label]) => ({
                    label,
                    value: wholeMoney(today[method]),
                  }))}
                />
              ) : (
                <Note>No payments recorded today</Note>
              )}
              {today.outstanding ? (
                <StatGrid
                  stats={[
                    { label: 'Still owing', value: wholeMoney(today.outstanding), tone: 'warn' },
                  ]}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
