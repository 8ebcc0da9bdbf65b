import { type PillLook, signedMoney } from '../../../kit';
import type { PaymentStatus } from './calls';

/** How a wash was paid. */
export const paidPill = (status?: PaymentStatus): PillLook =>
  !status || status === 'not_paid'
    ? { text: 'Not paid', ink: 'warn' }
    : { text: status === 'cash' ? 'Cash' : 'M-Pesa', ink: 'good' };

/** What there is more or less than there should be: "+KSh 50", "−KSh 50". */
export const gap = (amount: number) => signedMoney(amount).replace('-', '−');
