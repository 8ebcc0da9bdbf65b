import { call, listCall } from '../../api/call';

/** One washed vehicle. */
export interface Wash {
  id: number;
  plate: string;
  service: string;
  attendant?: string;
  amount: number;
  payment_status?: 'paid' | 'unpaid';
  recorded_at?: string;
}

export interface Service {
  id: number;
  name: string;
  price: number;
}

export interface WashEntry {
  plate: string;
  service_id: number;
  attendant_id: number;
  payment_status: 'paid' | 'unpaid';
  client_uuid?: string;
}

export const getServices = listCall<void, Service>('/carwash/services', 'services');
export const recordWash = call<WashEntry, { id: number }>('/carwash/record', {
  ref: 'client_uuid',
});
export const getToday = call<void, { washes: Wash[]; count: number }>('/carwash/today');
