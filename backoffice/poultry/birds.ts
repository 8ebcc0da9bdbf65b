import * as calls from '../../src/verticals/poultry/calls';
import { byId, cents, day, nextId, now, on, percent, refuse, sum, totalOf } from '../practice';
import {
  amountOf,
  type Flock,
  isOpen,
  type Log,
  newest,
  positive,
  type Records,
  since,
} from './records';

/** The flocks, and how the farm does today. */
export function birds(records: Records) {
  const { flocks, sales, birdTypes, rules, typeOf, aliveIn, eggsOf, fedTo, openFlock } = records;
  const { ageOf, deadShare, eggCost, costOf, henDay, feedRatio } = records;
  const open = () => flocks.filter(isOpen);
  const flockLine = (flock: Flock) => ({
    id: flock.id,
    name: flock.name,
    category: typeOf(flock).category,
    state: flock.closed ? 'closed' : 'active',
    initial_count: flock.initial_count,
    current_count: aliveIn(flock),
    age_days: ageOf(flock),
    house: flock.house,
  });

  const alerts = () => [
    ...open()
      .filter(flock => deadShare(flock) >= rules.mortality_alert_pct)
      .map(flock => `${flock.name}: ${deadShare(flock)}% of the birds have died`),
    ...records
      .layers()
      .filter(flock => eggCost(flock).below_cost)
      .map(({ name }) => `${name} lays below its cost`),
  ];

  return [
    on(calls.poultryDashboard, () => ({
      alerts: alerts().map(message => ({ message })),
      eggs_today: eggsOf(undefined, day()).total,
      trays_today: Math.floor(eggsOf(undefined, day()).good / rules.default_tray_size),
      feed_today_kg: fedTo(undefined, day()),
      mortality_today: sum(records.of('mortality', undefined, day()), one => one.count),
      sales_today: totalOf(since(day(), sales), amountOf),
      owed_total: totalOf(sales, records.leftOf),
      flocks: open().map(flockLine),
    })),
    on(calls.poultryFlocks, ({ include_closed }) => ({
      flocks: (include_closed ? flocks : open()).map(flockLine),
    })),
    on(calls.poultryFlock, ({ flock_id }) => {
      const flock = byId(flocks, flock_id, 'flock');
      return {
        ...flockLine(flock),
        bird_type: typeOf(flock).name,
        age_weeks: Math.floor(ageOf(flock) / 7),
        eggs_today: eggsOf(flock, day()).total,
        feed_today_kg: fedTo(flock, day()),
        mortality_pct: deadShare(flock),
        hen_day_pct: henDay(flock),
        fcr: feedRatio(flock),
      };
    }),
    on(
      calls.poultryFlockCreate,
      ({ placement_date: placed, ...entry }) => {
        byId(birdTypes, entry.bird_type_id, 'bird type');
        positive(entry.initial_count);
        if (open().some(({ name }) => name === entry.name))
          refuse(`There is a flock called ${entry.name} already`);
        flocks.push({ ...entry, id: nextId(flocks), placed });
        return {};
      },
      'name',
    ),
    on(calls.poultryFlockClose, ({ flock_id, close_date }) => {
      openFlock(flock_id).closed = close_date;
      return {};
    }),
    on(calls.poultryFlockEconomics, ({ flock_id }) => {
      const flock = byId(flocks, flock_id, 'flock');
      const { cost_per_egg, margin_pct, total_eggs } = eggCost(flock);
      const breakdown = costOf(flock);
      if (typeOf(flock).category === 'layer')
        return { cost_per_egg, margin_pct, total_eggs, breakdown, hen_day_pct: henDay(flock) };
      const worth = aliveIn(flock) * records.priceOf('live_bird');
      const fcr = feedRatio(flock);
      return { margin_pct: percent(worth - breakdown.total, worth), total_eggs, breakdown, fcr };
    }),
  ];
}

/** What is recorded about them day by day. */
export function daily(records: Records) {
  const { flocks, feeds, log, rules, aliveIn, openFlock, deadShare } = records;

  const logLine = (entry: Log): calls.LogEntry => {
    const { type, by: recorder } = entry;
    const common = { type, recorder, flock: byId(flocks, entry.flock_id).name };
    if (type === 'eggs')
      return { ...common, good_eggs: entry.total - entry.broken, broken_eggs: entry.broken };
    if (type === 'feed') {
      const feed_type = byId(feeds, entry.feed_id).name;
      return { ...common, quantity_kg: entry.kg, feed_type, cost: entry.cost };
    }
    if (type === 'mortality') return { ...common, count: entry.count, cause: entry.cause };
    if (type === 'weight')
      return {
        ...common,
        sample_count: entry.birds,
        average_weight_g: Math.round(entry.grams / entry.birds),
      };
    return common;
  };

  return [
    on(calls.poultryEggs, ({ flock_id, total_eggs, broken_eggs }, who) => {
      openFlock(flock_id);
      if (broken_eggs > total_eggs) refuse('More eggs are broken than were collected');
      const counts = { total: total_eggs, broken: broken_eggs };
      log.push({ type: 'eggs', flock_id, ...counts, at: now(), by: who.name });
      const good_eggs = total_eggs - broken_eggs;
      const tray = rules.default_tray_size;
      return { good_eggs, trays: Math.floor(good_eggs / tray), loose: good_eggs % tray };
    }),
    on(calls.poultryFeed, ({ flock_id, feed_type_id: feed_id, quantity_kg: kg }, who) => {
      openFlock(flock_id);
      positive(kg);
      const cost = cents(kg * byId(feeds, feed_id, 'feed').price_per_kg);
      log.push({ type: 'feed', flock_id, feed_id, kg, cost, at: now(), by: who.name });
      return { cost };
    }),
    on(calls.poultryMortality, ({ flock_id, count, cause }, who) => {
      const flock = openFlock(flock_id, count);
      positive(count);
      log.push({ type: 'mortality', flock_id, count, cause, at: now(), by: who.name });
      return { current_count: aliveIn(flock), cumulative_mortality_pct: deadShare(flock) };
    }),
    on(calls.poultryWeight, ({ flock_id, sample_count: birds, total_weight_g: grams }, who) => {
      openFlock(flock_id, birds);
      positive(birds);
      log.push({ type: 'weight', flock_id, birds, grams, at: now(), by: who.name });
      return { average_weight_g: Math.round(grams / birds) };
    }),
    on(
      calls.poultryMedication,
      ({ flock_id }, who) => {
        openFlock(flock_id);
        log.push({ type: 'medication', flock_id, at: now(), by: who.name });
        return {};
      },
      'medication',
    ),
    on(calls.poultryLog, () => ({
      date: day(),
      entries: newest(since(day(), log)).map(logLine),
    })),
  ];
}
