import type { Person } from '../../src/core/staff';
import { daysBetween, today } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/tours/calls';
import { byId, on, type Profile, percent, refuse, totalOf } from '../practice';
import { byDeparture, hasLeft, isOut, isOver, only, type Records, type Trip } from './records';

/** How far back the reports on vehicles and guides look. */
const DAYS = 30;

/** Clients, vehicles and guides, and how the business is set up. */
export function office(records: Records, staff: Person[], profile: Profile) {
  const { trips, clients, vehicles, services, expenses, told, priceOf, spentOn } = records;

  const assigned = (what: 'vehicle_id' | 'driver_id', id: number) =>
    trips.filter(trip => trip[what] === id && trip.status !== 'cancelled');
  const isAhead = (trip: Trip) => !hasLeft(trip);
  const busyDays = (list: Trip[]) => {
    const days = records.daysOut(list, DAYS);
    return { days, days_idle: DAYS - days, utilisation_pct: percent(days, DAYS, 0) };
  };

  const vehicleRow = (vehicle: Omit<calls.Vehicle, 'status'>) => ({
    ...only(vehicle, 'id', 'name', 'registration', 'type', 'seats'),
    status: assigned('vehicle_id', vehicle.id).some(isOut) ? 'on_trip' : 'available',
  });

  return [
    on(calls.toursClients, ({ search = '' }) => ({
      clients: clients
        .filter(({ name, phone, company }) => matches(search, name, phone, company))
        .map(client => ({
          ...only(client, 'id', 'name', 'phone', 'type', 'company', 'nationality'),
          trips: trips.filter(trip => trip.client_id === client.id).length,
        })),
    })),
    on(calls.toursClient, ({ id }) => {
      const { id: client_id, ...client } = byId(clients, id, 'client');
      const own = byDeparture(trips.filter(trip => trip.client_id === client_id)).reverse();
      return {
        ...client,
        stats: { total_trips: own.length, total_revenue: totalOf(own.filter(hasLeft), priceOf) },
        trips: own.map(trip => ({
          ...only(trip, 'id', 'name', 'departure', 'status'),
          quoted: records.quoteOf(trip),
        })),
      };
    }),
    on(calls.toursVehicles, () => ({ vehicles: vehicles.map(vehicleRow) })),
    on(calls.toursAvailability, ({ date_from = today(), date_to = date_from }) => {
      if (date_to < date_from) refuse('The last day is before the first');
      return {
        vehicles: vehicles.map(({ id, name, registration, seats }) => ({
          id,
          name,
          registration,
          seats,
          available: !records.isBooked(id, date_from, date_to),
        })),
      };
    }),
    on(calls.toursVehicle, ({ id }) => {
      const { next_service, maintenance, ...vehicle } = byId(vehicles, id, 'vehicle');
      return {
        ...only(vehicleRow(vehicle), 'name', 'registration', 'type', 'seats', 'status'),
        next_service,
        maintenance,
        trips: told(assigned('vehicle_id', vehicle.id), 'departure', 'status').reverse(),
      };
    }),
    on(calls.toursVehicleUse, () => ({
      vehicles: vehicles.map(({ id, name, registration }) => {
        const own = assigned('vehicle_id', id).filter(hasLeft);
        const { days, ...use } = busyDays(own);
        const revenue = totalOf(own, priceOf);
        return { id, name, registration, trip_count: own.length, days_used: days, revenue, ...use };
      }),
    })),
    on(calls.toursDriverUse, () => ({
      drivers: staff.map(({ id, name }) => {
        const own = assigned('driver_id', id);
        const { days, ...use } = busyDays(own);
        return { id, name, trips: own.length, days_on_trip: days, ...use };
      }),
    })),
    on(calls.toursDriverStatement, ({ driver_id }) => {
      const driver = byId(staff, driver_id, 'driver-guide');
      const done = assigned('driver_id', driver.id).filter(isOver);
      return {
        driver: driver.name,
        trip_count: done.length,
        earnings: totalOf(
          spentOn(done).filter(one => one.cost_type === 'guide_fee'),
          one => one.amount,
        ),
        tips: totalOf(done, trip => trip.tip),
        expenses_submitted: totalOf(
          expenses.filter(one => one.by === driver.id),
          one => one.amount,
        ),
        trips: told(done, 'departure', 'return', 'duration').reverse(),
      };
    }),
    on(calls.toursMyTrips, (_, who) => {
      const own = assigned('driver_id', who.id);
      return {
        upcoming: told(own.filter(isAhead), 'client', 'departure', 'pax'),
        in_progress: byDeparture(own.filter(isOut)).map(trip => ({
          ...only(records.row(trip), 'id', 'name', 'client'),
          duration: Math.max(0, daysBetween(trip.departure, today())) + 1,
        })),
        completed: told(own.filter(isOver), 'departure', 'return').reverse(),
        trips: own.map(({ id }) => id),
      };
    }),
    on(calls.toursConfig, () => ({
      business_name: profile.business_name,
      city: profile.city,
      default_currency: 'KSh',
      receipt_header: 'Savanna Trails, safaris since 2014',
      deposit_pct: 50,
      overdue_hours: 24,
      commission_rate: 10,
      day_rollover_hour: 0,
    })),
    on(calls.toursServices, () => ({ services })),
  ];
}
