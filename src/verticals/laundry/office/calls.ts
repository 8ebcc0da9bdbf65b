/*
 * Declares the calls that the office screens make, with the shapes they send and receive. `call`
 * and `listCall` each build one from a path, and the screens use what a `listCall` loads as a
 * plain array. The `for` option uses the words 'day' and 'business', which the screens also pass
 * to `may`. Many figures are optional, so whoever reads them has to supply the fallback.
 */
import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';
import type { Service } from '../counter/calls';

/** What the laundry's owner reads and keeps. */

export interface Dashboard {
  revenue_today?: number;
  tickets_today?: number;
  in_shop?: number;
  ready?: number;
  overdue?: number;
  uncollected?: number;
  /**
   * When this is undefined the dashboard leaves out its whole month block, last month included.
   */
  mtd_revenue?: number;
  last_month_revenue?: number;
  alerts?: { severity?: string; message: string }[];
}

/**
 * The money screen says "no activity" only when all four are exactly 0; a figure left out does not
 * count as 0 there.
 */
export interface MoneyToday {
  tickets_in?: number;
  tickets_out?: number;
  total_collected?: number;
  outstanding?: number;
}

export interface ProfitStatement {
  revenue?: number;
  cost_of_sales?: number;
  gross_profit?: number;
  expenses?: number;
  net_profit?: number;
  /** In percent. */
  net_margin?: number;
}

/** One day's work at its price, and the money that came in. */
export interface VarianceDay {
  date?: string;
  expected?: number;
  actual?: number;
}

/**
 * One shape serves the shift before and after closing, so what describes the closing is optional.
 */
export interface Shift {
  expected_cash?: number;
  already_closed?: boolean;
  closed_by?: string;
  closed_at?: string;
  counted_cash?: number;
  float_amount?: number;
  /** Below 0 when the drawer is short. */
  variance?: number;
}

export interface Expense {
  id: number;
  /** In lower case. */
  category: string;
  amount?: number;
  notes?: string;
  date?: string;
}

export interface CorporateAccount {
  id: number;
  name: string;
  outstanding_balance?: number;
  contact_person?: string;
  credit_terms?: string;
  /**
   * Without this the corporate screen treats the account as not late and has no breakdown to open.
   */
  aging?: { current?: number; days_30?: number; days_60?: number; days_90_plus?: number };
}

/** Pieces of one kind under one service, paid ahead. */
export interface PrepaidPackage {
  id: number;
  customer_name: string;
  status: string;
  item_type: string;
  service_name: string;
  package_price?: number;
  /**
   * A package just sold has the same number in both: the tests sell 10 and read "10/10 left".
   */
  total_qty?: number;
  remaining_qty?: number;
}

/**
 * Points to customer and service by id, while `PrepaidPackage` comes back with their names.
 */
export interface PrepaidEntry {
  customer_id: number;
  item_type: string;
  service_id: number;
  total_qty: number;
  package_price: number;
}

export interface Consumable {
  id: number;
  name: string;
  current_qty: number;
  unit?: string;
  low_threshold?: number;
  /**
   * Comes with the answer; the consumables screen does not compare `current_qty` with
   * `low_threshold` itself.
   */
  is_low?: boolean;
}

export interface Machine {
  id: number;
  name: string;
  /**
   * The machines screen shows a missing status as operational.
   */
  status?: string;
  type?: string;
  last_service?: string;
}

export interface MachineService {
  machine_id: number;
  service_type: string;
  description: string;
  cost: number;
  technician: string;
}

export interface StaffOutput {
  id: number;
  name: string;
  items_processed?: number;
  tickets_processed?: number;
  rewash_count?: number;
  /** In percent. */
  rewash_rate?: number;
}

/**
 * The fields under `only` are tied to 'business', which is why they must stay optional in
 * `Dashboard`.
 */
export const laundryDashboard = call<void, Dashboard>('/laundry/office/dashboard', {
  for: 'day',
  only: { business: ['uncollected', 'mtd_revenue', 'last_month_revenue'] },
});
export const laundryMoneyToday = call<void, MoneyToday | null>('/laundry/office/money', {
  for: 'day',
  // Turns an undefined answer into null, so the screen has one value to test for. The cast checks
  // nothing at run time.
  read: answer => (answer ?? null) as MoneyToday | null,
});
/** Nothing when the server has no figures for the period. */
export const laundryProfit = call<{ period: Span }, ProfitStatement | null>(
  '/laundry/office/profit',
  { for: 'business', read: answer => (answer ?? null) as ProfitStatement | null },
);
export const laundryVariance = listCall<{ days: number }, VarianceDay>(
  '/laundry/office/variance',
  'rows',
  { for: 'business' },
);

export const laundryShiftExpected = call<void, Shift>('/laundry/office/shift', { for: 'day' });
export const laundryShiftClose = call<{ counted_cash: number; float_amount: number }>(
  '/laundry/office/shift/close',
  { for: 'day', once: true },
);

export const laundryExpenses = listCall<void, Expense>('/laundry/office/expenses', 'expenses', {
  for: 'business',
});
export const laundrySaveExpense = call<{ category: string; amount: number; notes: string }>(
  '/laundry/office/expense/save',
  { for: 'business' },
);

/** Without an id it adds a service. */
export const laundrySaveService = call<Omit<Service, 'id'> & { service_id?: number }>(
  '/laundry/office/service/save',
  { for: 'business' },
);

export const laundryCorporateAccounts = listCall<void, CorporateAccount>(
  '/laundry/office/corporate',
  'accounts',
  { for: 'day' },
);

export const laundryListPrepaid = listCall<{ status?: string }, PrepaidPackage>(
  '/laundry/office/prepaid',
  'packages',
);
export const laundrySavePrepaid = call<PrepaidEntry>('/laundry/office/prepaid/save');

export const laundryConsumables = listCall<void, Consumable>(
  '/laundry/office/consumables',
  'consumables',
);
/**
 * `qty_change` is the amount to add, not the new stock: with 5 on the shelf and 3 typed, the
 * screen sends 3.
 */
export const laundryRestockConsumable = call<{ consumable_id: number; qty_change: number }>(
  '/laundry/office/consumable/restock',
);

export const laundryMachines = listCall<void, Machine>('/laundry/office/machines', 'machines');
export const laundryMachineService = call<MachineService>('/laundry/office/machine/service');

export const laundryStaffOutput = listCall<void, StaffOutput>('/laundry/office/staff', 'staff', {
  for: 'business',
});
