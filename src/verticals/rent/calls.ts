import { call } from '../../api/call';

/** What rent collection asks of the server. Amounts are KSh. */

export interface Unit {
  id: number;
  number: string;
  /** "occupied", or any other word for one that is not let. */
  status: string;
  unit_type?: string;
  base_rent: number;
  tenant_id?: number;
  tenant_name?: string;
  tenant_phone?: string;
  /** What the tenant owes; below 0 what was paid ahead. */
  balance?: number;
}

export interface Month {
  billed: number;
  collected: number;
  /** How much of the billed rent came in, in percent. */
  rate: number;
}

interface Dashboard extends Month {
  units: { total: number; occupied: number; vacant: number };
  outstanding: number;
  top_arrears: { name: string; months: number; amount: number }[];
}

export const rentDashboard = call<void, Dashboard>('/rent/dashboard');
export const rentUnits = call<void, { units: Unit[] }>('/rent/units');

interface UnitEntry {
  number: string;
  floor?: string;
  unit_type?: string;
  base_rent: number;
}

interface TenantEntry {
  name: string;
  phone?: string;
  id_number?: string;
  unit_id: number;
  agreed_rent: number;
}

export const rentUnitSave = call<UnitEntry>('/rent/unit/save', { for: 'business' });
export const rentTenantSave = call<TenantEntry>('/rent/tenant/save');
export const rentVacate = call<{ tenant_id: number }>('/rent/tenant/vacate', { once: true });

export const METHODS = ['cash', 'mpesa', 'bank'] as const;
export type Method = (typeof METHODS)[number];

interface PaymentEntry {
  tenant_id: number;
  amount: number;
  method: Method;
  reference: string;
  notes: string;
  client_ref?: string;
}

export const rentPayment = call<PaymentEntry, { new_balance?: number }>('/rent/payment/record', {
  reference: 'client_ref',
});

interface Collection {
  id: number;
  tenant_name: string;
  time: string;
  amount: number;
  method: string;
}

/** What the person who asks took today. */
export const rentMyCollections = call<
  { date: 'today' },
  { collections: Collection[]; total: number }
>('/rent/my-collections');

interface Debtor {
  tenant_id: number;
  name: string;
  unit: string;
  phone: string;
  months_behind: number;
  last_paid?: string;
  total_owed: number;
}

export interface Totals extends Month {
  total_owed: number;
}

export const rentArrears = call<{ sort: 'amount' }, { arrears: Debtor[]; totals: Totals }>(
  '/rent/arrears',
);
export const rentReminder = call<{ tenant_id: number }>('/rent/reminder/send');

export interface Invoices {
  count: number;
  amount: number;
}

export type Age = 'current' | 'month_1' | 'month_2' | 'month_3_plus';

/** What is outstanding, by how long it has been due. */
export const rentAging = call<void, Record<Age | 'total', Invoices>>('/rent/arrears/aging', {
  for: 'day',
});
export const rentRate = call<{ period: 'month' }, { periods: (Month & { period: string })[] }>(
  '/rent/collection-rate',
  { for: 'business' },
);

export interface InvoiceRun {
  generated: number;
  /** Who had an invoice for the month already. */
  skipped: number;
  errors?: { tenant: string; reason: string }[];
}

/** Bills a month to everybody who has no invoice for it, so a second time does no harm. */
export const rentInvoices = call<{ period: string }, InvoiceRun>('/rent/invoices/generate', {
  once: true,
});

export interface Rules {
  due_day: number;
  grace_days: number;
  late_fee_type: string;
  late_fee_amount: number;
  paybill: string;
  receipt_header: string;
}

interface StaffEntry {
  name: string;
  phone?: string;
  role: 'attendant' | 'supervisor';
  pin?: string;
}

export const rentRules = call<
  void,
  Rules & { staff?: { id: number; name: string; role: string }[] }
>('/rent/rules');
export const rentRulesSave = call<Rules>('/rent/rules/save', { for: 'business', once: true });
export const rentStaffSave = call<StaffEntry>('/rent/staff/save', { for: 'owner' });
