import { call } from '../../api/call';

/** What the field service screens ask of the server. */

export type JobState =
  'new' | 'dispatched' | 'in_progress' | 'done' | 'invoiced' | 'paid' | 'voided';
export type Priority = 'normal' | 'urgent';
export type Method = 'cash' | 'mpesa';

export interface Job {
  id: number;
  reference: string;
  state: JobState;
  priority: Priority;
  customer_name: string;
  service_name: string;
  technician_id?: number;
  technician_name?: string;
  site_address: string;
  description: string;
  /** The price of the service when the job was recorded, and what its parts are sold for. */
  actual_amount: number;
  promise_date: string;
}

export interface Customer {
  id: number;
  name: string;
  phone: string;
  address: string;
  has_contract: boolean;
  total_jobs: number;
  total_owed: number;
}

export interface Service {
  id: number;
  name: string;
  description?: string;
  price: number;
  duration_hours: number;
}

export interface Contract {
  id: number;
  name: string;
  customer_name: string;
  cycle: string;
  amount: number;
  state: string;
}

export interface Member {
  id: number;
  name: string;
  phone?: string;
  role?: string;
}

export const fieldJobs = call<
  { state?: JobState },
  { jobs: Job[]; counts_by_state: Partial<Record<JobState, number>> }
>('/fieldservice/jobs', { for: 'day' });
export const fieldStaff = call<void, { staff: Member[] }>('/fieldservice/staff', { for: 'day' });
export const fieldCustomers = call<{ search?: string }, { customers: Customer[] }>(
  '/fieldservice/customers',
  { for: 'day' },
);
export const fieldServices = call<void, { services: Service[] }>('/fieldservice/services', {
  for: 'day',
});
export const fieldContracts = call<
  void,
  { contracts: Contract[]; active_count: number; monthly_revenue: number }
>('/fieldservice/contracts', { for: 'business' });

export interface JobEntry {
  service_id: number;
  site_address: string;
  description: string;
  priority: Priority;
  /** An existing customer, or the name and phone of a new one. */
  customer_id?: number;
  customer_name?: string;
  customer_phone?: string;
  client_ref?: string;
}

export const fieldJobRecord = call<JobEntry>('/fieldservice/job', {
  for: 'day',
  reference: 'client_ref',
  prefix: 'fs',
});
export const fieldJobsToday = call<void, { jobs: Job[]; total: number; collected: number }>(
  '/fieldservice/jobs/today',
  { for: 'day' },
);
export const fieldJobsOverdue = call<void, { jobs: Job[] }>('/fieldservice/jobs/overdue', {
  for: 'day',
});
/** `instead_of` is who has the job so far: somebody else may have sent it to a third person. */
export const fieldDispatch = call<{ id: number; technician_id: number; instead_of?: number }>(
  '/fieldservice/job/:id/dispatch',
  { for: 'day', once: true },
);

export interface Part {
  id: number;
  name: string;
  quantity: number;
  cost_price: number;
  sell_price: number;
}

export interface JobCard extends Job {
  customer_phone?: string;
  paid_by?: Method;
  paid_on?: string;
  parts: Part[];
  parts_charged: number;
  parts_cost: number;
  corrections: { id: number; reason: string; corrected_by: string }[];
}

export const fieldJob = call<{ id: number }, JobCard>('/fieldservice/job/:id');
export const fieldJobState = call<{ id: number; state: 'in_progress' | 'done' | 'invoiced' }>(
  '/fieldservice/job/:id/state',
  { once: true },
);
/** `amount` is what the screen showed: a part may have been added since. */
export const fieldJobPay = call<{
  id: number;
  method: Method;
  amount: number;
  client_ref?: string;
}>('/fieldservice/job/:id/pay', { reference: 'client_ref', prefix: 'pay' });
/** Puts right how a job was paid: the other way, or not at all. */
export const fieldJobPayment = call<{ id: number; method: Method | 'none' }>(
  '/fieldservice/job/:id/payment',
  { for: 'day', once: true },
);
export const fieldJobVoid = call<{ id: number; reason: string }>('/fieldservice/job/:id/void', {
  for: 'day',
  once: true,
});
export const fieldJobPart = call<Omit<Part, 'id'> & { id: number }>('/fieldservice/job/:id/parts');
export const fieldJobPartOff = call<{ id: number; part_id: number }>(
  '/fieldservice/job/:id/parts/remove',
  { for: 'day', once: true },
);

export const fieldDashboard = call<
  void,
  {
    alerts: { message: string }[];
    today: { jobs: number; collected: number; owed: number };
    contracts: { active: number; due: number };
  }
>('/fieldservice/dashboard', { for: 'day' });

export interface ContractDetail extends Contract {
  billing_day: number;
  service_names: string[];
  visits: { id: number; scheduled_date: string; state: string }[];
  invoices: { id: number; amount: number; state: string }[];
}

export const fieldContract = call<{ id: number }, ContractDetail>('/fieldservice/contract/:id', {
  for: 'business',
});
/** The visits of a suspended contract don't fall due. */
export const fieldContractState = call<{ id: number; state: 'active' | 'suspended' }>(
  '/fieldservice/contract/:id/state',
  { for: 'business', once: true },
);
export const fieldVisitsDue = call<
  void,
  {
    visits: { id: number; contract_name: string; customer_name: string; scheduled_date: string }[];
  }
>('/fieldservice/visits/due', { for: 'day' });

export const CYCLES = ['monthly', 'quarterly', 'yearly'] as const;

export interface ContractEntry {
  name: string;
  customer_id: number;
  service_id: number;
  amount: number;
  cycle: (typeof CYCLES)[number];
  /** The later ones come on the same day of the month. */
  first_visit: string;
}

export const fieldContractSave = call<ContractEntry>('/fieldservice/contracts/save', {
  for: 'business',
});
/** Makes a visit that fell due into a job. */
export const fieldVisitJob = call<{ id: number }, { job_id: number; reference: string }>(
  '/fieldservice/visit/:id/job',
  { for: 'day', once: true },
);

export const fieldMyJobs = call<void, { jobs: Job[] }>('/fieldservice/jobs/mine');
export const fieldMyPay = call<
  void,
  {
    jobs: number;
    revenue: number;
    parts_cost: number;
    commission_rate: number;
    commission: number;
    deductions: number;
    net: number;
  }
>('/fieldservice/pay/mine');

export const fieldMoney = call<
  void,
  {
    collected: number;
    cash: number;
    mpesa: number;
    owed: number;
    by_tech: { id: number; name: string; jobs: number; collected: number }[];
  }
>('/fieldservice/money', { for: 'day' });
export const fieldOwed = call<void, { jobs: Job[]; total: number }>('/fieldservice/owed', {
  for: 'day',
});

export interface Invoice {
  id: number;
  customer_name: string;
  due_date: string;
  amount: number;
  state: string;
}

export const fieldInvoices = call<
  void,
  { invoices: Invoice[]; total: number; paid: number; outstanding: number }
>('/fieldservice/invoices', { for: 'business' });
export const fieldArrears = call<
  void,
  { aged_30: number; aged_60: number; aged_90: number; total: number; invoices: Invoice[] }
>('/fieldservice/arrears', { for: 'day' });
export const fieldReconciliation = call<
  void,
  {
    by_tech: {
      id: number;
      name: string;
      jobs: number;
      expected: number;
      collected: number;
      parts_cost: number;
      margin: number;
      variance: number;
    }[];
  }
>('/fieldservice/reconciliation', { for: 'day' });

export const fieldPartsToday = call<
  void,
  {
    parts: (Omit<Part, 'id'> & { job_ref: string })[];
    total_cost: number;
    total_charged: number;
  }
>('/fieldservice/parts/today', { for: 'day' });

export interface StockEntry {
  name: string;
  unit_cost: number;
  quantity: number;
  reorder_level: number;
}

/** `sell_price` is the cost with the business's markup. */
export type StockItem = StockEntry & { id: number; sell_price: number };

export const fieldPartsStock = call<void, { items: StockItem[]; total_value: number }>(
  '/fieldservice/parts/stock',
  { only: { business: ['total_value'] } },
);
/** Puts pieces into the store: more of a part that there is, or a new one. */
export const fieldPartsReceive = call<StockEntry>('/fieldservice/parts/receive', { for: 'day' });
export const fieldPartsMarkup = call<
  void,
  {
    total_cost: number;
    total_charged: number;
    by_job: {
      job_id: number;
      job_ref: string;
      parts_cost: number;
      parts_charged: number;
      margin_pct: number;
    }[];
  }
>('/fieldservice/parts/markup', { for: 'business' });

export const fieldCustomer = call<
  { id: number },
  Customer & { site_notes: string; total_spent: number; jobs: Job[] }
>('/fieldservice/customer/:id', { for: 'day' });

export const fieldPerformance = call<
  void,
  {
    by_tech: {
      id: number;
      name: string;
      jobs: number;
      revenue: number;
      parts_cost: number;
      commission: number;
      avg_time: number;
    }[];
  }
>('/fieldservice/staff/performance', { for: 'business' });

export interface Share {
  name: string;
  amount: number;
}

export const fieldRevenue = call<
  void,
  { revenue: number; by_service: Share[]; by_tech: Share[]; by_customer: Share[] }
>('/fieldservice/report/revenue', { for: 'business' });
export const fieldProfit = call<
  void,
  {
    sales: number;
    parts_cost: number;
    gross: number;
    commission: number;
    net: number;
    margin_pct: number;
  }
>('/fieldservice/report/profit', { for: 'business' });

export interface Config {
  currency?: string;
  default_payment_terms?: number;
  day_rollover_hour?: number;
  parts_markup_default?: number;
  sms_reminder_days?: number;
  arrears_grace_days?: number;
  job_auto_invoice?: boolean;
  require_diagnosis?: boolean;
  require_parts_cost?: boolean;
  /** 0.2 is 20%. */
  commission_rate?: number;
  commission_basis?: 'revenue' | 'revenue_minus_parts';
}

export const fieldConfig = call<void, Config>('/fieldservice/config', { for: 'business' });
export const fieldConfigSave = call<Config>('/fieldservice/config/save', { for: 'business' });
export const fieldServiceSave = call<Omit<Service, 'id'> & { id?: number }>(
  '/fieldservice/service/save',
  { for: 'business' },
);
