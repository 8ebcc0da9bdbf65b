import type { Person } from '../../src/core/staff';
import { addDays, dayOf, daysBetween, money, parseDay, today } from '../../src/kit/format';
import type { Member, Method, Plan } from '../../src/verticals/gym/calls';
import type { Payment, Receipt } from '../../src/verticals/gym/desk/calls';
import type { Expense } from '../../src/verticals/gym/money/calls';
import {
  at,
  byId,
  cents,
  day,
  during,
  nextId,
  now,
  type Profile,
  refuse,
  sum,
  totalOf,
} from '../practice';
import { writeHistory } from './history';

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

function partsOf(payment: Payment): [Method, number][] {
  const { payment_method: method, amount } = payment;
  if (method !== 'split') return [[method, amount]];
  const { split_method_1: one = 'cash', split_method_2: two = 'cash' } = payment;
  const { split_amount_1: first = 0, split_amount_2: second = 0 } = payment;
  if (cents(first + second) !== amount) refuse('The two parts must make up the amount');
  return [
    [one, first],
    [two, second],
  ];
}

export const amountOf = ({ parts }: Income) => sum(parts, ([, amount]) => amount);

/** The members, and the days that they were given. */
function openMembers() {
  const plans: Plan[] = [
    { id: 1, name: 'Monthly', duration_months: 1, price: 3500 },
    { id: 2, name: 'Quarterly', duration_months: 3, price: 9500 },
    { id: 3, name: 'Yearly', duration_months: 12, price: 34000 },
    { id: 4, name: 'Student', duration_months: 1, price: 2500 },
  ];
  const members: Joined[] = [];
  const terms: Term[] = [];
  const visits: { member_id: number; at: string }[] = [];
  const rules = { freeze_max_days: 30, grace_days: 0 };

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

  return {
    plans,
    members,
    terms,
    visits,
    rules,
    planOf,
    memberOf,
    termsOf,
    balanceOf,
    isActive,
    view,
    current,
    enrol,
    settle,
    extend,
    renew,
    payBack,
  };
}
type Members = ReturnType<typeof openMembers>;

/** What came in, and what was spent. */
function openMoney({ planOf, memberOf, termsOf, balanceOf, settle, extend }: Members) {
  const income: Income[] = [];
  const expenses: Required<Expense>[] = [];
  /** What the things sold in the shop had cost. */
  const goods = [
    { at: at(0, '07:20'), cost: 70 },
    { at: at(2, '18:05'), cost: 170 },
  ];

  const receive = (entry: Omit<Income, 'id' | 'at'>, when = now()) => {
    const received = { id: nextId(income), at: when, ...entry };
    income.push(received);
    return received;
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
      balance: balanceOf(member),
    };
    return entry.receipt;
  };

  /** What came in between two days, without what was given back. */
  const revenue = (from: string, to?: string) =>
    totalOf(
      during(income, one => one.at, from, to),
      amountOf,
    );

  return { income, expenses, goods, receive, pay, revenue };
}

/** The house itself, and who changed what. */
function openHouse(staff: Person[], profile: Profile) {
  const hours = { opening_time: '05:30', closing_time: '21:00' };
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
  const write = (type: string, description: string, detail: string, by: string) =>
    audit.unshift({ type, date: today(), description, detail, by });
  return { staff, profile, hours, audit, write };
}

export type Records = Members & ReturnType<typeof openMoney> & ReturnType<typeof openHouse>;

export function openRecords(staff: Person[], profile: Profile): Records {
  const members = openMembers();
  const records = { ...openHouse(staff, profile), ...members, ...openMoney(members) };
  writeHistory(records);
  return records;
}
