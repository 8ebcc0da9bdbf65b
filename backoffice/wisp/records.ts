import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, formatTime } from '../../src/kit/format';
import type { PaymentEntry, Period } from '../../src/verticals/wisp/billing/calls';
import type { Node, Unit } from '../../src/verticals/wisp/network/calls';
import type { ExpenseEntry, Profile, Rules } from '../../src/verticals/wisp/office/calls';
import type { Package, TemplateEntry } from '../../src/verticals/wisp/subscribers/calls';
import {
  type Profile as Business,
  byId,
  cents,
  day,
  nextId,
  now,
  openOf,
  startOf,
  totalOf,
} from '../practice';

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
  connection_date?: string;
}

interface Invoice {
  id: number;
  subscriber_id: number;
  /** When it was made, which is when it is due. */
  date: string;
  period_start: string;
  period_end: string;
  amount: number;
  cancelled?: boolean;
}

interface Payment extends Omit<PaymentEntry, 'uuid'> {
  id: number;
  date: string;
  auto_matched?: boolean;
}

interface Suspension {
  id: number;
  subscriber_id: number;
  date: string;
  reason: string;
  resumed_date?: string;
}

interface Installation {
  id: number;
  subscriber_id: number;
  requested_date: string;
  status: string;
  fee_amount: number;
  scheduled_date?: string;
  staff_id: number;
}

export interface Expense extends Omit<ExpenseEntry, 'supplier'> {
  id: number;
  date: string;
  supplier?: string;
  recurring_period?: string;
}

export interface Fault {
  id: number;
  subscriber_id: number;
  /** Who mends it. */
  staff_id: number;
  /** When it was reported, and how many days it took. */
  date: string;
  took?: number;
  status: string;
  description: string;
}

export interface Message {
  id: number;
  subscriber_id: number;
  date: string;
  channel: string;
  lost?: 'yes';
  body: string;
}

/** A record as the history has it: so many days ago. */
export type Past<T> = Omit<T, 'id' | 'date'> & { ago: number };

export const newest = <T extends { date: string }>(list: readonly T[]) =>
  [...list].reverse().sort((a, b) => b.date.localeCompare(a.date));

/** The first day of a period that a screen asks for. */
export const since = (period: Period) => (period === 'all' ? '' : startOf(period));

/** Rows with an id, and their day. */
export const filed = <T extends { ago: number }>(rows: readonly T[]) =>
  rows.map(({ ago, ...one }, i) => ({ ...one, id: i + 1, date: day(ago) }));

export function openRecords(staff: Person[], business: Business) {
  const config: Omit<Profile, keyof Business> & Rules = {
    owner_name: staff[0]?.name ?? '',
    wisp_paybill_number: '522900',
    wisp_receipt_header: 'Kikuyu Wireless Internet Services',
    wisp_sms_sender_id: 'KIKUYUNET',
    // The newest invoices went out some days ago, whatever day it is today.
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
  const subscribers: Subscriber[] = [];
  const invoices: Invoice[] = [];
  const payments: Payment[] = [];
  const suspensions: Suspension[] = [];
  const installations: Installation[] = [];
  const packages: Package[] = [];
  const audit: { what: string; when: string; kind: string; who?: string }[] = [];

  /** The first day of this billing period, or of one some periods before. */
  const periodStart = (ago = 0) => {
    const days = config.wisp_billing_cycle_day - 1;
    const hasBegun = addDays(startOf('month'), days) <= day();
    return addDays(startOf('month', (hasBegun ? 0 : -1) - ago), days);
  };
  const bill = ({ id, package_id }: Subscriber, ago = 0, date = day()) =>
    invoices.push({
      id: nextId(invoices),
      subscriber_id: id,
      date,
      period_start: periodStart(ago),
      period_end: addDays(periodStart(ago - 1), -1),
      amount: byId(packages, package_id).monthly_price,
    });
  const suspend = (subscriber: Subscriber, reason: string, date = day()) => {
    subscriber.service_status = 'suspended_payment';
    suspensions.push({ id: nextId(suspensions), subscriber_id: subscriber.id, date, reason });
  };
  const log = (kind: string, what: string, who?: string, when = `${day()} ${formatTime(now())}`) =>
    audit.unshift({ what, when, kind, who });

  const invoicesOf = (id: number) =>
    invoices.filter(one => one.subscriber_id === id && !one.cancelled);
  const paymentsOf = (id: number) => payments.filter(one => one.subscriber_id === id);
  const balanceOf = (id: number) => cents(totalOf(invoicesOf(id)) - totalOf(paymentsOf(id)));
  const openBills = (id: number) => openOf(invoicesOf(id), totalOf(paymentsOf(id)));
  const daysOverdue = (id: number) => {
    const oldest = openBills(id).find(({ open }) => open);
    return oldest ? daysBetween(oldest.date, day()) : 0;
  };
  return {
    business,
    config,
    subscribers,
    invoices,
    payments,
    suspensions,
    installations,
    packages,
    audit,
    nodes: [] as Omit<Required<Node>, 'subscriber_count'>[],
    units: [] as Unit[],
    faults: [] as Fault[],
    expenses: [] as Expense[],
    messages: [] as Message[],
    templates: [] as (TemplateEntry & { id: number })[],
    periodStart,
    bill,
    suspend,
    log,
    nameOf: (id: number) => byId(subscribers, id, 'subscriber').name,
    invoicesOf,
    paymentsOf,
    balanceOf,
    openBills,
    daysOverdue,
    /** Who may be cut off: nobody who has paid, and nobody who is off already. */
    pastGrace: () =>
      subscribers.filter(
        one =>
          one.service_status === 'active' && daysOverdue(one.id) > config.wisp_grace_period_days,
      ),
  };
}

export type Records = ReturnType<typeof openRecords>;
