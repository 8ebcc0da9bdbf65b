/*
 * Shows the customers of the business as two lists and one detail page. Both lists share one row
 * builder, and a tap on a row hands the customer's id to the detail page through go. The full list
 * leaves searching to its call, while the page of one customer lists bookings that open in their
 * turn. Nothing passes between the screens but the id.
 */
import {
  dial,
  Link,
  Loaded,
  mailTo,
  money,
  Page,
  RecordList,
  type RowItem,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSearch,
} from '../../kit';
import { bdCustomer, bdCustomers, bdRepeatCustomers, type Customer } from './calls';

/**
 * Takes go first and the customer second, so that a list can pass customerRow(go) as its row
 * function.
 */
const customerRow =
  (go: ScreenProps['go']) =>
  ({ id, name, phone, booking_count }: Customer): RowItem => ({
    key: id,
    title: name,
    lines: [phone],
    right: `${booking_count} bookings`,
    onPress: () => go('customer', { customerId: id }),
  });

/** Everybody who ever booked. */
export function CustomerListScreen({ go }: ScreenProps) {
  const [search, field] = useSearch('Search customers...');
  // An empty search sends no search key at all. The typed text filters through the call, so the
  // list's own search is turned off.
  const customers = useLoad(bdCustomers, search ? { search } : {});
  return (
    <RecordList
      title="Customers"
      search={false}
      above={field}
      load={customers}
      rows={answer => answer.customers}
      empty="No customers found"
      row={customerRow(go)}
    />
  );
}

/** Who came back. */
export function RepeatCustomersScreen({ go }: ScreenProps) {
  const customers = useLoad(bdRepeatCustomers, {});
  return (
    <RecordList
      title="Repeat Customers"
      load={customers}
      rows={answer => answer.customers}
      empty="No customers found"
      row={customerRow(go)}
    />
  );
}

/** One customer, and all that they booked. */
export function CustomerScreen({ customerId, go }: ScreenProps & { customerId: number }) {
  const load = useLoad(bdCustomer, { customer_id: customerId });
  const { customer, bookings = [] } = load.data ?? {};
  // total_spent has no default: undefined drops its figure, while a 0 is still shown.
  // booking_count falls back to 0.
  const { phone, email, booking_count = 0, total_spent } = customer ?? {};
  return (
    <Page title={customer?.name ?? 'Customer'}>
      <Loaded load={load}>
        {() => (
          <>
            {phone ? <Link label={phone} onPress={() => dial(phone)} /> : null}
            {email ? <Link label={email} onPress={() => mailTo(email)} /> : null}
            <StatGrid
              stats={[
                { label: 'Bookings', value: booking_count },
                total_spent !== undefined && { label: 'Total Spent', value: money(total_spent) },
              ]}
            />
            <Rows
              label="Booking History"
              rows={bookings.map(({ id, ref, event_date, total_amount }) => ({
                key: id,
                title: `${ref} - ${event_date}`,
                right: money(total_amount),
                onPress: () => go('booking', { bookingId: id }),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
