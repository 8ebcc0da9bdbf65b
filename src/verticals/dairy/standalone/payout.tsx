/*
 * Shows the payout of a period, recalculates and approves it, and keeps the list of outstanding
 * advances with a form to issue another. On the payout screen one load feeds the figures, the
 * farmer rows and the approval, which sends the id and period of the payout on show. Recalculating
 * and approving are two separate saves that lock each other's button while sending. Advances have
 * a load of their own, and their form fetches the farmers it offers.
 */
import {
  Button,
  ButtonRow,
  EntryForm,
  type FormProps,
  formatDay,
  join,
  Lines,
  Loaded,
  RecordList,
  StatGrid,
  said,
  useLoad,
  useSave,
} from '../../../kit';
import { dairyFarmers } from '../milk/calls';
import { farmerField, farmerIn } from '../milk/farmerPicker';
import { dairyPayoutApprove } from '../payout/calls';
import {
  dairyStandaloneAdvanceIssue,
  dairyStandaloneAdvances,
  dairyStandalonePayout,
  dairyStandalonePayoutCalculate,
  filled,
} from './calls';
import { kes } from './looks';

/** What the farmers get for the half month, and its release by the owner. */
export function PayoutScreen() {
  const payout = useLoad(dairyStandalonePayout, undefined, { refused: 'Failed to load payout' });
  // Before anything has loaded there is neither id nor period, and the status counts as "draft".
  // Id or period alone is enough to approve by; with neither, approval is disabled and the summary
  // is left out.
  const { id: payout_id, period, status = 'draft' } = payout.data ?? {};
  // Both states mean that the release has happened, so either one removes the approve button and
  // turns the status green. Any other status, known here or not, still offers approval.
  const isReleased = status === 'approved' || status === 'paid';
  // Takes no parameters from the screen: the button sends an empty object.
  const calculate = useSave(dairyStandalonePayoutCalculate, {
    refused: 'Calculation failed',
  });
  const approve = useSave(dairyPayoutApprove, {
    refused: 'Approval failed',
    // The period comes from the payout on the screen, not from the answer to the approval.
    done: () => said('Approved', `Payout approved for ${period || 'this period'}.`),
  });
  // On both buttons "disabled" stands after the spread, so it overrides one that the spread may
  // bring. Keep that order, and keep the other save's sending() in each condition: it stops a
  // payout from being approved while its sums are being worked out anew, and the reverse. The
  // farmer count falls back to the length of the farmer list when the answer has none.
  return (
    <RecordList
      title="Payout"
      load={payout}
      head={({ farmers = [], total_payout, farmer_count = farmers.length, ...sums }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Total payout', value: kes(total_payout), tone: 'good' },
              { label: 'Farmers', value: farmer_count },
              { label: 'Period', value: period || '—' },
              { label: 'Status', value: status, tone: isReleased ? 'good' : 'warn' },
            ]}
          />
          <ButtonRow>
            <Button
              secondary
              label="Recalculate"
              busyLabel="Calculating…"
              {...calculate.button({})}
              disabled={approve.sending()}
            />
            {isReleased ? null : (
              <Button
                label="Approve & release"
                busyLabel="Approving…"
                {...approve.button((payout_id || period) && { payout_id, period }, payout_id)}
                disabled={!(payout_id || period) || calculate.sending()}
              />
            )}
          </ButtonRow>
          {payout_id || period ? (
            <Lines
              label="Summary"
              lines={[
                { label: 'Gross milk value', value: kes(sums.gross_value) },
                { label: 'Advance deductions', value: kes(sums.total_advances), tone: 'warn' },
                { label: 'Input deductions', value: kes(sums.total_inputs), tone: 'warn' },
                { label: 'Net to pay', value: kes(total_payout), tone: 'good', strong: true },
              ]}
            />
          ) : null}
        </>
      )}
      rows={answer => answer.farmers}
      section={() => 'Per farmer'}
      row={({ farmer_id, name, litres = 0, advance_deduction = 0, net_payout, status: paid }) => ({
        key: farmer_id,
        title: name || String(farmer_id),
        lines: [`${litres}L · Adv KES ${advance_deduction}`],
        right: kes(net_payout),
        rightTone: 'good',
        pill: paid ? { text: paid } : undefined,
      })}
    />
  );
}

/** Money lent to farmers that their milk has not paid back yet. */
export function AdvancesScreen() {
  const advances = useLoad(dairyStandaloneAdvances, undefined, {
    refused: 'Failed to load advances',
  });
  // Inside "head" the name advances means the list in the answer and hides the load of the same
  // name outside. Its length stands in where the summary has no farmer count; without a summary no
  // figures are shown.
  return (
    <RecordList
      title="Advances"
      load={advances}
      head={({ summary, advances = [] }) =>
        summary ? (
          <StatGrid
            stats={[
              {
                label: 'Total outstanding',
                value: kes(summary.total_outstanding),
                tone: 'warn',
              },
              { label: 'Farmers with advances', value: summary.farmer_count ?? advances.length },
            ]}
          />
        ) : null
      }
      rows={answer => answer.advances}
      section={() => 'Outstanding advances'}
      empty="No outstanding advances."
      row={({ farmer_id, farmer_name, date, reason, outstanding, status }) => ({
        title: farmer_name || String(farmer_id),
        lines: [join(date && formatDay(date), reason)],
        right: kes(outstanding),
        rightTone: 'warn',
        pill: status ? { text: status } : undefined,
      })}
      add={{
        label: 'Issue advance',
        form: close => <AdvanceForm onClose={close} />,
      }}
    />
  );
}

/**
 * The props are spread last on the form, so what the caller gives, such as onClose, wins over what
 * is set here.
 */
function AdvanceForm(props: FormProps) {
  // Needed twice: the loaded list gives the choices, and the load itself gives farmerIn the name
  // for the closing message, since the entry holds just the farmer's id.
  const load = useLoad(dairyFarmers);
  // Shared by farmer and amount, so the text is the same whichever of them is missing.
  const need = 'Farmer ID and amount required';
  return (
    <Loaded load={load}>
      {farmers => (
        <EntryForm
          title="Issue advance"
          fields={{
            farmer_id: farmerField(farmers, need),
            amount: { label: 'Amount (KES)', kind: 'amount', hint: 'e.g. 2000', need },
            reason: { label: 'Reason (optional)', kind: 'note', hint: 'e.g. School fees, medical' },
          }}
          call={dairyStandaloneAdvanceIssue}
          entry={filled}
          button="Issue advance"
          tells
          busyLabel="Issuing…"
          refused="Failed to issue advance"
          done={(_, { farmer_id, amount }) => [
            'Issued',
            `${kes(amount)} advance issued to farmer ${farmerIn(load, farmer_id)?.name}.`,
          ]}
          {...props}
        />
      )}
    </Loaded>
  );
}
