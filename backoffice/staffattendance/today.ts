import type { Person } from '../../src/core/staff';
import { formatDay } from '../../src/kit/format';
import {
  type Attendance,
  attendanceClock,
  attendanceDashboard,
  attendancePresent,
  attendanceToday,
} from '../../src/verticals/staffattendance/calls';
import { byId, day, nextId, on, refuse, totalOf } from '../practice';
import { HOUR, MINUTE, moment, type Records } from './records';

/** Nobody begins the next shift so many hours after the last one. */
const REST = 4;

/** Who is in, who is not, and the clock that they press. */
export function today(records: Records) {
  const { workers, known, nameOf, settings, shifts, planned, workDay, dayFor } = records;
  const { isForgotten, endOf, isOpen, read, shiftsIn } = records;

  const todayOf = ({ id, name }: Person): Attendance => {
    const own = shifts.filter(({ staff_id }) => staff_id === id);
    const open = own.find(isOpen);
    const now = Date.now();
    // After an evening rollover, who worked the day may begin a night.
    const { day_rollover: hour } = settings.on();
    const rollover = hour < 12 ? 0 : moment(day(), hour);
    const isTodays = (shift: (typeof shifts)[number]) =>
      (shift.date === dayFor(id) && !(shift.in < rollover && rollover <= now)) ||
      (endOf(shift) ?? 0) > now - REST * HOUR;
    const last = open ?? own.find(isTodays);
    if (!last) return { id, name, status: 'not_in', hours: 0, late_minutes: 0 };
    const { clock_in, clock_out, hours, late_minutes } = read(last);
    return { id, name, status: open ? 'in' : 'out', clock_in, clock_out, hours, late_minutes };
  };
  const todays = () => workers().map(todayOf);
  const isMissing = ({ id, status }: Attendance) => {
    const { from, is_off } = planned(id, dayFor(id));
    const latest = from + settings.on().late_threshold * MINUTE;
    return status === 'not_in' && !is_off && Date.now() > latest;
  };

  return [
    on(attendanceToday, () => ({ date: workDay(), staff: todays() })),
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
      known.set(staff_id, person);
      if (action === 'in') {
        if (todayOf(person).status !== 'not_in') refuse(`${person.name} has clocked in already`);
        shifts.push({ id: nextId(shifts), staff_id, date: dayFor(staff_id), in: Date.now() });
      } else {
        const open = shifts.find(one => one.staff_id === staff_id && isOpen(one));
        if (!open) return refuse(`${person.name} is not clocked in`);
        open.out = Date.now();
      }
      return { done: true };
    }),
    on(attendanceDashboard, () => {
      const all = todays();
      const late = all.filter(({ late_minutes }) => late_minutes > 0);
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
