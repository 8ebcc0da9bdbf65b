import { formatDay, join, money, type RowItem, toNumber } from '../../kit';
import type { Invoice, Payment, TimeEntry } from './calls';

/** One decimal, an exact half going away from zero: 0.25 is 0.3. */
export const tenth = (value?: number) => {
  const hours = toNumber(value);
  return ((Math.sign(hours) * Math.round(Math.abs(hours) * 10)) / 10).toFixed(1);
};

export const goodIf = (isGood: boolean) => (isGood ? 'good' : 'bad');

export const timeRow = (entry: TimeEntry, ...who: string[]): RowItem => ({
  key: entry.id,
  title: entry.description,
  lines: [join(formatDay(entry.date), ...who, entry.category)],
  right: `${entry.hours}h`,
});

export const paymentRow = (payment: Payment, title: string, method: string): RowItem => ({
  key: payment.id,
  title,
  lines: [join(method, payment.reference || 'No ref', payment.period)],
  right: money(payment.amount),
  rightTone: 'good',
});

const STATUS: Record<string, string> = { draft: 'warn', sent: '#0284C7', paid: 'good' };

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
