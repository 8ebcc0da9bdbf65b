/*
 * Shows the money side and the history: losses in a period, deposits held, profit and loss, and
 * corrections to the log. Each screen makes one load and lays out the figures it gets, without
 * adding them up itself. Tones carry meaning throughout, with ISSUED for money in and LOST for
 * losses and money out.
 */
import {
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  StatGrid,
  signTone,
  useChoice,
  useLoad,
} from '../../kit';
import { containerAudit, containerLiability, containerLosses, containerProfit } from './calls';
import { holderRow, ISSUED, LOST } from './looks';

/** What was damaged or lost, and what it costs to replace. */
export function LossReportScreen() {
  // The chosen key, 'week' or 'month', is itself the period sent with the load below. The month is
  // shown first.
  const [period, chips] = useChoice('month', { week: 'This Week', month: 'This Month' });
  const losses = useLoad(containerLosses, { period });
  return (
    <RecordList
      title="Loss Report"
      above={chips}
      load={losses}
      head={({ totals }) => (
        <StatGrid
          stats={[
            { label: 'Units Lost', value: totals?.quantity ?? 0, tone: LOST },
            { label: 'Replacement Cost', value: money(totals?.replacement_cost), tone: LOST },
          ]}
        />
      )}
      rows={({ entries }) => entries}
      row={({ id, customer_name, quantity, type_name, action, date }) => ({
        key: id,
        title: customer_name,
        lines: [`${quantity} x ${type_name} - ${action} - ${date}`],
      })}
      empty="No losses this period"
    />
  );
}

/** The customers' money that the business holds. */
export function DepositLiabilityScreen() {
  // The total comes ready-made in the answer beside the customers; it is not summed from the rows.
  const liability = useLoad(containerLiability);
  return (
    <RecordList
      title="Deposit Liability"
      load={liability}
      head={({ total_liability }) => (
        <StatGrid stats={[{ label: 'Total Liability', value: money(total_liability) }]} />
      )}
      rows={({ customers }) => customers}
      row={holderRow}
    />
  );
}

export function PnlScreen() {
  // The figures above Net lose their sign and leave the direction to the colour: -500 and 500 both
  // read as money(500). Net goes around this helper because it can fall either way, so it keeps
  // its sign and takes its tone from it. A missing amount counts as 0.
  const profit = useLoad(containerProfit);
  /** The colour says whether it adds or takes away. */
  const line = (label: string, amount = 0, tone: string) => ({
    label,
    value: money(Math.abs(amount)),
    tone,
  });
  return (
    <Page title="Profit & Loss">
      <Loaded load={profit}>
        {({ deposits_collected, deposits_refunded, forfeitures, write_offs, net }) => (
          <Lines
            lines={[
              line('Deposits Collected', deposits_collected, ISSUED),
              line('Deposits Refunded', deposits_refunded, LOST),
              line('Forfeitures (loss deposits)', forfeitures, ISSUED),
              line('Write-offs (replacement gap)', write_offs, LOST),
              { label: 'Net', value: money(net), tone: signTone(net), strong: true },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** What was changed in the records afterwards, and why. */
export function AuditLogScreen() {
  const audit = useLoad(containerAudit);
  // The || also catches an empty name, which then reads 'unknown'. A void gets the 'bad' ink, and
  // each other type of correction gets 'warn'.
  return (
    <RecordList
      title="Audit Log"
      line="Corrections and voids"
      load={audit}
      row={one => ({
        key: one.id,
        title: one.reason,
        lines: [
          `Log #${one.log_id} - ${one.old_quantity} -> ${one.new_quantity} - by ${one.corrected_by || 'unknown'}`,
          one.correction_date,
        ],
        pill: {
          text: one.correction_type.toUpperCase(),
          ink: one.correction_type === 'void' ? 'bad' : 'warn',
        },
      })}
      empty="No corrections recorded"
    />
  );
}
