/*
 * Fills empty records with sample events, dated relative to today. The tables below are joined by
 * event name, and writeHistory goes through them event by event. It adds the event with its types
 * and gates first, then sells and scans tickets, adds guests and expenses, and closes gates last,
 * since their expected cash depends on the sales. Sales use the same sell as the live calls, so
 * its capacity limits hold here too.
 */
import { at, day, nextId, table } from '../practice';
import type { EventRecord, Expense, Records, Ticket } from './records';

/** What the books begin with. */

interface Plan extends Omit<EventRecord, 'id' | 'date_start'> {
  /**
   * Counted back from today: 8 is eight days ago, 0 is today and -9 is nine days ahead.
   */
  days_ago: number;
  /**
   * Written as HH:MM with two digits for the hour, because clock reads the first two characters as
   * the hour.
   */
  start: string;
  /** How many of those who bought in advance have come, in percent. */
  came: number;
}

/**
 * A capacity of 0 means no limit, as sell skips the check for it. The status is stored as given,
 * without passing through the earlier ones.
 */
const EVENTS = table<Plan>()(`
  name                 | status   | venue                  | capacity_total | days_ago | start | came
  Nyama Choma Festival | live     | Uhuru Gardens, Nairobi |            200 |        0 | 09:00 |   60
  Gospel Sunday Live   | open     | Kasarani Hall          |            300 |       -9 | 14:00 |    0
  Holiday Circus       | draft    |                        |              0 |      -21 | 11:00 |    0
  Friday Comedy Night  | closed   | Alliance Hall, Nairobi |             80 |        8 | 18:00 |   90
  Rhumba Evening       | archived | Lakeside Club, Kisumu  |             60 |       27 | 19:00 |   75
`);

/**
 * The event must be spelled exactly as in EVENTS; a row whose name matches none is passed over
 * without an error.
 */
interface Type {
  event: string;
  name: string;
  price: number;
  capacity: number;
  /** How many were sold in advance, and at the gate. */
  advance: number;
  walk_ins: number;
}

/**
 * Advance and walk-in tickets together must fit the capacity, or sell refuses and the history
 * cannot be written. Early bird is filled exactly, with 20 of 20.
 */
const TYPES = table<Type>()(`
  event                | name           | price  | capacity | advance | walk_ins
  Nyama Choma Festival | Early bird     |    350 |       20 |      20 |        0
  Nyama Choma Festival | Regular        |    500 |      120 |      24 |       18
  Nyama Choma Festival | VIP            |   1500 |       12 |       8 |        3
  Gospel Sunday Live   | Regular        |    300 |      250 |      16 |        0
  Gospel Sunday Live   | Family of four |   1000 |       40 |       5 |        0
  Holiday Circus       | Child          |    200 |        0 |       0 |        0
  Friday Comedy Night  | Regular        |    500 |       70 |      22 |       17
  Friday Comedy Night  | VIP            | 1200.5 |       10 |       4 |        2
  Rhumba Evening       | Regular        |    400 |       60 |      12 |       14
`);

/** How far each gate's cash was off when it was closed. */
const GATES = table<{ event: string; name: string; off?: number }>()(`
  event                | name      | off
  Nyama Choma Festival | Gate A    |
  Nyama Choma Festival | Gate B    |
  Gospel Sunday Live   | Main gate |
  Holiday Circus       | Gate A    |
  Friday Comedy Night  | Gate A    | -250
  Friday Comedy Night  | Gate B    |    0
  Rhumba Evening       | Main gate |  100
`);

type Guest = { event: string; buyer_name: string; buyer_phone?: string; reason?: string };
const GUESTS = table<Guest>()(`
  event                | buyer_name    | buyer_phone  | reason
  Nyama Choma Festival | Sheila Njeri  | 0722 000 711 | Press
  Nyama Choma Festival | DJ Kamau      | 0722 000 712 | Performer
  Nyama Choma Festival | Peter Mwangi  |              | Sponsor
  Nyama Choma Festival | Lucy Adhiambo | 0722 000 714 |
  Friday Comedy Night  | Jane Wanjiru  | 0722 000 715 | Press
`);

const EXPENSES = table<Omit<Expense, 'id' | 'event_id'> & { event: string }>()(`
  event                | description     | category   | amount
  Nyama Choma Festival | Ground hire     | venue      |  15000
  Nyama Choma Festival | Sound and stage | equipment  |   9500
  Nyama Choma Festival | Guards          | staff      |   4800
  Gospel Sunday Live   | Posters         | marketing  |   2500
  Friday Comedy Night  | Hall hire       | venue      |   8000
  Friday Comedy Night  | Comedians       | performers |   6500
  Rhumba Evening       | Band            | performers |  12000
`);

/**
 * Advance tickets take these names in turn and start over after the seventh, beginning afresh for
 * each ticket type.
 */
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
  // The fields that serve the plan alone are taken out here, so the rest can be stored as the
  // event.
  for (const { days_ago, start, came, ...event } of EVENTS) {
    const own = <T extends { event: string }>(rows: readonly T[]) =>
      rows.filter(row => row.event === event.name);
    const event_id = records.addEvent(
      { ...event, date_start: `${day(days_ago)} ${start}` },
      own(TYPES).map(({ name, price, capacity }) => ({ name, price, capacity })),
      own(GATES),
    );
    // Turns minutes after the start into a time of day: with a start of 09:00, 75 minutes give
    // hour 9 + 1 and minute 15, so 10:15.
    const clock = (minutes: number) =>
      `${Number(start.slice(0, 2)) + Math.floor(minutes / 60)}:${minutes % 60}`;
    // Guests arrive two minutes apart, the first ten minutes after the start. The staff scan in
    // turn, which relies on their ids running from 1 without gaps.
    const letIn = (ticket: Ticket, i: number) => {
      const by = 1 + (i % staff.length);
      const when = at(days_ago, clock(10 + 2 * i));
      ticket.scan = { at: when, gate_id: gateFor(event_id, by)?.id, by };
    };
    for (const { name, advance, walk_ins } of own(TYPES)) {
      // The event is part of the search because several events have a type of the same name, such
      // as Regular.
      const type_id = types.find(one => one.event_id === event_id && one.name === name)?.id;
      for (let i = 0; i < advance + walk_ins; i++) {
        // The first turns are the advance sales and the remaining ones the sales at the gate.
        const atGate = i >= advance;
        // Persons 2 and 3 take turns at the gate. With two gates, gateFor puts person 2 at the
        // second and person 3 at the first.
        const seller = atGate ? 2 + (i % 2) : 2;
        // Two of every three gate sales are paid in cash, the rest and all advance sales by mpesa.
        const cash = atGate && i % 3 > 0;
        // Gate sales follow every two minutes from the start. Advance sales fall one to five days
        // before the event, or before today when the event is still ahead, so that no sale lies in
        // the future.
        const ticket = sell({
          event_id,
          type_id,
          sale_type: atGate ? 'walk_in' : 'advance',
          payment_method: cash ? 'cash' : 'mpesa',
          buyer_name: atGate ? '' : (BUYERS[i % BUYERS.length] ?? ''),
          seller,
          gate_id: atGate ? gateFor(event_id, seller)?.id : undefined,
          at: atGate
            ? at(days_ago, clock(2 * i))
            : at(Math.max(0, days_ago) + 1 + (i % 5), '12:00'),
        });
        // Whoever bought at the gate is in. For advance tickets the multiplication scatters the
        // absences: with came at 60, turns 0, 1 and 3 give 0, 37 and 11 and come, while turn 2
        // gives 74 and stays away. With came at 0 nobody passes.
        if (atGate || (i * 37) % 100 < came) letIn(ticket, i);
      }
    }
    own(GUESTS).forEach(({ event: _, ...guest }, i) => {
      const sold = { sale_type: 'comp', price_paid: 0, seller: 1, at: at(days_ago + 2) } as const;
      // Guests have no ticket type, which sell requires, so their tickets are issued directly at a
      // price of 0.
      const ticket = issue({ ...sold, ...guest, event_id });
      if (i % 2 === 0) letIn(ticket, i);
    });
    for (const { event: _, ...spent } of own(EXPENSES))
      expenses.push({ ...spent, id: nextId(expenses), event_id });
    eventWith(event_id).gates.forEach((gate, i) => {
      // addEvent keeps the order of the rows, so the gate and its row share the same position.
      const off = own(GATES)[i]?.off;
      // An empty cell leaves the gate uncounted, while 0 closes it with exactly the expected cash.
      // An off of -250 records a count 250 short.
      if (off !== undefined)
        closeGate(gate, cashAt(gate) + off, staff[1]?.name ?? '', at(days_ago, '23:10'));
    });
  }
}
