import { call } from '../../../api/call';
import { humanize } from '../../../kit/format';
import type { Payment, PaymentMethod } from '../sales/calls';

/** What was ordered, what came out of the oven, and what was thrown away. */

/** What an order can become. */
export type OrderStep = 'production' | 'ready' | 'delivered';
export type OrderStatus = 'confirmed' | OrderStep;

export const NEXT: Partial<Record<OrderStatus, OrderStep>> = {
  confirmed: 'production',
  production: 'ready',
  ready: 'delivered',
};

export interface Order {
  id: number;
  customer_name: string;
  description: string;
  due_date: string;
  total_price: number;
  deposit_amount?: number;
  deposit_paid?: boolean;
  status: OrderStatus;
}

interface OrderStats {
  due_today: number;
  open: number;
  deposits?: number;
  balance?: number;
}

export interface OrderEntry {
  /** None for a new order. */
  id?: number;
  customer_name: string;
  description: string;
  due_date: string;
  total_price: number;
  /** What was paid ahead, and how. Left out, it stays as it is. */
  deposit_amount?: number;
  payment?: PaymentMethod;
}

export const bakeryOrders = call<void, { orders: Order[]; stats?: OrderStats }>('/bakery/orders', {
  only: { day: ['deposits', 'balance'] },
});
export const bakeryOrderSave = call<OrderEntry, { id: number }>('/bakery/order/save');
/** Who hands an order over says which rest the screen showed, and how it was paid. */
export const bakeryOrderStatus = call<{
  id: number;
  status: OrderStep;
  rest?: number;
  payment?: Payment;
}>('/bakery/order/status', { once: true });
export const bakeryOrderDeposit = call<{ id: number; amount: number; payment: PaymentMethod }>(
  '/bakery/order/deposit',
  { once: true },
);

export interface ProductionList {
  date: string;
  total_orders: number;
  items: {
    product: string;
    order_count: number;
    customers: string[];
    /** What each of them ordered, in the order's own words. */
    orders?: string[];
  }[];
}

export const bakeryProductionList = call<void, ProductionList>('/bakery/production-list');

export interface Yield {
  recipe: string;
  yield_pct: number;
  total_expected: number;
  total_actual: number;
  waste_units: number;
  total_batches: number;
}

export const bakeryYieldReport = call<void, { recipes: Yield[] }>('/bakery/yield', {
  for: 'business',
});

interface MyRecipe {
  id: number;
  name: string;
  time?: string;
  /** "Done" when it is finished for today. */
  status: string;
  batch_yield: number;
  /** In words. */
  ingredients?: string;
  ingredient_count: number;
}

export const bakeryMyRecipes = call<
  void,
  { recipes: MyRecipe[]; stats?: { batches_today: number; completed: number; waste: number } }
>('/bakery/my-recipes');

export interface BatchEntry {
  recipe_id: number;
  /** How many came out. */
  units: number;
}

/** Answers what the ingredients cost. */
export const bakeryBatch = call<BatchEntry, { cost?: number }>('/bakery/batch', {
  only: { business: ['cost'] },
});

export interface Batch {
  id: number;
  recipe: string;
  cost: number;
  actual_yield: number;
  batches: number;
  baker: string;
  date: string;
  time: string;
}

export const bakeryBatchLog = call<{ days: number }, { batches: Batch[] }>('/bakery/batches', {
  for: 'business',
});

export const REASONS = (['unsold', 'burnt', 'dropped', 'expired', 'other'] as const).map(value => ({
  value,
  label: humanize(value),
}));

export type WasteReason = (typeof REASONS)[number]['value'];

interface WasteEntry {
  recipe_id: number;
  quantity: number;
  reason: WasteReason;
  notes: string;
}

export const bakeryWaste = call<
  WasteEntry,
  { quantity: number; recipe: string; cost_lost?: number }
>('/bakery/waste', { only: { business: ['cost_lost'] } });
