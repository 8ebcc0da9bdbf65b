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
import { amountOf, type Records } from './records';
import type { Training } from './training';

/** What the running memberships bring in a month, plan by plan. */
export function mrrOf({ plans, members, isActive, termsOf }: Records) {
  const running = members
    .filter(isActive)
    .flatMap(member => termsOf(member).find(({ to }) => to >= today()) ?? []);
  const rows = plans
    .map(({ id, name, duration_months }) => {
      const agreed = running.filter(({ plan_id }) => plan_id === id);
      const mrr = cents(sum(agreed, ({ price }) => price) / duration_months);
      const monthly_equivalent = cents(mrr / agreed.length);
      return { name, members: agreed.length, monthly_equivalent, mrr };
    })
    .filter(({ members }) => members);
  return { total_mrr: totalOf(rows, ({ mrr }) => mrr), plans: rows };
}

export function money(records: Records, training: Training) {
  const { staff, income, expenses, goods, terms } = records;
  const shifts: calls.Shift[] = [];

  const takenBy = (method: Method, list = during(income, one => one.at, today())) =>
    totalOf(list, ({ parts }) => sum(parts, ([way, amount]) => (way === method ? amount : 0)));

  return [
    on(calls.gymShiftClose, (_, who) => {
      const lines = during(income, one => one.at, today()).filter(amountOf);
      return {
        cash_total: takenBy('cash'),
        mpesa_total: takenBy('mpesa'),
        card_total: takenBy('card'),
        bank_total: takenBy('bank'),
        grand_total: totalOf(lines, amountOf),
        payment_count: lines.filter(one => amountOf(one) > 0).length,
        staff_name: who.name,
        lines: lines
          .map(one => ({
            id: one.id,
            member_name: one.who,
            plan: one.what,
            payment_method: one.method,
            amount: amountOf(one),
          }))
          .reverse(),
      };
    }),
    on(calls.gymShifts, () => ({ shifts, staff: staff.map(({ name }) => name) })),
    on(
      calls.gymShiftSave,
      shift => {
        const last = shifts[0]?.closed_at ?? '';
        const since = during(income, one => one.at, today()).filter(({ at }) => at > last);
        const expected_cash = cents(shift.opening_float + takenBy('cash', since));
        const closed_at = now();
        shifts.unshift({ ...shift, id: nextId(shifts), closed_at, expected_cash });
        return { expected_cash };
      },
      'staff_name',
      'shift',
    ),

    on(
      calls.gymRefund,
      ({ member_id, amount, payment_method: method, reason_notes, reason, pro_rated }, who) => {
        const member = records.memberOf(member_id);
        const new_expiry_date = records.payBack(member, amount, pro_rated);
        const parts: [Method, number][] = [[method, -amount]];
        records.receive({ who: member.name, what: 'Refund', member_id, method, parts });
        records.write(
          'refund',
          `${inShillings(amount)} to ${member.name}`,
          reason_notes || humanize(reason),
          who.name,
        );
        return { new_expiry_date };
      },
    ),

    on(calls.gymMrr, () => mrrOf(records)),
    on(calls.gymProfit, ({ period }) => {
      const from = startOf(period);
      const total_sales = records.revenue(from);
      const cost_of_sales = cents(
        sum(
          during(goods, one => one.at, from),
          one => one.cost,
        ) + training.commission(from),
      );
      const gross_profit = cents(total_sales - cost_of_sales);
      const total_expenses = totalOf(during(expenses, from), one => one.amount);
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
        const first = startOf('month', i + 1 - months);
        const last = addDays(startOf('month', i + 2 - months), -1);
        const begun = during(terms, ({ from }) => from, first, last);
        // Who did not renew should have paid on the day after the last one.
        const left = records.members.filter(one => !one.cancelled && !records.isActive(one));
        const ended = left.flatMap(one => records.termsOf(one).at(-1) ?? []);
        const stopped = during(ended, ({ to }) => addDays(to, 1), first, last);
        const billed = totalOf([...begun, ...stopped], ({ price }) => price);
        const collected = totalOf(begun, ({ paid }) => paid);
        const month = formatDay(first, { month: 'short', year: 'numeric' });
        return { month, rate: billed ? percent(collected, billed) : 100, collected, billed };
      }),
    })),

    on(calls.gymExpenses, ({ days }) => ({
      expenses: during(expenses, day(days - 1)),
    })),
    on(
      calls.gymExpenseSave,
      ({ category, amount, description, recurring }) => {
        if (!(amount > 0)) refuse('Enter an amount above 0');
        const id = nextId(expenses);
        expenses.unshift({ id, category, amount, description, recurring, date: today() });
        return {};
      },
      'category',
    ),
  ];
}
