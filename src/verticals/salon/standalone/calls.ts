import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';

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

/** How money comes in: the till is counted by these. */
type TillMethod = 'cash' | 'mpesa' | 'card';
export type Method = TillMethod | 'voucher';

interface VisitEntry {
  client_name: string;
  service_id: number;
  /** The server takes who is signed in. */
  stylist_id: null;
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
  lines: { label: string; amount?: number; total?: boolean; is_total?: boolean }[];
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

export interface Attendance {
  id: number;
  name: string;
  role?: string;
  clock_in?: string;
  clock_out?: string;
  clocked_in?: boolean;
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
  id: number;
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
  appointments: Omit<Visit, 'stylist_name'>[];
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

/** What else the server may call the same things. */
const VISITS = {
  appointments: ['visits', 'diary', '[]'],
  client_name: ['client', 'name'],
  service_name: ['service'],
  stylist_name: ['stylist'],
  time: ['start_time'],
  state: ['status'],
  amount: ['total'],
};
const LINES = { label: ['service', 'k', 'name'], amount: ['v', 'value'] };
const BACK_BAR = {
  products: ['items'],
  stock: ['quantity'],
  low_stock_threshold: ['min_stock'],
};
const ATTENDANCE = { staff: ['attendance'], name: ['staff_name'] };
const FORMULAS = { formulas: ['history'], formula: ['mix', 'name'] };
const RATES = {
  rules: ['stylists'],
  id: ['stylist_id'],
  stylist_name: ['name', 'stylist'],
  role: ['type'],
  rate: ['commission_rate'],
};

export const readToday = call<
  void,
  { appointments: Visit[]; total: number; done: number; revenue: number }
>('/salon/app/today', { only: { day: ['revenue'] }, names: VISITS });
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
  names: { name: ['client_name'] },
});
export const listSegments = listCall<void, Segment>('/salon/app/segments', 'segments', {
  for: 'day',
  names: { id: ['key', 'name'], name: ['label', 'key'] },
});
export const sendMessage = call<{ segment: string; message: string }>('/salon/app/message', {
  for: 'day',
});
export const readLapsed = call<void, { clients: LapsedClient[]; count: number; avg_days: number }>(
  '/salon/app/lapsed',
  {
    for: 'day',
    names: { clients: ['lapsed', '[]'], name: ['client_name'], last_visit: ['last_service'] },
  },
);

export const listProducts = listCall<void, Product>('/salon/app/products', 'products', {
  names: { price: ['retail_price'] },
});
export const sellProduct = call<{
  product_id: number;
  quantity: number;
  payment_method: TillMethod;
}>('/salon/app/sell');
export const sellVoucher = call<{ amount: number; buyer_name: string; buyer_phone: string }>(
  '/salon/app/voucher/sell',
);
export const redeemVoucher = call<{ code: string; redeemer_name: string }>(
  '/salon/app/voucher/redeem',
);

export const readDrawer = call<void, Drawer>('/salon/app/drawer', {
  for: 'day',
  names: { expected_cash: ['expected'], card: ['mpesa'], total: ['expected_total'] },
});
export const closeDrawer = call<{ counted_cash: number; float_amount: number }>(
  '/salon/app/drawer/close',
  { for: 'day', once: true },
);
export const readDashboard = call<void, Dashboard>('/salon/app/dashboard', {
  for: 'business',
  names: { stylists: ['top_stylists'] },
});
export const readProfit = call<{ period: Span }, Profit>('/salon/app/profit', {
  for: 'business',
  names: { ...LINES, revenue: ['sales'], cost: ['costs'], profit: ['net'], lines: ['breakdown'] },
});
export const readVariance = call<{ days: number }, Variance>('/salon/app/variance', {
  for: 'business',
  names: { rows: ['days', 'variance'], date: ['day'], variance: ['gap'] },
  read: answer => {
    const { summary, variance, rows, ...report } = (answer ?? {}) as Variance & {
      summary?: object;
    };
    // The days, too, may come as "variance".
    const total = Array.isArray(variance) ? {} : { variance };
    return { ...report, ...total, ...summary, rows } as Variance;
  },
});
export const readTips = call<void, Tips>('/salon/app/tips', {
  for: 'business',
  names: {
    tips: ['stylists', '[]', 'total', 'amount'],
    stylist_name: ['name', 'stylist'],
    total: ['total_tips'],
    week: ['this_week'],
    month: ['this_month'],
  },
});

export const listBackBar = listCall<void, BackBarProduct>('/salon/app/backbar', 'products', {
  names: BACK_BAR,
});
export const restock = call<{ product_id: number; quantity: number }>('/salon/app/restock');
export const listAttendance = listCall<void, Attendance>('/salon/app/attendance', 'staff', {
  names: ATTENDANCE,
});

export const listFormulas = listCall<{ client_id: number }, FormulaCard>(
  '/salon/app/formulas',
  'formulas',
  { names: FORMULAS },
);
export const saveFormula = call<{ client_id: number; formula: string; notes: string }>(
  '/salon/app/formula/save',
);

export const readCrewPay = call<void, CrewPay>('/salon/app/crew-pay', {
  for: 'business',
  names: {
    crew: ['stylists', 'staff', '[]'],
    total: ['total_payout'],
    name: ['stylist_name', 'stylist'],
    payout: ['earnings', 'total'],
  },
});
export const saveService = call<{ id: number; price: number; duration_min?: number }>(
  '/salon/app/service/save',
  { for: 'business' },
);
export const listRates = listCall<void, Rate>('/salon/app/commission', 'rules', {
  for: 'business',
  names: RATES,
});
export const saveRate = call<{ stylist_id: number; rate: number }>('/salon/app/commission/save', {
  for: 'business',
});
export const listExpenses = listCall<{ days: number }, Expense>('/salon/app/expenses', 'expenses', {
  for: 'business',
  names: { category: ['cat'], description: ['note'], amount: ['amt'] },
});
export const saveExpense = call<{ category: string; amount: number; description: string }>(
  '/salon/app/expense/save',
  { for: 'business' },
);
export const readMyDiary = call<void, MyDiary>('/salon/app/my-diary', {
  names: VISITS,
});
export const readMyEarnings = call<void, MyEarnings>('/salon/app/my-earnings', {
  names: { ...LINES, gross: ['revenue'], net: ['earnings'], breakdown: ['lines'] },
});
