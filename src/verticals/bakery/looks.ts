/** Whole percent; a half goes away from zero. */
export const percent = (value = 0) => `${Math.sign(value) * Math.round(Math.abs(value))}%`;

export const signedPercent = (value = 0) => `${value > 0 ? '+' : ''}${percent(value)}`;

/** What a product should leave over, in percent. */
export const TARGET = 15;

/** A recipe should leave a fifth of its price. */
export const recipeTone = (margin = 0) => (margin >= 20 ? 'good' : 'bad');
