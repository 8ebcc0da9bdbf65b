import { type Line, money, type RowItem, today } from '../../kit';
import type { Filing, Payslip } from './calls';

export const thisMonth = () => today().slice(0, 7);
export const thisYear = () => Number(today().slice(0, 4));

/** The day of "2027-01-05 09:00:00". */
export const dateOf = (moment = '') => moment.split(' ')[0];

/** The amounts on a payslip or a report; what is not told gives no line. */
export const amounts = (
  ...rows: ([label: string, amount: number | undefined, strong?: 'strong'] | false)[]
): Line[] =>
  rows.flatMap(row =>
    row && row[1] !== undefined
      ? [{ label: row[0], value: money(row[1]), strong: row[2] === 'strong' }]
      : [],
  );

/** What is taken off the tax; only the personal relief shows when it is 0. */
export const reliefs = (
  ...rows: [label: string, amount: number | undefined, always?: 'always'][]
): Line[] =>
  rows
    .filter(([, amount = 0, always]) => always || amount > 0)
    .map(([label, amount]) => ({ label, value: `- ${money(amount)}`, tone: 'good' }));

/** A fraction as "2.75%", halves up. */
export const percent = (fraction = 0, decimals = 0) => {
  const unit = 10 ** decimals;
  const rounded = Math.round(Number((fraction * 100 * unit).toFixed(6))) / unit;
  return `${rounded.toFixed(decimals)}%`;
};

/** What is due to one of the authorities. */
export const dueRow = (
  { type, month, amount, overdue }: Pick<Filing, 'type' | 'month' | 'amount' | 'overdue'>,
  date: string,
): RowItem => ({
  title: type.toUpperCase(),
  lines: [month],
  right: amount === undefined ? undefined : money(amount),
  under: `Due: ${date}${overdue ? ' (OVERDUE)' : ''}`,
  underTone: overdue ? 'bad' : undefined,
  tint: overdue ? 'bad' : undefined,
});

export const grossAndNet = ({
  gross,
  net_pay,
}: Pick<Payslip, 'gross' | 'net_pay'>): Partial<RowItem> => ({
  under: `Gross: ${money(gross)}`,
  pill: { text: `Net: ${money(net_pay)}`, ink: 'good' },
});
