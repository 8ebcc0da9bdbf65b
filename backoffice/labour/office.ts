/*
 * Answers the owner's questions on margin, staffing, debts and headcount, and saves the settings.
 * The figures are worked out from marks, bills and deployments at each call and none is stored.
 * Two helpers carry most of it: margins feeds the dashboard, the margin list and the profit, while
 * staffing feeds the alerts and the headcount.
 */
import type { Span } from '../../src/verticals/labour/attendance/calls';
import {
  labourAlerts,
  labourCollection,
  labourDashboard,
  labourHeadcount,
  labourMargin,
  labourProfit,
  labourSaveConfig,
} from '../../src/verticals/labour/office/calls';
import { day, during, on, type Profile, percent, startOf, sum, totalOf } from '../practice';
import type { Records } from './records';

/** What the owner looks at, and the rules of the business. */
export function office(records: Records, profile: Profile) {
  const { sites, workers, marks, bills, deployed, billed, slipsFor, invoiceOf } = records;

  /** What each site's work is billed at, and what it costs. */
  const margins = ({ period_start, period_end }: Span) =>
    sites.map(site => {
      // Picked by date alone, billed or not, so invoiced is what the work is worth at the site's
      // rates and may differ from the invoices made.
      const work = during(marks, period_start, period_end).filter(one => one.site_id === site.id);
      const { guard_amount, cleaner_amount } = billed(site, work);
      const invoiced = guard_amount + cleaner_amount;
      const slips = slipsFor(work);
      const worker_cost = sum(slips, ({ gross_pay }) => gross_pay);
      // Only the employer's share is added; the worker's share is already inside the gross pay.
      const statutory_cost = sum(slips, one => one.nssf_employer + one.housing_employer);
      // A guard billed at 40000 and paid 24000 for a full month leaves 40000 - 24000 - 1800 =
      // 14200, or 35.5%.
      const margin = invoiced - worker_cost - statutory_cost;
      return {
        client_name: site.client_name,
        site_name: site.name,
        invoiced,
        worker_cost,
        statutory_cost,
        margin,
        margin_pct: percent(margin, invoiced),
      };
    });

  // Guards and cleaners are added up here; the board in people.ts keeps them apart.
  const staffing = () =>
    sites.map(({ id, name, guard_count, cleaner_count }) => ({
      site_id: id,
      site_name: name,
      deployed: deployed(id).length,
      required: guard_count + cleaner_count,
    }));
  const alerts = () =>
    staffing()
      .filter(({ deployed, required }) => deployed < required)
      .map(({ site_id, site_name, deployed, required }) => ({
        type: 'understaffed',
        site_id,
        message: `${site_name} has ${deployed} of ${required} people`,
      }));

  return [
    on(labourDashboard, () => {
      // Collected goes by the date of the payment, whichever month the invoice is for.
      const payments = bills.flatMap(bill => bill.payments);
      return {
        deployed: deployed().length,
        present_today: marks.filter(one => one.date === day() && one.status !== 'absent').length,
        sites: sites.length,
        revenue_this_month: sum(
          margins({ period_start: startOf('month'), period_end: day() }),
          ({ invoiced }) => invoiced,
        ),
        collected: totalOf(during(payments, startOf('month'))),
        owed: totalOf(bills.map(invoiceOf), ({ balance }) => balance),
        alerts: alerts(),
      };
    }),
    on(labourAlerts, alerts),
    on(labourMargin, margins),
    on(labourProfit, span => {
      // The percentage comes from the sums, so large sites weigh more: 14200 of 40000 and 1000 of
      // 10000 make 30.4%, not the mean of 35.5 and 10.
      const list = margins(span);
      const revenue = sum(list, ({ invoiced }) => invoiced);
      const gross_profit = sum(list, ({ margin }) => margin);
      return {
        revenue,
        worker_cost: sum(list, ({ worker_cost }) => worker_cost),
        statutory_cost: sum(list, ({ statutory_cost }) => statutory_cost),
        gross_profit,
        margin_pct: percent(gross_profit, revenue),
      };
    }),
    on(labourCollection, ({ period_start, period_end }) => {
      // The date is the day an invoice was made, not the period it covers. Money paid on it later
      // still counts.
      const made = during(bills, period_start, period_end).map(invoiceOf);
      const rate = (list: typeof made) => {
        const billed = totalOf(list, ({ total }) => total);
        const collected = totalOf(list, ({ paid_amount }) => paid_amount);
        return { billed, collected, rate_pct: percent(collected, billed) };
      };
      const by_client = [...new Set(made.map(({ client_name }) => client_name))].map(name => ({
        name,
        ...rate(made.filter(({ client_name }) => client_name === name)),
      }));
      return { ...rate(made), by_client };
    }),
    on(labourHeadcount, () => {
      const here = workers.filter(({ status }) => status !== 'exited');
      // One helper serves both groupings because no type shares its word with a status. The
      // starting workers give 13 + 9 by type and 19 + 2 + 1 by status, 22 either way.
      const count = (word: string) =>
        here.filter(({ type, status }) => type === word || status === word).length;
      return {
        total: here.length,
        by_type: { security: count('security'), cleaning: count('cleaning') },
        by_status: {
          active: count('active'),
          relief: count('relief'),
          suspended: count('suspended'),
        },
        by_site: staffing(),
      };
    }),
    on(labourSaveConfig, entry => Object.assign(profile, entry)),
  ];
}
