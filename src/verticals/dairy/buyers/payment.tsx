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
  notice,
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

const METHODS = waysToPay('mpesa', 'bank', 'cash', 'cheque');

/** Takes money from a buyer. */
export function DairyPaymentScreen({ buyer_id }: ScreenProps & { buyer_id?: number }) {
  const buyers = useLoad(dairyBuyers);
  const { entry, bind, edit, clear } = useDraft(
    { buyer: buyer_id, amount: '', method: 'mpesa', reference: '' },
    { about: 'buyer' },
  );
  const save = useSave(dairyBuyerPayment, {
    reload: buyers.reload,
    done: ({ buyer, amount, method }) => {
      clear();
      edit({ buyer: undefined });
      said(join('Payment Recorded', buyer, money(amount), method.toUpperCase()));
    },
  });
  const buyer = buyers.data?.buyers?.find(one => one.id === entry.buyer);
  const amount = readAmount(entry.amount);
  const owed = Math.max(0, buyer?.outstanding_balance ?? 0);
  const over = isValid(amount) ? cents(amount - owed) : 0;
  const submit = () => {
    const { method, reference } = entry;
    if (!buyer) notice('Required', 'Select a buyer');
    else if (!isValid(amount) || !amount) notice('Required', 'Enter amount');
    else save.send({ buyer_id: buyer.id, amount, method, reference: reference.trim() }, buyer.id);
  };
  return (
    <Page
      title="Record Buyer Payment"
      line="Payment received from a buyer"
      footer={
        buyer ? <Button label="Record Payment" busy={save.sending()} onPress={submit} /> : null
      }
    >
      <Loaded load={buyers}>
        {({ buyers: list = [] }) => (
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
            note={over > 0 ? `${money(over)} more than they owe` : undefined}
            {...bind('amount')}
          />
          <Choices label="Payment Method" options={METHODS} {...bind('method')} />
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
