/*
 * Declares the calls and shapes for delivery rounds, from issuing one to reconciling it, along
 * with failed deliveries and standing orders. A `round_id` identifies the round when an order is
 * added to it or its cash is handed in, while delivering and failing name only the `stop_id`.
 * Those two and the reconciliation carry `once`; the other calls do not.
 */
import { call, listCall } from '../../../api/call';
import type { PaymentMethod } from '../counter/calls';

export type StopStatus = 'pending' | 'delivered' | 'failed';

/**
 * The fields from `stops_total` down are repeated in the `only` list of `waterRounds`. A new field
 * about a round's progress or cash has to be added there too, or it will not be restricted like
 * the rest.
 */
export interface Round {
  round_id: number;
  rider_name: string;
  status: string;
  stops_total: number;
  delivered_count: number;
  failed_count: number;
  pending_count: number;
  total_litres: number;
  total_empties: number;
  /** What the rider should hand in. */
  total_cash: number;
  stops: {
    customer_name: string;
    product: string;
    qty_ordered: number;
    delivery_status: StopStatus;
    failure_reason?: string;
    empties: number;
  }[];
}

/** A stop as its rider sees it. */
export interface Stop {
  id: number;
  customer_name: string;
  phone?: string;
  address?: string;
  landmark?: string;
  notes?: string;
  is_adhoc?: boolean;
  product_name: string;
  quantity_ordered: number;
  empties_collected?: number;
  delivery_status?: StopStatus;
  quantity_delivered?: number;
  payment_status?: string;
  failure_reason?: string;
  reschedule?: boolean;
}

export interface MyRound {
  /** 0 when there is none today. */
  round_id: number;
  status: string;
  date: string;
  stops: Stop[];
  /**
   * May be missing, so check for it before reading the rates or the total.
   */
  pay?: {
    drops_today: number;
    rate_standard: number;
    adhoc_today: number;
    rate_adhoc: number;
    total_pay: number;
  };
}

/**
 * The names accompany the ids for display. Saving leaves the names out and sends the ids alone.
 */
export interface StandingOrder {
  id: number;
  customer_id: number;
  customer_name: string;
  product_id: number;
  product_name: string;
  quantity: number;
  frequency: string;
  delivery_day: string;
  active: boolean;
}

/** Who takes an order has to know which riders are out, and nothing of how they fare. */
export const waterRounds = listCall<void, Round>('/water/rounds/today', 'rounds', {
  only: {
    day: [
      'stops_total',
      'delivered_count',
      'failed_count',
      'pending_count',
      'total_litres',
      'total_empties',
      'total_cash',
      'stops',
    ],
  },
});
/**
 * The request holds the rider and the load but no stops; the answer tells how many stops came from
 * standing orders.
 */
export const waterIssue = call<
  { rider_id: number; items: { product_id: number; quantity: number }[] },
  { rider: string; stops_from_standing_orders: number }
>('/water/round/issue');

export const waterMyRound = call<void, MyRound>('/water/round/my');
/**
 * `payment_method` is optional whatever the status, so the compiler does not notice when a paid
 * stop is sent without one.
 */
export const waterDeliver = call<{
  stop_id: number;
  quantity_delivered: number;
  empties_collected: number;
  payment_status: 'paid' | 'account';
  payment_method?: PaymentMethod;
}>('/water/stop/deliver', { once: true });
export const waterFail = call<{ stop_id: number; failure_reason: string; reschedule: boolean }>(
  '/water/stop/fail',
  { once: true },
);

export const waterFailed = call<
  { date_from: string; date_to: string },
  {
    deliveries: {
      id: number;
      customer_name: string;
      rider_name: string;
      date: string;
      failure_reason: string;
      rescheduled: boolean;
    }[];
    count: number;
    patterns: { customer_name: string; most_common_reason: string; fail_count: number }[];
  }
>('/water/deliveries/failed', { for: 'day' });
/**
 * The customer can be given by id or by name and phone. All three are optional in the type, so the
 * calling form has to see that one way is filled in.
 */
export const waterAdHoc = call<
  {
    product_id: number;
    quantity: number;
    round_id: number;
    promised_time: string;
    customer_id?: number;
    customer_name?: string;
    customer_phone?: string;
  },
  { customer: string; quantity: number; product: string; rider: string; promised_time?: string }
>('/water/order/adhoc');

/**
 * `stock_returned` is typed as an empty tuple, so only an empty array compiles; sending items
 * would need a new type first. Cash and empties go in as counted, and both shortfalls come back in
 * the answer.
 */
export const waterReconcile = call<
  { round_id: number; cash_remitted: number; stock_returned: []; empties_returned: number },
  { rider?: string; cash_shortfall: number; empties_shortfall: number }
>('/water/round/reconcile', { for: 'day', once: true });
/**
 * The shortfall is what was expected less what was handed in: 1,000 expected and 1,050 remitted
 * gives -50.
 */
export const waterVariance = call<
  void,
  {
    rounds: {
      round_id: number;
      rider_name: string;
      status: string;
      expected_cash: number;
      actual_remitted: number;
      /** Below 0 when the rider paid over. */
      shortfall: number;
    }[];
    total_expected: number;
    total_remitted: number;
    total_shortfall: number;
  }
>('/water/variance/today', { for: 'day' });

export const waterOrders = listCall<void, StandingOrder>('/water/standing-orders', 'orders');
/**
 * The order's id travels as `order_id`, not `id`, so a loaded order cannot be sent back unchanged.
 * `active` is part of the request, which lets the same call switch an order on or off.
 */
export const waterOrderSave = call<
  Omit<StandingOrder, 'id' | 'customer_name' | 'product_name'> & { order_id: number }
>('/water/standing-order/save');
