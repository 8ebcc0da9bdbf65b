import { formatDay, formatMoment, type PillLook, tw } from '../../kit';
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

/** Whether a guest is in. */
export const admission = (admitted: boolean) =>
  admitted ? { right: 'ADMITTED', rightTone: 'good' } : { right: 'PENDING', rightTone: 'dim' };

export const dateOf = (text?: string) => text && formatDay(text);
export const startOf = (text?: string) => text && formatMoment(text);
