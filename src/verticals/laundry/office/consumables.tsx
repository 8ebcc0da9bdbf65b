/*
 * Lists the stock and lets an opened row be topped up. The `is_low` flag drives the count in the
 * summary as well as the tint and the pill, so line and rows agree. The form is bound to the id of
 * the opened row and sends its whole number as `qty_change`.
 */
import { EntryForm, join, plural, RecordList, useLoad } from '../../../kit';
import { laundryConsumables, laundryRestockConsumable } from './calls';

/** Soap, hangers and all else that gets used up. */
export function ConsumablesScreen() {
  const stock = useLoad(laundryConsumables);
  return (
    <RecordList
      title="Consumables"
      line={list => {
        // With nothing low, `low &&` gives 0 instead of a text, and the line relies on `join`
        // leaving that out.
        const low = list.filter(item => item.is_low).length;
        return join(plural(list.length, 'item'), low && `${low} low stock`);
      }}
      load={stock}
      empty={['No consumables', 'Consumables will appear here']}
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [
          `${item.current_qty ?? 0} ${item.unit || 'units'}${
            item.low_threshold ? ` (min: ${item.low_threshold})` : ''
          }`,
        ],
        tint: item.is_low ? 'bad' : undefined,
        pill: item.is_low ? { text: 'LOW', ink: 'bad' } : undefined,
      })}
      openLabel="Restock"
      open={({ id }, close) => (
        <EntryForm
          id={id}
          fields={{ quantity: { label: 'Qty', kind: 'whole', need: 'Enter a positive number' } }}
          call={laundryRestockConsumable}
          entry={({ quantity }) => ({ consumable_id: id, qty_change: quantity })}
          lacks="Invalid quantity"
          refused="Could not restock"
          button="Add"
          onClose={close}
        />
      )}
    />
  );
}
