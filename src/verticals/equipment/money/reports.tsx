/*
 * Shows what the yard takes in a day and what it earns and spends over a period. The takings
 * screen loads one day and shows its totals above its payments. The two profit screens share
 * Statement, which loads equipmentProfit for the chosen period and hands the answer to a pair of
 * functions that pick the revenue and cost lines. Each screen reads different fields of that
 * answer, so a change to its shape has to be checked against both.
 */
import {
  type Line,
  Lines,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  signTone,
  today,
  toNumber,
  useLoad,
  usePeriod,
  useStep,
} from '../../../kit';
import { equipmentProfit, equipmentTakings, type ProfitAnswer } from './calls';

/**
 * Cash has no entry here: the payment row falls back to Cash when the method is missing or not
 * listed.
 */
const METHODS: Record<string, string> = { mpesa: 'M-Pesa', bank: 'Bank' };

/** What came in on one day. */
export function TakingsScreen({ me }: ScreenProps) {
  // The day goes into the load as target_date, so stepping it asks for other takings. The stepper
  // is shown only where may('business', me) agrees; for others the screen stays on the day it
  // opened with.
  const [day, steps] = useStep('day', today(), today());
  const takings = useLoad(equipmentTakings, { target_date: day });
  // The count falls back to 0 when the answer has none. In a row, filter(Boolean) drops a missing
  // reference, so the line reads "M-Pesa - ABC" or plain "Cash", with no loose dash.
  return (
    <RecordList
      title="Daily Takings"
      above={may('business', me) ? steps : null}
      load={takings}
      head={({ cash, mpesa, bank, total, count = 0 }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Cash', value: money(cash) },
              { label: 'M-Pesa', value: money(mpesa) },
              { label: 'Bank', value: money(bank) },
            ]}
          />
          <Lines
            lines={[{ label: `Total (${count} payments)`, value: money(total), strong: true }]}
          />
        </>
      )}
      rows={({ payments }) => payments}
      empty="No payments recorded on this date"
      row={payment => ({
        key: payment.id,
        title: payment.customer_name,
        lines: [
          [METHODS[payment.method ?? ''] ?? 'Cash', payment.reference].filter(Boolean).join(' - '),
        ],
        right: money(payment.amount),
      })}
    />
  );
}

interface StatementProps {
  title: string;
  /**
   * Put before each amount of the statement by money; the two screens pass different spellings.
   */
  currency: string;
  /** What came in, line by line, and what went out; the last line of each is its total. */
  revenue: (answer: Partial<ProfitAnswer>) => [label: string, amount?: number][];
  /**
   * Expense categories are spread in ahead of the fixed lines, so the number of lines varies. The
   * total has to stay last, because it is picked out by position.
   */
  costs: (answer: Partial<ProfitAnswer>) => [label: string, amount?: number][];
}

/**
 * Both column functions get the same answer, so revenue, costs and net profit belong to one
 * period.
 */
function Statement({ title, currency, revenue, costs }: StatementProps) {
  const [period, chips] = usePeriod('month', 'quarter', 'year');
  const profit = useLoad(equipmentProfit, { period });
  // The last line of a list is the strong one. With five pairs that is index 4, and a list of one,
  // such as the net profit, is strong as well.
  const lines = (list: [string, number?][]): Line[] =>
    list.map(([label, amount], i) => ({
      label,
      value: money(amount, currency),
      strong: i === list.length - 1,
    }));
  return (
    <Page title={title}>
      {chips}
      <Loaded load={profit}>
        {answer => {
          // Turned into a number once, so that the figure shown and the tone chosen by its sign
          // rest on the same value.
          const net = toNumber(answer.net_profit);
          const [result] = lines([['Net Profit', net]]);
          return (
            <>
              <Lines label="Revenue" lines={lines(revenue(answer))} />
              <Lines label="Costs" lines={lines(costs(answer))} />
              {result ? <Lines lines={[{ ...result, tone: signTone(net) }]} /> : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** What the yard earned and spent, for the books. */
export const AccountingScreen = () => (
  <Statement
    title="Accounting"
    currency="KSh"
    revenue={answer => [
      ['Hire revenue', answer.hire_revenue],
      ['Damage recovered', answer.damage_recovered],
      ['Cleaning recovered', answer.cleaning_recovered],
      ['Late fees', answer.late_fees],
      ['Total Revenue', answer.total_revenue],
    ]}
    costs={answer => [
      ...Object.entries(answer.expense_by_category ?? {}),
      ['Sub-hire', answer.subhire_cost],
      ['Total Costs', answer.total_cost],
    ]}
  />
);

/** The same, as a profit and loss statement. */
export const ProfitScreen = () => (
  <Statement
    title="Profit & Loss"
    currency="KES"
    revenue={({ revenue = {} }) => [
      ['Hire Revenue', revenue.hire_revenue],
      ['Damage Recovered', revenue.damage_recovered],
      ['Cleaning Charges', revenue.cleaning_charges],
      ['Late Fees', revenue.late_fees],
      ['Total Revenue', revenue.subtotal],
    ]}
    costs={({ costs = {} }) => [
      ...(costs.expenses ?? []).map(({ category, amount }): [string, number?] => [
        category,
        amount,
      ]),
      ['Sub-hire Cost', costs.subhire_cost],
      ['Total Costs', costs.subtotal],
    ]}
  />
);
