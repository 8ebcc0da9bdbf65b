/*
 * Turns the provider's tables into answers for the office screens: what was spent, how the
 * business does, and how it is set up. Each function takes the shared `Records` and returns a list
 * of handlers. Handlers that save write straight into those tables, so the reports and the
 * dashboard see a change on their next call. Grouped figures go through `by`, and billed and
 * collected money through `collection`, which the dashboard uses too.
 */
import { formatDay, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/wisp/office/calls';
import { byId, day, during, nextId, on, percent, refuse, sum, totalOf } from '../practice';
import { countOn, downtimeOf } from './network';
import { newest, type Records, since } from './records';
import { collection } from './subscribers';

/** Counts records and adds them up by a word: `[{ method: 'mpesa', amount: 4500, count: 3 }]`. */
function by<K extends string, T extends object>(
  key: K,
  list: readonly T[],
  wordOf: (item: T) => string,
) {
  // A `Set` keeps the order in which words first turn up, so the groups come out in the order of
  // the list. That is why `byMonth` sorts its list first. An empty list gives no groups.
  return [...new Set(list.map(wordOf))].map(word => {
    // The amount is optional here so that lists without one, such as subscribers or faults, can be
    // grouped for their count.
    const those: { amount?: number }[] = list.filter(one => wordOf(one) === word);
    const sums = { [key]: word, amount: totalOf(those), count: those.length };
    return sums as Record<K, string> & { amount: number; count: number };
  });
}
/**
 * The year is part of the word, or the same month of two years would fall into one group.
 */
const monthOf = (date: string) => formatDay(date, { month: 'short', year: 'numeric' });
const byMonth = (list: readonly { date: string; amount: number }[]) =>
  by('month', newest(list), one => monthOf(one.date));

/** What the business spends. */
export function expenseAnswers(records: Records) {
  // These are the tables themselves, not copies: an expense pushed below is in the next profit
  // report.
  const { expenses, nodes, log } = records;
  const recurring = expenses.flatMap(({ recurring_period, ...one }) =>
    recurring_period ? [{ supplier: '', ...one, recurring_period }] : [],
  );

  return [
    on(calls.wispExpense, (entry, who) => {
      // Written as a negation so that NaN is refused too: `NaN <= 0` is false, but `!(NaN > 0)` is
      // true.
      if (!(entry.amount > 0)) refuse('The amount must be above 0');
      // The id and the date come after the spread, so they win over anything of that name in the
      // entry.
      expenses.push({ ...entry, id: nextId(expenses), date: day() });
      // `log` puts its entry at the front of `audit`. The sort in `wispAudit` is stable, so
      // entries with the same time still show the latest first.
      log('expense', `${entry.description}: ${money(entry.amount)}`, who.name);
      return {};
    }),
    on(calls.wispExpenses, () => ({
      expenses: newest(expenses).map(one => ({ supplier: '', ...one })),
    })),
    on(calls.wispExpensesByCategory, ({ period }) => {
      // The total and the categories are taken from one filtered list, so the categories add up to
      // the total.
      const spent = during(expenses, since(period));
      return { total: totalOf(spent), categories: by('category', spent, one => one.category) };
    }),
    on(calls.wispExpensesReport, ({ period }) => {
      // One list feeds all these figures. `recurring_total` is a part of `total`, not something to
      // add to it.
      const spent = during(expenses, since(period));
      return {
        total: totalOf(spent),
        count: spent.length,
        recurring_total: totalOf(spent.filter(one => one.recurring_period)),
        by_category: by('category', spent, one => one.category),
        by_month: byMonth(spent),
      };
    }),
    on(calls.wispUpstream, () => ({
      total_spent: totalOf(expenses.filter(one => one.category === 'bandwidth')),
      expected_monthly: sum(nodes, one => one.upstream_cost),
      nodes: nodes.map(one => ({
        ...one,
        provider: one.upstream_provider,
        bandwidth: one.upstream_bandwidth,
        subscribers: countOn(records, one.id),
        monthly_cost: one.upstream_cost,
      })),
    })),
    on(calls.wispRecurring, () => ({
      count: recurring.length,
      monthly_equivalent: totalOf(recurring),
      expenses: recurring,
    })),
  ];
}

/** How the business goes. */
export function reportAnswers(records: Records) {
  // `withStatus` compares the beginning of the status because `suspend` writes
  // `suspended_payment`, which has to count as suspended.
  const { expenses, nodes, subscribers, units, faults, payments } = records;
  const withStatus = (start: string) =>
    subscribers.filter(one => one.service_status.startsWith(start)).length;

  return [
    on(calls.wispPnl, () => {
      // The same 30 days that `collection` takes when it is given no start. Change one without the
      // other and sales and costs cover different spans.
      const spent = during(expenses, day(30));
      // Sales are what was invoiced, paid or not, without cancelled invoices.
      const sales = collection(records).billed;
      const cost_of_sales = totalOf(spent.filter(one => one.category === 'bandwidth'));
      // With 100,000 billed and 70,000 spent, 40,000 of it on bandwidth, the gross profit is
      // 60,000, the other expenses are 30,000 and the net profit is 30,000. Bandwidth is taken out
      // of `expenses` below so that it isn't subtracted twice.
      const net_profit = sales - totalOf(spent);
      return {
        sales,
        cost_of_sales,
        gross_profit: sales - cost_of_sales,
        expenses: totalOf(spent) - cost_of_sales,
        net_profit,
        margin: percent(net_profit, sales),
      };
    }),
    on(calls.wispCollectionsReport, ({ period }) => {
      // `collection` gets the same start, so `collected` and the amounts by method cover the same
      // payments.
      const came = during(payments, since(period));
      return {
        ...collection(records, since(period)),
        count: came.length,
        by_method: by('method', came, one => one.method),
        by_month: byMonth(came),
      };
    }),
    on(calls.wispGrowth, () => ({
      total_subscribers: subscribers.length,
      active: withStatus('active'),
      terminated: withStatus('terminated'),
      series: by('month', subscribers, one => monthOf(one.joined)).map(({ month, count }) => ({
        month,
        joined: count,
      })),
    })),
    on(calls.wispChurn, () => ({
      total_subscribers: subscribers.length,
      active: withStatus('active'),
      suspended: withStatus('suspended'),
      terminated: withStatus('terminated'),
      churn_rate: percent(withStatus('terminated'), subscribers.length),
      suspension_rate: percent(withStatus('suspended'), subscribers.length),
      by_reason: by('reason', records.suspensions, one => one.reason),
    })),
    on(calls.wispEquipmentReport, () => ({
      total_units: units.length,
      deployed: units.filter(one => one.subscriber_id).length,
      in_stock: units.filter(one => !one.subscriber_id).length,
      written_off: units.filter(one => one.condition === 'written_off').length,
      total_cost: sum(units, one => one.purchase_cost),
      by_condition: by('condition', units, one => one.condition),
      by_type: by('type', units, one => one.type),
    })),
    on(calls.wispNetworkReport, () => ({
      total_nodes: nodes.length,
      total_subscribers: subscribers.length,
      total_upstream_cost: sum(nodes, one => one.upstream_cost),
      nodes: nodes.map(one => ({
        ...one,
        subscribers: countOn(records, one.id),
        downtime_minutes_30d: downtimeOf(one.id),
      })),
    })),
    on(calls.wispServiceReport, () => {
      // Whatever isn't resolved counts as open, escalated faults included, so open and resolved
      // add up to the total.
      const fixed = faults.filter(one => one.status === 'resolved');
      return {
        total_faults: faults.length,
        open: faults.length - fixed.length,
        resolved: fixed.length,
        escalated: faults.filter(one => one.status === 'escalated').length,
        avg_resolution_days: sum(fixed, one => one.took) / fixed.length,
        by_status: by('status', faults, one => one.status),
      };
    }),
  ];
}

/** What the business is set up with, and who did what. */
export function setupAnswers({ business, config, packages, audit, log }: Records) {
  return [
    on(calls.wispConfig, () => ({
      business_name: '',
      owner_phone: '',
      city: '',
      ...business,
      ...config,
    })),
    on(calls.wispConfigSave, (entry, who) => {
      // Each key goes to the object that holds it: `wisp_grace_period_days` is in `config`, while
      // `city` is not and lands on `business`. Both are changed in place because the functions in
      // the records read `config` afresh on each call, so a new grace period counts at once.
      for (const [key, value] of Object.entries(entry))
        Object.assign(key in config ? config : business, { [key]: value });
      log('settings', 'Settings changed', who.name);
      return {};
    }),
    on(calls.wispPackageSave, ({ id, ...entry }, who) => {
      // An existing package is changed in place, and subscribers point to it by id, so their next
      // invoice has the new price. Invoices already made keep the amount that was copied into
      // them.
      if (id) Object.assign(byId(packages, id, 'package'), entry);
      else packages.push({ ...entry, id: nextId(packages) });
      log('package', `${entry.name}: ${money(entry.monthly_price)} a month`, who.name);
      return {};
    }),
    on(calls.wispAudit, () => ({
      count: audit.length,
      entries: [...audit].sort((a, b) => b.when.localeCompare(a.when)),
    })),
  ];
}
