import type { ReactNode } from 'react';
import {
  Button,
  cents,
  Field,
  isValid,
  notice,
  RecordList,
  readAmount,
  useChoice,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { creditCustomers, creditEntries, creditSettle, creditVoid } from './calls';
import { balanceText, entryRow, noAmount, owing } from './looks';

/** Puts the book right: an entry that should not be there, a debt that nobody will pay. */
export function CreditVoidScreen() {
  const [correction, chips] = useChoice(
    'void',
    { void: 'Void an entry', writeoff: 'Write off' },
    'Correction',
  );
  return correction === 'void' ? <VoidList above={chips} /> : <WriteOffList above={chips} />;
}

function VoidList({ above }: { above: ReactNode }) {
  const entries = useLoad(creditEntries, { limit: 20 });
  const save = useSave(creditVoid, {
    refused: 'Could not void',
    reload: entries.reload,
    done: ({ balance }) => {
      notice('Entry voided', `New balance: ${balanceText(balance)}`);
    },
  });
  return (
    <RecordList
      title="Corrections"
      line="Void marks an entry as invalid. It stays in the ledger with a line through it."
      above={above}
      load={entries}
      rows={answer => answer.entries?.filter(entry => !entry.void)}
      section={() => 'Select entry to void'}
      empty="No entries recorded yet"
      row={entryRow}
      open={entry => (
        <VoidForm
          busy={save.sending(entry.id)}
          onVoid={reason => save.send({ entry_id: entry.id, reason }, entry.id)}
        />
      )}
    />
  );
}

function VoidForm({ busy, onVoid }: { busy: boolean; onVoid: (reason: string) => void }) {
  const {
    entry: { reason },
    bind,
  } = useDraft({ reason: '' });
  return (
    <>
      <Field
        label="Reason for voiding"
        hint="e.g. Duplicate entry, wrong amount"
        {...bind('reason')}
      />
      <Button
        danger
        label="Void this entry"
        busy={busy}
        busyLabel="Voiding..."
        onPress={() => (reason.trim() ? onVoid(reason.trim()) : notice('Reason is required'))}
      />
    </>
  );
}

function WriteOffList({ above }: { above: ReactNode }) {
  const customers = useLoad(creditCustomers);
  const save = useSave(creditSettle, {
    refused: 'Could not write off',
    reload: customers.reload,
    done: ({ balance }) => {
      notice('Written off', `New balance: ${balanceText(balance)}`);
    },
  });
  return (
    <RecordList
      title="Corrections"
      line="Write off reduces or clears a customer's balance. The amount is recorded as a settlement."
      above={above}
      load={customers}
      rows={answer => answer.customers?.filter(({ balance }) => balance > 0)}
      section={() => 'Select customer'}
      search={{
        hint: 'Search by name or phone...',
        texts: customer => [customer.name, customer.phone],
      }}
      empty="No customers with outstanding balance"
      row={({ id, name, balance }) => ({ key: id, title: name, ...owing(balance) })}
      open={({ id, balance }, close) => (
        <WriteOffForm
          balance={balance}
          busy={save.sending(id)}
          onWriteOff={async entry => {
            if (await save.send({ customer_id: id, ...entry }, id)) close();
          }}
        />
      )}
    />
  );
}

interface WriteOffFormProps {
  balance: number;
  busy: boolean;
  onWriteOff: (entry: { amount: number; reason: string }) => void;
}

function WriteOffForm({ balance, busy, onWriteOff }: WriteOffFormProps) {
  const all = String(cents(balance));
  const { entry, bind } = useDraft({ amount: all, reason: '' });
  const submit = () => {
    // Never "all of it": that may have grown since it was read.
    const amount = readAmount(entry.amount || all);
    const reason = entry.reason.trim();
    if (!isValid(amount) || amount === 0) noAmount();
    else if (!reason) notice('Reason is required');
    else onWriteOff({ amount, reason });
  };
  return (
    <>
      <Field label="Amount to write off (KSh)" kind="amount" hint={all} {...bind('amount')} />
      <Field label="Reason" hint="e.g. Bad debt, customer dispute settled" {...bind('reason')} />
      <Button danger label="Write off" busy={busy} busyLabel="Writing off..." onPress={submit} />
    </>
  );
}
