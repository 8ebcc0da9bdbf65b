/*
 * Shows the customers with their hire history and lets a search reach both people and equipment.
 * The list's search looks through the loaded customers and the items they booked. Below it, a
 * second list reads the menu's search text from a context and filters the yard's items with it.
 */
import { useContext } from 'react';
import {
  join,
  Loaded,
  matches,
  may,
  money,
  Note,
  RecordList,
  Rows,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { FrameSearch } from '../../../kit/frame/search';
import { equipmentItems } from '../hire/calls';
import { unitsOf } from '../looks';
import { equipmentCustomers } from './calls';

/** Who hires, what they had and when. */
export function CustomersScreen({ go, me }: ScreenProps) {
  const customers = useLoad(equipmentCustomers);
  return (
    <RecordList
      title="Customers"
      load={customers}
      search={{
        hint: 'Search by name...',
        none: 'No matches',
        // Item names from past bookings count as search text, so typing an item finds those who
        // hired it. A customer without `bookings` adds only name and phone.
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
            customer.last_booking_date && `Last: ${customer.last_booking_date}`,
          ),
        ],
        right: may('business', me) ? money(customer.total_spend, 'KES') : undefined,
      })}
      open={({ bookings = [] }) =>
        bookings.length ? (
          <Rows
            label="Hire History"
            rows={bookings.map(booking => ({
              title: unitsOf(booking),
              lines: [`${booking.out_date ?? ''} - ${booking.return_date || 'ongoing'}`],
              right: money(booking.amount, 'KES'),
            }))}
          />
        ) : (
          <Note>No booking history</Note>
        )
      }
      below={<ItemsFound go={go} />}
    />
  );
}

/** The menu's search leads here, also with an item that nobody has hired yet. */
function ItemsFound({ go }: Pick<ScreenProps, 'go'>) {
  // The context may hold nothing, so both the list and its first entry have a fallback, and
  // `wanted` is a string for `trim` below.
  const [wanted = ''] = useContext(FrameSearch) ?? [];
  // Text of spaces alone passes null, like an empty search. Other text passes `{}`, which names no
  // filter, so the narrowing happens below on name and category.
  const items = useLoad(equipmentItems, wanted.trim() ? {} : null);
  return (
    <Loaded load={items}>
      {list => {
        const found = list.filter(({ name, category }) => matches(wanted, name, category));
        // With no match the whole section goes, heading included.
        return found.length ? (
          <Rows
            label="Items"
            rows={found.map(item => ({
              key: item.id,
              title: item.name,
              right: `Available: ${item.quantity_available}`,
              // Hands over the screen's key alone, so the availability screen is not told which
              // item was tapped.
              onPress: () => go('equipment-availability'),
            }))}
          />
        ) : null;
      }}
    </Loaded>
  );
}
