/*
 * Types the courier data and binds each request to its server path. `call` takes the request body
 * and the answer as type parameters and gives back a function that screens hand to useLoad for
 * reading or useSave for writing, and that tests call directly. The options tell through `for` who
 * may make a call, and through `reference` which body field identifies a request. Parcel is the
 * common core that Placed, Priced and ParcelDetail extend, so a list's type shows which fields its
 * answer brings.
 */
import { call } from '../../api/call';

/** Parcels, who carries them, and the cash on delivery (COD). Amounts are KSh. */

/** As they stand on the board. */
export const STATES = ['received', 'dispatched', 'in_transit', 'delivered', 'failed'] as const;
/**
 * Wider than STATES: a parcel can also be 'returned' or 'void', but the board has no column for
 * these. A state added to STATES gets its tile and its column at once.
 */
export type State = (typeof STATES)[number] | 'returned' | 'void';

export const REASONS = {
  not_home: 'Not Home',
  wrong_address: 'Wrong Address',
  refused: 'Refused',
  phone_off: 'Phone Off',
  other: 'Other',
};
/**
 * Taken from the keys above, so a new reason needs only an entry there. The key travels to the
 * server, the text is for people: phone_off reads 'Phone Off'.
 */
export type FailReason = keyof typeof REASONS;

/** What every list tells of a parcel. */
export interface Parcel {
  id: number;
  tracking_number: string;
  state: State;
  receiver_name: string;
  /** The rider's name. */
  rider?: string;
  /** What the rider collects from the receiver; 0 for nothing. */
  cod_amount: number;
  description?: string;
  promised_by?: string;
}

interface Placed extends Parcel {
  /** The zone's name. */
  zone?: string;
}

interface Priced extends Placed {
  delivery_fee: number;
  /** When it was taken in, in UTC, also without a zone mark. */
  time?: string;
}

/**
 * Drops `time`, because the detail answer brings a `history` in which each event can have its own.
 */
interface ParcelDetail extends Omit<Priced, 'time'> {
  sender: string;
  receiver_phone: string;
  destination: string;
  service: string;
  fail_reason?: FailReason;
}

export interface Rider {
  id: number;
  name: string;
  phone: string;
}

export interface Sender {
  id: number;
  name: string;
  phone: string;
  account_type: 'cash' | 'account';
}

export interface Zone {
  id: number;
  name: string;
  base_fee: number;
}

export interface Service {
  id: number;
  name: string;
  /** Promised within so many hours. */
  sla_hours: number;
  price_multiplier: number;
}

export const courierRiders = call<void, { riders: Rider[] }>('/courier/riders');
export const courierSenders = call<void, { senders: Sender[] }>('/courier/senders');
export const courierZones = call<void, { zones: Zone[] }>('/courier/zones');
export const courierServices = call<void, { services: Service[] }>('/courier/services');

export interface ParcelEntry {
  sender_id: number;
  receiver_name: string;
  receiver_phone: string;
  destination: string;
  zone_id: number;
  service_id: number;
  /**
   * 0 when nothing is to be collected; a field left empty on the form goes out as 0.
   */
  cod_amount: number;
  description: string;
  paid_method: 'cash';
  /**
   * Optional for the caller. A recorded parcel goes out with one that starts with the prefix given
   * below, 'cl-'.
   */
  client_ref?: string;
}

export const courierRecord = call<ParcelEntry, { tracking_number: string }>('/courier/parcel', {
  reference: 'client_ref',
  prefix: 'cl',
});
/**
 * The answer has no account_type, so a sender just added is known by id, name and phone alone.
 */
export const courierAddSender = call<{ name: string; phone: string }, Omit<Sender, 'account_type'>>(
  '/courier/sender/create',
);
/** Leaves the id out for a new one. */
export const courierSaveZone = call<{ id?: number; name: string; base_fee: number }>(
  '/courier/zone/save',
  { for: 'business' },
);
export const courierSaveService = call<Omit<Service, 'id'> & { id?: number }>(
  '/courier/service/save',
  { for: 'business' },
);

/**
 * On the dashboard the four states add up to `total`: 5 delivered, 1 failed, 2 in transit and 4
 * received make 12.
 */
interface DayCounts {
  total: number;
  delivered: number;
  failed: number;
  in_transit: number;
  received: number;
}

export const courierToday = call<void, { parcels: Priced[]; counts: DayCounts }>(
  '/courier/parcels/today',
);
export const courierDashboard = call<
  void,
  {
    stats: DayCounts & {
      revenue: number;
      cod_outstanding: number;
      /** None before the first delivery. */
      on_time_pct?: number;
    };
    /** Parcels that wait for dispatch. */
    queue: number;
    alerts: { type?: string; message: string }[];
  }
>('/courier/dashboard', { for: 'day' });

/**
 * Both maps are partial. A state may be absent from either, so readers must fall back to an empty
 * list or 0.
 */
export const courierBoard = call<
  void,
  { by_state: Partial<Record<State, Priced[]>>; counts: Partial<Record<State, number>> }
>('/courier/board');
export const courierDispatch = call<
  { parcel_ids: number[]; rider_id: number },
  { dispatched_count: number; rider_name: string }
>('/courier/dispatch', { once: true });
export const courierParcel = call<
  { parcel_id: number },
  { parcel: ParcelDetail; history: { event: string; time?: string }[] }
>('/courier/parcel/detail');
export const courierOverdue = call<void, { parcels: Placed[] }>('/courier/overdue');
export const courierFailed = call<void, { parcels: (Parcel & { fail_reason?: FailReason })[] }>(
  '/courier/failed',
);

/** What the server answers for the rider who is signed in. */
export const courierMyDeliveries = call<
  void,
  {
    parcels: (Placed & { destination: string })[];
    counts: Pick<DayCounts, 'total' | 'delivered' | 'failed'> & { remaining: number };
  }
>('/courier/my/deliveries');
export const courierMyCod = call<
  void,
  {
    total_outstanding: number;
    parcels_with_cod: Pick<Parcel, 'id' | 'tracking_number' | 'receiver_name' | 'cod_amount'>[];
  }
>('/courier/my/cod');
export const courierMyEarnings = call<
  void,
  { total: number; deliveries_count: number; rate?: number }
>('/courier/my/earnings');
export const courierDeliver = call<{
  parcel_id: number;
  pod_receiver_confirm: string;
  client_ref?: string;
}>('/courier/deliver', { reference: 'client_ref', prefix: 'del' });
export const courierFail = call<{
  parcel_id: number;
  fail_reason: FailReason;
  fail_note: string;
}>('/courier/fail', { once: true });

/**
 * What this rider should hand in. The handover screen subtracts the counted cash from it to show
 * the variance before anything is saved.
 */
export const courierExpected = call<{ rider_id: number }, { expected: number }>(
  '/courier/rider/expected',
  { for: 'day' },
);

/**
 * One body for handover and settlement, which go to different paths with their own reference
 * prefixes.
 */
export interface CashEntry {
  rider_id: number;
  amount: number;
  method: 'cash' | 'mpesa';
  client_ref?: string;
}

/** Answers what was missing; below 0 when it was too much. */
export const courierHandover = call<CashEntry, { variance: number }>('/courier/handover', {
  for: 'day',
  reference: 'client_ref',
  prefix: 'ho',
});
/**
 * Has no answer type, so the message after settling uses what was sent and what the list already
 * holds.
 */
export const courierSettle = call<CashEntry>('/courier/settle', {
  for: 'day',
  reference: 'client_ref',
  prefix: 'settle',
});

/**
 * `total` is the same sum as cod_outstanding on the dashboard and `variance` in the
 * reconciliation.
 */
export const courierOwed = call<
  void,
  { riders: { id: number; name: string; amount: number }[]; total: number }
>('/courier/owed', { for: 'day' });

export interface RiderCod {
  id: number;
  name: string;
  /** On all that he had with him today, and on what came back. */
  dispatched_cod: number;
  returned_cod: number;
  /** What receivers have paid him. */
  expected: number;
  /**
   * Taken off `expected` to give the variance: 5,000 expected and 4,800 handed over leave 200
   * missing.
   */
  handed_over: number;
  variance: number;
}

/**
 * Holds for the whole day what RiderCod holds for one rider; here too the variance is
 * total_expected less total_handed.
 */
export const courierCodRecon = call<
  void,
  {
    riders: RiderCod[];
    total_dispatched: number;
    total_returned: number;
    total_expected: number;
    total_handed: number;
    variance: number;
  }
>('/courier/cod-recon', { for: 'business' });

export const courierMoney = call<
  void,
  {
    total: number;
    /**
     * Either part may be missing and then counts as 0; together they make `total`.
     */
    by_method: { cash?: number; mpesa?: number };
    owed: number;
    /**
     * The same figure as `revenue` in the dashboard's stats.
     */
    delivery_fees: number;
    cod_collected: number;
    by_rider: { id: number; name: string; deliveries: number; fees: number; cod: number }[];
  }
>('/courier/money', { for: 'day' });
export const courierPerformance = call<
  void,
  { on_time_pct: number; failed_pct: number; total_delivered: number; total_failed: number }
>('/courier/performance', { for: 'business' });
export const courierProfit = call<
  void,
  {
    delivery_fees: number;
    /**
     * Equals the `total` of courierByZone, whose shares add up to it.
     */
    revenue: number;
    rider_pay: number;
    expenses: number;
    net_profit: number;
    margin_pct: number;
  }
>('/courier/pnl', { for: 'business' });

export interface Share {
  id: number;
  name: string;
  parcels: number;
  /** In percent. */
  share_pct: number;
  revenue: number;
}

export const courierBySender = call<void, { senders: Share[]; total: number }>(
  '/courier/revenue/sender',
  { for: 'business' },
);
export const courierByZone = call<void, { zones: Share[]; total: number }>(
  '/courier/revenue/zone',
  { for: 'business' },
);
