/*
 * Finds a customer and shows what that person holds. The register asks the server for a limited
 * list, narrowed by what is typed, and a row passes the customer's id to the detail page, which
 * loads the balance and history by itself.
 */
import {
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSearch,
} from '../../kit';
import { containerCustomer, containerCustomers } from './calls';
import { actionPill, moved, OUT } from './looks';

/** So many customers come at once; the others are found by typing. */
const LIMIT = 50;

export function CustomerRegisterScreen({ go }: ScreenProps) {
  const [wanted, searchField] = useSearch('Search by name or phone');
  // A single letter counts as no search: "g" sends an empty string, "gr" sends "gr".
  const customers = useLoad(containerCustomers, {
    limit: LIMIT,
    search: wanted.length > 1 ? wanted : '',
  });
  // A list of exactly LIMIT rows is taken as cut off, so the hint also appears when there are just
  // 50 customers in all; 49 rows show none.
  return (
    <RecordList
      title="Customers"
      search={false}
      above={searchField}
      load={customers}
      row={({ id, name, phone, status, containers_held, deposit_balance }) => ({
        key: id,
        title: name,
        lines: [`${phone} - ${status}`],
        right: `${containers_held} held`,
        rightTone: OUT,
        under: money(deposit_balance),
        onPress: () => go('ct-customer-detail', { customerId: id }),
      })}
      empty="No customers found"
      below={
        customers.data?.length === LIMIT ? (
          <Note>{`These are the first ${LIMIT}. Type a name or phone number to find the others.`}</Note>
        ) : null
      }
    />
  );
}

/** What one customer has, and how it came to that. */
export function CustomerDetailScreen({ customerId }: { customerId: number }) {
  const load = useLoad(containerCustomer, { customer_id: customerId });
  // Read outside Loaded because the page's title needs the name as well. Before the answer, or if
  // it has no customer, the title falls back to "Customer"; once loaded, a missing customer gets a
  // note instead of empty figures.
  const { customer, logs = [] } = load.data ?? {};
  return (
    <Page
      title={customer?.name ?? 'Customer'}
      line={customer && `${customer.phone} - ${customer.status}`}
    >
      <Loaded load={load}>
        {() =>
          customer ? (
            <>
              <StatGrid
                stats={[
                  { label: 'Held', value: customer.containers_held },
                  { label: 'Deposit', value: money(customer.deposit_balance), tone: OUT },
                ]}
              />
              <Rows
                label="History"
                rows={logs.map(entry => ({
                  key: entry.id,
                  title: moved(entry),
                  lines: [entry.date],
                  pill: actionPill(entry.action),
                }))}
                empty="No history"
              />
            </>
          ) : (
            <Note>Customer not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
