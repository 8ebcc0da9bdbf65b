/*
 * Lists the consumables with what is left of each, and warns about those that have run low. One
 * test, isLow, decides the count in the warning at the top as well as the tone and pill of a row,
 * so the two agree. Restock opens a form on the row, which adds the item's id to what was typed.
 */
import { EntryForm, plural, RecordList, Tip, useLoad } from '../../../kit';
import {
  type Consumable,
  laundryStandaloneConsumableRestock,
  laundryStandaloneConsumables,
} from './calls';

/**
 * Being exactly at the reorder point counts as low: 4 left with a point of 4 is low, 4.5 is not.
 * Missing numbers count as 0, so an item without a reorder point is low once nothing is left.
 */
const isLow = ({ quantity_on_hand, reorder_point }: Consumable) =>
  (quantity_on_hand ?? 0) <= (reorder_point ?? 0);

/** Soap, hangers and all else that gets used up, each in its own unit. */
export function StockScreen() {
  const stock = useLoad(laundryStandaloneConsumables);
  return (
    <RecordList
      title="Consumables"
      line={list => `${plural(list.length, 'item')} tracked`}
      load={stock}
      empty="No consumables tracked yet"
      head={list => {
        const low = list.filter(isLow).length;
        return low ? (
          <Tip tone="warn" title={`${plural(low, 'item')} running low — restock soon`} />
        ) : null;
      }}
      row={item => {
        const { quantity_on_hand, reorder_point, cost_per_unit } = item;
        // The trim removes the space that would trail the number when an item has no unit.
        const inUnits = (quantity?: number) => `${quantity ?? 0} ${item.unit || ''}`.trim();
        return {
          key: item.id,
          title: item.name,
          lines: [
            reorder_point ? `Reorder at ${inUnits(reorder_point)}` : undefined,
            cost_per_unit ? `Cost/unit KSh ${cost_per_unit}` : undefined,
          ],
          right: inUnits(quantity_on_hand),
          rightTone: isLow(item) ? 'warn' : undefined,
          under: 'On hand',
          pill: isLow(item) ? { text: 'Low', ink: 'warn' } : undefined,
        };
      }}
      openLabel="Restock"
      open={({ id, unit }, close) => (
        <EntryForm
          id={id}
          fields={{
            quantity: {
              label: `Quantity (${unit || 'units'})`,
              kind: 'quantity',
              need: 'Enter the quantity',
            },
            unit_cost: { label: 'Unit cost (optional)', kind: 'amount' },
          }}
          call={laundryStandaloneConsumableRestock}
          entry={typed => ({ consumable_id: id, ...typed })}
          button="Confirm restock"
          onClose={close}
        />
      )}
    />
  );
}
