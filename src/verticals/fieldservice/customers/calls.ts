import { call } from '../../../api/call';
import type { Customer, Job } from '../calls';

export interface Contract {
  id: number;
  name: string;
  customer_name: string;
  cycle: string;
  amount: number;
  state: string;
}
export const fieldContracts = call<
  void,
  { contracts: Contract[]; active_count: number; monthly_revenue: number }
>('/fieldservice/contracts', { for: 'business' });

export interface ContractDetail extends Contract {
  billing_day: number;
  service_names: string[];
  visits: { id: number; scheduled_date: string; state: string }[];
  invoices: { id: number; amount: number; state: string }[];
}

export const fieldContract = call<{ id: number }, ContractDetail>('/fieldservice/contract/:id', {
  for: 'business',
});
/** The visits of a suspended contract don't fall due. */
export const fieldContractState = call<{ id: number; state: 'active' | 'suspended' }>(
  '/fieldservice/contract/:id/state',
  { for: 'business', once: true },
);
export const fieldVisitsDue = call<
  void,
  {
    visits: { id: number; contract_name: string; customer_name: string; scheduled_date: string }[];
  }
>('/fieldservice/visits/due', { for: 'day' });

export const CYCLES = ['monthly', 'quarterly', 'yearly'] as const;

export interface ContractEntry {
  name: string;
  customer_id: number;
  service_id: number;
  amount: number;
  cycle: (typeof CYCLES)[number];
  /** The later ones come on the same day of the month. */
  first_visit: string;
}

export const fieldContractSave = call<ContractEntry>('/fieldservice/contracts/save', {
  for: 'business',
});
/** Makes a visit that fell due into a job. */
export const fieldVisitJob = call<{ id: number }, { job_id: number; reference: string }>(
  '/fieldservice/visit/:id/job',
  { for: 'day', once: true },
);

export const fieldCustomer = call<
  { id: number },
  Customer & { site_notes: string; total_spent: number; jobs: Job[] }
>('/fieldservice/customer/:id', { for: 'day' });
