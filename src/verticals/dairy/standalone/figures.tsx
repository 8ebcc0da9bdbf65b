import {
  Alerts,
  cents,
  formatDay,
  join,
  Lines,
  Loaded,
  Page,
  Rows,
  StatGrid,
  signTone,
  useLoad,
  usePeriod,
} from '../../../kit';
import { dairyMargin, dairyProfit } from '../office/calls';
import { thisMonth } from '../periods';
import { readDashboard } from './calls';
import { kes } from './looks';

/** How the centre stands at this moment. */
export function Dashboard() {
  const dashboard = useLoad(readDashboard, undefined, { refused: 'Failed to load dashboard' });
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ pending_payout, avg_fat, loss_today, alerts = [], kpis = [], recent = [], ...now }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Today collected', value: `${now.today_litres ?? 0}L`, tone: 'primary' },
                { label: 'This month', value: `${now.month_litres ?? 0}L` },
                { label: 'Active farmers', value: now.active_farmers ?? 0 },
                {
                  label: 'Pending payout',
                  value: pending_payout ? `KES ${pending_payout}` : '—',
                  tone: 'warn',
                },
                { label: 'Avg fat %', value: avg_fat === undefined ? '—' : `${avg_fat}%` },
                {
                  label: 'Loss today',
                  value: loss_today === undefined ? '—' : `${loss_today}L`,
                  tone: loss_today ? 'bad' : 'dim',
                },
              ]}
            />
            <Alerts alerts={alerts} />
            <Lines
              label="Key metrics"
              lines={kpis.map(({ label, value, strong, ink }) => ({
                label,
                value,
                strong,
                tone: ink,
              }))}
            />
            {recent.length ? (
              <Rows
                label="Recent collections"
                rows={recent.map(({ id, farmer_name, shift, date, litres, status }) => ({
                  key: id,
                  title: farmer_name || String(id),
                  lines: [join(shift, date && formatDay(date))],
                  right: litres === undefined ? undefined : `${litres}L`,
                  rightTone: 'primary',
                  pill: status ? { text: status } : undefined,
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What is left once the farmers and the costs are paid. */
export function Profit() {
  const [period, chips] = usePeriod('week', 'month', 'quarter', 'year');
  const profit = useLoad(dairyProfit, { period }, { refused: 'Failed to load P&L' });
  return (
    <Page title="Profit">
      {chips}
      <Loaded load={profit}>
        {({ revenue = 0, farmer_cost = 0, expenses = 0, litres_sold = 0, ...more }) => {
          const { net_profit = revenue - farmer_cost - expenses, litres_collected = 0 } = more;
          const tone = signTone(net_profit);
          const share = ((revenue - farmer_cost) / revenue) * 100;
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'Revenue', value: kes(revenue), tone: 'good' },
                  { label: 'Farmer payouts', value: kes(farmer_cost) },
                  { label: 'Expenses', value: kes(expenses), tone: 'warn' },
                  { label: 'Net profit', value: kes(net_profit), tone },
                ]}
              />
              <Lines
                label="Detail"
                lines={[
                  { label: 'Litres sold', value: `${litres_sold}L` },
                  { label: 'Avg sell price', value: perLitre(revenue, litres_sold) },
                  { label: 'Avg buy price', value: perLitre(farmer_cost, litres_collected) },
                  {
                    label: 'Gross margin',
                    value: revenue ? `${share.toFixed(1)}%` : '—',
                    strong: true,
                    tone,
                  },
                ]}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

const perLitre = (amount: number, litres: number) =>
  litres ? `KES ${cents(amount / litres)}/L` : '—';

/** What a litre leaves between the farmer and the buyer, this month. */
export function Margin() {
  const margin = useLoad(dairyMargin, thisMonth(), { refused: 'Failed to load margin data' });
  const profit = useLoad(dairyProfit, { period: 'month' });
  return (
    <Page title="Margin">
      <Loaded load={margin}>
        {({ summary = {}, buyers = [] }) => {
          const { blended_farmer_rate: buy = 0, avg_revenue_per_litre: sell = 0 } = summary;
          const left = cents(sell - buy);
          const tone = signTone(left);
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'Avg buy price', value: `KES ${buy}/L` },
                  { label: 'Avg sell price', value: `KES ${sell}/L`, tone: 'good' },
                  { label: 'Margin / litre', value: `KES ${left}`, tone },
                  {
                    label: 'Margin %',
                    value: buy > 0 && sell > 0 ? `${((left / sell) * 100).toFixed(1)}%` : '—%',
                    tone,
                  },
                ]}
              />
              <Loaded load={profit}>
                {({ litres_sold, revenue, farmer_cost, gross_profit = 0 }) => (
                  <Lines
                    label="Summary"
                    lines={[
                      { label: 'Total litres sold', value: `${litres_sold}L` },
                      {
                        label: 'Total revenue',
                        value: `KES ${revenue}`,
                        strong: true,
                        tone: 'good',
                      },
                      { label: 'Total farmer cost', value: `KES ${farmer_cost}` },
                      {
                        label: 'Gross profit',
                        value: `KES ${gross_profit}`,
                        strong: true,
                        tone: signTone(gross_profit),
                      },
                    ]}
                  />
                )}
              </Loaded>
              {buyers.length ? (
                <Rows
                  label="By buyer"
                  rows={buyers.map(one => {
                    const own = cents(one.revenue_per_litre - buy);
                    return {
                      key: one.buyer_id,
                      title: one.buyer_name || String(one.buyer_id),
                      lines: [join(`${one.litres_delivered}L`, `KES ${one.revenue_per_litre}/L`)],
                      right: `KES ${own < 0 ? '' : '+'}${own}/L`,
                      rightTone: signTone(own),
                    };
                  })}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
