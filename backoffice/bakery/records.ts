import type { Person } from '../../src/core/staff';
import { dayOf, daysBetween, formatDay, formatTime, money } from '../../src/kit/format';
import type { AuditEntry, Expense, ExpenseCategory } from '../../src/verticals/bakery/office/calls';
import type { Order, OrderStatus, WasteReason } from '../../src/verticals/bakery/production/calls';
import type {
  Ingredient,
  PriceChange,
  RecipeEntry,
  Version,
} from '../../src/verticals/bakery/recipes/calls';
import { amountFor, costsOf } from '../../src/verticals/bakery/recipes/costs';
import type { Payment, PaymentMethod } from '../../src/verticals/bakery/sales/calls';
import { at, byId, cents, day, nextId, sum } from '../practice';

/** The bakery's books: every figure on its screens follows from these tables. */

const table = (text: string) =>
  text
    .trim()
    .split('\n')
    .map(line => line.split('|').map(cell => cell.trim()));

/** Name, category, price of a pack, what is in it, supplier. */
const INGREDIENTS = table(`
Wheat flour | Dry goods | 1900 | 24000 g | Nakuru Millers
Brown flour | Dry goods | 2150 | 24000 g | Nakuru Millers
Sugar | Dry goods | 6900 | 50000 g | Mama Njeri Wholesale
Yeast | Dry goods | 420 | 500 g | Mama Njeri Wholesale
Salt | Dry goods | 45 | 1000 g | Mama Njeri Wholesale
Baking powder | Dry goods | 360 | 1000 g | Mama Njeri Wholesale
Cocoa | Dry goods | 1400 | 1000 g | Baker's Corner
Icing sugar | Dry goods | 260 | 1000 g | Baker's Corner
Margarine | Fats | 2700 | 10000 g | Baker's Corner
Butter | Fats | 780 | 1000 g | Limuru Dairy
Cooking oil | Fats | 4900 | 20000 ml | Mama Njeri Wholesale
Milk | Fresh | 600 | 10000 ml | Limuru Dairy
Cream | Fresh | 640 | 1000 ml | Limuru Dairy
Eggs | Fresh | 450 | 30 piece | Kiambu Poultry
Baking chocolate | Dry goods | 1250 | 1000 g |
`);

/**
 * Name, category, yield, minutes, labour, fuel, price, wholesale price, sold a day, packs, and what goes
 * in. A recipe without a category is a sub-recipe.
 */
const RECIPES = table(`
White bread | Bread | 60 | 150 | 450 | 380 | 65 | 58 | 52 | | Wheat flour 15000, Sugar 900, Yeast 300, Salt 400, Margarine 700
Brown bread | Bread | 30 | 150 | 300 | 250 | 75 | 68 | 24 | | Brown flour 7500, Sugar 300, Yeast 180, Salt 200, Margarine 300
Mandazi | Pastries | 100 | 90 | 250 | 180 | 15 | 13 | 90 | Dozen 12 170 | Wheat flour 4000, Sugar 600, Yeast 60, Milk 1500, Cooking oil 900
Queen cakes | Cakes | 48 | 60 | 200 | 160 | 30 | 25 | 40 | Half dozen 6 170, Dozen 12 330 | Wheat flour 1500, Sugar 750, Margarine 750, Eggs 12, Baking powder 40
Scones | Pastries | 40 | 60 | 180 | 150 | 25 | 0 | 30 | Half dozen 6 140 | Wheat flour 2500, Sugar 300, Margarine 500, Milk 900, Baking powder 80
Cinnamon rolls | Pastries | 24 | 100 | 260 | 160 | 45 | 0 | 18 | | Wheat flour 1800, Sugar 450, Butter 350, Yeast 40, Milk 700, Eggs 3
Butter croissants | Pastries | 20 | 180 | 400 | 180 | 60 | 0 | 14 | | Wheat flour 1400, Butter 800, Sugar 120, Yeast 35, Milk 500
Chocolate cake, 1 kg | Cakes | 2 | 90 | 260 | 120 | 1500 | 0 | 1 | | Wheat flour 500, Sugar 450, Cocoa 120, Eggs 8, Margarine 300, Buttercream 500, Chocolate ganache 300
Banana bread | Cakes | 6 | 50 | 90 | 80 | 0 | 0 | 3 | | Wheat flour 900, Sugar 450, Margarine 300, Eggs 6, Baking powder 20
Buttercream | | 1500 | 20 | 60 | 0 | 0 | 0 | 0 | | Butter 500, Icing sugar 1000
Chocolate ganache | | 1000 | 20 | 60 | 20 | 0 | 0 | 0 | | Baking chocolate 500, Cream 500
`);

/** Whose, for what, due in how many days, price, paid ahead, how far it is. */
const ORDERS = table(`
Faith Chebet | Chocolate cake, 1 kg: "Happy birthday Tom" | 0 | 1800 | 900 | production
Sunrise Academy | 60 × Queen cakes | 0 | 1650 | 0 | ready
St. Mary's Church | 40 × White bread | 0 | 2320 | 0 | confirmed
Joseph Kariuki | Chocolate cake, 1 kg | 0 | 1500 | 750 | confirmed
Halima Abdi | Wedding cake, three tiers | 9 | 18500 | 9250 | confirmed
Sunrise Academy | 100 × Mandazi | 1 | 1400 | 0 | confirmed
Grace Wambui | 2 × Banana bread | 2 | 330 | 0 | confirmed
Kwetu Hotel | 80 × White bread | -2 | 4640 | 2320 | delivered
Faith Chebet | 24 × Cinnamon rolls | -6 | 1080 | 0 | delivered
Grace Wambui | Chocolate cake, 1 kg | -13 | 1500 | 750 | delivered
`);

/** Kind, amount, what for, days ago, every month. */
const EXPENSES = table(`
wages | 14500 | Two bakers, one week | 3
gas_power | 3200 | Gas cylinder, 50 kg | 4
transport | 1150.50 | Deliveries | 6
wages | 14500 | Two bakers, one week | 10
rent | 18000 | Shop and kitchen | 12 | monthly
owner_drawings | 12000 | | 14
gas_power | 4300 | Electricity | 15 | monthly
wages | 14500 | Two bakers, one week | 17
licences | 2500 | Food handlers' certificates | 20
marketing | 1500 | New sign board | 22
wages | 14500 | Two bakers, one week | 24
other | 650 | Aprons | 27
`);

const CUSTOMERS = table(`
Kwetu Hotel | 0722 000 501 | wholesale
Sunrise Academy | 0722 000 502 | wholesale
Baraka Kiosk | 0722 000 503 | wholesale
Faith Chebet | 0722 000 504
Joseph Kariuki | 0722 000 505
Grace Wambui |
Halima Abdi | 0722 000 507
St. Mary's Church | 0722 000 508
`);

/** Ingredient, old price, days ago. */
const PRICE_CHANGES: [string, number, number][] = [
  ['Wheat flour', 1780, 4],
  ['Sugar', 7200, 9],
  ['Butter', 690, 11],
  ['Eggs', 420, 18],
  ['Wheat flour', 1740, 26],
];

/** The share of a batch that never comes out, for those that keep coming out short. */
const LOST: Record<string, number> = { Scones: 0.08, 'Butter croissants': 0.17 };

const DAYS = 34;

/** Made of other recipes: it is used as an ingredient with this much added to its id. */
const MADE_HERE = 10_000;
export const madeHere = (recipe_id: number) => MADE_HERE + recipe_id;

export type StoredRecipe = RecipeEntry & {
  id: number;
  formats: { name: string; quantity: number; price: number }[];
};
interface Sale {
  id: number;
  product: string;
  quantity: number;
  amount: number;
  payment: Payment;
  customer: string;
  at: string;
  by: string;
  /** What came in since for one that was not paid. */
  paid?: number;
  /** The rest of an order, due when it was handed over. */
  order_id?: number;
}
interface Batch {
  id: number;
  recipe_id: number;
  units: number;
  /** Of the ingredients, when it was baked. */
  cost: number;
  at: string;
  by: string;
}
interface Waste {
  recipe_id: number;
  quantity: number;
  reason: WasteReason;
  at: string;
}

export const COUNTER = 'Shop counter';

export const isSince = (first: string) => (record: { at: string }) =>
  dayOf(new Date(record.at)) >= first;
export const isToday = (record: { at: string }) => isSince(day())(record);
const moment = (when: string) => `${formatDay(when)} ${formatTime(when)}`;

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[]) {
  const [owner, seller, baker] = staff.map(({ name }) => name);
  const ingredients: Ingredient[] = INGREDIENTS.map(
    ([name = '', category, price, pack = '', supplier], i) => ({
      id: i + 1,
      name,
      category,
      buy_price: Number(price),
      pack_size: Number.parseFloat(pack),
      pack_unit: pack.split(' ')[1],
      supplier,
    }),
  );
  const recipes: StoredRecipe[] = [];
  const versions: (Version & { recipe_id: number })[] = [];
  const audit: (AuditEntry & { at: string })[] = [];

  const idOf = (name: string) =>
    ingredients.find(one => one.name === name)?.id ??
    madeHere(1 + RECIPES.findIndex(([recipe]) => recipe === name));
  for (const cells of RECIPES) {
    const [name = '', category = '', ...rest] = cells;
    const [batch_yield, labour_minutes, labour_cost, fuel_cost, selling_price, wholesale_price] =
      rest.map(Number) as [number, number, number, number, number, number];
    const [packs = '', lines = ''] = cells.slice(9);
    recipes.push({
      id: recipes.length + 1,
      name,
      category,
      batch_yield,
      labour_minutes,
      labour_cost,
      fuel_cost,
      markup: 1.5,
      selling_price,
      wholesale_price,
      is_sub_recipe: !category,
      formats: [...packs.matchAll(/([^,\d]+) (\d+) (\d+)/g)].map(([, pack = '', count, price]) => ({
        name: pack.trim(),
        quantity: Number(count),
        price: Number(price),
      })),
      ingredients: [...lines.matchAll(/([^,\d]+) (\d+)/g)].map(([, item = '', grams]) => ({
        ingredient_id: idOf(item.trim()),
        quantity_grams: Number(grams),
      })),
    });
  }

  const material = (id: number): Ingredient => {
    if (id < MADE_HERE) {
      const bought = byId(ingredients, id, 'ingredient');
      return { ...bought, cost_per_gram: bought.buy_price / bought.pack_size };
    }
    const recipe = byId(recipes, id - MADE_HERE, 'recipe');
    const { total_cost, cost_per_unit } = costing(recipe);
    return {
      id,
      name: recipe.name,
      category: 'Made here',
      buy_price: cents(total_cost),
      pack_size: recipe.batch_yield,
      pack_unit: 'g',
      cost_per_gram: cost_per_unit,
      recipe_id: recipe.id,
    };
  };

  /** What a recipe can be made of: what is bought, and what the bakery makes itself. */
  const materials = () => [
    ...ingredients.map(({ id }) => material(id)),
    ...recipes.filter(one => one.is_sub_recipe).map(({ id }) => material(madeHere(id))),
  ];

  const linesOf = (recipe: Pick<StoredRecipe, 'ingredients'>) =>
    recipe.ingredients.map(line => {
      const { name, pack_unit, cost_per_gram = 0 } = material(line.ingredient_id);
      const line_cost = cents(line.quantity_grams * cost_per_gram);
      return { ...line, ingredient_name: name, pack_unit, cost_per_gram, line_cost };
    });

  const costing = (recipe: StoredRecipe) => costsOf({ ...recipe, ingredients: linesOf(recipe) });

  /** As it stands on the price list. */
  const priced = (recipe: StoredRecipe) => {
    const { id, name, wholesale_price, formats } = recipe;
    return { id, name, price: costing(recipe).price, wholesale_price, formats };
  };

  /** Whether a recipe is made with this, at any depth. */
  const uses = (recipe: Pick<StoredRecipe, 'ingredients'>, id: number): boolean =>
    recipe.ingredients.some(
      line =>
        line.ingredient_id === id ||
        (line.ingredient_id > MADE_HERE &&
          uses(byId(recipes, line.ingredient_id - MADE_HERE, 'recipe'), id)),
    );
  const log = (entry: Omit<AuditEntry, 'id' | 'when'>, when = new Date().toISOString()) =>
    audit.push({ ...entry, id: audit.length + 1, when: moment(when), at: when });

  const priceChanges: (PriceChange & { at: string })[] = [];
  const changePrice = (one: Ingredient, old: number, who = '', when = new Date().toISOString()) => {
    const affected = recipes.filter(recipe => uses(recipe, one.id)).length;
    priceChanges.push({
      id: priceChanges.length + 1,
      ingredient_id: one.id,
      ingredient_name: one.name,
      change_pct: old ? Math.round((one.buy_price / old - 1) * 1000) / 10 : 100,
      old_price: old,
      new_price: one.buy_price,
      recipes_affected: affected,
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
    return affected;
  };

  const customers = CUSTOMERS.map(([name = '', phone = '', kind], i) => ({
    id: i + 1,
    name,
    phone,
    is_wholesale: Boolean(kind),
  }));
  /** A customer is known by name, however it is typed. */
  const nameOf = (typed: string) =>
    customers.find(({ name }) => name.toLowerCase() === typed.trim().toLowerCase())?.name ??
    typed.trim();

  const sales: Sale[] = [];
  const batches: Batch[] = [];
  const waste: Waste[] = [];
  const bake = (recipe: StoredRecipe, units: number, by = '', when = new Date().toISOString()) => {
    const cost = cents((costing(recipe).total_material_cost / recipe.batch_yield) * units);
    batches.push({ id: nextId(batches), recipe_id: recipe.id, units, cost, at: when, by });
    return cost;
  };
  const sell = (
    recipe: StoredRecipe,
    sale: Pick<Sale, 'quantity' | 'payment' | 'customer'>,
    by = '',
    when = new Date().toISOString(),
  ) => {
    const buyer = customers.find(({ name }) => name === sale.customer);
    const amount = amountFor(priced(recipe), sale.quantity, buyer?.is_wholesale);
    const record = { ...sale, id: nextId(sales), product: recipe.name, amount, at: when, by };
    sales.push(record);
    return record;
  };
  const throwAway = (
    recipe: StoredRecipe,
    entry: Omit<Waste, 'recipe_id' | 'at'> & { notes?: string },
    who = '',
    when = new Date().toISOString(),
  ) => {
    const cost_lost = cents(costing(recipe).cost_per_unit * entry.quantity);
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

  const PAYMENTS: Payment[] = ['cash', 'mpesa', 'cash'];
  for (let ago = DAYS; ago >= 0; ago--) {
    for (const [name, old, days] of PRICE_CHANGES.filter(([, , days]) => days === ago)) {
      const one = ingredients.find(ingredient => ingredient.name === name) as Ingredient;
      const next = PRICE_CHANGES.findLast(([other, , later]) => other === name && later < days);
      changePrice({ ...one, buy_price: next?.[1] ?? one.buy_price }, old, owner, at(ago, '16:20'));
    }
    RECIPES.forEach((cells, i) => {
      const recipe = recipes[i] as StoredRecipe;
      const wobble = (ago * 7 + i * 3) % 5;
      const sold = Number(cells[8]) - wobble;
      if (sold <= 0) return;
      const count = Math.ceil(sold / recipe.batch_yield) * recipe.batch_yield;
      bake(
        recipe,
        count - Math.round(count * (LOST[recipe.name] ?? (wobble === 4 ? 0.05 : 0))),
        baker,
        at(ago, `0${4 + (i % 3)}:30`),
      );
      [0.5, 0.3, 0.2].forEach((share, hour) => {
        const payment = PAYMENTS[(hour + i) % 3] ?? 'cash';
        const sale = { quantity: Math.round(sold * share), payment, customer: COUNTER };
        if (sale.quantity)
          sell(recipe, sale, hour ? seller : owner, at(ago, `${7 + hour * 2}:${10 + i}`));
      });
      if (wobble === 2)
        throwAway(recipe, { quantity: 1 + (i % 4), reason: 'unsold' }, seller, at(ago, '18:40'));
    });
    // Shops and hotels take bread every few days and pay at the end of their month.
    customers.slice(0, 3).forEach(({ name }, i) => {
      const bread = recipes[i % 2] as StoredRecipe;
      const payment = ago > 6 + i * 5 ? 'mpesa' : 'not_paid';
      if (ago % 4 === i && ago > 0)
        sell(bread, { quantity: 20 + i * 5, payment, customer: name }, seller, at(ago, '06:45'));
    });
  }
  versions.push(
    {
      recipe_id: 1,
      version: 2,
      date: formatDay(day(12)),
      who: owner,
      changes: [
        { field: 'selling price', old: '60', new: '65' },
        { field: 'ingredient', old: 'Sugar: 1.0kg → 900g' },
      ],
    },
    {
      recipe_id: 4,
      version: 2,
      date: formatDay(day(20)),
      who: owner,
      changes: [{ field: 'recipe', new: 'Eggs instead of egg powder' }],
    },
  );
  log(
    {
      type: 'recipe_edit',
      description: 'White bread: selling price',
      old_value: '60',
      new_value: '65',
      who: owner,
    },
    at(12, '15:05'),
  );

  const orders: Order[] = ORDERS.map(
    ([customer_name = '', description = '', due, price, paid, status], i) => {
      const ago = -Number(due);
      return {
        id: i + 1,
        customer_name,
        description,
        due_date: day(ago),
        total_price: Number(price),
        deposit_amount: Number(paid),
        deposit_paid: Number(paid) > 0,
        status: status as OrderStatus,
      };
    },
  );

  const expenses: (Expense & { at: string })[] = EXPENSES.map(
    ([category, amount, description, ago, monthly], i) => ({
      id: i + 1,
      category: category as ExpenseCategory,
      amount: Number(amount),
      description,
      date: formatDay(day(Number(ago))),
      recurring: Boolean(monthly),
      at: at(Number(ago), '14:00'),
    }),
  );

  const depositOf = (order: Order) => (order.deposit_paid ? (order.deposit_amount ?? 0) : 0);
  /** What came in for orders; what was corrected counts on the day when it was. */
  const deposits: { amount: number; payment: PaymentMethod; at: string; by: string }[] = [];
  const payAhead = (
    amount: number,
    payment: PaymentMethod,
    by = '',
    when = new Date().toISOString(),
  ) => amount && deposits.push({ amount, payment, at: when, by });
  for (const order of orders)
    payAhead(
      depositOf(order),
      order.id % 2 ? 'mpesa' : 'cash',
      seller,
      at(Math.max(daysBetween(order.due_date, day()), 0) + 3, '11:20'),
    );
  /** Whoever fetches an order pays the rest, or owes it from now on. */
  const handOver = (order: Order, payment: Payment, by = '', when = new Date().toISOString()) => {
    const amount = cents(order.total_price - depositOf(order));
    const { id: order_id, description: product, customer_name: customer } = order;
    if (amount > 0)
      sales.push({
        id: nextId(sales),
        order_id,
        product,
        quantity: 1,
        amount,
        payment,
        customer,
        at: when,
        by,
      });
  };
  for (const order of orders)
    if (order.status === 'delivered')
      handOver(order, 'cash', seller, at(daysBetween(order.due_date, day()), '10:15'));

  /** All that was sold, and what was paid ahead for orders. */
  const income = (): Pick<Sale, 'amount' | 'payment' | 'at' | 'by' | 'paid'>[] => [
    ...sales,
    ...deposits,
  ];
  /** What came in for sales that were not paid at first. */
  const repaid: { amount: number; payment: Payment; at: string; by: string }[] = [];
  const received = () => [...income().filter(sale => sale.payment !== 'not_paid'), ...repaid];
  const totalOf = (list: { amount: number }[]) => cents(sum(list, one => one.amount));

  return {
    ingredients,
    recipes,
    versions,
    audit,
    priceChanges,
    customers,
    sales,
    batches,
    waste,
    orders,
    expenses,
    /** The least that each category should earn, in percent. */
    targets: [
      { id: 1, category: 'Bread', target_margin: 25 },
      { id: 2, category: 'Cakes', target_margin: 35 },
      { id: 3, category: 'Pastries', target_margin: 30 },
    ],
    rates: { labour_rate: 180, default_fuel_cost: 150, default_rent_allocation: 18000 },
    closes: [] as { day: string; counted: number }[],
    materials,
    linesOf,
    costing,
    priced,
    uses,
    log,
    changePrice,
    nameOf,
    bake,
    sell,
    throwAway,
    depositOf,
    handOver,
    payAhead,
    income,
    repaid,
    received,
    totalOf,
  };
}
