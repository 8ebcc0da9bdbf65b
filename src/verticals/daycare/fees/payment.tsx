/*
 * Records fees paid for one child and lists the children who still owe. PaymentForm works on the
 * account it is handed: the fee list opens it plain, PaymentScreen adds a field for the M-Pesa
 * code. While an amount is typed the form works out the new balance itself; after the save it
 * reports the one the service returned, if there is one.
 */
import {
  cents,
  EntryForm,
  type FormProps,
  Lines,
  money,
  Overpaid,
  owedTone,
  RecordList,
  useLoad,
  waysToPay,
  wholeMoney,
} from '../../../kit';
import { type Account, daycareChildren } from '../calls';
import { accountSearch } from '../looks';
import { daycarePayment } from './calls';

/**
 * The order matters: a form without a reference takes the first two, so bank is offered only where
 * a reference was asked for.
 */
const METHODS = waysToPay('cash', 'mpesa', 'bank');

/**
 * What is left of the props goes on to EntryForm. The reference is spread over its field last, so
 * a when of its own replaces the plain yes and ties the field to M-Pesa; without one the field is
 * shown for each method.
 */
interface PaymentFormProps extends FormProps {
  child: Account;
  label: string;
  /** Asks for a code or a receipt, too. */
  reference?: { label: string; hint: string; when?: { method: 'mpesa' } };
}

/** Takes fees for one child: a part, all of it, or more. */
export function PaymentForm({ child, label, reference, ...form }: PaymentFormProps) {
  // The id goes into the entry from here, since the form has no field for it. A form with a
  // reference field sends a reference even if none was typed; one without the field leaves it
  // undefined.
  const { id, name, balance = 0 } = child;
  return (
    <EntryForm
      {...form}
      id={id}
      fields={{
        amount: { label: 'Amount', kind: 'amount', need: 'Enter the amount', autoFocus: true },
        method: {
          label: 'Method',
          options: reference ? METHODS : METHODS.slice(0, 2),
          start: 'cash',
          // Where only M-Pesa has a code, each parent says anew how they pay.
          stays: !reference?.when,
        },
        reference: {
          label: '',
          kind: 'reference',
          when: Boolean(reference),
          ...reference,
        },
      }}
      call={daycarePayment}
      entry={({ reference: code = reference && '', ...typed }) => ({
        child_id: id,
        reference: code,
        ...typed,
      })}
      button={label}
      tells
      refused="Could not record payment"
      done={({ new_balance: left }, { amount }) => [
        `${money(amount)} recorded for ${name}${left === undefined ? '' : ` — balance now ${wholeMoney(left)}`}`,
      ]}
    >
      {({ amount = 0 }) => {
        // Subtracting decimals can leave a trace, as 0.3 - 0.1 gives 0.19999999999999998, so the
        // result passes through cents. Paying 1500 on a debt of 1200 leaves -300, and Overpaid
        // gets both amounts.
        const left = cents(balance - amount);
        return amount ? (
          <>
            <Lines
              lines={[{ label: 'New balance', value: wholeMoney(left), tone: owedTone(left) }]}
            />
            <Overpaid amount={amount} owed={balance} />
          </>
        ) : null;
      }}
    </EntryForm>
  );
}

/** Only those who owe: pick one and take the money. */
export function PaymentScreen() {
  // The filter counts a missing balance as 0, so only children with a known debt can be picked.
  // The form does not cap the amount at that debt.
  const accounts = useLoad(daycareChildren);
  return (
    <RecordList
      title="Record payment"
      load={accounts}
      rows={({ children }) => children?.filter(({ balance = 0 }) => balance > 0)}
      empty="No outstanding balances"
      search={accountSearch}
      row={({ id, name, parent_name, balance }) => ({
        key: id,
        title: name,
        lines: [parent_name],
        right: `Owing ${wholeMoney(balance)}`,
        rightTone: 'bad',
      })}
      open={(child, close) => (
        <PaymentForm
          child={child}
          label="Record the payment"
          reference={{
            label: 'M-Pesa reference',
            hint: 'Transaction code',
            when: { method: 'mpesa' },
          }}
          onClose={close}
        />
      )}
    />
  );
}
