/*
 * Declares the requests that the IT support screens can make, with the shape of what goes out and
 * what comes back. The wide records, Ticket, TimeEntry and Invoice, are written once, and each
 * list picks from them just the fields it is sent, so a screen that reads a field its list lacks
 * fails to compile. Lists go through listCall, which also takes the key of the list, such as
 * 'tickets'; other answers go through call. Options mark who a call is for and which ones carry
 * once.
 */
import { call, listCall } from '../../api/call';

/**
 * BenchState is derived from this union, so a state added here also becomes a possible column on
 * the board.
 */
export type TicketState =
  'new' | 'assigned' | 'in_progress' | 'waiting_parts' | 'resolved' | 'closed';
export type Priority = 'low' | 'medium' | 'high' | 'urgent';
type PayMethod = 'cash' | 'mpesa' | 'bank';

/** All that lists tell of a ticket. */
export interface Ticket {
  id: number;
  ref: string;
  state: TicketState;
  priority: Priority;
  created_at: string;
  resolved_at?: string;
  /**
   * Optional here, but a list that picks it still has to cope with it missing, because Pick keeps
   * a field optional.
   */
  days_open?: number;
  client_name: string;
  client_phone?: string;
  device_type?: string;
  device_name?: string;
  technician_name?: string;
  description?: string;
}
/**
 * Adds the named fields to id and ref, which each ticket row carries. TicketRow<'state' |
 * 'description'> therefore has four fields: id, ref, state and description.
 */
type TicketRow<Field extends keyof Ticket> = Pick<Ticket, 'id' | 'ref' | Field>;
/**
 * Shared by the histories of a client and of a device, so a field added here is expected in both.
 */
export type PastTicket = TicketRow<'state' | 'description'>;

export interface TimeEntry {
  id: number;
  /**
   * Can be missing, while ticket_ref is required; use the ref for display and check the id before
   * using it to open a ticket.
   */
  ticket_id?: number;
  ticket_ref: string;
  hours: number;
  technician_name?: string;
  client_name: string;
  billable?: boolean;
  date: string;
  description?: string;
}
/**
 * The same idea as TicketRow, with id, hours and date as the fixed part.
 */
type TimeRow<Field extends keyof TimeEntry> = Pick<TimeEntry, 'id' | 'hours' | 'date' | Field>;

/**
 * Leaves out the id and the dates of a ticket, so a screen must keep the id it asked with in order
 * to change the state or raise an invoice afterwards.
 */
export interface TicketDetail
  extends Omit<Ticket, 'id' | 'created_at' | 'resolved_at' | 'days_open'> {
  service_name?: string;
  diagnosis?: string;
  resolution?: string;
  time_entries?: TimeRow<'technician_name' | 'description'>[];
  /**
   * Not the same set as the payment_state of an Invoice: a ticket can be 'invoiced', an invoice
   * can be 'sent' or 'overdue'. Only 'draft' and 'paid' occur in both.
   */
  payment_state: 'draft' | 'invoiced' | 'paid';
  total_cost?: number;
}

/**
 * The client is given by name and phone, not by id, and both are required. A device and a service
 * can be left out.
 */
interface NewTicket {
  client_name: string;
  client_phone: string;
  device_type?: string;
  device_name?: string;
  serial_number?: string;
  description: string;
  service_id?: number;
  priority: Priority;
}

/**
 * Answers with the ref alone, so the new ticket's id is not known from this call.
 */
export const itTicket = call<NewTicket, { ref: string }>('/it/ticket');
export const itTicketsToday = listCall<
  void,
  TicketRow<
    | 'created_at'
    | 'client_name'
    | 'device_type'
    | 'device_name'
    | 'state'
    | 'priority'
    | 'technician_name'
  >
>('/it/tickets/today', 'tickets');
export const itTicketsReady = listCall<
  void,
  TicketRow<'resolved_at' | 'client_name' | 'client_phone' | 'device_type' | 'device_name'>
>('/it/tickets/ready', 'tickets');
/**
 * The only ticket list here that picks days_open.
 */
export const itTicketsOverdue = listCall<
  void,
  TicketRow<'days_open' | 'client_name' | 'state' | 'priority'>
>('/it/tickets/overdue', 'tickets');
export const itMyTickets = listCall<void, TicketRow<'state' | 'client_name' | 'description'>>(
  '/it/my/tickets',
  'tickets',
);

/** What is on the bench: closed tickets have left it. */
export type BenchState = Exclude<TicketState, 'closed'>;
/**
 * Has no state of its own, because the column a card sits in already tells it.
 */
type Card = TicketRow<'created_at' | 'client_name' | 'priority'>;
/**
 * Columns are partial: a state can be absent, so read a missing column as an empty one.
 */
export const itTicketsBoard = call<void, { columns: Partial<Record<BenchState, Card[]>> }>(
  '/it/tickets/board',
);

export const itTicketDetail = call<{ id: number }, { ticket: TicketDetail }>('/it/ticket/detail');
/**
 * Diagnosis and resolution are optional and travel with the change of state, in the same request.
 */
export const itTicketState = call<{
  id: number;
  state: TicketState;
  diagnosis?: string;
  resolution?: string;
}>('/it/ticket/state', { once: true });

export const itTimeLog = call<
  void,
  { total_hours: number; billable_hours: number; entries: TimeEntry[] }
>('/it/time/log');
/**
 * Unlike the full log, it gives no billable total, and its rows do not say who did the work or
 * whether it is billable.
 */
export const itMyTime = call<
  void,
  { total_hours: number; entries: TimeRow<'ticket_ref' | 'client_name'>[] }
>('/it/my/time');

export interface Invoice {
  id: number;
  client_name: string;
  total: number;
  due_date?: string;
  payment_state: 'draft' | 'sent' | 'paid' | 'overdue';
}
/**
 * An invoice row has id, client_name and total at the least. The owed list adds due_date and the
 * day's billing adds payment_state.
 */
type InvoiceRow<Field extends keyof Invoice> = Pick<
  Invoice,
  'id' | 'client_name' | 'total' | Field
>;

/**
 * Made from a ticket id, not an invoice id. The invoice in the answer is optional, so its total
 * has to be read with a check.
 */
export const itInvoiceCreate = call<{ ticket_id: number }, { invoice?: Pick<Invoice, 'total'> }>(
  '/it/invoice/create',
  { once: true },
);
export const itInvoicesOwed = call<void, { total: number; invoices: InvoiceRow<'due_date'>[] }>(
  '/it/invoices/owed',
);
/**
 * The ref is optional for each method, cash included, and the types do not tie it to one of them.
 * As with creating, the answer can come without an invoice.
 */
export const itInvoicePay = call<
  { id: number; method: PayMethod; ref?: string },
  { invoice?: Pick<Invoice, 'total'> }
>('/it/invoice/pay', { once: true });
export const itBillingToday = call<
  void,
  {
    invoiced: number;
    collected: number;
    owed: number;
    invoices: InvoiceRow<'payment_state'>[];
  }
>('/it/billing/today', { for: 'day' });

/** A record of which a plain list shows the name. */
export interface Named {
  /**
   * Both names are optional, so a row can carry either, both or neither.
   */
  name?: string;
  client_name?: string;
}

export const itInvoices = listCall<void, Named>('/it/invoices', 'invoices', { for: 'business' });
export const itPayments = listCall<void, Named>('/it/payments', 'payments', { for: 'business' });
export const itSlaTemplates = listCall<void, Named>('/it/sla-templates', 'templates');

/**
 * The hours are per cycle and not for the whole contract, so hours_used has to be read against one
 * cycle.
 */
export interface Contract {
  id: number;
  client_name: string;
  name: string;
  hours_per_cycle: number;
  hours_used: number;
  utilization_pct?: number;
  monthly_fee: number;
}

/**
 * Takes a client_id, whereas the contracts that come back name the client; the id has to come from
 * the client list. The hourly rate is sent here but is not part of Contract.
 */
interface NewContract {
  client_id: number;
  name?: string;
  hours_per_cycle: number;
  monthly_fee: number;
  rate_per_hour: number;
}

/**
 * Calls the agreed hours hours_sold where Contract has hours_per_cycle, so the two rows cannot
 * stand in for each other. The overage fields can be absent.
 */
interface ContractUse {
  id: number;
  client_name: string;
  hours_sold: number;
  hours_used: number;
  utilization_pct?: number;
  overage_hours?: number;
  overage_value?: number;
}

export const itContracts = listCall<void, Contract>('/it/contracts', 'contracts');
export const itContractCreate = call<NewContract, { contract?: Pick<Contract, 'client_name'> }>(
  '/it/contract/create',
  { for: 'business' },
);
export const itUtilization = listCall<void, ContractUse>('/it/utilization', 'contracts');

interface Client {
  id: number;
  name: string;
  phone?: string;
  client_type: string;
  device_count: number;
  open_tickets: number;
}

interface ClientDetail {
  name: string;
  phone?: string;
  email?: string;
  address?: string;
  client_type: string;
  devices?: { id: number; name: string; device_type: string; serial_number?: string }[];
  recent_tickets?: PastTicket[];
  /**
   * The contract rows inside a client drop the client's name, which the detail already gives, and
   * the monthly fee.
   */
  contracts?: Omit<Contract, 'client_name' | 'monthly_fee'>[];
}

/**
 * The search text is optional, so one call serves both the full list and a filtered one.
 */
export const itClients = listCall<{ search?: string }, Client>('/it/clients', 'clients');
export const itClientCreate = call<{ name: string; phone: string }, { name: string }>(
  '/it/client/create',
);
export const itClientDetail = call<{ id: number }, { client: ClientDetail }>('/it/client/detail');

interface Device {
  name: string;
  device_type: string;
  client_name: string;
  serial_number?: string;
}

interface DeviceRow extends Device {
  id: number;
  ticket_count: number;
  last_service?: string;
}

/**
 * Has no id, unlike a row in the list; the id used to ask for it has to be kept by the caller.
 */
interface DeviceDetail extends Device {
  brand?: string;
  model_name?: string;
  os?: string;
  config_notes?: string;
  repair_history?: PastTicket[];
}

export const itDevices = listCall<void, DeviceRow>('/it/devices', 'devices');
export const itDeviceDetail = call<{ id: number }, { device: DeviceDetail }>('/it/device/detail');

interface Technician {
  id: number;
  /**
   * A technician has two ids, and the detail call wants this one. Both are numbers, so the
   * compiler does not notice if id is passed by mistake.
   */
  user_id: number;
  name: string;
  role: string;
  open_tickets: number;
  total_tickets: number;
}

interface TechnicianDetail {
  name: string;
  total_tickets: number;
  total_hours: number;
  tickets?: TicketRow<'state' | 'client_name'>[];
  time_entries?: TimeRow<'ticket_ref'>[];
}

export const itTechnicians = listCall<void, Technician>('/it/technicians', 'technicians');
export const itTechnicianDetail = call<{ user_id: number }, { technician: TechnicianDetail }>(
  '/it/technician/detail',
);

export interface Service {
  id: number;
  name: string;
  default_price: number;
  category: string;
  estimated_hours: number;
}

/**
 * The short form, with just enough to choose a service and its price; category and estimated hours
 * come only from itServicesManage.
 */
export const itServices = listCall<void, Pick<Service, 'id' | 'name' | 'default_price'>>(
  '/it/services',
  'services',
);
/** Without an action it only lists them. */
export const itServicesManage = call<
  { action?: 'create'; name?: string; default_price?: number },
  { services: Service[] }
>('/it/services/manage');

/**
 * The part common to both revenue reports. Clients add a count of tickets, services a plain count,
 * and only the client report sends a total.
 */
interface Revenue {
  name: string;
  revenue: number;
  pct: number;
}

export const itRevenueClient = call<
  void,
  { total: number; clients: (Revenue & { tickets: number })[] }
>('/it/reports/revenue-client', { for: 'business' });
export const itRevenueService = call<void, { services: (Revenue & { count: number })[] }>(
  '/it/reports/revenue-service',
  { for: 'business' },
);
/**
 * The two percentages are separate measures over the tickets counted in total, so they need not
 * add up to 100.
 */
export const itSla = call<void, { total: number; response_pct: number; resolution_pct: number }>(
  '/it/reports/sla',
);
export const itPnl = call<
  void,
  {
    revenue: number;
    contract_revenue: number;
    walkin_revenue: number;
    parts_cost: number;
    net: number;
  }
>('/it/reports/pnl', { for: 'business' });
export const itCollection = call<void, { rate_pct: number; billed: number; collected: number }>(
  '/it/reports/collection',
  { for: 'business' },
);
/**
 * One row has a client, an amount and the days overdue, with no invoice id, so a row alone cannot
 * be used to take a payment.
 */
export const itArrears = call<
  void,
  { total: number; overdue: { client_name: string; amount: number; days_overdue: number }[] }
>('/it/arrears', { for: 'day' });
/** `d30` is up to 30 days late, and so on; `current` is what is later than 90. */
export const itArrearsAging = call<
  void,
  { buckets: { d30?: number; d60?: number; d90?: number; current?: number } }
>('/it/arrears/aging', { for: 'day' });
