/*
 * Declares the requests of job costing, each as a path with the type of what is sent, the type of
 * the answer and a few options. The types vanish at run time, so nothing here checks what the
 * server really returns. Calls that add a record name client_ref as their reference and give it a
 * prefix, while calls that change something existing are marked once. The option "for" sets a
 * level for a whole call, and "only" sets one for single fields of its answer.
 */
import { call } from '../../api/call';

/** What job costing asks of the server. Amounts are KSh. */

export const STATES = ['quoted', 'accepted', 'in_progress', 'completed', 'cancelled'] as const;
/**
 * Derived from the list above, so a state added there is at once allowed in the calls that use
 * this type.
 */
export type State = (typeof STATES)[number];

interface Named {
  id: number;
  name: string;
  customer?: string;
}

/**
 * Has no customer, so jobCustomer can use it as it is; the lists that mix customers join it with
 * Named.
 */
export interface JobRow {
  id: number;
  name: string;
  state: State;
  quoted_price: number;
}

/**
 * Money fields are optional here, even quoted_price, which JobRow requires. Whoever shows them
 * must cope with their absence; the hours and the three lists are always expected.
 */
interface Job extends Named {
  state: State;
  template?: string;
  description?: string;
  due_date?: string;
  quoted_price?: number;
  deposit_paid?: boolean;
  estimated_cost?: number;
  actual_cost?: number;
  margin_pct?: number;
  deposit_amount?: number;
  balance_due?: number;
  estimated_hours: number;
  actual_hours: number;
  materials: { id: number; material: string; est_qty: number; act_qty: number; total?: number }[];
  labour: { id: number; worker: string; hours: number; date: string; total?: number }[];
  assigned_to: { name: string }[];
}

interface Dashboard {
  today: { jobs: number; revenue: number; collected: number };
  active: { in_progress: number; quoted: number; overdue: number };
  mtd: { revenue: number; cost: number; profit: number; margin: number };
  alerts: { type: string; message: string; amount?: number; job_id?: number }[];
}

/**
 * The whole call is for 'day', but within its answer the mtd block is narrowed to 'business'.
 */
export const jobDashboard = call<void, Dashboard>('/jobcosting/dashboard', {
  for: 'day',
  only: { business: ['mtd'] },
});

interface JobEntry {
  customer_name: string;
  customer_phone: string;
  /**
   * False means that no template is chosen, so test for it before using the value as an id. The
   * field itself may not be left out.
   */
  template_id: number | false;
  description: string;
  materials: { material_id: number; qty: number }[];
  estimated_hours: number;
  quoted_price: number;
  deposit_amount: number;
  /**
   * As with the template, false stands for no date.
   */
  due_date: string | false;
  assigned_worker_ids: number[];
  notes: string;
  /**
   * Optional, because a caller need not fill it in; it is the field that the reference option
   * names.
   */
  client_ref?: string;
}

export const jobCreate = call<JobEntry, { name?: string; margin_pct?: number }>('/jobcosting/job', {
  reference: 'client_ref',
  prefix: 'jc',
});
export const jobToday = call<
  void,
  {
    jobs: (Named & JobRow & { deposit_paid?: boolean })[];
    counts: { total: number; in_progress: number; completed: number };
  }
>('/jobcosting/today');
/**
 * Without a state the request asks for no particular one.
 */
export const jobList = call<
  { state?: State },
  { jobs: (Named & JobRow & { due_date?: string })[]; total: number }
>('/jobcosting/jobs');
/**
 * The :id in the path has the same name as the field in the entry, and the two must stay alike.
 */
export const jobDetail = call<{ id: number }, Job>('/jobcosting/job/:id');
/**
 * Carries the new state and nothing else, so no other part of a job can be changed through it.
 */
export const jobUpdate = call<{ id: number; state: State }>('/jobcosting/job/update', {
  once: true,
});

interface Takings {
  collected: number;
  cash: number;
  mpesa: number;
  credit: number;
  owed: number;
}

/**
 * Has its own periods: it knows 'today' and lacks the 'year' of Period.
 */
export const jobMoney = call<{ period: 'today' | 'week' | 'month' }, Takings>('/jobcosting/money', {
  for: 'day',
});
export const jobOwed = call<
  void,
  {
    total: number;
    count: number;
    jobs: (Named & { days_overdue: number; balance_due: number })[];
  }
>('/jobcosting/owed');
export const jobSettle = call<{
  job_id: number;
  amount: number;
  /**
   * The type admits cash alone; settling in another way needs a wider type here first.
   */
  method: 'cash';
  client_ref?: string;
}>('/jobcosting/settle', { for: 'day', reference: 'client_ref', prefix: 'settle' });
export const jobDeposits = call<
  void,
  {
    total_held: number;
    count: number;
    jobs: (Named & { state: State; deposit_amount: number; due_date?: string })[];
  }
>('/jobcosting/deposits');

export interface DayClose {
  expected: number;
  counted: number;
  variance: number;
  day_summary: { jobs_count: number; total_collected: number; expenses: number };
}

/**
 * Only the counted cash is sent. What was expected and the variance come back in the answer and
 * are not worked out by the caller.
 */
export const jobCloseDay = call<{ counted_cash: number; client_ref?: string }, DayClose>(
  '/jobcosting/close-day',
  { for: 'day', reference: 'client_ref', prefix: 'close' },
);

type Period = 'week' | 'month' | 'year';

/**
 * Serves as the list of choices at run time and, through as const, as the type of an expense's
 * category.
 */
export const CATEGORIES = ['rent', 'utilities', 'consumables', 'transport', 'other'] as const;

interface ExpenseEntry {
  name: string;
  amount: number;
  category: (typeof CATEGORIES)[number];
  note: string;
  /**
   * Any text passes the type here, unlike category, which is held to the list.
   */
  method: string;
  client_ref?: string;
}

/**
 * Reads back the fields that jobExpense sends, less client_ref and with an id and a date, so a
 * field added to ExpenseEntry shows up in both.
 */
export const jobExpenses = call<
  { period: Period },
  { total: number; expenses: (Omit<ExpenseEntry, 'client_ref'> & { id: number; date: string })[] }
>('/jobcosting/expenses');
export const jobExpense = call<ExpenseEntry>('/jobcosting/expense', {
  reference: 'client_ref',
  prefix: 'exp',
});

interface Customer {
  name: string;
  phone?: string;
}

/**
 * The search is a required field, so a caller who wants no filter must still pass a string.
 */
export const jobCustomers = call<
  { search: string },
  {
    customers: (Customer & {
      id: number;
      jobs_count: number;
      total_spent: number;
      last_job_date?: string;
    })[];
  }
>('/jobcosting/customers', { only: { business: ['total_spent'] } });
/**
 * Withholds total_spent under the same rule as the list of customers; change both together.
 */
export const jobCustomer = call<
  { id: number },
  {
    customer: Customer & { email?: string };
    total_spent: number;
    outstanding: number;
    jobs: JobRow[];
  }
>('/jobcosting/customer/:id', { only: { business: ['total_spent'] } });

export const jobBelowQuote = call<
  void,
  { jobs: (Named & { quoted_price: number; actual_cost: number; margin_pct: number })[] }
>('/jobcosting/below-quote');
export const jobProfitability = call<
  { period: Period },
  {
    avg_margin: number;
    below_quote_count: number;
    jobs: (Named & {
      template?: string;
      quoted: number;
      actual_cost: number;
      margin_pct: number;
    })[];
  }
>('/jobcosting/profitability', { for: 'business' });

/**
 * Used twice in the answer of jobProfit: for the chosen period at the top level, and again under
 * prior_period, which may be absent.
 */
export interface Figures {
  sales: number;
  cost_of_sales: number;
  gross_profit: number;
  gross_margin: number;
  net_profit: number;
  net_margin: number;
}

export const jobProfit = call<
  { period: Period },
  Figures & { expenses_breakdown: { category: string; amount: number }[]; prior_period?: Figures }
>('/jobcosting/profit', { for: 'business' });
export const jobPriceImpact = call<
  void,
  {
    changes: {
      material: string;
      pct_change: number;
      old_price: number;
      new_price: number;
      date: string;
      affected_templates: { name: string }[];
    }[];
  }
>('/jobcosting/price-impact');

export const jobMine = call<
  void,
  {
    jobs: {
      id: number;
      name: string;
      state: State;
      description?: string;
      hours_logged: number;
      due_date?: string;
    }[];
  }
>('/jobcosting/my-jobs');

/**
 * The pair that jobMyHours gives both per job and per day.
 */
interface Earned {
  hours: number;
  earnings: number;
}

export const jobMyHours = call<
  { period: Period },
  {
    total_hours: number;
    total_earnings: number;
    by_job: (Earned & { job_id: number; job: string })[];
    by_day: (Earned & { date: string })[];
  }
>('/jobcosting/my-hours');

/**
 * Both the pack's price and the unit_price come from the server. jobMaterialPrice can send only
 * pack_price, so the unit price cannot be set from here.
 */
export interface Material {
  id: number;
  name: string;
  category?: string;
  pack_price: number;
  pack_size: number;
  unit: string;
  unit_price: number;
}

export const jobMaterials = call<void, { materials: Material[] }>('/jobcosting/materials');
/**
 * The answer may name the templates that the new price affects; the list can be missing
 * altogether.
 */
export const jobMaterialPrice = call<
  { id: number; pack_price: number },
  { affected_templates?: { name: string }[] }
>('/jobcosting/material/:id', {
  for: 'business',
  once: true,
});

export interface Template {
  id: number;
  name: string;
  category?: string;
  target_margin: number;
  computed_cost: number;
  default_price: number;
  estimated_hours: number;
  materials?: {
    id: number;
    /**
     * Points to the material, while id belongs to the line in the template. JobEntry asks for
     * material_id, so this is the one to copy into a new job.
     */
    material_id: number;
    material_name: string;
    quantity: number;
    unit: string;
    unit_price: number;
  }[];
}

export const jobTemplates = call<void, { templates: Template[] }>('/jobcosting/templates');
/**
 * The rate is optional because it is narrowed to 'business'.
 */
export const jobStaff = call<
  void,
  { staff: { id: number; name: string; role: string; hourly_rate?: number }[] }
>('/jobcosting/staff', { only: { business: ['hourly_rate'] } });

/**
 * Read and saved in the same shape. None of the fields is optional, so a save must carry all five,
 * including those that did not change.
 */
interface Settings {
  target_margin: number;
  overhead_rate: number;
  default_deposit_pct: number;
  day_rollover: number;
  deposit_required: boolean;
}

/**
 * The business_name comes along for reading only; jobSettingsSave does not take it.
 */
export const jobSettings = call<void, Settings & { business_name?: string }>(
  '/jobcosting/settings',
);
export const jobSettingsSave = call<Settings>('/jobcosting/settings/update', {
  for: 'business',
  once: true,
});
