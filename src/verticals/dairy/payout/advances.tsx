import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  money,
  notice,
  RecordList,
  readAmount,
  SectionLabel,
  StatGrid,
  said,
  sum,
  tw,
  useChoice,
  useDraft,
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

function AdvanceForm({ reload, onClose }: FormProps) {
  const farmers = useLoad(dairyFarmers);
  const { entry, bind } = useDraft({
    farmer_id: undefined as number | undefined,
    amount: '',
    advance_type: 'advance' as AdvanceEntry['advance_type'],
    recovery_method: 'per_payout' as AdvanceEntry['recovery_method'],
    instalment: '',
    cap: '30',
  });
  const { farmer_id, advance_type, recovery_method } = entry;
  const type = advance_type === 'loan' ? 'Loan' : 'Advance';
  const save = useSave(dairyAdvanceIssue, {
    reload,
    done: (answer, { amount }) => {
      said(`${type} of ${money(answer.amount ?? amount)} issued to ${answer.farmer}`);
      onClose();
    },
  });
  const submit = () => {
    const amount = readAmount(entry.amount);
    const instalment_amount = recovery_method === 'fixed' ? readAmount(entry.instalment, 0) : 0;
    const deduction_cap_pct = readAmount(entry.cap, 30);
    if (!farmer_id) notice('Required', 'Select a farmer');
    else if (!isValid(amount) || !amount) notice('Required', 'Enter amount');
    else if (!isValid(instalment_amount) || (recovery_method === 'fixed' && !instalment_amount))
      notice('Required', 'Enter the instalment');
    else if (!isValid(deduction_cap_pct) || deduction_cap_pct > 100)
      notice('Required', 'The deduction cap is 0 to 100%');
    else
      save.send({
        farmer_id,
        amount,
        advance_type,
        recovery_method,
        instalment_amount,
        deduction_cap_pct,
      });
  };
  return (
    <>
      <SectionLabel>Issue Advance</SectionLabel>
      <Choices label="Type" options={TYPES} {...bind('advance_type')} />
      <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      {farmer_id ? (
        <>
          <Field label="Amount (KSh)" kind="amount" hint="Amount" {...bind('amount')} />
          <Choices label="Recovery Method" options={RECOVERY} {...bind('recovery_method')} />
          {recovery_method === 'fixed' ? (
            <Field
              label="Instalment Amount (KSh)"
              kind="amount"
              hint="Per-period deduction"
              {...bind('instalment')}
            />
          ) : null}
          <Field label="Deduction Cap (%)" kind="amount" hint="30" {...bind('cap')} />
        </>
      ) : null}
      <FormButtons
        label={`Issue ${type}`}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
