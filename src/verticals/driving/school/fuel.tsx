/*
 * Lists the fill-ups and records new ones. The screen itself calls useFillUp and passes the fields
 * and the typed values down to FillUpForm, which is there only while the form is open. Two loads
 * serve the page: the log fills the list, and the vehicles fill the choice in the form.
 */
import {
  FormButtons,
  type FormProps,
  Loaded,
  money,
  RecordList,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { dotted } from '../looks';
import { drivingAddFuel, drivingFuel, drivingVehicles, type Vehicle } from './calls';

/** What was typed stays when the form is closed and opened again: the screen holds it. */
const useFillUp = (vehicles: Vehicle[] = []) =>
  useFields({
    vehicle_id: {
      label: 'Vehicle',
      options: vehicles.map(({ id, plate }) => ({ value: id, label: plate })),
      need: true,
    },
    litres: { label: 'Litres', kind: 'quantity', need: true },
    cost: { label: 'Cost (KSh)', kind: 'amount', need: true, zero: true },
    mileage: { label: 'Mileage', kind: 'quantity', ifEmpty: 0 },
  });

/**
 * Takes the parts of useFillUp as props. If it called the hook itself, the typed values would go
 * away with it on closing. While something needed is missing, the button gets false in place of
 * the typed values.
 */
function FillUpForm({
  fields,
  typed,
  missing,
  form,
  onClose,
}: ReturnType<typeof useFillUp> & FormProps) {
  // onClose serves both ways out: it runs when the save is done and when the user cancels.
  const save = useSave(drivingAddFuel, { form, done: onClose });
  return (
    <>
      {fields}
      <FormButtons label="Save" {...save.button(!missing && typed)} onCancel={onClose} />
    </>
  );
}

/** Every fill-up. */
export function FuelLogScreen() {
  const fuel = useLoad(drivingFuel);
  const vehicles = useLoad(drivingVehicles);
  // Until the vehicles arrive this argument is undefined and the choice is an empty list. Loaded
  // below holds the form back until then.
  const fillUp = useFillUp(vehicles.data?.vehicles);
  const add = (close: () => void) => (
    <Loaded load={vehicles}>{() => <FillUpForm {...fillUp} onClose={close} />}</Loaded>
  );
  return (
    <RecordList
      title="Fuel Log"
      add={{ label: '+ Record', form: add }}
      load={fuel}
      empty="No fuel recorded."
      row={({ id, mileage_at, ...fill }) => ({
        key: id,
        title: `${fill.vehicle_plate} — ${fill.litres}L`,
        lines: [dotted(fill.date, mileage_at && `${mileage_at} km`, fill.recorded_by)],
        right: money(fill.cost),
      })}
    />
  );
}
