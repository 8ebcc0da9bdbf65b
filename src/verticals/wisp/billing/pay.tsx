import {
  choicesOf,
  EntryForm,
  Lines,
  Loaded,
  money,
  Overpaid,
  owedTone,
  Page,
  Picker,
  type ScreenProps,
  useChosen,
  useLoad,
} from '../../../kit';
import { wispSubscribers } from '../subscribers/calls';
import { METHODS, wispPayment } from './calls';

/** Takes a payment. What is owed stands in the form already. */
export function RecordPaymentScreen({ id: payerId, goInstead }: ScreenProps & { id?: number }) {
  const subscribers = useLoad(wispSubscribers, {});
  const [id, choose] = useChosen(payerId);
  const payer = subscribers.data?.find(one => one.id === id);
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
        <>
          <Lines
            lines={[
              {
                label: 'Balance',
                value: money(payer.balance_owed),
                tone: owedTone(payer.balance_owed),
              },
            ]}
          />
          <EntryForm
            key={payer.id}
            id={payer.id}
            fields={{
              amount: {
                label: 'Amount (KSh) *',
                kind: 'whole',
                hint: 'e.g. 2500',
                // Whole shillings are taken, and the cents stay owed.
                start: Math.max(0, Math.floor(payer.balance_owed)) || '',
                need: 'Enter the amount',
                big: true,
              },
              method: { label: 'Payment Method *', options: METHODS, start: 'mpesa', stays: true },
              code: {
                label: 'Reference',
                kind: 'capitals',
                hint: 'M-Pesa code e.g. SBJ1234567',
                when: { method: 'mpesa' },
              },
              receipt: {
                label: 'Reference',
                hint: 'Receipt number',
                when: { method: ['cash', 'bank'] },
              },
            }}
            call={wispPayment}
            entry={({ code, receipt, ...typed }) => ({
              ...typed,
              subscriber_id: payer.id,
              reference: code || receipt || undefined,
            })}
            button="Record Payment"
            busyLabel="Recording..."
            refused="Failed to record payment"
            done={(_, { amount }) => {
              goInstead('subscriber', { id: payer.id });
              return ['Payment Recorded', `${money(amount)} recorded for ${payer.name}`];
            }}
          >
            {({ amount }) => <Overpaid amount={amount} owed={payer.balance_owed} />}
          </EntryForm>
        </>
      ) : null}
    </Page>
  );
}
