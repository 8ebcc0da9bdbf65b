import type { PayMethod, Priority, TicketState } from '../../src/verticals/itsupport/calls';
import { at, day, startOf } from '../practice';
import type { Records } from './records';

/** What the support desk's books begin with. */

export const CLIENTS = [
  {
    name: 'Tausi Dental Clinic',
    phone: '0712 300 101',
    email: 'desk@tausi.example',
    address: 'Moi Avenue, 2nd floor',
  },
  {
    name: 'Upendo Primary School',
    phone: '0712 300 102',
    email: 'office@upendo.example',
    address: 'Section 58',
  },
  {
    name: 'Kariuki & Co Advocates',
    phone: '0712 300 103',
    email: 'info@kariuki.example',
    address: 'Kenyatta Avenue',
  },
  { name: 'Grace Njeri', phone: '0712 300 104' },
  { name: 'Peter Ochieng', phone: '0712 300 105' },
  { name: 'Mary Wambui', phone: '0712 300 106' },
  {
    name: 'Green Park Hotel',
    phone: '0712 300 107',
    email: 'front@greenpark.example',
    address: 'Lake Road',
  },
  { name: 'Joseph Kamau', phone: '0712 300 108' },
  { name: 'Lucy Chebet', phone: '0712 300 109' },
  { name: 'Samuel Kimani', phone: '0712 300 110' },
];

export const DEVICES = [
  {
    client: 1,
    type: 'desktop',
    name: 'Dell OptiPlex 3080',
    serial: 'DX3080-11',
    os: 'Windows 11',
    notes: 'Reception\nIP 192.168.1.20',
  },
  { client: 1, type: 'printer', name: 'Epson L3250', serial: 'EP3250-07' },
  {
    client: 2,
    type: 'router',
    name: 'MikroTik hAP ac2',
    serial: 'MT22-904',
    os: 'RouterOS 7',
    notes: 'Staff and lab on two networks',
  },
  { client: 2, type: 'desktop', name: 'HP ProDesk 400', serial: 'HP400-31', os: 'Windows 10' },
  { client: 3, type: 'laptop', name: 'Lenovo ThinkPad E14', serial: 'LE14-552', os: 'Windows 11' },
  { client: 4, type: 'laptop', name: 'HP ProBook 450', serial: 'HP450-118', os: 'Windows 10' },
  { client: 5, type: 'laptop', name: 'Dell Latitude 5490', os: 'Ubuntu 24' },
  { client: 7, type: 'ups', name: 'APC Back-UPS 1100', serial: 'AP1100-3' },
  { client: 8, type: 'laptop', name: 'Asus VivoBook 15', serial: 'AS15-77' },
  { client: 9, type: 'printer', name: 'Canon G3411', serial: 'CG34-20' },
  { client: 10, type: 'laptop', name: 'Acer Aspire 5', serial: 'AC5-401', os: 'Windows 11' },
];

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

const CONTRACTS = [
  { client_id: 1, hours_per_cycle: 8, monthly_fee: 20000, rate_per_hour: 2500 },
  { client_id: 2, hours_per_cycle: 16, monthly_fee: 32000, rate_per_hour: 2000 },
  { client_id: 3, hours_per_cycle: 5, monthly_fee: 12500, rate_per_hour: 2500 },
];

interface Logged {
  ago: number;
  time: string;
  /** One of the register, which knows whose it is; otherwise the client and the type. */
  device?: number;
  client_id?: number;
  device_type?: string;
  service?: number;
  priority?: Priority;
  fault: string;
}

const TICKETS: Logged[] = [
  { ago: 118, time: '10:00', device: 8, service: 5, fault: 'Server room lost power' },
  { ago: 82, time: '09:30', device: 7, service: 6, priority: 'low', fault: 'Very slow' },
  { ago: 55, time: '11:10', device: 10, service: 4, priority: 'low', fault: 'Prints lines' },
  { ago: 28, time: '09:15', device: 6, service: 2, fault: 'Does not start' },
  { ago: 26, time: '14:20', device: 8, service: 8, priority: 'high', fault: 'UPS beeps all day' },
  {
    ago: 24,
    time: '10:05',
    client_id: 6,
    device_type: 'phone',
    service: 1,
    priority: 'low',
    fault: 'Does not charge',
  },
  { ago: 19, time: '08:40', device: 3, priority: 'urgent', fault: 'No internet in the lab' },
  { ago: 17, time: '11:30', device: 1, priority: 'high', fault: 'X-ray software hangs' },
  { ago: 15, time: '15:00', device: 9, service: 7, fault: 'Cracked screen' },
  { ago: 13, time: '09:50', device: 4, fault: 'Six PCs need updates' },
  { ago: 11, time: '10:30', device: 5, fault: 'Mail does not sync' },
  { ago: 9, time: '16:10', device: 11, service: 3, priority: 'high', fault: 'Adverts everywhere' },
  { ago: 8, time: '12:00', device: 2, fault: 'Printer offline' },
  {
    ago: 6,
    time: '09:20',
    device: 6,
    service: 8,
    priority: 'low',
    fault: 'Battery lasts ten minutes',
  },
  { ago: 5, time: '10:45', device: 5, priority: 'high', fault: 'Shared files are gone' },
  { ago: 4, time: '14:00', client_id: 7, device_type: 'router', fault: 'Guest Wi-Fi drops' },
  { ago: 3, time: '11:15', device: 7, service: 6, fault: 'Disk errors' },
  { ago: 2, time: '09:05', device: 10, service: 4, fault: 'Takes no paper' },
  { ago: 1, time: '15:30', device: 4, priority: 'urgent', fault: 'Exam marks will not open' },
  { ago: 1, time: '16:40', device: 9, service: 1, priority: 'low', fault: 'Loud fan' },
  {
    ago: 0,
    time: '08:10',
    client_id: 6,
    device_type: 'laptop',
    service: 5,
    priority: 'high',
    fault: 'Photos gone after a fall',
  },
  { ago: 0, time: '08:35', device: 11, service: 1, fault: 'Blue screen' },
];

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
  for (const invoice of settled)
    invoice.paid = { date: day(), method: 'mpesa', ref: `TA12K${invoice.id}XQ` };
  records.invoiceFor(records.ticket(16));
}

/** The contracts are some months old, and twenty days into their month. */
function sellContracts({ client, sell, billFee }: Records) {
  const start = startOf('month', -5).slice(0, 8) + day(20).slice(8);
  for (const terms of CONTRACTS) {
    const contract = sell({ ...terms, name: `${client(terms.client_id).name} Retainer` }, start);
    billFee(contract, day(50)).paid = { date: day(41), method: 'bank' };
    const fee = billFee(contract, day(20));
    if (terms.client_id !== 3) fee.paid = { date: day(12), method: 'bank' };
  }
}

function writeTicket({ devices, logTicket, addWork, invoiceFor }: Records, logged: Logged) {
  const { ago, time, device: device_id, service: service_id, fault, priority = 'medium' } = logged;
  const { client_id = 0, device_type } = devices.find(({ id }) => id === device_id) ?? logged;
  const ticket = logTicket(
    { client_id, device_type, device_id, service_id, description: fault, priority },
    at(ago, time),
  );
  const repair = REPAIRS[ticket.id];
  if (!repair) return;
  const { state, by: technician_id, hours = [], fix: resolution, paid } = repair;
  hours.forEach((hours, i) => {
    addWork(ticket, { hours, billable: !service_id, technician_id }, day(ago - i));
  });
  const [hour = 0, minute] = time.split(':');
  ticket.started_at = at(ago, `${Number(hour) + (ticket.id % 4 ? 1 : 3)}:${minute}`);
  Object.assign(ticket, { state, technician_id, resolution });
  if (!resolution) return;
  const end = Math.max(0, ago - Math.max(1, hours.length));
  ticket.resolved_at = at(end, '16:30');
  if (!paid) return;
  const invoice = invoiceFor(ticket, day(end));
  if (paid !== 'owed') invoice.paid = { date: day(Math.max(0, end - 1)), method: paid };
}
