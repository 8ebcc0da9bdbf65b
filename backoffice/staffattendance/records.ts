import type { Person } from '../../src/core/staff';
import { addDays, dayOf, formatTime, parseDay, type Span } from '../../src/kit/format';
import type {
  AdvanceEntry,
  BusinessProfile,
  PayRate,
  Period,
  RotaDay,
  Settings,
} from '../../src/verticals/staffattendance/calls';
import { cents, day, nextId, type Profile, startOf } from '../practice';

/** Who should come when, who came, and what that is worth: every figure on the screens follows from it. */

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

export const HOUR = 3_600_000;
export const MINUTE = 60_000;
const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];
const NO_RATE: PayRate = { rate_type: 'daily', rate_amount: 0, overtime_multiplier: 1.5 };

/** What may change, with its past: the days before a change stay as they were. */
export function dated<T>(first: T) {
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
export const moment = (date: string, hour: number) => {
  const time = parseDay(date);
  time.setMinutes(Math.round(hour * 60));
  return time.getTime();
};

const week = (start: number, end: number, ...off: string[]): RotaDay[] =>
  DAYS.map(name => ({ day: name, start, end, is_off: off.includes(name) }));

export function openRecords(staff: Person[], business: Profile) {
  const tables = { ...openPeople(staff), ...openTables(staff, business) };
  const records = { ...tables, ...openRota(tables) };
  writeHistory(records);
  return { ...records, ...openTimesheet(records) };
}

export type Records = ReturnType<typeof openRecords>;

/** Who works here, and who did. */
function openPeople(staff: Person[]) {
  const isWorker = (one: Person) => !one.owner && one.role !== 'owner';
  const workers = () => staff.filter(isWorker);
  const known = new Map(staff.map(one => [one.id, one]));
  /** Also those who left: their days are still to be paid. */
  const everyone = () => {
    for (const one of staff) known.set(one.id, one);
    return [...known.values()];
  };
  const everyWorker = () => everyone().filter(isWorker);
  const personOf = (id: number) => everyone().find(one => one.id === id);
  const nameOf = (id: number) => personOf(id)?.name ?? '';
  return { workers, known, everyone, everyWorker, personOf, nameOf };
}

/** What is agreed with everybody, and what is written down of each day. */
function openTables(staff: Person[], business: Profile) {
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
  return { business, settings, profile, rotas, rates, shifts, reasons, advances };
}

/** Who should come when, and which day that counts for. */
function openRota({ settings, rotas }: ReturnType<typeof openTables>) {
  const rotaOf = (id: number, date?: string) => {
    const { day_start, day_end } = settings.on(date);
    return rotas[id]?.on(date) ?? week(day_start, day_end, 'sun');
  };
  /** When somebody should come and go. */
  const planned = (id: number, date: string) => {
    const weekday = (parseDay(date).getDay() + 6) % 7;
    const { start, end, is_off } = rotaOf(id, date)[weekday] as RotaDay;
    return { is_off, from: moment(date, start), to: moment(date, end > start ? end : end + 24) };
  };
  /** Before a morning rollover, the last day has not ended. */
  const workDay = (now = Date.now()) => {
    const { day_rollover: hour } = settings.on();
    return dayOf(new Date(now - (hour < 12 ? hour : 0) * HOUR));
  };
  /** Somebody's own day: a night shift belongs to its evening, also for who comes after midnight. */
  const dayFor = (id: number, now = Date.now()) => {
    const before = addDays(workDay(now), -1);
    const { is_off, to } = planned(id, before);
    return !is_off && now < to ? before : workDay(now);
  };
  return { rotaOf, planned, workDay, dayFor };
}

type Rota = ReturnType<typeof openTables> & ReturnType<typeof openRota>;

/** Five weeks of shifts: now and then somebody is late, stays longer or does not come. */
function writeHistory({ workers, shifts, planned }: Rota & ReturnType<typeof openPeople>) {
  const now = Date.now();
  for (let ago = 34; ago >= 0; ago--)
    for (const { id } of workers()) {
      const date = day(ago);
      const { is_off, from, to } = planned(id, date);
      const stayedAway = (ago * 7 + id * 5) % 19 === 3;
      const minutesLate = (ago * 3 + id) % 8 === 0 ? 25 : (ago + id) % 7;
      const minutesLonger = ((ago + id) % 9 === 0 ? 90 : 0) - (ago % 4) * 5;
      const forgotToClockOut = ago === 3 && id === 3;
      const came = from + minutesLate * MINUTE;
      const left = to + minutesLonger * MINUTE;
      if (is_off || stayedAway || came > now) continue;
      const out = left < now && !forgotToClockOut ? left : undefined;
      shifts.push({ id: nextId(shifts), staff_id: id, date, in: came, out });
    }
}

/** Who is still in so many hours after the end of the shift forgot to clock out. */
const FORGOTTEN = 2;
/** So long may a shift be that began outside the rota. */
const LONGEST = 12;

/** What follows from the shifts: hours, lateness and pay. */
function openTimesheet({ settings, rates, shifts, planned, dayFor }: Rota) {
  const rateOf = (id: number, date?: string) => rates[id]?.on(date) ?? NO_RATE;
  const isForgotten = ({ staff_id, date, in: came, out = Date.now() }: Shift) =>
    date !== dayFor(staff_id, out) &&
    out > Math.max(planned(staff_id, date).to + FORGOTTEN * HOUR, came + LONGEST * HOUR);
  /** A forgotten shift ends with the rota, or has no hours. */
  const endOf = (shift: Shift) =>
    isForgotten(shift) ? Math.max(shift.in, planned(shift.staff_id, shift.date).to) : shift.out;
  const isOpen = (shift: Shift) =>
    !shift.out && !(settings.on(shift.date).auto_clock_out && isForgotten(shift));

  /** How many shifts of somebody's rota end in the month of a moment: a monthly wage pays for them. */
  const shiftsInMonth = (id: number, time: number) => {
    const month = dayOf(new Date(time)).slice(0, 7);
    const dates = Array.from({ length: 32 }, (_, i) => addDays(`${month}-01`, i - 1));
    const ending = dates.filter(date => {
      const { is_off, to } = planned(id, date);
      return !is_off && dayOf(new Date(to)).startsWith(month);
    });
    // Somebody who is never on the rota may come all the same.
    return ending.length || 26;
  };

  /** When somebody came and went, and how that fits the rota. */
  const timesOf = (shift: Shift) => {
    const { staff_id, date } = shift;
    const { is_off, from, to } = planned(staff_id, date);
    const { late_threshold, overtime_after } = settings.on(date);
    const out = isOpen(shift) ? undefined : endOf(shift);
    const hours = out ? cents((out - shift.in) / HOUR) : 0;
    const isPlanned = !is_off && shift.in < to;
    const after = isPlanned ? Math.floor((shift.in - from) / MINUTE) : 0;
    const scheduled = isPlanned && out ? (to - from) / HOUR : 0;
    return {
      ...shift,
      hours,
      overtime: cents(Math.max(0, hours - overtime_after)),
      scheduled,
      gap: cents(Math.max(0, scheduled - hours)),
      /** It is paid on the day on which it ended; that somebody forgot is known on the next. */
      paid_on: shift.out ? dayOf(new Date(shift.out)) : out ? addDays(date, 1) : day(),
      clock_in: formatTime(shift.in),
      clock_out: out ? formatTime(out) : undefined,
      late_minutes: after > late_threshold ? after : 0,
    };
  };
  /** A shift with its pay, what of that is for overtime, and what was paid for hours away. */
  const read = (shift: Shift) => {
    const times = timesOf(shift);
    const { staff_id, date, clock_out, hours, overtime, scheduled, gap } = times;
    const { from, to } = planned(staff_id, date);
    const { rate_type, rate_amount, overtime_multiplier } = rateOf(staff_id, date);
    const isHourly = rate_type === 'hourly';
    const aDay = rate_type === 'monthly' ? rate_amount / shiftsInMonth(staff_id, to) : rate_amount;
    const anHour = isHourly ? rate_amount : aDay / ((to - from) / HOUR);
    const base = isHourly ? rate_amount * (hours - overtime) : aDay;
    const extra = cents(overtime * anHour * overtime_multiplier);
    const lost = isHourly || !scheduled ? 0 : cents((base * gap) / scheduled);
    return { ...times, pay: clock_out ? base + extra : 0, extra, lost };
  };

  const shiftsIn = (period: Span) =>
    shifts.map(read).filter(({ paid_on }) => paid_on >= startOf(period));
  const shiftsOf = (id: number, period: Period) =>
    shiftsIn(period).filter(({ staff_id }) => staff_id === id);
  /** The days that somebody should have come and did not. */
  const missed = (id: number, from = '') => {
    const days: string[] = [];
    const today = dayFor(id);
    const first = shifts.find(({ staff_id }) => staff_id === id)?.date ?? today;
    for (let date = first; date < today; date = addDays(date, 1)) {
      const { is_off, to } = planned(id, date);
      const came = shifts.some(s => s.staff_id === id && s.date === date);
      if (!is_off && !came && dayOf(new Date(to)) >= from) days.push(date);
    }
    return days;
  };
  return { rateOf, isForgotten, endOf, isOpen, read, shiftsIn, shiftsOf, missed };
}
