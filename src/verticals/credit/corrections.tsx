/*
 * Takes back an entry or writes off a debt, with two lists behind one pair of chips. The chosen
 * chip decides which list is mounted. Each list loads its own rows, and an opened row shows a form
 * that sends the row's id along with what was typed. No balance is worked out here: the new one
 * comes from the answer to the call.
 */
import type { ReactNode } from 'react';
import {
  cents,
  EntryForm,
  humanize,
  join,
  RecordList,
  useChoice,
  useLoad,
  wholeMoney,
} from '../../kit';
import { creditCustomers, creditEntries, creditSettle, creditVoid } from './calls';
import { balanceText, OWED, owing } from './looks';

/** Puts the book right: an entry that should not be there, a debt that nobody will pay. */
export function VoidScreen() {
  // The choice is held above both lists, so it outlasts the switch between them.
  const [correction, chips] = useChoice(
    'void',
    { void: 'Void an entry', writeoff: 'Write off' },
    'Correction',
  );
  // These are two component types, so React unmounts one when it shows the other, and state held
  // inside a list is lost with it.
  return correction === 'void' ? <VoidList above={chips} /> : <WriteOffList above={chips} />;
}

function VoidList({ above }: { above: ReactNode }) {
  // Void entries are dropped after loading, so fewer than 20 may be listed: 20 read with 3 void
  // leaves 17.
  const entries = useLoad(creditEntries, { limit: 20 });
  // The keys in `fields` become the keys of `typed`, so `reason` must keep the name that the call
  // expects. The balance reported can fall below 0, when a sale that was partly paid is voided.
  return (
    <RecordList
      title="Corrections"
      line="Void marks an entry as invalid. It stays in the ledger with a line through it."
      above={above}
      load={entries}
      rows={answer => answer.entries?.filter(entry => !entry.void)}
      section={() => 'Select entry to void'}
      row={({ id, customer_name, entry_type, description, amount }) => ({
        key: id,
        title: customer_name,
        lines: [join(humanize(entry_type), description)],
        right: wholeMoney(amount),
        rightTone: OWED,
      })}
      open={({ id: entry_id }, close) => (
        <EntryForm
          id={entry_id}
          fields={{
            reason: {
              label: 'Reason for voiding',
              hint: 'e.g. Duplicate entry, wrong amount',
              need: 'Reason is required',
            },
          }}
          call={creditVoid}
          entry={typed => ({ entry_id, ...typed })}
          button="Void this entry"
          danger
          busyLabel="Voiding..."
          refused="Could not void"
          done={({ balance }) => ['Entry voided', `New balance: ${balanceText(balance)}`]}
          onClose={close}
        />
      )}
    />
  );
}

function WriteOffList({ above }: { above: ReactNode }) {
  // Only balances above 0 are listed: who is settled or has paid ahead has no debt to write off.
  const customers = useLoad(creditCustomers);
  // The amount starts as the whole debt, and the hint repeats it once the field is emptied. The
  // `balance` in `done` is the one left after the write-off and hides the row's own.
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
      row={({ id, name, balance }) => ({ key: id, title: name, ...owing(balance) })}
      open={({ id: customer_id, balance }, close) => (
        <EntryForm
          id={customer_id}
          fields={{
            amount: {
              label: 'Amount to write off (KSh)',
              kind: 'amount',
              start: cents(balance),
              hint: String(cents(balance)),
            },
            reason: {
              label: 'Reason',
              hint: 'e.g. Bad debt, customer dispute settled',
              need: 'Reason is required',
            },
          }}
          call={creditSettle}
          entry={typed => ({ customer_id, ...typed })}
          button="Write off"
          danger
          busyLabel="Writing off..."
          refused="Could not write off"
          done={({ balance }) => ['Written off', `New balance: ${balanceText(balance)}`]}
          onClose={close}
        />
      )}
    />
  );
}
