import { call, listCall } from '../../../api/call';

/** What happens at the scale, and who brings the milk. */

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
  /** The name of his route. */
  route?: string;
  payment_method?: PaymentMethod;
  status?: string;
  /** Delivered in the current payout cycle. */
  total_litres?: number;
  month_litres?: number;
}

interface FarmerEntry {
  /** 0 for a new farmer. */
  farmer_id: number;
  name: string;
  phone: string;
  farmer_number: string;
  location: string;
  payment_method: PaymentMethod;
}

export const dairyFarmers = listCall<void, Farmer>('/dairy/farmers', 'farmers');
export const dairyFarmerSave = call<FarmerEntry, { name: string; farmer_number?: string }>(
  '/dairy/farmer/save',
);

/** What the centre pays for a litre of each band. */
export interface Rate {
  band: Band;
  rate: number;
}

interface CollectionEntry {
  farmer_id: number;
  litres: number;
  shift: Shift;
  quality_band: Band;
}

export const dairyRates = call<void, { rates: Rate[] }>('/dairy/rates');
export const dairyCollect = call<CollectionEntry, { amount?: number }>('/dairy/collect');

interface Collection {
  id: number;
  farmer: string;
  litres: number;
  shift: Shift;
  quality_band: Band;
  price_per_litre: number;
  amount: number;
  net_amount: number;
  recorded_at: string;
}

interface Rejection {
  id: number;
  farmer: string;
  litres_rejected: number;
  reason: string;
  recorded_at: string;
}

interface Today {
  collections: Collection[];
  farmer_count: number;
  total_litres: number;
  rejections: { count: number; litres: number; items: Rejection[] };
  quality_breakdown: Partial<Record<Band, { count: number; litres: number }>>;
}

/** One shift of today, or without it the whole day. */
export const dairyToday = call<{ shift?: Shift }, Today>('/dairy/today');

export interface Alert {
  message: string;
  critical?: boolean;
  /** The screen that deals with it, and what it needs to know. */
  screen: string;
  params?: Record<string, string>;
}

interface Dashboard {
  litres: number;
  shifts: Record<Shift, number>;
  farmers: number;
  amount: number;
  rejected: number;
  month: { litres: number; amount: number; delivered: number; revenue?: number };
  alerts: Alert[];
  /** Who brought the most this cycle. */
  top_farmers: { id: number; name: string; litres: number; amount: number }[];
}

export const dairyDashboard = call<void, Dashboard>('/dairy/dashboard', {
  for: 'day',
  only: { business: ['month', 'top_farmers'] },
});
