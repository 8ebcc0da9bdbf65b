/*
 * Declares the endpoints of the standalone laundry app together with the shapes they take and
 * return. `call` serves writes and single reports, `listCall` serves rows, and screens pass the
 * resulting constants to useLoad or to a form. Many fields are optional, so a screen has to bring
 * its own fallback, such as `?? 0`. Where an endpoint has options like `for`, they sit beside its
 * path.
 */
import { call, listCall } from '../../../api/call';
import type { Span } from '../../../kit/format';

/** What the laundry's standalone app reads and writes. A ticket here is one service for some pieces. */

export interface Ticket {
  id: number;
  /** The number on the customer's paper. */
  ticket_number?: string;
  status?: string;
  customer_name?: string;
  customer_phone?: string;
  service_name?: string;
  quantity?: number;
  amount?: number;
  /** The promised day. */
  ready_by?: string;
  /** The day it got ready. */
  ready_date?: string;
  /**
   * Omitted from the row types of today's tickets and of the ready ones, so code reading those two
   * lists cannot use it.
   */
  days_overdue?: number;
  days_on_shelf?: number;
  shelf_location?: string;
}

/**
 * Not interchangeable with the Service the office screens use: the days are called days_to_ready
 * here and turnaround_days there, and the price may be missing.
 */
export interface Service {
  id: number;
  name: string;
  /** For one piece. */
  price?: number;
  days_to_ready?: number;
}

/**
 * No field is optional, so a ticket without remarks still has to carry a `notes` string.
 */
export interface TicketEntry {
  customer_name: string;
  customer_phone: string;
  service_id: number;
  quantity: number;
  notes: string;
}

export interface Customer {
  id: number;
  name: string;
  phone?: string;
  visit_count?: number;
  total_spent?: number;
  last_visit?: string;
}

export interface Account {
  id: number;
  name: string;
  contact_name?: string;
  /** This month so far. */
  tickets_mtd?: number;
  value_mtd?: number;
  balance_due?: number;
  credit_terms?: string;
}

/**
 * Counts money paid and pieces included. Unlike the office's package it has no status and no
 * remaining quantity, so a used share cannot be worked out from it.
 */
export interface PrepaidPackage {
  id: number;
  customer_name: string;
  package_name?: string;
  amount_paid?: number;
  pieces_included?: number;
}

/**
 * The customer is given by name and phone, not by an id, and pieces_included may be left out.
 */
export interface PrepaidEntry {
  customer_name: string;
  customer_phone: string;
  package_name: string;
  amount_paid: number;
  pieces_included?: number;
}

export interface Machine {
  id: number;
  name: string;
  type?: string;
  status?: string;
  service_due?: boolean;
  last_service_date?: string;
  next_service_date?: string;
}

export interface Consumable {
  id: number;
  name: string;
  quantity_on_hand?: number;
  unit?: string;
  reorder_point?: number;
  cost_per_unit?: number;
}

/**
 * Mixes time spans: the `_today` fields cover the day, the `mtd_` ones the month so far, and
 * counts such as `in_shop` the present moment.
 */
export interface Dashboard {
  revenue_today?: number;
  tickets_today?: number;
  in_shop?: number;
  ready?: number;
  overdue?: number;
  uncollected?: number;
  machines_due_service?: number;
  low_stock_count?: number;
  mtd_revenue?: number;
  mtd_expenses?: number;
  avg_ticket_value?: number;
  /** In percent. */
  rewash_rate?: number;
}

/**
 * The names from `cash` to `corporate` are also the keys in METHODS on the money screen, so
 * renaming one or adding another way to pay has to be done in both places.
 */
export interface MoneyToday {
  total?: number;
  ticket_count?: number;
  cash?: number;
  mpesa?: number;
  card?: number;
  deposits?: number;
  corporate?: number;
  /** What customers still owe. */
  outstanding?: number;
}

/**
 * expected_cash arrives as a figure of its own; nothing here derives it from the float and the
 * cash received.
 */
export interface Drawer {
  cash_received?: number;
  opening_float?: number;
  expected_cash?: number;
  tickets_settled?: number;
}

/**
 * Carries only what a person enters. The expected cash and the variance are not part of it.
 */
export interface ShiftClose {
  counted_cash: number;
  /** What stays in the drawer for the next shift. */
  float_amount: number;
}

/**
 * Not exported, like ProfitReport below: other modules get these shapes through the result types
 * of the calls that return them.
 */
interface VarianceReport {
  expected_cash?: number;
  counted_cash?: number;
  avg_turnaround_hrs?: number;
  /** In percent, as is the rewash rate. */
  on_time_rate?: number;
  overdue_count?: number;
  rewash_rate?: number;
  rewash_count?: number;
  damage_count?: number;
}

interface ProfitReport {
  revenue?: number;
  expenses?: number;
  /** Within the expenses already. */
  rewash_cost?: number;
  top_services?: { name: string; revenue: number }[];
}

/**
 * Serves two purposes: as a listed row, where the id may be missing, and as the base of the save
 * call's argument, which drops the id.
 */
export interface Expense {
  id?: number;
  category: string;
  description?: string;
  amount: number;
}

export interface StaffOutput {
  id: number;
  name: string;
  role?: string;
  tickets_today?: number;
  pieces_today?: number;
  rewash_count?: number;
  avg_turnaround_hrs?: number;
}

/**
 * Both parts of the answer are optional, so a caller has to cope with a saved ticket that comes
 * back without its number.
 */
export const laundryStandaloneTicket = call<
  TicketEntry,
  Partial<Pick<Ticket, 'id' | 'ticket_number'>>
>('/laundry/ticket');
export const laundryStandaloneMyWork = listCall<void, Ticket>('/laundry/my-work');
export const laundryStandaloneTicketsToday = listCall<void, Omit<Ticket, 'days_overdue'>>(
  '/laundry/tickets/today',
);
export const laundryStandaloneReady = listCall<void, Omit<Ticket, 'days_overdue'>>(
  '/laundry/ready',
);
export const laundryStandaloneOverdue = listCall<void, Ticket>('/laundry/overdue');
export const laundryStandaloneUncollected = listCall<void, Ticket>('/laundry/uncollected');
/**
 * Here and in the notify call ticket_id is the record's `id`, unlike in the damage and rewash
 * calls further down. Passing the number from the paper would name the wrong ticket, and the types
 * would not catch it, as long as it is a number.
 */
export const laundryStandaloneTicketUpdate = call<{ ticket_id: number; status: string }>(
  '/laundry/ticket/update',
  {
    once: true,
  },
);
/**
 * The type admits 'sms' alone, so another channel has to be added here before a screen can ask for
 * it.
 */
export const laundryStandaloneTicketNotify = call<{ ticket_id: number; channel: 'sms' }>(
  '/laundry/ticket/notify',
);

/** In these two, `ticket_id` is the number on the customer's paper: that is what people type. */
export const laundryStandaloneTicketDamage = call<{ ticket_id: number; description: string }>(
  '/laundry/ticket/damage',
);
export const laundryStandaloneTicketRewash = call<{
  ticket_id: number;
  reason: string;
  notes: string;
}>('/laundry/ticket/rewash');

/**
 * `only` ties total_spent to 'business'. The customers screen accordingly treats that field as
 * something that may be absent from a row.
 */
export const laundryStandaloneCustomers = listCall<{ search?: string }, Customer>(
  '/laundry/customers',
  'items',
  {
    only: { business: ['total_spent'] },
  },
);
export const laundryStandaloneCorporateAccounts = listCall<void, Account>(
  '/laundry/corporate/accounts',
  'items',
  {
    for: 'business',
  },
);
export const laundryStandalonePrepaid = listCall<void, PrepaidPackage>('/laundry/prepaid');
export const laundryStandalonePrepaidSave = call<PrepaidEntry>('/laundry/prepaid/save');

export const laundryStandaloneDashboard = call<void, Dashboard>('/laundry/dashboard', {
  for: 'business',
});
export const laundryStandaloneMoneyToday = call<void, MoneyToday>('/laundry/money/today', {
  for: 'day',
});
export const laundryStandaloneShiftExpected = call<void, Drawer>('/laundry/shift/expected', {
  for: 'day',
});
export const laundryStandaloneShiftClose = call<ShiftClose>('/laundry/shift/close', { for: 'day' });
/**
 * Answers with one report over all the days asked for, hence `call`; the office's variance screen
 * works on a row for each day instead.
 */
export const laundryStandaloneVariance = call<{ days: number }, VarianceReport>(
  '/laundry/variance',
  {
    for: 'business',
  },
);
export const laundryStandaloneProfit = call<{ period: Span }, ProfitReport>('/laundry/profit', {
  for: 'business',
});
export const laundryStandaloneExpenses = listCall<{ days: number }, Expense>(
  '/laundry/expenses',
  'items',
  {
    for: 'business',
  },
);
/**
 * The mapped type makes category, description and amount all required. A description may be
 * missing on a listed row, but the type wants one on saving.
 */
export const laundryStandaloneExpenseSave = call<Required<Omit<Expense, 'id'>>>(
  '/laundry/expense/save',
  {
    for: 'business',
  },
);

export const laundryStandaloneServices = listCall<void, Service>('/laundry/services');
/**
 * Resolves to name, price and days_to_ready, all required, with no id among them.
 */
export const laundryStandaloneServiceSave = call<Required<Omit<Service, 'id'>>>(
  '/laundry/service/save',
  {
    for: 'business',
  },
);
export const laundryStandaloneConsumables = listCall<void, Consumable>('/laundry/consumables');
/**
 * The cost goes out as unit_cost, while a listed consumable carries it as cost_per_unit.
 */
export const laundryStandaloneConsumableRestock = call<{
  consumable_id: number;
  quantity: number;
  unit_cost?: number;
}>('/laundry/consumable/restock');
export const laundryStandaloneMachines = listCall<void, Machine>('/laundry/machines', 'items', {
  for: 'day',
});
/**
 * Has the same `for` as the list of machines above, so that seeing a machine and logging its
 * service stay tied to one level. Change them together.
 */
export const laundryStandaloneMachineService = call<{
  machine_id: number;
  notes: string;
  cost?: number;
}>('/laundry/machine/service', { for: 'day' });
export const laundryStandaloneStaffOutput = listCall<void, StaffOutput>(
  '/laundry/staff/output',
  'items',
  {
    for: 'business',
  },
);
