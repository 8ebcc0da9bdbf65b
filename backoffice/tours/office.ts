/*
 * Answers the calls about clients, vehicles and driver-guides, and gives the settings of the
 * business. It reads the shared tables and changes none of them: status, availability and use are
 * worked out from the trips on each call. Most of these answers start from the trips assigned to a
 * vehicle or a person, then narrow them by how far each trip has come.
 */
import type { Person } from '../../src/core/staff';
import { daysBetween, today } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/tours/calls';
import { byId, on, type Profile, percent, refuse, totalOf } from '../practice';
import { byDeparture, hasLeft, isOut, isOver, type Records, type Trip } from './records';

/** How far back the reports on vehicles and guides look. */
const DAYS = 30;

/** Clients, vehicles and guides, and how the business is set up. */
export function office(records: Records, staff: Person[], profile: Profile) {
  const { trips, clients, vehicles, services, expenses, rowsOf, priceOf, spentOn } = records;

  const assigned = (what: 'vehicle_id' | 'driver_id', id: number) =>
    trips.filter(trip => trip[what] === id && trip.status !== 'cancelled');
  const isAhead = (trip: Trip) => !hasLeft(trip);
  // Counts calendar days and not trips, so two trips on the same day count once. With 9 days out,
  // 21 of the 30 are idle.
  const busyDays = (list: Trip[]) => {
    const days = records.daysOut(list, DAYS);
    return { days, days_idle: DAYS - days, utilisation_pct: percent(days, DAYS, 0) };
  };

  // Depends on the status of the trips, not on their dates: a vehicle is out until its trip is
  // marked as returned.
  const statusOf = (id: number) =>
    assigned('vehicle_id', id).some(isOut) ? 'on_trip' : 'available';

  return [
    on(calls.toursClients, ({ search = '' }) => ({
      clients: clients
        .filter(({ name, phone, company }) => matches(search, name, phone, company))
        .map(client => ({
          ...client,
          trips: trips.filter(trip => trip.client_id === client.id).length,
        })),
    })),
    on(calls.toursClient, ({ id }) => {
      const own = byDeparture(trips.filter(trip => trip.client_id === id)).reverse();
      // Cancelled and planned trips count in total_trips, but revenue takes only those that have
      // left.
      return {
        ...byId(clients, id, 'client'),
        stats: { total_trips: own.length, total_revenue: totalOf(own.filter(hasLeft), priceOf) },
        trips: own.map(trip => ({ ...trip, quoted: records.quoteOf(trip) })),
      };
    }),
    on(calls.toursVehicles, () => ({
      vehicles: vehicles.map(vehicle => ({ ...vehicle, status: statusOf(vehicle.id) })),
    })),
    on(calls.toursAvailability, ({ date_from = today(), date_to = date_from }) => {
      // With no dates given this asks about today, and with a first day alone about that one day.
      // The dates compare correctly as text because the year comes first.
      if (date_to < date_from) refuse('The last day is before the first');
      return {
        vehicles: vehicles.map(vehicle => ({
          ...vehicle,
          available: !records.isBooked(vehicle.id, date_from, date_to),
        })),
      };
    }),
    on(calls.toursVehicle, ({ id }) => ({
      ...byId(vehicles, id, 'vehicle'),
      status: statusOf(id),
      trips: rowsOf(assigned('vehicle_id', id)).reverse(),
    })),
    on(calls.toursVehicleUse, () => ({
      vehicles: vehicles.map(vehicle => {
        const own = assigned('vehicle_id', vehicle.id).filter(hasLeft);
        const { days, ...use } = busyDays(own);
        const revenue = totalOf(own, priceOf);
        return { ...vehicle, trip_count: own.length, days_used: days, revenue, ...use };
      }),
    })),
    on(calls.toursDriverUse, () => ({
      drivers: staff.map(({ id, name }) => {
        // Planned trips are in this count, while daysOut leaves them out of the days.
        const own = assigned('driver_id', id);
        const { days, ...use } = busyDays(own);
        return { id, name, trips: own.length, days_on_trip: days, ...use };
      }),
    })),
    on(calls.toursDriverStatement, ({ driver_id }) => {
      const driver = byId(staff, driver_id, 'driver-guide');
      const done = assigned('driver_id', driver.id).filter(isOver);
      // Earnings are the guide fees on finished trips, whoever entered them, while
      // expenses_submitted is all that this person entered, on any trip. From the starting data,
      // driver 3 has 3000 in fees and 5500 in tips from trip 2, but 155200 submitted, as trip 7 is
      // still under way.
      return {
        driver: driver.name,
        trip_count: done.length,
        earnings: totalOf(spentOn(done).filter(one => one.cost_type === 'guide_fee')),
        tips: totalOf(done, trip => trip.tip),
        expenses_submitted: totalOf(expenses.filter(one => one.by === driver.id)),
        trips: rowsOf(done).reverse(),
      };
    }),
    on(calls.toursMyTrips, (_, who) => {
      const own = assigned('driver_id', who.id);
      // For a trip under way the planned duration is replaced by the day it is on: 1 on the day of
      // departure. The lower limit of 0 serves a trip that was marked as departed ahead of its
      // date.
      return {
        upcoming: rowsOf(own.filter(isAhead)),
        in_progress: rowsOf(own.filter(isOut)).map(trip => ({
          ...trip,
          duration: Math.max(0, daysBetween(trip.departure, today())) + 1,
        })),
        completed: rowsOf(own.filter(isOver)).reverse(),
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
