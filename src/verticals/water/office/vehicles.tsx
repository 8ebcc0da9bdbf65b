/*
 * Lists the station's vehicles and uses one form for both adding and editing. The form is built by
 * a function inside the screen: `add` calls it with the close handler alone, `open` passes the
 * chosen vehicle too, and that vehicle's presence decides the title and the id that is sent.
 */
import {
  EntryForm,
  join,
  may,
  type PillLook,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { type Vehicle, waterVehicleSave, waterVehicles } from './calls';

/**
 * A string pattern replaces the first match only, which is enough for 'tuk_tuk'; a type with two
 * underscores would keep the second. Only the label changes, and the value keeps its underscore.
 */
const typeOf = (value: string) => value.replace('_', '-');
const TYPES = ['motorbike', 'bicycle', 'pickup', 'tuk_tuk', 'handcart'].map(value => ({
  value,
  label: typeOf(value),
}));
/**
 * A status without an entry here falls back to the expired look in the list, so a new status needs
 * its own line.
 */
const DOCS: Record<string, PillLook> = {
  ok: { text: 'Docs OK', ink: 'good' },
  expiring: { text: 'Expiring', ink: 'warn' },
};

/** What brings the water, and whether its papers are in order. */
export function VehiclesScreen({ me }: ScreenProps) {
  const vehicles = useLoad(waterVehicles);
  // `entry` turns the typed fields into the request. A new vehicle has no id and goes out as 0.
  // The three dates fall back to an empty string because the call requires them, though a vehicle
  // may lack them.
  const form = (onClose: () => void, vehicle?: Vehicle) => (
    <EntryForm
      title={vehicle ? 'Edit vehicle' : 'Add vehicle'}
      fields={{
        registration: {
          label: 'Registration / ID',
          kind: 'reference',
          hint: 'KDA 123A',
          need: 'Registration is required.',
        },
        vehicle_type: { label: 'Type', options: TYPES, start: 'motorbike' },
        insurance_expiry: { label: 'Insurance expiry (YYYY-MM-DD)', kind: 'day' },
        inspection_expiry: { label: 'Inspection expiry (YYYY-MM-DD)', kind: 'day' },
        licence_expiry: { label: 'Licence expiry (YYYY-MM-DD)', kind: 'day' },
        purchase_cost: {
          label: 'Purchase cost (KSh)',
          kind: 'amount',
          hint: '0',
          ifEmpty: 0,
          emptyIsUnset: true,
        },
      }}
      record={vehicle}
      call={waterVehicleSave}
      entry={({
        insurance_expiry = '',
        inspection_expiry = '',
        licence_expiry = '',
        ...typed
      }) => ({
        vehicle_id: vehicle?.id ?? 0,
        ...typed,
        insurance_expiry,
        inspection_expiry,
        licence_expiry,
      })}
      button="Save vehicle"
      lacks="Validation"
      onClose={onClose}
    />
  );
  // The right to add is tested against the call's own `for`, so changing it there changes the
  // button as well.
  return (
    <RecordList
      title="Vehicles"
      line="Register and document expiry tracking"
      add={may(waterVehicleSave.for, me) && { label: '+ Add', form }}
      load={vehicles}
      empty="No vehicles registered yet"
      row={({ id, registration, vehicle_type, driver_name, doc_status = '' }) => ({
        key: id,
        title: registration,
        lines: [join(typeOf(vehicle_type), driver_name || 'Unassigned')],
        pill: DOCS[doc_status] ?? { text: 'Expired', ink: 'bad' },
      })}
      open={(vehicle, close) => form(close, vehicle)}
    />
  );
}
