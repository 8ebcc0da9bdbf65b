/*
 * Records a payment against what one customer owes. Choosing a customer proposes their whole debt
 * as the amount, and whatever is typed takes its place. On submit the amount is checked first,
 * then the M-Pesa reference; after that the proposal is cleared and the payment sent. The message
 * at the end takes the remaining balance from the server's answer, not from a sum made here.
 */
import {
  Button,
  Choices,
  cents,
  choicesOf,
  Field,
  isValid,
  join,
  Link,
  Loaded,
  money,
  notice,
  Overpaid,
  Page,
  Picker,
  readAmount,
  said,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../kit';
import { creditCustomers, creditRecordPayment, type PaymentMethod } from './calls';
import { balanceText, noAmount, owes } from './looks';

const METHODS = waysToPay('cash', 'mpesa', 'bank');

/**
 * Gives the debt as text, because the amount field works with text. A balance of -200 and no
 * customer at all both count as 0, so a negative payment is not proposed.
 */
const debtOf = (customer?: { balance: number }) =>
  String(cents(Math.max(0, customer?.balance ?? 0)));

/** Takes money from somebody who owes: all of it, or a part. */
export function RecordPaymentScreen() {
  const customers = useLoad(creditCustomers);
  const { entry, bind, edit, form } = useDraft(
    {
      chosen: undefined as number | undefined,
      method: 'cash' as PaymentMethod,
      /** All that was owed when they were chosen. A sale that is written down since must not raise it. */
      proposed: '',
      amount: undefined as string | undefined,
      reference: '',
    },
    { about: 'chosen', stays: ['chosen', 'method', 'proposed'] },
  );
  const { chosen, method } = entry;
  // Searches the customers as they are loaded now, so the balance follows each new load.
  const find = (wanted?: number) => customers.data?.customers?.find(({ id }) => id === wanted);
  const customer = find(chosen);
  // Follows the loaded balance, unlike `proposed`. If somebody was chosen at 1000 and a later load
  // says 1500, the link offers 1500 while the field still holds 1000.
  const full = debtOf(customer);
  // An undefined amount means that nothing has been typed, so the proposal stands. It must be `??`
  // and not `||`: a field that was emptied holds '' and would otherwise spring back to the
  // proposal.
  const typed = entry.amount ?? entry.proposed;
  const save = useSave(creditRecordPayment, {
    form,
    refused: 'Could not record payment',
    // The answer's `entry` is renamed because in this component `entry` is the draft.
    done: ({ entry: payment, balance }) => {
      said(
        `Payment of ${money(payment?.amount)} recorded\nRemaining balance: ${balanceText(balance)}`,
      );
    },
  });

  const amount = readAmount(typed);
  // The first check that fails speaks, and nothing is sent. The reference goes out only with
  // M-Pesa, trimmed and in capitals; one typed before switching to cash stays behind as ''.
  const submit = () => {
    const mpesa_ref = method === 'mpesa' ? entry.reference.trim().toUpperCase() : '';
    if (!isValid(amount) || amount === 0) noAmount();
    else if (method === 'mpesa' && !mpesa_ref) notice('M-Pesa reference is required');
    else if (customer) {
      // The rest of the debt must not stand there afterwards, ready for a second press.
      edit({ amount: typed, proposed: '' });
      // The amount and reference were worked out before the edit above, so clearing the proposal
      // does not change what is sent.
      save.send({ customer_id: customer.id, amount, method, mpesa_ref }, customer.id);
    }
  };

  // The picker lists those who owe, and also the chosen customer whatever their balance. Otherwise
  // somebody who has just paid everything would vanish from the options while still selected.
  return (
    <Page
      title="Record a payment"
      line="Who is paying, and how much?"
      footer={
        customer ? (
          <Button
            label="Record payment"
            busy={save.sending()}
            busyLabel="Recording..."
            onPress={submit}
          />
        ) : null
      }
    >
      <Loaded load={customers}>
        {({ customers: list = [] }) => (
          <Picker
            label="Select customer"
            hint="Search by name or phone..."
            empty="No customers with balance found"
            value={chosen}
            onChange={(id, name) => {
              bind('chosen').onChange(id, name);
              // Looks up the new id. `customer` still belongs to the previous choice in this
              // render and would propose the wrong debt.
              edit({ proposed: debtOf(find(id)) });
            }}
            options={choicesOf(
              list.filter(({ id, balance }) => balance > 0 || id === chosen),
              ({ phone, balance }) => join(phone, owes(balance)),
            )}
          />
        )}
      </Loaded>
      {customer ? (
        <>
          <Field
            big
            label="Amount (KSh)"
            kind="amount"
            hint="0"
            {...bind('amount')}
            value={typed}
          />
          {isValid(amount) ? <Overpaid amount={amount} owed={customer.balance} /> : null}
          <Link label={`Full balance: ${money(full)}`} onPress={() => edit({ amount: full })} />
          <Choices label="Payment method" options={METHODS} {...bind('method')} />
          {method === 'mpesa' ? (
            <Field
              label="M-Pesa reference"
              kind="capitals"
              hint="e.g. SBK1234567"
              {...bind('reference')}
            />
          ) : null}
        </>
      ) : null}
    </Page>
  );
}
