import { formatDay, humanize, join, money, type RowItem, titled } from '../../kit';
import { type Gift, METHODS } from './calls';

/** The server's words as choices: "one_time" is "One Time". */
export const named = <T extends string>(words: readonly T[]) =>
  words.map(value => ({ value, label: titled(value) }));

export const methodName = (method: string) =>
  METHODS.find(({ value }) => value === method)?.label ?? humanize(method);

/** How much of what was promised has come in. */
export const rateTone = (rate = 0) => (rate >= 80 ? 'good' : rate >= 50 ? 'warn' : 'bad');

/** One gift, under the name of its giver or, among others of the same one, of its fund. */
export const giftRow = (
  title: string,
  { id, date, method, amount, state }: Gift & { date?: string; state?: string },
  fund?: string,
): RowItem => {
  const isVoided = state === 'voided';
  return {
    key: id,
    title,
    lines: [join(fund, date && formatDay(date), methodName(method))],
    right: money(amount),
    rightTone: isVoided ? 'bad' : 'good',
    struck: isVoided,
    pill: isVoided ? { text: 'Voided', ink: 'bad' } : undefined,
  };
};
