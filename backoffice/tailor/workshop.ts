/*
 * Answers the calls of a tailor shop about its orders: the lists, a move to the next stage,
 * rework, and the day's figures. The lists and counts start from orders(), narrowed by the shared
 * filters for open and unfinished work, so that the late list and the dashboard agree on what is
 * late. The two calls that change something look up the job by order id and write its status.
 */
import { daysBetween, humanize, sum } from '../../src/kit/format';
import {
  isOpen,
  MOVES,
  type Order,
  promisedDay,
  stageLabel,
  tailorBoard,
  tailorMove,
  tailorOrders,
  tailorReady,
} from '../../src/verticals/tailor/orders';
import {
  tailorDashboard,
  tailorOverdue,
  tailorRework,
} from '../../src/verticals/tailor/workshop/calls';
import { day, during, on, refuse, startOf } from '../practice';
import type { Records } from './records';

/** Where every order stands, and what is late. */
export function workshop(records: Records) {
  const { jobs, orders, jobOf, numberOf, log } = records;
  const open = () => orders().filter(isOpen);
  // A ready order is still open but no longer counts as work, so it can be neither late nor due.
  const inWork = () => open().filter(({ status }) => status !== 'ready');
  // An order without a promised day is measured from today to today, so it does not come out as
  // late.
  const daysLate = (order: Order) => daysBetween(promisedDay(order) ?? day(), day());
  /** What is promised first comes first, and what has left the shop last. */
  const urgency = (order: Order) => `${isOpen(order) ? 1 : 2} ${order.collection_date}`;
  // The leading 1 or 2 is compared before the date, so an open order with a distant date still
  // precedes one that is no longer open.
  const byUrgency = () => orders().sort((a, b) => urgency(a).localeCompare(urgency(b)));

  return [
    on(tailorOrders, ({ status }) =>
      byUrgency().filter(order => !status || order.status === status),
    ),
    on(tailorBoard, byUrgency),
    on(tailorReady, () => orders().filter(({ status }) => status === 'ready')),
    on(tailorMove, ({ order_id, status }, who) => {
      const job = jobOf(order_id);
      // A stage without an entry in MOVES allows no move at all. The check comes before the
      // writes, so a refused move leaves stage and worker as they were.
      if (!MOVES[job.status]?.some(stage => stage === status))
        refuse(`${numberOf(job)} is in ${stageLabel(job.status)}`);
      job.status = status;
      // A job belongs to whoever starts it.
      job.assigned_worker_name ||= who.name;
      return {};
    }),
    on(tailorOverdue, () => {
      // The days are worked out once per order and kept on a copy, which serves the filter, the
      // sort and the answer. The longest delay comes first.
      const late = inWork()
        .map(order => ({ ...order, days_late: daysLate(order) }))
        .filter(({ days_late }) => days_late > 0)
        .sort((a, b) => b.days_late - a.days_late);
      return { count: late.length, orders: late };
    }),
    on(tailorDashboard, () => {
      const due = inWork().filter(order => promisedDay(order) === day());
      // A quote of zero is left out, so an order that has no price yet is not reported as sold
      // below cost.
      const below = open().filter(order => order.margin < 0 && order.quoted_price > 0);
      // Revenue goes by the day of collection and takes the full quoted price. Deposits are summed
      // apart, over the open orders.
      const collected = during(jobs, job => job.collected_on, startOf('month'));
      return {
        due_today: due.length,
        overdue_count: inWork().filter(order => daysLate(order) > 0).length,
        in_progress: inWork().length,
        ready_count: open().length - inWork().length,
        revenue_mtd: sum(collected, ({ quoted_price }) => quoted_price),
        deposits_held: sum(open(), ({ deposit_amount }) => deposit_amount),
        collected_mtd: collected.length,
        due_today_orders: due,
        below_cost_count: below.length,
        below_cost_orders: below,
      };
    }),
    on(
      tailorRework,
      ({ order_id, reason, notes, rollback_to_status: back }, who) => {
        const job = jobOf(order_id);
        const order_number = numberOf(job);
        // The entry is written before the status changes, because old_value must name the stage
        // the job is leaving. Without a stage to go back to, neither value is logged.
        log(who, {
          entry_type: 'rework',
          order_number,
          description: [humanize(reason), notes].filter(Boolean).join(': '),
          ...(back && { old_value: stageLabel(job.status), new_value: stageLabel(back) }),
        });
        job.status = back ?? job.status;
        return { order_number };
      },
      'reason',
    ),
  ];
}
