/*
 * Shows the office reports, each loaded with one server call. Most hand a `figures` function, and
 * often a `parts` function, to `Report`, which waits for the answer and then draws the stat grid
 * and the headed rows beneath it. The callbacks see a partial answer, so they give missing lists
 * and counts a default. Nothing is summed or derived here: the code picks fields, formats them and
 * gives them a tone. The collections and expenses reports also send a chosen period, and the
 * network report is a record list.
 */
import { formatNumber, join, RecordList, StatGrid, useLoad, wholeMoney, words } from '../../../kit';
import { percent, Report, total, useReportPeriod } from '../report';
import {
  wispChurn,
  wispCollectionsReport,
  wispEquipmentReport,
  wispExpensesReport,
  wispGrowth,
  wispNetworkReport,
  wispPnl,
  wispServiceReport,
} from './calls';

/**
 * Without `parts`, `Report` falls back to an empty object and shows the figures alone. `percent`
 * just adds the sign, so the margin has to arrive as 35 to read "35%"; 0.35 would read "0.35%".
 */
export const PnlScreen = () => (
  <Report
    title="Profit and loss"
    load={useLoad(wispPnl)}
    figures={({ sales, cost_of_sales, gross_profit, expenses, net_profit, margin }) => [
      { label: 'Sales', value: wholeMoney(sales) },
      { label: 'Cost of sales', value: wholeMoney(cost_of_sales), tone: 'warn' },
      { label: 'Gross profit', value: wholeMoney(gross_profit), tone: 'good' },
      { label: 'Expenses', value: wholeMoney(expenses), tone: 'warn' },
      { label: 'Net profit', value: wholeMoney(net_profit), tone: 'good' },
      { label: 'Margin', value: percent(margin) },
    ]}
  />
);

/**
 * The `[]` defaults keep `map` from failing when a breakdown is left out of the answer. Its
 * heading is still drawn then, with no rows and the "Nothing to show yet." text.
 */
export function CollectionsReportScreen() {
  // `period` starts as 'month' and goes out with the load, while `chips` is the control that
  // changes it, so both have to be used. `Report` draws `above` outside its `Loaded`, which keeps
  // the chips apart from the state of the load.
  const [period, chips] = useReportPeriod();
  return (
    <Report
      title="Collections report"
      above={chips}
      load={useLoad(wispCollectionsReport, { period })}
      figures={answer => [
        { label: 'Collected', value: wholeMoney(answer.collected), tone: 'good' },
        { label: 'Billed', value: wholeMoney(answer.billed) },
        { label: 'Rate', value: percent(answer.rate) },
        { label: 'Payments', value: formatNumber(answer.count) },
      ]}
      parts={({ by_method = [], by_month = [] }) => ({
        'By method': by_method.map(({ method, amount }) => [words(method), wholeMoney(amount)]),
        'By month': by_month.map(({ month, amount }) => [month, wholeMoney(amount)]),
      })}
    />
  );
}

/**
 * `joined ?? 0` covers null as well as undefined, which a destructuring default would not. A month
 * with `joined: null` thus gives the pair [month, 0], and `Report` turns the 0 into "0".
 */
export const GrowthScreen = () => (
  <Report
    title="Subscriber growth"
    load={useLoad(wispGrowth)}
    figures={({ total_subscribers, active, terminated }) => [
      { label: 'Total', value: formatNumber(total_subscribers) },
      { label: 'Active', value: formatNumber(active), tone: 'good' },
      { label: 'Terminated', value: formatNumber(terminated), tone: 'bad' },
    ]}
    parts={({ series = [] }) => ({
      'Month by month': series.map(({ month, joined }) => [month, joined ?? 0]),
    })}
  />
);

/**
 * The two rates go through `percent`, so a rate missing from the answer reads "0%" and its figure
 * stays in the grid.
 */
export const ChurnScreen = () => (
  <Report
    title="Suspensions and churn"
    load={useLoad(wispChurn)}
    figures={answer => [
      { label: 'Subscribers', value: formatNumber(answer.total_subscribers) },
      { label: 'Active', value: formatNumber(answer.active), tone: 'good' },
      { label: 'Suspended', value: formatNumber(answer.suspended), tone: 'warn' },
      { label: 'Terminated', value: formatNumber(answer.terminated), tone: 'bad' },
      { label: 'Churn', value: percent(answer.churn_rate), tone: 'bad' },
      { label: 'Suspension rate', value: percent(answer.suspension_rate), tone: 'warn' },
    ]}
    parts={({ by_reason = [] }) => ({
      'Suspensions by reason': by_reason.map(({ reason, count = 0 }) => [words(reason), count]),
    })}
  />
);

/**
 * `total` gives false when `total_cost` is undefined, which leaves that figure out; a cost of 0 is
 * still shown.
 */
export const EquipmentReportScreen = () => (
  <Report
    title="Equipment report"
    load={useLoad(wispEquipmentReport)}
    figures={answer => [
      { label: 'Units', value: formatNumber(answer.total_units) },
      { label: 'Deployed', value: formatNumber(answer.deployed), tone: 'good' },
      { label: 'In stock', value: formatNumber(answer.in_stock) },
      { label: 'Written off', value: formatNumber(answer.written_off), tone: 'bad' },
      total('Total cost', answer.total_cost),
    ]}
    parts={({ by_condition = [], by_type = [] }) => ({
      'By condition': by_condition.map(({ condition, count = 0 }) => [words(condition), count]),
      'By type': by_type.map(({ type, count = 0 }) => [words(type), count]),
    })}
  />
);

/**
 * `rows` takes the nodes out of the answer while `head` reads the totals beside them, so one load
 * feeds both. A node without an upstream provider gets no text for its second line, and missing
 * downtime reads "0 min".
 */
export const NetworkReportScreen = () => (
  <RecordList
    title="Network report"
    load={useLoad(wispNetworkReport)}
    rows={answer => answer.nodes}
    empty="No nodes configured."
    head={answer => (
      <StatGrid
        stats={[
          { label: 'Nodes', value: formatNumber(answer.total_nodes) },
          { label: 'Subscribers', value: formatNumber(answer.total_subscribers) },
          total('Upstream cost', answer.total_upstream_cost, 'warn'),
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.name,
      lines: [
        join(one.location, one.type, `${one.subscribers} subscribers`),
        one.upstream_provider && `upstream ${one.upstream_provider}`,
      ],
      right: `${one.downtime_minutes_30d ?? 0} min`,
      rightTone: 'warn',
    })}
  />
);

/**
 * The figures and the status rows are separate fields of the answer, and nothing here makes them
 * add up.
 */
export const ServiceReportScreen = () => (
  <Report
    title="Service report"
    load={useLoad(wispServiceReport)}
    figures={answer => [
      { label: 'Faults', value: formatNumber(answer.total_faults) },
      { label: 'Open', value: formatNumber(answer.open), tone: 'bad' },
      { label: 'Resolved', value: formatNumber(answer.resolved), tone: 'good' },
      { label: 'Escalated', value: formatNumber(answer.escalated), tone: 'warn' },
      { label: 'Avg days to fix', value: formatNumber(answer.avg_resolution_days) },
    ]}
    parts={({ by_status = [] }) => ({
      'By status': by_status.map(({ status, count = 0 }) => [words(status), count]),
    })}
  />
);

/**
 * Categories are shown exactly as they arrive, whereas the collections report passes its methods
 * through `words`.
 */
export function ExpensesReportScreen() {
  const [period, chips] = useReportPeriod();
  return (
    <Report
      title="Expenses report"
      above={chips}
      load={useLoad(wispExpensesReport, { period })}
      figures={answer => [
        { label: 'Total', value: wholeMoney(answer.total), tone: 'warn' },
        { label: 'Entries', value: formatNumber(answer.count) },
        { label: 'Recurring', value: wholeMoney(answer.recurring_total) },
      ]}
      parts={({ by_category = [], by_month = [] }) => ({
        'By category': by_category.map(({ category, amount }) => [category, wholeMoney(amount)]),
        'By month': by_month.map(({ month, amount }) => [month, wholeMoney(amount)]),
      })}
    />
  );
}
