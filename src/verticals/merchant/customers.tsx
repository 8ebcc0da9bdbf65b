/*
 * Lists the shop's customers with their visits, spending and debts, searchable by name or phone.
 */
import { join, money, plural, RecordList, useLoad } from '../../kit';
import { merchantCustomers } from './calls';

/** Everybody whom a sale has named. */
export function CustomersScreen() {
  // Zero spending and zero debt are left out of the row. The last visit is cut at the first space,
  // so "2026-09-06 14:30" shows as "2026-09-06", and a missing or empty one reads "never".
  const customers = useLoad(merchantCustomers);
  return (
    <RecordList
      title="Customers"
      failed="Could not load your customers"
      line="⚠️ has not been here for 30 days"
      load={customers}
      search={{
        hint: 'Search by name or phone',
        texts: customer => [customer.name, customer.phone],
      }}
      empty="Add a customer to a sale and they appear here."
      row={customer => ({
        title: `${customer.name}${customer.inactive_30 ? ' ⚠️' : ''}`,
        lines: [
          join(
            plural(customer.visit_count, 'visit'),
            customer.total_spent > 0 && `${money(customer.total_spent)} spent`,
            customer.phone,
            `Last: ${customer.last_seen?.split(' ')[0] || 'never'}`,
          ),
        ],
        right: customer.total_owed > 0 ? `Owes ${money(customer.total_owed)}` : undefined,
        rightTone: 'warn',
      })}
    />
  );
}
