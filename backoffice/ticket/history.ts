import { at, day, nextId } from '../practice';
import type { EventRecord, Expense, Records, Ticket } from './records';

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

/** The events with all that was sold, spent and counted, and who has come. */
export function writeHistory(records: Records) {
  const { staff, types, expenses, eventWith, gateFor, issue, sell, cashAt, closeGate } = records;
  for (const plan of PLANS) {
    const { daysAgo, start, off, came } = plan;
    const event_id = records.addEvent(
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
    eventWith(event_id).gates.forEach((gate, i) => {
      const variance = off?.[i];
      if (variance !== undefined)
        closeGate(gate, cashAt(gate) + variance, staff[1]?.name ?? '', at(daysAgo, '23:10'));
    });
  }
}
