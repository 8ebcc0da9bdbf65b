/*
 * Declares the server calls of the dairy's office screens together with the shapes they send and
 * receive. The first type of a call is its request, `void` where nothing is sent, and the second
 * its answer. Screens hand these calls to `useLoad` for reading and to `useSave` or a form for
 * saving. Many answer fields are optional, so the screens have to supply the fallbacks.
 */
import { call, listCall } from '../../../api/call';
import type { Shift } from '../milk/calls';
import type { Span } from '../periods';

/** What the owner reads and keeps. */

export interface Expense {
  id: number;
  category: string;
  category_label: string;
  description?: string;
  date: string;
  recurring?: boolean;
  amount: number;
}

/**
 * What goes out when an expense is saved. The id, the label and the date are missing because only
 * the listed `Expense` has them.
 */
export interface ExpenseEntry {
  category: string;
  amount: number;
  description?: string;
  recurring?: boolean;
  /**
   * The form sends an empty text here when no period was chosen.
   */
  recurring_period?: string;
}

export const dairyExpenses = call<
  void,
  { expenses: Expense[]; summary: { total?: number; count?: number; cost_per_litre?: number } }
>('/dairy/expenses', { for: 'business' });
export const dairyExpenseSave = call<ExpenseEntry>('/dairy/expense/save');

export type Period = 'day' | 'week' | 'month' | 'quarter' | 'year';

interface Profit extends Span {
  revenue: number;
  farmer_cost: number;
  gross_profit: number;
  expenses: number;
  net_profit: number;
  /** In percent. */
  margin: number;
  litres_collected: number;
  litres_sold: number;
  avg_sell_price?: number;
  avg_buy_price?: number;
  /** In percent. */
  gross_margin?: number;
}

/**
 * `names` gives other names that a field may have in the answer, such as `payout` for
 * `farmer_cost`. Screens read only the name on the left.
 */
export const dairyProfit = call<{ period: Period }, Profit>('/dairy/profit', {
  for: 'business',
  names: { revenue: ['total_revenue'], farmer_cost: ['payout'], expenses: ['total_expenses'] },
});

/** What a litre costs and brings, in KSh. */
interface MarginSummary {
  blended_farmer_rate: number;
  transport_per_litre: number;
  loss_per_litre: number;
  expense_per_litre: number;
  total_cost_per_litre: number;
  total_litres_collected: number;
  total_litres_delivered: number;
  /** Below 0 when more was delivered than collected. */
  total_loss_litres: number;
  loss_pct: number;
  avg_revenue_per_litre: number;
  avg_margin_per_litre: number;
}

interface BuyerMargin {
  buyer_id: number;
  buyer_name: string;
  revenue_per_litre: number;
  litres_delivered: number;
  margin_per_litre: number;
  total_revenue: number;
  margin_total: number;
  margin_pct: number;
  /** The dairy's standalone app knows them by these names. */
  name?: string;
  litres?: number;
  sell_price?: number;
}

interface Margin {
  /**
   * Each figure may be missing, so a reader must give every one a fallback before reckoning with
   * it or showing it.
   */
  summary: Partial<MarginSummary>;
  /** The best one first. */
  buyers: BuyerMargin[];
  /**
   * These stand beside the summary, not inside it, and any of them may be missing.
   */
  avg_buy_price?: number;
  avg_sell_price?: number;
  margin_per_litre?: number;
  margin_pct?: number;
  total_litres?: number;
  total_revenue?: number;
  total_farmer_cost?: number;
  gross_profit?: number;
}

/** Without days the server chooses them. */
export const dairyMargin = call<Partial<Span>, Margin>('/dairy/margin', {
  for: 'business',
  names: { avg_buy_price: ['buy_price'], avg_sell_price: ['sell_price'] },
});

export const dairyTax = call<
  void,
  {
    /**
     * The period comes back under its own names here, unlike the `date_from` and `date_to` of the
     * profit, so the two answers cannot share a reader.
     */
    period_from: string;
    period_to: string;
    total_revenue: number;
    withholding_tax: number;
    kdb_levy_paid: number;
    total_litres: number;
    buyer_invoices: {
      buyer: string;
      total_amount: number;
      invoice_count: number;
      total_litres: number;
      withholding: number;
    }[];
  }
>('/dairy/tax', { for: 'business' });

export interface Route {
  id: number;
  name: string;
  /** As typed, such as "5:30am". */
  pickup_am?: string;
  pickup_pm?: string;
  vehicle_reg?: string;
  driver_name?: string;
  distance_km?: number;
  farmer_count?: number;
  assigned_clerk?: string;
}

/** The dairy's standalone app knows pickups and driver by other names. */
interface ListedRoute extends Route {
  area?: string;
  schedule?: string;
  driver?: string;
  status?: string;
}

/**
 * `Required` turns the optional fields of a route into compulsory ones: a form must send a value
 * for each, even where nothing was typed. The id travels as `route_id`.
 */
interface RouteEntry extends Required<Omit<Route, 'id' | 'farmer_count' | 'assigned_clerk'>> {
  /** 0 for a new route. */
  route_id: number;
}

/**
 * The second argument names the list inside the answer, so a screen gets the routes themselves.
 * `dairyTrips` below is a plain call and keeps its `trips` wrapper.
 */
export const dairyRoutes = listCall<void, ListedRoute>('/dairy/routes', 'routes');
export const dairyRouteSave = call<RouteEntry, { name: string }>('/dairy/route/save', {
  for: 'business',
});

export type CostModel = 'per_trip' | 'per_litre' | 'per_km';

export interface TripEntry {
  route_id: number;
  shift: Shift;
  departure_time: string;
  arrival_time: string;
  litres_carried: number;
  cost_model: CostModel;
  cost_rate: number;
  note: string;
}

/**
 * A listed trip names its route in words where the entry had `route_id`, and adds what the entry
 * lacks: id, date and total cost.
 */
export interface Trip extends Omit<TripEntry, 'route_id'> {
  id: number;
  date: string;
  route: string;
  total_cost: number;
}

export const dairyTrips = call<void, { trips: Trip[] }>('/dairy/transport/trips');
/**
 * The cost is not sent. It comes back in the answer, so a screen can tell it without reckoning
 * from the model and the rate.
 */
export const dairyTripSave = call<TripEntry, { route: string; total_cost: number }>(
  '/dairy/transport/trip/save',
);

/**
 * Both ids are compulsory whatever the recipient type is. The one that does not apply is sent as
 * 0, and both are 0 for all farmers.
 */
export interface MessageEntry {
  template: string;
  recipient_type: 'single' | 'route' | 'all';
  farmer_id: number;
  route_id: number;
  channel: 'sms' | 'whatsapp';
  /**
   * The keys are the field names that the chosen template asks for, such as `rate` and `date` for
   * a price change.
   */
  custom_fields: Record<string, string>;
}

export interface Message {
  id: number;
  farmer?: string;
  route?: string;
  message_text: string;
  sent_at?: string;
  template: string;
  status: string;
  /** Whom it went to, in one: the dairy's standalone app says no more. */
  to?: string;
  channel?: string;
}

export const dairyMessages = listCall<void, Message>('/dairy/messages', 'messages', {
  names: { to: ['recipient'], sent_at: ['date'] },
});
/**
 * One request can reach some farmers and miss others, so an answer without an error does not mean
 * that everybody was reached. `failed` has to be looked at.
 */
export const dairyMessageSend = call<MessageEntry, { sent: number; failed: number }>(
  '/dairy/message/send',
);

export interface Settings {
  business_name: string;
  county: string;
  kdb_licence: string;
  morning_start: string;
  morning_end: string;
  evening_start: string;
  evening_end: string;
  payout_cycle: string;
  /** A text when it is saved. */
  deduction_cap_pct: number | string;
  sms_on_collection: boolean;
  sms_on_payout: boolean;
}

export const dairySettings = call<void, Settings>('/dairy/settings');
export const dairySettingsSave = call<Settings>('/dairy/settings/save', { for: 'business' });

export const dairyAudit = call<
  { days: number },
  {
    count: number;
    entries: { model: string; detail?: string; record_id: number; user: string; date?: string }[];
  }
>('/dairy/audit', { for: 'business' });
