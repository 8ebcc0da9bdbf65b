import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import * as calls from '../../src/verticals/waste/calls';
import { cents, day, nextId, on, type Profile, sum, totalOf } from '../practice';
import {
  checkAmount,
  GRACE_DAYS,
  isThisMonth,
  isToday,
  monthOf,
  newest,
  type Records,
  written,
} from './records';

const DAILY_WAGE = 900;

/** The day at a glance, what the crew earns, and what is left. */
export function officeAnswers(records: Records, profile: Profile) {
  const { staff, zones, households, pickups, expenses, trips, paid, rateOf, openBills } = records;

  /** The owner takes what is left, not a wage. */
  const payOf = ({ id, owner }: Person) => {
    const daily_wage = owner ? 0 : DAILY_WAGE;
    const own = pickups.filter(one => one.by === id && isThisMonth(one));
    const days_worked = new Set(own.map(({ date }) => date)).size;
    return { daily_wage, days_worked, total: daily_wage * days_worked };
  };
  const crewPay = () =>
    staff.filter(one => !one.owner).map(one => ({ name: one.name, ...payOf(one) }));
  const wages = () => sum(crewPay(), one => one.total);
  const feesOf = (list: typeof trips) => totalOf(list, ({ fee }) => fee);

  return [
    on(calls.wasteDashboard, () => ({
      stats: {
        total_households: households.length,
        zones: zones.length,
        today_collections: pickups.filter(isToday).length,
        today_money: totalOf(paid().filter(isToday)),
      },
      arrears_total: totalOf(households.flatMap(openBills)),
      zone_rates: zones.map(zone => ({ zone: zone.name, rate: rateOf(zone) })),
      alerts: records.missed(day(1)).map(({ since, household, zone, gate_ref }) => {
        const where = [household, zone, gate_ref].filter(Boolean).join(', ');
        return `Missed on ${since}: ${where}`;
      }),
    })),
    on(calls.wasteMyPay, (_, who) => payOf(who)),
    on(calls.wasteCrewPay, () => ({ month: monthOf(day()), total: wages(), crew: crewPay() })),

    on(calls.wasteDisposal, () => {
      const month = trips.filter(isThisMonth);
      return {
        this_month: { trips: month.length, fees: feesOf(month) },
        trips: newest(trips).map(({ id: _, ...trip }) => ({ ...trip, date: written(trip.date) })),
      };
    }),
    on(calls.wasteDisposalAdd, trip => {
      trips.push({ ...trip, id: nextId(trips), date: day() });
      return {};
    }),
    on(calls.wasteExpenses, (_, who) => ({
      this_month: totalOf(expenses.filter(isThisMonth)),
      expenses: newest(expenses)
        .filter(one => may('business', who) || isToday(one))
        .map(({ id: _, ...one }) => ({ ...one, date: written(one.date) })),
    })),
    on(calls.wasteExpenseAdd, entry => {
      checkAmount(entry.amount);
      expenses.push({ ...entry, id: nextId(expenses), date: day() });
      return {};
    }),
    on(calls.wasteProfit, () => {
      const revenue = totalOf(paid().filter(isThisMonth));
      const spent = (category: string) =>
        totalOf(expenses.filter(one => one.category === category && isThisMonth(one)));
      const expenses_by_category = {
        fuel: spent('fuel'),
        disposal: feesOf(trips.filter(isThisMonth)),
        wages: wages(),
        maintenance: spent('maintenance'),
        other: spent('other'),
      };
      const total_expenses = totalOf(Object.values(expenses_by_category), amount => amount);
      return {
        period: monthOf(day()),
        revenue,
        expenses_by_category,
        total_expenses,
        net: cents(revenue - total_expenses),
      };
    }),
    on(calls.wasteSettings, () => ({
      business: profile,
      billing_day: 1,
      grace_days: GRACE_DAYS,
      daily_wage: DAILY_WAGE,
    })),
  ];
}
