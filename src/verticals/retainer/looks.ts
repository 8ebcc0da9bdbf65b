/*
 * Turns retainer records and figures into what the screens show: row items, tones and rounded
 * hours. The list and detail screens share these helpers, so the same invoice or method looks
 * alike in both.
 */
import { formatDay, join, makeTheme, money, type RowItem, toNumber, tw } from '../../kit';
import { type Invoice, METHODS, type Method, type TimeEntry } from './calls';

export const theme = (mode?: string) => makeTheme(mode, tw.indigo500);

/** One decimal, an exact half going away from zero: 0.25 is 0.3. */
export const tenth = (value?: number) => {
  const hours = toNumber(value);
  // Math.round sends a half upwards, so -2.5 would become -2. Rounding the absolute value and
  // restoring the sign gives -0.25 as "-0.3", and toFixed keeps the zero in "2.0".
  return ((Math.sign(hours) * Math.round(Math.abs(hours) * 10)) / 10).toFixed(1);
};

export const goodIf = (isGood: boolean) => (isGood ? 'good' : 'bad');

export const timeRow = (entry: TimeEntry, ...about: string[]): RowItem => ({
  key: entry.id,
  title: entry.description,
  lines: [join(formatDay(entry.date), ...about)],
  right: `${entry.hours}h`,
});

export const methodName = (method: Method) => METHODS[method] ?? method;

/** Dark enough to be read. */
export const SKY = '#0284C7';
/**
 * A status not listed here leaves the pill's ink undefined.
 */
const STATUS: Record<string, string> = { draft: 'warn', sent: SKY, paid: 'good' };

export const invoiceRow = (invoice: Invoice, client?: string): RowItem => ({
  key: invoice.id,
  title: invoice.number,
  lines: [
    client,
    `Period: ${invoice.period}`,
    invoice.overage_hours > 0
      ? `Overage: ${tenth(invoice.overage_hours)}h = ${money(invoice.overage_amount)}`
      : undefined,
  ],
  pill: { text: invoice.status.toUpperCase(), ink: STATUS[invoice.status] },
  right: money(invoice.total),
});
