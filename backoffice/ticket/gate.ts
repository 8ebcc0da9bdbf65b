/*
 * Sells tickets and lets their holders in. Sales check the event's status and the rules first,
 * then go through records.sell, which checks capacity and issues the ticket. A scan is written
 * onto the ticket itself, and the gate feed, the live view and the staff figures are read from
 * those same tickets. A gate is closed by storing its counted cash, after which walk-in sales
 * there are refused while scans go on.
 */
import type { Person } from '../../src/core/staff';
import { formatMoment, formatTime, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/ticket/calls';
import { byId, cents, now, on, refuse } from '../practice';
import { paid, type Records, scanned } from './records';

/** Tickets are sold in advance, and at the gate while the event is live. */
export function sellingAnswers(records: Records) {
  const { staff, types, tickets, rules, eventWith, gateFor, typeName } = records;
  // The caller names the statuses in which it may sell: walk-in sales need a live event, advance
  // sales accept an open one too.
  const checkOnSale = (id: number, ...when: calls.Status[]) => {
    const { name, status } = eventWith(id).event;
    if (!when.includes(status)) refuse(`${name} is not on sale: it is ${status}`);
  };

  return [
    on(calls.ticketSell, ({ discount, ...entry }, who) => {
      checkOnSale(entry.event_id, 'live');
      const price = byId(types, entry.type_id, 'ticket type').price;
      // The cap is a share of this type's price, 10 percent when the rule is not set: a ticket of
      // 500 allows a discount of up to 50.
      const most = cents((price * (rules.discount_cap_pct ?? 10)) / 100);
      // The test is written as a negated range so that a discount that is not a number is refused
      // as well.
      if (!(discount >= 0 && discount <= most)) refuse(`The discount is at most ${money(most)}`);
      if (rules.require_buyer_phone && !entry.buyer_phone) refuse("The buyer's phone is required");
      const gate = gateFor(entry.event_id, who.id);
      // Closing fixes the cash expected at the gate, so a later sale there would be missing from
      // the count.
      if (gate?.closed) refuse(`${gate.name} is closed`);
      // The discount is kept out of the entry and handed to sell by itself; the ticket stores just
      // the price that results. At an event without gates gate_id stays undefined.
      const sold = { ...entry, sale_type: 'walk_in', seller: who.id, gate_id: gate?.id } as const;
      return records.sell({ ...sold, at: now() }, discount);
    }),
    on(
      calls.ticketSellAdvance,
      (entry, who) => {
        checkOnSale(entry.event_id, 'open', 'live');
        // No gate is recorded, so an advance sale does not enter any gate's expected cash, even
        // when paid in cash. It is sold at full price.
        const sold = { ...entry, sale_type: 'advance', seller: who.id } as const;
        return records.sell({ ...sold, at: now() });
      },
      'buyer_name',
      'buyer_phone',
    ),
    on(calls.ticketAdvanceSales, ({ event_id }) => {
      // The filter yields a new array, so sorting it leaves the order of the ticket table alone.
      const tickets = eventWith(event_id)
        .sold.filter(one => one.sale_type === 'advance')
        .sort((a, b) => b.at.localeCompare(a.at))
        .map(one => ({
          id: one.id,
          ticket_number: one.ticket_number,
          status: one.scan ? 'scanned' : 'sold',
          buyer_name: one.buyer_name,
          type_name: typeName(one),
          price_paid: one.price_paid,
          sold_at: formatMoment(one.at),
          seller: staff.find(person => person.id === one.seller)?.name ?? 'Former staff',
        }));
      return { tickets };
    }),
    on(calls.ticketMySales, (_, who) => {
      const sold = tickets.filter(one => one.seller === who.id && one.sale_type !== 'comp');
      // Without a commission rule the rate is 0. At 4 percent, sales of 12,000 earn 480.
      const { seller_commission_pct: commission_pct = 0 } = rules;
      return {
        tickets_sold: sold.length,
        revenue: paid(sold),
        commission_pct,
        commission: cents((paid(sold) * commission_pct) / 100),
      };
    }),
  ];
}

/** Guests are let in, and each gate counts its cash in the end. */
export function gateAnswers(records: Records) {
  const { gates, tickets, eventWith, gateFor, gateLine, soldAt, scansAt, typeName } = records;
  /** Lets a ticket in, or says why not. Where the cash is counted already, the last guests still get in. */
  const scan = (code: string, who: Person) => {
    // Spaces and # are dropped and letters raised, so "# 1007" is looked up as "1007" and matches
    // the last part of TKT-1007. The full number and the QR code work too.
    const wanted = code.replace(/[\s#]/g, '').toUpperCase();
    const ticket = tickets.find(
      one =>
        one.qr_code === wanted ||
        one.ticket_number.toUpperCase() === wanted ||
        one.ticket_number.split('-').at(-1) === wanted,
    );
    // Failures come back as an answer with a message instead of a refusal, so the person at the
    // gate sees the reason.
    if (!ticket) return { valid: false, message: 'No such ticket' };
    const { ticket_number, event_id, scan: before, buyer_name } = ticket;
    const { event } = eventWith(event_id);
    // This is the gate of the person scanning, which may differ from the one where the ticket was
    // sold.
    const gate = gateFor(event_id, who.id);
    const nameOfGate = (id?: number) => gates.find(one => one.id === id)?.name ?? 'the gate';
    // An earlier scan is reported before the event's status is looked at. For an unused ticket to
    // a live event the result is false, which lets the scan go on.
    const no = before
      ? `Already in at ${nameOfGate(before.gate_id)}, ${formatTime(before.at)}`
      : event.status !== 'live' && `For ${event.name}, which is not live`;
    const told = { ticket_number, type_name: typeName(ticket) };
    if (no) return { valid: false, message: no, ...told };
    // Written after all checks, this mark is what makes a second scan of the same ticket fail.
    ticket.scan = { at: now(), gate_id: gate?.id, by: who.id };
    return { valid: true, message: [buyer_name, event.name].filter(Boolean).join(', '), ...told };
  };

  return [
    on(calls.ticketScan, ({ qr_code }, who) => scan(qr_code, who)),
    on(calls.ticketGateFeed, ({ gate_id }) => {
      const gate = byId(gates, gate_id, 'gate');
      const feed = scansAt(gate)
        .sort((a, b) => (b.scan?.at ?? '').localeCompare(a.scan?.at ?? ''))
        .map(one => ({
          id: one.id,
          ticket_number: one.ticket_number,
          status: 'scanned',
          type_name: typeName(one),
          sale_type: one.sale_type,
          scanned_at: formatTime(one.scan?.at),
        }));
      return { gate_name: gate.name, feed };
    }),
    on(calls.ticketGateClose, ({ gate_id, cash_counted }, who) => {
      const gate = byId(gates, gate_id, 'gate');
      // This comes before the status check, because a closed gate is not open either and would
      // otherwise be refused with the wrong reason.
      if (gate.closed) refuse(`${gate.name} is closed already`);
      if (gateLine(gate).status !== 'open') refuse('The event is not live');
      // Zero is a valid count; a negative amount or something that is not a number is not.
      if (!(cash_counted >= 0)) refuse('Count the cash first');
      records.closeGate(gate, cash_counted, who.name);
      // The variance exists once closeGate has run. With 5,000 expected and 4,750 counted it is
      // -250.
      return { cash_counted, variance: gateLine(gate).variance ?? 0 };
    }),
    on(calls.ticketMyGate, ({ event_id }, who) => {
      const gate = gateFor(event_id, who.id) ?? refuse('You have no gate at this event');
      const { status, cash_expected = 0 } = gateLine(gate);
      return {
        gate_name: gate.name,
        gate_status: status,
        scans: scansAt(gate).length,
        walk_ins_sold: soldAt(gate).length,
        cash_collected: cash_expected,
      };
    }),
    on(calls.ticketLive, ({ event_id }) => {
      // The scans of each gate include invited guests, while scanned covers sold tickets and
      // comps_admitted the guests, so the gates are not expected to add up to scanned alone.
      const { event, sold, comps, figures, ...own } = eventWith(event_id);
      return {
        event_name: event.name,
        sold: sold.length,
        scanned: scanned(sold).length,
        revenue: figures.revenue,
        capacity: event.capacity_total,
        comps_admitted: scanned(comps).length,
        gates: own.gates.map(gate => ({
          ...gateLine(gate),
          scans: scansAt(gate).length,
          walk_ins: soldAt(gate).length,
        })),
      };
    }),
  ];
}
