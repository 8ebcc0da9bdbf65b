import {
  choicesOf,
  EntryForm,
  join,
  Loaded,
  money,
  Overpaid,
  Page,
  type ScreenProps,
  useLoad,
  waysToPay,
} from '../../../kit';
import { dairyBuyerPayment, dairyBuyers } from './calls';

/** Takes money from a buyer. */
export function DairyPaymentScreen({ buyer_id }: ScreenProps & { buyer_id?: number }) {
  const load = useLoad(dairyBuyers);
  return (
    <Page title="Record Buyer Payment" line="Payment received from a buyer">
      <Loaded load={load}>
        {({ buyers = [] }) => (
          <EntryForm
            fields={{
              buyer_id: {
                label: 'Buyer',
                hint: 'Search a buyer',
                options: choicesOf(buyers, one => `Balance: ${money(one.outstanding_balance)}`),
                start: buyer_id,
                need: buyers.length ? 'Select a buyer' : 'No buyers. Add a buyer first.',
              },
              amount: {
                label: 'Amount (KSh)',
                kind: 'amount',
                hint: 'Amount',
                big: true,
                need: 'Enter amount',
              },
              method: {
                label: 'Payment Method',
                options: waysToPay('mpesa', 'bank', 'cash', 'cheque'),
                start: 'mpesa',
              },
              reference: {
                label: 'Reference (optional)',
                kind: 'capitals',
                hint: 'Transaction code',
              },
            }}
            call={dairyBuyerPayment}
            button="Record Payment"
            done={({ buyer, amount, method }) => [
              join('Payment Recorded', buyer, money(amount), method.toUpperCase()),
            ]}
            reload={load.reload}
          >
            {({ buyer_id: id, amount }) =>
              id ? (
                <Overpaid
                  amount={amount}
                  owed={buyers.find(one => one.id === id)?.outstanding_balance}
                />
              ) : null
            }
          </EntryForm>
        )}
      </Loaded>
    </Page>
  );
}
