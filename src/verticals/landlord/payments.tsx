import {
  EntryForm,
  type FormProps,
  formatAmount,
  Overpaid,
  RecordList,
  useDraft,
  useLoad,
  waysToPay,
} from '../../kit';
import { FrameSearch } from '../../kit/frame/search';
import { landlordPayment, landlordTenants, type Tenant } from './calls';
import { given, tenantRow, tenantSearch } from './looks';

interface Words {
  amount: string;
  button: string;
  /** What is said of the amount afterwards. */
  done: string;
  /** Whether it asks for which month the money is. */
  asksMonth?: boolean;
  onDone?: () => void;
}

const RECORD: Words = {
  amount: 'Amount',
  button: 'Confirm payment',
  done: 'recorded',
  asksMonth: true,
};

/** The payment form of each tenant in a list. */
export const paymentForm =
  (words = RECORD) =>
  (tenant: Tenant, onClose: FormProps['onClose']) => (
    <EntryForm
      id={tenant.id}
      onClose={onClose}
      fields={{
        amount: {
          label: words.amount,
          kind: 'amount',
          need: 'Enter the amount',
          autoFocus: true,
        },
        month: { label: 'Month (e.g. Aug 2026)', when: words.asksMonth ?? false },
        method: {
          label: 'Paid by',
          options: waysToPay('cash', 'mpesa'),
          start: 'cash',
          stays: true,
        },
      }}
      call={landlordPayment}
      entry={typed => ({ ...given(typed), tenant_id: tenant.id })}
      button={words.button}
      done={(_, payment) => {
        words.onDone?.();
        return [`${tenant.name || 'Tenant'} · ${formatAmount(payment.amount)} ${words.done}`];
      }}
    >
      {({ amount }) => <Overpaid amount={amount} owed={tenant.arrears} />}
    </EntryForm>
  );

/** What the caretaker takes at the door. */
export function CollectScreen() {
  const tenants = useLoad(landlordTenants);
  const { entry, bind } = useDraft({ sought: '' }, { about: 'sought' });
  const { onChange: setSearch } = bind('sought');
  const form = paymentForm({
    amount: 'Amount collected',
    button: 'Confirm',
    done: 'collected',
    // The next one at the door is somebody else.
    onDone: () => setSearch(''),
  });
  return (
    <FrameSearch value={[entry.sought, setSearch]}>
      <RecordList
        title="Collect Rent"
        line="Caretaker payment collection"
        load={tenants}
        empty="No tenants"
        search={tenantSearch}
        row={tenantRow}
        openLabel="Collect payment"
        open={form}
      />
    </FrameSearch>
  );
}

/** What came in some other way, with the month that it is for. */
export function RecordScreen() {
  const tenants = useLoad(landlordTenants);
  const form = paymentForm();
  return (
    <RecordList
      title="Record Payment"
      line="Select a tenant and enter amount"
      load={tenants}
      empty="No tenants found"
      search={tenantSearch}
      row={tenantRow}
      openLabel="Record payment"
      open={form}
    />
  );
}
