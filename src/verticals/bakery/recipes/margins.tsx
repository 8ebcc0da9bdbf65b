/*
 * Shows what each product earns, in four screens: a ranking by margin, a price list, the recipes
 * that need a new price, and the cost breakdown of one recipe. The ranking and the repricing
 * screen read margins as the recipe list delivers them, while the breakdown works its margin out
 * from cost and price. Two yardsticks are in use: TARGET sorts margins into good and poor, and
 * priceFloor gives the lowest whole price that keeps 30%. A recipe with no selling price of its
 * own is shown at its suggested price through priceOf.
 */
import {
  Bars,
  Choices,
  choicesOf,
  join,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  StatGrid,
  Tip,
  useChosen,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { signedPercent, TARGET } from '../looks';
import {
  bakeryIngredients,
  bakeryPriceList,
  bakeryRecipeCost,
  bakeryRecipes,
  type Recipe,
} from './calls';
import { gramsOf, MARKUP, marginOf, priceFloor, priceOf, unitIn } from './costs';

/** The worst earner first. */
const ranked = ({ recipes = [] }: { recipes?: Recipe[] }) =>
  [...recipes].sort((a, b) => a.margin_percent - b.margin_percent);

/**
 * Breaking even counts as a loss here: a margin of exactly 0 is included.
 */
const isLoss = (recipe: Recipe) => recipe.margin_percent <= 0;
/**
 * Leaves out losses, so no recipe is counted in both groups. A margin exactly on TARGET is still
 * thin.
 */
const isThin = (recipe: Recipe) => !isLoss(recipe) && recipe.margin_percent <= TARGET;

/** Which products earn their keep. */
export function RangeScreen() {
  const recipes = useLoad(bakeryRecipes, undefined, { refused: 'Could not load products' });
  // Sorted out here because both the list and the advice below it need the rows. Until the data is
  // there the fallback gives an empty array, which keeps the advice away. The sort works on a
  // copy, so the loaded answer keeps its order.
  const rows = ranked(recipes.data ?? {});
  return (
    <RecordList
      title="Range view"
      load={recipes}
      rows={() => rows}
      empty={['No products yet', 'Add a recipe first, then come back here to see your range.']}
      row={recipe => ({
        key: recipe.id,
        title: recipe.name,
        lines: [
          `costs ${wholeMoney(recipe.cost_per_unit)} · you charge ${wholeMoney(priceOf(recipe))}`,
        ],
        right: signedPercent(recipe.margin_percent),
        rightTone: recipe.margin_percent <= TARGET ? 'warn' : 'good',
        tint: isLoss(recipe) ? 'warn' : undefined,
      })}
      below={rows.length ? <Advice rows={rows} /> : null}
    />
  );
}

/**
 * Gives one piece of advice, the most pressing: losses first, then thin margins, then the good
 * news. It expects at least one row, since an empty list would fall through to the praise at the
 * end.
 */
function Advice({ rows }: { rows: Recipe[] }) {
  const lost = rows.filter(isLoss).length;
  const thin = rows.filter(isThin).length;
  // Thin products get a mention inside this tip, because the branch for them is not reached. Two
  // losses and one thin product give "2 products" in the title and "1 more" in the body; with no
  // thin ones that sentence drops out.
  if (lost)
    return (
      <Tip
        tone="warn"
        title={`${plural(lost, 'product')} sold at a loss`}
        body={`${lost > 1 ? 'These products lose' : 'This product loses'} money on every sale. ${
          thin ? `${thin} more barely worth making. ` : ''
        }Fix the worst one first — raise the price or cut the cost.`}
      />
    );
  if (thin)
    return (
      <Tip
        tone="warn"
        title={`${plural(thin, 'product')} on thin margins`}
        body="Not losing money, but not making much either. A small price rise or a cheaper ingredient supplier changes the picture."
      />
    );
  // Reached only when both counts are 0, so each margin is above TARGET. The 15% is plain text
  // here and on the repricing screen, and has to be changed along with TARGET.
  return (
    <Tip
      title="All products above target margin"
      body="Every product earns above 15%. Keep watching — an ingredient price rise changes this overnight."
    />
  );
}

/** What everything costs, by the piece and by the pack. */
export function PriceListScreen() {
  const products = useLoad(bakeryPriceList);
  // A wholesale price of 0 means there is none, so its line is left out. Each pack format adds a
  // line of its own, such as "Tray (6)" followed by the price of the whole pack.
  return (
    <RecordList
      title="Price list"
      load={products}
      rows={answer => answer.products}
      empty="No products yet"
      search={{ hint: 'Search a product', texts: product => [product.name] }}
      row={({ id, name, price, wholesale_price = 0, formats = [] }) => ({
        key: id,
        title: name,
        lines: [
          wholesale_price > 0 ? `Wholesale: ${wholeMoney(wholesale_price)}` : undefined,
          ...formats.map(pack => `${pack.name} (${pack.quantity}) · ${wholeMoney(pack.price)}`),
        ],
        right: wholeMoney(price),
        rightTone: 'good',
      })}
    />
  );
}

/** Who needs a new price, now that ingredients cost something else. */
export function AffectedRecipesScreen() {
  const recipes = useLoad(bakeryRecipes, undefined, { refused: 'Could not load recipes' });
  // A cost of 50 gives 71.43, rounded up to 72. priceFloor trims to six decimals before rounding
  // up, because 21 / 0.7 comes out a hair above 30 in floating point and would otherwise become
  // 31.
  const floorOf = (recipe: Recipe) => priceFloor(recipe.cost_per_unit);
  // Compares the recipe's own selling price, not the suggested one. An unpriced recipe holds 0 and
  // so counts as low as soon as it costs anything; its row then asks for a price instead of a
  // rise.
  const isLow = (recipe: Recipe) => recipe.selling_price < floorOf(recipe);
  return (
    <RecordList
      title="Affected recipes"
      load={recipes}
      rows={ranked}
      empty={['No recipes yet', 'Add a recipe first.']}
      head={answer => {
        const all = ranked(answer);
        // Strictly below: a margin exactly on TARGET is not under it here, and the tone of the
        // row's percentage draws the line at the same place.
        const under = all.filter(recipe => recipe.margin_percent < TARGET).length;
        const low = all.filter(isLow).length;
        // Without recipes there are no figures, which leaves the screen to its empty text.
        return all.length ? (
          <StatGrid
            stats={[
              {
                label: 'Recipes re-costed',
                value: all.length,
                sub: 'After the latest price changes',
              },
              {
                label: 'Now under target',
                value: under,
                sub: 'Below 15% margin',
                tone: under ? 'warn' : 'good',
              },
              {
                label: 'Need a price rise',
                value: low,
                sub: 'To get back to 30%',
                tone: low ? 'warn' : 'good',
              },
            ]}
          />
        ) : null;
      }}
      row={recipe => ({
        key: recipe.id,
        title: recipe.name,
        lines: [
          `Costs ${wholeMoney(recipe.cost_per_unit)} now · you charge ${wholeMoney(priceOf(recipe))}`,
        ],
        right: signedPercent(recipe.margin_percent),
        rightTone: recipe.margin_percent < TARGET ? 'warn' : 'good',
        tint: isLoss(recipe) ? 'warn' : undefined,
        under: !recipe.selling_price
          ? 'Set a selling price'
          : isLow(recipe)
            ? `Raise to ${wholeMoney(floorOf(recipe))}`
            : 'Holds at 30%',
        underTone: isLow(recipe) ? 'warn' : 'good',
      })}
    />
  );
}

/** Where the money in one product goes. */
export function CostingScreen() {
  const recipes = useLoad(bakeryRecipes, undefined, { refused: 'Could not load recipes' });
  const [chosen, choose] = useChosen<number>();
  return (
    <Page title="Costing">
      <Loaded load={recipes}>
        {({ recipes: list = [] }) => {
          // Falls back to the first recipe when nothing is chosen yet or the chosen id is no
          // longer in the list. The picker is given this recipe's id rather than the chosen one,
          // so it marks what is really shown.
          const recipe = list.find(({ id }) => id === chosen) ?? list[0];
          return recipe ? (
            <>
              <Choices
                label="Recipe"
                options={choicesOf(list)}
                value={recipe.id}
                onChange={choose}
              />
              <CostLines id={recipe.id} selling_price={recipe.selling_price} />
            </>
          ) : (
            <Note>No recipes yet. Add a recipe first to see its costing.</Note>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * The selling price is passed in from the recipe list because the costing answer has no such field
 * in its type.
 */
function CostLines({ id, selling_price }: Pick<Recipe, 'id' | 'selling_price'>) {
  const costing = useLoad(bakeryRecipeCost, { id }, { refused: 'Could not load costing' });
  // Needed only for the units beside the quantities, so the costing does not wait for it. Until it
  // is there, or where no ingredient has the same name, unitIn answers grams.
  const materials = useLoad(bakeryIngredients);
  return (
    <Loaded load={costing}>
      {({ name = '', ingredients = [], labour_cost = 0, fuel_cost = 0, ...recipe }) => {
        const { cost_per_unit = 0, suggested_price = 0 } = recipe;
        const price = priceOf({ selling_price, suggested_price });
        // Worked out from the very price shown above it, so the money kept and the percentage
        // belong together: a cost of 50 and a price of 80 keep 30, or 37.5%, shown as 38%.
        const margin = marginOf(cost_per_unit, price);
        const overhead = labour_cost + fuel_cost;
        const costs = ingredients.map(line => line.line_cost ?? 0);
        // Bars are measured against the largest single cost, not the total. The 1 keeps the
        // division sound when there are no ingredients or all costs are 0.
        const scale = Math.max(1, overhead, ...costs);
        // With costs of 400 and 100 and an overhead of 200, the bars fill 100, 25 and 50 percent.
        // Anything under 2 percent is drawn as 2, so a cheap ingredient still shows a bar.
        const share = (cost: number) => Math.max(2, (cost / scale) * 100);
        // Taken from the cost alone, so it does not move with the markup or the selling price. A
        // price equal to it is reported as above.
        const floor = priceFloor(cost_per_unit);
        return (
          <>
            <StatGrid
              stats={[
                { label: 'It costs you', value: wholeMoney(cost_per_unit), sub: 'Per unit' },
                {
                  label: 'You charge',
                  value: wholeMoney(price),
                  sub: selling_price ? undefined : `×${recipe.markup || MARKUP} markup`,
                },
                {
                  label: 'You keep',
                  value: wholeMoney(price - cost_per_unit),
                  sub: `${Math.round(margin)}% margin`,
                  tone: margin >= TARGET ? 'good' : 'warn',
                },
              ]}
            />
            <Bars
              label={`What goes into one ${name.toLowerCase()}`}
              bars={[
                ...ingredients.map(({ ingredient_name, quantity_grams, line_cost = 0 }, key) => ({
                  key,
                  label: join(
                    ingredient_name,
                    gramsOf(quantity_grams, unitIn(materials.data, ingredient_name)),
                  ),
                  value: wholeMoney(line_cost),
                  share: share(line_cost),
                  tone: line_cost === Math.max(...costs) ? 'warn' : undefined,
                })),
                ...(overhead > 0
                  ? [
                      {
                        label: 'Gas and your time',
                        value: wholeMoney(overhead),
                        share: share(overhead),
                        tone: 'dim',
                      },
                    ]
                  : []),
              ]}
            />
            <Tip
              title="What it should sell for"
              body={`At a 30% margin target, this product should sell for at least ${wholeMoney(floor)}. You are ${price >= floor ? 'above' : 'below'} that now.`}
            />
          </>
        );
      }}
    </Loaded>
  );
}
