/*
 * Shows an income statement for a chosen period, then averages per child and a breakdown per
 * class. The period picked in the chips is the input of the load. The amounts get their text from
 * figure, while signTone gives the profits their tone from the raw number, not from that text. The
 * two lower blocks are left out when the answer has nothing for them.
 */
import {
  Lines,
  Loaded,
  Note,
  Page,
  Rows,
  StatGrid,
  signTone,
  toNumber,
  useChoice,
  useLoad,
  wholeAmount,
} from '../../../kit';
import { daycareProfit } from './calls';

/** Whole shillings; what was lost stands in parentheses. */
const figure = (value?: number) => {
  // The sign is taken off before formatting because the parentheses carry it: -1500 is formatted
  // as 1500 and then wrapped, while 1500 is returned bare.
  const whole = wholeAmount(Math.abs(toNumber(value)));
  return toNumber(value) < 0 ? `(${whole})` : whole;
};

/** What the daycare earned, in all, by child and by class. */
export function ProfitScreen() {
  const [period, chips] = useChoice('term', {
    term: 'Term',
    month: 'Month',
    quarter: 'Quarter',
    year: 'Year',
  });
  // The rows per class rename their own profit to left, so that it does not shadow this load.
  const profit = useLoad(daycareProfit, { period });
  return (
    <Page title="Profit & Loss">
      {chips}
      <Loaded load={profit}>
        {statement => {
          // The answer itself can be empty. Returning here keeps the destructuring below from
          // throwing on null or undefined.
          if (!statement) return <Note>No data available for this period</Note>;
          // per_class becomes an empty list when it is undefined, so its length can be read below.
          // per_child gets no default and is tested as it is.
          const { per_child, per_class = [], gross_profit, net_profit } = statement;
          return (
            <>
              <Lines
                label="Income Statement"
                lines={[
                  { label: 'Revenue', value: figure(statement.revenue), tone: 'good' },
                  { label: 'Cost of Sales', value: figure(statement.cost_of_sales) },
                  {
                    label: 'Gross Profit',
                    value: figure(gross_profit),
                    tone: signTone(gross_profit),
                    strong: true,
                  },
                  { label: 'Expenses', value: figure(statement.expenses) },
                  {
                    label: 'Net Profit',
                    value: figure(net_profit),
                    tone: signTone(net_profit),
                    strong: true,
                  },
                ]}
              />
              {per_child ? (
                <StatGrid
                  label="Per-Child Metrics"
                  stats={[
                    { label: 'Avg Revenue', value: figure(per_child.avg_revenue) },
                    { label: 'Avg Cost', value: figure(per_child.avg_cost) },
                    {
                      label: 'Avg Profit',
                      value: figure(per_child.avg_profit),
                      tone: signTone(per_child.avg_profit),
                    },
                  ]}
                />
              ) : null}
              {per_class.length ? (
                <Rows
                  label="Per-Class Breakdown"
                  rows={per_class.map(({ name, revenue, expenses, profit: left }) => ({
                    title: name,
                    lines: [`Revenue ${figure(revenue)} · Expenses ${figure(expenses)}`],
                    right: figure(left),
                    rightTone: signTone(left),
                    under: 'Profit',
                  }))}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
