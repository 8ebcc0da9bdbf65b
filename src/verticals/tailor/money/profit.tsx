import {
  Bars,
  type Line,
  Lines,
  Loaded,
  Note,
  Page,
  plural,
  Rows,
  StatGrid,
  signTone,
  today,
  toNumber,
  useChoice,
  useLoad,
  usePeriod,
  wholeMoney,
} from '../../../kit';
import { tailorProfit } from './calls';

/** This year and the two before it. */
function useYear() {
  const now = Number(today().slice(0, 4));
  const [year, chips] = useChoice(
    String(now),
    Object.fromEntries([now - 2, now - 1, now].map(one => [one, String(one)])),
    'Year',
  );
  return [Number(year), chips] as const;
}

const signed = (amount = 0) =>
  amount < 0 ? `− ${wholeMoney(Math.abs(amount))}` : wholeMoney(amount);
const spent = (label: string, amount = 0): Line => ({ label, value: signed(-amount) });
const kept = (label: string, amount = 0, percent = 0): Line => ({
  label: `${label} · ${wholePercent(percent)}`,
  value: signed(amount),
  tone: signTone(amount),
  strong: true,
});

/** Halves go away from zero: -12.5 is -13. */
const wholePercent = (percent: number) =>
  `${Math.sign(percent) * Math.round(Math.abs(percent)) || 0}%`;

/** What the collected jobs brought, and what was left of it. */
export function ProfitScreen() {
  const [period, periods] = usePeriod('month', 'quarter', 'year');
  const [year, years] = useYear();
  const report = useLoad(tailorProfit, period === 'year' ? { period, year } : { period });
  return (
    <Page title="Profit & Loss">
      {periods}
      {period === 'year' ? years : null}
      <Loaded load={report}>
        {({ job_count, cost_overhead = 0, expenses = 0, periods: parts = [], ...sums }) =>
          // What stays of an order that was called off is a sale without a job.
          job_count || sums.revenue ? (
            <>
              <Lines
                lines={[
                  { label: 'Total sales', value: signed(sums.revenue), strong: true },
                  spent('Materials', sums.cost_materials),
                  spent('Labour', sums.cost_labour),
                  ...(cost_overhead > 0 ? [spent('Overhead', cost_overhead)] : []),
                  kept('Gross profit', sums.gross_profit, sums.gross_margin_pct),
                  ...(expenses > 0 ? [spent('Expenses', expenses)] : []),
                  kept('Net profit', sums.net_profit, sums.net_margin_pct),
                ]}
              />
              <Note>
                {period === 'year'
                  ? `${plural(job_count, 'job')} collected in ${year}`
                  : `${plural(job_count, 'job')} collected this ${period}`}
              </Note>
              <Bars
                label="Monthly trend"
                bars={parts.map(({ label, revenue, profit }) => ({
                  label: label.split(' ')[0] ?? label,
                  value: wholeMoney(revenue),
                  amount: Math.max(0, revenue),
                  tone: signTone(profit),
                }))}
              />
            </>
          ) : (
            <Note>No completed jobs yet. Revenue starts when the first job is collected.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

const TAX_RATE = 0.01;

/** The turnover tax of a year. */
export function TaxScreen() {
  const [year, years] = useYear();
  const report = useLoad(tailorProfit, { period: 'year', year });
  return (
    <Page title="Turnover tax">
      {years}
      <Loaded load={report} failed="Could not load tax data">
        {({ revenue = 0, job_count, periods = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Annual revenue', value: wholeMoney(revenue) },
                { label: 'Turnover tax (1%)', value: wholeMoney(revenue * TAX_RATE) },
                { label: 'Jobs collected', value: toNumber(job_count) },
              ]}
            />
            <Rows
              label="Monthly breakdown"
              rows={periods.map(part => ({
                title: part.label,
                right: wholeMoney(part.revenue),
                under: `Tax: ${wholeMoney(toNumber(part.revenue) * TAX_RATE)}`,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
