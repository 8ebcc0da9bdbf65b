/*
 * Shows where the group's money is and moves it in two places: paying out a turn and confirming
 * M-Pesa receipts. The rotation screens read one schedule, the first to offer payouts and the
 * second to list those already made. A payout takes the balance as it was loaded when the turn was
 * opened, so another payout in between is refused by the answer and not by the form. Money in and
 * money out are one component with two sets of words.
 */
import {
  Button,
  FormButtons,
  type FormProps,
  join,
  Lines,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  sum,
  Ticks,
  tickedOf,
  useDraft,
  useLoad,
  usePeriod,
  useSave,
  words,
} from '../../kit';
import {
  chamaBalance,
  chamaReconcile,
  chamaReconcileConfirm,
  chamaRotationRecord,
  chamaRotationSchedule,
  chamaTransactions,
  type Direction,
  type Slot,
} from './calls';
import { openTone } from './looks';

/** The merry-go-round: who has had the pot, and who still waits for it. */
export function RotationScheduleScreen({ me }: ScreenProps) {
  // A turn opens into a payout form only if it has not been received and the person has the
  // business right; otherwise open gives false and there is nothing to unfold.
  return (
    <RecordList
      title="Merry-go-round"
      load={useLoad(chamaRotationSchedule)}
      section={() => 'Rotation order'}
      row={({ id, name, position, received }) => ({
        key: id,
        title: name,
        lines: [`Position ${position}`],
        pill: received ? { text: 'Received', ink: 'good' } : { text: 'Waiting' },
      })}
      openLabel="Pay out"
      open={(slot, close) =>
        !slot.received && may('business', me) && <PayTurn slot={slot} onClose={close} />
      }
      empty="No rotation schedule set up."
    />
  );
}

/** A turn takes all that the group has, so it shows how much that is first. */
function PayTurn({ slot: { id, name }, onClose }: { slot: Slot } & Pick<FormProps, 'onClose'>) {
  // Closes the form before the message appears. The amount told is the one that was sent, not a
  // balance loaded since.
  const payout = useSave(chamaRotationRecord, {
    done: (_, { amount }) => {
      onClose();
      said('Paid out', `${money(amount)} to ${name}`);
    },
  });
  // The amount on the button, in the note and in the request is the same loaded balance, so what
  // is read is what is paid. A balance of zero or below shows a note and no button. Sending under
  // one shared key makes the forms of all members busy together; with a key per member, the same
  // balance could be sent to two of them at once.
  return (
    <Loaded load={useLoad(chamaBalance)}>
      {({ balance = 0 }) =>
        balance > 0 ? (
          <>
            <Note>{`${name} receives the whole group balance of ${money(balance)}.`}</Note>
            <FormButtons
              label={`Pay out ${money(balance)}`}
              busyLabel="Paying out..."
              onCancel={onClose}
              // Whoever gets it, it is the same money.
              {...payout.button({ member_id: id, amount: balance }, 'the pot')}
            />
          </>
        ) : (
          <Note>{`The group balance is ${money(balance)}: there is nothing to pay out yet.`}</Note>
        )
      }
    </Loaded>
  );
}

/**
 * Two states count as paid out. The history goes by this status, while the schedule above goes by
 * the received flag.
 */
const isPaid = ({ status }: Slot) => status === 'paid' || status === 'completed';

/** The turns that were paid out. */
export const RotationHistoryScreen = () => (
  <RecordList
    title="Payout history"
    load={useLoad(chamaRotationSchedule)}
    head={slots => {
      // The same test picks the rows below, so count and sum cover exactly the turns listed.
      const paid = slots.filter(isPaid);
      return (
        <StatGrid
          stats={[
            { label: 'Total payouts', value: paid.length, tone: 'good' },
            { label: 'Total disbursed', value: money(sum(paid, ({ amount }) => amount)) },
          ]}
        />
      );
    }}
    rows={slots => slots.filter(isPaid)}
    section={() => 'Past payouts'}
    row={({ id, member = '', date, amount }) => ({
      key: id,
      title: member,
      lines: [date],
      right: money(amount),
      pill: { text: 'Paid', ink: 'good' },
    })}
    empty="No payouts recorded yet."
  />
);

/** What the group has, and where the rest is. */
export const BalanceScreen = () => (
  <Page title="Balance">
    <Loaded load={useLoad(chamaBalance)}>
      {({ balance, total_contributions, loans_out, payouts }) => (
        <>
          <StatGrid stats={[{ label: 'Group balance', value: money(balance), tone: 'good' }]} />
          <Lines
            label="Where the money is"
            lines={[
              { label: 'Total contributions', value: money(total_contributions) },
              { label: 'Loans out', value: money(loans_out), tone: 'warn' },
              { label: 'Rotation payouts', value: money(payouts) },
            ]}
          />
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * The words and tone for each direction. The type is used for a transaction that comes without one
 * of its own.
 */
const MOVEMENTS = {
  in: {
    title: 'Money in',
    total: 'Total in',
    tone: 'good',
    type: 'Contribution',
    label: 'Money received',
    empty: 'No money received this period.',
  },
  out: {
    title: 'Money out',
    total: 'Total out',
    tone: 'warn',
    type: 'Payout',
    label: 'Money out',
    empty: 'No money out this period.',
  },
};

export const MoneyInScreen = () => <Movements direction="in" />;
export const MoneyOutScreen = () => <Movements direction="out" />;

function Movements({ direction }: { direction: Direction }) {
  // Here total is the label of the stat; the figure comes from the answer.
  const { title, total, tone, type, label, empty } = MOVEMENTS[direction];
  // Period and direction both go into the load, so the total in the head and the rows belong to
  // the same span.
  const [period, periods] = usePeriod('month', 'quarter', 'year');
  return (
    <RecordList
      title={title}
      above={periods}
      load={useLoad(chamaTransactions, { direction, period })}
      head={answer => (
        <StatGrid
          stats={[
            { label: total, value: money(answer.total), tone },
            { label: 'Transactions', value: answer.transactions?.length ?? 0 },
          ]}
        />
      )}
      rows={({ transactions }) => transactions}
      section={() => label}
      row={one => ({
        title: one.type || type,
        lines: [join(one.date, one.member, words(one.method))],
        right: money(one.amount),
        rightTone: tone,
      })}
      empty={empty}
    />
  );
}

/** Ticks off the M-Pesa receipts that were found in the group's records. */
export function BankReconciliationScreen() {
  // Holds the ids ticked so far, which may include receipts that have since left the list.
  const { entry, bind, form } = useDraft({ ticked: [] as number[] });
  const receipts = useLoad(chamaReconcile);
  // Before the answer is there this gives no options, and without options the footer has no
  // button.
  const { unreconciled = [], reconciled_count = 0 } = receipts.data ?? {};
  const options = unreconciled.map(({ id, member, date, ref, amount }) => ({
    value: id,
    label: join(member, money(amount)),
    sub: `${date} · Ref: ${ref}`,
  }));
  // Narrows the ticks to receipts still on offer. The label, the request and the tick boxes all
  // use this list and not the raw entry; for the boxes, value has to stand after the bind spread
  // to win over the one in it.
  const ids = tickedOf(options, entry.ticked);
  // With nothing ticked the button gets false in place of a body, so an empty list of ids is not
  // sent.
  const confirm = useSave(chamaReconcileConfirm, {
    form,
    // Counts the ids that were sent, because the list on the screen can shrink once they are
    // reconciled.
    done: (_, sent) => {
      said(`${sent.ids.length} transaction(s) reconciled`);
    },
  });
  return (
    <Page
      title="M-Pesa reconciliation"
      footer={
        options.length ? (
          <Button
            icon="shield"
            label={`Mark ${ids.length} as reconciled`}
            busyLabel="Reconciling..."
            {...confirm.button(ids.length > 0 && { ids })}
          />
        ) : null
      }
    >
      <Loaded load={receipts}>
        {() => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Unreconciled',
                  value: options.length,
                  tone: openTone(options.length),
                },
                { label: 'Reconciled', value: reconciled_count, tone: 'good' },
                {
                  label: 'Unreconciled total',
                  value: money(sum(unreconciled, ({ amount }) => amount)),
                },
              ]}
            />
            {options.length ? (
              <Ticks
                label="Unreconciled M-Pesa transactions"
                options={options}
                {...bind('ticked')}
                value={ids}
              />
            ) : (
              <Note>All M-Pesa transactions reconciled.</Note>
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
}
