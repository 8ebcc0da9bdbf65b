import { addDays, spanFrom, today, tw } from '../../kit';
import type { Span } from './attendance/calls';

/** "half_day" as "Half_day", "cash" as "Cash". */
export const capital = (word = '') => word.charAt(0).toUpperCase() + word.slice(1);

export const pill = (text: string, ink: string) => ({ text, ink });

const STATUS: Record<string, string> = { active: tw.green600, relief: tw.amber600 };
export const statusPill = (status: string) => pill(capital(status), STATUS[status] ?? tw.red600);

/** Lines without those that have nothing to say. */
export const filled = (lines: { label: string; value?: string | number; tone?: string }[]) =>
  lines.flatMap(({ value = '', ...line }) => (value === '' ? [] : [{ ...line, value }]));

export const thisMonth = (): Span => ({
  period_start: spanFrom(today(), 'month'),
  period_end: addDays(spanFrom(today(), 'month', 1), -1),
});
export const monthToDate = (): Span => ({ ...thisMonth(), period_end: today() });
