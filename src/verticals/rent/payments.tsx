/*
 * Takes rent in and shows what one person has collected today. The list of payers is merged from
 * two loads, the units and the arrears, so somebody who moved out with a debt can still be chosen.
 * Picking a row hands that tenant to the form, which proposes an amount from the balance or the
 * rent and sends the entry through rentPayment. The collections list is separate: it only reads,
 * and shares no state with the payer list.
 */
import {
  EntryForm,
  formatAmount,
  join,
  LoadFailure,
  money,
  Overpaid,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import {
  METHODS,
  rentArrears,
  rentMyCollections,
  rentPayment,
  rentUnits,
  type Unit,
} from './calls';
import { balanceRow, placeOf } from './looks';

/** Who lives in a unit, or has left it and still owes something. */
interface Tenant extends Omit<Unit, 'id' | 'status'> {
  /**
   * Set only on rows built from arrears. Rows that come from a unit leave it undefined, so their
   * "Moved out" line is dropped.
   */
  hasLeft?: boolean;
}

interface Payer extends Pick<ScreenProps, 'me'> {
  tenant: Tenant;
  onClose: () => void;
}

/**
 * The amount starts at the whole debt, or at a month's rent when nothing is owed: a balance of
 * 16000 proposes 16000, while a balance of 0 or a credit proposes base_rent. The Overpaid hint
 * follows the same test, so it appears only where there is a debt to compare the typed amount
 * with.
 */
function PaymentForm({ me, tenant, onClose }: Payer) {
  const { tenant_id = 0, tenant_name, number, balance = 0, base_rent } = tenant;
  return (
    <EntryForm
      id={tenant_id}
      fields={{
        amount: {
          label: 'Amount (KSh)',
          kind: 'amount',
          start: balance > 0 ? balance : base_rent,
          need: 'Enter the amount',
          big: true,
        },
        method: {
          label: 'Method',
          options: METHODS.map(value => ({ value, label: value.toUpperCase() })),
          start: 'cash',
          stays: true,
          // Whoever signs in as a caretaker takes cash only.
          when: me?.role !== 'caretaker',
        },
        reference: { label: 'Reference (optional)', kind: 'reference', hint: 'e.g. M-Pesa code' },
        notes: { label: 'Notes (optional)', kind: 'note' },
      }}
      call={rentPayment}
      entry={({ method = 'cash', ...typed }) => ({ tenant_id, method, ...typed })}
      button="Record Payment"
      busyLabel="Recording..."
      done={({ new_balance }, { amount }) => [
        `Payment recorded!${new_balance === undefined ? '' : ` New balance: ${money(new_balance)}`}`,
        join(money(amount), tenant_name, number),
      ]}
      onClose={onClose}
    >
      {({ amount }) => (balance > 0 ? <Overpaid amount={amount} owed={balance} /> : null)}
    </EntryForm>
  );
}

/** Takes rent from whoever lives in a unit, and from who left with a debt. */
export function RecordPaymentScreen({ me }: ScreenProps) {
  const loaded = useLoad(rentUnits);
  const owing = useLoad(rentArrears, { sort: 'amount' });
  // Reads owing.data at each render, so the list first shows the current tenants and grows once
  // the arrears arrive. Until then, or if that load fails, arrears is empty and nobody who left is
  // listed.
  const tenantsOf = (units: Unit[] = []): Tenant[] => {
    const { arrears = [] } = owing.data ?? {};
    // Somebody who still has a unit is usually in both answers. Matching by tenant_id keeps the
    // unit's row and drops the one from arrears, so nobody is offered twice. The rows left over
    // get a base_rent of 0, as no month's rent can be proposed for them.
    const gone = arrears.filter(one => !units.some(unit => unit.tenant_id === one.tenant_id));
    return [
      ...units.filter(unit => unit.tenant_id),
      ...gone.map(({ tenant_id, name, unit, phone, total_owed }) => ({
        tenant_id,
        tenant_name: name,
        tenant_phone: phone,
        number: unit,
        balance: total_owed,
        base_rent: 0,
        hasLeft: true,
      })),
    ];
  };
  // A failed arrears load is reported above the list and does not block it, so current tenants can
  // still pay. If the units failed too, that notice is left out and the list has its own failure
  // to show.
  return (
    <RecordList
      title="Record Payment"
      line="Select Tenant"
      above={
        loaded.failure ? null : <LoadFailure load={owing} title="Could not load who moved out" />
      }
      load={loaded}
      rows={answer => tenantsOf(answer.units)}
      empty="No tenants to record payment for."
      search={{
        hint: 'Search by name, unit or phone',
        texts: unit => [unit.tenant_name, unit.number, unit.tenant_phone],
      }}
      row={({ tenant_id, tenant_name, number, tenant_phone, balance, hasLeft }) => ({
        key: tenant_id,
        title: tenant_name || number,
        lines: [placeOf(number, tenant_phone), hasLeft && 'Moved out'],
        ...balanceRow(balance, formatAmount),
      })}
      open={(tenant, close) => <PaymentForm me={me} tenant={tenant} onClose={close} />}
    />
  );
}

/** What the person took today, to hand over in the evening. */
export const MyCollectionsScreen = () => (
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
