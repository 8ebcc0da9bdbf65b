import { formatDay, formatTime, type PillLook, tw } from '../../kit';
import type { Status } from './calls';

const INKS: Partial<Record<Status, string>> = { open: tw.blue700, live: 'good', closed: 'warn' };

export const statusPill = (status: Status): PillLook => ({
  text: status.toUpperCase(),
  ink: INKS[status],
});

export const gatePill = (status = ''): PillLook => ({
  text: status.toUpperCase(),
  ink: status === 'open' ? 'good' : 'warn',
});

/** Not every phone reads "2027-01-31 15:00" as a moment. */
const moment = (text?: string) => text?.replace(' ', 'T');
export const dateOf = (text?: string) => (text ? formatDay(moment(text)) : '');
export const startOf = (text?: string) => `${dateOf(text)} ${formatTime(moment(text))}`.trim();
