/*
 * Closes a shift by comparing the counted cash with what was expected, and shows the day's tips on
 * a separate screen. The closing screen loads the shift and passes that same load on to the form,
 * which needs it for the summary, the shift's id and the variance. The entries stay as text until
 * they are read on each render, and from them come both the payload and the live variance.
 */
import {
  Button,
  cents,
  Field,
  formatAmount,
  isValid,
  Lines,
  type Load,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  readAmount,
  SectionLabel,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { type Shift, salonShift, salonShiftClose, salonTips } from './calls';

/** Counts the drawer at the end of a shift. */
export function ShiftScreen() {
  const shift = useLoad(salonShift);
  // Before any data has come, this test is also true, so the form component is mounted during
  // loading too. It has to cope with a shift that has no data yet, which is why it receives the
  // whole load and not just the answer.
  if (!shift.data?.already_closed) return <OpenShift shift={shift} />;
  return (
    <Page title="Close shift">
      <Note>This shift is already closed.</Note>
    </Page>
  );
}

/** What was counted goes with it once the shift is closed, also where the answer got lost. */
function OpenShift({ shift }: { shift: Load<Shift> }) {
  const { entry, bind, form } = useDraft({ counted: '', float: '' });
  const save = useSave(salonShiftClose, {
    form,
    done: () => {
      said('Shift Closed', 'Shift has been closed successfully');
    },
  });
  // Reading gives either a number or a marker for text that cannot be used; 'empty' is the marker
  // for a field left blank.
  const counted = readAmount(entry.counted);
  // The next float has 0 to fall back on, so unlike the counted cash it may be left blank.
  const float = readAmount(entry.float, 0);
  // There are three outcomes: a blank count gives a title and message, two valid amounts give the
  // payload, and unreadable text in either field gives false. The order matters, since a blank
  // count would otherwise end up as a plain false, with no word on what is required.
  const count =
    counted === 'empty'
      ? (['Required', 'Enter counted cash amount'] as const)
      : isValid(counted) &&
        isValid(float) && {
          shift_id: shift.data?.shift_id,
          counted_cash: counted,
          float_next: float,
        };
  // The fields and the button are held back while the shift is waiting, and the variance also
  // needs loaded data and a valid count. With 5000 expected, a count of 4800 gives -200 and one of
  // 5100 gives +100. Both carry the warning tone, because any difference counts, not just a
  // shortfall; an exact match is 0 and good. An absent expected amount is taken as 0.
  return (
    <Page
      title="Close shift"
      line="Count drawer and reconcile"
      footer={
        shift.waiting ? null : (
          <Button
            label="Close Shift"
            busyLabel="Closing..."
            {...save.button(count, undefined, [
              'Close Shift',
              'Are you sure you want to close this shift?',
              'Close Shift',
            ])}
          />
        )
      }
    >
      <Loaded load={shift}>
        {({ expected_cash, mpesa, card }) => (
          <Lines
            label="Shift summary"
            lines={[
              { label: 'Expected cash', value: formatAmount(expected_cash) },
              { label: 'M-Pesa total', value: formatAmount(mpesa) },
              { label: 'Card total', value: formatAmount(card) },
            ]}
          />
        )}
      </Loaded>
      {shift.waiting ? null : (
        <>
          <SectionLabel>Count drawer</SectionLabel>
          <Field big label="Counted cash" kind="amount" hint="0.00" {...bind('counted')} />
          <Field label="Float for next shift" kind="amount" hint="0.00" {...bind('float')} />
        </>
      )}
      {shift.data && isValid(counted) ? (
        <Variance value={cents(counted - (shift.data.expected_cash ?? 0))} />
      ) : null}
    </Page>
  );
}

/** Here a shortfall is below 0: counted less expected. */
const Variance = ({ value }: { value: number }) => (
  <Lines
    lines={[
      {
        label: 'Variance',
        value: `${value < 0 ? '' : '+'}${formatAmount(value)}`,
        tone: value ? 'warn' : 'good',
        strong: true,
      },
    ]}
  />
);

/** What clients gave the stylists today. */
export function TipsScreen() {
  // The total and the rows come from the same answer, so the head is not a sum made from the rows.
  const tips = useLoad(salonTips);
  return (
    <RecordList
      title="Tips today"
      line="Gratuity collected by your team today."
      load={tips}
      head={({ total_tips }) => (
        <StatGrid stats={[{ label: 'Total tips today', value: wholeMoney(total_tips) }]} />
      )}
      rows={answer => answer.per_stylist}
      empty="No tips recorded today"
      row={({ name, sessions_with_tips: count, tips: amount }) => ({
        title: name,
        lines: [`${plural(count, 'session')} with tip`],
        right: wholeMoney(amount),
      })}
    />
  );
}
