import { formatAmount, formatDay, formatTime, toNumber } from '../../../kit';

/** The directory's wallet counts in US dollars and its offers cost diamonds; a shop thinks in shillings. */

const SHILLINGS_PER_DOLLAR = 130;
const SHILLINGS_PER_DIAMOND = 1.3;

/** Floating point must not turn 299 shillings into 298, nor 110 diamonds into 111. */
const HAIR = 1e-6;

/** A dollar amount as people read it: 1.5 is "195 KES". */
export const fmtLocalFromUSD = (dollars: unknown) =>
  `${formatAmount(Math.round(toNumber(dollars) * SHILLINGS_PER_DOLLAR + HAIR))} KES`;

/** The directory's shilling amounts, which stand ungrouped: "KSh 1950". */
export const ksh = (shillings: unknown) => `KSh ${toNumber(shillings)}`;

export const dollarsFromLocal = (shillings: number) => shillings / SHILLINGS_PER_DOLLAR;

/** The whole shillings that a dollar amount holds. */
export const wholeLocalFromUSD = (dollars: number) =>
  Math.floor(dollars * SHILLINGS_PER_DOLLAR + HAIR);

export const diamondWorth = (diamonds: number) => diamonds * SHILLINGS_PER_DIAMOND;

/** What diamonds are worth: 50 are "65 KES", and 5 are "6.50 KES". */
export function fmtDiamondWorth(diamonds: unknown) {
  const worth = diamondWorth(toNumber(diamonds));
  return `${worth > 0 && worth < 10 ? worth.toFixed(2) : formatAmount(Math.round(worth))} KES`;
}

/** The fewest diamonds that are worth a shilling amount. */
export const diamondsForLocal = (shillings: number) =>
  Math.ceil(shillings / SHILLINGS_PER_DIAMOND - HAIR);

/** "31 Aug" */
export const shortDay = (value: unknown) => formatDay(value, { day: 'numeric', month: 'short' });

/** "31 Aug, 12:40" */
export const moment = (value: unknown) => `${shortDay(value)}, ${formatTime(value)}`;
