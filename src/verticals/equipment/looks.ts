import { formatDay, isValid, join, type PillLook, type RowItem, readWhole } from '../../kit';
import type { Booking, Item } from './hire/calls';

type Units = Pick<Booking, 'item' | 'quantity'>;

export const unitsOf = ({ item, quantity }: Units) => `${item} x${quantity}`;
/** As the yard's own app writes them. */
export const unitsApart = ({ item, quantity }: Units) => `${item} x ${quantity}`;

/** Units as they were typed: nothing is one, and what can't be read is none. */
export function readUnits(text = '') {
  const units = readWhole(text, 1);
  return isValid(units) ? units || 1 : 0;
}

/** A booking in a list, with the number that people know it by. */
export const bookingRow = (booking: Booking): RowItem => ({
  key: booking.id,
  over: `#${booking.id}`,
  title: booking.customer_name,
  lines: [
    unitsOf(booking),
    join(`Out ${formatDay(booking.out_date)}`, `Due back ${formatDay(booking.return_date)}`),
  ],
});

/** Finds a booking by whom it is for, what was hired or its number. */
export const bookingSearch = {
  hint: 'Search a customer or item',
  texts: ({ id, customer_name, customer_phone, item }: Booking) => [
    customer_name,
    customer_phone,
    item,
    `#${id}`,
  ],
};

export const goodPill = (text: string): PillLook => ({ text, ink: 'good' });
export const badPill = (text: string): PillLook => ({ text, ink: 'bad' });
export const quietPill = (text: string): PillLook => ({ text });

/** Names the bookings that can't be served once there are fewer units of an item. */
export function lacking({ promised = [] }: Item, fewer: number) {
  const short = promised.filter(({ spare }) => spare < fewer);
  const names = short.map(
    one => `${one.customer_name} (${one.quantity} on ${formatDay(one.out_date)})`,
  );
  return short.length ? `Not enough would be left for ${names.join(', ')}.` : undefined;
}
