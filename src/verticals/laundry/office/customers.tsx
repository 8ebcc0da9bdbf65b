/*
 * Lists customers and uses one form to add and to edit them. The text from `useSearch` travels as
 * a parameter of the load, and the list's own search is switched off so that a single box decides
 * what is shown. A row has an amount only if the answer holds `lifetime_spend`; a spend of 0 still
 * shows.
 */
import {
  EntryForm,
  type FormProps,
  formatDay,
  join,
  money,
  plural,
  RecordList,
  useLoad,
  useSearch,
} from '../../../kit';
import { type Customer, laundryListCustomers, laundrySaveCustomer } from '../counter/calls';

/** Who brings laundry, how often and for how much. */
export function CustomersScreen() {
  const [wanted, search] = useSearch('Search customers...');
  // An empty box sends no `search` key at all, rather than an empty one.
  const customers = useLoad(laundryListCustomers, wanted ? { search: wanted } : {});
  return (
    <RecordList
      title="Customers"
      line={list => plural(list.length, 'customer')}
      add={{ label: '+ Add', form: onClose => <CustomerForm onClose={onClose} /> }}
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
      open={(customer, onClose) => <CustomerForm customer={customer} onClose={onClose} />}
    />
  );
}

/**
 * Without a `customer` the `customer_id` goes out undefined, which marks a new one. The other
 * props, `onClose` among them, pass straight to `EntryForm`.
 */
const CustomerForm = ({ customer, ...form }: FormProps & { customer?: Customer }) => (
  <EntryForm
    {...form}
    title={customer ? 'Edit customer' : 'Add customer'}
    record={customer}
    fields={{
      name: { label: 'Customer name', kind: 'name', need: 'Customer name is required' },
      phone: { label: 'Phone number', kind: 'phone' },
    }}
    call={laundrySaveCustomer}
    entry={typed => ({ customer_id: customer?.id, ...typed })}
    lacks="Missing fields"
    refused="Could not save customer"
    button="Save"
  />
);
