/*
 * Declares the calls of the waste vertical, each bound to its path and, where given, to the types
 * of its entry and its answer. The options mark a whole call, or single fields of its answer, with
 * day or business. The calls that record a collection or a payment also name client_ref as their
 * reference, a field their entries may leave out. Forms and screens share these types, so a
 * changed field shows up in both at compile time.
 */
import { call } from '../../api/call';
import { waysToPay } from '../../kit/pay';

/** What the screens of a waste collector ask of the server. */

export interface Zone {
  id: number;
  name: string;
  /** What a household pays a month, unless it has a fee of its own. */
  fee_amount?: number;
  /** Such as "Mon, Thu". */
  collection_days?: string;
  crew_leader?: string;
  household_count?: number;
  /** In percent. */
  collection_rate?: number;
}

/**
 * The rate is the one field set apart for business here, and it is optional in Zone, so code that
 * shows it has to cope without it.
 */
export const wasteZones = call<void, { zones: Zone[] }>('/waste/zones', {
  only: { business: ['collection_rate'] },
});
export const wasteZone = call<{ zone_id: number }>('/waste/zone/detail', { for: 'business' });

export interface Dashboard {
  stats: {
    total_households: number;
    zones: number;
    today_collections: number;
    today_money: number;
  };
  arrears_total: number;
  zone_rates: { zone: string; rate: number }[];
  alerts: string[];
}

/**
 * Fields are listed by name alone, wherever they sit: today_money is inside stats, while
 * arrears_total and zone_rates are at the top.
 */
export const wasteDashboard = call<void, Dashboard>('/waste/dashboard', {
  only: { day: ['today_money', 'arrears_total'], business: ['zone_rates'] },
});

/** A household on the crew's way. */
export interface Stop {
  id: number;
  name: string;
  gate_ref: string;
  status?: string;
  collected_today: boolean;
}

export const wasteRoute = call<{ zone_id: number }, { households: Stop[] }>('/waste/route');

export const wasteCollect = call<{ household_id: number; zone_id: number; client_ref?: string }>(
  '/waste/collect',
  { reference: 'client_ref' },
);

export const wasteToday = call<
  void,
  {
    stats: { total: number; by_zone: Record<string, number> };
    collections: { id: number; household: string; zone: string; collected_by: string }[];
  }
>('/waste/collections/today');

export interface Household {
  id: number;
  name: string;
  zone: string;
  zone_id: number;
  gate_ref: string;
  status: string;
  /**
   * Balance and fee may be absent in the list, whereas the detail of a single household has both.
   */
  balance?: number;
  fee?: number;
}

export const wasteHouseholds = call<void, { households: Household[] }>('/waste/households');

/**
 * No field is optional, so a household without a fee of its own must send 0 and cannot just leave
 * the fee out.
 */
export interface HouseholdEntry {
  name: string;
  phone: string;
  zone_id: number;
  gate_ref: string;
  /** 0 for the zone's own. */
  fee_amount: number;
}

export const wasteHouseholdAdd = call<HouseholdEntry>('/waste/household/create');

export const METHODS = waysToPay('mpesa', 'cash', 'bank');

/**
 * Derived from the list above, so a way to pay is added or removed there and the type follows.
 */
export type Method = (typeof METHODS)[number]['value'];

export const wasteHousehold = call<
  { household_id: number },
  {
    household: {
      name: string;
      status: string;
      zone: string;
      gate_ref: string;
      phone: string;
      fee: number;
      balance: number;
      paid_through: string;
      join_date: string;
    };
    /**
     * The method is plain text here, not Method: a past payment may show one that can’t be chosen
     * for a new payment.
     */
    payments: { id: number; amount: number; method: string; reference: string; date: string }[];
    collections: { id: number; collected_by: string; date: string }[];
  }
>('/waste/household/detail');
export const wasteStatement = call<{ household_id: number }>('/waste/household/statement');

export interface PaymentEntry {
  household_id: number;
  amount: number;
  method: Method;
  reference: string;
  period_covered: string;
  client_ref?: string;
}

/**
 * The new balance is optional in the answer, so whoever shows it after a payment needs a text
 * without it. The prefix is set for payments and not for collections.
 */
export const wastePayment = call<PaymentEntry, { household_balance?: number }>('/waste/payment', {
  reference: 'client_ref',
  prefix: 'pay',
});

/**
 * The sums are set apart for day; the list of households with their balances is not.
 */
export const wasteArrears = call<
  void,
  {
    total: number;
    by_zone: Record<string, number>;
    households: {
      id: number;
      name: string;
      zone: string;
      months_overdue: number;
      balance: number;
    }[];
  }
>('/waste/arrears', { only: { day: ['total', 'by_zone'] } });

/**
 * Bears no mark, unlike the pay of the whole crew further down, which is for business.
 */
export const wasteMyPay = call<void, { daily_wage: number; days_worked: number; total: number }>(
  '/waste/my/pay',
);
export const wasteProfit = call<
  void,
  {
    period: string;
    revenue: number;
    expenses_by_category: Record<string, number>;
    total_expenses: number;
    net: number;
  }
>('/waste/pnl', { for: 'business' });

export const wasteMoney = call('/waste/money', { for: 'day' });
export const wasteAging = call('/waste/arrears/aging', { for: 'business' });
export const wasteRates = call('/waste/collection-rate', { for: 'business' });
export const wasteMyCollections = call('/waste/my/collections');
export const wasteCrewPay = call('/waste/crew/pay', { for: 'business' });
export const wasteSettings = call('/waste/settings');

export const wasteInvoice = call('/waste/invoices/generate', { for: 'business' });
export const wasteRemind = call('/waste/reminders/send');
export const wasteDisposal = call('/waste/disposal', { for: 'business' });
export const wasteExpenses = call('/waste/expense', { for: 'business' });
