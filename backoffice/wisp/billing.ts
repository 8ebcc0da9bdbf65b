import { daysBetween, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/wisp/billing/calls';
import { byId, day, nextId, on, refuse, sum, totalOf } from '../practice';
import { dated, isSince, newest, type Records } from './records';
import { collection, invoiceRow } from './subscribers';

/** How old the oldest part of a debt is. */
const BUCKETS = ['Current', '1 month', '2 months', '3+ months'];

/** What subscribers are billed, and what they pay. */
export function billingAnswers(records: Records) {
  const { subscribers, payments, takenBack, invoices, suspensions, log } = records;
  const { balanceOf, nameOf, openBills } = records;
  return [
    on(calls.wispInvoices, () =>
      newest(subscribers.flatMap(one => openBills(one.id))).map(one => ({
        ...invoiceRow(one),
        subscriber_name: nameOf(one.subscriber_id),
      })),
    ),
    on(calls.wispInvoicesGenerate, (_, who) => {
      const created = records.generate();
      if (created) log('invoice', `${created} invoices made`, who.name);
      return { created };
    }),
    on(calls.wispCreditNotes, () => {
      const notes = newest(invoices.filter(one => one.cancelled));
      return {
        count: notes.length,
        total: totalOf(notes),
        credit_notes: notes.map(({ id, subscriber_id, start, end, amount }) => ({
          id,
          subscriber_id,
          subscriber: nameOf(subscriber_id),
          period_start: dated(start),
          period_end: dated(end),
          total: amount,
        })),
      };
    }),
    on(calls.wispPayment, ({ uuid: _, ...entry }, who) => {
      const one = byId(subscribers, entry.subscriber_id, 'subscriber');
      if (!(entry.amount > 0)) refuse('The amount must be above 0');
      const id = nextId([...payments, ...takenBack]);
      payments.push({ ...entry, id, day: day() });
      log('payment', `${one.name} paid ${money(entry.amount)}`, who.name);
      const isOff = one.service_status === 'suspended_payment';
      if (isOff && records.config.wisp_auto_resume_on_payment && balanceOf(one.id) <= 0)
        records.resume(one, undefined, id);
      return {};
    }),
    on(calls.wispPaymentBack, ({ payment_id }, who) => {
      if (takenBack.some(one => one.id === payment_id)) refuse('This was taken back already');
      const payment = byId(payments, payment_id, 'payment');
      payments.splice(payments.indexOf(payment), 1);
      takenBack.push(payment);
      const one = byId(subscribers, payment.subscriber_id);
      log('payment', `${money(payment.amount)} from ${one.name} taken back`, who.name);
      const hasResumed = suspensions.some(one => one.payment_id === payment_id);
      if (hasResumed && one.service_status === 'active' && balanceOf(one.id) > 0)
        records.suspend(one, 'non_payment', day(), who.name);
      return {};
    }),
    on(calls.wispCollectionRate, () => collection(records)),
    on(calls.wispReceipts, ({ period }) => {
      const receipts = newest(payments.filter(isSince(period)));
      return {
        total: totalOf(receipts),
        count: receipts.length,
        receipts: receipts.map(({ day, auto: _, ...one }) => ({
          ...one,
          subscriber: nameOf(one.subscriber_id),
          date: dated(day),
        })),
      };
    }),
    on(calls.wispCredits, () => {
      const credits = subscribers
        .filter(one => balanceOf(one.id) < 0)
        .map(({ id, name, phone }) => ({
          id,
          name,
          phone,
          total_paid: totalOf(records.paymentsOf(id)),
          credit: -balanceOf(id),
        }));
      return { count: credits.length, total_credit: sum(credits, one => one.credit), credits };
    }),
  ];
}

/** Who owes, and is cut off for it. */
export function arrearsAnswers(records: Records) {
  const { subscribers, suspensions, balanceOf, nameOf, openBills, pastGrace } = records;
  const owing = () =>
    subscribers
      .filter(one => balanceOf(one.id) > 0)
      .sort((a, b) => balanceOf(b.id) - balanceOf(a.id));
  const packageOf = (id: number) => byId(records.packages, id).name;

  return [
    on(calls.wispArrears, () =>
      owing().map(({ id, name, phone, package_id }) => ({
        id,
        name,
        phone,
        package_name: packageOf(package_id),
        amount_owed: balanceOf(id),
        last_payment: dated(newest(records.paymentsOf(id))[0]?.day) || undefined,
      })),
    ),
    on(calls.wispAging, () => {
      const ageOf = (made: string) => Math.min(3, Math.floor(daysBetween(made, day()) / 30));
      const open = owing().flatMap(one => openBills(one.id).filter(invoice => invoice.open));
      const [current = 0, m1 = 0, m2 = 0, m3plus = 0] = BUCKETS.map((_, i) =>
        sum(
          open.filter(one => ageOf(one.day) === i),
          one => one.open,
        ),
      );
      const oldest = owing().map(one => Math.min(3, Math.floor(records.daysOverdue(one.id) / 30)));
      return {
        current,
        m1,
        m2,
        m3plus,
        total: current + m1 + m2 + m3plus,
        counts: Object.fromEntries(
          BUCKETS.map((name, i) => [name, oldest.filter(age => age === i).length]),
        ),
      };
    }),
    on(calls.wispPromises, () => {
      const promises = PROMISES.filter(([id]) => balanceOf(id) > 0).map(([id, ago], i) => {
        const { name, phone } = byId(subscribers, id);
        return {
          id: i + 1,
          subscriber_id: id,
          subscriber: name,
          phone,
          promised_date: dated(day(ago)),
          amount: balanceOf(id),
          days_overdue: Math.max(0, ago),
        };
      });
      return {
        open_count: promises.length,
        overdue_count: promises.filter(one => one.days_overdue).length,
        promised_total: totalOf(promises),
        promises,
      };
    }),
    on(calls.wispSuspendList, () =>
      pastGrace().map(({ id, name, phone }) => ({
        id,
        name,
        phone,
        amount_owed: balanceOf(id),
        days_overdue: records.daysOverdue(id),
        days_past_grace: records.daysPastGrace(id),
      })),
    ),
    on(calls.wispSuspend, ({ id, reason }, who) => {
      const one = byId(subscribers, id, 'subscriber');
      if (!pastGrace().includes(one)) refuse(`${one.name} is not past the grace period any more`);
      records.suspend(one, reason, day(), who.name);
      return {};
    }),
    on(calls.wispSuspendBulk, ({ subscriber_ids }, who) => {
      const late = pastGrace().filter(one => subscriber_ids.includes(one.id));
      for (const one of late) records.suspend(one, 'non_payment', day(), who.name);
      return { suspended_count: late.length };
    }),
    on(calls.wispSuspensions, () => ({
      count: suspensions.length,
      still_suspended: subscribers.filter(one => one.service_status === 'suspended_payment').length,
      suspensions: newest(suspensions).map(({ resumed, ...one }) => ({
        id: one.id,
        subscriber_id: one.subscriber_id,
        subscriber: nameOf(one.subscriber_id),
        suspended_date: dated(one.day),
        reason: one.reason,
        days_suspended: daysBetween(one.day, resumed ?? day()),
        resumed_date: dated(resumed) || undefined,
      })),
    })),
  ];
}

/** Who promised to pay, and how many days ago that was to be. */
const PROMISES: [number, number][] = [
  [4, -2],
  [14, 3],
];
