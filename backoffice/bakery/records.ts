/*
 * Keeps the bakery's tables in memory and holds the rules for adding to them. The kitchen half
 * works out costs and records baking, waste and prices, and the shop half borrows its costing to
 * price a sale. Recipe costs are worked out anew at each call, while the cost of a batch and the
 * amount of a sale are fixed when they are recorded. openRecords joins both halves into the one
 * object that the answers share.
 */
import { dayOf, formatDay, formatTime, money } from '../../src/kit/format';
import type { AuditEntry, Expense } from '../../src/verticals/bakery/office/calls';
import type { Order, WasteReason } from '../../src/verticals/bakery/production/calls';
import type {
  Ingredient,
  PriceChange,
  RecipeEntry,
  Version,
} from '../../src/verticals/bakery/recipes/calls';
import { costsOf } from '../../src/verticals/bakery/recipes/costs';
import type { CustomerEntry, Payment } from '../../src/verticals/bakery/sales/calls';
import { byId, cents, day, isSame, nextId, now } from '../practice';

/** The bakery's books: every figure on its screens follows from these tables. */

/** Made of other recipes: it is used as an ingredient with this much added to its id. */
const MADE_HERE = 10_000;
/**
 * Recipe 7 becomes ingredient 10007. Bought ingredients must keep their ids below 10000, or they
 * would be looked up among the recipes.
 */
export const madeHere = (recipe_id: number) => MADE_HERE + recipe_id;

/**
 * What is kept of a recipe. Its costs are missing on purpose, since they change with the price of
 * the ingredients.
 */
export type StoredRecipe = RecipeEntry & {
  id: number;
  formats: { name: string; quantity: number; price: number }[];
};
/**
 * Product and customer are kept by name, not by id. Renaming a customer therefore has to go
 * through the sales as well, while the amount stays what it was on the day.
 */
interface Sale {
  id: number;
  product: string;
  quantity: number;
  amount: number;
  payment: Payment;
  customer: string;
  at: string;
  by: string;
}
interface Batch {
  id: number;
  recipe_id: number;
  units: number;
  /** Of the ingredients, when it was baked. */
  cost: number;
  /**
   * Moments are compared as text when batches are sorted, so they must all be written in the same
   * format.
   */
  at: string;
  by: string;
}
/**
 * The loss in money is not part of the type. It is worked out when the waste is recorded and goes
 * into the audit log.
 */
interface Waste {
  recipe_id: number;
  quantity: number;
  reason: WasteReason;
  at: string;
}

/**
 * Stands in as the customer when a sale is made without a name.
 */
export const COUNTER = 'Shop counter';

/**
 * Days are compared as text, which works because year, month and day come in that order. The first
 * day itself counts, and there is no last day.
 */
export const isSince = (first: string) => (record: { at: string }) =>
  dayOf(new Date(record.at)) >= first;
/**
 * Asks for the day at each call, so a running program moves on at midnight.
 */
export const isToday = (record: { at: string }) => isSince(day())(record);
const moment = (when: string) => `${formatDay(when)} ${formatTime(when)}`;

/**
 * Each call starts a separate set of books. The names in the two halves must differ, because on a
 * clash the one spread later would replace the other.
 */
export function openRecords() {
  const kitchen = openKitchen();
  return {
    ...kitchen,
    ...openShop(kitchen),
    expenses: [] as (Expense & { at: string })[],
    /** The least that each category should earn, in percent. */
    targets: [
      { id: 1, category: 'Bread', target_margin: 25 },
      { id: 2, category: 'Cakes', target_margin: 35 },
      { id: 3, category: 'Pastries', target_margin: 30 },
    ],
    rates: { labour_rate: 180, default_fuel_cost: 150, default_rent_allocation: 18000 },
  };
}

/**
 * Derived from what is returned above, so a function added there is known to the answers without
 * being declared again.
 */
export type Records = ReturnType<typeof openRecords>;

/** What is baked, of what, and what that costs. */
function openKitchen() {
  // These arrays are handed out as they are, and others hold on to them. They have to be changed
  // in place: a new array would not reach those who have the old one.
  const ingredients: Ingredient[] = [];
  const recipes: StoredRecipe[] = [];
  const versions: (Version & { recipe_id: number })[] = [];
  const priceChanges: (PriceChange & { at: string })[] = [];
  const batches: Batch[] = [];
  const waste: Waste[] = [];
  const audit: (AuditEntry & { at: string })[] = [];

  // Gives something bought and something made here the same shape, so the lines of a recipe need
  // not tell them apart. material, costing and linesOf call each other down through the
  // sub-recipes, which ends because saving refuses a recipe that contains itself.
  const material = (id: number): Ingredient => {
    if (id < MADE_HERE) {
      const bought = byId(ingredients, id, 'ingredient');
      return { ...bought, cost_per_gram: bought.buy_price / bought.pack_size };
    }
    const recipe = byId(recipes, id - MADE_HERE, 'recipe');
    // One whole batch is treated as a pack in grams, and the cost per unit serves as the cost per
    // gram. The batch_yield of a sub-recipe is therefore read as grams: 2000 makes a pack of 2000
    // g.
    const { total_cost, cost_per_unit } = costing(recipe);
    return {
      id,
      name: recipe.name,
      category: 'Made here',
      buy_price: cents(total_cost),
      pack_size: recipe.batch_yield,
      pack_unit: 'g',
      cost_per_gram: cost_per_unit,
    };
  };

  /** What a recipe can be made of: what is bought, and what the bakery makes itself. */
  const materials = () => [
    ...ingredients.map(({ id }) => material(id)),
    ...recipes.filter(one => one.is_sub_recipe).map(({ id }) => material(madeHere(id))),
  ];

  const linesOf = (recipe: Pick<StoredRecipe, 'ingredients'>) =>
    recipe.ingredients.map(line => {
      const { name, cost_per_gram = 0 } = material(line.ingredient_id);
      // 250 g at 0.12 per gram make a line of 30.
      const line_cost = cents(line.quantity_grams * cost_per_gram);
      return { ...line, ingredient_name: name, cost_per_gram, line_cost };
    });

  const costing = (recipe: StoredRecipe) => costsOf({ ...recipe, ingredients: linesOf(recipe) });

  /** Whether a recipe is made with this, at any depth. */
  const uses = (recipe: Pick<StoredRecipe, 'ingredients'>, id: number): boolean =>
    recipe.ingredients.some(
      line =>
        line.ingredient_id === id ||
        (line.ingredient_id > MADE_HERE &&
          uses(byId(recipes, line.ingredient_id - MADE_HERE, 'recipe'), id)),
    );
  // A recipe counts once, however many ways lead to the ingredient. Butter in a dough that goes
  // into one pastry has two users, the dough and the pastry.
  const usersOf = (id: number) => recipes.filter(recipe => uses(recipe, id)).length;
  // The id follows from the length, so entries must not be removed. The moment is kept twice: as
  // text for reading, and in at for filtering by day.
  const log = (entry: Omit<AuditEntry, 'id' | 'when'>, when = now()) =>
    audit.push({ ...entry, id: audit.length + 1, when: moment(when), at: when });

  // Expects the new price to be on the ingredient already, which is why the old one is passed in.
  // From 200 to 225 is a change of 12.5 percent, kept to one decimal. An old price of 0 cannot be
  // divided by and counts as 100 percent.
  const changePrice = (one: Ingredient, old: number, who = '', when = now()) => {
    priceChanges.push({
      ingredient_id: one.id,
      ingredient_name: one.name,
      change_pct: old ? Math.round((one.buy_price / old - 1) * 1000) / 10 : 100,
      old_price: old,
      new_price: one.buy_price,
      recipes_affected: usersOf(one.id),
      changed_at: formatDay(when),
      who,
      at: when,
    });
    log(
      {
        type: 'price_change',
        description: `${one.name}: price of a pack`,
        old_value: money(old),
        new_value: money(one.buy_price),
        who,
      },
      when,
    );
  };

  const bake = (recipe: StoredRecipe, units: number, by = '', when = now()) => {
    // Just the materials, shared out over the planned yield. At 600 for a batch of 12, 14 units
    // cost 700. The result is stored, so later prices leave it alone.
    const cost = cents((costing(recipe).total_material_cost / recipe.batch_yield) * units);
    batches.push({ id: nextId(batches), recipe_id: recipe.id, units, cost, at: when, by });
    return cost;
  };
  const throwAway = (
    recipe: StoredRecipe,
    entry: Omit<Waste, 'recipe_id' | 'at'> & { notes?: string },
    who = '',
    when = now(),
  ) => {
    // The cost per unit is rounded before it is multiplied, so the loss agrees with the rounded
    // cost that the recipe shows. Unlike bake, this takes cost_per_unit and not the materials
    // alone.
    const cost_lost = cents(cents(costing(recipe).cost_per_unit) * entry.quantity);
    waste.push({ ...entry, recipe_id: recipe.id, at: when });
    log(
      {
        type: 'waste_record',
        description: `${entry.quantity} × ${recipe.name} wasted: ${entry.reason}`,
        new_value: `${money(cost_lost)} lost`,
        who,
      },
      when,
    );
    return cost_lost;
  };

  return {
    ingredients,
    recipes,
    versions,
    priceChanges,
    batches,
    waste,
    audit,
    material,
    materials,
    linesOf,
    costing,
    uses,
    usersOf,
    log,
    changePrice,
    bake,
    throwAway,
  };
}

/** Who buys and orders, and what came in for it. */
function openShop({ costing }: ReturnType<typeof openKitchen>) {
  const customers: (CustomerEntry & { id: number })[] = [];
  const sales: Sale[] = [];
  const orders: Order[] = [];
  // Payments for orders name neither customer nor product, so they count in the income but not in
  // what a customer bought.
  const paidForOrders: Pick<Sale, 'amount' | 'payment' | 'at' | 'by'>[] = [];
  const closes: { day: string; counted: number }[] = [];

  /** A customer is known by name, however it is typed, also one who only owes something. */
  const nameOf = (typed: string) =>
    [...customers.map(({ name }) => name), ...sales.map(({ customer }) => customer)].find(name =>
      isSame(name, typed),
    ) ?? typed.trim();

  const sell = (
    recipe: StoredRecipe,
    sale: Pick<Sale, 'quantity' | 'payment' | 'customer'>,
    by = '',
    when = now(),
  ) => {
    // The rounded price is multiplied, so three at a listed 50 come to exactly 150.
    const amount = cents(cents(costing(recipe).price) * sale.quantity);
    const record = { ...sale, id: nextId(sales), product: recipe.name, amount, at: when, by };
    sales.push(record);
    return record;
  };

  /** All of it once the order was fetched, the deposit before. */
  const paidFor = ({ status, total_price, deposit_paid, deposit_amount = 0 }: Order) =>
    status === 'delivered' ? total_price : deposit_paid ? deposit_amount : 0;
  /** Orders are paid in cash, on the day of the change that it follows from. */
  const changeOrder = (order: Order, changes: Partial<Order>, by = '', when = now()) => {
    // Must be read before the change, which is written into the same order. For an order of 3000,
    // paying a deposit of 1000 books 1000 and delivering it books the other 2000. Lowering a
    // deposit books a negative amount, and a change that leaves the paid sum alone books nothing.
    const before = paidFor(order);
    Object.assign(order, changes);
    const amount = cents(paidFor(order) - before);
    if (amount) paidForOrders.push({ amount, payment: 'cash', at: when, by });
  };

  // Has no lower limit, so an overdue order stays on the list until it is delivered.
  const dueNow = () =>
    orders.filter(({ status, due_date }) => status !== 'delivered' && due_date <= day());

  /** All that was sold, and what was paid for orders. */
  const income = () => [...sales, ...paidForOrders];

  return { customers, sales, orders, closes, nameOf, sell, changeOrder, dueNow, income };
}
