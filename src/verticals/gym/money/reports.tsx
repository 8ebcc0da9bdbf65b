/*
 * Draws three reports on the gym's income: recurring revenue by plan, profit for a period, and the
 * share of billed money collected each month. Each screen loads one ready-made answer and formats
 * it. Sums, margins and rates are taken over and not worked out again, so the figures on a page
 * agree only as far as the answer does. Colours are the one thing decided here.
 */
import {
  Bars,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  plural,
  RecordList,
  StatGrid,
  signTone,
  useChoice,
  useLoad,
} from '../../../kit';
import { gymCollectionRate, gymMrr, gymProfit, type Period } from './calls';

/** What the running memberships bring in a month, plan by plan. */
export function RecurringRevenueScreen() {
  // A single answer feeds both parts of the page: the total goes to the head and the plans to the
  // rows. The number of active plans is counted from those rows, with an empty list standing in if
  // they are missing.
  const mrr = useLoad(gymMrr);
  return (
    <RecordList
      title="Recurring revenue"
      load={mrr}
      failed="Could not load MRR"
      head={({ total_mrr, plans = [] }) => (
        <StatGrid
          stats={[
            {
              label: 'Monthly Recurring Revenue',
              value: money(total_mrr),
              tone: 'good',
              sub: `${plural(plans.length, 'plan')} active`,
            },
          ]}
        />
      )}
      rows={answer => answer.plans}
      empty="No plans with active members"
      row={plan => ({
        title: plan.name,
        lines: [plural(plan.members, 'member'), `Monthly eq. ${money(plan.monthly_equivalent)}`],
        right: money(plan.mrr),
        rightTone: 'good',
      })}
    />
  );
}

/** What is left of the sales after all costs. */
export function ProfitScreen() {
  // Typing the choice as Period ties the chip keys to what the request accepts, so the chosen key
  // can be sent without conversion.
  const [period, chips] = useChoice<Period>('month', {
    month: 'This month',
    quarter: 'This quarter',
    year: 'This year',
  });
  // The period is part of the request, since the sums for a quarter cannot be derived from those
  // for a month.
  const profit = useLoad(gymProfit, { period });
  return (
    <Page title="Profit">
      {chips}
      <Loaded load={profit}>
        {({ net_profit = 0, ...sums }) => {
          // One tone serves both net lines, so that profit and margin cannot differ in colour. A
          // missing net profit counts as 0 here, which gives signTone and money a number to work
          // with.
          const tone = signTone(net_profit);
          return (
            <Lines
              lines={[
                { label: 'Total sales', value: money(sums.total_sales), strong: true },
                { label: 'Cost of sales', value: money(sums.cost_of_sales) },
                { label: 'Gross profit', value: money(sums.gross_profit), strong: true },
                { label: 'Gross margin', value: `${sums.gross_margin_pct}%` },
                { label: 'Total expenses', value: money(sums.total_expenses) },
                { label: 'Net profit', value: money(net_profit), strong: true, tone },
                { label: 'Net margin', value: `${sums.net_margin_pct}%`, tone },
              ]}
            />
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * How many months the collection chart asks for. It is fixed, as the screen offers no choice.
 */
const MONTHS = 6;

/** What members should have paid, month by month, and what came. */
export function CollectionRateScreen() {
  // Each month's rate is renamed to share further down, because `rate` already holds this load. It
  // is used twice, as the text and as the size of the bar, and it sets the tone: 90 is good, 89 is
  // warn. The amounts in the note explain the percentage but do not enter into it.
  const rate = useLoad(gymCollectionRate, { months: MONTHS });
  return (
    <Page title="Collection rate">
      <Loaded load={rate}>
        {({ bars = [] }) => (
          <Bars
            empty="No collection data yet"
            bars={bars.map(({ month, rate: share, collected, billed }) => ({
              label: month,
              value: `${share}%`,
              share,
              tone: share >= 90 ? 'good' : 'warn',
              note: `${money(collected)} of ${money(billed)} billed`,
            }))}
          />
        )}
      </Loaded>
      <Note>The money you lose here is not arrears, it is members who quietly stopped.</Note>
    </Page>
  );
}
