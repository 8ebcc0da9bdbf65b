/*
 * Lists the advances and loans of one status at a time and issues new ones. The chosen status is
 * part of the request, so the answer holds just that group, and the total above the list is summed
 * from it. In the form the choice between advance and loan sits outside the entry fields, because
 * it also words the button and the message; both parts share one draft form and go out as one
 * entry.
 */
import {
  Choices,
  EntryForm,
  type FormProps,
  Loaded,
  money,
  RecordList,
  SectionLabel,
  StatGrid,
  sum,
  useChoice,
  useDraft,
  useLoad,
  words,
} from '../../../kit';
import { dairyFarmers } from '../milk/calls';
import { farmerField } from '../milk/farmerPicker';
import { type AdvanceEntry, dairyAdvanceIssue, dairyAdvances } from './calls';

/** Money lent to farmers, which comes off their payouts. */
export function AdvancesScreen() {
  const [status, chips] = useChoice(
    'active',
    { active: 'Active', recovered: 'Recovered', written_off: 'Written off' },
    'Status',
  );
  const advances = useLoad(dairyAdvances, { status });
  // The outstanding total appears for active advances only, and not over an empty list. In a row,
  // any recovery method other than 'per_payout' is shown as a fixed instalment.
  return (
    <RecordList
      title="Advances & Loans"
      add={{
        label: '+ Issue',
        form: close => <AdvanceForm onClose={close} />,
      }}
      above={chips}
      load={advances}
      head={({ advances: list = [] }) =>
        status === 'active' && list.length ? (
          <StatGrid
            stats={[
              {
                label: 'Total Outstanding',
                value: money(sum(list, one => one.balance)),
                tone: 'warn',
              },
            ]}
          />
        ) : null
      }
      rows={answer => answer.advances}
      search={{ hint: 'Search a farmer', texts: one => [one.farmer] }}
      empty={`No ${words(status)} advances`}
      row={one => ({
        key: one.id,
        title: one.farmer,
        lines: [
          `Amount: ${money(one.amount)}`,
          `${
            one.recovery_method === 'per_payout'
              ? 'Per payout'
              : `Fixed ${money(one.instalment_amount)}`
          } | Cap: ${one.deduction_cap_pct}% | ${one.date_issued}`,
        ],
        right: `Balance: ${money(one.balance)}`,
        under: one.type === 'advance' ? 'Advance' : 'Loan',
        underTone: one.type === 'loan' ? 'warn' : undefined,
      })}
    />
  );
}

/**
 * `as const` holds these values, and those of `RECOVERY`, to the literals that `AdvanceEntry`
 * accepts.
 */
const TYPES = [
  { value: 'advance', label: 'Advance' },
  { value: 'loan', label: 'Loan' },
] as const;
const RECOVERY = [
  { value: 'per_payout', label: 'Per Payout' },
  { value: 'fixed', label: 'Fixed' },
] as const;

function AdvanceForm({ onClose }: FormProps) {
  const load = useLoad(dairyFarmers);
  // The cast widens the starting value to both kinds; without it the draft could be typed as
  // 'advance' alone or as any string.
  const { entry, bind, form } = useDraft(
    { advance_type: 'advance' as AdvanceEntry['advance_type'] },
    { stays: ['advance_type'] },
  );
  const { advance_type } = entry;
  const type = advance_type === 'loan' ? 'Loan' : 'Advance';
  // `form` ties the type chosen above to the fields below, so a refused entry comes back with its
  // own type even if the other was picked meanwhile. The instalment is asked for only under
  // 'fixed', hence its 0 otherwise: 10,000 per payout goes out with `instalment_amount` 0. The
  // message prefers the amount in the answer to the typed one.
  return (
    <>
      <SectionLabel>Issue Advance</SectionLabel>
      <Choices label="Type" options={TYPES} {...bind('advance_type')} />
      <Loaded load={load}>
        {farmers => (
          <EntryForm
            fields={{
              farmer_id: farmerField(farmers, 'Select a farmer'),
              amount: {
                label: 'Amount (KSh)',
                kind: 'amount',
                hint: 'Amount',
                need: 'Enter amount',
              },
              recovery_method: {
                label: 'Recovery Method',
                options: RECOVERY,
                start: 'per_payout',
                stays: true,
              },
              instalment_amount: {
                label: 'Instalment Amount (KSh)',
                kind: 'amount',
                hint: 'Per-period deduction',
                when: { recovery_method: 'fixed' },
              },
              deduction_cap_pct: {
                label: 'Deduction Cap (%)',
                kind: 'amount',
                hint: '30',
                usual: 30,
              },
            }}
            call={dairyAdvanceIssue}
            form={form}
            entry={({ instalment_amount = 0, ...typed }) => ({
              advance_type,
              instalment_amount,
              ...typed,
            })}
            button={`Issue ${type}`}
            lacks="Required"
            done={(answer, { amount }) => [
              `${type} of ${money(answer.amount ?? amount)} issued to ${answer.farmer}`,
            ]}
            onClose={onClose}
          />
        )}
      </Loaded>
    </>
  );
}
