/*
 * Takes payments, writes the monthly invoices and reports what is owed, by household, zone and
 * age. Nearly all state lies in the shared Records; the one thing kept here is the set of
 * reminders, which lasts as long as these answers do. Balances are read after a write, so a reply
 * already contains the payment just made. A payment taken back is flagged and stays in the table.
 */
import { daysBetween, money, spanFrom } from '../../src/kit/format';
import * as calls from '../../src/verticals/waste/calls';
import { byId, day, on, refuse, startOf, totalOf } from '../practice';
import { checkAmount, isToday, monthOf, newest, type Records } from './records';

/** The fees: billed, paid and still owed. */
export function moneyAnswers(records: Records) {
  const { zones, households, invoices, payments, householdOf, whose, byZone } = records;
  const { billsOf, openBills, balanceOf, monthsOverdue, statusOf } = records;
  /** Who got a reminder, and on which day. */
  const reminded = new Set<string>();

  return [
    on(calls.wastePayment, ({ client_ref: _, ...entry }) => {
      const one = householdOf(entry.household_id);
      checkAmount(entry.amount);
      // The date comes after the spread, so the books' own day wins over anything in the entry.
      records.pay({ ...entry, date: day() });
      return { household_balance: balanceOf(one) };
    }),
    on(calls.wastePaymentBack, ({ id }) => {
      const payment = byId(payments, id, 'payment');
      if (payment.taken_back) refuse('This payment was taken back already');
      payment.taken_back = true;
      return {};
    }),
    on(calls.wasteMoney, () => {
      const today = newest(records.paid().filter(isToday));
      return {
        total: totalOf(today),
        payments: today.map(({ household_id, amount, method, reference }) => ({
          ...whose(household_id),
          amount,
          method,
          reference,
        })),
      };
    }),
    on(calls.wasteArrears, () => {
      // Settled households and those in credit drop out, and the largest debt comes first.
      const owing = households
        .map(one => ({
          id: one.id,
          name: one.name,
          zone: whose(one.id).zone,
          gate_ref: one.gate_ref,
          months_overdue: monthsOverdue(one),
          balance: balanceOf(one),
        }))
        .filter(({ balance }) => balance > 0)
        .sort((a, b) => b.balance - a.balance);
      const owed = (list: typeof owing) => totalOf(list, one => one.balance);
      return {
        total: owed(owing),
        by_zone: byZone(({ name }) => owed(owing.filter(({ zone }) => zone === name))),
        households: owing,
      };
    }),
    on(calls.wasteAging, () => {
      // Age runs from the date of the bill, without any days of grace.
      const open = households
        .flatMap(openBills)
        .map(bill => ({ ...bill, age: daysBetween(bill.date, day()) }));
      // Both ends are included. With ages in whole days the buckets meet without overlap: 30 falls
      // in the first and 31 in the second.
      const between = (from: number, to = Number.POSITIVE_INFINITY) =>
        totalOf(open.filter(({ age }) => age >= from && age <= to));
      return {
        total: totalOf(open),
        buckets: {
          '0-30 days': between(0, 30),
          '31-60 days': between(31, 60),
          '61-90 days': between(61, 90),
          'over 90 days': between(91),
        },
      };
    }),
    on(calls.wasteRates, () => ({
      month: monthOf(records.lastBills()[0]?.date ?? day()),
      zones: zones.map(zone => ({ zone: zone.name, rate: records.rateOf(zone) })),
    })),
    on(calls.wasteInvoice, () => {
      const month = startOf('month');
      const before = invoices.length;
      for (const one of households) {
        // Without a bill, the count starts one month before joining, so that the loop's first step
        // bills the joining month. Joined in March and run in May, that gives March, April and
        // May.
        const last = billsOf(one).at(-1)?.date ?? spanFrom(one.joined, 'month', -1);
        // Catches up on each month missed since the last bill. Once this month is billed, date is
        // no longer before month, so a second run adds nothing.
        for (let date = last; date < month; ) {
          date = spanFrom(date, 'month', 1);
          records.bill(one, date);
        }
      }
      // Takes the rows added by this run, which works because bills are appended at the end of the
      // list.
      const written = invoices.slice(before);
      return { month: monthOf(month), invoices: written.length, total: totalOf(written) };
    }),
    on(calls.wasteRemind, () => {
      const late = households.filter(one => statusOf(one) === 'overdue');
      // The key joins household and day, so a household is reminded at most once a day and can be
      // reminded again tomorrow. Those without a phone are listed apart, for somebody to visit or
      // call on.
      const due = late.filter(({ id, phone }) => phone && !reminded.has(`${id} ${day()}`));
      for (const { id } of due) reminded.add(`${id} ${day()}`);
      return {
        sent: due.length,
        to: due.map(one => `${one.name}: ${money(balanceOf(one))}`),
        without_phone: late.filter(({ phone }) => !phone).map(({ name }) => name),
      };
    }),
  ];
}
