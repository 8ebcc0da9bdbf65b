/*
 * Fills new records with about a month of stays, written as a table in days before today, so the
 * dates move along with the day on which it runs. Each row goes through book, pay, enter, leave
 * and clean, the functions the records offer for real stays, and so leaves the same traces. A row
 * stops as far along as its dates allow: only booked, in the house, or gone.
 */
import type { Person } from '../../src/core/staff';
import type { Source } from '../../src/verticals/bnb/calls';
import { byName, cents, day, table } from '../practice';
import { type Records, stamp } from './records';

interface Stay {
  room: string;
  /** Days since the check-in. */
  ago: number;
  nights: number;
  guest: string;
  via: Source;
  /** Two, where nothing is said. */
  people?: number;
  /** What became of it. */
  what?: 'cancelled' | 'no-show' | 'left' | 'prepaid';
  /** Still to be paid. */
  owes?: number;
}

/**
 * Names of rooms and guests must match those in the records, and two stays in one room may not
 * overlap, as book would refuse the second. A change on the same day is allowed: one stay in Coral
 * begins 2 days ago for 2 nights, and the next begins today.
 */
const STAYS = table<Stay>()(`
  room   | ago | nights | guest         | via         | people | what      | owes
  Baobab |  29 |      3 | Lena Vogt     | airbnb      |        |           |
  Coral  |  28 |      2 | Mercy Wambui  | direct      |      1 |           |
  Dhow   |  27 |      4 | Ruth Nabwire  | booking-com |        |           |
  Mango  |  26 |      3 | Faith Chebet  | direct      |      4 |           |
  Baobab |  25 |      2 | Peter Mwangi  | walk-in     |        |           |
  Mnazi  |  25 |      4 | Esther Njoki  | airbnb      |      4 |           |
  Coral  |  24 |      3 | Hassan Juma   | airbnb      |        |           |
  Tausi  |  23 |      2 | Ali Omar      | walk-in     |      1 |           |
  Kasuku |  22 |      5 | Samuel Kiptoo | direct      |      1 |           |
  Baobab |  21 |      4 | Tom Barasa    | booking-com |        |           |
  Dhow   |  20 |      2 | Grace Akinyi  | direct      |        |           |
  Mnazi  |  20 |      2 | Marco Conti   | other-ota   |      3 | cancelled |
  Chui   |  20 |      4 | Lena Vogt     | airbnb      |        |           |
  Mango  |  19 |      3 | Peter Mwangi  | walk-in     |      3 |           |
  Ndovu  |  19 |      3 | Mercy Wambui  | direct      |      1 |           |
  Coral  |  18 |      5 | Ruth Nabwire  | direct      |        |           |
  Kasuku |  17 |      2 | Hassan Juma   | booking-com |      1 | no-show   |
  Tausi  |  17 |      4 | Ali Omar      | direct      |      1 |           |
  Dhow   |  16 |      3 | Marco Conti   | airbnb      |        |           |
  Mnazi  |  16 |      2 | Faith Chebet  | direct      |      4 |           |
  Baobab |  15 |      3 | Samuel Kiptoo | other-ota   |      1 |           |
  Kasuku |  14 |      3 | Esther Njoki  | walk-in     |      1 |           |
  Mango  |  13 |      4 | Grace Akinyi  | airbnb      |      4 |           |
  Chui   |  13 |      2 | Tom Barasa    | direct      |        |           |
  Coral  |  12 |      2 | Lena Vogt     | walk-in     |        |           |
  Tausi  |  12 |      3 | Mercy Wambui  | booking-com |      1 |           |
  Baobab |  11 |      2 | Peter Mwangi  | direct      |        |           |
  Dhow   |  10 |      4 | Ali Omar      | airbnb      |        |           |
  Mnazi  |  10 |      3 | Ruth Nabwire  | direct      |      4 |           |
  Coral  |   9 |      1 | Marco Conti   | walk-in     |      1 |           |
  Kasuku |   9 |      4 | Samuel Kiptoo | direct      |      1 |           |
  Baobab |   8 |      3 | Hassan Juma   | direct      |        |           | 2500
  Chui   |   8 |      5 | Esther Njoki  | walk-in     |        |           | 6500
  Mango  |   7 |      2 | Tom Barasa    | airbnb      |      3 |           |
  Coral  |   6 |      2 | Faith Chebet  | booking-com |        | no-show   |
  Ndovu  |   6 |      3 | Grace Akinyi  | direct      |        |           |
  Dhow   |   5 |      2 | Mercy Wambui  | direct      |        |           |
  Mnazi  |   5 |      3 | Marco Conti   | airbnb      |      4 |           |
  Mango  |   4 |      3 | Peter Mwangi  | booking-com |      4 |           |
  Baobab |   3 |      5 | Lena Vogt     | direct      |        |           |
  Kasuku |   3 |      2 | Ali Omar      | walk-in     |      1 |           |
  Coral  |   2 |      2 | Ruth Nabwire  | direct      |        |           | 3000
  Ndovu  |   2 |      2 | Samuel Kiptoo | walk-in     |      1 | left      |
  Chui   |   1 |      3 | Tom Barasa    | airbnb      |        |           |
  Coral  |   0 |      2 | Grace Akinyi  | airbnb      |        |           |
  Dhow   |   0 |      3 | Hassan Juma   | direct      |        | prepaid   |
  Mango  |  -2 |      3 | Faith Chebet  | direct      |      4 |           |
  Baobab |  -4 |      3 | Esther Njoki  | booking-com |        |           |
  Mnazi  |  -6 |      4 | Marco Conti   | airbnb      |      3 |           |
`);

/** A month of stays, from those that are over to those that are only booked. */
export function writeHistory(records: Records, staff: Person[]) {
  const { rooms, guests, owingOf, book, pay, enter, leave, clean } = records;

  for (const { room, ago, nights, guest, via: source, people = 2, what, owes = 0 } of STAYS) {
    const room_id = byName(rooms, room).id;
    const guest_id = byName(guests, guest).id;
    // day counts backwards, so a stay that began 3 days ago for 5 nights ends on day(-2), two days
    // from now.
    const [checkin, checkout] = [day(ago), day(ago - nights)];
    const deposit = source === 'direct' && nights > 2 ? 2000 : 0;
    const stay = { guest_id, room_id, checkin, checkout, source, num_guests: people };
    const booking = book(stay, deposit);
    // Odd guest ids go to the second of the staff and even ones to the first, who also stands in
    // when there is no second.
    const by = staff[guest_id % 2 ? 1 : 0]?.name ?? staff[0]?.name ?? '';
    const method = guest_id % 3 ? 'cash' : 'mpesa';
    if (what === 'cancelled' || what === 'no-show') booking.status = what;
    if (what === 'prepaid') pay(booking, 5000, by, { method: 'mpesa', date: stamp(0, '07:40') });
    // The plain status is read here and not statusOf: a booking for days gone by that is still
    // confirmed would count as overdue and turn into a no-show before enter could let the guest
    // in.
    if (ago < 1 || booking.status !== 'confirmed') continue;
    const then = { date: stamp(ago, '14:30'), counted: true };
    const later = what === 'left' ? 2000 : 0;
    enter(booking, by, then);
    // enter has run already, so for a channel nothing is owing any more. Coral's 2 nights at 6500
    // come to 13000; with 3000 in the last column, 10000 is paid here.
    pay(booking, cents(owingOf(booking) + deposit - later - owes), by, { ...then, method });
    const gone = ago - nights;
    // Whoever is due to leave today stays in the house for the desk to check out, unless the row
    // says 'left'.
    if (gone < 1 && what !== 'left') continue;
    // Today's payments stay uncounted, so the cash among them is still expected at the next
    // closing.
    const atNoon = { date: stamp(gone, '10:30'), counted: gone > 0 };
    pay(booking, later, by, atNoon);
    const turnover = leave(booking, by, { ...atNoon, method });
    // Two rooms left yesterday are not cleaned, so one turnover is waiting and one is under way.
    // The first is dated back because leave puts today on it.
    if (room === 'Kasuku' && gone === 1) turnover.date = day(gone);
    else if (room === 'Mango' && gone === 1) turnover.state = 'in_progress';
    else clean(turnover, day(gone));
  }
}
