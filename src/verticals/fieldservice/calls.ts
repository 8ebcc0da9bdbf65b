import { call } from '../../api/call';

/** What the field service screens ask of the server. */

export type JobState =
  'new' | 'dispatched' | 'in_progress' | 'done' | 'invoiced' | 'paid' | 'voided';
export type Priority = 'normal' | 'urgent';
export type Method = 'cash' | 'mpesa';

export interface Job {
  id: number;
  reference: string;
  state: JobState;
  priority: Priority;
  customer_name: string;
  service_name: string;
  technician_id?: number;
  technician_name?: string;
  site_address: string;
  description: string;
  /** The price of the service when the job was recorded, and what its parts are sold for. */
  actual_amount: number;
  promise_date: string;
}

export interface Customer {
  id: number;
  name: string;
  phone: string;
  address: string;
  has_contract: boolean;
  total_jobs: number;
  total_owed: number;
}

export interface Service {
  id: number;
  name: string;
  description?: string;
  price: number;
  duration_hours: number;
}

export interface Member {
  id: number;
  name: string;
  phone?: string;
  role?: string;
}
export const fieldStaff = call<void, { staff: Member[] }>('/fieldservice/staff', { for: 'day' });
export const fieldCustomers = call<{ search?: string }, { customers: Customer[] }>(
  '/fieldservice/customers',
  { for: 'day' },
);
export const fieldServices = call<void, { services: Service[] }>('/fieldservice/services', {
  for: 'day',
});

export interface Part {
  id: number;
  name: string;
  quantity: number;
  cost_price: number;
  sell_price: number;
}

export interface StockEntry {
  name: string;
  unit_cost: number;
  quantity: number;
  reorder_level: number;
}

/** `sell_price` is the cost with the business's markup. */
export type StockItem = StockEntry & { id: number; sell_price: number };

export const fieldPartsStock = call<void, { items: StockItem[]; total_value: number }>(
  '/fieldservice/parts/stock',
  { only: { business: ['total_value'] } },
);
