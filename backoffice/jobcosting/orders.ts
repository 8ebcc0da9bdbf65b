/*
 * Answers the calls that follow a job from order to completion, and those a worker makes about
 * their own jobs and hours. A job starts as quoted through `records.addJob`, and jobUpdate moves
 * it on until it is completed or cancelled. Lists share `rowOf` for their common fields and come
 * out newest first where they are reversed. Costs and margins are asked of records.ts each time,
 * so a change of state or of used materials shows in the next answer.
 */
import { may } from '../../src/api/rights';
import { daysBetween } from '../../src/kit/format';
import {
  jobCreate,
  jobDashboard,
  jobDetail,
  jobList,
  jobMine,
  jobMyHours,
  jobToday,
  jobUpdate,
} from '../../src/verticals/jobcosting/calls';
import {
  byId,
  cents,
  day,
  digits,
  during,
  isSame,
  nextId,
  on,
  refuse,
  startOf,
  totalOf,
} from '../practice';
import {
  actualCost,
  hourCost,
  isBelow,
  isLate,
  lineCost,
  MOVES,
  marginIn,
  type Records,
} from './records';

/** What is ordered, and how far the work has come. */
export function orders(records: Records) {
  const { customers, jobs, nameOf, balanceOf, figures, rowOf, todays } = records;

  return [
    on(jobDashboard, (_, who) => {
      // Sales here are the prices of jobs completed this month, not money received. The cost shown
      // is sales less net profit, so it holds the expenses as well as materials and labour.
      const { sums } = figures(startOf('month'));
      // Goes to everyone who may open the dashboard, whereas the below-quote alerts are built only
      // for those with the `business` right. The amounts differ too: a late job shows what is
      // still owed, a below-quote job how far its cost went over the price.
      const late = jobs.filter(isLate);
      return {
        today: {
          jobs: todays().length,
          revenue: figures(day()).sums.sales,
          collected: records.takings(day()).collected,
        },
        active: {
          in_progress: jobs.filter(one => one.state === 'in_progress').length,
          quoted: jobs.filter(one => one.state === 'quoted').length,
          overdue: late.length,
        },
        mtd: {
          revenue: sums.sales,
          cost: cents(sums.sales - sums.net_profit),
          profit: sums.net_profit,
          margin: sums.net_margin,
        },
        alerts: [
          ...late.map(job => ({
            type: 'overdue',
            message: `${job.name} is ${daysBetween(job.due_date ?? '', day())}d overdue`,
            amount: balanceOf(job),
            job_id: job.id,
          })),
          ...(may('business', who) ? jobs : []).filter(isBelow).map(job => ({
            type: 'below_quote',
            message: `${job.name} cost more than its price`,
            amount: cents(actualCost(job) - job.quoted_price),
            job_id: job.id,
          })),
        ],
      };
    }),
    on(
      jobCreate,
      ({ customer_name, customer_phone, template_id, materials: lines, ...entry }) => {
        const name = customer_name.trim();
        if (!name) refuse('Customer name is required');
        // The negation also refuses a price that is NaN.
        if (!(entry.quoted_price > 0)) refuse('Quoted price must be positive');
        if (entry.deposit_amount > entry.quoted_price) refuse('The deposit is more than the price');
        // Two people may share a phone, or a name.
        const known = customers.find(
          one =>
            isSame(one.name, name) &&
            (!customer_phone || digits(customer_phone) === digits(one.phone)),
        );
        // Given a phone number, a known customer must match on both name and number; without one,
        // the first with that name is taken. A new customer is not put in the list yet.
        const customer = known ?? { id: nextId(customers), name, phone: customer_phone };
        // An empty template or due date is stored as undefined, because the checks elsewhere look
        // for that: an empty text sorts before any day and would make the job late as soon as it
        // is accepted.
        const job = records.addJob(
          {
            ...entry,
            state: 'quoted',
            customer_id: customer.id,
            template_id: template_id || undefined,
            due_date: entry.due_date || undefined,
            created: day(),
            assigned: entry.assigned_worker_ids,
          },
          lines,
        );
        // Comes after `addJob`, which looks up the template and materials and may fail. That way a
        // failed order leaves no customer without a job. It must still happen before jobs are
        // listed, since `rowOf` looks the customer up.
        if (!known) customers.push(customer);
        // Nothing has been used yet, so the margin rests on the estimate: a price of 10000 against
        // an estimated 7000 leaves 30 percent.
        return { name: job.name, margin_pct: marginIn(job) };
      },
      'customer_name',
    ),
    on(jobToday, () => {
      const list = todays();
      return {
        jobs: list.toReversed().map(rowOf),
        counts: {
          total: list.length,
          in_progress: list.filter(one => one.state === 'in_progress').length,
          completed: list.filter(one => one.state === 'completed').length,
        },
      };
    }),
    on(jobList, ({ state }) => {
      const list = jobs.filter(one => !state || one.state === state);
      return { jobs: list.toReversed().map(rowOf), total: list.length };
    }),
    on(jobUpdate, ({ id, state }) => {
      const job = byId(jobs, id, 'job');
      // Completed and cancelled are final, as neither is among `MOVES`.
      if (!MOVES.includes(job.state)) refuse(`${job.name} is ${job.state} already`);
      if (job.state === state) refuse(`${job.name} is there already`);
      job.state = state;
      if (state === 'completed') {
        // More than a date: from here on `lineCost` and `marginIn` go by what was used instead of
        // what was planned, and the job counts in that day's sales.
        job.completed = day();
        // Where nobody wrote down what it took, it took the materials that were planned.
        if (!job.labour.length) records.use(job, 1);
      }
      return { done: true };
    }),
    on(jobDetail, ({ id }) => {
      const job = byId(jobs, id, 'job');
      // The order of the spreads matters. The fields of `rowOf` go over the raw job, and the
      // `materials` and `labour` below replace the raw lists with ones that carry names and
      // totals.
      return {
        ...job,
        ...rowOf(job),
        actual_hours: totalOf(job.labour, one => one.hours),
        actual_cost: actualCost(job),
        margin_pct: marginIn(job),
        balance_due: balanceOf(job),
        materials: job.materials.map(line => ({
          ...line,
          material: byId(records.materials, line.material_id).name,
          total: lineCost(job, line),
        })),
        labour: job.labour.map(one => ({
          ...one,
          worker: nameOf(one.by),
          total: hourCost(one),
        })),
        assigned_to: job.assigned.map(by => ({ name: nameOf(by) })),
      };
    }),
    on(jobMine, (_, who) => ({
      jobs: jobs
        .filter(one => MOVES.includes(one.state) && one.assigned.includes(who.id))
        .map(job => ({
          ...rowOf(job),
          description: job.description,
          hours_logged: totalOf(
            job.labour.filter(one => one.by === who.id),
            one => one.hours,
          ),
        })),
    })),
    on(jobMyHours, ({ period }, who) => {
      // Earnings use the rate kept with the hours, so a later change of rate does not alter past
      // pay. 8 hours at 300 give 2400.
      const mine = jobs.flatMap(({ id, name, labour }) =>
        during(labour, startOf(period))
          .filter(one => one.by === who.id)
          .map(({ hours, rate, date }) => ({
            job_id: id,
            job: name,
            date,
            hours,
            earnings: cents(hours * rate),
          })),
      );
      // Adds up earnings already rounded per entry, so the daily sums and the overall total come
      // from the same amounts.
      const sums = (list: typeof mine) => ({
        hours: totalOf(list, one => one.hours),
        earnings: totalOf(list, one => one.earnings),
      });
      const { hours, earnings } = sums(mine);
      return {
        total_hours: hours,
        total_earnings: earnings,
        by_job: mine,
        by_day: [...new Set(mine.map(one => one.date))]
          .sort()
          .map(date => ({ date, ...sums(mine.filter(one => one.date === date)) })),
      };
    }),
  ];
}
