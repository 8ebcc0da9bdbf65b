/*
 * Two reports that only read: today's expected against actual takings, and the profit of a chosen
 * period. Each takes its figures from a single answer and decides here just how they look, such as
 * sign, tone and which lines appear. The variance report sends its total and its rows through the
 * same helper, so a gap reads the same way in both places.
 */
import {
  join,
  Lines,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  StatGrid,
  signTone,
  toNumber,
  tw,
  useLoad,
  usePeriod,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { salonProfit, salonVariance } from './calls';

/** Here a gap above 0 is money that is missing: expected less actual. */
function gapLook(gap = 0) {
  // The sign is turned round for the reader, so a gap of 200 shows as minus 200 in the warning ink
  // and a gap of -50 as plus 50 in blue. Math.abs comes first because the sign is written by hand.
  // A gap that is absent counts as 0 and reads as Clear.
  if (gap === 0) return { text: 'Clear', ink: 'good' };
  const amount = wholeMoney(Math.abs(gap));
  return gap > 0 ? { text: `-${amount}`, ink: 'warn' } : { text: `+${amount}`, ink: tw.blue800 };
}

/** What today's sessions should have brought in, and what was taken. */
export function VarianceScreen() {
  // Whether there were sessions at all decides both parts of the list. With a total of 0 the rows
  // are emptied even if the answer names stylists, and the head is null, so that the empty message
  // stands alone.
  const variance = useLoad(salonVariance);
  return (
    <RecordList
      title="Variance"
      line="Expected vs actual — the gap."
      load={variance}
      rows={({ total_sessions, stylists }) => (total_sessions ? stylists : [])}
      empty="No sessions today"
      head={({ total_sessions, total_expected, total_actual, total_gap }) => {
        const gap = gapLook(total_gap);
        return total_sessions ? (
          <StatGrid
            stats={[
              { label: 'Expected', value: wholeAmount(total_expected) },
              { label: 'Actual', value: wholeAmount(total_actual) },
              { label: 'Gap', value: gap.text, tone: gap.ink },
            ]}
          />
        ) : null;
      }}
      row={({ name, sessions, expected, actual, gap }) => ({
        title: name,
        lines: [
          join(
            plural(sessions, 'session'),
            `Exp ${wholeAmount(expected)}`,
            `Act ${wholeAmount(actual)}`,
          ),
        ],
        pill: gapLook(gap),
      })}
    />
  );
}

/** What is left of the period's services once the stylists have their part. */
export function ProfitScreen() {
  const [period, chips] = usePeriod();
  // Choosing another period changes the argument of this load, and the figures below follow it.
  const profit = useLoad(salonProfit, { period });
  return (
    <Page title="Profit & Loss" line="Revenue minus commissions.">
      {chips}
      <Loaded load={profit}>
        {({ net_profit = 0, tips_passthrough: tips = 0, ...report }) => {
          // The tone is taken from the signed figure and shared by the headline and the Net Profit
          // line, so the two agree. An absent profit counts as 0.
          const tone = signTone(net_profit);
          // The minus is put in front of the formatted absolute value: -1500 becomes "-" and then
          // the money text for 1500. Tips take no part in any sum here, and their line appears
          // only when they are above 0.
          const sign = net_profit < 0 ? '-' : '';
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: `net profit · ${toNumber(report.net_margin_pct)}% margin`,
                    value: `${sign}${wholeMoney(Math.abs(net_profit))}`,
                    sub: `${report.session_count ?? 0} paid sessions`,
                    tone,
                  },
                ]}
              />
              <Lines
                lines={[
                  { label: 'Service Revenue', value: wholeMoney(report.service_revenue) },
                  {
                    label: 'Commission Paid Out',
                    value: `- ${wholeMoney(report.commission_cost)}`,
                    tone: 'bad',
                  },
                  { label: 'Net Profit', value: wholeMoney(net_profit), tone, strong: true },
                  ...(tips > 0
                    ? [{ label: 'Tips (pass-through, not revenue)', value: wholeMoney(tips) }]
                    : []),
                ]}
              />
              {report.date_start ? (
                <Note>{`${report.date_start} – ${report.date_end}`}</Note>
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
