import type { Person } from '../../src/core/staff';
import { dayOf, daysBetween, spanFrom } from '../../src/kit/format';
import type { PayMethod, Priority, TicketState } from '../../src/verticals/itsupport/calls';
import { byId, cents, day, nextId, now, refuse, sum } from '../practice';
import { CLIENTS, DEVICES, SERVICES, writeHistory } from './history';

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

export interface Client {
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

/** Whom the desk works for, on what, and what it offers. */
function openRegisters(staff: Person[]) {
  const clients: Client[] = CLIENTS.map((client, i) => ({ id: i + 1, ...client }));
  const devices: Device[] = DEVICES.map(({ client, type, name, serial, os, notes }, i) => {
    const [brand, ...model] = name.split(' ');
    return {
      id: i + 1,
      client_id: client,
      device_type: type,
      name,
      brand,
      model_name: model.join(' '),
      serial_number: serial,
      os,
      config_notes: notes,
    };
  });
  const services = SERVICES.map(({ name, price, category, hours, parts = 0 }, i) => ({
    id: i + 1,
    name,
    default_price: price,
    category,
    estimated_hours: hours,
    /** What the parts in it cost. */
    parts,
  }));
  const contracts: Contract[] = [];
  const sell = (entry: Omit<Contract, 'id' | 'start'>, start = day()) => {
    const contract = { ...entry, id: nextId(contracts), start };
    contracts.push(contract);
    return contract;
  };

  return {
    staff,
    clients,
    devices,
    services,
    contracts,
    sell,
    client: (id: unknown) => byId(clients, id, 'client'),
    contractOf: (id: number) => contracts.find(({ client_id }) => client_id === id),
    nameOf: (id?: number) => staff.find(one => one.id === id)?.name,
  };
}
type Registers = ReturnType<typeof openRegisters>;

/** What was billed, and whether it is paid. */
function openInvoices() {
  const invoices: Invoice[] = [];
  const bill = (entry: Omit<Invoice, 'id' | 'date' | 'due'>, date = day()) => {
    const invoice = { ...entry, id: nextId(invoices), date, due: dueAfter(date) };
    invoices.push(invoice);
    return invoice;
  };
  /** The fee for one month, in advance. */
  const billFee = ({ id, client_id, monthly_fee }: Contract, date?: string) =>
    bill({ client_id, contract_id: id, total: monthly_fee }, date);
  const invoiceOf = ({ id }: Ticket) => invoices.find(({ ticket_id }) => ticket_id === id);

  return { invoices, bill, billFee, invoiceOf };
}
type Invoices = ReturnType<typeof openInvoices>;

/** The tickets, the hours that went into them, and who pays for those. */
function openTickets(
  { services, contracts, contractOf }: Registers,
  { bill, invoiceOf }: Invoices,
) {
  const tickets: Ticket[] = [];
  const work: Work[] = [];

  const ticket = (id: unknown) => byId(tickets, id, 'ticket');
  const workOn = ({ id }: Ticket) => work.filter(({ ticket_id }) => ticket_id === id);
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

  const invoiceFor = (one: Ticket, date?: string) => {
    if (invoiceOf(one)) refuse('This ticket has its invoice already');
    const total = costOf(one) || refuse('There is nothing to bill on this ticket');
    return bill({ client_id: one.client_id, ticket_id: one.id, total }, date);
  };

  return {
    tickets,
    work,
    ticket,
    contractFor,
    workOn,
    workUnder,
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
  };
}

export type Records = Registers & Invoices & ReturnType<typeof openTickets>;

export function openRecords(staff: Person[]): Records {
  const registers = openRegisters(staff);
  const invoices = openInvoices();
  const records = { ...registers, ...invoices, ...openTickets(registers, invoices) };
  writeHistory(records);
  return records;
}

export const hoursIn = (list: readonly { hours: number }[]) =>
  Math.round(sum(list, ({ hours }) => hours) * 1000) / 1000;

/** Clients have two weeks to pay. */
const dueAfter = (date: string) => day(daysBetween(date, day()) - 14);

/** Whole days since a moment, as the calendar counts them. */
export const daysSince = (moment: string) => daysBetween(dayOf(new Date(moment)), day());
