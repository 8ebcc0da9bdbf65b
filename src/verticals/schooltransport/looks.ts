import { join, money, type RowItem } from '../../kit';
import type { Fee, Payment } from './calls';

export const feeRow = ({ term, amount, paid, balance, status }: Fee): RowItem => ({
  title: `${term} - ${money(amount)}`,
  lines: [join(`Paid: ${money(paid)}`, `Balance: ${money(balance)}`, status)],
});

export const paymentRow = ({ amount, method, date, reference }: Payment): RowItem => ({
  title: `${money(amount)} - ${method}`,
  lines: [join(date, reference)],
});

/** Families without a phone are enrolled with the country code alone. */
export const hasNumber = (phone = '') => phone.replace(/\D/g, '').length >= 9;
