import { call } from '../api/call';

/** A wash as it waits on the device and as it is sent. */
export interface Recorded {
  plate: string;
  service_id: number;
  attendant_id: number;
  payment_status: string;
  client_uuid?: string;
}

export interface BatchResult {
  client_uuid: string;
  /** "accepted", "duplicate" or "rejected"; after any other word the entry waits on. */
  status: string;
  reason?: string;
  code?: unknown;
}

/** Brings all that waited on the device to the server in one go. */
export const syncBatch = call<
  { entries: Recorded[] },
  { success?: boolean; results?: BatchResult[] }
>('/sync/batch');

/** Asks for the business's records as a spreadsheet; the answer says what became of it. */
export const requestExport = call<{ period: 'month' | 'all' }, { message: string }>('/export');
