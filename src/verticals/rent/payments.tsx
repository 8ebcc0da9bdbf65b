import {
  EntryForm,
  formatAmount,
  join,
  may,
  money,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { METHODS, rentMyCollections, rentPayment, rentUnits, type Unit } from './calls';
import { aheadOf, balanceRow, placeOf } from './looks';

interface Payer extends Pick<ScreenProps, 'me'> {
  unit: Unit;
  onClose: () => void;
}

function PaymentForm({ me, unit, onClose }: Payer) {
  const { tenant_id = 0, tenant_name: name, balance = 0, base_rent } = unit;
  const due = balance > 0 ? balance : base_rent;
  return (
    <EntryForm
      id={tenant_id}
      fields={{
        amount: {
          label: 'Amount (KSh)',
          kind: 'amount',
          start: due,
          need: 'Enter the amount',
          big: true,
        },
        method: {
          label: 'Method',
          options: METHODS.map(value => ({ value, label: value.toUpperCase() })),
          start: 'cash',
          stays: true,
          // Caretakers take cash only.
          when: may('day', me),
        },
        reference: { label: 'Reference (optional)', kind: 'capitals', hint: 'e.g. M-Pesa code' },
        notes: { label: 'Notes (optional)', kind: 'note' },
      }}
      call={rentPayment}
      entry={({ method = 'cash', ...typed }) => ({ tenant_id, method, ...typed })}
      question={({ amount }) =>
        amount > due
          ? [
              `Record ${money(amount)}?`,
              `That is more than the ${money(due)} expected from ${name || 'this tenant'}. The rest stays to their credit.`,
              'Record it',
            ]
          : undefined
      }
      button="Record Payment"
      busyLabel="Recording..."
      done={({ new_balance }, { amount }) => [
        `Payment recorded!${new_balance === undefined ? '' : ` New balance: ${money(new_balance)}`}`,
        join(name, money(amount), aheadOf(new_balance)),
      ]}
      onClose={onClose}
    />
  );
}

/** Takes rent from whoever lives in a unit. */
export function RecordPayment({ me }: ScreenProps) {
  return (
    <RecordList
      title="Record Payment"
      line="Select Tenant"
      load={useLoad(rentUnits)}
      rows={answer => answer.units?.filter(unit => unit.tenant_id)}
      empty="No tenants to record payment for."
      search={{
        hint: 'Search by name, unit or phone',
        texts: unit => [unit.tenant_name, unit.number, unit.tenant_phone],
      }}
      row={({ id, tenant_name, number, tenant_phone, balance }) => ({
        key: id,
        title: tenant_name || number,
        lines: [placeOf(number, tenant_phone)],
        ...balanceRow(balance, formatAmount),
      })}
      open={(unit, close) => <PaymentForm me={me} unit={unit} onClose={close} />}
    />
  );
}

/** What the person took today, to hand over in the evening. */
export const MyCollections = () => (
  <RecordList
    title="My Collections Today"
    load={useLoad(rentMyCollections, { date: 'today' })}
    rows={answer => answer.collections}
    empty="No collections recorded today."
    head={({ total, collections = [] }) => (
      <StatGrid
        stats={[
          {
            label: 'Total Collected',
            value: money(total),
            sub: plural(collections.length, 'payment'),
            tone: 'good',
          },
        ]}
      />
    )}
    row={({ id, tenant_name, time, amount, method }) => ({
      key: id,
      title: tenant_name,
      lines: [time],
      right: money(amount),
      rightTone: 'good',
      under: method.toUpperCase(),
    })}
  />
);
