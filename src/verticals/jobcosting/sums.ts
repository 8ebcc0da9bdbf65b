import { cents, sum } from '../../kit/format';

/** What an hour at the bench is reckoned at in a quote: the pay, and the rent and power beside it. */
export const LABOUR_RATE = 250;
export const OVERHEAD_RATE = 80;

/** What a quantity costs, to the cent: reckoned in whole numbers, so that no half cent is lost. */
export const costOf = (quantity: number, price: number) =>
  Math.round((Math.round(quantity * 1000) * Math.round(price * 100)) / 1000) / 100;

/** What a job is expected to cost: its materials, line by line, and its hours. */
export const estimate = (lines: readonly { qty: number; unit_price: number }[], hours: number) =>
  cents(
    sum(lines, ({ qty, unit_price }) => costOf(qty, unit_price)) +
      costOf(hours, LABOUR_RATE + OVERHEAD_RATE),
  );

/** How much of the price is left after the cost, in percent. */
export const marginOf = (price: number, cost: number) =>
  price > 0 ? ((price - cost) / price) * 100 : 0;
