import { daysBetween, today } from '../../src/kit/format';
import type { Method } from '../../src/verticals/gym/calls';
import { at, byName, day, nextId, table } from '../practice';
import { monthsBefore, type Records } from './records';

/** What the gym's books begin with. */

interface Start {
  name: string;
  plan: string;
  /** How often they have paid. */
  times: number;
  /** Days since they paid last. */
  paid: number;
  /** Days since they came last. */
  came?: number;
}

const MEMBERS: Start[] = [
  { name: 'Ann Wairimu', plan: 'Monthly', times: 9, paid: 24, came: 0 },
  { name: 'Mercy Atieno', plan: 'Monthly', times: 5, paid: 29, came: 1 },
  { name: 'Joseph Kiprop', plan: 'Monthly', times: 12, paid: 12, came: 0 },
  { name: 'Fatuma Ali', plan: 'Student', times: 4, paid: 27, came: 2 },
  { name: 'Peter Ochieng', plan: 'Monthly', times: 7, paid: 34, came: 9 },
  { name: 'Lucy Nekesa', plan: 'Quarterly', times: 3, paid: 60, came: 3 },
  { name: 'Daniel Muli', plan: 'Yearly', times: 1, paid: 200, came: 0 },
  { name: 'Grace Akinyi', plan: 'Monthly', times: 3, paid: 49, came: 21 },
  { name: 'Samuel Njoroge', plan: 'Monthly', times: 11, paid: 8, came: 16 },
  { name: 'Halima Yusuf', plan: 'Student', times: 2, paid: 15, came: 0 },
  { name: 'Kevin Barasa', plan: 'Monthly', times: 2, paid: 3, came: 1 },
  { name: 'Esther Wangari', plan: 'Quarterly', times: 2, paid: 88, came: 0 },
  { name: 'Musa Abdi', plan: 'Monthly', times: 1, paid: 19 },
  { name: 'Caroline Jepkosgei', plan: 'Yearly', times: 1, paid: 330, came: 4 },
  { name: 'Brian Kimani', plan: 'Monthly', times: 6, paid: 75, came: 52 },
  { name: 'Joy Chebet', plan: 'Monthly', times: 8, paid: 26, came: 0 },
  { name: 'Dennis Omondi', plan: 'Student', times: 5, paid: 5, came: 8 },
  { name: 'Naomi Mwende', plan: 'Quarterly', times: 1, paid: 40, came: 33 },
  { name: 'Tom Mutiso', plan: 'Monthly', times: 4, paid: 110, came: 85 },
  { name: 'Rehema Juma', plan: 'Monthly', times: 10, paid: 17, came: 1 },
  { name: 'Victor Langat', plan: 'Monthly', times: 3, paid: 21, came: 2 },
  { name: 'Sarah Moraa', plan: 'Quarterly', times: 4, paid: 20, came: 5 },
  { name: 'Abdul Hassan', plan: 'Monthly', times: 2, paid: 30, came: 0 },
  { name: 'Purity Kendi', plan: 'Student', times: 1, paid: 10, came: 3 },
];

/** At what time each of them comes, by turns. */
const HOURS = ['06:10', '17:40', '06:35', '18:15', '12:20', '07:05', '19:10'];

const METHODS: Method[] = ['mpesa', 'cash', 'mpesa', 'card', 'bank'];

/** What was bought at the desk beside memberships. */
const SOLD: { who: string; what: string; amount: number; method: Method; ago: number }[] = [
  { who: 'Moses Karanja', what: 'Day pass', amount: 300, method: 'cash', ago: 0 },
  { who: 'Irene Nduta', what: 'Day pass', amount: 300, method: 'mpesa', ago: 0 },
  { who: '2 × Water 500 ml', what: 'Shop', amount: 120, method: 'cash', ago: 0 },
  { who: 'Paul Wekesa', what: 'Day pass', amount: 300, method: 'cash', ago: 1 },
  { who: '1 × Protein bar', what: 'Shop', amount: 250, method: 'mpesa', ago: 2 },
  { who: 'Ann Wairimu', what: '10 PT sessions', amount: 15000, method: 'mpesa', ago: 33 },
  { who: 'Daniel Muli', what: '10 PT sessions', amount: 15000, method: 'card', ago: 26 },
  { who: 'Joy Chebet', what: '5 PT sessions', amount: 8000, method: 'mpesa', ago: 12 },
  { who: 'Rehema Juma', what: '10 PT sessions', amount: 15000, method: 'bank', ago: 20 },
  { who: 'Victor Langat', what: '5 PT sessions', amount: 8000, method: 'cash', ago: 18 },
];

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
    const first = monthsBefore(day(paid), (times - 1) * duration_months);
    const { id: member_id } = enrol(name, phone, plan_id, first);
    for (let n = 0; n < times; n++) {
      const date = monthsBefore(day(paid), (times - 1 - n) * duration_months);
      const payment_method = METHODS[(i + n) % METHODS.length] ?? 'cash';
      const payment = { member_id, plan_id, amount: price, payment_method };
      pay(payment, false, at(daysBetween(date, today()), hour));
    }
    if (came === undefined) return;
    for (let ago = came || 2; ago < 35; ago += 2 + (i % 3))
      visits.push({ member_id, at: at(ago, hour) });
    const minutes = 9 + 7 * i;
    if (came === 0)
      visits.push({ member_id, at: new Date(Date.now() - minutes * 60_000).toISOString() });
  });
  for (const { who, what, amount, method, ago } of SOLD)
    receive({ who, what, method, parts: [[method, amount]] }, at(ago, '07:20'));
  income.sort((a, b) => a.at.localeCompare(b.at));

  for (let month = 12; month >= 0; month--)
    for (const { ago, category, amount, description = '' } of COSTS) {
      const [id, date] = [nextId(expenses), monthsBefore(day(ago), month)];
      const recurring = RUNNING.includes(category);
      if (recurring || month === 0)
        expenses.unshift({ id, category, amount, description, recurring, date });
    }
  expenses.sort((a, b) => b.date.localeCompare(a.date));
}
