/**
 * What a person typed, as a value. Each reader gives a value, 'empty' or 'unreadable', so that no
 * form can forget the third. Give `ifEmpty` where an empty field has a meaning of its own.
 */

const GROUPED = /^[1-9]\d{0,2}([,\s]\d{3})+(\.\d+)?$/;
const PLAIN = /^(\d+\.?\d*|\.\d+)$/;

/** More digits than this, and a computer makes another number of them. */
const DIGITS = 15;

interface Reader {
  (text: string): number | 'empty' | 'unreadable';
  <T>(text: string, ifEmpty: T): number | 'unreadable' | T;
}

const reader = (decimals: number, isWhole = false, unit: string | RegExp = '') =>
  ((text: string, ...ifEmpty: unknown[]) => {
    if (!text.trim()) return ifEmpty.length ? ifEmpty[0] : 'empty';
    const bare = text
      .trim()
      .replace(/^(ksh|kes|sh)s?\.?\s*/i, '')
      .replace(/\s*(\/[=-]|ksh|kes|shs?|bob)\.?$/i, '')
      .replace(unit, '')
      .trim();
    const digits = bare.replace(/[,\s]/g, '');
    const [whole = '', part = ''] = digits.split('.');
    const fits =
      (GROUPED.test(bare) || PLAIN.test(bare)) &&
      part.length <= decimals &&
      whole.length + part.length <= DIGITS &&
      !(isWhole && Number(part));
    return fits ? Number(digits) : 'unreadable';
  }) as Reader;

/**
 * Money, 0 or more: "1,500", "KSh 1 500" and "1500/=" are 1500. Nobody knows whether "1.000" is one
 * or a thousand, so it is not read.
 */
export const readAmount = reader(2);

/** What is weighed or measured: 38.275 litres, or 12.5 %. */
export const readQuantity = reader(3, false, /(%|km|kg|l)$/i);

/** What only comes whole: pieces, days, months. */
export const readWhole = reader(2, true);

/** A time of day as "HH:MM": "7.05", "705" and "7:05 AM" are all five past seven. */
export function readTime(text: string): string {
  if (!text.trim()) return 'empty';
  const [, typed = text, half] = /^(.*\d)\s*([ap])\.?m\.?$/i.exec(text.trim()) ?? [];
  const [, digits, minute = '00'] = /^(\d{1,2})(?:[:.]?(\d{2}))?$/.exec(typed.trim()) ?? [];
  if (!digits || Number(digits) > 23 || Number(minute) > 59) return 'unreadable';
  const hour = half ? (Number(digits) % 12) + (/p/i.test(half) ? 12 : 0) : Number(digits);
  return `${String(hour).padStart(2, '0')}:${minute}`;
}

/** A calendar day as "YYYY-MM-DD"; "5/1/2027" is the fifth of January. */
export function readDay(text: string): string {
  if (!text.trim()) return 'empty';
  const iso = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(text.trim());
  const local = /^(\d{1,2})[/.-](\d{1,2})[/.-](\d{4})$/.exec(text.trim());
  const [year, month, day] = iso ? iso.slice(1) : local ? local.slice(1).reverse() : [];
  if (!year || !month || !day) return 'unreadable';
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  return date.getDate() === Number(day) && date.getMonth() === Number(month) - 1
    ? `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`
    : 'unreadable';
}

/** True for a value that may be sent. */
export const isValid = <T>(value: T): value is Exclude<T, 'empty' | 'unreadable'> =>
  value !== 'empty' && value !== 'unreadable';
