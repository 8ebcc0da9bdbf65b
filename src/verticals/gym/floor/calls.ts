/*
 * Binds each server path of the gym floor to the types of what is sent and what comes back, for
 * the screens to load or send. Where void stands first, nothing is sent.
 */
import { call } from '../../../api/call';
import type { Method } from '../calls';

export interface Equipment {
  id: number;
  name: string;
  location?: string;
  status: string;
  last_serviced?: string;
}

export const gymEquipment = call<void, { equipment: Equipment[] }>('/gym/equipment/list');
export const gymEquipmentFault = call<{ equipment_id: number; description: string }>(
  '/gym/equipment/fault',
);

export interface Product {
  id: number;
  name: string;
  price: number;
  stock: number;
  /**
   * May be missing; the shop then warns from 5 downwards.
   */
  low_stock_threshold?: number;
}

export const gymRetailProducts = call<void, { products: Product[] }>('/gym/retail/list');
export const gymRetailSell = call<{
  product_id: number;
  quantity: number;
  payment_method: Method;
}>('/gym/retail/sell');

interface QuietHours {
  quiet_hours_this_week: number;
  quiet_cost_this_week: number;
  cost_per_hour: number;
  /**
   * The hour is text and serves as row key in the list, so it must not occur twice.
   */
  slots: { hour: string; checkins: number; quiet: boolean }[];
}

export const gymEmptyRoom = call<void, QuietHours>('/gym/quiet', { for: 'business' });
