/*
 * Keeps the items with their prices and the templates built from them, and ranks templates by
 * margin. Who may edit is read from the save calls themselves, through their `for`, so a screen
 * and its call follow one rule. Items are edited straight from the list's row, but a template is
 * first loaded by its id, and then shown as a form or as plain rows. The lines of a template are
 * text while they are edited and are read back into numbers on saving.
 */
import {
  EntryForm,
  type FormProps,
  Loaded,
  may,
  money,
  Note,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  Tip,
  useDraft,
  useLoad,
  wordChoices,
} from '../../kit';
import {
  type Item,
  quoteItemSave,
  quoteItems,
  quoteMargins,
  quoteTemplate,
  quoteTemplateSave,
  quoteTemplates,
  type Template,
} from './calls';
import { LineFields, readLines, typeLine } from './lines';
import { lineRow, wordPill } from './looks';
import { marginOf, percent, subtotal } from './sums';

/** Below this, a template's margin is red. It is also the target where none, or 0, was set. */
const THIN = 25;

/** What the business sells, what it costs and what it is sold for. */
export function ItemsScreen({ me }: ScreenProps) {
  // Guards both ways into the form: without it there is no add button, and opening a row gives
  // `false` instead of a form.
  const mayEdit = may(quoteItemSave.for, me);
  const items = useLoad(quoteItems);
  return (
    <RecordList
      title="Items & Prices"
      load={items}
      rows={answer => answer.items}
      empty={['No items yet', 'Add your first item to start building quotes.']}
      search={{ hint: 'Search an item', texts: ({ name }) => [name] }}
      add={mayEdit && { label: '+ Add Item', form: onClose => <ItemForm onClose={onClose} /> }}
      open={(item, onClose) => mayEdit && <ItemForm item={item} onClose={onClose} />}
      row={({ id, name, item_type, unit, cost_price, sell_price }) => ({
        key: id,
        title: name,
        lines: [unit],
        pill: wordPill(item_type),
        right: `Sell ${money(sell_price)}`,
        under: `Cost ${money(cost_price)}`,
      })}
    />
  );
}

/**
 * One form for both cases: without an `item` the fields take their starts and `item_id` goes out
 * undefined, which marks a new item. `unit` is taken out of the typed values so that a cleared one
 * can be sent as "pc".
 */
const ItemForm = ({ item, ...form }: FormProps & { item?: Item }) => (
  <EntryForm
    {...form}
    title={item ? 'Edit Item' : 'Add Item'}
    record={item}
    fields={{
      name: { label: 'Name *', hint: 'e.g. PVC Pipe 3m', need: 'Name is required' },
      item_type: {
        label: 'Type',
        options: wordChoices(['service', 'material', 'other']),
        start: 'service',
      },
      unit: { label: 'Unit', start: 'pc', emptyIsUnset: true, hint: 'pc, m, hr, trip, kg' },
      cost_price: { label: 'Cost Price (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
      sell_price: { label: 'Sell Price (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
    }}
    call={quoteItemSave}
    entry={({ unit, ...typed }) => ({ item_id: item?.id, ...typed, unit: unit || 'pc' })}
    button="Save"
  >
    {({ cost_price, sell_price }) => {
      // `marginOf` takes the sell price first. The tone is read from the finished text, so the
      // colour agrees with the sign that is shown. Nothing is shown while the sell price is 0.
      const margin = percent(marginOf(sell_price, cost_price));
      return sell_price > 0 ? (
        <Tip title={`Margin: ${margin}`} tone={margin.startsWith('-') ? 'bad' : 'good'} />
      ) : null;
    }}
  </EntryForm>
);

/** The templates by what they leave, against what the business wants. */
export function MarginsScreen({ go }: ScreenProps) {
  const margins = useLoad(quoteMargins);
  // Used for the pill alone. Whether a row is red comes from its own `below_target` in the answer
  // and is not compared again here.
  const { target_margin } = margins.data ?? {};
  return (
    <RecordList
      title="Margin View"
      action={margins.data && <Pill text={`Target: ${target_margin || THIN}%`} ink="good" />}
      load={margins}
      rows={answer => answer.templates}
      empty={['No templates yet', 'Create quote templates to see margin rankings.']}
      row={({ id, name, total_cost, total_price, margin_pct, below_target }) => ({
        key: id,
        title: name,
        lines: [`Cost: ${money(total_cost)} | Price: ${money(total_price)}`],
        right: percent(margin_pct),
        rightTone: below_target ? 'bad' : 'good',
        under: below_target ? 'BELOW' : undefined,
        underTone: 'bad',
        tint: below_target ? 'bad' : undefined,
        // Goes to the list of templates, not to the one that was pressed, as no id is passed.
        onPress: () => go('qi-templates'),
      })}
    />
  );
}

/** Sets of lines for jobs that are quoted again and again. */
export function TemplatesScreen({ me }: ScreenProps) {
  // Unlike an item, a template can be opened without this right; `OpenTemplate` then shows its
  // lines without fields. The tone in the list compares with the fixed `THIN`: a margin of 24 is
  // red and 25 is not, whatever target the template itself has.
  const mayEdit = may(quoteTemplateSave.for, me);
  const templates = useLoad(quoteTemplates);
  return (
    <RecordList
      title="Templates"
      load={templates}
      rows={answer => answer.templates}
      empty="No templates"
      add={mayEdit && { label: '+ New', form: onClose => <TemplateForm onClose={onClose} /> }}
      open={({ id }, onClose) => <OpenTemplate {...{ id, mayEdit, onClose }} />}
      row={({ id, name, line_count, total_price, margin_pct }) => ({
        key: id,
        title: name,
        lines: [`${line_count} items | ${money(total_price)}`],
        right: percent(margin_pct),
        rightTone: margin_pct < THIN ? 'bad' : 'good',
      })}
    />
  );
}

/**
 * A component of its own so that its `useLoad` runs when a template is opened, with that
 * template's id. For readers without the right to edit, each line's subtotal is worked out here,
 * because `lineRow` shows one and does not calculate it.
 */
const OpenTemplate = ({ id, mayEdit, ...form }: FormProps & { id: number; mayEdit: boolean }) => (
  <Loaded load={useLoad(quoteTemplate, { template_id: id })}>
    {({ template }) =>
      !template ? (
        <Note>This template is not there any more.</Note>
      ) : mayEdit ? (
        <TemplateForm {...form} template={template} />
      ) : (
        <Rows
          rows={template.lines.map(line =>
            lineRow({
              ...line,
              description: line.description || line.item_name || '',
              subtotal: subtotal(line),
            }),
          )}
        />
      )
    }
  </Loaded>
);

function TemplateForm({ template, ...props }: FormProps & { template?: Template }) {
  // The lines are held in this draft, beside the name and the target that `EntryForm` handles as
  // fields. `OpenTemplate` renders the form only once the template has loaded, so the draft can
  // start from its stored lines; a new template starts with none.
  const { entry, edit, form } = useDraft(
    { lines: (template?.lines ?? []).map(typeLine) },
    template?.id,
  );
  return (
    <EntryForm
      {...props}
      title={template ? 'Edit Template' : 'New Template'}
      record={template}
      fields={{
        name: { label: 'Template name', need: 'Name required' },
        target_margin: {
          label: 'Target margin %',
          kind: 'quantity',
          usual: THIN,
        },
      }}
      form={form}
      call={quoteTemplateSave}
      entry={typed => {
        // Reads the draft and not `typed`, which doesn't hold the lines. Their prices have no
        // fields in this form, but they are kept as text too and are turned back into numbers here
        // along with the quantities.
        const lines = readLines(entry.lines);
        // A single line that can't be read is enough to return the sentence instead of a record to
        // save. An empty list is still an array and passes.
        return lines
          ? { template_id: template?.id, ...typed, lines }
          : 'Type each quantity as a number such as 2.5';
      }}
      button="Save"
    >
      <LineFields lines={entry.lines} onChange={lines => edit({ lines })} />
    </EntryForm>
  );
}
