/*
 * Turns fees and payments into rows, shared by the child's detail and the parent's statement,
 * which puts its own titles over these.
 */
import { join, money, type RowItem, words } from '../../kit';
import type { Fee, Payment } from './calls';

export const feeRow = ({ term, amount, paid, balance, status }: Fee): RowItem => ({
  title: `${term} - ${money(amount)}`,
  lines: [join(`Paid: ${money(paid)}`, `Balance: ${money(balance)}`, words(status))],
});

export const paymentRow = ({ amount, method, date, reference }: Payment): RowItem => ({
  title: `${money(amount)} - ${words(method)}`,
  lines: [join(date, reference)],
});
