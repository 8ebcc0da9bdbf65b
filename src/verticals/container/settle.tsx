import { EntryForm, type FormProps, join, money, RecordList, useLoad } from '../../kit';
import { containerOwed, containerSettle, type Holder } from './calls';
import { byName, OUT } from './looks';

/** Pays deposits back without containers. */
export function SettleScreen() {
  const owed = useLoad(containerOwed);
  return (
    <RecordList
      title="Settle Deposits"
      load={owed}
      search={byName}
      row={({ id, name, phone, containers_held, deposit_balance }) => ({
        key: id,
        title: name,
        lines: [join(phone, `${containers_held} containers held`)],
        right: money(deposit_balance),
        rightTone: OUT,
      })}
      open={(customer, close) => (
        <SettleForm customer={customer} reload={owed.reload} onClose={close} />
      )}
      empty="No deposits owed"
    />
  );
}

const SettleForm = ({ customer, ...form }: FormProps & { customer: Holder }) => (
  <EntryForm
    {...form}
    title={`${customer.name} - ${money(customer.deposit_balance)} owed`}
    id={customer.id}
    fields={{
      amount: {
        label: 'Amount to settle',
        kind: 'amount',
        start: customer.deposit_balance,
        need: 'Enter a valid amount',
      },
    }}
    call={containerSettle}
    entry={({ amount }) => ({ customer_id: customer.id, amount })}
    button="Settle"
    busyLabel="Settling..."
    refused="Settlement failed"
    done={({ new_balance }, { amount }) => [
      'Settled',
      `${money(amount)} settled for ${customer.name}.${new_balance === undefined ? '' : ` New balance: ${money(new_balance)}`}`,
    ]}
  />
);
