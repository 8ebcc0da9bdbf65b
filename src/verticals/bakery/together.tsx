/*
 * Shows what each recipe costs per unit, what the ingredients cost per gram, and one recipe's cost
 * line by line with a calculator for its price. The list of recipes leads to the other two
 * screens. The recipe screen lays freshly calculated figures over the stored ones and passes the
 * resulting unit cost to the calculator. A markup tried out there changes the price on the screen
 * and is not saved. The `RecipeScreen` here is a different one from that in the bakery's own
 * screen table.
 */
import { useState } from 'react';
import {
  Button,
  cents,
  Field,
  FormCard,
  isValid,
  join,
  Lines,
  Link,
  Loaded,
  may,
  Page,
  RecordList,
  readQuantity,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  useDraft,
  useLoad,
  wholeAmount,
} from '../../kit';
import {
  bakeryIngredientSave,
  bakeryIngredients,
  bakeryRecipe,
  bakeryRecipeCost,
  bakeryRecipes,
  type Ingredient,
} from './recipes/calls';
import { costOf, gramsOf, marginOf, unitIn } from './recipes/costs';
import { IngredientForm } from './recipes/ingredients';

/** For a bakery that runs other kinds, too: what a product costs and should sell for. */

const marginTone = (margin: number) => (margin >= 30 ? 'good' : margin >= 15 ? 'warn' : 'bad');

export function CostsScreen({ go }: ScreenProps) {
  const recipes = useLoad(bakeryRecipes);
  return (
    <RecordList
      title="What it costs you"
      line="Every recipe, broken down to the shilling."
      load={recipes}
      rows={answer => answer.recipes}
      empty="No recipes yet"
      row={({ id, name, category, cost_per_unit, suggested_price, batch_yield }) => {
        // Rounded before the tone is chosen, so colour and figure agree: 29.6 reads 30% and counts
        // as good.
        const margin = Math.round(marginOf(cost_per_unit, suggested_price));
        return {
          key: id,
          title: name,
          lines: [
            category,
            join(`Sell at ${wholeAmount(suggested_price)}`, `Batch ${batch_yield} units`),
          ],
          right: wholeAmount(cost_per_unit),
          under: 'cost per unit',
          pill: { text: `${margin}%`, ink: marginTone(margin) },
          // The screen behind this takes its id as `recipeId`, not as `id`.
          onPress: () => go('bakery-recipe', { recipeId: id }),
        };
      }}
      below={<Link label="Update an ingredient price ›" onPress={() => go('bakery-ingredients')} />}
    />
  );
}

export function IngredientCostsScreen({ me }: ScreenProps) {
  const ingredients = useLoad(bakeryIngredients);
  // Used for adding, without an ingredient, and for editing the one that was tapped.
  const form = (close: () => void, ingredient?: Ingredient) => (
    <IngredientForm ingredient={ingredient} onClose={close} />
  );
  // The add button asks for the right that the save call itself carries, so the two cannot drift
  // apart. A pack without a unit is shown in grams, so a size of 2000 reads 2000g.
  return (
    <RecordList
      title="Ingredients"
      line={({ ingredients: list = [] }) => `${list.length} items`}
      add={may(bakeryIngredientSave.for, me) && { label: '+ Add', form }}
      load={ingredients}
      rows={answer => answer.ingredients}
      empty="No ingredients yet"
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [`${wholeAmount(one.buy_price)} / ${one.pack_size}${one.pack_unit || 'g'}`],
        pill: one.category ? { text: one.category } : undefined,
        // `toFixed` alone makes 0.3 of 0.35.
        right: (Math.round(costOf(one) * 10) / 10).toFixed(1),
        under: 'per g',
      })}
      open={(one, close) => form(close, one)}
    />
  );
}

/** One recipe's cost, line by line, and what to charge for it. */
export function RecipeScreen({ recipeId: id }: { recipeId: number }) {
  const stored = useLoad(bakeryRecipe, { id });
  const [again, setAgain] = useState(false);
  // Null holds the request back until the first tap on Recalculate. That tap sets `again`, and
  // later ones have to call `reload`, since setting it to true once more would change nothing.
  const fresh = useLoad(bakeryRecipeCost, again ? { id } : null);
  // The page waits for the stored recipe and not for this list, which is needed just to choose the
  // unit of each amount.
  const materials = useLoad(bakeryIngredients);
  return (
    <Page title={stored.data?.name ?? 'Recipe'} line={stored.data?.category}>
      <Loaded load={stored}>
        {recipe => {
          // Fresh figures replace the stored ones field by field, and a field the recalculation
          // leaves out keeps its stored value. Before there is a fresh answer, spreading undefined
          // adds nothing and the stored recipe shows as it is.
          const costs = { ...recipe, ...fresh.data };
          const { ingredients = [], total_cost = 0 } = costs;
          // A yield that is missing or 0 counts as one unit, so the cost per unit is never a
          // division by zero. A total of 600 for 12 units gives 50 each.
          const units = costs.batch_yield || 1;
          return (
            <>
              <Lines
                label="Ingredients"
                lines={[
                  ...ingredients.map(({ ingredient_name = '', ...line }, key) => ({
                    key,
                    label: ingredient_name,
                    note: gramsOf(line.quantity_grams, unitIn(materials.data, ingredient_name)),
                    value: wholeAmount(line.line_cost),
                  })),
                  {
                    label: 'Materials',
                    value: wholeAmount(costs.total_material_cost),
                    strong: true,
                  },
                ]}
              />
              <Lines
                lines={[
                  { label: 'Labour', value: wholeAmount(costs.labour_cost) },
                  { label: 'Fuel / energy', value: wholeAmount(costs.fuel_cost) },
                  { label: 'Total cost', value: wholeAmount(total_cost), strong: true },
                ]}
              />
              <StatGrid
                stats={[
                  {
                    label: `Makes ${units} units`,
                    value: wholeAmount(total_cost / units),
                    sub: 'cost per unit',
                  },
                ]}
              />
              <Calculator id={id} cost={total_cost / units} markup={costs.markup} />
            </>
          );
        }}
      </Loaded>
      <Loaded load={fresh} />
      <Button
        secondary
        label="Recalculate"
        busy={fresh.waiting}
        busyLabel="Recalculating..."
        onPress={() => (again ? fresh.reload() : setAgain(true))}
      />
    </Page>
  );
}

function Calculator({ id, cost, markup }: { id: number; cost: number; markup?: number }) {
  // The markup is stored as a factor and typed as a percentage, so 1.5 fills in 50. The
  // subtraction can leave a tail, such as 10.000000000000009 for 1.1, and `cents` stands between
  // that and the field. Without a stored markup the field starts empty.
  const { entry, bind } = useDraft({ markup: markup ? String(cents((markup - 1) * 100)) : '' }, id);
  const typed = readQuantity(entry.markup, 0);
  // A cost of 50 with 50 typed gives 50 × 1.5 = 75. The price is 0 for an unreadable entry and for
  // a recipe without costs, and then the whole result is hidden, including the margin worked out
  // from it.
  const price = isValid(typed) ? cost * (1 + typed / 100) : 0;
  const margin = marginOf(cost, price);
  return (
    <FormCard>
      <SectionLabel>Margin calculator</SectionLabel>
      <Field label="Markup %" kind="quantity" hint="50" {...bind('markup')} />
      {price ? (
        <StatGrid
          stats={[
            { label: 'Suggested price', value: wholeAmount(price) },
            {
              label: 'Margin',
              value: `${Math.round(margin)}%`,
              tone: marginTone(margin),
            },
          ]}
        />
      ) : null}
    </FormCard>
  );
}
