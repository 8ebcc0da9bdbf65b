/*
 * Shows one loaded report at three depths: totals at the top, a row for each run, and, once a run
 * is opened, what its farmers got. The lines come along with the run, so opening it needs no
 * further call here, and a run without lines opens to an empty list.
 */
import { RecordList, Rows, StatGrid, useLoad, wholeAmount, wholeMoney } from '../../../kit';
import { daysOf } from '../looks';
import { dairyPayroll } from './calls';

/** The payouts that were released. */
export function PayrollScreen() {
  const payroll = useLoad(dairyPayroll);
  // An answer without unique_farmers or payout_count shows 0 for it.
  return (
    <RecordList
      title="Payroll Report"
      line={({ period_from, period_to }) => daysOf(period_from, period_to)}
      load={payroll}
      head={answer => (
        <StatGrid
          stats={[
            { label: 'Total Paid', value: wholeMoney(answer.grand_net) },
            { label: 'Farmers', value: answer.unique_farmers ?? 0 },
            { label: 'Runs', value: answer.payout_count ?? 0 },
          ]}
        />
      )}
      rows={answer => answer.runs}
      empty="No released payouts this period"
      row={run => ({
        key: run.payout_id,
        title: run.period,
        lines: [
          `${run.farmer_count} farmers · Gross ${wholeAmount(run.total_gross)} · Deductions ${wholeAmount(run.total_deductions)}`,
        ],
        right: wholeMoney(run.total_net),
      })}
      open={({ lines = [] }) => (
        <Rows
          rows={lines.map(line => ({
            title: line.farmer,
            right: wholeMoney(line.net),
            under: `${line.litres}L · ${line.method}`,
          }))}
        />
      )}
    />
  );
}
