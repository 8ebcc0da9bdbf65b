import type { Person } from '../../src/core/staff';
import { daysBetween, today } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/tours/calls';
import { byId, nextId, on, type Profile, percent, refuse, totalOf } from '../practice';
import { byDeparture, dayText, isOut, isOver, type Records, type Trip } from './records';

/** How far back the reports on vehicles and guides look. */
const DAYS = 30;

/** Clients, vehicles and guides, and how the business is set up. */
export function office(records: Records, staff: Person[], profile: Profile) {
  const { trips, clients, vehicles, services, expenses, row, priceOf, spentOn } = records;

  const assigned = (what: 'vehicle_id' | 'driver_id', id: number) =>
    trips.filter(trip => trip[what] === id && trip.status !== 'cancelled');
  const busyDays = (list: Trip[]) => {
    const days = records.daysOut(list, DAYS);
    return { days, days_idle: DAYS - days, utilisation_pct: percent(days, DAYS, 0) };
  };

  const vehicleRow = ({
    maintenance: _,
    next_service: __,
    ...vehicle
  }: (typeof vehicles)[number]) => ({
    ...vehicle,
    status: assigned('vehicle_id', vehicle.id).some(isOut) ? 'on_trip' : 'available',
  });

  return [
    on(calls.toursClients, ({ search = '' }) => ({
      clients: clients
        .filter(({ name, phone, company }) => matches(search, name, phone, company))
        .map(client => ({
          ...client,
          trips: trips.filter(trip => trip.client_id === client.id).length,
        })),
    })),
    on(
      calls.toursClientAdd,
      entry => {
        const id = nextId(clients);
        clients.push({ ...entry, id });
        return { id };
      },
      'name',
    ),
    on(calls.toursClient, ({ id }) => {
      const client = byId(clients, id, 'client');
      const own = byDeparture(trips.filter(trip => trip.client_id === client.id)).reverse();
      return {
        ...client,
        stats: {
          total_trips: own.length,
          total_revenue: totalOf(
            own.filter(one => one.left),
            priceOf,
          ),
        },
        trips: own.map(trip => ({
          id: trip.id,
          name: trip.name,
          departure: dayText(trip.departure),
          status: trip.status,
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
          available: !records.bookedOn('vehicle_id', id, date_from, date_to),
        })),
      };
    }),
    on(calls.toursVehicle, ({ id }) => {
      const vehicle = byId(vehicles, id, 'vehicle');
      return {
        ...vehicleRow(vehicle),
        next_service: dayText(vehicle.next_service),
        maintenance: vehicle.maintenance.map(one => ({ ...one, date: dayText(one.date) })),
        trips: byDeparture(assigned('vehicle_id', vehicle.id))
          .reverse()
          .map(({ id, name, departure, status }) => ({
            id,
            name,
            departure: dayText(departure),
            status,
          })),
      };
    }),
    on(calls.toursVehicleUse, () => ({
      vehicles: vehicles.map(({ id, name, registration }) => {
        const own = assigned('vehicle_id', id).filter(trip => trip.left);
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
      const done = byDeparture(assigned('driver_id', driver.id).filter(isOver)).reverse();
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
        trips: done.map(row),
      };
    }),
    on(calls.toursMyTrips, (_, who) => {
      const own = byDeparture(assigned('driver_id', who.id));
      return {
        upcoming: own.filter(trip => !trip.left).map(row),
        in_progress: own.filter(isOut).map(trip => ({
          ...row(trip),
          duration: daysBetween(records.startOf(trip), today()) + 1,
        })),
        completed: own.filter(isOver).reverse().map(row),
        trips: own.map(row),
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
