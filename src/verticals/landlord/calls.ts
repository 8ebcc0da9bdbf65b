import { type Call, call, listCall, makeCall } from '../../api/call';
import { matches } from '../../kit/matches';

/** What the landlord's screens ask of the server. Amounts are KSh; days and periods come as written. */

/** Whether these are one phone, however they are written. A part of a number is nobody's. */
export const isSameNumber = (one = '', other = '') => matches(one, other) && matches(other, one);

/** A field, and the names that some servers have for it. */
type Names = Record<string, string[]>;

const isThere = (value: unknown) => value !== undefined && value !== '';

/** Reads each field by the first of its names that holds something; `lists` says the same of the lists within. */
function readAs<T>(answer: T, names: Names, lists: Record<string, Names> = {}): T {
  if (Array.isArray(answer)) return answer.map(item => readAs(item, names, lists)) as T;
  const record = answer as Record<string, unknown>;
  const read = { ...record };
  for (const [name, others] of Object.entries(names))
    read[name] = [name, ...others].map(key => record[key]).find(isThere);
  for (const [list, itemNames] of Object.entries(lists))
    if (Array.isArray(read[list])) read[list] = readAs(read[list], itemNames);
  return read as T;
}

const named = <P, A>(asked: Call<P, A>, names: Names, lists?: Record<string, Names>) =>
  makeCall(asked, async (params: P, signal) => readAs(await asked(params, signal), names, lists));

export type Method = 'cash' | 'mpesa';

export interface Tenant {
  id: number;
  name: string;
  unit?: string;
  phone?: string;
  rent?: number;
  /** What is late. */
  arrears?: number;
  /** All that was invoiced and is not paid; below 0 what was paid ahead. */
  balance?: number;
  move_in_date?: string;
  last_payment?: string;
}

interface PaymentEntry {
  tenant_id: number;
  amount: number;
  /** As people write it: "Aug 2026". */
  month?: string;
  method: Method;
  /** What the screen showed: somebody else may have taken this money down. */
  balance?: number;
}

export const landlordTenants = listCall<void, Tenant>('/landlord/tenants');
export const landlordPayment = call<PaymentEntry>('/landlord/payment');
/** Puts a mistake right. The payment stays in the books, with its counterpart. */
export const landlordPaymentBack = call<{ payment_id: number }>('/landlord/payment/back', {
  for: 'business',
  once: true,
});
export const landlordTenantSave = call<{ name: string; phone: string; unit?: string }>(
  '/landlord/tenant/save',
  { for: 'day' },
);

interface Summary {
  billed: number;
  collected: number;
  outstanding: number;
  occupancy_rate?: number;
  units: {
    id: number | string;
    unit: string;
    /** Nobody in a vacant unit. */
    tenant_id?: number;
    tenant_name?: string;
    billed?: number;
    collected?: number;
    outstanding?: number;
  }[];
}

/** How this month's rent stands, by unit. */
export const landlordSummary = named(
  call<void, Summary>('/landlord/summary', { for: 'business' }),
  { billed: ['expected'], units: ['rent_roll'] },
  { units: { unit: ['number', 'name'], billed: ['rent'], outstanding: ['arrears'] } },
);

interface Debtor {
  id: number;
  name: string;
  unit?: string;
  arrears?: number;
  months_owed?: number;
  last_payment?: string;
  phone?: string;
}

export const landlordArrears = listCall<void, Debtor>('/landlord/arrears', 'items', { for: 'day' });

interface Dashboard {
  date?: string;
  collected: number;
  outstanding: number;
  occupancy_rate: number;
  vacant_units: number;
  actions: { title: string; description?: string }[];
  recent_payments: { tenant_name: string; unit?: string; date?: string; amount?: number }[];
  top_arrears: Debtor[];
}

export const landlordDashboard = named(
  call<void, Dashboard>('/landlord/dashboard', { for: 'business' }),
  { actions: ['alerts'], recent_payments: ['payments'], top_arrears: ['arrears'] },
  { actions: { title: ['type'] } },
);

interface Occupancy {
  occupancy_rate?: number;
  occupied?: number;
  vacant?: number;
  total?: number;
}

export const landlordOccupancy = named(
  call<void, Occupancy & { by_property: (Occupancy & { id: number; name: string })[] }>(
    '/landlord/occupancy',
    { for: 'business' },
  ),
  { occupancy_rate: ['rate'], by_property: ['properties'] },
  { by_property: { occupancy_rate: ['rate'] } },
);

interface Unit {
  id: number;
  number: string;
  unit_type?: string;
  rent?: number;
  tenant_name?: string;
}

interface Vacancy {
  vacant_units: (Unit & { vacant_since?: string; days_vacant?: number })[];
  /** What the vacant units would bring in a month. */
  rent_lost: number;
}

export const landlordVacancy = named(
  call<void, Vacancy>('/landlord/vacancy', { for: 'day' }),
  { vacant_units: ['units'], rent_lost: ['lost_income'] },
  { vacant_units: { number: ['name'] } },
);

type Period = 'month' | 'quarter' | 'year';

interface Profit {
  income: number;
  expenses_total: number;
  lines: { label: string; amount?: number }[];
  net: number;
}

export const landlordProfit = named(
  call<{ period: Period }, Profit>('/landlord/profit', { for: 'business' }),
  {
    income: ['revenue'],
    expenses_total: ['costs'],
    lines: ['expenses'],
    net: ['profit'],
  },
  { lines: { label: ['name', 'category'] } },
);

export interface StatementLine {
  date?: string;
  description?: string;
  /** What came in is above 0, what is charged or spent below. */
  amount?: number;
}

interface Days {
  from_date?: string;
  to_date?: string;
}

interface OwnerStatement {
  owner_name?: string;
  period?: string;
  total_income: number;
  total_expenses: number;
  lines: StatementLine[];
  net_income: number;
}

export const landlordOwnerStatement = named(
  call<Days & { property_id?: number }, OwnerStatement>('/landlord/owner-statement', {
    for: 'business',
  }),
  {
    total_income: ['income'],
    total_expenses: ['expenses'],
    lines: ['entries'],
    net_income: ['net'],
  },
  { lines: { description: ['label'] } },
);

interface TenantStatement {
  tenant_name: string;
  period?: string;
  lines: StatementLine[];
  /** What the tenant owes at the end; below 0 what was paid ahead. */
  closing_balance: number;
  /** The newest payment, which can be taken back. */
  last_payment?: { id: number; amount: number; date: string };
}

export const landlordStatement = named(
  call<Days & { tenant_id: number }, TenantStatement>('/landlord/statement', { for: 'day' }),
  { lines: ['entries'], closing_balance: ['balance'] },
  { lines: { description: ['type'] } },
);

export interface Invoice {
  id: number;
  tenant_name: string;
  /** "pending", "paid" or "overdue". */
  status?: string;
  unit?: string;
  amount?: number;
  period?: string;
  date?: string;
  due_date?: string;
}

export const landlordInvoices = listCall<void, Invoice>('/landlord/invoices', 'items', {
  for: 'business',
});
/** Bills everybody who has no invoice for this month yet: a second run adds nothing. */
export const landlordInvoiceGenerate = call<
  { period?: string },
  { count: number; total: number; period: string }
>('/landlord/invoices/generate', { for: 'business', once: true });

export interface Charge {
  name: string;
  amount?: number;
}

export interface UnitRate {
  id: number;
  unit: string;
  unit_type?: string;
  tenant_name?: string;
  rent?: number;
  rates?: Charge[];
  property_id?: number;
}

export const landlordUnitRates = named(
  listCall<void, UnitRate>('/landlord/unit-rates', 'items', { for: 'business' }),
  { unit: ['unit_number', 'name'], rates: ['charges'] },
  { rates: { name: ['label', 'category'] } },
);

export interface LateFees {
  grace_days?: number;
  /** A sum, or a share of what is late in percent. */
  fee_type: 'fixed' | 'percent';
  fee_amount?: number;
}

export const landlordLateFees = call<void, LateFees>('/landlord/late-fees', { for: 'business' });
export const landlordLateFeeConfig = call<LateFees>('/landlord/late-fees/save', {
  for: 'business',
  once: true,
});

interface Deposit {
  id: number;
  tenant_name: string;
  unit?: string;
  /** What is held for the tenant. */
  held: number;
  /** What the tenant owes. */
  arrears: number;
  last?: string;
}

export type DepositMove = 'received' | 'refunded' | 'rent' | 'damage';

export const landlordDeposits = listCall<void, Deposit>('/landlord/deposits', 'items', {
  for: 'business',
});
export const landlordDepositTransact = call<{
  deposit_id: number;
  type: DepositMove;
  amount: number;
  note?: string;
}>('/landlord/deposit/transact', { for: 'business' });

interface Meter {
  id?: number;
  unit_id?: number;
  unit: string;
  meter_type?: string;
  last_reading?: number;
  current_reading?: number;
  consumption?: number;
  read_date?: string;
}

export const landlordMeterReadings = named(listCall<void, Meter>('/landlord/meters'), {
  id: ['unit_id'],
  unit_id: ['id'],
  unit: ['unit_number', 'name'],
});
export const landlordMeterReadingSave = call<{ unit_id: number; reading: number }>(
  '/landlord/meter/save',
  { once: true },
);

interface Review {
  id: number;
  tenant_id?: number;
  unit_id?: number;
  tenant_name: string;
  /** "applied", "overdue" or another; due when missing. */
  status?: string;
  unit?: string;
  current_rent?: number;
  suggested_rent?: number;
  review_date?: string;
}

export const landlordRentReviews = named(
  listCall<void, Review>('/landlord/reviews', 'items', { for: 'business' }),
  {
    current_rent: ['rent'],
    review_date: ['due_date'],
  },
);
export const landlordRentReviewSave = call<{
  tenant_id?: number;
  unit_id?: number;
  new_rent: number;
  effective_date?: string;
  notes?: string;
}>('/landlord/review/save', { for: 'business', once: true });

interface Property {
  id: number;
  name: string;
  unit_count?: number;
  location?: string;
  occupied_count?: number;
  total_rent?: number;
  total_arrears?: number;
}

export const landlordProperties = listCall<void, Property>('/landlord/properties', 'items', {
  for: 'business',
});
export const landlordPropertySave = call<{ name: string; location?: string }>(
  '/landlord/property/save',
  { for: 'business' },
);

export const landlordUnits = named(listCall<void, Unit>('/landlord/units'), { number: ['name'] });
export const landlordUnitSave = call<{ number: string; unit_type?: string; rent?: number }>(
  '/landlord/unit/save',
  { for: 'business' },
);
/** Puts a unit right, with the charges that come on top of its rent. */
export const landlordUnitChange = call<{
  id: number;
  number: string;
  unit_type?: string;
  property_id?: number;
  rent: number;
  rates: Charge[];
}>('/landlord/unit/change', { for: 'business', once: true });

interface Lease {
  id: number;
  tenant_name: string;
  /** "active" when missing, "expired" or another. */
  status?: string;
  unit?: string;
  rent?: number;
  start_date?: string;
  /** None for an open-ended lease. */
  end_date?: string;
}

export const landlordLeases = listCall<void, Lease>('/landlord/leases', 'items', {
  for: 'business',
});
export const landlordLeaseSave = call<{
  tenant_id: number;
  start_date: string;
  end_date?: string;
  rent: number;
  lease_type: 'monthly' | 'fixed';
}>('/landlord/lease/save', { for: 'business' });

/** Gives a vacant unit to a tenant: new, or on file without a unit. */
export const landlordMoveIn = call<{
  unit_id: number;
  name: string;
  phone: string;
  move_in_date: string;
  /** What the unit costs already, when left out. */
  rent?: number;
  deposit: number;
  client_ref?: string;
}>('/landlord/move-in', { for: 'day', reference: 'client_ref' });
export const landlordMoveOut = call<
  { tenant_id: number; move_out_date: string },
  { arrears: number; deposit: number; ahead?: number }
>('/landlord/move-out', { for: 'day', once: true });

interface Issue {
  id: number;
  unit: string;
  what: string;
  who: string;
  how_bad: string;
  date: string;
  reported_by?: string;
  /** When it was mended. */
  mended?: string;
  cost?: number;
}

export const landlordIssues = listCall<void, Issue>('/landlord/issues');
export const landlordIssueSave = call<{
  unit: string;
  what: string;
  who: string;
  how_bad: string;
}>('/landlord/issue/save');
/** Ends a repair. What it cost is an expense of its property. */
export const landlordIssueMended = call<{ id: number; cost: number }>('/landlord/issue/mended', {
  once: true,
});

export type Condition = 'good' | 'fair' | 'poor';

interface Inspection {
  id: number;
  unit: string;
  date: string;
  condition: Condition;
  notes?: string;
  by?: string;
}

export const landlordInspections = listCall<void, Inspection>('/landlord/inspections');
export const landlordInspectionSave = call<{
  unit_id: number;
  condition: Condition;
  notes?: string;
}>('/landlord/inspection/save');

interface Expense {
  id: number;
  category: string;
  amount: number;
  date: string;
  property?: string;
  note?: string;
}

export const landlordExpenses = listCall<void, Expense>('/landlord/expenses', 'items', {
  for: 'business',
});
export const landlordExpenseSave = call<{
  category: string;
  amount: number;
  property_id?: number;
  note?: string;
}>('/landlord/expense/save', { for: 'business' });

/** Sends a text message to these tenants. */
export const landlordMessage = call<{ tenant_ids: number[]; text: string }, { sent: number }>(
  '/landlord/message',
  { for: 'day' },
);
