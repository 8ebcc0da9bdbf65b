/*
 * Declares the requests behind the office screens: figures for the dashboard and the reports, and
 * the reading and saving of settings. Each constant ties a path to the type that is sent and the
 * type that comes back, and the screens hand it to `useLoad` or, for saving, to `EntryForm`.
 * Requests typed with `Span` need a period, while those typed `void` take nothing.
 */
import { call, listCall } from '../../../api/call';
import { getConfig } from '../../../core/staff';
import type { Span } from '../attendance/calls';

interface Dashboard {
  deployed: number;
  present_today: number;
  sites: number;
  revenue_this_month: number;
  collected: number;
  owed: number;
  alerts: { message: string }[];
}

interface Margin {
  client_name: string;
  site_name: string;
  invoiced: number;
  worker_cost: number;
  /** The employer's share. */
  statutory_cost: number;
  margin: number;
  margin_pct: number;
}

interface Profit {
  revenue: number;
  worker_cost: number;
  statutory_cost: number;
  gross_profit: number;
  margin_pct: number;
}

interface Collected {
  /** In percent. */
  rate_pct: number;
  billed: number;
  collected: number;
}

/**
 * Groups and their counts may be left out, so `HeadcountScreen` puts 0 or an empty list in their
 * place.
 */
interface Headcount {
  total: number;
  by_type: { security?: number; cleaning?: number };
  by_status: { active?: number; relief?: number; suspended?: number };
  by_site?: { site_name: string; deployed: number; required: number }[];
}

/**
 * Lists `owed` under `day` and the two month figures under `business`. `DashboardScreen` asks
 * `may` about the same two rights before it shows these figures, so a change here needs the same
 * change there.
 */
export const labourDashboard = call<void, Dashboard>('/labour/dashboard', {
  only: { day: ['owed'], business: ['revenue_this_month', 'collected'] },
});
export const labourAlerts = listCall<void, { type: string; message: string; site_id?: number }>(
  '/labour/alerts',
  'alerts',
);
export const labourMargin = listCall<Span, Margin>('/labour/margin', 'clients', {
  for: 'business',
});
export const labourProfit = call<Span, Profit>('/labour/pnl', { for: 'business' });
export const labourCollection = call<
  Span,
  Collected & { by_client?: (Collected & { name: string })[] }
>('/labour/collection-rate', { for: 'business' });
export const labourHeadcount = call<void, Headcount>('/labour/headcount');

interface Profile {
  business_name: string;
  city: string;
  phone: string;
  email: string;
}

/**
 * Null means that a rate or day is not set; `RulesScreen` sends it for a field left empty.
 */
interface Rules {
  /** By the month. */
  default_guard_rate: number | null;
  default_cleaner_rate: number | null;
  payment_grace_days: number | null;
  /** A day of the month. */
  payroll_run_day: number | null;
}

/** What the business tells about itself; it may lack any of this. */
type Config = Partial<Profile & Rules & { staff: { name: string; role: string }[] }>;

export const labourConfig = call<void, Config>(getConfig.path, {
  names: { business_name: ['name'], phone: ['owner_phone'], city: ['location'] },
});
/** Changes only what is sent. */
export const labourSaveConfig = call<Partial<Profile & Rules>>('/config/save', {
  for: 'business',
  once: true,
});
