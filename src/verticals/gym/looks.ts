import { choicesOf, daysBetween, formatDay, join, money, today, waysToPay } from '../../kit';
import type { Member, Plan } from './calls';

export const METHODS = waysToPay('cash', 'mpesa', 'card', 'bank');
/** What a guest or a customer at the shop pays with. */
export const COUNTER_METHODS = waysToPay('cash', 'mpesa', 'card');

/** Plans to choose from. */
export const planChoices = (plans: Plan[]) => choicesOf(plans, ({ price }) => money(price));

/** "2 Sep"; with the year where it could be taken for this year's: a membership may run for two. */
export const shortDay = (day?: string) =>
  day
    ? formatDay(day, {
        day: 'numeric',
        month: 'short',
        year: Math.abs(daysBetween(today(), day)) > 330 ? 'numeric' : undefined,
      })
    : '';

/** Members to choose from at the desk, with what each has paid for. */
export const memberChoices = (members: Member[]) =>
  choicesOf(members, one => join(one.member_number, one.plan, owes(one), one.phone)).map(
    choice => ({ ...choice, pill: termPill(choice.of) }),
  );

/** For days that were given before they were paid, or money that came before its days. */
const owes = ({ balance = 0 }: Pick<Member, 'balance'>) =>
  balance && (balance > 0 ? `owes ${money(balance)}` : `${money(-balance)} paid ahead`);

/** How long the membership still runs, on the rows of the desk. */
const termPill = ({ days_until_expiry: left = 0, expiry_date }: Member) =>
  !expiry_date
    ? { text: 'Not paid yet', ink: 'bad' }
    : left < 0
      ? { text: `Ended ${shortDay(expiry_date)}`, ink: 'bad' }
      : left <= 7
        ? { text: `To ${shortDay(expiry_date)}`, ink: 'warn' }
        : { text: `To ${shortDay(expiry_date)}`, ink: 'good' };
