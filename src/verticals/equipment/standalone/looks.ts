/*
 * Writes an item with its count, as in "Tent x 3", and lists the booking texts that a search looks
 * through.
 */
import type { Booking } from '../hire/calls';

export const unitsOf = ({ item, quantity }: Pick<Booking, 'item' | 'quantity'>) =>
  `${item} x ${quantity}`;

export const search = {
  hint: 'Search a customer or item',
  texts: ({ customer_name, customer_phone, item }: Booking) => [
    customer_name,
    customer_phone,
    item,
  ],
};
