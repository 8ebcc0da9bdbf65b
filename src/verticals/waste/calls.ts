import { call } from '../../api/call';
import { waysToPay } from '../../kit/pay';

/** What the screens of a waste collector ask of the server. */

export interface Zone {
  id: number;
  name: string;
  /** What a household pays a month, unless it has a fee of its own. */
  fee_amount: number;
  /** Such as "Mon, Thu". */
  collection_days: string;
  crew_leader?: string;
  household_count: number;
  /** How much of the last bills is paid, in percent. */
  collection_rate: number;
}

export const wasteZones = call<void, { zones: Zone[] }>('/waste/zones');
/** Adds a zone, or changes the one with this id. */
export const wasteZoneSave = call<
  { id?: number } & Pick<Zone, 'name' | 'fee_amount' | 'collection_days' | 'crew_leader'>
>('/waste/zone/save', { for: 'business' });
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

export const wasteDashboard = call<void, Dashboard>('/waste/dashboard', { for: 'day' });

/** A household on the crew's way. */
export interface Stop {
  id: number;
  name: string;
  gate_ref: string;
  status?: string;
  collected_today: boolean;
  /** The day of an earlier run that left it out. */
  missed_since?: string;
}

export const wasteRoute = call<{ zone_id: number; date: string }, { households: Stop[] }>(
  '/waste/route',
);

export const wasteCollect = call<
  {
    household_id: number;
    zone_id: number;
    client_ref?: string;
  },
  { id?: number }
>('/waste/collect', { reference: 'client_ref' });
/** For a household that was marked by mistake. */
export const wasteCollectBack = call<{ id: number }>('/waste/collect/back', { once: true });

export const wasteToday = call<
  void,
  {
    /** Not collected since the zone's last run. */
    missed: { household: string; gate_ref: string; zone: string; since: string }[];
    stats: { total: number; by_zone: Record<string, number> };
    collections: {
      id: number;
      household: string;
      gate_ref?: string;
      zone: string;
      collected_by: string;
    }[];
  }
>('/waste/collections/today');

export interface Household {
  id: number;
  name: string;
  zone: string;
  zone_id: number;
  gate_ref: string;
  phone: string;
  status: string;
  balance: number;
  fee: number;
}

export const wasteHouseholds = call<void, { households: Household[] }>('/waste/households');

export interface HouseholdEntry {
  name: string;
  phone: string;
  zone_id: number;
  gate_ref: string;
  /** 0 for the zone's own. */
  fee_amount: number;
}

export const wasteHouseholdAdd = call<HouseholdEntry>('/waste/household/create', {
  for: 'business',
});
export const wasteHouseholdSave = call<HouseholdEntry & { household_id: number }>(
  '/waste/household/save',
  { for: 'business' },
);

export const METHODS = waysToPay('mpesa', 'cash', 'bank');

export type Method = (typeof METHODS)[number]['value'];

export const wasteHousehold = call<
  { household_id: number },
  {
    household: Omit<Household, 'id'> & {
      /** 0 for the zone's own. */
      fee_amount: number;
      paid_through: string;
      join_date: string;
    };
    payments: {
      id: number;
      amount: number;
      method: string;
      reference: string;
      date: string;
      taken_back?: boolean;
    }[];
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

export const wastePayment = call<PaymentEntry, { household_balance: number }>('/waste/payment', {
  reference: 'client_ref',
  prefix: 'pay',
});
/** For a payment that was recorded by mistake. */
export const wastePaymentBack = call<{ id: number }>('/waste/payment/back', {
  for: 'business',
  once: true,
});

export const wasteArrears = call<
  void,
  {
    total: number;
    by_zone: Record<string, number>;
    households: {
      id: number;
      name: string;
      zone: string;
      gate_ref?: string;
      months_overdue: number;
      balance: number;
    }[];
  }
>('/waste/arrears', { for: 'day' });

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
>('/waste/pnl', { for: 'owner' });

export const wasteMoney = call('/waste/money', { for: 'day' });
export const wasteAging = call('/waste/arrears/aging', { for: 'business' });
export const wasteRates = call('/waste/collection-rate', { for: 'business' });
export const wasteMyCollections = call('/waste/my/collections');
export const wasteCrewPay = call('/waste/crew/pay', { for: 'business' });
export const wasteSettings = call('/waste/settings', { for: 'business' });

/** Bills every household once for each month, however often or late it is asked. */
export const wasteInvoice = call('/waste/invoices/generate', { for: 'business', once: true });
/** Reminds every household once a day at most. */
export const wasteRemind = call('/waste/reminders/send', { for: 'day', once: true });

export const wasteDisposal = call<void, { this_month?: object }>('/waste/disposal', {
  only: { business: ['this_month'] },
});
export const wasteDisposalAdd = call<{ site: string; fee: number }>('/waste/disposal/create');

export const CATEGORIES = {
  fuel: 'Fuel',
  disposal: 'Disposal Fees',
  wages: 'Wages',
  maintenance: 'Maintenance',
  other: 'Other',
};

export const wasteExpenses = call<void, { this_month?: number }>('/waste/expense', {
  for: 'day',
  only: { business: ['this_month'] },
});
export interface ExpenseEntry {
  category: 'fuel' | 'maintenance' | 'other';
  amount: number;
  note: string;
}
export const wasteExpenseAdd = call<ExpenseEntry>('/waste/expense/create', { for: 'day' });
