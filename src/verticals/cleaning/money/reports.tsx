/*
 * Draws two monthly reports from the same profit answer: profit and loss, and an estimate of tax.
 * A shared frame holds the month, loads the answer for it and hands that to a function given as
 * children, which does the sums and returns the lines. The reports themselves keep no state.
 */
import type { ReactNode } from 'react';
import {
  humanize,
  Lines,
  Loaded,
  money,
  Page,
  StatGrid,
  signTone,
  Tip,
  toNumber,
  useLoad,
} from '../../../kit';
import { useMonth } from '../looks';
import { cleaningProfit, type Profit } from './calls';

/**
 * The answer is typed as partial, so a report must do without any of its fields. Those below put
 * the totals through `toNumber` before subtracting them.
 */
interface MonthReportProps {
  title: string;
  children: (answer: Partial<Profit>) => ReactNode;
}

/**
 * Stepping the month changes what the load is asked for, so the report follows without a button.
 * The steps stand outside `Loaded`, so another month can be chosen while one is loading or has
 * failed.
 */
function MonthReport(props: MonthReportProps) {
  const [period, steps] = useMonth();
  const profit = useLoad(cleaningProfit, period);
  return (
    <Page title={props.title}>
      {steps}
      <Loaded load={profit}>{props.children}</Loaded>
    </Page>
  );
}

export const ProfitLossScreen = () => (
  <MonthReport title="Profit & Loss">
    {({ total_revenue, total_expenses, revenue, expenses }) => {
      // Revenue of 50000 and expenses of 62000 give -12000, and `signTone` chooses the tone from
      // that result. The net rests on the two totals, not on the lines by service and category, so
      // it agrees with the totals shown even if the lines do not add up to them.
      const net = toNumber(total_revenue) - toNumber(total_expenses);
      return (
        <>
          <StatGrid stats={[{ label: 'Net Profit', value: money(net), tone: signTone(net) }]} />
          <Lines
            label="Revenue"
            lines={[
              ...(revenue?.by_service ?? []).map(({ name, amount }) => ({
                label: name,
                value: money(amount),
                tone: 'good',
              })),
              { label: 'Total Revenue', value: money(total_revenue), strong: true },
            ]}
          />
          <Lines
            label="Expenses"
            lines={[
              ...(expenses?.by_category ?? []).map(({ category, amount }) => ({
                label: humanize(category),
                value: money(amount),
                tone: 'bad',
              })),
              { label: 'Total Expenses', value: money(total_expenses), strong: true },
            ]}
          />
        </>
      );
    }}
  </MonthReport>
);

/** So many percent, in whole shillings. */
const share = (amount: number, percent: number) => money(Math.round((amount * percent) / 100));

export const TaxScreen = () => (
  <MonthReport title="Tax Computation">
    {answer => {
      const revenue = toNumber(answer.total_revenue);
      const expenses = toNumber(answer.total_expenses);
      // A loss counts as no income, so the tax cannot fall below zero: 50000 less 62000 gives 0.
      // With revenue of 100000 and expenses of 40000 it is 60000, and the 30 percent shown is
      // 18000. It stays a number here because `share` returns formatted text, which is no use for
      // further sums.
      const taxable = Math.max(0, revenue - expenses);
      const vat = share(revenue, 16);
      return (
        <>
          <Lines
            label="VAT (16%)"
            lines={[
              { label: 'Total Revenue (VAT-inclusive)', value: money(revenue) },
              { label: 'Output VAT (16%)', value: vat, tone: 'bad' },
              { label: 'Net VAT Payable', value: vat, tone: 'bad', strong: true },
            ]}
          />
          <Lines
            label="Income Tax (30%)"
            lines={[
              { label: 'Gross Revenue', value: money(revenue), tone: 'good' },
              { label: 'Allowable Expenses', value: `(${money(expenses)})`, tone: 'bad' },
              { label: 'Taxable Income', value: money(taxable) },
              {
                label: 'Estimated Tax (30%)',
                value: share(taxable, 30),
                tone: 'bad',
                strong: true,
              },
            ]}
          />
          <Tip
            tone="warn"
            title="This is an estimate only."
            body="Consult your accountant for accurate tax filing. Tax rates may vary based on your registration status."
          />
        </>
      );
    }}
  </MonthReport>
);
