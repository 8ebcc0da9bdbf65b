/*
 * Tracks the consumables the salon uses, with a form for new items above the list and a restock
 * form opened from a row. One test for low stock serves both the order of the list and the marking
 * of its rows, so an item moved to the top is also one that is marked.
 */
import {
  EntryForm,
  FormCard,
  type FormProps,
  RecordList,
  SectionLabel,
  useLoad,
} from '../../../kit';
import { type BackBarItem, salonBackBar, salonBackBarSave, salonRestock } from './calls';

/**
 * The comparison is strict: with a threshold of 5, a quantity of 4 is low and 5 is not.
 */
const isLow = ({ qty, threshold }: BackBarItem) => qty < threshold;

/** What the salon uses up in its own work, what runs low first. */
export function BackBarScreen() {
  // Filtering twice keeps the loaded order within each group. If the second and fourth of four
  // items are low, the list reads second, fourth, first, third.
  const stock = useLoad(salonBackBar);
  return (
    <RecordList
      title="Back-bar stock"
      line="Consumables tracking"
      above={
        <FormCard>
          <ItemForm />
        </FormCard>
      }
      load={stock}
      head={list => <SectionLabel>{`Inventory (${list.length})`}</SectionLabel>}
      rows={list => [...list.filter(isLow), ...list.filter(item => !isLow(item))]}
      empty="No items tracked"
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [`${item.qty} ${item.unit} · threshold ${item.threshold} ${item.unit}`],
        ...(isLow(item) && { tint: 'bad', pill: { text: 'Low stock', ink: 'bad' } }),
      })}
      openLabel="Restock"
      open={(item, close) => <RestockForm item={item} onClose={close} />}
    />
  );
}

const MISSING = 'Name, quantity, and unit are required';

/**
 * A threshold left blank is sent as 0, and no quantity of 0 or more is below that, so such an item
 * is not marked low even when it has run out.
 */
const ItemForm = () => (
  <EntryForm
    title="Add item"
    fields={{
      name: { label: 'Item name *', need: MISSING },
      qty: { label: 'Qty *', kind: 'quantity', need: MISSING, zero: true },
      unit: { label: 'Unit *', need: MISSING },
      threshold: { label: 'Low-stock threshold', kind: 'quantity', ifEmpty: 0 },
    }}
    call={salonBackBarSave}
    lacks="Required"
    button="Add Item"
  />
);

/**
 * The quantity typed is what is added, not the new level. With 4 in stock and 6 typed, the call
 * receives 6, not 10.
 */
const RestockForm = ({ item, ...form }: FormProps & { item: BackBarItem }) => (
  <EntryForm
    {...form}
    id={item.id}
    title={`Restock: ${item.name}`}
    fields={{
      qty: {
        label: 'Add quantity',
        kind: 'quantity',
        need: 'Enter restock quantity',
        after: item.unit,
        note: `Current: ${item.qty} ${item.unit}`,
      },
    }}
    call={salonRestock}
    lacks="Required"
    entry={typed => ({ item_id: item.id, ...typed })}
    button="Restock"
    busyLabel="Restocking..."
  />
);
