/** Whole percent; a half goes away from zero. */
export const percent = (value = 0) => `${Math.sign(value) * Math.round(Math.abs(value))}%`;

export const signedPercent = (value = 0) => `${value > 0 ? '+' : ''}${percent(value)}`;

/** What a product should leave over, in percent. */
export const TARGET = 15;

export const marginTone = (margin = 0) => (margin <= 0 ? 'bad' : margin < TARGET ? 'warn' : 'good');
