/*
 * Draws the form that takes a payment against a ticket's balance. It starts with the full balance
 * filled in, and builds a payment once the amount is above 0, no more than the balance, and a
 * method is chosen. The sending belongs to the caller, who passes the save in as pay.
 */
import {
  Button,
  Choices,
  cents,
  Field,
  isValid,
  money,
  readAmount,
  useDraft,
  type useSave,
  waysToPay,
} from '../../../kit';
import type { laundryTakePayment, PaymentMethod, Ticket } from './calls';

const METHODS = waysToPay('cash', 'mpesa', 'card');

interface PaymentFormProps {
  ticket: Pick<Ticket, 'id' | 'balance'>;
  pay: ReturnType<typeof useSave<Parameters<typeof laundryTakePayment>[0], object>>;
  /** Something else happens to the ticket. */
  locked?: boolean;
}

/** Takes money for a ticket: all that is still to pay, or a part of it. */
export function PaymentForm({ ticket, pay, locked }: PaymentFormProps) {
  const { id } = ticket;
  const balance = cents(ticket.balance);
  // The balance is part of the draft's name: after 200 is taken of 500 the name changes, and the
  // amount starts again at 300.
  const { entry, bind } = useDraft(
    { amount: String(balance), method: undefined as PaymentMethod | undefined },
    `${id} ${balance}`,
  );
  const { method } = entry;
  const amount = readAmount(entry.amount);
  const tooMuch = isValid(amount) && amount > balance;
  const payment = isValid(amount) &&
    amount > 0 &&
    !tooMuch &&
    method && { ticket_id: id, amount, method };
  return (
    <>
      <Field
        label="Amount paid"
        kind="amount"
        {...bind('amount')}
        note={tooMuch ? `Only ${money(balance)} is still to pay` : undefined}
      />
      <Choices label="Paid with" options={METHODS} {...bind('method')} />
      <Button
        label={payment ? `Take ${money(payment.amount)}` : 'Take payment'}
        {...pay.button(!locked && payment, id)}
      />
    </>
  );
}
