import { call } from '../../../api/call';

/** What the bakery makes, what it costs, and what the raw materials cost. */

/** A recipe is also a product: orders, sales, batches and waste are of recipes. */
export interface Recipe {
  id: number;
  name: string;
  category?: string;
  /** A filling or icing that goes into other recipes. */
  is_sub_recipe?: boolean;
  /** What one batch makes. */
  batch_yield: number;
  /** One batch, with labour and fuel. */
  total_cost: number;
  cost_per_unit: number;
  suggested_price: number;
  /** 0 where it sells at the suggested price. */
  selling_price: number;
  margin_percent: number;
  ingredient_count: number;
}

interface CostLine {
  ingredient_name?: string;
  /** In one batch; pieces for what is bought by the piece. */
  quantity_grams: number;
  line_cost?: number;
}

export interface RecipeLine extends CostLine {
  ingredient_id: number;
  cost_per_gram?: number;
}

interface RecipeCosting<Line> {
  name: string;
  batch_yield: number;
  labour_cost?: number;
  fuel_cost?: number;
  /** A factor from unit cost to suggested price; 0 where none is set. */
  markup?: number;
  total_material_cost?: number;
  total_cost?: number;
  cost_per_unit: number;
  suggested_price: number;
  margin_percent: number;
  ingredients?: Line[];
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

export type RecipeDetail = RecipeCosting<RecipeLine> &
  Omit<RecipeEntry, 'ingredients'> & { id: number; ingredient_count: number };

/** Some costings call an ingredient just this. */
const names = { ingredient_name: ['name'] };

export const bakeryRecipes = call<void, { recipes: Recipe[] }>('/bakery/recipes');
/** The recipe comes in a field of its own, or bare. */
export const bakeryRecipe = call<{ id: number }, RecipeDetail>('/bakery/recipe', {
  names,
  read: answer => (answer as { recipe?: RecipeDetail }).recipe ?? (answer as RecipeDetail),
});
export const bakeryRecipeSave = call<
  RecipeEntry,
  { cost_per_unit: number; suggested_price?: number }
>('/bakery/recipe/save', { for: 'business' });
export const bakeryRecipeCost = call<{ id: number }, RecipeCosting<CostLine>>(
  '/bakery/recipe/cost',
  { names },
);

export interface Version {
  version: number;
  date: string;
  who?: string;
  changes: { field: string; old?: string; new?: string }[];
}

export const bakeryRecipeVersions = call<{ id: number }, { versions: Version[] }>(
  '/bakery/recipe/versions',
);

interface PricedProduct {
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
}

type IngredientEntry = Omit<Ingredient, 'id' | 'cost_per_gram'> & {
  /** None for a new one. */
  id?: number;
};

export const bakeryIngredients = call<void, { ingredients: Ingredient[] }>('/bakery/ingredients');
export const bakeryIngredientSave = call<
  IngredientEntry,
  { name: string; cost_per_gram: number; affected_recipe_count?: number }
>('/bakery/ingredient/save', { for: 'business' });

export interface PriceChange {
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
);
