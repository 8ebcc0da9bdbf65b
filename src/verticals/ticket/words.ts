/*
 * Turns the statuses, times and amounts of ticket screens into coloured pills and short texts,
 * with defaults for values that are undefined.
 */
import { formatDay, formatTime, type PillLook } from '../../kit';
import type { Status } from './calls';

const STATUS_INK: Record<Status, string> = {
  draft: '#94A3B8',
  open: '#3B82F6',
  live: '#10B981',
  closed: '#F59E0B',
  archived: '#64748B',
};

export const pill = (text: string, color: string): PillLook => ({
  text,
  ink: color,
});

/**
 * The cast hides that any text can arrive. A status without an ink of its own takes the draft
 * colour but keeps its own words.
 */
export const statusPill = (status = '') =>
  pill(status.toUpperCase(), STATUS_INK[status as Status] ?? STATUS_INK.draft);

export const gatePill = (status = '') =>
  pill(status.toUpperCase(), status === 'open' ? '#10B981' : '#F59E0B');

/** Not every phone reads "2027-01-31 15:00" as a moment. */
const moment = (text?: string) => text?.replace(' ', 'T');
export const dateOf = (text?: string) => (text ? formatDay(moment(text)) : '');
export const startOf = (text?: string) => `${dateOf(text)} ${formatTime(moment(text))}`.trim();

/** Money that is missing is red. */
export const signTone = (amount = 0) => (amount < 0 ? 'bad' : 'good');
