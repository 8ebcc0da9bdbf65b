/*
 * Answers the office calls of the bakery from the shared records. results only reads: resultOf
 * works out one period, and both the profit report and the dashboard take their figures from it,
 * so the two agree. books keeps what the office writes: expenses, margin targets and rates, and it
 * lists the audit. An expense recorded there counts in the next report, since nothing is stored in
 * between.
 */
import { formatDay, money, type Span, wholeMoney } from '../../src/kit/format';
import { TARGET } from '../../src/verticals/bakery/looks';
import {
  bakeryAudit,
  bakeryConfig,
  bakeryConfigSave,
  bakeryDashboard,
  bakeryExpenseRecord,
  bakeryExpenses,
  bakeryMarginTargetSave,
  bakeryMarginTargets,
  bakeryProfit,
  bakeryStock,
  CATEGORIES,
} from '../../src/verticals/bakery/office/calls';
import {
  byId,
  cents,
  day,
  isSame,
  nextId,
  now,
  on,
  percent,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';
import { isSince, isToday, type Records } from './records';

/** What is left at the end of the month, and why. */
export function results(records: Records) {
  const { expenses, targets, income } = records;

  /** Every report counts alike: what was sold, what went into the batches, what else was spent. */
  const resultOf = (period: Span) => {
    // One test for sales, expenses and batches, so that all figures cover the same span.
    const isIn = isSince(startOf(period));
    const sold = income().filter(isIn);
    const spent = expenses.filter(isIn);
    // Kept apart from the running costs: what the owner takes out lowers the cash but not the
    // profit.
    const drawn = totalOf(spent.filter(({ category }) => category === 'owner_drawings'));
    const revenue = totalOf(sold);
    const materials = cents(
      // What a filling costs is in the cake that it went into.
      sum(records.batches.filter(isIn), batch =>
        byId(records.recipes, batch.recipe_id).is_sub_recipe ? 0 : batch.cost,
      ),
    );
    const running = cents(totalOf(spent) - drawn);
    // With 1000 sold, 400 of materials and 350 spent, of which 100 was drawn, running costs are
    // 250 and the profit is 350.
    const profit = cents(revenue - materials - running);
    return { sold, spent, drawn, revenue, materials, running, profit };
  };

  // Worst margin first. Sub-recipes are left out, as their cost counts in what they go into.
  const belowTarget = () =>
    records.recipes
      .filter(recipe => !recipe.is_sub_recipe)
      .map(recipe => ({ ...recipe, margin: records.costing(recipe).margin_percent }))
      .filter(({ category, margin }) => {
        // A category without a target of its own falls back to TARGET, while a target of 0 is kept
        // as it is. A margin that just meets the target isn't listed.
        const target = targets.find(one => isSame(one.category, category));
        return margin < (target?.target_margin ?? TARGET);
      })
      .sort((a, b) => a.margin - b.margin);

  return [
    on(bakeryProfit, ({ period }) => {
      const { sold, spent, drawn, revenue, materials, running, profit } = resultOf(period);
      // Breaking even counts as a profit.
      const good = profit >= 0;
      // Revenue includes what is still owed, so the cash that came in has to be added up
      // separately.
      const came = totalOf(sold.filter(({ payment }) => payment !== 'not_paid'));
      // Parts that come to zero are dropped, so the split shows only what money went to.
      const split = [
        { k: 'Ingredients', amount: materials },
        ...CATEGORIES.map(({ value, label }) => ({
          k: label,
          amount: totalOf(spent.filter(({ category }) => category === value)),
        })),
      ].filter(({ amount }) => amount);
      // The whole for the shares is the sum of the parts, because the ingredients come from the
      // batches and aren't among the expenses.
      const all = totalOf(split);
      const share = (part: number) => `${percent(part, all, 0)}%`;
      // Baking alone isn't enough for has_data: it takes a sale or an expense. Costs are sent as
      // negative amounts.
      return {
        has_data: sold.length + spent.length > 0,
        pnl: [
          { label: 'Sales', amount: revenue, note: 'Paid or not, with what came in for orders' },
          { label: 'Ingredients', amount: -materials, note: 'What went into the batches' },
          { label: 'Gross profit', amount: cents(revenue - materials), bold: true },
          { label: 'Running costs', amount: -running, note: 'Wages, gas, rent and the rest' },
          {
            label: good ? 'Profit' : 'Loss',
            amount: profit,
            bold: true,
            color: good ? ('good' as const) : ('warn' as const),
          },
          { label: 'Owner drawings', amount: -drawn, note: 'Taken out, not a cost' },
        ],
        stats: [
          {
            k: 'Of every 100 shillings',
            v: `KSh ${percent(profit, revenue, 0)}`,
            sub: 'Stays as profit',
            ink: good ? 'good' : 'warn',
          },
          { k: 'Sales', v: String(sold.length), sub: 'Recorded' },
        ],
        expense_split: split.map(({ k, amount }) => ({
          k,
          v: wholeMoney(amount),
          pct: share(amount),
          w: share(amount),
        })),
        cash: [
          { k: 'Came in', v: money(came) },
          { k: 'Spent and taken out', v: money(all) },
        ],
      };
    }),
    on(bakeryDashboard, () => {
      // mtd_expenses takes in the materials, so revenue less expenses gives mtd_profit; drawings
      // are in neither.
      const month = resultOf('month');
      const due = records.dueNow();
      return {
        today_sales: totalOf(income().filter(isToday)),
        today_sale_count: income().filter(isToday).length,
        orders_due: due.length,
        below_margin_count: belowTarget().length,
        mtd_revenue: month.revenue,
        mtd_expenses: cents(month.materials + month.running),
        mtd_profit: month.profit,
        orders_due_list: due.map(({ customer_name, description, total_price }) => ({
          customer: customer_name,
          description,
          total: total_price,
        })),
        below_margin_list: belowTarget(),
      };
    }),
    on(bakeryStock, () => ({ items: records.ingredients })),
  ];
}

/** What was spent, who changed what, and what the bakery reckons with. */
export function books(records: Records) {
  const { expenses, targets } = records;
  return [
    on(bakeryExpenses, ({ days }) => {
      // Today is one of the days, so 7 reaches back to six days ago. The filter gives a new array,
      // so sorting leaves the stored order alone.
      const list = expenses.filter(isSince(day(days - 1))).sort((a, b) => b.at.localeCompare(a.at));
      return { expenses: list, total: totalOf(list) };
    }),
    on(bakeryExpenseRecord, entry => {
      // Put this way round, the test turns down NaN too, which `amount <= 0` would let through.
      if (!(entry.amount > 0)) refuse('Amount must be positive');
      const at = now();
      // date is the day written out, while `at` is what the list is sorted by. Both come after the
      // entry, as the id does, so it can't set them.
      expenses.push({ ...entry, id: nextId(expenses), date: formatDay(day()), at });
      return {};
    }),
    on(bakeryAudit, ({ limit, offset }) => ({
      entries: [...records.audit]
        .sort((a, b) => b.at.localeCompare(a.at))
        .slice(offset, offset + limit),
      total: records.audit.length,
    })),
    on(bakeryConfig, () => records.rates),
    on(bakeryConfigSave, rates => {
      // Changes the object in place, so whoever already holds the rates has the new ones.
      Object.assign(records.rates, rates);
      return {};
    }),
    on(bakeryMarginTargets, () => ({ targets })),
    on(
      bakeryMarginTargetSave,
      ({ category, target_margin }) => {
        // Keeps one target for each category: an existing one is changed and only a new category
        // adds an entry.
        const old = targets.find(one => isSame(one.category, category));
        if (old) old.target_margin = target_margin;
        else targets.push({ id: nextId(targets), category, target_margin });
        return {};
      },
      'category',
    ),
  ];
}
