/*
 * Answers the calls about recipes, ingredients and prices. Costs are not stored with a recipe:
 * costed works them out on each request, so a new ingredient price shows up at once in whatever is
 * made with it. Saving compares the old state with the new one before it overwrites anything, and
 * from that come the versions, the price changes and the log entries.
 */
import { formatDay } from '../../src/kit/format';
import {
  bakeryIngredientSave,
  bakeryIngredients,
  bakeryPriceChanges,
  bakeryPriceList,
  bakeryRecipe,
  bakeryRecipeCost,
  bakeryRecipeSave,
  bakeryRecipes,
  bakeryRecipeVersions,
  type Version,
} from '../../src/verticals/bakery/recipes/calls';
import { gramsOf } from '../../src/verticals/bakery/recipes/costs';
import { byId, cents, day, nextId, on, refuse } from '../practice';
import { isSince, madeHere, type Records, type StoredRecipe } from './records';

/**
 * The fields whose changes are put on record. Ingredients are compared separately, and a change to
 * a field outside this list leads to neither a version nor a log entry.
 */
const FIELDS = [
  'name',
  'category',
  'batch_yield',
  'labour_minutes',
  'labour_cost',
  'fuel_cost',
  'markup',
  'selling_price',
  'wholesale_price',
] as const;

/** Recipes, what they cost, and the prices that it follows from. */
export function recipes(records: Records) {
  const { ingredients, versions, material, costing, linesOf, log } = records;

  // Rounding happens here, at the very end, on the results of costing. The stored recipe stays as
  // it is: the answer is a copy in which the ingredient lines also carry names and costs.
  const costed = (recipe: StoredRecipe) => {
    const costs = costing(recipe);
    return {
      ...recipe,
      total_material_cost: cents(costs.total_material_cost),
      total_cost: cents(costs.total_cost),
      cost_per_unit: cents(costs.cost_per_unit),
      suggested_price: cents(costs.suggested_price),
      margin_percent: Math.round(costs.margin_percent * 10) / 10,
      ingredient_count: recipe.ingredients.length,
      ingredients: linesOf(recipe),
    };
  };
  const recipeOf = ({ id }: { id: number }) => byId(records.recipes, id, 'recipe');

  /** What is different now, in words. */
  const changesTo = (old: StoredRecipe, now: StoredRecipe): Version['changes'] => {
    // Lines from both sides are needed: the old ones show what was taken out, the new ones what
    // was added.
    const lines = [...old.ingredients, ...now.ingredients];
    // Gives the amount as text, and it is these texts that are compared. An ingredient that a
    // recipe lacks reads 'none', so adding or removing one counts as a change too.
    const amountIn = (recipe: StoredRecipe, id: number) => {
      const line = recipe.ingredients.find(one => one.ingredient_id === id);
      return line ? gramsOf(line.quantity_grams, material(id).pack_unit || 'g') : 'none';
    };
    // A batch_yield going from 12 to 15 becomes 'batch yield' with '12' and '15'. For an
    // ingredient both amounts are in the one text under new, and there is no old.
    return [
      ...FIELDS.filter(field => old[field] !== now[field]).map(field => ({
        field: field.replaceAll('_', ' '),
        old: String(old[field]),
        new: String(now[field]),
      })),
      ...[...new Set(lines.map(line => line.ingredient_id))]
        .filter(id => amountIn(old, id) !== amountIn(now, id))
        .map(id => ({
          field: 'ingredient',
          new: `${material(id).name}: ${amountIn(old, id)} → ${amountIn(now, id)}`,
        })),
    ];
  };

  return [
    on(bakeryRecipes, () => ({ recipes: records.recipes.map(costed) })),
    on(bakeryRecipe, params => costed(recipeOf(params))),
    on(bakeryRecipeCost, params => costed(recipeOf(params))),
    on(bakeryRecipeVersions, params => ({
      versions: versions.filter(one => one.recipe_id === recipeOf(params).id).reverse(),
    })),
    on(
      bakeryRecipeSave,
      ({ id, ...entry }, who) => {
        // Costing follows sub-recipes down to what is bought, and a loop would keep it going
        // forever. Recipe 3 is ingredient 10003, so it is refused if 10003 turns up in its own
        // ingredients or in those of a recipe below it. A new recipe has no id yet, so nothing can
        // contain it.
        if (id && records.uses(entry, madeHere(id))) refuse('A recipe cannot go into itself');
        const old = id ? recipeOf({ id }) : undefined;
        // Later parts win: defaults, then the old state, then what was entered. This is a new
        // object, so old still holds the earlier values for the comparison that follows.
        const recipe = { formats: [], ...old, ...entry, id: id ?? nextId(records.recipes) };
        const changes = old && changesTo(old, recipe);
        if (changes?.length) {
          // The recipe as first added counts as version 1 but has no entry, so the first change is
          // stored as version 2.
          const version = versions.filter(one => one.recipe_id === id).length + 2;
          versions.push({
            recipe_id: recipe.id,
            version,
            date: formatDay(day()),
            who: who.name,
            changes,
          });
        }
        // The stored object is filled in place, so it keeps its position in the list.
        if (old) Object.assign(old, recipe);
        else records.recipes.push(recipe);
        // There are no changes to speak of for a new recipe, which is logged as added. An empty
        // list means that it was saved with nothing different, and that is not logged.
        if (!changes || changes.length)
          log({
            type: 'recipe_edit',
            description: `${recipe.name} ${old ? 'changed' : 'added'}`,
            who: who.name,
          });
        return costed(recipe);
      },
      'name',
    ),
    on(bakeryPriceList, () => ({
      products: records.recipes
        .filter(recipe => !recipe.is_sub_recipe)
        .map(recipe => ({ ...recipe, price: cents(costing(recipe).price) })),
    })),
    on(bakeryIngredients, () => ({ ingredients: records.materials() })),
    on(
      bakeryIngredientSave,
      (entry, who) => {
        // The price is divided by the pack size further down, so zero must not get through.
        if (!(entry.pack_size > 0)) refuse('How much is in a pack?');
        // Higher ids stand for recipes of the bakery's own, whose price follows from their
        // ingredients.
        if (entry.id && entry.id > madeHere(0)) refuse('This is made here: change its recipe');
        const old = entry.id ? byId(ingredients, entry.id, 'ingredient') : undefined;
        // Read before the next line, which writes the new price into the same object. Read
        // afterwards, old and new would be equal and no price change would be recorded.
        const before = old?.buy_price ?? 0;
        const stored = Object.assign(old ?? {}, { ...entry, id: old?.id ?? nextId(ingredients) });
        if (!old) ingredients.push(stored);
        else if (before !== stored.buy_price) records.changePrice(stored, before, who.name);
        // A pack of 2000 at 1200 gives 0.6 per gram. The count includes recipes that contain the
        // ingredient by way of a sub-recipe.
        return {
          name: stored.name,
          cost_per_gram: stored.buy_price / stored.pack_size,
          affected_recipe_count: records.usersOf(stored.id),
        };
      },
      'name',
      'buy_price',
    ),
    on(bakeryPriceChanges, ({ days }) => ({
      changes: records.priceChanges.filter(isSince(day(days))).reverse(),
    })),
  ];
}
