/*
 * Shows how jobs and the business did, in four read-only screens: jobs that cost more than quoted,
 * margins by job, profit by period, and material prices that moved. Each loads one answer and maps
 * it to rows or lines, with the sums mostly done by the server. Two of them let the period be
 * chosen, and it goes straight into the parameters of the load. The two job lists lead on to the
 * detail of a job.
 */
import {
  formatDay,
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  signTone,
  titled,
  useLoad,
  usePeriod,
} from '../../kit';
import { type Figures, jobBelowQuote, jobPriceImpact, jobProfit, jobProfitability } from './calls';
import { WALK_IN } from './looks';

/**
 * The loss is worked out here, while the margin is shown as it came: a job quoted at 1000 that
 * cost 1250 reads "Loss: 250", written as money. An amount left out of the answer counts as 0.
 */
export const BelowQuoteScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Jobs Below Quote"
    line="Jobs where actual cost exceeded the quoted price"
    load={useLoad(jobBelowQuote)}
    rows={answer => answer.jobs}
    empty="No jobs below quote. Your margins are healthy."
    emptyTone="good"
    row={({ id, name, customer, quoted_price = 0, actual_cost = 0, margin_pct }) => ({
      key: id,
      title: name,
      tint: 'bad',
      lines: [
        customer || WALK_IN,
        `Quoted ${money(quoted_price)}`,
        `Actual Cost ${money(actual_cost)}`,
      ],
      right: `Loss: ${money(actual_cost - quoted_price)}`,
      rightTone: 'bad',
      under: `Margin ${margin_pct}%`,
      underTone: 'bad',
      // The name `jobId` has to match the `ids` that the screen table lists for this route.
      onPress: () => go('jc-job-detail', { jobId: id }),
    })}
  />
);

/**
 * The period from the chips is a parameter of the load, so the averages at the head and the rows
 * below come from the same answer and speak of the same time. A job without a customer shows as
 * WALK_IN, and one without a template as Custom.
 */
export function ProfitabilityScreen({ go }: ScreenProps) {
  const [period, chips] = usePeriod('week', 'month', 'year');
  return (
    <RecordList
      title="Job Profitability"
      above={chips}
      load={useLoad(jobProfitability, { period })}
      rows={answer => answer.jobs}
      head={({ avg_margin = 0, below_quote_count = 0 }) => (
        <StatGrid
          stats={[
            { label: 'Avg Margin', value: `${avg_margin}%` },
            { label: 'Below Quote', value: below_quote_count, tone: 'bad' },
          ]}
        />
      )}
      row={({ id, name, customer, template, quoted, actual_cost, margin_pct }) => ({
        key: id,
        title: name,
        lines: [
          `${customer || WALK_IN} | ${template || 'Custom'}`,
          `Quoted: ${money(quoted)}`,
          `Cost: ${money(actual_cost)}`,
        ],
        right: `${margin_pct}%`,
        rightTone: signTone(margin_pct),
        onPress: () => go('jc-job-detail', { jobId: id }),
      })}
    />
  );
}

/** What was earned and spent, beside the period before. */
export function ProfitScreen() {
  // Expenses and the prior period are taken out of the answer by name, and what remains, `now`,
  // holds the current figures that the lines look up by key.
  const [period, chips] = usePeriod('week', 'month', 'year');
  return (
    <Page title="Profit Report">
      {chips}
      <Loaded load={useLoad(jobProfit, { period })}>
        {({ expenses_breakdown: spent = [], prior_period: prior, ...now }) => {
          // Builds one line from the key of a figure, so that the present value and the earlier
          // one are written alike. `more` is spread last and can therefore replace anything set
          // before it.
          const line = (label: string, name: keyof Figures, more = {}) => {
            // The unit hangs on the key: `gross_margin` of 32 becomes "32%", while `gross_profit`
            // goes through money. A new percentage needs a key that ends in "margin", or it is
            // shown as an amount. A figure that is absent counts as 0.
            const write = (value = 0) => (name.endsWith('margin') ? `${value}%` : money(value));
            // Only an absent figure drops the note. An earlier value of 0 is still shown, since it
            // is something to compare with.
            const note = prior?.[name] === undefined ? undefined : `prev: ${write(prior[name])}`;
            return { label, value: write(now[name]), note, ...more };
          };
          return (
            <>
              <Lines
                lines={[
                  line('Sales', 'sales'),
                  line('Cost of Sales', 'cost_of_sales', { tone: 'bad' }),
                  line('Gross Profit', 'gross_profit', { strong: true }),
                  line('Gross Margin', 'gross_margin'),
                ]}
              />
              {spent.length ? (
                <Lines
                  label="Expenses"
                  lines={spent.map(({ category, amount }) => ({
                    label: titled(category),
                    value: money(amount),
                  }))}
                />
              ) : null}
              <Lines
                lines={[
                  line('Net Profit', 'net_profit', {
                    strong: true,
                    tone: signTone(now.net_profit),
                  }),
                  line('Net Margin', 'net_margin'),
                ]}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** Which templates a new price of a material eats into. */
export const PriceImpactScreen = () => (
  <RecordList
    title="Price Impact"
    line="How material price changes affect your templates"
    load={useLoad(jobPriceImpact)}
    rows={answer => answer.changes}
    empty="No price changes recorded yet."
    row={({
      material,
      pct_change = 0,
      old_price,
      new_price,
      date,
      affected_templates: all = [],
    }) => ({
      title: material,
      lines: [
        `${money(old_price)} --> ${money(new_price)}`,
        date && formatDay(date),
        all.length && `Affected Templates: ${all.map(({ name }) => name).join(', ')}`,
      ],
      right: `${pct_change > 0 ? '+' : ''}${pct_change}%`,
      rightTone: pct_change > 0 ? 'bad' : 'good',
    })}
  />
);
