/*
 * Turns the figures of the business into five read-only pages: the dashboard, the week's variance,
 * profit and loss, and the reports, built from tiles, lines and bars. Each page loads its answer
 * and draws it inside Loaded, where defaults stand in for parts that were left out. The sums
 * arrive ready in the answers; what is worked out here is mainly percentages, signs and colours.
 * The profit page differs in that its load depends on a period the user picks.
 */
import {
  Alerts,
  Bars,
  join,
  type Line,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  Rows,
  StatGrid,
  Tip,
  useChoice,
  useLoad,
} from '../../../kit';
import {
  carwashReports,
  carwashStandaloneDashboard,
  carwashStandaloneProfit,
  carwashStandaloneVariance,
  type Profit as Sales,
} from './calls';
import { gap } from './looks';

/** What waits for the owner's decision, and how the day and the month go. */
export function DashboardScreen() {
  // Parts of the answer may be absent: lists then count as empty and the car count as 0. The -1
  // used for a missing diff keeps the plus sign away, so an unknown difference is not presented as
  // a gain, while a diff of 0 or more gets its "+". On the forecourt the pill's text follows good
  // and status, but its colour follows whether an attendant is set. The tip stands outside Loaded
  // because it needs nothing from the answer.
  const dashboard = useLoad(carwashStandaloneDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ alerts = [], today, month, queue = [] }) => (
          <>
            <Alerts alerts={alerts} />
            <StatGrid
              stats={[
                { label: 'Cars so far', value: today?.cars ?? 0 },
                { label: 'Collected', value: money(today?.collected), tone: 'good' },
                { label: 'Still owed', value: money(today?.owed), tone: 'warn' },
              ]}
            />
            <Lines
              label="This month"
              lines={[
                { label: 'This month so far', value: money(month?.this_month) },
                { label: 'Same point last month', value: money(month?.last_month), tone: 'dim' },
                {
                  label: 'Difference',
                  value: `${(month?.diff ?? -1) < 0 ? '' : '+'}${money(Math.abs(month?.diff ?? 0))}`,
                  tone: (month?.diff ?? 0) < 0 ? 'warn' : 'good',
                  strong: true,
                },
              ]}
            />
            {queue.length ? (
              <Rows
                label="On the forecourt"
                rows={queue.map(({ plate, service, attendant, status, good }) => ({
                  title: plate,
                  lines: [join(service, attendant || 'nobody on it yet')],
                  pill: {
                    text: good || status === 'in_progress' ? 'In progress' : 'Waiting',
                    ink: attendant ? 'good' : undefined,
                  },
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
      <Tip
        title="Why the gap matters more than the total"
        body="A small shortfall on a large board is one and a half per cent. It is also every Tuesday, and it is always the same shift — which is why the app records who handed over, not just how much."
      />
    </Page>
  );
}

/** What the washes of a week should have brought in, against what was handed over. */
export function VarianceScreen() {
  // The wording further down speaks of "this week", so it holds only as long as 7 days are asked
  // for here.
  const variance = useLoad(carwashStandaloneVariance, { days: 7 });
  return (
    <Page title="Variance">
      <Loaded load={variance}>
        {({ summary, per_person = [], by_day = [] }) => {
          // A missing summary becomes an empty object, so the tiles can still be drawn. A missing
          // cars is left undefined on purpose of the check below, which then drops the line
          // instead of claiming 0 cars. Per person, a board of 5000 with 4800 handed over gives
          // gap(-200) and a warning pill, and equal sums give "Clear". The by_day default covers
          // just undefined, so Array.isArray catches null and other shapes before map is called.
          const { board, collected, diff = 0, cars } = summary ?? {};
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'The board says',
                    value: money(board),
                    sub: cars === undefined ? undefined : `${cars} cars at listed prices`,
                  },
                  {
                    label: 'Handed to you',
                    value: money(collected),
                    sub: 'Cash and M-Pesa together',
                    tone: 'good',
                  },
                  {
                    label: 'Difference',
                    value: money(Math.abs(diff)),
                    sub: diff > 0 ? 'Worth a conversation' : 'All accounted for',
                    tone: diff === 0 ? 'good' : 'warn',
                  },
                ]}
              />
              {per_person.length ? (
                <Rows
                  label="Per person this week"
                  rows={per_person.map(({ name, cars = 0, board: due = 0, handed = 0 }) => ({
                    title: name,
                    lines: [`${cars} cars this week · board ${money(due)}`],
                    right: money(handed),
                    pill:
                      handed === due
                        ? { text: 'Clear', ink: 'good' }
                        : { text: gap(handed - due), ink: 'warn' },
                  }))}
                />
              ) : null}
              <Bars
                label="By day"
                bars={(Array.isArray(by_day) ? by_day : []).map(({ day, collected: amount }) => ({
                  label: day,
                  value: money(amount),
                  amount,
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** How much of the sales is kept, in percent. */
const marginOf = ({ revenue = 0 }: Partial<Sales>, kept = 0) =>
  Math.round((kept / Math.max(1, revenue)) * 100);

/**
 * Lays the sales out as a column that runs from the total down to the net profit. Each amount is
 * taken from the answer as it stands; nothing is subtracted here, so the lines agree with each
 * other only if the answer does. The percentages are the one thing calculated, by marginOf.
 */
function salesToProfit(sales: Partial<Sales>): Line[] {
  const { revenue, cost_of_sales, gross_profit, commission, other_expenses, net_profit } = sales;
  // Puts the minus sign in front itself, so a cost has to arrive as a positive amount. The default
  // sits before a required parameter and still works, since an undefined cost is passed explicitly
  // and becomes 0.
  const cost = (label: string, amount = 0, note: string) => ({
    label,
    value: `− ${money(amount)}`,
    note,
    tone: 'warn',
  });
  // Adds the share of the sales to a profit line: 60,000 kept of a revenue of 80,000 is 0.75,
  // noted as "75% of sales". marginOf divides by at least 1, so a period without sales and without
  // profit gives 0% and not NaN.
  const kept = (label: string, amount = 0, tone?: string) => ({
    label,
    value: money(amount),
    note: `${marginOf(sales, amount)}% of sales`,
    tone,
    strong: true,
  });
  // The order is that of the subtraction: gross profit follows the cost of sales, and net profit
  // follows the commission and the other expenses. Moving a line would make the column read
  // wrongly, though no figure would change.
  return [
    { label: 'Total sales', value: money(revenue), note: 'Washes', strong: true },
    cost('Cost of sales', cost_of_sales, 'Consumables'),
    kept('Gross profit', gross_profit),
    cost('Commission', commission, 'Paid to attendants'),
    cost('Other expenses', other_expenses, 'Rent, water, power'),
    kept('Net profit', net_profit, 'good'),
  ];
}

/** What is left of the sales once everything is paid. */
export function ProfitScreen() {
  // The keys today, week and month are the values period can take, and the words beside them are
  // what the chips show. The chips are drawn outside Loaded, so they do not depend on the answer
  // they select.
  const [period, chips] = useChoice('month', { today: 'Today', week: 'Week', month: 'Month' });
  // The key of the chosen chip goes out as it is, so renaming one above also changes what is asked
  // for.
  const profit = useLoad(carwashStandaloneProfit, { period });
  return (
    <Page title="Profit & loss">
      {chips}
      <Loaded load={profit}>
        {answer => {
          // An answer without a single field has nothing to report, and drawing it would fill the
          // page with zeros that look like real results.
          if (!Object.keys(answer).length) return null;
          // The default of 0 serves the comparisons, while the sign is decided on the field
          // itself. A change of 12 reads "+12%", -5 brings its own minus as "-5%", a true 0 reads
          // "+0%", and a missing value reads "0%" without a sign.
          const { vs_last_period: change = 0, expense_split = [] } = answer;
          // The cash block appears when at least one of the two sums is set and not 0. In the bars
          // above it, w is text that starts with a number: parseFloat makes 42 of "42%", while v
          // is shown as it comes.
          const { cash_in_hand, credit_owed, credit_warn } = answer;
          return (
            <>
              <Lines lines={salesToProfit(answer)} />
              <StatGrid
                stats={[
                  {
                    label: 'Net margin',
                    value: `${marginOf(answer, answer.net_profit)}%`,
                    sub: 'Every 100 shillings keeps this much',
                    tone: 'good',
                  },
                  {
                    label: 'Break even at',
                    value: money(answer.break_even),
                    sub: 'Sales needed to cover everything',
                  },
                  {
                    label: 'Against last period',
                    value: `${answer.vs_last_period === undefined || change < 0 ? '' : '+'}${change}%`,
                    sub: 'Same period before',
                    tone: change < 0 ? 'warn' : 'good',
                  },
                ]}
              />
              <Bars
                label="Where it went"
                bars={expense_split.map(({ k, v, w, meta, fill }) => ({
                  label: k,
                  value: v,
                  share: Number.parseFloat(w),
                  note: meta,
                  tone: fill,
                }))}
              />
              {cash_in_hand || credit_owed ? (
                <Lines
                  label="Cash, and what is still out there"
                  lines={[
                    { label: 'In the drawer and bank', value: money(cash_in_hand) },
                    {
                      label: 'Owed to you — credit customers',
                      value: money(credit_owed),
                      tone: 'warn',
                    },
                  ]}
                />
              ) : null}
              <Tip tone="warn" title={credit_warn} />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** What sells, when people come and how they pay, this week. */
export function ReportsScreen() {
  // The three lists are taken out by name and the single figures stay in now. In the first chart
  // the bar follows the number of cars although the text beside it is the revenue, so a cheap
  // service with many cars can have the longest bar; the payment chart uses the money for both.
  // The closing note needs all three lists to be empty, as one filled chart is already a report.
  const week = useLoad(carwashReports);
  return (
    <Page title="Reports">
      <Loaded load={week}>
        {({ service_mix = [], by_hour = [], payment_split = [], ...now }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Average ticket', value: money(now.avg_ticket) },
                { label: 'Repeat customers', value: `${now.repeat_pct ?? 0}%`, tone: 'good' },
                { label: 'Busiest day', value: now.busiest_day || '—' },
              ]}
            />
            <Bars
              label="What sells"
              bars={service_mix.map(({ service_name, cars, revenue }) => ({
                label: service_name,
                value: money(revenue),
                amount: cars,
                note: `${cars} cars`,
              }))}
            />
            <Bars
              label="When they come"
              bars={by_hour.map(({ hour, cars }) => ({
                label: hour,
                value: `${cars} cars`,
                amount: cars,
              }))}
            />
            <Bars
              label="How they pay"
              bars={payment_split.map(({ method, amount }) => ({
                label: method,
                value: money(amount),
                amount,
              }))}
            />
            {service_mix.length || by_hour.length || payment_split.length ? null : (
              <Note>Not enough data for reports yet.</Note>
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
}
