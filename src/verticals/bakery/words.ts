/** Whole percent; a half goes away from zero. */
export const percent = (value = 0) => `${Math.sign(value) * Math.round(Math.abs(value))}%`;

export const signed = (value = 0) => `${value > 0 ? '+' : ''}${percent(value)}`;

export const goodFrom = (least: number, value = 0) => (value >= least ? 'good' : 'warn');
