import { useState } from 'react';
import {
  Button,
  ButtonRow,
  Choices,
  Field,
  isValid,
  money,
  notice,
  Overpaid,
  readAmount,
  said,
  useDraft,
  useSave,
  waysToPay,
} from '../../../kit';
import {
  laundryFlagRewash,
  laundryNotifyCustomer,
  laundryRecordDamage,
  laundryTakePayment,
  laundryUpdateTicket,
  type PaymentMethod,
  type Ticket,
} from './calls';
import { handsOutUnpaid, numberOf, owedFor } from './looks';

const NEXT = {
  received: { status: 'processing', label: 'Start processing' },
  processing: { status: 'ready', label: 'Mark ready' },
  ready: { status: 'collected', label: 'Mark collected' },
};

const METHODS = waysToPay('cash', 'mpesa', 'card');

interface TicketWorkProps {
  ticket: Ticket & { stage: keyof typeof NEXT };
  close: () => void;
}

/** What can be done with one ticket now. */
export function TicketWork({ ticket, close }: TicketWorkProps) {
  const { id, stage, total_amount, payment_status, customer_phone } = ticket;
  const next = NEXT[stage];
  const isReady = stage === 'ready';
  const isPaid = payment_status === 'paid';
  const isUnpaid = payment_status === 'unpaid';
  const { entry, bind, clear } = useDraft({
    reason: '',
    damage: '',
    // How much of it a deposit has left, only the customer's paper tells.
    amount: isUnpaid ? String(total_amount) : '',
    method: undefined as PaymentMethod | undefined,
  });
  // What was begun shows again when the row does.
  const begun = entry.reason ? 'Rewash' : entry.damage ? 'Damage' : undefined;
  const [form, setForm] = useState<'Payment' | 'Rewash' | 'Damage' | undefined>(begun);

  const move = useSave(laundryUpdateTicket, {
    refused: 'Could not update',
    done: () => {
      close();
      // A search for this one ticket finds nothing now.
      if (isReady) said(`${numberOf(ticket)} collected`, owedFor(ticket));
    },
  });
  const tell = useSave(laundryNotifyCustomer, {
    refused: 'Could not send',
    done: () => void notice('Sent', 'Customer notified'),
  });
  const written = (words: string, ...fields: (keyof typeof entry)[]) => {
    clear(...fields);
    setForm(undefined);
    said(words);
  };
  const pay = useSave(laundryTakePayment, {
    refused: 'Could not record the payment',
    done: (_, { amount }) => written(`${money(amount)} taken`, 'amount', 'method'),
  });
  const rewash = useSave(laundryFlagRewash, {
    refused: 'Could not flag rewash',
    done: () => written('Flagged for rewash', 'reason'),
  });
  const damage = useSave(laundryRecordDamage, {
    refused: 'Could not record damage',
    done: () => written('Damage recorded', 'damage'),
  });
  const busy = [move, pay, tell, rewash, damage].some(save => save.sending(id));

  const { method } = entry;
  const amount = readAmount(entry.amount);
  const payment = isValid(amount) && amount > 0 && method && { ticket_id: id, amount, method };
  const reason = entry.reason.trim();
  const description = entry.damage.trim();
  const open = (one: typeof form) => () => setForm(form === one ? undefined : one);
  const paying = !isPaid && (isReady || form === 'Payment');
  return (
    <>
      {paying ? (
        <>
          <Field label="Amount paid" kind="amount" {...bind('amount')} />
          {isValid(amount) ? <Overpaid amount={amount} owed={total_amount} /> : null}
          <Choices label="Paid with" options={METHODS} {...bind('method')} />
          <Button
            label={payment ? `Take ${money(payment.amount)}` : 'Take payment'}
            {...pay.button(!busy && payment, id)}
          />
        </>
      ) : null}
      <Button
        label={next.label}
        secondary={paying}
        {...move.button(
          !busy && { ticket_id: id, status: next.status },
          id,
          handsOutUnpaid(ticket, next.status),
        )}
      />
      {isReady ? (
        customer_phone ? (
          <ButtonRow>
            <Button
              small
              secondary
              label="Notify customer"
              busyLabel="Sending..."
              {...tell.button(!busy && { ticket_id: id }, id)}
            />
          </ButtonRow>
        ) : null
      ) : (
        <ButtonRow>
          {isPaid ? null : <Button small secondary label="Payment" onPress={open('Payment')} />}
          <Button small secondary label="Rewash" onPress={open('Rewash')} />
          <Button small secondary label="Damage" onPress={open('Damage')} />
        </ButtonRow>
      )}
      {!isReady && form === 'Rewash' ? (
        <>
          <Field label="Reason for rewash" kind="note" {...bind('reason')} />
          <Button
            danger
            label="Flag rewash"
            {...rewash.button(
              !busy && (reason ? { ticket_id: id, reason } : ['Enter a reason', '']),
              id,
            )}
          />
        </>
      ) : null}
      {!isReady && form === 'Damage' ? (
        <>
          <Field label="Describe damage" kind="note" {...bind('damage')} />
          <Button
            danger
            label="Record damage"
            {...damage.button(
              !busy && (description ? { ticket_id: id, description } : ['Describe the damage', '']),
              id,
            )}
          />
        </>
      ) : null}
    </>
  );
}
