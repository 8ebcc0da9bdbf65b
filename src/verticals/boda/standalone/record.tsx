/*
 * Takes a payment from a rider: pick the rider, type the amount, choose the method, save. The
 * draft holds only the rider's id and the raw text, and everything else is worked out from it on
 * each render. Saving goes through the outbox, which either brings an answer or keeps the payment
 * on the phone. Afterwards the payers are loaded again.
 */
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Choices,
  cents,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  money,
  Page,
  Picker,
  readAmount,
  said,
  Tip,
  useDraft,
  useLoad,
} from '../../../kit';
import { bodaPayers, bodaRemit, type Method } from '../collection/calls';
import { METHODS, shortOf, stands } from '../collection/remit';

/** Writes down what a rider hands in, with or without a network. */
export function RecordScreen() {
  const payers = useLoad(bodaPayers, undefined, { keep: true });
  const { entry, bind, form } = useDraft(
    {
      rider: undefined as number | undefined,
      amount: '',
      method: 'cash' as Method,
    },
    { about: 'rider' },
  );
  // Looked up afresh on each render, so the amount due follows the latest load. It is undefined
  // until somebody is picked or while the list is absent, and the amount fields stay hidden then.
  const rider = payers.data?.riders?.find(({ id }) => id === entry.rider);
  const due = rider ? shortOf(rider) : 0;
  const amount = readAmount(entry.amount);
  // Falsy until there is a rider and a valid amount above zero. The same value picks the button's
  // label and is what the button sends, so the two cannot disagree.
  const remittance = rider &&
    isValid(amount) &&
    amount > 0 && { rider_id: rider.id, amount, method: entry.method, notes: '' };
  // With 450 due, typing 300 leaves 150 and reads as short, 450 leaves 0 and reads as paid in
  // full, and 500 leaves -50 and reads as 50 more than is due.
  const left = isValid(amount) ? cents(due - amount) : due;
  const save = useOutbox(bodaRemit, {
    form,
    // The parameter hides the outer remittance on purpose of scope: the title is built from the
    // payment being saved, not from what the form holds.
    title: remittance => join(rider?.name, money(remittance.amount)),
    // No answer means the payment waits on the phone, so the notice must not claim that it
    // arrived.
    done: (answer, remittance) => {
      said(
        join(rider?.name, money(remittance.amount)),
        answer
          ? stands(answer)
          : 'Saved on this phone. It goes out by itself when there is signal.',
      );
      // Fetches the amounts due again, as the ones on screen date from before this payment.
      payers.reload();
    },
  });
  return (
    <Page
      title="Record"
      line="Who is handing in money?"
      footer={
        <Button
          icon="plus"
          label={remittance ? 'Record it' : 'Rider and amount first'}
          {...save.button(remittance)}
        />
      }
    >
      <Loaded load={payers}>
        {({ riders = [] }) => (
          <Picker
            label="Rider"
            hint="Search a rider or plate"
            empty="No riders yet"
            {...bind('rider')}
            options={choicesOf(
              [...riders].sort((a, b) => shortOf(b) - shortOf(a)),
              one => join(one.bike_plate, shortOf(one) > 0 && `${money(shortOf(one))} due today`),
            )}
          />
        )}
      </Loaded>
      {rider ? (
        <>
          <Field big label="Amount (KSh)" kind="amount" hint="0" {...bind('amount')} />
          <Choices label="Paid by" options={METHODS} {...bind('method')} />
          {isValid(amount) && amount && rider.target !== undefined ? (
            <Tip
              tone={left ? 'warn' : 'good'}
              title={
                left > 0
                  ? `${money(left)} short after this`
                  : left < 0
                    ? `${money(-left)} more than is due today`
                    : 'Paid in full'
              }
            />
          ) : null}
        </>
      ) : null}
    </Page>
  );
}
RecordScreen.needs = [bodaPayers];
