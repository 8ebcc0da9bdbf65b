import {
  Alerts,
  FormButtons,
  formatNumber,
  Loaded,
  money,
  notice,
  RecordList,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { dotted } from '../looks';
import { drivingAddFuel, drivingFuel, drivingVehicles } from './calls';

/** More than a car drives between two fill-ups. */
const FAR_KM = 2000;

/** Every fill-up. What was typed stays when the form is closed and opened again. */
export function FuelLogScreen() {
  const fuel = useLoad(drivingFuel);
  const vehicles = useLoad(drivingVehicles);
  const { vehicles: list = [] } = vehicles.data ?? {};
  const { fields, typed, missing, isReadable, form } = useFields({
    vehicle_id: {
      label: 'Vehicle',
      options: list.map(({ id, plate }) => ({ value: id, label: plate })),
      need: 'Choose the vehicle',
      about: true,
    },
    litres: { label: 'Litres', kind: 'quantity', need: 'Enter the litres' },
    cost: { label: 'Cost (KSh)', kind: 'amount', need: 'Enter the cost', zero: true },
    mileage: { label: 'Mileage', kind: 'quantity', ifEmpty: 0 },
  });
  const save = useSave(drivingAddFuel, { form });
  const { vehicle_id, mileage } = typed;
  const { plate, current_km: last } = list.find(({ id }) => id === vehicle_id) ?? {};
  const isOdd = isReadable && last && mileage && (mileage < last || mileage > last + FAR_KM);
  const add = (close: () => void) => (
    <>
      <Loaded load={vehicles}>{() => fields}</Loaded>
      <Alerts
        label="Check the mileage"
        alerts={isOdd ? [`${plate} stood at ${formatNumber(last)} km.`] : []}
      />
      <FormButtons
        label="Save"
        busy={save.sending()}
        onPress={async () => (missing ? notice(missing) : (await save.send(typed)) && close())}
        onCancel={close}
      />
    </>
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
