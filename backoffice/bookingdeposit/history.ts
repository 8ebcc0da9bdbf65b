/*
 * Fills empty records with a fixed set of bookings whose dates move with today. Each table row is
 * turned into a booking through add, then gets its deposit and its balance through pay.
 * Cancellations follow in a second pass, which finds each booking by the position of its row.
 * Customers, services and items are looked up by name, so the names in the table have to match the
 * lists in the records.
 */
import { byName, day, sum, table } from '../practice';
import type { Records } from './records';

/** Two months of events, of which some are still to come. */

interface Start {
  /**
   * One of the customer names in the records; the same name on several rows gives one customer
   * several bookings.
   */
  customer: string;
  /** The day of the event, from today. */
  in_days: number;
  /**
   * A row needs a service, items or both, since the total is made up from their prices.
   */
  service?: string;
  items?: string;
  /** How many days ago the deposit was paid, and the rest. */
  deposit?: number;
  /**
   * Covers the whole remainder after the deposit, so a row with both is paid in full.
   */
  rest?: number;
  /** How many days ago it was called off, and what was kept of the deposit. */
  cancelled?: number;
  /**
   * An amount of money, not a share; what was paid beyond it goes back as a refund.
   */
  kept?: number;
}

/**
 * Rows go in through add, which does not look at the stock. Whoever edits them has to keep the
 * pieces for one day within what is owned.
 */
const BOOKINGS = table<Start>()(`
  customer          | in_days | service         | items                                                       | deposit | rest | cancelled | kept
  Naomi Wambui      |     -27 | Wedding décor   | 2 × 100-seater tent                                         |      40 |   28 |           |
  Kiprotich Langat  |     -22 | Birthday set-up |                                                             |      30 |   22 |           |
  St. Mary’s Parish |     -19 |                 | 3 × 100-seater tent, 250 × Plastic chair                    |      26 |   18 |           |
  Mercy Atieno      |     -15 | Funeral set-up  |                                                             |      17 |   15 |           |
  Rotary Nakuru     |     -12 | Sound and MC    | 120 × Plastic chair, 12 × Round table                       |      20 |   12 |           |
  Ali Hassan        |      -8 | Birthday set-up | 50 × Plastic chair                                          |      12 |      |        10 | 2500
  Jane Nyambura     |      -5 | Funeral set-up  | 1 × 100-seater tent, 100 × Plastic chair                    |       6 |      |           |
  Paul Odhiambo     |      -3 | Birthday set-up |                                                             |       9 |    3 |           |
  Naomi Wambui      |      -1 |                 | 1 × 100-seater tent, 80 × Plastic chair                     |       5 |      |           |
  St. Mary’s Parish |       0 | Sound and MC    | 2 × 100-seater tent, 200 × Plastic chair, 1 × Generator     |      11 |    0 |           |
  Beatrice Moraa    |       0 | Birthday set-up | 40 × Plastic chair, 4 × Round table                         |       8 |      |           |
  Mercy Atieno      |       1 | Birthday set-up |                                                             |       2 |      |           |
  Kiprotich Langat  |       2 |                 | 2 × 100-seater tent, 150 × Plastic chair, 15 × Round table  |       4 |      |           |
  Jane Nyambura     |       5 | Wedding décor   | 120 × Chair cover                                           |      13 |      |         1 | 5000
  Rotary Nakuru     |       7 | Sound and MC    |                                                             |       0 |      |           |
  Paul Odhiambo     |       8 |                 | 60 × Plastic chair                                          |         |      |           |
  Ali Hassan        |      12 | Wedding décor   | 3 × 100-seater tent, 300 × Plastic chair, 300 × Chair cover |       1 |      |           |
  Beatrice Moraa    |      15 | Funeral set-up  |                                                             |         |      |           |
  Naomi Wambui      |      21 | Wedding décor   | 1 × Generator                                               |       3 |      |           |
  St. Mary’s Parish |      26 |                 | 4 × 100-seater tent, 400 × Plastic chair                    |         |      |           |
`);

/**
 * Given out in turn by the number of bookings so far: the fifth finds 4 there, 4 % 4 is 0, and it
 * gets the first place again.
 */
const PLACES = ['Nakuru Athletic Club', 'Njoro', 'Lake View Gardens', 'Gilgil'];

/** Books them all, with what was paid and called off. */
export function writeHistory({ customers, services, items, bookings, add, pay, cancel }: Records) {
  for (const { customer, in_days, service, items: wanted, deposit, rest } of BOOKINGS) {
    const offer = service ? byName(services, service) : undefined;
    // "2 × 100-seater tent" splits into the quantity 2 and the name "100-seater tent". The comma
    // and the × count only with their spaces, and a row without items gives an empty list.
    const pieces = (wanted?.split(', ') ?? []).map(piece => {
      const [quantity, name = ''] = piece.split(' × ');
      const { id: item_id, price } = byName(items, name);
      return { item_id, quantity: Number(quantity), price };
    });
    // day counts backwards, hence the turned sign: in_days of -27 becomes day(27), which is 27
    // days ago. The first row comes to 45000 for the service and 2 × 6000 for the tents, 57000 in
    // all.
    const booking = add(byName(customers, customer).id, offer?.id, pieces, {
      event_date: day(-in_days),
      time_start: '10:00',
      time_end: '17:00',
      location: PLACES[bookings.length % PLACES.length],
      total_amount: (offer?.price ?? 0) + sum(pieces, one => one.price * one.quantity),
    });
    // Half under the opening setting of 50 percent: 28500 of 57000, which leaves 28500 for the
    // balance.
    const half = booking.deposit_amount;
    // Compared with undefined because 0 is a real value here and means paid today.
    if (deposit !== undefined) pay(booking, 'deposit', half, 'mpesa', { date: day(deposit) });
    if (rest !== undefined)
      pay(booking, 'balance', booking.total_amount - half, 'cash', { date: day(rest) });
  }
  // Row i belongs to bookings[i] only because the list started empty and the first pass added one
  // booking for each row, in order. Ali Hassan paid 6500 of 13000; with 2500 kept, 4000 is
  // refunded.
  BOOKINGS.forEach(({ cancelled, kept = 0 }, i) => {
    const booking = bookings[i];
    if (booking && cancelled) cancel(booking, kept, 'mpesa', day(cancelled));
  });
}
