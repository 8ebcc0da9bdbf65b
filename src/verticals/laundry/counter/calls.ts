import { call, listCall } from '../../../api/call';

/** What the laundry's screens read and write, and the counter's part of it. */

/** Taken in, being worked on, waiting for its owner, gone. */
export type TicketStatus = 'received' | 'processing' | 'ready' | 'collected';
export type PaymentMethod = 'cash' | 'mpesa' | 'card';

/** One customer's bag, from the counter to the door. */
export interface Ticket {
  id: number;
  ticket_number?: string;
  customer_name: string;
  customer_phone?: string;
  total_items: number;
  total_amount: number;
  status: TicketStatus;
  payment_status: 'unpaid' | 'deposit' | 'paid';
  is_express?: boolean;
  is_overdue?: boolean;
  /** The promised day. */
  ready_date?: string;
  received_at?: string;
}

export interface TicketItem {
  /** In lower case, as prepaid packages name it. */
  item_type: string;
  service_id: number;
  quantity: number;
  /** For all the pieces together. */
  price: number;
  condition_notes: string;
  special_instructions: string;
}

export interface Service {
  id: number;
  name: string;
  /** For one piece. */
  price: number;
  turnaround_days: number;
}

export interface Customer {
  id: number;
  name: string;
  phone?: string;
  lifetime_spend?: number;
  ticket_count?: number;
  last_visit?: string;
}

export interface TicketEntry {
  customer_name: string;
  customer_phone: string;
  is_express: boolean;
  items: TicketItem[];
  client_uuid?: string;
}

/** A ticket on somebody's own list, with the step that they may take next. */
interface WorkTicket extends Ticket {
  next_status?: string;
  next_label?: string;
}

interface Board {
  received?: { tickets?: Ticket[] };
  processing?: { tickets?: Ticket[] };
  ready?: { tickets?: Ticket[] };
}

export const laundryServices = listCall<void, Service>('/laundry/counter/services', 'services');
/** Without a search it lists everybody. */
export const laundryListCustomers = listCall<{ search?: string }, Customer>(
  '/laundry/counter/customers',
  'customers',
  { only: { business: ['lifetime_spend'] } },
);
/** Without an id it adds a customer. */
export const laundrySaveCustomer = call<{ customer_id?: number; name: string; phone: string }>(
  '/laundry/customer/save',
);

/** What the server says about a new ticket. */
export type TakenTicket = Partial<
  Pick<Ticket, 'ticket_number' | 'total_items' | 'total_amount' | 'ready_date'>
>;

export const laundryCreateTicket = call<TicketEntry, TakenTicket>('/laundry/counter/ticket', {
  reference: 'client_uuid',
});
/** The board, bare or in a field "rack". */
export const laundryRack = call<void, Board>('/laundry/counter/rack', {
  read: answer => {
    const board = (answer ?? {}) as Board & { rack?: Board };
    return board.rack ?? board;
  },
});
export const laundryUpdateTicket = call<{ ticket_id: number; status: string }>(
  '/laundry/counter/ticket/update',
  { once: true },
);
export const laundryFlagRewash = call<{ ticket_id: number; reason: string }>(
  '/laundry/counter/ticket/rewash',
);
export const laundryRecordDamage = call<{ ticket_id: number; description: string }>(
  '/laundry/counter/ticket/damage',
);
export const laundryNotifyCustomer = call<{ ticket_id: number }>('/laundry/counter/ticket/notify');
export const laundryTakePayment = call<{
  ticket_id: number;
  amount: number;
  method: PaymentMethod;
}>('/laundry/counter/ticket/pay');

export const laundryTicketsToday = call<void, { tickets?: Ticket[] }>('/laundry/counter/today');
export const laundryOverdue = call<void, { tickets?: Ticket[] }>('/laundry/counter/overdue');
export const laundryMyWork = call<
  void,
  { queue?: WorkTicket[]; items_today?: number; pay_accrued?: number }
>('/laundry/counter/my-work');

export type ShelfAge = '7d' | '14d' | '30d' | '60d' | '90d';

interface ShelfBucket {
  count?: number;
  value?: number;
  tickets?: (Pick<
    Ticket,
    'id' | 'ticket_number' | 'customer_name' | 'total_items' | 'total_amount'
  > & { days: number })[];
}

/** Ready bags by how long they have waited. */
export const laundryUncollected = call<
  void,
  Partial<Record<ShelfAge, ShelfBucket>> & { total_value?: number; total_tickets?: number }
>('/laundry/counter/uncollected', { for: 'business' });

interface DeliveryRun {
  id: number;
  date?: string;
  status?: string;
  area: string;
  stops?: number;
}

export const laundryListDelivery = listCall<void, DeliveryRun>('/laundry/counter/runs', 'runs');
export const laundrySaveDelivery = call<{ date: string; area: string; stops: string[] }>(
  '/laundry/counter/run/save',
);
