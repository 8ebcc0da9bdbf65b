/*
 * Answers the calls about bookings, the room calendar, deposits and guests. Stays run from the
 * check-in day up to but not including the check-out day, and days are compared as text. What a
 * booking costs, what was paid and where it stands come from the functions in the records, so the
 * lists here agree with each other. Making a booking is what adds to the tables, and the other
 * answers just read them.
 */
import { addDays, daysBetween, spanFrom } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import {
  bnbBook,
  bnbBookings,
  bnbCalendar,
  bnbCurrentGuests,
  bnbDeposits,
  bnbGuestDetail,
  bnbGuests,
  bnbNoShows,
} from '../../src/verticals/bnb/bookings/calls';
import type { Period } from '../../src/verticals/bnb/calls';
import {
  byId,
  cents,
  day,
  digits,
  isSame,
  nextId,
  on,
  refuse,
  startOf,
  totalOf,
} from '../practice';
import { type Booking, hasStayed, isIn, newestFirst, priceOf, type Records } from './records';

/** Bookings and the people behind them. */
export function bookings(records: Records) {
  const { rooms, guests, bookings, payments, roomOf, typeOf, guestOf, stayOf } = records;
  const { paidOf, statusOf, heldOf, tonight, book } = records;

  /** The bookings with a night in this week or month. */
  const within = (period: Period) => {
    // The end is the first day of the next period and does not belong to this one. For a week from
    // the 1st to the 8th, a stay from the 7th to the 9th is in, while one that ends on the 1st or
    // begins on the 8th is out.
    const [from, to] = [startOf(period), startOf(period, 1)];
    return bookings.filter(one => one.checkin < to && one.checkout > from).sort(newestFirst);
  };

  /** Somebody who has been here is known by name and phone. */
  const guestFor = (name: string, phone: string) => {
    // Both must match, the phone by its digits so that spacing does not matter. Without a phone
    // there is no match, and a new guest is added even if the name is known.
    const known = guests.find(
      one => isSame(one.name, name) && phone && digits(one.phone) === digits(phone),
    );
    if (known) return known;
    const guest = { id: nextId(guests), name, phone };
    guests.push(guest);
    return guest;
  };
  // Bookings that did not lead to a stay are no visits. The newest comes first, and the guest list
  // takes its last visit from there.
  const visits = (guest_id: number) =>
    bookings.filter(one => one.guest_id === guest_id && hasStayed(one)).sort(newestFirst);
  // A deposit that is still held is not counted as spent. Other payments count even if the guest
  // did not stay.
  const spentBy = (guest_id: number) =>
    totalOf(bookings, one => (one.guest_id === guest_id ? paidOf(one) - heldOf(one) : 0));

  const dayIn = (room: (typeof rooms)[number], date: string) => {
    // The check-out day is free for the next guest: a stay from the 10th to the 12th takes the
    // 10th and the 11th. A booking blocks the room if the guest has stayed or it is still
    // confirmed, so a cancelled one leaves it free.
    const booking = bookings.find(
      one =>
        one.room_id === room.id &&
        one.checkin <= date &&
        one.checkout > date &&
        (hasStayed(one) || statusOf(one) === 'confirmed'),
    );
    // A shut room shows as such from today on, since the reason says nothing about past days. A
    // booking on that day goes before it.
    const free = room.shut && date >= day() ? room.shut : 'available';
    return {
      date,
      status: booking ? (hasStayed(booking) ? 'occupied' : 'reserved') : free,
      guest: booking && guestOf(booking).name,
    };
  };

  return [
    on(
      bnbBook,
      entry => {
        const { room_id, checkin_date, checkout_date, num_guests } = entry;
        const room = byId(rooms, room_id, 'room');
        const { max_guests, name } = typeOf(room);
        // Compares with tonight and not with the calendar day, so the records decide which night
        // can still be booked.
        if (checkin_date < tonight()) refuse('The check-in day has passed');
        // The same day is refused too, so a booking has at least one night.
        if (checkout_date <= checkin_date) refuse('The check-out comes after the check-in');
        // 366 nights still pass, which leaves room for a full leap year.
        if (daysBetween(checkin_date, checkout_date) > 366) refuse('That is more than a year');
        if (num_guests > max_guests) refuse(`${room.name} (${name}) takes ${max_guests} at most`);
        const days = { checkin: checkin_date, checkout: checkout_date };
        const { source } = entry;
        // The booking is made before the guest is looked up, because that may add a guest. If book
        // throws, no guest without a booking is left behind. The 0 holds the place until the next
        // line fills in the real id.
        const booking = book({ guest_id: 0, room_id, ...days, source, num_guests });
        booking.guest_id = guestFor(entry.guest_name, entry.guest_phone).id;
        return { id: booking.id, total_amount: priceOf(booking) };
      },
      'guest_name',
      'room_id',
    ),
    on(bnbBookings, ({ period }) => {
      const list = within(period);
      // The total takes in all statuses, no-shows among them, so the three counts need not add up
      // to it.
      const count = (status: string) => list.filter(one => statusOf(one) === status).length;
      return {
        bookings: list.map(one => ({ ...stayOf(one), source: one.source })),
        stats: {
          total: list.length,
          checked_in: count('checked-in'),
          confirmed: count('confirmed'),
          cancelled: count('cancelled'),
        },
      };
    }),
    on(bnbNoShows, ({ period }) => {
      // What was paid already is not lost: a booking of 12000 with 4000 paid loses 8000.
      const lost = (one: Booking) => cents(priceOf(one) - paidOf(one));
      const list = within(period).filter(one => statusOf(one) === 'no-show');
      return {
        noshows: list.map(one => ({
          id: one.id,
          guest: guestOf(one).name,
          room: roomOf(one).name,
          date: one.checkin,
          amount_lost: lost(one),
        })),
        total_lost: totalOf(list, lost),
      };
    }),

    on(bnbCalendar, ({ month }) => {
      const first = `${month}-01`;
      // Counting up to the first of the next month gives the length of this one, leap years
      // included.
      const days = daysBetween(first, spanFrom(first, 'month', 1));
      const dates = Array.from({ length: days }, (_, i) => addDays(first, i));
      return rooms.map(room => ({
        id: room.id,
        name: room.name,
        days: dates.map(date => dayIn(room, date)),
      }));
    }),
    on(bnbDeposits, () => {
      // heldOf gives an amount, and 0 drops the booking from the list.
      const held = bookings.filter(heldOf);
      // held_since is the day of the last payment listed for the booking, or blank if it has none.
      return {
        items: held.map(one => ({
          booking_id: one.id,
          guest: guestOf(one).name,
          room: roomOf(one).name,
          held_since:
            payments
              .filter(({ booking_id }) => booking_id === one.id)
              .at(-1)
              ?.date.slice(0, 10) ?? '',
          amount: heldOf(one),
        })),
        count: held.length,
        total_held: totalOf(held, heldOf),
      };
    }),

    on(bnbCurrentGuests, () => {
      const staying = bookings.filter(isIn);
      // The id is that of the guest, so somebody with two rooms appears twice under the same one.
      // Guests who are still in after their check-out day have 0 nights left, not a negative
      // number.
      return {
        guests: staying.map(one => ({
          id: one.guest_id,
          name: guestOf(one).name,
          room: roomOf(one).name,
          phone: guestOf(one).phone,
          nights_remaining: Math.max(0, daysBetween(day(), one.checkout)),
          checkin_date: one.checkin,
          checkout_date: one.checkout,
        })),
        count: staying.length,
      };
    }),
    on(bnbGuests, ({ search = '' }) =>
      guests
        .filter(({ name, phone }) => matches(search, name, phone))
        .sort((a, b) => a.name.localeCompare(b.name))
        .map(({ id, name }) => ({
          id,
          name,
          visits: visits(id).length,
          last_visit: visits(id)[0]?.checkin,
          total_spent: spentBy(id),
        })),
    ),
    on(bnbGuestDetail, ({ id }) => {
      const guest = byId(guests, id, 'guest');
      // All bookings are listed, whereas visit_count below covers just the actual stays. The two
      // can differ.
      const theirs = bookings.filter(one => one.guest_id === guest.id).sort(newestFirst);
      // A payment knows its booking but not its guest, so the guest's payments are found through
      // these ids.
      const ids = theirs.map(one => one.id);
      return {
        guest: { ...guest, visit_count: visits(guest.id).length, total_spent: spentBy(guest.id) },
        stays: theirs.map(stayOf),
        payments: payments.filter(({ booking_id }) => ids.includes(booking_id)).reverse(),
      };
    }),
  ];
}
