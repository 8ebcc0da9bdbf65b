import {
  FormButtons,
  type FormProps,
  formatDay,
  join,
  money,
  notice,
  plural,
  RecordList,
  SectionLabel,
  useFields,
  useLoad,
  useSave,
  useSearch,
} from '../../../kit';
import { type Customer, laundryListCustomers } from '../counter/calls';
import { laundrySaveCustomer } from './calls';

/** Who brings laundry, how often and for how much. */
export function LaundryCustomersScreen() {
  const [wanted, search] = useSearch('Search customers...');
  const customers = useLoad(laundryListCustomers, wanted ? { search: wanted } : {});
  return (
    <RecordList
      title="Customers"
      line={list => plural(list.length, 'customer')}
      add={{
        label: '+ Add',
        form: close => <CustomerForm reload={customers.reload} onClose={close} />,
      }}
      search={false}
      above={search}
      load={customers}
      empty={['No customers found', wanted ? 'Try a different search' : 'Add your first customer']}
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
        right: customer.lifetime_spend === undefined ? undefined : money(customer.lifetime_spend),
      })}
      open={(customer, close) => (
        <CustomerForm customer={customer} reload={customers.reload} onClose={close} />
      )}
    />
  );
}

function CustomerForm({ customer, reload, onClose }: FormProps & { customer?: Customer }) {
  const { fields, typed, missing } = useFields(
    {
      name: { label: 'Customer name', kind: 'name', need: 'Customer name is required' },
      phone: { label: 'Phone number', kind: 'phone' },
    },
    customer,
  );
  const save = useSave(laundrySaveCustomer, {
    refused: 'Could not save customer',
    reload,
    done: onClose,
  });
  const submit = () =>
    missing
      ? notice('Missing fields', missing)
      : save.send({ customer_id: customer?.id, ...typed });
  return (
    <>
      <SectionLabel>{customer ? 'Edit customer' : 'Add customer'}</SectionLabel>
      {fields}
      <FormButtons label="Save" busy={save.sending()} onPress={submit} onCancel={onClose} />
    </>
  );
}
