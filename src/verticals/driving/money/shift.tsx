/*
 * Closes a shift by comparing a counted drawer with the expected cash, and lists how earlier
 * counts came out. The closing screen shows its form until a result is stored, then the
 * comparison, and Done clears the result and brings the form back. Both screens test a variance
 * through cents and not against 0, because sums of fractions can leave a tiny remainder.
 */
import { useState } from 'react';
import {
  Button,
  cents,
  Field,
  formatAmount,
  isValid,
  Lines,
  may,
  money,
  Note,
  notice,
  Page,
  RecordList,
  readAmount,
  type ScreenProps,
  tw,
  useDraft,
  useLoad,
  usePeriod,
  useSave,
} from '../../../kit';
import { drivingCloseShift, drivingShifts, type ShiftResult } from './calls';

/** Counts the drawer. Nobody sees what should be in it before they have counted. */
export function ShiftCloseScreen() {
  const { entry, bind, form } = useDraft({ counted: '', notes: '' });
  const [result, setResult] = useState<ShiftResult>();
  const save = useSave(drivingCloseShift, {
    form,
    done: setResult,
    // This path also receives a result, but it only shows the verdict in a notice and leaves the
    // stored result unset, so the form stays on screen.
    missed: ({ variance }) => notice('Shift Closed', verdict(variance).value),
  });
  // A count needs only to be valid. There is no test for more than 0 as there is for a payment,
  // since a drawer can be empty.
  const counted = readAmount(entry.counted);

  if (result)
    return (
      <Page title="Shift Closed">
        <Lines
          lines={[
            { label: 'Expected', value: money(result.expected) },
            { label: 'Counted', value: money(result.counted) },
            { label: 'Variance', strong: true, ...verdict(result.variance) },
          ]}
        />
        <Button label="Done" onPress={() => setResult(undefined)} />
      </Page>
    );
  return (
    <Page
      title="Close the Shift"
      footer={
        <Button
          label="Close Shift"
          {...save.button(isValid(counted) && { counted_cash: counted, notes: entry.notes })}
        />
      }
    >
      <Note>
        Count what is in the drawer against what the app says should be there. Do it now, while the
        person who took the money is still standing here.
      </Note>
      <Field big label="Counted Cash (KSh)" kind="amount" hint="0" {...bind('counted')} />
      <Field label="Notes" kind="note" hint="Optional" {...bind('notes')} />
    </Page>
  );
}

/**
 * The sign goes into the word and not the number: -250 reads "KSh 250 short" and 250 reads "KSh
 * 250 over". A missing variance counts as 0.
 */
const verdict = (variance = 0) =>
  cents(variance)
    ? {
        value: `${money(Math.abs(variance))} ${variance > 0 ? 'over' : 'short'}`,
        tone: tw.amber500,
      }
    : { value: 'Counted matches exactly', tone: 'good' };

/** How the counted drawers differed from what was expected. Whoever only closes the day sees today's. */
export function VarianceScreen({ me }: ScreenProps) {
  // The hook runs for everybody, even where its choice is not shown, because React needs the same
  // hooks on each render.
  const [period, choice] = usePeriod();
  const all = may('business', me);
  // Without the business right the request is fixed to 'day', whatever period the hook holds.
  const shifts = useLoad(drivingShifts, { period: all ? period : 'day' });
  // A plus is added by hand because formatting supplies only the minus: 250 reads "+250" and -250
  // reads "-250".
  return (
    <RecordList
      title="Variance"
      above={all ? choice : undefined}
      line={({ total_variance }) => `Total variance: ${money(total_variance)}`}
      load={shifts}
      rows={answer => answer.shifts}
      empty="No shifts closed yet."
      row={({ id, date, variance, closed_by, ...shift }) => ({
        key: id,
        title: date,
        lines: [
          `Expected: ${money(shift.expected_cash)} . Counted: ${money(shift.counted_cash)}`,
          closed_by && `Closed by ${closed_by}`,
        ],
        right: cents(variance) ? `${variance > 0 ? '+' : ''}${formatAmount(variance)}` : 'Match',
        rightTone: cents(variance) ? tw.amber500 : 'good',
      })}
    />
  );
}
