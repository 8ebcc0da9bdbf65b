import { cents, clientRef, join, money, plural, sum } from '../../../kit';
import type { Product, Sale } from '../calls';

/** What can be done with a sale that is not saved yet. */

/** An empty one, with the reference by which the server counts it once. */
export const newSale = (): Sale => ({ client_ref: clientRef('sale'), lines: [], payments: [] });

const MOST = 999;

export const isBegun = (sale: Sale) => sale.lines.length > 0 || sale.payments.length > 0;

export const itemsOf = (sale: Sale) =>
  plural(
    sum(sale.lines, line => line.quantity),
    'item',
  );

export const totalOf = (sale: Sale) =>
  cents(sum(sale.lines, line => line.quantity * line.unit_price));

/** What a sale came to. */
export const summaryOf = (sale: Sale) => `${money(totalOf(sale))} — ${itemsOf(sale)}`;

/** What a sale is called while it waits. */
export const nameOf = (sale: Sale) => join(summaryOf(sale), sale.customer_name?.trim());

/** What is still to pay; below 0 when a quantity was lowered after the payment. */
export const owedOn = (sale: Sale) =>
  cents(totalOf(sale) - sum(sale.payments, payment => payment.amount));

/** One more of a product. */
export function withOneMore(
  sale: Sale,
  { id, name, sell_price }: Pick<Product, 'id' | 'name' | 'sell_price'>,
): Sale {
  const known = sale.lines.some(line => line.product_id === id);
  const lines = known
    ? sale.lines.map(line =>
        line.product_id === id ? { ...line, quantity: Math.min(MOST, line.quantity + 1) } : line,
      )
    : [...sale.lines, { product_id: id, name, quantity: 1, unit_price: sell_price }];
  return { ...sale, lines };
}

/** One less of a product; the last one takes the line away. */
export function withOneLess(sale: Sale, productId: number): Sale {
  const lines = sale.lines.map(line =>
    line.product_id === productId ? { ...line, quantity: line.quantity - 1 } : line,
  );
  return { ...sale, lines: lines.filter(line => line.quantity > 0) };
}
