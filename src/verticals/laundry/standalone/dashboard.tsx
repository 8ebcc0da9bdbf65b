import {
  Alerts,
  ErrorLine,
  Lines,
  Loaded,
  Note,
  Page,
  plural,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { readDashboard, readMoney } from './calls';

/** How the shop stands at this moment. */
export function Dashboard() {
  const dashboard = useLoad(readDashboard);
  return (
    <Page title="Dashboard" line="What is happening right now">
      <Loaded load={dashboard}>
        {({ overdue = 0, machines_due_service = 0, low_stock_count = 0, ...now }) => (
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
                { label: 'Overdue', value: overdue, tone: 'bad' },
                { label: 'On shelf', value: now.uncollected ?? 0, tone: 'warn' },
              ]}
            />
            {overdue > 0 ? (
              <ErrorLine>
                {`${plural(overdue, 'ticket')} past promised date — contact customers`}
              </ErrorLine>
            ) : null}
            <Alerts
              alerts={[
                ...(machines_due_service > 0
                  ? [`${plural(machines_due_service, 'machine')} due for service`]
                  : []),
                ...(low_stock_count > 0
                  ? [`${plural(low_stock_count, 'consumable')} running low`]
                  : []),
              ]}
            />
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

const METHODS = [
  ['cash', 'Cash'],
  ['mpesa', 'M-Pesa'],
  ['card', 'Card'],
  ['deposits', 'Deposits'],
  ['corporate', 'Corporate'],
] as const;

/** What came in today, by the way it was paid, and what is still owed. */
export function Money() {
  const money = useLoad(readMoney);
  return (
    <Page title="Money today">
      <Loaded load={money}>
        {today => {
          const paid = METHODS.filter(([method]) => (today[method] ?? 0) > 0);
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
              {(today.outstanding ?? 0) > 0 ? (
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
