/*
 * Declares the records and server calls that the counter screens share. A screen loads a list,
 * builds an entry of the matching type and sends it through a save call. Calls made with listCall
 * give the screens a plain array, while waterAccounts keeps its whole object because the total is
 * needed beside the rows. Some calls also carry a "for" value, which a screen can test before it
 * offers the action.
 */
import { call, listCall } from '../../../api/call';

export interface Customer {
  id: number;
  name: string;
  phone?: string;
  customer_type: string;
  status: string;
  route?: string;
  /** What they owe. */
  account_balance: number;
  /** The server may keep these to itself, and takes them all the same. */
  address?: string;
  landmark?: string;
  notes?: string;
  payment_terms?: string;
  delivery_day?: string;
  is_account?: boolean;
}

export interface Product {
  id: number;
  name: string;
  /**
   * May be missing, which differs from 0: the screens leave out a missing price but show a price
   * of 0.
   */
  price?: number;
  product_type: string;
  is_delivery?: boolean;
  description?: string;
  sequence?: number;
  active?: boolean;
}

export interface Package {
  id: number;
  customer_name: string;
  product_name: string;
  /**
   * Shown against total_quantity, as in "12 / 20 remaining".
   */
  remaining: number;
  total_quantity: number;
  price_paid: number;
  status: string;
}

export interface Account {
  id: number;
  name: string;
  phone?: string;
  account_balance: number;
  aging_current: number;
  aging_30: number;
  aging_60: number;
  aging_90plus: number;
  total_billed: number;
  total_paid: number;
  last_delivery?: string;
  last_payment?: string;
}

export interface Limit {
  id: number;
  name: string;
  /** 0 means no limit. */
  credit_limit?: number;
  account_balance: number;
  over_limit?: boolean;
}

export type PaymentMethod = 'cash' | 'mpesa';

/**
 * Serves two screens that fill different parts: the counter sale sends on_account, while the
 * refill sends payment_status, payment_method and container_source.
 */
export interface SaleEntry {
  /** Left out for somebody who walked in. */
  customer_id?: number;
  product_id: number;
  quantity: number;
  on_account?: boolean;
  payment_status?: 'paid';
  payment_method?: PaymentMethod;
  container_source?: 'own' | 'station';
}

export const waterCustomers = listCall<void, Customer>('/water/customers', 'customers');
export const waterProducts = listCall<void, Product>('/water/products', 'products');

/** The server prices the sale; what a prepaid package pays for costs nothing more. */
export const waterSell = call<SaleEntry, { amount?: number }>('/water/sell');

/**
 * Apart from the id and the name, each field may be left out, so the credit limit form can send
 * just its own value through the same call. The customers screen sends customer_id 0 for somebody
 * new.
 */
export const waterCustomerSave = call<
  Partial<Omit<Customer, 'id' | 'account_balance'>> & {
    customer_id: number;
    name: string;
    credit_limit?: number;
  }
>('/water/customer/save');
/**
 * A product_id of 0 goes out for a new product.
 */
export const waterProductSave = call<Omit<Product, 'id'> & { product_id: number }>(
  '/water/product/save',
  { for: 'business' },
);

export const waterAccounts = call<void, { accounts: Account[]; total_owing: number }>(
  '/water/accounts',
  { for: 'day' },
);
export const waterPayment = call<
  { customer_id: number; amount: number; method: PaymentMethod; reference: string },
  { new_balance?: number }
>('/water/payment', { for: 'day' });

export const waterPrepaid = listCall<void, Package>('/water/prepaid/list', 'packages');
export const waterPrepaidSave = call<{
  customer_id: number;
  product_id: number;
  total_quantity: number;
  price_paid: number;
}>('/water/prepaid/save');

export const waterLimits = listCall<void, Limit>('/water/customers/overlimit', 'customers');

/**
 * Which optional field goes along depends on recipient_type: customer_id for 'customer', route for
 * 'route', and neither for 'all'.
 */
export const waterMessage = call<
  {
    recipient_type: 'customer' | 'route' | 'all';
    template: string;
    customer_id?: number;
    route?: string;
  },
  { sent_count: number; template: string }
>('/water/message/send');
