import type { Person } from '../../src/core/staff';
import {
  addDays,
  dayOf,
  daysBetween,
  formatTime,
  money,
  parseDay,
  today,
} from '../../src/kit/format';
import type { Member, Method, Plan } from '../../src/verticals/gym/calls';
import type { Payment, Prompt, Receipt } from '../../src/verticals/gym/desk/calls';
import type { Expense, Shift } from '../../src/verticals/gym/money/calls';
import { at, byId, cents, day, nextId, type Profile, refuse, sum } from '../practice';

/** The gym's books: every figure on its screens follows from these tables. */

interface Joined {
  id: number;
  name: string;
  phone: string;
  member_number: string;
  plan_id: number;
  joined: string;
  cancelled?: boolean;
  /** Paid ahead: it buys nothing by itself. */
  credit: number;
}

/** The days that one payment, or one renewal, has given. */
interface Term {
  id: number;
  member_id: number;
  plan_id: number;
  from: string;
  to: string;
  /** As agreed then. */
  price: number;
  paid: number;
  /** What is still to be paid of it. */
  balance: number;
}

/** Money that came in, for whatever it was. */
export interface Income {
  id: number;
  at: string;
  who: string;
  what: string;
  member_id?: number;
  method: string;
  /** How it came: one way, or two when it was split. */
  parts: [Method, number][];
  /** The M-Pesa request that brought it. */
  checkout?: string;
  receipt?: Receipt;
}

/** How long people stay: nobody checks out. */
const STAY_MINUTES = 120;

/** The last day of so many months from this one: a month from 3 August runs to 2 September. */
function lastDay(from: string, months: number) {
  const date = parseDay(from);
  const [year, month] = [date.getFullYear(), date.getMonth() + months];
  const longest = new Date(year, month + 1, 0).getDate();
  return dayOf(new Date(year, month, Math.min(date.getDate() - 1, longest)));
}

export function monthsBefore(day: string, months: number) {
  const date = parseDay(day);
  const [year, month] = [date.getFullYear(), date.getMonth() - months];
  return dayOf(
    new Date(year, month, Math.min(date.getDate(), new Date(year, month + 1, 0).getDate())),
  );
}

/** Name, plan, how often they have paid, days since the last time, days since they came (none: never). */
const MEMBERS: [string, number, number, number, number?][] = [
  ['Ann Wairimu', 1, 9, 24, 0],
  ['Mercy Atieno', 1, 5, 29, 1],
  ['Joseph Kiprop', 1, 12, 12, 0],
  ['Fatuma Ali', 4, 4, 27, 2],
  ['Peter Ochieng', 1, 7, 34, 9],
  ['Lucy Nekesa', 2, 3, 60, 3],
  ['Daniel Muli', 3, 1, 200, 0],
  ['Grace Akinyi', 1, 3, 49, 21],
  ['Samuel Njoroge', 1, 11, 8, 16],
  ['Halima Yusuf', 4, 2, 15, 0],
  ['Kevin Barasa', 1, 2, 3, 1],
  ['Esther Wangari', 2, 2, 88, 0],
  ['Musa Abdi', 1, 1, 19],
  ['Caroline Jepkosgei', 3, 1, 330, 4],
  ['Brian Kimani', 1, 6, 75, 52],
  ['Joy Chebet', 1, 8, 26, 0],
  ['Dennis Omondi', 4, 5, 5, 8],
  ['Naomi Mwende', 2, 1, 40, 33],
  ['Tom Mutiso', 1, 4, 110, 85],
  ['Rehema Juma', 1, 10, 17, 1],
  ['Victor Langat', 1, 3, 21, 2],
  ['Sarah Moraa', 2, 4, 20, 5],
  ['Abdul Hassan', 1, 2, 30, 0],
  ['Purity Kendi', 4, 1, 10, 3],
];

/** At what time each of them comes, by turns. */
const HOURS = ['06:10', '17:40', '06:35', '18:15', '12:20', '07:05', '19:10'];

/** What was bought at the desk beside memberships: who, what, amount, method, days ago. */
const SOLD: [string, string, number, Method, number][] = [
  ['Moses Karanja', 'Day pass', 300, 'cash', 0],
  ['Irene Nduta', 'Day pass', 300, 'mpesa', 0],
  ['2 × Water 500 ml', 'Shop', 120, 'cash', 0],
  ['Paul Wekesa', 'Day pass', 300, 'cash', 1],
  ['1 × Protein bar', 'Shop', 250, 'mpesa', 2],
  ['Ann Wairimu', '10 PT sessions', 15000, 'mpesa', 33],
  ['Daniel Muli', '10 PT sessions', 15000, 'card', 26],
  ['Joy Chebet', '5 PT sessions', 8000, 'mpesa', 12],
  ['Rehema Juma', '10 PT sessions', 15000, 'bank', 20],
  ['Victor Langat', '5 PT sessions', 8000, 'cash', 18],
];

/** Category, amount, what for, every month, days since the last time. */
const COSTS: [string, number, string, boolean, number][] = [
  ['rent', 32000, '', true, 26],
  ['wages', 24000, 'Desk and cleaning', true, 2],
  ['electricity', 5400, 'Tokens', true, 8],
  ['water', 1800, '', true, 15],
  ['cleaning', 950, 'Soap and towels', false, 5],
  ['equipment', 2600, 'New treadmill belt', false, 11],
  ['marketing', 1500, 'Posters', false, 19],
];

export function openRecords(staff: Person[], profile: Profile) {
  const plans: Plan[] = [
    { id: 1, name: 'Monthly', duration_months: 1, price: 3500 },
    { id: 2, name: 'Quarterly', duration_months: 3, price: 9500 },
    { id: 3, name: 'Yearly', duration_months: 12, price: 34000 },
    { id: 4, name: 'Student', duration_months: 1, price: 2500 },
  ];
  const members: Joined[] = [];
  const terms: Term[] = [];
  const income: Income[] = [];
  const visits: { member_id: number; at: string }[] = [];
  const prompts: (Omit<Prompt, 'status' | 'receipt'> & { at: string; polls: number })[] = [];
  const shifts: Shift[] = [];
  const expenses: Required<Expense>[] = [];
  const products = [
    { id: 1, name: 'Water 500 ml', price: 60, cost: 35, stock: 48, low_stock_threshold: 12 },
    { id: 2, name: 'Protein bar', price: 250, cost: 170, stock: 4, low_stock_threshold: 5 },
    { id: 3, name: 'Towel', price: 650, cost: 400, stock: 9 },
    { id: 4, name: 'Skipping rope', price: 500, cost: 280, stock: 0 },
  ];
  /** What the things sold in the shop had cost. */
  const goods = [
    { at: at(0, '07:20'), cost: 70 },
    { at: at(2, '18:05'), cost: 170 },
  ];
  /** Newest first. */
  const audit = [
    {
      type: 'price_change',
      date: day(12),
      description: 'Student: KSh 2,300 to KSh 2,500',
      by: 'Wanjiku Kamau',
    },
    {
      type: 'freeze',
      date: day(25),
      description: 'Caroline Jepkosgei frozen for 10 days',
      detail: 'Travel',
      by: 'Brian Otieno',
    },
  ];
  const rules = { freeze_max_days: 30, grace_days: 0 };
  const hours = { opening_time: '05:30', closing_time: '21:00' };
  const template = { show_logo: true, footer_text: 'Thank you for training with us' };

  const planOf = (id: number) => byId(plans, id, 'plan');
  const memberOf = (id: unknown) => byId(members, id, 'member');
  const termsOf = ({ id }: { id: number }) => terms.filter(({ member_id }) => member_id === id);
  const balanceOf = (member: Joined) =>
    cents(sum(termsOf(member), term => term.balance) - member.credit);
  const daysLeft = (member: Joined) =>
    daysBetween(today(), termsOf(member).at(-1)?.to ?? addDays(member.joined, -1));
  const isActive = (member: Joined) => !member.cancelled && daysLeft(member) >= 0;

  const view = (member: Joined): Member => {
    const days = daysLeft(member);
    return {
      id: member.id,
      name: member.name,
      phone: member.phone,
      member_number: member.member_number,
      plan: planOf(member.plan_id).name,
      status: member.cancelled ? 'cancelled' : days < 0 ? 'lapsed' : days <= 7 ? 'due' : 'active',
      is_lapsed: days < -rules.grace_days,
      expiry_date: termsOf(member).at(-1)?.to,
      days_until_expiry: days,
      balance: balanceOf(member),
    };
  };
  /** Everybody who has not left for good. */
  const current = () => members.filter(({ cancelled }) => !cancelled).map(view);

  const enrol = (name: string, phone: string, plan_id: number, joined = today()) => {
    if (members.some(one => one.name === name && one.phone === phone))
      refuse(`${name} is a member already`);
    const id = nextId(members);
    const member_number = `GM-${String(id).padStart(3, '0')}`;
    const plan = planOf(plan_id);
    const member = { id, name, phone, member_number, plan_id: plan.id, joined, credit: 0 };
    members.push(member);
    return member;
  };

  /** The member's money pays for the oldest days first. */
  const settle = (member: Joined) => {
    for (const term of termsOf(member)) {
      const part = Math.min(term.balance, member.credit);
      term.paid = cents(term.paid + part);
      term.balance = cents(term.balance - part);
      member.credit = cents(member.credit - part);
    }
  };

  /** The next term: it follows the running one, or begins now. */
  const extend = (member: Joined, plan: Plan, from = today()) => {
    const last = termsOf(member).at(-1);
    const start = last && last.to >= from ? addDays(last.to, 1) : from;
    member.plan_id = plan.id;
    const term: Term = {
      id: nextId(terms),
      member_id: member.id,
      plan_id: plan.id,
      from: start,
      to: lastDay(start, plan.duration_months),
      price: plan.price,
      paid: 0,
      balance: plan.price,
    };
    terms.push(term);
    settle(member);
    return term;
  };

  /** Gives the next term before it is paid. */
  const renew = (member_id: number) => {
    const member = memberOf(member_id);
    const owed = balanceOf(member);
    if (owed > 0) refuse(`${member.name} still owes ${money(owed)} for the last renewal`);
    const { to, balance } = extend(member, planOf(member.plan_id));
    return { new_expiry_date: to, balance };
  };

  const receive = (entry: Omit<Income, 'id' | 'at'>, when = new Date().toISOString()) => {
    const received = { id: nextId(income), at: when, ...entry };
    income.push(received);
    return received;
  };

  const partsOf = (payment: Payment): [Method, number][] => {
    const { payment_method: method, amount } = payment;
    if (method !== 'split') return [[method, amount]];
    const { split_method_1: one = 'cash', split_method_2: two = 'cash' } = payment;
    const { split_amount_1: first = 0, split_amount_2: second = 0 } = payment;
    if (cents(first + second) !== amount) refuse('The two parts must make up the amount');
    return [
      [one, first],
      [two, second],
    ];
  };

  /**
   * Takes a payment: for what is owed, or else for the next term. More than that stays the member's credit,
   * and so does all of it when the term `isTaken` already.
   */
  const pay = (payment: Payment, isTaken = false, when?: string): Receipt => {
    const { mpesa_checkout_id: checkout, amount, instalment } = payment;
    const member = memberOf(payment.member_id);
    const plan = planOf(payment.plan_id);
    const balance = balanceOf(member);
    const isCovered = balance <= 0 && plan.price + balance <= 0;
    if (!(amount > 0) && !(amount === 0 && isCovered)) refuse('Enter an amount above 0');
    const parts = partsOf(payment);
    member.credit = cents(member.credit + amount);
    if (balance > 0 || isTaken) settle(member);
    else {
      const term = extend(member, plan, when && dayOf(new Date(when)));
      // Only an instalment leaves a rest to pay.
      if (!instalment) term.balance = 0;
    }
    const entry = receive(
      {
        who: member.name,
        what: plan.name,
        member_id: member.id,
        method: payment.payment_method,
        parts,
        checkout,
      },
      when,
    );
    entry.receipt = {
      member_name: member.name,
      plan_name: plan.name,
      amount,
      payment_method: payment.payment_method,
      new_expiry_date: termsOf(member).at(-1)?.to ?? '',
      receipt_number: `R-${1000 + entry.id}`,
    };
    return entry.receipt;
  };

  /**
   * Gives money back: what was paid ahead, then what the newest days have cost. Days that are paid back whole
   * are taken back; of a pro-rated term, as many as the money is worth.
   */
  const payBack = (member: Joined, amount: number, isProRated: boolean) => {
    const paidFor = termsOf(member).filter(
      ({ to }, i, all) => to >= today() || i === all.length - 1,
    );
    const most = cents(member.credit + sum(paidFor, ({ paid }) => paid));
    if (!(amount > 0)) refuse('Enter an amount above 0');
    if (amount > most) refuse(`Only ${money(most)} can go back to ${member.name}`);
    const ahead = Math.min(member.credit, amount);
    member.credit = cents(member.credit - ahead);
    let left = cents(amount - ahead);
    for (const term of paidFor.reverse()) {
      if (!left) break;
      const back = Math.min(term.paid, left);
      const days = daysBetween(term.from, term.to) + 1;
      if (isProRated && back) term.to = addDays(term.to, -Math.round((days * back) / term.paid));
      term.paid = cents(term.paid - back);
      left = cents(left - back);
      if (!term.paid) terms.splice(terms.indexOf(term), 1);
    }
    return termsOf(member).at(-1)?.to;
  };

  const amountOf = ({ parts }: Income) => sum(parts, ([, amount]) => amount);
  const during = <T extends { at: string }>(list: readonly T[], from: string, to = today()) =>
    list.filter(one => dayOf(new Date(one.at)) >= from && dayOf(new Date(one.at)) <= to);
  /** What came in between two days, without what was given back. */
  const revenue = (from: string, to?: string) => cents(sum(during(income, from, to), amountOf));

  const minutesSince = (moment: string) =>
    Math.floor((Date.now() - new Date(moment).getTime()) / 60_000);
  const inNow = () =>
    during(visits, today()).filter(visit => minutesSince(visit.at) < STAY_MINUTES);
  const checkIn = (member: Joined) => {
    const visit = inNow().find(({ member_id }) => member_id === member.id);
    if (visit) refuse(`${member.name} is in already, since ${formatTime(visit.at)}`);
    const checked_in_at = new Date().toISOString();
    visits.push({ member_id: member.id, at: checked_in_at });
    return { member_name: member.name, checked_in_at };
  };

  for (const [i, [name, plan_id, times, ago, came]] of MEMBERS.entries()) {
    const plan = planOf(plan_id);
    const first = monthsBefore(day(ago), (times - 1) * plan.duration_months);
    const phone = name === 'Naomi Mwende' ? '' : `0700 200 ${101 + i}`;
    const member = enrol(name, phone, plan_id, first);
    for (let n = 0; n < times; n++) {
      const paid = daysBetween(
        monthsBefore(day(ago), (times - 1 - n) * plan.duration_months),
        today(),
      );
      const method = (['mpesa', 'cash', 'mpesa', 'card', 'bank'] as const)[(i + n) % 5] ?? 'cash';
      pay(
        { member_id: member.id, plan_id, amount: plan.price, payment_method: method },
        false,
        at(paid, HOURS[i % HOURS.length]),
      );
    }
    if (came !== undefined)
      for (let past = came || 2; past < 35; past += 2 + (i % 3))
        visits.push({ member_id: member.id, at: at(past, HOURS[i % HOURS.length]) });
    if (came === 0)
      visits.push({
        member_id: member.id,
        at: new Date(Date.now() - (9 + 7 * i) * 60_000).toISOString(),
      });
  }
  for (const [who, what, amount, method, ago] of SOLD)
    receive({ who, what, method, parts: [[method, amount]] }, at(ago, '07:20'));
  income.sort((a, b) => a.at.localeCompare(b.at));

  for (let month = 12; month >= 0; month--)
    for (const [category, amount, description, recurring, ago] of COSTS)
      if (recurring || month === 0)
        expenses.unshift({
          id: nextId(expenses),
          category,
          amount,
          description,
          recurring,
          date: monthsBefore(day(ago), month),
        });
  expenses.sort((a, b) => b.date.localeCompare(a.date));

  const write = (type: string, description: string, detail: string, by: string) =>
    audit.unshift({ type, date: today(), description, detail, by });

  return {
    staff,
    profile,
    plans,
    members,
    terms,
    income,
    visits,
    prompts,
    shifts,
    expenses,
    products,
    goods,
    audit,
    rules,
    hours,
    template,
    planOf,
    memberOf,
    termsOf,
    isActive,
    view,
    current,
    enrol,
    extend,
    renew,
    receive,
    pay,
    payBack,
    amountOf,
    during,
    revenue,
    minutesSince,
    inNow,
    checkIn,
    write,
  };
}

export type Records = ReturnType<typeof openRecords>;
