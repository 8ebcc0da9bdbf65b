import {
  colors,
  formatDay,
  formatTime,
  humanize,
  join,
  matches,
  money,
  notice,
  type RowItem,
  shell,
  tw,
  wholeMoney,
} from '../../kit';
import type { Entry } from './calls';

export const NO_AMOUNT = 'Amount must be positive';

/** Said to an amount of 0, and to one that can't be read. */
export const noAmount = () => notice(NO_AMOUNT, 'Type it as 1500 or 450.50.');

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

/** As many as there are, for a search. */
export const WHOLE_BOOK = 100_000;

/** The lines of the book that fit what is looked for. */
export const found = (wanted: string, entries: readonly Entry[] = []) =>
  entries.filter(one =>
    matches(
      wanted,
      one.customer_name,
      one.customer_phone,
      one.description,
      one.staff_name,
      money(one.amount),
    ),
  );

/** A line of the book, the same in every list. */
export function entryRow(entry: Entry): RowItem {
  const { entry_type, recorded_at, customer_name, description, staff_name } = entry;
  const day = formatDay(recorded_at, { dateStyle: 'medium' });
  const taken = entry_type === 'credit';
  return {
    key: entry.id,
    over: join(entry_type.toUpperCase(), `${day} ${formatTime(recorded_at)}`),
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
