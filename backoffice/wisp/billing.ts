/*
 * Answers the calls on invoices, payments, arrears and suspensions of an internet provider. Both
 * functions work on the same records, so a payment taken by one changes who owes in the other. The
 * balance ties them together: above 0 a subscriber is in arrears, below 0 he has credit.
 * Suspending is limited to those past the grace period, and a payment that clears the balance can
 * lift a suspension again.
 */
import { daysBetween, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/wisp/billing/calls';
import { byId, day, during, nextId, on, refuse, sum, totalOf } from '../practice';
import { newest, type Records, since } from './records';
import { collection, invoicesFor } from './subscribers';

/** What subscribers are billed, and what they pay. */
export function billingAnswers(records: Records) {
  const { subscribers, payments, suspensions, invoices, config, log } = records;
  const { balanceOf, nameOf } = records;
  return [
    on(calls.wispInvoices, () => invoicesFor(records, subscribers)),
    on(calls.wispInvoicesGenerate, (_, who) => {
      // An invoice whose period ends today or later covers today, so running this twice in one
      // period adds no second invoice for it.
      const isBilled = (id: number) => records.invoicesOf(id).some(one => one.period_end >= day());
      for (const one of subscribers)
        if (one.service_status === 'active' && !isBilled(one.id)) records.bill(one);
      log('invoice', 'Invoices made', who.name);
      return {};
    }),
    on(calls.wispCreditNotes, () => {
      const notes = newest(invoices.filter(one => one.cancelled));
      return {
        count: notes.length,
        total: totalOf(notes),
        credit_notes: notes.map(one => ({
          ...one,
          subscriber: nameOf(one.subscriber_id),
          total: one.amount,
        })),
      };
    }),
    on(calls.wispPayment, ({ uuid: _, ...entry }, who) => {
      const one = byId(subscribers, entry.subscriber_id, 'subscriber');
      if (!(entry.amount > 0)) refuse('The amount must be above 0');
      payments.push({ ...entry, id: nextId(payments), date: day() });
      log('payment', `${one.name} paid ${money(entry.amount)}`, who.name);
      const isOff = one.service_status === 'suspended_payment';
      // The payment is stored above, before balanceOf is read, so that it can count. Somebody who
      // owes 2500 and pays 1000 stays off; only a suspension for non-payment is lifted, and no
      // other status is touched.
      if (isOff && config.wisp_auto_resume_on_payment && balanceOf(one.id) <= 0) {
        one.service_status = 'active';
        // Takes the last entry in the list, so new suspensions must be added at the end. If there
        // is none, the date goes into a throwaway object.
        const last = suspensions.findLast(({ subscriber_id }) => subscriber_id === one.id);
        Object.assign(last ?? {}, { resumed_date: day() });
      }
      return {};
    }),
    on(calls.wispCollectionRate, () => collection(records)),
    on(calls.wispReceipts, ({ period }) => {
      const receipts = newest(during(payments, since(period)));
      return {
        total: totalOf(receipts),
        count: receipts.length,
        receipts: receipts.map(one => ({ ...one, subscriber: nameOf(one.subscriber_id) })),
      };
    }),
    on(calls.wispCredits, () => {
      // Credit is a negative balance with the sign turned: -500 is shown as 500.
      const credits = subscribers
        .filter(one => balanceOf(one.id) < 0)
        .map(one => ({
          ...one,
          total_paid: totalOf(records.paymentsOf(one.id)),
          credit: -balanceOf(one.id),
        }));
      return { count: credits.length, total_credit: sum(credits, one => one.credit), credits };
    }),
  ];
}

/** Who owes, and is cut off for it. */
export function arrearsAnswers(records: Records) {
  const { subscribers, suspensions, suspend, log } = records;
  const { balanceOf, nameOf, daysOverdue, pastGrace } = records;
  // Works on copies with the balance added, so sorting the largest debt first leaves the
  // subscribers' own order alone.
  const owing = () =>
    subscribers
      .map(one => ({ ...one, amount_owed: balanceOf(one.id) }))
      .filter(one => one.amount_owed > 0)
      .sort((a, b) => b.amount_owed - a.amount_owed);

  return [
    on(calls.wispArrears, () =>
      owing().map(one => ({
        ...one,
        package_name: byId(records.packages, one.package_id).name,
        last_payment: newest(records.paymentsOf(one.id))[0]?.date,
      })),
    ),
    on(calls.wispAging, () => {
      // Age counts full 30 days: 29 days give 0, 30 give 1, and 95 give 3. Higher ages are capped
      // at 3 below and share the last group.
      const open = owing().map(one => ({ ...one, age: Math.floor(daysOverdue(one.id) / 30) }));
      const [current = [], m1 = [], m2 = [], older = []] = [0, 1, 2, 3].map(age =>
        open.filter(one => Math.min(3, one.age) === age),
      );
      const owedBy = (list: typeof open) => totalOf(list, one => one.amount_owed);
      return {
        current: owedBy(current),
        m1: owedBy(m1),
        m2: owedBy(m2),
        m3plus: owedBy(older),
        total: owedBy(open),
        counts: {
          Current: current.length,
          '1 month': m1.length,
          '2 months': m2.length,
          '3+ months': older.length,
        },
      };
    }),
    on(calls.wispPromises, () => {
      // A promise drops out once nothing is owed, and the ids are numbered afresh after that. An
      // ago of -2 lies ahead and gives 0 days overdue, while 3 gives 3.
      const promises = PROMISES.filter(([id]) => balanceOf(id) > 0).map(([id, ago], i) => ({
        id: i + 1,
        subscriber_id: id,
        subscriber: nameOf(id),
        phone: byId(subscribers, id).phone,
        promised_date: day(ago),
        amount: balanceOf(id),
        days_overdue: Math.max(0, ago),
      }));
      return {
        open_count: promises.length,
        overdue_count: promises.filter(one => one.days_overdue).length,
        promised_total: totalOf(promises),
        promises,
      };
    }),
    on(calls.wispSuspendList, () =>
      pastGrace().map(one => ({
        ...one,
        amount_owed: balanceOf(one.id),
        days_overdue: daysOverdue(one.id),
        days_past_grace: daysOverdue(one.id) - records.config.wisp_grace_period_days,
      })),
    ),
    on(calls.wispSuspend, ({ id, reason }, who) => {
      const one = byId(subscribers, id, 'subscriber');
      // Checked again here, as a payment may have come in since the list was shown. includes
      // compares objects by identity, so pastGrace has to hand out the subscribers themselves and
      // not copies.
      if (!pastGrace().includes(one)) refuse(`${one.name} is not past the grace period any more`);
      suspend(one, reason);
      log('suspension', `${one.name} suspended`, who.name);
      return {};
    }),
    on(calls.wispSuspendBulk, ({ subscriber_ids }, who) => {
      // Ids that are not past the grace period are skipped without a refusal; suspended_count
      // tells how many were really suspended.
      const late = pastGrace().filter(one => subscriber_ids.includes(one.id));
      for (const one of late) suspend(one, 'non_payment');
      log('suspension', `${late.length} suspended`, who.name);
      return { suspended_count: late.length };
    }),
    on(calls.wispSuspensions, () => ({
      count: suspensions.length,
      still_suspended: suspensions.filter(one => !one.resumed_date).length,
      suspensions: newest(suspensions).map(one => ({
        ...one,
        subscriber: nameOf(one.subscriber_id),
        suspended_date: one.date,
        days_suspended: daysBetween(one.date, one.resumed_date ?? day()),
      })),
    })),
  ];
}

/** Who promised to pay, and how many days ago that was to be. */
const PROMISES: [number, number][] = [
  [4, -2],
  [14, 3],
];
