/*
 * Declares the typed requests for expenses, reports, settings, packages and the audit trail, with
 * the shapes they send and receive. Some calls are marked `for: 'business'` as a whole, while
 * others use `only` to mark single fields of their answer. Reports over a span take a Period;
 * those typed void take nothing. ExpenseEntry and the two settings types are used both for what is
 * sent and for what comes back.
 */
import { call } from '../../../api/call';
import type { Period } from '../billing/calls';
import type { PackageEntry } from '../subscribers/calls';

/** What the business spends, earns and is set up with. */

export const CATEGORIES = [
  'bandwidth',
  'electricity',
  'equipment',
  'maintenance',
  'transport',
  'wages',
  'rent',
  'licences',
  'other',
];

/**
 * What is sent to record an expense. The lists extend it with an id and a date or a
 * recurring_period, so a field added here appears in those rows' types too.
 */
export interface ExpenseEntry {
  amount: number;
  category: string;
  description: string;
  supplier: string;
}

export const wispExpense = call<ExpenseEntry>('/wisp/expense');
/**
 * Carries no `for` or `only` mark, unlike the summaries below; RecordExpenseScreen passes the rows
 * through `visible` before showing them.
 */
export const wispExpenses = call<
  void,
  { expenses: (ExpenseEntry & { id: number; date: string })[] }
>('/wisp/expenses');
/**
 * The categories have no id, so the category name is what tells the rows apart.
 */
export const wispExpensesByCategory = call<
  { period: Period },
  { total: number; categories: { category: string; count: number; amount: number }[] }
>('/wisp/expenses/by-category', { for: 'business' });
/**
 * The `only` mark covers the two totals. The monthly_cost of a single node is not named in it.
 */
export const wispUpstream = call<
  void,
  {
    total_spent: number;
    expected_monthly: number;
    nodes: {
      id: number;
      name: string;
      provider: string;
      bandwidth: number;
      subscribers: number;
      monthly_cost: number;
    }[];
  }
>('/wisp/expenses/upstream', { only: { business: ['total_spent', 'expected_monthly'] } });
/**
 * An expense's amount belongs to its own recurring_period, while monthly_equivalent is one figure
 * for the whole answer.
 */
export const wispRecurring = call<
  void,
  {
    count: number;
    monthly_equivalent: number;
    expenses: (ExpenseEntry & { id: number; recurring_period: string })[];
  }
>('/wisp/expenses/recurring', { for: 'business' });

export const wispPnl = call<
  void,
  {
    sales: number;
    cost_of_sales: number;
    gross_profit: number;
    expenses: number;
    net_profit: number;
    margin: number;
  }
>('/wisp/report/pnl', { for: 'business' });

/**
 * One month's sum, shared by the collections and the expenses report so that both series have the
 * same shape.
 */
interface MonthSum {
  month: string;
  amount: number;
}

/**
 * Gives the same takings twice, by method and by month, beside the totals for the chosen period.
 */
export const wispCollectionsReport = call<
  { period: Period },
  {
    collected: number;
    billed: number;
    rate: number;
    count: number;
    by_method: { method: string; amount: number }[];
    by_month: MonthSum[];
  }
>('/wisp/report/collections', { for: 'business' });
export const wispGrowth = call<
  void,
  {
    total_subscribers: number;
    active: number;
    terminated: number;
    series: { month: string; joined: number }[];
  }
>('/wisp/report/growth');
export const wispChurn = call<
  void,
  {
    total_subscribers: number;
    active: number;
    suspended: number;
    terminated: number;
    churn_rate: number;
    suspension_rate: number;
    by_reason: { reason: string; count: number }[];
  }
>('/wisp/report/churn');
/**
 * Just total_cost is marked for 'business'; the unit counts and the two breakdowns are left
 * unmarked.
 */
export const wispEquipmentReport = call<
  void,
  {
    total_units: number;
    deployed: number;
    in_stock: number;
    written_off: number;
    total_cost: number;
    by_condition: { condition: string; count: number }[];
    by_type: { type: string; count: number }[];
  }
>('/wisp/report/equipment', { only: { business: ['total_cost'] } });
/**
 * These nodes have a shape of their own and are not the Node of the network calls: the count is
 * `subscribers` here and subscriber_count there.
 */
export const wispNetworkReport = call<
  void,
  {
    total_nodes: number;
    total_subscribers: number;
    total_upstream_cost: number;
    nodes: {
      id: number;
      name: string;
      location: string;
      type: string;
      subscribers: number;
      downtime_minutes_30d?: number;
      upstream_provider?: string;
    }[];
  }
>('/wisp/report/network', { only: { business: ['total_upstream_cost'] } });
export const wispServiceReport = call<
  void,
  {
    total_faults: number;
    open: number;
    resolved: number;
    escalated: number;
    avg_resolution_days: number;
    by_status: { status: string; count: number }[];
  }
>('/wisp/report/service');
export const wispExpensesReport = call<
  { period: Period },
  {
    total: number;
    count: number;
    recurring_total: number;
    by_category: { category: string; amount: number }[];
    by_month: MonthSum[];
  }
>('/wisp/report/expenses', { for: 'business' });

/**
 * The part of the settings that describes the business. It is joined with Rules into one flat
 * object, so the two must not use one field name for different types.
 */
export interface Profile {
  business_name: string;
  owner_name: string;
  owner_phone: string;
  city: string;
  wisp_paybill_number: string;
  wisp_receipt_header: string;
  wisp_sms_sender_id: string;
}

/**
 * The part of the settings that holds numbers and choices for billing, fees, deposits and
 * reminders.
 */
export interface Rules {
  wisp_billing_cycle_day: number;
  wisp_grace_period_days: number;
  wisp_late_fee_type: string;
  wisp_late_fee_amount: number;
  wisp_installation_fee_default: number;
  wisp_cpe_deposit_default: number;
  wisp_expense_cap_manager: number;
  wisp_auto_resume_on_payment: boolean;
  wisp_reminder_days_before: number;
  wisp_reminder_days_after: number;
}

/**
 * Reads both parts in one answer; the save below accepts any subset of the same fields.
 */
export const wispConfig = call<void, Profile & Rules>('/wisp/config');
/** What is left out stays as it is. */
export const wispConfigSave = call<Partial<Profile & Rules>>('/wisp/config/save', {
  for: 'business',
});
export const wispPackageSave = call<PackageEntry>('/wisp/package/save', {
  for: 'business',
});

/**
 * The entries have no id, and `who` may be missing, so a list of them needs a key of its own
 * making and must cope without a name.
 */
export const wispAudit = call<
  void,
  { count: number; entries: { what: string; when: string; kind: string; who?: string }[] }
>('/wisp/audit', { for: 'business' });
