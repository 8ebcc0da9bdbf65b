import { call } from '../api/call';

/** A wash that waited on the device, with all that its own call takes beside this. */
export interface BatchEntry {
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

/** What came in on one day, in each kind of the business that can tell. */
export const getTakings = call<
  { date: string },
  { apps: { name: string; collected?: number | null }[] }
>('/takings', { for: 'owner' });

/** Asks for the business's records as a spreadsheet; the answer says what became of it. */
export const requestExport = call<{ period: 'month' | 'all' }, { message: string }>('/export');
