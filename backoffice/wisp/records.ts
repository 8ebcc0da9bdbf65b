import type { Person } from '../../src/core/staff';
import {
  addDays,
  dayOf,
  daysBetween,
  formatDay,
  formatTime,
  money,
  spanFrom,
} from '../../src/kit/format';
import type { PaymentEntry } from '../../src/verticals/wisp/billing/calls';
import type { Profile, Rules } from '../../src/verticals/wisp/office/calls';
import type { Package, TemplateEntry } from '../../src/verticals/wisp/subscribers/calls';
import {
  at,
  type Profile as Business,
  cents,
  day,
  nextId,
  now,
  openOf,
  startOf,
  sum,
  totalOf,
} from '../practice';
import { EXPENSES, FAULTS, MESSAGES, NODES, PACKAGES, UNITS, writeHistory } from './history';

/** The provider's books: every figure on its screens follows from these tables. */

export interface Subscriber {
  id: number;
  name: string;
  phone: string;
  package_id: number;
  node_id?: number;
  connection_type: string;
  location?: string;
  service_status: string;
  /** When they signed up, and since when they are connected. */
  joined: string;
  connected?: string;
}

/** A calendar day as people write it. */
export const dated = (value?: string) =>
  value ? formatDay(value, { day: 'numeric', month: 'short', year: 'numeric' }) : '';
export const monthOf = (value: string) => formatDay(value, { month: 'short', year: 'numeric' });

/** Adds up by a word: `[['mpesa', 4500], ['cash', 1500]]`. */
export function groupBy<T>(list: readonly T[], word: (item: T) => string, of: (item: T) => number) {
  const sums = new Map<string, number>();
  for (const item of list) sums.set(word(item), (sums.get(word(item)) ?? 0) + of(item));
  return [...sums];
}

export const newest = <T extends { day: string }>(list: readonly T[]) =>
  [...list].reverse().sort((a, b) => b.day.localeCompare(a.day));

/** What reports cover that ask for no period. */
export const isRecent = (one: { day: string }) => one.day > day(30);

/** The first day of a period that a screen asks for. */
export const isSince =
  (period: 'month' | 'quarter' | 'year' | 'all' = 'month') =>
  (one: { day: string }) =>
    period === 'all' || one.day >= startOf(period);

/** What is sold, over which masts, and how it is billed. */
function openOffer(staff: Person[]) {
  // The newest invoices went out some days ago, whatever day it is today.
  const config: Omit<Profile, 'business_name' | 'owner_phone' | 'city'> & Rules = {
    owner_name: staff[0]?.name ?? '',
    wisp_paybill_number: '522900',
    wisp_receipt_header: 'Kikuyu Wireless Internet Services',
    wisp_sms_sender_id: 'KIKUYUNET',
    wisp_billing_cycle_day: Math.min(28, Number(day(12).slice(8))),
    wisp_grace_period_days: 5,
    wisp_late_fee_type: 'none',
    wisp_late_fee_amount: 0,
    wisp_installation_fee_default: 3000,
    wisp_cpe_deposit_default: 3000,
    wisp_expense_cap_manager: 5000,
    wisp_auto_resume_on_payment: true,
    wisp_reminder_days_before: 2,
    wisp_reminder_days_after: 1,
  };
  /** The first day of the billing period of a day, or of one some periods before. */
  const periodStart = (ago = 0, date = day()) => {
    const cycle = config.wisp_billing_cycle_day - 1;
    const hasBegun = addDays(spanFrom(date, 'month'), cycle) <= date;
    return addDays(spanFrom(date, 'month', (hasBegun ? 0 : -1) - ago), cycle);
  };

  const packages: Package[] = PACKAGES.map(({ sold, ...one }, i) => ({
    id: i + 1,
    data_cap: 0,
    description: '',
    ...one,
    active: sold !== 'no',
  }));
  const nodes = NODES.map((one, i) => ({ id: i + 1, ...one }));

  return { config, periodStart, packages, nodes };
}
type Offer = ReturnType<typeof openOffer>;

function openTables({ packages }: Offer) {
  const subscribers: Subscriber[] = [];
  const invoices: {
    id: number;
    subscriber_id: number;
    /** When it was made, which is when it is due. */
    day: string;
    start: string;
    end: string;
    amount: number;
    cancelled?: boolean;
  }[] = [];
  const payments: (Omit<PaymentEntry, 'uuid'> & { id: number; day: string; auto?: boolean })[] = [];
  /** Payments that were typed wrong. */
  const takenBack: typeof payments = [];
  const suspensions: {
    id: number;
    subscriber_id: number;
    day: string;
    reason: string;
    resumed?: string;
    /** What was paid to be resumed. */
    payment_id?: number;
  }[] = [];
  const installations: {
    id: number;
    subscriber_id: number;
    day: string;
    status: string;
    fee: number;
    scheduled?: string;
    staff_id: number;
  }[] = [];
  const audit: { at: string; what: string; kind: string; who?: string }[] = [];
  const log = (kind: string, what: string, who?: string, at = now()) =>
    audit.push({ at, what, kind, who });

  const priceOf = ({ package_id }: Subscriber) =>
    packages.find(one => one.id === package_id)?.monthly_price ?? 0;
  const nameOf = (id: number) => subscribers.find(one => one.id === id)?.name ?? '';
  const isOn = ({ service_status }: Subscriber) => service_status === 'active';

  const tables = { subscribers, invoices, payments, takenBack, suspensions, installations, audit };
  return { ...tables, log, priceOf, nameOf, isOn };
}
type Tables = ReturnType<typeof openTables>;

/** What they were billed, have paid and owe. */
function openAccounts({ config, periodStart }: Offer, tables: Tables) {
  const { subscribers, invoices, payments, suspensions, installations, priceOf, isOn } = tables;
  const wasOff = (id: number, date: string) =>
    suspensions.some(
      one => one.subscriber_id === id && one.day <= date && date < (one.resumed ?? '9999'),
    );
  /** Each day costs its part of the month's price. The first invoice brings the installation. */
  const bill = (subscriber: Subscriber, start: string, end: string, made = day()) => {
    const { id } = subscriber;
    const isFirst = !invoicesOf(id).length;
    const days = Array.from({ length: daysBetween(start, end) + 1 }, (_, i) => addDays(start, i));
    const months = sum(days, date =>
      wasOff(id, date) ? 0 : 1 / daysBetween(periodStart(0, date), periodStart(-1, date)),
    );
    const installation = isFirst && installations.find(one => one.subscriber_id === id);
    const amount = Math.round(priceOf(subscriber) * months) + (installation ? installation.fee : 0);
    // Without one for 0, free days would be billed later at another package's price.
    if (amount || months)
      invoices.push({ id: nextId(invoices), subscriber_id: id, day: made, start, end, amount });
    return amount;
  };
  /** One invoice each, for all days that are on none yet: of everybody who is on, until this period ends. */
  const generate = (whom = subscribers.filter(isOn), end = addDays(periodStart(-1), -1)) => {
    const due = whom.flatMap(one => {
      const { id, connected = '9999' } = one;
      const billed = invoicesOf(id).at(-1)?.end;
      const [start = ''] = [connected, billed ? addDays(billed, 1) : ''].sort().reverse();
      return start <= end ? [{ one, start }] : [];
    });
    for (const { one, start } of due) bill(one, start, end);
    return due.length;
  };

  const invoicesOf = (id: number) =>
    invoices.filter(one => one.subscriber_id === id && !one.cancelled);
  const paymentsOf = (id: number) => payments.filter(one => one.subscriber_id === id);
  const balanceOf = (id: number) => cents(totalOf(invoicesOf(id)) - totalOf(paymentsOf(id)));
  const openBills = (id: number) => openOf(invoicesOf(id), totalOf(paymentsOf(id)));
  const daysOverdue = (id: number) => {
    const oldest = openBills(id).find(({ open }) => open);
    return oldest ? daysBetween(oldest.day, day()) : 0;
  };
  const daysPastGrace = (id: number) =>
    Math.max(0, daysOverdue(id) - config.wisp_grace_period_days);
  /** Who may be cut off: nobody who has paid, and nobody who is off already. */
  const pastGrace = () => subscribers.filter(one => isOn(one) && daysPastGrace(one.id) > 0);

  const bills = { bill, generate, invoicesOf, paymentsOf, balanceOf, openBills };
  return { ...bills, daysOverdue, daysPastGrace, pastGrace };
}

/** Cuts people off, and connects them again. */
function openService({ suspensions, log }: Tables) {
  const suspend = (subscriber: Subscriber, reason: string, on = day(), who?: string) => {
    subscriber.service_status = 'suspended_payment';
    const { id: subscriber_id, name } = subscriber;
    suspensions.push({ id: nextId(suspensions), subscriber_id, day: on, reason });
    log(
      'suspension',
      `${name} suspended`,
      who,
      on === day() ? undefined : at(daysBetween(on, day())),
    );
  };
  const resume = (subscriber: Subscriber, who?: string, payment_id?: number) => {
    // Who comes back after having left is connected anew, or still waits for the installation.
    if (subscriber.service_status === 'terminated') subscriber.connected &&= day();
    subscriber.service_status = 'active';
    const last = suspensions.findLast(one => one.subscriber_id === subscriber.id);
    if (last && !last.resumed) Object.assign(last, { resumed: day(), payment_id });
    log('suspension', `${subscriber.name} is back on`, who);
  };

  return { suspend, resume };
}

function openBooks(staff: Person[]) {
  const offer = openOffer(staff);
  const tables = openTables(offer);
  return { ...offer, ...tables, ...openAccounts(offer, tables), ...openService(tables) };
}
export type Books = ReturnType<typeof openBooks>;

/** What the office keeps besides: what is broken, lent out, spent and written to people. */
function openOffice({ periodStart, subscribers }: Books) {
  const faults = FAULTS.map(({ ago, took = 0, ...fault }, i) => ({
    id: i + 1,
    ...fault,
    day: day(ago),
    fixed: fault.status === 'resolved' ? day(ago - took) : undefined,
  }));
  const units = UNITS.map((unit, i) => ({
    id: i + 1,
    ...unit,
    serial_number: `${unit.type.slice(0, 2).toUpperCase()}${40210 + i * 37}`,
  }));
  const deposits = units
    .filter(({ subscriber_id }) => subscriber_id)
    .map(({ subscriber_id = 0 }, i) => ({
      id: i + 1,
      subscriber_id,
      amount: 3000,
      status: 'held',
      deducted: 0,
      reason: '',
      day: subscribers.find(one => one.id === subscriber_id)?.joined ?? day(),
    }));
  deposits.push({
    id: nextId(deposits),
    subscriber_id: 15,
    amount: 3000,
    status: 'refunded',
    deducted: 800,
    reason: 'Power supply missing',
    day: periodStart(3),
  });
  const expenses = EXPENSES.flatMap(({ ago, supplier = '', ...expense }) =>
    (expense.recurs ? [ago, ago + 30, ago + 60] : [ago]).map(days => ({
      ...expense,
      supplier,
      day: day(days),
    })),
  )
    .sort((a, b) => a.day.localeCompare(b.day))
    .map((one, i) => ({ ...one, id: i + 1 }));
  const templates: (TemplateEntry & { id: number })[] = [
    {
      id: 1,
      name: 'Bill is due',
      channel: 'sms',
      body: 'Your internet bill is due. Paybill 522 900.',
    },
    {
      id: 2,
      name: 'Work on the mast',
      channel: 'whatsapp',
      body: 'No internet from 2 to 4 pm today.',
    },
  ];
  const messages = MESSAGES.map(({ ago, lost, ...message }, i) => ({
    id: i + 1,
    ...message,
    delivered: !lost,
    day: day(ago),
  })).reverse();

  return { faults, units, deposits, expenses, templates, messages };
}

export function openRecords(staff: Person[], business: Business) {
  const books = openBooks(staff);
  writeHistory(books, staff);
  for (const { day: made, subscriber_id, amount } of books.payments.slice(-6))
    books.log(
      'payment',
      `${books.nameOf(subscriber_id)} paid ${money(amount)}`,
      undefined,
      at(daysBetween(made, day())),
    );

  return {
    business,
    ...books,
    ...openOffice(books),
    /** A moment as people write it. */
    moment: (when: string) => `${dated(dayOf(new Date(when)))} ${formatTime(when)}`,
  };
}

export type Records = ReturnType<typeof openRecords>;
