/*
 * Declares the standalone app's server calls and the shapes they take and give back. A call made
 * with listCall names the field holding its list, and screens get that list directly, as with the
 * bikes. One made with call gives the whole answer, which is used where totals come beside the
 * list, as with the documents. Most calls name the right they are for. The types describe what the
 * server is expected to send and check nothing at run time, so a renamed field has to be changed
 * here and in the screens.
 */
import { call, listCall } from '../../../api/call';

/**
 * What the fleet's standalone app asks in words of its own. For remittances, arrears and riders it takes the calls of the
 * host shell's screens. Amounts are KSh, days "YYYY-MM-DD".
 */

interface DayRider {
  id: number;
  name: string;
  bike_plate?: string;
  /** Due today, and handed in today. */
  target: number;
  collected: number;
  /** Still to pay today. */
  shortfall: number;
  /**
   * Puts the rider at the top of the Today list and keeps the "Paid" pill from him, even if he has
   * handed something in.
   */
  is_short: boolean;
}

/**
 * The totals come from the server beside the riders. The Today screen shows them as they are and
 * adds up none of them itself.
 */
interface Day {
  total_collected: number;
  total_target: number;
  total_shortfall: number;
  rider_count: number;
  remittance_count: number;
  riders: DayRider[];
}

/**
 * Carries much the same figures as Day, but its riders say daily_target and today_total where
 * DayRider says target and collected.
 */
interface Short {
  total_shortfall: number;
  count: number;
  riders: {
    id: number;
    name: string;
    bike_plate?: string;
    daily_target: number;
    today_total: number;
    shortfall: number;
  }[];
}

/**
 * What a rider's balance in the list and his full statement have in common, so both speak of money
 * owed with the same sign.
 */
interface Account {
  total_paid: number;
  total_expected: number;
  /** Still owed; 0 or below when he is not behind. */
  balance: number;
}

interface Balance extends Account {
  id: number;
  name: string;
  bike_plate?: string;
  /** How many days this covers. */
  days: number;
}

interface Statement extends Account {
  rider: { name: string; bike_plate?: string; daily_target?: number };
  /**
   * The single payments behind the totals. Method and notes may be missing.
   */
  entries: { id: number; date: string; method?: string; notes?: string; amount: number }[];
}

interface Advance {
  id: number;
  rider_name: string;
  amount: number;
  daily_deduction: number;
  /** "active" until it is paid back. */
  state: string;
  balance: number;
}

interface Guarantor {
  id: number;
  name: string;
  phone?: string;
  rider_name: string;
  relationship?: string;
  id_number?: string;
}

interface Message {
  id: number;
  rider_name: string;
  /** "sent", or how far it has come. */
  state: string;
  body: string;
  channel: string;
  sent_at?: string;
}

interface Template {
  id: number;
  name: string;
  body: string;
  escalation_step?: number;
}

/**
 * The STATUS map of the bikes screens must have a key for each of these. A value added here alone
 * has no look and no place on the status screen.
 */
export type BikeStatus = 'earning' | 'idle' | 'repair' | 'stolen' | 'sold';

export interface Bike {
  id: number;
  plate: string;
  model?: string;
  /** Who has it. */
  rider_id?: number;
  /**
   * Has to come and go together with rider_id: the assignments screen counts by the id, but
   * decides by the name whether a bike can be taken back or handed out.
   */
  rider_name?: string;
  status: BikeStatus;
  /**
   * Saved as 0 when the cost is left empty on the new bike form, and the bike list then shows no
   * price.
   */
  purchase_price?: number;
}

/**
 * Has no bike_id, unlike BikeChange, since the bike does not exist yet.
 */
interface NewBike {
  plate: string;
  /** 0 for a model that is not on the list. */
  model_id: number;
  purchase_price: number;
}

/** A rider's id hands the bike over, 0 takes it back. */
type BikeChange = { bike_id: number; plate: string } & (
  | { rider_id: number }
  | { status: BikeStatus }
);

interface Paper {
  id: number;
  bike_plate: string;
  doc_type: string;
  expiry_date: string;
  renewal_cost?: number;
  /**
   * The papers screen gives "expiring" and "expired" looks of their own and shows any other value
   * as valid.
   */
  state: string;
}

interface Repair {
  id: number;
  bike_plate: string;
  cost: number;
  date: string;
  description: string;
  mechanic?: string;
  paid_by: string;
  state: string;
  downtime_days?: number;
}

/**
 * A hire-purchase deal between one rider and one bike, with the money paid and remaining already
 * worked out.
 */
interface Agreement {
  id: number;
  rider_name: string;
  bike_plate: string;
  /** "active", "completed", "defaulted" or "repossessed". */
  state: string;
  total_price: number;
  daily_hp_amount: number;
  progress_pct: number;
  start_date: string;
  total_paid: number;
  remaining: number;
}

interface Expense {
  id: number;
  name: string;
  date: string;
  category: string;
  bike_plate?: string;
  amount: number;
}

interface Profit {
  profit: number;
  start: string;
  end: string;
  revenue: number;
  expenses: number;
  repair_costs: number;
  total_costs: number;
}

/**
 * Pairs target and collected with daily_target and today_total, the names that the riders of the
 * short call carry. The screens rely on the names in DayRider.
 */
export const bodaStandaloneDay = call<void, Day>('/boda/standalone/day', {
  for: 'day',
  names: { target: ['daily_target'], collected: ['today_total'] },
});
export const bodaStandaloneShort = call<void, Short>('/boda/standalone/short', { for: 'day' });

export const bodaStandaloneBalances = listCall<void, Balance>(
  '/boda/standalone/balances',
  'riders',
  {
    for: 'business',
  },
);
export const bodaStandaloneStatement = call<{ rider_id: number }, Statement>(
  '/boda/standalone/statement',
  {
    for: 'business',
  },
);
/**
 * Uses call rather than listCall, because total_active would be lost if only the list came
 * through.
 */
export const bodaStandaloneAdvances = call<void, { total_active: number; advances: Advance[] }>(
  '/boda/standalone/advances',
  { for: 'business' },
);

/**
 * Takes no rider id, so unlike the call behind the shared rider form it has no way to say which
 * existing rider is meant.
 */
export const bodaStandaloneRiderSave = call<{
  name: string;
  phone: string;
  bike_plate: string;
  daily_target: number;
}>('/boda/standalone/rider/save', { for: 'business' });
export const bodaStandaloneGuarantors = listCall<void, Guarantor>(
  '/boda/standalone/guarantors',
  'guarantors',
  { for: 'business' },
);
export const bodaStandaloneRidersExited = listCall<
  void,
  { id: number; name: string; phone?: string }
>('/boda/standalone/riders/exited', 'riders', { for: 'business' });

export const bodaStandaloneMessages = listCall<void, Message>(
  '/boda/standalone/messages',
  'messages',
  {
    for: 'day',
  },
);
export const bodaStandaloneTemplates = listCall<void, Template>(
  '/boda/standalone/templates',
  'templates',
  {
    for: 'day',
  },
);
export const bodaStandaloneMessageSend = call<{ rider_id: number; body: string }>(
  '/boda/standalone/message/send',
  { for: 'day' },
);

/**
 * Names no right of its own, as do the saves for repairs and incidents. Its answer is a plain list
 * that three bike screens share.
 */
export const bodaStandaloneBikes = listCall<void, Bike>('/boda/standalone/bikes', 'bikes');
export const bodaStandaloneBikeModels = listCall<void, { id: number; name: string }>(
  '/boda/standalone/bike/models',
  'models',
  { for: 'business' },
);
/**
 * One address for three jobs, told apart by the fields: plate, model_id and purchase_price add a
 * bike, bike_id with rider_id hands it over or takes it back, and bike_id with status changes what
 * it does. The plate goes along each time, and the answer's plate is used in the message after
 * adding.
 */
export const bodaStandaloneBikeSave = call<NewBike | BikeChange, { plate: string }>(
  '/boda/standalone/bike/save',
  { for: 'day', once: true },
);
/**
 * The two counts arrive ready made, so the screen need not work out from the dates what has
 * expired.
 */
export const bodaStandaloneDocuments = call<
  void,
  { documents: Paper[]; expired: number; expiring: number }
>('/boda/standalone/documents', { for: 'day' });

export const bodaStandaloneRepairs = call<
  void,
  { repairs: Repair[]; total_cost: number; count: number }
>('/boda/standalone/repairs', { for: 'business' });
export const bodaStandaloneRepairSave = call<{
  bike_id: number;
  description: string;
  cost: number;
  mechanic: string;
}>('/boda/standalone/repair/save');
export const bodaStandaloneIncidentSave = call<{
  bike_id: number;
  rider_id: number;
  incident_type: string;
  description: string;
  cost: number;
}>('/boda/standalone/incident/save');

export const bodaStandaloneHp = listCall<void, Agreement>('/boda/standalone/hp', 'agreements', {
  for: 'business',
});

export const bodaStandaloneExpenses = call<
  void,
  { expenses: Expense[]; total: number; count: number }
>('/boda/standalone/expenses', { for: 'business' });
/**
 * Asks for less than the list of expenses does: the day right is enough to record one, while
 * reading them takes the business right.
 */
export const bodaStandaloneExpenseSave = call<{ name: string; amount: number; category: string }>(
  '/boda/standalone/expense/save',
  { for: 'day' },
);
export const bodaStandaloneAudit = listCall<
  void,
  { id: number; model: string; message: string; date: string }
>('/boda/standalone/audit', 'entries', { for: 'business' });
export const bodaStandaloneProfit = call<void, Profit>('/boda/standalone/profit', {
  for: 'business',
});
