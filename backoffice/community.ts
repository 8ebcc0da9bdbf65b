import type { Person } from '../src/core/staff';
import { dayOf } from '../src/kit/format';
import * as calls from '../src/verticals/merchant/community/calls';
import { CARD } from './communityCard';
import {
  type Answered,
  at,
  byId,
  day,
  nextId,
  on,
  Refused,
  refuse,
  startOf,
  sum,
  table,
} from './practice';

/** Connects the practice shop to its listing: type it under "Connect listing". */
export const COMMUNITY_CODE = 'njeri-2741';

/** What members scan at its counter. */
const CODE = 'NJERI-4821';

const SHILLINGS_PER_DOLLAR = 130;

/** What the shop offers to members, what they took, and what the shop got back for it. */
function openCampaign() {
  const items: calls.Item[] = [
    ...table<calls.Item>()(`
      id | name              | price | description
      1  | Chicken and chips | 650   | Quarter chicken, chips and kachumbari.
      2  | Beef pilau        | 450   | With kachumbari and a banana.
      3  | Chapati and beans | 220   |
    `),
    { id: 4, name: 'Passion juice', price: 150, active: false },
  ];
  const offers = table<calls.OfferEntry & { id: number; state: string }>()(`
    id | item_id | diamond_cost | discount_amount_kes | state  | max_redemptions
    1  | 1       | 50           | 65                  | live   |
    2  | 2       | 30           | 39                  | live   | 200
    3  | 3       | 20           | 26                  | paused |
  `).map(offer => ({ ...offer, ends_at: offer.id === 2 ? day(-3) : undefined }));

  const redemptions = (
    [
      ['Achieng O.', 1, at(1, '19:40')],
      ['Juma K.', 2, at(1, '13:05')],
      ['Wairimu N.', 1, at(2, '19:20')],
      ['Mutiso P.', 3, at(3, '12:40')],
      ['Achieng O.', 1, at(9, '12:55')],
      ['Mutiso P.', 2, at(12, '13:10')],
      ['Achieng O.', 1, at(17, '18:30')],
    ] as const
  ).map(([member_name, offer_id, date], i, all) => {
    const offer = byId(offers, offer_id);
    return {
      id: i + 1,
      offer_id,
      member_name,
      item_name: byId(items, offer.item_id).name,
      diamonds_spent: offer.diamond_cost,
      shillings_saved: offer.discount_amount_kes,
      date,
      is_first_visit: !all.slice(i + 1).some(([earlier]) => earlier === member_name),
    };
  });

  /** An offer as members see it, with the name and the price that its item has today. */
  const shown = (offer: (typeof offers)[number]): calls.Offer => {
    const { name, price } = byId(items, offer.item_id);
    return {
      ...offer,
      item_name: name,
      item_price: price,
      member_price: price - offer.discount_amount_kes,
      redemption_count: redemptions.filter(one => one.offer_id === offer.id).length,
    };
  };

  /** Every discount comes back to the shop. */
  const accrued = sum(redemptions, one => one.shillings_saved) / SHILLINGS_PER_DOLLAR;
  const withdrawals = [1];
  const wallet = () => {
    const withdrawn = sum(withdrawals, one => one);
    return {
      balance_usd: accrued - withdrawn,
      total_accrued_usd: accrued,
      total_withdrawn_usd: withdrawn,
    };
  };
  return { items, offers, redemptions, shown, withdrawals, wallet };
}

/** The shop as the directory lists it. */
function openListing(campaign: ReturnType<typeof openCampaign>) {
  const { items, offers, redemptions, shown, withdrawals, wallet } = campaign;
  let record = {
    name: 'Mama Njeri Shop',
    phone: '+254 700 000 001',
    email: 'njeri@shop.example',
    is_online_only: false,
    address_text: 'Naivasha Road, Kawangware',
    hours: 'Daily 7:00–21:00',
  };
  const profile = () => {
    const live_offer_count = offers.filter(offer => offer.state === 'live').length;
    return {
      ...record,
      id: 1,
      category: { id: 2, name: 'Food & Restaurant' },
      qr_payload: CODE,
      state: 'approved',
      photo_count: 3,
      live_offer_count,
      is_listed: live_offer_count > 0,
      verified_on: day(40),
      verification_claim: 'This business exists and was checked in person.',
    };
  };

  const checked = (entry: calls.OfferEntry) => {
    const item = items.find(one => one.id === entry.item_id) ?? refuse('item_not_found');
    if (!(entry.discount_amount_kes > 0)) refuse('discount_invalid');
    if (entry.discount_amount_kes >= item.price) refuse('discount_exceeds_price');
    if (!(entry.diamond_cost > 0)) refuse('diamond_cost_invalid');
    return entry;
  };

  return [
    on(calls.communityProfileSave, entry => {
      record = { ...record, ...entry };
      return { profile: profile() };
    }),
    on(calls.communityQr, () => ({
      qr_payload: CODE,
      business_name: record.name,
      ...CARD,
    })),

    on(calls.communityItems, () => ({ items })),
    on(calls.communityItemCreate, entry => {
      const item = { id: nextId(items), ...entry };
      items.push(item);
      return { item };
    }),
    on(calls.communityItemUpdate, ({ item_id, ...entry }) => ({
      item: Object.assign(byId(items, item_id), entry),
    })),
    on(calls.communityItemArchive, ({ item_id }) => {
      byId(items, item_id).active = false;
      return { items };
    }),

    on(calls.communityOffers, () => ({ offers: offers.map(shown) })),
    on(calls.communityOfferCreate, entry => {
      const offer = { ...checked(entry), id: nextId(offers), ends_at: undefined, state: 'live' };
      offers.push(offer);
      return { offer: shown(offer) };
    }),
    on(calls.communityOfferUpdate, ({ offer_id, ...entry }) => ({
      offer: shown(Object.assign(byId(offers, offer_id), checked(entry))),
    })),

    on(calls.communityRedemptions, () => ({ redemptions })),
    on(calls.communityWeek, () => {
      const week = redemptions.filter(one => dayOf(new Date(one.date)) >= startOf('week'));
      const first = week.filter(one => one.is_first_visit).length;
      return {
        redemption_count: week.length,
        shillings_given: sum(week, one => one.shillings_saved),
        new_customers: first,
        returning_customers: week.length - first,
      };
    }),

    on(calls.communityWallet, () => ({ ...wallet(), mpesa_phone: record.phone })),
    on(calls.communityWithdraw, ({ amount }) => {
      if (!(amount > 0)) refuse('amount_invalid');
      if (amount > wallet().balance_usd + 0.001) refuse('insufficient_balance');
      return { txn_id: withdrawals.push(amount), state: 'pending' };
    }),
  ];
}

/** The practice community directory: a server of its own, with its own way to say who asks. */
export function openCommunity() {
  const answers = openListing(openCampaign());
  const answer = (path: string, params: Record<string, unknown>, token?: string): Answered => {
    const { action, ...rest } = params;
    const wanted = [path, action].filter(Boolean).join(' ');
    const handler = answers.find(one => one.path === wanted);
    if (!handler) return { status: 404, body: { error: { message: `Unknown path: ${wanted}` } } };
    if (token !== COMMUNITY_CODE)
      return {
        status: 200,
        body: { error: { message: 'Access denied', data: { name: 'AccessDenied' } } },
      };
    try {
      return { status: 200, body: { result: handler.run(rest as never, {} as Person) } };
    } catch (error) {
      if (!(error instanceof Refused)) throw error;
      return { status: 200, body: { result: { error: error.message } } };
    }
  };
  return { answer };
}
