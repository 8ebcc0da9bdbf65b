import {
  Choices,
  FormButtons,
  type FormProps,
  money,
  notice,
  RecordList,
  SectionLabel,
  StatGrid,
  said,
  sum,
  tw,
  useChoice,
  useDraft,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { dairyFarmers } from '../milk/calls';
import { FarmerPicker } from '../milk/farmerPicker';
import { type AdvanceEntry, dairyAdvanceIssue, dairyAdvances } from './calls';

/** Money lent to farmers, which comes off their payouts. */
export function DairyAdvancesScreen() {
  const [status, chips] = useChoice(
    'active',
    { active: 'Active', recovered: 'Recovered', written_off: 'Written off' },
    'Status',
  );
  const advances = useLoad(dairyAdvances, { status });
  return (
    <RecordList
      title="Advances & Loans"
      add={{
        label: '+ Issue',
        form: close => <AdvanceForm reload={advances.reload} onClose={close} />,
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
                tone: tw.amber700,
              },
            ]}
          />
        ) : null
      }
      rows={answer => answer.advances}
      search={{ hint: 'Search a farmer', texts: one => [one.farmer] }}
      empty={`No ${status} advances`}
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
        underTone: one.type === 'loan' ? tw.amber600 : undefined,
      })}
    />
  );
}

const TYPES = [
  { value: 'advance', label: 'Advance' },
  { value: 'loan', label: 'Loan' },
] as const;
const RECOVERY = [
  { value: 'per_payout', label: 'Per Payout' },
  { value: 'fixed', label: 'Fixed' },
] as const;

const CAP = 'The deduction cap is 0 to 100%';

function AdvanceForm({ reload, onClose }: FormProps) {
  const farmers = useLoad(dairyFarmers);
  const { entry, bind } = useDraft(
    {
      farmer_id: undefined as number | undefined,
      advance_type: 'advance' as AdvanceEntry['advance_type'],
    },
    { about: 'farmer_id' },
  );
  const { farmer_id, advance_type } = entry;
  const { fields, typed, missing } = useFields(
    {
      amount: { label: 'Amount (KSh)', kind: 'amount', hint: 'Amount', need: 'Enter amount' },
      recovery_method: { label: 'Recovery Method', options: RECOVERY, start: 'per_payout' },
      instalment_amount: {
        label: 'Instalment Amount (KSh)',
        kind: 'amount',
        hint: 'Per-period deduction',
        need: 'Enter the instalment',
        when: { recovery_method: 'fixed' },
      },
      deduction_cap_pct: {
        label: 'Deduction Cap (%)',
        kind: 'amount',
        hint: '30',
        start: 30,
        ifEmpty: 30,
        need: CAP,
        zero: true,
      },
    },
    {},
    farmer_id,
  );
  const { instalment_amount = 0, deduction_cap_pct } = typed;
  const type = advance_type === 'loan' ? 'Loan' : 'Advance';
  const save = useSave(dairyAdvanceIssue, {
    reload,
    done: (answer, { amount }) => {
      said(`${type} of ${money(answer.amount ?? amount)} issued to ${answer.farmer}`);
      onClose();
    },
  });
  const submit = () => {
    if (!farmer_id) notice('Required', 'Select a farmer');
    else if (missing) notice('Required', missing);
    else if (deduction_cap_pct > 100) notice('Required', CAP);
    else save.send({ farmer_id, advance_type, ...typed, instalment_amount });
  };
  return (
    <>
      <SectionLabel>Issue Advance</SectionLabel>
      <Choices label="Type" options={TYPES} {...bind('advance_type')} />
      <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      {farmer_id ? fields : null}
      <FormButtons
        label={`Issue ${type}`}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
