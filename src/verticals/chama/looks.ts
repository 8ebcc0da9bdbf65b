import { humanize, type PillLook, useChoice } from '../../kit';

export const GOOD = { ink: 'good', fill: 'goodBg', line: 'goodLine' };
export const WARN = { ink: 'warn', fill: 'warnBg', line: 'warnLine' };

/** Money or people outstanding: none is good news. */
export const openTone = (amount = 0) => (amount > 0 ? 'warn' : 'good');

const LOOKS: Record<string, Partial<PillLook>> = { approved: GOOD, rejected: WARN };

/** How a welfare claim stands. */
export const claimPill = (status?: string): PillLook | undefined =>
  status ? { text: humanize(status), ...LOOKS[status] } : undefined;

const PERIODS = { month: 'Month', quarter: 'Quarter', year: 'Year' } as const;

/** The period above a report, and its chips. */
export const usePeriod = (start: keyof typeof PERIODS = 'month') => useChoice(start, PERIODS);
