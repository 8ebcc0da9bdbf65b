import {
  colors,
  formatMoment,
  humanize,
  join,
  money,
  notice,
  type RowItem,
  shell,
  tw,
  wholeMoney,
} from '../../kit';
import type { Entry, NamedEntry } from './calls';

/** Said to an amount of 0, and to one that can't be read. */
export const noAmount = () => notice('Amount must be positive', 'Type it as 1500 or 450.50.');

/** What is owed is orange wherever it stands, what was paid is green. */
export const OWED = tw.orange700;
export const PAID = colors.deep;

/** The later they are, the louder it looks. */
export const STATUS: Record<string, string> = {
  lapsed: tw.red800,
  behind: shell.warnInk,
  due: tw.orange800,
  current: PAID,
};

/** Whole shillings, but nobody owes "KSh 0" for a few cents. */
export const balanceText = (balance = 0) =>
  Math.round(balance) ? wholeMoney(balance) : money(balance);

/** What somebody owes or has paid ahead, for the right side of a row. */
export const owing = (balance = 0): Pick<RowItem, 'right' | 'rightTone' | 'under'> =>
  balance > 0
    ? { right: balanceText(balance), rightTone: OWED }
    : {
        right: 'Settled',
        rightTone: PAID,
        under: balance < 0 ? `${balanceText(-balance)} paid ahead` : undefined,
      };

/** The same in words. */
export const owes = (balance = 0) => (balance > 0 ? `Owes ${balanceText(balance)}` : 'Settled');

export const daysQuiet = (days = 0) => (days >= 999 ? 'Never paid' : `${days} days quiet`);

/** A line of the book, the same in every list. */
export function entryRow(entry: Entry & Partial<NamedEntry>): RowItem {
  const { entry_type, customer_name, description, staff_name } = entry;
  const taken = entry_type === 'credit';
  return {
    key: entry.id,
    over: join(entry_type.toUpperCase(), formatMoment(entry.recorded_at)),
    title: customer_name || description || humanize(entry_type),
    lines: [
      customer_name && description,
      staff_name && `by ${staff_name}`,
      entry.void ? `VOIDED: ${entry.void_reason ?? ''}` : undefined,
    ],
    struck: Boolean(entry.void),
    right: `${taken ? '+' : '-'}${wholeMoney(entry.amount)}`,
    rightTone: entry.void ? 'faint' : taken ? OWED : PAID,
  };
}
