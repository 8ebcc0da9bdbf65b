import { humanize, type PillLook } from '../../kit';

/** Money or people outstanding: none is good news. */
export const openTone = (amount = 0) => (amount > 0 ? 'warn' : 'good');

const INKS: Record<string, string> = { approved: 'good', rejected: 'warn' };

/** How a welfare claim stands. */
export const claimPill = (status?: string): PillLook | undefined =>
  status ? { text: humanize(status), ink: INKS[status] } : undefined;
