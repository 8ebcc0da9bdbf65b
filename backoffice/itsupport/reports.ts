import { daysBetween } from '../../src/kit/format';
import * as calls from '../../src/verticals/itsupport/calls';
import { cents, day, on, percent, sum } from '../practice';
import { type Records, SLA } from './records';
import { totalOf } from './views';

/** What the desk earned in the last thirty days, and what is overdue. */
export function reports({ clients, services, tickets, invoices, client }: Records) {
  const overdue = () =>
    invoices
      .filter(({ paid }) => !paid)
      .map(({ client_id, total, due }) => ({
        client_name: client(client_id).name,
        amount: total,
        days_overdue: daysBetween(due, day()),
      }))
      .filter(({ days_overdue }) => days_overdue > 0)
      .sort((a, b) => b.days_overdue - a.days_overdue);
  const recent = () => invoices.filter(({ date }) => date > day(30));
  const ticketOf = ({ ticket_id }: { ticket_id?: number }) =>
    tickets.find(({ id }) => id === ticket_id);
  const serviceOf = (invoice: { ticket_id?: number }) =>
    services.find(({ id }) => id === ticketOf(invoice)?.service_id);

  /** What was billed, in groups, the most first. */
  const revenueBy = (
    groups: { name: string; isIn: (invoice: (typeof invoices)[number]) => unknown }[],
  ) =>
    groups
      .map(({ name, isIn }) => {
        const mine = recent().filter(isIn);
        const revenue = totalOf(mine);
        return { name, revenue, pct: percent(revenue, totalOf(recent())), mine };
      })
      .filter(({ revenue }) => revenue)
      .sort((a, b) => b.revenue - a.revenue);

  return [
    on(calls.itRevenueClient, () => ({
      total: totalOf(recent()),
      clients: revenueBy(
        clients.map(({ id, name }) => ({ name, isIn: ({ client_id }) => client_id === id })),
      ).map(({ mine, ...row }) => ({ ...row, tickets: mine.filter(ticketOf).length })),
    })),
    on(calls.itRevenueService, () => ({
      services: revenueBy([
        ...services.map(one => ({
          name: one.name,
          isIn: (invoice: { ticket_id?: number }) => serviceOf(invoice) === one,
        })),
        { name: 'Support contracts', isIn: ({ contract_id }) => contract_id },
        { name: 'Hours', isIn: invoice => !invoice.contract_id && !serviceOf(invoice) },
      ]).map(({ mine, ...row }) => ({ ...row, count: mine.length })),
    })),
    on(calls.itPnl, () => {
      const fromContracts = recent().filter(
        invoice => invoice.contract_id || ticketOf(invoice)?.contract_id,
      );
      const revenue = totalOf(recent());
      const contract_revenue = totalOf(fromContracts);
      const parts_cost = cents(sum(recent(), invoice => serviceOf(invoice)?.parts));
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
      const collected = totalOf(recent().filter(({ paid }) => paid));
      return { billed, collected, rate_pct: percent(collected, billed) };
    }),
    on(calls.itSla, () => {
      const done = tickets.filter(({ resolved_at }) => resolved_at && resolved_at > day(30));
      const within = (i: 0 | 1, end: 'started_at' | 'resolved_at') => {
        const met = done.filter(one => {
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
    on(calls.itArrears, () => {
      const late = overdue();
      return { total: cents(sum(late, ({ amount }) => amount)), overdue: late };
    }),
    on(calls.itArrearsAging, () => {
      const from = (more: number, upTo = Number.POSITIVE_INFINITY) =>
        cents(
          sum(overdue(), ({ days_overdue: days, amount }) =>
            days > more && days <= upTo ? amount : 0,
          ),
        );
      return {
        buckets: { current: from(0, 30), d30: from(30, 60), d60: from(60, 90), d90: from(90) },
      };
    }),
  ];
}
