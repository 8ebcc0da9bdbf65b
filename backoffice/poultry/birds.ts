/*
 * Answers the calls about flocks and about what is logged for them each day. The handlers of daily
 * check an entry, mostly through openFlock, and push it to the shared log; those of birds keep no
 * totals but work their figures out of that log again at each call. So a death or a tray of eggs
 * logged by one shows in the dashboard, the flock page and the economics of the other without
 * further steps.
 */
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
  // A function and not a list, so that flocks created or closed later are seen at the next call.
  const open = () => flocks.filter(isOpen);
  const flockLine = (flock: Flock) => ({
    ...flock,
    category: typeOf(flock).category,
    state: flock.closed ? 'closed' : 'active',
    current_count: aliveIn(flock),
    age_days: ageOf(flock),
  });

  // The share is of the birds that came, not of those alive: the history has 22 of the 400 in
  // Broilers 7 dead, which is 5.5% and over the starting limit of 5. The limit itself raises the
  // alert too.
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
      // Looked up with byId and not openFlock, which would refuse the page of a closed flock.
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
        // Names are compared exactly and among open flocks, so the name of a closed one can be
        // used again. The push below has no else, so it relies on refuse not returning.
        if (open().some(({ name }) => name === entry.name))
          refuse(`There is a flock called ${entry.name} already`);
        flocks.push({ ...entry, id: nextId(flocks), placed });
        return {};
      },
      'name',
    ),
    on(calls.poultryFlockClose, ({ flock_id, close_date }) => {
      // openFlock refuses a flock that is closed already, so a second call can't move its closing
      // day.
      openFlock(flock_id).closed = close_date;
      return {};
    }),
    on(calls.poultryFlockEconomics, ({ flock_id }) => {
      const flock = byId(flocks, flock_id, 'flock');
      const breakdown = costOf(flock);
      // Layers are judged by what their eggs cost and bring in, other birds by their weight and
      // live price.
      if (typeOf(flock).category === 'layer')
        return { ...eggCost(flock), breakdown, hen_day_pct: henDay(flock) };
      // With the history as written, 378 birds of Broilers 7 are alive, worth 378 * 520 = 196,560.
      const worth = aliveIn(flock) * records.priceOf('live_bird');
      const fcr = feedRatio(flock);
      // Nobody knows what chicks are worth before they are weighed.
      const margin_pct = fcr && percent(worth - breakdown.total, worth);
      return { total_eggs: eggsOf(flock).total, breakdown, fcr, margin_pct };
    }),
  ];
}

/** What is recorded about them day by day. */
export function daily(records: Records) {
  const { flocks, feeds, log, rules, aliveIn, openFlock, deadShare } = records;

  const goodIn = (entry: { total_eggs: number; broken_eggs: number }) =>
    entry.total_eggs - entry.broken_eggs;
  // Needs a sample_count above 0, which poultryWeight checks first. Ten birds of 4,940 g together
  // give 494 g.
  const averageOf = (entry: { total_weight_g: number; sample_count: number }) =>
    Math.round(entry.total_weight_g / entry.sample_count);
  // Spreading false adds nothing, so an entry gets just the extra fields of its own type.
  const logLine = (entry: Log): calls.LogEntry => ({
    ...entry,
    flock: byId(flocks, entry.flock_id).name,
    ...(entry.type === 'eggs' && { good_eggs: goodIn(entry) }),
    ...(entry.type === 'feed' && { feed_type: byId(feeds, entry.feed_type_id).name }),
    ...(entry.type === 'weight' && { average_weight_g: averageOf(entry) }),
  });

  // The handlers that record do their checks before log.push, so a refused entry leaves no trace
  // in the log.
  return [
    on(calls.poultryEggs, (entry, { name: recorder }) => {
      openFlock(entry.flock_id);
      const good_eggs = goodIn(entry);
      if (good_eggs < 0) refuse('More eggs are broken than were collected');
      log.push({ ...entry, type: 'eggs', at: now(), recorder });
      const tray = rules.default_tray_size;
      // 100 eggs with 4 broken leave 96 good ones: 3 trays of 30 and 6 loose.
      return { good_eggs, trays: Math.floor(good_eggs / tray), loose: good_eggs % tray };
    }),
    on(calls.poultryFeed, (entry, { name: recorder }) => {
      openFlock(entry.flock_id);
      positive(entry.quantity_kg);
      // The cost is fixed here at today's price. A later purchase changes price_per_kg of the
      // feed, but not what was logged before.
      const cost = cents(entry.quantity_kg * byId(feeds, entry.feed_type_id, 'feed').price_per_kg);
      log.push({ ...entry, type: 'feed', cost, at: now(), recorder });
      return { cost };
    }),
    on(calls.poultryMortality, (entry, { name: recorder }) => {
      const flock = openFlock(entry.flock_id, entry.count);
      positive(entry.count);
      log.push({ ...entry, type: 'mortality', at: now(), recorder });
      // Worked out after the push, so both figures count the birds just reported.
      return { current_count: aliveIn(flock), cumulative_mortality_pct: deadShare(flock) };
    }),
    on(calls.poultryWeight, (entry, { name: recorder }) => {
      // No more birds can be weighed than the flock has alive.
      openFlock(entry.flock_id, entry.sample_count);
      positive(entry.sample_count);
      log.push({ ...entry, type: 'weight', at: now(), recorder });
      return { average_weight_g: averageOf(entry) };
    }),
    on(
      calls.poultryMedication,
      (entry, { name: recorder }) => {
        openFlock(entry.flock_id);
        log.push({ ...entry, type: 'medication', at: now(), recorder });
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
