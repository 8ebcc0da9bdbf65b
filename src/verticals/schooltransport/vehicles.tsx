/*
 * Lists the vehicles, shows one with its papers and safety equipment, adds or edits one, and lists
 * the papers that need attention across vehicles. The list opens the detail, the detail opens the
 * form, and a finished save leads to the detail of the saved vehicle. Only the vehicleId travels
 * between them; each screen loads its own data. The labels in SAFETY serve both detail and form,
 * and isUrgent decides the tint in both lists of alerts.
 */
import {
  Button,
  EntryForm,
  join,
  Lines,
  Loaded,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useLoad,
  words,
} from '../../kit';
import {
  type Paper,
  transportCompliance,
  transportVehicle,
  transportVehicleSave,
  transportVehicles,
  type VehicleEntry,
} from './calls';

/**
 * Statuses that are not named here fall back to good in VehiclesScreen, so a new kind of trouble
 * has to be added to stand out.
 */
const INKS: Record<string, string> = { expired: 'bad', warning: 'warn' };

/**
 * Seven days left is urgent and eight is not. Papers that have run out count too, since zero and
 * negative days are below the limit.
 */
const isUrgent = ({ days_remaining }: Paper) => days_remaining <= 7;

/**
 * The keys are field names of the vehicle, which VehicleDetailScreen reads by them, and their
 * order is the order of its lines. A new item shows there by itself, but needs its own toggle in
 * VehicleFormScreen.
 */
const SAFETY = {
  speed_governor: 'Speed Governor',
  fire_extinguisher: 'Fire Extinguisher',
  first_aid: 'First Aid Kit',
  ntsa_label: 'NTSA Label',
} as const;

export const VehiclesScreen = ({ go, link }: ScreenProps) => (
  <RecordList
    title="Vehicles"
    action={<Button small label="+ Add Vehicle" onPress={link('vehicleForm')} />}
    load={useLoad(transportVehicles)}
    rows={answer => answer.vehicles}
    row={({ id, plate, type, capacity, route, compliance_status: status }) => ({
      key: id,
      title: plate,
      lines: [join(type, `${capacity} seats`, route || 'Unassigned')],
      pill: { text: words(status), ink: INKS[status] ?? 'good' },
      onPress: () => go('vehicleDetail', { vehicleId: id }),
    })}
  />
);

/**
 * An answer without a vehicle is handled apart from loading: the title stays "Vehicle" and a note
 * takes the place of the details.
 */
export function VehicleDetailScreen({ vehicleId, link }: ScreenProps & { vehicleId: number }) {
  const loaded = useLoad(transportVehicle, { id: vehicleId });
  return (
    <Page title={loaded.data?.vehicle?.plate ?? 'Vehicle'}>
      <Loaded load={loaded}>
        {({ vehicle, compliance_alerts = [] }) =>
          vehicle ? (
            <>
              <Lines
                lines={[
                  { label: 'Type', value: vehicle.vehicle_type },
                  { label: 'Capacity', value: vehicle.capacity },
                  { label: 'Insurance', value: vehicle.insurance_expiry || '-' },
                  { label: 'Next Inspection', value: vehicle.next_inspection || '-' },
                ]}
              />
              <Lines
                label="NTSA Compliance"
                lines={Object.entries(SAFETY).map(([item, label]) => {
                  // Object.entries types its keys as plain strings, hence the cast back to the
                  // keys of SAFETY.
                  const has = vehicle[item as keyof typeof SAFETY];
                  // A field that is missing looks the same as one that is false.
                  return { label, value: has ? '✓' : '✗', tone: has ? 'good' : 'bad' };
                })}
              />
              {compliance_alerts.length ? (
                <Rows
                  label="Alerts"
                  rows={compliance_alerts.map(paper => ({
                    title: `${paper.type}: expires ${paper.expiry_date} (${paper.days_remaining} days)`,
                    tint: isUrgent(paper) ? 'bad' : 'warn',
                  }))}
                />
              ) : null}
              <Button label="Edit Vehicle" onPress={link('vehicleForm', { vehicleId })} />
            </>
          ) : (
            <Note>Vehicle not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

export function VehicleFormScreen({ vehicleId, goInstead }: ScreenProps & { vehicleId?: number }) {
  // The hook has to run on every render, so adding a vehicle passes null instead of skipping the
  // call.
  const stored = useLoad(transportVehicle, vehicleId ? { id: vehicleId } : null);
  // Called as a function and not rendered as a component: a component defined in here would be a
  // new type on each render, and React would drop what was typed. The entry sends vehicle_id 0 for
  // a new vehicle, and an empty string for a date left undefined.
  const form = (vehicle?: VehicleEntry) => (
    <EntryForm
      record={vehicle}
      id={vehicleId}
      fields={{
        plate: {
          label: 'Number Plate *',
          kind: 'capitals',
          hint: 'e.g. KDA 123A',
          need: 'Number plate is required',
        },
        vehicle_type: {
          label: 'Type',
          options: [
            { value: 'van', label: 'Van' },
            { value: 'coaster', label: 'Coaster' },
            { value: 'bus', label: 'Bus' },
          ],
          start: 'van',
        },
        capacity: { label: 'Capacity', kind: 'count', start: 14, ifEmpty: 14, zero: false },
        insurance_expiry: { label: 'Insurance Expiry', kind: 'day' },
        next_inspection: { label: 'Next Inspection', kind: 'day' },
        speed_governor: {
          heading: 'NTSA Compliance',
          label: SAFETY.speed_governor,
          kind: 'toggle',
        },
        fire_extinguisher: { label: SAFETY.fire_extinguisher, kind: 'toggle' },
        first_aid: { label: SAFETY.first_aid, kind: 'toggle' },
        ntsa_label: { label: SAFETY.ntsa_label, kind: 'toggle' },
      }}
      call={transportVehicleSave}
      entry={({ insurance_expiry = '', next_inspection = '', ...typed }) => ({
        vehicle_id: vehicleId ?? 0,
        insurance_expiry,
        next_inspection,
        ...typed,
      })}
      button="Save Vehicle"
      done={({ id }, { plate }) => {
        // Editing vehicle 5 returns to 5. A new vehicle has no id until the answer brings one, so
        // that is used instead.
        goInstead('vehicleDetail', { vehicleId: vehicleId ?? id });
        return [`${plate} saved`];
      }}
    />
  );
  // Editing waits for the stored vehicle, so the form starts with its record; adding shows the
  // form at once.
  return (
    <Page title={vehicleId ? 'Edit Vehicle' : 'Add Vehicle'}>
      {vehicleId ? (
        <Loaded load={stored}>
          {({ vehicle }) => (vehicle ? form(vehicle) : <Note>Vehicle not found</Note>)}
        </Loaded>
      ) : (
        form()
      )}
    </Page>
  );
}

/** Papers that run out soon, or have. */
export function ComplianceScreen() {
  // Only urgent papers are tinted here, while the detail screen gives the others a warning tint.
  const loaded = useLoad(transportCompliance);
  return (
    <Page title="Compliance Alerts">
      <Loaded load={loaded}>
        {({ alerts = [] }) => (
          <Rows
            empty="All vehicles compliant"
            rows={alerts.map(paper => ({
              title: `${paper.vehicle} — ${paper.type}`,
              lines: [`Expires: ${paper.expiry_date} (${paper.days_remaining} days remaining)`],
              tint: isUrgent(paper) ? 'bad' : undefined,
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}
