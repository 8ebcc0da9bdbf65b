import { addDays, spanFrom, today } from '../../kit/format';

/** Farmers are paid twice a month: for the 1st to the 15th, and for the 16th to the month's end. */

export interface Span {
  date_from: string;
  date_to: string;
}

/** The whole half month that holds this day. */
export function cycleOf(day: string): Span {
  const month = day.slice(0, 8);
  return day.slice(8) <= '15'
    ? { date_from: `${month}01`, date_to: `${month}15` }
    : { date_from: `${month}16`, date_to: addDays(spanFrom(day, 'month', 1), -1) };
}

export const thisCycle = (): Span => ({ ...cycleOf(today()), date_to: today() });
export const lastCycle = (): Span => cycleOf(addDays(thisCycle().date_from, -1));

export const thisMonth = (now = today()): Span => ({
  date_from: spanFrom(now, 'month'),
  date_to: now,
});
export const lastMonth = (): Span => thisMonth(addDays(thisMonth().date_from, -1));
export const thisYear = (): Span => ({ date_from: spanFrom(today(), 'year'), date_to: today() });
