/*
 * Turns raw labour values into what screens show, and works out the month's dates.
 */
import { addDays, humanize, type Line, spanFrom, today } from '../../kit';
import type { Span } from './attendance/calls';

const STATUS: Record<string, string> = { active: 'good', relief: 'warn' };
export const statusPill = (status: string) => ({
  text: humanize(status),
  ink: STATUS[status] ?? 'bad',
});

/** Lines without those that have nothing to say. */
export const filled = (lines: Line[]) => lines.filter(({ value }) => value || value === 0);

/**
 * The end is the day before the next month starts: 1 May less one day is 30 April.
 */
export const thisMonth = (): Span => ({
  period_start: spanFrom(today(), 'month'),
  period_end: addDays(spanFrom(today(), 'month', 1), -1),
});
export const monthToDate = (): Span => ({ ...thisMonth(), period_end: today() });
