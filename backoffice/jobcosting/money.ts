/*
 * Answers the calls about money: takings, debts, deposits, the day's close and expenses. Payments
 * and expenses are added to the shared lists, and balances are worked out from those lists on each
 * call, so there is no stored total to keep in step. Takings cover a period, while what is owed
 * covers all jobs.
 */
import { daysBetween } from '../../src/kit/format';
import {
  jobCloseDay,
  jobDeposits,
  jobExpense,
  jobExpenses,
  jobMoney,
  jobOwed,
  jobSettle,
} from '../../src/verticals/jobcosting/calls';
import { byId, cents, day, during, nextId, on, refuse, startOf, totalOf } from '../practice';
import type { Records } from './records';

/** What customers pay, and what the workshop spends. */
export function money(records: Records) {
  const { jobs, payments, expenses, balanceOf, heldFor, takings, owing, owed, todays, rowOf } =
    records;

  return [
    on(jobMoney, ({ period }) => ({
      ...takings(period === 'today' ? day() : startOf(period)),
      owed: owed(),
    })),
    on(jobOwed, () => ({
      total: owed(),
      count: owing().length,
      jobs: owing().map(job => ({
        ...rowOf(job),
        days_overdue: job.due_date ? Math.max(0, daysBetween(job.due_date, day())) : 0,
        balance_due: balanceOf(job),
      })),
    })),
    on(jobSettle, ({ job_id, amount, method }) => {
      const job = byId(jobs, job_id, 'job');
      // Written as a negation so that NaN is refused too.
      if (!(amount > 0)) refuse('The amount must be more than 0');
      // A quoted or cancelled job has a balance of 0, so no payment is taken on it here.
      if (amount > balanceOf(job)) refuse(`${job.name} owes less than that`);
      payments.push({ job_id: job.id, date: day(), amount, method });
      return { done: true };
    }),
    on(jobDeposits, () => {
      const held = jobs.filter(heldFor);
      return {
        total_held: totalOf(held, heldFor),
        count: held.length,
        jobs: held.map(job => ({ ...rowOf(job), deposit_amount: heldFor(job) })),
      };
    }),
    on(jobCloseDay, ({ counted_cash: counted }) => {
      // Only cash counts towards the drawer; `collected` includes the other methods. On the
      // starting books, 5200 in cash less 1000 spent gives 4200, and a count of 4000 gives a
      // variance of -200.
      const { cash, collected } = takings(day());
      const spent = during(expenses, day());
      const expected = cents(cash - totalOf(spent));
      return {
        expected,
        counted,
        variance: cents(counted - expected),
        day_summary: {
          jobs_count: todays().length,
          total_collected: collected,
          expenses: totalOf(spent),
        },
      };
    }),
    on(jobExpenses, ({ period }) => {
      const list = during(expenses, startOf(period)).reverse();
      return { total: totalOf(list), expenses: list };
    }),
    on(
      jobExpense,
      ({ client_ref: _, ...entry }) => {
        // `client_ref` has been taken off the entry by now, so it is not stored with the expense.
        if (!(entry.amount > 0)) refuse('The amount must be more than 0');
        expenses.push({ ...entry, id: nextId(expenses), date: day() });
        return { done: true };
      },
      'name',
    ),
  ];
}
