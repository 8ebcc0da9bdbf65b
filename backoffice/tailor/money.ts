/*
 * Answers the calls about takings, expenses and profit. Two views of money stand side by side: the
 * day's revenue is what went into the drawer, while profit counts the full price of orders on the
 * day they were collected. The figures helper does the sums for any span of days, and the profit
 * call uses it once for each row and once for the whole period. Nothing is stored but new
 * expenses.
 */
import { addDays, formatDay, spanFrom } from '../../src/kit/format';
import {
  tailorDay,
  tailorExpenseSave,
  tailorExpenses,
  tailorProfit,
} from '../../src/verticals/tailor/money/calls';
import { cents, day, during, nextId, on, percent, refuse, startOf, totalOf } from '../practice';
import type { Records } from './records';

/** The drawer, the costs, and what is left of it all. */
export function money(records: Records) {
  const { jobs, drawer, expenses, clothCost } = records;

  /** Orders count on the day on which they were collected. */
  const figures = (from: string, to: string) => {
    // An order still in the shop has no collected_on and so adds neither revenue nor cost.
    const sold = during(jobs, job => job.collected_on, from, to);
    const revenue = totalOf(sold, job => job.quoted_price);
    const cost_materials = totalOf(sold, clothCost);
    const cost_labour = totalOf(sold, job => job.labour_cost);
    const cost_overhead = totalOf(sold, job => job.overhead_cost);
    const gross_profit = cents(revenue - cost_materials - cost_labour - cost_overhead);
    const spent = totalOf(
      during(expenses, one => one.expense_date, from, to),
      one => one.amount,
    );
    // From the opening books, today alone has orders 14 and 18: revenue 22,400 less costs of
    // 14,480 gives 7,920 gross. Expenses of 12,420.5 then bring the net to -4,500.5.
    const net_profit = cents(gross_profit - spent);
    return {
      job_count: sold.length,
      revenue,
      cost_materials,
      cost_labour,
      cost_overhead,
      gross_profit,
      gross_margin_pct: percent(gross_profit, revenue),
      expenses: spent,
      net_profit,
      net_margin_pct: percent(net_profit, revenue),
    };
  };

  return [
    on(tailorDay, () => ({
      revenue: totalOf(during(drawer, day())),
      new_today: during(jobs, job => job.recorded_at, day()).length,
      in_progress: jobs.filter(({ status }) => !['ready', 'collected'].includes(status)).length,
      ready: jobs.filter(({ status }) => status === 'ready').length,
      collected_today: during(jobs, job => job.collected_on, day()).length,
    })),
    on(tailorProfit, ({ period }) => {
      const first = startOf(period);
      const periods = [];
      // Each turn has to move from forward, or the loop would not end. A month begun on the 1st
      // and now at the 16th gives three rows, from the 1st, the 8th and the 15th.
      for (let from = first; from <= day(); ) {
        const next = period === 'month' ? addDays(from, 7) : spanFrom(from, 'month', 1);
        // Ends on the day before the next row begins, so that no day falls into two rows.
        const { revenue, net_profit } = figures(from, addDays(next, -1));
        const label: string =
          period === 'month'
            ? `W${periods.length + 1} from ${formatDay(from)}`
            : formatDay(from, { month: 'short', year: 'numeric' });
        periods.push({ label, revenue, profit: net_profit });
        from = next;
      }
      // Summed afresh over the whole period, since the rows hold only revenue and net profit.
      return { ...figures(first, day()), periods };
    }),
    on(tailorExpenses, () => ({
      expenses: [...expenses].reverse(),
      total: totalOf(expenses),
    })),
    on(
      tailorExpenseSave,
      entry => {
        // Written as a negation so that a missing amount or NaN is refused along with 0 and less.
        if (!(entry.amount > 0)) refuse('An expense is more than 0');
        expenses.push({ ...entry, id: nextId(expenses), expense_date: day() });
        return {};
      },
      'category',
    ),
  ];
}
