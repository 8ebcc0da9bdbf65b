import { call } from '../../../api/call';
import type * as milk from '../milk/calls';
import type { Span } from '../periods';

/**
 * What the dairy's own app asks in words of its own. Where the host shell's call says the same, its
 * screens use that one.
 */

/** An optional text that is empty is not sent. */
export const filled = <P extends object>(entry: P) =>
  Object.fromEntries(Object.entries(entry).filter(([, value]) => value !== '')) as P;

export type TestResult = 'passed' | 'lactometer' | 'souring';

interface MilkEntry {
  farmer_id: number;
  shift: milk.Shift;
  result: TestResult;
  /** What was taken in, without what was turned away. */
  litres: number;
  litres_rejected: number;
  client_ref?: string;
}

/** Takes milk in at the rate of the farmer's band. */
export const recordMilk = call<MilkEntry, { amount?: number }>('/dairy/standalone/collect', {
  reference: 'client_ref',
});

/** A farmer's location is his route. */
export interface Farmer extends milk.Farmer {
  month_litres?: number;
  /** What his milk tested as last. */
  band?: milk.Band;
}

export const listFarmers = call<void, { farmers: Farmer[] }>('/dairy/standalone/farmers');
export const saveFarmer = call<{
  name: string;
  phone: string;
  route?: string;
  id_number?: string;
}>('/dairy/standalone/farmer/save');

export interface Quality {
  avg_fat?: number;
  avg_snf?: number;
  rejections: number;
  period: string;
  farmers: {
    farmer_id: number;
    name: string;
    avg_fat?: number;
    avg_snf?: number;
    tests?: number;
    /** "A", "B" or "C". */
    band?: string;
  }[];
}

interface TestEntry {
  farmer_id: number;
  fat?: number;
  snf?: number;
  lactometer?: number;
  acidity?: number;
  result?: string;
}

export const readQuality = call<void, Quality>('/dairy/standalone/quality');
export const recordTest = call<TestEntry>('/dairy/standalone/quality/record');

/** What a litre costs and brings. */
interface RateCard {
  base_rate: number;
  sell_rate: number;
  effective_date: string;
  bands: { band: string; description: string; rate: number; premium?: number; discount?: number }[];
  buyer_rates: { buyer_name: string; rate?: number }[];
}

export const readRates = call<void, RateCard>('/dairy/standalone/rates', { for: 'business' });

export interface Payout extends Span {
  id: number;
  period: string;
  /** "approved" and "paid" are released. */
  status: string;
  total_payout: number;
  farmer_count: number;
  gross_value: number;
  total_advances: number;
  total_inputs: number;
  farmers: {
    farmer_id: number;
    name: string;
    litres?: number;
    advance_deduction?: number;
    /** May be below 0. */
    net_payout?: number;
    status?: string;
  }[];
}

export const readPayout = call<void, Payout>('/dairy/standalone/payout', { for: 'business' });
export const calculatePayout = call<object>('/dairy/standalone/payout/calculate', {
  for: 'business',
  once: true,
});

export interface Advance {
  id: number;
  farmer_name: string;
  date?: string;
  reason?: string;
  amount: number;
  outstanding?: number;
  status?: string;
}

export const listAdvances = call<
  void,
  { advances: Advance[]; summary: { total_outstanding: number; farmer_count: number } }
>('/dairy/standalone/advances', { for: 'business' });
export const issueAdvance = call<
  { farmer_id: number; amount: number; reason?: string },
  { farmer: string }
>('/dairy/standalone/advance/issue', {
  for: 'business',
});

export interface Buyer {
  id: number;
  name: string;
  phone?: string;
  location?: string;
  rate_per_litre?: number;
  status?: string;
}

export const listBuyers = call<void, { buyers: Buyer[] }>('/dairy/standalone/buyers', {
  for: 'day',
});
export const saveBuyer = call<Omit<Buyer, 'id' | 'status'>>('/dairy/standalone/buyer/save', {
  for: 'day',
});

export interface Route {
  id: number;
  name: string;
  area?: string;
  /** As typed, such as "06:00 daily". */
  schedule?: string;
  driver?: string;
  farmer_count?: number;
  status?: string;
}

export const listRoutes = call<void, { routes: Route[] }>('/dairy/standalone/routes', {
  for: 'business',
});
/** Changes the route that has this name already. */
export const saveRoute = call<Omit<Route, 'id' | 'farmer_count' | 'status'>>(
  '/dairy/standalone/route/save',
  { for: 'business' },
);

export interface Expense {
  id: number;
  date?: string;
  category?: string;
  description?: string;
  amount?: number;
}

export const listExpenses = call<{ days: number }, { expenses: Expense[]; total: number }>(
  '/dairy/standalone/expenses',
  { for: 'business' },
);

export interface Message {
  id: number;
  to?: string;
  channel?: string;
  sent_at?: string;
  status?: string;
}

export const listMessages = call<void, { messages: Message[] }>('/dairy/standalone/messages', {
  for: 'day',
});
export const sendMessage = call<{
  /** The name of a farmer, a route or a group. */
  to: string;
  body: string;
  channel: string;
}>('/dairy/standalone/message/send', { for: 'day' });

export interface Dashboard {
  today_litres: number;
  month_litres: number;
  active_farmers: number;
  pending_payout: number;
  avg_fat?: number;
  loss_today: number;
  alerts: string[];
  kpis: { label: string; value: string; strong?: boolean; ink?: string }[];
  recent: {
    id: number;
    farmer_name: string;
    shift?: string;
    date?: string;
    litres?: number;
    status?: string;
  }[];
}

export const readDashboard = call<void, Dashboard>('/dairy/standalone/dashboard', {
  for: 'business',
});
