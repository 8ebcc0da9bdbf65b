import { type PillLook, tw, words } from '../../kit';
import { type Flock, type Product, UNITS } from './calls';

export const percent = (value?: number) => (value === undefined ? '' : `${value}%`);
export const kilos = (value?: number) =>
  value === undefined ? '' : (Math.round(value * 10) / 10).toFixed(1);

/** Small prices show their cents, large ones do without. Neither is grouped. */
export const toTheCent = (value: number) => `KSh ${(Math.round(value * 100) / 100).toFixed(2)}`;
export const whole = (value = 0) => `KSh ${Math.round(value)}`;

/** The parts that are there: "480 birds | House 3". */
export const line = (...parts: unknown[]) => parts.filter(Boolean).join(' | ');

/** A word about a record: its kind, how it was paid. */
export const badge = (text: string): PillLook => ({ text, ink: tw.blue500 });

export const isBroiler = ({ category }: Pick<Flock, 'category'>) => category === 'broiler';

export const PRODUCTS = (Object.keys(UNITS) as Product[]).map(value => ({
  value,
  label: words(value),
}));
