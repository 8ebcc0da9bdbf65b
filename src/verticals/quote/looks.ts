import { humanize, labelOf, makeTheme, money, type PillLook, signTone, tw } from '../../kit';
import { METHODS, type PricedLine, type Quote } from './calls';
import { percent } from './sums';

export const theme = (mode?: string) => makeTheme(mode, tw.indigo500);

const INKS: Record<string, string> = {
  sent: tw.blue600,
  accepted: tw.green600,
  paid: tw.green600,
  rejected: tw.red600,
  overdue: tw.red600,
  expired: tw.orange600,
  partial: tw.orange600,
  invoiced: tw.violet600,
  service: tw.blue600,
  material: tw.orange600,
};

/** Where a quote or an invoice stands, or of what kind an item is. */
export function wordPill(word = ''): PillLook {
  return { text: humanize(word), ink: INKS[word] ?? tw.gray500 };
}

export const methodName = (method: string) => labelOf(METHODS, method) ?? humanize(method);

/** The price of one, without commas: "KSh 1500". */
export const bare = (price: number) => money(price).replace(/,/g, '');

/** What the work costs the business, and what is left of the price. */
export const costAndMargin = ({
  cost_total,
  margin_pct,
}: Pick<Quote, 'cost_total' | 'margin_pct'>) => [
  { label: 'Cost', value: money(cost_total) },
  { label: 'Margin', value: percent(margin_pct), tone: signTone(margin_pct) },
];

/** A line of a quote or an invoice, as the customer reads it. */
export const lineRow = (line: PricedLine) => ({
  title: line.description,
  lines: [`${line.quantity} ${line.unit || 'pc'} x ${bare(line.unit_price)}`],
  right: money(line.subtotal),
});
