import { may } from '../../src/api/rights';
import { daysBetween, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/wisp/office/calls';
import { byId, day, nextId, on, percent, refuse, sum, totalOf } from '../practice';
import { countOn, downtimeOf } from './network';
import { dated, groupBy, isRecent, isSince, monthOf, newest, type Records } from './records';
import { collection } from './subscribers';

const amounts = <T extends { amount: number }>(list: readonly T[], word: (item: T) => string) =>
  groupBy(list, word, one => one.amount);
const byMonth = (list: readonly { day: string; amount: number }[]) =>
  amounts(list, one => monthOf(one.day)).map(([month, amount]) => ({ month, amount }));
const counted = <T>(list: readonly T[], word: (item: T) => string) => groupBy(list, word, () => 1);

/** What the business spends. */
export function expenseAnswers(records: Records) {
  const { config, expenses, nodes, log } = records;
  /** What recurs is in the books once for each month. */
  const recurring = () => expenses.filter(one => one.recurs && isRecent(one));

  return [
    on(calls.wispExpense, ({ amount, ...entry }, who) => {
      if (!(amount > 0)) refuse('The amount must be above 0');
      const cap = config.wisp_expense_cap_manager;
      if (!may('owner', who) && amount > cap) refuse(`A manager may spend ${money(cap)} at once`);
      const id = nextId(expenses);
      expenses.push({ ...entry, amount, id, day: day(), recurs: undefined });
      log('expense', `${entry.description}: ${money(amount)}`, who.name);
      return {};
    }),
    on(calls.wispExpenses, (_, who) => ({
      expenses: newest(expenses)
        .filter(one => may('business', who) || one.day === day())
        .map(({ recurs: _, day, ...one }) => ({ ...one, date: dated(day) })),
    })),
    on(calls.wispExpensesByCategory, ({ period }) => {
      const spent = expenses.filter(isSince(period));
      return {
        total: totalOf(spent),
        categories: amounts(spent, one => one.category).map(([category, amount]) => ({
          category,
          amount,
          count: spent.filter(one => one.category === category).length,
        })),
      };
    }),
    on(calls.wispExpensesReport, ({ period }) => {
      const spent = expenses.filter(isSince(period));
      return {
        total: totalOf(spent),
        count: spent.length,
        recurring_total: totalOf(spent.filter(one => one.recurs)),
        by_category: amounts(spent, one => one.category).map(([category, amount]) => ({
          category,
          amount,
        })),
        by_month: byMonth(newest(spent)),
      };
    }),
    on(calls.wispUpstream, () => ({
      total_spent: totalOf(expenses.filter(one => isRecent(one) && one.category === 'bandwidth')),
      expected_monthly: sum(nodes, one => one.upstream_cost),
      nodes: nodes.map(one => ({
        id: one.id,
        name: one.name,
        provider: one.upstream_provider,
        bandwidth: one.upstream_bandwidth,
        subscribers: countOn(records, one.id),
        monthly_cost: one.upstream_cost,
      })),
    })),
    on(calls.wispRecurring, () => ({
      count: recurring().length,
      monthly_equivalent: totalOf(recurring()),
      expenses: recurring().map(({ recurs = '', day: _, ...one }) => ({
        ...one,
        recurring_period: recurs,
      })),
    })),
  ];
}

/** How the business goes. */
export function reportAnswers(records: Records) {
  const { expenses, nodes, subscribers, units, faults, payments, invoices } = records;
  const withStatus = (start: string) =>
    subscribers.filter(one => one.service_status.startsWith(start)).length;

  return [
    on(calls.wispPnl, () => {
      const spent = expenses.filter(isRecent);
      const sales = collection(records).billed;
      const cost_of_sales = totalOf(spent.filter(one => one.category === 'bandwidth'));
      const other = totalOf(spent) - cost_of_sales;
      const net_profit = sales - cost_of_sales - other;
      return {
        sales,
        cost_of_sales,
        gross_profit: sales - cost_of_sales,
        expenses: other,
        net_profit,
        margin: percent(net_profit, sales),
      };
    }),
    on(calls.wispCollectionsReport, ({ period }) => {
      const came = payments.filter(isSince(period));
      const billed = totalOf(invoices.filter(one => isSince(period)(one) && !one.cancelled));
      return {
        collected: totalOf(came),
        billed,
        rate: percent(totalOf(came), billed),
        count: came.length,
        by_method: amounts(came, one => one.method).map(([method, amount]) => ({ method, amount })),
        by_month: byMonth(newest(came)),
      };
    }),
    on(calls.wispGrowth, () => ({
      total_subscribers: subscribers.length,
      active: withStatus('active'),
      terminated: withStatus('terminated'),
      series: counted(
        [...subscribers].sort((a, b) => b.joined.localeCompare(a.joined)),
        one => monthOf(one.joined),
      ).map(([month, joined]) => ({ month, joined })),
    })),
    on(calls.wispChurn, () => ({
      total_subscribers: subscribers.length,
      active: withStatus('active'),
      suspended: withStatus('suspended'),
      terminated: withStatus('terminated'),
      churn_rate: percent(withStatus('terminated'), subscribers.length),
      suspension_rate: percent(withStatus('suspended'), subscribers.length),
      by_reason: counted(records.suspensions, one => one.reason).map(([reason, count]) => ({
        reason,
        count,
      })),
    })),
    on(calls.wispEquipmentReport, () => ({
      total_units: units.length,
      deployed: units.filter(one => one.subscriber_id).length,
      in_stock: units.filter(one => !one.subscriber_id).length,
      written_off: units.filter(one => one.condition === 'written_off').length,
      total_cost: sum(units, one => one.purchase_cost),
      by_condition: counted(units, one => one.condition).map(([condition, count]) => ({
        condition,
        count,
      })),
      by_type: counted(units, one => one.type).map(([type, count]) => ({ type, count })),
    })),
    on(calls.wispNetworkReport, () => ({
      total_nodes: nodes.length,
      total_subscribers: sum(nodes, one => countOn(records, one.id)),
      total_upstream_cost: sum(nodes, one => one.upstream_cost),
      nodes: nodes.map(({ id, name, location, type, upstream_provider }) => ({
        id,
        name,
        location,
        type,
        subscribers: countOn(records, id),
        downtime_minutes_30d: downtimeOf(id),
        upstream_provider,
      })),
    })),
    on(calls.wispServiceReport, () => {
      const fixed = faults.filter(one => one.fixed);
      const days = sum(fixed, one => daysBetween(one.day, one.fixed ?? one.day));
      return {
        total_faults: faults.length,
        open: faults.length - fixed.length,
        resolved: fixed.length,
        escalated: faults.filter(one => one.status === 'escalated').length,
        avg_resolution_days: fixed.length ? Math.round((days / fixed.length) * 10) / 10 : 0,
        by_status: counted(faults, one => one.status).map(([status, count]) => ({
          status,
          count,
        })),
      };
    }),
  ];
}

/** What the business is set up with, and who did what. */
export function setupAnswers({ business, config, packages, audit, moment, log }: Records) {
  return [
    on(calls.wispConfig, () => ({
      business_name: '',
      owner_phone: '',
      city: '',
      ...business,
      ...config,
    })),
    on(calls.wispConfigSave, ({ business_name, owner_phone, city, ...rest }, who) => {
      const profile = { business_name, owner_phone, city };
      for (const [key, value] of Object.entries(profile))
        if (value !== undefined) Object.assign(business, { [key]: value });
      Object.assign(config, rest);
      log('settings', 'Settings changed', who.name);
      return {};
    }),
    on(calls.wispPackageSave, ({ id, ...entry }, who) => {
      if (!entry.name.trim()) refuse('A name is needed');
      if (id) Object.assign(byId(packages, id, 'package'), entry);
      else packages.push({ ...entry, id: nextId(packages) });
      log('package', `${entry.name}: ${money(entry.monthly_price)} a month`, who.name);
      return {};
    }),
    on(calls.wispAudit, () => ({
      count: audit.length,
      entries: [...audit]
        .sort((a, b) => b.at.localeCompare(a.at))
        .map(({ at, ...entry }) => ({ ...entry, when: moment(at) })),
    })),
  ];
}
