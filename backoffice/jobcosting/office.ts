/*
 * Answers the owner's calls: customers, costs against prices, profit, staff rates and settings.
 * Totals are worked out from the shared jobs and payments on each call, with the cost rules of
 * records.ts. Saving settings is the one change made here.
 */
import { type Person, roleIn } from '../../src/core/staff';
import { addDays } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import {
  jobBelowQuote,
  jobCustomer,
  jobCustomers,
  jobProfit,
  jobProfitability,
  jobSettings,
  jobSettingsSave,
  jobStaff,
} from '../../src/verticals/jobcosting/calls';
import { byId, on, type Profile, refuse, startOf, sum, totalOf } from '../practice';
import { actualCost, isBelow, marginIn, type Records } from './records';

/** What the owner looks at, and the rules of the workshop. */
export function office(records: Records, staff: Person[], profile: Profile) {
  const { customers, jobs, rates, settings, paidOn, balanceOf, completed, figures, rowOf } =
    records;

  return [
    on(jobCustomers, ({ search }) => ({
      customers: customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(customer => {
          // A customer without jobs still gets a row, with no last job date. Sorting the dates as
          // text works only while day strings sort in date order.
          const own = jobs.filter(one => one.customer_id === customer.id);
          return {
            ...customer,
            jobs_count: own.length,
            total_spent: totalOf(own, paidOn),
            last_job_date: own
              .map(one => one.created)
              .sort()
              .at(-1),
          };
        }),
    })),
    on(jobCustomer, ({ id }) => {
      const customer = byId(customers, id, 'customer');
      // `total_spent` counts payments on jobs in whatever state, cancelled ones too, while
      // `outstanding` leaves out quoted and cancelled jobs.
      const own = jobs.filter(one => one.customer_id === customer.id);
      return {
        customer,
        total_spent: totalOf(own, paidOn),
        outstanding: totalOf(own, balanceOf),
        jobs: own.toReversed().map(rowOf),
      };
    }),
    on(jobBelowQuote, () => ({
      jobs: jobs
        .filter(isBelow)
        .toReversed()
        .map(job => ({
          ...rowOf(job),
          actual_cost: actualCost(job),
          margin_pct: marginIn(job),
        })),
    })),
    on(jobProfitability, ({ period }) => {
      const list = completed(startOf(period)).toReversed();
      // A plain average of the jobs' margins, not weighted by price, to one decimal: 30 and 25.5
      // give 27.8. The check for an empty list avoids dividing by 0.
      return {
        avg_margin: list.length ? Math.round((sum(list, marginIn) / list.length) * 10) / 10 : 0,
        below_quote_count: list.filter(isBelow).length,
        jobs: list.map(job => ({
          ...rowOf(job),
          quoted: job.quoted_price,
          actual_cost: actualCost(job),
          margin_pct: marginIn(job),
        })),
      };
    }),
    on(jobProfit, ({ period }) => {
      // The prior period ends the day before this one starts, so that no day is counted in both.
      const { sums, breakdown } = figures(startOf(period));
      return {
        ...sums,
        expenses_breakdown: breakdown,
        prior_period: figures(startOf(period, -1), addDays(startOf(period), -1)).sums,
      };
    }),
    on(jobStaff, () => ({
      staff: staff.map(one => ({
        id: one.id,
        name: one.name,
        role: one.role ?? roleIn(one, 'jobcosting'),
        hourly_rate: rates[one.id],
      })),
    })),
    on(jobSettings, () => ({ ...settings, business_name: profile.business_name })),
    on(jobSettingsSave, entry => {
      if (entry.day_rollover > 23) refuse('The rollover hour is from 0 to 23');
      // Changes the shared object in place, so later reads see it, and keys missing from the entry
      // keep their value. The business name is read from the profile, which wins over one stored
      // here.
      Object.assign(settings, entry);
      return { done: true };
    }),
  ];
}
