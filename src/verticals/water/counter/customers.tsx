/*
 * Lists the customers and lets them be added or edited. One form serves both: without a record it
 * sends customer_id 0, with one it sends that customer's id. On an edit the typed values first
 * pass through seen, which keeps blanks from being sent for fields the loaded record did not
 * include. The type and status choices narrow the loaded list on the screen, without another call.
 */
import {
  colors,
  EntryForm,
  humanize,
  money,
  RecordList,
  titled,
  tw,
  useChoice,
  useLoad,
} from '../../../kit';
import { badge, DAYS, named } from '../looks';
import { type Customer, waterCustomerSave, waterCustomers } from './calls';

const TYPES = named('household', 'office', 'shop', 'school', 'hotel', 'church', 'institution');
/**
 * COD is written out because named would make its label from the word itself, as a capitalised
 * "Cod".
 */
const TERMS = [{ value: 'cod', label: 'COD' }, ...named('weekly', 'monthly', 'prepaid')];
/**
 * A status that is not listed, such as dormant, finds no fill here and gets the default grey of
 * badge.
 */
const FILLS: Record<string, string> = {
  active: colors.primary,
  paused: tw.amber500,
  closed: tw.red500,
};

/** What the record did not tell, and nobody filled in, stays as the server has it. */
const seen = (typed: Partial<Customer>, stored: Customer): Partial<Customer> =>
  Object.fromEntries(Object.entries(typed).filter(([name, value]) => value || name in stored));

/** Everybody who buys water under a name. */
export function CustomersScreen() {
  const customers = useLoad(waterCustomers);
  const [type, types] = useChoice(
    '',
    {
      '': 'All types',
      household: 'Household',
      school: 'School',
      office: 'Office',
      shop: 'Shop',
      hotel: 'Hotel',
      institution: 'Institution',
    },
    'Type',
  );
  const [status, states] = useChoice(
    '',
    { '': 'All status', active: 'Active', paused: 'Paused', dormant: 'Dormant', closed: 'Closed' },
    'Status',
  );
  // On an edit, a record that came without notes and whose notes are left blank sends no notes at
  // all, so a note that the server held back is not wiped. If the record did hold notes, the field
  // is kept even when emptied. An unticked toggle counts as blank too, so is_account goes out as
  // false only if the record had that field. For the same reason the payment terms start at COD
  // just for a new customer; an edit must not fill in terms that the record lacks.
  const form = (onClose: () => void, customer?: Customer) => (
    <EntryForm
      title={customer ? 'Edit customer' : 'Add customer'}
      fields={{
        name: { label: 'Name', kind: 'name', need: 'Name is required' },
        phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000' },
        customer_type: { label: 'Type', options: TYPES, start: 'household' },
        route: { label: 'Route', hint: 'e.g. Kilimani' },
        address: { label: 'Address' },
        landmark: { label: 'Landmark' },
        delivery_day: { label: 'Delivery day', options: DAYS },
        payment_terms: {
          label: 'Payment terms',
          options: TERMS,
          start: customer ? undefined : 'cod',
        },
        is_account: { label: 'Account customer', kind: 'toggle', note: 'Buys now and pays later' },
        notes: { label: 'Notes', kind: 'note' },
        status: {
          label: 'Status',
          options: named('active', 'paused', 'dormant', 'closed'),
          start: 'active',
        },
      }}
      record={customer}
      call={waterCustomerSave}
      entry={({ name, ...typed }) => ({
        customer_id: customer?.id ?? 0,
        name,
        ...(customer ? seen(typed, customer) : typed),
      })}
      button="Save customer"
      onClose={onClose}
    />
  );
  // A customer must pass both choices to be listed, and a choice that is not set lets everybody
  // through. The balance appears only when it is above 0, so a settled or overpaid customer shows
  // no amount, and the fixed 'bad' tone colours nothing but debts.
  return (
    <RecordList
      title="Customers"
      add={{ label: '+ Add', form }}
      above={
        <>
          {types}
          {states}
        </>
      }
      load={customers}
      failed="Could not load customers"
      rows={list =>
        list.filter(
          one => (!type || one.customer_type === type) && (!status || one.status === status),
        )
      }
      empty={['No customers yet', 'Tap + Add to add your first customer']}
      search={{ hint: 'Search name or phone...', texts: ({ name, phone }) => [name, phone] }}
      row={({ id, name, phone, route, ...one }) => ({
        key: id,
        title: name,
        lines: [phone || '—', route],
        right: one.account_balance > 0 ? money(one.account_balance) : undefined,
        rightTone: 'bad',
        pill: [
          badge(titled(one.status), FILLS[one.status]),
          { text: humanize(one.customer_type), ink: 'good' },
        ],
      })}
      open={(customer, close) => form(close, customer)}
    />
  );
}
