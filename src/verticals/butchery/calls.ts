/*
 * Binds the butchery's server paths to the types of what is sent and what comes back. The screens
 * hand the reading calls to useLoad and the writing ones to EntryForm or useSave, so a field
 * renamed here has to be renamed in the screens that use it. The option for names a right, which a
 * screen can test with may before it offers a form, and only ties single fields of an answer to a
 * right. Lists such as CUSTOMER_TYPES serve twice, as options to pick from and as the source of a
 * type.
 */
import { call } from '../../api/call';
import type { Person } from '../../core/staff';
import type { Span } from '../../kit/format';
import { waysToPay } from '../../kit/pay';

/** What the butchery's screens ask of the server. */

export const PAYMENTS = waysToPay('cash', 'mpesa', 'credit');

export type Payment = (typeof PAYMENTS)[number]['value'];

/**
 * One entry is one cut at one weight. No price is sent: the amount comes back in the answer.
 */
export interface SaleEntry {
  cut_id: number;
  weight_kg: number;
  payment: Payment;
  /** Who buys on credit. */
  customer_id?: number;
}

/**
 * Shared by the day's list, which adds the butcher, and a seller's own list. Both screens draw it
 * with saleRow, so a change here is felt in both.
 */
export interface SaleLine {
  cut: string;
  weight_kg: number;
  payment_status: string;
  amount: number;
}

export const butcherySaleRecord = call<SaleEntry, { amount: number }>('/butchery/sale/record');

export interface DayTotals {
  total_revenue: number;
  total_kg: number;
  cash: number;
  mpesa: number;
  credit: number;
}

/**
 * The four fields under only go with the day right, though the type shows them as present.
 * TodayScreen therefore tests may('day', me) before it draws them. The weight, the count and the
 * sales are not on that list.
 */
export const butcheryToday = call<
  void,
  DayTotals & { sale_count: number; sales: (SaleLine & { butcher: string })[] }
>('/butchery/today', { only: { day: ['total_revenue', 'cash', 'mpesa', 'credit'] } });
/** Without a day it is the server's own. */
export const butcheryDay = call<{ day?: string }, DayTotals & { date: string }>('/butchery/day', {
  for: 'business',
});

export interface Count {
  cash_counted: number;
  mpesa_confirmed: number;
  notes: string;
}

/** The last count of a day stands. */
export const butcheryCloseDay = call<Count, { variance: number }>('/butchery/close/day', {
  for: 'day',
  once: true,
});
export const butcheryVariance = call<
  void,
  { variance: number; days: { date: string; expected: number; variance: number }[] }
>('/butchery/variance', { for: 'business' });

export interface Animal {
  id: number;
  name: string;
}

export const butcheryAnimals = call<void, { animals: Animal[] }>('/butchery/animals');
export const butcheryAnimalSave = call<{ id?: number; name: string; active?: boolean }>(
  '/butchery/animal/save',
  { for: 'business' },
);

export interface CutEntry {
  /** Left out for a new cut. */
  id?: number;
  name: string;
  animal_type_id: number;
  price_per_kg: number;
  /** Whether it is sold now. */
  active: boolean;
}

/**
 * Joining the two makes the id required: an entry may lack one, a cut that came from the server
 * may not.
 */
export type Cut = CutEntry & { id: number; animal_type: string };

export const butcheryCuts = call<void, { cuts: Cut[] }>('/butchery/cuts');
export const butcheryCutSave = call<CutEntry>('/butchery/cut/save', {
  for: 'business',
});

export interface Intake {
  animal_type_id: number;
  weight_kg: number;
  cost_per_kg: number;
  source: string;
  uuid?: string;
}

export interface Carcass {
  id: number;
  animal_type: string;
  /** "active" while it is sold from. */
  status: string;
  weight_kg: number;
  total_cost: number;
  sold_kg: number;
  remaining_kg: number;
  yield_pct: number;
}

export const butcheryCarcassReceive = call<Intake, { total_cost: number }>(
  '/butchery/carcass/receive',
  { reference: 'uuid' },
);
export const butcheryCarcasses = call<void, { carcasses: Carcass[] }>('/butchery/carcasses');
/**
 * The animal's name is under animal here and under animal_type in Carcass, so rows of the two
 * answers cannot be swapped.
 */
export const butcheryYield = call<
  void,
  {
    avg_yield: number;
    carcasses: {
      id: number;
      animal: string;
      weight_kg: number;
      sold_kg: number;
      waste_kg: number;
      yield_pct: number;
    }[];
  }
>('/butchery/yield');

interface Debtor {
  id: number;
  name: string;
  owed: number;
  last_purchase: string;
}

/**
 * Of this answer just the total is tied to the day right. A debtor comes without phone or business
 * name, so OwedScreen looks those up among the customers by id.
 */
export const butcheryOwed = call<void, { total: number; count: number; customers: Debtor[] }>(
  '/butchery/owed',
  { only: { day: ['total'] } },
);
/**
 * Credit is no way to pay here, since it would not lessen the debt. OwedScreen reads the right
 * from this call instead of naming it again.
 */
export const butcherySettle = call<{
  customer_id: number;
  amount: number;
  payment_method: 'cash' | 'mpesa';
}>('/butchery/settle', { for: 'day' });

/**
 * Without as const the values would widen to string, and customer_type would accept any text.
 */
export const CUSTOMER_TYPES = [
  { value: 'walk_in', label: 'walk in' },
  { value: 'hotel', label: 'hotel' },
  { value: 'restaurant', label: 'restaurant' },
  { value: 'institution', label: 'institution' },
  { value: 'kiosk', label: 'kiosk' },
] as const;

export interface CustomerEntry {
  id?: number;
  name: string;
  phone: string;
  business_name: string;
  customer_type: (typeof CUSTOMER_TYPES)[number]['value'];
}

export type Customer = CustomerEntry & { id: number; balance: number };

export const butcheryCustomers = call<void, { customers: Customer[] }>('/butchery/customers');
export const butcheryCustomerSave = call<CustomerEntry>('/butchery/customer/save');
export const butcheryCustomerStatement = call<
  { id: number },
  {
    customer: { name: string; balance: number };
    purchases: { cut: string; weight_kg: number; amount: number }[];
    payments: { method: string; reference: string; amount: number }[];
  }
>('/butchery/customer/statement');

export const butcheryDashboard = call<
  void,
  {
    today: { total_revenue: number; total_kg: number; sale_count: number };
    /**
     * Optional because it is tied to the business right while the call itself is for day, so a
     * screen has to manage without it.
     */
    week?: { day: string; kg: number; revenue: number }[];
  }
>('/butchery/dashboard', { for: 'day', only: { business: ['week'] } });

export const butcheryProfit = call<
  { period: Span },
  {
    revenue: number;
    carcass_cost: number;
    gross_margin: number;
    expenses: number;
    net_profit: number;
  }
>('/butchery/profit', { for: 'business' });

export const CATEGORIES = ['transport', 'utilities', 'supplies', 'wages', 'rent', 'other'] as const;

export interface ExpenseEntry {
  category: (typeof CATEGORIES)[number];
  description: string;
  amount: number;
}

export const butcheryExpenses = call<
  void,
  { expenses: (ExpenseEntry & { id: number; date: string })[]; total: number }
>('/butchery/expenses', { for: 'business' });
export const butcheryExpenseSave = call<ExpenseEntry>('/butchery/expense/save');

export interface RuleEntry {
  id?: number;
  rate: number;
  type: 'percent' | 'flat';
  /** 0 stands for all. */
  cut_id: number;
  /**
   * RuleForm fills this in from the chosen cut, and takes the animal that was picked when cut_id
   * is 0.
   */
  animal_type_id: number;
}

/** It names what it is for; no name stands for all. */
export interface Rule extends Pick<RuleEntry, 'rate' | 'type'> {
  /**
   * Names come back where ids were sent, so editing a rule means finding its ids again, as
   * RuleForm does.
   */
  id: number;
  cut?: string;
  animal_type?: string;
}

export const butcheryCommissionRules = call<void, { rules: Rule[] }>('/butchery/commission/rules', {
  for: 'business',
});
export const butcheryCommissionSave = call<RuleEntry>('/butchery/commission/save', {
  for: 'business',
});

export const butcheryStaff = call<
  void,
  { staff: Pick<Person, 'id' | 'name' | 'phone' | 'role'>[] }
>('/butchery/staff');

export interface Earnings {
  sales_kg: number;
  sales_amount: number;
  commission: number;
}

export const butcheryCrew = call<void, { staff: (Earnings & { id: number; name: string })[] }>(
  '/butchery/crew',
  { for: 'business' },
);
/**
 * Nothing that is sent says whose sales are meant; that is left to the server.
 */
export const butcheryMySales = call<
  void,
  { total_kg: number; total_amount: number; sales: SaleLine[] }
>('/butchery/my/sales');
export const butcheryMyEarnings = call<void, Earnings>('/butchery/my/earnings');

/** With fields that no screen shows; they go back as they came. */
export interface Settings extends Record<string, unknown> {
  business_name?: string;
  location?: string;
  mpesa_till?: string;
  currency_symbol?: string;
}

/**
 * The answer wraps the settings in an object, while the save below takes them bare.
 */
export const butcherySettings = call<void, { settings: Settings }>('/butchery/settings');
export const butcherySettingsSave = call<Settings>('/butchery/settings/save', {
  for: 'business',
});

export const butcheryAudit = call<
  void,
  { entries: { timestamp: string; user: string; model: string; action: string }[] }
>('/butchery/audit', { for: 'business' });
