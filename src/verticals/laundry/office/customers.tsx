import {
  Field,
  FormButtons,
  type FormProps,
  formatDay,
  join,
  money,
  notice,
  plural,
  RecordList,
  type ScreenProps,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
  useSearch,
} from '../../../kit';
import { type Customer, laundryListCustomers } from '../counter/calls';
import { owns } from '../roles';
import { laundrySaveCustomer } from './calls';

/** Who brings laundry, how often and for how much. */
export function LaundryCustomersScreen({ me }: ScreenProps) {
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
        right: owns(me) ? money(customer.lifetime_spend) : undefined,
      })}
      open={(customer, close) => (
        <CustomerForm customer={customer} reload={customers.reload} onClose={close} />
      )}
    />
  );
}

function CustomerForm({ customer, reload, onClose }: FormProps & { customer?: Customer }) {
  const { entry, bind } = useDraft({ name: customer?.name ?? '', phone: customer?.phone ?? '' });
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
      <Field label="Customer name" kind="name" {...bind('name')} />
      <Field label="Phone number" kind="phone" {...bind('phone')} />
      <FormButtons label="Save" busy={save.sending()} onPress={submit} onCancel={onClose} />
    </>
  );
}
