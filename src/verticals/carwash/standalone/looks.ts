import { type PillLook, signedMoney } from '../../../kit';
import type { Wash } from './calls';

/** How a wash was paid; until then it may have a word of its own. */
export const paidPill = (status: Wash['payment_status'], unpaid = 'Not paid'): PillLook =>
  !status || status === 'not_paid'
    ? { text: unpaid, ink: 'warn' }
    : { text: status === 'cash' ? 'Cash' : 'M-Pesa', ink: 'good' };

/** What there is more or less than there should be: "+KSh 50", "−KSh 50". */
export const gap = (amount: number) => signedMoney(amount).replace('-', '−');
