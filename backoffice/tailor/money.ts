import { addDays, formatDay, spanFrom } from '../../src/kit/format';
import {
  tailorCloseDay,
  tailorDay,
  tailorExpenseSave,
  tailorExpenses,
  tailorProfit,
} from '../../src/verticals/tailor/money/calls';
import { cents, day, during, nextId, now, on, refuse, startOf, sum, totalOf } from '../practice';
import type { Records } from './records';

const percent = (part: number, whole: number) => (whole > 0 ? (part / whole) * 100 : 0);

/** The drawer, the costs, and what is left of it all. */
export function money(records: Records) {
  const { jobs, standing, payments, expenses, clothCost, kept } = records;
  const closings: { counted: number; closed_at: string; closed_by: string; date: string }[] = [];

  const inDrawer = () =>
    totalOf(payments, ({ date, payment_method, amount }) =>
      date === day() && payment_method === 'cash' ? amount : 0,
    );

  /** Orders count on the day on which they were collected. */
  const figures = (from: string, to: string) => {
    const sold = during(jobs, job => job.collected_on, from, to);
    const revenue = cents(sum(sold, job => job.quoted_price) + kept(from, to));
    const cost_materials = totalOf(sold, clothCost);
    const cost_labour = totalOf(sold, job => job.labour_cost);
    const cost_overhead = totalOf(sold, job => job.overhead_cost);
    const gross_profit = cents(revenue - cost_materials - cost_labour - cost_overhead);
    const spent = totalOf(
      during(expenses, one => one.expense_date, from, to),
      one => one.amount,
    );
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
      revenue: inDrawer(),
      new_today: jobs.filter(job => job.recorded_at >= new Date(`${day()}T00:00`).toISOString())
        .length,
      in_progress: standing().filter(({ status }) => !['ready', 'collected'].includes(status))
        .length,
      ready: standing().filter(({ status }) => status === 'ready').length,
      collected_today: jobs.filter(({ collected_on }) => collected_on === day()).length,
      closed: closings.findLast(({ date }) => date === day()),
    })),
    on(
      tailorCloseDay,
      ({ counted, expected }, who) => {
        if (expected !== inDrawer())
          refuse('More money came in meanwhile. Count the drawer again.');
        const closed_at = now();
        closings.push({ counted, closed_at, closed_by: who.name, date: day() });
        return { closed_at };
      },
      'counted',
    ),
    on(tailorProfit, ({ period, year }) => {
      const first = year ? `${year}-01-01` : startOf(period);
      const last = addDays(spanFrom(first, period, 1), -1);
      const [end = last] = [last, day()].sort();
      const periods = [];
      for (let from = first; from <= end; ) {
        const next = period === 'month' ? addDays(from, 7) : spanFrom(from, 'month', 1);
        const to = next > last ? last : addDays(next, -1);
        const { revenue, net_profit } = figures(from, to);
        const month = formatDay(from, { month: 'short' });
        const label =
          period === 'month'
            ? `${Number(from.slice(8))}–${Number(to.slice(8))} ${month}`
            : `${month} ${from.slice(0, 4)}`;
        periods.push({ label, revenue, profit: net_profit });
        from = next;
      }
      return { ...figures(first, end), periods };
    }),
    on(tailorExpenses, () => ({
      expenses: [...expenses].reverse(),
      total: totalOf(expenses),
    })),
    on(
      tailorExpenseSave,
      entry => {
        if (!(entry.amount > 0)) refuse('An expense is more than 0');
        const id = nextId(expenses);
        expenses.push({ ...entry, id, expense_date: day() });
        return { id };
      },
      'category',
    ),
  ];
}
