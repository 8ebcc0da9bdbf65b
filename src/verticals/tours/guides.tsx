/*
 * Lists the driver-guides, shows the statement of one of them, and shows the signed-in person
 * their own trips. The list passes the id of the pressed row on as driverId, and the statement
 * loads by it. Sums on a statement pass through a check of who is looking, while trip counts and
 * dates do not. My Trips has no id to pass: its call is made without arguments.
 */
import {
  Lines,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useLoad,
} from '../../kit';
import { toursDriverStatement, toursDriverUse, toursMyTrips } from './calls';
import { bar, tripRow } from './looks';

/**
 * Uses the same toursDriverUse answer as the driver utilisation report and the staff list, so its
 * fields are shared by three screens.
 */
export const DriverListScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Driver-Guide List"
    load={useLoad(toursDriverUse)}
    rows={answer => answer.drivers}
    row={({ id, name, trips, days_on_trip, utilisation_pct }) => ({
      key: id,
      title: name,
      lines: [bar(`${trips} trips`, `${days_on_trip} days on trip`)],
      right: `${utilisation_pct}%`,
      onPress: () => go('DriverStatement', { driverId: id }),
    })}
  />
);

/** What a driver-guide did and earned. */
export function DriverStatementScreen({ driverId, me }: ScreenProps & { driverId: number }) {
  // The screen parameter is driverId, but the call wants driver_id.
  const statement = useLoad(toursDriverStatement, { driver_id: driverId });
  // Read outside Loaded because both the title and the check below need it. A person without the
  // 'business' right sees sums only where this name equals me.name exactly, so both have to be
  // spelled alike. amount gives undefined for a withheld sum and for a missing one; a sum of 0
  // that may be seen is still printed.
  const name = statement.data?.driver;
  // What colleagues earn is not for everybody.
  const amount = (earned?: number) =>
    earned !== undefined && (may('business', me) || name === me?.name) ? money(earned) : undefined;
  return (
    <Page title={name ? `${name} - Statement` : 'Statement'}>
      <Loaded load={statement}>
        {({ trip_count = '', earnings, tips, expenses_submitted, trips = [] }) => (
          <>
            <Lines
              lines={[
                { label: 'Trips Completed', value: trip_count },
                { label: 'Earnings', value: amount(earnings) },
                { label: 'Tips', value: amount(tips) },
                { label: 'Expenses Submitted', value: amount(expenses_submitted) },
              ]}
            />
            <Rows
              label="Trips"
              rows={trips.map(({ id, name, departure, return: back, duration }) => ({
                key: id,
                title: name,
                lines: [`${departure} - ${back || 'TBD'} (${duration}d)`],
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What whoever is signed in drives, drove and will drive. */
export function MyTripsScreen({ go }: ScreenProps) {
  // The answer holds three lists by stage and also trips. The stage lists appear when they have
  // rows, but the 'No trips assigned' note looks at trips alone, so that list has to be filled
  // whenever a stage list is. Completed rows are built by hand without a press handler; the other
  // two go through tripRow and open the trip. The field return is renamed to back, since return is
  // a reserved word.
  const mine = useLoad(toursMyTrips);
  return (
    <Page title="My Trips">
      <Loaded load={mine}>
        {({ upcoming = [], in_progress = [], completed = [], trips = [] }) => (
          <>
            {upcoming.length ? (
              <Rows
                label="Upcoming"
                rows={upcoming.map(trip =>
                  tripRow(go, trip, {
                    lines: [bar(trip.client, trip.departure, `${trip.pax} pax`)],
                  }),
                )}
              />
            ) : null}
            {in_progress.length ? (
              <Rows
                label="In Progress"
                rows={in_progress.map(trip =>
                  tripRow(go, trip, { lines: [bar(trip.client, `Day ${trip.duration}`)] }),
                )}
              />
            ) : null}
            {completed.length ? (
              <Rows
                label="Completed"
                rows={completed.map(({ id, name, departure, return: back = '' }) => ({
                  key: id,
                  title: name,
                  lines: [`${departure} - ${back}`],
                }))}
              />
            ) : null}
            {trips.length ? null : <Note>No trips assigned</Note>}
          </>
        )}
      </Loaded>
    </Page>
  );
}
