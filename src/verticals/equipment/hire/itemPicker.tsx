import { choicesOf, type Load, Loaded, Picker } from '../../../kit';
import type { Item } from './calls';

interface ItemPickerProps {
  items: Load<Item[]>;
  /** Said under each name: how many are free, or the price. */
  sub: (item: Item) => string;
  value: number | undefined;
  onChange: (id: number | undefined) => void;
}

/** Chooses one of the yard's items. */
export const ItemPicker = ({ items, sub, ...choice }: ItemPickerProps) => (
  <Loaded load={items}>
    {list => (
      <Picker
        label="Item"
        hint="Search an item"
        empty="No items yet"
        options={choicesOf(list, sub)}
        {...choice}
      />
    )}
  </Loaded>
);
