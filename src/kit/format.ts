/** Formatters take anything, also what is missing. */

/** Any value that the server may send where a number belongs. */
export const toNumber = (value: unknown) => {
  const number = Number(typeof value === 'string' ? value.replace(/,/g, '') : (value ?? 0));
  return Number.isFinite(number) ? number : 0;
};

/** A count or a measure, "1,500", "2.5"; at most three decimals. A text comes back as it is. */
export const formatNumber = (value: unknown) =>
  typeof value === 'string'
    ? value
    : String(Number(toNumber(value).toFixed(3))).replace(/^-?\d+/, whole =>
        whole.replace(/\B(?=(\d{3})+$)/g, ','),
      );

/** Money without its currency: "1,500", "450.50". */
export const formatAmount = (value: unknown) => formatNumber(value).replace(/\.\d$/, '$&0');

/** "KSh 1,500", "KSh 450.50"; nothing owed is "KSh 0". Round first where a screen shows whole shillings. */
export const money = (value?: unknown, currency = 'KSh') =>
  `${currency} ${formatAmount(toNumber(value))}`;

/** The same without cents: 1234.5 is "KSh 1,235". */
export const wholeMoney = (value?: unknown) => money(Math.round(toNumber(value)));

/** And without the currency: "1,235". */
export const wholeAmount = (value?: unknown) => formatAmount(Math.round(toNumber(value)));

/** What is more or less than expected, with its sign: "+KSh 50", "-KSh 50", "KSh 0". */
export const signedMoney = (value?: unknown) => {
  const amount = toNumber(value);
  return `${amount > 0 ? '+' : amount < 0 ? '-' : ''}${money(Math.abs(amount))}`;
};

/** How a profit or a balance reads: below 0 is bad. */
export const signTone = (value?: unknown) => (toNumber(value) < 0 ? 'bad' : 'good');

/** How a debt reads: to owe nothing is good. */
export const owedTone = (value?: unknown) => (toNumber(value) > 0 ? 'bad' : 'good');

/** Some servers write a blank between day and time, which not every phone reads. */
const momentOf = (text: string) => new Date(text.replace(/^(\S{10}) (?=\d)/, '$1T'));

/** The time of day, "07:05"; nothing when there is none. What is no moment is shown as it came. */
export function formatTime(value: unknown): string {
  if (!value) return '';
  if (typeof value === 'string' && !/^\d{4}-\d\d-\d\d./.test(value)) return value;
  const date = typeof value === 'string' ? momentOf(value) : new Date(value as number);
  return Number.isNaN(date.getTime())
    ? String(value)
    : `${two(date.getHours())}:${two(date.getMinutes())}`;
}

/** Whole cents: computers make 99.89999999999999 of three times 33.30, and 74.01499999999999 of 1.13 times 65.50. */
export const cents = (amount: number) => Math.round(Number((amount * 100).toPrecision(14))) / 100;

/** Adds up one value of each record; a missing one counts as 0. */
export const sum = <T>(
  list: readonly T[] | undefined,
  of: (item: T) => number | undefined | null,
) => (list ?? []).reduce((total, item) => total + toNumber(of(item)), 0);

/** "1 car", "0 cars", "2 cars"; give the plural where an "s" is not enough. */
export function plural(count: unknown, one: string, many = `${one}s`) {
  return `${formatNumber(toNumber(count))} ${toNumber(count) === 1 ? one : many}`;
}

/** The parts that are there, joined: "Gatundu · M-Pesa". */
export const join = (...parts: unknown[]) => parts.filter(Boolean).join(' · ');

/** A stored code in words: "mpesa_paybill" is "mpesa paybill". What is written as people write, such as "M-Pesa", stays. */
export const words = (code: unknown) => {
  const text = String(code ?? '');
  return text.replace(/^[a-z_-]+$/.test(text) ? /[_-]+/g : /_+/g, ' ').trim();
};

/** The same with a capital: "Mpesa paybill", for words that a vertical has no label for. */
export const humanize = (code: unknown) => {
  const text = words(code);
  return text.charAt(0).toUpperCase() + text.slice(1);
};

/** The same with each word in capitals: "in_progress" is "In Progress". */
export const titled = (word: unknown) =>
  humanize(word).replace(/ \w/g, letter => letter.toUpperCase());

const two = (n: number) => String(n).padStart(2, '0');

/** A calendar day of the place as "YYYY-MM-DD", never of UTC. */
export const dayOf = (date: Date) =>
  `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;

export const today = () => dayOf(new Date());

/** A "YYYY-MM-DD" day, or the local day of a moment, as a date at its local midnight. */
export function parseDay(day: string): Date {
  const moment = momentOf(day);
  if (day.length > 10 && !Number.isNaN(moment.getTime())) return parseDay(dayOf(moment));
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number);
  return new Date(year, month - 1, date);
}

export function addDays(day: string, days: number): string {
  const date = parseDay(day);
  date.setDate(date.getDate() + days);
  return dayOf(date);
}

export type Span = 'day' | 'week' | 'month' | 'quarter' | 'year';

/** The first day of the day, week, month and so on that holds this day, or of one before or after it. */
export function spanFrom(day: string, span: Span, steps = 0): string {
  const date = parseDay(day);
  if (span === 'day') return addDays(day, steps);
  if (span === 'week') return addDays(day, steps * 7 - ((date.getDay() + 6) % 7));
  const months = { month: 1, quarter: 3, year: 12 }[span];
  const month = date.getMonth();
  return dayOf(new Date(date.getFullYear(), month - (month % months) + steps * months, 1));
}

/** Whole days from one day to another: due yesterday is one day late. */
export const daysBetween = (from: string, to: string) =>
  Math.round((parseDay(to).getTime() - parseDay(from).getTime()) / 86_400_000);

/** Further away than this, "1 Jan" could be that of another year. */
const FAR = 300 * 86_400_000;

/** Written out: a cheap phone takes long to look up its own names and numbers the first time. */
const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');
const MONTHS =
  'January February March April May June July August September October November December'.split(
    ' ',
  );

const named = (name = '', style?: 'short' | 'long') =>
  style === 'short' ? name.replace(/^(Sept|...).*/, '$1') : style && name;

interface DayParts {
  weekday?: 'short' | 'long';
  day?: 'numeric';
  month?: 'short' | 'long';
  year?: 'numeric';
}

/** "Fri 1 Jan", from far away with its year, or with the parts that are asked for; a dash for a missing day. What is no day is shown as it came. */
export function formatDay(value: unknown, parts?: DayParts): string {
  if (!value) return '—';
  const text = value instanceof Date ? dayOf(value) : String(value);
  // Computers read "06/01/2027" as the first of June.
  if (!/^\d{4}-\d\d-\d\d/.test(text)) return text;
  const date = text.length === 10 ? parseDay(text) : momentOf(text);
  // One that there is not, such as 30 February, would read as another.
  if (Number.isNaN(date.getTime()) || (text.length === 10 && dayOf(date) !== text)) return text;
  const isFar = Math.abs(date.getTime() - Date.now()) > FAR;
  const usual: DayParts = { weekday: 'short', day: 'numeric', month: 'short' };
  const { weekday, day, month, year } = parts ?? { ...usual, year: isFar && 'numeric' };
  const said = [
    named(WEEKDAYS[date.getDay()], weekday),
    day && date.getDate(),
    named(MONTHS[date.getMonth()], month),
    year && date.getFullYear(),
  ];
  return said.filter(Boolean).join(' ');
}

/** Day and time together, "Sat 2 Jan 07:05", as far as there are both. */
export function formatMoment(value: unknown): string {
  const time = formatTime(value);
  return time === String(value) ? formatDay(value) : `${formatDay(value)} ${time}`.trim();
}

/** Writes the days in a text as people say them: "Due 2027-01-01" is "Due Fri 1 Jan". */
export const withDays = (text: string) =>
  text.replace(
    /(^|[^\w-])(\d{4}-\d\d-\d\d)(?![\w-])/g,
    (_, before, day) => `${before}${formatDay(day)}`,
  );
