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
import { at, type Profile as Business, day, nextId, startOf, sum } from '../practice';

/** The provider's books: every figure on its screens follows from these tables. */

/** Name, down, up, price, cap, sold now. */
const PACKAGES: [string, number, number, number, number, boolean, string][] = [
  ['Home 5', 5, 2, 1500, 0, true, 'Browsing and calls for a small home'],
  ['Home 10', 10, 3, 2500, 0, true, 'Films on two screens'],
  ['Family 20', 20, 5, 3500, 0, true, ''],
  ['Business 40', 40, 20, 6500, 0, true, 'Shops, clinics and schools'],
  ['Student 4', 4, 1, 1000, 50, true, ''],
  ['Starter 2', 2, 1, 800, 20, false, 'No longer sold'],
];

/** Name, type, location, who sells the link, its Mbps, its price a month. */
const NODES: [string, string, string, string, number, number][] = [
  ['Kikuyu mast', 'tower', 'Kikuyu town', 'Savanna Carrier', 200, 9000],
  ['Regen rooftop', 'rooftop', 'Regen centre', 'Savanna Carrier', 100, 5500],
  ['Gitaru fibre hub', 'fibre', 'Gitaru', 'Rift Backbone', 100, 4500],
];

/**
 * Name, package, node, connection, location, how many invoices they got, how many of the newest are
 * unpaid, and how many periods ago the last one was: who got none since then is off, or has left.
 */
const SUBSCRIBERS: [string, number, number, string, string, number, number, number?][] = [
  ['Grace Njeri', 2, 1, 'wireless', 'Ondiri Estate, B4', 4, 0],
  ['Peter Mwangi', 3, 1, 'wireless', 'Thogoto, gate 12', 4, 0],
  ['Kikuyu Dental Clinic', 4, 3, 'fibre', 'Station Road', 4, 0],
  ['Mary Achieng', 1, 2, 'wireless', 'Regen Flats, 3A', 4, 1],
  ['Joseph Kiptoo', 2, 2, 'wireless', 'Regen Flats, 5C', 3, 0],
  ['Faith Mutheu', 5, 2, 'wifi', 'Hostel block B', 3, 1],
  ['St. Joseph Academy', 4, 3, 'fibre', 'Gitaru junction', 4, 0],
  ['Samuel Gichuru', 2, 1, 'wireless', 'Ondiri Estate, C1', 3, 1, 1],
  ['Halima Yusuf', 1, 1, 'wireless', 'Kikuyu market', 3, 0],
  ['Daniel Ouma', 3, 3, 'fibre', 'Gitaru, house 7', 3, 0],
  ['Ruth Wanjala', 2, 3, 'fibre', 'Gitaru, house 9', 2, 0],
  ['Brian Kimani', 1, 2, 'wireless', 'Regen centre', 2, 1, 2],
  ['Esther Naliaka', 5, 2, 'wifi', 'Hostel block A', 2, 0],
  ['Tabitha Salon', 2, 1, 'wireless', 'Kikuyu town', 3, 2],
  ['John Karanja', 3, 1, 'wireless', 'Thogoto, gate 3', 2, 0, 2],
  ['Lucy Chebet', 2, 1, 'wireless', 'Ondiri Estate, A2', 0, 0],
];

/** What for, category, amount, supplier, days ago; what recurs comes every thirty days. */
const EXPENSES: [string, string, number, string, number, string?][] = [
  ['Diesel for the mast generator', 'electricity', 1850, 'Kikuyu Petrol', 0],
  ['Boda to Gitaru', 'transport', 400, '', 2],
  ['Patch cables and connectors', 'equipment', 2350, 'Luthuli Electronics', 6],
  ['Link from Savanna Carrier', 'bandwidth', 14500, 'Savanna Carrier', 8, 'monthly'],
  ['Link from Rift Backbone', 'bandwidth', 4500, 'Rift Backbone', 8, 'monthly'],
  ['Office rent', 'rent', 6000, 'Mama Wambui', 10, 'monthly'],
  ['Electricity, all masts', 'electricity', 2400, '', 14, 'monthly'],
  ['Mast climbed and tightened', 'maintenance', 1500, 'Kamau Riggers', 19],
];

/** Subscriber, days since it was reported, how it stands, days until it was fixed, who has it, what it is. */
const FAULTS: [number, number, string, number, number, string][] = [
  [2, 0, 'open', 0, 1, 'No connection since the rain last night'],
  [5, 1, 'assigned', 0, 3, 'Slow every evening after eight'],
  [10, 3, 'escalated', 0, 2, 'Fibre cut at the new road'],
  [1, 9, 'resolved', 1, 3, 'Router does not start'],
  [9, 14, 'resolved', 2, 4, 'Dish moved by the wind'],
  [7, 20, 'resolved', 0, 3, 'Password forgotten'],
];

/** The subscriber is 0 for what is in stock. */
type UnitLine = [type: string, model: string, condition: string, subscriber: number, price: number];
const UNITS: UnitLine[] = [
  ...[1, 2, 4, 5, 8, 9, 12, 14].map((id): UnitLine => ['radio', 'SkyLink 5', 'good', id, 4500]),
  ...[3, 7, 10, 11].map((id): UnitLine => ['onu', 'FibreBox 1', 'good', id, 3200]),
  ['router', 'HomeSpot 2', 'faulty', 6, 2200],
  ['router', 'HomeSpot 2', 'good', 13, 2200],
  ['radio', 'SkyLink 5', 'new', 0, 4500],
  ['radio', 'SkyLink 5', 'new', 0, 4500],
  ['router', 'HomeSpot 2', 'faulty', 0, 2200],
  ['radio', 'SkyLink 3', 'written_off', 0, 3800],
];

const MESSAGES: [number, number, string, string, boolean][] = [
  [4, 1, 'sms', 'Your internet bill of KSh 1,500 is late. Paybill 522 900.', true],
  [10, 2, 'whatsapp', 'The fibre at the new road is cut. We are on it.', true],
  [14, 3, 'sms', 'Your internet bill of KSh 2,500 is late. Paybill 522 900.', false],
  [8, 12, 'sms', 'Your internet is off until the bill is paid.', true],
];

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
export const totalOf = (list: readonly { amount: number }[]) => sum(list, one => one.amount);
export const percent = (part: number, whole: number) =>
  whole ? Math.round((part / whole) * 1000) / 10 : 0;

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

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[], business: Business) {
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

  const packages: Package[] = PACKAGES.map(
    ([name, speed_down, speed_up, monthly_price, data_cap, active, description], i) => ({
      id: i + 1,
      name,
      speed_down,
      speed_up,
      monthly_price,
      data_cap,
      active,
      description,
    }),
  );
  const nodes = NODES.map(
    ([name, type, location, upstream_provider, upstream_bandwidth, upstream_cost], i) => ({
      id: i + 1,
      name,
      type,
      location,
      upstream_provider,
      upstream_bandwidth,
      upstream_cost,
    }),
  );
  const subscribers: Subscriber[] = [];
  const invoices: {
    id: number;
    subscriber_id: number;
    /** When it was made, which is when it is due. */
    day: string;
    start: string;
    end: string;
    total: number;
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
  const log = (kind: string, what: string, who?: string, at = new Date().toISOString()) =>
    audit.push({ at, what, kind, who });

  const priceOf = ({ package_id }: Subscriber) =>
    packages.find(one => one.id === package_id)?.monthly_price ?? 0;
  const nameOf = (id: number) => subscribers.find(one => one.id === id)?.name ?? '';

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
    const total = Math.round(priceOf(subscriber) * months) + (installation ? installation.fee : 0);
    if (total)
      invoices.push({ id: nextId(invoices), subscriber_id: id, day: made, start, end, total });
    return total;
  };
  const isOn = ({ service_status }: Subscriber) => service_status === 'active';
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
  const balanceOf = (id: number) => sum(invoicesOf(id), one => one.total) - totalOf(paymentsOf(id));
  /** What is still open of each invoice: money pays the oldest one first. */
  const openOf = (id: number) => {
    let paid = totalOf(paymentsOf(id));
    return invoicesOf(id).map(invoice => {
      const covered = Math.min(paid, invoice.total);
      paid -= covered;
      return { ...invoice, open: invoice.total - covered };
    });
  };
  const daysOverdue = (id: number) => {
    const oldest = openOf(id).find(({ open }) => open > 0);
    return oldest ? daysBetween(oldest.day, day()) : 0;
  };
  const daysPastGrace = (id: number) =>
    Math.max(0, daysOverdue(id) - config.wisp_grace_period_days);
  /** Who may be cut off: nobody who has paid, and nobody who is off already. */
  const pastGrace = () => subscribers.filter(one => isOn(one) && daysPastGrace(one.id) > 0);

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
    // Who comes back after having left is connected anew.
    if (subscriber.service_status === 'terminated') subscriber.connected = day();
    subscriber.service_status = 'active';
    const last = suspensions.findLast(one => one.subscriber_id === subscriber.id);
    if (last && !last.resumed) Object.assign(last, { resumed: day(), payment_id });
    log('suspension', `${subscriber.name} is back on`, who);
  };

  SUBSCRIBERS.forEach(
    ([name, package_id, node_id, type, location, months, unpaid, last = 0], i) => {
      const id = i + 1;
      const joined = months ? periodStart(last + months - 1) : day(1);
      const subscriber: Subscriber = {
        id,
        name,
        phone: `0722 000 ${700 + id}`,
        package_id,
        node_id,
        connection_type: type,
        location,
        joined,
        connected: months ? joined : undefined,
        service_status: last && !unpaid ? 'terminated' : 'active',
      };
      subscribers.push(subscriber);
      installations.push({
        id,
        subscriber_id: id,
        day: addDays(joined, months ? -3 : 0),
        status: months ? 'done' : 'requested',
        fee: config.wisp_installation_fee_default,
        scheduled: months ? joined : undefined,
        staff_id: 1 + (id % staff.length),
      });
      for (let ago = last + months - 1; ago >= last; ago--) {
        const start = periodStart(ago);
        const amount = bill(subscriber, start, addDays(periodStart(ago - 1), -1), start);
        if (ago - last < unpaid) continue;
        const method = (['mpesa', 'mpesa', 'cash', 'mpesa', 'bank'] as const)[i % 5] ?? 'mpesa';
        payments.push({
          id: nextId(payments),
          subscriber_id: id,
          amount,
          method,
          reference: method === 'cash' ? undefined : `TL${id}${ago}K7Q${i}XP`,
          day: addDays(start, i % 9),
          auto: method === 'mpesa',
        });
      }
      if (last && unpaid)
        suspend(subscriber, 'non_payment', addDays(periodStart(last), 6), staff[0]?.name);
    },
  );
  // One paid for next month already, one was billed by mistake, one was off until she paid.
  payments.push({
    id: nextId(payments),
    subscriber_id: 5,
    amount: 2500,
    method: 'mpesa',
    day: day(0),
    reference: 'TLA5QX77RP',
    auto: true,
  });
  invoices.push({
    id: nextId(invoices),
    subscriber_id: 15,
    day: periodStart(1),
    start: periodStart(1),
    end: addDays(periodStart(), -1),
    total: 3500,
    cancelled: true,
  });
  suspensions.unshift({
    id: nextId(suspensions),
    subscriber_id: 9,
    day: addDays(periodStart(1), 6),
    reason: 'non_payment',
    resumed: addDays(periodStart(1), 8),
  });

  const faults = FAULTS.map(([subscriber_id, ago, status, took, staff_id, description], i) => ({
    id: i + 1,
    subscriber_id,
    status,
    staff_id,
    description,
    day: day(ago),
    fixed: status === 'resolved' ? day(ago - took) : undefined,
  }));
  const units = UNITS.map(([type, model, condition, subscriber_id, purchase_cost], i) => ({
    id: i + 1,
    type,
    model,
    condition,
    purchase_cost,
    serial_number: `${type.slice(0, 2).toUpperCase()}${40210 + i * 37}`,
    subscriber_id: subscriber_id || undefined,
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
  const expenses = EXPENSES.flatMap(([description, category, amount, supplier, ago, recurs]) =>
    (recurs ? [ago, ago + 30, ago + 60] : [ago]).map(days => ({
      description,
      category,
      amount,
      supplier,
      recurs,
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
  const messages = MESSAGES.map(([subscriber_id, ago, channel, body, delivered], i) => ({
    id: i + 1,
    subscriber_id,
    channel,
    body,
    delivered,
    day: day(ago),
  })).reverse();
  for (const { day: made, subscriber_id, amount } of payments.slice(-6))
    log(
      'payment',
      `${nameOf(subscriber_id)} paid ${money(amount)}`,
      undefined,
      at(daysBetween(made, day())),
    );

  return {
    business,
    config,
    packages,
    nodes,
    subscribers,
    invoices,
    payments,
    takenBack,
    suspensions,
    installations,
    faults,
    units,
    deposits,
    expenses,
    templates,
    messages,
    audit,
    log,
    priceOf,
    nameOf,
    generate,
    invoicesOf,
    paymentsOf,
    balanceOf,
    openOf,
    daysOverdue,
    daysPastGrace,
    pastGrace,
    suspend,
    resume,
    /** A moment as people write it. */
    moment: (when: string) => `${dated(dayOf(new Date(when)))} ${formatTime(when)}`,
  };
}
