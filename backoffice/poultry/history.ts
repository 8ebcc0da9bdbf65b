import type { Person } from '../../src/core/staff';
import { addDays, dayOf, daysBetween } from '../../src/kit/format';
import { at, byName, cents, day, sum } from '../practice';
import { amountOf, type Records } from './records';

/** What the farm's books begin with. */

export const FEEDS = [
  { name: 'Layers mash', price_per_kg: 52, left: 412 },
  { name: 'Growers mash', price_per_kg: 46.5, left: 41 },
  { name: 'Broiler finisher', price_per_kg: 61, left: 230 },
];

/** The feed of each type, and what a bird eats of it in a day. */
export const TYPES = [
  {
    name: 'Brown layers',
    category: 'layer',
    breed: 'Brown hybrid',
    feed: 'Layers mash',
    grams: 118,
  },
  { name: 'Kienyeji', category: 'layer', breed: '', feed: 'Growers mash', grams: 90 },
  {
    name: 'White broilers',
    category: 'broiler',
    breed: 'Fast white',
    feed: 'Broiler finisher',
    grams: 105,
  },
];

interface Start {
  name: string;
  type: string;
  birds: number;
  /** How long ago it came. */
  days: number;
  house: number;
  /** Eggs a day, for a hundred birds. */
  lays?: number;
  /** Who tends to it. */
  by: number;
  /** How many days ago its last birds were sold. */
  closed?: number;
}

export const FLOCKS: Start[] = [
  { name: 'Flock A', type: 'Brown layers', birds: 500, days: 214, house: 1, lays: 84, by: 2 },
  { name: 'Flock B', type: 'Brown layers', birds: 300, days: 522, house: 2, lays: 43, by: 2 },
  { name: 'Flock C', type: 'Kienyeji', birds: 250, days: 74, house: 4, by: 3 },
  { name: 'Broilers 7', type: 'White broilers', birds: 400, days: 27, house: 3, by: 3 },
  { name: 'Broilers 6', type: 'White broilers', birds: 350, days: 45, house: 3, by: 3, closed: 10 },
];

const DEATHS = [
  { ago: 96, flock: 'Flock A', count: 7, cause: 'disease' },
  { ago: 210, flock: 'Flock B', count: 9, cause: 'unknown' },
  { ago: 31, flock: 'Broilers 6', count: 9, cause: 'heat_stress' },
  { ago: 52, flock: 'Flock C', count: 4, cause: 'predator' },
  { ago: 25, flock: 'Broilers 7', count: 6, cause: 'unknown' },
  { ago: 19, flock: 'Broilers 7', count: 9, cause: 'heat_stress' },
  { ago: 12, flock: 'Flock A', count: 2, cause: 'unknown' },
  { ago: 8, flock: 'Broilers 7', count: 5, cause: 'disease' },
  { ago: 5, flock: 'Flock B', count: 1, cause: 'other' },
  { ago: 1, flock: 'Broilers 7', count: 2, cause: 'unknown' },
  { ago: 0, flock: 'Flock A', count: 1, cause: 'unknown' },
];

export const CUSTOMERS = [
  { name: 'Mama Njeri Kiosk', type: 'Shop', phone: '0712 000 601' },
  { name: 'Hilltop Hotel', type: 'Hotel', phone: '0712 000 602' },
  { name: 'Peter Otieno', type: 'Trader', phone: '0712 000 603' },
  { name: 'Soko Eggs', type: 'Wholesale', phone: '0712 000 604' },
];

const EXPENSES = [
  { ago: 0, category: 'transport', description: 'Eggs to the market', amount: 600 },
  { ago: 2, category: 'feed', description: '8 bags layers mash', amount: 20800 },
  { ago: 4, category: 'vaccine', description: 'Newcastle, 1,000 doses', amount: 2400 },
  { ago: 6, category: 'utilities', description: 'Power and water', amount: 3150.5 },
  { ago: 11, category: 'medication', description: 'Vitamins', amount: 1250 },
  { ago: 13, category: 'labour', description: 'Wages', amount: 14000 },
  { ago: 17, category: 'feed', description: '10 bags layers mash', amount: 26000 },
  { ago: 20, category: 'housing', description: 'Wire mesh', amount: 4200 },
  { ago: 27, category: 'labour', description: 'Wages', amount: 14000 },
];

const VACCINES = [
  { flock: 'Flock C', vaccine: 'Fowl pox', ahead: 1 },
  { flock: 'Flock A', vaccine: 'Newcastle', ahead: -4 },
  { flock: 'Broilers 7', vaccine: 'Gumboro', ahead: 9 },
  { flock: 'Flock B', vaccine: 'Newcastle', ahead: 24 },
];

/** Six weeks of feeding and laying, and a month of sales. */
export function writeHistory(records: Records, staff: Person[]) {
  const { birdTypes, feeds, flocks, log, sales, settled, expenses, vaccines } = records;
  const { of, setPrice, sell, leftOf } = records;

  setPrice('eggs', 400);
  setPrice('live_bird', 520);
  setPrice('dressed_bird', 480);
  setPrice('manure', 150);
  setPrice('spent_hen', 350);

  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Farm hand';
  FLOCKS.forEach(({ name, type, birds, days, house, closed }, i) => {
    flocks.push({
      id: i + 1,
      name,
      bird_type_id: byName(birdTypes, type).id,
      initial_count: birds,
      house: `House ${house}`,
      placed: day(days),
      closed: closed === undefined ? undefined : day(closed),
    });
  });
  const idOf = (flock: string) => byName(flocks, flock).id;

  for (const { ago, flock, ...death } of DEATHS)
    log.push({
      type: 'mortality',
      flock_id: idOf(flock),
      ...death,
      at: at(ago, '07:20'),
      by: nameOf(2),
    });
  for (let ago = 45; ago >= 0; ago--)
    FLOCKS.forEach(({ name, type, birds, days, lays, by, closed = -1 }, i) => {
      if (ago > days || ago <= closed) return;
      const { category, feed, grams } = byName(TYPES, type);
      const { id: feed_id, price_per_kg } = byName(feeds, feed);
      const entry = { flock_id: idOf(name), by: nameOf(by) };
      const isBroiler = category === 'broiler';
      // A broiler eats more from week to week.
      const ration = isBroiler ? grams * Math.min(1.4, (days - ago + 6) / 30) : grams;
      const kg = Math.round((birds * ration) / 100) / 10;
      const cost = cents(kg * price_per_kg);
      log.push({ type: 'feed', ...entry, feed_id, kg, cost, at: at(ago, '07:40') });
      if (lays) {
        const total = Math.round((birds * (lays + ((ago * 7 + i) % 5) - 2)) / 100);
        const broken = (ago * 3 + i) % 7;
        log.push({ type: 'eggs', ...entry, total, broken, at: at(ago, '08:15') });
      }
      if (isBroiler && (days - ago) % 7 === 0) {
        const weighed = 10 * (60 + (days - ago) * 62);
        log.push({ type: 'weight', ...entry, birds: 10, grams: weighed, at: at(ago, '08:40') });
      }
    });
  log.push({
    type: 'medication',
    medication: 'Vitamins',
    flock_id: idOf('Flock B'),
    at: at(0, '08:50'),
    by: nameOf(2),
  });
  // What was eaten was bought before.
  for (const feed of feeds) {
    const eaten = of('feed').filter(({ feed_id }) => feed_id === feed.id);
    feed.bought = cents(feed.bought + sum(eaten, one => one.kg));
  }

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
      flock_id: idOf('Broilers 6'),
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
  for (const { ago, ...expense } of EXPENSES) expenses.push({ ...expense, at: at(ago, '08:00') });
  VACCINES.forEach(({ flock, vaccine, ahead }, i) => {
    const [due, done] = [addDays(day(), ahead), ahead < 0];
    vaccines.push({ id: i + 1, flock_id: idOf(flock), vaccine, due, done });
  });
}
