import { call, listCall } from '../../../api/call';
import type { Span } from '../periods';

/** Where the milk goes, and the money for it. */

export interface Buyer {
  id: number;
  name: string;
  price_per_litre: number;
  payment_terms: string;
  contact_phone?: string;
  delivery_type: string;
  total_litres_delivered?: number;
  /** Below 0 for one who has paid ahead. */
  outstanding_balance?: number;
}

/** The dairy's standalone app knows price and phone by other names. */
interface ListedBuyer extends Buyer {
  location?: string;
  phone?: string;
  rate_per_litre?: number;
  status?: string;
}

interface BuyerEntry
  extends Pick<Buyer, 'name' | 'price_per_litre' | 'payment_terms' | 'delivery_type'> {
  /** 0 for a new buyer. */
  buyer_id: number;
  contact_phone: string;
}

export const dairyBuyers = listCall<void, ListedBuyer>('/dairy/buyers', 'buyers');
export const dairyBuyerSave = call<BuyerEntry>('/dairy/buyer/save');

interface DeliveryEntry {
  buyer_id: number;
  litres: number;
  vehicle_reg: string;
  driver_name: string;
  notes: string;
}

export const dairyDeliver = call<
  DeliveryEntry,
  { buyer_name: string; litres: number; invoice_amount?: number }
>('/dairy/buyer/deliver');

export const dairyBuyerPayment = call<
  { buyer_id: number; amount: number; method: string; reference: string },
  { buyer: string; amount: number; method: string }
>('/dairy/buyer/payment', { for: 'day' });

/** What a buyer owes, by how late it is. */
interface AgedBuyer {
  buyer_id: number;
  buyer_name: string;
  total_outstanding: number;
  payment_terms: string;
  current?: number;
  '1_7_days'?: number;
  '8_14_days'?: number;
  '15_30_days'?: number;
  over_30_days?: number;
}

export const dairyAging = call<
  void,
  { grand_total: number; buyer_count: number; buyers: AgedBuyer[] }
>('/dairy/buyer/aging', { for: 'day' });

interface Reconciliation extends Span {
  total_collected: number;
  total_sold: number;
  total_rejected: number;
  total_loss: number;
  /** In percent. */
  loss_pct: number;
  routes: { route: string; collected: number; sold: number; loss: number }[];
}

/** Without days the server chooses them. */
export const dairyReconciliation = call<Partial<Span>, Reconciliation>('/dairy/reconciliation', {
  for: 'business',
});
