import { useState } from 'react';
import { Button, ButtonRow, Field, money, notice, said, useDraft, useSave } from '../../../kit';
import {
  laundryFlagRewash,
  laundryNotifyCustomer,
  laundryRecordDamage,
  laundryTakePayment,
  laundryUpdateTicket,
  numberOf,
  type Ticket,
} from './calls';
import { PaymentForm } from './payment';

const NEXT = {
  received: { status: 'processing', label: 'Start processing' },
  processing: { status: 'ready', label: 'Mark ready' },
  ready: { status: 'collected', label: 'Mark collected' },
};

/** What can go wrong with a bag on its way. */
const MISHAPS = {
  Rewash: { hint: 'Reason for rewash', label: 'Flag rewash', missing: 'Enter a reason' },
  Damage: { hint: 'Describe damage', label: 'Record damage', missing: 'Describe the damage' },
};

/** All that is done with the rack's tickets. It outlives the row, so that a closed row stays locked. */
export function useTicketWork(reload: () => Promise<boolean>) {
  const saves = {
    move: useSave(laundryUpdateTicket, { reload, refused: 'Could not update' }),
    pay: useSave(laundryTakePayment, { reload, refused: 'Could not record the payment' }),
    rewash: useSave(laundryFlagRewash, {
      reload,
      refused: 'Could not flag rewash',
      done: () => said('Flagged for rewash'),
    }),
    damage: useSave(laundryRecordDamage, {
      reload,
      refused: 'Could not record damage',
      done: () => said('Damage recorded'),
    }),
    tell: useSave(laundryNotifyCustomer, {
      refused: 'Could not send',
      done: () => void notice('Sent', 'Customer notified'),
    }),
  };
  const busy = (id: number) => Object.values(saves).some(save => save.sending(id));
  return { ...saves, busy };
}

type Work = ReturnType<typeof useTicketWork>;

interface TicketWorkProps {
  ticket: Ticket & { stage: keyof typeof NEXT };
  work: Work;
  close: () => void;
}

/** What can be done with one ticket now. */
export function TicketWork({ ticket, work, close }: TicketWorkProps) {
  const { id, stage, balance, customer_phone } = ticket;
  const [form, setForm] = useState<'Payment' | keyof typeof MISHAPS>();
  const { bind, clear } = useDraft({ Rewash: '', Damage: '' });
  const busy = work.busy(id);
  const ready = stage === 'ready';
  const paying = balance > 0 && (ready || form === 'Payment');

  const toggle = (kind: typeof form) => setForm(form === kind ? undefined : kind);
  const move = async () => {
    if (!(await work.move.send({ ticket_id: id, status: NEXT[stage].status }, id))) return;
    close();
    // A search for this one ticket finds nothing now.
    if (ready)
      said(
        `${numberOf(ticket)} collected`,
        balance > 0 ? `${money(balance)} is still to pay` : undefined,
      );
  };

  return (
    <>
      {paying ? (
        <PaymentForm
          ticket={ticket}
          busy={work.pay.sending(id)}
          locked={busy}
          onPay={payment => work.pay.send(payment, id)}
        />
      ) : null}
      <Button
        label={NEXT[stage].label}
        secondary={paying}
        disabled={busy}
        busy={work.move.sending(id)}
        onPress={move}
      />
      <ButtonRow>
        {ready && customer_phone ? (
          <Button
            small
            secondary
            label="Notify customer"
            disabled={busy}
            busy={work.tell.sending(id)}
            busyLabel="Sending..."
            onPress={() => work.tell.send({ ticket_id: id }, id)}
          />
        ) : null}
        {ready ? null : (
          <>
            {balance > 0 ? (
              <Button small secondary label="Payment" onPress={() => toggle('Payment')} />
            ) : null}
            <Button small secondary label="Rewash" onPress={() => toggle('Rewash')} />
            <Button small secondary label="Damage" onPress={() => toggle('Damage')} />
          </>
        )}
      </ButtonRow>
      {!ready && (form === 'Rewash' || form === 'Damage') ? (
        <MishapForm
          {...bind(form)}
          id={id}
          kind={form}
          work={work}
          onDone={() => {
            clear(form);
            setForm(now => (now === form ? undefined : now));
          }}
        />
      ) : null}
    </>
  );
}

interface MishapProps {
  id: number;
  kind: keyof typeof MISHAPS;
  work: Work;
  value: string;
  onChange: (text: string) => void;
  onDone: () => void;
}

function MishapForm({ id, kind, work, value, onChange, onDone }: MishapProps) {
  const { hint, label, missing } = MISHAPS[kind];
  const report = async () => {
    const words = value.trim();
    if (!words) return notice(missing);
    const done =
      kind === 'Rewash'
        ? await work.rewash.send({ ticket_id: id, reason: words }, id)
        : await work.damage.send({ ticket_id: id, description: words }, id);
    if (done) onDone();
  };
  return (
    <>
      <Field label={hint} kind="note" value={value} onChange={onChange} />
      <Button
        danger
        label={label}
        disabled={work.busy(id)}
        busy={work.rewash.sending(id) || work.damage.sending(id)}
        onPress={report}
      />
    </>
  );
}
