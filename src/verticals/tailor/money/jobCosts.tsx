/*
 * Compares what jobs cost with what they were sold for, in five reports. Three read orders
 * directly: the margin of each job and two lists of losses that share one component. The other two
 * share labourCall, which joins the finished orders with the workshop's settings to turn labour
 * cost into hours. Margins, costs and prices are taken from the order as loaded; percentages,
 * totals and hours are worked out here.
 */
import { makeCall } from '../../../api/call';
import {
  join,
  plural,
  RecordList,
  type RowItem,
  StatGrid,
  sum,
  tw,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { findsOrder } from '../looks';
import {
  COLLECTED,
  isOpen,
  type Order,
  tailorOrders,
  tailorSettings,
  titleOf,
  USUAL_RATE,
} from '../orders';

/**
 * The lowest margin comes first, so losses lead. It sorts a copy, because the list belongs to the
 * load and is also read by the head.
 */
const byMargin = (list: readonly Order[]) => [...list].sort((a, b) => a.margin - b.margin);

/** In percent of the price. */
const marginOf = ({ margin, quoted_price }: Order) =>
  quoted_price > 0 ? (margin / quoted_price) * 100 : 0;

/**
 * The part of a row that the margin and loss reports have in common; each adds its own right side
 * and colours.
 */
const costRow = (order: Order): RowItem => ({
  key: order.id,
  title: titleOf(order),
  lines: [
    order.description,
    join(`Cost ${wholeMoney(order.total_cost)}`, `Price ${wholeMoney(order.quoted_price)}`),
  ],
});

/** Below this share of the price, a margin is thin. */
const THIN = 15;

/** What every finished job left, worst first. */
export function PerJobScreen() {
  // A row takes one of three looks. A margin of -200 reads as a loss of 200, without a percentage.
  // A margin of 100 on a price of 1,000 is 10%, under THIN, and is shown as a warning. A margin of
  // 150 is exactly 15% and counts as good.
  const orders = useLoad(tailorOrders, COLLECTED);
  return (
    <RecordList
      title="Margin per job"
      section={() => 'Margin per job (worst first)'}
      load={orders}
      rows={byMargin}
      head={list => {
        // The plain mean of the jobs' percentages, not weighted by price: 50 on 100 and 90 on 900
        // give 50% and 10%, so 30%, though together they left 14% of the sales. The length test
        // avoids dividing by zero.
        const average = list.length ? sum(list, marginOf) / list.length : 0;
        // A job that just breaks even is not a loss.
        const losses = list.filter(({ margin }) => margin < 0).length;
        return list.length ? (
          <StatGrid
            stats={[
              { label: 'Jobs completed', value: list.length },
              {
                label: 'Average margin',
                value: `${Math.round(average)}%`,
                tone: average < THIN ? tw.amber500 : undefined,
              },
              { label: 'Jobs at a loss', value: losses, tone: losses ? 'bad' : undefined },
            ]}
          />
        ) : null;
      }}
      empty="No completed jobs yet"
      search={findsOrder}
      row={order => ({
        ...costRow(order),
        ...(order.margin < 0
          ? { right: `Loss ${wholeMoney(-order.margin)}`, rightTone: 'bad', tint: 'bad' }
          : {
              right: wholeMoney(order.margin),
              under: `${Math.round(marginOf(order))}%`,
              rightTone: marginOf(order) < THIN ? tw.amber500 : 'good',
              tint: marginOf(order) < THIN ? 'warn' : undefined,
            }),
      })}
    />
  );
}

/**
 * What sets one loss report apart from another; loading, sorting and totals are shared.
 */
interface LossReport {
  title: string;
  /** Which orders are asked for. */
  of: { status?: string };
  /**
   * Narrows the losing orders further after they are loaded. Left out, it keeps them all.
   */
  keep?: (order: Order) => boolean;
  /**
   * The label above the number of losing orders.
   */
  count: string;
  empty: string;
}

/** Jobs that cost more than they bring, the largest loss first. */
function Losses({ title, of, keep = () => true, count, empty }: LossReport) {
  const orders = useLoad(tailorOrders, of);
  // Used for the rows and for both figures above them, so these cannot disagree. Margins of -20,
  // 50 and -500 leave -500 and -20, and the sign is turned for the total, which reads 520.
  const losing = (list: readonly Order[]) =>
    byMargin(list).filter(order => order.margin < 0 && keep(order));
  return (
    <RecordList
      title={title}
      load={orders}
      rows={losing}
      head={list => (
        <StatGrid
          stats={[
            { label: count, value: losing(list).length },
            { label: 'Total loss', value: wholeMoney(-sum(losing(list), ({ margin }) => margin)) },
          ]}
        />
      )}
      empty={empty}
      search={findsOrder}
      row={order => ({
        ...costRow(order),
        right: wholeMoney(order.margin),
        rightTone: 'bad',
        tint: 'bad',
      })}
    />
  );
}

/**
 * Needs no keep, as the status filter already limits it to finished jobs.
 */
export const LossScreen = () => (
  <Losses
    title="Jobs done at a loss"
    of={COLLECTED}
    count="Jobs at a loss"
    empty="No jobs done at a loss"
  />
);

/**
 * Loads orders without a status filter and picks the open ones here. An order with a price of 0 is
 * left out, since it has not been priced yet and so cannot be priced too low.
 */
export const BelowCostScreen = () => (
  <Losses
    title="Priced below cost"
    of={{}}
    keep={order => isOpen(order) && order.quoted_price > 0}
    count="Below cost"
    empty="No jobs below cost"
  />
);

/**
 * The hours are derived from labour cost and a rate; nobody clocked them.
 */
type Worked = Order & { hours: number };

/** The finished jobs, with their labour as hours: at the usual rate, where none was set. */
const labourCall = makeCall<void, Worked[]>('/tailor/labour', async (_, signal) => {
  // Both requests run at once and share the signal, so they are cancelled together. If either
  // fails, the whole call fails.
  const [orders, { labour_rate }] = await Promise.all([
    tailorOrders(COLLECTED, signal),
    tailorSettings(undefined, signal),
  ]);
  // A labour cost of 1,200 at a rate of 300 gives 4 hours. The one rate just loaded applies to all
  // the jobs, so changing it in the settings changes the hours shown for old jobs too. A rate of 0
  // also falls back to the usual one.
  return orders.map(one => ({ ...one, hours: one.labour_cost / (labour_rate || USUAL_RATE) }));
});

const labourOf = (list: readonly Worked[]) => sum(list, ({ labour_cost }) => labour_cost);
const hoursOf = (list: readonly Worked[]) => sum(list, ({ hours }) => hours);

/** The hours that went into each job, beside what it was sold for. */
export const HoursScreen = () => (
  <RecordList
    title="Quoted against actual"
    load={useLoad(labourCall)}
    head={orders => (
      <StatGrid
        stats={[
          { label: 'Jobs reviewed', value: orders.length },
          { label: 'Total labour cost', value: wholeMoney(labourOf(orders)) },
          {
            label: 'Avg hours/job',
            value: orders.length ? `${(hoursOf(orders) / orders.length).toFixed(1)}h` : '0h',
          },
        ]}
      />
    )}
    empty="No collected jobs to compare"
    search={findsOrder}
    row={order => ({
      key: order.id,
      title: titleOf(order),
      lines: [
        order.description,
        join(
          `Labour ${wholeMoney(order.labour_cost)}`,
          `Price ${wholeMoney(order.quoted_price)}`,
          `Margin ${wholeMoney(order.margin)}`,
        ),
      ],
      right: `${order.hours.toFixed(1)}h`,
    })}
  />
);

/**
 * Groups by name, with orders that have no worker gathered under 'Unassigned'. The Set makes each
 * name appear once, which lets the row use it as its key. The person whose work cost the most
 * comes first.
 */
const workersIn = (list: readonly Worked[]) => {
  const nameOf = (order: Order) => order.assigned_worker_name || 'Unassigned';
  return [...new Set(list.map(nameOf))]
    .map(name => ({ name, orders: list.filter(order => nameOf(order) === name) }))
    .sort((a, b) => labourOf(b.orders) - labourOf(a.orders));
};

/** What each person's work on the finished jobs cost. */
export const PayrollCostScreen = () => (
  <RecordList
    title="Payroll cost"
    load={useLoad(labourCall)}
    rows={workersIn}
    head={orders => {
      const revenue = sum(orders, ({ quoted_price }) => quoted_price);
      // With no revenue this division gives no usable number, so the figure below tests revenue
      // before showing it. Labour of 3,000 on sales of 12,000 reads 25.0%.
      const share = (labourOf(orders) / revenue) * 100;
      return (
        <StatGrid
          stats={[
            { label: 'Total payroll cost', value: wholeMoney(labourOf(orders)) },
            { label: 'Total hours', value: `${Math.round(hoursOf(orders))}h` },
            { label: '% of revenue', value: revenue > 0 ? `${share.toFixed(1)}%` : '0%' },
          ]}
        />
      );
    }}
    empty="No payroll data yet"
    row={({ name, orders }) => ({
      key: name,
      title: name,
      lines: [join(plural(orders.length, 'job'), `${hoursOf(orders).toFixed(1)}h`)],
      right: wholeMoney(labourOf(orders)),
    })}
  />
);
