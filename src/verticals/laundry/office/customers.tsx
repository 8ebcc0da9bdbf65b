import { useState } from 'react';
import {
  Button,
  Field,
  FormButtons,
  formatDay,
  join,
  money,
  notice,
  plural,
  RecordList,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type Customer, laundryListCustomers } from '../counter/calls';
import { laundrySaveCustomer } from './calls';

/** Who brings laundry, how often and for how much. */
export function LaundryCustomersScreen() {
  const [search, setSearch] = useState('');
  const [adding, setAdding] = useState(false);
  const customers = useLoad(laundryListCustomers, search ? { search } : {});
  return (
    <RecordList
      title="Customers"
      line={list => plural(list.length, 'customer')}
      action={adding ? null : <Button small label="+ Add" onPress={() => setAdding(true)} />}
      above={
        <>
          {adding ? (
            <CustomerForm reload={customers.reload} onClose={() => setAdding(false)} />
          ) : null}
          <Field label="Search customers..." kind="search" value={search} onChange={setSearch} />
        </>
      }
      load={customers}
      empty={['No customers found', search ? 'Try a different search' : 'Add your first customer']}
      row={customer => ({
        key: customer.id,
        title: customer.name,
        lines: [
          customer.phone,
          join(
            plural(customer.ticket_count, 'ticket'),
            `Last: ${formatDay(customer.last_visit, { day: 'numeric', month: 'short' })}`,
          ),
        ],
        right: money(customer.lifetime_spend),
      })}
      open={(customer, close) => (
        <CustomerForm customer={customer} reload={customers.reload} onClose={close} />
      )}
    />
  );
}

interface CustomerFormProps {
  customer?: Customer;
  reload: () => Promise<boolean>;
  onClose: () => void;
}

function CustomerForm({ customer, reload, onClose }: CustomerFormProps) {
  const [entry, edit] = useDraft({ name: customer?.name ?? '', phone: customer?.phone ?? '' });
  const save = useSave(laundrySaveCustomer, {
    refused: 'Could not save customer',
    reload,
    done: onClose,
  });
  const submit = () => {
    const name = entry.name.trim();
    if (!name) notice('Missing fields', 'Customer name is required');
    else save.send({ customer_id: customer?.id, name, phone: entry.phone.trim() });
  };
  return (
    <>
      <SectionLabel>{customer ? 'Edit customer' : 'Add customer'}</SectionLabel>
      <Field
        label="Customer name"
        kind="name"
        value={entry.name}
        onChange={name => edit({ name })}
      />
      <Field
        label="Phone number"
        kind="phone"
        value={entry.phone}
        onChange={phone => edit({ phone })}
      />
      <FormButtons label="Save" busy={save.sending()} onSave={submit} onCancel={onClose} />
    </>
  );
}
