/*
 * Turns statuses, dates and amounts into the texts and colors that the ticket screens share.
 */
import { formatDay, formatMoment, type PillLook, tw } from '../../kit';
import type { Status } from './calls';

/**
 * Typed by Status, so a new status won't compile until it has a color here.
 */
const INKS: Record<Status, string> = {
  draft: tw.slate400,
  open: tw.blue500,
  live: '#10b981',
  closed: tw.amber500,
  archived: '#64748b',
};

/**
 * A status unknown to the table still shows its own text, in the color of draft.
 */
export const statusPill = (status: Status): PillLook => ({
  text: status.toUpperCase(),
  ink: INKS[status] ?? INKS.draft,
});

export const gatePill = (status = ''): PillLook => ({
  text: status.toUpperCase(),
  ink: status === 'open' ? 'good' : 'warn',
});

/** A price as it was set: "KSh 1500". */
export const ksh = (amount: number) => `KSh ${amount}`;

/** Whether a guest is in. */
export const admission = (admitted: boolean) =>
  admitted ? { right: 'ADMITTED', rightTone: 'good' } : { right: 'PENDING', rightTone: 'dim' };

/**
 * Passes a missing or empty text through unformatted, so callers can drop it with filter(Boolean).
 */
export const dateOf = (text?: string) => text && formatDay(text);
export const startOf = (text?: string) => text && formatMoment(text);
