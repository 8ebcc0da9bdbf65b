import type { Person } from '../src/core/staff';
import { dayOf } from '../src/kit/format';
import * as calls from '../src/verticals/merchant/community/calls';
import { CARD } from './communityCard';
import type { Answered } from './office';
import { at, byId, day, nextId, now, on, Refused, refuse, startOf, sum } from './practice';

/** Connects the practice shop to its listing: type it under "Connect listing". */
export const COMMUNITY_CODE = 'njeri-2741';

const SHILLINGS_PER_DOLLAR = 130;
const FEE = 29 / SHILLINGS_PER_DOLLAR;

const CATEGORIES = [
  { id: 1, name: 'Salon & Barber', icon: '💇' },
  { id: 2, name: 'Food & Restaurant', icon: '🍽️' },
  { id: 3, name: 'Bakery', icon: '🥖' },
  { id: 4, name: 'Groceries', icon: '🛒' },
  { id: 5, name: 'Clothing & Fashion', icon: '👕' },
  { id: 6, name: 'Electronics', icon: '📱' },
  { id: 7, name: 'Laundry & Dry Cleaning', icon: '🧺' },
];

/** What the shop offers to members, what they took, and what the shop got back for it. */
function openCampaign() {
  const items: calls.Item[] = [
    {
      id: 1,
      name: 'Chicken and chips',
      price: 650,
      description: 'Quarter chicken, chips and kachumbari.',
    },
    { id: 2, name: 'Beef pilau', price: 450, description: 'With kachumbari and a banana.' },
    { id: 3, name: 'Chapati and beans', price: 220 },
    { id: 4, name: 'Passion juice', price: 150, active: false },
  ];

  const offers = [
    { id: 1, item_id: 1, diamond_cost: 50, discount_amount_kes: 65, ends_at: day(-30) },
    {
      id: 2,
      item_id: 2,
      diamond_cost: 30,
      discount_amount_kes: 39,
      max_redemptions: 200,
      ends_at: day(-3),
    },
    { id: 3, item_id: 3, diamond_cost: 20, discount_amount_kes: 26, state: 'paused' },
  ].map(offer => ({ state: 'live', ...offer }));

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
      honoured: i > 0,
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

  /** Every discount comes back to the shop; newest first. */
  const transactions: calls.Transaction[] = redemptions.map(({ id, date, shillings_saved }) => ({
    id,
    type: 'accrual',
    amount_usd: shillings_saved / SHILLINGS_PER_DOLLAR,
    date,
    state: 'paid',
  }));
  const payOut = (amount: number, date: string, state: string): calls.Transaction => ({
    id: nextId(transactions),
    type: 'withdrawal',
    amount_usd: -amount,
    date,
    state,
    fee_absorbed_usd: FEE,
  });
  transactions.splice(4, 0, payOut(1, at(5, '20:00'), 'paid'));

  /** The wallet is what its transactions add up to, and nothing else. */
  const wallet = () => {
    const total = (type: string) =>
      sum(transactions, one => (one.type === type ? one.amount_usd : 0));
    return {
      balance_usd: sum(transactions, one => one.amount_usd),
      total_accrued_usd: total('accrual'),
      total_withdrawn_usd: -total('withdrawal'),
    };
  };
  return { items, offers, redemptions, shown, transactions, payOut, wallet };
}

/** The shop as the directory lists it. */
function openListing({
  items,
  offers,
  redemptions,
  shown,
  ...campaign
}: ReturnType<typeof openCampaign>) {
  const { transactions, payOut, wallet } = campaign;
  let record = {
    name: 'Mama Njeri Shop',
    category_id: 2,
    phone: '+254 700 000 001',
    email: 'njeri@shop.example',
    is_online_only: false,
    address_text: 'Naivasha Road, Kawangware',
    hours: 'Daily 7:00–21:00',
    about: 'Home-style Kenyan meals cooked fresh through the day.',
  };
  const profile = () => {
    const live_offer_count = offers.filter(offer => offer.state === 'live').length;
    return {
      ...record,
      category: CATEGORIES.find(category => category.id === record.category_id),
      state: 'approved',
      photo_count: 3,
      live_offer_count,
      is_listed: live_offer_count > 0,
      verified_on: day(40),
      verification_claim: 'This business exists and was checked in person.',
    };
  };

  const newest = byId(redemptions, 1);
  const notifications: calls.Notification[] = [
    {
      id: 1,
      kind: 'redemption',
      title: `${newest.member_name} redeemed an offer`,
      body: `Take KSh ${newest.shillings_saved} off ${newest.item_name}.`,
      date: newest.date,
    },
    {
      id: 2,
      kind: 'wallet',
      title: 'Discount refunded',
      body: `KSh ${newest.shillings_saved} was credited to your campaign wallet.`,
      date: newest.date,
    },
    {
      id: 3,
      kind: 'offer',
      title: 'An offer is ending',
      body: 'Your offer on Beef pilau ends in a week.',
      date: at(4, '09:00'),
      read: true,
    },
  ];

  const checkItem = ({ item_id, ...entry }: calls.ItemEntry) => {
    if (!entry.name) refuse('name_required');
    if (!(entry.price > 0)) refuse('price_required');
    const live = offers.filter(one => one.item_id === item_id && one.state === 'live');
    if (live.some(one => one.discount_amount_kes >= entry.price)) refuse('discount_exceeds_price');
    return entry;
  };
  const checkOffer = ({ item_id, discount_amount_kes, diamond_cost }: calls.OfferEntry) => {
    const item = items.find(one => one.id === item_id) ?? refuse('item_not_found');
    if (!(discount_amount_kes > 0)) refuse('discount_invalid');
    if (discount_amount_kes >= item.price) refuse('discount_exceeds_price');
    if (!(diamond_cost > 0)) refuse('diamond_cost_invalid');
    return { item_id, discount_amount_kes, diamond_cost };
  };

  return [
    on(calls.communityProfileSave, entry => {
      record = { ...record, ...entry };
      return { profile: profile() };
    }),
    on(calls.communityCategories, () => ({ categories: CATEGORIES })),
    on(calls.communityQr, () => ({
      qr_payload: 'NJERI-4821',
      business_name: record.name,
      ...CARD,
    })),

    on(calls.communityItems, () => ({ items })),
    on(calls.communityItemCreate, entry => {
      const item = { id: nextId(items), ...checkItem(entry) };
      items.push(item);
      return { item };
    }),
    on(calls.communityItemUpdate, entry => ({
      item: Object.assign(byId(items, entry.item_id), checkItem(entry)),
    })),
    on(calls.communityItemArchive, ({ item_id }) => {
      byId(items, item_id).active = false;
      return { items };
    }),

    on(calls.communityOffers, () => ({ offers: offers.map(shown) })),
    on(calls.communityOfferCreate, entry => {
      const offer = {
        id: nextId(offers),
        ...checkOffer(entry),
        state: 'live',
      };
      offers.push(offer);
      return { offer: shown(offer) };
    }),
    on(calls.communityOfferUpdate, ({ offer_id, ...entry }) => {
      const offer = byId(offers, offer_id);
      const { state = offer.state } = entry;
      // An offer that no longer fits its item can be paused all the same.
      if (state !== 'paused') Object.assign(offer, checkOffer({ ...offer, ...entry }));
      return { offer: shown(Object.assign(offer, entry, { state })) };
    }),

    on(calls.communityRedemptions, () => ({ redemptions })),
    on(calls.communityHonour, ({ redemption_id }) => {
      const redemption = byId(redemptions, redemption_id);
      redemption.honoured = true;
      return { redemption };
    }),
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
    on(calls.communityTransactions, () => ({ transactions })),
    on(calls.communityWithdraw, ({ amount }) => {
      if (!(amount > 0)) refuse('amount_invalid');
      if (amount > wallet().balance_usd + 0.001) refuse('insufficient_balance');
      const payout = payOut(amount, now(), 'pending');
      transactions.unshift(payout);
      return { txn_id: payout.id, state: payout.state };
    }),

    on(calls.communityNotifications, () => ({ notifications })),
    on(calls.communityNotificationsRead, () => {
      for (const one of notifications) one.read = true;
      return { notifications };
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
