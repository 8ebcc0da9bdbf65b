import { call } from '../../../api/call';

export type Band = 'a' | 'b' | 'c';
export type Shift = 'morning' | 'evening';
export type PaymentMethod = 'mpesa' | 'bank' | 'cash';

/** A farmer who delivers milk. */
export interface Farmer {
  id: number;
  name: string;
  phone?: string;
  /** The farmer's number at the centre, such as F-001. */
  farmer_number?: string;
  /** Route or place, free text. */
  location?: string;
  payment_method?: PaymentMethod;
  status?: string;
  /** Delivered in the current payout cycle. */
  total_litres?: number;
}

export interface FarmerEntry {
  /** 0 for a new farmer. */
  farmer_id: number;
  name: string;
  phone: string;
  farmer_number: string;
  location: string;
  payment_method: PaymentMethod;
}

export const dairyFarmers = call<void, { farmers: Farmer[] }>('/dairy/farmers');
export const dairyFarmerSave = call<FarmerEntry, { name: string; farmer_number?: string }>(
  '/dairy/farmer/save',
);
