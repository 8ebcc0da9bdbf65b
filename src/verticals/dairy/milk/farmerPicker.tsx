import { choicesOf, join, type Load, Loaded, Picker } from '../../../kit';
import { litres } from '../looks';
import type { Farmer } from './calls';

const WORDS = { label: 'Farmer', hint: 'Search by name, number, or phone' };
const NONE = 'No active farmers. Add a farmer first';

const optionsOf = (farmers: Farmer[] = [], chosen?: number) =>
  choicesOf(farmers, farmer =>
    join(
      farmer.farmer_number,
      farmer.location || 'No route',
      // Its digits would turn up in a search for a number.
      farmer.id === chosen
        ? `${litres(farmer.total_litres)} this cycle`
        : farmer.phone || 'No phone',
    ),
  );

/** The farmer, as a field of an `EntryForm`. */
export const farmerField = (farmers: Farmer[] = [], need: string) => ({
  ...WORDS,
  options: optionsOf(farmers),
  need: farmers.length ? need : NONE,
});

interface FarmerPickerProps {
  farmers: Load<Farmer[]>;
  value: number | undefined;
  onChange: (id: number | undefined) => void;
}

/** Picks a farmer by name, number or phone. */
export function FarmerPicker({ farmers, value, onChange }: FarmerPickerProps) {
  return (
    <Loaded load={farmers}>
      {list => (
        <Picker
          {...WORDS}
          empty={NONE}
          value={value}
          onChange={onChange}
          options={optionsOf(list, value)}
        />
      )}
    </Loaded>
  );
}

/** The farmer with this id, once the list is there. */
export const farmerIn = (farmers: Load<Farmer[]>, id?: number) =>
  farmers.data?.find(farmer => farmer.id === id);
