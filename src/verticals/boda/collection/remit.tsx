/*
 * Records what a rider hands in. The screen loads the payers, puts those who still owe first and
 * opens a form for the one chosen, which sends rider id, amount, method and notes through
 * bodaRemit. The amount still due comes from shortOf throughout: it decides the order, the pill
 * and the preview in the form. The confirmation relies on the server's answer instead, through
 * stands.
 */
import {
  cents,
  EntryForm,
  type FormProps,
  join,
  Lines,
  labelOf,
  money,
  RecordList,
  useLoad,
  waysToPay,
} from '../../../kit';
import { goodPill, LATE, latePill, owedPill } from '../looks';
import { RIDER_SEARCH } from '../riders/picker';
import { bodaPayers, bodaRemit, type PaidToday, type Payer } from './calls';

/**
 * Used as the form's options and to turn a method back into its label, here and on the correction
 * screen.
 */
export const METHODS = waysToPay('cash', 'mpesa');

/** What a rider still has to pay today. */
export const shortOf = ({ target = 0, collected = 0 }: Payer) =>
  cents(Math.max(0, target - collected));

/** Where a rider stands once he has paid; nothing where the server does not tell. */
export const stands = ({ today_total, shortfall, is_short }: Partial<PaidToday>) =>
  join(
    today_total && `${money(today_total)} in so far`,
    is_short ? `${money(shortfall)} short today` : is_short === false && 'Nothing more due today',
  );

/**
 * With a target of 500, nothing collected gives "Nothing in", 200 gives "300 short" and 500 gives
 * "Paid". A rider without a target gets no pill.
 */
const stateOf = (rider: Payer) => {
  // shortOf is also 0 when there is no target, so "Paid" needs both a target and money collected.
  if (!shortOf(rider)) return rider.target && rider.collected ? goodPill('Paid') : undefined;
  return rider.collected ? owedPill(`${money(shortOf(rider))} short`) : latePill('Nothing in');
};

/** Writes down what a rider hands in: his name, the amount, done. */
export function RemitScreen() {
  const payers = useLoad(bodaPayers);
  // The rows are copied before sorting because sort works in place and would reorder the loaded
  // answer. The key is 0 for who still owes and 1 for the others, and equal keys keep the server's
  // order. Riders without a target therefore stand among the last as well.
  return (
    <RecordList
      title="Record remittance"
      line="Who is handing in money?"
      load={payers}
      // Who has paid stands last.
      rows={({ riders = [] }) =>
        [...riders].sort((a, b) => Number(!shortOf(a)) - Number(!shortOf(b)))
      }
      empty={['No riders yet', 'Add a rider first to record what he pays.']}
      search={RIDER_SEARCH}
      row={rider => ({
        key: rider.id,
        title: rider.name,
        lines: [
          join(rider.bike_plate || 'No bike', rider.target && `${money(rider.target)} today`),
        ],
        pill: stateOf(rider),
      })}
      open={(rider, close) => <RemitForm rider={rider} onClose={close} />}
    />
  );
}

/**
 * Works on the payer as he was when the list was loaded; the preview does not ask the server
 * again.
 */
function RemitForm({ rider, ...form }: FormProps & { rider: Payer }) {
  return (
    <EntryForm
      {...form}
      id={rider.id}
      fields={{
        amount: {
          label: 'Amount (KSh)',
          kind: 'amount',
          big: true,
          hint: '0',
          need: 'Enter the amount',
        },
        method: { label: 'Paid by', options: METHODS, start: 'cash' },
        notes: { label: 'Notes (optional)' },
      }}
      call={bodaRemit}
      entry={typed => ({ rider_id: rider.id, ...typed })}
      button="Record remittance"
      done={(answer, { amount, method }) => [
        join(rider.name, money(amount), labelOf(METHODS, method)),
        stands(answer),
        answer.is_short ? 'warn' : undefined,
      ]}
    >
      {({ amount = 0 }) => {
        const before = { label: 'Handed in before', value: money(rider.collected) };
        // Who sees no targets still has to find what arrived.
        if (rider.target === undefined) return <Lines lines={[before]} />;
        // Sets this amount against what was still due. With a target of 500 and 200 in before, 300
        // is due: typing 250 gives -50, 300 gives 0 and 400 gives 100.
        const after = cents(amount - shortOf(rider));
        // The label carries the direction, because the value below is shown without its sign: -50
        // reads as 50 under "Short after this".
        const [label, tone] =
          after < 0
            ? ['Short after this', LATE]
            : [after > 0 ? 'More than is due today' : 'Paid in full', 'good'];
        return (
          <Lines
            lines={[
              { label: 'Target today', value: money(rider.target) },
              before,
              // Where nothing was due, nothing is paid yet.
              (after !== 0 || rider.target > 0) && {
                label,
                value: money(Math.abs(after)),
                tone,
                strong: true,
              },
            ]}
          />
        );
      }}
    </EntryForm>
  );
}
