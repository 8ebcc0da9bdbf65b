/*
 * Answers the driving school's calls for the dashboard, vehicles, fuel, instructors, settings and
 * set-up from one shared set of records. The function takes the lists out of the records once and
 * returns an array that pairs calls with handlers. Handlers that add or save change those same
 * lists and objects in place, so later answers see the change. Figures such as totals, counts and
 * alerts are worked out afresh on each call and not stored.
 */
import * as calls from '../../src/verticals/driving/school/calls';
import { byId, day, during, nextId, on, refuse, startOf, sum, totalOf } from '../practice';
import type { Records } from './records';

/** The first look in the morning, the vehicles, the instructors and the set-up. */
export function school(records: Records) {
  // These names point at the shared lists and objects themselves. Change them with push or
  // Object.assign; putting a new array in place of one would cut these handlers off from the other
  // users of the records.
  const { business, settings, classes, packages, instructors, vehicles, fuel } = records;
  const { students, lessons, payments, staff, nameOf, recordOf, isNearEnd } = records;
  const { lessonRow, vehicleRow } = records;

  // A function and not a fixed list, because adding fuel moves current_km. With the next service
  // at 50000 and 49600 on the clock, 400 are left and the alert shows; a vehicle past its service
  // gives a number below 0 and shows too. One with no next_service_km, or 0, is passed over.
  const serviceAlerts = () =>
    vehicles
      .filter(one => one.next_service_km && one.next_service_km - one.current_km <= 500)
      .map(({ plate }) => ({ type: 'service', message: `${plate} is due for a service` }));

  return [
    on(calls.drivingDashboard, () => {
      const all = students.map(recordOf);
      const late = all.filter(({ days_late }) => days_late >= 0).length;
      const active = all.filter(({ status }) => status === 'active');
      // Counted among active students only, so a lapsed one with few lessons left raises no alert.
      const near_end = active.filter(isNearEnd).length;
      // Lessons match on the exact date text that day() gives, so both must keep one format.
      const today = lessons.filter(({ date }) => date === day());
      const month = during(payments, startOf('month'));
      return {
        today: {
          lessons_total: today.length,
          lessons_attended: today.filter(({ status }) => status === 'attended').length,
          lessons_remaining: today.filter(({ status }) => status === 'scheduled').length,
        },
        month: {
          revenue: totalOf(month),
          payments_count: month.length,
        },
        students: { active: active.length, near_end, arrears: late },
        alerts: [
          ...(late ? [{ type: 'arrears', message: `${late} students have fees due` }] : []),
          ...(near_end
            ? [{ type: 'near_end', message: `${near_end} students are near the end` }]
            : []),
          ...serviceAlerts(),
        ],
      };
    }),

    on(calls.drivingVehicles, () => ({
      vehicles: vehicles.map(vehicleRow),
      alerts: serviceAlerts(),
    })),
    on(
      calls.drivingAddVehicle,
      entry => {
        // The result is dropped on purpose: the lookup comes before the push, so if it throws on
        // an unknown class no vehicle is added.
        byId(classes, entry.class_id, 'class');
        // dual_controls stands after the spread, so a new vehicle starts without them whatever the
        // entry holds. The id stands before it and would give way to an id in the entry.
        vehicles.push({ id: nextId(vehicles), ...entry, dual_controls: false });
        return {};
      },
      'plate',
      'make_model',
    ),
    on(calls.drivingUtilisation, ({ period }) =>
      vehicles.map(({ id, plate, make_model }) => {
        // Only attended lessons count here, so those missed or still to come add neither hours nor
        // a share of the fuel.
        const taught = during(lessons, startOf(period)).filter(
          ({ vehicle_id, status }) => vehicle_id === id && status === 'attended',
        );
        // Fills of other vehicles add 0, which leaves this vehicle's cost for the same period as
        // its lessons.
        const fuel_cost = sum(during(fuel, startOf(period)), one =>
          one.vehicle_id === id ? one.cost : 0,
        );
        // The cost per lesson is rounded to a whole number: 4500 of fuel over 7 lessons is 642.86
        // and gives 643. With no lessons taught it is 0, which avoids dividing by zero.
        return {
          id,
          plate,
          make_model,
          lessons_count: taught.length,
          total_hours: sum(taught, ({ hours }) => hours),
          fuel_cost,
          cost_per_lesson: taught.length ? Math.round(fuel_cost / taught.length) : 0,
        };
      }),
    ),
    on(calls.drivingFuel, () =>
      fuel
        .map(({ vehicle_id, mileage, ...entry }) => ({
          ...entry,
          vehicle_plate: byId(vehicles, vehicle_id).plate,
          mileage_at: mileage,
        }))
        .reverse(),
    ),
    on(calls.drivingAddFuel, (entry, who) => {
      const vehicle = byId(vehicles, entry.vehicle_id, 'vehicle');
      // Written as "not above 0" so that a missing value or NaN is refused along with 0 and
      // numbers below it.
      if (!(entry.litres > 0)) refuse('Enter the litres');
      // The newest reading stands, so that a right one corrects a slip.
      vehicle.current_km = entry.mileage || vehicle.current_km;
      // The date and the recorder follow the spread, so they come from today and the signed-in
      // person even if the entry carries its own.
      fuel.push({ id: nextId(fuel), ...entry, date: day(), recorded_by: who.name });
      return {};
    }),

    on(calls.drivingStaff, () =>
      instructors()
        .filter(({ user_id }) => staff.some(({ id }) => id === user_id))
        .map(one => ({ ...one, name: nameOf(one.user_id) })),
    ),
    on(calls.drivingLessonLog, ({ period, instructor_id }) => {
      // With no instructor_id each lesson is compared with its own instructor, so all of the
      // period's lessons pass.
      const held = during(lessons, startOf(period)).filter(
        one => one.instructor_id === (instructor_id ?? one.instructor_id),
      );
      return {
        by_instructor: instructors()
          .map(({ user_id }) => {
            // The total takes in each status, so it can be above attended plus absent: 7 attended,
            // 1 absent and 2 still scheduled make 10. Instructors with no lessons in the period
            // are left out of the answer.
            const own = held.filter(one => one.instructor_id === user_id);
            const count = (wanted: string) => own.filter(({ status }) => status === wanted).length;
            return {
              id: user_id,
              name: nameOf(user_id),
              attended: count('attended'),
              absent: count('absent'),
              total: own.length,
            };
          })
          .filter(({ total }) => total),
        lessons: held
          .sort((a, b) => `${b.date} ${b.time}`.localeCompare(`${a.date} ${a.time}`))
          .map(lessonRow),
      };
    }),

    on(calls.drivingSchool, () => ({
      business,
      classes,
      packages: packages.map(one => ({ ...one, class_name: byId(classes, one.class_id).name })),
      settings,
    })),
    on(calls.drivingSaveSettings, changed => Object.assign(settings, changed)),
    on(calls.drivingSetup, () => {
      // Each step reads the live records, so nothing marks a step as done by hand, and a step
      // opens again if its list becomes empty.
      const steps = [
        {
          key: 'profile',
          label: 'Business profile',
          done: Boolean(business.phone && business.city),
        },
        { key: 'packages', label: 'Classes and packages', done: packages.length > 0 },
        { key: 'staff', label: 'Instructors and their rates', done: instructors().length > 0 },
        { key: 'vehicles', label: 'First vehicle', done: vehicles.length > 0 },
        { key: 'students', label: 'First student', done: students.length > 0 },
        { key: 'payments', label: 'First payment', done: payments.length > 0 },
      ];
      // Compared with steps.length and not a fixed number, so a step added above counts without a
      // change here.
      const done = steps.filter(step => step.done).length;
      return { steps, done, total: steps.length, complete: done === steps.length };
    }),
  ];
}
