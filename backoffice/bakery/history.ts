/*
 * Fills the bakery's records with a past of 35 days, so that reports have something to count. tell
 * is the way in: it stocks ingredients, recipes and customers first, because the trading that
 * follows finds them by name and position, then adds an edit, orders and expenses. Days are
 * counted back from today, and amounts vary by arithmetic on day and position, not by chance.
 * Sales, batches and price changes go through the functions of the records; expenses, versions and
 * new orders are pushed directly.
 */
import type { Person } from '../../src/core/staff';
import { formatDay } from '../../src/kit/format';
import type { Expense } from '../../src/verticals/bakery/office/calls';
import type { Order } from '../../src/verticals/bakery/production/calls';
import type { Ingredient } from '../../src/verticals/bakery/recipes/calls';
import type { Payment } from '../../src/verticals/bakery/sales/calls';
import { at, byName, day, table } from '../practice';
import { COUNTER, madeHere, type Records, type StoredRecipe } from './records';

/** What the bakery's books begin with. */

const INGREDIENTS = table<Omit<Ingredient, 'id'>>()(`
  name             | category  | buy_price | pack_size | pack_unit | supplier
  Wheat flour      | Dry goods |      1900 |     24000 | g         | Nakuru Millers
  Brown flour      | Dry goods |      2150 |     24000 | g         | Nakuru Millers
  Sugar            | Dry goods |      6900 |     50000 | g         | Mama Njeri Wholesale
  Yeast            | Dry goods |       420 |       500 | g         | Mama Njeri Wholesale
  Salt             | Dry goods |        45 |      1000 | g         | Mama Njeri Wholesale
  Baking powder    | Dry goods |       360 |      1000 | g         | Mama Njeri Wholesale
  Cocoa            | Dry goods |      1400 |      1000 | g         | Baker's Corner
  Icing sugar      | Dry goods |       260 |      1000 | g         | Baker's Corner
  Margarine        | Fats      |      2700 |     10000 | g         | Baker's Corner
  Butter           | Fats      |       780 |      1000 | g         | Limuru Dairy
  Cooking oil      | Fats      |      4900 |     20000 | ml        | Mama Njeri Wholesale
  Milk             | Fresh     |       600 |     10000 | ml        | Limuru Dairy
  Cream            | Fresh     |       640 |      1000 | ml        | Limuru Dairy
  Eggs             | Fresh     |       450 |        30 | piece     | Kiambu Poultry
  Baking chocolate | Dry goods |      1250 |      1000 | g         |
`);

/**
 * A recipe as the table below writes it, with packs and ingredients packed into text that stockUp
 * takes apart.
 */
interface Baked extends Omit<StoredRecipe, 'id' | 'category' | 'formats' | 'ingredients'> {
  /** None for a sub-recipe. */
  category?: string;
  /**
   * The most that the counter sells in a day; trade takes 0 to 4 off it.
   */
  sold_a_day: number;
  /** Each with a name, a count and a price. */
  packs?: string;
  /** Each with its grams. */
  ingredients: string;
}

/**
 * The order of the rows matters. A row's place gives the recipe its id, trade pairs rows with
 * stored recipes by index, wholesale customers buy the first two, and editRecipe names ids 1 and
 * 4. Names used as ingredients can't contain a comma or a digit, since the pattern that reads them
 * stops there.
 */
const RECIPES = table<Baked>()(`
  name                 | category | batch_yield | labour_minutes | labour_cost | fuel_cost | selling_price | wholesale_price | sold_a_day | packs                          | ingredients
  White bread          | Bread    |          60 |            150 |         450 |       380 |            65 |              58 |         52 |                                | Wheat flour 15000, Sugar 900, Yeast 300, Salt 400, Margarine 700
  Brown bread          | Bread    |          30 |            150 |         300 |       250 |            75 |              68 |         24 |                                | Brown flour 7500, Sugar 300, Yeast 180, Salt 200, Margarine 300
  Mandazi              | Pastries |         100 |             90 |         250 |       180 |            15 |              13 |         90 | Dozen 12 170                   | Wheat flour 4000, Sugar 600, Yeast 60, Milk 1500, Cooking oil 900
  Queen cakes          | Cakes    |          48 |             60 |         200 |       160 |            30 |              25 |         40 | Half dozen 6 170, Dozen 12 330 | Wheat flour 1500, Sugar 750, Margarine 750, Eggs 12, Baking powder 40
  Scones               | Pastries |          40 |             60 |         180 |       150 |            25 |               0 |         30 | Half dozen 6 140               | Wheat flour 2500, Sugar 300, Margarine 500, Milk 900, Baking powder 80
  Cinnamon rolls       | Pastries |          24 |            100 |         260 |       160 |            45 |               0 |         18 |                                | Wheat flour 1800, Sugar 450, Butter 350, Yeast 40, Milk 700, Eggs 3
  Butter croissants    | Pastries |          20 |            180 |         400 |       180 |            60 |               0 |         14 |                                | Wheat flour 1400, Butter 800, Sugar 120, Yeast 35, Milk 500
  Chocolate cake, 1 kg | Cakes    |           2 |             90 |         260 |       120 |          1500 |               0 |          1 |                                | Wheat flour 500, Sugar 450, Cocoa 120, Eggs 8, Margarine 300, Buttercream 500, Chocolate ganache 300
  Banana bread         | Cakes    |           6 |             50 |          90 |        80 |             0 |               0 |          3 |                                | Wheat flour 900, Sugar 450, Margarine 300, Eggs 6, Baking powder 20
  Buttercream          |          |        1500 |             20 |          60 |         0 |             0 |               0 |          0 |                                | Butter 500, Icing sugar 1000
  Chocolate ganache    |          |        1000 |             20 |          60 |        20 |             0 |               0 |          0 |                                | Baking chocolate 500, Cream 500
`);

/**
 * An order as it is written down here; takeOrders turns the days into dates and the deposit into
 * an amount and a flag.
 */
interface Ordered extends Pick<Order, 'customer_name' | 'description' | 'total_price' | 'status'> {
  /** In so many days. */
  due_in: number;
  /**
   * Zero means that none was paid.
   */
  deposit: number;
}

/**
 * A due_in below zero lies in the past: -2 was due two days ago.
 */
const ORDERS = table<Ordered>()(`
  customer_name     | description                                | due_in | total_price | deposit | status
  Faith Chebet      | Chocolate cake, 1 kg: "Happy birthday Tom" |      0 |        1800 |     900 | production
  Sunrise Academy   | 60 × Queen cakes                           |      0 |        1650 |       0 | ready
  St. Mary's Church | 40 × White bread                           |      0 |        2320 |       0 | confirmed
  Joseph Kariuki    | Chocolate cake, 1 kg                       |      0 |        1500 |     750 | confirmed
  Halima Abdi       | Wedding cake, three tiers                  |      9 |       18500 |    9250 | confirmed
  Sunrise Academy   | 100 × Mandazi                              |      1 |        1400 |       0 | confirmed
  Grace Wambui      | 2 × Banana bread                           |      2 |         330 |       0 | confirmed
  Kwetu Hotel       | 80 × White bread                           |     -2 |        4640 |    2320 | delivered
  Faith Chebet      | 24 × Cinnamon rolls                        |     -6 |        1080 |       0 | delivered
  Grace Wambui      | Chocolate cake, 1 kg                       |    -13 |        1500 |     750 | delivered
`);

/**
 * ago counts days back from today and isn't stored. Where description or recurring is missing,
 * tell fills in an empty text and false.
 */
const EXPENSES: (Omit<Expense, 'id' | 'date'> & { ago: number })[] = [
  { ago: 3, category: 'wages', amount: 14500, description: 'Two bakers, one week' },
  { ago: 4, category: 'gas_power', amount: 3200, description: 'Gas cylinder, 50 kg' },
  { ago: 6, category: 'transport', amount: 1150.5, description: 'Deliveries' },
  { ago: 10, category: 'wages', amount: 14500, description: 'Two bakers, one week' },
  { ago: 12, category: 'rent', amount: 18000, description: 'Shop and kitchen', recurring: true },
  { ago: 14, category: 'owner_drawings', amount: 12000 },
  { ago: 15, category: 'gas_power', amount: 4300, description: 'Electricity', recurring: true },
  { ago: 17, category: 'wages', amount: 14500, description: 'Two bakers, one week' },
  { ago: 20, category: 'licences', amount: 2500, description: "Food handlers' certificates" },
  { ago: 22, category: 'marketing', amount: 1500, description: 'New sign board' },
  { ago: 24, category: 'wages', amount: 14500, description: 'Two bakers, one week' },
  { ago: 27, category: 'other', amount: 650, description: 'Aprons' },
];

/**
 * The first three are the ones that trade sells bread to, so wholesale customers must stay on top.
 */
const CUSTOMERS = [
  { name: 'Kwetu Hotel', phone: '0722 000 501', is_wholesale: true },
  { name: 'Sunrise Academy', phone: '0722 000 502', is_wholesale: true },
  { name: 'Baraka Kiosk', phone: '0722 000 503', is_wholesale: true },
  { name: 'Faith Chebet', phone: '0722 000 504', is_wholesale: false },
  { name: 'Joseph Kariuki', phone: '0722 000 505', is_wholesale: false },
  { name: 'Grace Wambui', phone: '', is_wholesale: false },
  { name: 'Halima Abdi', phone: '0722 000 507', is_wholesale: false },
  { name: "St. Mary's Church", phone: '0722 000 508', is_wholesale: false },
];

/**
 * Must stay in order of rising ago, because trade finds the following change of an ingredient by
 * searching from the end. Only the price before each change is given; the one after it is worked
 * out there.
 */
const PRICE_CHANGES = [
  { ago: 4, name: 'Wheat flour', old: 1780 },
  { ago: 9, name: 'Sugar', old: 7200 },
  { ago: 11, name: 'Butter', old: 690 },
  { ago: 18, name: 'Eggs', old: 420 },
  { ago: 26, name: 'Wheat flour', old: 1740 },
];

/** The share of a batch that never comes out, for those that keep coming out short. */
const LOST: Record<string, number> = { Scones: 0.08, 'Butter croissants': 0.17 };

/**
 * The count runs from 34 down to 0, which makes 35 days with today.
 */
const DAYS = 34;

export function tell(records: Records, staff: Person[]) {
  // Goes by position: the first of the staff owns, the second sells, the third bakes. With fewer
  // people a name is undefined and is passed on like that.
  const [owner, seller, baker] = staff.map(({ name }) => name);
  // Has to come first, as trade looks up ingredients by name and takes recipes and customers by
  // index.
  stockUp(records);
  trade(records, owner, seller, baker);
  editRecipe(records, owner);
  takeOrders(records, seller);
  EXPENSES.forEach(({ ago, ...expense }, i) => {
    // The defaults stand before the spread, so what an expense says itself wins; id and dates
    // stand after it.
    records.expenses.push({
      description: '',
      recurring: false,
      ...expense,
      id: i + 1,
      date: formatDay(day(ago)),
      at: at(ago, '14:00'),
    });
  });
}

/** What is baked, of what, and for whom. */
function stockUp({ ingredients, recipes, customers }: Records) {
  ingredients.push(...INGREDIENTS.map((ingredient, i) => ({ ...ingredient, id: i + 1 })));
  // What isn't bought is taken for a recipe made here, with an id from its row: Buttercream is the
  // tenth, so madeHere gets 10. Going by the table and not by the stored recipes matters, because
  // Chocolate cake is the eighth and names two that aren't stored yet. Names must match exactly.
  const idOf = (name: string) =>
    ingredients.find(one => one.name === name)?.id ??
    madeHere(1 + RECIPES.findIndex(recipe => recipe.name === name));
  RECIPES.forEach(({ sold_a_day, packs = '', category = '', ...recipe }, i) => {
    // The lists read from text replace the string of the same name that the spread brings in.
    // "Half dozen 6 170, Dozen 12 330" gives a pack of 6 at 170 and one of 12 at 330; the second
    // name starts with the space after the comma, hence the trim. quantity_grams takes the figure
    // as written, also for eggs, which are counted in pieces.
    recipes.push({
      ...recipe,
      category,
      id: i + 1,
      markup: 1.5,
      is_sub_recipe: !category,
      formats: [...packs.matchAll(/([^,\d]+) (\d+) (\d+)/g)].map(([, pack = '', count, price]) => ({
        name: pack.trim(),
        quantity: Number(count),
        price: Number(price),
      })),
      ingredients: [...recipe.ingredients.matchAll(/([^,\d]+) (\d+)/g)].map(
        ([, item = '', grams]) => ({
          ingredient_id: idOf(item.trim()),
          quantity_grams: Number(grams),
        }),
      ),
    });
  });
  customers.push(...CUSTOMERS.map((customer, i) => ({ ...customer, id: i + 1 })));
}

/** Day by day: what was baked, sold and thrown away, and which prices rose. */
function trade(records: Records, owner?: string, seller?: string, baker?: string) {
  const { ingredients, recipes, customers, changePrice, bake, sell, throwAway } = records;
  const PAYMENTS: Payment[] = ['cash', 'mpesa', 'cash'];
  // From the oldest day to today, so that the records are made in the order in which things
  // happened.
  for (let ago = DAYS; ago >= 0; ago--) {
    for (const { name, old } of PRICE_CHANGES.filter(change => change.ago === ago)) {
      const one = byName(ingredients, name);
      // The new price is the old one of the next change. Wheat flour 26 days ago goes from 1740 to
      // 1780, since 1780 is what the change 4 days ago starts from. Without a later change the
      // ingredient's own price is used.
      const next = PRICE_CHANGES.findLast(later => later.name === name && later.ago < ago);
      changePrice({ ...one, buy_price: next?.old ?? one.buy_price }, old, owner, at(ago, '16:20'));
    }
    RECIPES.forEach(({ sold_a_day }, i) => {
      // Same index as the row, because stockUp stored them in this order.
      const recipe = recipes[i] as StoredRecipe;
      // From 0 to 4, and the same at each start. Ten days ago White bread has 70 % 5 = 0 and sells
      // 52, while Brown bread has 73 % 5 = 3 and sells 21.
      const wobble = (ago * 7 + i * 3) % 5;
      const sold = sold_a_day - wobble;
      // Ends the day for this recipe, with nothing baked or thrown away either. Chocolate cake
      // gets past it only when the wobble is 0, and the two sub-recipes never do.
      if (sold <= 0) return;
      // Only whole batches are baked: 21 loaves of Brown bread take one batch of 30, and 90
      // Mandazi one of 100.
      const count = Math.ceil(sold / recipe.batch_yield) * recipe.batch_yield;
      // What comes out is less than what went in for those in LOST on each baking day: 40 Scones
      // lose 3.2, rounded to 3, so 37 are left. The others lose 5% only when the wobble is 4, as
      // when 60 loaves become 57. Ovens start at 04:30, 05:30 or 06:30 by position.
      bake(
        recipe,
        count - Math.round(count * (LOST[recipe.name] ?? (wobble === 4 ? 0.05 : 0))),
        baker,
        at(ago, `0${4 + (i % 3)}:30`),
      );
      // The day's sales in three parts, two hours apart from seven on: 52 loaves go as 26, 16 and
      // 10. The owner makes the first sale and the seller the others.
      [0.5, 0.3, 0.2].forEach((share, hour) => {
        // The index stays within 0 to 2; the fallback is there for the type checker.
        const payment = PAYMENTS[(hour + i) % 3] ?? 'cash';
        const sale = { quantity: Math.round(sold * share), payment, customer: COUNTER };
        // A single cake is 0.5, 0.3 and 0.2 of one, which rounds to 1, 0 and 0, so two of the
        // three sales are left out.
        if (sale.quantity)
          sell(recipe, sale, hour ? seller : owner, at(ago, `${7 + hour * 2}:${10 + i}`));
      });
      if (wobble === 2)
        throwAway(recipe, { quantity: 1 + (i % 4), reason: 'unsold' }, seller, at(ago, '18:40'));
    });
    // Shops and hotels take bread every few days and pay at the end of their month.
    customers.slice(0, 3).forEach(({ name }, i) => {
      // The first and third customer take White bread, the second Brown bread.
      const bread = recipes[i % 2] as StoredRecipe;
      // The three customers owe for the last 6, 11 and 16 days; anything older is paid.
      const payment = ago > 6 + i * 5 ? 'mpesa' : 'not_paid';
      // Each comes every fourth day on a remainder of their own: the first at 4, 8 and 12 days
      // ago, the second at 1, 5 and 9. Today is left out.
      if (ago % 4 === i && ago > 0)
        sell(bread, { quantity: 20 + i * 5, payment, customer: name }, seller, at(ago, '06:45'));
    });
  }
}

function editRecipe({ versions, log }: Records, owner?: string) {
  // Only the trail is written, as RECIPES already holds the values after the edit, such as the
  // price of 65.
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
}

function takeOrders({ orders, changeOrder }: Records, seller?: string) {
  ORDERS.forEach(({ due_in, deposit, status, ...entry }, i) => {
    // Begins as confirmed whatever the table says, so that the real status arrives as a change
    // below. day counts backwards, so an order due in 9 days needs -9.
    const order: Order = { ...entry, id: i + 1, due_date: day(-due_in), status: 'confirmed' };
    orders.push(order);
    // For an order that was due 2 days ago, the deposit is dated 5 days ago and the status 2 days
    // ago. One that is still to come can't have changes in the future, so it gets 3 days ago and
    // today.
    const ago = Math.max(-due_in, 0);
    const paid = { deposit_amount: deposit, deposit_paid: deposit > 0 };
    changeOrder(order, paid, seller, at(ago + 3, '11:20'));
    changeOrder(order, { status }, seller, at(ago, '10:15'));
  });
}
