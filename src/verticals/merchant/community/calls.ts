import { communityCall } from './client';

/** The business as members of the network see it. */
export interface Profile {
  id: number;
  name: string;
  category?: Category;
  phone?: string;
  email?: string;
  is_online_only?: boolean;
  address_text?: string;
  hours?: string;
  /** Only the demo keeps it. */
  about?: string;
  /** "approved" once the directory has checked the business. */
  state: string;
  /** Members can find it. */
  is_listed: boolean;
  qr_payload?: string;
  photo_count?: number;
  live_offer_count?: number;
  verified_on?: string;
  verification_claim?: string;
}

interface Category {
  id: number;
  name: string;
  icon?: string;
}

interface ProfileEntry {
  name: string;
  phone: string;
  email?: string;
  address_text: string;
  hours: string;
  is_online_only: boolean;
  /** These two only in the demo: the directory takes neither. */
  category?: Category;
  about?: string;
}

export const communityProfile = communityCall<void, { profile: Profile }>('profile');
export const communityProfileSave = communityCall<ProfileEntry, { profile: Profile }>('profile', {
  once: true,
});
export const communityCategories = communityCall<void, { categories: Category[] }>('categories', {
  live: false,
});
export const communityQr = communityCall<void, CounterCode>('qr');

/** What members scan at the counter. */
export interface CounterCode {
  qr_payload: string;
  business_name: string;
  /** The code as a picture, and as a card to print. */
  png_base64?: string;
  pdf_base64?: string;
}

/** Something that the business sells, with its price in shillings. */
export interface Item {
  id: number;
  name: string;
  price: number;
  description?: string;
  /** Only exactly false means archived. */
  active?: boolean;
}

export interface ItemEntry {
  item_id?: number;
  name: string;
  price: number;
  description: string;
}

export const communityItems = communityCall<void, { items: Item[] }>('items', { action: 'list' });
export const communityItemCreate = communityCall<ItemEntry, { item: Item }>('items', {
  action: 'create',
});
export const communityItemUpdate = communityCall<ItemEntry, { item: Item }>('items', {
  action: 'update',
  once: true,
});
export const communityItemArchive = communityCall<{ item_id: number }>('items', {
  action: 'archive',
  once: true,
});

/** A discount in shillings on one item, which a member unlocks with diamonds. */
export interface Offer {
  id: number;
  item_id: number;
  item_name: string;
  item_price?: number;
  member_price?: number;
  discount_amount_kes: number;
  diamond_cost: number;
  /** "live", "paused", or anything else once it is over. */
  state: string;
  /** 0 for no limit. */
  max_redemptions?: number;
  redemption_count?: number;
  ends_at?: string;
}

export type OfferEntry = Pick<
  Offer,
  'item_id' | 'discount_amount_kes' | 'diamond_cost' | 'max_redemptions' | 'ends_at'
>;

export const communityOffers = communityCall<void, { offers: Offer[] }>('offers', {
  action: 'list',
});
export const communityOfferCreate = communityCall<OfferEntry, { offer: Offer }>('offers', {
  action: 'create',
});
export const communityOfferUpdate = communityCall<
  { offer_id: number; state?: 'live' | 'paused' } & Partial<OfferEntry>,
  { offer: Offer }
>('offers/update', { live: false, once: true });

/** A member paid diamonds for an offer, and the shop owes the discount. */
export interface Redemption {
  id: number;
  member_name: string;
  item_name: string;
  diamonds_spent: number;
  /** The discount, in shillings. */
  shillings_saved: number;
  date: string;
  is_first_visit?: boolean;
  /** The shop has noted that it gave the discount. */
  honoured?: boolean;
}

interface Week {
  redemption_count: number;
  shillings_given: number;
  new_customers: number;
  returning_customers: number;
}

export const communityRedemptions = communityCall<void, { redemptions: Redemption[] }>(
  'redemptions',
);
export const communityHonour = communityCall<{ redemption_id: number }>('redemptions/honour', {
  live: false,
  once: true,
});
export const communityWeek = communityCall<void, Week>('weekly', { for: 'business' });

/** What the network owes the shop for the discounts that it gave, in US dollars. */
export interface Wallet {
  balance_usd: number;
  total_accrued_usd: number;
  total_withdrawn_usd: number;
  /** Where withdrawals go. */
  mpesa_phone?: string;
}

export interface Transaction {
  id: number;
  /** "accrual" for a refunded discount, "withdrawal", or anything else for an adjustment. */
  type: string;
  /** Negative for money that leaves the wallet. */
  amount_usd: number;
  date: string;
  /** "paid", "pending", or anything else when it failed. */
  state: string;
  /** The M-Pesa fee, which the network pays. */
  fee_absorbed_usd?: number;
}

export const communityWallet = communityCall<void, Wallet>('wallet');
export const communityTransactions = communityCall<void, { transactions: Transaction[] }>(
  'wallet/transactions',
  { live: false },
);
export const communityWithdraw = communityCall<
  { amount: number; phone?: string },
  { txn_id?: number; state?: string }
>('wallet/withdraw');

export interface Notification {
  id: number;
  /** What it is about, and so what it opens. */
  kind: string;
  title: string;
  body: string;
  date: string;
  read?: boolean;
}

export const communityNotifications = communityCall<void, { notifications: Notification[] }>(
  'notifications',
  { live: false },
);
export const communityNotificationsRead = communityCall('notifications/read', {
  live: false,
  once: true,
});
