/*
 * Covers the school's vehicles: a register with alerts, a form to add one, lesson figures by
 * period, and the distance to the next service. The register, the form and the service list read
 * the same vehicles call, the form just to notice a plate that is already there. Utilisation has a
 * call of its own that takes the period.
 */
import {
  Alerts,
  Bars,
  Button,
  Choices,
  Field,
  formatNumber,
  isValid,
  Loaded,
  money,
  Note,
  notice,
  Page,
  RecordList,
  readQuantity,
  type ScreenProps,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { drivingAddVehicle, drivingSchool, drivingUtilisation, drivingVehicles } from './calls';
import { usePeriod } from './period';

/** The school's vehicles, and what is wrong with them. */
export function VehicleRegisterScreen({ go }: ScreenProps) {
  // The answer holds vehicles and alerts side by side, so `rows` has to pick the vehicles out
  // while the head draws the alerts. A missing list counts as 0 in the line above.
  const vehicles = useLoad(drivingVehicles);
  return (
    <RecordList
      title="Vehicles"
      line={({ vehicles = [], alerts = [] }) =>
        `${vehicles.length} vehicles . ${alerts.length} alerts`
      }
      action={<Button small label="+ Add" onPress={() => go('AddVehicle')} />}
      load={vehicles}
      head={({ alerts = [] }) => (
        <Alerts label="Alerts" alerts={alerts.map(({ message }) => message)} />
      )}
      rows={answer => answer.vehicles}
      empty="No vehicles yet. Add the first one."
      row={vehicle => ({
        key: vehicle.id,
        title: vehicle.plate,
        lines: [
          `${vehicle.make_model} . ${vehicle.class_name} . ${vehicle.dual_controls ? 'Dual controls' : 'Standard'}`,
          vehicle.assigned_instructor_name && `Instructor: ${vehicle.assigned_instructor_name}`,
        ],
        right: `${formatNumber(vehicle.current_km ?? '')} km`,
        under: vehicle.fuel_type,
        // No vehicle is passed on: whichever row is tapped, the same screen for all vehicles
        // opens.
        onPress: () => go('VehicleUtilisation'),
      })}
    />
  );
}

/** Registers a vehicle. */
export function AddVehicleScreen({ goInstead }: ScreenProps) {
  const school = useLoad(drivingSchool);
  // Loaded only to compare plates. Until it arrives no note about a registered plate can appear,
  // and the form works without it.
  const vehicles = useLoad(drivingVehicles);
  const { entry, bind } = useDraft({
    plate: '',
    make_model: '',
    class_id: 0,
    fuel_type: 'petrol' as 'petrol' | 'diesel',
    km: '',
  });
  // The mileage is text in the draft. It is taken out here so that the request carries the number
  // as current_km and no `km` field.
  const { km, ...vehicle } = entry;
  const current_km = readQuantity(km, 0);
  const save = useSave(drivingAddVehicle, {
    // The plate is read from the draft, which is not cleared, as the register takes this form's
    // place.
    done: () => {
      notice('Added', `Vehicle ${vehicle.plate} registered`);
      goInstead('VehicleRegister');
    },
  });
  // The note about a registered plate needs an exact match and does not disable the button;
  // accepting the plate or not is up to the server. The mileage is checked twice: once to disable
  // the button, and again on pressing, so that an invalid reading never gets into the request.
  return (
    <Page
      title="Add Vehicle"
      footer={
        <>
          {vehicles.data?.vehicles?.some(({ plate }) => plate === vehicle.plate) ? (
            <Note>{`${vehicle.plate} is already registered.`}</Note>
          ) : null}
          <Button
            label="Register Vehicle"
            disabled={
              !vehicle.plate || !vehicle.make_model || !vehicle.class_id || !isValid(current_km)
            }
            busy={save.sending()}
            onPress={() => isValid(current_km) && save.send({ ...vehicle, current_km })}
          />
        </>
      }
    >
      <Field label="Registration Plate *" kind="capitals" hint="KDA 123A" {...bind('plate')} />
      <Field label="Make & Model *" hint="Toyota Vitz" {...bind('make_model')} />
      <Loaded load={school}>
        {({ classes = [] }) => (
          <Choices
            label="Class *"
            {...bind('class_id')}
            options={classes
              .filter(({ active }) => active)
              .map(({ id, code }) => ({ value: id, label: code }))}
          />
        )}
      </Loaded>
      <Choices label="Fuel Type" options={['petrol', 'diesel']} {...bind('fuel_type')} />
      <Field label="Current Mileage (km)" kind="quantity" hint="0" {...bind('km')} />
    </Page>
  );
}

/** How much each vehicle teaches, and what a lesson in it costs. */
export function VehicleUtilisationScreen() {
  // Gives the chosen period and the control that changes it. The period goes into the request, so
  // the bars belong to what the control shows.
  const [period, choice] = usePeriod();
  const vehicles = useLoad(drivingUtilisation, { period });
  // Bars gets the lesson count twice: as a number in `amount` and as text in `value`. The cost per
  // lesson comes ready from the server, so no division is needed here for a vehicle without
  // lessons.
  return (
    <Page title="Vehicle Utilisation">
      {choice}
      <Loaded load={vehicles}>
        {list => (
          <Bars
            empty="No lesson data yet."
            bars={list.map(vehicle => ({
              label: `${vehicle.plate} — ${vehicle.make_model}`,
              value: `${vehicle.lessons_count} lessons`,
              amount: vehicle.lessons_count,
              tone: tw.blue500,
              note: `${vehicle.total_hours}h . ${money(vehicle.fuel_cost)} fuel . ${money(vehicle.cost_per_lesson)}/lesson`,
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * In km left before the service; exactly 500 still counts as soon.
 */
const SOON_KM = 500;

/** How far each vehicle may still drive before its next service. */
export function ServiceDueScreen() {
  // A vehicle lacking its current or next service reading is left out, because no distance can be
  // worked out. The defaults of 0 in `row` therefore do not come into play; they satisfy the
  // optional types.
  const vehicles = useLoad(drivingVehicles);
  return (
    <RecordList
      title="Service Due"
      load={vehicles}
      rows={answer => answer.vehicles?.filter(one => one.next_service_km && one.current_km)}
      empty="All vehicles serviced."
      row={({ id, plate, make_model, current_km = 0, next_service_km = 0 }) => ({
        key: id,
        title: `${plate} — ${make_model}`,
        lines: [
          `Current: ${formatNumber(current_km)} km . Next service: ${formatNumber(next_service_km)} km`,
        ],
        pill: servicePill(next_service_km - current_km),
      })}
    />
  );
}

/**
 * Takes the km left, which is negative once the service is missed. With the service at 45000, a
 * vehicle at 44600 has 400 left and is red with its distance; at 45000 or beyond it reads OVERDUE,
 * also in red; at 43000 it has 2000 left and is green.
 */
const servicePill = (left: number) => ({
  text: left <= 0 ? 'OVERDUE' : `${formatNumber(left)} km`,
  ...(left <= SOON_KM
    ? { ink: tw.red600, fill: tw.red100 }
    : { ink: tw.green600, fill: tw.green100 }),
});
