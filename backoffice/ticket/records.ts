/*
 * Keeps the books of the ticket business as arrays in memory and offers the functions that read
 * and change them. Rows point to each other by id: types, gates, tickets and expenses to their
 * event, tickets also to type, gate and staff. Totals are derived from the rows at each call,
 * apart from the expected cash, which is fixed when a gate closes. Tickets come into being through
 * issue, which sell calls after checking capacity.
 */
import type { Person } from '../../src/core/staff';
import type {
  ClosingGate,
  EventLine,
  Method,
  Rules,
  TicketType,
} from '../../src/verticals/ticket/calls';
import { byId, cents, nextId, now, refuse, totalOf } from '../practice';

/** The ticket seller's books: every figure on its screens follows from these tables. */

export type EventRecord = Pick<EventLine, 'id' | 'name' | 'status' | 'capacity_total' | 'venue'> & {
  notes?: string;
  /**
   * Day and time as one text, such as 2030-01-31 09:00, so that comparing texts sorts by time.
   */
  date_start: string;
};

/**
 * The number sold is left out, because it is counted from the tickets when needed.
 */
type TypeRecord = Omit<TicketType, 'sold_count'> & { event_id: number };

interface GateRecord {
  id: number;
  event_id: number;
  name: string;
  /**
   * Missing until the cash is counted. The expected sum is a copy from that moment.
   */
  closed?: { at: string; by: string; expected: number; counted: number };
}

export interface Ticket {
  id: number;
  event_id: number;
  /** None for an invited guest. */
  type_id?: number;
  ticket_number: string;
  qr_code: string;
  sale_type: 'walk_in' | 'advance' | 'comp';
  /**
   * What was really charged, after any discount; 0 for an invited guest.
   */
  price_paid: number;
  payment_method?: Method;
  buyer_name: string;
  buyer_phone?: string;
  reason?: string;
  /**
   * The id of a member of staff.
   */
  seller: number;
  /** Where it was sold, for one that was sold at a gate. */
  gate_id?: number;
  at: string;
  /**
   * Its presence means that the holder is in. Here by is a staff id, and gate_id is missing when
   * the event has no gates.
   */
  scan?: { at: string; gate_id?: number; by: number };
}

export interface Expense {
  id: number;
  event_id: number;
  description: string;
  category: string;
  amount: number;
}

export const paid = (list: readonly Ticket[]) => totalOf(list, one => one.price_paid);
export const scanned = (list: readonly Ticket[]) => list.filter(one => one.scan);
/**
 * Invited guests have no type_id, so they match no type.
 */
export const ofType = (list: readonly Ticket[], type: { id: number }) =>
  list.filter(one => one.type_id === type.id);

/**
 * Derived from what openRecords returns, so a table or function added there becomes available to
 * all answers.
 */
export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[]) {
  const events: EventRecord[] = [];
  const types: TypeRecord[] = [];
  const gates: GateRecord[] = [];
  const tickets: Ticket[] = [];
  const expenses: Expense[] = [];
  // One object shared by all answers. New rules are copied into it in place; replacing it would
  // leave the others with the old ones.
  const rules: Rules = { discount_cap_pct: 10, comp_limit: 20, seller_commission_pct: 4 };

  /** An event with all that belongs to it. */
  const eventWith = (id: unknown) => {
    const event = byId(events, id, 'event');
    const own = <T extends { event_id: number }>(list: readonly T[]) =>
      list.filter(one => one.event_id === event.id);
    // Invited guests are taken out here, so they use up no capacity and do not count as sales.
    const sold = own(tickets).filter(one => one.sale_type !== 'comp');
    const revenue = paid(sold);
    const total_expenses = totalOf(own(expenses));
    return {
      event,
      types: own(types),
      gates: own(gates),
      sold,
      comps: own(tickets).filter(one => one.sale_type === 'comp'),
      expenses: own(expenses),
      figures: { revenue, total_expenses, net: cents(revenue - total_expenses) },
    };
  };
  const addEvent = (
    event: Omit<EventRecord, 'id'>,
    itsTypes: Omit<TypeRecord, 'id' | 'event_id'>[],
    itsGates: { name: string }[],
  ) => {
    const event_id = nextId(events);
    events.push({ ...event, id: event_id });
    // The id is taken anew for each row, after the previous one was pushed, so that no two rows
    // get the same.
    for (const type of itsTypes) types.push({ ...type, id: nextId(types), event_id });
    for (const { name } of itsGates) gates.push({ id: nextId(gates), event_id, name });
    return event_id;
  };

  /** The staff take the gates of an event in turn. */
  const gateFor = (event_id: number, person: number) => {
    const all = gates.filter(gate => gate.event_id === event_id);
    // With two gates, persons 1 and 3 get the first and person 2 the second. An event without
    // gates gives a remainder that is no number, so the result is undefined and callers must allow
    // for that.
    return all[(person - 1) % all.length];
  };
  const soldAt = (gate: GateRecord) => tickets.filter(one => one.gate_id === gate.id);
  const scansAt = (gate: GateRecord) => tickets.filter(one => one.scan?.gate_id === gate.id);
  // Payments by mpesa do not lie in the cash box, so they are no part of what is expected there.
  const cashAt = (gate: GateRecord) =>
    paid(soldAt(gate).filter(one => one.payment_method === 'cash'));
  const gateLine = (gate: GateRecord): ClosingGate => {
    const { id, event_id, name, closed } = gate;
    // A counted gate is closed whatever the event's status. An uncounted one is open while the
    // event is live and waiting before or after, with no variance yet.
    const isLive = byId(events, event_id).status === 'live';
    return {
      id,
      name,
      status: closed ? 'closed' : isLive ? 'open' : 'waiting',
      cash_expected: cashAt(gate),
      variance: closed && cents(closed.counted - closed.expected),
    };
  };
  const closeGate = (gate: GateRecord, counted: number, by: string, when = now()) => {
    // The expected cash is computed now and stored, so sales must be written before the gate is
    // closed.
    gate.closed = { at: when, by, expected: cashAt(gate), counted };
  };

  const typeName = ({ type_id }: Ticket) =>
    types.find(type => type.id === type_id)?.name ?? 'Guest';
  const issue = (entry: Omit<Ticket, 'id' | 'ticket_number' | 'qr_code'>) => {
    // Ticket 7 becomes TKT-1007 unless the rules set another prefix. The QR code starts with the
    // id and an X, which keeps codes distinct whatever the random tail, and is in capitals because
    // a scan is compared that way.
    const id = nextId(tickets);
    const ticket: Ticket = {
      ...entry,
      id,
      ticket_number: `${rules.ticket_number_prefix || 'TKT'}-${1000 + id}`,
      qr_code: `${id}X${Math.random().toString(36).slice(2)}`.toUpperCase(),
    };
    tickets.push(ticket);
    return ticket;
  };
  /** A sale, unless the last one is gone. */
  const sell = (
    entry: Omit<Ticket, 'id' | 'ticket_number' | 'qr_code' | 'price_paid'>,
    discount = 0,
  ) => {
    const { event, types, sold } = eventWith(entry.event_id);
    const type = byId(types, entry.type_id, 'ticket type');
    // A capacity of 0 sets no limit, for the type as for the event below. Both checks run before
    // the ticket is issued, so a refused sale leaves nothing behind.
    if (type.capacity && ofType(sold, type).length >= type.capacity)
      refuse(`${type.name} is sold out`);
    if (event.capacity_total && sold.length >= event.capacity_total)
      refuse(`${event.name} is full`);
    // The caller has to check the discount beforehand, as ticketSell does. A price of 500 less 50
    // is stored as 450.
    return issue({ ...entry, price_paid: cents(type.price - discount) });
  };

  const tables = { staff, events, types, gates, tickets, expenses, rules };
  const atGates = { gateFor, soldAt, scansAt, cashAt, gateLine, closeGate };
  return { ...tables, ...atGates, eventWith, addEvent, typeName, issue, sell };
}
