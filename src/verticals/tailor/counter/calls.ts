import { call, listCall } from '../../../api/call';
import type { PaymentMethod } from '../orders';

export type Condition = 'good' | 'minor_wear' | 'stained' | 'torn';

/** Cloth of the shop, by its `material_id`, or what the customer brought. */
export interface ClothLine {
  material_id?: number;
  is_customer_supplied?: boolean;
  description?: string;
  condition?: Condition;
  quantity: number;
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
  /** How the deposit was paid: only cash is in the drawer. */
  payment_method: PaymentMethod;
  payment_status: 'deposit' | 'unpaid';
  materials: ClothLine[];
  notes: string;
  below_cost_override: boolean;
  deposit_waiver: boolean;
  worker_id?: number;
}

export const tailorOrder = call<OrderEntry, { order_number: string }>('/tailor/order/new');

export interface OrderDetail {
  order: {
    order_number: string;
    customer_name: string;
    status: string;
    materials: ClothLine[];
  };
}

export const tailorOrderDetail = call<{ order_id: number }, OrderDetail>('/tailor/order/detail');

export const tailorOrderMaterial = call<ClothLine & { order_id: number }>('/tailor/order/material');

interface Payment {
  order_id: number;
  amount: number;
  payment_method: PaymentMethod;
  client_ref?: string;
}

/**
 * Hands an order to its customer. `balance_left` is what the person at the counter was told stays owed: where
 * that is no longer true, the order stays on the shelf.
 */
export const tailorCollect = call<Payment & { balance_left: number }, { order_number: string }>(
  '/tailor/order/collect',
  { once: true },
);

/** A payment between the deposit and the hand-over, or after it. */
export const tailorPay = call<Payment, { balance: number }>('/tailor/order/pay', {
  for: 'day',
  reference: 'client_ref',
  prefix: 'PAY',
});

/** Promises an order for another day. */
export const tailorPromise = call<{ order_id: number; collection_date: string; reason: string }>(
  '/tailor/order/promise',
  { once: true },
);

interface CallOff {
  order_id: number;
  reason: string;
  /** What the person at the counter saw as paid so far. */
  paid: number;
  refund: number;
  payment_method: PaymentMethod;
}

/** Ends an order that nobody wants any more. What was paid and does not go back stays with the shop. */
export const tailorCallOff = call<CallOff>('/tailor/order/call-off', {
  for: 'business',
  once: true,
});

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
  notes?: string;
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
  customer_phone?: string;
  description?: string;
  date: string;
  time: string;
}

/** From today on, in the order of the day. */
export const tailorFittings = listCall<void, Fitting>('/tailor/fittings', 'fittings');

/** An order has one fitting ahead: another day moves it. */
export const tailorFittingBook = call<{ order_id: number; date: string; time: string }>(
  '/tailor/fitting/book',
  { once: true },
);
