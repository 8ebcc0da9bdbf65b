/*
 * Declares the services behind the office screens: enrolment, profit and expenses, the dashboard,
 * the audit log, staff, transport and messages. In each call the first type is what is sent, with
 * void for nothing, and the second, where given, is the answer. These types are checked only at
 * compile time, so a field that may be missing is marked optional and the reader has to supply a
 * default.
 */
import { call } from '../../../api/call';
import type { AuthorisedPerson, Child } from '../calls';
import type { Consent } from '../care/calls';

/**
 * The mapped part gives one required boolean for each kind of consent, such as consent_photo. A
 * kind added to Consent therefore has to be added to the enrolment form's draft as well.
 */
export interface Enrolment extends Record<`consent_${Consent}`, boolean> {
  name: string;
  dob: string;
  room: string;
  parent_name: string;
  parent_phone: string;
  emergency_contact: string;
  allergies: string;
  medical_notes: string;
  term_id?: number;
  fee_amount: number;
  authorised_persons: AuthorisedPerson[];
}

/**
 * Partial lets a caller send only some of the fields; the enrolment form sends the whole record.
 * The answer tells no more than whether a sibling was found.
 */
export const daycareChildSave = call<Partial<Enrolment>, { sibling_detected?: boolean }>(
  '/daycare/enrol',
);

/** The few things that must be known of a new child. */
export const daycareChildAdd = call<{
  child_name: string;
  parent_name: string;
  parent_phone: string;
  term_id?: number;
  fee_amount?: number;
}>('/daycare/child/save');

export type Period = 'term' | 'month' | 'quarter' | 'year';

interface ProfitStatement {
  revenue: number;
  cost_of_sales: number;
  gross_profit: number;
  expenses: number;
  net_profit: number;
  /**
   * Both breakdowns may be absent, unlike the totals above them.
   */
  per_child?: { avg_revenue: number; avg_cost: number; avg_profit: number };
  per_class?: { name: string; revenue: number; expenses: number; profit: number }[];
}

/** Nothing when there are no figures for the period. */
export const daycareProfit = call<{ period: Period }, ProfitStatement | null>('/daycare/profit', {
  for: 'business',
  // An undefined answer becomes null too, so callers have one value to test for. The cast checks
  // nothing at run time.
  read: answer => (answer ?? null) as ProfitStatement | null,
});

/**
 * One shape serves both ways: the list returns it and daycareExpense sends it, so a change here
 * affects both.
 */
export interface Expense {
  category: string;
  amount: number;
  note: string;
  date: string;
}

export const daycareExpenses = call<void, { expenses: Expense[] }>('/daycare/expenses', {
  for: 'business',
});
export const daycareExpense = call<Expense>('/daycare/expense', { for: 'business' });

/**
 * Each section may be missing. The dashboard screen then shows 0 for the counts and draws no
 * entries for the lists.
 */
export interface Dashboard {
  attendance?: { present?: number; absent?: number; unexplained?: number };
  total_on_site?: number;
  finances?: { billed?: number; collected?: number; outstanding?: number };
  /** The largest first. */
  arrears_worst?: { name: string; balance: number }[];
  ratio_breaches?: { room: string; children: number; staff: number }[];
  alerts?: { message: string; severity?: string }[];
}

export const daycareDashboard = call<void, Dashboard>('/daycare/dashboard', { for: 'business' });

export const daycareAudit = call<
  { days: number },
  {
    entries: { type: string; child?: string; staff?: string; date: string; time: string }[];
    total: number;
  }
>('/daycare/audit', { for: 'business' });

export const WEEKDAYS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri'];

export const daycareRota = call<
  void,
  { staff: { name: string; role: string; shifts?: Record<string, string> }[] }
>('/daycare/staff/rota');

export const daycareCertificates = call<
  void,
  {
    certificates: {
      staff_name: string;
      certificate_name: string;
      expiry_date: string;
      status?: string;
    }[];
  }
>('/daycare/staff/certificates');

export const daycareRoutes = call<
  void,
  { routes: { name: string; driver?: string; stops?: string[] }[]; children: Child[] }
>('/daycare/transport/routes');

export const daycareBoard = call<{ child_id: number; direction: string; event: string }>(
  '/daycare/transport/board',
);

export const daycareTemplates = call<
  void,
  {
    templates: { id: number; name: string; body?: string }[];
    children: Child[];
    rooms: { id: number; name: string }[];
  }
>('/daycare/message/templates');

export const daycareMessage = call<{
  recipient_type: 'single' | 'class' | 'all';
  /**
   * Null has to be sent where there is no single id to give; the field cannot be left out.
   */
  recipient_id: number | null;
  body: string;
  urgent: boolean;
}>('/daycare/message/send');
