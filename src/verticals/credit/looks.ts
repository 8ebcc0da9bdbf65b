import {
  colors,
  formatDay,
  humanize,
  money,
  notice,
  type PillLook,
  shell,
  tw,
  wholeMoney,
} from '../../kit';
import type { Entry } from './calls';

/** Said to an amount of 0, and to one that can't be read. */
export const noAmount = () => notice('Amount must be positive', 'Type it as 1500 or 450.50.');

/** What is owed is orange wherever it stands, what was paid is green. */
export const OWED = tw.orange700;
export const PAID = colors.deep;

/** In the list of who owes: the later they are, the louder it looks. */
export const STATUS: Record<string, string> = {
  lapsed: tw.red800,
  behind: shell.warnInk,
  due: tw.orange800,
  current: PAID,
};

/** Whole shillings, but nobody owes "KSh 0" for a few cents. */
export const balanceText = (balance = 0) =>
  Math.round(balance) ? wholeMoney(balance) : money(balance);

/** What somebody owes, for the right side of a row. */
export const owing = (balance = 0) =>
  balance > 0
    ? { right: balanceText(balance), rightTone: OWED }
    : { right: 'Settled', rightTone: PAID };

/** The same in words. */
export const owes = (balance = 0) => (balance > 0 ? `Owes ${balanceText(balance)}` : 'Settled');

export const daysQuiet = (days = 0) => (days >= 999 ? 'Never paid' : `${days} days quiet`);

/** The day of an entry, "5 Mar 2025". */
export const entryDay = (recorded_at: string) =>
  formatDay(recorded_at, { day: 'numeric', month: 'short', year: 'numeric' });

/** What an entry did to the balance. */
export const change = ({ entry_type, amount }: Entry) =>
  entry_type === 'credit'
    ? { right: `+${wholeMoney(amount)}`, rightTone: OWED }
    : { right: `-${wholeMoney(amount)}`, rightTone: PAID };

/** What it was: goods, money, or with the colour for `others` a correction. And whether it still counts. */
export const marks = (entry: Entry, others = 'good'): PillLook[] => {
  const { entry_type: type, void_reason = '' } = entry;
  const ink = type === 'credit' ? 'bad' : type === 'payment' ? 'good' : others;
  const mark = { text: humanize(type).toUpperCase(), ink };
  return entry.void ? [mark, { text: `VOIDED: ${void_reason}`, ink: 'bad' }] : [mark];
};
