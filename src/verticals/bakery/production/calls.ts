import { call } from '../../../api/call';
import { humanize } from '../../../kit/format';

/** What was ordered, what came out of the oven, and what was thrown away. */

/** What an order goes through once it is taken. */
const STEPS = ['production', 'ready', 'delivered'] as const;
export type OrderStep = (typeof STEPS)[number];

/** Whatever a new order is called, baking comes first. */
export const nextStep = (status: string) => STEPS[STEPS.indexOf(status as OrderStep) + 1];

interface OrderEntry {
  /** None for a new order. */
  id?: number;
  customer_name: string;
  description: string;
  due_date: string;
  total_price: number;
  deposit_amount: number;
}

export interface Order extends Omit<OrderEntry, 'deposit_amount'> {
  id: number;
  deposit_amount?: number;
  deposit_paid?: boolean;
  status: string;
}

export const bakeryOrders = call<void, { orders: Order[] }>('/bakery/orders');
export const bakeryOrderSave = call<OrderEntry>('/bakery/order/save');
export const bakeryOrderStatus = call<{ id: number; status: OrderStep }>('/bakery/order/status', {
  once: true,
});
export const bakeryOrderDeposit = call<{ id: number; amount: number }>('/bakery/order/deposit', {
  once: true,
});

interface ProductionList {
  date: string;
  total_orders: number;
  items: { product: string; order_count: number; customers: string[] }[];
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

export const bakeryYieldReport = call<void, { recipes: Yield[] }>('/bakery/yield');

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
export const bakeryBatch = call<BatchEntry, { cost: number }>('/bakery/batch');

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

export const bakeryBatchLog = call<{ days: number }, { batches: Batch[] }>('/bakery/batches');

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
  { quantity: number; recipe: string; cost_lost: number }
>('/bakery/waste');
