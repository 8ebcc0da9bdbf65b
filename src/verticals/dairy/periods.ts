import { addDays, dayOf, parseDay, today } from '../../kit/format';

/** Farmers are paid twice a month: for the 1st to the 15th, and for the 16th to the month's end. */

export interface Span {
  date_from: string;
  date_to: string;
}

/** The whole half month that holds this day. */
export function cycleOf(day: string): Span {
  const month = day.slice(0, 8);
  const date = parseDay(day);
  const last = dayOf(new Date(date.getFullYear(), date.getMonth() + 1, 0));
  return day.slice(8) <= '15'
    ? { date_from: `${month}01`, date_to: `${month}15` }
    : { date_from: `${month}16`, date_to: last };
}

export const thisCycle = (now = today()): Span => ({ ...cycleOf(now), date_to: now });
export const lastCycle = (now = today()): Span => cycleOf(addDays(cycleOf(now).date_from, -1));

export const thisMonth = (now = today()): Span => ({
  date_from: `${now.slice(0, 8)}01`,
  date_to: now,
});
export const lastMonth = (now = today()): Span => {
  const date_to = addDays(thisMonth(now).date_from, -1);
  return { date_from: thisMonth(date_to).date_from, date_to };
};
export const thisYear = (now = today()): Span => ({
  date_from: `${now.slice(0, 4)}-01-01`,
  date_to: now,
});
