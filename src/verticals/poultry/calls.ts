/*
 * Builds the typed request functions through which the poultry screens reach the server. A plain
 * request is a path handed to `call`, with options for rights, field names or the client
 * reference. Two are put together with `makeCall` from other requests: one gathers economics flock
 * by flock, the other picks bird types from one of two sources. The functions also carry
 * properties such as `path` and `for`, which the composed calls and the screens read back. The
 * lists and unit table kept here feed the forms, so the values offered and the values sent are the
 * same.
 */
import { call, makeCall } from '../../api/call';

/** What the poultry farm asks of the server. Amounts are KSh. */

interface Farm {
  alerts: { message: string }[];
  eggs_today: number;
  trays_today: number;
  feed_today_kg: number;
  mortality_today: number;
  sales_today: number;
  owed_total: number;
  /**
   * A Batch has no id or starting count, so both are added here. The dashboard prints the two
   * counts as a pair, such as "480/500 birds".
   */
  flocks: (Batch & { id: number; initial_count: number })[];
}

/**
 * The fields that a dashboard row and a row of the flock list have in common.
 */
interface Batch {
  name: string;
  /** "layer" or "broiler" */
  category: string;
  current_count: number;
  house?: string;
}

export interface Flock extends Batch {
  id: number;
  /**
   * Screens compare this with 'active' and 'closed'. It is a plain string, so the compiler does
   * not catch a misspelt state.
   */
  state: string;
  age_days: number;
}

/**
 * Typed without an id: whoever asks already holds it as the `flock_id` of the request.
 */
interface FlockDetail extends Omit<Flock, 'id'> {
  bird_type: string;
  age_weeks: number;
  eggs_today: number;
  feed_today_kg: number;
  mortality_pct: number;
  /**
   * The detail screen shows this for layers and `fcr` for broilers, and leaves the value blank if
   * it did not come.
   */
  hen_day_pct?: number;
  fcr?: number;
}

interface NewFlock {
  name: string;
  bird_type_id: number;
  initial_count: number;
  /**
   * Not typed by the user: StartFlockScreen adds today's date to the entry. `close_date` in
   * FlockEnd is filled the same way.
   */
  placement_date: string;
  house: string;
}

interface FlockEnd {
  flock_id: number;
  reason: string;
  close_date: string;
  notes: string;
}

/**
 * The two money fields are tied to the 'day' right, the same word that DashboardScreen hands to
 * `may` before it draws their tiles. Change the two places together.
 */
export const poultryDashboard = call<void, Farm>('/poultry/dashboard', {
  only: { day: ['sales_today', 'owed_total'] },
});
/**
 * FlockPage asks with an empty object, while the flock list sends `include_closed` as true or
 * false.
 */
export const poultryFlocks = call<{ include_closed?: boolean }, { flocks: Flock[] }>(
  '/poultry/flocks',
);
export const poultryFlock = call<{ flock_id: number }, FlockDetail>('/poultry/flock/detail');
export const poultryFlockCreate = call<NewFlock>('/poultry/flock/create');
/**
 * FlockEnd has no `client_ref` field for MARK to name, so this call takes `once` where entries
 * such as eggs and sales take MARK.
 */
export const poultryFlockClose = call<FlockEnd>('/poultry/flock/close', { once: true });

interface Economics {
  /** No egg has a cost before the first one. */
  cost_per_egg?: number;
  /**
   * Tested against undefined by the economics screen, so a margin of exactly 0 is still shown as
   * "0%".
   */
  margin_pct?: number;
  hen_day_pct?: number;
  fcr?: number;
  total_eggs: number;
  breakdown?: { feed: number; vaccine: number; total: number };
}

/** Nothing when there are no figures for the flock. */
export const poultryFlockEconomics = call<{ flock_id: number }, Economics | undefined>(
  '/poultry/flock/economics',
  { for: 'business', read: answer => (answer ?? undefined) as Economics | undefined },
);

/** What each flock costs and brings. */
export const poultryEconomics = makeCall(
  poultryFlockEconomics.path,
  async (params: { include_closed?: boolean }, signal) => {
    // The caller's params go on unchanged, so they decide whether closed flocks take part. An
    // answer without a list counts as empty and leads to an empty result with no further requests.
    const { flocks = [] } = await poultryFlocks(params, signal);
    // The requests run side by side, one for each flock, and Promise.all keeps the order of the
    // flocks. If one of them fails, the whole load fails, so no partial list is shown.
    const answers = await Promise.all(
      flocks.map(async flock => {
        // The signal is handed on here as well as to the flock list, so that an abort by the
        // caller concerns the inner requests too.
        const economics = await poultryFlockEconomics({ flock_id: flock.id }, signal);
        // An undefined answer stays undefined. Otherwise the flock is attached last, under
        // `flock`, where the screens read its id, name, category and state.
        return economics && { ...economics, flock };
      }),
    );
    // Drops the flocks without figures, so the screens can read `flock` from what remains. If the
    // second of three flocks has none, the result holds the first and the third, in that order.
    return answers.filter(one => one !== undefined);
  },
);

/**
 * Shared by the calls whose params have a `client_ref`. `reference` has to spell that field as the
 * params do. The field is optional there because the forms for eggs, feed and sales do not supply
 * it.
 */
const MARK = { reference: 'client_ref', prefix: 'plt' } as const;

/**
 * What the five daily records have in common: eggs, feed, mortality, weight and medication.
 */
interface Entry {
  flock_id: number;
  client_ref?: string;
}

/**
 * The split into trays and loose eggs comes with the answer; the app does not divide by a tray
 * size itself.
 */
export const poultryEggs = call<
  Entry & { total_eggs: number; broken_eggs: number },
  { good_eggs: number; trays: number; loose: number }
>('/poultry/eggs', MARK);

export const poultryFeed = call<
  Entry & { feed_type_id: number; quantity_kg: number },
  { cost: number }
>('/poultry/feed', MARK);

/**
 * These values are sent as they stand and shown through `words`. Keep 'unknown' among them,
 * because the mortality form starts on it.
 */
export const CAUSES = ['disease', 'predator', 'heat_stress', 'unknown', 'other'];

export const poultryMortality = call<
  Entry & { count: number; cause: string; notes: string },
  { current_count: number; cumulative_mortality_pct: number }
>('/poultry/mortality', MARK);

export const poultryWeight = call<
  Entry & { sample_count: number; total_weight_g: number },
  { average_weight_g: number }
>('/poultry/weight', MARK);

export const poultryMedication = call<
  Entry & { medication: string; dosage: string; reason: string }
>('/poultry/medication', MARK);

/**
 * One shape serves all kinds of entry, and `type` tells which optional fields to read: `good_eggs`
 * and `broken_eggs` for eggs, `sample_count` and `average_weight_g` for weight. DETAILS beside the
 * log screens holds that mapping and must be kept in step with it.
 */
export interface LogEntry {
  type: string;
  flock: string;
  recorder?: string;
  good_eggs?: number;
  broken_eggs?: number;
  quantity_kg?: number;
  feed_type?: string;
  cost?: number;
  count?: number;
  cause?: string;
  sample_count?: number;
  average_weight_g?: number;
}

/**
 * Gives `collector` as the other name of `recorder`, the field by which the work log picks out one
 * person's entries.
 */
export const poultryLog = call<void, { date: string; entries: LogEntry[] }>('/poultry/today', {
  names: { recorder: ['collector'] },
});

/** What is sold, and by what it is measured. */
export const UNITS = {
  eggs: 'tray',
  live_bird: 'bird',
  dressed_bird: 'kg',
  manure: 'bag',
  spent_hen: 'bird',
};
/**
 * Derived from the table above, so a product added there widens this type and also appears among
 * the product choices of the sale form.
 */
export type Product = keyof typeof UNITS;

interface SaleEntry {
  product_type: Product;
  quantity: number;
  /**
   * Looked up in UNITS from the chosen product by the sale form, not typed in.
   */
  unit: string;
  unit_price: number;
  payment_method: string;
  client_ref?: string;
}

export interface Sale {
  id: number;
  /**
   * A plain string, unlike in SaleEntry: the rows just pass it to `words`, so a product that UNITS
   * does not list can still be shown.
   */
  product_type: string;
  quantity: number;
  unit: string;
  unit_price: number;
  total: number;
  payment_method: string;
  date: string;
  customer?: string;
}

export const poultrySale = call<SaleEntry, { total: number }>('/poultry/sale', MARK);
export const poultrySalesToday = call<void, { total: number; sales: Sale[] }>(
  '/poultry/sales/today',
);
interface Money {
  collected: number;
  owed: number;
  /**
   * Amounts by payment method. MoneyScreen draws one line for each key, so a new method needs no
   * change there.
   */
  by_method: Record<string, number>;
}

export const poultryMoney = call<{ period: 'today' | 'week' | 'month' }, Money>('/poultry/money', {
  for: 'day',
});

/**
 * One customer with the unpaid sales. OwedScreen flattens this into one row per sale and repeats
 * `name` and `total` on the rows.
 */
interface Owing {
  name: string;
  total: number;
  sales: { id: number; date: string; product_type: string; remaining: number }[];
}

export const poultryOwed = call<void, { total: number; count: number; customers: Owing[] }>(
  '/poultry/owed',
);
/**
 * OwedScreen reads the right back as `poultrySettle.for` to decide whether to draw the button, so
 * the right is written down just here.
 */
export const poultrySettle = call<
  { sale_id: number; amount: number; method: string; client_ref?: string },
  { remaining: number }
>('/poultry/owed/settle', { ...MARK, for: 'day' });

/**
 * The expense form starts on 'feed', so that value has to stay in the list.
 */
export const CATEGORIES = [
  'feed',
  'vaccine',
  'medication',
  'labour',
  'utilities',
  'housing',
  'transport',
  'other',
];

export const poultryExpense = call<{
  category: string;
  description: string;
  amount: number;
  client_ref?: string;
}>('/poultry/expense', MARK);

export interface FlockCost {
  flock_id: number;
  flock: string;
  current_count: number;
  total_eggs: number;
  /** These three are left out for a flock that has laid nothing. */
  cost_per_egg?: number;
  cost_per_tray?: number;
  margin_pct?: number;
  selling_price: number;
  /**
   * Arrives decided. The tint, the pill and the below-cost list go by this flag and do not compare
   * prices themselves.
   */
  below_cost: boolean;
}

export const poultryCost = call<void, { per_flock: FlockCost[] }>('/poultry/cost');

export interface Customer {
  id: number;
  name: string;
  type: string;
  phone?: string;
  /**
   * A balance above zero is what the customer owes and is marked as bad; zero gets no mark.
   */
  credit_balance: number;
}

export const poultryCustomers = call<void, { customers: Customer[] }>('/poultry/customers');
export const poultryCustomer = call<
  { customer_id: number },
  Omit<Customer, 'id'> & { sales_history: Sale[] }
>('/poultry/customer/detail');

export interface BirdType {
  id: number;
  name: string;
  category: string;
  breed?: string;
}

export interface Price {
  id: number;
  product_type: string;
  price: number;
  unit: string;
}

/**
 * The part of the setup that can be saved. Setup extends it, so a loaded setup already contains
 * the fields that poultrySetupSave takes.
 */
export interface Rules {
  day_rollover_hour: number;
  default_tray_size: number;
  mortality_alert_pct: number;
  low_feed_alert_days: number;
  vaccine_reminder_days: number;
}

export interface Setup extends Rules {
  business_name: string;
  bird_types: BirdType[];
  feed_types: unknown[];
  selling_prices: Price[];
  flock_count: number;
  vaccine_count: number;
  staff_count: number;
  egg_count: number;
}

export const poultrySetup = call<void, Setup>('/poultry/setup');
export const poultrySetupSave = call<Rules>('/poultry/setup/save', { for: 'business' });
export const poultryBirdTypeSave =
  call<Pick<BirdType, 'name' | 'category'>>('/poultry/bird-type/save');
export const poultryFeeds = call<void, { feeds: { id: number; name: string }[] }>(
  '/poultry/feed/inventory',
);
/** Feed that was bought. A new name is a new feed. */
export const poultryFeedBought = call<{ name: string; quantity_kg: number; amount: number }>(
  '/poultry/feed/bought',
);

interface Program {
  id: number;
  name: string;
  category: string;
  feed_program?: { feed_type: string; grams_per_bird: number }[];
}

/**
 * Pairs field names of Program with other words for them, such as `bird_types` for `programs` and
 * `quantity` for `grams_per_bird`. Code that uses the answer, like poultryBirdTypes below, reads
 * the names on the left.
 */
export const poultryPrograms = call<void, { programs: Program[] }>('/poultry/feed/programs', {
  names: {
    programs: ['bird_types'],
    feed_program: ['feeds'],
    feed_type: ['name'],
    grams_per_bird: ['quantity'],
  },
});

/** The birds that a new flock can be of: those with a feed program, or else all. */
export const poultryBirdTypes = makeCall<void, Pick<BirdType, 'id' | 'name'>[]>(
  poultryPrograms.path,
  async (_, signal) => {
    // A failed request counts as "no programs" and so leads to the setup list instead of an error.
    // An abort also ends up here, and the setup request then receives the same signal.
    const fed = await poultryPrograms(undefined, signal).then(
      ({ programs = [] }) => programs,
      () => [],
    );
    // The setup is asked for only when no program was found, and a failure of that second request
    // does reach the caller. Entries of both lists have an id and a name, which is what the form
    // needs. A setup without bird types gives an empty list.
    return fed.length ? fed : ((await poultrySetup(undefined, signal)).bird_types ?? []);
  },
);

interface Worker {
  id: number;
  name: string;
  role: string;
  assigned_flocks?: string[];
}

export const poultryStaff = call<void, { staff: Worker[] }>('/poultry/staff');

/**
 * Not the periods of poultryMoney, which knows 'today' but no 'quarter'.
 */
export type ReportPeriod = 'week' | 'month' | 'quarter';
type ByPeriod = { period: ReportPeriod };

/** Reports that the server words as it likes. */
export const poultryFeedPrices = call<ByPeriod, object>('/poultry/feed/prices');
export const poultryVaccines = call<ByPeriod, object>('/poultry/vaccines');
/**
 * This report and the four after it carry the 'business' right; feed prices and vaccines above do
 * not.
 */
export const poultryFlockPl = call<ByPeriod, object>('/poultry/report/flocks', {
  for: 'business',
});
export const poultryProduction = call<ByPeriod, object>('/poultry/report/production', {
  for: 'business',
});
export const poultryExpenses = call<ByPeriod, object>('/poultry/report/expenses', {
  for: 'business',
});
export const poultryDeaths = call<ByPeriod, object>('/poultry/report/mortality', {
  for: 'business',
});
export const poultryFeedUse = call<ByPeriod, object>('/poultry/report/feed', {
  for: 'business',
});
