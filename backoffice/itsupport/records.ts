import type { Person } from '../../src/core/staff';
import { dayOf, daysBetween, spanFrom } from '../../src/kit/format';
import type { PayMethod, Priority, TicketState } from '../../src/verticals/itsupport/calls';
import { at, byId, cents, day, nextId, refuse, startOf, sum } from '../practice';

/** The books of the practice support desk. Every figure on every screen is worked out from these tables. */

interface Ticket {
  id: number;
  client_id: number;
  device_type?: string;
  device_id?: number;
  service_id?: number;
  /** The contract that the client had when it was logged: it covers the hours and the services. */
  contract_id?: number;
  description: string;
  priority: Priority;
  state: TicketState;
  created_at: string;
  started_at?: string;
  resolved_at?: string;
  technician_id?: number;
  diagnosis?: string;
  resolution?: string;
  /** What its service cost on that day. */
  price: number;
}

interface Work {
  id: number;
  ticket_id: number;
  technician_id: number;
  hours: number;
  billable: boolean;
  date: string;
  description?: string;
  /** What it added to the ticket's bill, and the hours of a contract that are in it. */
  charge: number;
  over: number;
}

interface Invoice {
  id: number;
  client_id: number;
  /** For a ticket, or for a month of the contract. */
  ticket_id?: number;
  contract_id?: number;
  date: string;
  due: string;
  total: number;
  paid?: { date: string; method: PayMethod; ref?: string };
}

interface Client {
  id: number;
  name: string;
  phone: string;
  email?: string;
  address?: string;
}

interface Device {
  id: number;
  client_id: number;
  device_type: string;
  name: string;
  serial_number?: string;
  brand?: string;
  model_name?: string;
  os?: string;
  config_notes?: string;
}

interface Contract {
  id: number;
  client_id: number;
  name: string;
  start: string;
  hours_per_cycle: number;
  monthly_fee: number;
  rate_per_hour: number;
}

/** An hour for a client without a contract. */
const HOUR = 1500;

/** Hours until somebody looks at it, and until it works again. */
export const SLA: Record<Priority, [answer: number, repair: number]> = {
  urgent: [1, 8],
  high: [2, 24],
  medium: [4, 72],
  low: [8, 120],
};

const CLIENTS: [name: string, phone: string, email?: string, address?: string][] = [
  ['Tausi Dental Clinic', '0712 300 101', 'desk@tausi.example', 'Moi Avenue, 2nd floor'],
  ['Upendo Primary School', '0712 300 102', 'office@upendo.example', 'Section 58'],
  ['Kariuki & Co Advocates', '0712 300 103', 'info@kariuki.example', 'Kenyatta Avenue'],
  ['Grace Njeri', '0712 300 104'],
  ['Peter Ochieng', '0712 300 105'],
  ['Mary Wambui', '0712 300 106'],
  ['Green Park Hotel', '0712 300 107', 'front@greenpark.example', 'Lake Road'],
  ['Joseph Kamau', '0712 300 108'],
  ['Lucy Chebet', '0712 300 109'],
  ['Samuel Kimani', '0712 300 110'],
];

const DEVICES: [
  client: number,
  type: string,
  brand: string,
  model: string,
  serial?: string,
  os?: string,
  notes?: string,
][] = [
  [1, 'desktop', 'Dell', 'OptiPlex 3080', 'DX3080-11', 'Windows 11', 'Reception\nIP 192.168.1.20'],
  [1, 'printer', 'Epson', 'L3250', 'EP3250-07'],
  [2, 'router', 'MikroTik', 'hAP ac2', 'MT22-904', 'RouterOS 7', 'Staff and lab on two networks'],
  [2, 'desktop', 'HP', 'ProDesk 400', 'HP400-31', 'Windows 10'],
  [3, 'laptop', 'Lenovo', 'ThinkPad E14', 'LE14-552', 'Windows 11'],
  [4, 'laptop', 'HP', 'ProBook 450', 'HP450-118', 'Windows 10'],
  [5, 'laptop', 'Dell', 'Latitude 5490', undefined, 'Ubuntu 24'],
  [7, 'ups', 'APC', 'Back-UPS 1100', 'AP1100-3'],
  [8, 'laptop', 'Asus', 'VivoBook 15', 'AS15-77'],
  [9, 'printer', 'Canon', 'G3411', 'CG34-20'],
  [10, 'laptop', 'Acer', 'Aspire 5', 'AC5-401', 'Windows 11'],
];

/** The last figure is what the parts in it cost. */
const SERVICES: [name: string, price: number, category: string, hours: number, parts?: number][] = [
  ['Diagnosis', 500, 'Repair', 0.5],
  ['Windows installation', 1500, 'Software', 2],
  ['Virus removal', 1200, 'Software', 1.5],
  ['Printer service', 1800, 'Repair', 1],
  ['Data recovery', 4500, 'Repair', 4],
  ['SSD 512 GB, fitted', 7500, 'Parts', 1, 4850],
  ['Laptop screen, fitted', 9500, 'Parts', 1, 6200],
  ['Battery, fitted', 3250.5, 'Parts', 0.5, 2100],
];

const CONTRACTS: [client: number, hours: number, fee: number, rate: number][] = [
  [1, 8, 20000, 2500],
  [2, 16, 32000, 2000],
  [3, 5, 12500, 2500],
];

type Job = [
  daysAgo: number,
  time: string,
  client: number,
  /** A device of the register, or just its type. */
  device: number | string,
  service: number,
  priority: Priority,
  fault: string,
  state: TicketState,
  technician?: number,
  /** Hours worked, a day after the other. */
  hours?: number[],
  fix?: string,
  /** How it was paid; "owed" was billed only. */
  paid?: PayMethod | 'owed',
];

const JOBS: Job[] = [
  [118, '10:00', 7, 8, 5, 'medium', 'Server room lost power', 'closed', 2, [], 'Disk read', 'owed'],
  [82, '09:30', 5, 7, 6, 'low', 'Very slow', 'closed', 3, [], 'New SSD', 'owed'],
  [55, '11:10', 9, 10, 4, 'low', 'Prints lines', 'closed', 3, [], 'Head cleaned', 'owed'],
  [28, '09:15', 4, 6, 2, 'medium', 'Does not start', 'closed', 3, [], 'Windows anew', 'mpesa'],
  [26, '14:20', 7, 8, 8, 'high', 'UPS beeps all day', 'closed', 2, [], 'New battery', 'owed'],
  [24, '10:05', 6, 'phone', 1, 'low', 'Does not charge', 'closed', 4, [], 'Port cleaned', 'cash'],
  [19, '08:40', 2, 3, 0, 'urgent', 'No internet in the lab', 'closed', 2, [3.5], 'Set up anew'],
  [17, '11:30', 1, 1, 0, 'high', 'X-ray software hangs', 'closed', 2, [4, 2.5], 'Moved to SSD'],
  [15, '15:00', 8, 9, 7, 'medium', 'Cracked screen', 'closed', 3, [1], 'New screen', 'mpesa'],
  [13, '09:50', 2, 4, 0, 'medium', 'Six PCs need updates', 'closed', 4, [5, 4.5], 'All updated'],
  [11, '10:30', 3, 5, 0, 'medium', 'Mail does not sync', 'closed', 1, [2], 'Mailbox repaired'],
  [9, '16:10', 10, 11, 3, 'high', 'Adverts everywhere', 'closed', 3, [1.5], 'Cleaned', 'cash'],
  [8, '12:00', 1, 2, 0, 'medium', 'Printer offline', 'closed', 4, [3], 'Fixed address', 'owed'],
  [6, '09:20', 4, 6, 8, 'low', 'Battery lasts ten minutes', 'resolved', 3, [], 'New one', 'owed'],
  [5, '10:45', 3, 5, 0, 'high', 'Shared files are gone', 'in_progress', 2, [3.5]],
  [4, '14:00', 7, 'router', 0, 'medium', 'Guest Wi-Fi drops', 'resolved', 1, [2], 'New channel'],
  [3, '11:15', 5, 7, 6, 'medium', 'Disk errors', 'waiting_parts', 3],
  [2, '09:05', 9, 10, 4, 'medium', 'Takes no paper', 'resolved', 4, [0.5], 'New roller'],
  [1, '15:30', 2, 4, 0, 'urgent', 'Exam marks will not open', 'assigned', 2],
  [1, '16:40', 8, 9, 1, 'low', 'Loud fan', 'new'],
  [0, '08:10', 6, 'laptop', 5, 'high', 'Photos gone after a fall', 'in_progress', 3],
  [0, '08:35', 10, 11, 1, 'medium', 'Blue screen', 'new'],
];

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[]) {
  const clients: Client[] = CLIENTS.map(([name, phone, email, address], i) => ({
    id: i + 1,
    name,
    phone,
    email,
    address,
  }));
  const devices: Device[] = DEVICES.map(
    ([client_id, device_type, brand, model_name, serial_number, os, config_notes], i) => ({
      id: i + 1,
      client_id,
      device_type,
      name: `${brand} ${model_name}`,
      brand,
      model_name,
      serial_number,
      os,
      config_notes,
    }),
  );
  const services = SERVICES.map(([name, default_price, category, estimated_hours, parts], i) => ({
    id: i + 1,
    name,
    default_price,
    category,
    estimated_hours,
    parts: parts ?? 0,
  }));
  const contracts: Contract[] = [];
  const tickets: Ticket[] = [];
  const work: Work[] = [];
  const invoices: Invoice[] = [];

  const client = (id: unknown) => byId(clients, id, 'client');
  const ticket = (id: unknown) => byId(tickets, id, 'ticket');
  const contractOf = (id: number) => contracts.find(({ client_id }) => client_id === id);
  const workOn = ({ id }: Ticket) => work.filter(({ ticket_id }) => ticket_id === id);
  const invoiceOf = ({ id }: Ticket) => invoices.find(({ ticket_id }) => ticket_id === id);
  const isOpen = ({ state }: { state: TicketState }) => state !== 'closed';

  /** What a ticket costs: its service, and the hours that nothing else pays for. */
  const costOf = (one: Ticket) => cents(one.price + sum(workOn(one), ({ charge }) => charge));

  /** A contract's month begins on the day of the month on which the contract began. */
  const cycleOf = ({ start }: Contract, date: string) => {
    const first = date.slice(0, 8) + start.slice(8);
    return first <= date ? first : spanFrom(date, 'month', -1).slice(0, 8) + start.slice(8);
  };
  /** The work that a month of the contract has paid for, or could not pay for any more. */
  const workUnder = (contract: Contract, on = day()) =>
    work.filter(
      ({ ticket_id, billable, date }) =>
        billable &&
        cycleOf(contract, date) === cycleOf(contract, on) &&
        ticket(ticket_id).contract_id === contract.id,
    );
  const hoursUsed = (contract: Contract) => hoursIn(workUnder(contract));
  /** Hours that were billed on top use up none of the contract's. */
  const hoursLeft = (contract: Contract, on: string) => {
    const covered = workUnder(contract, on).map(({ hours, over }) => ({ hours: hours - over }));
    return Math.max(0, contract.hours_per_cycle - hoursIn(covered));
  };

  const contractFor = ({ contract_id }: Ticket) => contracts.find(({ id }) => id === contract_id);
  const rateOf = (one: Ticket) => contractFor(one)?.rate_per_hour ?? HOUR;

  /** Hours are paid for once: by the contract as long as it has some, then on the ticket. */
  const chargeFor = (
    one: Ticket,
    { hours, billable, date }: Pick<Work, 'hours' | 'billable' | 'date'>,
  ) => {
    const contract = contractFor(one);
    const beyond = billable ? Math.max(0, hours - (contract ? hoursLeft(contract, date) : 0)) : 0;
    return { charge: cents(beyond * rateOf(one)), over: contract ? beyond : 0 };
  };
  /** Work that is written down after a ticket was resolved belongs to that day's month. */
  const workDay = ({ resolved_at }: Ticket) => (resolved_at ? dayOf(new Date(resolved_at)) : day());
  const addWork = (
    one: Ticket,
    entry: Pick<Work, 'hours' | 'billable' | 'description' | 'technician_id'>,
    date = workDay(one),
  ) => {
    if (invoiceOf(one)) refuse('This ticket has its invoice: log a new one for more work');
    if (entry.hours <= 0 || entry.hours > 24) refuse('Enter the hours of one day');
    const price = chargeFor(one, { ...entry, date });
    work.push({ ...entry, id: nextId(work), ticket_id: one.id, date, ...price });
    return price.charge;
  };
  /** The contract's hours that it gives back pay for other work, as long as that has no invoice. */
  const removeWork = (id: number) => {
    const entry = byId(work, id, 'time entry');
    const one = ticket(entry.ticket_id);
    if (invoiceOf(one)) refuse('This ticket has its invoice already');
    work.splice(work.indexOf(entry), 1);
    const contract = contractFor(one);
    for (const other of contract ? workUnder(contract, entry.date) : []) {
      if (!other.over || invoiceOf(ticket(other.ticket_id))) continue;
      other.over = other.hours;
      Object.assign(other, chargeFor(one, other));
    }
  };

  const logTicket = (
    entry: Pick<
      Ticket,
      'client_id' | 'device_type' | 'device_id' | 'service_id' | 'description' | 'priority'
    >,
    created_at = now(),
  ) => {
    const contract = contractOf(entry.client_id);
    const service = services.find(({ id }) => id === entry.service_id);
    // A contract pays for work, never for parts.
    const isFree = contract && service?.category !== 'Parts';
    const price = isFree ? 0 : (service?.default_price ?? 0);
    const id = nextId(tickets);
    const one: Ticket = {
      ...entry,
      id,
      contract_id: contract?.id,
      created_at,
      price,
      state: 'new',
    };
    tickets.push(one);
    return one;
  };

  const bill = (entry: Omit<Invoice, 'id' | 'date' | 'due'>, date = day()) => {
    const invoice = { ...entry, id: nextId(invoices), date, due: dueAfter(date) };
    invoices.push(invoice);
    return invoice;
  };
  const invoiceFor = (one: Ticket, date?: string) => {
    if (invoiceOf(one)) refuse('This ticket has its invoice already');
    const total = costOf(one) || refuse('There is nothing to bill on this ticket');
    return bill({ client_id: one.client_id, ticket_id: one.id, total }, date);
  };

  const sell = (entry: Omit<Contract, 'id' | 'start'>, start = day()) => {
    const contract = { ...entry, id: nextId(contracts), start };
    contracts.push(contract);
    return contract;
  };
  /** The fee for one month, in advance. */
  const billFee = ({ id, client_id, monthly_fee }: Contract, date?: string) =>
    bill({ client_id, contract_id: id, total: monthly_fee }, date);

  // The contracts are some months old, and twenty days into their month.
  for (const [client_id, hours_per_cycle, monthly_fee, rate_per_hour] of CONTRACTS) {
    const start = startOf('month', -5).slice(0, 8) + day(20).slice(8);
    const name = `${client(client_id).name} Retainer`;
    const contract = sell({ client_id, name, hours_per_cycle, monthly_fee, rate_per_hour }, start);
    billFee(contract, day(50)).paid = { date: day(41), method: 'bank' };
    const fee = billFee(contract, day(20));
    if (client_id !== 3) fee.paid = { date: day(12), method: 'bank' };
  }

  for (const job of JOBS) {
    const [ago, time, client_id, device, service_id, priority, description, state] = job;
    const [technician_id = 0, hours = [], resolution, paid] = job.slice(8) as [
      number?,
      number[]?,
      string?,
      (PayMethod | 'owed')?,
    ];
    const device_id = typeof device === 'number' ? device : undefined;
    const one = logTicket(
      {
        client_id,
        device_id,
        device_type: devices.find(({ id }) => id === device_id)?.device_type ?? String(device),
        service_id: service_id || undefined,
        description,
        priority,
      },
      at(ago, time),
    );
    hours.forEach((hours, i) => {
      addWork(one, { hours, billable: !service_id, technician_id }, day(ago - i));
    });
    if (state === 'new') continue;
    const [hour = 0, minute] = time.split(':');
    one.started_at = at(ago, `${Number(hour) + (one.id % 4 ? 1 : 3)}:${minute}`);
    Object.assign(one, { state, technician_id, resolution });
    if (!resolution) continue;
    const end = Math.max(0, ago - Math.max(1, hours.length));
    one.resolved_at = at(end, '16:30');
    if (!paid) continue;
    const invoice = invoiceFor(one, day(end));
    if (paid !== 'owed') invoice.paid = { date: day(Math.max(0, end - 1)), method: paid };
  }
  // Two were settled this morning.
  for (const invoice of invoices.filter(({ ticket_id }) => [13, 14].includes(ticket_id ?? 0)))
    invoice.paid = { date: day(), method: 'mpesa', ref: `TA12K${invoice.id}XQ` };
  invoiceFor(ticket(16));

  return {
    staff,
    clients,
    devices,
    services,
    contracts,
    tickets,
    work,
    invoices,
    client,
    ticket,
    contractOf,
    contractFor,
    workOn,
    workUnder,
    invoiceOf,
    isOpen,
    costOf,
    hoursUsed,
    hoursLeft,
    workDay,
    rateOf,
    addWork,
    removeWork,
    logTicket,
    invoiceFor,
    sell,
    billFee,
    nameOf: (id?: number) => staff.find(one => one.id === id)?.name,
  };
}

export const hoursIn = (list: readonly { hours: number }[]) =>
  Math.round(sum(list, ({ hours }) => hours) * 1000) / 1000;

/** Clients have two weeks to pay. */
const dueAfter = (date: string) => day(daysBetween(date, day()) - 14);

export const now = () => new Date().toISOString();

/** Whole days since a moment, as the calendar counts them. */
export const daysSince = (moment: string) => daysBetween(dayOf(new Date(moment)), day());
