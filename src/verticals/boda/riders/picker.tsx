import { type Load, Loaded, Picker, type PillLook } from '../../../kit';
import type { Rider } from './calls';

interface RiderPickerProps {
  load: Load<{ riders: Rider[] }>;
  label?: string;
  value: number | undefined;
  onChange: (id: number | undefined) => void;
  /** Who is on offer; everybody when left out. */
  offers?: (rider: Rider) => unknown;
  /** The second line; the plate when left out. */
  sub?: (rider: Rider) => string | undefined;
  pill?: (rider: Rider) => PillLook | undefined;
  empty?: string;
}

/** How a list of riders is searched. */
export const RIDER_SEARCH = {
  hint: 'Search a rider or plate',
  texts: (rider: { name: string; bike_plate?: string; phone?: string }) => [
    rider.name,
    rider.bike_plate,
    rider.phone,
  ],
};

export const isActive = ({ status = 'active' }: Rider) => status === 'active';

/** Picks a rider by name or plate. */
export function RiderPicker(props: RiderPickerProps) {
  const { load, label = 'Rider', offers = () => true, sub, pill, ...field } = props;
  return (
    <Loaded load={load} failed="Could not load riders">
      {({ riders = [] }) => (
        <Picker
          label={label}
          hint={RIDER_SEARCH.hint}
          {...field}
          options={riders.filter(offers).map(rider => ({
            value: rider.id,
            label: rider.name,
            sub: sub ? sub(rider) : rider.bike_plate,
            pill: pill?.(rider),
            of: rider,
          }))}
        />
      )}
    </Loaded>
  );
}
