/*
 * Records a payment against one invoice, with the client and the open balance above the form. The
 * typed amount, method and reference go out together with the invoice's id, and the closing
 * message names the balance that the server answers, not one worked out here. Closing the form
 * leads back.
 */
import {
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
import { labourInvoice, labourPay } from './calls';

/** What a client paid for one invoice. */
export function RecordPaymentScreen({ id, back }: ScreenProps & { id: number }) {
  const file = useLoad(labourInvoice, { id });
  // Undefined until loaded, while the form is already on the page; the heading and the `Overpaid`
  // check therefore wait for it.
  const invoice = file.data?.invoice;
  return (
    <Page
      title="Record Payment"
      line={invoice && join(invoice.client_name, `Balance: ${money(invoice.balance)}`)}
    >
      <Loaded load={file} />
      <EntryForm
        id={id}
        fields={{
          amount: {
            label: 'Amount (KSh) *',
            kind: 'amount',
            hint: '0',
            big: true,
            need: 'Enter a valid amount',
          },
          method: {
            label: 'Payment Method',
            start: 'mpesa',
            options: waysToPay('mpesa', 'bank', 'cheque', 'cash'),
          },
          reference: { label: 'Reference', hint: 'Transaction ref' },
        }}
        call={labourPay}
        entry={typed => ({ ...typed, invoice_id: id })}
        lacks="Error"
        button="Record Payment"
        done={({ invoice_balance }) => [
          'Success',
          `Payment recorded. Balance: ${money(invoice_balance)}`,
        ]}
        onClose={back}
      >
        {({ amount }) => invoice && <Overpaid amount={amount} owed={invoice.balance} />}
      </EntryForm>
    </Page>
  );
}
