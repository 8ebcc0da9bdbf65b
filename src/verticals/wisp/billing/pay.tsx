/*
 * Loads the subscribers, keeps a draft of one payment and sends it as a wispPayment. Picking a
 * subscriber runs choose, which stores the payer and may fill in the amount. The balance line, the
 * overpayment notice and the request are then worked out anew from the draft on each render. A
 * payment that goes through leads on to that subscriber's own screen.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  Lines,
  Loaded,
  money,
  Overpaid,
  owedTone,
  Page,
  Picker,
  readWhole,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { wispSubscribers } from '../subscribers/calls';
import { METHODS, type PaymentEntry, wispPayment } from './calls';

/** Takes a payment. Whoever is chosen brings along what they owe. */
export function RecordPaymentScreen({ goInstead }: ScreenProps) {
  const subscribers = useLoad(wispSubscribers, {});
  const { entry, bind, edit, form } = useDraft(
    { payer: 0, amount: '', method: 'mpesa' as PaymentEntry['method'], reference: '' },
    { about: 'payer', stays: ['method'] },
  );
  // Undefined while the list is loading or nobody is picked; the balance line, the notice and the
  // request all wait for it.
  const payer = subscribers.data?.find(({ id }) => id === entry.payer);
  const save = useSave(wispPayment, {
    form,
    refused: 'Failed to record payment',
    // The second argument is the request that was sent, so the message and the next screen use the
    // amount and id that were submitted.
    done: (_, { subscriber_id: id, amount }) => {
      said('Payment Recorded', `${money(amount)} recorded for ${payer?.name}`);
      goInstead('subscriber', { id });
    },
  });
  // A balance of 1250.75 fills in "1250". One of 0.60 floors to 0, and a missing or negative one
  // is not above 0 either, so the amount is not filled in from it.
  const choose = (id = 0, name?: string) => {
    bind('payer').onChange(id, name);
    // Whole shillings are taken, and the cents stay owed.
    const owed = Math.floor(subscribers.data?.find(one => one.id === id)?.balance_owed ?? 0);
    if (owed > 0) edit({ amount: String(owed) });
  };
  // The draft holds text, so the number is checked with isValid and must be above 0 before a
  // request is built.
  const amount = readWhole(entry.amount);
  return (
    <Page title="Record Payment">
      <Loaded load={subscribers}>
        {all => (
          <Picker
            label="Subscriber *"
            hint="Search by name or phone..."
            options={choicesOf(all, one => `${one.phone} | ${one.package_name}`)}
            value={payer?.id}
            onChange={choose}
          />
        )}
      </Loaded>
      {payer ? (
        <Lines
          lines={[
            {
              label: 'Balance',
              value: money(payer.balance_owed),
              tone: owedTone(payer.balance_owed),
            },
          ]}
        />
      ) : null}
      <Field big label="Amount (KSh) *" kind="whole" hint="e.g. 2500" {...bind('amount')} />
      <Choices label="Payment Method *" options={METHODS} {...bind('method')} />
      <Field
        label="Reference"
        kind="reference"
        hint={entry.method === 'mpesa' ? 'M-Pesa code e.g. SBJ1234567' : 'Receipt number'}
        {...bind('reference')}
      />
      {payer && isValid(amount) ? <Overpaid amount={amount} owed={payer.balance_owed} /> : null}
      <Button
        label="Record Payment"
        busyLabel="Recording..."
        {...save.button(
          payer &&
            isValid(amount) &&
            amount > 0 && {
              subscriber_id: payer.id,
              amount,
              method: entry.method,
              reference: entry.reference || undefined,
            },
          payer?.id,
        )}
      />
    </Page>
  );
}
