/*
 * Covers the baker's side: recording a batch, the log of batches, waste, the yield report and the
 * recipes of the day. Recording goes through an outbox, so a batch can be kept on the phone and
 * sent later; the other screens use ordinary loads and a form. Recipes tie them together: they
 * give the choices, the expected yield and the costs from which a batch or a loss is estimated
 * before it is saved. A recipe tapped in the baker's list is handed to the batch screen as its
 * starting choice.
 */
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Choices,
  choicesOf,
  EntryForm,
  Field,
  FormCard,
  humanize,
  isValid,
  join,
  Loaded,
  may,
  money,
  Note,
  Page,
  plural,
  RecordList,
  readWhole,
  type ScreenProps,
  StatGrid,
  said,
  Tip,
  useDraft,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { bakeryRecipes } from '../recipes/calls';
import {
  type BatchEntry,
  bakeryBatch,
  bakeryBatchLog,
  bakeryMyRecipes,
  bakeryWaste,
  bakeryYieldReport,
  REASONS,
} from './calls';

/** What came out of the oven, and what its ingredients cost. */
export function RecordBatchScreen({ recipe: first }: { recipe?: number }) {
  // The load is asked for with an undefined query because the options come third.
  const recipes = useLoad(bakeryRecipes, undefined, { keep: true });
  const list = recipes.data?.recipes ?? [];
  // The recipe handed in wins; without one the first of the list is chosen. If the list is not
  // there yet, that is undefined and no recipe is selected.
  const { entry, bind, form } = useDraft(
    { recipe: first ?? list[0]?.id, units: '' },
    { about: false, stays: ['recipe'] },
  );
  // Undefined when nothing is chosen or the id is not in the list, in which case the button below
  // gets nothing to send.
  const recipe = list.find(({ id }) => id === entry.recipe);
  // A yield of 0 or none counts as 1, since the number is divided by below.
  const makes = recipe?.batch_yield || 1;
  const units = readWhole(entry.units, 0);
  // Zero is a readable number but no batch, so it has to be ruled out separately.
  const isReady = isValid(units) && units > 0;
  // A fraction is allowed: 18 loaves from a recipe that makes 12 are 1.5 batches, and at 600 a
  // batch they are shown as costing 900.
  const batches = isReady ? units / makes : 0;
  const batchCost = recipe?.total_cost ?? 0;
  // Goes by the id in the batch itself, not by the current choice, which may have changed by the
  // time the batch is sent.
  const nameOf = ({ recipe_id }: BatchEntry) => list.find(({ id }) => id === recipe_id)?.name;

  const save = useOutbox(bakeryBatch, {
    form,
    title: batch => `${batch.units} × ${nameOf(batch)}`,
    refused: 'Could not save',
    // Without an answer the batch is still on the phone, and the message says so. The cost is
    // mentioned only when the server has returned one.
    done: (answer, batch) => {
      said(
        join(
          `${batch.units} × ${nameOf(batch)?.toLowerCase()}`,
          answer?.cost && `${money(answer.cost)} of ingredients`,
          !answer && 'saved on the phone, will sync',
        ),
      );
    },
  });
  // Before a valid number is entered, the tile shows the cost of one batch and of one piece;
  // afterwards it shows the cost of what came out. Exactly one batch is put in words, other
  // amounts with one decimal. The yield of the recipe serves as the hint of the field.
  return (
    <Page title="Record batch">
      <Loaded load={recipes}>
        {() =>
          list.length ? (
            <FormCard>
              <Choices
                label="Which recipe"
                options={choicesOf(list, one => `makes ${one.batch_yield || 1}`)}
                {...bind('recipe')}
              />
              <Field
                big
                label="How many came out"
                kind="whole"
                hint={String(makes)}
                {...bind('units')}
              />
              <StatGrid
                stats={[
                  {
                    label: 'What it costs',
                    value: batches ? wholeMoney(batchCost * batches) : money(batchCost),
                    sub: batches
                      ? `for ${units} · ${batches === 1 ? 'one batch' : `${batches.toFixed(1)} batches`}`
                      : `one batch of ${makes} · ${wholeMoney(batchCost / makes)} each`,
                  },
                ]}
              />
              <Button
                label={isReady ? 'Record the batch' : 'Enter how many first'}
                {...save.button(recipe && isReady && { recipe_id: recipe.id, units })}
              />
            </FormCard>
          ) : (
            <Note>No recipes yet. Add a recipe first, then come back here to record a batch.</Note>
          )
        }
      </Loaded>
      <Tip
        title="Yield is the whole point"
        body="A batch that should make twelve and makes ten has a cost per loaf twenty per cent higher than the recipe says. Recording what actually came out is what makes the margin real."
      />
    </Page>
  );
}
// Names the call this screen depends on: the default choice is taken from the recipe list while
// the screen renders.
RecordBatchScreen.needs = [bakeryRecipes];

export function BatchLogScreen({ me }: ScreenProps) {
  // Those with business rights get seven days, others just one. The subtitle and the empty text
  // follow the same flag, so they match what was asked for.
  const seesWeek = may('business', me);
  const log = useLoad(bakeryBatchLog, { days: seesWeek ? 7 : 1 });
  return (
    <RecordList
      title="Batch log"
      line={seesWeek ? 'The last 7 days' : 'Today'}
      load={log}
      rows={answer => answer.batches}
      empty={seesWeek ? 'No batches this week' : 'No batches today'}
      row={batch => ({
        key: batch.id,
        title: batch.recipe,
        lines: [
          join(
            `${batch.actual_yield} units`,
            `${batch.batches.toFixed(1)} batches`,
            batch.baker,
            `${batch.date} ${batch.time}`,
          ),
        ],
        right: wholeMoney(batch.cost),
      })}
    />
  );
}

/** What was thrown away, and what it had cost. */
export function WasteScreen() {
  // The same recipe list serves as the list of products here, with its own words for a failed
  // load.
  const recipes = useLoad(bakeryRecipes, undefined, { refused: 'Could not load products' });
  return (
    <Page title="Record waste">
      <Loaded load={recipes}>
        {({ recipes: list = [] }) =>
          list.length ? (
            <FormCard>
              <EntryForm
                fields={{
                  recipe_id: {
                    label: 'Product',
                    options: choicesOf(list),
                    need: 'Select a product first',
                    about: false,
                  },
                  quantity: {
                    label: 'How many wasted',
                    kind: 'whole',
                    hint: '0',
                    need: 'Enter how many first',
                  },
                  reason: { label: 'Reason', options: REASONS, start: 'unsold' },
                  notes: { label: 'Notes', hint: 'Optional' },
                }}
                call={bakeryWaste}
                button="Record waste"
                tells
                done={({ quantity, recipe, cost_lost }, { reason }) => [
                  join(
                    `${quantity} × ${recipe} wasted`,
                    `${wholeMoney(cost_lost)} lost`,
                    humanize(reason),
                  ),
                ]}
              >
                {({ recipe_id, quantity = 0 }) => {
                  // An estimate shown before saving: 3 pieces at 20 each read as 60 lost. It
                  // appears once a product is chosen and the quantity is at least 1. The
                  // confirmation afterwards uses the loss the server returned instead.
                  const product = list.find(({ id }) => id === recipe_id);
                  return product && quantity >= 1 ? (
                    <Tip
                      tone="warn"
                      title={`${quantity} × ${product.name}`}
                      body={`${wholeMoney(quantity * product.cost_per_unit)} lost`}
                    />
                  ) : null;
                }}
              </EntryForm>
            </FormCard>
          ) : (
            <Note>No products yet. Add a recipe first.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Recipes that keep coming out short. */
export function YieldReportScreen() {
  const report = useLoad(bakeryYieldReport);
  // Two limits grade the yield: below 95 the percentage turns to a warning, and below 85 the row
  // is tinted as well. So 92% warns in the figure alone, 80% in both, and exactly 95% is good.
  return (
    <RecordList
      title="Yield vs expected"
      load={report}
      rows={answer => answer.recipes}
      empty={['No batches recorded yet', 'Record batches to see yield analysis.']}
      row={one => ({
        key: one.recipe,
        title: one.recipe,
        lines: [
          join(
            `Expected ${one.total_expected}`,
            `got ${one.total_actual}`,
            `${one.waste_units} wasted`,
            plural(one.total_batches, 'batch', 'batches'),
          ),
        ],
        right: `${one.yield_pct}%`,
        rightTone: one.yield_pct < 95 ? 'warn' : 'good',
        tint: one.yield_pct < 85 ? 'warn' : undefined,
      })}
    />
  );
}

/** The baker's day. */
export function MyRecipesScreen({ go }: ScreenProps) {
  const mine = useLoad(bakeryMyRecipes, undefined, { refused: 'Could not load recipes' });
  // The tiles are left out while there are no recipes, and missing stats count as zeros.
  // Ingredients are shown in words if the answer has them, otherwise as a count. Only the exact
  // status "Done" gets the good colour.
  return (
    <RecordList
      title="My recipes"
      load={mine}
      rows={answer => answer.recipes}
      empty={['No recipes yet', 'Your recipes will appear here once the owner adds them.']}
      head={({ recipes = [], stats: { batches_today = 0, completed = 0, waste = 0 } = {} }) =>
        recipes.length ? (
          <StatGrid
            stats={[
              { label: 'Batches today', value: batches_today, sub: 'Recorded' },
              { label: 'Completed', value: completed, sub: 'Done', tone: 'good' },
              { label: 'Waste', value: waste, sub: 'Recorded', tone: waste > 0 ? 'warn' : 'ink' },
            ]}
          />
        ) : null
      }
      row={recipe => ({
        key: recipe.id,
        title: recipe.name,
        lines: [
          join(
            `Makes ${recipe.batch_yield}`,
            recipe.ingredients || plural(recipe.ingredient_count, 'ingredient'),
          ),
        ],
        under: recipe.time,
        pill: recipe.status === 'Done' ? { text: 'Done', ink: 'good' } : { text: recipe.status },
        // Passes the id under the name recipe, which is the prop the batch screen reads as its
        // first choice.
        onPress: () => go('record-batch', { recipe: recipe.id }),
      })}
    />
  );
}
