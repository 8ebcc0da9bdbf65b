import { call, listCall } from '../../api/call';

export type TicketState =
  'new' | 'assigned' | 'in_progress' | 'waiting_parts' | 'resolved' | 'closed';
export type Priority = 'low' | 'medium' | 'high' | 'urgent';
export type PayMethod = 'cash' | 'mpesa' | 'bank';

/** A ticket wherever tickets are listed. */
export interface Ticket {
  id: number;
  ref: string;
  state: TicketState;
  priority: Priority;
  created_at: string;
  resolved_at?: string;
  days_open?: number;
  client_name: string;
  client_phone?: string;
  device_type?: string;
  device_name?: string;
  technician_name?: string;
  description?: string;
}

export interface TimeEntry {
  id: number;
  ticket_id: number;
  ticket_ref: string;
  hours: number;
  technician_id?: number;
  technician_name?: string;
  client_name: string;
  billable?: boolean;
  date: string;
  description?: string;
}

export interface TicketDetail extends Ticket {
  service_name?: string;
  diagnosis?: string;
  resolution?: string;
  time_entries?: TimeEntry[];
  payment_state: 'draft' | 'invoiced' | 'paid';
  total_cost?: number;
  /** The one to settle. */
  invoice_id?: number;
  /** What an hour adds to the bill, once the contract's hours are used up. */
  rate_per_hour?: number;
  /** What is left of the contract's hours; nothing without a contract. */
  hours_left?: number;
}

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

export const itTicket = call<NewTicket, { ref: string }>('/it/ticket');
export const itTicketsToday = listCall<void, Ticket>('/it/tickets/today', 'tickets');
export const itTicketsReady = listCall<void, Ticket>('/it/tickets/ready', 'tickets');
export const itTicketsOverdue = listCall<void, Ticket>('/it/tickets/overdue', 'tickets');
export const itMyTickets = listCall<void, Ticket>('/it/my/tickets', 'tickets');
export const itTicketsBoard = call<void, { columns: Partial<Record<TicketState, Ticket[]>> }>(
  '/it/tickets/board',
);
export const itTicketDetail = call<{ id: number }, { ticket: TicketDetail }>('/it/ticket/detail');
/** `from` is the state that the person saw: of two who move a ticket at once, one is refused. */
export const itTicketState = call<{
  id: number;
  from: TicketState;
  state: TicketState;
  diagnosis?: string;
  resolution?: string;
}>('/it/ticket/state', { once: true });

interface WorkDone {
  ticket_id: number;
  hours: number;
  billable: boolean;
  description?: string;
  client_ref?: string;
}

/** Answers what the work added to the bill. */
export const itTimeAdd = call<WorkDone, { charge: number }>('/it/time/add', {
  reference: 'client_ref',
});
/** Until the ticket has its invoice. */
export const itTimeRemove = call<{ id: number }>('/it/time/remove', { once: true });
export const itTimeLog = call<
  void,
  { total_hours: number; billable_hours: number; entries: TimeEntry[] }
>('/it/time/log', { for: 'business' });
export const itMyTime = call<void, { total_hours: number; entries: TimeEntry[] }>('/it/my/time');

export interface Invoice {
  id: number;
  name?: string;
  client_name: string;
  client_phone?: string;
  total: number;
  due_date?: string;
  payment_state: 'draft' | 'sent' | 'paid' | 'overdue';
}

export const itInvoiceCreate = call<{ ticket_id: number }, { invoice: Invoice }>(
  '/it/invoice/create',
  { once: true },
);
interface Owed {
  total: number;
  invoices: Invoice[];
  /** Closed tickets that cost something and have no invoice. */
  forgotten?: (Ticket & { total_cost: number })[];
}

export const itInvoicesOwed = call<void, Owed>('/it/invoices/owed', { for: 'day' });
export const itInvoicePay = call<
  { id: number; method: PayMethod; ref?: string },
  { invoice: Invoice }
>('/it/invoice/pay', { once: true });
export const itBillingToday = call<
  void,
  { invoiced: number; collected: number; owed: number; invoices: Invoice[] }
>('/it/billing/today', { for: 'day' });

/** A record of which a plain list shows the name. */
export interface Named {
  id: number;
  name?: string;
  client_name?: string;
}

export const itInvoices = listCall<void, Named>('/it/invoices', 'invoices', { for: 'business' });
export const itPayments = listCall<void, Named>('/it/payments', 'payments', { for: 'business' });
export const itSlaTemplates = listCall<void, Named>('/it/sla-templates', 'templates', {
  for: 'business',
});

export interface Contract {
  id: number;
  client_id: number;
  client_name: string;
  name: string;
  hours_per_cycle: number;
  hours_used: number;
  utilization_pct?: number;
  monthly_fee: number;
}

interface NewContract {
  client_id: number;
  name?: string;
  hours_per_cycle: number;
  monthly_fee: number;
  rate_per_hour: number;
}

interface ContractUse {
  id: number;
  client_name: string;
  hours_sold: number;
  hours_used: number;
  utilization_pct?: number;
  overage_hours?: number;
  overage_value?: number;
}

export const itContracts = listCall<void, Contract>('/it/contracts', 'contracts', {
  for: 'business',
});
export const itContractCreate = call<NewContract, { contract: Contract }>('/it/contract/create', {
  for: 'business',
});
export const itUtilization = listCall<void, ContractUse>('/it/utilization', 'contracts', {
  for: 'business',
});

export interface Client {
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
  recent_tickets?: Ticket[];
  contracts?: Contract[];
}

export const itClients = listCall<{ search?: string }, Client>('/it/clients', 'clients');
export const itClientCreate = call<{ name: string; phone: string }, { name: string }>(
  '/it/client/create',
);
export const itClientDetail = call<{ id: number }, { client: ClientDetail }>('/it/client/detail', {
  only: { business: ['monthly_fee'] },
});

interface Device {
  id: number;
  name: string;
  device_type: string;
  client_name: string;
  serial_number?: string;
}

interface DeviceDetail extends Device {
  brand?: string;
  model_name?: string;
  os?: string;
  config_notes?: string;
  repair_history?: Ticket[];
}

export const itDevices = listCall<void, Device & { ticket_count: number; last_service?: string }>(
  '/it/devices',
  'devices',
);
export const itDeviceDetail = call<{ id: number }, { device: DeviceDetail }>('/it/device/detail');

interface Technician {
  id: number;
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
  tickets?: Ticket[];
  time_entries?: TimeEntry[];
}

export const itTechnicians = listCall<void, Technician>('/it/technicians', 'technicians', {
  for: 'business',
});
export const itTechnicianDetail = call<{ user_id: number }, { technician: TechnicianDetail }>(
  '/it/technician/detail',
  { for: 'business' },
);

export interface Service {
  id: number;
  name: string;
  default_price: number;
  category: string;
  estimated_hours: number;
}

export const itServices = listCall<void, Service>('/it/services', 'services');
export const itServicesManage = call<void, { services: Service[] }>('/it/services/manage', {
  for: 'business',
});
/** On the same path. */
export const itServiceAdd = call<
  { action: 'create'; name: string; default_price: number },
  { services: Service[] }
>('/it/services/manage', { for: 'business' });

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
export const itSla = call<void, { total: number; response_pct: number; resolution_pct: number }>(
  '/it/reports/sla',
  { for: 'business' },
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
export const itArrears = call<
  void,
  { total: number; overdue: { client_name: string; amount: number; days_overdue: number }[] }
>('/it/arrears', { for: 'day' });
/** `current` is up to 30 days late, `d30` later than that, and so on. */
export const itArrearsAging = call<
  void,
  { buckets: { current?: number; d30?: number; d60?: number; d90?: number } }
>('/it/arrears/aging', { for: 'business' });
