import { formatAmount, toNumber } from '../../../kit';

/** "KES 1,500", and "KES -350" for a net below 0. */
export const kes = (amount?: unknown) => `KES ${formatAmount(toNumber(amount))}`;

/** Pills of good news, and of what needs an eye. */
export const GOOD = { ink: 'good', fill: 'goodBg', line: 'goodLine' };
export const WARN = { ink: 'warn', fill: 'warnBg', line: 'warnLine' };
