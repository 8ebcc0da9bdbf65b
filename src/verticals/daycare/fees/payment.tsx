import {
  Choices,
  cents,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  money,
  Overpaid,
  RecordList,
  readAmount,
  said,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
  wholeMoney,
} from '../../../kit';
import { type Account, daycareChildren } from '../calls';
import { daycarePayment, type PaymentMethod } from './calls';

const METHODS = waysToPay('cash', 'mpesa', 'bank');

interface PaymentFormProps extends FormProps {
  child: Account;
  label: string;
  /** Names the field for a code or a receipt, for the methods that have one. */
  reference?: (method: PaymentMethod) => string | false;
}

/** Takes fees for one child: a part, all of it, or more. */
export function PaymentForm({ child, label, reference, reload, onClose }: PaymentFormProps) {
  const { id, name, balance = 0 } = child;
  const { entry, bind } = useDraft(
    { amount: '', method: 'cash' as PaymentMethod, reference: '' },
    id,
  );
  const save = useSave(daycarePayment, {
    refused: 'Could not record payment',
    reload,
    done: ({ new_balance }, { amount }) => {
      said(`${money(amount)} recorded for ${name} — balance now ${wholeMoney(new_balance)}`);
      onClose();
    },
  });
  const { method } = entry;
  const codeLabel = reference?.(method);
  const amount = readAmount(entry.amount);
  const left = isValid(amount) && amount > 0 ? cents(balance - amount) : undefined;
  const payment = isValid(amount) &&
    amount > 0 && {
      child_id: id,
      amount,
      method,
      ...(reference && { reference: codeLabel ? entry.reference.trim() : '' }),
    };
  return (
    <>
      <Field
        autoFocus
        label="Amount"
        kind="amount"
        note={left === undefined ? undefined : `New balance: ${wholeMoney(left)}`}
        {...bind('amount')}
      />
      {isValid(amount) ? <Overpaid amount={amount} owed={balance} /> : null}
      <Choices
        label="Method"
        options={reference ? METHODS : METHODS.slice(0, 2)}
        {...bind('method')}
      />
      {codeLabel ? (
        <Field label={codeLabel} kind="capitals" hint="Transaction code" {...bind('reference')} />
      ) : null}
      <FormButtons label={label} onCancel={onClose} {...save.button(payment, id)} />
    </>
  );
}

/** Only those who owe: pick one and take the money. */
export function DaycarePaymentScreen() {
  const accounts = useLoad(daycareChildren);
  return (
    <RecordList
      title="Record payment"
      load={accounts}
      rows={({ children }) => children?.filter(({ balance = 0 }) => balance > 0)}
      empty="No outstanding balances"
      search={{
        hint: 'Search a child or parent',
        texts: child => [child.name, child.parent_name, child.parent_phone],
      }}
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
          reference={method => method === 'mpesa' && 'M-Pesa reference'}
          reload={accounts.reload}
          onClose={close}
        />
      )}
    />
  );
}
