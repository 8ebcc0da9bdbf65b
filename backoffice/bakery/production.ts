/*
 * Builds the answers to the bakery's calls about orders and baking, in two lists made from the
 * same records. The tables are read directly, but what moves money or fixes a cost goes through
 * changeOrder, bake and throwAway, which do the bookkeeping. Reports are worked out from the
 * tables at each call, so nothing has to be refreshed after a change. Input is checked before
 * anything is written.
 */
import { formatDay, formatTime } from '../../src/kit/format';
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
  nextStep,
} from '../../src/verticals/bakery/production/calls';
import { byId, day, nextId, on, percent, refuse, sum } from '../practice';
import { isSince, isToday, type Records } from './records';

/** Orders, from the deposit to the counter, and what is to be baked for them. */
export function ordering({ recipes, orders, nameOf, changeOrder, dueNow }: Records) {
  // Sub-recipes go into other recipes and are not ordered as such, so an order is not matched with
  // them.
  const products = recipes.filter(recipe => !recipe.is_sub_recipe);
  return [
    on(bakeryOrders, () => ({
      orders: [...orders].sort(
        (a, b) =>
          Number(a.status === 'delivered') - Number(b.status === 'delivered') ||
          a.due_date.localeCompare(b.due_date),
      ),
    })),
    on(
      bakeryOrderSave,
      ({ id = nextId(orders), ...entry }, who) => {
        // Written as a negation so that a missing or unreadable price, for which every comparison
        // is false, is refused along with zero.
        if (!(entry.total_price > 0)) refuse('What does the order cost?');
        const customer_name = nameOf(entry.customer_name);
        // A new order goes in without deposit_paid being set here, and changeOrder then sets it.
        // That step from nothing to paid is what books the deposit: with 1000 down on 3000, 1000
        // comes in as cash. Setting the flag here already would leave no difference to book.
        if (!orders.some(order => order.id === id))
          orders.push({ ...entry, id, status: 'confirmed' });
        // The flag follows from the amount, so an order saved with a deposit of 0 counts as
        // unpaid.
        const changes = { ...entry, customer_name, deposit_paid: entry.deposit_amount > 0 };
        changeOrder(byId(orders, id), changes, who.name);
        return {};
      },
      'customer_name',
      'due_date',
    ),
    on(bakeryOrderStatus, ({ id, status }, who) => {
      const order = byId(orders, id, 'order');
      // The status asked for must be the one that follows the stored status. A screen that still
      // shows an older status cannot skip a step or repeat one.
      if (nextStep(order.status) !== status) refuse('Somebody has moved this order on already');
      changeOrder(order, { status }, who.name);
      return {};
    }),
    on(bakeryOrderDeposit, ({ id, amount }, who) => {
      // The amount replaces the earlier deposit and is not added to it. Going from 500 to 800
      // books the 300 between them.
      const changes = { deposit_amount: amount, deposit_paid: true };
      changeOrder(byId(orders, id, 'order'), changes, who.name);
      return {};
    }),
    on(bakeryProductionList, () => {
      // Orders from earlier days that were not delivered are in here too, not just those for
      // today.
      const due = dueNow();
      // An order is for the product that its description names, or for something of its own.
      const productOf = (description: string) =>
        products.find(({ name }) => description.toLowerCase().includes(name.toLowerCase()))?.name ??
        description;
      // Orders that name the same product fall together under its name, and a description without
      // a known product stays as a line of its own.
      const names = [...new Set(due.map(order => productOf(order.description)))];
      return {
        date: formatDay(day()),
        total_orders: due.length,
        items: names.map(product => {
          const its = due.filter(order => productOf(order.description) === product);
          const customers = [...new Set(its.map(order => order.customer_name))];
          return { product, order_count: its.length, customers };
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
          // A batch keeps its units but not the yield planned at the time, so changing a recipe's
          // batch_yield also changes this report for past batches.
          const its = batches.filter(batch => batch.recipe_id === recipe.id);
          const total_actual = sum(its, batch => batch.units);
          // What was begun came in whole batches. A few more than planned are no batch of their own.
          const total_batches = sum(its, ({ units }) =>
            Math.max(1, Math.ceil(units / recipe.batch_yield - 0.1)),
          );
          // With 12 to a batch, 13 units count as one batch (13 / 12 - 0.1 is below 1) and 12 are
          // expected, while 30 units count as three and 36 are expected. Even a single unit counts
          // as one batch.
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
        // Batches are appended as they are baked, so the last match is the latest one today.
        // Without a match the time stays undefined.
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
      // The reversed order of the status words puts 'To bake' before 'Done', so rewording them can
      // turn the list round. A recipe baked twice today adds two to batches_today but one to
      // completed.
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
          // Name and yield are those of the recipe as it is now, whereas the cost is the one
          // stored with the batch. 18 units at 12 to a batch show as 1.5 batches.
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
      // throwAway stores the waste, writes it to the audit log and hands back the loss, so the
      // answer and the log show the same amount.
      const cost_lost = records.throwAway(recipe, entry, who.name);
      return { quantity: entry.quantity, recipe: recipe.name, cost_lost };
    }),
  ];
}
