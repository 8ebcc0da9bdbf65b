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
import { METHODS, rentMyCollections, rentPayment, rentUnits } from './calls';
import { aheadOf, balanceRow, placeOf } from './looks';

interface Payer {
  tenant_id: number;
  name?: string;
  /** What the amount begins with: their debt, else a month's rent. */
  due: number;
}

/** The payment form of each tenant in a list. */
export const paymentForm =
  (me: ScreenProps['me']) =>
  ({ tenant_id, name, due }: Payer, onClose: () => void) => (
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

/** Takes rent from whoever lives in a unit. */
export function RecordPayment({ me }: ScreenProps) {
  const units = useLoad(rentUnits);
  const form = paymentForm(me);
  return (
    <RecordList
      title="Record Payment"
      line="Select Tenant"
      load={units}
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
      open={({ tenant_id, tenant_name: name, balance, base_rent }, close) =>
        form(
          { tenant_id: Number(tenant_id), name, due: balance && balance > 0 ? balance : base_rent },
          close,
        )
      }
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
