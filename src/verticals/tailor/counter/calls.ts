import { call, listCall } from '../../../api/call';
import type { PaymentMethod } from '../orders';

export type Condition = 'good' | 'minor_wear' | 'stained' | 'torn';

/** Cloth in an order. */
export interface Cloth {
  /** What the customer brought, and not the shop's own. */
  is_customer_supplied?: boolean;
  description?: string;
  condition?: Condition;
  quantity: number;
}

/** The same as it is sent: cloth of the shop by its `material_id`. */
export interface ClothLine extends Cloth {
  material_id?: number;
}

interface OrderEntry {
  customer_name: string;
  customer_phone: string;
  description: string;
  collection_date: string;
  labour_cost: number;
  overhead_cost: number;
  quoted_price: number;
  deposit_amount: number;
  payment_status: 'deposit' | 'unpaid';
  materials: ClothLine[];
  notes: string;
  below_cost_override: boolean;
  deposit_waiver: boolean;
}

export const tailorOrder = call<OrderEntry, { order_number: string }>('/tailor/order/new');

export interface OrderDetail {
  order: {
    order_number: string;
    customer_name: string;
    status: string;
    materials: Cloth[];
  };
}

export const tailorOrderDetail = call<{ order_id: number }, OrderDetail>('/tailor/order/detail');

export const tailorOrderMaterial = call<ClothLine & { order_id: number }>('/tailor/order/material');

/** Hands an order to its customer, with what is paid at that moment. */
export const tailorCollect = call<{
  order_id: number;
  amount: number;
  payment_method: PaymentMethod;
}>('/tailor/order/collect', { once: true });

/** In centimetres, in the order in which they are taken. */
export const MEASURES = {
  chest: 'Chest',
  waist: 'Waist',
  hips: 'Hips',
  shoulder: 'Shoulder',
  sleeve: 'Sleeve',
  inseam: 'Inseam',
  outseam: 'Outseam',
  neck: 'Neck',
  back_length: 'Back length',
};

/** 0 or missing was not taken. */
export type Measures = { [Name in keyof typeof MEASURES]?: number };

export interface Measurement extends Measures {
  id: number;
  customer_name: string;
  measurement_date: string;
  measured_by: string;
}

/** All that were taken of the people behind one phone number, newest first. */
export const tailorMeasurements = listCall<{ phone: string }, Measurement>(
  '/tailor/measurements',
  'measurements',
);

export const tailorMeasurementSave = call<
  Measures & { customer_name: string; customer_phone: string; notes: string }
>('/tailor/measurement/save');

export interface Fitting {
  id: number;
  order_id: number;
  order_number: string;
  customer_name: string;
  date: string;
  time: string;
}

/** From today on, in the order of the day. */
export const tailorFittings = listCall<void, Fitting>('/tailor/fittings', 'fittings');

export const tailorFittingBook = call<{ order_id: number; date: string; time: string }>(
  '/tailor/fitting/book',
);
