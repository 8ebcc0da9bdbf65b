/*
 * Lists hire items and books them against a stock held in memory. Each call of equipment() makes
 * its own items and booking counter, which its two handlers share, so a booking lowers the
 * quantity that the next listing shows.
 */
import { equipmentBook, equipmentItems } from '../src/verticals/equipment/calls';
import { byId, on, type Practice, refuse } from './practice';

export const practice: Practice = {
  name: 'Tamasha Hire',
  location: 'Thika Road',
  answers: equipment,
};

function equipment() {
  const items = [
    { id: 1, name: 'Plastic chairs', available_qty: 240 },
    { id: 2, name: 'Tent 10 by 20', available_qty: 3 },
    { id: 3, name: 'Sound system', available_qty: 1 },
  ];
  let bookings = 0;
  return [
    on(equipmentItems, () => ({ items })),
    on(
      equipmentBook,
      ({ item_id, quantity, out_date, return_date }) => {
        const item = byId(items, item_id, 'item');
        // Catches 0 as well as a missing quantity.
        if (!quantity) refuse('How many?');
        if (quantity > item.available_qty) refuse(`Only ${item.available_qty} are free`);
        // Dates compare as text, which works for year-month-day. A return on the out date is
        // allowed.
        if (out_date && return_date && return_date < out_date)
          refuse('The return date is before the out date');
        // Stock moves only after the checks. Of 3 tents, booking 2 leaves 1, and a second booking
        // of 2 is refused.
        item.available_qty -= quantity;
        bookings += 1;
        return { booking_id: bookings };
      },
      'customer_name',
      'item_id',
    ),
  ];
}
