import { cents, isValid, money, readAmount } from '../../../kit';
import type { Member, Method, Plan } from '../calls';
import type { Payment } from './calls';

/** What the desk enters. Without an amount it is all that is due. */
export const ENTRY = {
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

/** What this member has to pay, what is odd about the amount, and the payment once it can be sent. */
export function workOut(
  entry: typeof ENTRY,
  { id, balance = 0, expiry_date }: Member,
  plan?: Plan,
) {
  const due = balance > 0 ? balance : plan && Math.max(0, cents(plan.price + balance));
  const typed = entry.amount ?? String(due ?? '');
  const read = readAmount(typed);
  const amount = isValid(read) ? read : 0;
  /** What was paid ahead pays for it, or the plan is free. */
  const isCovered = due === 0 && read === 0;

  const gap = due !== undefined && isValid(read) ? cents(amount - due) : 0;
  const dueFor = balance ? 'is still owed' : `is the price of ${plan?.name}`;
  const note =
    balance < 0 ? `${money(-balance)} was paid ahead` : gap ? `${money(due)} ${dueFor}` : undefined;
  // A debt stays until it is paid. Of a new term, only a first part leaves a rest to pay.
  const losesRest = gap < 0 && balance <= 0 && !entry.instalment;
  const doubt =
    gap > 0
      ? { title: `${money(gap)} too much?`, body: 'It stays as credit for the next payment.' }
      : losesRest
        ? {
            title: `${money(-gap)} too little?`,
            body: 'The rest will not be owed. For a first part, choose "1st part".',
          }
        : undefined;

  const isSplit = entry.method === 'split';
  const [first, second] = [readAmount(entry.firstAmount, 0), readAmount(entry.secondAmount, 0)];
  /** What the two parts leave of the amount. */
  const left =
    isValid(read) && isValid(first) && isValid(second) ? cents(amount - first - second) : undefined;

  const payment: Payment | false | undefined = plan &&
    (amount > 0 || isCovered) &&
    (!isSplit || left === 0) && {
      member_id: id,
      balance,
      expiry_date,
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
  return { typed, note, doubt, amount, isCovered, left, payment };
}
