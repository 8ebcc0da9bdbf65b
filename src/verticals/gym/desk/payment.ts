import { cents, isValid, readAmount } from '../../../kit';
import type { Method, Plan } from '../calls';
import { priceNote } from '../looks';
import type { Payment } from './calls';

/** What the desk enters. Without an amount it is the price of the plan. */
export const ENTRY = {
  plan: undefined as number | undefined,
  amount: undefined as string | undefined,
  method: 'mpesa' as Payment['payment_method'],
  first: 'cash' as Method,
  firstAmount: '',
  second: 'mpesa' as Method,
  secondAmount: '',
  /** Which part of the price it is; 0 pays all of it. */
  instalment: 0,
  notes: '',
};

/** What somebody was asked for on their phone, to be recorded or asked for once more. */
export const entryOf = ({ plan_id: plan, amount, instalment = 0, notes = '' }: Payment) => ({
  plan,
  amount: String(amount),
  instalment,
  notes,
});

/** What the form comes to, and the payment once it can be sent. */
export function workOut(entry: typeof ENTRY, member_id: number, plan?: Plan) {
  const typed = entry.amount ?? String(plan?.price ?? '');
  const read = readAmount(typed);
  const amount = isValid(read) ? read : 0;

  const isSplit = entry.method === 'split';
  const [first, second] = [readAmount(entry.firstAmount, 0), readAmount(entry.secondAmount, 0)];
  /** What the two parts leave of the amount. */
  const left = isValid(first) && isValid(second) ? cents(amount - first - second) : undefined;

  const payment: Payment | false | undefined = plan &&
    amount > 0 &&
    (!isSplit || left !== undefined) && {
      member_id,
      plan_id: plan.id,
      amount,
      payment_method: entry.method,
      notes: entry.notes.trim(),
      ...(isSplit && {
        split_method_1: entry.first,
        split_amount_1: Number(first),
        split_method_2: entry.second,
        split_amount_2: Number(second),
      }),
      ...(entry.instalment > 0 && { instalment: entry.instalment }),
    };
  return { typed, note: priceNote(amount, plan), amount, left, payment };
}
