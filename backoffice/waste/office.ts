/*
 * Answers the calls about money: fees coming in, debts, the crew's pay, expenses and the month's
 * result. The list of who owes feeds both the dashboard and the arrears, and the crew's pay feeds
 * both its own screen and the wages in the profit, so those figures agree. Pay is derived from the
 * pickups, with no separate record of hours. Taking a payment and writing invoices are the two
 * calls that change the books.
 */
import type { Person } from '../../src/core/staff';
import { daysBetween } from '../../src/kit/format';
import * as calls from '../../src/verticals/waste/calls';
import { cents, day, on, type Profile, refuse, sum, totalOf } from '../practice';
import {
  GRACE_DAYS,
  isThisMonth,
  isToday,
  monthOf,
  newest,
  type Records,
  written,
} from './records';

/**
 * One rate for everybody but the owner. Pay is worked out from it at reading time, so a new rate
 * applies to the whole current month.
 */
const DAILY_WAGE = 900;

/** The fees, the crew's pay and what is left. */
export function officeAnswers(records: Records, profile: Profile) {
  const { staff, zones, households, bills, payments, pickups, expenses } = records;
  const { householdOf, whose, byZone, billsOf, balanceOf, monthsOverdue, lineOf, rateOf } = records;

  // A function and not a stored list, so each call sees the latest payments. The dashboard takes
  // its alerts from here, for households with more than 2 months overdue, that is from the third
  // on.
  const owing = () =>
    households
      .map(one => {
        const { id, name, zone, balance } = lineOf(one);
        return { id, name, zone, balance, months_overdue: monthsOverdue(one) };
      })
      .filter(({ balance }) => balance > 0)
      .sort((a, b) => b.balance - a.balance);
  // Without a list it adds up everybody who owes; the arrears by zone pass in their own part.
  const owed = (list = owing()) => totalOf(list, one => one.balance);
  const rates = () => zones.map(zone => ({ zone: zone.name, rate: rateOf(zone) }));

  /** The owner takes what is left, not a wage. */
  const payOf = ({ id, owner }: Person) => {
    const daily_wage = owner ? 0 : DAILY_WAGE;
    const own = pickups.filter(one => one.by === id && isThisMonth(one));
    // The set keeps each date once, so a day counts the same with one pickup or twenty. Pickups on
    // three dates make 3 days, and 3 * 900 = 2700.
    const days_worked = new Set(own.map(({ date }) => date)).size;
    return { daily_wage, days_worked, total: daily_wage * days_worked };
  };
  const crewPay = () =>
    staff.filter(one => !one.owner).map(one => ({ name: one.name, ...payOf(one) }));
  // Without a category all expenses are listed. Sorting comes before the dates are turned into
  // text.
  const spentOn = (category?: string) =>
    newest(expenses)
      .filter(one => !category || one.category === category)
      .map(one => ({ ...one, date: written(one.date) }));

  return [
    on(calls.wasteDashboard, () => ({
      stats: {
        total_households: households.length,
        zones: zones.length,
        today_collections: pickups.filter(isToday).length,
        today_money: totalOf(payments.filter(isToday)),
      },
      arrears_total: owed(),
      zone_rates: rates(),
      alerts: owing()
        .filter(one => one.months_overdue > 2)
        .map(one => `${one.name}, ${one.zone}: ${one.months_overdue} months overdue`),
    })),

    on(calls.wastePayment, ({ client_ref: _, ...entry }) => {
      const one = householdOf(entry.household_id);
      // Written as a negated test so that NaN is refused as well; a test for amount <= 0 would let
      // it through.
      if (!(entry.amount > 0)) refuse('The amount must be more than 0');
      records.pay({ ...entry, date: day() });
      return { household_balance: balanceOf(one) };
    }),
    on(calls.wasteMoney, () => {
      const today = newest(payments.filter(isToday));
      return {
        total: totalOf(today),
        payments: today.map(({ id, household_id, date, ...payment }) => ({
          ...whose(household_id),
          ...payment,
        })),
      };
    }),
    on(calls.wasteArrears, () => ({
      total: owed(),
      by_zone: byZone(name => owed(owing().filter(({ zone }) => zone === name))),
      households: owing(),
    })),
    on(calls.wasteAging, () => {
      // Settled bills are in this list too, but they add nothing, because the sum is over what is
      // still open of each.
      const open = households.flatMap(billsOf);
      // Age is counted in days from the bill's date, both ends included, so day 30 and day 31 fall
      // in neighbouring buckets.
      const between = (from: number, to = Number.POSITIVE_INFINITY) => {
        const isIn = (age: number) => age >= from && age <= to;
        return totalOf(
          open.filter(({ date }) => isIn(daysBetween(date, day()))),
          one => one.open,
        );
      };
      return {
        '0-30 days': between(0, 30),
        '31-60 days': between(31, 60),
        '61-90 days': between(61, 90),
        'over 90 days': between(91),
      };
    }),
    on(calls.wasteRates, () => ({ zones: rates() })),
    on(calls.wasteInvoice, () => {
      // A bill dated in the current month blocks another one. Running the call twice in a month
      // therefore bills nobody twice, and a household added in between is still picked up.
      const isBilled = ({ id }: { id: number }) =>
        bills.filter(isThisMonth).some(one => one.household_id === id);
      const due = households.filter(one => !isBilled(one));
      for (const one of due) records.bill(one, day());
      return { month: monthOf(day()), invoices: due.length };
    }),
    on(calls.wasteRemind, () => ({
      sent: households.filter(one => one.phone && monthsOverdue(one)).length,
    })),

    on(calls.wasteMyPay, (_, who) => payOf(who)),
    on(calls.wasteCrewPay, () => ({ month: monthOf(day()), crew: crewPay() })),
    on(calls.wasteDisposal, () => ({ trips: spentOn('disposal') })),
    on(calls.wasteExpenses, () => ({ expenses: spentOn() })),
    on(calls.wasteProfit, () => {
      // Counts money received this month, whichever month it pays for; bills that are still open
      // are not revenue.
      const revenue = totalOf(payments.filter(isThisMonth));
      const expenses_by_category: Record<string, number> = {
        wages: sum(crewPay(), one => one.total),
      };
      // Each category starts at 0 when first met. An expense filed under "wages" would be added to
      // the crew's pay computed above.
      for (const { category, amount } of expenses.filter(isThisMonth))
        expenses_by_category[category] = cents((expenses_by_category[category] ?? 0) + amount);
      // The values are plain numbers, so totalOf is told to take each as its own amount.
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
