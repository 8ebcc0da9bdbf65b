/*
 * The workshop's requests: figures for today, late orders, and reporting work that has to be done
 * again.
 */
import { call } from '../../../api/call';
import type { Order } from '../orders';

interface Dashboard {
  due_today: number;
  overdue_count: number;
  in_progress: number;
  ready_count: number;
  revenue_mtd: number;
  deposits_held: number;
  collected_mtd: number;
  due_today_orders: Order[];
  below_cost_count: number;
  below_cost_orders: Order[];
}

/**
 * `only` names the right that a figure needs. The due screen asks `may` for the same rights before
 * it shows them, so change both together.
 */
export const tailorDashboard = call<void, Dashboard>('/tailor/dashboard', {
  only: { day: ['deposits_held'], business: ['revenue_mtd', 'collected_mtd'] },
});

/** Past the day that was promised, worst first. */
export const tailorOverdue = call<
  void,
  { count: number; orders: (Order & { days_late: number })[] }
>('/tailor/overdue');

interface ReworkEntry {
  order_id: number;
  reason: 'wrong_measurement' | 'wrong_material' | 'unclear_instruction' | 'machine_fault';
  notes: string;
  /** The stage that it goes back to. */
  rollback_to_status?: string;
}

/**
 * Answers with the order number, which the screen puts into its message.
 */
export const tailorRework = call<ReworkEntry, { order_number: string }>('/tailor/rework');
