/*
 * Works out what events earned and cost, from the same tickets, gates and expenses the sales
 * wrote. The first group answers for single events, closed gates and staff; the second builds one
 * report line per event and narrows it for attendance, revenue and history. Nothing is stored, so
 * a figure changes as soon as a ticket is sold or scanned. Invited guests stay out of the sales
 * figures but count among the scans of the staff.
 */
import { formatDay, formatMoment } from '../../src/kit/format';
import * as calls from '../../src/verticals/ticket/calls';
import { cents, on, percent, sum, totalOf } from '../practice';
import { ofType, paid, type Records, scanned, type Ticket } from './records';

/** What an event earns and costs, at which gate and by whom. */
export function moneyAnswers(records: Records) {
  const { staff, gates, tickets, eventWith, gateLine, soldAt } = records;
  return [
    on(calls.ticketMoney, ({ event_id }) => {
      const { types, sold, figures, ...own } = eventWith(event_id);
      const by = (method: calls.Method) => paid(sold.filter(one => one.payment_method === method));
      const taken = (list: readonly Ticket[]) => ({ count: list.length, revenue: paid(list) });
      // Advance sales carry no gate, nor do walk-ins at an event without gates. Their extra row
      // lets the rows by gate add up to the total revenue; it is left out when there are none.
      const elsewhere = sold.filter(one => !one.gate_id);
      return {
        total_revenue: figures.revenue,
        net: figures.net,
        by_method: { cash: by('cash'), mpesa: by('mpesa') },
        by_type: types.map(type => ({ type_name: type.name, ...taken(ofType(sold, type)) })),
        by_gate: [
          ...own.gates.map(gate => ({
            gate_name: gate.name,
            ...taken(soldAt(gate)),
            variance: gateLine(gate).variance,
          })),
          ...(elsewhere.length ? [{ gate_name: 'Not at a gate', ...taken(elsewhere) }] : []),
        ],
      };
    }),
    on(calls.ticketProfit, ({ event_id }) => {
      const { figures, expenses } = eventWith(event_id);
      // The margin is the share of revenue left as net, after the expenses of the event.
      return { ...figures, margin_pct: percent(figures.net, figures.revenue), expenses };
    }),
    on(calls.ticketVariance, () => ({
      variances: gates
        .flatMap(({ id, event_id, name, closed }) => (closed ? { id, event_id, name, closed } : []))
        .sort((a, b) => b.closed.at.localeCompare(a.closed.at))
        .map(({ id, event_id, name, closed }) => ({
          id,
          event_name: eventWith(event_id).event.name,
          gate_name: name,
          cash_expected: closed.expected,
          cash_counted: closed.counted,
          variance: cents(closed.counted - closed.expected),
          closed_at: formatMoment(closed.at),
          closed_by: closed.by,
        })),
    })),
    on(calls.ticketStaffEarnings, () => ({
      staff: staff
        .map(({ id, name }) => {
          // Guest tickets are no sales, yet scanning one is work done at the event. An event where
          // someone both sold and scanned is counted once through the Set, and staff without any
          // event are dropped from the list.
          const sold = tickets.filter(one => one.seller === id && one.sale_type !== 'comp');
          const scans = tickets.filter(one => one.scan?.by === id);
          return {
            staff_id: id,
            staff_name: name,
            events_worked: new Set([...sold, ...scans].map(one => one.event_id)).size,
            tickets_sold: sold.length,
            scans: scans.length,
            revenue_handled: paid(sold),
          };
        })
        .filter(({ events_worked }) => events_worked),
    })),
  ];
}

/** How the events went, the newest first. */
export function reportAnswers({ events, eventWith }: Records) {
  // The events are copied before sorting, because sort works in place and would reorder the shared
  // table. Comparing the dates as text is enough, since they begin with the year.
  const report = () =>
    [...events]
      .sort((a, b) => b.date_start.localeCompare(a.date_start))
      .map(event => {
        const { sold, figures } = eventWith(event.id);
        // The show rate compares sold tickets with those of them that were scanned: 30 of 40 make
        // 75 percent. Admitted guests do not raise it.
        const came = scanned(sold).length;
        // The count of sold tickets goes out under two names, sold and tickets; the revenue call
        // below filters and sums by the second.
        return {
          ...event,
          ...figures,
          sold: sold.length,
          tickets: sold.length,
          scanned: came,
          show_rate_pct: percent(came, sold.length),
          date: formatDay(event.date_start.slice(0, 10)),
        };
      });
  return [
    on(calls.ticketAttendance, () => ({
      events: report().filter(({ status }) => !['draft', 'open'].includes(status)),
    })),
    on(calls.ticketRevenue, () => {
      // An event that has sold no ticket is left out, so total_events counts those with sales and
      // not all events.
      const earning = report().filter(({ tickets }) => tickets);
      return {
        total_revenue: totalOf(earning, one => one.revenue),
        total_tickets: sum(earning, one => one.tickets),
        total_events: earning.length,
        events: earning,
      };
    }),
    on(calls.ticketHistory, () => ({ events: report() })),
  ];
}
