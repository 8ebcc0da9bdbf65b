import type { Person } from '../../src/core/staff';
import { dayOf } from '../../src/kit/format';
import type { BirdType, Price, Product, Rules } from '../../src/verticals/poultry/calls';
import { UNITS } from '../../src/verticals/poultry/calls';
import { byId, cents, day, nextId, now, refuse, sum, totalOf } from '../practice';
import { economics } from './economics';
import { CUSTOMERS, FEEDS, TYPES, writeHistory } from './history';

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

/** The records from a day on. */
export const isSince =
  (first = '') =>
  (one: { at: string }) =>
    dayOf(new Date(one.at)) >= first;
export const newest = <T extends { at: string }>(list: readonly T[]) =>
  [...list].sort((a, b) => b.at.localeCompare(a.at));
export const positive = (value: number) => value > 0 || refuse('It must be more than 0');
export const isOpen = ({ closed }: Flock) => !closed;
export const amountOf = ({ quantity, unit_price }: Pick<Sale, 'quantity' | 'unit_price'>) =>
  cents(quantity * unit_price);

/** The birds: what they ate and laid, and what became of them. */
function openFlocks() {
  const birdTypes: BirdType[] = TYPES.map(({ feed, grams, ...type }, i) => ({
    id: i + 1,
    ...type,
  }));
  const flocks: Flock[] = [];
  const log: Log[] = [];
  const sales: Sale[] = [];
  const takenBack: Sale[] = [];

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
  const eggsOf = (flock?: Flock, first?: string) => {
    const list = of('eggs', flock, first);
    const broken = sum(list, one => one.broken);
    const all = sum(list, one => one.total);
    return { total: all, broken, good: all - broken };
  };
  const fedTo = (flock?: Flock, first?: string) => {
    const list = of('feed', flock, first);
    return { kg: totalOf(list, one => one.kg), cost: totalOf(list, one => one.cost) };
  };

  /** A flock that is still there, with as many birds. */
  const openFlock = (id: unknown, birds = 0) => {
    const flock = byId(flocks, id, 'flock');
    if (flock.closed) refuse(`${flock.name} is closed`);
    if (birds > aliveIn(flock)) refuse(`${flock.name} has only ${aliveIn(flock)} birds`);
    return flock;
  };

  return {
    birdTypes,
    flocks,
    log,
    sales,
    takenBack,
    of,
    typeOf,
    deadIn,
    soldFrom,
    aliveIn,
    thereAt,
    eggsOf,
    fedTo,
    openFlock,
  };
}
type Flocks = ReturnType<typeof openFlocks>;

/** What is bought and sold, and who still owes for it. */
function openStore({ sales, takenBack, of }: Flocks) {
  const feeds = FEEDS.map(({ left, ...feed }, i) => ({ id: i + 1, ...feed, bought: left }));
  const settled: { sale_id: number; at: string; amount: number; method: string }[] = [];
  const expenses: {
    at: string;
    category: string;
    description: string;
    amount: number;
    /** Which flock got a vaccine, where not all did. */
    flock_id?: number;
  }[] = [];
  const customers = CUSTOMERS.map((customer, i) => ({ id: i + 1, ...customer }));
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

  const setPrice = (product_type: Product, price: number) => {
    const known = prices.find(one => one.product_type === product_type);
    if (known) known.price = price;
    else prices.push({ id: nextId(prices), product_type, price, unit: UNITS[product_type] });
  };
  const priceOf = (product: Product) =>
    prices.find(({ product_type }) => product_type === product)?.price ?? 0;
  const leftOf = (sale: Sale) =>
    sale.payment_method === 'credit'
      ? cents(amountOf(sale) - totalOf(settled.filter(({ sale_id }) => sale_id === sale.id)))
      : 0;
  const owed = () => totalOf(sales, leftOf);
  const sell = (entry: Omit<Sale, 'id' | 'at'>, when = now()) => {
    const sale = { ...entry, id: nextId([...sales, ...takenBack]), at: when };
    sales.push(sale);
    return sale;
  };

  /** What is left of a feed, and how long that lasts. */
  const feedLine = ({ bought, ...feed }: (typeof feeds)[number]) => {
    const given = (first?: string) =>
      sum(
        of('feed', undefined, first).filter(one => one.feed_id === feed.id),
        one => one.kg,
      );
    const stock_kg = Math.max(0, cents(bought - given()));
    const daily = given(day(6)) / 7;
    return { ...feed, stock_kg, days_left: daily ? Math.floor(stock_kg / daily) : undefined };
  };

  return {
    feeds,
    settled,
    expenses,
    customers,
    prices,
    vaccines,
    rules,
    setPrice,
    priceOf,
    feedLine,
    leftOf,
    sell,
    owed,
  };
}

export type Books = Flocks & ReturnType<typeof openStore>;
export type Records = Books & ReturnType<typeof economics>;

export function openRecords(staff: Person[]): Records {
  const flocks = openFlocks();
  const books = { ...flocks, ...openStore(flocks) };
  const records = { ...books, ...economics(books) };
  writeHistory(records, staff);
  return records;
}
