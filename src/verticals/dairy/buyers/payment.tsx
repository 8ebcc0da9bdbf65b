/*
 * Records money received from a buyer, whether the screen was opened for one or for none. The
 * picked id is looked up in the loaded list, and the balance on that record is what the typed
 * amount is held against. A press sends the payment if there is an amount, and otherwise shows a
 * notice. Once the answer is in, the buyer is taken out of the draft and a message sums up the
 * payment.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  money,
  notice,
  Overpaid,
  Page,
  Picker,
  readAmount,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { dairyBuyerPayment, dairyBuyers } from './calls';

/** Takes money from a buyer. */
export function PaymentScreen({ buyer_id }: ScreenProps & { buyer_id?: number }) {
  const buyers = useLoad(dairyBuyers);
  // buyer starts as the id the screen was opened with, so the fields appear as soon as the loaded
  // list contains it.
  const { entry, bind, edit, form } = useDraft(
    { buyer: buyer_id, amount: '', method: 'mpesa', reference: '' },
    { about: 'buyer' },
  );
  const save = useSave(dairyBuyerPayment, {
    form,
    done: (answer, sent) => {
      // Also where it was opened for one.
      edit({ buyer: undefined });
      // The answer is spread last and wins: 480 in the answer beats 500 as sent. What was sent has
      // a buyer_id but no buyer, so that text can only come from the answer.
      const { buyer, amount, method } = { ...sent, ...answer };
      said(join('Payment Recorded', buyer, money(amount), method.toUpperCase()));
    },
  });
  const { method, reference } = entry;
  const buyer = buyers.data?.find(one => one.id === entry.buyer);
  const typed = readAmount(entry.amount, 0);
  // An amount that is not valid counts as 0, which makes the button show the notice instead of
  // sending.
  const amount = isValid(typed) ? typed : 0;
  return (
    <Page
      title="Record Buyer Payment"
      line="Payment received from a buyer"
      footer={
        buyer ? (
          <Button
            label="Record Payment"
            busy={save.sending()}
            onPress={() =>
              amount
                ? save.send(
                    { buyer_id: buyer.id, amount, method, reference: reference.trim() },
                    buyer.id,
                  )
                : notice('Required', 'Enter amount')
            }
          />
        ) : null
      }
    >
      <Loaded load={buyers}>
        {list => (
          <Picker
            label="Buyer"
            hint="Search a buyer"
            empty="No buyers. Add a buyer first."
            {...bind('buyer')}
            options={choicesOf(list, one => `Balance: ${money(one.outstanding_balance)}`)}
          />
        )}
      </Loaded>
      {buyer ? (
        <>
          <Field
            big
            autoFocus
            label="Amount (KSh)"
            kind="amount"
            hint="Amount"
            {...bind('amount')}
          />
          <Overpaid amount={amount} owed={buyer.outstanding_balance} />
          <Choices
            label="Payment Method"
            options={waysToPay('mpesa', 'bank', 'cash', 'cheque')}
            {...bind('method')}
          />
          <Field
            label="Reference (optional)"
            kind="capitals"
            hint="Transaction code"
            {...bind('reference')}
          />
        </>
      ) : null}
    </Page>
  );
}
