import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, spanFrom, today } from '../../src/kit/format';
import type { Method, Plan } from '../../src/verticals/gym/calls';
import type { Payment, Receipt } from '../../src/verticals/gym/desk/calls';
import type { Expense } from '../../src/verticals/gym/money/calls';
import {
  at,
  byId,
  cents,
  day,
  dayInMonth,
  during,
  nextId,
  now,
  type Profile,
  refuse,
  totalOf,
} from '../practice';

/** The gym's books: every figure on its screens follows from these tables. */

interface MemberRecord {
  id: number;
  name: string;
  phone: string;
  plan_id: number;
  /** What the plan cost when it was renewed last. */
  price: number;
  joined: string;
  /** The last day that is paid for. */
  expiry_date: string;
  /** The running term was given before its money came. */
  owes?: boolean;
}

/** Money that came in, or went back: that is below 0. */
interface Income {
  id: number;
  at: string;
  who: string;
  phone?: string;
  what: string;
  payment_method: string;
  amount: number;
  /** What came in each way, where there were two. */
  parts?: [Method, number][];
}

/** The same date so many months later. */
export const inMonths = (date: string, months: number) =>
  dayInMonth(spanFrom(date, 'month', months), Number(date.slice(8)));

function partsOf(payment: Payment): [Method, number][] | undefined {
  if (payment.payment_method !== 'split') return;
  const { split_method_1: one = 'cash', split_method_2: two = 'cash' } = payment;
  const { split_amount_1: first = 0, split_amount_2: second = 0 } = payment;
  if (cents(first + second) !== payment.amount) refuse('The two parts must make up the amount');
  return [
    [one, first],
    [two, second],
  ];
}

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[], profile: Profile) {
  const plans: Plan[] = [
    { id: 1, name: 'Monthly', duration_months: 1, price: 3500 },
    { id: 2, name: 'Quarterly', duration_months: 3, price: 9500 },
    { id: 3, name: 'Yearly', duration_months: 12, price: 34000 },
    { id: 4, name: 'Student', duration_months: 1, price: 2500 },
  ];
  const members: MemberRecord[] = [];
  const visits: { member_id: number; at: string }[] = [];
  const rules = { freeze_max_days: 30, grace_days: 0 };
  const income: Income[] = [];
  const expenses: Required<Expense>[] = [];
  /** What the things sold in the shop had cost. */
  const goods = [
    { at: at(0, '07:20'), amount: 70 },
    { at: at(2, '18:05'), amount: 170 },
  ];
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

  const planOf = (id: number) => byId(plans, id, 'plan');
  const memberOf = (id: unknown) => byId(members, id, 'member');
  const numberOf = (id: number) => `GM-${String(id).padStart(3, '0')}`;

  /** Everybody, with how the membership stands. */
  const memberRows = () =>
    members.map(member => {
      const days_until_expiry = daysBetween(today(), member.expiry_date);
      return {
        ...member,
        member_number: numberOf(member.id),
        plan: planOf(member.plan_id).name,
        status: days_until_expiry < 0 ? 'lapsed' : days_until_expiry <= 7 ? 'due' : 'active',
        is_lapsed: days_until_expiry < -rules.grace_days,
        days_until_expiry,
      };
    });

  const enrol = (name: string, phone: string, plan_id: number, joined = today()) => {
    const { price } = planOf(plan_id);
    const expiry_date = addDays(joined, -1);
    const member = { id: nextId(members), name, phone, plan_id, price, joined, expiry_date };
    members.push(member);
    return member;
  };

  /** The next term follows the running one, or begins now. */
  const renew = (member_id: number, plan_id?: number, from = today()) => {
    const member = memberOf(member_id);
    const plan = planOf(plan_id ?? member.plan_id);
    const start = member.expiry_date >= from ? addDays(member.expiry_date, 1) : from;
    const expiry_date = addDays(inMonths(start, plan.duration_months), -1);
    return Object.assign(member, { plan_id: plan.id, price: plan.price, expiry_date, owes: true });
  };

  const receive = (entry: Omit<Income, 'id' | 'at'>, when = now()) => {
    if (!entry.amount) refuse('Enter an amount above 0');
    const received = { id: nextId(income), at: when, ...entry };
    income.push(received);
    return received;
  };

  const pay = (payment: Payment, date?: string, when?: string): Receipt => {
    const { member_id, plan_id, amount, payment_method, instalment = 1 } = payment;
    const member = memberOf(member_id);
    const { name } = member;
    const what = planOf(plan_id).name;
    const parts = partsOf(payment);
    const { id } = receive({ who: name, what, payment_method, amount, parts }, when);
    // The first part of the price begins the term, unless "Renew" has begun it.
    const hasBegun = instalment > 1 || (member.owes && member.plan_id === plan_id);
    if (!hasBegun) renew(member_id, plan_id, date);
    member.owes = false;
    return {
      member_name: name,
      plan_name: what,
      amount,
      payment_method,
      new_expiry_date: member.expiry_date,
      receipt_number: `R-${1000 + id}`,
    };
  };

  /** What came in between two days, without what was given back. */
  const revenue = (from: string, to?: string) => totalOf(during(income, one => one.at, from, to));

  const write = (type: string, description: string, detail: string, by: string) =>
    audit.unshift({ type, date: today(), description, detail, by });

  return {
    staff,
    profile,
    plans,
    members,
    visits,
    rules,
    income,
    expenses,
    goods,
    hours,
    audit,
    planOf,
    memberOf,
    numberOf,
    memberRows,
    enrol,
    renew,
    receive,
    pay,
    revenue,
    write,
  };
}
