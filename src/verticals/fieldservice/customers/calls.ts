/*
 * Declares the calls for contracts, due visits and a single customer, with the shapes of their
 * answers. Two of them list a money total under business, the right that the contracts screen also
 * checks before it shows the monthly figure.
 */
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
>('/fieldservice/contracts', { only: { business: ['monthly_revenue'] } });

/**
 * Leaves out the id, which the caller already has from asking. The visits and invoices carry ids
 * of their own.
 */
export interface ContractDetail extends Omit<Contract, 'id'> {
  billing_day: number;
  service_names: string[];
  visits: { id: number; scheduled_date: string; state: string }[];
  invoices: { id: number; amount: number; state: string }[];
}

export const fieldContract = call<{ id: number }, ContractDetail>('/fieldservice/contract/:id');
export const fieldVisitsDue = call<
  void,
  {
    visits: { id: number; contract_name: string; customer_name: string; scheduled_date: string }[];
  }
>('/fieldservice/visits/due');

/**
 * Builds on the customer of the list, without the id and the contract flag, and adds the notes,
 * the jobs and the total spent.
 */
export const fieldCustomer = call<
  { id: number },
  Omit<Customer, 'id' | 'has_contract'> & { site_notes: string; total_spent: number; jobs: Job[] }
>('/fieldservice/customer/:id', { only: { business: ['total_spent'] } });
