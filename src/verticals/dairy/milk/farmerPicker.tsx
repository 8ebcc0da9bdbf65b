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
      farmer.id === chosen ? `${litres(farmer.total_litres)} this cycle` : farmer.phone,
    ),
  );

/** The farmer, as a field of an `EntryForm`. */
export const farmerField = (farmers: Farmer[] = [], need: string) => ({
  ...WORDS,
  options: optionsOf(farmers),
  need: farmers.length ? need : NONE,
});

interface FarmerPickerProps {
  farmers: Load<{ farmers: Farmer[] }>;
  value: number | undefined;
  onChange: (id: number | undefined) => void;
  /** Offers all of them together, as 0. */
  all?: boolean;
}

/** Picks a farmer by name, number or phone. */
export function FarmerPicker({ farmers, value, onChange, all }: FarmerPickerProps) {
  return (
    <Loaded load={farmers}>
      {({ farmers: list }) => (
        <Picker
          {...WORDS}
          empty={NONE}
          value={value}
          onChange={onChange}
          options={[
            ...(all ? [{ value: 0, label: 'All farmers' }] : []),
            ...optionsOf(list, value),
          ]}
        />
      )}
    </Loaded>
  );
}

/** The farmer with this id, once the list is there. */
export const farmerIn = (farmers: Load<{ farmers: Farmer[] }>, id?: number) =>
  farmers.data?.farmers?.find(farmer => farmer.id === id);
