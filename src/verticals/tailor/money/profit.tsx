/*
 * Reports what collected jobs earned over time: a profit and loss statement, the turnover tax and
 * a comparison by year. The first two read the profit report, whose sums arrive ready, and differ
 * in the period they ask for. The year screen instead loads the collected orders and adds them up
 * here. Small helpers at the top give the lines of the statement their signs, tones and
 * percentages.
 */
import {
  Bars,
  type Line,
  Lines,
  Loaded,
  Note,
  Page,
  parseDay,
  plural,
  Rows,
  StatGrid,
  signTone,
  sum,
  today,
  toNumber,
  useChoice,
  useLoad,
  usePeriod,
  wholeMoney,
} from '../../../kit';
import { COLLECTED, tailorOrders, takenOn } from '../orders';
import { tailorProfit } from './calls';

/**
 * The minus is written by hand before the absolute amount, so -250 shows as a minus, a space and
 * 250. A missing amount counts as 0.
 */
const signed = (amount = 0) =>
  amount < 0 ? `− ${wholeMoney(Math.abs(amount))}` : wholeMoney(amount);
/**
 * Costs arrive as positive numbers and are turned here, so 400 of materials reads as a deduction.
 */
const spent = (label: string, amount = 0): Line => ({ label, value: signed(-amount) });
/**
 * A result line: the percentage goes into the label, and the tone follows the sign of the amount,
 * not of the percentage.
 */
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
  // The hook gives the chosen period and the control that changes it. The answer has a field
  // called periods as well, which is renamed to parts below so that it doesn't hide the control.
  const [period, periods] = usePeriod('month', 'quarter', 'year');
  // The chosen period is part of the request. In the trend, a month with negative revenue gets a
  // bar of 0 while its text keeps the real figure, and a label such as "Jan 2025" is cut to "Jan".
  const report = useLoad(tailorProfit, { period });
  return (
    <Page title="Profit & Loss">
      {periods}
      <Loaded load={report}>
        {({ job_count, cost_overhead = 0, expenses = 0, periods: parts = [], ...sums }) =>
          job_count ? (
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
              <Note>{`${plural(job_count, 'job')} collected this ${period}`}</Note>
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

/**
 * The label on the tax screen spells out 1% by itself, so the two must change together. Revenue of
 * 1,200,000 gives a tax of 12,000.
 */
const TAX_RATE = 0.01;

/** The turnover tax of this year. */
export function TaxScreen() {
  // Fixed to the year, so there is no period to choose. The tax is taken on revenue, before any
  // cost.
  const report = useLoad(tailorProfit, { period: 'year' });
  return (
    <Page title="Turnover tax">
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

/** What the orders of one year brought: this one or the two before it. */
export function YearScreen() {
  // The date text starts with its four-digit year.
  const now = Number(today().slice(0, 4));
  // The choice works with text, so year is a string. Keys that look like whole numbers are listed
  // in rising order, which puts the oldest year first.
  const [year, years] = useChoice(
    String(now),
    Object.fromEntries([now - 2, now - 1, now].map(one => [one, String(one)])),
    'Year',
  );
  // The year is not part of the request: choosing another one only filters the orders already
  // loaded.
  const orders = useLoad(tailorOrders, COLLECTED);
  return (
    <Page title="Orders by year" line="Collected orders, by the year in which they were taken in.">
      {years}
      <Loaded load={orders}>
        {list => {
          // An order counts for the year in which it was taken in, so one taken in December and
          // collected in January belongs to the earlier year. The number is made into text to
          // match the choice.
          const jobs = list.filter(one => String(parseDay(takenOn(one)).getFullYear()) === year);
          // Kept apart because both the figure and its tone need it.
          const margin = sum(jobs, one => one.margin);
          return (
            <StatGrid
              stats={[
                { label: 'Jobs', value: jobs.length },
                { label: 'Sales', value: wholeMoney(sum(jobs, one => one.quoted_price)) },
                { label: 'Cost', value: wholeMoney(sum(jobs, one => one.total_cost)) },
                { label: 'Margin', value: wholeMoney(margin), tone: signTone(margin) },
              ]}
            />
          );
        }}
      </Loaded>
    </Page>
  );
}
