/*
 * Declares the landlord's server calls as typed functions: `call` for a single answer, `listCall`
 * for a list of rows. Each one ties a path to the type sent and the type received, and also
 * exposes that `path`. Options beside the path state who a call or a field is for and, in `names`,
 * other names a field can go by. Ids link the calls: a tenant's `id` from the list is the
 * `tenant_id` of payments, statements, leases and moves out.
 */
import { call, listCall } from '../../api/call';

/** What the landlord's screens ask of the server. Amounts are KSh; days and periods come as written. */

export type Method = 'cash' | 'mpesa';

/**
 * Most fields are optional, so a reader has to cope with a tenant who has no unit, rent or arrears
 * given.
 */
export interface Tenant {
  id: number;
  name: string;
  unit?: string;
  phone?: string;
  rent?: number;
  /** What the tenant owes. */
  arrears?: number;
  move_in_date?: string;
  last_payment?: string;
}

/**
 * A payment goes to the tenant as a whole and names no invoice. It may exceed the debt: 50,000 can
 * be sent for a tenant who owes 48,800.
 */
interface PaymentEntry {
  tenant_id: number;
  amount: number;
  /** As people write it: "Aug 2026". */
  month?: string;
  method: Method;
}

export const landlordTenants = listCall<void, Tenant>('/landlord/tenants');
export const landlordPayment = call<PaymentEntry>('/landlord/payment');
/**
 * The unit goes by its written name, such as "B4", not by id. The phone is a string, which keeps
 * the leading 0.
 */
export const landlordTenantSave = call<{ name: string; phone: string; unit?: string }>(
  '/landlord/tenant/save',
);

/**
 * `outstanding` adds up only what is owed, so credit does not lower it: one tenant owing 500 and
 * another 200 ahead give 500, not 300.
 */
interface Summary {
  billed: number;
  collected: number;
  outstanding: number;
  occupancy_rate?: number;
  /**
   * The money fields occur both here and in the totals above. `names` is keyed by field name
   * alone, so an entry such as `outstanding` is not tied to one level.
   */
  units: {
    id: number;
    unit: string;
    /** Nobody in a vacant unit. */
    tenant_name?: string;
    billed?: number;
    collected?: number;
    outstanding?: number;
  }[];
}

/** How this month's rent stands, by unit. */
export const landlordSummary = call<void, Summary>('/landlord/summary', {
  names: {
    billed: ['expected', 'rent'],
    units: ['rent_roll'],
    unit: ['number', 'name'],
    outstanding: ['arrears'],
  },
});

/**
 * `id` is the tenant's id, so these rows can be matched with those of `landlordTenants`.
 */
interface Debtor {
  id: number;
  name: string;
  unit?: string;
  arrears?: number;
  months_owed?: number;
  last_payment?: string;
  phone?: string;
}

export const landlordArrears = listCall<void, Debtor>('/landlord/arrears');

interface Dashboard {
  date?: string;
  collected: number;
  outstanding: number;
  occupancy_rate: number;
  vacant_units: number;
  actions: { title: string; description?: string }[];
  recent_payments: { tenant_name: string; unit?: string; date?: string; amount?: number }[];
  top_arrears: Pick<Debtor, 'name' | 'unit' | 'months_owed' | 'arrears'>[];
}

/**
 * Other names hold for their own call only: `arrears` means the list `top_arrears` here, but the
 * amount `outstanding` in `landlordSummary`.
 */
export const landlordDashboard = call<void, Dashboard>('/landlord/dashboard', {
  for: 'business',
  names: {
    actions: ['alerts'],
    title: ['type'],
    recent_payments: ['payments'],
    top_arrears: ['arrears'],
  },
});

/**
 * Used for the whole and again for each property, so a field added here appears at both levels.
 */
interface Occupancy {
  occupancy_rate?: number;
  occupied?: number;
  vacant?: number;
  total?: number;
}

export const landlordOccupancy = call<
  void,
  Occupancy & { by_property: (Occupancy & { id: number; name: string })[] }
>('/landlord/occupancy', {
  names: { occupancy_rate: ['rate'], by_property: ['properties'] },
});

/**
 * `number` is text such as "A3", despite its name.
 */
interface Unit {
  id: number;
  number: string;
  unit_type?: string;
  rent?: number;
  tenant_name?: string;
}

interface Vacancy {
  vacant_units: (Omit<Unit, 'tenant_name'> & { vacant_since?: string; days_vacant?: number })[];
  /** What the vacant units would bring in a month. */
  rent_lost: number;
}

/**
 * Only the money in `rent_lost` is marked for business; the vacant units themselves carry no such
 * mark.
 */
export const landlordVacancy = call<void, Vacancy>('/landlord/vacancy', {
  only: { business: ['rent_lost'] },
  names: { vacant_units: ['units'], rent_lost: ['lost_income'], number: ['name'] },
});

/**
 * A length of time, unlike the `period` of an invoice, which is text such as "2026-08".
 */
type Period = 'month' | 'quarter' | 'year';

interface Profit {
  income: number;
  expenses_total: number;
  lines: { label: string; amount?: number }[];
  net: number;
}

/**
 * `expenses` stands for the list of lines here, but for the total in `landlordOwnerStatement`.
 */
export const landlordProfit = call<{ period: Period }, Profit>('/landlord/profit', {
  for: 'business',
  names: {
    income: ['revenue'],
    expenses_total: ['costs'],
    lines: ['expenses'],
    label: ['name', 'category'],
    net: ['profit'],
  },
});

export interface StatementLine {
  date?: string;
  description?: string;
  /** What came in is above 0, what is charged or spent below. */
  amount?: number;
}

/**
 * Either end can be left out, and both statements can be asked for with no days at all.
 */
interface Days {
  from_date?: string;
  to_date?: string;
}

/**
 * Asked for each property without days, `total_income` adds up to the month's `income` in
 * `landlordProfit`.
 */
interface OwnerStatement {
  owner_name?: string;
  period?: string;
  total_income: number;
  total_expenses: number;
  lines: StatementLine[];
  net_income: number;
}

export const landlordOwnerStatement = call<Days & { property_id?: number }, OwnerStatement>(
  '/landlord/owner-statement',
  {
    for: 'business',
    names: {
      total_income: ['income'],
      total_expenses: ['expenses'],
      lines: ['entries'],
      description: ['label'],
      net_income: ['net'],
    },
  },
);

/**
 * The balance has the opposite sign to its lines. With nothing carried in, a charge of -9,600 and
 * a payment of 1,500 leave 8,100 owed.
 */
interface TenantStatement {
  tenant_name: string;
  period?: string;
  lines: StatementLine[];
  /** What the tenant owes at the end; below 0 what was paid ahead. */
  closing_balance: number;
}

export const landlordStatement = call<Days & { tenant_id: number }, TenantStatement>(
  '/landlord/statement',
  {
    names: { lines: ['entries'], description: ['type'], closing_balance: ['balance'] },
  },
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

export const landlordInvoices = listCall<void, Invoice>('/landlord/invoices');
/** Bills a month: this one, unless another is named. */
export const landlordInvoiceGenerate = call<
  { period?: string },
  { count?: number; total?: number; period?: string }
>('/landlord/invoices/generate', { only: { business: ['total'] } });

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
}

/**
 * `name` serves twice: it can stand for `unit` on a row, and it is a field of its own in each
 * charge.
 */
export const landlordUnitRates = listCall<void, UnitRate>('/landlord/unit-rates', 'items', {
  names: { unit: ['unit_number', 'name'], rates: ['charges'], name: ['label', 'category'] },
});

/**
 * Read and saved in the same shape. `fee_type` decides whether `fee_amount` is KSh or a
 * percentage; an amount that was cleared is left out, not sent as 0.
 */
export interface LateFees {
  grace_days?: number;
  fee_type: 'fixed' | 'percent';
  fee_amount?: number;
}

export const landlordLateFees = call<void, LateFees>('/landlord/late-fees');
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
}

/**
 * The move gives the direction, so `amount` is entered above 0. Rent of 5,000 taken from 18,000
 * leaves 13,000 held and lowers the tenant's arrears by 5,000 as well.
 */
type DepositMove = 'received' | 'refunded' | 'rent' | 'damage';

export const landlordDeposits = listCall<void, Deposit>('/landlord/deposits');
export const landlordDepositTransact = call<{
  deposit_id: number;
  type: DepositMove;
  amount: number;
  note?: string;
}>('/landlord/deposit/transact');

interface Meter {
  id: number;
  unit_id: number;
  unit: string;
  meter_type?: string;
  last_reading?: number;
  current_reading?: number;
  consumption?: number;
  read_date?: string;
}

/**
 * `id` and `unit_id` are each listed as the other's second name, for rows that carry just one of
 * them.
 */
export const landlordMeterReadings = listCall<void, Meter>('/landlord/meters', 'items', {
  names: { id: ['unit_id'], unit_id: ['id'], unit: ['unit_number', 'name'] },
});
/**
 * `reading` is where the meter stands, not what was used: 1210.5 after 1204.5 makes a consumption
 * of 6. A reading below the last one is refused.
 */
export const landlordMeterReadingSave = call<{ unit_id: number; reading: number }>(
  '/landlord/meter/save',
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

export const landlordRentReviews = listCall<void, Review>('/landlord/reviews', 'items', {
  names: { current_rent: ['rent'], review_date: ['due_date'] },
});
/**
 * `new_rent` is the full rent, not the rise. The tenant and unit ids are taken over from the
 * review.
 */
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

/**
 * The two totals are limited separately: `total_rent` under `business`, `total_arrears` under
 * `day`.
 */
export const landlordProperties = listCall<void, Property>('/landlord/properties', 'items', {
  only: { business: ['total_rent'], day: ['total_arrears'] },
});
export const landlordPropertySave = call<{ name: string; location?: string }>(
  '/landlord/property/save',
);

export const landlordUnits = listCall<void, Unit>('/landlord/units', 'items', {
  names: { number: ['name'] },
});
export const landlordUnitSave = call<{ number: string; unit_type?: string; rent?: number }>(
  '/landlord/unit/save',
  { for: 'business' },
);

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

export const landlordLeases = listCall<void, Lease>('/landlord/leases');
/**
 * An open-ended lease is saved by leaving `end_date` out. The type allows that with either
 * `lease_type`.
 */
export const landlordLeaseSave = call<{
  tenant_id: number;
  start_date: string;
  end_date?: string;
  rent: number;
  lease_type: 'monthly' | 'fixed';
}>('/landlord/lease/save', { for: 'business' });

/**
 * Frees the unit but does not clear the debt: what the tenant owed still counts in the totals.
 */
export const landlordMoveOut = call<{ tenant_id: number; move_out_date: string }>(
  '/landlord/move-out',
  { once: true },
);

interface Issue {
  id: number;
  unit: string;
  what: string;
  who: string;
  how_bad: string;
  date: string;
}

export const landlordIssues = listCall<void, Issue>('/landlord/issues');
/**
 * A repair names its unit in text, whereas an inspection is saved by `unit_id` although it is read
 * back with the unit's name.
 */
export const landlordIssueSave = call<{
  unit: string;
  what: string;
  who: string;
  how_bad: string;
}>('/landlord/issue/save');

export type Condition = 'good' | 'fair' | 'poor';

interface Inspection {
  id: number;
  unit: string;
  date: string;
  condition: Condition;
  notes?: string;
}

export const landlordInspections = listCall<void, Inspection>('/landlord/inspections');
export const landlordInspectionSave = call<{
  unit_id: number;
  condition: Condition;
  notes?: string;
}>('/landlord/inspection/save');

export const landlordExpenseSave = call<{ category: string; amount: number; note?: string }>(
  '/landlord/expense/save',
);

/** Sends a text message to these tenants. */
export const landlordMessage = call<{ tenant_ids: number[]; text: string }>('/landlord/message');
