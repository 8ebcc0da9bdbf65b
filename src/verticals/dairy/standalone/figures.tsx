/*
 * Shows the centre's figures on three screens: where it stands now, the profit of a period and the
 * margin on a litre. Each screen has one load and hands its answer to Held, whose child function
 * fills in what is missing and lays it out. Profit and margin take a result from the answer if it
 * has one and otherwise work it out from its parts. The sign of that result then sets the tone of
 * the figures that belong to it.
 */
import {
  Alerts,
  cents,
  formatDay,
  join,
  Lines,
  Page,
  Rows,
  StatGrid,
  signTone,
  useLoad,
  usePeriod,
} from '../../../kit';
import { dairyMargin, dairyProfit } from '../office/calls';
import { dairyStandaloneDashboard } from './calls';
import { Held } from './held';
import { kes } from './looks';

/** How the centre stands at this moment. */
export function DashboardScreen() {
  // The call's read turns no answer into an empty object, so the fields can be missing here
  // although their type says they are numbers.
  const dashboard = useLoad(dairyStandaloneDashboard, undefined, {
    refused: 'Failed to load dashboard',
  });
  // Missing litres and farmers show as 0, while a missing average or loss shows a dash, since 0
  // would pass for a measurement. A loss of 0 is therefore "0L" in a dim tone, and a larger one is
  // 'bad'. A pending payout of 0 gets the dash too.
  return (
    <Page title="Dashboard">
      <Held load={dashboard} none="No data yet.">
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
      </Held>
    </Page>
  );
}

/** What is left once the farmers and the costs are paid. */
export function ProfitScreen() {
  // The chosen period is a parameter of the load below, so the chips decide which figures are
  // asked for.
  const [period, chips] = usePeriod('week', 'month', 'quarter', 'year');
  const profit = useLoad(dairyProfit, { period }, { refused: 'Failed to load P&L' });
  return (
    <Page title="Profit">
      {chips}
      <Held load={profit}>
        {({ revenue = 0, farmer_cost = 0, expenses = 0, litres_sold, gross_margin, ...more }) => {
          // Used when the answer has no net profit: revenue of 50000 less 32000 for farmers and
          // 8000 of expenses gives 10000. The three parts default to 0, so one that is missing
          // doesn't turn the result into NaN.
          const { net_profit = revenue - farmer_cost - expenses } = more;
          const tone = signTone(net_profit);
          // Litres sold and gross margin are compared with undefined, so a 0 still gets its line;
          // an average price of 0 gets none. The gross margin takes its tone from the net profit
          // and not from its own sign.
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
                  litres_sold !== undefined && { label: 'Litres sold', value: `${litres_sold}L` },
                  more.avg_sell_price && {
                    label: 'Avg sell price',
                    value: `KES ${more.avg_sell_price}/L`,
                  },
                  more.avg_buy_price && {
                    label: 'Avg buy price',
                    value: `KES ${more.avg_buy_price}/L`,
                  },
                  gross_margin !== undefined && {
                    label: 'Gross margin',
                    value: `${gross_margin}%`,
                    strong: true,
                    tone,
                  },
                ]}
              />
            </>
          );
        }}
      </Held>
    </Page>
  );
}

/** What a litre leaves between the farmer and the buyer. */
export function MarginScreen() {
  const margin = useLoad(dairyMargin, {}, { refused: 'Failed to load margin data' });
  return (
    <Page title="Margin">
      <Held load={margin} none="No margin data available.">
        {({ avg_buy_price: buy = 0, avg_sell_price: sell = 0, buyers = [], ...sums }) => {
          // Selling at 60 and buying at 45 leaves 15 a litre, unless the answer brings a margin of
          // its own. The subtraction goes through cents, as decimal prices seldom subtract exactly
          // in floating point.
          const { margin_per_litre: left = cents(sell - buy), gross_profit } = sums;
          // The share is of the selling price: 15 of 60 is "25.0", a text with one decimal. Both
          // prices must be above 0, which also keeps the division from having 0 below the line. It
          // is shown only when the answer has no margin_pct.
          const share = buy > 0 && sell > 0 ? ((left / sell) * 100).toFixed(1) : '—';
          // Margin per litre and margin % share this tone, so the two can't differ in colour.
          const tone = signTone(left);
          // A total that is missing or 0 gets no line in the summary, and the rows by buyer appear
          // only when there are buyers.
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'Avg buy price', value: `KES ${buy}/L` },
                  { label: 'Avg sell price', value: `KES ${sell}/L`, tone: 'good' },
                  { label: 'Margin / litre', value: `KES ${left}`, tone },
                  { label: 'Margin %', value: `${sums.margin_pct ?? share}%`, tone },
                ]}
              />
              <Lines
                label="Summary"
                lines={[
                  sums.total_litres && {
                    label: 'Total litres sold',
                    value: `${sums.total_litres}L`,
                  },
                  sums.total_revenue && {
                    label: 'Total revenue',
                    value: `KES ${sums.total_revenue}`,
                    strong: true,
                    tone: 'good',
                  },
                  sums.total_farmer_cost && {
                    label: 'Total farmer cost',
                    value: `KES ${sums.total_farmer_cost}`,
                  },
                  gross_profit && {
                    label: 'Gross profit',
                    value: `KES ${gross_profit}`,
                    strong: true,
                    tone: signTone(gross_profit),
                  },
                ]}
              />
              {buyers.length ? (
                <Rows
                  label="By buyer"
                  rows={buyers.map(
                    ({ buyer_id, name, litres, sell_price, margin_per_litre: own }) => {
                      // The buyer's own margin goes first, and a 0 there is kept. Without it the
                      // average buying price is taken off this buyer's price: 62 less 45 gives 17.
                      // With no price either it stays undefined.
                      const margin_per_litre = own ?? (sell_price && cents(sell_price - buy));
                      // A plus is written before 0 and above, as in "KES +17/L"; a loss brings its
                      // own minus, as in "KES -3/L". An undefined margin leaves the right side
                      // empty and counts as 0 for the tone.
                      return {
                        key: buyer_id,
                        title: name || String(buyer_id),
                        lines: [
                          join(
                            litres !== undefined && `${litres}L`,
                            sell_price && `KES ${sell_price}/L`,
                          ),
                        ],
                        right:
                          margin_per_litre === undefined
                            ? undefined
                            : `KES ${margin_per_litre < 0 ? '' : '+'}${margin_per_litre}/L`,
                        rightTone: signTone(margin_per_litre ?? 0),
                      };
                    },
                  )}
                />
              ) : null}
            </>
          );
        }}
      </Held>
    </Page>
  );
}
