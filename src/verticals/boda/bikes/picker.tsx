import { type Load, Loaded, Picker } from '../../../kit';
import type { Bike } from './calls';
import { STATUS } from './status';

interface BikePickerProps {
  load: Load<{ bikes: Bike[] }>;
  value: number | undefined;
  onChange: (id: number | undefined) => void;
  /** Which are on offer; all when left out. */
  offers?: (bike: Bike) => boolean;
  empty?: string;
}

/** Picks a bike by its plate or its rider. */
export function BikePicker({ load, offers = () => true, empty, ...field }: BikePickerProps) {
  return (
    <Loaded load={load} failed="Could not load bikes">
      {({ bikes = [] }) => (
        <Picker
          label="Bike"
          hint="Search a plate or rider"
          empty={empty ?? 'No bikes yet'}
          {...field}
          options={bikes.filter(offers).map(({ id, plate, rider_name, status }) => ({
            value: id,
            label: plate,
            sub: rider_name || 'No rider',
            pill: STATUS[status ?? 'earning'] ?? STATUS.earning,
          }))}
        />
      )}
    </Loaded>
  );
}
