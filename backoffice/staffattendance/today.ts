/*
 * Works out from the shared shifts who is in, out or not in yet, and takes the clock presses. No
 * status is stored: todayOf derives it afresh on each call, and the lists and the dashboard count
 * what it returns. Clocking in goes through come, and clocking out writes the end onto the open
 * shift, so the next call sees the change in the same records.
 */
import type { Person } from '../../src/core/staff';
import { formatDay } from '../../src/kit/format';
import {
  type Attendance,
  attendanceClock,
  attendanceDashboard,
  attendancePresent,
  attendanceToday,
} from '../../src/verticals/staffattendance/calls';
import { byId, day, on, refuse, totalOf } from '../practice';
import { HOUR, MINUTE, type Records } from './records';

/** Nobody begins the next shift so soon after the last one. */
const REST = 4 * HOUR;

/** Who is in, who is not, and the clock that they press. */
export function today(records: Records) {
  const { workers, nameOf, settings, shifts, come, planned, dayFor } = records;
  const { isForgotten, endOf, read, shiftsIn } = records;

  const todayOf = ({ id, name }: Person): Attendance => {
    // Takes the last entry in the array, so the shifts of one person have to stay in order of
    // time.
    const last = shifts.filter(({ staff_id }) => staff_id === id).at(-1);
    const end = last && endOf(last);
    // An open shift keeps its person in, whatever its date. A finished one from another day still
    // shows as out for four hours: ended at 02:00, it gives way to not_in after 06:00.
    if (!last || (end && last.date !== dayFor(id) && end < Date.now() - REST))
      return { id, name, status: 'not_in', hours: 0, late_minutes: 0 };
    const { clock_in, clock_out, hours, late_minutes } = read(last);
    return { id, name, status: end ? 'out' : 'in', clock_in, clock_out, hours, late_minutes };
  };
  const todays = () => workers().map(todayOf);
  // Narrower than not_in: a day off does not count, nor does a person still within the allowance.
  // With a start at 08:00 and a threshold of 15, somebody is missing once 08:15 has passed.
  const isMissing = ({ id, status }: Attendance) => {
    const { from, is_off } = planned(id, dayFor(id));
    const latest = from + settings.late_threshold * MINUTE;
    return status === 'not_in' && !is_off && Date.now() > latest;
  };

  return [
    on(attendanceToday, () => ({ date: day(), staff: todays() })),
    on(attendancePresent, () => {
      const all = todays();
      const those = (wanted: Attendance['status']) => all.filter(({ status }) => status === wanted);
      const [present, not_yet, clocked_out] = [those('in'), those('not_in'), those('out')];
      return {
        present,
        not_yet,
        clocked_out,
        count_in: present.length,
        count_expected: all.length,
        count_not_yet: not_yet.length,
        count_out: clocked_out.length,
      };
    }),
    on(attendanceClock, ({ staff_id, action }) => {
      const person = byId(workers(), staff_id, 'person');
      if (action === 'in') {
        // This refuses a person whose status is out as well. Nothing else stands before come, so
        // refuse has to end the call.
        if (todayOf(person).status !== 'not_in') refuse(`${person.name} has clocked in already`);
        come(staff_id, dayFor(staff_id), Date.now());
      } else {
        // The date plays no part here, so a shift begun before midnight can be closed after it.
        const open = shifts.find(one => one.staff_id === staff_id && !endOf(one));
        if (!open) return refuse(`${person.name} is not clocked in`);
        open.out = Date.now();
      }
      return {};
    }),
    on(attendanceDashboard, () => {
      const all = todays();
      const late = all.filter(({ late_minutes }) => late_minutes > 0);
      // Days count back, so day(7) is a week ago and older lapses drop off the alerts.
      const forgot = shifts.filter(one => isForgotten(one) && one.date >= day(7));
      return {
        today_present: all.filter(({ status }) => status === 'in').length,
        today_absent: all.filter(isMissing).length,
        today_late: late.length,
        labour_cost_today: totalOf(shiftsIn('day'), ({ pay }) => pay),
        alerts: [
          ...late.map(one => ({
            type: 'late',
            message: `${one.name} came ${one.late_minutes} minutes late`,
          })),
          ...forgot.map(({ staff_id, date }) => ({
            type: 'forgotten',
            message: `${nameOf(staff_id)} did not clock out on ${formatDay(date)}`,
          })),
        ],
        staff: all,
      };
    }),
  ];
}
