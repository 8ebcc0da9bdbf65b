/*
 * Holds the lists of the farm in memory, together with the functions that work figures out of
 * them. These build on each other: of picks entries from the log, deadIn, eggsOf and fedTo add
 * them up, and costOf, eggCost and feedRatio join those sums with prices. No result is kept, so
 * whatever is pushed to a list counts from the next call on. Callers push to the lists themselves
 * and must check an entry first, for flocks with openFlock.
 */
import { daysBetween } from '../../src/kit/format';
import {
  type BirdType,
  type Price,
  type Product,
  type Rules,
  UNITS,
} from '../../src/verticals/poultry/calls';
import {
  byId,
  cents,
  day,
  dayAt,
  during,
  nextId,
  now,
  percent,
  refuse,
  sum,
  table,
  totalOf,
} from '../practice';

/** The books of the practice farm. Every figure on every screen is worked out from these tables. */

export interface Flock {
  id: number;
  name: string;
  bird_type_id: number;
  /**
   * The birds that came. Deaths are not taken off here but subtracted by aliveIn.
   */
  initial_count: number;
  /**
   * A day as text, in a form where comparing strings compares dates; vaccineFor relies on it.
   */
  placed: string;
  house: string;
  /**
   * Left out while the flock is open, which is what isOpen tests.
   */
  closed?: string;
  /** Who tends to it. */
  keeper?: number;
}

interface Entry {
  flock_id: number;
  /**
   * The moment as text that sorts by time, as newest needs.
   */
  at: string;
  recorder: string;
}

/**
 * The type field decides which other fields there are, and lets of hand back entries of the exact
 * kind asked for.
 */
export type Log = Entry &
  (
    | { type: 'eggs'; total_eggs: number; broken_eggs: number }
    | { type: 'feed'; feed_type_id: number; quantity_kg: number; cost: number }
    | { type: 'mortality'; count: number; cause: string }
    | { type: 'weight'; sample_count: number; total_weight_g: number }
    | { type: 'medication' }
  );

interface Sale {
  id: number;
  at: string;
  product_type: Product;
  quantity: number;
  unit_price: number;
  /**
   * Only 'credit' leaves a debt; leftOf takes any other value as paid.
   */
  payment_method: string;
  customer_id?: number;
}

const FEEDS = table<{ name: string; price_per_kg: number }>()(`
  name             | price_per_kg
  Layers mash      | 52
  Growers mash     | 46.5
  Broiler finisher | 61
`);

const PRICES = table<{ product_type: Product; price: number }>()(`
  product_type | price
  eggs         | 400
  live_bird    | 520
  dressed_bird | 480
  manure       | 150
  spent_hen    | 350
`);

/** The feed of each type, and what a bird eats of it in a day. */
export const TYPES = table<{
  name: string;
  category: string;
  breed?: string;
  feed: string;
  grams: number;
}>()(`
  name           | category | feed             | grams | breed
  Brown layers   | layer    | Layers mash      | 118   | Brown hybrid
  Kienyeji       | layer    | Growers mash     | 90
  White broilers | broiler  | Broiler finisher | 105   | Fast white
`);

const CUSTOMERS = table<{ name: string; type: string; phone?: string }>()(`
  name             | type      | phone
  Mama Njeri Kiosk | Shop      | 0712 000 601
  Hilltop Hotel    | Hotel     | 0712 000 602
  Peter Otieno     | Trader    | 0712 000 603
  Soko Eggs        | Wholesale | 0712 000 604
  Walk-in          | Walk-in
`);

/** The records of the days since then. */
export const since = <T extends { at: string }>(first: string, list: readonly T[]) =>
  during(list, one => one.at, first);
/**
 * Sorts a copy, since sort would otherwise reorder the shared list it is given.
 */
export const newest = <T extends { at: string }>(list: readonly T[]) =>
  [...list].sort((a, b) => b.at.localeCompare(a.at));
/**
 * NaN is refused too, as it is not greater than 0.
 */
export const positive = (value: number) => value > 0 || refuse('It must be more than 0');
export const isOpen = ({ closed }: Flock) => !closed;
export const amountOf = ({ quantity, unit_price }: Pick<Sale, 'quantity' | 'unit_price'>) =>
  cents(quantity * unit_price);

export type Records = ReturnType<typeof openRecords>;

export function openRecords() {
  // The ids follow the rows of TYPES, and poultryPrograms counts on that to find a type's feed at
  // id - 1. Feed and grams are left out of the type itself.
  const birdTypes: BirdType[] = TYPES.map(({ feed, grams, ...type }, i) => ({
    id: i + 1,
    ...type,
  }));
  // New objects, so a changed price stays in these records and does not reach FEEDS.
  const feeds = FEEDS.map((feed, i) => ({ id: i + 1, ...feed }));
  const customers = CUSTOMERS.map((customer, i) => ({ id: i + 1, ...customer }));
  const prices: Price[] = PRICES.map((one, i) => ({
    id: i + 1,
    ...one,
    unit: UNITS[one.product_type],
  }));
  const flocks: Flock[] = [];
  const log: Log[] = [];
  const sales: Sale[] = [];
  const settled: { sale_id: number; at: string; amount: number; method: string }[] = [];
  const expenses: { at: string; category: string; amount: number }[] = [];
  // poultrySetupSave changes this very object, so read a rule when it is needed; a copy taken at
  // the start would go stale.
  const rules: Rules = {
    day_rollover_hour: 18,
    default_tray_size: 30,
    mortality_alert_pct: 5,
    low_feed_alert_days: 3,
    vaccine_reminder_days: 2,
  };

  // Without a flock it takes the entries of the whole farm, as the dashboard does.
  const of = <T extends Log['type']>(type: T, flock?: Flock, first = '') =>
    since(first, log).filter(
      (one): one is Extract<Log, { type: T }> =>
        one.type === type && (!flock || one.flock_id === flock.id),
    );
  const typeOf = ({ bird_type_id }: Flock) => byId(birdTypes, bird_type_id, 'bird type');
  const deadIn = (flock: Flock) => sum(of('mortality', flock), one => one.count);
  const aliveIn = (flock: Flock) => flock.initial_count - deadIn(flock);
  const deadShare = (flock: Flock) => percent(deadIn(flock), flock.initial_count);
  // Age stops on the closing day: Broilers 6 came 45 days ago, closed 10 days ago and stays at 35.
  const ageOf = ({ placed, closed = day() }: Flock) => daysBetween(placed, closed);
  const eggsOf = (flock?: Flock, first?: string) => {
    const list = of('eggs', flock, first);
    const total = sum(list, one => one.total_eggs);
    return { total, good: total - sum(list, one => one.broken_eggs) };
  };
  const fedTo = (flock?: Flock, first?: string) =>
    totalOf(of('feed', flock, first), one => one.quantity_kg);

  /** A flock that is still there, with as many birds. */
  const openFlock = (id: number, birds = 0) => {
    // Gives back the flock itself from the list, so poultryFlockClose can set its closing day.
    // With birds left at 0, the check of the number passes.
    const flock = byId(flocks, id, 'flock');
    if (flock.closed) refuse(`${flock.name} is closed`);
    if (birds > aliveIn(flock)) refuse(`${flock.name} has only ${aliveIn(flock)} birds`);
    return flock;
  };

  const leftOf = (sale: Sale) =>
    sale.payment_method === 'credit'
      ? cents(amountOf(sale) - totalOf(settled.filter(({ sale_id }) => sale_id === sale.id)))
      : 0;
  // The history passes its own moment to date a sale back; the sale handler leaves it at now.
  const sell = (entry: Omit<Sale, 'id' | 'at'>, when = now()) => {
    const sale = { ...entry, id: nextId(sales), at: when };
    sales.push(sale);
    return sale;
  };

  const priceOf = (product: Product) =>
    prices.find(({ product_type }) => product_type === product)?.price ?? 0;
  /** A vaccine is paid by all the birds that were there. */
  const vaccineFor = (flock: Flock) =>
    totalOf(
      expenses.filter(one => one.category === 'vaccine'),
      ({ at, amount }) => {
        // Both ends count, so a flock that closed on the day of the vaccine still pays.
        const there = flocks.filter(
          ({ placed, closed = day() }) => placed <= dayAt(at) && closed >= dayAt(at),
        );
        // Shares go by the birds that came. Of the 2,400 in the history Flock A pays 2,400 * 500 /
        // 1,450, about 828. A flock that was not there pays nothing, and where none was, the
        // division is not reached.
        return there.includes(flock)
          ? (amount * flock.initial_count) / sum(there, one => one.initial_count)
          : 0;
      },
    );
  const costOf = (flock: Flock) => {
    const feed = totalOf(of('feed', flock), one => one.cost);
    const vaccine = vaccineFor(flock);
    return { feed, vaccine, total: cents(feed + vaccine) };
  };
  /** The cost of an egg that can be sold, and no figure where there is none. */
  const eggCost = (flock: Flock) => {
    const { total: total_eggs, good } = eggsOf(flock);
    const cost = costOf(flock).total;
    // The price is for a tray, hence the division: 300 good eggs at 400 a tray of 30 bring in
    // 4,000.
    const income = cents((good * priceOf('eggs')) / rules.default_tray_size);
    // Without good eggs this is undefined, and the && below passes that on to the tray cost and
    // the margin. below_cost also asks for eggs, so a flock that eats but does not lay yet raises
    // no alert.
    const each = good ? cost / good : undefined;
    return {
      flock_id: flock.id,
      flock: flock.name,
      current_count: aliveIn(flock),
      total_eggs,
      cost_per_egg: each,
      cost_per_tray: each && each * rules.default_tray_size,
      margin_pct: each && percent(income - cost, income),
      selling_price: priceOf('eggs'),
      below_cost: total_eggs > 0 && cost > income,
    };
  };
  const layers = () => flocks.filter(isOpen).filter(flock => typeOf(flock).category === 'layer');
  /** How many eggs a hundred hens laid a day in the last week, up to today's. */
  const henDay = (flock: Flock) =>
    percent(eggsOf(flock, day(6)).total, aliveIn(flock) * Math.min(7, ageOf(flock) + 1));
  /** How much feed made a kilo of bird, by the last weighing. */
  const feedRatio = (flock: Flock) => {
    const [last] = newest(of('weight', flock));
    // The average weight at the last weighing times the birds alive, in kilos. It is undefined
    // without a weighing and 0 without birds, and the next line returns either as it is, so it
    // never divides by zero.
    const grown = last && (aliveIn(flock) * last.total_weight_g) / last.sample_count / 1000;
    return grown && cents(fedTo(flock) / grown);
  };

  return {
    birdTypes,
    feeds,
    customers,
    prices,
    flocks,
    log,
    sales,
    settled,
    expenses,
    rules,
    of,
    typeOf,
    aliveIn,
    deadShare,
    ageOf,
    eggsOf,
    fedTo,
    openFlock,
    leftOf,
    sell,
    priceOf,
    costOf,
    eggCost,
    layers,
    henDay,
    feedRatio,
  };
}
