/*
 * Shows net profit, its margin and the figures behind it for a chosen period. The period goes into
 * the load as a parameter, and the chips that change it stand outside `Loaded`, so they do not
 * depend on the report having arrived. Net and margin are worked out here from revenue and
 * expenses; the other figures are shown as they come.
 */
import {
  Lines,
  Loaded,
  Page,
  StatGrid,
  signTone,
  useLoad,
  usePeriod,
  wholeMoney,
} from '../../../kit';
import { laundryStandaloneProfit } from './calls';

/** What is left of the money that came in. */
export function ProfitScreen() {
  const [period, chips] = usePeriod('month', 'quarter', 'year');
  const profit = useLoad(laundryStandaloneProfit, { period });
  return (
    <Page title="Profit">
      {chips}
      <Loaded load={profit}>
        {({ revenue = 0, expenses = 0, rewash_cost, top_services = [] }) => {
          // The rewash cost is not taken off here; it only has a line of its own below.
          const net = revenue - expenses;
          // Revenue of 80,000 and expenses of 60,000 leave 20,000, a margin of 25%. Without
          // revenue the margin is set to 0, since dividing by it would give NaN or an infinite
          // figure. A loss gives a negative margin.
          const margin = revenue ? Math.round((net / revenue) * 100) : 0;
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Net profit',
                    value: wholeMoney(net),
                    sub: `${margin}% margin`,
                    tone: signTone(net),
                  },
                ]}
              />
              <Lines
                lines={[
                  { label: 'Revenue', value: wholeMoney(revenue), tone: 'good' },
                  { label: 'Expenses', value: wholeMoney(expenses), tone: 'bad' },
                  { label: 'Rewash cost', value: wholeMoney(rewash_cost), tone: 'warn' },
                ]}
              />
              <Lines
                label="By service"
                lines={top_services.map(service => ({
                  label: service.name,
                  value: wholeMoney(service.revenue),
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
