import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';
import type { Redemption, TillMethod } from '../money/calls';

/** What the salon's own app reads and writes. It names the same books in other words. */

export interface Visit {
  id: number;
  client_name?: string;
  service_name?: string;
  stylist_name?: string;
  time?: string;
  state?: string;
  amount?: number;
}

export interface Service {
  id: number;
  name: string;
  duration_min?: number;
  price?: number;
}

export type Method = TillMethod | 'voucher';

interface VisitEntry {
  client_name: string;
  service_id: number;
  /** The server takes who is signed in. */
  stylist_id: null;
  /** For a service without a price. */
  amount?: number;
  payment_method: Method;
  tip: number;
}

export interface Client {
  id: number;
  name?: string;
  phone?: string;
  visits?: number;
  last_visit?: string;
  spend?: number;
}

export interface Segment {
  id: string;
  name: string;
  description?: string;
  count?: number;
}

interface LapsedClient {
  id: number;
  name: string;
  phone?: string;
  last_visit?: string;
  days_since?: number;
}

export interface Product {
  id: number;
  name: string;
  stock?: number;
  price?: number;
}

interface Drawer {
  expected_cash: number;
  card: number;
  total: number;
  services: number;
  already_closed?: boolean;
}

interface Dashboard {
  revenue_today: number;
  revenue_month: number;
  appointments_today: number;
  walkins_today: number;
  utilisation: number;
  rebook_rate: number;
  alerts: string[];
  stylists: { id: number; name: string; appointments?: number; revenue?: number }[];
}

interface Profit {
  revenue: number;
  cost: number;
  profit: number;
  margin: number;
  lines: { label: string; amount?: number; total?: boolean }[];
}

/** Here a variance below 0 is money that is missing: actual less expected. */
interface Variance {
  expected: number;
  actual: number;
  variance: number;
  rows: { date: string; expected?: number; actual?: number; variance?: number }[];
}

interface Tips {
  total: number;
  week: number;
  month: number;
  tips: { id: number; stylist_name: string; count?: number; tips?: number }[];
}

export interface BackBarProduct {
  id: number;
  name: string;
  brand?: string;
  stock?: number;
  low_stock_threshold?: number;
  unit?: string;
}

interface Attendance {
  id: number;
  name: string;
  role?: string;
  clock_in?: string;
  clock_out?: string;
  status?: string;
}

interface FormulaCard {
  id: number;
  formula: string;
  notes?: string;
  date?: string;
}

interface CrewPay {
  total: number;
  count: number;
  period: string;
  crew: {
    id: number;
    name: string;
    services?: number;
    commission_rate?: number;
    tips?: number;
    payout?: number;
  }[];
}

export interface Rate {
  stylist_id: number;
  stylist_name: string;
  role?: string;
  rate?: number;
}

interface Expense {
  id: number;
  category?: string;
  description?: string;
  date?: string;
  amount?: number;
}

interface MyDiary {
  appointments: Visit[];
  total: number;
  revenue: number;
  earnings: number;
}

interface MyEarnings {
  gross: number;
  commission_rate: number;
  net: number;
  tips: number;
  services: number;
  breakdown: { label: string; amount?: number; total?: boolean }[];
}

export const readToday = call<
  void,
  { appointments: Visit[]; total: number; done: number; revenue: number }
>('/salon/app/today', { only: { day: ['revenue'] } });
export const listServices = listCall<void, Service>('/salon/app/services', 'services');
/** `date` is a day and a time: "2027-01-31 14:30". */
export const bookVisit = call<{ client_name: string; service_id: number; date: string }>(
  '/salon/app/book',
);
export const recordVisit = call<VisitEntry>('/salon/app/record');
export const readRebooking = call<void, { rate: number; rebooked: number; not_rebooked: number }>(
  '/salon/app/rebooking',
);
export const rebookClient = call<{ client_id: number; service_id: number; date: string }>(
  '/salon/app/rebook',
);

export const listClients = listCall<{ search?: string }, Client>('/salon/app/clients', 'clients', {
  only: { business: ['spend'] },
});
export const listSegments = listCall<void, Segment>('/salon/app/segments', 'segments', {
  for: 'day',
});
export const sendMessage = call<{ segment: string; message: string }>('/salon/app/message', {
  for: 'day',
});
export const readLapsed = call<void, { clients: LapsedClient[]; count: number; avg_days: number }>(
  '/salon/app/lapsed',
  { for: 'day' },
);

export const listProducts = listCall<void, Product>('/salon/app/products', 'products');
export const sellProduct = call<{
  product_id: number;
  quantity: number;
  payment_method: TillMethod;
}>('/salon/app/sell');
export const sellVoucher = call<
  {
    amount: number;
    buyer_name: string;
    buyer_phone: string;
    payment_method: TillMethod;
  },
  { code: string }
>('/salon/app/voucher/sell');
export const redeemVoucher = call<
  {
    code: string;
    redeemer_name: string;
    bill_amount: number;
    payment_method: TillMethod;
  },
  Redemption
>('/salon/app/voucher/redeem');

export const readDrawer = call<void, Drawer>('/salon/app/drawer', { for: 'day' });
export const closeDrawer = call<{ counted_cash: number; float_amount: number }>(
  '/salon/app/drawer/close',
  { for: 'day', once: true },
);
export const readDashboard = call<void, Dashboard>('/salon/app/dashboard', { for: 'business' });
export const readProfit = call<{ period: Span }, Profit>('/salon/app/profit', { for: 'business' });
export const readVariance = call<{ days: number }, Variance>('/salon/app/variance', {
  for: 'business',
});
export const readTips = call<void, Tips>('/salon/app/tips', { for: 'business' });

export const listBackBar = listCall<void, BackBarProduct>('/salon/app/backbar', 'products');
export const restock = call<{ product_id: number; quantity: number }>('/salon/app/restock');
export const listAttendance = listCall<void, Attendance>('/salon/app/attendance', 'staff');

export const listFormulas = listCall<{ client_id: number }, FormulaCard>(
  '/salon/app/formulas',
  'formulas',
);
export const saveFormula = call<{ client_id: number; formula: string; notes: string }>(
  '/salon/app/formula/save',
);

export const readCrewPay = call<void, CrewPay>('/salon/app/crew-pay', { for: 'business' });
export const saveService = call<{ id: number; price: number; duration_min?: number }>(
  '/salon/app/service/save',
  { for: 'business' },
);
export const listRates = listCall<void, Rate>('/salon/app/commission', 'rules', {
  for: 'business',
});
export const saveRate = call<{ stylist_id: number; rate: number }>('/salon/app/commission/save', {
  for: 'business',
});
export const listExpenses = listCall<{ days: number }, Expense>('/salon/app/expenses', 'expenses', {
  for: 'business',
});
export const saveExpense = call<{ category: string; amount: number; description: string }>(
  '/salon/app/expense/save',
  { for: 'business' },
);
export const readMyDiary = call<void, MyDiary>('/salon/app/my-diary');
export const readMyEarnings = call<void, MyEarnings>('/salon/app/my-earnings');
