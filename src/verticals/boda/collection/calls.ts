import { call } from '../../../api/call';
import type { Bike } from '../bikes/calls';

/** The money that riders hand in. Amounts are KSh. */

interface Today {
  rider_count: number;
  remittance_count: number;
  total_target: number;
  total_collected: number;
  total_shortfall: number;
  riders: {
    name: string;
    collected: number;
    target: number;
    shortfall: number;
    is_short: boolean;
  }[];
}

/** Somebody who may hand money in: who rides, and who left and still owes. */
export interface Payer {
  id: number;
  name: string;
  bike_plate?: string;
  /** Due today, and handed in today. */
  target?: number;
  collected?: number;
}

export type Method = 'cash' | 'mpesa';

interface RemittanceEntry {
  rider_id: number;
  amount: number;
  method: Method;
  notes: string;
}

export interface PaidToday {
  today_total: number;
  /** Still to pay today. */
  shortfall: number;
  is_short: boolean;
}

export interface Remittance {
  id: number;
  rider_name: string;
  bike_plate?: string;
  /** After any correction. */
  amount: number;
  method: Method;
  recorded_at: string;
  corrected?: boolean;
}

interface Correction {
  rider_name: string;
  original_amount: number;
  new_amount: number;
  difference: number;
}

interface OwnerBoard {
  collected: number;
  target: number;
  shortfall: number;
  collected_this_month: number;
  rider_count: number;
  bikes_earning: number;
  bikes_idle: number;
  /** Nothing came from them today. */
  not_in: { id: number; name: string; bike_plate?: string }[];
  total_arrears: number;
  worst_arrears?: { name: string; owed: number };
  /** Bikes whose papers have run out, or do so within 30 days. */
  documents_expired: number;
  documents_expiring: number;
  /** The bikes that they belong to. */
  documents: Omit<Bike, 'status'>[];
  alerts: { severity: 'critical' | 'high' | 'medium' | 'low'; message: string }[];
}

export const bodaDay = call<void, Today>('/boda/day', { for: 'day' });
export const bodaPayers = call<void, { riders: Payer[] }>('/boda/remit/riders', {
  only: { day: ['target'] },
});
export const bodaRemit = call<RemittanceEntry, PaidToday>('/boda/remit');
export const bodaRemittances = call<void, { remittances: Remittance[] }>('/boda/remittances', {
  for: 'business',
});
export const bodaCorrect = call<
  { remittance_id: number; new_amount: number; reason: string },
  Correction
>('/boda/remittance/correct', { for: 'business' });
export const bodaOwner = call<void, OwnerBoard>('/boda/owner', { for: 'business' });
