import { money } from '../../kit';

/** How a tenant stands, at the right of their row. */
export const balanceRow = (balance = 0, write: (owed: number) => string = money) =>
  balance > 0
    ? { right: `Owes ${write(balance)}`, rightTone: 'bad' }
    : { right: 'Current', rightTone: 'good' };

/** Where to find a tenant. */
export const placeOf = (unit: string, phone?: string) => (phone ? `${unit} - ${phone}` : unit);

/** How much of the billed rent came in. */
export const rateTone = (rate: number) => (rate >= 80 ? 'good' : rate >= 50 ? 'warn' : 'bad');
