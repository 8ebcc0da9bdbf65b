/*
 * Holds two read-only screens, one for today's cash and one for profit over a chosen period. Both
 * loads can answer null, and each screen then shows a note in place of figures. The sums come
 * ready from the server; here they are only formatted and coloured.
 */
import {
  Lines,
  Loaded,
  money,
  Note,
  Page,
  StatGrid,
  signTone,
  toNumber,
  useLoad,
  usePeriod,
} from '../../../kit';
import { laundryMoneyToday, laundryProfit } from './calls';

/**
 * `as const` keeps the names literal, so each can index `MoneyToday`.
 */
const FIGURES = ['tickets_in', 'tickets_out', 'total_collected', 'outstanding'] as const;

/** What came in today and what customers still owe for it. */
export function MoneyScreen() {
  // Null has to be ruled out before the figures are read. All four at 0 give the note, but three
  // at 0 with the fourth missing still give the grid, since undefined is not 0.
  const today = useLoad(laundryMoneyToday);
  return (
    <Page title="Money today" line="Daily cash summary">
      <Loaded load={today}>
        {sums =>
          !sums || FIGURES.every(figure => sums[figure] === 0) ? (
            <Note>No activity today</Note>
          ) : (
            <StatGrid
              stats={[
                { label: 'Tickets in', value: sums.tickets_in ?? 0 },
                { label: 'Tickets out', value: sums.tickets_out ?? 0 },
                { label: 'Total collected', value: money(sums.total_collected), tone: 'good' },
                {
                  label: 'Outstanding',
                  value: money(sums.outstanding),
                  tone: sums.outstanding ? 'bad' : undefined,
                },
              ]}
            />
          )
        }
      </Loaded>
    </Page>
  );
}

/** Profit and loss for a period. */
export function ProfitScreen() {
  // The chips change `period`, which is a parameter of the load below, so each choice has its own
  // statement.
  const [period, chips] = usePeriod();
  const profit = useLoad(laundryProfit, { period });
  // `net_margin` is already in percent and is only rounded: 12.34 shows as 12.3%.
  return (
    <Page title="Profit & Loss" line="Financial statement">
      {chips}
      <Loaded load={profit}>
        {statement =>
          statement ? (
            <Lines
              lines={[
                { label: 'Revenue', value: money(statement.revenue) },
                { label: 'Cost of sales', value: money(statement.cost_of_sales) },
                {
                  label: 'Gross profit',
                  value: money(statement.gross_profit),
                  tone: signTone(statement.gross_profit),
                  strong: true,
                },
                { label: 'Expenses', value: money(statement.expenses) },
                {
                  label: 'Net profit',
                  value: money(statement.net_profit),
                  tone: signTone(statement.net_profit),
                  strong: true,
                },
                {
                  label: 'Net margin',
                  value: `${toNumber(statement.net_margin).toFixed(1)}%`,
                  tone: signTone(statement.net_margin),
                },
              ]}
            />
          ) : (
            <Note>No data for this period</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
