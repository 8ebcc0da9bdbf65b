/*
 * Fills empty records with a past for the farm, counted back from today, so that the screens have
 * something to show. The order matters: flocks go in first because deaths, feed and eggs look up
 * their ids by name, and sales go in before the payments that settle them. The figures vary by
 * arithmetic on the day number and not by chance, so the same day count gives the same amounts.
 */
import type { Person } from '../../src/core/staff';
import { daysBetween } from '../../src/kit/format';
import { at, byName, cents, day, dayAt, table } from '../practice';
import { amountOf, type Records, TYPES } from './records';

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

/**
 * The rows become flocks 1 to 5 in this order. The blank cell of Broilers 6 keeps its place under
 * lays, so that the 10 falls under closed.
 */
const FLOCKS = table<Start>()(`
  name       | type           | birds | days | house | by | lays | closed
  Flock A    | Brown layers   | 500   | 214  | 1     | 2  | 84
  Flock B    | Brown layers   | 300   | 522  | 2     | 2  | 43
  Flock C    | Kienyeji       | 250   | 74   | 4     | 3
  Broilers 7 | White broilers | 400   | 27   | 3     | 3
  Broilers 6 | White broilers | 350   | 45   | 3     | 3  |      | 10
`);

/**
 * These go into the log without the checks of openFlock, so a row must fall between the day its
 * flock came and the day it closed.
 */
const DEATHS = table<{ ago: number; flock: string; count: number; cause: string }>()(`
  ago | flock      | count | cause
  96  | Flock A    | 7     | disease
  210 | Flock B    | 9     | unknown
  31  | Broilers 6 | 9     | heat_stress
  52  | Flock C    | 4     | predator
  25  | Broilers 7 | 6     | unknown
  19  | Broilers 7 | 9     | heat_stress
  12  | Flock A    | 2     | unknown
  8   | Broilers 7 | 5     | disease
  5   | Flock B    | 1     | other
  1   | Broilers 7 | 2     | unknown
  0   | Flock A    | 1     | unknown
`);

/** Six weeks of feeding and laying, and a month of sales. */
export function writeHistory(records: Records, staff: Person[]) {
  const { birdTypes, feeds, flocks, log, sales, settled, expenses, sell, leftOf } = records;
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Farm hand';
  FLOCKS.forEach(({ name, type, birds, days, house, closed, by }, i) => {
    flocks.push({
      id: i + 1,
      name,
      bird_type_id: byName(birdTypes, type).id,
      initial_count: birds,
      house: `House ${house}`,
      placed: day(days),
      closed: closed === undefined ? undefined : day(closed),
      keeper: by,
    });
  });
  const hand = nameOf(2);
  const idOf = (flock: string) => byName(flocks, flock).id;

  for (const { ago, flock, ...death } of DEATHS)
    log.push({
      type: 'mortality',
      flock_id: idOf(flock),
      ...death,
      at: at(ago, '07:20'),
      recorder: hand,
    });
  // Runs from the oldest day to today. The log as a whole is still not in order of time, as the
  // deaths went in before; readers that need order use newest.
  for (let ago = 45; ago >= 0; ago--)
    FLOCKS.forEach(({ name, type, birds, days, lays, by, closed = -1 }, i) => {
      // Skips days before the flock came and from its closing day on. Broilers 6 came 45 days ago
      // and closed 10 days ago, so it is fed on days 45 to 11. The default of -1 lets an open
      // flock run through day 0.
      if (ago > days || ago <= closed) return;
      const { category, feed, grams } = byName(TYPES, type);
      const { id: feed_type_id, price_per_kg } = byName(feeds, feed);
      const entry = { flock_id: idOf(name), recorder: nameOf(by) };
      const isBroiler = category === 'broiler';
      // A broiler eats more from week to week.
      const ration = isBroiler ? grams * Math.min(1.4, (days - ago + 6) / 30) : grams;
      // Grams to kilos with one decimal: 500 birds at 118 g make 59 kg, which costs 3,068 at 52 a
      // kilo. It goes by the birds that came, without taking off the dead.
      const quantity_kg = Math.round((birds * ration) / 100) / 10;
      const cost = cents(quantity_kg * price_per_kg);
      log.push({
        type: 'feed',
        ...entry,
        feed_type_id,
        quantity_kg,
        cost,
        at: at(ago, '07:40'),
      });
      if (lays) {
        // Swings the rate by up to 2 either way. For Flock A today it is 84 + 0 - 2 = 82, so 410
        // eggs.
        const total_eggs = Math.round((birds * (lays + ((ago * 7 + i) % 5) - 2)) / 100);
        // At most 6 are broken, far below what either laying flock lays, so the good eggs can't
        // fall below zero.
        const broken_eggs = (ago * 3 + i) % 7;
        log.push({ type: 'eggs', ...entry, total_eggs, broken_eggs, at: at(ago, '08:15') });
      }
      // Weighs ten birds on the day they come and each seventh day after. At 7 days a bird has 60
      // + 7 * 62 = 494 g.
      if (isBroiler && (days - ago) % 7 === 0) {
        const total_weight_g = 10 * (60 + (days - ago) * 62);
        log.push({
          type: 'weight',
          ...entry,
          sample_count: 10,
          total_weight_g,
          at: at(ago, '08:40'),
        });
      }
    });
  log.push({ type: 'medication', flock_id: idOf('Flock B'), at: at(0, '08:50'), recorder: hand });

  for (let ago = 29; ago >= 0; ago--) {
    const time = at(ago, '08:30');
    const price = ago > 12 ? 390 : 400;
    const eggs = { product_type: 'eggs', unit_price: price } as const;
    sell({ ...eggs, quantity: 9 + (ago % 3), payment_method: ago % 2 ? 'mpesa' : 'cash' }, time);
    // Credit goes to customers 1 to 3 in turn. After the payments below, the sales of 9, 5 and 1
    // days ago stay open: 7,200 + 8,000 + 6,400 = 21,600 owed.
    const debt = { payment_method: 'credit', customer_id: 1 + (ago % 3) };
    if (ago % 4 === 1) sell({ ...eggs, quantity: 15 + (ago % 6), ...debt }, time);
  }
  // Whoever bought on credit more than nine days ago has paid.
  for (const sale of sales)
    if (leftOf(sale) && daysBetween(dayAt(sale.at), day()) > 9)
      settled.push({
        sale_id: sale.id,
        amount: amountOf(sale),
        method: 'cash',
        at: at(daysBetween(dayAt(sale.at), day()) - 6, '10:00'),
      });
  // Falls after Broilers 6 closed, so the four flocks still there share it.
  expenses.push({ category: 'vaccine', amount: 2400, at: at(4, '08:00') });
}
