/*
 * Answers the attendance reports from two sources in the shared records: the shifts of those who
 * came and the missed days of those who did not. Most reports go through one helper that turns a
 * person's shifts into a row; attendance rate and variance build their own rows, because missed
 * days count there as well. Labour cost and overtime include workers who have left, while the
 * other reports by person cover those still here.
 */
import type { Person } from '../../src/core/staff';
import {
  attendanceAbsences,
  attendanceHistory,
  attendanceLabourCost,
  attendanceLate,
  attendanceOvertime,
  attendancePunctuality,
  attendanceRate,
  attendanceVariance,
  type Period,
} from '../../src/verticals/staffattendance/calls';
import { cents, on, percent, startOf, sum, totalOf } from '../practice';
import { HOUR, maySee, type Records } from './records';

const REASONS = [
  { reason: 'sick', note: 'Malaria' },
  { reason: 'personal', note: 'Funeral at home' },
];

type Days = ReturnType<Records['shiftsOf']>;
const hoursIn = (days: Days) => totalOf(days, ({ hours }) => hours);

/** A week or a month: who came, how punctually, and what it cost. */
export function reports(records: Records) {
  const { workers, everyWorker, nameOf, settings, planned } = records;
  const { shiftsIn, shiftsOf, missed } = records;

  /** One row for each person who worked, made from their shifts. */
  const report = <T>(people: Person[], period: Period, row: (days: Days) => T) =>
    people.flatMap(({ id, name }) => {
      const days = shiftsOf(id, period);
      // Nobody without shifts gets a row, so the row functions can divide by the number of days.
      return days.length ? [{ name, ...row(days) }] : [];
    });

  return [
    on(attendanceHistory, ({ period }) => {
      // Reversing in place is harmless to the shared shifts, since shiftsIn returns a new array;
      // the last recorded comes first.
      const records = shiftsIn(period)
        .reverse()
        .map(one => ({ ...one, staff_name: nameOf(one.staff_id) }));
      return { total_records: records.length, records };
    }),
    on(attendanceAbsences, (_, who) => ({
      absences: workers()
        .filter(({ id }) => maySee(who, id))
        .flatMap(({ id, name }) =>
          missed(id).map(date => {
            // The day of the month picks the reason by its remainder: the 12th gives 0 and sick,
            // the 13th gives 1 and personal, the 14th and 15th find no entry and become no_show.
            const why = REASONS[Number(date.slice(8)) % 4] ?? { reason: 'no_show' };
            return { staff_name: name, date, ...why };
          }),
        )
        .sort((a, b) => b.date.localeCompare(a.date))
        .map((one, i) => ({ ...one, id: i + 1 })),
    })),
    on(attendanceLate, ({ period }) => ({
      staff: report(workers(), period, days => {
        // Minutes within the threshold already read as 0 here. With a threshold of 10, coming 10
        // minutes late does not count, and 11 minutes count in full.
        const late = days.filter(({ late_minutes }) => late_minutes > 0);
        const minutes = sum(late, ({ late_minutes }) => late_minutes);
        return {
          late_count: late.length,
          avg_late_minutes: Math.round(minutes / (late.length || 1)),
          total_lost_hours: cents(minutes / 60),
        };
      }).filter(({ late_count }) => late_count),
    })),
    on(attendancePunctuality, ({ period }) => ({
      staff: report(workers(), period, days => {
        const late = days.filter(({ late_minutes }) => late_minutes > 0).length;
        return {
          on_time_pct: percent(days.length - late, days.length, 0),
          total_late_days: late,
          total_days: days.length,
        };
      }),
    })),
    on(attendanceRate, ({ period }) => {
      const rows = workers().map(({ id, name }) => {
        const actual_days = shiftsOf(id, period).length;
        // Someone with 20 shifts and 2 missed days was expected on 22. Missed days run from a
        // person's first shift and stop before the day now being worked, so today is not yet an
        // absence.
        const expected_days = actual_days + missed(id, startOf(period)).length;
        const rate_pct = percent(actual_days, expected_days);
        return { name, actual_days, expected_days, rate_pct };
      });
      return {
        overall_rate: percent(
          sum(rows, one => one.actual_days),
          sum(rows, one => one.expected_days),
        ),
        staff: rows.filter(({ expected_days }) => expected_days),
      };
    }),

    on(attendanceLabourCost, ({ period }) => {
      const by_person = report(everyWorker(), period, days => ({
        hours: hoursIn(days),
        cost: totalOf(days, ({ pay }) => pay),
      }));
      return { total_cost: totalOf(by_person, ({ cost }) => cost), by_person };
    }),
    on(attendanceOvertime, ({ period }) => {
      const rows = report(everyWorker(), period, days => {
        const overtime_hours = totalOf(days, ({ overtime }) => overtime);
        // With overtime after 9 hours, a shift of 11 hours gives 2 of overtime and 9 regular.
        return {
          overtime_hours,
          regular_hours: cents(hoursIn(days) - overtime_hours),
          overtime_cost: totalOf(days, ({ extra }) => extra),
        };
      }).filter(({ overtime_hours }) => overtime_hours);
      // The threshold is the present setting, whereas the hours follow the rules stored with each
      // shift, so the two can differ after a change.
      return {
        total_overtime_hours: totalOf(rows, one => one.overtime_hours),
        total_overtime_cost: totalOf(rows, one => one.overtime_cost),
        threshold: settings.overtime_after,
        staff: rows,
      };
    }),
    on(attendanceVariance, ({ period }) => {
      const rows = workers()
        .map(({ id, name }) => {
          const days = shiftsOf(id, period);
          // A missed day has no shift to read, so its length comes from the rota: 8 to 17 adds 9
          // hours to both scheduled and gap.
          const away = totalOf(missed(id, startOf(period)), date => {
            const { from, to } = planned(id, date);
            return (to - from) / HOUR;
          });
          // The gap is summed by day, so a long day does not make up for a short one: 10 and 8
          // hours on two days of 9 give scheduled 18, actual 18 and gap 1. Missed days add no
          // cost, as only wages paid for hours away count.
          return {
            id,
            name,
            scheduled: cents(away + totalOf(days, one => one.scheduled)),
            actual: hoursIn(days),
            gap: cents(away + totalOf(days, one => one.gap)),
            cost_of_gap: totalOf(days, one => one.lost),
          };
        })
        .filter(({ scheduled, actual }) => scheduled || actual);
      return {
        total_gap: totalOf(rows, ({ gap }) => gap),
        total_cost: totalOf(rows, one => one.cost_of_gap),
        staff: rows,
      };
    }),
  ];
}
