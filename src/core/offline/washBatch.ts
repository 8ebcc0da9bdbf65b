import { call } from '../../api/call';

/** A wash that waited on the device. */
export interface BatchEntry {
  plate: string;
  service_id: number;
  attendant_id: number;
  payment_status: string;
  client_uuid: string;
  /** When it happened. */
  queued_at: string;
}

export interface BatchResult {
  client_uuid: string;
  /** "accepted", "duplicate" or "rejected"; after any other word the entry waits on. */
  status: string;
  reason?: string;
  code?: unknown;
}

/** The call that a batch stands for. All others go out one by one. */
export const WASH = '/carwash/record';
/** Brings the washes that waited on the device to the server, many in one go. Without `results` it took all. */
export const syncBatch = call<{ entries: BatchEntry[] }, { results?: BatchResult[] }>(
  '/sync/batch',
);
