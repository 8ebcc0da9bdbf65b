import type { Person } from '../../src/core/staff';
import { formatDay, formatTime } from '../../src/kit/format';
import type { ClosingGate, Method, Rules, Status } from '../../src/verticals/ticket/calls';
import { byId, cents, nextId, now, refuse, totalOf } from '../practice';

/** The ticket seller's books: every figure on its screens follows from these tables. */

export interface EventRecord {
  id: number;
  name: string;
  status: Status;
  venue: string;
  date_start: string;
  date_end?: string;
  capacity_total: number;
  notes: string;
}

interface TypeRecord {
  id: number;
  event_id: number;
  name: string;
  price: number;
  capacity: number;
}

interface GateRecord {
  id: number;
  event_id: number;
  name: string;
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
  price_paid: number;
  payment_method?: Method;
  payment_ref?: string;
  buyer_name: string;
  buyer_phone: string;
  reason?: string;
  seller: number;
  /** Where it was sold, for one that was sold at a gate. */
  gate_id?: number;
  at: string;
  scan?: { at: string; gate_id?: number; by: number };
}

export interface Expense {
  id: number;
  event_id: number;
  description: string;
  category: string;
  amount: number;
}

export const moment = (when: string) => `${formatDay(when)} ${formatTime(when)}`;
export const paid = (list: readonly Ticket[]) => totalOf(list, one => one.price_paid);
export const scanned = (list: readonly Ticket[]) => list.filter(one => one.scan);
export const ofType = (list: readonly Ticket[], type: { id: number }) =>
  list.filter(one => one.type_id === type.id);

export function openRecords(staff: Person[]) {
  const tables = openTables(staff);
  const events = openEvents(tables);
  return { ...tables, ...events, ...openGates(tables), ...openSales(tables, events) };
}

export type Records = ReturnType<typeof openRecords>;

function openTables(staff: Person[]) {
  const events: EventRecord[] = [];
  const types: TypeRecord[] = [];
  const gates: GateRecord[] = [];
  const tickets: Ticket[] = [];
  const expenses: Expense[] = [];
  const rules: Rules & { currency: string } = {
    discount_cap_pct: 10,
    comp_limit: 20,
    gate_close_grace: 30,
    ticket_number_prefix: 'TKT',
    seller_commission_pct: 4,
    currency: 'KES',
  };
  return { staff, events, types, gates, tickets, expenses, rules };
}

type Tables = ReturnType<typeof openTables>;

/** The events, each with all that belongs to it. */
function openEvents({ events, types, gates, tickets, expenses }: Tables) {
  const eventWith = (id: unknown) => {
    const event = byId(events, id, 'event');
    const own = <T extends { event_id: number }>(list: readonly T[]) =>
      list.filter(one => one.event_id === event.id);
    const sold = own(tickets).filter(one => one.sale_type !== 'comp');
    const spent = own(expenses);
    const revenue = paid(sold);
    const total_expenses = totalOf(spent);
    return {
      event,
      types: own(types),
      gates: own(gates),
      sold,
      comps: own(tickets).filter(one => one.sale_type === 'comp'),
      spent,
      figures: { revenue, total_expenses, net: cents(revenue - total_expenses) },
    };
  };
  const newest = () =>
    [...events]
      .sort((a, b) => b.date_start.localeCompare(a.date_start))
      .map(({ id }) => eventWith(id));

  const checkOnSale = (id: number, ...when: Status[]) => {
    const { name, status } = byId(events, id, 'event');
    if (!when.includes(status)) refuse(`${name} is not on sale: it is ${status}`);
  };

  const addEvent = (
    event: Omit<EventRecord, 'id'>,
    itsTypes: Omit<TypeRecord, 'id' | 'event_id'>[],
    itsGates: string[],
  ) => {
    const event_id = nextId(events);
    events.push({ ...event, id: event_id });
    for (const type of itsTypes) types.push({ ...type, id: nextId(types), event_id });
    for (const name of itsGates) gates.push({ id: nextId(gates), event_id, name });
    return event_id;
  };
  return { eventWith, newest, checkOnSale, addEvent };
}

/** The gates of an event: who stands where, who came in there, and the cash. */
function openGates({ events, gates, tickets }: Tables) {
  /** The staff take the gates of an event in turn. */
  const gateFor = (event_id: number, person: number) => {
    const all = gates.filter(gate => gate.event_id === event_id);
    return all[(person - 1) % all.length];
  };
  const soldAt = (gate: GateRecord) => tickets.filter(one => one.gate_id === gate.id);
  const scansAt = (gate: GateRecord) => tickets.filter(one => one.scan?.gate_id === gate.id);
  const cashAt = (gate: GateRecord) =>
    paid(soldAt(gate).filter(one => one.payment_method === 'cash'));

  const gateLine = (gate: GateRecord): ClosingGate => {
    const { id, event_id, name, closed } = gate;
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
    gate.closed = { at: when, by, expected: cashAt(gate), counted };
    return cents(counted - gate.closed.expected);
  };
  return { gateFor, soldAt, scansAt, cashAt, gateLine, closeGate };
}

/** The tickets as they are given out. */
function openSales(
  { types, tickets, rules }: Tables,
  { eventWith }: ReturnType<typeof openEvents>,
) {
  const typeName = ({ type_id }: Ticket) =>
    types.find(type => type.id === type_id)?.name ?? 'Guest';

  const issue = (entry: Omit<Ticket, 'id' | 'ticket_number' | 'qr_code'>) => {
    const id = nextId(tickets);
    const ticket: Ticket = {
      ...entry,
      id,
      ticket_number: `${rules.ticket_number_prefix || 'TKT'}-${1000 + id}`,
      qr_code: [id, 7919 * id, Math.random()]
        .map(part => part.toString(36).replace('0.', ''))
        .join('')
        .toUpperCase(),
    };
    tickets.push(ticket);
    return ticket;
  };

  /** A sale, unless the last one is gone. */
  const sell = (
    entry: Omit<Ticket, 'id' | 'ticket_number' | 'qr_code' | 'price_paid'>,
    discount = 0,
  ) => {
    const { event, sold } = eventWith(entry.event_id);
    const type = byId(types, entry.type_id, 'ticket type');
    if (type.event_id !== event.id) refuse('No such ticket type');
    if (type.capacity && ofType(sold, type).length >= type.capacity)
      refuse(`${type.name} is sold out`);
    if (event.capacity_total && sold.length >= event.capacity_total)
      refuse(`${event.name} is full`);
    return issue({ ...entry, price_paid: cents(type.price - discount) });
  };
  return { typeName, issue, sell };
}
