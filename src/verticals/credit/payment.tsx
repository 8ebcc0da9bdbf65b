import { useState } from 'react';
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

/** Takes money from somebody who owes: all of it, or a part. */
export function RecordPaymentScreen() {
  const customers = useLoad(creditCustomers);
  const { entry, bind, edit, form } = useDraft(
    {
      chosen: undefined as number | undefined,
      method: 'cash' as PaymentMethod,
      /** Until somebody types another one, it is all that is owed. */
      amount: undefined as string | undefined,
      reference: '',
    },
    { about: 'chosen', stays: ['chosen', 'method'] },
  );
  const { chosen, method } = entry;
  const customer = customers.data?.customers?.find(({ id }) => id === chosen);
  const full = String(cents(Math.max(0, customer?.balance ?? 0)));
  /** Who has just paid: the rest of the debt must not stand there, ready for a second press. */
  const [paid, setPaid] = useState<number>();
  const typed = entry.amount ?? (chosen === paid ? '' : full);
  const save = useSave(creditRecordPayment, {
    form,
    refused: 'Could not record payment',
    done: ({ entry: payment, balance }, sent) => {
      setPaid(sent.customer_id);
      said(
        `Payment of ${money(payment?.amount)} recorded\nRemaining balance: ${balanceText(balance)}`,
      );
    },
  });

  const amount = readAmount(typed);
  const submit = () => {
    const mpesa_ref = method === 'mpesa' ? entry.reference.trim().toUpperCase() : '';
    if (!isValid(amount) || amount === 0) noAmount();
    else if (method === 'mpesa' && !mpesa_ref) notice('M-Pesa reference is required');
    else if (customer) {
      // After a lost answer the balance may be another one, and the amount must not follow it.
      edit({ amount: typed });
      save.send({ customer_id: customer.id, amount, method, mpesa_ref }, customer.id);
    }
  };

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
            {...bind('chosen')}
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
