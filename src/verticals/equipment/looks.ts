import { isValid, join, type PillLook, type RowItem, readWhole } from '../../kit';
import type { Booking } from './hire/calls';

type Units = Pick<Booking, 'item' | 'quantity'>;

export const unitsOf = ({ item, quantity }: Units) => (quantity ? `${item} x${quantity}` : item);
/** As the yard's standalone app writes them. */
export const unitsApart = ({ item, quantity }: Units) =>
  quantity ? `${item} x ${quantity}` : item;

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
    join(
      booking.out_date && `Out ${booking.out_date}`,
      booking.return_date && `Due back ${booking.return_date}`,
    ),
  ],
});

/** One in the customer's hands, by what was hired. */
export const outRow = (booking: Booking, isLate?: boolean): RowItem => ({
  ...bookingRow(booking),
  title: booking.item,
  lines: [
    booking.customer_name,
    join(`Qty ${booking.quantity ?? 1}`, booking.out_date && `Out ${booking.out_date}`),
  ],
  under: booking.return_date && `Return ${booking.return_date}`,
  underTone: isLate ? 'bad' : undefined,
  tint: isLate ? 'bad' : undefined,
});

/** Finds a booking by whom it is for, what was hired or its number. */
export const bookingSearch = {
  hint: 'Search a customer or item',
  texts: (booking: Booking & { customer_phone?: string; phone?: string }) => [
    booking.customer_name,
    booking.customer_phone,
    booking.phone,
    booking.item,
    `#${booking.id}`,
  ],
};

export const goodPill = (text: string): PillLook => ({ text, ink: 'good' });
export const badPill = (text: string): PillLook => ({ text, ink: 'bad' });
export const quietPill = (text: string): PillLook => ({ text });
