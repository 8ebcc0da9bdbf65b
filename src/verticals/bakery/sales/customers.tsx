/*
 * Lists the bakery's customers, the wholesale accounts among them, and what is owed by name. The
 * first two lists read the same customers call, while the debts come from a call of their own,
 * with the number of sales and the age of the oldest. Customers are added and edited in one form,
 * opened from the first list. A wholesale account with a debt leads on to the whole list of debts,
 * not to that customer's part of it.
 */
import {
  EntryForm,
  type FormProps,
  join,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { bakeryCredit, bakeryCustomerSave, bakeryCustomers, type Customer } from './calls';

/** Who buys regularly. */
export function CustomersScreen() {
  const customers = useLoad(bakeryCustomers);
  // Serves both adding and editing: `add` calls it without a customer, and `open` passes the one
  // that was tapped. `open` gives its arguments the other way round, hence the small wrapper
  // there.
  const form = (close: () => void, customer?: Customer) => (
    <CustomerForm customer={customer} onClose={close} />
  );
  return (
    <RecordList
      title="Customers"
      add={{ label: 'Add customer', form }}
      load={customers}
      rows={answer => answer.customers}
      empty="No customers yet"
      search={{ hint: 'Search by name or phone', texts: one => [one.name, one.phone] }}
      row={customer => ({
        key: customer.id,
        title: customer.name,
        lines: [
          join(
            customer.phone || 'No phone',
            plural(customer.order_count, 'order'),
            plural(customer.sale_count, 'sale'),
          ),
        ],
        right: customer.credit_balance > 0 ? wholeMoney(customer.credit_balance) : undefined,
        rightTone: 'warn',
        pill: customer.is_wholesale ? { text: 'Wholesale' } : undefined,
      })}
      open={(customer, close) => form(close, customer)}
    />
  );
}

/**
 * Whether a customer is given decides the title, the id sent and the closing message. The id comes
 * from the loaded record and not from a field, so renaming customer 7 still sends id 7, and a new
 * customer goes out with null.
 */
const CustomerForm = ({ customer, ...form }: FormProps & { customer?: Customer }) => (
  <EntryForm
    {...form}
    title={customer ? 'Edit customer' : 'Add customer'}
    record={customer}
    fields={{
      name: { label: 'Customer name', kind: 'name', need: true },
      phone: { label: 'Phone', kind: 'phone' },
      is_wholesale: { label: 'Wholesale account', kind: 'toggle' },
    }}
    call={bakeryCustomerSave}
    entry={typed => ({ id: customer?.id ?? null, ...typed })}
    button="Save"
    done={(_, { name }) => [`${name} ${customer ? 'updated' : 'added'}`]}
  />
);

/** What each shop and hotel owes. */
export function AccountsScreen({ go }: ScreenProps) {
  const customers = useLoad(bakeryCustomers);
  // An account that owes nothing stays in the list with its amount in the good tone, but cannot be
  // tapped. The customers list leaves the amount out in that case.
  return (
    <RecordList
      title="Wholesale accounts"
      load={customers}
      rows={answer => answer.customers?.filter(customer => customer.is_wholesale)}
      empty={['No wholesale accounts', 'Mark a customer as wholesale to see them here.']}
      search={{ hint: 'Search by name or phone', texts: one => [one.name, one.phone] }}
      row={customer => ({
        key: customer.id,
        title: customer.name,
        lines: [join(customer.phone, plural(customer.order_count, 'order'))],
        right: wholeMoney(customer.credit_balance),
        rightTone: customer.credit_balance > 0 ? 'warn' : 'good',
        onPress: customer.credit_balance > 0 ? () => go('owed') : undefined,
      })}
    />
  );
}

/** What was sold and not paid, by customer. */
export function OwedScreen() {
  const credit = useLoad(bakeryCredit);
  // `total_owed` may be missing from the answer, and then the rows stand without a total above
  // them. The test is against undefined, so a total of 0 would still be shown. Rows are keyed by
  // the customer's name, so the list counts on each name coming once.
  return (
    <RecordList
      title="Credit & arrears"
      load={credit}
      rows={answer => answer.rows}
      empty={['No credit outstanding', 'All sales are paid.']}
      search={{ hint: 'Search a customer', texts: row => [row.customer] }}
      head={({ rows = [], total_owed, customer_count }) =>
        rows.length && total_owed !== undefined ? (
          <StatGrid
            stats={[
              {
                label: 'Total owed',
                value: wholeMoney(total_owed),
                sub: plural(customer_count, 'customer'),
                tone: 'warn',
              },
            ]}
          />
        ) : null
      }
      row={row => ({
        key: row.customer,
        title: row.customer,
        lines: [join(plural(row.count, 'sale'), `oldest ${plural(row.days_oldest, 'day')} ago`)],
        right: wholeMoney(row.amount),
        rightTone: 'warn',
      })}
    />
  );
}
