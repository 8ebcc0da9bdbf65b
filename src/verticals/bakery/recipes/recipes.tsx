/*
 * Shows the stored recipes one kind at a time, scales a recipe to a wanted number of units, and
 * tells what changed from version to version. The list hands a recipe's id to the scaling and
 * version screens, and each of them loads its own data with it. Scaling is worked out on the
 * screen from the loaded recipe and saves nothing.
 */
import {
  Button,
  Field,
  isValid,
  join,
  Lines,
  Loaded,
  Page,
  plural,
  RecordList,
  readWhole,
  type ScreenProps,
  useChoice,
  useDraft,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { percent, recipeTone } from '../looks';
import {
  bakeryIngredients,
  bakeryRecipe,
  bakeryRecipes,
  bakeryRecipeVersions,
  type Version,
} from './calls';
import { gramsOf, measure, priceOf, unitIn } from './costs';

/** The recipe book. */
export function RecipesScreen({ go, link }: ScreenProps) {
  const recipes = useLoad(bakeryRecipes);
  const [kind, chips] = useChoice(
    'recipe',
    { recipe: 'Recipes', 'sub-recipe': 'Sub-recipes' },
    'Kind',
  );
  const isSub = kind === 'sub-recipe';
  // The chosen kind goes along as `sub`. Where `link` gives nothing back, the list has no button
  // for a new recipe.
  const create = link('recipe', { sub: isSub });
  // A recipe without the flag counts as a plain recipe, because `Boolean` turns a missing value
  // into false. The count in the heading and the list both use these rows, so with 12 recipes of
  // which 3 are flagged they show 9 or 3, not 12.
  const rows = recipes.data?.recipes?.filter(one => Boolean(one.is_sub_recipe) === isSub) ?? [];
  return (
    <RecordList
      title="All recipes"
      line={() => plural(rows.length, kind)}
      action={create ? <Button small label={`New ${kind}`} onPress={create} /> : null}
      above={chips}
      load={recipes}
      rows={() => rows}
      search={{ hint: 'Search a recipe', texts: recipe => [recipe.name, recipe.category] }}
      empty={
        isSub
          ? [
              'No sub-recipes yet',
              'Create a sub-recipe (buttercream, ganache) to use in your recipes.',
            ]
          : ['No recipes yet', 'Create your first recipe to start costing.']
      }
      row={recipe => ({
        key: recipe.id,
        title: recipe.name,
        lines: [
          join(
            `makes ${recipe.batch_yield}`,
            `${wholeMoney(recipe.total_cost)} batch`,
            `${wholeMoney(recipe.cost_per_unit)} each`,
            plural(recipe.ingredient_count, 'ingredient'),
          ),
        ],
        right: wholeMoney(priceOf(recipe)),
        under: percent(recipe.margin_percent),
        underTone: recipeTone(recipe.margin_percent),
        onPress: link('recipe', { id: recipe.id }),
        actions: [
          { label: 'Scale', onPress: () => go('recipe-scale', { id: recipe.id }) },
          {
            label: 'Versions',
            // The name travels with the id because the versions screen takes its title from it and
            // falls back to 'recipe' without one.
            onPress: () => go('recipe-versions', { id: recipe.id, name: recipe.name }),
          },
        ],
      })}
    />
  );
}

/** What to weigh for more or less than one batch. */
export function ScaleRecipeScreen({ id }: { id: number }) {
  const recipe = useLoad(bakeryRecipe, { id });
  // Needed just for the units the amounts are shown in. The page waits for the recipe alone, so
  // `unitIn` has to cope with this list still being undefined.
  const materials = useLoad(bakeryIngredients);
  const { entry, bind, clear } = useDraft({ units: '' }, id);
  const wanted = readWhole(entry.units, 0);
  return (
    <Page title={`Scale: ${recipe.data?.name ?? 'recipe'}`}>
      <Loaded load={recipe}>
        {({ batch_yield = 1, total_cost = 0, ingredients = [] }) => {
          // The default above covers a missing yield, but not 0 or null. This does, and keeps the
          // division below from giving Infinity.
          const base = batch_yield || 1;
          // At 0 the note, the arrows and the scaled cost are left out, so an unreadable entry
          // shows the plain recipe. With a base of 12 and 30 wanted the factor is 2.5: 400 grams
          // become 1000 and a cost of 600 becomes 1500.
          const factor = isValid(wanted) ? wanted / base : 0;
          return (
            <>
              <Field
                big
                label="Make how many?"
                kind="whole"
                hint={String(base)}
                note={join(
                  `Base recipe makes ${base} units`,
                  factor > 0 && `${factor.toFixed(1)}× the base recipe`,
                )}
                {...bind('units')}
              />
              <Lines
                lines={[
                  ...ingredients.map(({ ingredient_id, ingredient_name = '', quantity_grams }) => {
                    // Looked up by the ingredient's name, not its id. Both sides of the arrow use
                    // this unit, so they can be compared.
                    const unit = unitIn(materials.data, ingredient_name);
                    const amount = gramsOf(quantity_grams, unit);
                    return {
                      key: ingredient_id,
                      label: ingredient_name,
                      value: factor
                        ? `${amount} → ${measure(quantity_grams * factor, unit)}`
                        : amount,
                    };
                  }),
                  factor && {
                    label: 'Scaled cost',
                    value: wholeMoney(total_cost * factor),
                    strong: true,
                  },
                ]}
              />
              <Button secondary label="Reset" disabled={!entry.units} onPress={() => clear()} />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * A change to the recipe as a whole shows its new text alone. An ingredient shows the old text, or
 * the new one where there was no old. Any other field shows both, as in "markup: 1.4 → 1.5".
 */
const changeText = (change: Version['changes'][number]) =>
  change.field === 'recipe'
    ? change.new
    : change.field === 'ingredient'
      ? change.old || change.new
      : `${change.field}: ${change.old} → ${change.new}`;

export function RecipeVersionsScreen({ id, name = 'recipe' }: { id: number; name?: string }) {
  const versions = useLoad(bakeryRecipeVersions, { id });
  return (
    <RecordList
      title={`Versions: ${name}`}
      load={versions}
      rows={answer => answer.versions}
      empty="Original recipe — no changes recorded"
      row={version => ({
        key: version.version,
        lead: `v${version.version}`,
        title: join(version.date, version.who),
        lines: version.changes.map(changeText),
      })}
    />
  );
}
