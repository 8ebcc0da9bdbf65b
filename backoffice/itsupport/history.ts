/*
 * Holds the support desk's opening data and writes part of it into the records. writeHistory sells
 * the contracts, then logs each ticket and replays its repair: work, start, resolution, invoice
 * and payment, as far as it got. Dates are counted back from today, so the books look equally
 * recent on any day. Tickets and repairs are tied together by number alone, which makes the order
 * of the rows matter.
 */
import type { PayMethod, Priority, TicketState } from '../../src/verticals/itsupport/calls';
import { at, day, startOf, table } from '../practice';
import type { Client, Records } from './records';

/** What the support desk's books begin with. */

export const CLIENTS = table<Omit<Client, 'id'>>()(`
  name                   | phone        | email                   | address
  Tausi Dental Clinic    | 0712 300 101 | desk@tausi.example      | Moi Avenue, 2nd floor
  Upendo Primary School  | 0712 300 102 | office@upendo.example   | Section 58
  Kariuki & Co Advocates | 0712 300 103 | info@kariuki.example    | Kenyatta Avenue
  Grace Njeri            | 0712 300 104 |                         |
  Peter Ochieng          | 0712 300 105 |                         |
  Mary Wambui            | 0712 300 106 |                         |
  Green Park Hotel       | 0712 300 107 | front@greenpark.example | Lake Road
  Joseph Kamau           | 0712 300 108 |                         |
  Lucy Chebet            | 0712 300 109 |                         |
  Samuel Kimani          | 0712 300 110 |                         |
`);

/**
 * One row of the device register. Tickets refer to these by number, so a new device belongs at the
 * end.
 */
interface Brought {
  client: number;
  type: string;
  name: string;
  serial?: string;
  os?: string;
  notes?: string;
}

export const DEVICES = table<Brought>()(`
  client | type    | name                | serial    | os         | notes
  1      | desktop | Dell OptiPlex 3080  | DX3080-11 | Windows 11 | Reception, IP 192.168.1.20
  1      | printer | Epson L3250         | EP3250-07 |            |
  2      | router  | MikroTik hAP ac2    | MT22-904  | RouterOS 7 | Staff and lab on two networks
  2      | desktop | HP ProDesk 400      | HP400-31  | Windows 10 |
  3      | laptop  | Lenovo ThinkPad E14 | LE14-552  | Windows 11 |
  4      | laptop  | HP ProBook 450      | HP450-118 | Windows 10 |
  5      | laptop  | Dell Latitude 5490  |           | Ubuntu 24  |
  7      | ups     | APC Back-UPS 1100   | AP1100-3  |            |
  8      | laptop  | Asus VivoBook 15    | AS15-77   |            |
  9      | printer | Canon G3411         | CG34-20   |            |
  10     | laptop  | Acer Aspire 5       | AC5-401   | Windows 11 |
`);

/**
 * Tickets give a service by its number, so the order counts: 6, 7 and 8 are the SSD, the screen
 * and the battery. Only these three, which are fitted, have parts.
 */
export const SERVICES = [
  { name: 'Diagnosis', price: 500, category: 'Repair', hours: 0.5 },
  { name: 'Windows installation', price: 1500, category: 'Software', hours: 2 },
  { name: 'Virus removal', price: 1200, category: 'Software', hours: 1.5 },
  { name: 'Printer service', price: 1800, category: 'Repair', hours: 1 },
  { name: 'Data recovery', price: 4500, category: 'Repair', hours: 4 },
  { name: 'SSD 512 GB, fitted', price: 7500, category: 'Parts', hours: 1, parts: 4850 },
  { name: 'Laptop screen, fitted', price: 9500, category: 'Parts', hours: 1, parts: 6200 },
  { name: 'Battery, fitted', price: 3250.5, category: 'Parts', hours: 0.5, parts: 2100 },
];

/**
 * Each monthly fee equals the hours times the rate, such as 8 x 2,500 = 20,000; change them
 * together.
 */
const CONTRACTS = [
  { client_id: 1, hours_per_cycle: 8, monthly_fee: 20000, rate_per_hour: 2500 },
  { client_id: 2, hours_per_cycle: 16, monthly_fee: 32000, rate_per_hour: 2000 },
  { client_id: 3, hours_per_cycle: 5, monthly_fee: 12500, rate_per_hour: 2500 },
];

interface Logged {
  /**
   * Days before today, with 0 for today itself.
   */
  ago: number;
  time: string;
  /** One of the register, which knows whose it is; otherwise the client and the type. */
  device?: number;
  /**
   * Needed only where no device is given, as for the phone of client 6.
   */
  client_id?: number;
  device_type?: string;
  /**
   * Without a service, the hours worked are logged as billable instead.
   */
  service?: number;
  priority?: Priority;
  fault: string;
}

/**
 * Rows run from oldest to newest and are logged in that order. A row put in between would shift
 * the numbers after it, and REPAIRS would then describe the wrong tickets.
 */
const TICKETS = table<Logged>()(`
  ago | time  | device | client_id | device_type | service | priority | fault
  118 | 10:00 | 8      |           |             | 5       |          | Server room lost power
  82  | 09:30 | 7      |           |             | 6       | low      | Very slow
  55  | 11:10 | 10     |           |             | 4       | low      | Prints lines
  28  | 09:15 | 6      |           |             | 2       |          | Does not start
  26  | 14:20 | 8      |           |             | 8       | high     | UPS beeps all day
  24  | 10:05 |        | 6         | phone       | 1       | low      | Does not charge
  19  | 08:40 | 3      |           |             |         | urgent   | No internet in the lab
  17  | 11:30 | 1      |           |             |         | high     | X-ray software hangs
  15  | 15:00 | 9      |           |             | 7       |          | Cracked screen
  13  | 09:50 | 4      |           |             |         |          | Six PCs need updates
  11  | 10:30 | 5      |           |             |         |          | Mail does not sync
  9   | 16:10 | 11     |           |             | 3       | high     | Adverts everywhere
  8   | 12:00 | 2      |           |             |         |          | Printer offline
  6   | 09:20 | 6      |           |             | 8       | low      | Battery lasts ten minutes
  5   | 10:45 | 5      |           |             |         | high     | Shared files are gone
  4   | 14:00 |        | 7         | router      |         |          | Guest Wi-Fi drops
  3   | 11:15 | 7      |           |             | 6       |          | Disk errors
  2   | 09:05 | 10     |           |             | 4       |          | Takes no paper
  1   | 15:30 | 4      |           |             |         | urgent   | Exam marks will not open
  1   | 16:40 | 9      |           |             | 1       | low      | Loud fan
  0   | 08:10 |        | 6         | laptop      | 5       | high     | Photos gone after a fall
  0   | 08:35 | 11     |           |             | 1       |          | Blue screen
`);

/**
 * How far a ticket got. The optional fields build on each other: without a fix there is no
 * resolution date, and without a payment entry no invoice is made by writeTicket.
 */
interface Repair {
  state: TicketState;
  by: number;
  /** Hours worked, a day after the other. */
  hours?: number[];
  fix?: string;
  /** How it was paid; "owed" was billed only. */
  paid?: PayMethod | 'owed';
}

/** What was done so far, by ticket. */
const REPAIRS: Record<number, Repair> = {
  1: { state: 'closed', by: 2, fix: 'Disk read', paid: 'owed' },
  2: { state: 'closed', by: 3, fix: 'New SSD', paid: 'owed' },
  3: { state: 'closed', by: 3, fix: 'Head cleaned', paid: 'owed' },
  4: { state: 'closed', by: 3, fix: 'Windows anew', paid: 'mpesa' },
  5: { state: 'closed', by: 2, fix: 'New battery', paid: 'owed' },
  6: { state: 'closed', by: 4, fix: 'Port cleaned', paid: 'cash' },
  7: { state: 'closed', by: 2, hours: [3.5], fix: 'Set up anew' },
  8: { state: 'closed', by: 2, hours: [4, 2.5], fix: 'Moved to SSD' },
  9: { state: 'closed', by: 3, hours: [1], fix: 'New screen', paid: 'mpesa' },
  10: { state: 'closed', by: 4, hours: [5, 4.5], fix: 'All updated' },
  11: { state: 'closed', by: 1, hours: [2], fix: 'Mailbox repaired' },
  12: { state: 'closed', by: 3, hours: [1.5], fix: 'Cleaned', paid: 'cash' },
  13: { state: 'closed', by: 4, hours: [3], fix: 'Fixed address', paid: 'owed' },
  14: { state: 'resolved', by: 3, fix: 'New one', paid: 'owed' },
  15: { state: 'in_progress', by: 2, hours: [3.5] },
  16: { state: 'resolved', by: 1, hours: [2], fix: 'New channel' },
  17: { state: 'waiting_parts', by: 3 },
  18: { state: 'resolved', by: 4, hours: [0.5], fix: 'New roller' },
  19: { state: 'assigned', by: 2 },
  21: { state: 'in_progress', by: 3 },
};

export function writeHistory(records: Records) {
  sellContracts(records);
  for (const logged of TICKETS) writeTicket(records, logged);

  // Two were settled this morning.
  const settled = records.invoices.filter(({ ticket_id }) => ticket_id === 13 || ticket_id === 14);
  // REPAIRS has both as "owed", so writeTicket has made their invoices but left them unpaid. This
  // has to run after the loop.
  for (const invoice of settled)
    invoice.paid = { date: day(), method: 'mpesa', ref: `TA12K${invoice.id}XQ` };
  // Ticket 16 is resolved but has no payment entry, so it gets its invoice only here, and no
  // payment with it.
  records.invoiceFor(records.ticket(16));
}

/** The contracts are some months old, and twenty days into their month. */
function sellContracts({ client, sell, billFee }: Records) {
  // Takes year and month from five months back and the day from twenty days ago: on 25 June that
  // gives 5 January.
  const start = startOf('month', -5).slice(0, 8) + day(20).slice(8);
  for (const terms of CONTRACTS) {
    const contract = sell({ ...terms, name: `${client(terms.client_id).name} Retainer` }, start);
    // The earlier fee is paid by all three clients, nine days after it was billed.
    billFee(contract, day(50)).paid = { date: day(41), method: 'bank' };
    const fee = billFee(contract, day(20));
    // Client 3 still owes the latest fee, so the books open with one contract fee unpaid.
    if (terms.client_id !== 3) fee.paid = { date: day(12), method: 'bank' };
  }
}

function writeTicket({ devices, logTicket, addWork, invoiceFor }: Records, logged: Logged) {
  const { ago, time, device: device_id, service: service_id, fault, priority = 'medium' } = logged;
  // A registered device tells client and type. Without one, find gives nothing and the row's own
  // two columns are used.
  const { client_id = 0, device_type } = devices.find(({ id }) => id === device_id) ?? logged;
  const ticket = logTicket(
    { client_id, device_type, device_id, service_id, description: fault, priority },
    at(ago, time),
  );
  // Tickets without an entry here, such as 20 and 22, stay just as they were logged.
  const repair = REPAIRS[ticket.id];
  if (!repair) return;
  const { state, by: technician_id, hours = [], fix: resolution, paid } = repair;
  // One entry a day, from the day the ticket came in: ticket 8 gets 4 hours 17 days ago and 2.5
  // hours 16 days ago. Inside the loop, "hours" is the figure of a single day.
  hours.forEach((hours, i) => {
    // Work under a service is not billable by the hour, as the service has a price of its own.
    addWork(ticket, { hours, billable: !service_id, technician_id }, day(ago - i));
  });
  const [hour = 0, minute] = time.split(':');
  // Work starts one hour after the ticket came in, or three hours for every fourth ticket: number
  // 1 goes from 10:00 to 11:00, number 4 from 09:15 to 12:15.
  ticket.started_at = at(ago, `${Number(hour) + (ticket.id % 4 ? 1 : 3)}:${minute}`);
  Object.assign(ticket, { state, technician_id, resolution });
  // Tickets still being worked on end here, with a state and a technician but no resolution date.
  if (!resolution) return;
  // Resolved after as many days as were worked, at least one, and never later than today. Ticket
  // 10 came 13 days ago and took two days, so it ends 11 days ago.
  const end = Math.max(0, ago - Math.max(1, hours.length));
  ticket.resolved_at = at(end, '16:30');
  // Tickets without a payment entry are resolved but not billed here.
  if (!paid) return;
  const invoice = invoiceFor(ticket, day(end));
  // Paid the day after the invoice, or today if that would lie ahead: ticket 4 is billed 27 days
  // ago and paid 26 days ago. An "owed" invoice stays open.
  if (paid !== 'owed') invoice.paid = { date: day(Math.max(0, end - 1)), method: paid };
}
