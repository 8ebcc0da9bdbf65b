import { plural } from '../../src/kit/format';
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
import { day, on, type Profile, percent, refuse, startOf, sum } from '../practice';
import { daysOf, onTop, type Records, worth } from './records';

/** What the owner looks at, and the rules of the business. */
export function office(records: Records, profile: Profile) {
  const { sites, workers, marks, siteOf, workerOf, running, board, within, clients } = records;
  const month = () => ({ period_start: startOf('month'), period_end: day() });

  /** What each site's work is worth to the company, billed or not yet, and what it costs. */
  const margins = (span: Span) =>
    sites.flatMap(site => {
      const list = within(span)
        .filter(({ site_id }) => site_id === site.id)
        .map(mark => ({ mark, days: daysOf(mark) }));
      if (!list.length) return [];
      const of = (type: string) => list.filter(({ mark }) => workerOf(mark).type === type);
      const invoiced =
        worth(site.guard_rate, of('security')) + worth(site.cleaner_rate, of('cleaning'));
      const pay = workers.map(({ id, monthly_gross }) =>
        worth(
          monthly_gross,
          list.filter(({ mark }) => mark.worker_id === id),
        ),
      );
      const worker_cost = sum(pay, gross => gross);
      const statutory_cost = sum(pay, onTop);
      const margin = invoiced - worker_cost - statutory_cost;
      return [
        {
          client_name: site.client_name,
          site_name: site.name,
          invoiced,
          worker_cost,
          statutory_cost,
          margin,
          margin_pct: percent(margin, invoiced),
        },
      ];
    });

  /** What could be collected in a period is what came in and what is still owed. */
  const collection = ({ period_start, period_end }: Span) =>
    clients().map(({ name, invoices }) => {
      const collected = sum(
        invoices.flatMap(({ payments }) => payments),
        ({ date, amount }) => (date >= period_start && date <= period_end ? amount : 0),
      );
      const billed = collected + sum(invoices, ({ balance }) => balance);
      return { name, billed, collected, rate_pct: percent(collected, billed) };
    });

  const alerts = () =>
    board()
      .filter(({ gap_guards, gap_cleaners }) => gap_guards || gap_cleaners)
      .map(({ site_id, site_name, gap_guards, gap_cleaners }) => {
        const gaps = [
          gap_guards && plural(gap_guards, 'guard'),
          gap_cleaners && plural(gap_cleaners, 'cleaner'),
        ].filter(Boolean);
        return {
          type: 'Understaffed',
          site_id,
          message: `${site_name} is short of ${gaps.join(' and ')}`,
        };
      });

  return [
    on(labourDashboard, () => {
      const money = collection(month());
      return {
        deployed: running().length,
        present_today: marks.filter(one => one.date === day() && one.status !== 'absent').length,
        sites: sites.length,
        revenue_this_month: sum(margins(month()), ({ invoiced }) => invoiced),
        collected: sum(money, ({ collected }) => collected),
        owed: sum(money, ({ billed, collected }) => billed - collected),
        alerts: alerts(),
      };
    }),
    on(labourAlerts, alerts),
    on(labourMargin, margins),
    on(labourProfit, span => {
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
    on(labourCollection, span => {
      const by_client = collection(span).filter(({ billed }) => billed);
      const billed = sum(by_client, one => one.billed);
      const collected = sum(by_client, one => one.collected);
      return { rate_pct: percent(collected, billed), billed, collected, by_client };
    }),
    on(labourHeadcount, () => {
      const here = workers.filter(({ status }) => status !== 'exited');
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
        by_site: sites.map(site => ({
          site_name: site.name,
          deployed: running().filter(one => siteOf(one) === site).length,
          required: site.guard_count + site.cleaner_count,
        })),
      };
    }),

    on(labourSaveConfig, entry => {
      const { payroll_run_day: run = 1 } = entry;
      if (run !== null && !(run >= 1 && run <= 28)) refuse('The payroll run day is from 1 to 28');
      Object.assign(profile, entry);
      return {};
    }),
  ];
}
