/*
 * Fills the gym's records with a starting set of members, visits, payments, sales and expenses.
 * Dates are counted back from today, so the figures look current whenever it runs. A member is
 * enrolled first because the payments and visits need the id; the other sales follow, then income
 * is sorted, and the expenses are written and sorted last. It adds to the arrays it is given, so
 * running it twice on the same records would double the history.
 */
import { daysBetween, today } from '../../src/kit/format';
import type { Method } from '../../src/verticals/gym/calls';
import { at, byName, day, nextId, table } from '../practice';
import { inMonths, type Records } from './records';

/** What the gym's books begin with. */

/** How often they have paid, and how many days ago they paid and came last. */
const MEMBERS = table<{
  name: string;
  plan: string;
  times: number;
  paid: number;
  /**
   * Blank for someone with no visits at all, 0 for someone who came today.
   */
  came?: number;
}>()(`
  name               | plan      | times | paid | came
  Ann Wairimu        | Monthly   | 9     | 24   | 0
  Mercy Atieno       | Monthly   | 5     | 29   | 1
  Joseph Kiprop      | Monthly   | 12    | 12   | 0
  Fatuma Ali         | Student   | 4     | 27   | 2
  Peter Ochieng      | Monthly   | 7     | 34   | 9
  Lucy Nekesa        | Quarterly | 3     | 60   | 3
  Daniel Muli        | Yearly    | 1     | 200  | 0
  Grace Akinyi       | Monthly   | 3     | 49   | 21
  Samuel Njoroge     | Monthly   | 11    | 8    | 16
  Halima Yusuf       | Student   | 2     | 15   | 0
  Kevin Barasa       | Monthly   | 2     | 3    | 1
  Esther Wangari     | Quarterly | 2     | 88   | 0
  Musa Abdi          | Monthly   | 1     | 19   |
  Caroline Jepkosgei | Yearly    | 1     | 330  | 4
  Brian Kimani       | Monthly   | 6     | 75   | 52
  Joy Chebet         | Monthly   | 8     | 26   | 0
  Dennis Omondi      | Student   | 5     | 5    | 8
  Naomi Mwende       | Quarterly | 1     | 40   | 33
  Tom Mutiso         | Monthly   | 4     | 110  | 85
  Rehema Juma        | Monthly   | 10    | 17   | 1
  Victor Langat      | Monthly   | 3     | 21   | 2
  Sarah Moraa        | Quarterly | 4     | 20   | 5
  Abdul Hassan       | Monthly   | 2     | 30   | 0
  Purity Kendi       | Student   | 1     | 10   | 3
`);

/** At what time each of them comes, by turns. */
const HOURS = ['06:10', '17:40', '06:35', '18:15', '12:20', '07:05', '19:10'];

/**
 * Taken by turns, with the starting point moved on by one for each member; mpesa stands twice so
 * that it comes up more often.
 */
const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'card', 'bank'];

/** What was bought at the desk beside memberships. */
const SOLD = table<{
  who: string;
  what: string;
  amount: number;
  payment_method: string;
  ago: number;
}>()(`
  who              | what           | amount | payment_method | ago
  Moses Karanja    | Day pass       | 300    | cash           | 0
  Irene Nduta      | Day pass       | 300    | mpesa          | 0
  2 × Water 500 ml | Shop           | 120    | cash           | 0
  Paul Wekesa      | Day pass       | 300    | cash           | 1
  1 × Protein bar  | Shop           | 250    | mpesa          | 2
  Ann Wairimu      | 10 PT sessions | 15000  | mpesa          | 33
  Daniel Muli      | 10 PT sessions | 15000  | card           | 26
  Joy Chebet       | 5 PT sessions  | 8000   | mpesa          | 12
  Rehema Juma      | 10 PT sessions | 15000  | bank           | 20
  Victor Langat    | 5 PT sessions  | 8000   | cash           | 18
`);

/** What was spent, so many days ago. */
const COSTS = table<{ category: string; amount: number; ago: number; description?: string }>()(`
  category    | amount | ago | description
  rent        | 32000  | 26  |
  wages       | 24000  | 2   | Desk and cleaning
  electricity | 5400   | 8   | Tokens
  water       | 1800   | 15  |
  cleaning    | 950    | 5   | Soap and towels
  equipment   | 2600   | 11  | New treadmill belt
  marketing   | 1500   | 19  | Posters
`);
/** What keeps the doors open is paid every month. */
export const RUNNING = ['rent', 'wages', 'electricity', 'water'];

/** A year of members, visits and money. */
export function writeHistory(records: Records) {
  const { plans, visits, income, expenses, enrol, pay, receive } = records;

  MEMBERS.forEach(({ name, plan, times, paid, came }, i) => {
    const { id: plan_id, duration_months, price } = byName(plans, plan);
    const hour = HOURS[i % HOURS.length];
    const phone = name === 'Naomi Mwende' ? '' : `0700 200 ${101 + i}`;
    // Counted back from the last payment. Nine payments on a one-month plan put the first one
    // eight months earlier; with a single payment the offset is 0, so joining and paying fall on
    // the same day.
    const first = inMonths(day(paid), (1 - times) * duration_months);
    const { id: member_id } = enrol(name, phone, plan_id, first);
    for (let n = 0; n < times; n++) {
      // Runs from the oldest payment to the latest, where the offset reaches 0 and the date is
      // that of the last payment.
      const date = inMonths(day(paid), (n + 1 - times) * duration_months);
      const payment_method = METHODS[(i + n) % METHODS.length] ?? 'cash';
      const payment = { member_id, plan_id, amount: price, payment_method };
      // at takes a number of days ago and not a date, so the date is turned back into one.
      pay(payment, date, at(daysBetween(date, today()), hour));
    }
    if (came === undefined) return;
    // Steps back 2 to 4 days at a time and stops short of 35. Someone who came today starts at 2
    // days ago, since today's visit is written below; someone last seen 52 days ago gets no
    // visits.
    for (let ago = came || 2; ago < 35; ago += 2 + (i % 3))
      visits.push({ member_id, at: at(ago, hour) });
    // Spread by position so that not all of today's visitors are still inside: the first member
    // came 9 minutes ago, the third 23, and the twenty-third 163, which is past the 120 minutes
    // that the desk counts as a stay.
    const minutes = 9 + 7 * i;
    if (came === 0)
      visits.push({ member_id, at: new Date(Date.now() - minutes * 60_000).toISOString() });
  });
  for (const { ago, ...sale } of SOLD) receive(sale, at(ago, '07:20'));
  // Payments were written member by member, so they are put in order of time here; the desk's list
  // of day passes is reversed on the strength of it.
  income.sort((a, b) => a.at.localeCompare(b.at));

  // Thirteen rounds: running costs are entered for the current round and the twelve months before
  // it, the others in the last round alone.
  for (let month = 12; month >= 0; month--)
    for (const { ago, category, amount, description = '' } of COSTS) {
      const [id, date] = [nextId(expenses), inMonths(day(ago), -month)];
      const recurring = RUNNING.includes(category);
      if (recurring || month === 0)
        expenses.unshift({ id, category, amount, description, recurring, date });
    }
  // Newest first, the opposite of income.
  expenses.sort((a, b) => b.date.localeCompare(a.date));
}
