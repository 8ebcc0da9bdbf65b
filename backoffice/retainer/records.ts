import type { Person } from '../../src/core/staff';
import { addDays, dayOf, daysBetween, formatDay, spanFrom } from '../../src/kit/format';
import type { Client, Method, Settings } from '../../src/verticals/retainer/calls';
import { byId, cents, nextId, openOf, percent, refuse, sum, totalOf } from '../practice';

/** The firm's books: every figure follows from the time, the invoices and the payments. */

export interface Work {
  id: number;
  client_id: number;
  user_id: number;
  date: string;
  hours: number;
  description: string;
  category: string;
}

interface Bill {
  id: number;
  number: string;
  client_id: number;
  /** "2027-01" */
  period: string;
  /** The first month that it bills. It is an earlier one where that had no invoice. */
  from: string;
  due: string;
  retainer: number;
  /** What the fee covered when this was billed. */
  hours_included: number;
  overage_hours: number;
  overage_amount: number;
  amount: number;
}

interface Paid {
  id: number;
  client_id: number;
  amount: number;
  method: Method;
  reference: string;
  period: string;
  date: string;
}

interface KeptClient extends Omit<Client, 'status'> {
  since: string;
  /** The terms of past months that have no invoice yet, where they were changed since. */
  old: Record<string, Pick<Client, 'retainer_amount' | 'hours_included' | 'overage_rate'>>;
}

const CLIENTS = [
  { name: 'Savanna Foods Ltd', contact: 'Lucy Chebet', fee: 80000, hours: 20, overage: 4000 },
  { name: 'Highland Tea Growers', contact: 'Samuel Kimani', fee: 60000, hours: 16, overage: 3500 },
  { name: 'Mwangaza Schools', contact: 'Esther Auma', fee: 45000, hours: 12, overage: 3000 },
  { name: 'Pwani Logistics', contact: 'Hassan Ali', fee: 50000, hours: 14, overage: 3000 },
  { name: 'Baraka Hardware', contact: 'Joseph Kariuki', fee: 6000, hours: 4, overage: 1000 },
];

/** What an hour of work should earn. */
const TARGET = 2000;

/** So many months ago: the half year that the books go back. */
export const MONTHS = [5, 4, 3, 2, 1, 0];

export const monthOf = (period: string) =>
  formatDay(`${period}-01`, { month: 'short', year: 'numeric' });
export const monthsOf = (from: string, to: string) =>
  from === to ? monthOf(to) : `${monthOf(from)} to ${monthOf(to)}`;
const monthAfter = (period: string) => spanFrom(`${period}-01`, 'month', 1).slice(0, 7);
export const hoursOf = (list: { hours: number }[]) => totalOf(list, ({ hours }) => hours);
export const hoursBy = (
  list: Work[],
  people: { id: number; name: string }[],
  key: 'client_id' | 'user_id',
) =>
  people
    .map(({ id, name }) => ({ name, hours: hoursOf(list.filter(one => one[key] === id)) }))
    .filter(({ hours }) => hours);

export function openRecords(staff: Person[], name: string) {
  const firm = openFirm(staff, name);
  const time = openTime(firm);
  const money = openMoney(firm);
  return { ...firm, ...time, ...money, ...openBilling(firm, time, money) };
}

export type Records = ReturnType<typeof openRecords>;

/** Keeps the settings and the clients with their terms. */
function openFirm(staff: Person[], name: string) {
  const settings: Settings = {
    business_name: name,
    paybill_number: '400300',
    invoice_prefix: 'KO',
    billing_cycle: 'monthly',
    grace_days: 7,
    default_overage_rate: 3000,
    day_rollover_hour: 4,
  };
  /** The firm's day goes on past midnight, until the rollover hour. */
  const today = () => {
    const now = new Date();
    return addDays(dayOf(now), now.getHours() < settings.day_rollover_hour ? -1 : 0);
  };
  const month = (ago = 0) => spanFrom(today(), 'month', -ago).slice(0, 7);

  const clients: KeptClient[] = CLIENTS.map(({ name, contact, fee, hours, overage }, i) => ({
    id: i + 1,
    name,
    contact_person: contact,
    phone: `0712 000 ${601 + i}`,
    email: i % 2 ? '' : `office${i + 1}@example.com`,
    retainer_amount: fee,
    hours_included: hours,
    overage_rate: overage,
    billing_cycle: 'monthly',
    cycle_start_day: 1,
    grace_days: 7,
    since: month(5),
    old: {},
  }));
  const nameOf = (id: number) => byId(clients, id).name;
  return { staff, settings, today, month, clients, nameOf };
}
type Firm = ReturnType<typeof openFirm>;

/** Keeps the hours worked, and tells what they earn. */
function openTime({ staff, month, clients, nameOf }: Firm) {
  const work: Work[] = [];
  const workOf = (client_id: number, period = month()) =>
    work.filter(one => one.client_id === client_id && one.date.startsWith(period));
  const thisMonth = () => work.filter(({ date }) => date.startsWith(month()));
  /** Hours beyond what the fee of the month covers. */
  const overageOf = (
    { id, hours_included }: Pick<Client, 'id' | 'hours_included'>,
    period?: string,
  ) => cents(Math.max(0, hoursOf(workOf(id, period)) - hours_included));

  /** What the month earns, billed or not. */
  const earned = (client: KeptClient) => {
    const overage = cents(overageOf(client) * client.overage_rate);
    return { overage, total: cents(client.retainer_amount + overage) };
  };
  const profits = () =>
    clients.map(client => {
      const hours = hoursOf(workOf(client.id));
      const { total } = earned(client);
      const profit_loss = cents(total - hours * TARGET);
      return {
        id: client.id,
        name: client.name,
        verdict: !hours ? 'No time yet' : profit_loss < 0 ? 'Unprofitable' : 'Profitable',
        retainer: client.retainer_amount,
        hours,
        effective_rate: hours ? Math.round(total / hours) : 0,
        target_rate: TARGET,
        profit_loss,
      };
    });
  const losing = () => profits().filter(({ profit_loss }) => profit_loss < 0);

  const showWork = (list: Work[]) =>
    [...list].reverse().map(({ client_id, user_id, ...one }) => ({
      ...one,
      client: nameOf(client_id),
      user: byId(staff, user_id).name,
    }));
  return { work, workOf, thisMonth, overageOf, earned, profits, losing, showWork };
}
type Time = ReturnType<typeof openTime>;

/** Keeps the invoices and the payments. */
function openMoney({ today, month, clients }: Firm) {
  const bills: Bill[] = [];
  const payments: Paid[] = [];
  const billsOf = (client_id: number) => bills.filter(one => one.client_id === client_id);
  const paymentsOf = (client_id: number) => payments.filter(one => one.client_id === client_id);

  const openBills = (client_id: number) =>
    openOf(billsOf(client_id), totalOf(paymentsOf(client_id)));
  const overdue = () =>
    clients
      .map(({ id, name }) => {
        const late = openBills(id).filter(({ open, due }) => open && due < today());
        return {
          id,
          name,
          amount_due: totalOf(late, ({ open }) => open),
          days_overdue: late[0] ? daysBetween(late[0].due, today()) : 0,
          last_payment_date: paymentsOf(id).at(-1)?.date,
        };
      })
      .filter(({ amount_due }) => amount_due)
      .sort((a, b) => b.amount_due - a.amount_due);
  const arrears = () => totalOf(overdue(), ({ amount_due }) => amount_due);

  const monthly = (period = month()) => {
    const own = bills.filter(one => one.period === period);
    const billed = totalOf(own);
    const collected = totalOf(payments.filter(({ date }) => date.startsWith(period)));
    return { billed, collected, rate_pct: percent(collected, billed) };
  };
  return { bills, payments, billsOf, paymentsOf, openBills, overdue, arrears, monthly };
}
type Money = ReturnType<typeof openMoney>;

/** Bills the months that no invoice has yet, and takes in the money. */
function openBilling(
  { settings, today, month, clients, nameOf }: Firm,
  { workOf, overageOf }: Time,
  { bills, payments, billsOf, openBills }: Money,
) {
  /** Overage that no invoice has yet. What came after the last one of a month stands on the next. */
  const unbilled = (client: KeptClient, period: string) => {
    const { id, hours_included, old } = client;
    const before = billsOf(id);
    const months = new Set(workOf(id, '').map(({ date }) => date.slice(0, 7)));
    let billed = sum(before, ({ overage_hours }) => overage_hours);
    return [...months]
      .filter(past => past <= period)
      .sort()
      .map(past => {
        const last = before
          .filter(one => one.from <= past && past <= one.period && past < period)
          .at(-1);
        const covered = (last ?? old[past])?.hours_included ?? hours_included;
        const over = overageOf({ id, hours_included: covered }, past);
        const hours = cents(Math.max(0, over - billed));
        billed = Math.max(0, billed - over);
        return { hours, amount: cents(hours * (old[past] ?? client).overage_rate) };
      });
  };
  /** The months up to this one whose fee no invoice has yet. */
  const openMonths = ({ id, since }: KeptClient, period = month()) => {
    const last = billsOf(id).at(-1);
    const months: string[] = [];
    for (let next = last ? monthAfter(last.period) : since; next <= period; next = monthAfter(next))
      months.push(next);
    return months;
  };
  const bill = (client_id: number, period: string, made = today()) => {
    const client = byId(clients, client_id, 'client');
    const months = openMonths(client, period);
    const overage = unbilled(client, period);
    const overage_hours = hoursOf(overage);
    const last = billsOf(client_id).at(-1)?.number;
    if (!months.length && !overage_hours)
      refuse(`${last} bills all of ${monthOf(period)} for ${client.name}`);
    const id = nextId(bills);
    const start: string =
      client.billing_cycle === 'quarterly'
        ? spanFrom(`${period}-01`, 'quarter', 1)
        : `${period}-${String(client.cycle_start_day).padStart(2, '0')}`;
    const retainer = sum(months, past => (client.old[past] ?? client).retainer_amount);
    const overage_amount = totalOf(overage);
    const fresh = {
      id,
      number: `${settings.invoice_prefix}-${String(id).padStart(4, '0')}`,
      client_id,
      period,
      from: months[0] ?? period,
      due: addDays(made > start ? made : start, client.grace_days),
      retainer,
      hours_included: client.hours_included,
      overage_hours,
      overage_amount,
      amount: cents(retainer + overage_amount),
    };
    bills.push(fresh);
    return fresh;
  };
  const pay = (entry: Pick<Paid, 'client_id' | 'amount' | 'method' | 'reference'>, date: string) =>
    payments.push({
      ...entry,
      id: nextId(payments),
      date,
      period: openBills(entry.client_id).find(({ open }) => open)?.period ?? date.slice(0, 7),
    });

  const showPayments = (list: Paid[]) =>
    [...list].reverse().map(({ client_id, period, ...one }) => ({
      ...one,
      client: nameOf(client_id),
      period: monthOf(period),
    }));
  const showBills = (client_id: number) =>
    openBills(client_id)
      .reverse()
      .map(({ id, number, from, period, amount, open, overage_hours, overage_amount }) => ({
        id,
        number,
        client: nameOf(client_id),
        period: monthsOf(from, period),
        total: amount,
        status: open ? 'sent' : 'paid',
        overage_hours,
        overage_amount,
      }));

  return { openMonths, bill, pay, showPayments, showBills };
}
