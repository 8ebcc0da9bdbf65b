/*
 * Shows who brings work: a searchable list of customers with a form to add one, and a list of
 * corporate accounts with what they owe. Each screen loads its own rows and they share no state.
 * Money owed is marked by the same rule in the total and in the rows: only a balance above 0
 * counts.
 */
import {
  EntryForm,
  formatDay,
  money,
  plural,
  RecordList,
  StatGrid,
  sum,
  useLoad,
  useSearch,
  wholeMoney,
} from '../../../kit';
import { laundrySaveCustomer } from '../counter/calls';
import { laundryStandaloneCorporateAccounts, laundryStandaloneCustomers } from './calls';

/** Who brings work, how often and for how much. */
export function CustomersScreen() {
  const [wanted, search] = useSearch('Search by name or phone...');
  // The call does the searching, not the list: new text changes the arguments of the load, and
  // empty text sends no `search` key at all.
  const customers = useLoad(laundryStandaloneCustomers, wanted ? { search: wanted } : {});
  // The row tests total_spent against undefined, so a customer who spent 0 still shows an amount.
  // Where the field is absent, the spread of false adds nothing and the caption goes with the
  // figure.
  return (
    <RecordList
      title="Customers"
      line={list => `${list.length} found`}
      search={false}
      above={search}
      load={customers}
      empty="No customers found"
      row={customer => ({
        key: customer.id,
        title: customer.name,
        lines: [
          customer.phone,
          `Total visits ${customer.visit_count ?? 0}`,
          `Last visit ${formatDay(customer.last_visit)}`,
        ],
        ...(customer.total_spent !== undefined && {
          right: money(customer.total_spent),
          under: 'Total spent',
        }),
      })}
      add={{
        label: '+ Add',
        // Saves through the counter's call, not one of the standalone ones. Only the name is
        // marked as needed.
        form: close => (
          <EntryForm
            title="Add customer"
            fields={{
              name: { label: 'Full name', kind: 'name', need: 'Enter a name' },
              phone: { label: 'Phone number', kind: 'phone' },
            }}
            call={laundrySaveCustomer}
            button="Save customer"
            onClose={close}
          />
        ),
      }}
    />
  );
}

/** The firms that pay by account, and what each owes. */
export function AccountsScreen() {
  const accounts = useLoad(laundryStandaloneCorporateAccounts);
  return (
    <RecordList
      title="Corporate accounts"
      line={list => plural(list.length, 'account')}
      load={accounts}
      empty="No corporate accounts yet"
      head={list => {
        // Balances of 1500 and 500 give 2000. A negative balance would lower the total, and at 0
        // or below the box is left out.
        const total = sum(list, account => account.balance_due);
        return total > 0 ? (
          <StatGrid
            stats={[{ label: 'Total outstanding', value: wholeMoney(total), tone: 'warn' }]}
          />
        ) : null;
      }}
      row={account => {
        // A missing balance counts as 0. The colour and the 'Owing' pill both hang on this one
        // test, so they cannot disagree.
        const owes = (account.balance_due ?? 0) > 0;
        return {
          key: account.id,
          title: account.name,
          lines: [
            account.contact_name,
            `MTD tickets ${account.tickets_mtd ?? 0}`,
            `MTD value ${money(account.value_mtd)}`,
            account.credit_terms && `Terms: ${account.credit_terms}`,
          ],
          right: money(account.balance_due),
          rightTone: owes ? 'warn' : undefined,
          under: 'Balance due',
          pill: owes ? { text: 'Owing', ink: 'warn' } : undefined,
        };
      }}
    />
  );
}
