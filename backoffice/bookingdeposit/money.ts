/*
 * Takes payments and adds up what the bookings have brought in and still owe. Nothing is stored as
 * a total: small functions pick the live bookings or the payments of a period, and each answer
 * sums them afresh. Figures of money received go by the date of payment, those of booked value by
 * the date of the event.
 */
import { addDays, money } from '../../src/kit/format';
import {
  bdBookingReport,
  bdCustomerReport,
  bdDashboard,
  bdDepositReport,
  bdDeposits,
  bdMoneyReport,
  bdOutstanding,
  bdPayment,
  bdTakings,
  bdVariance,
  lastDay,
} from '../../src/verticals/bookingdeposit/calls';
import { byId, cents, day, on, refuse, startOf, totalOf } from '../practice';
import { flow, isLive, liveOn, type Records, stand, standing, total } from './records';

/** What the bookings come to, by day, month and customer. */
export function moneyAnswers({ bookings, pay }: Records) {
  const live = () => bookings.filter(isLive);
  // Reads the payments of cancelled bookings as well, so a deposit and its refund both count and
  // the charge that was kept remains in the net.
  const paidSince = (date: string) =>
    bookings.flatMap(({ payments }) => payments).filter(one => one.date >= date);
  // A deposit counts as held through the last day of the event and drops out the day after.
  const held = () => standing(live()).filter(one => one.deposit_paid && lastDay(one) >= day());
  const owing = () => standing(live()).filter(one => one.balance_due > 0);
  // The first day of next month is left out, so an event on that day belongs to one month only.
  const inMonth = () =>
    live().filter(({ event_date }) => event_date >= startOf('month') && event_date < nextMonth());
  const nextMonth = () => startOf('month', 1);
  // Reports show the last day as part of the period, hence one day back: for March, 1 April less a
  // day gives 31 March.
  const period = () => ({ date_from: startOf('month'), date_to: addDays(nextMonth(), -1) });

  return [
    on(bdDashboard, () => {
      const all = standing(live());
      // The second date is where the following week starts and is itself not part of this one.
      const [monday, next] = [startOf('week'), startOf('week', 1)];
      const ofWeek = all.filter(({ event_date }) => event_date >= monday && event_date < next);
      return {
        bookings_today: liveOn(bookings, day()).length,
        upcoming: all.filter(({ event_date }) => event_date > day()).length,
        deposits_held: totalOf(held(), one => one.deposit_paid),
        balance_due_week: totalOf(ofWeek, one => one.balance_due),
        revenue_month: flow(paidSince(startOf('month'))).net,
        recent_bookings: [...bookings].reverse(),
      };
    }),
    on(bdPayment, ({ booking_id, amount, method, ptype, mpesa_ref }) => {
      const booking = byId(bookings, booking_id, 'booking');
      const { balance_due, ref } = stand(booking);
      if (!(amount > 0)) refuse('Amount must be greater than 0');
      // Caps the payment at the whole balance, whichever type it is. With 28500 paid on 57000, up
      // to 28500 is taken. A cancelled booking has a balance of 0, so it takes no more payments.
      if (amount > balance_due) refuse(`Only ${money(balance_due)} is still to be paid on ${ref}`);
      pay(booking, ptype, amount, method, { mpesa_ref });
      return {};
    }),
    on(bdTakings, () => ({
      ...flow(paidSince(day())),
      payments: bookings.flatMap(({ ref, customer_name, payments }) =>
        payments
          .filter(({ date }) => date === day())
          .map(({ type, amount }) => ({ booking_ref: ref, customer: customer_name, type, amount })),
      ),
    })),
    on(bdDeposits, () => ({
      total_held: totalOf(held(), one => one.deposit_paid),
      deposits: held(),
    })),
    on(bdOutstanding, () => ({
      total_outstanding: totalOf(owing(), one => one.balance_due),
      bookings: owing(),
    })),
    on(bdVariance, () => {
      // Below zero as long as customers still owe: 28500 received on 57000 expected gives -28500.
      // Cancelled bookings are on neither side.
      const expected = totalOf(live(), one => one.total_amount);
      const received = totalOf(live(), one => flow(one.payments).net);
      return { expected, received, variance: cents(received - expected) };
    }),

    on(bdBookingReport, () => ({
      ...period(),
      total_bookings: inMonth().length,
      total_value: totalOf(inMonth(), one => one.total_amount),
    })),
    on(bdDepositReport, () => {
      // Counts payments, not bookings, and takes no refunds off.
      const deposits = paidSince(startOf('month')).filter(({ type }) => type === 'deposit');
      const total_deposits = total(deposits, 'deposit');
      return { ...period(), total_deposits, count: deposits.length };
    }),
    on(bdMoneyReport, () => ({ ...period(), ...flow(paidSince(startOf('month'))) })),
    on(bdCustomerReport, () => ({
      ...period(),
      unique_customers: new Set(inMonth().map(({ customer_id }) => customer_id)).size,
    })),
  ];
}
