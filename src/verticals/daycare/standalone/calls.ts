/*
 * Declares typed calls to the endpoints under /daycare/app. The first type argument is what is
 * sent and the second what comes back; void marks a call without input. There is no logic here and
 * no shared state: screens hand the calls to the kit's hooks and forms. Calls about money,
 * attendance rates and the dashboard are marked for the business, the others are not.
 */
import { call } from '../../../api/call';
import type { Consent, DailyReport, Photo } from '../care/calls';

/** What the daycare's standalone app reads and writes beside the calls that it shares with the main app. */

export const daycareStandaloneInvoices = call<
  { term_id: number; room?: string },
  { generated: number; month?: string }
>('/daycare/app/invoices', { for: 'business' });

/**
 * A child's payment plan. The counts are required, but the amounts and the next due date may be
 * absent, so a reader must deal with undefined before showing or adding them.
 */
export interface Plan {
  id: number;
  child_name: string;
  status: string;
  instalment_amount?: number;
  instalment_count: number;
  total_amount?: number;
  paid_count: number;
  next_due_date?: string;
}

export const daycareStandaloneInstalments = call<void, { plans: Plan[] }>(
  '/daycare/app/instalments',
  {
    for: 'business',
  },
);

/**
 * Narrower than the office's profit screen, which also offers 'year'; that value does not compile
 * here.
 */
export type Period = 'term' | 'month' | 'quarter';

/**
 * Totals arrive beside their parts, and nothing in the type ties them together, so total_expenses
 * is read as sent and not summed here.
 */
interface FeesSummary {
  total_fees: number;
  total_collected: number;
  total_outstanding: number;
  staff_costs: number;
  meals_costs: number;
  transport_costs: number;
  other_expenses: number;
  total_expenses: number;
  net_profit: number;
}

export const daycareStandaloneProfit = call<{ period: Period }, FeesSummary>(
  '/daycare/app/profit',
  {
    for: 'business',
  },
);

/**
 * What an expense has in common when recorded and when read back. The list adds an id and a date;
 * the recording call sends it as it is, without a date.
 */
interface ExpenseEntry {
  category: string;
  amount: number;
  description: string;
  recurring: boolean;
}

export const daycareStandaloneExpenses = call<
  { days: number },
  { expenses: (ExpenseEntry & { id: number; date: string })[]; total: number }
>('/daycare/app/expenses', { for: 'business' });
export const daycareStandaloneExpense = call<ExpenseEntry>('/daycare/app/expense', {
  for: 'business',
});

/**
 * Derived from Consent, so a kind added there extends the field names too: 'photo' gives
 * 'consent_photo'.
 */
type ConsentField = `consent_${Consent}`;

/**
 * Partial makes each consent optional. ConsentsScreen reads an absent one as No.
 */
interface ConsentRow extends Partial<Record<ConsentField, boolean>> {
  id: number;
  name: string;
  room: string;
}

export const daycareStandaloneConsents = call<void, { children: ConsentRow[] }>(
  '/daycare/app/consents',
);
/**
 * Carries the wanted value and not an order to flip it, so the caller works out the new state from
 * what it shows.
 */
export const daycareStandaloneConsent = call<{
  child_id: number;
  field: ConsentField;
  value: boolean;
}>('/daycare/app/consent', { once: true });

/**
 * The days and the rate all come from the answer, and PerchildScreen computes none of them: 18, 20
 * and 90 show as 18/20 days and 90%.
 */
export const daycareStandaloneRates = call<
  void,
  {
    children: {
      id: number;
      name: string;
      room: string;
      present_days: number;
      total_days: number;
      /** In percent. */
      rate?: number;
    }[];
  }
>('/daycare/app/rates', { for: 'business' });

/**
 * attendance_status is a plain string, which MyroomScreen compares with 'on_site' and
 * 'not_arrived'. The compiler will not notice a misspelt status.
 */
interface RoomChild {
  id: number;
  name: string;
  age: string;
  attendance_status: string;
  check_in_time?: string;
  daily_report_sent?: boolean;
  medical_notes?: string;
  allergies?: string;
}

export const daycareStandaloneMyroom = call<
  void,
  { room: string; staff_name: string; children: RoomChild[] }
>('/daycare/app/myroom');

export const daycareStandaloneReport = call<DailyReport, { child_name: string }>(
  '/daycare/app/report',
);
export const daycareStandalonePhoto = call<Photo>('/daycare/app/photo');
export const daycareStandaloneIncident = call<{
  child_id: number;
  incident_type: string;
  severity: string;
  description: string;
  first_aid_given: string;
}>('/daycare/app/incident');
export const daycareStandaloneMedication = call<{
  child_id: number;
  medication_name: string;
  dose: string;
  notes: string;
}>('/daycare/app/medication');
export const daycareStandaloneSupply = call<{
  child_id: number;
  supply_type: string;
  notes: string;
}>('/daycare/app/supply');

interface MenuEntry {
  day: string;
  meal_type: string;
  description: string;
}

/** Without entries it loads the week's menu; with all of them it saves it. */
export const daycareStandaloneMenu = call<{ entries?: MenuEntry[] }, { menu: MenuEntry[] }>(
  '/daycare/app/menu',
  { once: true },
);

export interface Dashboard {
  on_site_count: number;
  not_arrived_count: number;
  total_children: number;
  total_fees: number;
  total_collected: number;
  total_outstanding: number;
  /** In percent. */
  collection_rate?: number;
  ratio_alerts: { room: string; ratio: string; message: string }[];
  arrears_top: { child_name: string; balance?: number }[];
}

export const daycareStandaloneDashboard = call<void, Dashboard>('/daycare/app/dashboard', {
  for: 'business',
});

/**
 * The keys of staff are names, not ids, so two people of the same name cannot stand apart in this
 * answer.
 */
export const daycareStandaloneRota = call<
  void,
  {
    week_start: string;
    /** By name. */
    staff: Record<
      string,
      { id: number; date: string; start_time: string; end_time: string; room: string }[]
    >;
  }
>('/daycare/app/rota');

export interface Route {
  id: number;
  name: string;
  driver: string;
  vehicle: string;
  stops: { id: number; name: string; time: string }[];
}

export const daycareStandaloneRoutes = call<void, { routes: Route[] }>('/daycare/app/routes');
/**
 * 'board' is the one event the type allows, and a route is required. The office form differs on
 * both: it offers Alight as well and asks for no route.
 */
export const daycareStandaloneBoard = call<
  { route_id: number; child_id: number; event: 'board' },
  { parent_notification?: string }
>('/daycare/app/board');

export const daycareStandaloneTemplates = call<void, { templates: { id: number; name: string }[] }>(
  '/daycare/app/templates',
);
/**
 * Sends one template to a list of children. custom_body is not optional, so a caller without words
 * of its own must still pass a string.
 */
export const daycareStandaloneMessage = call<
  { child_ids: number[]; template_id: number; custom_body: string },
  { sent_count?: number }
>('/daycare/app/message');
