import { useState } from 'react';
import {
  EntryForm,
  type FormProps,
  formatAmount,
  RecordList,
  readOpen,
  Tip,
  useLoad,
  waysToPay,
} from '../../kit';
import { FrameSearch } from '../../kit/frame/search';
import { landlordPayment, landlordTenants, type Method, type Tenant } from './calls';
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

const MONTH = { month: { label: 'Month (e.g. Aug 2026)' } };

/** The payment form of each tenant in a list. The way of paying stays for the next one. */
export function usePaymentForm(words = RECORD) {
  const [method, setMethod] = useState<Method>('cash');
  return (tenant: Tenant, onClose: FormProps['onClose']) => (
    <EntryForm
      id={tenant.id}
      reload={readOpen}
      onClose={onClose}
      fields={{
        amount: {
          label: words.amount,
          kind: 'amount',
          need: 'Enter the amount',
          autoFocus: true,
        },
        ...(words.asksMonth ? MONTH : ({} as typeof MONTH)),
        method: {
          label: 'Paid by',
          options: waysToPay('cash', 'mpesa'),
          start: method,
        },
      }}
      call={landlordPayment}
      entry={typed => ({ ...given(typed), tenant_id: tenant.id, balance: tenant.balance })}
      button={words.button}
      done={(_, payment) => {
        setMethod(payment.method);
        words.onDone?.();
        return [`${tenant.name || 'Tenant'} · ${formatAmount(payment.amount)} ${words.done}`];
      }}
    >
      {({ amount = 0 }) => <Ahead amount={amount - (tenant.balance ?? 0)} />}
    </EntryForm>
  );
}

/** Shows a slip of the finger before it is sent. */
const Ahead = ({ amount }: { amount: number }) =>
  amount > 0 ? <Tip tone="warn" title={`${formatAmount(amount)} more than is owed`} /> : null;

/** What the caretaker takes at the door. */
export function Collect() {
  const tenants = useLoad(landlordTenants);
  const search = useState('');
  const form = usePaymentForm({
    amount: 'Amount collected',
    button: 'Confirm',
    done: 'collected',
    // The next one at the door is somebody else.
    onDone: () => search[1](''),
  });
  return (
    <FrameSearch value={search}>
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
export function Record() {
  const tenants = useLoad(landlordTenants);
  const form = usePaymentForm();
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
