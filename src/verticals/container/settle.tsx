import { EntryForm, money, RecordList, useLoad } from '../../kit';
import { containerOwed, containerSettle } from './calls';
import { holderRow } from './looks';

/** Pays deposits back without containers. */
export function SettleScreen() {
  const owed = useLoad(containerOwed);
  return (
    <RecordList
      title="Settle Deposits"
      load={owed}
      row={holderRow}
      open={({ id, name, deposit_balance }, close) => (
        <EntryForm
          title={`${name} - ${money(deposit_balance)} owed`}
          id={id}
          fields={{
            amount: {
              label: 'Amount to settle',
              kind: 'amount',
              start: deposit_balance,
              need: 'Enter a valid amount',
            },
          }}
          call={containerSettle}
          entry={({ amount }) => ({ customer_id: id, amount })}
          button="Settle"
          busyLabel="Settling..."
          refused="Settlement failed"
          onClose={close}
          done={({ new_balance }, { amount }) => [
            'Settled',
            `${money(amount)} settled for ${name}.${new_balance === undefined ? '' : ` New balance: ${money(new_balance)}`}`,
          ]}
        />
      )}
      empty="No deposits owed"
    />
  );
}
