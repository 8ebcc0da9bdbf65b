import { communityCall } from './client';

/** The business as members of the network see it. */
export interface Profile {
  id: number;
  name: string;
  category?: { id: number; name: string };
  phone?: string;
  email?: string;
  is_online_only?: boolean;
  address_text?: string;
  hours?: string;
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

interface ProfileEntry {
  name: string;
  phone: string;
  email?: string;
  address_text: string;
  hours: string;
  is_online_only: boolean;
}

export const communityProfile = communityCall<void, { profile: Profile }>('profile');
export const communityProfileSave = communityCall<ProfileEntry, { profile: Profile }>('profile', {
  once: true,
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
/** A path of its own: a directory that can't change offers must never take a change for a new one. */
export const communityOfferUpdate = communityCall<
  OfferEntry & { offer_id: number },
  { offer: Offer }
>('offers/update', { once: true });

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
export const communityWeek = communityCall<void, Week>('weekly');

/** What the network owes the shop for the discounts that it gave, in US dollars. */
export interface Wallet {
  balance_usd: number;
  total_accrued_usd: number;
  total_withdrawn_usd: number;
  /** Where withdrawals go. */
  mpesa_phone?: string;
}

export const communityWallet = communityCall<void, Wallet>('wallet');
export const communityWithdraw = communityCall<
  { amount: number; phone?: string },
  { txn_id?: number; state?: string }
>('wallet/withdraw');
