import {
  Button,
  Field,
  formatAmount,
  isValid,
  Lines,
  Loaded,
  money,
  notice,
  Page,
  readAmount,
  StatGrid,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryShiftClose, laundryShiftExpected, type Shift } from './calls';

/** Counts the drawer at the end of a shift against what should be in it. */
export function LaundryShiftScreen() {
  const shift = useLoad(laundryShiftExpected);
  const { entry, bind, clear } = useDraft({ counted: '', float: '' });
  const save = useSave(laundryShiftClose, {
    refused: 'Could not close shift',
    reload: shift.reload,
    done: () => {
      clear();
      notice('Shift closed', 'Shift has been closed successfully');
    },
  });
  const counted = readAmount(entry.counted);
  const float = readAmount(entry.float, 0);

  const close = () => {
    if (counted === 'empty') notice('Missing field', 'Enter the counted cash amount');
    else if (isValid(counted) && isValid(float))
      save.send({ counted_cash: counted, float_amount: float });
  };

  const closed = shift.data?.already_closed;
  return (
    <Page
      title={closed ? 'Shift closed' : 'Close shift'}
      line={closed ? closedBy(shift.data) : 'Count the drawer and close out'}
      footer={
        shift.data && !closed ? (
          <Button
            label="Close shift"
            disabled={counted === 'unreadable' || float === 'unreadable'}
            busy={save.sending()}
            onPress={close}
          />
        ) : null
      }
    >
      <Loaded load={shift}>
        {({ expected_cash = 0, ...record }) =>
          closed ? (
            <Lines
              lines={[
                { label: 'Expected cash', value: money(expected_cash) },
                { label: 'Counted cash', value: money(record.counted_cash) },
                { label: 'Float left', value: money(record.float_amount) },
                {
                  label: 'Variance',
                  value: money(record.variance),
                  tone: (record.variance ?? 0) < 0 ? 'bad' : 'good',
                  strong: true,
                },
              ]}
            />
          ) : (
            <>
              <StatGrid
                stats={[{ label: 'Expected cash in drawer', value: money(expected_cash) }]}
              />
              <Field big label="Counted cash" kind="amount" {...bind('counted')} />
              {isValid(counted) ? <Variance value={counted - expected_cash} /> : null}
              <Field label="Float to leave in drawer" kind="amount" hint="0" {...bind('float')} />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

const Variance = ({ value }: { value: number }) => (
  <StatGrid
    stats={[
      {
        label: 'Variance',
        value: `KSh ${value < 0 ? '' : '+'}${formatAmount(value)}`,
        tone: value < 0 ? 'bad' : 'good',
      },
    ]}
  />
);

const closedBy = ({ closed_by, closed_at }: Partial<Shift> = {}) =>
  `Closed${closed_by ? ` by ${closed_by}` : ''}${closed_at ? ` at ${closed_at}` : ''}`;
