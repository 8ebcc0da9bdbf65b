import { may } from '../../src/api/rights';
import { formatDay, formatTime, money } from '../../src/kit/format';
import {
  bakeryBatch,
  bakeryBatchLog,
  bakeryMyRecipes,
  bakeryOrderDeposit,
  bakeryOrderSave,
  bakeryOrderStatus,
  bakeryOrders,
  bakeryProductionList,
  bakeryWaste,
  bakeryYieldReport,
  NEXT,
} from '../../src/verticals/bakery/production/calls';
import { byId, cents, day, nextId, on, percent, refuse, sum, totalOf } from '../practice';
import { isSince, isToday, type Records } from './records';

/** Orders, from the deposit to the counter, and what is to be baked for them. */
export function ordering(records: Records) {
  const { orders, depositOf } = records;
  const products = records.recipes.filter(recipe => !recipe.is_sub_recipe);
  const open = () => orders.filter(({ status }) => status !== 'delivered');
  const dueToday = () => open().filter(({ due_date }) => due_date <= day());
  return [
    on(bakeryOrders, () => ({
      orders: [...orders].sort(
        (a, b) =>
          Number(a.status === 'delivered') - Number(b.status === 'delivered') ||
          a.due_date.localeCompare(b.due_date),
      ),
      stats: {
        due_today: dueToday().length,
        open: open().length,
        deposits: totalOf(open(), depositOf),
        balance: totalOf(open(), order => order.total_price - depositOf(order)),
      },
    })),
    on(
      bakeryOrderSave,
      ({ id, payment = 'cash', ...entry }, who) => {
        const old = id ? byId(orders, id, 'order') : undefined;
        if (old && !may('day', who)) refuse('Ask a supervisor to change an order');
        const before = old ? depositOf(old) : 0;
        const deposit_amount = entry.deposit_amount ?? before;
        if (!(entry.total_price > 0)) refuse('What does the order cost?');
        if (deposit_amount > entry.total_price) refuse('The deposit is more than the order costs');
        if (
          old?.status === 'delivered' &&
          (old.total_price !== entry.total_price || before !== deposit_amount)
        )
          refuse('This order was handed over: its price and deposit stay');
        const order = {
          status: 'confirmed' as const,
          ...old,
          ...entry,
          customer_name: records.nameOf(entry.customer_name),
          deposit_amount,
          deposit_paid: deposit_amount > 0,
          id: old?.id ?? nextId(orders),
        };
        records.payAhead(cents(deposit_amount - before), payment, who.name);
        if (old) Object.assign(old, order);
        else orders.push(order);
        return { id: order.id };
      },
      'customer_name',
      'due_date',
    ),
    on(bakeryOrderStatus, ({ id, status, rest = 0, payment = 'not_paid' }, who) => {
      const order = byId(orders, id, 'order');
      if (NEXT[order.status] !== status) refuse('Somebody has moved this order on already');
      const left = cents(order.total_price - depositOf(order));
      if (status === 'delivered' && rest !== left) refuse(`${money(left)} is left to pay now`);
      order.status = status;
      if (status === 'delivered') records.handOver(order, payment, who.name);
      return {};
    }),
    on(bakeryOrderDeposit, ({ id, amount, payment }, who) => {
      const order = byId(orders, id, 'order');
      if (order.deposit_paid) refuse('The deposit was recorded already');
      if (order.status === 'delivered') refuse('This order was delivered');
      if (!(amount > 0 && amount <= order.total_price)) refuse('That is no deposit for this order');
      Object.assign(order, { deposit_amount: amount, deposit_paid: true });
      records.payAhead(amount, payment, who.name);
      return {};
    }),
    on(bakeryProductionList, () => {
      const due = dueToday();
      // An order is for the product that its description names, or for something of its own.
      const productOf = (description: string) =>
        products.find(({ name }) => description.toLowerCase().includes(name.toLowerCase()))?.name ??
        description;
      const names = [...new Set(due.map(order => productOf(order.description)))];
      return {
        date: formatDay(day()),
        total_orders: due.length,
        items: names.map(product => {
          const its = due.filter(order => productOf(order.description) === product);
          const customers = [...new Set(its.map(order => order.customer_name))];
          return {
            product,
            order_count: its.length,
            customers,
            orders: its.map(order => order.description),
          };
        }),
      };
    }),
  ];
}

/** What came out of the oven, and what was thrown away. */
export function baking(records: Records) {
  const { recipes, batches, waste } = records;
  const recipeOf = (id: number) => byId(recipes, id, 'recipe');
  return [
    on(bakeryYieldReport, () => ({
      recipes: recipes
        .map(recipe => {
          const its = batches.filter(batch => batch.recipe_id === recipe.id);
          const total_actual = sum(its, batch => batch.units);
          // What was begun came in whole batches. A few more than planned are no batch of their own.
          const total_batches = sum(its, ({ units }) =>
            Math.max(1, Math.ceil(units / recipe.batch_yield - 0.1)),
          );
          const total_expected = total_batches * recipe.batch_yield;
          return {
            recipe: recipe.name,
            yield_pct: percent(total_actual, total_expected),
            total_expected,
            total_actual,
            waste_units: sum(
              waste.filter(one => one.recipe_id === recipe.id),
              one => one.quantity,
            ),
            total_batches,
          };
        })
        .filter(({ total_batches }) => total_batches)
        .sort((a, b) => a.yield_pct - b.yield_pct),
    })),
    on(bakeryMyRecipes, () => {
      const today = batches.filter(isToday);
      const list = recipes.map(recipe => {
        const last = today.findLast(batch => batch.recipe_id === recipe.id);
        return {
          id: recipe.id,
          name: recipe.name,
          time: last && formatTime(last.at),
          status: last ? 'Done' : 'To bake',
          batch_yield: recipe.batch_yield,
          ingredients: records
            .linesOf(recipe)
            .map(line => line.ingredient_name)
            .join(', '),
          ingredient_count: recipe.ingredients.length,
        };
      });
      return {
        recipes: list.sort((a, b) => b.status.localeCompare(a.status)),
        stats: {
          batches_today: today.length,
          completed: list.filter(({ status }) => status === 'Done').length,
          waste: sum(waste.filter(isToday), one => one.quantity),
        },
      };
    }),
    on(bakeryBatch, ({ recipe_id, units }, who) => {
      if (!(units >= 1)) refuse('How many came out?');
      return { cost: records.bake(recipeOf(recipe_id), units, who.name) };
    }),
    on(bakeryBatchLog, ({ days }) => ({
      batches: batches
        .filter(isSince(day(days - 1)))
        .sort((a, b) => b.at.localeCompare(a.at))
        .map(batch => {
          const { name, batch_yield } = recipeOf(batch.recipe_id);
          return {
            id: batch.id,
            recipe: name,
            cost: batch.cost,
            actual_yield: batch.units,
            batches: batch.units / batch_yield,
            baker: batch.by,
            date: formatDay(batch.at),
            time: formatTime(batch.at),
          };
        }),
    })),
    on(bakeryWaste, ({ recipe_id, ...entry }, who) => {
      if (!(entry.quantity >= 1)) refuse('How many were wasted?');
      const recipe = recipeOf(recipe_id);
      const cost_lost = records.throwAway(recipe, entry, who.name);
      return { quantity: entry.quantity, recipe: recipe.name, cost_lost };
    }),
  ];
}
