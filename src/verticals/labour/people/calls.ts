import { call, listCall } from '../../../api/call';
import { missing } from '../missing';

/** Amounts are in shillings, days are "YYYY-MM-DD". */

/** "security" is a guard, "cleaning" a cleaner. */
type WorkerType = 'security' | 'cleaning';
type WorkerStatus = 'active' | 'relief' | 'suspended' | 'exited';
export type Shift = 'day' | 'night' | 'full';

export interface SiteEntry {
  name: string;
  client_name: string;
  client_phone: string;
  client_email: string;
  contact_person: string;
  address: string;
  /** How many the client requires, and what each is billed at by the month. */
  guard_count: number;
  cleaner_count: number;
  guard_rate: number;
  cleaner_rate: number;
  /** "calendar" or "mid_month". */
  billing_cycle: string;
  /** A day of the month. */
  billing_day: number;
  notes: string;
}

export interface Site extends SiteEntry {
  id: number;
  supervisor_name?: string;
}

interface SiteFile {
  site: Site;
  deployments: {
    id: number;
    worker_name: string;
    worker_type: string;
    shift: string;
    start_date: string;
    is_replacement?: boolean;
    replaces_worker_name?: string;
  }[];
}

export const labourSites = listCall<
  void,
  Pick<Site, 'id' | 'name' | 'client_name' | 'guard_count' | 'cleaner_count' | 'address'>
>('/labour/sites', 'sites');
export const labourSite = call<{ id: number }, SiteFile>('/labour/site/detail', missing);
export const labourAddSite = call<SiteEntry>('/labour/site/create');
/** A stored site takes its numbers as texts. */
export const labourEditSite = call<{ id: number } & Record<keyof SiteEntry, string>>(
  '/labour/site/update',
  { for: 'business', once: true },
);

interface WorkerEntry {
  name: string;
  type: WorkerType;
  phone: string;
  id_number: string;
  /** As a text, though it is an amount. */
  monthly_gross: string;
  nssf_number: string;
  shif_number: string;
  kra_pin: string;
  mpesa_phone: string;
  bank_name: string;
  bank_account: string;
  notes: string;
}

export interface Worker extends Omit<WorkerEntry, 'monthly_gross'> {
  id: number;
  status: WorkerStatus;
  monthly_gross: number;
  date_joined: string;
  date_exited?: string;
  /** Where the worker is deployed now. */
  current_site?: string;
}

interface WorkerFile {
  worker: Worker;
  deployments: {
    id: number;
    site_name: string;
    shift: string;
    start_date: string;
    /** Missing while it runs. */
    end_date?: string;
  }[];
}

export const labourWorkers = listCall<
  { status?: WorkerStatus },
  Pick<Worker, 'id' | 'name' | 'status' | 'type' | 'phone' | 'current_site'>
>('/labour/workers', 'workers');
export const labourWorker = call<{ id: number }, WorkerFile>('/labour/worker/detail', {
  ...missing,
  only: { business: ['monthly_gross'] },
});
export const labourAddWorker = call<WorkerEntry>('/labour/worker/create', { for: 'business' });
/** Takes the whole record back, with what was changed in it as a text. */
export const labourEditWorker = call<
  Omit<Worker, 'monthly_gross'> & { monthly_gross: number | string }
>('/labour/worker/update', { for: 'business', once: true });
/** The relief workers who can stand in. */
export const labourReplacements = listCall<void, Pick<Worker, 'id' | 'name' | 'type' | 'phone'>>(
  '/labour/replacements',
  'workers',
);

export interface BoardSite {
  site_id: number;
  site_name: string;
  client_name: string;
  required_guards: number;
  deployed_guards: number;
  required_cleaners: number;
  deployed_cleaners: number;
  /** How many are missing. */
  gap_guards: number;
  gap_cleaners: number;
  deployments: {
    id: number;
    worker_id: number;
    worker_name: string;
    worker_type: string;
    shift: string;
  }[];
}

/** Who works where now. */
export const labourBoard = listCall<void, BoardSite>('/labour/deployments', 'sites');
export const labourDeploy = call<{
  worker_id: number;
  site_id: number;
  shift: Shift;
  start_date: string;
}>('/labour/deploy', { once: true });
