import { formatDay, join, money, Note, RecordList, Rows, useLoad } from '../../../kit';
import { unitsOf } from '../looks';
import { equipmentCustomers } from './calls';

/** Who hires, what they had and when. */
export function CustomersScreen() {
  const customers = useLoad(equipmentCustomers);
  const price = (amount?: number) => (amount === undefined ? undefined : money(amount, 'KES'));
  return (
    <RecordList
      title="Customers"
      load={customers}
      search={{
        hint: 'Search by name...',
        none: 'No matches',
        texts: ({ name, phone, bookings = [] }) => [
          name,
          phone,
          ...bookings.map(booking => booking.item),
        ],
      }}
      empty="No customers yet"
      row={customer => ({
        key: customer.id,
        title: customer.name,
        lines: [
          customer.phone,
          join(
            `${customer.total_bookings ?? 0} bookings`,
            customer.last_booking_date && `Last: ${formatDay(customer.last_booking_date)}`,
          ),
        ],
        right: price(customer.total_spend),
      })}
      open={({ bookings = [] }) =>
        bookings.length ? (
          <Rows
            label="Hire History"
            rows={bookings.map(booking => ({
              title: unitsOf(booking),
              lines: [
                `${formatDay(booking.out_date)} - ${booking.return_date ? formatDay(booking.return_date) : 'ongoing'}`,
              ],
              right: price(booking.amount),
            }))}
          />
        ) : (
          <Note>No booking history</Note>
        )
      }
    />
  );
}
