/*
 * Keeps time and pay for the staff of a practice business. A shift holds just the person, the day
 * and the moments in and out; read works out hours, lateness, overtime and pay whenever a report
 * asks, with the settings, rota and rate of that day. Reports take their shifts from shiftsIn,
 * which goes by the day of payment, and missed adds the days on which somebody did not come.
 * Clocking, saving and advances change the same data, so the next report follows them.
 */
import type { Call } from '../src/api/call';
import { may } from '../src/api/rights';
import type { Person } from '../src/core/staff';
import { addDays, dayOf, formatDay, formatTime, parseDay, type Span } from '../src/kit/format';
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

export const practice: Practice = {
  name: 'Tumaini Hardware',
  location: 'Eldoret',
  answers: attendance,
};

/**
 * One stretch of work, open while out is missing. What reports show is made from these fields by
 * read, so correcting a shift means changing them here.
 */
interface Shift {
  id: number;
  staff_id: number;
  /** The working day that it belongs to, also when it ends on the next morning. */
  date: string;
  in: number;
  /** When somebody pressed "Clock out". */
  out?: number;
}

interface Advance extends AdvanceEntry {
  id: number;
  date: string;
  isRepaid?: boolean;
}

const HOUR = 3_600_000;
/**
 * Monday first. A rota is read by place in this order, so it must keep all seven days in it.
 */
const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];
/** Who is still in so many hours after the end of the shift forgot to clock out. */
const FORGOTTEN = 2;
/** So long may a shift be that began outside the rota. */
const LONGEST = 12;
/** Nobody begins the next shift so many hours after the last one. */
const REST = 4;

/** What may change, with its past: the days before a change stay as they were. */
function dated<T>(first: T) {
  // Newest first, because on takes the first change that had begun by the date. After a change on
  // the 10th, the 9th still gets the old value. Of two changes on one day the later one counts, as
  // it stands in front.
  const changes: { from: string; to: T }[] = [];
  return {
    on(date = day()) {
      return changes.find(({ from }) => from <= date)?.to ?? first;
    },
    change(to: T) {
      changes.unshift({ from: day(), to });
    },
  };
}
type Dated<T> = ReturnType<typeof dated<T>>;

/** The moment of an hour of a day; 30 is six on the next morning. */
const moment = (date: string, hour: number) => {
  const time = parseDay(date);
  // Minutes past 59 roll over into hours and days: 8.5 becomes minute 510, which is 08:30, and 30
  // becomes minute 1800, which is 06:00 on the next day. This needs parseDay to give midnight.
  time.setMinutes(Math.round(hour * 60));
  return time.getTime();
};

const week = (start: number, end: number, ...off: string[]): RotaDay[] =>
  DAYS.map(name => ({ day: name, start, end, is_off: off.includes(name) }));

function attendance(staff: Person[], business: Profile) {
  const settings = dated<Settings>({
    day_start: 8,
    day_end: 17,
    late_threshold: 10,
    overtime_after: 9,
    pay_period: 'monthly',
    auto_clock_out: true,
    day_rollover: 0,
  });
  const profile: BusinessProfile = { owner_name: staff[0]?.name, currency: 'KES' };
  // By staff id. Whoever has no entry gets a week made from the settings, through rotaOf. The last
  // one is a night shift, from 21 to 6.
  const rotas: Record<number, Dated<RotaDay[]>> = {
    2: dated(week(8, 17, 'sun')),
    3: dated(week(8, 17, 'sun')),
    4: dated(week(21, 6, 'sat')),
  };
  const rates: Record<number, Dated<PayRate>> = {
    2: dated({ rate_type: 'monthly', rate_amount: 31200, overtime_multiplier: 1.5 }),
    3: dated({ rate_type: 'daily', rate_amount: 800, overtime_multiplier: 1.5 }),
    4: dated({ rate_type: 'hourly', rate_amount: 90, overtime_multiplier: 1.5 }),
  };
  const NO_RATE: PayRate = { rate_type: 'daily', rate_amount: 0, overtime_multiplier: 1.5 };
  const shifts: Shift[] = [];
  /** Why somebody did not come, by person and day. */
  const reasons: Record<string, { reason: string; note: string }> = {
    [`3 ${day(1)}`]: { reason: 'sick', note: 'Malaria' },
    [`2 ${day(18)}`]: { reason: 'personal', note: 'Funeral at home' },
  };
  const advances: Advance[] = [
    { id: 1, staff_id: 3, date: day(24), amount: 1500, note: 'School fees' },
    { id: 2, staff_id: 4, date: day(12), amount: 500, note: '', isRepaid: true },
    { id: 3, staff_id: 3, date: day(), amount: 300, note: 'Bus fare' },
  ];

  const isWorker = (one: Person) => !one.owner && one.role !== 'owner';
  const workers = () => staff.filter(isWorker);
  // Remembers people by id, as they vanish from staff when removed while their shifts and advances
  // stay.
  const known = new Map(staff.map(one => [one.id, one]));
  /** Also those who left: their days are still to be paid. */
  const everyone = () => {
    for (const one of staff) known.set(one.id, one);
    return [...known.values()];
  };
  /** Staff see their own pay and nobody else's. */
  const seenBy =
    (who: Person) =>
    ({ id }: Person) =>
      may('business', who) || id === who.id;
  const paidTo = (who: Person) => everyone().filter(isWorker).filter(seenBy(who));
  const rateOf = (id: number, date?: string) => rates[id]?.on(date) ?? NO_RATE;
  // Without a date, on takes today. The fallback week uses the settings of the same date, with
  // Sunday off.
  const rotaOf = (id: number, date?: string) => {
    const { day_start, day_end } = settings.on(date);
    return rotas[id]?.on(date) ?? week(day_start, day_end, 'sun');
  };
  /** When somebody should come and go. */
  const planned = (id: number, date: string) => {
    // getDay counts from Sunday as 0, the rota from Monday: Sunday becomes (0 + 6) % 7 = 6, and
    // Monday becomes 0.
    const weekday = (parseDay(date).getDay() + 6) % 7;
    const { start, end, is_off } = rotaOf(id, date)[weekday] as RotaDay;
    // An end that is not after the start lies on the next day: 21 to 6 is read as 21 to 30.
    return { is_off, from: moment(date, start), to: moment(date, end > start ? end : end + 24) };
  };
  /** Before a morning rollover, the last day has not ended. */
  const workDay = (now = Date.now()) => {
    const { day_rollover: hour } = settings.on();
    // With a rollover at 5, 03:00 is read as 22:00 and so as the day before. A rollover from 12 on
    // is an evening one and changes nothing here; todayOf deals with it.
    return dayOf(new Date(now - (hour < 12 ? hour : 0) * HOUR));
  };
  /** Somebody's own day: a night shift belongs to its evening, also for who comes after midnight. */
  const dayFor = (id: number, now = Date.now()) => {
    // Until the planned shift of the day before has ended, the person is still in it. With a shift
    // from 21 to 6 and a rollover at 0, 02:00 on Tuesday gives Monday, and 07:00 gives Tuesday.
    const before = addDays(workDay(now), -1);
    const { is_off, to } = planned(id, before);
    return !is_off && now < to ? before : workDay(now);
  };

  // Fills five weeks with sample shifts by fixed sums. It goes from the oldest day to today
  // because missed and attendanceHistory rely on the order of the list.
  for (let ago = 34; ago >= 0; ago--)
    for (const { id } of workers()) {
      const date = day(ago);
      const { is_off, from, to } = planned(id, date);
      // Leaves out some days as absences. Person 3 one day ago gives 7 + 15 = 22, and 22 % 19 = 3,
      // so there is no shift; the entry "sick" in reasons is for that day.
      if (is_off || (ago * 7 + id * 5) % 19 === 3) continue;
      const late = (ago * 3 + id) % 8 === 0 ? 25 : (ago + id) % 7;
      const came = from + late * 60_000;
      // Up to 15 minutes early, with 90 added on some days for overtime: person 2 seven days ago
      // leaves 90 - 15 = 75 minutes after the end.
      const left = to + (((ago + id) % 9 === 0 ? 90 : 0) - (ago % 4) * 5) * 60_000;
      const now = Date.now();
      if (came > now) continue;
      // One evening somebody forgot to clock out.
      const out = left < now && !(ago === 3 && id === 3) ? left : undefined;
      shifts.push({ id: nextId(shifts), staff_id: id, date, in: came, out });
    }

  // An open shift is measured up to now. Two things must hold: the person's own day has moved on,
  // and both time limits have passed. For a shift from 08:00 to 17:00 the limits are 19:00 and
  // 20:00, yet with a rollover at 0 it counts as forgotten from midnight, when the day changes.
  const isForgotten = ({ staff_id, date, in: came, out = Date.now() }: Shift) =>
    date !== dayFor(staff_id, out) &&
    out > Math.max(planned(staff_id, date).to + FORGOTTEN * HOUR, came + LONGEST * HOUR);
  /** A forgotten shift ends with the rota, or has no hours. */
  const endOf = (shift: Shift) =>
    isForgotten(shift) ? Math.max(shift.in, planned(shift.staff_id, shift.date).to) : shift.out;
  // With auto_clock_out off, a forgotten shift stays open until somebody clocks it out. With it
  // on, the shift counts as closed although out is still missing.
  const isOpen = (shift: Shift) =>
    !shift.out && !(settings.on(shift.date).auto_clock_out && isForgotten(shift));
  /** How many shifts of somebody's rota end in the month of a moment: a monthly wage pays for them. */
  const shiftsInMonth = (id: number, time: number) => {
    const month = dayOf(new Date(time)).slice(0, 7);
    // Starts on the last day of the month before, because a night begun then ends in this month.
    // Dates whose shift ends outside the month drop out, such as a night begun on its last day.
    const days = Array.from({ length: 32 }, (_, i) => addDays(`${month}-01`, i - 1)).filter(
      date => {
        const { is_off, to } = planned(id, date);
        return !is_off && dayOf(new Date(to)).startsWith(month);
      },
    );
    // Somebody who is never on the rota may come all the same.
    return days.length || 26;
  };
  /** A shift with what follows from it. */
  const read = (shift: Shift) => {
    const { id, staff_id, date } = shift;
    const { is_off, from, to } = planned(staff_id, date);
    const { late_threshold, overtime_after } = settings.on(date);
    const out = isOpen(shift) ? undefined : endOf(shift);
    const hours = out ? cents((out - shift.in) / HOUR) : 0;
    // Somebody who comes on a day off or after the planned end is neither late nor short of hours.
    const isPlanned = !is_off && shift.in < to;
    // Negative for somebody who came early. Past the threshold the whole lateness counts: with 10
    // minutes allowed, 25 give 25 and 10 give 0.
    const after = isPlanned ? Math.floor((shift.in - from) / 60_000) : 0;
    const overtime = cents(Math.max(0, hours - overtime_after));
    const { rate_type, rate_amount, overtime_multiplier } = rateOf(staff_id, date);
    const isHourly = rate_type === 'hourly';
    // A monthly wage is spread over the shifts that end in the same month: 31200 over 26 shifts is
    // 1200 for a day.
    const aDay = rate_type === 'monthly' ? rate_amount / shiftsInMonth(staff_id, to) : rate_amount;
    // For a daily or monthly rate, an hour is the pay of a day over its planned length: 1200 over
    // 9 hours is about 133.
    const anHour = isHourly ? rate_amount : aDay / ((to - from) / HOUR);
    // By the hour, overtime is taken out here because extra pays for it: 10 hours at 90 with
    // overtime after 9 give 810, plus 135 at 1.5 times. By the day or month, base is the full day,
    // however short the shift was.
    const base = isHourly ? rate_amount * (hours - overtime) : aDay;
    const extra = cents(overtime * anHour * overtime_multiplier);
    const scheduled = isPlanned && out ? (to - from) / HOUR : 0;
    // Leaving after 8 of 9 hours is a gap of 1. It costs money where base is a full day; at an
    // hourly rate the missing hour was not paid.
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
      /** It is paid on the day on which it ended; that somebody forgot is known on the next. */
      paid_on: shift.out ? dayOf(new Date(shift.out)) : out ? addDays(date, 1) : day(),
      clock_in: formatTime(shift.in),
      clock_out: out ? formatTime(out) : undefined,
      late_minutes: after > late_threshold ? after : 0,
      pay: out ? base + extra : 0,
      lost: isHourly || !scheduled ? 0 : cents((base * gap) / scheduled),
    };
  };

  // Goes by paid_on and not by date: a night begun on the last day of a month counts in the next
  // month.
  const shiftsIn = (period: Span) =>
    shifts.map(read).filter(({ paid_on }) => paid_on >= startOf(period));
  const shiftsOf = (id: number, period: Period) =>
    shiftsIn(period).filter(({ staff_id }) => staff_id === id);
  /** The days that somebody should have come and did not. */
  const missed = (id: number, from = '') => {
    const days: string[] = [];
    const today = dayFor(id);
    // Nobody misses days before their first shift, and somebody without shifts has none to miss.
    // find gives the earliest one because shifts are added in order of time.
    const first = shifts.find(({ staff_id }) => staff_id === id)?.date ?? today;
    for (let date = first; date < today; date = addDays(date, 1)) {
      const { is_off, to } = planned(id, date);
      const came = shifts.some(s => s.staff_id === id && s.date === date);
      // Compares the day on which the shift would have ended, as shiftsIn does for those worked,
      // so both put a night in the same period.
      if (!is_off && !came && dayOf(new Date(to)) >= from) days.push(date);
    }
    return days;
  };
  const personOf = (id: number) => everyone().find(one => one.id === id);
  const nameOf = (id: number) => personOf(id)?.name ?? '';
  const total = <T>(list: T[], of: (item: T) => number) => cents(sum(list, of));

  const todayOf = ({ id, name }: Person) => {
    const own = shifts.filter(({ staff_id }) => staff_id === id);
    const open = own.find(isOpen);
    const now = Date.now();
    // After an evening rollover, who worked the day may begin a night.
    const { day_rollover: hour } = settings.on();
    const rollover = hour < 12 ? 0 : moment(day(), hour);
    // Tells whether a finished shift still stands for today. With a rollover at 18, a shift from 8
    // to 17 lets go at 21:00, after the 4 hours of rest, and a new one can begin. A night that
    // ended at 06:00 shows as out until 10:00.
    const isTodays = (shift: Shift) =>
      (shift.date === dayFor(id) && !(shift.in < rollover && rollover <= now)) ||
      (endOf(shift) ?? 0) > now - REST * HOUR;
    const last = open ?? own.find(isTodays);
    if (!last) return { id, name, status: 'not_in' as const, hours: 0, late_minutes: 0 };
    const { clock_in, clock_out, hours, late_minutes } = read(last);
    const status = open ? ('in' as const) : ('out' as const);
    return { id, name, status, clock_in, clock_out, hours, late_minutes };
  };
  const todays = () => workers().map(todayOf);
  // A day off is no absence, and the late threshold is waited for: with a start at 8 and 10
  // minutes allowed, somebody is missing after 08:10.
  const isMissing = ({ id, status }: ReturnType<typeof todayOf>) => {
    const { from, is_off } = planned(id, dayFor(id));
    const latest = from + settings.on().late_threshold * 60_000;
    return status === 'not_in' && !is_off && Date.now() > latest;
  };

  /** An advance comes off the pay of the period that it was given in, unless it was paid back. */
  const takenOff = (id: number, period: Period) =>
    advances.filter(one => one.staff_id === id && !one.isRepaid && one.date >= startOf(period));
  const payPeriodStart = () => {
    const { pay_period } = settings.on();
    if (pay_period === 'daily') return day();
    return pay_period === 'monthly'
      ? startOf('month')
      : startOf('week', pay_period === 'weekly' ? 0 : -1);
  };
  // Nothing is stored when an advance is deducted: it turns from active to deducted by itself once
  // a new pay period begins. Repaid is tested first, so it holds whatever the date.
  const statusOf = ({ isRepaid, date }: Advance) =>
    isRepaid ? 'repaid' : date < payPeriodStart() ? 'deducted' : 'active';

  // Gross adds up shifts at the rate of their own day, while rateOf(id) gives the rate of today,
  // so the two may differ after a change. An open shift adds no pay and no day worked. Net falls
  // below 0 when advances exceed gross.
  const payOf = ({ id, name }: Person, period: Period) => {
    const days = shiftsOf(id, period);
    const gross = total(days, ({ pay }) => pay);
    const taken = total(takenOff(id, period), ({ amount }) => amount);
    return {
      id,
      name,
      gross,
      ...rateOf(id),
      days_worked: days.filter(({ clock_out }) => clock_out).length,
      hours: total(days, ({ hours }) => hours),
      advances: taken,
      net: cents(gross - taken),
    };
  };
  // The rows left out have no finished shift and no advance, so the totals, taken over the full
  // list, still match the rows shown.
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
      // Without shifts there is no row, so the row function can divide by days.length.
      return days.length ? [{ id, name, ...row(days) }] : [];
    });
  const hoursIn = (days: ReturnType<typeof read>[]) => total(days, ({ hours }) => hours);

  return [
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
      // Done at each clocking, so that the shift still has a name and is still paid if the person
      // is removed before a report has run.
      known.set(staff_id, person);
      const { status } = todayOf(person);
      if (action === 'in') {
        // Somebody who is out is refused as well: todayOf must give not_in again before the next
        // shift can begin.
        if (status !== 'not_in') refuse(`${person.name} has clocked in already`);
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
        labour_cost_today: total(shiftsIn('day'), ({ pay }) => pay),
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
      // shiftsIn gives a new array, so reverse puts the latest first without turning shifts itself
      // around.
      const records = shiftsIn(period)
        .reverse()
        .map(({ id, staff_id, date, clock_in, clock_out, hours, late_minutes }) => ({
          id,
          staff_name: nameOf(staff_id),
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
        .flatMap(({ id, name }) =>
          missed(id).map(date => {
            // The key is person and day, as in reasons. The ids further down are places in the
            // sorted list, so they move when an absence is added.
            const why = reasons[`${id} ${date}`] ?? { reason: 'no_show', note: '' };
            return { staff_name: name, date, ...why };
          }),
        )
        .sort((a, b) => b.date.localeCompare(a.date))
        .map((one, i) => ({ ...one, id: i + 1 })),
    })),
    on(attendanceLate, ({ period }) => ({
      staff: report(workers(), period, days => {
        const late = days.filter(({ late_minutes }) => late_minutes > 0);
        const minutes = sum(late, ({ late_minutes }) => late_minutes);
        // Dividing by 1 avoids 0 / 0 for somebody who was not late; the filter then drops that
        // row. Lateness of 25 and 15 minutes averages 20.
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
      // Keeps one decimal: 19 of 21 becomes 905 and then 90.5. With nothing expected it gives 0.
      const percent = (part: number, all: number) =>
        all ? Math.round((part / all) * 1000) / 10 : 0;
      const rows = workers().map(({ id, name }) => {
        const actual_days = shiftsOf(id, period).length;
        // Days worked plus days missed, so work on a day off counts on both sides and the rate can
        // not pass 100.
        const expected_days = actual_days + missed(id, startOf(period)).length;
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
        threshold: settings.on().overtime_after,
        staff: rows,
      };
    }),
    on(attendanceVariance, ({ period }, who) => {
      const rows = workers()
        .filter(seenBy(who))
        .map(({ id, name }) => {
          const days = shiftsOf(id, period);
          // Missed days go into scheduled and gap but not into cost, as they were not paid. One
          // missed day of 9 hours and one with 8 of 9 worked give scheduled 18, actual 8 and gap
          // 10.
          const away = total(missed(id, startOf(period)), date => {
            const { from, to } = planned(id, date);
            return (to - from) / HOUR;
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

    on(attendanceMyHours, ({ period }, who) => {
      const { hours, days_worked, gross } = payOf(who, period);
      return {
        ...{ total_hours: hours, days_worked, total_pay: gross },
        days: dayLines(who.id, period),
      };
    }),
    on(attendancePaySummary, payList),
    on(attendancePayroll, payList),
    on(attendanceStatement, ({ period, staff_id = 0 }, who) => {
      // Without a staff_id, or with 0, people ask for their own statement, so this must be settled
      // before the check on rights.
      const id = staff_id || who.id;
      if (id !== who.id && !may('business', who)) refuse('This is the pay of somebody else');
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
        .filter(({ staff_id }) => may('business', who) || staff_id === who.id)
        .map(one => ({
          ...one,
          staff_name: nameOf(one.staff_id),
          staff_phone: personOf(one.staff_id)?.phone,
          status: statusOf(one),
        }))
        .reverse(),
    })),
    on(attendanceAdvance as unknown as Call<AdvanceEntry | RepayEntry, object>, entry => {
      if ('action' in entry) {
        const advance = byId(advances, entry.advance_id, 'advance');
        // A deducted advance already belongs to the pay of an earlier period, so it is refused
        // just like a repaid one.
        if (statusOf(advance) !== 'active') refuse('This advance is settled already');
        advance.isRepaid = true;
        return {};
      }
      // Written this way round so that NaN is refused too.
      if (!(entry.amount > 0)) refuse('Amount must be greater than 0');
      byId(workers(), entry.staff_id, 'person');
      advances.push({ ...entry, id: nextId(advances), date: day() });
      return {};
    }),

    on(attendanceSchedule, () => ({
      day_start: settings.on().day_start,
      day_end: settings.on().day_end,
      staff: workers().map(({ id, name }) => ({ id, name, days: rotaOf(id) })),
    })),
    on(attendanceScheduleSave, ({ staff_id, days }) => {
      const { id } = byId(workers(), staff_id, 'person');
      // The first rota of one's own starts from the week that applies now, so the days before
      // today do not take on the new one. Afterwards new hours in the settings no longer reach
      // this person.
      rotas[id] ??= dated(rotaOf(id));
      rotas[id].change(days);
      return { done: true };
    }),
    on(attendancePayRates, (_, who) => ({
      staff: workers()
        .filter(seenBy(who))
        .map(({ id, name, role }) => ({ id, name, role, ...rateOf(id) })),
    })),
    on(attendancePayRateSave, ({ staff_id, ...rate }) => {
      if (!(rate.rate_amount > 0)) refuse('Rate must be greater than 0');
      const { id } = byId(workers(), staff_id, 'person');
      // The first rate also pays for the days before it was known.
      if (rates[id]) rates[id].change(rate);
      else rates[id] = dated(rate);
      return { done: true };
    }),
    on(attendanceProfile, () => ({ ...business, ...profile })),
    on(attendanceProfileSave, ({ business_name, owner_phone, city, ...rest }) => {
      Object.assign(business, { business_name, owner_phone, city });
      Object.assign(profile, rest);
      return { done: true };
    }),
    on(attendanceSettings, () => settings.on()),
    on(attendanceSettingsSave, entry => {
      if (entry.day_start >= entry.day_end) refuse('Day start must be before day end');
      if (!(entry.overtime_after > 0)) refuse('Enter after how many hours overtime begins');
      // Counts from today, so the lateness and overtime of earlier days do not change.
      settings.change(entry);
      return { done: true };
    }),
  ];
}
