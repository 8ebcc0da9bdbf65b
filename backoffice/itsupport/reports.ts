/*
 * Works out revenue, profit, collection, promised times and arrears from the live tables at each
 * call. Revenue goes by the day an invoice was issued, whether or not it is paid, and the revenue,
 * profit and collection answers share one thirty-day window. The arrears have no such window and
 * reach back to the oldest unpaid invoice.
 */
import { daysBetween } from '../../src/kit/format';
import * as calls from '../../src/verticals/itsupport/calls';
import { cents, day, on, percent, sum } from '../practice';
import { type Records, SLA, totalOf } from './records';

/** What the desk earned in the last thirty days, and what is overdue. */
export function reports({ contracts, tickets, invoices, client, serviceOf }: Records) {
  // Strictly past due, the longest overdue first; an invoice due today is left out.
  const overdue = () =>
    invoices
      .filter(({ paid, due }) => !paid && due < day())
      .map(({ client_id, total, due }) => ({
        client_name: client(client_id).name,
        amount: total,
        days_overdue: daysBetween(due, day()),
      }))
      .sort((a, b) => b.days_overdue - a.days_overdue);
  type Invoice = (typeof invoices)[number];
  // The bound is exclusive: an invoice of 29 days ago counts, one of exactly 30 days ago does not.
  const recent = () => invoices.filter(({ date }) => date > day(30));
  // Undefined for a fee invoice and for a ticket billed by the hour; itRevenueService tells the
  // two apart by ticket_id.
  const serviceIn = ({ ticket_id }: Invoice) =>
    serviceOf(tickets.find(({ id }) => id === ticket_id));

  /** What was billed to each client or for each service, the most first. */
  const revenueBy = <Group>(groupOf: (invoice: Invoice) => Group) =>
    [...new Set(recent().map(groupOf))]
      .map(group => {
        // Groups are compared by identity, so groupOf must return a plain value such as an id or a
        // name, not a new object.
        const mine = recent().filter(one => groupOf(one) === group);
        const revenue = totalOf(mine);
        return { group, revenue, pct: percent(revenue, totalOf(recent())), mine };
      })
      .sort((a, b) => b.revenue - a.revenue);

  return [
    on(calls.itRevenueClient, () => ({
      total: totalOf(recent()),
      clients: revenueBy(({ client_id }) => client_id).map(({ group, mine, ...row }) => ({
        ...row,
        name: client(group).name,
        tickets: mine.filter(({ ticket_id }) => ticket_id).length,
      })),
    })),
    on(calls.itRevenueService, () => ({
      services: revenueBy(
        one => serviceIn(one)?.name ?? (one.ticket_id ? 'Hours' : 'Support contracts'),
      ).map(({ group: name, mine, ...row }) => ({ ...row, name, count: mine.length })),
    })),
    on(calls.itPnl, () => {
      const revenue = totalOf(recent());
      // Goes by client, not by kind of invoice: the 3750 for ticket 13 counts here because client
      // 1 has a contract. The starting books give 64500 in fees + 3750 = 68250.
      const contract_revenue = totalOf(
        recent().filter(one => contracts.some(({ client_id }) => client_id === one.client_id)),
      );
      const parts_cost = sum(recent(), one => serviceIn(one)?.parts);
      return {
        revenue,
        contract_revenue,
        walkin_revenue: cents(revenue - contract_revenue),
        parts_cost,
        net: cents(revenue - parts_cost),
      };
    }),
    on(calls.itCollection, () => {
      const billed = totalOf(recent());
      // Payments towards invoices issued in the window; money received lately for an older invoice
      // is not in it.
      const collected = totalOf(recent().filter(({ paid }) => paid));
      return { billed, collected, rate_pct: percent(collected, billed) };
    }),
    on(calls.itSla, () => {
      // An unresolved ticket gets the empty string, which sorts before any date, and so drops out.
      const done = tickets.filter(({ resolved_at = '' }) => resolved_at > day(30));
      const within = (i: 0 | 1, end: 'started_at' | 'resolved_at') => {
        const met = done.filter(one => {
          // Milliseconds to hours. A missing moment parses to NaN, which fails the comparison and
          // counts as not met. Ticket 12 waited 3 hours at high priority, where the limit is 2,
          // and misses it.
          const hours = (Date.parse(one[end] ?? '') - Date.parse(one.created_at)) / 3_600_000;
          return hours <= SLA[one.priority][i];
        });
        return percent(met.length, done.length);
      };
      return {
        total: done.length,
        response_pct: within(0, 'started_at'),
        resolution_pct: within(1, 'resolved_at'),
      };
    }),
    on(calls.itArrears, () => ({
      total: cents(sum(overdue(), ({ amount }) => amount)),
      overdue: overdue(),
    })),
    on(calls.itArrearsAging, () => {
      // The lower bound is exclusive and the upper inclusive, so 30 days falls into d30 and 31
      // into d60, and no invoice is counted twice. The bucket named current takes what is more
      // than 90 days late.
      const from = (more: number, upTo = Number.POSITIVE_INFINITY) =>
        cents(
          sum(overdue(), ({ days_overdue: days, amount }) =>
            days > more && days <= upTo ? amount : 0,
          ),
        );
      return {
        buckets: { d30: from(0, 30), d60: from(30, 60), d90: from(60, 90), current: from(90) },
      };
    }),
  ];
}
