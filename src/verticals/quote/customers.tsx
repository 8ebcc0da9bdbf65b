/*
 * Reads customers and shows them in two screens: a searchable list, and the detail of one customer
 * with counts, sums, quotes and invoices. The list hands the pressed row's id to `go` as
 * `customerId`, and the detail screen sends that on as `customer_id` to load its own record. From
 * there a quote or an invoice is opened by id as well. Nothing is changed on either screen.
 */
import {
  humanize,
  join,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { quoteCustomer, quoteCustomers } from './calls';

/** Whom the business works for, and what they owe. */
export const CustomersScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Customers"
    load={useLoad(quoteCustomers)}
    rows={answer => answer.customers}
    empty="No customers yet"
    search={{
      hint: 'Search a customer',
      // Only these two texts are offered to the search, so the counts and sums that a row also
      // shows can't be searched for.
      texts: ({ name, company }) => [name, company],
    }}
    row={({ id, name, company, quote_count, invoice_count, total_invoiced, total_owed }) => ({
      key: id,
      title: name,
      lines: [company, `${quote_count} quotes | ${invoice_count} invoices`],
      right: total_owed > 0 ? `Owes ${money(total_owed)}` : undefined,
      rightTone: 'bad',
      under: total_invoiced === undefined ? undefined : money(total_invoiced),
      // The name of this parameter has to match the prop that `CustomerDetailScreen` takes.
      onPress: () => go('qi-customer-detail', { customerId: id }),
    })}
  />
);

/**
 * `total_invoiced` may be missing from the answer. Its tile is then left out, whereas a sum of 0
 * is still shown; the list makes the same difference in its `under` text.
 */
export const CustomerDetailScreen = ({ customerId, go }: ScreenProps & { customerId: number }) => {
  const load = useLoad(quoteCustomer, { customer_id: customerId });
  // Until an answer is there `load.data` is undefined, and the empty object keeps this line from
  // throwing. The title then reads "Customer", while "Customer not found" comes from the function
  // inside `Loaded`.
  const { customer } = load.data ?? {};
  return (
    <Page
      title={customer?.name ?? 'Customer'}
      line={join(customer?.company, customer?.phone, customer?.email)}
    >
      <Loaded load={load}>
        {() =>
          customer ? (
            <>
              <StatGrid
                stats={[
                  { label: 'Quotes', value: customer.quote_count },
                  { label: 'Invoices', value: customer.invoice_count },
                  customer.total_invoiced !== undefined && {
                    label: 'Invoiced',
                    value: money(customer.total_invoiced),
                  },
                  {
                    label: 'Owed',
                    value: money(customer.total_owed),
                    tone: customer.total_owed > 0 ? 'bad' : undefined,
                  },
                ]}
              />
              {customer.quotes?.length ? (
                <Rows
                  label="Quotes"
                  rows={customer.quotes.map(({ id, number, total, state, date }) => ({
                    key: id,
                    title: number,
                    lines: [`${humanize(state)} | ${date}`],
                    right: money(total),
                    onPress: () => go('qi-quote-detail', { quoteId: id }),
                  }))}
                />
              ) : null}
              {customer.invoices?.length ? (
                <Rows
                  label="Invoices"
                  rows={customer.invoices.map(({ id, number, total, state, balance }) => ({
                    key: id,
                    title: number,
                    lines: [`${humanize(state)} | Balance: ${money(balance)}`],
                    right: money(total),
                    onPress: () => go('qi-invoice-detail', { invoiceId: id }),
                  }))}
                />
              ) : null}
            </>
          ) : (
            <Note>Customer not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
};
