/*
 * Declares the requests the salon's standalone screens make, with the shape of what each one sends
 * and gets back. `call` is used where the answer is a single record or nothing is read from it,
 * and `listCall` where the screen wants the list found under the given field. A `names` table
 * lists other keys the server may use for a field, so that screens read one spelling. The screens
 * pass these constants to `useLoad`, `useSave` or `EntryForm` rather than building paths
 * themselves. Many fields are optional, and the screens drop or replace a figure that did not
 * come.
 */
import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';

/** What the salon's standalone app reads and writes. It names the same books in other words. */

export interface Visit {
  id: number;
  client_name?: string;
  service_name?: string;
  stylist_name?: string;
  time?: string;
  state?: string;
  /**
   * `visitRow` tests this for truth, so a visit of 0 shows no amount, just like a visit without
   * one.
   */
  amount?: number;
}

export interface Service {
  id: number;
  name: string;
  /**
   * Whole minutes as the service form edits them. `ServicesScreen` leaves the line out for 0 as
   * well as for a missing value.
   */
  duration_min?: number;
  price?: number;
}

/** How money comes in: the till is counted by these. */
type TillMethod = 'cash' | 'mpesa' | 'card';
/**
 * A visit can be paid for with a voucher, but `salonStandaloneSell` takes a `TillMethod`, so
 * passing 'voucher' for a product does not compile.
 */
export type Method = TillMethod | 'voucher';

/**
 * The body of `salonStandaloneRecord`. `CheckoutScreen` builds it once a service is chosen and the
 * tip reads as a valid amount; `client_name` may be an empty string there.
 */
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
  /**
   * Listed under `only` in `salonStandaloneClients`, so code that shows it must cope without it.
   * `kes(undefined)` gives undefined, which leaves the client's row without a figure.
   */
  spend?: number;
}

export interface Segment {
  /**
   * A string, unlike the numeric ids elsewhere, because it may be filled from the server's `key`
   * or even its `name`. It is what `salonStandaloneMessage` sends back as `segment`.
   */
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
  /**
   * Without it, the lapsed list shows the word "lapsed" in place of, say, "45d ago".
   */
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
  /**
   * May also arrive as `mpesa`, which is why the drawer screen labels the figure "Card / M-Pesa".
   */
  card: number;
  total: number;
  services: number;
}

interface Dashboard {
  revenue_today: number;
  revenue_month: number;
  appointments_today: number;
  walkins_today: number;
  /**
   * Already a percentage: `percent` only appends the sign, so 62 shows as "62%" and 0.62 would
   * show as "0.62%". The same holds for `rebook_rate`.
   */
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
  /**
   * A line can be marked as a total by either flag, and `ProfitScreen` colours it by the sign of
   * its amount when one of them is set.
   */
  lines: { label: string; amount?: number; total?: boolean; is_total?: boolean }[];
}

/** Here a variance below 0 is money that is missing: actual less expected. */
interface Variance {
  expected: number;
  actual: number;
  variance: number;
  /**
   * `VarianceScreen` uses `date` as the row's key, so two rows for one day would clash.
   */
  rows: { date: string; expected?: number; actual?: number; variance?: number }[];
}

interface Tips {
  total: number;
  week: number;
  month: number;
  /**
   * `tips` means two things: the list on the record, and inside a row the amount that one stylist
   * received. `count` is how many tips made up that amount.
   */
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
    /**
     * Belongs to one person, while `total` above belongs to the whole record. A row's payout may
     * arrive as `earnings` or `total`.
     */
    payout?: number;
  }[];
}

export interface Rate {
  /**
   * May be filled from `stylist_id`, the same key under which `salonStandaloneCommissionSave`
   * sends the person whose rate changes.
   */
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
  /**
   * The diary belongs to the person who is signed in, so its visits carry no stylist name.
   */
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
/**
 * Shared by the profit report and a stylist's own earnings, whose rows have the same label and
 * amount. A new alias here affects both.
 */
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

/**
 * `revenue` is listed under `only`, and `AppointmentsScreen` puts a dash where it is missing.
 */
export const salonStandaloneToday = call<
  void,
  { appointments: Visit[]; total: number; done: number; revenue: number }
>('/salon/app/today', { only: { day: ['revenue'] }, names: VISITS });
export const salonStandaloneServices = listCall<void, Service>('/salon/app/services', 'services');
/** `date` is a day and a time: "2027-01-31 14:30". */
export const salonStandaloneBook = call<{ client_name: string; service_id: number; date: string }>(
  '/salon/app/book',
);
export const salonStandaloneRecord = call<VisitEntry>('/salon/app/record');
export const salonStandaloneRebooking = call<
  void,
  { rate: number; rebooked: number; not_rebooked: number }
>('/salon/app/rebooking');
export const salonStandaloneRebook = call<{ client_id: number; service_id: number; date: string }>(
  '/salon/app/rebook',
);

/**
 * `search` is optional: `ClientsScreen` passes `{}` when nothing is typed, and the formula screen
 * does so for its picker.
 */
export const salonStandaloneClients = listCall<{ search?: string }, Client>(
  '/salon/app/clients',
  'clients',
  {
    only: { business: ['spend'] },
    names: { name: ['client_name'] },
  },
);
/**
 * The order of the aliases matters. `{ key: 'vip', label: 'VIP' }` gives the id "vip" and the name
 * "VIP", while an answer with `name` alone uses that text as the id too.
 */
export const salonStandaloneSegments = listCall<void, Segment>('/salon/app/segments', 'segments', {
  names: { id: ['key', 'name'], name: ['label', 'key'] },
});
export const salonStandaloneMessage = call<{ segment: string; message: string }>(
  '/salon/app/message',
);
export const salonStandaloneLapsed = call<
  void,
  { clients: LapsedClient[]; count: number; avg_days: number }
>('/salon/app/lapsed', {
  names: { clients: ['lapsed', '[]'], name: ['client_name'], last_visit: ['last_service'] },
});

export const salonStandaloneProducts = listCall<void, Product>('/salon/app/products', 'products', {
  names: { price: ['retail_price'] },
});
export const salonStandaloneSell = call<{
  product_id: number;
  quantity: number;
  payment_method: TillMethod;
}>('/salon/app/sell');
export const salonStandaloneVoucherSell = call<{
  amount: number;
  buyer_name: string;
  buyer_phone: string;
}>('/salon/app/voucher/sell');
export const salonStandaloneVoucherRedeem = call<{ code: string; redeemer_name: string }>(
  '/salon/app/voucher/redeem',
);

export const salonStandaloneDrawer = call<void, Drawer>('/salon/app/drawer', {
  for: 'day',
  names: { expected_cash: ['expected'], card: ['mpesa'], total: ['expected_total'] },
});
export const salonStandaloneDrawerClose = call<{ counted_cash: number; float_amount: number }>(
  '/salon/app/drawer/close',
  { for: 'day' },
);
export const salonStandaloneDashboard = call<void, Dashboard>('/salon/app/dashboard', {
  for: 'business',
  names: { stylists: ['top_stylists'] },
});
export const salonStandaloneProfit = call<{ period: Span }, Profit>('/salon/app/profit', {
  for: 'business',
  names: { ...LINES, revenue: ['sales'], cost: ['costs'], profit: ['net'], lines: ['breakdown'] },
});
export const salonStandaloneVariance = call<{ days: number }, Variance>('/salon/app/variance', {
  for: 'business',
  names: { rows: ['days', 'variance'], date: ['day'], variance: ['gap'] },
  // Flattens an answer whose totals stand in a nested `summary`. Later spreads win, so a total at
  // the top level replaces the one in the summary. With `summary.variance` at -200 and a list in
  // `variance`, the list is left out and -200 stays; with -50 in `variance`, the result is -50.
  // `rows` is written last and comes from the top level alone.
  read: answer => {
    const { summary, variance, rows, ...report } = (answer ?? {}) as Variance & {
      summary?: object;
    };
    // The days, too, may come as "variance".
    const total = variance === undefined || Array.isArray(variance) ? {} : { variance };
    return { ...summary, ...report, ...total, rows } as Variance;
  },
});
/**
 * One alias table covers both levels of the answer. For `tips`, `stylists` names the outer list,
 * while `total` and `amount` name the figure inside a row.
 */
export const salonStandaloneTips = call<void, Tips>('/salon/app/tips', {
  for: 'business',
  names: {
    tips: ['stylists', '[]', 'total', 'amount'],
    stylist_name: ['name', 'stylist'],
    total: ['total_tips'],
    week: ['this_week'],
    month: ['this_month'],
  },
});

export const salonStandaloneBackbar = listCall<void, BackBarProduct>(
  '/salon/app/backbar',
  'products',
  {
    names: BACK_BAR,
  },
);
export const salonStandaloneRestock = call<{ product_id: number; quantity: number }>(
  '/salon/app/restock',
);
export const salonStandaloneAttendance = listCall<void, Attendance>(
  '/salon/app/attendance',
  'staff',
  {
    names: ATTENDANCE,
  },
);

/**
 * Needs a client. `FormulaCardsScreen` passes null in place of the arguments until one is picked.
 */
export const salonStandaloneFormulas = listCall<{ client_id: number }, FormulaCard>(
  '/salon/app/formulas',
  'formulas',
  { names: FORMULAS },
);
export const salonStandaloneFormulaSave = call<{
  client_id: number;
  formula: string;
  notes: string;
}>('/salon/app/formula/save');

export const salonStandaloneCrewPay = call<void, CrewPay>('/salon/app/crew-pay', {
  for: 'business',
  names: {
    crew: ['stylists', 'staff', '[]'],
    total: ['total_payout'],
    name: ['stylist_name', 'stylist'],
    payout: ['earnings', 'total'],
  },
});
/**
 * Takes the service's id along with the new values; `ServiceForm` adds it to what was typed.
 */
export const salonStandaloneServiceSave = call<{
  id: number;
  price: number;
  duration_min?: number;
}>('/salon/app/service/save', { for: 'business' });
export const salonStandaloneCommission = listCall<void, Rate>('/salon/app/commission', 'rules', {
  for: 'business',
  names: RATES,
});
export const salonStandaloneCommissionSave = call<{ stylist_id: number; rate: number }>(
  '/salon/app/commission/save',
  {
    for: 'business',
  },
);
/**
 * `days` sets how far back to look. `ExpensesScreen` adds up the rows that come back, so its total
 * covers just those.
 */
export const salonStandaloneExpenses = listCall<{ days: number }, Expense>(
  '/salon/app/expenses',
  'expenses',
  {
    for: 'business',
    names: { category: ['cat'], description: ['note'], amount: ['amt'] },
  },
);
export const salonStandaloneExpenseSave = call<{
  category: string;
  amount: number;
  description: string;
}>('/salon/app/expense/save', { for: 'business' });
export const salonStandaloneMyDiary = call<void, MyDiary>('/salon/app/my-diary', {
  names: VISITS,
});
/**
 * The mirror of `salonStandaloneProfit`: here the list is `breakdown` and `lines` is its other
 * name. `LINES` still reads the rows in both.
 */
export const salonStandaloneMyEarnings = call<void, MyEarnings>('/salon/app/my-earnings', {
  names: { ...LINES, gross: ['revenue'], net: ['earnings'], breakdown: ['lines'] },
});
