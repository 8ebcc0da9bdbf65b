/*
 * Lists the fill-ups and, in a form on the same screen, records a new one. The typed text lives in
 * a draft outside the form; it is parsed at each render into `fill`, which is either a complete
 * request or falsy and feeds the Save button. The vehicles are loaded next to the log because they
 * supply both the choices and the last known mileage.
 */
import {
  Alerts,
  Choices,
  Field,
  FormButtons,
  formatNumber,
  isValid,
  Loaded,
  money,
  RecordList,
  readAmount,
  readQuantity,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { drivingAddFuel, drivingFuel, drivingVehicles } from './calls';

/** More than a car drives between two fill-ups. */
const FAR_KM = 2000;

/** Every fill-up. What was typed stays when the form is closed and opened again. */
export function FuelLogScreen() {
  const fuel = useLoad(drivingFuel);
  const vehicles = useLoad(drivingVehicles);
  const { entry, bind, clear } = useDraft(
    { vehicle: 0, litres: '', cost: '', mileage: '' },
    { about: 'vehicle' },
  );
  // Both are read again, since a new fill-up changes the log and may change the reading that the
  // next one is checked against. The result is true only if both reloads succeeded.
  const reload = async () => (await Promise.all([fuel.reload(), vehicles.reload()])).every(Boolean);
  const save = useSave(drivingAddFuel, { reload, done: () => clear() });
  const litres = readQuantity(entry.litres);
  const cost = readAmount(entry.cost);
  const mileage = readQuantity(entry.mileage, 0);
  const vehicle = vehicles.data?.vehicles?.find(({ id }) => id === entry.vehicle);
  const last = vehicle?.current_km;
  // With the last reading at 50,000, a mileage of 49,990 or 52,001 is odd and 52,000 is not. A
  // vehicle without a reading, or a mileage of 0, raises no question. This is a warning only:
  // `fill` does not depend on it.
  const isOdd = last && isValid(mileage) && mileage && (mileage < last || mileage > last + FAR_KM);
  // The id 0 means that no vehicle is chosen yet. The checks also narrow the types, so the object
  // holds plain numbers.
  const fill = entry.vehicle &&
    isValid(litres) &&
    isValid(cost) &&
    isValid(mileage) && { vehicle_id: entry.vehicle, litres, cost, mileage };

  const form = (close: () => void) => (
    <>
      <Loaded load={vehicles}>
        {({ vehicles: list = [] }) => (
          <Choices
            label="Vehicle"
            {...bind('vehicle')}
            options={list.map(({ id, plate }) => ({ value: id, label: plate }))}
          />
        )}
      </Loaded>
      <Field label="Litres" kind="quantity" {...bind('litres')} />
      <Field label="Cost (KSh)" kind="amount" {...bind('cost')} />
      <Field label="Mileage" kind="quantity" {...bind('mileage')} />
      <Alerts
        label="Check the mileage"
        alerts={isOdd ? [`${vehicle?.plate} stood at ${formatNumber(last)} km.`] : []}
      />
      <FormButtons
        label="Save"
        {...save.button(fill)}
        onPress={async () => {
          // The form closes only after the save succeeded. After a failure it stays open with what
          // was typed.
          if (fill && (await save.send(fill))) close();
        }}
        onCancel={close}
      />
    </>
  );
  return (
    <RecordList
      title="Fuel Log"
      add={{ label: '+ Record', form }}
      load={fuel}
      empty="No fuel recorded."
      row={({ id, mileage_at, ...fill }) => ({
        key: id,
        title: `${fill.vehicle_plate} — ${fill.litres}L`,
        lines: [
          [fill.date, mileage_at && `${mileage_at} km`, fill.recorded_by]
            .filter(Boolean)
            .join(' . '),
        ],
        right: money(fill.cost),
      })}
    />
  );
}
