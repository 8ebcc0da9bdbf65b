/*
 * Lists the customers who are owed a deposit, and opens a form on a row to pay back some or all of
 * it. The row's holder record fills the form, so the balance shown is the one from the list.
 */
import { EntryForm, money, RecordList, useLoad } from '../../kit';
import { containerCustomer, containerOwed, containerSettle, type Holder } from './calls';
import { holderRow } from './looks';

/** Pays deposits back without containers. */
export function SettleScreen() {
  const owed = useLoad(containerOwed);
  return (
    <RecordList
      title="Settle Deposits"
      load={owed}
      row={holderRow}
      open={(holder, close) => <SettleForm {...holder} onClose={close} />}
      empty="No deposits owed"
    />
  );
}

/**
 * The balance is filled in as the amount, so settling in full needs no typing. The note appears
 * only once the phone number has loaded. A new balance of 0 is still reported, since just
 * undefined leaves that sentence out.
 */
function SettleForm({ id, name, deposit_balance, onClose }: Holder & { onClose: () => void }) {
  // Two customers may share a name, and this is money that goes out.
  const phone = useLoad(containerCustomer, { customer_id: id }).data?.customer?.phone;
  return (
    <EntryForm
      title={`${name} - ${money(deposit_balance)} owed`}
      id={id}
      fields={{
        amount: {
          label: 'Amount to settle',
          kind: 'amount',
          start: deposit_balance,
          need: 'Enter a valid amount',
          note: phone && `To ${name}, ${phone}`,
        },
      }}
      call={containerSettle}
      entry={({ amount }) => ({ customer_id: id, amount })}
      button="Settle"
      busyLabel="Settling..."
      refused="Settlement failed"
      onClose={onClose}
      done={({ new_balance }, { amount }) => [
        'Settled',
        `${money(amount)} settled for ${name}.${new_balance === undefined ? '' : ` New balance: ${money(new_balance)}`}`,
      ]}
    />
  );
}
