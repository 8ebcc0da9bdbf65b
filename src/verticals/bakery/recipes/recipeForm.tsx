/*
 * Takes in a new or changed recipe and recalculates its cost on every edit. The form keeps three
 * drafts: the basic fields, the cost fields and the ingredient lines. On each render the lines'
 * typed text is read into numbers, costsOf turns everything into the figures on screen, and the
 * same values make up the entry to save. Nothing can be saved until the fields are readable, a
 * name is given and each line has an amount above 0. IngredientLines and Line hold no draft of
 * their own; they report changes upward.
 */
import { StyleSheet, View } from 'react-native';
import {
  Button,
  cents,
  choicesOf,
  Field,
  Icon,
  isValid,
  join,
  Loaded,
  money,
  Page,
  Picker,
  Pressable,
  readQuantity,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  useDraft,
  useFields,
  useLoad,
  useSave,
  useTheme,
  wholeMoney,
} from '../../../kit';
import { percent, recipeTone } from '../looks';
import {
  bakeryIngredients,
  bakeryRecipe,
  bakeryRecipeSave,
  type RecipeDetail,
  type RecipeLine,
} from './calls';
import { costOf, costsOf, lineCost, MARKUP, marginOf, unitIn } from './costs';

/**
 * The keys are those of RecipeEntry, because the typed values are spread straight into the entry.
 * The yield divides the batch cost, so for a sub-recipe counted in grams the unit cost is per
 * gram: a batch of 2000 costing 500 gives 0.25.
 */
const BASICS = {
  name: { label: 'Name', kind: 'name', hint: 'White bread' },
  category: { label: 'Category', hint: 'Bread' },
  batch_yield: {
    label: 'One batch makes',
    kind: 'whole',
    ifEmpty: 1,
    zero: false,
    start: 1,
    note: 'Pieces; for a sub-recipe grams',
  },
  is_sub_recipe: {
    label: 'Sub-recipe',
    kind: 'toggle',
    note: 'A filling or icing that goes into other recipes',
  },
} as const;

/**
 * A selling price of 0 means the recipe has none of its own, and costsOf then takes the suggested
 * price. A markup of 0 likewise counts as MARKUP.
 */
const COSTS = {
  labour_minutes: { label: 'Labour, minutes a batch', kind: 'whole', ifEmpty: 0, start: 0 },
  labour_cost: { label: 'Labour, KSh a batch', kind: 'amount', ifEmpty: 0, start: 0 },
  fuel_cost: { label: 'Fuel and oven, KSh a batch', kind: 'amount', ifEmpty: 0, start: 0 },
  markup: {
    label: 'Markup',
    kind: 'quantity',
    usual: MARKUP,
    note: 'Cost × markup = suggested price',
  },
  selling_price: {
    label: 'Selling price (KSh)',
    kind: 'amount',
    ifEmpty: 0,
    emptyIsUnset: true,
    hint: 'The suggested price',
  },
  wholesale_price: {
    label: 'Wholesale price (KSh)',
    kind: 'amount',
    ifEmpty: 0,
    emptyIsUnset: true,
    hint: 'None',
  },
} as const;

interface RecipeProps extends ScreenProps {
  /**
   * Decides between editing and creating; sub matters only when this is absent.
   */
  id?: number;
  /** A new one begins as a sub-recipe. */
  sub?: boolean;
}

/** Writes a recipe down, and shows what it costs while it changes. */
export function RecipeScreen({ id, sub, back }: RecipeProps) {
  // The hook has to run on every render, so a new recipe passes null instead of skipping the call.
  // For a stored one the form is mounted only once the recipe is there, so its drafts begin with
  // the saved values.
  const stored = useLoad(bakeryRecipe, id ? { id } : null);
  return (
    <Page title={id ? 'Edit recipe' : sub ? 'New sub-recipe' : 'New recipe'}>
      {id ? (
        <Loaded load={stored}>{recipe => <RecipeForm recipe={recipe} onDone={back} />}</Loaded>
      ) : (
        <RecipeForm recipe={{ is_sub_recipe: sub }} onDone={back} />
      )}
    </Page>
  );
}

/**
 * The text as typed is kept beside the number, so an empty or half-typed amount can stay in the
 * field without being rewritten.
 */
type FormLine = RecipeLine & { grams: string };

function RecipeForm({ recipe, onDone }: { recipe: Partial<RecipeDetail>; onDone: () => void }) {
  const { id } = recipe;
  const basics = useFields(BASICS, recipe);
  const costs = useFields(COSTS, recipe);
  // Holds the lines as text to edit. The quantity_grams inside this draft can lag behind, so read
  // amounts from the lines worked out below instead.
  const { entry, edit, form } = useDraft(
    {
      lines: (recipe.ingredients ?? []).map(
        (line): FormLine => ({ ...line, grams: String(line.quantity_grams) }),
      ),
    },
    id,
  );
  const lines = entry.lines.map(line => {
    const typed = readQuantity(line.grams, 0);
    // An unreadable amount counts as 0: the costs can still be shown, and the check for amounts
    // above 0 blocks saving.
    return { ...line, quantity_grams: isValid(typed) ? typed : 0 };
  });
  const isReadable = basics.isReadable && costs.isReadable;
  // False while a field can't be read, which hides the figures. For example, 500 g at 0.2 with 30
  // labour and 20 fuel makes a batch of 150; ten pieces cost 15 each, and a markup of 1.5 suggests
  // 22.5.
  const figures = isReadable && costsOf({ ...basics.typed, ...costs.typed, ingredients: lines });
  // The first thing lacking, in the order of the form, or false when nothing is. The save button
  // wears this text as its label. The test for an empty list must come before the one on amounts,
  // since every() is true of an empty list.
  const missing = !basics.typed.name
    ? 'Give it a name first'
    : !lines.length
      ? 'Add an ingredient first'
      : !lines.every(line => line.quantity_grams > 0) && 'Enter each amount first';

  // All three drafts are handed over, so a draft added to this form belongs in the list too.
  const save = useSave(bakeryRecipeSave, {
    form: [basics.form, costs.form, form],
    refused: 'Could not save recipe',
    // The margin comes from the cost in the answer, not from the figures on screen. Without a
    // selling price it uses the suggested one: a cost of 15 against 22.5 reads as 33%.
    done: ({ cost_per_unit: cost, suggested_price = 0 }, { name, selling_price }) => {
      onDone();
      said(
        join(
          `${name} saved`,
          `${money(cost)} per unit`,
          `${Math.round(marginOf(cost, selling_price || suggested_price))}% margin`,
        ),
      );
    },
  });
  // Either false or the complete entry. Lines are cut down to id and amount, so names, prices and
  // typed text stay out of what is sent.
  const ready = isReadable &&
    !missing && {
      id,
      ...basics.typed,
      ...costs.typed,
      ingredients: lines.map(({ ingredient_id, quantity_grams }) => ({
        ingredient_id,
        quantity_grams,
      })),
    };

  return (
    <>
      {basics.fields}
      <IngredientLines lines={lines} onChange={lines => edit({ lines })} />
      {costs.fields}
      {figures ? (
        <StatGrid
          label="What it costs"
          stats={[
            { label: 'One batch', value: wholeMoney(figures.total_cost) },
            { label: 'Per unit', value: money(cents(figures.cost_per_unit)) },
            { label: 'Suggested price', value: money(cents(figures.suggested_price)) },
            {
              label: 'Margin',
              value: percent(figures.margin_percent),
              tone: recipeTone(figures.margin_percent),
            },
          ]}
        />
      ) : null}
      <Button label={missing || 'Save recipe'} {...save.button(ready, id)} />
    </>
  );
}

interface LinesProps {
  lines: FormLine[];
  /**
   * Receives the whole new list. Callers build a new array and leave the old one untouched.
   */
  onChange: (lines: FormLine[]) => void;
}

/** What goes in, and how much of it. */
function IngredientLines({ lines, onChange }: LinesProps) {
  // Gives the units of the lines and the choices of the picker. Only the picker waits for it, so
  // the lines can be edited meanwhile, with grams as the unit.
  const materials = useLoad(bakeryIngredients);
  // Lines are matched by object identity, which works because the handlers compare against the
  // same array that was rendered. The picker leaves out ingredients already in the recipe, and
  // that keeps ingredient_id unique as the key of a line.
  return (
    <View style={styles.lines}>
      <SectionLabel>Ingredients</SectionLabel>
      {lines.map(line => (
        <Line
          key={line.ingredient_id}
          line={line}
          unit={unitIn(materials.data, line.ingredient_name)}
          onChange={grams => onChange(lines.map(one => (one === line ? { ...line, grams } : one)))}
          onRemove={() => onChange(lines.filter(one => one !== line))}
        />
      ))}
      <Loaded load={materials}>
        {({ ingredients = [] }) => (
          <Picker
            label="Add an ingredient"
            hint="Search an ingredient"
            empty="No ingredients yet. Add them under Raw materials."
            value={undefined}
            options={choicesOf(
              ingredients.filter(one => !lines.some(line => line.ingredient_id === one.id)),
              one => one.category,
            )}
            onChange={chosen => {
              const one = ingredients.find(({ id }) => id === chosen);
              if (!one) return;
              const { id: ingredient_id, name: ingredient_name } = one;
              // The cost is fixed on the line when it is added: a pack of 1000 for 250, with no
              // stored unit cost, gives 0.25.
              const line = { ingredient_id, ingredient_name, cost_per_gram: costOf(one) };
              // Starts with no amount, which holds back saving until one is typed.
              onChange([...lines, { ...line, quantity_grams: 0, grams: '' }]);
            }}
          />
        )}
      </Loaded>
    </View>
  );
}

interface LineProps {
  line: FormLine;
  unit: string;
  onChange: (grams: string) => void;
  onRemove: () => void;
}

function Line({ line, unit, onChange, onRemove }: LineProps) {
  const theme = useTheme();
  const { ingredient_name = '' } = line;
  // The empty text of a freshly added line makes its field take the focus, while stored lines
  // arrive with their amount filled in. The note beneath is that line's cost, 0 as long as the
  // amount can't be read.
  return (
    <View style={styles.line}>
      <View style={styles.grow}>
        <Field
          autoFocus={!line.grams}
          label={ingredient_name}
          kind="quantity"
          after={unit}
          note={money(cents(lineCost(line)))}
          value={line.grams}
          onChange={onChange}
        />
      </View>
      <Pressable
        role="button"
        aria-label={`Remove ${ingredient_name}`}
        onPress={onRemove}
        style={styles.remove}
      >
        <Icon name="close" size={20} color={theme.dim} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 10 },
  line: { flexDirection: 'row', gap: 4 },
  grow: { flex: 1 },
  remove: { width: 44, height: 50, marginTop: 26, alignItems: 'center', justifyContent: 'center' },
});
