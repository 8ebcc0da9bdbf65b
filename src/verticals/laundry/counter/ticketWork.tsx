import { useState } from 'react';
import { Button, ButtonRow, Field, money, notice, said, useDraft, useSave } from '../../../kit';
import {
  laundryFlagRewash,
  laundryNotifyCustomer,
  laundryRecordDamage,
  laundryTakePayment,
  laundryUpdateTicket,
  type Ticket,
} from './calls';
import { numberOf } from './looks';
import { PaymentForm } from './payment';

const NEXT = {
  received: { status: 'processing', label: 'Start processing' },
  processing: { status: 'ready', label: 'Mark ready' },
  ready: { status: 'collected', label: 'Mark collected' },
};

interface TicketWorkProps {
  ticket: Ticket & { stage: keyof typeof NEXT };
  close: () => void;
}

/** What can be done with one ticket now. */
export function TicketWork({ ticket, close }: TicketWorkProps) {
  const { id, stage, balance, customer_phone } = ticket;
  const isReady = stage === 'ready';
  const toPay = balance > 0 ? `${money(balance)} is still to pay` : undefined;
  const [form, setForm] = useState<'Payment' | 'Rewash' | 'Damage'>();
  const { entry, bind, clear } = useDraft({ reason: '', damage: '' });

  const move = useSave(laundryUpdateTicket, {
    refused: 'Could not update',
    done: () => {
      close();
      // A search for this one ticket finds nothing now.
      if (isReady) said(`${numberOf(ticket)} collected`, toPay);
    },
  });
  const pay = useSave(laundryTakePayment, { refused: 'Could not record the payment' });
  const tell = useSave(laundryNotifyCustomer, {
    refused: 'Could not send',
    done: () => void notice('Sent', 'Customer notified'),
  });
  const written = (field: keyof typeof entry, words: string) => () => {
    clear(field);
    setForm(undefined);
    said(words);
  };
  const rewash = useSave(laundryFlagRewash, {
    refused: 'Could not flag rewash',
    done: written('reason', 'Flagged for rewash'),
  });
  const damage = useSave(laundryRecordDamage, {
    refused: 'Could not record damage',
    done: written('damage', 'Damage recorded'),
  });
  const busy = [move, pay, tell, rewash, damage].some(save => save.sending(id));

  const reason = entry.reason.trim();
  const description = entry.damage.trim();
  const open = (one: typeof form) => () => setForm(form === one ? undefined : one);
  const paying = toPay && (isReady || form === 'Payment');
  return (
    <>
      {paying ? <PaymentForm ticket={ticket} pay={pay} locked={busy} /> : null}
      <Button
        label={NEXT[stage].label}
        secondary={Boolean(paying)}
        {...move.button(!busy && { ticket_id: id, status: NEXT[stage].status }, id)}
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
          {toPay ? <Button small secondary label="Payment" onPress={open('Payment')} /> : null}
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
