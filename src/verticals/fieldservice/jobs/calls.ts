/*
 * Declares the typed calls for jobs, which the screens hand to useLoad and useSave. An :id in a
 * path is filled from the id in the request. Recording and paying carry a client_ref, which their
 * screens leave to be filled in with the given prefix.
 */
import { call } from '../../../api/call';
import type { Job, JobRow, JobState, Method, Part, Priority } from '../calls';

export const fieldJobs = call<
  { state?: JobState },
  { jobs: JobRow[]; counts_by_state: Partial<Record<JobState, number>> }
>('/fieldservice/jobs');

export interface JobEntry {
  service_id: number;
  site_address: string;
  description: string;
  priority: Priority;
  /** An existing customer, or the name and phone of a new one. */
  customer_id?: number;
  customer_name?: string;
  customer_phone?: string;
  client_ref?: string;
}

export const fieldJobRecord = call<JobEntry>('/fieldservice/job', {
  reference: 'client_ref',
  prefix: 'fs',
});
/**
 * The two sums are tied to the day right, the same one TodayScreen checks before it shows them.
 */
export const fieldJobsToday = call<void, { jobs: Job[]; total: number; collected: number }>(
  '/fieldservice/jobs/today',
  { only: { day: ['total', 'collected'] } },
);
export const fieldJobsOverdue = call<void, { jobs: Job[] }>('/fieldservice/jobs/overdue');
export const fieldDispatch = call<{ id: number; technician_id: number }>(
  '/fieldservice/job/:id/dispatch',
  { for: 'day', once: true },
);

/**
 * A job with what only its card needs: the parts, their two sums and the corrections, such as the
 * reason for a void.
 */
export interface JobCard extends Job {
  parts: Part[];
  parts_charged: number;
  parts_cost: number;
  corrections: { id: number; reason: string; corrected_by: string }[];
}

export const fieldJob = call<{ id: number }, JobCard>('/fieldservice/job/:id');
export const fieldJobState = call<{ id: number; state: 'in_progress' | 'done' }>(
  '/fieldservice/job/:id/state',
  { once: true },
);
export const fieldJobPay = call<{ id: number; method: Method; client_ref?: string }>(
  '/fieldservice/job/:id/pay',
  { reference: 'client_ref', prefix: 'pay' },
);
export const fieldJobVoid = call<{ id: number; reason: string }>('/fieldservice/job/:id/void', {
  once: true,
});
/**
 * The id is the job's and fills the path, so the part's own id is taken out of the type.
 */
export const fieldJobPart = call<Omit<Part, 'id'> & { id: number }>('/fieldservice/job/:id/parts');

export const fieldMyJobs = call<void, { jobs: Job[] }>('/fieldservice/jobs/mine');
export const fieldOwed = call<void, { jobs: Job[]; total: number }>('/fieldservice/owed', {
  only: { day: ['total'] },
});
