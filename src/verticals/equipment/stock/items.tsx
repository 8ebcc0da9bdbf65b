/*
 * Shows the hire stock as a searchable list, with one form to add or edit an item and another to
 * write units off. Both screens load the same items call and share the search, which looks through
 * name and category. A list hands the chosen item and a close callback to its form, and the form
 * turns what was typed into the entry for its save call. On the items screen, adding and editing
 * both depend on the right to make the save call, while the list itself is shown either way.
 */
import {
  EntryForm,
  type FormProps,
  humanize,
  join,
  may,
  money,
  RecordList,
  type ScreenProps,
  useLoad,
  wordChoices,
} from '../../../kit';
import { equipmentItems, type Item } from '../hire/calls';
import { quietPill } from '../looks';
import { CATEGORIES, equipmentItemSave, equipmentWriteOff } from './calls';

const CHOICES = wordChoices(CATEGORIES);

/**
 * The hint and the searched texts are shared by both screens, so a change here alters the search
 * in the price list and in the write-off list alike.
 */
const search = { hint: 'Search an item', texts: ({ name, category }: Item) => [name, category] };

/** What the yard hires out, and at what price. */
export function ItemsScreen({ me }: ScreenProps) {
  // The right is read from the save call itself, so the buttons follow whoever that call is for.
  // Without it there is neither an add button nor a form behind a row.
  const mayPrice = may(equipmentItemSave.for, me);
  const items = useLoad(equipmentItems, {});
  // One function serves both uses: the add button passes undefined for the item, and a row passes
  // its own. ItemForm tells a new item from an old one by that alone.
  const form = (item: Item | undefined, close: () => void) => (
    <ItemForm item={item} onClose={close} />
  );
  return (
    <RecordList
      title="Items"
      add={mayPrice && { label: '+ Add Item', form: close => form(undefined, close) }}
      load={items}
      search={search}
      empty="No items yet"
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [
          join(
            `Owned ${item.quantity_total}`,
            item.deposit && `Deposit ${money(item.deposit)}`,
            item.replacement_value && `Replacement ${money(item.replacement_value)}`,
          ),
        ],
        right: `${money(item.daily_rate)}/day`,
        pill: quietPill(humanize(item.category)),
      })}
      open={mayPrice ? form : undefined}
    />
  );
}

/**
 * The stored field is called deposit but the save call takes deposit_required, so the record is
 * given a copy under the second name; otherwise an edit would not start from the stored deposit. A
 * replacement value left blank becomes 0 for a new item, and also for an item whose value was
 * listed, so clearing 500 stores 0. It stays undefined only when the list left the value out.
 */
const ItemForm = ({ item, ...form }: FormProps & { item?: Item }) => (
  <EntryForm
    {...form}
    record={item && { ...item, deposit_required: item.deposit }}
    title={item ? 'Edit Item' : 'Add Item'}
    fields={{
      name: { label: 'Name', need: 'Name is required', hint: 'e.g. Plastic chairs' },
      category: { label: 'Category', options: CHOICES, start: 'tent' },
      quantity_total: { label: 'Quantity', kind: 'whole', need: 'Quantity must be greater than 0' },
      daily_rate: {
        label: 'Daily Rate (KSh)',
        kind: 'amount',
        need: 'Daily rate must be greater than 0',
      },
      deposit_required: { label: 'Deposit (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
      replacement_value: { label: 'Replacement Value (KSh)', kind: 'amount', hint: '0' },
    }}
    call={equipmentItemSave}
    entry={({ replacement_value, ...typed }) => ({
      id: item?.id,
      ...typed,
      // What the list did not tell stays as it is stored.
      replacement_value:
        replacement_value ?? (item && item.replacement_value === undefined ? undefined : 0),
    })}
    button="Save Item"
    done={() => ['Saved', item ? 'Item updated' : 'Item added']}
  />
);

/** Takes what is broken or lost out of the stock for good. */
export function WriteOffScreen() {
  const items = useLoad(equipmentItems, {});
  return (
    <RecordList
      title="Write Off Item"
      line="Select an item to write off"
      load={items}
      search={search}
      empty="No items found"
      row={item => ({
        key: item.id,
        title: item.name,
        right: `Qty: ${item.quantity_total ?? '-'}`,
      })}
      open={(item, close) => <WriteOffForm item={item} onClose={close} />}
    />
  );
}

/**
 * The item is fixed by the row that was opened, so item_id is added to the entry and not typed.
 * The question repeats the quantity and the name, as in "Write off 3 x Plastic chairs?", because
 * the step cannot be taken back.
 */
const WriteOffForm = ({ item, ...form }: FormProps & { item: Item }) => (
  <EntryForm
    {...form}
    id={item.id}
    fields={{
      quantity: {
        label: 'Quantity to Write Off *',
        kind: 'count',
        start: 1,
        need: 'Enter a valid quantity',
        hint: '1',
      },
      reason: {
        label: 'Reason *',
        kind: 'note',
        need: 'Please enter a reason',
        hint: 'e.g. Damaged beyond repair',
      },
    }}
    call={equipmentWriteOff}
    entry={typed => ({ item_id: item.id, ...typed })}
    question={({ quantity }) => [
      'Confirm Write-Off',
      `Write off ${quantity} x ${item.name}? This cannot be undone.`,
      'Write Off',
    ]}
    button="Write Off"
    lacks="Error"
    busyLabel="Processing..."
    refused="Write-off failed"
    done={() => ['Done', 'Item written off successfully']}
  />
);
