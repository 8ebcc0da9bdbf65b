/*
 * Three lists of orders: the whole workshop by stage, the open jobs, and what is late. The first
 * two load `tailorOrders`, share the moves from `useMoves` and open `OrderLinks` under a row. The
 * late list has a request of its own, which brings the days with it, and offers no moves. On the
 * jobs list, lateness is worked out here from the promised day.
 */
import {
  daysBetween,
  join,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  today,
  tw,
  useLoad,
} from '../../../kit';
import { dueText, findsOrder, jobRow, stagePill } from '../looks';
import { isOpen, type Order, promisedDay, STAGES, stageLabel, tailorOrders } from '../orders';
import { tailorOverdue } from './calls';
import { OrderLinks, useMoves } from './moves';

/** A finished job waits for its customer, and is never late. */
const daysLate = (order: Order) =>
  order.status === 'ready' ? 0 : daysBetween(promisedDay(order) ?? today(), today());

/**
 * Used by the jobs and the overdue list, so that both word it the same way.
 */
const lateText = (days: number) => `${plural(days, 'day')} late`;

/** Every job in the workshop by its stage, and the next step of each. */
export function JobsScreen({ go }: ScreenProps) {
  const orders = useLoad(tailorOrders, {});
  const movesFor = useMoves(orders);
  // Follows the order of `STAGES`, which keeps the rows of a stage together under one heading. An
  // order whose status is not among the stages drops out. The number in a heading is taken from
  // the loaded orders, so a search does not change it.
  const byStage = (list: Order[]) => Object.keys(STAGES).flatMap(stage => inStage(list, stage));
  return (
    <RecordList
      title="Jobs"
      line={list => (list.some(isOpen) ? 'Tap a job for more' : '')}
      load={orders}
      failed="Could not load jobs"
      rows={byStage}
      section={({ status }) =>
        `${stageLabel(status)} (${inStage(orders.data ?? [], status).length})`
      }
      empty={['No jobs in progress', 'Take in a new job to get started']}
      search={findsOrder}
      row={order => {
        // A job in sewing that was promised three days ago gives 3: it turns red and says so in
        // place of the due text. A later day gives a negative number and a job without a day gives
        // 0, and neither counts as late.
        const late = daysLate(order);
        return {
          ...jobRow(order),
          lines: [
            order.description,
            join(late > 0 ? undefined : dueText(order), order.assigned_worker_name),
          ],
          under: late > 0 ? lateText(late) : undefined,
          underTone: 'bad',
          tint: late > 0 ? 'bad' : undefined,
          actions: movesFor(order),
        };
      }}
      open={order => <OrderLinks order={order} go={go} />}
    />
  );
}

/**
 * Defined after the screen that uses it, which works because it is called only while drawing.
 */
const inStage = (list: readonly Order[], stage: string) =>
  list.filter(({ status }) => status === stage);

/** What the signed-in person works on. */
export function MyJobsScreen({ go }: ScreenProps) {
  const orders = useLoad(tailorOrders, {});
  // The long form of the moves, so a job may skip a stage here as well.
  const movesFor = useMoves(orders);
  return (
    <RecordList
      title="My jobs"
      line={list => plural(list.filter(isOpen).length, 'job')}
      load={orders}
      rows={list => list.filter(isOpen)}
      empty={['No jobs assigned', 'You have no in-progress assignments']}
      search={findsOrder}
      row={order => ({ ...jobRow(order), actions: movesFor(order) })}
      open={order => <OrderLinks order={order} go={go} />}
    />
  );
}

/**
 * The highest limit has to be asked first: 8 days give the darkest red, 3 to 6 the lighter one,
 * and 2 amber. The row's tint changes at the same 3 days.
 */
const tierOf = (days: number) => (days >= 7 ? tw.red800 : days >= 3 ? tw.red600 : tw.amber500);

/**
 * Has no `ready`, in keeping with `daysLate`, where a finished job is never late.
 */
const STAGE_COLORS = {
  measured: tw.gray700,
  cutting: tw.blue700,
  sewing: '#6D28D9',
  fitting: tw.amber700,
};

/** What should have been ready, worst first. */
export function OverdueScreen() {
  // The answer is an object and not a list, so `rows` takes the orders out of it. They stay in the
  // order in which they arrive, and the number at the top falls back to the length of the list if
  // `count` is 0 or missing.
  const overdue = useLoad(tailorOverdue);
  return (
    <RecordList
      title="Overdue jobs"
      load={overdue}
      head={({ orders = [], count }) =>
        orders.length ? (
          <StatGrid
            stats={[
              { label: 'Overdue jobs', value: count || orders.length, sub: 'need attention now' },
            ]}
          />
        ) : null
      }
      section={() => 'Overdue jobs (worst first)'}
      rows={({ orders }) => orders}
      empty={['All clear', 'No overdue jobs right now']}
      emptyTone="good"
      search={findsOrder}
      row={order => ({
        ...jobRow(order),
        tint: order.days_late < 3 ? 'warn' : 'bad',
        pill: [
          { text: lateText(order.days_late), ink: '#FFFFFF', fill: tierOf(order.days_late) },
          stagePill(order.status, STAGE_COLORS),
        ],
      })}
    />
  );
}
