import { call } from '../../../api/call';

/**
 * What the dairy's standalone app asks in words of its own. Where the main app's call says the same, its
 * screens use that one.
 */

/** An optional text that is empty is not sent. */
export const filled = <P extends object>(entry: P) =>
  Object.fromEntries(Object.entries(entry).filter(([, value]) => value !== '')) as P;

export const dairyStandaloneFarmerSave = call<{
  name: string;
  phone: string;
  route?: string;
  id_number?: string;
}>('/dairy/standalone/farmer/save');

interface Quality {
  avg_fat?: number;
  avg_snf?: number;
  rejections: number;
  period?: string;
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

export const dairyStandaloneQuality = call<void, Quality>('/dairy/standalone/quality', {
  names: { band: ['quality'] },
});
export const dairyStandaloneQualityRecord = call<TestEntry>('/dairy/standalone/quality/record');

/** What a litre costs and brings. */
interface RateCard {
  base_rate: number;
  sell_rate: number;
  effective_date?: string;
  bands: {
    band: string;
    description?: string;
    fat_min?: number;
    fat_max?: number;
    rate?: number;
    premium?: number;
    discount?: number;
  }[];
  buyer_rates: { buyer_name: string; rate?: number }[];
}

export const dairyStandaloneRates = call<void, RateCard>('/dairy/standalone/rates', {
  for: 'business',
  names: {
    base_rate: ['buy_rate'],
    sell_rate: ['avg_sell'],
    effective_date: ['date'],
    band: ['name'],
    buyer_name: ['name'],
  },
});

interface Payout {
  id?: number;
  period?: string;
  /** "approved" and "paid" are released. */
  status?: string;
  total_payout: number;
  farmer_count?: number;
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

export const dairyStandalonePayout = call<void, Payout>('/dairy/standalone/payout', {
  for: 'business',
  names: { total_payout: ['total'] },
});
export const dairyStandalonePayoutCalculate = call<object>('/dairy/standalone/payout/calculate', {
  for: 'business',
  once: true,
});

interface Advance {
  farmer_id: number;
  farmer_name?: string;
  date?: string;
  reason?: string;
  outstanding?: number;
  status?: string;
}

interface Advances {
  advances: Advance[];
  summary?: { total_outstanding: number; farmer_count?: number };
}

export const dairyStandaloneAdvances = call<void, Advances>('/dairy/standalone/advances', {
  for: 'business',
  names: { advances: ['[]'], farmer_name: ['name'], outstanding: ['amount'] },
});
export const dairyStandaloneAdvanceIssue = call<{
  farmer_id: number;
  amount: number;
  reason?: string;
}>('/dairy/standalone/advance/issue', { for: 'business' });

export const dairyStandaloneBuyerSave = call<{
  name: string;
  phone?: string;
  location?: string;
  rate_per_litre?: number;
}>('/dairy/standalone/buyer/save', { for: 'day' });

/** Changes the route that has this name already. */
export const dairyStandaloneRouteSave = call<{
  name: string;
  area?: string;
  /** As typed, such as "06:00 daily". */
  schedule?: string;
  driver?: string;
}>('/dairy/standalone/route/save');

interface Expense {
  id: number;
  date?: string;
  category?: string;
  description?: string;
  amount?: number;
}

export const dairyStandaloneExpenses = call<
  { days: number },
  { expenses: Expense[]; total?: number }
>('/dairy/standalone/expenses', { for: 'business', names: { expenses: ['[]'] } });

export const dairyStandaloneMessageSend = call<{
  /** The name of a farmer, a route or a group. */
  to: string;
  body: string;
  channel: string;
}>('/dairy/standalone/message/send');

interface Dashboard {
  today_litres: number;
  month_litres: number;
  active_farmers: number;
  pending_payout?: number;
  avg_fat?: number;
  loss_today?: number;
  alerts: string[];
  kpis: { label: string; value: string; strong?: boolean; ink?: string }[];
  recent: {
    id: number;
    farmer_name?: string;
    shift?: string;
    date?: string;
    litres?: number;
    status?: string;
  }[];
}

export const dairyStandaloneDashboard = call<void, Dashboard>('/dairy/standalone/dashboard', {
  for: 'business',
  // A centre on its first day has a dashboard of zeros; without an answer there is none.
  read: answer => (answer ? { alerts: [], ...answer } : {}) as Dashboard,
  names: {
    today_litres: ['collected_today'],
    active_farmers: ['farmers'],
    farmer_name: ['label'],
    label: ['k'],
    value: ['v'],
  },
});
