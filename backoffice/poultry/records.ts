import type { Person } from '../../src/core/staff';
import { addDays, dayOf, daysBetween } from '../../src/kit/format';
import type { BirdType, Price, Product, Rules } from '../../src/verticals/poultry/calls';
import { UNITS } from '../../src/verticals/poultry/calls';
import { at, byId, cents, day, nextId, refuse, sum } from '../practice';

/** The books of the practice farm. Every figure on every screen is worked out from these tables. */

export interface Flock {
  id: number;
  name: string;
  bird_type_id: number;
  initial_count: number;
  placed: string;
  house: string;
  closed?: string;
}

interface Entry {
  flock_id: number;
  /** It was entered wrong, and counts for nothing. */
  taken_back?: boolean;
  at: string;
  by: string;
}

export type Log = Entry &
  (
    | { type: 'eggs'; total: number; broken: number }
    | { type: 'feed'; feed_id: number; kg: number; cost: number }
    | { type: 'mortality'; count: number; cause: string }
    | { type: 'weight'; birds: number; grams: number }
    | { type: 'medication'; medication: string }
  );

interface Sale {
  id: number;
  at: string;
  product_type: Product;
  quantity: number;
  unit_price: number;
  payment_method: string;
  customer_id?: number;
  /** Sold birds leave their flock. */
  flock_id?: number;
  birds?: number;
}

const TYPES: [name: string, category: string, breed: string, feed: number, grams: number][] = [
  ['Brown layers', 'layer', 'Brown hybrid', 1, 118],
  ['Kienyeji', 'layer', '', 2, 90],
  ['White broilers', 'broiler', 'Fast white', 3, 105],
];

const FEEDS: [name: string, price: number, kg: number][] = [
  ['Layers mash', 52, 412],
  ['Growers mash', 46.5, 41],
  ['Broiler finisher', 61, 230],
];

/** A flock, how many eggs it lays for a hundred birds, and who tends to it. */
type Start = [
  name: string,
  type: number,
  birds: number,
  days: number,
  house: string,
  lays: number,
  by: number,
  closed?: number,
];

const FLOCKS: Start[] = [
  ['Flock A', 1, 500, 214, 'House 1', 84, 2],
  ['Flock B', 1, 300, 522, 'House 2', 43, 2],
  ['Flock C', 2, 250, 74, 'House 4', 0, 3],
  ['Broilers 7', 3, 400, 27, 'House 3', 0, 3],
  ['Broilers 6', 3, 350, 45, 'House 3', 0, 3, 10],
];

/** Days ago, the flock, how many and why. */
const DEATHS: [number, number, number, string][] = [
  [96, 1, 7, 'disease'],
  [210, 2, 9, 'unknown'],
  [31, 5, 9, 'heat_stress'],
  [52, 3, 4, 'predator'],
  [25, 4, 6, 'unknown'],
  [19, 4, 9, 'heat_stress'],
  [12, 1, 2, 'unknown'],
  [8, 4, 5, 'disease'],
  [5, 2, 1, 'other'],
  [1, 4, 2, 'unknown'],
  [0, 1, 1, 'unknown'],
];

const CUSTOMERS: [name: string, type: string, phone: string][] = [
  ['Mama Njeri Kiosk', 'Shop', '0712 000 601'],
  ['Hilltop Hotel', 'Hotel', '0712 000 602'],
  ['Peter Otieno', 'Trader', '0712 000 603'],
  ['Soko Eggs', 'Wholesale', '0712 000 604'],
];

const EXPENSES: [number, string, string, number][] = [
  [0, 'transport', 'Eggs to the market', 600],
  [2, 'feed', '8 bags layers mash', 20800],
  [4, 'vaccine', 'Newcastle, 1,000 doses', 2400],
  [6, 'utilities', 'Power and water', 3150.5],
  [11, 'medication', 'Vitamins', 1250],
  [13, 'labour', 'Wages', 14000],
  [17, 'feed', '10 bags layers mash', 26000],
  [20, 'housing', 'Wire mesh', 4200],
  [27, 'labour', 'Wages', 14000],
];

/** The flock, what against, and in how many days. */
const VACCINES: [number, string, number][] = [
  [3, 'Fowl pox', 1],
  [1, 'Newcastle', -4],
  [4, 'Gumboro', 9],
  [2, 'Newcastle', 24],
];

export function openRecords(staff: Person[]) {
  const birdTypes: BirdType[] = TYPES.map(([name, category, breed], i) => ({
    id: i + 1,
    name,
    category,
    breed,
  }));
  const feeds = FEEDS.map(([name, price_per_kg], i) => ({
    id: i + 1,
    name,
    price_per_kg,
    bought: 0,
  }));
  const flocks: Flock[] = [];
  const log: Log[] = [];
  const sales: Sale[] = [];
  const takenBack: Sale[] = [];
  const settled: { sale_id: number; at: string; amount: number; method: string }[] = [];
  const expenses: {
    at: string;
    category: string;
    description: string;
    amount: number;
    /** Which flock got a vaccine, where not all did. */
    flock_id?: number;
  }[] = [];
  const customers = CUSTOMERS.map(([name, type, phone], i) => ({
    id: i + 1,
    name,
    phone,
    type,
  }));
  const prices: Price[] = [];
  const vaccines: { id: number; flock_id: number; vaccine: string; due: string; done: boolean }[] =
    [];
  const rules: Rules = {
    day_rollover_hour: 18,
    default_tray_size: 30,
    mortality_alert_pct: 5,
    low_feed_alert_days: 3,
    vaccine_reminder_days: 2,
  };

  const isSince =
    (first = '') =>
    (one: { at: string }) =>
      dayOf(new Date(one.at)) >= first;
  const total = (list: { amount: number }[]) => cents(sum(list, one => one.amount));

  const setPrice = (product_type: Product, price: number) => {
    const known = prices.find(one => one.product_type === product_type);
    if (known) known.price = price;
    else prices.push({ id: nextId(prices), product_type, price, unit: UNITS[product_type] });
  };
  const priceOf = (product: Product) =>
    prices.find(({ product_type }) => product_type === product)?.price ?? 0;

  const of = <T extends Log['type']>(type: T, flock?: Flock, first?: string) =>
    log.filter(
      (one): one is Extract<Log, { type: T }> =>
        one.type === type &&
        !one.taken_back &&
        (!flock || one.flock_id === flock.id) &&
        isSince(first)(one),
    );
  const typeOf = ({ bird_type_id }: Flock) => byId(birdTypes, bird_type_id, 'bird type');
  const deadIn = (flock: Flock) => sum(of('mortality', flock), one => one.count);
  const soldFrom = ({ id }: Flock) => sales.filter(({ flock_id }) => flock_id === id);
  const aliveIn = (flock: Flock) =>
    flock.initial_count - deadIn(flock) - sum(soldFrom(flock), one => one.birds);
  /** How many birds were there on the day of this moment. */
  const thereAt = (flock: Flock, moment: string) => {
    const date = dayOf(new Date(moment));
    if (flock.placed > date || (flock.closed && flock.closed < date)) return 0;
    const gone = [...of('mortality', flock), ...soldFrom(flock)].filter(({ at }) => at > moment);
    return aliveIn(flock) + sum(gone, one => ('count' in one ? one.count : one.birds));
  };
  const isOpen = ({ closed }: Flock) => !closed;
  const eggsOf = (flock?: Flock, first?: string) => {
    const list = of('eggs', flock, first);
    const broken = sum(list, one => one.broken);
    const all = sum(list, one => one.total);
    return { total: all, broken, good: all - broken };
  };
  const fedTo = (flock?: Flock, first?: string) => {
    const list = of('feed', flock, first);
    return { kg: cents(sum(list, one => one.kg)), cost: cents(sum(list, one => one.cost)) };
  };
  const stockOf = ({ id, bought }: { id: number; bought: number }) => {
    const given = of('feed').filter(one => one.feed_id === id);
    return Math.max(0, cents(bought - sum(given, one => one.kg)));
  };

  const amountOf = ({ quantity, unit_price }: Sale) => cents(quantity * unit_price);
  const leftOf = (sale: Sale) =>
    sale.payment_method === 'credit'
      ? cents(amountOf(sale) - total(settled.filter(({ sale_id }) => sale_id === sale.id)))
      : 0;
  const sell = (entry: Omit<Sale, 'id' | 'at'>, when = new Date().toISOString()) => {
    const sale = { ...entry, id: nextId([...sales, ...takenBack]), at: when };
    sales.push(sale);
    return sale;
  };

  /** A flock that is still there. */
  const openFlock = (id: unknown) => {
    const flock = byId(flocks, id, 'flock');
    return flock.closed ? refuse(`${flock.name} is closed`) : flock;
  };

  setPrice('eggs', 400);
  setPrice('live_bird', 520);
  setPrice('dressed_bird', 480);
  setPrice('manure', 150);
  setPrice('spent_hen', 350);

  const keeperOf = ({ id }: Flock) => FLOCKS[id - 1]?.[6];
  /** What a bird of each type eats in a day. */
  const programs = Object.fromEntries(
    TYPES.map(([, , , feed, grams_per_bird], i) => [
      i + 1,
      [{ feed_type: FEEDS[feed - 1]?.[0], grams_per_bird }],
    ]),
  );

  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Farm hand';
  FLOCKS.forEach(([name, bird_type_id, initial_count, days, house, , , closed], i) => {
    flocks.push({
      id: i + 1,
      name,
      bird_type_id,
      initial_count,
      house,
      placed: day(days),
      closed: closed === undefined ? undefined : day(closed),
    });
  });
  for (const [ago, flock_id, count, cause] of DEATHS)
    log.push({ type: 'mortality', flock_id, count, cause, at: at(ago, '07:20'), by: nameOf(2) });
  for (let ago = 45; ago >= 0; ago--)
    FLOCKS.forEach(([, type, birds, days, , lays, person, closed = -1], i) => {
      if (ago > days || ago <= closed) return;
      const flock_id = i + 1;
      const [, , , feed_id = 1, grams = 0] = TYPES[type - 1] ?? [];
      const by = nameOf(person);
      // A broiler eats more from week to week.
      const ration = type === 3 ? grams * Math.min(1.4, (days - ago + 6) / 30) : grams;
      const kg = Math.round((birds * ration) / 100) / 10;
      const cost = cents(kg * (FEEDS[feed_id - 1]?.[1] ?? 0));
      log.push({ type: 'feed', flock_id, feed_id, kg, cost, at: at(ago, '07:40'), by });
      const laid = Math.round((birds * (lays + ((ago * 7 + i) % 5) - 2)) / 100);
      if (lays)
        log.push({
          type: 'eggs',
          flock_id,
          at: at(ago, '08:15'),
          by,
          total: laid,
          broken: (ago * 3 + i) % 7,
        });
      if (type === 3 && (days - ago) % 7 === 0)
        log.push({
          type: 'weight',
          flock_id,
          at: at(ago, '08:40'),
          by,
          birds: 10,
          grams: 10 * (60 + (days - ago) * 62),
        });
    });
  log.push({
    type: 'medication',
    medication: 'Vitamins',
    flock_id: 2,
    at: at(0, '08:50'),
    by: nameOf(2),
  });
  feeds.forEach((feed, i) => {
    feed.bought = cents(
      sum(
        of('feed').filter(({ feed_id }) => feed_id === feed.id),
        one => one.kg,
      ) + (FEEDS[i]?.[2] ?? 0),
    );
  });

  for (let ago = 29; ago >= 0; ago--) {
    const time = at(ago, '08:30');
    const price = ago > 12 ? 390 : 400;
    const eggs = { product_type: 'eggs', unit_price: price } as const;
    sell({ ...eggs, quantity: 9 + (ago % 3), payment_method: ago % 2 ? 'mpesa' : 'cash' }, time);
    if (ago % 4 === 1)
      sell(
        {
          ...eggs,
          quantity: 15 + (ago % 6),
          payment_method: 'credit',
          customer_id: 1 + (ago % 3),
        },
        time,
      );
    if (ago % 9 === 3)
      sell({ product_type: 'manure', quantity: 6, unit_price: 150, payment_method: 'cash' }, time);
  }
  sell(
    {
      product_type: 'live_bird',
      quantity: 320,
      unit_price: 510,
      payment_method: 'mpesa',
      flock_id: 5,
      birds: 320,
    },
    at(10, '06:30'),
  );
  // Whoever bought on credit more than nine days ago has paid.
  for (const sale of sales)
    if (leftOf(sale) && daysBetween(dayOf(new Date(sale.at)), day()) > 9)
      settled.push({
        sale_id: sale.id,
        amount: amountOf(sale),
        method: 'cash',
        at: at(daysBetween(dayOf(new Date(sale.at)), day()) - 6, '10:00'),
      });
  for (const [ago, category, description, amount] of EXPENSES)
    expenses.push({ at: at(ago, '08:00'), category, description, amount });
  VACCINES.forEach(([flock_id, vaccine, ahead], i) => {
    vaccines.push({ id: i + 1, flock_id, vaccine, due: addDays(day(), ahead), done: ahead < 0 });
  });

  return {
    birdTypes,
    feeds,
    flocks,
    log,
    sales,
    takenBack,
    settled,
    expenses,
    customers,
    prices,
    vaccines,
    rules,
    isSince,
    total,
    setPrice,
    priceOf,
    of,
    typeOf,
    deadIn,
    aliveIn,
    soldFrom,
    thereAt,
    isOpen,
    eggsOf,
    fedTo,
    stockOf,
    amountOf,
    leftOf,
    sell,
    openFlock,
    keeperOf,
    programs,
  };
}
