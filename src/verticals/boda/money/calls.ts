/*
 * Declares the money requests of the fleet, covering profit, expenses, fuel, incidents and
 * messages, with the shapes they send and receive. Each request is made by call with the entry
 * type first and the answer type second, so a change to a shape here reaches the screens through
 * the type checker. Nothing is checked at run time in this code; the types only describe what the
 * server is expected to take and give.
 */
import { call } from '../../../api/call';

/** What the fleet spends, what happens to it and what is left. Amounts are KSh. */

export type Period = 'month' | 'quarter' | 'year';

/**
 * These keys also shape previous_period below, so a line added here gets its place in the
 * comparison too. For example, 1000 due with 100 unrecovered leaves 900 banked.
 */
export interface ProfitLines {
  /** What was due: the shortfalls come off it, and what was banked is left. */
  remittances_collected: number;
  shortfalls_unrecovered: number;
  actually_banked: number;
  repairs_servicing: number;
  insurance_licences_fees: number;
  idle_cost: number;
  left_before_finance: number;
  bike_finance_hp: number;
  what_is_yours: number;
}

interface FleetProfit extends ProfitLines {
  /**
   * Stands outside ProfitLines, so it has no counterpart in previous_period.
   */
  turnover_tax?: number;
  /**
   * The whole period may be missing, and within it a line may be missing or null, so a reader has
   * to handle all three before comparing.
   */
  previous_period?: { [key in keyof ProfitLines]?: number | null };
}

export interface BikeProfit {
  bike_plate: string;
  make_model: string;
  rider_name?: string;
  revenue: number;
  repair_cost: number;
  insurance_cost: number;
  idle_cost: number;
  idle_days: number;
  daily_target: number;
  other_cost: number;
  net_profit: number;
  purchase_price?: number;
  /** None when it will never pay for itself. */
  payback_months?: number | null;
}

interface BikeProfits {
  /** The worst stands last. */
  bikes: BikeProfit[];
  /**
   * The totals cover the fleet, while best_bike and worst_bike are plain strings and not ids.
   */
  fleet_total_net: number;
  best_bike: string;
  worst_bike: string;
  idle_bike_count: number;
  idle_days_total: number;
  idle_cost_total: number;
}

/**
 * The keys are what is sent as the category and the labels are what is shown. The expense screen
 * builds its choices from this object, in this order, so a new entry appears there and joins the
 * Category type by itself.
 */
export const CATEGORIES = {
  insurance: 'Insurance',
  licence: 'Licence',
  sacco: 'SACCO',
  garage: 'Garage',
  tracker: 'Tracker',
  wages: 'Wages',
  rent: 'Rent',
  loans: 'Loans',
};
export type Category = keyof typeof CATEGORIES;

/**
 * What is saved for one expense. bike_id may be null but not left out, so the sender has to state
 * that no bike is meant.
 */
interface ExpenseEntry {
  category: Category;
  amount: number;
  /** None for what the whole fleet needs. */
  bike_id: number | null;
  date: string;
  notes: string;
}

interface ExpenseForm {
  bikes: { id: number; plate: string; model?: string; rider_name?: string }[];
  recent: {
    id: number;
    /**
     * A plain string and not a Category, so a category that CATEGORIES lacks can still be listed;
     * looking it up there may find nothing.
     */
    category: string;
    bike_plate?: string;
    date: string;
    notes?: string;
    amount: number;
  }[];
}

export type IncidentType = 'accident' | 'fine' | 'impounding' | 'theft';

/**
 * Which optional fields belong to which type is not enforced by the compiler. IncidentScreen keeps
 * to it by adding days_down for an impounding and recovery_method for a fine.
 */
interface Incident {
  type: IncidentType;
  bike_id: number;
  rider_id?: number;
  description: string;
  cost: number;
  police_ob?: string;
  /** For an impounded bike. */
  days_down?: number;
  /** For a fine: who pays it. */
  recovery_method?: 'owner' | 'rider';
}

export interface Template {
  id: number;
  category: string;
  /** With placeholders such as {rider_name}. */
  body_template: string;
}

interface Message {
  recipient_type: 'single' | 'several';
  /**
   * An array even for a single recipient.
   */
  recipient_ids: number[];
  template_id: number | null;
  channel: 'sms' | 'whatsapp';
  body: string;
}

export const bodaProfit = call<{ period: Period }, FleetProfit>('/boda/profit/fleet', {
  for: 'business',
});
export const bodaBikeProfits = call<{ period: Period }, BikeProfits>('/boda/profit/per-bike', {
  for: 'business',
});
export const bodaExpenses = call<void, ExpenseForm>('/boda/expense/init', {
  for: 'day',
});
export const bodaSaveExpense = call<ExpenseEntry, { expense_id: number }>('/boda/expense/save', {
  for: 'day',
});
/**
 * litres is left out when unknown; the fuel screen does not send a 0.
 */
export const bodaSaveFuel = call<
  { rider_id: number; amount: number; litres?: number },
  { fuel_balance: number }
>('/boda/fuel/save', { for: 'day' });
export const bodaSaveIncident = call<Incident>('/boda/incident/save');
export const bodaTemplates = call<void, { templates: Template[] }>('/boda/message/templates', {
  for: 'day',
});
export const bodaSendMessage = call<Message, { failed_count?: number }>('/boda/message/send', {
  for: 'day',
});
