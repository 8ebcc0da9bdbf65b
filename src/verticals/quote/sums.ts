import { cents, sum } from '../../kit/format';
import type { Line } from './calls';

export const subtotal = ({ quantity, unit_price }: Pick<Line, 'quantity' | 'unit_price'>) =>
  cents(quantity * unit_price);

/** How much of the price is left after the cost, in percent. */
export const marginOf = (price: number, cost: number) =>
  price > 0 ? cents(((price - cost) / price) * 100) : 0;

export function totalsOf(lines: readonly Line[]) {
  const total = cents(sum(lines, subtotal));
  const cost_total = cents(
    sum(lines, ({ quantity, cost_price }) => subtotal({ quantity, unit_price: cost_price })),
  );
  return { total, cost_total, margin_pct: marginOf(total, cost_total) };
}

/** Whole percent; a half goes away from zero. */
export const percent = (value = 0) => `${Math.sign(value) * Math.round(Math.abs(value))}%`;
