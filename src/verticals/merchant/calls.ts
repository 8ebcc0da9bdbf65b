import { call, listCall } from '../../api/call';

/** What the shop sells. */
export interface Product {
  id: number;
  name: string;
  sell_price: number;
  /** 0 or missing: nobody has said what the shop pays for it. */
  buy_price?: number;
  sale_count: number;
}

interface ProductEntry {
  name: string;
  sell_price: number;
  buy_price?: number;
}

export const merchantProducts = listCall<void, Product>('/merchant/products', 'products');
export const merchantAddProduct = call<ProductEntry, { product: Product }>('/merchant/product/add');
/** Changes a product, or takes it off the list. Past sales keep it. */
export const merchantUpdateProduct = call<
  (ProductEntry & { id: number }) | { id: number; active: false }
>('/merchant/product/update', { for: 'business', once: true });

export type Method = 'cash' | 'mpesa' | 'credit' | 'diamonds';

export interface SaleLine {
  product_id: number;
  name: string;
  quantity: number;
  unit_price: number;
}

interface Payment {
  method: Method;
  amount: number;
  /** The code of an M-Pesa message, or of a member's redemption. */
  reference?: string;
}

export interface Sale {
  client_ref: string;
  lines: SaleLine[];
  payments: Payment[];
  /** Needed when a part of it is on credit. */
  customer_name?: string;
  customer_phone?: string;
}

/** What the day has come to with it, or without it. */
export interface Takings {
  today_total?: number;
}

export const merchantSale = call<Sale, Takings & { id?: number }>('/merchant/sale', {
  reference: 'client_ref',
  only: { day: ['today_total'] },
});
export const merchantVoidSale = call<{ sale_id: number; reason: string }, Takings>(
  '/merchant/sale/void',
  { once: true, only: { day: ['today_total'] } },
);

export interface Today {
  sold: number;
  /** Only who runs the shop is told what was spent and earned. */
  spent?: number;
  profit?: number;
  /** How the day compares, in a sentence. */
  comparison?: string;
  has_no_cost_items?: boolean;
}

type Period = 'yesterday' | 'week' | 'month';

interface History {
  days: { date: string; sold: number }[];
  best_day?: string;
  worst_day?: string;
}

export interface Expense {
  category: string;
  amount: number;
  description?: string;
}

export const merchantToday = call<void, Today>('/merchant/today', {
  for: 'day',
  only: { business: ['spent', 'profit', 'comparison', 'has_no_cost_items'] },
});
export const merchantHistory = call<{ period: Period }, History>('/merchant/history', {
  for: 'business',
});
export const merchantExpenses = call<void, { expenses: Expense[]; total: number }>(
  '/merchant/expenses',
  { only: { business: ['total'] } },
);
export const merchantExpense = call<Expense & { client_ref?: string }>('/merchant/expense', {
  reference: 'client_ref',
  prefix: 'exp',
});

/** What one customer took on credit and has not paid yet. */
export interface Debt {
  id: number;
  customer_name: string;
  customer_phone?: string;
  /** As it was at first. */
  amount: number;
  balance: number;
  days_outstanding: number;
}

export interface Customer {
  name: string;
  phone?: string;
  visit_count: number;
  total_spent: number;
  total_owed: number;
  /** "2027-01-31 09:15:00" */
  last_seen?: string;
  /** Not seen for 30 days. */
  inactive_30?: boolean;
}

export const merchantDebts = call<void, { debts: Debt[]; total_owed: number }>('/merchant/debts', {
  only: { business: ['total_owed'] },
});
export const merchantPayDebt = call<
  { debt_id: number; amount: number; client_ref?: string },
  { balance: number }
>('/merchant/debt/pay', { reference: 'client_ref', prefix: 'pay' });
export const merchantCustomers = listCall<void, Customer>('/merchant/customers', 'customers', {
  only: { business: ['visit_count', 'total_spent', 'total_owed', 'last_seen'] },
});

/** How far the shop's trading record has come towards stock credit. */
interface CreditMeter {
  days_active: number;
  target_days: number;
  agent_verified: boolean;
  eligible: boolean;
  partners_live: boolean;
  consent_granted: boolean;
}

export const merchantCreditMeter = call<void, CreditMeter>('/merchant/credit-meter', {
  for: 'owner',
});
export const merchantConsent = call<{
  scope: 'credit_data_sharing';
  granted: boolean;
  device: 'android';
}>('/merchant/consent', { for: 'owner', once: true });

interface Listing {
  /** Shown on the community map. */
  active: boolean;
  accepts_diamonds: boolean;
  hours?: string;
  agent_verified: boolean;
}

interface Settings {
  /** What the shop sells, in the owner's words. */
  trade_freetext?: string;
  county?: string;
  ward?: string;
  reminder_template?: string;
  agent_verified: boolean;
  credit_meter_days: number;
}

export interface Offer {
  title: string;
  normal_price: number;
  /** For members of the community. */
  lusiva_price?: number;
  /** How many diamonds a member may pay with. */
  diamond_part?: number;
}

/** These change what they are given, if anything, and answer what is stored. */
export const merchantListing = call<
  Partial<Pick<Listing, 'active' | 'hours' | 'accepts_diamonds'>>,
  { listing: Listing }
>('/merchant/listing', { for: 'business', once: true });
export const merchantConfig = call<
  Partial<Pick<Settings, 'trade_freetext' | 'county' | 'ward' | 'reminder_template'>>,
  { config: Settings }
>('/merchant/config', { for: 'business', once: true });
export const merchantOffers = call<{ offers?: Offer[] }, { offers: Offer[] }>('/merchant/offers', {
  for: 'business',
});
export const merchantOnboarding = call<{
  action: 'complete';
  trade_freetext: string;
  county: string;
  ward: string;
}>('/merchant/onboarding', { for: 'business', once: true });

export interface Member {
  id: number;
  /** Their place in the rotation. */
  position: number;
  name?: string;
  phone: string;
  /** The rounds that they have paid. */
  cycles_paid?: number[];
  paid_this_cycle?: boolean;
}

/** A group whose members pay in at every round; one of them takes the pot. */
export interface SavingsGroup {
  id: number;
  name: string;
  member_count: number;
  /** What each member pays in a round. */
  amount: number;
  frequency: 'weekly' | 'daily';
  members?: Member[];
  current_cycle?: number;
  paid_count?: number;
  collected_this_cycle?: number;
  payout_member_id?: number;
}

export const merchantSavings = listCall<void, SavingsGroup>('/merchant/savings', 'groups', {
  for: 'business',
});
export const merchantCreateGroup = call<Pick<SavingsGroup, 'name' | 'amount' | 'frequency'>>(
  '/merchant/savings/create',
  { for: 'business' },
);
export const merchantAddMember = call<{ group_id: number; name: string; phone: string }>(
  '/merchant/savings/member',
  { for: 'business' },
);
export const merchantContribute = call<
  { group_id: number; member_id: number; amount: number; unpay?: true },
  { cycle_complete?: boolean; cycle?: number; current_cycle?: number }
>('/merchant/savings/contribute', { for: 'business' });

export type JobStatus = 'open' | 'filled' | 'cancelled';

export interface JobEntry {
  description: string;
  pay?: number;
  duration?: string;
  /** "2027-01-31 06:00" */
  starts_at?: string;
}

export interface Job extends JobEntry {
  id: number;
  status: JobStatus;
}

/** Lists the posts of a status. With a description it is a new post. */
export const merchantJobs = call<
  { status: JobStatus } | JobEntry,
  { jobs: Job[]; counts: Partial<Record<JobStatus, number>> }
>('/merchant/jobs', { for: 'business' });
export const merchantUpdateJob = call<{ id: number; status: JobStatus }, { status?: JobStatus }>(
  '/merchant/job/update',
  { for: 'business', once: true },
);
