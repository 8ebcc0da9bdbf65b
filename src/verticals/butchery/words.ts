import { toNumber } from '../../kit';

/** Weights in sums; a single piece is shown as it was weighed. */
export const kilos = (value?: number) => `${toNumber(value).toFixed(1)} kg`;

/** The app's own colour is red: what is earned and what is lost must not lean on it. */
export const signed = (amount?: number) => (toNumber(amount) < 0 ? 'bad' : 'good');
export const owedTone = (amount?: number) => (toNumber(amount) > 0 ? 'bad' : 'good');
