/*
 * Sums shifts and advances into pay for a period. The figures are worked out from the shared
 * records at the time of asking and not stored, so a new or repaid advance shows in the next
 * answer. Who is asking decides whose pay is included.
 */
import type { Call } from '../../src/api/call';
import type { Person } from '../../src/core/staff';
import {
  type AdvanceEntry,
  attendanceAdvance,
  attendanceAdvances,
  attendanceMyHours,
  attendancePayroll,
  attendancePaySummary,
  attendanceStatement,
  type Period,
  type RepayEntry,
} from '../../src/verticals/staffattendance/calls';
import { byId, cents, day, nextId, on, refuse, startOf, totalOf } from '../practice';
import { maySee, NO_RATE, type Records } from './records';

/** What everybody has earned, and what they had of it in advance. */
export function pay(records: Records) {
  const { workers, everyone, everyWorker, nameOf, advances, rates, shiftsOf } = records;

  /** An advance comes off the pay of the period that it was given in, unless it was paid back. */
  const takenOff = (id: number, period: Period) =>
    advances.filter(one => one.staff_id === id && !one.isRepaid && one.date >= startOf(period));

  const payOf = ({ id, name }: Person, period: Period) => {
    // A shift still open is in this list too, but it has 0 hours, 0 pay and no clock_out, so it
    // adds nothing below. Two finished days at 800 without overtime, less an unpaid advance of
    // 300, give gross 1600 and net 1300.
    const days = shiftsOf(id, period);
    const gross = totalOf(days, one => one.pay);
    const taken = totalOf(takenOff(id, period), ({ amount }) => amount);
    return {
      id,
      name,
      gross,
      ...(rates[id] ?? NO_RATE),
      days_worked: days.filter(({ clock_out }) => clock_out).length,
      hours: totalOf(days, ({ hours }) => hours),
      advances: taken,
      net: cents(gross - taken),
    };
  };
  const payList = ({ period }: { period: Period }, who: Person) => {
    const rows = everyWorker()
      .filter(({ id }) => maySee(who, id))
      .map(one => payOf(one, period));
    // The totals may count the rows dropped from staff: without a finished day or an advance,
    // their gross and net are 0.
    return {
      total_gross: totalOf(rows, ({ gross }) => gross),
      total_net: totalOf(rows, ({ net }) => net),
      staff: rows.filter(({ days_worked, advances }) => days_worked || advances),
    };
  };

  return [
    on(attendanceMyHours, ({ period }, who) => {
      const { hours: total_hours, days_worked, gross: total_pay } = payOf(who, period);
      return { total_hours, days_worked, total_pay, days: shiftsOf(who.id, period) };
    }),
    on(attendancePaySummary, payList),
    on(attendancePayroll, payList),
    on(attendanceStatement, ({ period, staff_id = 0 }, who) => {
      // A missing or zero staff_id means the person asking.
      const id = staff_id || who.id;
      if (!maySee(who, id)) refuse('This is the pay of somebody else');
      const person = byId(everyone(), id, 'person');
      // The sum of the advances is renamed because the answer uses that key for the list of them.
      const { hours: total_hours, advances: advances_total, ...rest } = payOf(person, period);
      return {
        ...rest,
        total_hours,
        advances_total,
        days: shiftsOf(id, period),
        advances: takenOff(id, period),
      };
    }),

    on(attendanceAdvances, (_, who) => ({
      advances: advances
        .filter(({ staff_id }) => maySee(who, staff_id))
        .map(one => ({
          ...one,
          staff_name: nameOf(one.staff_id),
          status: one.isRepaid ? 'repaid' : 'active',
        }))
        .reverse(),
    })),
    on(attendanceAdvance as unknown as Call<AdvanceEntry | RepayEntry, object>, entry => {
      // The presence of the key alone tells a repayment from a new advance; its value is not read.
      if ('action' in entry) {
        // The advance stays in the list as repaid, and takenOff then skips it: with gross 800 and
        // an advance of 300, net goes from 500 back to 800.
        byId(advances, entry.advance_id, 'advance').isRepaid = true;
        return {};
      }
      if (!(entry.amount > 0)) refuse('Amount must be greater than 0');
      byId(workers(), entry.staff_id, 'person');
      // The id and date come after the spread, so they win over the same keys in the entry.
      advances.push({ ...entry, id: nextId(advances), date: day() });
      return {};
    }),
  ];
}
