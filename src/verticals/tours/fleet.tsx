/*
 * Shows the vehicles in three ways: the whole fleet, the fleet with who is free between two days,
 * and one vehicle with its service log and trips. Both lists hand the id of the pressed row to the
 * detail screen as vehicleId, which loads that vehicle afresh. The availability screen keeps the
 * dates being typed apart from the dates last asked for, and its load and heading follow the
 * latter.
 */
import {
  Button,
  Field,
  formatDay,
  isValid,
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  readDay,
  type ScreenProps,
  titled,
  tw,
  useDraft,
  useLoad,
  words,
} from '../../kit';
import { toursAvailability, toursVehicle, toursVehicles } from './calls';
import { badge, bar, tripRow } from './looks';

/**
 * Keyed by the raw status, so 'on_trip' is looked up here before titled makes it readable. A
 * status without an entry, or a missing one, gets slate in the row below.
 */
const COLOURS: Record<string, string> = { available: '#10b981', on_trip: tw.amber500 };

export const VehiclesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Vehicles"
    load={useLoad(toursVehicles)}
    rows={answer => answer.vehicles}
    row={({ id, name, registration, type, seats, status = '' }) => ({
      key: id,
      title: name,
      lines: [bar(registration, type, `${seats} seats`)],
      pill: badge(titled(status), COLOURS[status] ?? tw.slate400),
      onPress: () => go('VehicleDetail', { vehicleId: id }),
    })}
  />
);

/** Which vehicles are free from one day to another. */
export function VehicleAvailabilityScreen({ go }: ScreenProps) {
  // from and to hold the text of the fields, asked the pair of days taken over when the button is
  // pressed. asked starts empty, so the first load goes out without dates.
  const { entry, bind, edit } = useDraft({
    from: '',
    to: '',
    asked: {} as { date_from?: string; date_to?: string },
  });
  // Takes entry.asked and not the typed text, so a half-written date never becomes part of the
  // request.
  const vehicles = useLoad(toursAvailability, entry.asked);
  // Read again from the text at each render. These are the values that the button checks and then
  // copies into asked, so what is requested is what was found valid.
  const [date_from, date_to] = [readDay(entry.from), readDay(entry.to)];
  const isReady = isValid(date_from) && isValid(date_to);
  return (
    <RecordList
      title="Vehicle Availability"
      above={
        <>
          <Field label="From (YYYY-MM-DD)" kind="day" {...bind('from')} />
          <Field label="To (YYYY-MM-DD)" kind="day" {...bind('to')} />
          <Button
            label="Check Availability"
            disabled={!isReady}
            onPress={() => edit({ asked: { date_from, date_to } })}
          />
        </>
      }
      load={vehicles}
      rows={answer => answer.vehicles}
      section={() => {
        // These two hide the outer pair of the same name on purpose of meaning: the heading has to
        // tell which days the list answers for, not what the fields say now. After a check, typing
        // another From leaves the heading alone until the button is pressed again. Before the
        // first check there is no heading text.
        const { date_from, date_to } = entry.asked;
        return date_from ? `${formatDay(date_from)} - ${formatDay(date_to)}` : '';
      }}
      row={({ id, name, registration, seats, available }) => ({
        key: id,
        title: `${name} (${registration})`,
        lines: [`${seats} seats`],
        pill: available ? badge('Available', '#10b981') : badge('Booked', tw.red500),
        onPress: () => go('VehicleDetail', { vehicleId: id }),
      })}
    />
  );
}

/**
 * vehicleId has to be in the parameters of go, and the screen table lists it under ids. Parts that
 * may be absent are dropped: no Next Service line without a value, and no cost in a log line when
 * it is undefined, though a cost of 0 is still printed.
 */
export function VehicleDetailScreen({ go, vehicleId }: ScreenProps & { vehicleId: number }) {
  // Held in a variable because the page title reads the name outside Loaded; until there is data
  // the title is 'Vehicle'.
  const vehicle = useLoad(toursVehicle, { id: vehicleId });
  return (
    <Page title={vehicle.data?.name ?? 'Vehicle'}>
      <Loaded load={vehicle}>
        {({
          registration = '',
          type,
          seats,
          status = '',
          next_service,
          maintenance = [],
          trips = [],
        }) => (
          <>
            <Lines
              lines={[
                { label: 'Registration', value: registration },
                { label: 'Type', value: bar(type, `Seats: ${seats}`) },
                { label: 'Status', value: words(status) },
                ...(next_service ? [{ label: 'Next Service', value: next_service }] : []),
              ]}
            />
            <Rows
              label="Maintenance Log"
              rows={maintenance.map(({ id, description, date, cost, done_by }) => ({
                key: id,
                title: description,
                lines: [bar(date, cost !== undefined && money(cost), done_by && `By: ${done_by}`)],
              }))}
            />
            <Rows
              label="Recent Trips"
              rows={trips.map(trip =>
                tripRow(go, trip, { lines: [bar(trip.departure, words(trip.status))] }),
              )}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
