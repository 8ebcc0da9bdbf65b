/*
 * Answers the front desk's calls from the shared records: the dashboard, the rooms, who arrives,
 * who departs, and the check-in and check-out themselves. The lists and counts are worked out
 * afresh on each call, so a change made by one answer shows in the next. Check-in and check-out
 * first refuse what does not fit, and only then write payments and the new status through pay,
 * enter and leave.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { formatTime, money, plural } from '../../src/kit/format';
import { bnbRooms } from '../../src/verticals/bnb/calls';
import {
  bnbArrivals,
  bnbCheckin,
  bnbCheckout,
  bnbDashboard,
  bnbDepartures,
} from '../../src/verticals/bnb/desk/calls';
import { byId, day, on, percent, refuse, startOf, totalOf } from '../practice';
import { atMost, type Records } from './records';

/** The front desk: who comes, who goes, and how the house stands. */
export function desk(records: Records) {
  const { rooms, bookings, issues, roomOf, typeOf, guestOf, statusOf } = records;
  const { isArriving, isLeaving, owingOf, heldOf, dueOf, debts, guestIn, isDirty } = records;
  const { waitsUntil, arrivalIn, roomStatus, rateOn, pay, enter, leave, nights, earned } = records;

  const count = (status: string) => rooms.filter(room => roomStatus(room) === status).length;

  // Guests who leave today raise no alert; only a check-out day before today does. An urgent issue
  // stays listed until it has a cost, and the sum of debts is shown only to those with the 'day'
  // right.
  const alerts = (who: Person) => [
    ...bookings
      .filter(one => isLeaving(one) && one.checkout < day())
      .map(one => `${guestOf(one).name} should have left ${roomOf(one).name} on ${one.checkout}`),
    ...bookings
      .filter(one => isArriving(one) && !guestIn(one.room_id) && isDirty(one.room_id))
      .map(one => `${roomOf(one).name} needs cleaning before ${guestOf(one).name} comes`),
    ...issues
      .filter(one => one.priority === 'urgent' && one.cost === undefined)
      .map(one => `${roomOf(one).name}: ${one.description}`),
    ...(may('day', who) && debts().length
      ? [`${plural(debts().length, 'guest')} owe ${money(totalOf(debts(), owingOf))}`]
      : []),
  ];

  return [
    on(bnbDashboard, (_, who) => ({
      tonight: {
        occupied: count('occupied'),
        available: count('available'),
        arriving: bookings.filter(isArriving).length,
        departing: bookings.filter(isLeaving).length,
      },
      occupancy_pct: percent(count('occupied'), rooms.length, 0),
      revenue_today: earned(nights(day())).gross,
      revenue_week: earned(nights(startOf('week'))).gross,
      alerts: alerts(who).map(message => ({ message })),
    })),
    on(bnbRooms, () => ({
      rooms: rooms.map(room => {
        // The guest in the room wins over the one who is still to come, so on a day of change the
        // name and check-out day stay those of the one inside.
        const booking = guestIn(room.id) ?? arrivalIn(room.id);
        return {
          id: room.id,
          name: room.name,
          type: typeOf(room).name,
          status: roomStatus(room),
          guest_name: booking && guestOf(booking).name,
          checkout_date: booking?.checkout,
          rate: rateOn(room, day()),
        };
      }),
      stats: {
        total: rooms.length,
        available: count('available'),
        occupied: count('occupied'),
        cleaning: count('cleaning'),
      },
    })),

    on(bnbArrivals, () =>
      bookings.filter(isArriving).map(one => ({
        id: one.id,
        guest_name: guestOf(one).name,
        room: roomOf(one).name,
        source: one.source,
        num_guests: one.num_guests,
        amount_due: dueOf(one),
        status: statusOf(one),
      })),
    ),
    on(bnbCheckin, ({ booking_id, payment_amount }, who) => {
      const booking = byId(bookings, booking_id, 'booking');
      const { name } = guestOf(booking);
      const room = roomOf(booking);
      const other = guestIn(room.id);
      const first = arrivalIn(room.id);
      if (!isArriving(booking)) refuse(`${name} is not expected today: ${statusOf(booking)}`);
      if (other) refuse(`${room.name} is still taken. Check ${guestOf(other).name} out first.`);
      // Two bookings can wait for one room when an earlier guest is late; the one with the
      // earliest check-in goes first until their waiting time is over.
      if (first && first !== booking)
        refuse(
          `${room.name} is kept for ${guestOf(first).name} until ${formatTime(waitsUntil(first))}`,
        );
      if (isDirty(room.id)) refuse(`${room.name} is not clean yet. Housekeeping marks it clean.`);
      atMost(payment_amount, dueOf(booking));
      // Entering comes before the guest's own payment, because enter books all that is owing as
      // paid by the channel. With a price of 19500 and 2000 paid first, it would book only 17500
      // and no deposit would be held.
      enter(booking, who.name);
      pay(booking, payment_amount, who.name);
      return {};
    }),

    on(bnbDepartures, () =>
      bookings.filter(isLeaving).map(one => ({
        id: one.id,
        guest_name: guestOf(one).name,
        room: roomOf(one).name,
        balance_due: owingOf(one),
        deposit_held: heldOf(one),
      })),
    ),
    on(bnbCheckout, ({ booking_id, final_payment }, who) => {
      const booking = byId(bookings, booking_id, 'booking');
      if (!isLeaving(booking))
        refuse(`${guestOf(booking).name} does not leave today: ${statusOf(booking)}`);
      atMost(final_payment, owingOf(booking));
      // A guest may leave with something still owing: a smaller payment passes, and debts goes on
      // listing the rest.
      pay(booking, final_payment, who.name);
      leave(booking, who.name);
      return {};
    }),
  ];
}
