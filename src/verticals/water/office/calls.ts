/*
 * Gathers the office's server calls for the water station, with the shapes they answer in, so a
 * screen can hand a constant to a loader or a form and get typed fields back. In each call the
 * first type argument is what is sent, void where nothing is, and the second is what comes back.
 * The types exist at compile time only and nothing here checks an answer, so the screens give
 * defaults to fields they calculate with.
 */
import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';

export interface Dashboard {
  alerts: { severity: string; message: string }[];
  revenue_today: number;
  litres_sold_today: number;
  rounds_completed: number;
  rounds_in_progress: number;
  containers_out: number;
  /** Out for too long. */
  containers_flagged: number;
  arrears_total: number;
  worst_arrears: { name: string; amount: number }[];
  produced_today: number;
  sold_today: number;
  mtd_litres: number;
  /**
   * The dashboard subtracts this from `mtd_litres`: 1,200 now against 1,000 here shows as a rise
   * of 200.
   */
  prev_mtd_litres: number;
  mtd_revenue: number;
  prev_mtd_revenue: number;
}

export interface Day {
  date: string;
  total_sales: number;
  sale_count: number;
  cash_total: number;
  mpesa_total: number;
  on_account_total: number;
  walk_in_total: number;
  walk_ins: number;
  delivery_total: number;
  deliveries: number;
  rounds: {
    round_id: number;
    rider_name: string;
    cash_collected: number;
    litres_delivered: number;
  }[];
  payments_today: number;
  total_owing: number;
}

/**
 * Used both for the totals and for each row by type in the reconciliation answer, so a field
 * changed here changes both.
 */
interface ContainerCounts {
  owned: number;
  at_station: number;
  out_customers: number;
  lost: number;
}

/**
 * Not interchangeable with `ContainerCounts`: the owned count is called `total_owned` here, and
 * containers on rounds have a count of their own.
 */
interface ContainersOut {
  total_owned: number;
  at_station: number;
  out_customers: number;
  out_rounds: number;
  lost: number;
  customers: {
    customer_id: number;
    customer_name: string;
    phone?: string;
    out_count: number;
    days_out: number;
    deposit_held?: number;
    oldest_issue_date?: string;
  }[];
  total_replacement_cost: number;
}

/** Litres. */
export interface Production {
  source_litres: number;
  treated_litres: number;
  wastage_rejects: number;
  wastage_backwash: number;
  wastage_flushing: number;
  wastage_spillage: number;
  /**
   * The one text among the litres. The production form has to take it out before it adds up the
   * wastage.
   */
  batch_code: string;
}

export interface QualityTest {
  tds_ppm: number;
  ph: number;
  chlorine_residual_ppm: number;
  microbiological: 'pass' | 'fail';
}

export interface Vehicle {
  id: number;
  registration: string;
  vehicle_type: string;
  driver_name?: string;
  /**
   * The vehicle list knows 'ok' and 'expiring'; a different value, or none, is shown as expired.
   */
  doc_status?: string;
  insurance_expiry?: string;
  inspection_expiry?: string;
  licence_expiry?: string;
  purchase_cost?: number;
}

export interface Profit {
  date_from: string;
  date_to: string;
  total_sales: number;
  cost_of_sales: number;
  gross_profit: number;
  gross_margin_pct: number;
  total_expenses: number;
  net_profit: number;
  net_margin_pct: number;
  /**
   * Null when there is no figure, which is not the same as 0: the profit screen prints a text for
   * null and an amount for 0.
   */
  cost_per_litre: number | null;
  revenue_per_litre: number | null;
  owed_to_business: number;
  prev_period_net: number;
  prev_period_delta: number;
}

export const waterDashboard = call<void, Dashboard>('/water/dashboard', { for: 'business' });
export const waterDay = call<void, Day>('/water/day', { for: 'day' });

export const waterContainersOut = call<void, ContainersOut>('/water/containers/out', {
  for: 'business',
});
export const waterContainers = call<
  void,
  {
    totals: ContainerCounts & { total_replacement_cost: number; total_deposits_held: number };
    per_type: (ContainerCounts & { type: string })[];
  }
>('/water/containers/reconciliation', { for: 'business' });

export const waterProduce = call<
  Production,
  Pick<Production, 'source_litres' | 'treated_litres' | 'batch_code'> & { total_wastage: number }
>('/water/production/record');
export const waterQuality = call<
  void,
  {
    tests: (QualityTest & { id: number; date: string })[];
    permits: { id: number; permit_type: string; expiring_soon: boolean; days_left: number }[];
  }
>('/water/quality/history');
export const waterQualityRecord = call<QualityTest & { tested_by: string; notes: string }>(
  '/water/quality/record',
);

export const waterVehicles = listCall<void, Vehicle>('/water/vehicles', 'vehicles');
/**
 * Serves both adding and editing, as the form sends `vehicle_id` 0 for a new vehicle. `Required`
 * makes the optional dates and cost mandatory, so the form must supply each of them even when it
 * was left empty.
 */
export const waterVehicleSave = call<
  Required<Omit<Vehicle, 'id' | 'driver_name' | 'doc_status'>> & { vehicle_id: number }
>('/water/vehicle/save', { for: 'business' });

export const waterExpenses = listCall<
  void,
  { id: number; category: string; date: string; description?: string; amount: number }
>('/water/expenses', 'expenses', { for: 'business' });
export const waterExpense = call<{ category: string; amount: number; description: string }>(
  '/water/expense/record',
  { for: 'business' },
);
export const waterProfit = call<{ period: Span }, Profit>('/water/profit', { for: 'business' });
