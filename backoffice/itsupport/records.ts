/*
 * Holds the tables of the desk in memory and the rules that link them: what a ticket costs, when
 * it may be billed and how rows are joined for display. The tables are written as text with dates
 * counted in days ago, so the books look recent whenever they are opened. Invoices are not typed
 * in but raised by replaying a short list through the same billing functions that the live calls
 * use. The callers get the arrays themselves together with the lookups, and the small helpers at
 * the end work on any list of a fitting shape.
 */
import type { Person } from '../../src/core/staff';
import { addDays, dayOf, daysBetween } from '../../src/kit/format';
import type {
  Priority,
  Service,
  TicketDetail,
  TicketState,
} from '../../src/verticals/itsupport/calls';
import { at, byId, cents, day, nextId, refuse, sum, table } from '../practice';

/** The books of the practice support desk. Every figure on every screen is worked out from these tables. */

interface Client {
  id: number;
  name: string;
  phone: string;
  email?: string;
  address?: string;
}

/**
 * A device belongs to one client, and its name starts with the brand, which itDeviceDetail splits
 * off.
 */
interface Device {
  id: number;
  client_id: number;
  device_type: string;
  name: string;
  serial_number?: string;
  os?: string;
  config_notes?: string;
}

interface Contract {
  id: number;
  client_id: number;
  name: string;
  /**
   * The hours the fee pays for, and the base of the utilization percentage.
   */
  hours_per_cycle: number;
  /**
   * What billFee charges; at 0 itContractCreate raises no invoice.
   */
  monthly_fee: number;
  /**
   * The price of an hour beyond the agreed ones. The starting figures follow it: contract 1 is 1.5
   * hours over, and 1.5 × 2500 is the 3750 kept as extra on ticket 13.
   */
  rate_per_hour: number;
}

/**
 * The centre of the books: work and invoices point here by id, and the client's and device's names
 * are looked up when a row is built.
 */
interface Ticket {
  id: number;
  client_id: number;
  /**
   * Missing when the thing is not on the register, as with the phone of ticket 6; device_type
   * still tells what it is.
   */
  device_id?: number;
  device_type?: string;
  /**
   * The catalogue service that sets the price. Without it the cost is extra alone, and workRows
   * marks the hours as billable.
   */
  service_id?: number;
  /**
   * Picks the pair of limits in SLA that itSla measures against.
   */
  priority: Priority;
  state: TicketState;
  technician_id?: number;
  description: string;
  diagnosis?: string;
  resolution?: string;
  /** What its hours cost, where no contract and no service has paid for them. */
  extra?: number;
  created_at: string;
  /**
   * Missing until somebody has looked at the ticket; itSla then counts the first answer as not in
   * time.
   */
  started_at?: string;
  /**
   * Its presence, not the state, puts a ticket into the itSla figures and gives a device its last
   * service.
   */
  resolved_at?: string;
}

/**
 * One stretch of work by one person on one day. A ticket may have several: ticket 8 has 4 and 2.5
 * hours.
 */
interface Work {
  id: number;
  ticket_id: number;
  /**
   * The contract whose hours this uses up. Left out when no contract covers the work, and the
   * entry then counts towards no utilization.
   */
  contract_id?: number;
  technician_id: number;
  hours: number;
  date: string;
}

/**
 * Money asked of a client. Its state is not stored but read from paid and due.
 */
interface Invoice {
  id: number;
  client_id: number;
  /** For a ticket; without one it is for a month of the contract. */
  ticket_id?: number;
  total: number;
  /**
   * The day it was issued, which decides whether it falls into the thirty days of the reports.
   */
  date: string;
  /**
   * The last day to pay; the invoice is overdue from the day after.
   */
  due: string;
  /**
   * The day the money came. Missing means unpaid, and the code tests just for its presence.
   */
  paid?: string;
  ref?: string;
}

/** Hours until somebody looks at it, and until it works again. */
export const SLA: Record<Priority, [answer: number, repair: number]> = {
  urgent: [1, 8],
  high: [2, 24],
  medium: [4, 72],
  low: [8, 120],
};

/**
 * Taken from what openRecords returns, so a name added there is known to the users of the records
 * without a second declaration.
 */
export type Records = ReturnType<typeof openRecords>;

/**
 * Each call builds a fresh set of tables, dated back from today, so changes last as long as the
 * returned object. The technician ids in the tables refer to the ids in staff; an id missing there
 * leaves the name undefined.
 */
export function openRecords(staff: Person[]) {
  // The other tables refer to these ids, so renumbering a client means changing devices, contracts
  // and tickets too.
  const clients = table<Client>()(`
    id | name                   | phone        | email                   | address
    1  | Tausi Dental Clinic    | 0712 300 101 | desk@tausi.example      | Moi Avenue, 2nd floor
    2  | Upendo Primary School  | 0712 300 102 | office@upendo.example   | Section 58
    3  | Kariuki & Co Advocates | 0712 300 103 | info@kariuki.example    | Kenyatta Avenue
    4  | Grace Njeri            | 0712 300 104 |                         |
    5  | Peter Ochieng          | 0712 300 105 |                         |
    6  | Mary Wambui            | 0712 300 106 |                         |
    7  | Green Park Hotel       | 0712 300 107 | front@greenpark.example | Lake Road
    8  | Joseph Kamau           | 0712 300 108 |                         |
    9  | Lucy Chebet            | 0712 300 109 |                         |
    10 | Samuel Kimani          | 0712 300 110 |                         |
  `);
  const devices = table<Device>()(`
    id | client_id | device_type | name                | serial_number | os         | config_notes
    1  | 1         | desktop     | Dell OptiPlex 3080  | DX3080-11     | Windows 11 | Reception, IP 192.168.1.20
    2  | 1         | printer     | Epson L3250         | EP3250-07     |            |
    3  | 2         | router      | MikroTik hAP ac2    | MT22-904      | RouterOS 7 | Staff and lab on two networks
    4  | 2         | desktop     | HP ProDesk 400      | HP400-31      | Windows 10 |
    5  | 3         | laptop      | Lenovo ThinkPad E14 | LE14-552      | Windows 11 |
    6  | 4         | laptop      | HP ProBook 450      | HP450-118     | Windows 10 |
    7  | 5         | laptop      | Dell Latitude 5490  |               | Ubuntu 24  |
    8  | 7         | ups         | APC Back-UPS 1100   | AP1100-3      |            |
    9  | 8         | laptop      | Asus VivoBook 15    | AS15-77       |            |
    10 | 9         | printer     | Canon G3411         | CG34-20       |            |
    11 | 10        | laptop      | Acer Aspire 5       | AC5-401       | Windows 11 |
  `);
  // parts is what the fitted part costs the desk, used by itPnl alone: an SSD sold at 7500 with
  // parts of 4850 leaves 2650.
  const services = table<Service & { parts?: number }>()(`
    id | name                  | default_price | category | estimated_hours | parts
    1  | Diagnosis             | 500           | Repair   | 0.5             |
    2  | Windows installation  | 1500          | Software | 2               |
    3  | Virus removal         | 1200          | Software | 1.5             |
    4  | Printer service       | 1800          | Repair   | 1               |
    5  | Data recovery         | 4500          | Repair   | 4               |
    6  | SSD 512 GB, fitted    | 7500          | Parts    | 1               | 4850
    7  | Laptop screen, fitted | 9500          | Parts    | 1               | 6200
    8  | Battery, fitted       | 3250.5        | Parts    | 0.5             | 2100
  `);
  const contracts = table<Contract>()(`
    id | client_id | name                            | hours_per_cycle | monthly_fee | rate_per_hour
    1  | 1         | Tausi Dental Clinic Retainer    | 8               | 20000       | 2500
    2  | 2         | Upendo Primary School Retainer  | 16              | 32000       | 2000
    3  | 3         | Kariuki & Co Advocates Retainer | 5               | 12500       | 2500
  `);
  /** `ago` and `done` are days ago; somebody looked at it `after` so many hours. */
  const tickets: Ticket[] = table<
    Omit<Ticket, 'created_at'> & { ago: number; time: string; after?: number; done?: number }
  >()(`
    id | ago | time  | after | done | client_id | device_id | device_type | service_id | priority | state         | technician_id | extra | description               | resolution
    1  | 118 | 10:00 | 1     | 117  | 7         | 8         | ups         | 5          | medium   | closed        | 2             |       | Server room lost power    | Disk read
    2  | 82  | 09:30 | 1     | 81   | 5         | 7         | laptop      | 6          | low      | closed        | 3             |       | Very slow                 | New SSD
    3  | 55  | 11:10 | 1     | 54   | 9         | 10        | printer     | 4          | low      | closed        | 3             |       | Prints lines              | Head cleaned
    4  | 28  | 09:15 | 3     | 27   | 4         | 6         | laptop      | 2          | medium   | closed        | 3             |       | Does not start            | Windows anew
    5  | 26  | 14:20 | 1     | 25   | 7         | 8         | ups         | 8          | high     | closed        | 2             |       | UPS beeps all day         | New battery
    6  | 24  | 10:05 | 1     | 23   | 6         |           | phone       | 1          | low      | closed        | 4             |       | Does not charge           | Port cleaned
    7  | 19  | 08:40 | 1     | 18   | 2         | 3         | router      |            | urgent   | closed        | 2             |       | No internet in the lab    | Set up anew
    8  | 17  | 11:30 | 3     | 15   | 1         | 1         | desktop     |            | high     | closed        | 2             |       | X-ray software hangs      | Moved to SSD
    9  | 15  | 15:00 | 1     | 14   | 8         | 9         | laptop      | 7          | medium   | closed        | 3             |       | Cracked screen            | New screen
    10 | 13  | 09:50 | 1     | 11   | 2         | 4         | desktop     |            | medium   | closed        | 4             |       | Six PCs need updates      | All updated
    11 | 11  | 10:30 | 1     | 10   | 3         | 5         | laptop      |            | medium   | closed        | 1             |       | Mail does not sync        | Mailbox repaired
    12 | 9   | 16:10 | 3     | 8    | 10        | 11        | laptop      | 3          | high     | closed        | 3             |       | Adverts everywhere        | Cleaned
    13 | 8   | 12:00 | 1     | 7    | 1         | 2         | printer     |            | medium   | closed        | 4             | 3750  | Printer offline           | Fixed address
    14 | 6   | 09:20 | 1     | 5    | 4         | 6         | laptop      | 8          | low      | resolved      | 3             |       | Battery lasts ten minutes | New one
    15 | 5   | 10:45 | 1     |      | 3         | 5         | laptop      |            | high     | in_progress   | 2             | 1250  | Shared files are gone     |
    16 | 4   | 14:00 | 3     | 3    | 7         |           | router      |            | medium   | resolved      | 1             | 3000  | Guest Wi-Fi drops         | New channel
    17 | 3   | 11:15 | 1     |      | 5         | 7         | laptop      | 6          | medium   | waiting_parts | 3             |       | Disk errors               |
    18 | 2   | 09:05 | 1     | 1    | 9         | 10        | printer     | 4          | medium   | resolved      | 4             |       | Takes no paper            | New roller
    19 | 1   | 15:30 | 1     |      | 2         | 4         | desktop     |            | urgent   | assigned      | 2             |       | Exam marks will not open  |
    20 | 1   | 16:40 |       |      | 8         | 9         | laptop      | 1          | low      | new           |               |       | Loud fan                  |
    21 | 0   | 08:10 | 1     |      | 6         |           | laptop      | 5          | high     | in_progress   | 3             |       | Photos gone after a fall  |
    22 | 0   | 08:35 |       |      | 10        | 11        | laptop      | 1          | medium   | new           |               |       | Blue screen               |
  `).map(({ ago, time, after, done, ...ticket }) => ({
    ...ticket,
    created_at: at(ago, time),
    started_at: after ? at(ago, `${Number(time.slice(0, 2)) + after}${time.slice(2)}`) : undefined,
    resolved_at: done ? at(done, '16:30') : undefined,
  }));
  // Listed oldest first, an order workRows relies on when it reverses the list. The contract_id
  // column must be filled for hours to count against a contract.
  const work: Work[] = table<Omit<Work, 'date'> & { ago: number }>()(`
    id | ago | ticket_id | contract_id | technician_id | hours
    1  | 19  | 7         | 2           | 2             | 3.5
    2  | 17  | 8         | 1           | 2             | 4
    3  | 16  | 8         | 1           | 2             | 2.5
    4  | 15  | 9         |             | 3             | 1
    5  | 13  | 10        | 2           | 4             | 5
    6  | 12  | 10        | 2           | 4             | 4.5
    7  | 11  | 11        | 3           | 1             | 2
    8  | 9   | 12        |             | 3             | 1.5
    9  | 8   | 13        | 1           | 4             | 3
    10 | 5   | 15        | 3           | 2             | 3.5
    11 | 4   | 16        |             | 1             | 2
    12 | 2   | 18        |             | 4             | 0.5
  `).map(({ ago, ...entry }) => ({ ...entry, date: day(ago) }));

  const client = (id: number) => byId(clients, id, 'client');
  const ticket = (id: number) => byId(tickets, id, 'ticket');
  // Accepts a missing ticket because the reports look up the ticket of a fee invoice, which has
  // none. The answer is then undefined, as for a ticket without a service.
  const serviceOf = (one?: Ticket) => services.find(({ id }) => id === one?.service_id);
  // Service price plus extra, each counted as 0 when missing. Ticket 14 costs 3250.5 by its
  // service, ticket 16 costs 3000 by its extra, and ticket 7 has neither and comes to 0.
  const costOf = (one: Ticket) => cents((serviceOf(one)?.default_price ?? 0) + (one.extra ?? 0));

  // Starts empty and is filled by the loop over billed below. New entries go to the end, and
  // itInvoices reverses the array to show the latest first.
  const invoices: Invoice[] = [];
  // Fee invoices carry no ticket_id, so they are never taken for the invoice of a ticket.
  const invoiceOf = ({ id }: { id: number }) => invoices.find(({ ticket_id }) => ticket_id === id);
  /** Clients have two weeks to pay. */
  const bill = (entry: Omit<Invoice, 'id' | 'date' | 'due'>, date = day()) => {
    // An invoice of 20 days ago was due 6 days ago, since the two weeks run from its own date and
    // not from today.
    const invoice = { ...entry, id: nextId(invoices), date, due: addDays(date, 14) };
    invoices.push(invoice);
    // This is the same object that was pushed, so the loop below can still add ref and paid to the
    // entry in the table.
    return invoice;
  };
  const billTicket = (one: Ticket, date?: string) => {
    // Keeps a ticket to one invoice, for live calls and for the replayed list alike.
    if (invoiceOf(one)) refuse('This ticket has its invoice already');
    // A cost of 0 is falsy and so is refused, as for ticket 7, whose hours the contract covers.
    const total = costOf(one) || refuse('There is nothing to bill on this ticket');
    return bill({ client_id: one.client_id, ticket_id: one.id, total }, date);
  };
  // No check for an earlier invoice, because a fee comes back: contract 1 is billed 50 and 20 days
  // ago.
  const billFee = ({ client_id, monthly_fee }: Contract, date?: string) =>
    bill({ client_id, total: monthly_fee }, date);

  /** What was billed, and paid, so many days ago. */
  const billed = table<{
    ago: number;
    /**
     * A row fills either this or contract_id, which decides how it is billed.
     */
    ticket_id?: number;
    contract_id?: number;
    /**
     * Days ago as well, so 0 means paid today and a blank means not paid.
     */
    paid?: number;
    ref?: string;
  }>()(`
    ago | ticket_id | contract_id | paid | ref
    117 | 1         |             |      |
    81  | 2         |             |      |
    54  | 3         |             |      |
    50  |           | 1           | 41   |
    50  |           | 2           | 41   |
    50  |           | 3           | 41   |
    27  | 4         |             | 26   | SL51K4XQ
    25  | 5         |             |      |
    23  | 6         |             | 22   |
    20  |           | 1           | 12   |
    20  |           | 2           | 12   |
    20  |           | 3           |      |
    14  | 9         |             | 13   | SL64K9XQ
    8   | 12        |             | 7    |
    7   | 13        |             | 0    | TA12K5XQ
    5   | 14        |             | 0    | TA12K6XQ
    0   | 16        |             |      |
  `);
  // Goes from the oldest row to the newest, so that the order of the invoices follows their dates.
  // It needs the tickets, services and contracts above to be in place, as the totals are worked
  // out from them.
  for (const { ago, ticket_id = 0, contract_id, paid, ref } of billed) {
    // The contract is tested first; the 0 that stands in for a missing ticket_id is therefore not
    // looked up on fee rows.
    const invoice = contract_id
      ? billFee(byId(contracts, contract_id), day(ago))
      : billTicket(ticket(ticket_id), day(ago));
    // Compares with undefined because a plain truth test would turn the 0 of tickets 13 and 14,
    // paid today, into unpaid.
    Object.assign(invoice, { ref, paid: paid === undefined ? undefined : day(paid) });
  }

  const nameOf = (id?: number) => staff.find(one => one.id === id)?.name;
  // Builds a copy with names and age added, so changing a row leaves the table as it is. Client
  // and device are looked up anew each time, and a ticket without a device or technician has those
  // names undefined.
  const rowOf = (one: Ticket) => ({
    ...one,
    ref: refOf(one.id),
    days_open: daysSince(one.created_at),
    client_name: client(one.client_id).name,
    client_phone: client(one.client_id).phone,
    device_name: devices.find(({ id }) => id === one.device_id)?.name,
    technician_name: nameOf(one.technician_id),
  });
  /** The newest first. */
  const rows = (wanted: (one: Ticket) => unknown) => tickets.filter(wanted).map(rowOf).reverse();
  // An overdue invoice is still 'invoiced' here; lateness shows in the invoice lists.
  const billingOf = (one: Ticket): TicketDetail['payment_state'] => {
    const invoice = invoiceOf(one);
    return !invoice ? 'draft' : invoice.paid ? 'paid' : 'invoiced';
  };
  // The filter sees the bare entry, before names are joined, so it can test ids such as
  // technician_id. Reversing puts the newest first.
  const workRows = (wanted: (entry: Work) => unknown) =>
    work
      .filter(wanted)
      .map(entry => {
        // Client, billable and description come from the ticket, as the entry holds none of them.
        // The description is the ticket's resolution and is undefined until there is one.
        const one = ticket(entry.ticket_id);
        return {
          ...entry,
          ticket_ref: refOf(one.id),
          technician_name: nameOf(entry.technician_id),
          client_name: client(one.client_id).name,
          billable: !one.service_id,
          description: one.resolution,
        };
      })
      .reverse();

  // These are the live arrays, not copies. Change them in place with push or Object.assign; the
  // functions above keep using the same arrays and would not see a replacement.
  const tables = { staff, clients, devices, services, contracts, tickets, work, invoices };
  const billing = { serviceOf, costOf, invoiceOf, billTicket, billFee, billingOf };
  return { ...tables, ...billing, client, ticket, rowOf, rows, workRows };
}

/**
 * Pads to four digits: 7 becomes T-0007, while 12345 stays whole as T-12345.
 */
export const refOf = (id: number) => `T-${String(id).padStart(4, '0')}`;

/**
 * A resolved ticket is still open until it is closed, so ticket 14 counts although it has a
 * resolved_at.
 */
export const isOpen = ({ state }: { state: TicketState }) => state !== 'closed';

/**
 * Takes table entries and the rows of workRows alike, since both carry hours.
 */
export const hoursIn = (list: readonly { hours: number }[]) => sum(list, ({ hours }) => hours);

/**
 * Rounds once, after adding up, so that roundings of single amounts do not pile up.
 */
export const totalOf = (list: readonly { total: number }[]) =>
  cents(sum(list, ({ total }) => total));

/** Whole days since a moment, as the calendar counts them. */
export const daysSince = (moment: string) => daysBetween(dayOf(new Date(moment)), day());
