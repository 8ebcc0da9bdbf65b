import { formatDay, join, money, type RowItem, titled, words } from '../../kit';
import type { Gift } from './calls';

/** The server's words as choices: "one_time" is "One Time". */
export const named = <T extends string>(codes: readonly T[]) =>
  codes.map(value => ({ value, label: titled(value) }));

/** How much of what was promised has come in. */
export const rateTone = (rate = 0) => (rate >= 80 ? 'good' : rate >= 50 ? 'warn' : 'bad');

/** One gift, under the name of its giver or, among others of the same one, of its fund. */
export const giftRow = (
  title: string,
  { id, date, method, amount }: Gift & { date: string },
  fund?: string,
): RowItem => ({
  key: id,
  title,
  lines: [join(fund, formatDay(date), words(method))],
  right: money(amount),
  rightTone: 'good',
});
