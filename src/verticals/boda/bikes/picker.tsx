/*
 * Offers bikes to choose from once their list has loaded. The bikes are first narrowed by
 * `offers`, which sees the whole record, and then turned into choices that carry the id as their
 * value. `bikeChoices` and the search hint are exported, so that another list can show bikes in
 * the same way.
 */
import { type Load, Loaded, Picker } from '../../../kit';
import { BIKE_STATUS } from '../looks';
import type { Bike } from './calls';

interface BikePickerProps {
  load: Load<{ bikes: Bike[] }>;
  value: number | undefined;
  onChange: (id: number | undefined) => void;
  /** Which are on offer; all when left out. */
  offers?: (bike: Bike) => boolean;
  empty?: string;
}

export const BIKE_SEARCH = 'Search a plate or rider';

/**
 * A missing or unknown status shows the pill for earning, and a missing list gives no choices.
 */
export const bikeChoices = (bikes: readonly Bike[] = []) =>
  bikes.map(({ id, plate, rider_name, status }) => ({
    value: id,
    label: plate,
    sub: rider_name || 'No rider',
    pill: BIKE_STATUS[status ?? 'earning'] ?? BIKE_STATUS.earning,
  }));

/** Picks a bike by its plate or its rider. */
export function BikePicker({ load, offers = () => true, empty, ...field }: BikePickerProps) {
  return (
    <Loaded load={load} failed="Could not load bikes">
      {({ bikes = [] }) => (
        <Picker
          label="Bike"
          hint={BIKE_SEARCH}
          empty={empty ?? 'No bikes yet'}
          {...field}
          options={bikeChoices(bikes.filter(offers))}
        />
      )}
    </Loaded>
  );
}
