/*
 * Lists the school's vehicles, adds new ones, and shows how much they are used and how near their
 * next service is. The register and the service list read the same call, while the utilisation
 * screen asks for a chosen period. Adding a vehicle loads the school first, because its classes
 * fill a choice that the form needs. Once the vehicle is saved, the user lands on the register.
 */
import {
  Alerts,
  Bars,
  Button,
  EntryForm,
  formatNumber,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  tw,
  useLoad,
  usePeriod,
} from '../../../kit';
import { dotted } from '../looks';
import { drivingAddVehicle, drivingSchool, drivingUtilisation, drivingVehicles } from './calls';

/** The school's vehicles, and what is wrong with them. */
export function VehicleRegisterScreen({ link }: ScreenProps) {
  // The summary line, the alerts and the rows all come from this one answer, so the counts agree
  // with what is listed. A vehicle without an instructor puts no second text in its lines, and a
  // reading of 0 is left out just like a missing one.
  const vehicles = useLoad(drivingVehicles);
  return (
    <RecordList
      title="Vehicles"
      line={({ vehicles = [], alerts = [] }) =>
        `${vehicles.length} vehicles . ${alerts.length} alerts`
      }
      action={<Button small label="+ Add" onPress={link('AddVehicle')} />}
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
        right: vehicle.current_km ? `${formatNumber(vehicle.current_km)} km` : undefined,
        under: vehicle.fuel_type,
        onPress: link('VehicleUtilisation'),
      })}
    />
  );
}

/** Registers a vehicle. */
export function AddVehicleScreen({ goInstead }: ScreenProps) {
  // Only active classes are offered, shown by their code and sent by their id. The fuel starts as
  // petrol and an empty mileage becomes 0, so the plate, the model and the class are what the user
  // must fill in.
  const school = useLoad(drivingSchool);
  return (
    <Page title="Add Vehicle">
      <Loaded load={school}>
        {({ classes = [] }) => (
          <EntryForm
            fields={{
              plate: {
                label: 'Registration Plate *',
                kind: 'reference',
                hint: 'KDA 123A',
                need: true,
              },
              make_model: {
                label: 'Make & Model *',
                hint: 'Toyota Vitz',
                need: true,
              },
              class_id: {
                label: 'Class *',
                options: classes
                  .filter(({ active }) => active)
                  .map(({ id, code }) => ({ value: id, label: code })),
                need: true,
              },
              fuel_type: {
                label: 'Fuel Type',
                options: ['petrol', 'diesel'] as const,
                start: 'petrol',
              },
              current_km: {
                label: 'Current Mileage (km)',
                kind: 'quantity',
                hint: '0',
                ifEmpty: 0,
              },
            }}
            call={drivingAddVehicle}
            button="Register Vehicle"
            done={(_, { plate }) => {
              goInstead('VehicleRegister');
              // The plate in the text comes from the second argument of done; the first one is not
              // used.
              return ['Added', `Vehicle ${plate} registered`];
            }}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** How much each vehicle teaches, and what a lesson in it costs. */
export function VehicleUtilisationScreen({ me }: ScreenProps) {
  const [period, choice] = usePeriod();
  // The size of a bar follows lessons_count, which its text also gives. The hours are shown in any
  // case, but the fuel figures need may('business', me); without it dotted gets false as its
  // second part.
  const vehicles = useLoad(drivingUtilisation, { period });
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
              note: dotted(
                `${vehicle.total_hours}h`,
                may('business', me) &&
                  `${money(vehicle.fuel_cost)} fuel . ${money(vehicle.cost_per_lesson)}/lesson`,
              ),
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * In kilometres and inclusive: a vehicle with exactly 500 left already gets the bad ink.
 */
const SOON_KM = 500;

/** How far each vehicle may still drive before its next service. */
export function ServiceDueScreen() {
  // A vehicle is listed only if it has both readings. A missing or zero one drops it, since no
  // distance can be worked out from it. With 44,700 km now and the next service at 45,000 km, 300
  // km are left and the pill says so in the bad ink. The ?. covers an answer without vehicles.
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
 * The distance is negative once the service point is passed, so 0 and below read 'OVERDUE' instead
 * of a number. A distance of 500 gets the bad ink, 501 the good one. This const may stand below
 * the screen that uses it because it is read only when the screen renders, after the module has
 * loaded.
 */
const servicePill = (left: number) => ({
  text: left <= 0 ? 'OVERDUE' : `${formatNumber(left)} km`,
  ink: left <= SOON_KM ? 'bad' : 'good',
});
