import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { addDays, formatDay, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/tours/calls';
import { byId, during, on, refuse, totalOf } from '../practice';
import { byDeparture, isOut, isOver, newest, type Records, type Trip } from './records';

/** Where a trip can go from where it stands. */
const NEXT: Record<calls.Status, calls.Status[]> = {
  inquiry: ['confirmed', 'cancelled'],
  confirmed: ['departed', 'cancelled'],
  departed: ['in_progress', 'returned'],
  in_progress: ['returned'],
  returned: ['closed'],
  closed: [],
  cancelled: [],
};

/** Every trip from the first question to its close, and who and what goes on it. */
export function trips(records: Records, staff: Person[]) {
  const { trips, clients, vehicles, services, payments, expenses } = records;
  const { tripOf, row, paidOf, costsOf } = records;

  const listed = (is: (trip: Trip) => boolean) => byDeparture(trips.filter(is)).map(row);

  /** One that nobody has marked as departed stays on the list. */
  const leavesToday = (trip: Trip) => trip.status === 'confirmed' && trip.departure <= today();
  const comesToday = (trip: Trip) => isOut(trip) && trip.return === today();

  /** What is still to come stands first, the next one on top. */
  const isAhead = (trip: Trip) => !isOver(trip) && trip.status !== 'cancelled';

  const alerts = (): calls.Alert[] => [
    ...trips.filter(records.isLate).map(trip => ({
      type: 'overdue',
      message: `${trip.name} was due back on ${formatDay(trip.return)}`,
    })),
    ...trips
      .filter(
        trip =>
          trip.status === 'confirmed' &&
          trip.departure <= addDays(today(), 10) &&
          !(trip.vehicle_id && trip.driver_id),
      )
      .map(trip => ({
        type: 'allocation',
        message: `${trip.name} leaves on ${formatDay(trip.departure)} without a ${trip.vehicle_id ? 'driver-guide' : 'vehicle'}`,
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
      upcoming: listed(trip => trip.status === 'confirmed').slice(0, 5),
      active_trips: listed(isOut),
      recent_payments: newest(payments)
        .slice(0, 5)
        .map(one => ({
          id: one.id,
          trip: tripOf(one.trip_id).name,
          method: one.method,
          type: one.payment_type,
          amount: one.amount,
        })),
    })),
    on(calls.toursTrips, ({ status }) => ({
      trips: [
        ...listed(trip => isAhead(trip) && (!status || trip.status === status)),
        ...listed(trip => !isAhead(trip) && (!status || trip.status === status)).reverse(),
      ],
      counts_by_status: Object.fromEntries(
        calls.STATUSES.map(one => [one, trips.filter(trip => trip.status === one).length]),
      ),
    })),
    on(calls.toursDepartures, () => ({ trips: listed(leavesToday) })),
    on(calls.toursReturns, () => ({ trips: listed(comesToday) })),
    on(calls.toursOverdue, () => ({ trips: listed(records.isLate) })),
    on(
      calls.toursTripCreate,
      ({ return_date = '', ...entry }) => {
        byId(clients, entry.client_id, 'client');
        const service = services.find(({ id }) => id === entry.service_id);
        if (!(entry.pax > 0)) refuse('How many travel?');
        if (!(entry.quoted >= 0)) refuse('The quote must be a number');
        if (return_date && return_date < entry.departure)
          refuse('The return is before the departure');
        return records.addTrip({
          ...entry,
          return:
            return_date ||
            (service ? addDays(entry.departure, Math.max(0, service.duration - 1)) : ''),
          status: 'inquiry',
          vehicle_id: 0,
          driver_id: 0,
          itinerary: '',
          tip: 0,
        });
      },
      'name',
      'departure',
    ),
    on(calls.toursTrip, ({ id }) => {
      const trip = tripOf(id);
      return {
        ...row(trip),
        client_id: trip.client_id,
        vehicle_id: trip.vehicle_id,
        driver_id: trip.driver_id,
        service: services.find(one => one.id === trip.service_id)?.name,
        itinerary: trip.itinerary,
        notes: trip.notes,
        overdue: records.isLate(trip),
        price: records.quoteOf(trip),
        paid: paidOf(trip),
        total_costs: costsOf(trip),
        payments: newest(payments.filter(one => one.trip_id === trip.id)).map(one => ({
          id: one.id,
          type: one.payment_type,
          method: one.method,
          date: formatDay(one.at),
          amount: one.amount,
        })),
        expenses: newest(expenses.filter(one => one.trip_id === trip.id)).map(one => ({
          id: one.id,
          type: one.cost_type,
          description: one.description,
          date: formatDay(one.at),
          amount: one.amount,
        })),
      };
    }),
    on(calls.toursTripStatus, ({ id, status }, who) => {
      const trip = tripOf(id);
      if (status === 'cancelled' && !may('day', who)) refuse('A supervisor cancels trips');
      if (!NEXT[trip.status].includes(status))
        refuse(`This trip is ${trip.status.replace('_', ' ')} already`);
      if (status === 'departed') {
        if (trip.departure > addDays(today(), 1))
          refuse(`This trip leaves on ${formatDay(trip.departure)}`);
        records.checkFree(trip, trip.vehicle_id, trip.driver_id, today());
        trip.left = today();
      }
      if (status === 'returned') trip.back = today();
      trip.status = status;
      return {};
    }),
    on(calls.toursCrew, ({ id }) => {
      const trip = tripOf(id);
      const [from, to] = [records.startOf(trip), records.endOf(trip)];
      const booked = (what: 'vehicle_id' | 'driver_id', id: number) =>
        records.bookedOn(what, id, from, to, trip)?.name;
      return {
        vehicles: vehicles.map(({ id, seats }) => ({
          id,
          name: records.vehicleName(id),
          seats,
          booked: booked('vehicle_id', id),
        })),
        drivers: staff.map(({ id, name }) => ({ id, name, booked: booked('driver_id', id) })),
      };
    }),
    on(calls.toursAssign, ({ id, vehicle_id, driver_id }) => {
      const trip = tripOf(id);
      if (isOver(trip) || trip.status === 'cancelled') refuse('This trip is over');
      if (vehicle_id) byId(vehicles, vehicle_id, 'vehicle');
      if (driver_id) byId(staff, driver_id, 'driver-guide');
      records.checkFree(trip, vehicle_id, driver_id);
      Object.assign(trip, { vehicle_id, driver_id });
      return {};
    }),
    on(calls.toursItinerarySave, ({ id, itinerary }) => {
      tripOf(id).itinerary = itinerary;
      return {};
    }),
  ];
}
