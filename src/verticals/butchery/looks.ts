import { choicesOf, join, money, type RowItem, toNumber, words } from '../../kit';
import type { Customer, SaleLine } from './calls';

/** Weights in sums; a single piece is shown as it was weighed. */
export const kilos = (value?: number) => `${toNumber(value).toFixed(1)} kg`;

export const saleRow = (sale: SaleLine & { butcher?: string }): RowItem => ({
  title: sale.cut,
  lines: [join(`${sale.weight_kg}kg`, words(sale.payment_status), sale.butcher)],
  right: money(sale.amount),
});

export const customerChoices = (customers: readonly Customer[] = []) =>
  choicesOf(customers, ({ business_name, phone }) => business_name || phone);
