/*
 * Shows four reports from the office calls: profit, margin per litre, tax and the audit log. Three
 * of them put chips above the answer, whose choice goes into the request, while the tax report
 * sends nothing and reads its period from the answer. The money figures come reckoned from the
 * server. What is decided here is mostly how they look: the sign, the tone and the wording.
 */
import {
  formatMoment,
  join,
  Lines,
  Loaded,
  money,
  Page,
  plural,
  RecordList,
  StatGrid,
  signTone,
  Tip,
  titled,
  toNumber,
  useChoice,
  useLoad,
  usePeriod,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { daysOf, litres, netMoney } from '../looks';
import { lastMonth, thisMonth, thisYear } from '../periods';
import { dairyAudit, dairyMargin, dairyProfit, dairyTax } from './calls';

/** What the centre keeps of its milk money. */
export function ProfitScreen() {
  const [period, chips] = usePeriod();
  // The days under the title come from the answer, not from the chips, so they tell which span the
  // server really used.
  const profit = useLoad(dairyProfit, { period });
  return (
    <Page title="Profit & Loss" line={daysOf(profit.data?.date_from, profit.data?.date_to)}>
      {chips}
      <Loaded load={profit}>
        {({ net_profit = 0, margin = 0, ...sums }) => {
          // The tone follows the sign of the net profit and is shared by the banner and the last
          // line, so the two cannot differ. A missing profit counts as 0.
          const tone = signTone(net_profit);
          // Costs and expenses arrive as positive amounts and get their minus sign only in the
          // text. A negative one would show two signs.
          return (
            <>
              <Tip
                tone={tone}
                title={`Net Profit ${money(net_profit)}`}
                body={`Margin: ${margin}%`}
              />
              <Lines
                lines={[
                  { label: 'Revenue (buyer sales)', value: money(sums.revenue), tone: 'good' },
                  { label: 'Farmer costs', value: `-${money(sums.farmer_cost)}`, tone: 'bad' },
                  { label: 'Gross Profit', value: money(sums.gross_profit), strong: true },
                  {
                    label: 'Expenses (inputs)',
                    value: `-${money(sums.expenses)}`,
                    tone: 'bad',
                  },
                  { label: 'Net Profit', value: money(net_profit), strong: true, tone },
                ]}
              />
              <StatGrid
                stats={[
                  { label: 'Collected', value: litres(sums.litres_collected) },
                  { label: 'Sold', value: litres(sums.litres_sold) },
                ]}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * These are functions, not ready spans, so the days are worked out when the screen draws. An app
 * left open into a new month then does not keep the old one. The keys must match those of the
 * chips below.
 */
const SPANS = { this_month: thisMonth, last_month: lastMonth, this_year: thisYear };

/** What a litre costs, and what it earns at each buyer. */
export function MarginScreen() {
  const [period, chips] = useChoice('this_month', {
    this_month: 'This Month',
    last_month: 'Last Month',
    this_year: 'This Year',
  });
  const margin = useLoad(dairyMargin, SPANS[period]());
  const buyers = margin.data?.buyers ?? [];
  // Relies on the server sending the best buyer first, as nothing is sorted here. The first row
  // turns green only with a margin above 0 and the last red only below 0: margins of 5, 2 and -1
  // tint the first and the last, while 5 and 2 tint only the first. A single buyer is both, and
  // the sign decides.
  const [best, worst] = [buyers[0], buyers.at(-1)];
  return (
    <RecordList
      title="Margin Analysis"
      above={chips}
      load={margin}
      head={({ summary = {} }) => {
        // A cost that the summary leaves out is shown as KSh 0/L.
        const perLitre = (label: string, cost = 0) => ({ label, value: `KSh ${cost}/L` });
        // The sign picks the word and is then dropped from the number. With 100 litres collected
        // and 120 delivered the loss is -20, which reads "Surplus 20L" in the good tone. A loss of
        // exactly 0 still reads "Loss", but in the good tone as well.
        const lost = toNumber(summary.total_loss_litres);
        // Made a number once, so that the text and its tone rest on the same value even when the
        // summary lacks it.
        const blended = toNumber(summary.avg_margin_per_litre);
        return (
          <>
            <Lines
              label="Cost Per Litre Breakdown"
              lines={[
                perLitre('Farmer Avg Rate', summary.blended_farmer_rate),
                perLitre('Transport', summary.transport_per_litre),
                perLitre('Loss Cost', summary.loss_per_litre),
                perLitre('Operating Expenses', summary.expense_per_litre),
                { ...perLitre('TOTAL COST', summary.total_cost_per_litre), strong: true },
              ]}
            />
            <Tip
              tone={lost > 0 ? 'warn' : 'good'}
              title={`${lost < 0 ? 'Surplus' : 'Loss'} ${wholeAmount(Math.abs(lost))}L (${summary.loss_pct ?? 0}%)`}
              body={`Collected ${wholeAmount(summary.total_litres_collected)}L, Delivered ${wholeAmount(summary.total_litres_delivered)}L`}
            />
            <StatGrid
              label="Blended"
              stats={[
                { label: 'Price/L', value: `KSh ${summary.avg_revenue_per_litre ?? 0}` },
                {
                  label: 'Margin/L',
                  value: `KSh ${blended}`,
                  tone: signTone(blended),
                },
              ]}
            />
          </>
        );
      }}
      rows={answer => answer.buyers}
      section={() => 'Buyers, best margin first'}
      empty="No delivery data for this period"
      row={one => ({
        key: one.buyer_id,
        tint:
          one === best && one.margin_per_litre > 0
            ? 'good'
            : one === worst && one.margin_per_litre < 0
              ? 'bad'
              : undefined,
        title: one.buyer_name,
        lines: [`KSh ${one.revenue_per_litre}/L`, `${wholeAmount(one.litres_delivered)}L`],
        right: netMoney(one.margin_per_litre),
        rightTone: signTone(one.margin_per_litre),
        under: 'Margin/L',
      })}
      open={one => (
        <Lines
          lines={[
            { label: 'Revenue', value: wholeMoney(one.total_revenue) },
            {
              label: 'Total Margin',
              value: wholeMoney(one.margin_total),
              tone: signTone(one.margin_total),
            },
            { label: 'Margin %', value: `${one.margin_pct}%` },
          ]}
        />
      )}
    />
  );
}

/** What is due to the state and to the dairy board. */
export function TaxScreen() {
  // Nothing is sent, so the server chooses the period, and the line under the title shows it once
  // the answer is there.
  const tax = useLoad(dairyTax);
  // The 5% is only part of a label. The tax withheld, in total and for each buyer, is shown as the
  // server gives it, so another rate would need that label changed by hand.
  return (
    <RecordList
      title="Tax Compliance"
      line={({ period_from, period_to }) => daysOf(period_from, period_to)}
      load={tax}
      head={answer => (
        <>
          <StatGrid
            stats={[
              { label: 'Revenue', value: wholeMoney(answer.total_revenue) },
              { label: 'WHT (5%)', value: wholeMoney(answer.withholding_tax), tone: 'warn' },
            ]}
          />
          <Lines
            label="KDB Levy"
            lines={[
              { label: 'Levy paid this period', value: wholeMoney(answer.kdb_levy_paid) },
              { label: 'Total litres collected', value: `${wholeAmount(answer.total_litres)} L` },
            ]}
          />
        </>
      )}
      rows={answer => answer.buyer_invoices}
      section={() => 'Buyer Invoice Summary'}
      empty="No invoices this period"
      row={one => ({
        title: one.buyer,
        lines: [`${plural(one.invoice_count, 'invoice')} · ${wholeAmount(one.total_litres)} L`],
        right: wholeMoney(one.total_amount),
        under: `WHT: ${wholeMoney(one.withholding)}`,
      })}
    />
  );
}

/** "buyer.payment" as "Buyer Payment". */
const modelOf = ({ model }: { model: string }) => titled(model.replace('.', ' '));

/** Who did what, newest first. */
export function AuditScreen() {
  // Object keys are texts, so the choice is '7' and not 7. It is turned into a number for the
  // request, which takes `days` as one.
  const [days, chips] = useChoice('7', { 7: '7d', 14: '14d', 30: '30d' });
  const audit = useLoad(dairyAudit, { days: Number(days) });
  return (
    <RecordList
      title="Audit Log"
      line={({ count = 0 }) => `${count} entries in the last ${days} days`}
      above={chips}
      load={audit}
      rows={answer => answer.entries}
      search={{
        hint: 'Search the log',
        // The model is searched in the form shown on the pill, so typing "buyer payment" finds
        // what the reader sees, not the dotted name behind it.
        texts: one => [one.detail, one.user, modelOf(one)],
      }}
      empty="No activity in this period"
      row={one => ({
        title: one.detail || `Record #${one.record_id}`,
        lines: [join(one.user, one.date && formatMoment(one.date))],
        pill: { text: modelOf(one) },
      })}
    />
  );
}
