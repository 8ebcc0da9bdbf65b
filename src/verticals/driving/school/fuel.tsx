import { Alerts, EntryForm, formatNumber, Loaded, money, RecordList, useLoad } from '../../../kit';
import { dotted } from '../looks';
import { drivingAddFuel, drivingFuel, drivingVehicles } from './calls';

/** More than a car drives between two fill-ups. */
const FAR_KM = 2000;

/** Every fill-up. */
export function FuelLogScreen() {
  const fuel = useLoad(drivingFuel);
  const vehicles = useLoad(drivingVehicles);
  const reload = async () => (await Promise.all([fuel.reload(), vehicles.reload()])).every(Boolean);
  const form = (close: () => void) => (
    <Loaded load={vehicles}>
      {({ vehicles: list = [] }) => (
        <EntryForm
          fields={{
            vehicle_id: {
              label: 'Vehicle',
              options: list.map(({ id, plate }) => ({ value: id, label: plate })),
              need: 'Choose the vehicle',
            },
            litres: { label: 'Litres', kind: 'quantity', need: 'Enter the litres' },
            cost: { label: 'Cost (KSh)', kind: 'amount', need: 'Enter the cost', zero: true },
            mileage: { label: 'Mileage', kind: 'quantity', ifEmpty: 0 },
          }}
          call={drivingAddFuel}
          button="Save"
          reload={reload}
          onClose={close}
        >
          {({ vehicle_id, mileage }) => {
            const { plate, current_km: last } = list.find(({ id }) => id === vehicle_id) ?? {};
            const isOdd = last && mileage && (mileage < last || mileage > last + FAR_KM);
            return isOdd ? (
              <Alerts
                label="Check the mileage"
                alerts={[`${plate} stood at ${formatNumber(last)} km.`]}
              />
            ) : null;
          }}
        </EntryForm>
      )}
    </Loaded>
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
        lines: [dotted(fill.date, mileage_at && `${mileage_at} km`, fill.recorded_by)],
        right: money(fill.cost),
      })}
    />
  );
}
