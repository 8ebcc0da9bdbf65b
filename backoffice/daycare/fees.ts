/*
 * Answers the calls about what parents owe: balances, payments, aged debts, term invoices and
 * instalment plans. Balances come from accountOf and the open part of each invoice from
 * invoicesOf, so the lists here are worked out on each call and hold no totals of their own. Money
 * is written through pay and bill, while a new plan goes straight into plans and gets its status
 * from instalmentsOf when listed.
 */
import { daysBetween, formatDay } from '../../src/kit/format';
import { daycareChildren, daycareTerms } from '../../src/verticals/daycare/calls';
import {
  daycareInstalmentCreate,
  daycareInstalments,
  daycareInvoices,
  daycareOutstanding,
  daycarePayment,
  daycareSummary,
} from '../../src/verticals/daycare/fees/calls';
import { byId, day, dayAt, nextId, now, on, refuse, sum, totalOf } from '../practice';
import { named } from './door';
import { instalmentsOf, type Records } from './records';

/** What all children together still owe. What one has paid ahead is no help to another. */
export const outstanding = ({ children, invoicesOf }: Records) =>
  sum(children, ({ id }) => totalOf(invoicesOf(id), ({ open }) => open));

/**
 * Must run from the most days to the fewest, since find takes the first that fits: 65 days fail
 * 90, pass 60 and give '2months'. With the 0 entry first, every debt would be 'current'.
 */
const BUCKETS = [
  { days: 90, name: 'term_plus' },
  { days: 60, name: '2months' },
  { days: 30, name: '1month' },
  { days: 0, name: 'current' },
];

export function fees(records: Records) {
  const { rooms, terms, children, payments, plans } = records;
  const { childOf, called, accountOf, invoicesOf, bill, pay, note } = records;

  // accountOf is spread first, so the child's own id, name and parent fields win if both have
  // them.
  const account = (child: (typeof children)[number]) => ({
    ...accountOf(child),
    id: child.id,
    name: child.name,
    parent_name: child.parent_name,
    parent_phone: child.parent_phone,
  });

  return [
    on(daycareSummary, () => ({ total_outstanding: outstanding(records) })),
    on(daycareChildren, () => ({ children: children.map(account) })),
    on(daycarePayment, ({ child_id, amount, method }, who) => {
      const child = childOf(child_id);
      // Written as a negated test so that NaN is refused as well as 0 and negative amounts; amount
      // <= 0 would let NaN through.
      if (!(amount > 0)) refuse('Enter an amount above 0');
      // Has to come before accountOf in the answer, as new_balance is read after the payment.
      pay({ child_id: child.id, amount, method }, who.name);
      return { child_name: child.name, new_balance: accountOf(child).balance };
    }),
    on(daycareOutstanding, () => ({
      children: children
        .map(account)
        .filter(({ balance }) => balance > 0)
        .map(debt => {
          // Passes undefined on, so a child with no payment at all gets no days_since_payment
          // instead of a false 0.
          const age = (one?: { at: string }) => one && daysBetween(dayAt(one.at), day());
          // The first invoice with something open sets the age, so the bucket depends on the order
          // invoicesOf gives. With none open the age is 0, which falls into 'current'.
          const owed = age(invoicesOf(debt.id).find(({ open }) => open)) ?? 0;
          return {
            ...debt,
            aging_bucket: BUCKETS.find(({ days }) => owed >= days)?.name,
            days_since_payment: age(payments.findLast(({ child_id }) => child_id === debt.id)),
          };
        }),
    })),

    on(daycareTerms, () => terms.map(({ id, name }) => ({ id, name }))),
    on(daycareInvoices, ({ list_only, term_id, class_room }, who) => {
      let created = 0;
      if (!list_only) {
        const term = byId(terms, term_id, 'term');
        const room = class_room && byId(rooms, class_room, 'room').name;
        // The filter also does the work: bill runs for each child of the chosen room, or for all
        // when none is chosen, since child.room then equals itself. && keeps it from running for
        // other rooms. If 6 children fit and bill gives a false result for 2, created is 4.
        created = children.filter(
          child => (room || child.room) === child.room && bill(child, term.id),
        ).length;
        // One log line stands for the whole batch, and none is written when nothing was billed.
        if (created) note('Invoices', who.name);
      }
      return {
        created,
        terms: terms.map(({ id, name }) => ({ id, name })),
        rooms: rooms.map(({ id, name }) => ({ id, name })),
        invoices: children
          .flatMap(child =>
            invoicesOf(child.id).map(({ id, at, amount, open }) => ({
              id,
              child_name: called(child),
              room: child.room || 'Unassigned',
              date: formatDay(at),
              amount,
              status: open === 0 ? 'paid' : open < amount ? 'partial' : 'unpaid',
            })),
          )
          .sort((a, b) => b.id - a.id),
      };
    }),

    on(daycareInstalments, () => ({
      plans: plans
        .map(plan => {
          const { status, instalments } = instalmentsOf(records, plan);
          return {
            id: plan.id,
            child_name: called(childOf(plan.child_id)),
            total_amount: plan.total,
            status,
            instalments,
          };
        })
        .reverse(),
      children: children.map(named),
    })),
    on(daycareInstalmentCreate, entry => {
      const child = childOf(entry.child_id);
      if (!(entry.total_amount > 0)) refuse('Enter an amount above 0');
      // Only the terms of the plan are kept; the single instalments are derived from them on
      // listing.
      plans.push({
        id: nextId(plans),
        child_id: child.id,
        total: entry.total_amount,
        count: entry.instalment_count,
        first: entry.first_due_date,
        at: now(),
      });
      return {};
    }),
  ];
}
