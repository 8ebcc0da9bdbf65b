/*
 * Answers the calls of the school transport app from lists that live in the shared records.
 * Reading calls join children, routes, buses and marks by id and fill in names when asked, so a
 * rename shows at once. Saving calls check the entry first and then change the same lists in
 * place, which is how the next reading call sees them. One mark stands for one child on one day,
 * and the attendance counts are made from those marks.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import * as calls from '../../src/verticals/schooltransport/calls';
import { byId, day, during, nextId, on, percent, refuse } from '../practice';
import { newest, type Records } from './records';

/** Children, routes, buses and who boards them. */
export function road(records: Records) {
  // These are the lists that records holds. Change them in place with push or Object.assign;
  // another array put in their place would leave other readers of records with the old one.
  const { children, routes, vehicles, marks } = records;
  const { log, onRoute, routeName, marksOf, boardedOf, balanceOf } = records;
  const { markOf, tripOf } = records;

  const routeRecord = ({ stops, vehicle_id, driver_id, ...route }: (typeof routes)[number]) => ({
    ...route,
    vehicle: vehicles.find(({ id }) => id === vehicle_id)?.plate ?? '',
    driver: records.nameOf(driver_id),
    children_count: onRoute(route.id).length,
    stops_count: stops.length,
  });
  // Searches the stops of all routes by id alone, which works because transportStops numbers new
  // stops across all routes.
  const stopName = (id: number) =>
    routes.flatMap(({ stops }) => stops).find(stop => stop.id === id)?.name ?? '';
  const days = (list: typeof marks) =>
    [...new Set(list.map(mark => mark.day))]
      .sort((a, b) => b.localeCompare(a))
      .map(date => {
        const marked = list.filter(mark => mark.day === date);
        return { date, boarded: boardedOf(marked), total: marked.length };
      });
  // Takes the first route that names this person as driver. Callers use its id right away, so
  // refuse has to end the call when there is none.
  const myRoute = (who: Person) =>
    routes.find(({ driver_id }) => driver_id === who.id) ?? refuse('You drive no route yet');

  return [
    on(calls.transportChildren, () => ({
      // Who has left and still owes can pay.
      children: children
        .filter(({ id, status }) => status === 'active' || balanceOf(id) !== 0)
        .map(child => ({
          ...child,
          route: routeName(child.route_id),
          balance: balanceOf(child.id),
        })),
    })),
    on(calls.transportChildSave, ({ child_id, ...entry }, who) => {
      for (const field of ['name', 'parent_name', 'parent_phone'] as const)
        if (!entry[field].trim()) refuse('Child, parent and phone are needed');
      // Without a route the list is empty, so a stop with no route is refused, and so is a stop of
      // another route.
      const stops = entry.route_id ? byId(routes, entry.route_id, 'route').stops : [];
      if (entry.stop_id) byId(stops, entry.stop_id, 'stop on this route');
      log(who, 'Child', `<b>${entry.name}</b> ${child_id ? 'changed' : 'enrolled'}`);
      // The entry is laid over the stored child, so fields that it does not carry stay as they
      // were.
      if (child_id) return { id: Object.assign(byId(children, child_id, 'child'), entry).id };
      const id = nextId(children);
      children.push({ ...entry, id, status: 'active', enrollment_date: day() });
      return { id };
    }),
    on(calls.transportWithdraw, ({ child_id }, who) => {
      const child = byId(children, child_id, 'child');
      // The child stays in the list, so its marks and payments can still be found by id. Route and
      // stop go to 0, which stands for none.
      Object.assign(child, { status: 'withdrawn', route_id: 0, stop_id: 0 });
      log(who, 'Child', `<b>${child.name}</b> withdrawn`);
      return {};
    }),

    on(calls.transportRoutes, () => ({ routes: routes.map(routeRecord) })),
    on(calls.transportRouteSave, ({ route_id, ...entry }, who) => {
      if (!entry.name.trim()) refuse('Route name is required');
      log(who, 'Route', `<b>${entry.name}</b> saved`);
      if (route_id) return { id: Object.assign(byId(routes, route_id, 'route'), entry).id };
      const id = nextId(routes);
      routes.push({ ...entry, id, stops: [] });
      return { id };
    }),
    on(calls.transportStops, ({ id, stops }) => {
      const route = byId(routes, id, 'route');
      if (!stops.length) refuse('Add at least one stop');
      // A stop is known by its place on the route, so that its children stay there when it is renamed.
      // One that was taken out and another put in its place have nothing else in common.
      const isSame = (a: calls.StopEntry, b: calls.StopEntry) =>
        a.sequence === b.sequence &&
        (['name', 'landmark', 'pickup_time_am'] as const).some(
          text => a[text] && a[text] === b[text],
        );
      // Counts over every route, since a stop is looked up without its route. It moves on just for
      // stops that match no old one: from 9, two new stops get 9 and 10.
      let next = nextId(routes.flatMap(one => one.stops));
      // Matching reads the old route.stops, which works because the new list is put in place after
      // map has finished. A stop at place 2 that is renamed but keeps its pickup time keeps its
      // id.
      route.stops = stops.map(stop => ({
        ...stop,
        id: route.stops.find(old => isSame(old, stop))?.id ?? next++,
      }));
      // Must come after the new stops are in place: children whose stop is gone fall back to 0 and
      // show under "No stop yet" in transportMyRoute.
      for (const child of children)
        if (child.route_id === route.id && !route.stops.some(stop => stop.id === child.stop_id))
          child.stop_id = 0;
      return {};
    }),

    on(calls.transportToday, () => ({
      date: day(),
      routes: routes.map(route => {
        const { boarded: boarded_am, ...trip } = tripOf(route.id);
        const { name, driver, am_start } = routeRecord(route);
        return { route_id: route.id, route: name, boarded_am, ...trip, driver, am_start };
      }),
    })),
    on(calls.transportMark, ({ route_id, children: marked }, who) => {
      // The right to work is asked first, so somebody who has it but drives no route is not
      // refused by myRoute.
      if (!may('work', who) && myRoute(who).id !== route_id) refuse('You drive another route');
      const riders = onRoute(byId(routes, route_id, 'route').id);
      for (const mark of marked) {
        const { id } = byId(riders, mark.child_id, 'child on this route');
        const today = markOf(id);
        // A second round changes the mark of the day instead of adding one, because the reports
        // count marks and would count the child twice.
        if (today) Object.assign(today, mark, { route_id });
        else marks.push({ ...mark, day: day(), route_id });
      }
      return tripOf(route_id);
    }),
    on(calls.transportMyRoute, (_, who) => {
      const route = myRoute(who);
      const riders = onRoute(route.id).map(child => {
        // A child with no mark yet shows false here, while transportAbsent lists just those with a
        // stored false: not marked is not the same as absent.
        const { am_boarded = false, pm_alighted = false } = markOf(child.id) ?? {};
        return { ...child, am_boarded, pm_alighted };
      });
      // The extra stop 0 gathers riders without a stop and is dropped when there are none. A real
      // stop stays in the list even without children.
      return {
        route,
        attendance_status: tripOf(route.id),
        stops: [...route.stops, { id: 0, name: 'No stop yet', sequence: 0, pickup_time_am: '' }]
          .map(stop => ({ ...stop, children: riders.filter(({ stop_id }) => stop_id === stop.id) }))
          .filter(stop => stop.id || stop.children.length),
      };
    }),
    on(calls.transportMyAttendance, (_, who) => {
      // Goes by the route written on the mark, so past days stay with that route when a child
      // moves to another.
      const { id } = myRoute(who);
      return { days: days(marks.filter(({ route_id }) => route_id === id)) };
    }),

    on(calls.transportRegister, () => ({
      days: days(marks).map(({ total, ...one }) => ({ ...one, absent: total - one.boarded })),
    })),
    on(calls.transportAbsent, () => ({
      date: day(),
      absent: routes.flatMap(({ id, name: route }) =>
        onRoute(id)
          .filter(child => markOf(child.id)?.am_boarded === false)
          .map(child => ({
            ...child,
            child_id: child.id,
            route,
            stop: stopName(child.stop_id),
            days_absent_this_term: during(
              marksOf(child.id).filter(one => !one.am_boarded),
              one => one.day,
              records.currentTerm()?.start_date ?? '',
            ).length,
          })),
      ),
    })),
    on(calls.transportSummary, () => ({
      children: records.active().flatMap(child => {
        const own = marksOf(child.id);
        const days_present = boardedOf(own);
        // Twenty marks with 18 boarded make 18 days present and 2 absent. A child without marks
        // gets no row.
        const days_absent = own.length - days_present;
        const rate_pct = percent(days_present, own.length);
        const route = routeName(child.route_id);
        return own.length ? [{ name: child.name, rate_pct, route, days_present, days_absent }] : [];
      }),
    })),
    on(calls.transportAttendanceReport, () => ({
      avg_attendance: percent(boardedOf(marks), marks.length),
      by_route: routes.map(({ id, name: route }) => {
        const own = marks.filter(({ route_id }) => route_id === id);
        const present = boardedOf(own);
        return { route, rate_pct: percent(present, own.length), present, total: own.length };
      }),
    })),

    on(calls.transportVehicles, () => ({
      vehicles: vehicles.map(vehicle => {
        // The paper that runs out first decides: -1 day is expired, 0 to 30 is a warning, 31 is
        // valid. With no papers Math.min gives Infinity, which comes out as valid.
        const soonest = Math.min(...records.papersOf(vehicle).map(one => one.days_remaining));
        return {
          ...vehicle,
          type: vehicle.vehicle_type,
          route: routes.find(({ vehicle_id }) => vehicle_id === vehicle.id)?.name ?? '',
          compliance_status: soonest < 0 ? 'expired' : soonest <= 30 ? 'warning' : 'valid',
        };
      }),
    })),
    on(calls.transportVehicleSave, ({ vehicle_id, ...entry }, who) => {
      const plate = entry.plate.trim();
      if (!plate) refuse('Number plate is required');
      // The bus being saved is left out of the comparison, so it can keep its own plate.
      if (vehicles.some(one => one.id !== vehicle_id && one.plate === plate))
        refuse(`There is a ${plate} already`);
      log(who, 'Vehicle', `<b>${plate}</b> saved`);
      if (vehicle_id) return { id: Object.assign(byId(vehicles, vehicle_id), entry).id };
      const id = nextId(vehicles);
      vehicles.push({ ...entry, id });
      return { id };
    }),
    on(calls.transportCompliance, () => ({
      alerts: vehicles
        .flatMap(one => records.papersOf(one).map(paper => ({ ...paper, vehicle: one.plate })))
        .sort((a, b) => a.days_remaining - b.days_remaining),
    })),

    // Last, because any word fits where their id stands.
    on(calls.transportChild, ({ id }) => {
      // Searches withdrawn children too, so their fees and payments can still be opened.
      const child = byId(children, id, 'child');
      const own = newest(marksOf(child.id));
      return {
        child: { ...child, route: routeName(child.route_id), stop: stopName(child.stop_id) },
        fees: records.feesOf(child.id),
        payments: records.paymentsOf(child.id),
        attendance: own.map(({ day, ...marks }) => ({ ...marks, date: day })),
      };
    }),
    on(calls.transportRoute, ({ id }) => {
      const route = byId(routes, id, 'route');
      return {
        route: routeRecord(route),
        stops: route.stops,
        children: onRoute(route.id).map(child => ({ ...child, stop: stopName(child.stop_id) })),
      };
    }),
    on(calls.transportVehicle, ({ id }) => {
      const vehicle = byId(vehicles, id, 'vehicle');
      return { vehicle, compliance_alerts: records.papersOf(vehicle) };
    }),
  ];
}
