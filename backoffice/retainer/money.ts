/*
 * Answers the calls about what clients are billed, what they pay and what they still owe. Two
 * handlers write: one checks a payment and hands it to records.pay, the other checks the month and
 * hands it to records.bill. The rest work out their figures afresh from the shared bills and
 * payments, so a new payment shows in the arrears, the ages and the rate on the next call.
 */
import * as calls from '../../src/verticals/retainer/calls';
import { byId, day, on, refuse, totalOf } from '../practice';
import { MONTHS, monthOf, type Records } from './records';

/**
 * The limits belong to the lower group, except the last: 7 days late is still current, 8 and 30
 * are d30, 31 and 89 are d60, and 90 is already d90.
 */
const ageOf = (late: number): calls.Age =>
  late <= 7 ? 'current' : late <= 30 ? 'd30' : late < 90 ? 'd60' : 'd90';

/** What is billed, paid and still owed. */
export function moneyAnswers(records: Records) {
  const { month, clients, bills, payments, paymentsOf, overdue, monthly } = records;
  return [
    on(calls.retainerPayment, entry => {
      byId(clients, entry.client_id, 'client');
      // Written as a negated comparison so that NaN is refused along with zero and negative
      // amounts.
      if (!(entry.amount > 0)) refuse('Enter a valid amount');
      records.pay(entry, day());
      return { done: true };
    }),
    on(calls.retainerToday, () => {
      const list = payments.filter(({ date }) => date === day());
      const by = (method: calls.Method) => totalOf(list.filter(one => one.method === method));
      return {
        total: totalOf(list),
        by_method: { mpesa: by('mpesa'), cash: by('cash'), bank_transfer: by('bank_transfer') },
        payments: records.showPayments(list),
      };
    }),
    on(calls.retainerRevenue, () => ({
      total_collected: monthly().collected,
      total_billed: monthly().billed,
      total_overage: totalOf(
        bills.filter(({ period }) => period === month()),
        ({ overage_amount }) => overage_amount,
      ),
      by_client: clients.map(({ id, name }) => ({
        name,
        collected: totalOf(paymentsOf(id).filter(({ date }) => date.startsWith(month()))),
      })),
    })),
    on(calls.retainerArrears, () => ({ total: records.arrears(), clients: overdue() })),
    on(calls.retainerAging, () => {
      // The four groups do not overlap and cover all of overdue(), so their totals add up to the
      // arrears.
      const aged = (age: calls.Age) => overdue().filter(one => ageOf(one.days_overdue) === age);
      const due = (age: calls.Age) => totalOf(aged(age), ({ amount_due }) => amount_due);
      return {
        totals: { current: due('current'), d30: due('d30'), d60: due('d60'), d90: due('d90') },
        current: aged('current'),
        d30: aged('d30'),
        d60: aged('d60'),
        d90: aged('d90'),
      };
    }),
    on(calls.retainerRate, () => ({
      ...monthly(),
      by_month: MONTHS.map(ago => ({
        month: monthOf(month(ago)),
        rate_pct: monthly(month(ago)).rate_pct,
      })),
    })),
    on(calls.retainerInvoices, () => ({
      invoices: clients.flatMap(({ id }) => records.showBills(id)).sort((a, b) => b.id - a.id),
    })),
    on(calls.retainerBill, ({ client_id, period_month }) => {
      // Months are compared as strings later, so the zero in front matters: "2026-8" would sort
      // after "2026-12".
      if (!/^\d{4}-\d\d$/.test(period_month)) refuse('Write the month as 2026-08');
      const fresh = records.bill(client_id, period_month);
      return { ...fresh, invoice_number: fresh.number, total: fresh.amount };
    }),
  ];
}
