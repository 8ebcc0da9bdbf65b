/*
 * Closes a cash shift: it loads what the drawer should hold, takes the counted cash and the float
 * to leave, and sends those two figures. ShiftScreen owns the load and picks between the entry
 * form and the summary of a closed shift, which both draw on the same Shift record. The variance
 * on the form is only worked out for display and is not sent.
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
  money,
  notice,
  Page,
  readAmount,
  StatGrid,
  signTone,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryShiftClose, laundryShiftExpected, type Shift } from './calls';

/** Counts the drawer at the end of a shift against what should be in it. */
export function ShiftScreen() {
  const shift = useLoad(laundryShiftExpected);
  // Until there is data the optional chain gives undefined, so OpenShift is drawn and shows the
  // state of the load through its own Loaded.
  return shift.data?.already_closed ? <Closed {...shift.data} /> : <OpenShift shift={shift} />;
}

/** It goes once the shift is closed, and what was typed with it, also where the answer was lost. */
function OpenShift({ shift }: { shift: Load<Shift> }) {
  const { entry, bind, form } = useDraft({ counted: '', float: '' });
  const save = useSave(laundryShiftClose, {
    form,
    refused: 'Could not close shift',
    done: () => void notice('Shift closed', 'Shift has been closed successfully'),
  });
  const counted = readAmount(entry.counted);
  const float = readAmount(entry.float, 0);
  // Has three outcomes: a pair of texts when nothing was counted, the record to send when both
  // amounts are valid, and false when either cannot be read.
  const count =
    counted === 'empty'
      ? (['Missing field', 'Enter the counted cash amount'] as const)
      : isValid(counted) && isValid(float) && { counted_cash: counted, float_amount: float };
  // Stays false until the count is valid. The grid below compares with false and not by
  // truthiness, because a variance of 0 has to be shown. Counting 4800 against an expected 5000
  // gives -200.
  const variance = isValid(counted) && cents(counted - (shift.data?.expected_cash ?? 0));
  // The footer has its button only once the shift has loaded, so nobody can close against a figure
  // not yet seen.
  return (
    <Page
      title="Close shift"
      line="Count the drawer and close out"
      footer={shift.data ? <Button label="Close shift" {...save.button(count)} /> : null}
    >
      <Loaded load={shift}>
        {({ expected_cash = 0 }) => (
          <>
            <StatGrid stats={[{ label: 'Expected cash in drawer', value: money(expected_cash) }]} />
            <Field big label="Counted cash" kind="amount" hint="0" {...bind('counted')} />
            <StatGrid
              stats={[
                variance !== false && {
                  label: 'Variance',
                  value: `KSh ${variance < 0 ? '' : '+'}${formatAmount(variance)}`,
                  tone: signTone(variance),
                },
              ]}
            />
            <Field label="Float to leave in drawer" kind="amount" hint="0" {...bind('float')} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The two closing details are taken out for the subtitle, and either may be missing without
 * leaving a stray 'by' or 'at'. The rest of the record fills the lines.
 */
const Closed = ({ closed_by, closed_at, ...record }: Partial<Shift>) => (
  <Page
    title="Shift closed"
    line={`Closed${closed_by ? ` by ${closed_by}` : ''}${closed_at ? ` at ${closed_at}` : ''}`}
  >
    <Lines
      lines={[
        { label: 'Expected cash', value: money(record.expected_cash) },
        { label: 'Counted cash', value: money(record.counted_cash) },
        { label: 'Float left', value: money(record.float_amount) },
        {
          label: 'Variance',
          value: money(record.variance),
          tone: signTone(record.variance),
          strong: true,
        },
      ]}
    />
  </Page>
);
