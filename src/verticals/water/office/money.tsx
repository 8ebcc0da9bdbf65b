/*
 * Draws three money screens: the day's takings, the expenses with a form for adding one, and the
 * profit over a chosen period. Each has its own load and they share no state. Sums and margins
 * arrive worked out and are only formatted here, so a total and the parts shown beneath it agree
 * only if the answer does. The expense form is the one place that sends a record.
 */
import {
  EntryForm,
  FormCard,
  formatDay,
  formatNumber,
  humanize,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  SectionLabel,
  StatGrid,
  signTone,
  toNumber,
  useLoad,
  usePeriod,
  wholeMoney,
} from '../../../kit';
import { named } from '../looks';
import { waterDay, waterExpense, waterExpenses, waterProfit } from './calls';

/** What came in today, and how. */
export function MoneyScreen() {
  // The page line needs the date outside `Loaded`, where the answer may not be there yet, hence
  // the check on `day.data` before the date is formatted.
  const day = useLoad(waterDay);
  // The day's sales are split twice, by payment method and by channel. These are two views of the
  // same money and must not be added together. `rounds` defaults to an empty list so that its
  // length can be read, and an empty list drops the block. The closing note wants a total of
  // exactly 0, so a missing total does not bring it up.
  return (
    <Page title="Today's money" line={day.data?.date && formatDay(day.data.date)}>
      <Loaded load={day}>
        {({ rounds = [], ...today }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Total sales',
                  value: money(today.total_sales),
                  sub: `${today.sale_count ?? 0} sales today`,
                  tone: 'good',
                },
              ]}
            />
            <StatGrid
              label="By payment method"
              stats={[
                { label: 'Cash', value: money(today.cash_total) },
                { label: 'M-Pesa', value: money(today.mpesa_total) },
                { label: 'On account', value: money(today.on_account_total) },
              ]}
            />
            <StatGrid
              label="By channel"
              stats={[
                {
                  label: 'Walk-in',
                  value: money(today.walk_in_total),
                  sub: `${today.walk_ins ?? 0} sales`,
                },
                {
                  label: 'Delivery',
                  value: money(today.delivery_total),
                  sub: `${today.deliveries ?? 0} drops`,
                },
              ]}
            />
            {rounds.length ? (
              <Rows
                label="Per round"
                rows={rounds.map(round => ({
                  key: round.round_id,
                  title: round.rider_name,
                  lines: [`Litres ${formatNumber(round.litres_delivered)}L`],
                  right: money(round.cash_collected),
                  under: 'Cash collected',
                }))}
              />
            ) : null}
            <StatGrid
              label="Account payments"
              stats={[
                { label: 'Received today', value: money(today.payments_today), tone: 'good' },
                { label: 'Total owing', value: money(today.total_owing), tone: 'bad' },
              ]}
            />
            {today.total_sales === 0 ? <Note>No sales today</Note> : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * These keys are the category values the form works with. 'other' has to stay in the list, because
 * the form starts on it. The expense list runs a category through `humanize` instead of looking it
 * up here, so an entry whose category has since been taken out can still be shown.
 */
const CATEGORIES = named(
  'electricity',
  'water_bill',
  'filters',
  'membranes',
  'chemicals',
  'fuel',
  'transport',
  'wages',
  'rent',
  'permits',
  'licences',
  'marketing',
  'container_replacement',
  'other',
);

/** What the station spends. */
export function ExpensesScreen() {
  // The form and the list use different calls: `waterExpense` records and `waterExpenses` reads.
  const expenses = useLoad(waterExpenses);
  // No `rows` is given, since a `listCall` supplies the list itself; the quality tests, loaded
  // with a plain `call`, have to pick theirs out of the answer. The done message ignores the
  // call's answer, for which `waterExpense` declares no type, and takes the amount from its second
  // argument.
  return (
    <RecordList
      title="Record expense"
      line="Electricity, filters, wages, rent and more."
      above={
        <FormCard>
          <EntryForm
            fields={{
              category: { label: 'Category', options: CATEGORIES, start: 'other', stays: true },
              amount: {
                label: 'Amount (KSh)',
                kind: 'amount',
                hint: '0',
                need: true,
              },
              description: { label: 'Description (optional)', hint: 'Brief note...' },
            }}
            call={waterExpense}
            button="Record expense"
            busyLabel="Recording..."
            done={(_, { amount }) => ['Expense recorded', money(amount)]}
          />
        </FormCard>
      }
      load={expenses}
      head={() => <SectionLabel>Recent expenses</SectionLabel>}
      empty="No expenses recorded yet"
      row={({ id, category, date, description, amount }) => ({
        key: id,
        title: humanize(category),
        lines: [join(formatDay(date), description)],
        right: wholeMoney(amount),
      })}
    />
  );
}

/**
 * The value goes through `toNumber` because `toFixed` exists only on numbers. It is already a
 * percentage and is not multiplied by 100: 23.456 reads as 23.5% margin.
 */
const percent = (value: unknown) => `${toNumber(value).toFixed(1)}% margin`;
/**
 * The loose comparison catches null and undefined but not 0, so 0 prints as KSh 0.00 and 1.5 as
 * KSh 1.50. The caller supplies the text for a missing figure, since only a missing cost calls for
 * a hint about production.
 */
const perLitre = (value: number | null | undefined, none: string) =>
  value == null ? none : `KSh ${value.toFixed(2)}`;

/** What is left of the sales, over a day or a year. */
export function ProfitScreen() {
  // The same value goes into the request and into the 'vs last' labels, so those labels always
  // name the chosen span. The chips are drawn outside `Loaded`, which keeps them in reach whatever
  // state the report is in.
  const [period, chips] = usePeriod();
  const profit = useLoad(waterProfit, { period });
  // The dates in the heading come from the answer, not from the chips. The brackets around cost of
  // sales and overheads are added here to mark amounts taken off. The block per litre goes only
  // when both figures are missing; if one is there, the other shows its N/A text. A missing change
  // counts as 0 and gets a plus sign.
  return (
    <Page title="Profit & loss">
      {chips}
      <Loaded load={profit}>
        {({ cost_per_litre, revenue_per_litre, prev_period_delta = 0, ...report }) => (
          <>
            <Lines
              label={`${formatDay(report.date_from)} — ${formatDay(report.date_to)}`}
              lines={[
                { label: 'Total sales', value: money(report.total_sales) },
                { label: 'Cost of sales', value: `(${money(report.cost_of_sales)})`, tone: 'bad' },
                {
                  label: 'Gross profit',
                  value: money(report.gross_profit),
                  note: percent(report.gross_margin_pct),
                  strong: true,
                },
                { label: 'Overheads', value: `(${money(report.total_expenses)})`, tone: 'bad' },
                {
                  label: 'Net profit',
                  value: money(report.net_profit),
                  note: percent(report.net_margin_pct),
                  tone: signTone(report.net_profit),
                  strong: true,
                },
              ]}
            />
            {cost_per_litre == null && revenue_per_litre == null ? null : (
              <StatGrid
                label="Per litre"
                stats={[
                  {
                    label: 'Cost per litre',
                    value: perLitre(cost_per_litre, 'N/A — record production first'),
                  },
                  { label: 'Revenue per litre', value: perLitre(revenue_per_litre, 'N/A') },
                ]}
              />
            )}
            <StatGrid
              label="Cash position"
              stats={[
                {
                  label: 'Owed to business (arrears)',
                  value: money(report.owed_to_business),
                  tone: 'bad',
                },
              ]}
            />
            <StatGrid
              label={`vs last ${period}`}
              stats={[
                { label: `Last ${period} net`, value: money(report.prev_period_net) },
                {
                  label: 'Change',
                  value: `${prev_period_delta < 0 ? '' : '+'}${money(prev_period_delta)}`,
                  tone: signTone(prev_period_delta),
                },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
