import { type PillLook, signedMoney } from '../../../kit';
import type { PaymentStatus } from './calls';

const PAID: Partial<Record<PaymentStatus, string>> = { cash: 'Cash', mpesa: 'M-Pesa' };

/** How a wash was paid. */
export const paidPill = (status: PaymentStatus = 'not_paid'): PillLook =>
  PAID[status] ? { text: PAID[status], ink: 'good' } : { text: 'Not paid', ink: 'warn' };

/** What there is more or less than there should be: "+KSh 50", "−KSh 50". */
export const gap = (amount: number) => signedMoney(amount).replace('-', '−');
