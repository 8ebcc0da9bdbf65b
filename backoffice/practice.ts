import type { Call } from '../src/api/call';
import { registry } from '../src/app/registry';
import type { BusinessConfig, Person } from '../src/core/staff';
import {
  addDays,
  cents,
  dayOf,
  daysBetween,
  parseDay,
  type Span,
  spanFrom,
  sum,
  today,
} from '../src/kit/format';

export { cents, sum } from '../src/kit/format';
export { digits } from '../src/kit/matches';

/** The tools that a practice business is written with. */

/** A business as it tells about itself. */
export type Profile = Required<BusinessConfig>['business'];

/** What a kind of business is called, by its module name without "pelivox_". */
export const titleOf = (kind: string) =>
  registry.find(({ module }) => module === `pelivox_${kind}`)?.title ?? kind;

/** What the server sends back. */
export interface Answered {
  status: number;
  /** JSON, unless it is a text: then a page came instead of data. */
  body: object | string;
  sessionId?: string;
}

/** One answer of the practice back office. */
export interface Handler extends Pick<Call<never, unknown>, 'path' | 'reference' | 'for'> {
  /** The kind of business that it belongs to. */
  kind?: string;
  run: (params: never, who: Person, session?: object) => unknown;
}

/** The PIN of each person who has chosen one. */
export type Pins = Record<number, string>;

/** Takes somebody on, with a PIN where they have one already. */
export type Hire = (person: Omit<Person, 'id'>, pin?: string) => Person;

/** What a kind's own file tells: its practice business, and what that answers from tables of its own. */
export interface Practice {
  name: string;
  location: string;
  /** What else a person needs to get in. */
  hint?: string;
  answers: (staff: Person[], profile: Profile, hire: Hire) => Handler[];
}

/** Turns a request down, in words that the app shows. */
export class Refused extends Error {
  constructor(
    message: string,
    readonly more: object = {},
  ) {
    super(message);
  }
}

export function refuse(message: string, more?: object): never {
  throw new Refused(message, more);
}

/**
 * Answers a call, typed by the call itself. `needs` names the params that must not be missing. The
 * office answers a repeat with the same client reference from memory.
 */
export function on<P, A>(
  call: Call<P, A>,
  answer: (params: P, who: Person, session: object) => A,
  ...needs: (keyof P & string)[]
): Handler {
  const run = (params: P, who: Person, session: object = {}) => {
    const missing = needs.filter(name => params?.[name] === undefined || params[name] === '');
    if (missing.length) refuse(`Missing: ${missing.join(', ')}`);
    return answer(params, who, session);
  };
  const { path, reference } = call;
  return { path, reference, for: call.for, run: run as Handler['run'] };
}

/** Asks another call of the same business, for one that says the same in other words. */
export type Ask = <P, A>(call: Call<P, A>, params: P, who: Person) => A;

export const askIn =
  (answers: readonly Handler[]): Ask =>
  ({ path }, params, who) =>
    answers.find(answer => answer.path === path)?.run(params as never, who) as never;

type Trim<T extends string> = T extends ` ${infer R}` | `\n${infer R}` | `${infer R} `
  ? Trim<R>
  : T;
type TrimStart<T extends string> = T extends ` ${infer R}` | `\n${infer R}` ? TrimStart<R> : T;
type Split<T extends string> = T extends `${infer One}|${infer More}`
  ? Trim<One> | Split<More>
  : Trim<T>;
type Columns<T extends string> =
  TrimStart<T> extends `${infer Head}\n${string}` ? Split<Head> : string;

/** Records as a table: the first line names the fields, an empty cell is a missing field. */
export const table =
  <Row>() =>
  <const T extends string>(
    text: Columns<T> extends keyof Row & string ? T : Exclude<Columns<T>, keyof Row>,
  ): Row[] => {
    const [names = [], ...rows] = text
      .trim()
      .split('\n')
      .map(line => line.split('|').map(cell => cell.trim()));
    return rows.map(cells => {
      const fields = names.map((name, i) => [name, cells[i]] as const).filter(([, cell]) => cell);
      return Object.fromEntries(
        fields.map(([name, cell]) => [name, Number.isNaN(Number(cell)) ? cell : Number(cell)]),
      ) as Row;
    });
  };

/** Finds a record by its id, or refuses. */
export const byId = <T extends { id: number }>(list: readonly T[], id: unknown, what = 'record') =>
  list.find(item => item.id === Number(id)) ?? refuse(`No such ${what}`);

/** Finds a record by its name: what practice records say of each other is easier to read so. */
export const byName = <T extends { name: string }>(list: readonly T[], name: string) =>
  list.find(item => item.name === name) ?? refuse(`No such name: ${name}`);

/** Whether two names are the same, however they were typed. */
export const isSame = (one = '', other = '') =>
  one.trim().toLowerCase() === other.trim().toLowerCase();

/** A part of the whole in percent. */
export const percent = (part: number, whole: number, decimals = 1) =>
  whole ? Math.round((part / whole) * 10 ** (decimals + 2)) / 10 ** decimals : 0;

/** What these records come to, by their `amount` or another sum of money. */
export function totalOf(list: readonly { amount?: number }[]): number;
export function totalOf<T>(list: readonly T[], of: (record: T) => number | undefined): number;
export function totalOf<T extends { amount?: number }>(
  list: readonly T[],
  of = ({ amount }: T) => amount,
) {
  return cents(sum(list, of));
}

/** Bills, the oldest first, with what is `paid` of each and still `open`: money pays the oldest first. */
export function openOf<Bill extends { amount: number }>(bills: readonly Bill[], money: number) {
  let left = money;
  return bills.map(bill => {
    const paid = Math.min(left, bill.amount);
    left = cents(left - paid);
    return { ...bill, paid, open: cents(bill.amount - paid) };
  });
}

/** The next free id. */
export const nextId = (list: readonly { id: number }[]) =>
  Math.max(0, ...list.map(item => item.id)) + 1;

/** The present moment, as the server writes it. */
export const now = () => new Date().toISOString();

/** A moment some days ago (or ahead, when negative) at "HH:MM" of the place, as the server writes it. */
export function at(daysAgo: number, time = '09:00'): string {
  const date = parseDay(day(daysAgo));
  const [midnight, present] = [date.getTime(), Date.now()];
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  date.setHours(hour, minute);
  const last = Math.max(midnight, present - 60_000);
  // Early in the morning nothing has happened yet at noon: the rest of today fits into the last minute, in order.
  const isAhead = daysAgo === 0 && date.getTime() > last;
  const share = (hour * 60 + minute) / 1440;
  return (isAhead ? new Date(last + share * (present - last)) : date).toISOString();
}

/** The calendar day some days ago (or ahead, when negative). */
export const day = (daysAgo = 0) => addDays(today(), -daysAgo);

/** The first day of what every report calls "this week" or "this month": the calendar's, or one before it. */
export const startOf = (span: Span, steps = 0) => spanFrom(today(), span, steps);

/** This date in the month of a day; the last one where that month is shorter. */
export function dayInMonth(month: string, date: number) {
  const first = spanFrom(month, 'month');
  const length = daysBetween(first, spanFrom(month, 'month', 1));
  return addDays(first, Math.min(date, length) - 1);
}

/** The day of a moment, or the day itself. */
export const dayAt = (moment: string) => (moment.length > 10 ? dayOf(new Date(moment)) : moment);

const NIGHT = 5 * 3_600_000;

/** The evening that a close counts for: after midnight it is still that of the day before. */
export const eveningOf = (moment = now()) => dayOf(new Date(Date.parse(moment) - NIGHT));

type When<T> = (record: T) => string | undefined;

/** The records of the days from one to another, both counted in: by their `date`, or by `when` they were. */
export function during<T extends { date?: string }>(
  list: readonly T[],
  from: string,
  to?: string,
): T[];
export function during<T>(list: readonly T[], when: When<T>, from: string, to?: string): T[];
export function during(
  list: readonly { date?: string }[],
  ...asked: (string | When<never> | undefined)[]
) {
  const when = typeof asked[0] === 'function' ? (asked.shift() as When<unknown>) : undefined;
  const [from, to = today()] = asked as [string, string?];
  return list.filter(record => {
    const moment = when ? when(record) : record.date;
    const date = moment && dayAt(moment);
    return date && date >= from && date <= to;
  });
}
