/*
 * Holds the shapes that the field service screens share, and the calls that fetch staff, customers
 * and services. A call declared with void takes no arguments, and each answer wraps its list in a
 * named field.
 */
import { call } from '../../api/call';

/** What the field service screens ask of the server. */

export type JobState =
  'new' | 'dispatched' | 'in_progress' | 'done' | 'invoiced' | 'paid' | 'voided';
export type Priority = 'normal' | 'urgent';
export type Method = 'cash' | 'mpesa';

/** What every list says of a job. */
export interface JobRow {
  id: number;
  reference: string;
  /**
   * Decides which steps the job card offers, so a new state has to be given its place there as
   * well.
   */
  state: JobState;
  customer_name: string;
  service_name: string;
  site_address: string;
  actual_amount: number;
}

/**
 * Adds to the list row what a fuller view needs. The technician is optional because a job can
 * exist before anybody is sent.
 */
export interface Job extends JobRow {
  priority: Priority;
  technician_name?: string;
  description: string;
  promise_date?: string;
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
export const fieldStaff = call<void, { staff: Member[] }>('/fieldservice/staff');
/**
 * The search is optional, so the same call also serves without one.
 */
export const fieldCustomers = call<{ search?: string }, { customers: Customer[] }>(
  '/fieldservice/customers',
);
export const fieldServices = call<void, { services: Service[] }>('/fieldservice/services');

export interface Part {
  id: number;
  name: string;
  quantity: number;
  cost_price: number;
  sell_price: number;
}
