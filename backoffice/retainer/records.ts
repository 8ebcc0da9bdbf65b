/*
 * Keeps the books of the firm in memory: clients with their terms, work, invoices and payments. It
 * is built in layers, where time and money each rest on the firm, and billing rests on all three;
 * openRecords joins them into one flat object. Work is priced when it is logged, an invoice later
 * gathers the priced work that no earlier one billed, and payments are set against a client's
 * invoices as one sum. Arrears, profits and rates are not stored but follow from these lists at
 * each call. Dates and months are strings with the year first, so that they can be compared and
 * matched by prefix.
 */
import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, formatDay, spanFrom } from '../../src/kit/format';
import type { Client, Method, Settings } from '../../src/verticals/retainer/calls';
import { byId, cents, day, nextId, openOf, percent, refuse, startOf, totalOf } from '../practice';

/** The firm's books: every figure follows from the time, the invoices and the payments. */

export interface Work {
  id: number;
  client_id: number;
  user_id: number;
  date: string;
  hours: number;
  description: string;
  category: string;
  /** The hours that the fee of the month did not cover, and what they cost. */
  over: number;
  /**
   * Fixed at the client's rate when the work is logged, so a later change of terms does not touch
   * it.
   */
  charge: number;
}

interface Bill {
  id: number;
  number: string;
  client_id: number;
  /** "2027-01" */
  period: string;
  /** The first month that it bills. It is an earlier one where that had no invoice. */
  from: string;
  /**
   * An invoice is late from the day after this one.
   */
  due: string;
  /**
   * The monthly fee times the number of months billed, which is 0 for an invoice of extra hours
   * alone.
   */
  retainer: number;
  overage_hours: number;
  overage_amount: number;
  amount: number;
  /** The last piece of work that it bills. */
  work: number;
}

interface Paid {
  id: number;
  client_id: number;
  amount: number;
  method: Method;
  reference: string;
  /**
   * The month of the first open invoice when the money came in. It is a label for display; what is
   * still owed is worked out from the sum of the payments.
   */
  period: string;
  date: string;
}

/**
 * The status is left out because it follows from the overdue invoices, and a stored one could
 * disagree with them.
 */
interface KeptClient extends Omit<Client, 'status'> {
  /**
   * The month from which the first invoice counts, as "2026-08".
   */
  since: string;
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
/**
 * Works from the first day of the month, so it also steps over the end of a year: "2026-12" gives
 * "2027-01".
 */
const monthAfter = (period: string) => spanFrom(`${period}-01`, 'month', 1).slice(0, 7);
export const hoursOf = (list: { hours: number }[]) => totalOf(list, ({ hours }) => hours);
/**
 * Sums the hours for each client or person, and drops those who have none.
 */
export const hoursBy = (
  list: Work[],
  people: { id: number; name: string }[],
  key: 'client_id' | 'user_id',
) =>
  people
    .map(({ id, name }) => ({ name, hours: hoursOf(list.filter(one => one[key] === id)) }))
    .filter(({ hours }) => hours);

/**
 * The order is fixed, since each part takes the ones before it. The parts share the same arrays,
 * so these have to be changed in place; a new array in one part would not be seen by the others.
 * Names must differ between the parts, as a later one would replace an earlier one in the result.
 */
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
  // Gives a month as "2026-08"; an argument of 1 means last month.
  const month = (ago = 0) => startOf('month', -ago).slice(0, 7);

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
  }));
  const nameOf = (id: number) => byId(clients, id).name;
  return { staff, settings, month, clients, nameOf };
}
type Firm = ReturnType<typeof openFirm>;

/** Keeps the hours worked, and tells what they earn. */
function openTime({ staff, month, clients, nameOf }: Firm) {
  const work: Work[] = [];
  // Matches by the start of the date, so a month such as "2026-08" gives its work, and an empty
  // string gives all of it, which billing uses.
  const workOf = (client_id: number, period = month()) =>
    work.filter(one => one.client_id === client_id && one.date.startsWith(period));
  const thisMonth = () => work.filter(({ date }) => date.startsWith(month()));
  /** Writes work down at the terms of the day, and tells how many hours the fee still covers. */
  const log = (entry: Omit<Work, 'id' | 'over' | 'charge'>) => {
    const { hours_included, overage_rate } = byId(clients, entry.client_id, 'client');
    // What the fee still covers in the month of the entry, before the entry itself. It drops below
    // zero once the hours are used up.
    const left = hours_included - hoursOf(workOf(entry.client_id, entry.date.slice(0, 7)));
    // The inner limit keeps earlier extra hours from being charged again. With 20 hours included
    // and 18 logged, an entry of 5 has 3 over, which cost 12000 at 4000 an hour. Then 3 hours are
    // owed already, and a further entry of 2 is over by 2, not by 5.
    const over = cents(Math.max(0, entry.hours - Math.max(0, left)));
    work.push({ ...entry, id: nextId(work), over, charge: Math.round(over * overage_rate) });
    return cents(left - entry.hours);
  };
  const overageOf = (client_id: number) => totalOf(workOf(client_id), ({ over }) => over);

  /** What the month earns, billed or not. */
  const earned = ({ id, retainer_amount }: KeptClient) => {
    const overage = totalOf(workOf(id), ({ charge }) => charge);
    return { overage, total: retainer_amount + overage };
  };
  const profits = () =>
    clients.map(client => {
      const hours = hoursOf(workOf(client.id));
      const { total } = earned(client);
      // Income less what the hours should have earned. A fee of 6000 with 4 hours gives 6000 -
      // 8000 = -2000, a loss; with 3 hours it is exactly 0, which still counts as profitable.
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
    [...list].reverse().map(one => ({
      ...one,
      client: nameOf(one.client_id),
      user: byId(staff, one.user_id).name,
    }));
  return { work, workOf, thisMonth, log, overageOf, earned, profits, losing, showWork };
}
type Time = ReturnType<typeof openTime>;

/** Keeps the invoices and the payments. */
function openMoney({ month, clients }: Firm) {
  const bills: Bill[] = [];
  const payments: Paid[] = [];
  const billsOf = (client_id: number) => bills.filter(one => one.client_id === client_id);
  const paymentsOf = (client_id: number) => payments.filter(one => one.client_id === client_id);

  // Pools everything the client has paid and sets it against the invoices together, so no payment
  // is tied to one invoice. Readers take what is left on an invoice from its open field.
  const openBills = (client_id: number) =>
    openOf(billsOf(client_id), totalOf(paymentsOf(client_id)));
  const overdue = () =>
    clients
      .map(({ id, name }) => {
        // An invoice due today is not late yet. The days overdue are counted from the first late
        // invoice in the list, while the amount adds up all the late ones.
        const late = openBills(id).filter(({ open, due }) => open && due < day());
        return {
          id,
          name,
          amount_due: totalOf(late, ({ open }) => open),
          days_overdue: late[0] ? daysBetween(late[0].due, day()) : 0,
          last_payment_date: paymentsOf(id).at(-1)?.date,
        };
      })
      .filter(({ amount_due }) => amount_due)
      .sort((a, b) => b.amount_due - a.amount_due);
  const arrears = () => totalOf(overdue(), ({ amount_due }) => amount_due);
  const statusOf = (client_id: number) =>
    overdue().some(({ id }) => id === client_id) ? 'overdue' : 'current';

  const monthly = (period = month()) => {
    // Billed goes by the month that an invoice is for, collected by the day the money came in.
    // Payment of an old debt therefore counts now, and collected can be more than billed.
    const own = bills.filter(one => one.period === period);
    const billed = totalOf(own);
    const collected = totalOf(payments.filter(({ date }) => date.startsWith(period)));
    return { billed, collected, rate_pct: percent(collected, billed) };
  };
  return { bills, payments, billsOf, paymentsOf, openBills, overdue, arrears, statusOf, monthly };
}
type Money = ReturnType<typeof openMoney>;

/** Sends the invoices, and takes in the money. */
function openBilling(
  { settings, clients, nameOf }: Firm,
  { workOf }: Time,
  { bills, payments, billsOf, openBills }: Money,
) {
  /** Bills all since the last invoice: also the fee of a month that had none. */
  const bill = (client_id: number, period: string, made = day()) => {
    const client = byId(clients, client_id, 'client');
    const last = billsOf(client_id).at(-1);
    // Starts after the last month billed, or at the client's first month if there is no invoice
    // yet.
    const from = last ? monthAfter(last.period) : client.since;
    let months = 0;
    // Counts both ends: from "2026-06" to "2026-08" is 3 months. It stays 0 when the period has
    // been billed already.
    for (let next = from; next <= period; next = monthAfter(next)) months++;
    // Work up to this id is on an earlier invoice. The mark relies on ids that rise and on work
    // being logged in order of date.
    const done = last?.work ?? 0;
    const fresh = workOf(client_id, '').filter(
      ({ id, date }) => id > done && date.slice(0, 7) <= period,
    );
    const overage_hours = totalOf(fresh, ({ over }) => over);
    // A month already billed can have another invoice if extra hours were logged since; it then
    // carries no fee. With neither a fee nor extra hours there is nothing to bill.
    if (!months && !overage_hours)
      refuse(`${last?.number} bills all of ${monthOf(period)} for ${client.name}`);
    const id = nextId(bills);
    // The day from which the grace days run, unless the invoice is made later. The day is padded
    // to two digits because it is compared as a string.
    const start: string =
      client.billing_cycle === 'quarterly'
        ? spanFrom(`${period}-01`, 'quarter', 1)
        : `${period}-${String(client.cycle_start_day).padStart(2, '0')}`;
    const retainer = months * client.retainer_amount;
    const overage_amount = totalOf(fresh, ({ charge }) => charge);
    // With 7 days of grace, a start on 2026-08-01 and an invoice made on 2026-08-10, it is due on
    // 2026-08-17; made in July, it is due on 2026-08-08. An invoice without new work carries the
    // old mark on, since falling back to 0 would bill past work again.
    const invoice: Bill = {
      id,
      number: `${settings.invoice_prefix}-${String(id).padStart(4, '0')}`,
      client_id,
      period,
      from: months ? from : period,
      due: addDays(made > start ? made : start, client.grace_days),
      retainer,
      overage_hours,
      overage_amount,
      amount: retainer + overage_amount,
      work: fresh.at(-1)?.id ?? done,
    };
    bills.push(invoice);
    return invoice;
  };
  // Does not check the amount; the caller does that. The open invoice is looked up before the
  // payment joins the list, so the payment is named after the invoice it meets and not the one
  // after. With nothing open, it takes the month of its own date.
  const pay = (entry: Pick<Paid, 'client_id' | 'amount' | 'method' | 'reference'>, date: string) =>
    payments.push({
      ...entry,
      id: nextId(payments),
      date,
      period: openBills(entry.client_id).find(({ open }) => open)?.period ?? date.slice(0, 7),
    });

  const showPayments = (list: Paid[]) =>
    [...list].reverse().map(one => ({
      ...one,
      client: nameOf(one.client_id),
      period: monthOf(one.period),
    }));
  const showBills = (client_id: number) =>
    openBills(client_id)
      .reverse()
      .map(one => ({
        ...one,
        client: nameOf(client_id),
        period: monthsOf(one.from, one.period),
        total: one.amount,
        status: one.open ? 'sent' : 'paid',
      }));

  return { bill, pay, showPayments, showBills };
}
