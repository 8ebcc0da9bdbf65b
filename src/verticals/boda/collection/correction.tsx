import {
  Button,
  cents,
  Field,
  type FormProps,
  formatDay,
  formatTime,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { owedPill } from '../looks';
import { bodaCorrect, bodaRemittances, type Remittance } from './calls';
import { METHODS } from './remit';

/** Puts a remittance right that was written down wrong. What stood there before is kept. */
export function BodaCorrectionScreen() {
  const remittances = useLoad(bodaRemittances);
  return (
    <RecordList
      title="Correct a remittance"
      line="The last two weeks. The first amount stays on record."
      load={remittances}
      rows={answer => answer.remittances}
      section={({ recorded_at }) => formatDay(recorded_at)}
      empty="No remittances yet"
      search={{ hint: 'Search a rider or plate', texts: one => [one.rider_name, one.bike_plate] }}
      row={({ id, rider_name, recorded_at, bike_plate, amount, method, corrected }) => ({
        key: id,
        title: rider_name,
        lines: [
          join(
            formatTime(recorded_at),
            bike_plate,
            METHODS.find(({ value }) => value === method)?.label,
          ),
        ],
        right: money(amount),
        pill: corrected ? owedPill('Corrected') : undefined,
      })}
      open={(remittance, close) => (
        <CorrectionForm remittance={remittance} reload={remittances.reload} onClose={close} />
      )}
    />
  );
}

function CorrectionForm(props: FormProps & { remittance: Remittance }) {
  const { remittance, reload, onClose } = props;
  const { id, rider_name, amount } = remittance;
  const { entry, bind } = useDraft({ amount: '', reason: '' });
  const save = useSave(bodaCorrect, {
    refused: 'Could not save correction',
    reload,
    done: (answer, { new_amount, reason }) => {
      const { original_amount = amount, difference = new_amount - original_amount } = answer;
      said(
        `${answer.rider_name || rider_name} · ${money(answer.new_amount ?? new_amount)}`,
        join(`${money(original_amount)} before`, change(difference), reason),
      );
      onClose();
    },
  });
  const right = readAmount(entry.amount);
  const difference = isValid(right) ? cents(right - amount) : 0;
  const reason = entry.reason.trim();
  const correction = isValid(right) &&
    difference !== 0 &&
    reason && { remittance_id: id, new_amount: right, reason };
  return (
    <>
      <Field big label="Right amount (KSh)" kind="amount" {...bind('amount')} />
      {isValid(right) ? (
        <Tip
          title={change(difference)}
          tone={difference > 0 ? 'good' : difference < 0 ? 'bad' : 'warn'}
        />
      ) : null}
      <Field label="Reason" kind="note" hint="e.g. typed a nought too many" {...bind('reason')} />
      <Button label="Save correction" {...save.button(correction, id)} />
    </>
  );
}

const change = (difference: number) =>
  difference ? `${money(Math.abs(difference))} ${difference > 0 ? 'more' : 'less'}` : 'No change';
