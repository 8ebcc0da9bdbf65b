/** Pills: paid, done, at work; waiting; owed, low, late; missed. */
export const GOOD = { ink: 'good', fill: 'goodBg', line: 'goodLine' };
export const NEUTRAL = { ink: 'dim', fill: 'surf2', line: 'line' };
export const WARN = { ink: 'warnInk', fill: 'warnBg', line: 'warnLine' };
export const BAD = { ink: 'bad', fill: 'badBg', line: 'badLine' };
