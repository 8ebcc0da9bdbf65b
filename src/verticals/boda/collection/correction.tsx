/*
 * Lists recorded remittances under day headings and lets one be opened to replace its amount. The
 * list loads through bodaRemittances, and the opened row goes whole into the form, so the form
 * needs no further load. The form sends the remittance id, the new amount and a reason through
 * bodaCorrect. The difference is worked out twice: against the loaded amount while typing, and
 * after saving preferably from the server's answer.
 */
import {
  cents,
  EntryForm,
  type FormProps,
  formatDay,
  formatTime,
  join,
  labelOf,
  money,
  RecordList,
  signTone,
  Tip,
  useLoad,
} from '../../../kit';
import { owedPill } from '../looks';
import { bodaCorrect, bodaRemittances, type Remittance } from './calls';
import { METHODS } from './remit';

/** Puts a remittance right that was written down wrong. What stood there before is kept. */
export function CorrectionScreen() {
  const remittances = useLoad(bodaRemittances);
  return (
    <RecordList
      title="Correct a remittance"
      line="The first amount stays on record."
      load={remittances}
      rows={answer => answer.remittances}
      section={({ recorded_at }) => formatDay(recorded_at)}
      empty="No remittances yet"
      search={{ hint: 'Search a rider or plate', texts: one => [one.rider_name, one.bike_plate] }}
      row={({ id, rider_name, recorded_at, bike_plate, amount, method, corrected }) => ({
        key: id,
        title: rider_name,
        lines: [join(formatTime(recorded_at), bike_plate, labelOf(METHODS, method))],
        right: money(amount),
        pill: corrected ? owedPill('Corrected') : undefined,
      })}
      open={(remittance, close) => <CorrectionForm remittance={remittance} onClose={close} />}
    />
  );
}

/**
 * The remaining form props, onClose among them, are spread first, so the props named below win
 * over any of the same name.
 */
function CorrectionForm({ remittance, ...form }: FormProps & { remittance: Remittance }) {
  const { id, rider_name, amount } = remittance;
  return (
    <EntryForm
      {...form}
      id={id}
      fields={{
        new_amount: {
          label: 'Right amount (KSh)',
          kind: 'amount',
          big: true,
          need: 'Enter the right amount',
          zero: true,
        },
        reason: {
          label: 'Reason',
          kind: 'note',
          hint: 'e.g. typed a nought too many',
          need: 'Enter the reason',
        },
      }}
      call={bodaCorrect}
      entry={typed => ({ remittance_id: id, ...typed })}
      button="Save correction"
      refused="Could not save correction"
      done={(answer, { new_amount, reason }) => {
        // The amount on the server may have changed since the list was loaded, so its
        // original_amount wins and the loaded one is the fallback. With 5000 before and 500 typed,
        // the fallback difference is -4500, told as 4500 less.
        const before = answer.original_amount ?? amount;
        return [
          `${answer.rider_name || rider_name} · ${money(answer.new_amount ?? new_amount)}`,
          join(
            `${money(before)} before`,
            change(answer.difference ?? cents(new_amount - before)),
            reason,
          ),
        ];
      }}
    >
      {({ new_amount }) => {
        // Tests for undefined and not for falsiness, because 0 is a valid new amount here: from
        // 300 to 0 still has to show 300 less.
        if (new_amount === undefined) return null;
        const difference = cents(new_amount - amount);
        // signTone is asked for a real difference; an unchanged amount gets the warning tone,
        // since such a correction would alter nothing.
        return <Tip title={change(difference)} tone={difference ? signTone(difference) : 'warn'} />;
      }}
    </EntryForm>
  );
}

/**
 * The sign becomes a word and the amount is shown without it. Any non-zero remainder would read as
 * more or less, which is why the differences worked out above go through cents first.
 */
const change = (difference: number) =>
  difference ? `${money(Math.abs(difference))} ${difference > 0 ? 'more' : 'less'}` : 'No change';
