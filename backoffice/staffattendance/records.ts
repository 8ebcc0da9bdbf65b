import { may } from '../../src/api/rights';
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

/** When somebody should come and go. */
interface Plan {
  is_off: boolean;
  from: number;
  to: number;
}

/** What was agreed when somebody came counts for that day, whatever is agreed later. */
interface Shift {
  id: number;
  staff_id: number;
  /** The day on which it began by the rota: a night belongs to its evening. */
  date: string;
  plan: Plan;
  rate?: PayRate;
  rules: Settings;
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
export const NO_RATE: PayRate = { rate_type: 'daily', rate_amount: 0, overtime_multiplier: 1.5 };
/** Who is still in so long after the shift forgot to clock out. */
const FORGOTTEN = 12 * HOUR;

/** The moment of an hour of a day; 30 is six on the next morning. */
const moment = (date: string, hour: number) => parseDay(date).setMinutes(Math.round(hour * 60));

const week = (start: number, end: number, ...off: string[]): RotaDay[] =>
  DAYS.map(name => ({ day: name, start, end, is_off: off.includes(name) }));

/** Staff see their own pay and absences, and nobody else's. */
export const maySee = (who: Person, id: number) => may('business', who) || id === who.id;

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[], business: Profile) {
  const tables = openTables(staff, business);
  return { ...tables, ...openTimesheet(tables) };
}

/** Who works here, what is agreed with them, and who came. */
function openTables(staff: Person[], business: Profile) {
  const isWorker = (one: Person) => !one.owner && one.role !== 'owner';
  const known = new Map<number, Person>();
  /** Also those who left: their days are still to be paid. */
  const everyone = () => {
    for (const one of staff) known.set(one.id, one);
    return [...known.values()];
  };
  const workers = () => everyone().filter(one => isWorker(one) && staff.includes(one));
  const nameOf = (id: number) => everyone().find(one => one.id === id)?.name ?? '';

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
  const rotas: Record<number, RotaDay[]> = { 4: week(21, 6, 'sat') };
  const rates: Record<number, PayRate> = {
    2: { rate_type: 'monthly', rate_amount: 31200, overtime_multiplier: 1.5 },
    3: { rate_type: 'daily', rate_amount: 800, overtime_multiplier: 1.5 },
    4: { rate_type: 'hourly', rate_amount: 90, overtime_multiplier: 1.5 },
  };
  const advances: Advance[] = [
    { id: 1, staff_id: 3, date: day(24), amount: 1500, note: 'School fees' },
    { id: 2, staff_id: 4, date: day(12), amount: 500, note: '', isRepaid: true },
    { id: 3, staff_id: 3, date: day(), amount: 300, note: 'Bus fare' },
  ];

  const rotaOf = (id: number) => rotas[id] ?? week(settings.day_start, settings.day_end, 'sun');
  const planned = (id: number, date: string): Plan => {
    const { start, end, is_off } = rotaOf(id)[(parseDay(date).getDay() + 6) % 7] as RotaDay;
    return { is_off, from: moment(date, start), to: moment(date, end > start ? end : end + 24) };
  };
  /** The day that somebody works for now: after midnight it may be that of the evening before. */
  const dayFor = (id: number) => {
    const { is_off, to } = planned(id, day(1));
    return !is_off && Date.now() < to ? day(1) : day();
  };
  const shifts: Shift[] = [];
  const come = (staff_id: number, date: string, at: number, out?: number) => {
    const plan = planned(staff_id, date);
    const agreed = { plan, rate: rates[staff_id], rules: { ...settings } };
    shifts.push({ id: nextId(shifts), staff_id, date, ...agreed, in: at, out });
  };
  // Five weeks: now and then somebody is late, stays longer or does not come.
  for (let ago = 34; ago >= 0; ago--)
    for (const { id } of workers()) {
      const { is_off, from, to } = planned(id, day(ago));
      const came = from + ((ago * 3 + id) % 8 ? (ago + id) % 7 : 25) * MINUTE;
      const left = to + (((ago + id) % 9 ? 0 : 90) - (ago % 4) * 5) * MINUTE;
      const forgot = ago === 3 && id === 3;
      if (is_off || (ago * 7 + id * 5) % 19 === 3 || came > Date.now()) continue;
      come(id, day(ago), came, left < Date.now() && !forgot ? left : undefined);
    }
  const people = { workers, everyone, everyWorker: () => everyone().filter(isWorker), nameOf };
  const agreed = { business, profile, settings, rotas, rates, advances, rotaOf, planned, dayFor };
  return { ...people, ...agreed, shifts, come };
}

/** What follows from the shifts: hours, lateness and pay. */
function openTimesheet({ rates, shifts, planned, dayFor }: ReturnType<typeof openTables>) {
  const isForgotten = ({ plan, in: came, out }: Shift) =>
    !out && Date.now() > Math.max(plan.to, came) + FORGOTTEN;
  /** A forgotten shift ends with the rota. */
  const endOf = (shift: Shift) =>
    isForgotten(shift) ? Math.max(shift.in, shift.plan.to) : shift.out;

  /** How many days of somebody's rota a monthly wage pays for. */
  const daysInMonth = (id: number, date: string) => {
    const month = date.slice(0, 7);
    const dates = Array.from({ length: 31 }, (_, i) => addDays(`${month}-01`, i));
    return dates.filter(one => one.startsWith(month) && !planned(id, one).is_off).length || 26;
  };

  /** A shift with its pay, what of that is for overtime, and what was paid for hours away. */
  const read = (shift: Shift) => {
    const { staff_id, date, plan, rules, in: came, rate = rates[staff_id] ?? NO_RATE } = shift;
    const end = endOf(shift);
    const hours = end ? cents((end - came) / HOUR) : 0;
    const overtime = cents(Math.max(0, hours - rules.overtime_after));
    const isPlanned = !plan.is_off && came < plan.to;
    const late = isPlanned ? Math.floor((came - plan.from) / MINUTE) : 0;
    const length = (plan.to - plan.from) / HOUR;
    const scheduled = isPlanned && end ? length : 0;
    const gap = cents(Math.max(0, scheduled - hours));

    const { rate_type, rate_amount, overtime_multiplier } = rate;
    const isHourly = rate_type === 'hourly';
    const aDay = rate_type === 'monthly' ? rate_amount / daysInMonth(staff_id, date) : rate_amount;
    const extra = cents(overtime * (isHourly ? rate_amount : aDay / length) * overtime_multiplier);
    const base = isHourly ? rate_amount * (hours - overtime) : aDay;
    return {
      ...shift,
      clock_in: formatTime(came),
      clock_out: end ? formatTime(end) : undefined,
      hours,
      overtime,
      scheduled,
      gap,
      extra,
      late_minutes: late > rules.late_threshold ? late : 0,
      pay: end ? base + extra : 0,
      lost: isHourly || !scheduled ? 0 : cents((base * gap) / scheduled),
      /** The last night of a month is paid with the next one. */
      paid_on: dayOf(new Date(end ?? Date.now())),
    };
  };
  const shiftsIn = (period: Span) =>
    shifts.map(read).filter(({ paid_on }) => paid_on >= startOf(period));
  const shiftsOf = (id: number, period: Period) =>
    shiftsIn(period).filter(({ staff_id }) => staff_id === id);
  /** The days that somebody should have come and did not. */
  const missed = (id: number, from = '') => {
    const own = shifts.filter(({ staff_id }) => staff_id === id).map(({ date }) => date);
    const days: string[] = [];
    for (let date = own[0] ?? day(); date < dayFor(id); date = addDays(date, 1))
      if (date >= from && !planned(id, date).is_off && !own.includes(date)) days.push(date);
    return days;
  };
  return { isForgotten, endOf, read, shiftsIn, shiftsOf, missed };
}
