/*
 * Offers what can be done with a ticket opened on the rack: take a payment, move it to its next
 * stage, notify the customer, flag a rewash or record damage. The stage picks the next step from
 * NEXT and decides which buttons show. Payment, rewash and damage each have a draft and a save of
 * their own, and open tells which of their forms is unfolded. The five saves all go by the ticket
 * id, so one under way holds back the others.
 */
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
  readOpen,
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

/**
 * Keyed by the stage a ticket is in; status is what gets sent. Collected has no entry, as it is
 * not a stage of the rack.
 */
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
  const payment = useDraft({
    // How much of it a deposit has left, only the customer's paper tells.
    amount: isUnpaid ? String(total_amount) : '',
    method: undefined as PaymentMethod | undefined,
  });
  const rewash = useDraft({ reason: '' });
  const damage = useDraft({ description: '' });
  // What was begun shows again when the row does.
  const [open, setOpen] = useState<'Payment' | 'Rewash' | 'Damage' | undefined>(() => {
    // Goes by the method, since an unpaid ticket has its amount filled in from the start. If
    // several were begun, payment comes before rewash and rewash before damage.
    if (payment.entry.method) return 'Payment';
    return rewash.entry.reason ? 'Rewash' : damage.entry.description ? 'Damage' : undefined;
  });

  const move = useSave(laundryUpdateTicket, {
    refused: 'Could not update',
    // isReady is the stage before this move, so when it is true the bag has just been handed out.
    // Earlier moves leave the drafts in place.
    done: () => {
      // Nobody can go on with what was begun in a row that is gone.
      if (isReady) for (const draft of [payment, rewash, damage]) draft.clear();
      close();
      // A search for this one ticket finds nothing now.
      if (isReady) said(`${numberOf(ticket)} collected`, owedFor(ticket));
    },
    // Closes the row only when the fresh read worked, and hands that outcome back to the save.
    reload: async () => {
      const isRead = await readOpen();
      // It may have moved on, also without an answer: pressing again must not take the next step.
      if (isRead) close();
      return isRead;
    },
  });
  const tell = useSave(laundryNotifyCustomer, {
    refused: 'Could not send',
    done: () => void notice('Sent', 'Customer notified'),
  });
  // Common ending of payment, rewash and damage. At the ready stage the payment fields can stay,
  // as they do not depend on open there.
  const written = (words: string) => {
    setOpen(undefined);
    said(words);
  };
  const pay = useSave(laundryTakePayment, {
    form: payment.form,
    refused: 'Could not record the payment',
    // The second argument is what was sent, so the message does not depend on what the draft holds
    // by then.
    done: (_, { amount }) => written(`${money(amount)} taken`),
  });
  const flag = useSave(laundryFlagRewash, {
    form: rewash.form,
    refused: 'Could not flag rewash',
    done: () => written('Flagged for rewash'),
  });
  const record = useSave(laundryRecordDamage, {
    form: damage.form,
    refused: 'Could not record damage',
    done: () => written('Damage recorded'),
  });
  // While one of these is sending for this ticket, !busy gives the buttons false in place of an
  // entry.
  const busy = [move, pay, tell, flag, record].some(save => save.sending(id));

  const { method } = payment.entry;
  const amount = readAmount(payment.entry.amount);
  // Falsy until the amount is above 0 and a method is chosen. The balance sets no limit here as it
  // does in PaymentForm; Overpaid gets the amount and the total instead.
  const paid = isValid(amount) && amount > 0 && method && { ticket_id: id, amount, method };
  const reason = rewash.entry.reason.trim();
  const description = damage.entry.description.trim();
  // A second tap on the same button folds its form and a tap on another switches, so at most one
  // is unfolded by these buttons.
  const toggle = (one: typeof open) => () => setOpen(open === one ? undefined : one);
  // A ready ticket that is not fully paid shows the payment fields unasked, an earlier one after a
  // tap, and a paid one not at all.
  const paying = !isPaid && (isReady || open === 'Payment');
  return (
    <>
      {paying ? (
        <>
          <Field label="Amount paid" kind="amount" {...payment.bind('amount')} />
          {isValid(amount) ? <Overpaid amount={amount} owed={total_amount} /> : null}
          <Choices label="Paid with" options={METHODS} {...payment.bind('method')} />
          <Button
            label={paid ? `Take ${money(paid.amount)}` : 'Take payment'}
            {...pay.button(!busy && paid, id)}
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
          {isPaid ? null : <Button small secondary label="Payment" onPress={toggle('Payment')} />}
          <Button small secondary label="Rewash" onPress={toggle('Rewash')} />
          <Button small secondary label="Damage" onPress={toggle('Damage')} />
        </ButtonRow>
      )}
      {!isReady && open === 'Rewash' ? (
        <>
          <Field label="Reason for rewash" kind="note" {...rewash.bind('reason')} />
          <Button
            danger
            label="Flag rewash"
            {...flag.button(
              !busy && (reason ? { ticket_id: id, reason } : ['Enter a reason', '']),
              id,
            )}
          />
        </>
      ) : null}
      {!isReady && open === 'Damage' ? (
        <>
          <Field label="Describe damage" kind="note" {...damage.bind('description')} />
          <Button
            danger
            label="Record damage"
            {...record.button(
              !busy && (description ? { ticket_id: id, description } : ['Describe the damage', '']),
              id,
            )}
          />
        </>
      ) : null}
    </>
  );
}
