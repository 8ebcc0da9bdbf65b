/*
 * Answers the gym's money screens: shifts, refunds, recurring revenue, profit, collection rate and
 * expenses. The figures are worked out at each call from the shared tables, so a payment or refund
 * received elsewhere counts at once. Refunds are income below 0, which lets the same sums serve
 * for takings and for what was given back. Only the saved shifts live in this closure.
 */
import { addDays, formatDay, humanize, money as inShillings, today } from '../../src/kit/format';
import type { Method } from '../../src/verticals/gym/calls';
import * as calls from '../../src/verticals/gym/money/calls';
import {
  cents,
  day,
  during,
  nextId,
  now,
  on,
  percent,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';
import type { Records } from './records';

/** What the running memberships bring in a month, plan by plan. */
export function mrrOf({ plans, members }: Records) {
  // Three members on a 9,500 plan of three months make 28,500 / 3 = 9,500 a month, or about
  // 3,166.67 each.
  const rows = plans
    .map(({ id, name, duration_months }) => {
      // Uses the price agreed at the last renewal, so a new plan price changes nothing until a
      // member renews. A term ending today still counts.
      const agreed = members.filter(one => one.plan_id === id && one.expiry_date >= today());
      const mrr = cents(sum(agreed, ({ price }) => price) / duration_months);
      // With no members this is 0 / 0; the filter drops such a row before the total is taken.
      const monthly_equivalent = cents(mrr / agreed.length);
      return { name, members: agreed.length, monthly_equivalent, mrr };
    })
    .filter(({ members }) => members);
  return { total_mrr: totalOf(rows, ({ mrr }) => mrr), plans: rows };
}

export function money(records: Records) {
  const { income, expenses, goods, plans, members } = records;
  const shifts: calls.Shift[] = [];

  return [
    on(calls.gymShiftClose, (_, who) => {
      const lines = during(income, one => one.at, today());
      // A split payment counts under both of its ways but stays one line: 3,500 may add 2,000 to
      // cash and 1,500 to M-Pesa.
      const parts = lines.flatMap(one => one.parts ?? [[one.payment_method, one.amount] as const]);
      const takenBy = (method: Method) =>
        totalOf(parts, ([way, amount]) => (way === method ? amount : 0));
      return {
        cash_total: takenBy('cash'),
        mpesa_total: takenBy('mpesa'),
        card_total: takenBy('card'),
        bank_total: takenBy('bank'),
        grand_total: totalOf(lines),
        payment_count: lines.filter(({ amount }) => amount > 0).length,
        staff_name: who.name,
        lines: lines.map(one => ({ ...one, member_name: one.who, plan: one.what })).reverse(),
      };
    }),
    on(calls.gymShifts, () => ({ shifts })),
    on(
      calls.gymShiftSave,
      shift => {
        // The id and closing time come after the spread, so they win over anything sent along.
        shifts.unshift({ ...shift, id: nextId(shifts), closed_at: now() });
        return {};
      },
      'staff_name',
      'shift',
    ),

    on(calls.gymRefund, ({ member_id, amount, reason_notes, reason }, who) => {
      const { name } = records.memberOf(member_id);
      // Income lines carry a name, not a member id. Earlier refunds lower this sum: after 3,500
      // paid and 1,000 returned, 2,500 is left to give back.
      const paid = totalOf(income.filter(one => one.who === name));
      if (amount > paid) refuse(`Only ${inShillings(paid)} can go back to ${name}`);
      records.receive({ who: name, what: 'Refund', payment_method: 'cash', amount: -amount });
      const detail = reason_notes || humanize(reason);
      records.write('refund', `${inShillings(amount)} to ${name}`, detail, who.name);
      return {};
    }),

    on(calls.gymMrr, () => mrrOf(records)),
    on(calls.gymProfit, ({ period }) => {
      const from = startOf(period);
      const total_sales = records.revenue(from);
      const cost_of_sales = totalOf(during(goods, one => one.at, from));
      const gross_profit = cents(total_sales - cost_of_sales);
      const total_expenses = totalOf(during(expenses, from));
      const net_profit = cents(gross_profit - total_expenses);
      return {
        total_sales,
        cost_of_sales,
        gross_profit,
        gross_margin_pct: percent(gross_profit, total_sales),
        total_expenses,
        net_profit,
        net_margin_pct: percent(net_profit, total_sales),
      };
    }),
    on(calls.gymCollectionRate, ({ months }) => ({
      bars: Array.from({ length: months }, (_, i) => {
        // The oldest month comes first: for three months the offsets are -2, -1 and 0. The last
        // day is the one before the next month begins.
        const first = startOf('month', i + 1 - months);
        const last = addDays(startOf('month', i + 2 - months), -1);
        const paid = during(income, one => one.at, first, last);
        const collected = totalOf(paid.filter(({ what }) => plans.some(one => one.name === what)));
        // Who did not renew should have paid on the day after the last one.
        const stopped = members.filter(one => one.expiry_date < today());
        // A term that ended on 31 May was due on 1 June and so is missing from June, at the
        // member's last price.
        const missing = during(stopped, one => addDays(one.expiry_date, 1), first, last);
        // With 14,000 collected and 3,500 missing, 17,500 was billed and the rate is 80.
        const billed = cents(collected + totalOf(missing, ({ price }) => price));
        const month = formatDay(first, { month: 'short', year: 'numeric' });
        return { month, rate: billed ? percent(collected, billed) : 100, collected, billed };
      }),
    })),

    on(calls.gymExpenses, ({ days }) => ({
      expenses: during(expenses, day(days - 1)),
    })),
    on(
      calls.gymExpenseSave,
      expense => {
        // Written as a negation so that a missing amount or NaN is refused as well.
        if (!(expense.amount > 0)) refuse('Enter an amount above 0');
        expenses.unshift({ ...expense, id: nextId(expenses), date: today() });
        return {};
      },
      'category',
    ),
  ];
}
