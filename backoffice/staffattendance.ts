import type { Call } from '../src/api/call';
import { registry } from '../src/app/registry';
import { type Person, removeStaff, resetPin, roleIn, saveStaff } from '../src/core/staff';
import { addDays, dayOf, daysBetween, formatDay, formatTime, parseDay } from '../src/kit/format';
import {
  type AdvanceEntry,
  attendanceAbsences,
  attendanceAdvance,
  attendanceAdvances,
  attendanceClock,
  attendanceDashboard,
  attendanceHistory,
  attendanceLabourCost,
  attendanceLate,
  attendanceMyHours,
  attendanceOvertime,
  attendancePayRateSave,
  attendancePayRates,
  attendancePayroll,
  attendancePaySummary,
  attendancePresent,
  attendanceProfile,
  attendanceProfileSave,
  attendancePunctuality,
  attendanceRate,
  attendanceSchedule,
  attendanceScheduleSave,
  attendanceSettings,
  attendanceSettingsSave,
  attendanceStatement,
  attendanceToday,
  attendanceVariance,
  type BusinessProfile,
  type PayRate,
  type Period,
  type RepayEntry,
  type RotaDay,
  type Settings,
} from '../src/verticals/staffattendance/calls';
import {
  byId,
  cents,
  day,
  nextId,
  on,
  type Practice,
  type Profile,
  refuse,
  startOf,
  sum,
} from './practice';
import { staffAnswers } from './staff';

export const practice: Practice = {
  name: 'Tumaini Hardware',
  location: 'Eldoret',
  answers: attendance,
};

interface Shift {
  id: number;
  staff_id: number;
  /** The working day that it counts for, also when it ends on the next morning. */
  date: string;
  in: number;
  out?: number;
}

interface Advance extends AdvanceEntry {
  id: number;
  date: string;
  isRepaid?: boolean;
}

const HOUR = 3_600_000;
const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];
/** A monthly wage pays for this many days. */
const DAYS_A_MONTH = 26;
/** Who is still in so many hours after the end of the shift forgot to clock out. */
const FORGOTTEN = 2;
/** So long may a shift be that began outside the rota. */
const LONGEST = 12;
/** Nobody begins the next shift so many hours after the last one. */
const REST = 4;

/** The moment of an hour of a day; 30 is six on the next morning. */
const moment = (date: string, hour: number) => {
  const time = parseDay(date);
  time.setMinutes(Math.round(hour * 60));
  return time.getTime();
};

const week = (start: number, end: number, ...off: string[]): RotaDay[] =>
  DAYS.map(name => ({ day: name, start, end, is_off: off.includes(name) }));

const onlyOwner = (who: Person) => {
  if (!who.owner) refuse('Only the owner can do this');
};

function attendance(staff: Person[], business: Profile) {
  const settings: Settings = {
    day_start: 8,
    day_end: 17,
    late_threshold: 10,
    overtime_after: 9,
    pay_period: 'monthly',
    auto_clock_out: true,
    day_rollover: 0,
  };
  const profile: BusinessProfile = { owner_name: staff[0]?.name, currency: 'KES' };
  const rotas: Record<number, RotaDay[]> = {
    2: week(8, 17, 'sun'),
    3: week(8, 17, 'sun'),
    4: week(21, 6, 'sat'),
  };
  const rates: Record<number, PayRate> = {
    2: { rate_type: 'monthly', rate_amount: 31200, overtime_multiplier: 1.5 },
    3: { rate_type: 'daily', rate_amount: 800, overtime_multiplier: 1.5 },
    4: { rate_type: 'hourly', rate_amount: 90, overtime_multiplier: 1.5 },
  };
  const NO_RATE: PayRate = { rate_type: 'daily', rate_amount: 0, overtime_multiplier: 1.5 };
  const shifts: Shift[] = [];
  /** Why somebody did not come, by how many days ago. */
  const reasons: Record<number, [reason: string, note: string]> = {
    1: ['sick', 'Malaria'],
    18: ['personal', 'Funeral at home'],
  };
  const advances: Advance[] = [
    { id: 1, staff_id: 3, date: day(24), amount: 1500, note: 'School fees' },
    { id: 2, staff_id: 4, date: day(12), amount: 500, note: '', isRepaid: true },
    { id: 3, staff_id: 3, date: day(), amount: 300, note: 'Bus fare' },
  ];

  const isWorker = (one: Person) => !one.owner && one.role !== 'owner';
  const workers = () => staff.filter(isWorker);
  const known = new Map<number, Person>();
  /** Also those who left: their days are still to be paid. */
  const everyone = () => {
    for (const one of staff) known.set(one.id, one);
    return [...known.values()];
  };
  /** Staff see their own pay and nobody else's. */
  const seenBy =
    (who: Person) =>
    ({ id }: Person) =>
      who.owner || id === who.id;
  const paidTo = (who: Person) => everyone().filter(isWorker).filter(seenBy(who));
  const rateOf = (id: number) => rates[id] ?? NO_RATE;
  const rotaOf = (id: number) => rotas[id] ?? week(settings.day_start, settings.day_end, 'sun');
  const planned = (id: number, date: string) => {
    const { start, end, is_off } = rotaOf(id)[(parseDay(date).getDay() + 6) % 7] as RotaDay;
    return { start, end: end < start ? end + 24 : end, is_off };
  };
  /** After an evening rollover the next day has begun; before a morning one, the last has not ended. */
  const workDay = (time = Date.now()) => {
    const { day_rollover: hour } = settings;
    return dayOf(new Date(time + (hour >= 12 ? 24 - hour : -hour) * HOUR));
  };

  for (let ago = 34; ago >= 0; ago--)
    for (const { id } of workers()) {
      const date = day(ago);
      const { start, end, is_off } = planned(id, date);
      if (is_off || (ago * 7 + id * 5) % 19 === 3) continue;
      const late = (ago * 3 + id) % 8 === 0 ? 25 : (ago + id) % 7;
      const came = moment(date, start) + late * 60_000;
      const left = moment(date, end) + (((ago + id) % 9 === 0 ? 90 : 0) - (ago % 4) * 5) * 60_000;
      const now = Date.now();
      if (came > now) continue;
      // One evening somebody forgot to clock out.
      const out = left < now && !(ago === 3 && id === 3) ? left : undefined;
      shifts.push({ id: nextId(shifts), staff_id: id, date, in: came, out });
    }

  const endOf = ({ staff_id, date }: Shift) => moment(date, planned(staff_id, date).end);
  const isForgotten = (shift: Shift) =>
    !shift.out &&
    shift.date !== workDay() &&
    Date.now() > Math.max(endOf(shift) + FORGOTTEN * HOUR, shift.in + LONGEST * HOUR);
  /** A shift with what follows from it. One that nobody ended ends with the rota, or has no hours. */
  const read = (shift: Shift) => {
    const { id, staff_id, date } = shift;
    const { start, end, is_off } = planned(staff_id, date);
    const forgotten = isForgotten(shift) && settings.auto_clock_out;
    const out = shift.out ?? (forgotten ? Math.max(shift.in, endOf(shift)) : undefined);
    const hours = out ? cents((out - shift.in) / HOUR) : 0;
    const isPlanned = !is_off && shift.in < endOf(shift);
    const after = isPlanned ? Math.floor((shift.in - moment(date, start)) / 60_000) : 0;
    const overtime = cents(Math.max(0, hours - settings.overtime_after));
    const { rate_type, rate_amount, overtime_multiplier } = rateOf(staff_id);
    const aDay = rate_type === 'monthly' ? rate_amount / DAYS_A_MONTH : rate_amount;
    const isHourly = rate_type === 'hourly';
    const anHour = isHourly ? rate_amount : aDay / (settings.overtime_after || 1);
    const base = cents(isHourly ? rate_amount * (hours - overtime) : aDay);
    const extra = cents(overtime * anHour * overtime_multiplier);
    const scheduled = isPlanned && out ? end - start : 0;
    const gap = cents(Math.max(0, scheduled - hours));
    return {
      id,
      staff_id,
      date,
      hours,
      overtime,
      extra,
      scheduled,
      gap,
      clock_in: formatTime(shift.in),
      clock_out: out ? formatTime(out) : undefined,
      late_minutes: after > settings.late_threshold ? after : 0,
      pay: cents(base + extra),
      lost: isHourly || !scheduled ? 0 : cents((base * gap) / scheduled),
    };
  };

  const since = (period: Period) => startOf(period);
  const shiftsOf = (id: number, period: Period) =>
    shifts.filter(one => one.staff_id === id && one.date >= since(period)).map(read);
  /** The days that somebody should have come and did not. */
  const missed = (id: number, from?: string) => {
    const days: string[] = [];
    const first = shifts.find(({ staff_id }) => staff_id === id)?.date ?? workDay();
    for (let date = first; date < workDay(); date = addDays(date, 1))
      if (
        date >= (from ?? first) &&
        !planned(id, date).is_off &&
        !shifts.some(s => s.staff_id === id && s.date === date)
      )
        days.push(date);
    return days;
  };
  const personOf = (id: number) => everyone().find(one => one.id === id);
  const nameOf = (id: number) => personOf(id)?.name ?? '';
  const total = <T>(list: T[], of: (item: T) => number) => cents(sum(list, of));

  const todayOf = ({ id, name }: Person) => {
    const open = shifts.find(one => one.staff_id === id && !one.out && !isForgotten(one));
    const isTodays = ({ date, out = 0 }: Shift) =>
      date === workDay() || out > Date.now() - REST * HOUR;
    const last = open ?? shifts.find(one => one.staff_id === id && isTodays(one));
    if (!last) return { id, name, status: 'not_in' as const, hours: 0, late_minutes: 0 };
    const { clock_in, clock_out, hours, late_minutes } = read(last);
    const status = open ? ('in' as const) : ('out' as const);
    return { id, name, status, clock_in, clock_out, hours, late_minutes };
  };
  const todays = () => workers().map(todayOf);
  const isMissing = ({ id, status }: ReturnType<typeof todayOf>) => {
    const { start, is_off } = planned(id, workDay());
    const latest = moment(workDay(), start) + settings.late_threshold * 60_000;
    return status === 'not_in' && !is_off && Date.now() > latest;
  };

  /** An advance comes off the pay of the period that it was given in, unless it was paid back. */
  const takenOff = (id: number, period: Period) =>
    advances.filter(one => one.staff_id === id && !one.isRepaid && one.date >= since(period));
  const payPeriodStart = () => {
    const { pay_period } = settings;
    if (pay_period === 'daily') return day();
    return pay_period === 'monthly'
      ? startOf('month')
      : startOf('week', pay_period === 'weekly' ? 0 : -1);
  };
  const statusOf = ({ isRepaid, date }: Advance) =>
    isRepaid ? 'repaid' : date < payPeriodStart() ? 'deducted' : 'active';

  const payOf = ({ id, name }: Person, period: Period) => {
    const days = shiftsOf(id, period);
    const gross = total(days, ({ pay }) => pay);
    const taken = total(takenOff(id, period), ({ amount }) => amount);
    return {
      id,
      name,
      gross,
      ...rateOf(id),
      days_worked: days.length,
      hours: total(days, ({ hours }) => hours),
      advances: taken,
      net: cents(gross - taken),
    };
  };
  const payList = ({ period }: { period: Period }, who: Person) => {
    const rows = paidTo(who).map(one => payOf(one, period));
    return {
      total_gross: total(rows, ({ gross }) => gross),
      total_net: total(rows, ({ net }) => net),
      staff: rows.filter(({ days_worked, advances }) => days_worked || advances),
    };
  };
  const dayLines = (id: number, period: Period) =>
    shiftsOf(id, period).map(({ date, clock_in, clock_out, hours }) => ({
      date,
      clock_in,
      clock_out,
      hours,
    }));
  /** One row for each person who worked, made from their shifts. */
  const report = <T>(
    people: Person[],
    period: Period,
    row: (days: ReturnType<typeof read>[]) => T,
  ) =>
    people.flatMap(({ id, name }) => {
      const days = shiftsOf(id, period);
      return days.length ? [{ id, name, ...row(days) }] : [];
    });
  const hoursIn = (days: ReturnType<typeof read>[]) => total(days, ({ hours }) => hours);

  const kinds = registry.map(({ module }) => module.replace('pelivox_', ''));
  const guarded = [saveStaff, removeStaff, resetPin].map(({ path }) => path);

  return [
    ...staffAnswers(staff, kinds, business)
      .filter(({ path }) => guarded.includes(path))
      .map(handler => ({
        ...handler,
        run: (params: never, who: Person) => {
          onlyOwner(who);
          everyone();
          return handler.run(params, who);
        },
      })),
    on(attendanceToday, () => ({ date: workDay(), staff: todays() })),
    on(attendancePresent, () => {
      const all = todays();
      const [present, not_yet, clocked_out] = (['in', 'not_in', 'out'] as const).map(status =>
        all.filter(one => one.status === status),
      ) as [typeof all, typeof all, typeof all];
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
      const { status } = todayOf(person);
      if (action === 'in') {
        if (status !== 'not_in') refuse(`${person.name} has clocked in already`);
        shifts.push({ id: nextId(shifts), staff_id, date: workDay(), in: Date.now() });
      } else {
        const open = shifts.find(one => one.staff_id === staff_id && !one.out && !isForgotten(one));
        if (!open) return refuse(`${person.name} is not clocked in`);
        open.out = Date.now();
      }
      return { done: true };
    }),
    on(attendanceDashboard, (_, who) => {
      const all = todays();
      const late = all.filter(({ late_minutes }) => late_minutes > 0);
      const forgot = shifts.filter(one => isForgotten(one) && one.date >= day(7));
      return {
        today_present: all.filter(({ status }) => status === 'in').length,
        today_absent: all.filter(isMissing).length,
        today_late: late.length,
        ...(who.owner && {
          labour_cost_today: total(
            shifts.filter(({ date }) => date === workDay()),
            one => read(one).pay,
          ),
        }),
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

    on(attendanceHistory, ({ period }) => {
      const records = shifts
        .filter(({ date }) => date >= since(period))
        .map(one => ({ ...read(one), staff_name: nameOf(one.staff_id) }))
        .reverse()
        .map(({ id, staff_name, date, clock_in, clock_out, hours, late_minutes }) => ({
          id,
          staff_name,
          date,
          clock_in,
          clock_out,
          hours,
          late_minutes,
        }));
      return { total_records: records.length, records };
    }),
    on(attendanceAbsences, () => ({
      absences: workers()
        .flatMap(({ id, name }) => missed(id).map(date => ({ staff_name: name, date })))
        .sort((a, b) => b.date.localeCompare(a.date))
        .map((one, i) => {
          const [reason, note] = reasons[daysBetween(one.date, day())] ?? ['no_show', ''];
          return { ...one, id: i + 1, reason, note };
        }),
    })),
    on(attendanceLate, ({ period }) => ({
      staff: report(workers(), period, days => {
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
          on_time_pct: Math.round(((days.length - late) / days.length) * 100),
          total_late_days: late,
          total_days: days.length,
        };
      }),
    })),
    on(attendanceRate, ({ period }) => {
      const percent = (part: number, all: number) =>
        all ? Math.round((part / all) * 1000) / 10 : 0;
      const rows = workers().map(({ id, name }) => {
        const actual_days = shiftsOf(id, period).length;
        const expected_days = actual_days + missed(id, since(period)).length;
        return {
          id,
          name,
          actual_days,
          expected_days,
          rate_pct: percent(actual_days, expected_days),
        };
      });
      return {
        overall_rate: percent(
          sum(rows, one => one.actual_days),
          sum(rows, one => one.expected_days),
        ),
        staff: rows.filter(({ expected_days }) => expected_days),
      };
    }),
    on(attendanceLabourCost, ({ period }, who) => {
      const by_person = report(paidTo(who), period, days => ({
        hours: hoursIn(days),
        cost: total(days, ({ pay }) => pay),
      }));
      return { total_cost: total(by_person, ({ cost }) => cost), by_person };
    }),
    on(attendanceOvertime, ({ period }, who) => {
      const rows = report(paidTo(who), period, days => {
        const overtime_hours = total(days, ({ overtime }) => overtime);
        return {
          overtime_hours,
          regular_hours: cents(hoursIn(days) - overtime_hours),
          overtime_cost: total(days, ({ extra }) => extra),
        };
      }).filter(({ overtime_hours }) => overtime_hours);
      return {
        total_overtime_hours: total(rows, one => one.overtime_hours),
        total_overtime_cost: total(rows, one => one.overtime_cost),
        threshold: settings.overtime_after,
        staff: rows,
      };
    }),
    on(attendanceVariance, ({ period }, who) => {
      const rows = workers()
        .filter(seenBy(who))
        .map(({ id, name }) => {
          const days = shiftsOf(id, period);
          const away = total(missed(id, since(period)), date => {
            const { start, end } = planned(id, date);
            return end - start;
          });
          return {
            id,
            name,
            scheduled: cents(away + total(days, one => one.scheduled)),
            actual: hoursIn(days),
            gap: cents(away + total(days, one => one.gap)),
            cost_of_gap: total(days, one => one.lost),
          };
        })
        .filter(({ scheduled, actual }) => scheduled || actual);
      return {
        total_gap: total(rows, ({ gap }) => gap),
        total_cost: total(rows, one => one.cost_of_gap),
        staff: rows,
      };
    }),

    on(attendanceMyHours, ({ period }, who) => ({
      total_hours: hoursIn(shiftsOf(who.id, period)),
      days_worked: shiftsOf(who.id, period).length,
      total_pay: total(shiftsOf(who.id, period), ({ pay }) => pay),
      days: dayLines(who.id, period),
    })),
    on(attendancePaySummary, payList),
    on(attendancePayroll, payList),
    on(attendanceStatement, ({ period, staff_id = 0 }, who) => {
      const id = staff_id || who.id;
      if (id !== who.id) onlyOwner(who);
      const { hours, advances: taken, ...pay } = payOf(byId(everyone(), id, 'person'), period);
      return {
        ...pay,
        total_hours: hours,
        advances_total: taken,
        days: dayLines(id, period),
        advances: takenOff(id, period),
      };
    }),
    on(attendanceAdvances, (_, who) => ({
      advances: advances
        .filter(({ staff_id }) => who.owner || staff_id === who.id)
        .map(one => ({
          ...one,
          staff_name: nameOf(one.staff_id),
          staff_phone: personOf(one.staff_id)?.phone,
          status: statusOf(one),
        }))
        .reverse(),
    })),
    on(attendanceAdvance as unknown as Call<AdvanceEntry | RepayEntry, object>, (entry, who) => {
      onlyOwner(who);
      if ('action' in entry) {
        const advance = byId(advances, entry.advance_id, 'advance');
        if (statusOf(advance) !== 'active') refuse('This advance is settled already');
        advance.isRepaid = true;
        return {};
      }
      if (!(entry.amount > 0)) refuse('Amount must be greater than 0');
      byId(workers(), entry.staff_id, 'person');
      advances.push({ ...entry, id: nextId(advances), date: day() });
      return {};
    }),

    on(attendanceSchedule, () => ({
      day_start: settings.day_start,
      day_end: settings.day_end,
      staff: workers().map(({ id, name }) => ({ id, name, days: rotaOf(id) })),
    })),
    on(attendanceScheduleSave, ({ staff_id, days }, who) => {
      if (!who.owner && roleIn(who, 'staff_attendance') !== 'manager')
        refuse('Only the owner or a manager can change the rota');
      rotas[byId(workers(), staff_id, 'person').id] = days;
      return { done: true };
    }),
    on(attendancePayRates, (_, who) => ({
      staff: workers()
        .filter(seenBy(who))
        .map(({ id, name, role }) => ({ id, name, role, ...rateOf(id) })),
    })),
    on(attendancePayRateSave, ({ staff_id, ...rate }, who) => {
      onlyOwner(who);
      if (!(rate.rate_amount > 0)) refuse('Rate must be greater than 0');
      rates[byId(workers(), staff_id, 'person').id] = rate;
      return { done: true };
    }),
    on(attendanceProfile, () => ({ ...business, ...profile })),
    on(attendanceProfileSave, ({ business_name, owner_phone, city, ...rest }) => {
      Object.assign(business, { business_name, owner_phone, city });
      Object.assign(profile, rest);
      return { done: true };
    }),
    on(attendanceSettings, () => settings),
    on(attendanceSettingsSave, (entry, who) => {
      onlyOwner(who);
      if (entry.day_start >= entry.day_end) refuse('Day start must be before day end');
      Object.assign(settings, entry);
      return { done: true };
    }),
  ];
}
