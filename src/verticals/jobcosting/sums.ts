import { cents, sum } from '../../kit/format';

/** What an hour at the bench is reckoned at in a quote: the pay, and the rent and power beside it. */
export const LABOUR_RATE = 250;
export const OVERHEAD_RATE = 80;

/** What a job is expected to cost: its materials, line by line, and its hours. */
export const estimate = (lines: readonly { qty: number; unit_price: number }[], hours: number) =>
  cents(
    sum(lines, ({ qty, unit_price }) => cents(qty * unit_price)) +
      cents(hours * (LABOUR_RATE + OVERHEAD_RATE)),
  );

/** How much of the price is left after the cost, in percent. */
export const marginOf = (price: number, cost: number) =>
  price > 0 ? ((price - cost) / price) * 100 : 0;
