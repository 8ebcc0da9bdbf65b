import type { Person } from '../../src/core/staff';
import { formatTime } from '../../src/kit/format';
import type { Method, Rules, Status } from '../../src/verticals/ticket/calls';
import { at, byId, cents, day, nextId, refuse, sum } from '../practice';

/** The ticket seller's books: every figure on its screens follows from these tables. */

interface EventRecord {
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

interface Expense {
  id: number;
  event_id: number;
  description: string;
  category: string;
  amount: number;
}

/** An event as it is written down here. */
interface Plan {
  event: Omit<EventRecord, 'id' | 'date_start'>;
  daysAgo: number;
  start: string;
  /** How many were sold in advance, and at the gate. */
  types: { name: string; price: number; capacity: number; advance: number; walkIns: number }[];
  gates: string[];
  /** How far each gate's cash was off when it was closed. */
  off?: number[];
  /** How many of those who bought in advance have come, in percent. */
  came: number;
  guests?: Pick<Ticket, 'buyer_name' | 'buyer_phone' | 'reason'>[];
  expenses: Pick<Expense, 'description' | 'category' | 'amount'>[];
}

const PLANS: Plan[] = [
  {
    event: {
      name: 'Nyama Choma Festival',
      status: 'live',
      venue: 'Uhuru Gardens, Nairobi',
      capacity_total: 200,
      notes: 'Stage at 14:00. No glass inside.',
    },
    daysAgo: 0,
    start: '09:00',
    types: [
      { name: 'Early bird', price: 350, capacity: 20, advance: 20, walkIns: 0 },
      { name: 'Regular', price: 500, capacity: 120, advance: 24, walkIns: 18 },
      { name: 'VIP', price: 1500, capacity: 12, advance: 8, walkIns: 3 },
    ],
    gates: ['Gate A', 'Gate B'],
    came: 60,
    guests: [
      { buyer_name: 'Sheila Njeri', buyer_phone: '0722 000 711', reason: 'Press' },
      { buyer_name: 'DJ Kamau', buyer_phone: '0722 000 712', reason: 'Performer' },
      { buyer_name: 'Peter Mwangi', buyer_phone: '', reason: 'Sponsor' },
      { buyer_name: 'Lucy Adhiambo', buyer_phone: '0722 000 714', reason: '' },
    ],
    expenses: [
      { description: 'Ground hire', category: 'venue', amount: 15000 },
      { description: 'Sound and stage', category: 'equipment', amount: 9500 },
      { description: 'Guards', category: 'staff', amount: 4800 },
    ],
  },
  {
    event: {
      name: 'Gospel Sunday Live',
      status: 'open',
      venue: 'Kasarani Hall',
      capacity_total: 300,
      notes: '',
    },
    daysAgo: -9,
    start: '14:00',
    types: [
      { name: 'Regular', price: 300, capacity: 250, advance: 16, walkIns: 0 },
      { name: 'Family of four', price: 1000, capacity: 40, advance: 5, walkIns: 0 },
    ],
    gates: ['Main gate'],
    came: 0,
    expenses: [{ description: 'Posters', category: 'marketing', amount: 2500 }],
  },
  {
    event: {
      name: 'Holiday Circus',
      status: 'draft',
      venue: '',
      capacity_total: 0,
      notes: 'Waiting for the county licence.',
    },
    daysAgo: -21,
    start: '11:00',
    types: [{ name: 'Child', price: 200, capacity: 0, advance: 0, walkIns: 0 }],
    gates: ['Gate A'],
    came: 0,
    expenses: [],
  },
  {
    event: {
      name: 'Friday Comedy Night',
      status: 'closed',
      venue: 'Alliance Hall, Nairobi',
      capacity_total: 80,
      notes: '',
    },
    daysAgo: 8,
    start: '18:00',
    types: [
      { name: 'Regular', price: 500, capacity: 70, advance: 22, walkIns: 17 },
      { name: 'VIP', price: 1200.5, capacity: 10, advance: 4, walkIns: 2 },
    ],
    gates: ['Gate A', 'Gate B'],
    off: [-250, 0],
    came: 90,
    guests: [{ buyer_name: 'Jane Wanjiru', buyer_phone: '0722 000 715', reason: 'Press' }],
    expenses: [
      { description: 'Hall hire', category: 'venue', amount: 8000 },
      { description: 'Comedians', category: 'performers', amount: 6500 },
    ],
  },
  {
    event: {
      name: 'Rhumba Evening',
      status: 'archived',
      venue: 'Lakeside Club, Kisumu',
      capacity_total: 60,
      notes: '',
    },
    daysAgo: 27,
    start: '19:00',
    types: [{ name: 'Regular', price: 400, capacity: 60, advance: 12, walkIns: 14 }],
    gates: ['Main gate'],
    off: [100],
    came: 75,
    expenses: [{ description: 'Band', category: 'performers', amount: 12000 }],
  },
];

const BUYERS = [
  'Mercy Achieng',
  'John Kariuki',
  'Fatuma Ali',
  'Dennis Kiptoo',
  'Ruth Muthoni',
  'Collins Ouma',
  'Joy Chebet',
];

export function openRecords(staff: Person[]) {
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

  const now = () => new Date().toISOString();
  const gatesOf = (event_id: number) => gates.filter(gate => gate.event_id === event_id);
  const soldOf = (event_id: number) =>
    tickets.filter(one => one.event_id === event_id && one.sale_type !== 'comp');
  const compsOf = (event_id: number) =>
    tickets.filter(one => one.event_id === event_id && one.sale_type === 'comp');
  const soldOfType = (type_id: number) => tickets.filter(one => one.type_id === type_id);

  /** The staff take the gates of an event in turn. */
  const gateFor = (event_id: number, person: number) => {
    const all = gatesOf(event_id);
    return all[(person - 1) % all.length];
  };
  const openGateFor = (event_id: number, person: number) => {
    const gate = gateFor(event_id, person);
    if (gate?.closed) refuse(`${gate.name} is closed`);
    return gate;
  };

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
    const event = byId(events, entry.event_id, 'event');
    const type = byId(types, entry.type_id, 'ticket type');
    if (type.event_id !== event.id) refuse('No such ticket type');
    if (type.capacity && soldOfType(type.id).length >= type.capacity)
      refuse(`${type.name} is sold out`);
    if (event.capacity_total && soldOf(event.id).length >= event.capacity_total)
      refuse(`${event.name} is full`);
    return issue({ ...entry, price_paid: cents(type.price - discount) });
  };

  const cashAt = (gate_id: number) =>
    cents(
      sum(
        tickets.filter(one => one.gate_id === gate_id && one.payment_method === 'cash'),
        one => one.price_paid,
      ),
    );
  const closeGate = (gate: GateRecord, counted: number, by: string, when = now()) => {
    gate.closed = { at: when, by, expected: cashAt(gate.id), counted };
    return cents(counted - gate.closed.expected);
  };

  /** Lets a ticket in, or says why not. Where the cash is counted already, the last guests still get in. */
  const scan = (code: string, who: Person) => {
    const wanted = code.replace(/[\s#]/g, '').toUpperCase();
    const ticket = tickets.find(
      one =>
        one.qr_code === wanted ||
        one.ticket_number.toUpperCase() === wanted ||
        one.ticket_number.split('-').at(-1) === wanted,
    );
    if (!ticket) return { valid: false, message: 'No such ticket' };
    const { ticket_number, event_id, scan: before, buyer_name } = ticket;
    const event = byId(events, event_id);
    const gate = gateFor(event_id, who.id);
    const nameOfGate = (id?: number) => gates.find(one => one.id === id)?.name ?? 'the gate';
    const no = before
      ? `Already in at ${nameOfGate(before.gate_id)}, ${formatTime(before.at)}`
      : event.status !== 'live' && `For ${event.name}, which is not live`;
    const told = { ticket_number, type_name: typeName(ticket) };
    if (no) return { valid: false, message: no, ...told };
    ticket.scan = { at: now(), gate_id: gate?.id, by: who.id };
    return { valid: true, message: [buyer_name, event.name].filter(Boolean).join(', '), ...told };
  };

  const typeName = ({ type_id }: Ticket) =>
    types.find(type => type.id === type_id)?.name ?? 'Guest';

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

  const templates = [
    {
      id: 1,
      name: 'Comedy Night',
      default_venue: 'Alliance Hall, Nairobi',
      default_capacity: 80,
      types: [
        { name: 'Regular', price: 500, capacity: 70 },
        { name: 'VIP', price: 1200, capacity: 10 },
      ],
    },
  ];

  const records = {
    events,
    types,
    gates,
    tickets,
    expenses,
    rules,
    templates,
    gatesOf,
    soldOf,
    compsOf,
    soldOfType,
    gateFor,
    openGateFor,
    issue,
    sell,
    cashAt,
    closeGate,
    scan,
    typeName,
    addEvent,
  };
  writeHistory(records, staff);
  return records;
}

/** The events with all that was sold, spent and counted, and who has come. */
function writeHistory(records: ReturnType<typeof openRecords>, staff: Person[]) {
  const { types, expenses, gatesOf, gateFor, issue, sell, cashAt, closeGate, addEvent } = records;
  for (const plan of PLANS) {
    const { daysAgo, start, off, came } = plan;
    const event_id = addEvent(
      { ...plan.event, date_start: `${day(daysAgo)} ${start}` },
      plan.types.map(({ name, price, capacity }) => ({ name, price, capacity })),
      plan.gates,
    );
    const clock = (minutes: number) =>
      `${Number(start.slice(0, 2)) + Math.floor(minutes / 60)}:${minutes % 60}`;
    const letIn = (ticket: Ticket, i: number) => {
      const by = 1 + (i % staff.length);
      const when = at(daysAgo, clock(10 + 2 * i));
      ticket.scan = { at: when, gate_id: gateFor(event_id, by)?.id, by };
    };
    for (const { name, advance, walkIns } of plan.types) {
      const type_id = types.find(one => one.event_id === event_id && one.name === name)?.id;
      for (let i = 0; i < advance + walkIns; i++) {
        const atGate = i >= advance;
        const seller = atGate ? 2 + (i % 2) : 2;
        const cash = atGate && i % 3 > 0;
        const ticket = sell({
          event_id,
          type_id,
          sale_type: atGate ? 'walk_in' : 'advance',
          payment_method: cash ? 'cash' : 'mpesa',
          payment_ref: cash ? '' : `TA${event_id}K${type_id}QX${i}P`,
          buyer_name: atGate ? '' : (BUYERS[i % BUYERS.length] ?? ''),
          buyer_phone: atGate ? '' : `0711 000 ${100 + i}`,
          seller,
          gate_id: atGate ? gateFor(event_id, seller)?.id : undefined,
          at: atGate ? at(daysAgo, clock(2 * i)) : at(Math.max(0, daysAgo) + 1 + (i % 5), '12:00'),
        });
        if (atGate || (i * 37) % 100 < came) letIn(ticket, i);
      }
    }
    plan.guests?.forEach((guest, i) => {
      const sold = { sale_type: 'comp', price_paid: 0, seller: 1, at: at(daysAgo + 2) } as const;
      const ticket = issue({ ...sold, ...guest, event_id });
      if (i % 2 === 0) letIn(ticket, i);
    });
    for (const spent of plan.expenses) expenses.push({ ...spent, id: nextId(expenses), event_id });
    gatesOf(event_id).forEach((gate, i) => {
      const variance = off?.[i];
      if (variance !== undefined)
        closeGate(gate, cashAt(gate.id) + variance, staff[1]?.name ?? '', at(daysAgo, '23:10'));
    });
  }
}
