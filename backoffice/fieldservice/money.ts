/*
 * Answers the money screens: the dashboard, takings, invoices, arrears, parts, revenue and profit.
 * All of it is derived on each call from jobs, their parts and the stock bought; no answer here
 * writes to the records. The small helpers at the top choose the jobs, and the answers add them up
 * with amountIn, costOf and chargedFor, so screens that share a helper agree with each other.
 */
import { daysBetween, plural } from '../../src/kit/format';
import type { Method } from '../../src/verticals/fieldservice/calls';
import * as calls from '../../src/verticals/fieldservice/money/calls';
import { cents, day, isSame, on, percent, sum, totalOf } from '../practice';
import {
  amountIn,
  chargedFor,
  costOf,
  isToday,
  type JobRecord,
  partsIn,
  type Records,
  referenceOf,
} from './records';

export function money(records: Records) {
  const { config, invoiceOf, invoices, live, owed, overdue, paidToday, reported } = records;

  const by = (method: Method) =>
    amountIn(paidToday().filter(({ paid }) => paid?.method === method));
  // Days past the due date, negative while it is still ahead. A job without one counts as due
  // today, so it is 0 days late and never in arrears. With 7 days of grace, an invoice 7 days late
  // is left out and one 8 days late is in.
  const lateBy = ({ due = day() }: JobRecord) => daysBetween(due, day());
  const late = () =>
    invoices().filter(
      job => job.state !== 'voided' && !job.paid && lateBy(job) > (config.arrears_grace_days || 7),
    );
  /** What is on the shelf: a part of a voided job lies there again. */
  const stock = () =>
    records.stock.map(({ bought, ...item }) => {
      // The quantity is never stored: 10 bought with 3 used on live jobs leaves 7. Parts are tied
      // to stock by name, so renaming either side breaks the link. Using more than was bought
      // shows 0.
      const used = partsIn(live()).filter(({ name }) => isSame(name, item.name));
      return { ...item, quantity: Math.max(0, bought - sum(used, part => part.quantity)) };
    });
  /** What each technician's day should have brought in, and what it did. */
  const dayByTechnician = () =>
    records
      .byTechnician(live().filter(job => isToday(job.done_at) || isToday(job.paid?.at)))
      .map(({ own, ...who }) => {
        // The jobs are those finished or paid today. With one of 3000 paid and one of 2000 unpaid,
        // expected is 5000, collected 3000 and variance -2000. A job finished earlier but paid
        // today adds to both sums.
        const [expected, collected] = [amountIn(own), amountIn(own.filter(({ paid }) => paid))];
        const parts_cost = costOf(partsIn(own));
        return {
          ...who,
          jobs: own.length,
          expected,
          collected,
          parts_cost,
          margin: cents(chargedFor(partsIn(own)) - parts_cost),
          variance: cents(collected - expected),
        };
      });
  // Groups by the name shown, so two customers or technicians of the same name share one row. The
  // largest amount comes first.
  const shares = (nameOf: (job: JobRecord) => string) =>
    [...new Set(reported().map(nameOf))]
      .map(name => ({ name, amount: amountIn(reported().filter(job => nameOf(job) === name)) }))
      .sort((a, b) => b.amount - a.amount);

  return [
    on(calls.fieldDashboard, (_, who) => {
      // Reaching the reorder level is enough: 5 left at a level of 5 counts as low.
      const low = stock().filter(item => item.quantity <= item.reorder_level).length;
      // A count of 0 leaves a 0 in place of the message, and the flatMap below drops it.
      const alerts = [
        overdue().length && `${plural(overdue().length, 'job')} past the promise date`,
        late().length && `${plural(late().length, 'invoice')} in arrears`,
        low && `${plural(low, 'part')} low in stock`,
      ];
      return {
        alerts: alerts.flatMap(message => (message ? [{ message }] : [])),
        today: {
          jobs: records.seenBy(who, live()).filter(job => isToday(job.at)).length,
          collected: amountIn(paidToday()),
          owed: amountIn(owed()),
        },
        contracts: {
          active: records.contracts.filter(({ state }) => state === 'active').length,
          due: records.dueVisits().length,
        },
      };
    }),
    on(calls.fieldMoney, () => ({
      collected: amountIn(paidToday()),
      cash: by('cash'),
      mpesa: by('mpesa'),
      owed: amountIn(owed()),
      by_tech: dayByTechnician(),
    })),
    on(calls.fieldInvoices, () => {
      // Voided invoices stay in the list but out of the sums, so paid and outstanding together
      // make up the total.
      const sent = invoices().filter(({ state }) => state !== 'voided');
      return {
        invoices: invoices().map(invoiceOf),
        total: amountIn(sent),
        paid: amountIn(sent.filter(({ paid }) => paid)),
        outstanding: amountIn(sent.filter(({ paid }) => !paid)),
      };
    }),
    on(calls.fieldArrears, () => {
      // Both ends belong to the band, so 30 days falls in the first and 31 in the second. Since
      // late() has already dropped invoices within the grace days, the first band in effect starts
      // after them.
      const aged = (from: number, to = Number.POSITIVE_INFINITY) =>
        amountIn(late().filter(job => lateBy(job) >= from && lateBy(job) <= to));
      return {
        aged_30: aged(0, 30),
        aged_60: aged(31, 60),
        aged_90: aged(61),
        total: amountIn(late()),
        invoices: late().map(invoiceOf),
      };
    }),
    on(calls.fieldReconciliation, () => ({ by_tech: dayByTechnician() })),
    on(calls.fieldPartsToday, () => {
      // The day a part was added decides, not the day of its job, so an older job can appear here.
      const parts = live().flatMap(job =>
        job.parts
          .filter(({ at }) => isToday(at))
          .map(part => ({ ...part, job_ref: referenceOf(job) })),
      );
      return { parts, total_cost: costOf(parts), total_charged: chargedFor(parts) };
    }),
    on(calls.fieldPartsStock, () => ({
      items: stock(),
      total_value: totalOf(stock(), item => item.unit_cost * item.quantity),
    })),
    on(calls.fieldPartsMarkup, () => {
      // Jobs without parts are left out.
      const some = reported().filter(({ parts }) => parts.length);
      return {
        total_cost: costOf(partsIn(some)),
        total_charged: chargedFor(partsIn(some)),
        by_job: some.map(job => {
          const [parts_cost, parts_charged] = [costOf(job.parts), chargedFor(job.parts)];
          // Measured against the cost, not the charge: parts bought for 400 and charged at 500 are
          // 100 over 400.
          const margin_pct = percent(parts_charged - parts_cost, parts_cost);
          const job_ref = referenceOf(job);
          return { job_id: job.id, job_ref, parts_cost, parts_charged, margin_pct };
        }),
      };
    }),
    on(calls.fieldRevenue, () => ({
      revenue: amountIn(reported()),
      by_service: shares(job => records.serviceOf(job).name),
      by_tech: shares(job => records.nameOf(job.technician_id)),
      by_customer: shares(job => records.customerOf(job).name),
    })),
    on(calls.fieldProfit, () => {
      // Sales of 10000 with parts of 3000 and commission of 1000 give a gross of 7000 and a net of
      // 6000. The margin is the net against sales.
      const [sales, parts_cost] = [amountIn(reported()), costOf(partsIn(reported()))];
      const commission = records.commissionOn(reported());
      const net = cents(sales - parts_cost - commission);
      const gross = cents(sales - parts_cost);
      return { sales, parts_cost, gross, commission, net, margin_pct: percent(net, sales) };
    }),
  ];
}
