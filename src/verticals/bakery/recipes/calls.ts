import { call } from '../../../api/call';

/** What the bakery makes, what it costs, and what the raw materials cost. */

/** A recipe is also a product: orders, sales, batches and waste are of recipes. */
export interface Recipe extends Pick<RecipeCosting, 'labour_cost' | 'fuel_cost' | 'markup'> {
  id: number;
  name: string;
  category?: string;
  /** A filling or icing that goes into other recipes. Its yield is in grams. */
  is_sub_recipe?: boolean;
  /** What one batch makes. */
  batch_yield: number;
  /** One batch, with labour and fuel. */
  total_cost: number;
  /** The ingredients of one batch. */
  total_material_cost?: number;
  cost_per_unit: number;
  suggested_price: number;
  /** 0 where it sells at the suggested price. */
  selling_price: number;
  /** For shops and hotels; 0 where they pay what everybody pays. */
  wholesale_price?: number;
  margin_percent: number;
  ingredient_count: number;
}

export interface RecipeLine {
  ingredient_id: number;
  ingredient_name?: string;
  /** In one batch; pieces for what is bought by the piece. */
  quantity_grams: number;
  cost_per_gram?: number;
  line_cost?: number;
  pack_unit?: string;
  /** Some costings call the ingredient this. */
  name?: string;
}

interface RecipeCosting {
  name: string;
  category?: string;
  batch_yield: number;
  labour_cost?: number;
  fuel_cost?: number;
  /** A factor from unit cost to suggested price. */
  markup?: number;
  total_material_cost?: number;
  total_cost?: number;
  cost_per_unit: number;
  suggested_price: number;
  margin_percent: number;
  ingredients?: RecipeLine[];
}

export interface RecipeEntry {
  /** None for a new recipe. */
  id?: number;
  name: string;
  category: string;
  batch_yield: number;
  labour_minutes: number;
  labour_cost: number;
  fuel_cost: number;
  markup: number;
  selling_price: number;
  wholesale_price: number;
  is_sub_recipe: boolean;
  ingredients: Pick<RecipeLine, 'ingredient_id' | 'quantity_grams'>[];
}

export type RecipeDetail = RecipeCosting & Omit<RecipeEntry, 'ingredients'> & { id: number };

/** Whoever bakes and sells knows what goes in and what it sells for, not what it leaves over. */
const COSTS = [
  'total_cost',
  'total_material_cost',
  'cost_per_unit',
  'suggested_price',
  'margin_percent',
  'labour_cost',
  'fuel_cost',
  'markup',
] as const;

export const bakeryRecipes = call<void, { recipes: Recipe[] }>('/bakery/recipes', {
  only: { business: COSTS },
});
/** The recipe comes in a field of its own, or bare. */
export const bakeryRecipe = call<{ id: number }, RecipeDetail>('/bakery/recipe', {
  only: { business: [...COSTS, 'cost_per_gram', 'line_cost'] },
  read: answer => (answer as { recipe?: RecipeDetail }).recipe ?? (answer as RecipeDetail),
});
export const bakeryRecipeSave = call<
  RecipeEntry,
  { cost_per_unit: number; suggested_price?: number }
>('/bakery/recipe/save', { for: 'business' });
export const bakeryRecipeCost = call<{ id: number }, RecipeCosting>('/bakery/recipe/cost', {
  for: 'business',
});

export interface Version {
  version: number;
  date: string;
  who?: string;
  changes: { field: string; old?: string; new?: string }[];
}

export const bakeryRecipeVersions = call<{ id: number }, { versions: Version[] }>(
  '/bakery/recipe/versions',
  { for: 'business' },
);

export interface PricedProduct {
  id: number;
  name: string;
  price: number;
  wholesale_price?: number;
  /** What it sells for by the pack. */
  formats?: { name: string; quantity: number; price: number }[];
}

export const bakeryPriceList = call<void, { products: PricedProduct[] }>('/bakery/price-list');

export interface Ingredient {
  id: number;
  name: string;
  category?: string;
  /** For one pack. */
  buy_price: number;
  pack_size: number;
  pack_unit?: string;
  supplier?: string;
  /** For one unit of the pack. */
  cost_per_gram?: number;
  /** The recipe that it is made by, for one that isn't bought. */
  recipe_id?: number;
}

type IngredientEntry = Omit<Ingredient, 'id' | 'cost_per_gram' | 'recipe_id'> & {
  /** None for a new one. */
  id?: number;
};

export const bakeryIngredients = call<void, { ingredients: Ingredient[] }>('/bakery/ingredients', {
  for: 'business',
});
export const bakeryIngredientSave = call<
  IngredientEntry,
  { name: string; cost_per_gram: number; affected_recipe_count?: number }
>('/bakery/ingredient/save', { for: 'business' });

export interface PriceChange {
  id?: number;
  ingredient_id: number;
  ingredient_name: string;
  change_pct: number;
  old_price: number;
  new_price: number;
  recipes_affected: number;
  changed_at: string;
  who?: string;
}

export const bakeryPriceChanges = call<{ days: number }, { changes: PriceChange[] }>(
  '/bakery/price-changes',
  { for: 'business' },
);
