import { choicesOf, daysBetween, formatDay, join, money, today, waysToPay } from '../../kit';
import type { Member, Plan } from './calls';

export const METHODS = waysToPay('cash', 'mpesa', 'card', 'bank');
/** How a membership is paid. */
export const WAYS = [...METHODS, { value: 'split' as const, label: 'Two ways' }];
/** What a guest or a customer at the shop pays with. */
export const COUNTER_METHODS = waysToPay('cash', 'mpesa', 'card');

export const planChoices = (plans: Plan[]) => choicesOf(plans, ({ price }) => money(price));

/** What shows a slip of the finger, and a part payment. */
export const priceNote = (amount: number, plan?: Plan) =>
  plan && amount && amount !== plan.price
    ? `${money(plan.price)} is the price of ${plan.name}`
    : undefined;

export const memberChoices = (members?: Member[]) =>
  choicesOf(members, ({ phone, plan }) => join(phone, plan));

/** "2 Sep"; with the year where it could be taken for this year's: a membership may run for two. */
export const shortDay = (day?: string) =>
  day
    ? formatDay(day, {
        day: 'numeric',
        month: 'short',
        year: Math.abs(daysBetween(today(), day)) > 330 ? 'numeric' : undefined,
      })
    : '';
