/*
 * Answers the calls that make, change, cancel and list bookings, and the calls about the customers
 * behind them. Both groups work on the same records, so what one writes shows in the other at the
 * next call. New and changed bookings pass one check of amount, dates and stock before anything is
 * written. Paid sums, balance and status are worked out from the payments at each call through
 * flow, stand and standing.
 */
import { addDays, dayOf, money } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import {
  bdBook,
  bdBooking,
  bdBookings,
  bdCalendar,
  bdCancel,
  bdCancellations,
  bdChange,
  bdCustomer,
  bdCustomers,
  bdRepeatCustomers,
  type Terms,
} from '../../src/verticals/bookingdeposit/calls';
import { byId, cents, isSame, nextId, on, refuse, totalOf } from '../practice';
import { flow, isLive, type Kept, liveOn, type Records, stand, standing } from './records';

/** What is booked, changed and called off, day by day. */
export function bookingAnswers(records: Records) {
  const { customers, items, bookings, outOn, add, cancel } = records;
  // Booking and changing both go through here. A changed booking is passed as own, so that the
  // pieces it already holds do not count against it.
  const check = (
    { event_date, event_end_date, total_amount }: Terms,
    lines: { item_id: number; quantity: number }[],
    own?: Kept,
  ) => {
    // The negated form refuses NaN as well as zero and less.
    if (!(total_amount > 0)) refuse('Amount must be greater than 0');
    // Has to come before the stock check: with the end before the start, outOn would have no day
    // to look at.
    if (event_end_date && event_end_date < event_date)
      refuse('The end date is before the event date');
    for (const { item_id, quantity } of lines) {
      const { name, quantity_owned } = byId(items, item_id, 'item');
      // The busiest day of the period decides. With 6 owned and 4 out on that day, 2 are free and
      // a line for 3 is refused.
      const free = quantity_owned - outOn(item_id, event_date, event_end_date, own);
      if (quantity > free) refuse(`${name}: only ${free} are free then`);
    }
  };

  const customerFor = (name: string, phone: string) => {
    const same = customers.filter(one => isSame(one.name, name));
    // A given phone number must match too, which keeps two people of one name apart. Without a
    // number the first customer of that name is taken.
    const known = phone ? same.find(one => matches(phone, one.phone)) : same[0];
    if (known) return known.id;
    const id = nextId(customers);
    customers.push({ id, name, phone, email: undefined });
    return id;
  };

  return [
    on(bdCalendar, ({ year, month }) => {
      const first = dayOf(new Date(year, month - 1, 1));
      // Date counts months from 0, and day 0 is the last day of the month before: year 2025 and
      // month 2 ask for day 0 of March, which gives 28.
      const count = new Date(year, month, 0).getDate();
      return {
        days: Array.from({ length: count }, (_, i) => {
          const date = addDays(first, i);
          return { date, booking_count: liveOn(bookings, date).length };
        }),
      };
    }),
    on(
      bdBook,
      ({ customer_name, customer_phone, service_id, lines = [], ...wanted }) => {
        check(wanted, lines);
        // customerFor may add a customer, so it runs after the check; a refused booking leaves no
        // new name behind.
        return add(customerFor(customer_name, customer_phone), service_id, lines, wanted);
      },
      'customer_name',
      'event_date',
    ),
    on(
      bdChange,
      ({ booking_id, ...terms }) => {
        const booking = byId(bookings, booking_id, 'booking');
        const { total_amount, deposit_amount, payments, lines, ref } = booking;
        if (!isLive(booking)) refuse(`${ref} is cancelled already`);
        const { net } = flow(payments);
        // A total below what is already paid would turn the balance negative.
        if (terms.total_amount < net) refuse(`${money(net)} is paid already on ${ref}`);
        check(terms, lines, booking);
        // Writes into the kept object itself, the one that bookings holds. The optional fields are
        // cleared first, so that one left out of terms does not keep its old value. A deposit of
        // 22500 on 45000 becomes 22500 × 60000 / 45000 = 30000 when the total rises to 60000.
        Object.assign(
          booking,
          { event_end_date: undefined, time_start: undefined, time_end: undefined },
          terms,
          // The same share as agreed.
          { deposit_amount: cents((deposit_amount * terms.total_amount) / total_amount) },
        );
        return {};
      },
      'event_date',
    ),
    on(bdBooking, ({ booking_id }) => ({ booking: stand(byId(bookings, booking_id, 'booking')) })),
    on(bdBookings, ({ status }) => ({
      bookings: standing(bookings).filter(one => !status || one.status === status),
    })),
    on(bdCancel, ({ booking_id, cancellation_charge: charge, paid, method }) => {
      const booking = byId(bookings, booking_id, 'booking');
      if (!isLive(booking)) refuse(`${booking.ref} is cancelled already`);
      const { net } = flow(booking.payments);
      // The caller sends the paid sum it worked from. If that has moved since, the charge was
      // chosen on an old figure.
      if (net !== paid) refuse(`${money(net)} is paid on ${booking.ref} now. Look at it again.`);
      if (charge > net) refuse(`Only ${money(net)} was paid on ${booking.ref}`);
      cancel(booking, charge, method);
      return {};
    }),
    on(bdCancellations, () => ({
      cancellations: bookings
        .filter(one => !isLive(one))
        .map(({ id, ref, customer_name, cancellation_charge = 0 }) => ({
          id,
          ref,
          customer: customer_name,
          cancellation_charge,
        })),
    })),
  ];
}

/** Who books, and how often. */
export function customerAnswers({ customers, bookings }: Records) {
  const known = () =>
    customers.map(customer => {
      // Cancelled bookings count here too; to the money they add what was paid less what was
      // refunded.
      const own = bookings.filter(({ customer_id }) => customer_id === customer.id);
      return {
        ...customer,
        booking_count: own.length,
        total_spent: totalOf(own, ({ payments }) => flow(payments).net),
      };
    });

  // standing hands back a new array by event date, so reversing it puts the latest event first and
  // leaves the kept order alone.
  return [
    on(bdCustomers, ({ search = '' }) => ({
      customers: known().filter(({ name, phone }) => matches(search, name, phone)),
    })),
    on(bdRepeatCustomers, () => ({
      customers: known().filter(({ booking_count }) => booking_count > 1),
    })),
    on(bdCustomer, ({ customer_id }) => ({
      customer: byId(known(), customer_id, 'customer'),
      bookings: standing(bookings.filter(one => one.customer_id === customer_id)).reverse(),
    })),
  ];
}
