import { call, listCall } from '../../api/call';
import { cents, daysBetween, humanize, join, today, toNumber } from '../../kit/format';
import { waysToPay } from '../../kit/pay';

/** What every slice of the workshop knows of an order. Money is in shillings, days are "YYYY-MM-DD". */

export interface OrderLine {
  id: number;
  order_number?: string;
  customer_name: string;
  description?: string;
  /** A key of `STAGES`; "measured" where there is none. */
  status?: string;
  /** The day that was promised; "False" when none was. */
  collection_date?: string;
}

export interface Order extends OrderLine {
  order_number: string;
  customer_phone?: string;
  status: string;
  quoted_price: number;
  deposit_amount?: number;
  /** What was paid after the deposit. */
  balance_paid?: number;
  /** "deposit" or "unpaid", as it was when the order came in. */
  payment_status: string;
  labour_cost: number;
  total_cost: number;
  margin: number;
  assigned_worker_name?: string;
  recorded_at?: string;
}

/** All that the signed-in person may see, or those of one status. */
export const tailorOrders = listCall<{ status?: string }, Order>('/tailor/order/list', 'orders');

/** For the reports on finished jobs. */
export const COLLECTED = { status: 'collected' };

/** All orders in short, for a business that also runs other kinds. */
export const tailorBoard = listCall<void, OrderLine>('/tailor/orders');

export const tailorMove = call<{ order_id: number; status: string }>('/tailor/order/update', {
  once: true,
});

/** Finished, and waiting for the customer. */
export const tailorReady = listCall<void, Order>('/tailor/ready', 'orders');

export interface Settings {
  business_name: string;
  location: string;
  /** Such as "7:00am - 6:00pm". */
  open_hours: string;
  /** Rates are by the hour. */
  labour_rate: number;
  overhead_rate: number;
  /** In percent of the price. */
  target_margin: number;
  /** So many jobs promised for one day are too many. */
  overload_threshold: number;
  deposit_rule_text: string;
  mpesa_paybill: string;
}

/** In a workshop that never set them. */
export const USUAL_RATE = 290;
export const USUAL_MARGIN = 35;

export const tailorSettings = call<void, Settings>('/tailor/settings');

export interface Material {
  id: number;
  name: string;
  /** For one `unit`. */
  cost?: number;
  unit?: string;
}

export const tailorMaterials = listCall<void, Material>('/tailor/materials', 'materials');

export type PaymentMethod = 'cash' | 'mpesa';

export const METHODS = waysToPay('cash', 'mpesa');

/** On the way through the workshop, in this order. An order that was handed over is "collected". */
export const STAGES = {
  measured: 'Measured',
  cutting: 'Cutting',
  sewing: 'Sewing',
  fitting: 'Fitting',
  ready: 'Ready',
};

export const stageLabel = (status = ''): string =>
  ({ ...STAGES, collected: 'Collected' })[status] ?? humanize(status);

/** Where a stage leads. Sewing may skip the fitting. */
export const MOVES: Record<string, (keyof typeof STAGES)[]> = {
  measured: ['cutting'],
  cutting: ['sewing'],
  sewing: ['fitting', 'ready'],
  fitting: ['ready'],
};

export const isOpen = ({ status }: Order) => status !== 'collected';

/** Below 0 when more was paid than the price. */
export const owedOn = (order: Partial<Order>) =>
  cents(
    toNumber(order.quoted_price) - toNumber(order.deposit_amount) - toNumber(order.balance_paid),
  );

/** The day that was promised, if any. */
export const promisedDay = ({ collection_date: day }: Partial<Order>) =>
  day && day !== 'False' ? day : undefined;

/** When it was taken in, as far as that is known. */
export const takenOn = (order: Order) => {
  const since = order.recorded_at || promisedDay(order);
  return since && since !== 'False' ? since : today();
};

/** Whole days since then. */
export const ageOf = (order: Order) => Math.max(0, daysBetween(takenOn(order), today()) || 0);

/** "T-104 · Grace Wambui" */
export const titleOf = ({ order_number, customer_name }: Partial<Order>) =>
  join(order_number, customer_name);

/** Orders to choose from. */
export const choicesIn = (orders: readonly Order[]) =>
  orders.map(order => ({
    value: order.id,
    label: titleOf(order),
    sub: join(order.description, order.customer_phone),
  }));
