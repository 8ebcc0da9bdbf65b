/*
 * Lists raw materials with their cost, lets them be added or edited, and shows recent price moves.
 * The list and the form price a pack through unitPrice, so a row and the note under a half-filled
 * form follow the same arithmetic. On saving, packIn turns kilos and litres into grams and
 * millilitres before the entry goes out: 2 kg for 250 is sent as 2000 g, which is 0.125 a gram and
 * shows as 125 a kg. The price changes come from a call of their own and are only read here.
 */
import {
  EntryForm,
  type FormProps,
  formatNumber,
  humanize,
  join,
  may,
  Note,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  toNumber,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { signedPercent } from '../looks';
import {
  bakeryIngredientSave,
  bakeryIngredients,
  bakeryPriceChanges,
  type Ingredient,
} from './calls';
import { packIn, unitPrice } from './costs';

/**
 * A missing or empty unit reads as grams, the same fallback unitPrice uses, so the pack and the
 * unit price on one row agree on the unit.
 */
const packOf = ({ buy_price, pack_size, pack_unit }: Ingredient) =>
  `${wholeMoney(buy_price)} / ${formatNumber(pack_size)}${pack_unit || 'g'}`;

/** The raw materials, and what they cost. */
export function IngredientsScreen({ me }: ScreenProps) {
  const ingredients = useLoad(bakeryIngredients);
  // Serves both adding and editing: without an ingredient the form starts blank and sends no id,
  // with one it is filled in and sends that id.
  const form = (close: () => void, ingredient?: Ingredient) => (
    <IngredientForm ingredient={ingredient} onClose={close} />
  );
  // The add button hands the form only a close function, while an opened row comes first and close
  // second, hence the swapped arguments in open. A row's unit price takes the stored cost_per_gram
  // and divides price by pack size only where that is missing or 0.
  return (
    <RecordList
      title="Raw materials"
      line="A new price re-costs every recipe that uses it"
      add={may(bakeryIngredientSave.for, me) && { label: 'Add ingredient', form }}
      load={ingredients}
      rows={answer => answer.ingredients}
      empty="No ingredients yet"
      search={{
        hint: 'Search an ingredient',
        // Category and supplier are optional on an ingredient, so entries here can be undefined.
        texts: one => [one.name, one.category, one.supplier],
      }}
      section={one => humanize(one.category) || 'Other'}
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [join(packOf(one), one.supplier)],
        right: unitPrice(one),
      })}
      open={(one, close) => form(close, one)}
    />
  );
}

/** What a pack costs and how much is in it. Recipes weigh in grams, so kilos are kept as grams. */
export const IngredientForm = ({
  ingredient,
  ...form
}: FormProps & { ingredient?: Ingredient }) => (
  <EntryForm
    {...form}
    title={ingredient ? 'Edit ingredient' : 'New ingredient'}
    record={ingredient}
    fields={{
      name: { label: 'Name', kind: 'name', hint: 'Flour', need: true },
      category: { label: 'Category', hint: 'Dry goods' },
      buy_price: {
        label: 'Buy price (KSh)',
        kind: 'amount',
        hint: '250',
        need: true,
        zero: true,
      },
      pack_size: {
        label: 'Pack size',
        kind: 'quantity',
        hint: '1000',
        ifEmpty: 1,
        zero: false,
      },
      pack_unit: {
        label: 'Pack unit',
        options: ['g', 'kg', 'ml', 'l', 'piece'],
        start: 'g',
        emptyIsUnset: true,
      },
      supplier: { label: 'Supplier', hint: 'Mama Njeri Wholesale' },
    }}
    call={bakeryIngredientSave}
    entry={typed => ({
      ...typed,
      id: ingredient?.id,
      ...packIn(typed.pack_size, typed.pack_unit),
    })}
    button="Save"
    refused="Could not save"
    done={({ name, cost_per_gram, affected_recipe_count: count = 0 }, { pack_unit }) => [
      ingredient
        ? join(
            `${name} updated`,
            `KSh ${toNumber(cost_per_gram).toFixed(2)} a ${pack_unit}`,
            count > 0 && `${plural(count, 'recipe')} re-costed`,
          )
        : `${name} added`,
    ]}
  >
    {({ buy_price = 0, pack_size, pack_unit }) =>
      buy_price > 0 ? (
        <Note>{unitPrice({ buy_price, ...packIn(pack_size, pack_unit) })}</Note>
      ) : null
    }
  </EntryForm>
);

/** How prices moved in the last 30 days. */
export function PriceChangesScreen() {
  // The 30 days are also written out in the empty text and under the first figure, so change them
  // together.
  const changes = useLoad(bakeryPriceChanges, { days: 30 });
  // One ingredient can move several times, so the first figure counts distinct ids and the second
  // counts rows: three changes to two ingredients give 2 and 3. For the same reason ingredient_id
  // would not be unique as a row key. Only a rise gets the warning tone; a fall or no change
  // counts as good.
  return (
    <RecordList
      title="Price changes"
      load={changes}
      rows={answer => answer.changes}
      empty={[
        'No price changes in the last 30 days',
        'When a supplier changes a price and you update it here, it will appear in this list.',
      ]}
      head={({ changes: list = [] }) =>
        list.length ? (
          <StatGrid
            stats={[
              {
                label: 'Ingredients moved',
                value: new Set(list.map(change => change.ingredient_id)).size,
                sub: 'Last 30 days',
              },
              {
                label: 'Price changes',
                value: list.length,
                sub: 'Individual moves',
                tone: 'warn',
              },
            ]}
          />
        ) : null
      }
      row={change => ({
        title: change.ingredient_name,
        lines: [
          `${wholeMoney(change.old_price)} → ${wholeMoney(change.new_price)}`,
          join(
            `${plural(change.recipes_affected, 'recipe')} affected`,
            change.changed_at,
            change.who,
          ),
        ],
        right: signedPercent(change.change_pct),
        rightTone: change.change_pct > 0 ? 'warn' : 'good',
      })}
    />
  );
}
