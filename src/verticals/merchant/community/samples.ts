/*
 * Answers the community calls from memory with made-up data, so the screens can work without a
 * server. Opening builds one set of records and registers a function for each call under its path.
 * These functions share the records through closures, so a change made by one call shows in later
 * answers, and opening again starts afresh. Redemptions are built from offers, and refunds and
 * notifications from redemptions, so the order of the blocks matters. Bad input is refused by
 * throwing before anything is changed.
 */
import type { Call } from '../../../api/call';
import { addDays, sum, today } from '../../../kit/format';
import * as calls from './calls';
import { type Answers, refusal } from './client';

/**
 * Converts at a fixed 130 shillings to the dollar, so a discount of 65 becomes 0.5.
 */
const dollars = (shillings: number) => shillings / 130;

const CATEGORIES = [
  { id: 1, name: 'Salon & Barber', icon: '💇' },
  { id: 2, name: 'Food & Restaurant', icon: '🍽️' },
  { id: 3, name: 'Bakery', icon: '🥖' },
  { id: 4, name: 'Groceries', icon: '🛒' },
  { id: 5, name: 'Clothing & Fashion', icon: '👕' },
  { id: 6, name: 'Electronics', icon: '📱' },
  { id: 7, name: 'Laundry & Dry Cleaning', icon: '🧺' },
];

/**
 * Returns the stored record itself, not a copy, and callers rely on that to change it in place. An
 * unknown or missing id throws the same refusal whichever list is searched, be it items, offers or
 * redemptions.
 */
const byId = <T extends { id: number }>(list: readonly T[], id?: number) => {
  const found = list.find(one => one.id === id);
  if (!found) throw refusal('item_not_found');
  return found;
};

/**
 * One above the highest id, wherever it stands in the list. The list must not be empty, since the
 * maximum of nothing is minus infinity. The lists used here start with entries and never lose any.
 */
const nextId = (list: readonly { id: number }[]) => Math.max(...list.map(({ id }) => id)) + 1;

/**
 * Counts back from today, so the samples stay recent whenever they are opened. The time is added
 * without a zone.
 */
const at = (daysAgo: number, time: string) => `${addDays(today(), -daysAgo)}T${time}:00`;

/** A directory that knows one made-up eatery, and keeps in memory what is changed. */
export function openSamples(): Answers {
  const answers: Answers = new Map();
  // Ties the parameters and answer of each function to the types of its call, which the shared map
  // cannot do by itself. A second answer for the same path would replace the first.
  const on = <P, A>({ path }: Call<P, A>, answer: (params: P) => A) => answers.set(path, answer);

  const items: calls.Item[] = [
    {
      id: 21,
      name: 'Chicken and chips',
      price: 650,
      description: 'Quarter chicken, chips and kachumbari.',
    },
    { id: 22, name: 'Beef pilau', price: 450, description: 'With kachumbari and a banana.' },
    { id: 23, name: 'Chapati and beans', price: 220 },
    { id: 24, name: 'Passion juice', price: 150, active: false },
  ];
  on(calls.communityItems, () => ({ items }));
  on(calls.communityItemCreate, entry => {
    const item = { ...entry, id: nextId(items) };
    items.push(item);
    return { item };
  });
  // The id is taken out first, so that it finds the record and is not written onto it as an extra
  // field.
  on(calls.communityItemUpdate, ({ item_id, ...entry }) => ({
    item: Object.assign(byId(items, item_id), entry),
  }));
  // Archiving only sets the flag. The item stays in the list, so offers that point at it can still
  // look up its name and price.
  on(calls.communityItemArchive, ({ item_id }) =>
    Object.assign(byId(items, item_id), { active: false }),
  );

  // Stored without the item's name, which is looked up for each answer, so renaming an item shows
  // in its offers at once.
  const offers: Omit<calls.Offer, 'item_name'>[] = [
    {
      id: 201,
      item_id: 21,
      diamond_cost: 50,
      discount_amount_kes: 65,
      state: 'live',
      redemption_count: 44,
      ends_at: addDays(today(), 28),
    },
    {
      id: 202,
      item_id: 22,
      diamond_cost: 30,
      discount_amount_kes: 39,
      state: 'live',
      redemption_count: 12,
      max_redemptions: 200,
      ends_at: addDays(today(), 7),
    },
    {
      id: 203,
      item_id: 23,
      diamond_cost: 20,
      discount_amount_kes: 26,
      state: 'paused',
      redemption_count: 3,
    },
  ];
  /** With the name and the price that its item has now. */
  const shown = (offer: (typeof offers)[number]) => {
    const { name, price } = byId(items, offer.item_id);
    // For the first offer this is 650 less 65, so the member pays 585.
    const member_price = price - offer.discount_amount_kes;
    return { ...offer, item_name: name, item_price: price, member_price };
  };
  // An unknown item is refused first, then the discount, then the cost. The negated comparisons
  // also catch undefined and NaN, which a plain test for zero or less would let through. A
  // discount equal to the price is refused too: on an item at 650, 649 passes and 650 does not.
  const check = ({ item_id, discount_amount_kes, diamond_cost }: calls.OfferEntry) => {
    const { price } = byId(items, item_id);
    if (!(discount_amount_kes > 0)) throw refusal('discount_invalid');
    if (discount_amount_kes >= price) throw refusal('discount_exceeds_price');
    if (!(diamond_cost > 0)) throw refusal('diamond_cost_invalid');
  };
  on(calls.communityOffers, () => ({ offers: offers.map(shown) }));
  on(calls.communityOfferCreate, entry => {
    check(entry);
    const offer = { ...entry, id: nextId(offers), state: 'live' };
    offers.push(offer);
    return { offer: shown(offer) };
  });
  on(calls.communityOfferUpdate, ({ offer_id, ...entry }) => {
    const offer = byId(offers, offer_id);
    // Checks the stored terms with the changes laid over them, so a request that carries just a
    // new state still has a full set to check. It has to run before the assignment below, or a
    // refused change would already be in the record.
    check({ ...offer, ...entry });
    return { offer: shown(Object.assign(offer, entry)) };
  });

  const redemptions = (
    [
      ['Achieng O.', 201, at(1, '19:40')],
      ['Juma K.', 202, at(1, '13:05')],
      ['Wairimu N.', 201, at(2, '19:20')],
      ['Mutiso P.', 203, at(3, '12:40')],
    ] as const
  ).map(([member_name, offer_id, date], i) => {
    // Read once when the samples open, so a later change to the offer or its item leaves the
    // redemption with the terms it was made on.
    const offer = shown(byId(offers, offer_id));
    return {
      id: 9101 + i,
      member_name,
      item_name: offer.item_name,
      diamonds_spent: offer.diamond_cost,
      shillings_saved: offer.discount_amount_kes,
      date,
      is_first_visit: i === 1 || i === 2,
      honoured: i > 0,
    };
  });
  on(calls.communityRedemptions, () => ({ redemptions }));
  on(calls.communityHonour, ({ redemption_id }) =>
    Object.assign(byId(redemptions, redemption_id), { honoured: true }),
  );
  // Counted from the list on each call. The samples give 4 redemptions, 65 + 39 + 65 + 26 = 195
  // shillings, and 2 new and 2 returning customers.
  on(calls.communityWeek, () => {
    const first = redemptions.filter(one => one.is_first_visit).length;
    return {
      redemption_count: redemptions.length,
      shillings_given: sum(redemptions, one => one.shillings_saved),
      new_customers: first,
      returning_customers: redemptions.length - first,
    };
  });

  let profile: calls.Profile = {
    id: 1,
    name: 'Mama Njeri Kitchen',
    category: CATEGORIES[1],
    phone: '+254 700 000 001',
    email: 'njeri@kitchen.example',
    is_online_only: false,
    address_text: 'Naivasha Road, Kawangware',
    hours: 'Daily 7:00–21:00',
    about: 'Home-style Kenyan meals cooked fresh through the day.',
    state: 'approved',
    is_listed: true,
    photo_count: 3,
    verified_on: addDays(today(), -40),
    verification_claim: 'This business exists and was checked in person.',
    qr_payload: 'NJERI-4821',
  };
  // Replaces the profile with a merged copy, so fields the form does not send keep their values.
  // The answer works out is_listed from the live offers, laid over whatever the profile holds, so
  // with none live it says false.
  on(calls.communityProfileSave, entry => {
    profile = { ...profile, ...entry };
    const live_offer_count = offers.filter(offer => offer.state === 'live').length;
    return { profile: { ...profile, live_offer_count, is_listed: live_offer_count > 0 } };
  });
  on(calls.communityCategories, () => ({ categories: CATEGORIES }));
  on(calls.communityQr, () => ({
    qr_payload: profile.qr_payload ?? '',
    business_name: profile.name,
  }));

  // The balance is what was accrued less what was withdrawn, here 3.05 − 1.55 = 1.5. A withdrawal
  // keeps that true by moving two of the figures together.
  const wallet = {
    balance_usd: 1.5,
    total_accrued_usd: 3.05,
    total_withdrawn_usd: 1.55,
    mpesa_phone: profile.phone,
  };
  // Money going out is negative, while refunds are positive. The fee stands in a field of its own
  // and is not taken from the amount.
  const payOut = (amount: number, date: string, state: string) => ({
    type: 'withdrawal',
    amount_usd: -amount,
    date,
    state,
    fee_absorbed_usd: dollars(29),
  });
  const refunds = redemptions.map(({ shillings_saved, date }) => ({
    type: 'accrual',
    amount_usd: dollars(shillings_saved),
    date,
    state: 'paid',
  }));
  // Newest first: the payout at 08:15 comes after both refunds later that day and before the older
  // ones. Ids are given from the top down, 1 to 5, so they do not follow the dates.
  const transactions: calls.Transaction[] = [
    ...refunds.slice(0, 2),
    payOut(1.55, at(1, '08:15'), 'paid'),
    ...refunds.slice(2),
  ].map((entry, i) => ({ ...entry, id: i + 1 }));
  on(calls.communityWallet, () => wallet);
  on(calls.communityTransactions, () => ({ transactions }));
  on(calls.communityWithdraw, ({ amount }) => {
    if (!(amount > 0)) throw refusal('amount_invalid');
    // Asking for the exact balance is allowed and leaves nothing. Both checks come before any
    // change, so a refusal leaves the wallet and the list as they were.
    if (amount > wallet.balance_usd) throw refusal('insufficient_balance');
    const id = nextId(transactions);
    const state = 'pending';
    // Goes in at the front to keep the newest first. Its id was taken beforehand and is 6 for the
    // first withdrawal.
    transactions.unshift({ ...payOut(amount, new Date().toISOString(), state), id });
    wallet.balance_usd -= amount;
    wallet.total_withdrawn_usd += amount;
    return { txn_id: id, state };
  });

  // The redemptions are written newest first, so the first one supplies the notification texts.
  // Those are fixed at this point and do not follow later changes.
  const [newest] = redemptions;
  const notifications: calls.Notification[] = [
    {
      id: 1,
      kind: 'redemption',
      title: `${newest?.member_name} redeemed an offer`,
      body: `Take KSh ${newest?.shillings_saved} off ${newest?.item_name}.`,
      date: at(1, '19:40'),
    },
    {
      id: 2,
      kind: 'wallet',
      title: 'Discount refunded',
      body: `KSh ${newest?.shillings_saved} was credited to your campaign wallet.`,
      date: at(1, '19:40'),
    },
    {
      id: 3,
      kind: 'offer',
      title: 'An offer is ending',
      body: 'Your offer on Beef pilau ends in a week.',
      date: at(2, '09:00'),
      read: true,
    },
  ];
  on(calls.communityNotifications, () => ({ notifications }));
  on(calls.communityNotificationsRead, () => {
    // Marks the shared records in place, so the next answer already has them as read. Calling it
    // again changes nothing.
    for (const one of notifications) one.read = true;
    return {};
  });
  return answers;
}
