/*
 * Answers the calls that list trips and move them along, from the dashboard to creating, assigning
 * and changing status. A new trip starts as an inquiry without vehicle or driver, and later calls
 * change that same record in place. Lists are filtered from the shared table on each call, so they
 * follow a change of status at once.
 */
import { addDays, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/tours/calls';
import { byId, during, nextId, on, refuse, totalOf } from '../practice';
import { hasLeft, isOut, isOver, type Records, type Trip } from './records';

/** Every trip from the first question to its close, and who and what goes on it. */
export function trips(records: Records) {
  const { trips, clients, services, payments, tripOf, rowsOf } = records;

  /** One that nobody has marked as departed stays on the list. */
  const leavesToday = (trip: Trip) => trip.status === 'confirmed' && trip.departure <= today();
  // A trip whose return day has passed is no longer here: it shows up as late instead.
  const comesToday = (trip: Trip) => isOut(trip) && trip.return === today();
  const confirmed = () => trips.filter(({ status }) => status === 'confirmed');

  /** What is still to come stands first, the next one on top. */
  const isAhead = (trip: Trip) => !isOver(trip) && trip.status !== 'cancelled';

  // Late trips come first, then confirmed ones that leave within 10 days and lack a vehicle or a
  // driver, for which 0 stands. When both are lacking the message names the vehicle. In the
  // starting data trip 12 leaves in 9 days with a driver but no vehicle and is listed, while trip
  // 13, 16 days off, is not yet.
  const alerts = (): calls.Alert[] => [
    ...trips.filter(records.isLate).map(trip => ({
      type: 'overdue',
      message: `${trip.name} was due back on ${trip.return}`,
    })),
    ...confirmed()
      .filter(
        trip => trip.departure <= addDays(today(), 10) && !(trip.vehicle_id && trip.driver_id),
      )
      .map(trip => ({
        type: 'allocation',
        message: `${trip.name} leaves on ${trip.departure} without a ${trip.vehicle_id ? 'driver-guide' : 'vehicle'}`,
      })),
  ];

  return [
    on(calls.toursDashboard, () => ({
      stats: {
        active_trips: trips.filter(isOut).length,
        departing_today: trips.filter(leavesToday).length,
        returning_today: trips.filter(comesToday).length,
        overdue: trips.filter(records.isLate).length,
        today_collected: totalOf(
          during(payments, one => one.at, today()),
          records.signed,
        ),
        total_deposits_held: totalOf(trips, records.depositOf),
      },
      alerts: alerts(),
      upcoming: rowsOf(confirmed()).slice(0, 5),
      active_trips: rowsOf(trips.filter(isOut)),
      recent_payments: records.paid().slice(0, 5),
    })),
    on(calls.toursTrips, ({ status }) => ({
      trips: [
        ...rowsOf(trips.filter(isAhead)),
        ...rowsOf(trips.filter(trip => !isAhead(trip))).reverse(),
      ].filter(trip => !status || trip.status === status),
      counts_by_status: Object.fromEntries(
        calls.STATUSES.map(one => [one, trips.filter(trip => trip.status === one).length]),
      ),
    })),
    on(calls.toursDepartures, () => ({ trips: rowsOf(trips.filter(leavesToday)) })),
    on(calls.toursReturns, () => ({ trips: rowsOf(trips.filter(comesToday)) })),
    on(calls.toursOverdue, () => ({ trips: rowsOf(trips.filter(records.isLate)) })),
    on(
      calls.toursTripCreate,
      ({ return_date = '', ...entry }) => {
        // The result is dropped: the call is there so that an unknown client stops the trip before
        // it is added.
        byId(clients, entry.client_id, 'client');
        // Without a known service the trip is taken to last one day.
        const { duration = 1 } = services.find(({ id }) => id === entry.service_id) ?? {};
        if (return_date && return_date < entry.departure)
          refuse('The return is before the departure');
        const id = nextId(trips);
        // The first day counts, so a service of 3 days leaving on the 10th returns on the 12th.
        // The fixed values follow the spread, so nothing in the entry can replace them.
        trips.push({
          ...entry,
          id,
          return: return_date || addDays(entry.departure, Math.max(0, duration - 1)),
          status: 'inquiry',
          vehicle_id: 0,
          driver_id: 0,
          itinerary: '',
          tip: 0,
        });
        return { id };
      },
      'name',
      'departure',
    ),
    on(calls.toursTrip, ({ id }) => tripOf(id)),
    on(calls.toursTripStatus, ({ id, status }) => {
      const trip = tripOf(id);
      // Somebody else may have moved it on since this was pressed.
      const isBehind = calls.STATUSES.indexOf(status) <= calls.STATUSES.indexOf(trip.status);
      // Cancelling is possible until the trip has left. Any other status must stand later in
      // calls.STATUSES than the present one, so the order of that list is a rule here. Steps may
      // be skipped, but choosing the same status again is refused.
      if (status === 'cancelled' ? hasLeft(trip) : isBehind)
        refuse(`This trip is ${trip.status.replace('_', ' ')}`);
      trip.status = status;
      return {};
    }),
    on(calls.toursAssign, ({ id, ...crew }) => {
      // Changes just the fields that were sent, so a new driver alone leaves the vehicle as it is.
      // The id is taken out beforehand and serves to find the trip.
      Object.assign(tripOf(id), crew);
      return {};
    }),
  ];
}
