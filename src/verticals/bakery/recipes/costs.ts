import { cents, money, sum, toNumber } from '../../../kit/format';
import type { Ingredient, Recipe, RecipeLine } from './calls';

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

/** What one sells for: without a price of its own at the suggested one. */
export const priceOf = (recipe: Pick<Recipe, 'selling_price' | 'suggested_price'>) =>
  recipe.selling_price || recipe.suggested_price;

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

/** What a gram, a millilitre or a piece costs. */
export const costOf = (pack: Pick<Ingredient, 'cost_per_gram' | 'buy_price' | 'pack_size'>) =>
  pack.cost_per_gram || pack.buy_price / (pack.pack_size || 1);

const LARGER: Record<string, string> = { g: 'kg', ml: 'litre' };

/** "KSh 79.17 a kg", for what weighs in grams. */
export function unitPrice(pack: Omit<Ingredient, 'id' | 'name'>) {
  const unit = pack.pack_unit || 'g';
  const name = LARGER[unit];
  return `${money(cents(costOf(pack) * (name ? 1000 : 1)))} a ${name ?? unit}`;
}

/** A recipe holds as much of an ingredient as it is bought by: grams, mostly. */
export const unitIn = (answer: { ingredients?: Ingredient[] } | undefined, name?: string) =>
  answer?.ingredients?.find(one => one.name === name)?.pack_unit || 'g';

/** As a costing lists it: "250g", "6 piece". */
export const gramsOf = (quantity: number, unit: string) =>
  `${quantity}${unit === 'piece' ? ' ' : ''}${unit}`;

/** An amount in words: "250g", "1.2kg", "6 piece". */
export function measure(quantity: number, unit = 'g') {
  const rounded = Math.round(quantity * 10) / 10;
  if (unit !== 'g' && unit !== 'ml') return `${rounded} ${unit}`;
  if (rounded < 1000) return `${rounded}${unit}`;
  return `${(rounded / 1000).toFixed(1)}${unit === 'g' ? 'kg' : 'l'}`;
}
