/*
 * Describes what the customer, message, quote, credit account, delivery zone and profile screens
 * exchange with the server, and builds a typed request for each read or save. The lists take no
 * argument, while the saves take an entry whose shape can differ from the record that is read.
 * Screens pass these objects to `useLoad`, `useSave` or a form. Some saves carry `for:
 * 'business'`, which screens read to decide whether to offer the action.
 */
import { call, listCall } from '../../../api/call';

export interface Customer {
  id: number;
  name: string;
  phone?: string;
  total_bookings?: number;
  total_spend?: number;
  last_booking_date?: string;
  bookings?: {
    item: string;
    quantity: number;
    out_date?: string;
    return_date?: string;
    amount?: number;
  }[];
  /** The yard's standalone app reads these. */
  hire_count?: number;
  lifetime_spend?: number;
  total_shortfall?: number;
  late_returns?: number;
}

interface MessageEntry {
  customer_name: string;
  customer_phone: string;
  channel: 'sms' | 'whatsapp';
  template: string;
  body: string;
}

/** What an event would cost, before anything is booked. */
export interface Quote {
  id: number;
  customer_name: string;
  phone?: string;
  event_date?: string;
  status: string;
  total_amount?: number;
  deposit_amount?: number;
}

interface QuoteLine {
  item_id: number;
  quantity: number;
  days: number;
}

export interface QuoteEntry {
  customer_name: string;
  phone: string;
  event_date: string;
  event_type: string;
  lines: QuoteLine[];
}

/** A company that hires on credit. */
export interface Account {
  id: number;
  name: string;
  contact_name?: string;
  contact_phone?: string;
  credit_limit?: number;
  /**
   * May exceed `credit_limit`: the accounts screen caps the share at 100 and the available sum at
   * zero.
   */
  credit_used?: number;
  payment_terms_days?: number;
}

export interface Zone {
  id: number;
  name?: string;
  base_fee?: number;
  /** In words: "0-10 km". */
  km_range?: string;
  active?: boolean;
}

/**
 * A record's `id` goes out as `zone_id`. Adding a zone leaves it out, and switching an existing
 * zone on or off sends it.
 */
export interface ZoneEntry extends Omit<Zone, 'id'> {
  zone_id?: number;
}

export interface Profile {
  business_name?: string;
  owner_name?: string;
  owner_phone?: string;
  city?: string;
}

/**
 * The two sums are named for 'business' here, and the customers screen also checks that key with
 * `may` before it prints `total_spend`.
 */
export const equipmentCustomers = listCall<void, Customer>('/equipment/customers', 'customers', {
  only: { business: ['total_spend', 'lifetime_spend'] },
});
export const equipmentMessage = call<MessageEntry>('/equipment/message');

export const equipmentQuotes = listCall<void, Quote>('/equipment/quotes', 'quotes');
export const equipmentQuote = call<QuoteEntry>('/equipment/quote');

export const equipmentAccounts = listCall<void, Account>('/equipment/corporate', 'accounts');
/**
 * `credit_used` is read but has no place in the entry, and without an `id` the entry names no
 * existing account.
 */
export const equipmentAccountSave = call<Omit<Account, 'id' | 'credit_used'>>(
  '/equipment/corporate/save',
  { for: 'business' },
);

export const equipmentZones = listCall<void, Zone>('/equipment/zones', 'zones');
export const equipmentZoneSave = call<ZoneEntry>('/equipment/zone/save', { for: 'business' });

export const equipmentProfile = call<void, Profile>('/equipment/profile');
export const equipmentProfileSave = call<Profile>('/equipment/profile/save', {
  for: 'business',
  once: true,
});
