import { cents, money, sum, toNumber } from '../../../kit/format';
import type { Ingredient, PricedProduct, Recipe, RecipeLine } from './calls';

/** How a recipe's cost follows from its ingredients. The form shows it before anything is saved. */

interface Costed {
  ingredients: readonly RecipeLine[];
  batch_yield: number;
  labour_cost: number;
  fuel_cost: number;
  markup: number;
  selling_price: number;
}

/** What a price usually is of the cost. */
export const MARKUP = 1.5;

export const lineCost = (line: RecipeLine) => line.quantity_grams * toNumber(line.cost_per_gram);

/** What stays of the price, in percent. */
export const marginOf = (cost: number, price: number) =>
  price > 0 ? ((price - cost) / price) * 100 : 0;

export function costsOf(recipe: Costed) {
  const { labour_cost, fuel_cost, markup } = recipe;
  const total_material_cost = sum(recipe.ingredients, lineCost);
  const total_cost = total_material_cost + labour_cost + fuel_cost;
  const cost_per_unit = total_cost / Math.max(1, recipe.batch_yield);
  const suggested_price = cost_per_unit * (markup || MARKUP);
  const price = priceOf({ ...recipe, suggested_price });
  const margin_percent = marginOf(cost_per_unit, price);
  return { total_material_cost, total_cost, cost_per_unit, suggested_price, price, margin_percent };
}

/** What one sells for: without a price of its own at the suggested one, in coins that there are. */
export const priceOf = (recipe: Pick<Recipe, 'selling_price' | 'suggested_price'>) =>
  recipe.selling_price || Math.round(cents(recipe.suggested_price)) || recipe.suggested_price;

/** What one costs on the price list, for this buyer. */
export const listPrice = ({ price, wholesale_price }: PricedProduct, isWholesale?: boolean) =>
  (isWholesale && wholesale_price) || price;

/** What some cost by the price list: as many packs as there are in them, and the rest by the piece. */
export function amountFor(product: PricedProduct, quantity: number, isWholesale?: boolean) {
  const each = listPrice(product, isWholesale);
  const packs = each === product.price ? (product.formats ?? []) : [];
  let left = quantity;
  let amount = 0;
  for (const pack of [...packs].sort((a, b) => b.quantity - a.quantity)) {
    amount += Math.floor(left / pack.quantity) * pack.price;
    left %= pack.quantity;
  }
  return cents(amount + left * each);
}

/** A filling that only goes into other recipes has no price. */
export const isSold = (recipe: Pick<Recipe, 'is_sub_recipe' | 'selling_price'>) =>
  !recipe.is_sub_recipe || recipe.selling_price > 0;

/** The lowest whole price that leaves 30%. */
export const priceFloor = (cost: number) => Math.ceil(Number((cost / 0.7).toFixed(6)));

/** Recipes weigh in grams, so what is bought by the kilo or litre is kept in grams or millilitres. */
const SMALLER: Record<string, string> = { kg: 'g', l: 'ml' };

export function packIn(size: number, unit: string) {
  const pack_unit = SMALLER[unit];
  return pack_unit
    ? { pack_size: Number((size * 1000).toFixed(3)), pack_unit }
    : { pack_size: size, pack_unit: unit };
}

const LARGER: Record<string, string> = { g: 'kg', ml: 'litre' };

/** "KSh 79.17 a kg", for what weighs in grams. */
export function unitPrice(pack: Pick<Ingredient, 'buy_price' | 'pack_size' | 'pack_unit'>) {
  const { buy_price, pack_size, pack_unit: unit = 'g' } = pack;
  const name = LARGER[unit];
  const price = (buy_price / (pack_size || 1)) * (name ? 1000 : 1);
  return `${money(cents(price))} a ${name ?? unit}`;
}

/** As a costing lists it: "250g", "6 piece". */
export const gramsOf = ({ quantity_grams, pack_unit }: RecipeLine) =>
  `${quantity_grams}${pack_unit === 'piece' ? ' piece' : 'g'}`;

/** A line's amount in words: "250g", "1.25kg", "6 piece". */
export function measure(quantity: number, unit = 'g') {
  const rounded = Math.round(quantity * 10) / 10;
  if (unit !== 'g' && unit !== 'ml') return `${rounded} ${unit}`;
  if (rounded < 1000) return `${rounded}${unit}`;
  const kilos = rounded / 1000;
  return `${rounded % 100 ? kilos : kilos.toFixed(1)}${unit === 'g' ? 'kg' : 'l'}`;
}
