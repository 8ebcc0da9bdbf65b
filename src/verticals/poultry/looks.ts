import { type Flock, type Product, UNITS } from './calls';

/** Figures that are not there stay blank. */
const NONE = '—';
type Figure = number | undefined | null;
const isThere = (value: Figure) => value !== undefined && value !== null;

export const percent = (value: Figure) => (isThere(value) ? `${value}%` : NONE);
export const kilos = (value: Figure) =>
  isThere(value) ? (Math.round(Number(value) * 10) / 10).toFixed(1) : NONE;

/** Small prices show their cents, large ones do without. Neither is grouped. */
export const toTheCent = (value: Figure) =>
  isThere(value) ? `KSh ${(Math.round(Number(value) * 100) / 100).toFixed(2)}` : NONE;
export const whole = (value: Figure) =>
  isThere(value) ? `KSh ${Math.round(Number(value))}` : NONE;

/** "live_bird" as "live bird". */
export const words = (key = '') => key.replace('_', ' ');

export const isBroiler = ({ category }: Pick<Flock, 'category'>) => category === 'broiler';

export const PRODUCTS = (Object.keys(UNITS) as Product[]).map(value => ({
  value,
  label: words(value),
}));
