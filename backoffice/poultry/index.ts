import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { dayOf, daysBetween, formatDay, plural } from '../../src/kit/format';
import * as calls from '../../src/verticals/poultry/calls';
import {
  byId,
  cents,
  day,
  nextId,
  on,
  type Practice,
  type Profile,
  refuse,
  startOf,
  sum,
} from '../practice';
import { FLOCKS, TYPES } from './history';
import { amountOf, type Flock, isOpen, isSince, type Log, openRecords, total } from './records';

export const practice: Practice = {
  name: 'Kuku Bora Farm',
  location: 'Kiambu',
  answers: poultry,
};

const oneDecimal = (value: number) => Math.round(value * 10) / 10;
const share = (part: number, whole: number) => (whole ? oneDecimal((part / whole) * 100) : 0);
const dayIn = ({ at }: { at: string }) => dayOf(new Date(at));
const newest = <T extends { at: string }>(list: readonly T[]) =>
  [...list].sort((a, b) => b.at.localeCompare(a.at));

function poultry(staff: Person[], profile: Profile) {
  const records = openRecords(staff);
  const { flocks, feeds, log, sales, settled, expenses, customers, prices, vaccines } = records;
  const { rules, typeOf, deadIn, aliveIn, eggsOf, fedTo } = records;
  const { birdTypes, leftOf, openFlock, stockOf } = records;
  const now = () => new Date().toISOString();
  const open = () => flocks.filter(isOpen);
  const positive = (value: number) => value > 0 || refuse('It must be more than 0');

  const ageOf = ({ placed, closed = day() }: Flock) => daysBetween(placed, closed);
  const deadShare = (flock: Flock) => share(deadIn(flock), flock.initial_count);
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

  /** A vaccine is paid by the birds that got it: those of one flock, or all that were there. */
  const vaccineOf = (flock: Flock, first?: string) => {
    const spent = expenses.filter(one => one.category === 'vaccine').filter(isSince(first));
    const shares = spent.map(({ at, amount, flock_id }) => {
      if (flock_id) return flock_id === flock.id ? amount : 0;
      const all = sum(flocks, one => records.thereAt(one, at));
      return all ? (amount * records.thereAt(flock, at)) / all : 0;
    });
    return cents(sum(shares, one => one));
  };
  const costOf = (flock: Flock, first?: string) => {
    const [feed, vaccine] = [fedTo(flock, first).cost, vaccineOf(flock, first)];
    return { feed, vaccine, total: cents(feed + vaccine) };
  };
  const marginOf = (income: number, cost: number) =>
    income ? share(income - cost, income) : undefined;
  const eggPrice = () => records.priceOf('eggs') / rules.default_tray_size;

  /** The cost of an egg that can be sold, and no figure where there is none. */
  const eggCost = (flock: Flock, first?: string) => {
    const { total: total_eggs, good } = eggsOf(flock, first);
    const cost = costOf(flock, first).total;
    const income = cents(good * eggPrice());
    const each = good ? cost / good : undefined;
    return {
      flock_id: flock.id,
      flock: flock.name,
      current_count: aliveIn(flock),
      total_eggs,
      cost_per_egg: each,
      cost_per_tray: each && each * rules.default_tray_size,
      margin_pct: each && marginOf(income, cost),
      selling_price: records.priceOf('eggs'),
      below_cost: total_eggs > 0 && cost > income,
      income,
      cost,
    };
  };
  /** How many eggs a hundred hens laid a day in the last week. */
  const henDay = (flock: Flock) => {
    const days = Math.min(7, ageOf(flock));
    return share(eggsOf(flock, day(days - 1)).total, aliveIn(flock) * days);
  };
  /** What a bird weighed at the last weighing before a moment. */
  const kilosAt = (flock: Flock, moment = now()) => {
    const last = newest(records.of('weight', flock)).find(({ at }) => at <= moment);
    return last ? last.grams / last.birds / 1000 : 0;
  };
  /** How much feed made a kilo of bird, also of those that were sold. */
  const feedRatio = (flock: Flock) => {
    const sold = sum(records.soldFrom(flock), ({ at, birds = 0 }) => birds * kilosAt(flock, at));
    const grown = aliveIn(flock) * kilosAt(flock) + sold;
    return grown ? Math.round((fedTo(flock).kg / grown) * 100) / 100 : undefined;
  };

  const logLine = (entry: Log): calls.LogEntry => {
    const { type, by: recorder } = entry;
    const common = {
      id: log.indexOf(entry) + 1,
      type,
      recorder,
      day: dayIn(entry),
      flock: byId(flocks, entry.flock_id).name,
    };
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

  const customerOf = ({ customer_id }: { customer_id?: number }) =>
    customers.find(({ id }) => id === customer_id);
  const saleLine = (sale: (typeof sales)[number]) => ({
    id: sale.id,
    product_type: sale.product_type,
    quantity: sale.quantity,
    unit: calls.UNITS[sale.product_type],
    unit_price: sale.unit_price,
    total: amountOf(sale),
    payment_method: sale.payment_method,
    date: formatDay(sale.at),
    customer: customerOf(sale)?.name,
  });
  const salesOf = (id: number) => newest(sales.filter(one => one.customer_id === id));
  const owedBy = (id: number) => cents(sum(salesOf(id), leftOf));
  const owed = () => cents(sum(sales, leftOf));

  const feedLine = (feed: (typeof feeds)[number]) => {
    const week = records.of('feed', undefined, day(6)).filter(one => one.feed_id === feed.id);
    const daily = sum(week, one => one.kg) / 7;
    return {
      id: feed.id,
      name: feed.name,
      price_per_kg: feed.price_per_kg,
      stock_kg: stockOf(feed),
      days_left: daily ? Math.floor(stockOf(feed) / daily) : undefined,
    };
  };
  /** The layers that are there, and those that laid in the period. */
  const layers = (first?: string) =>
    flocks
      .filter(flock => typeOf(flock).category === 'layer')
      .filter(flock => isOpen(flock) || (first && eggsOf(flock, first).total));
  const alerts = (who: Person) => [
    ...open()
      .filter(flock => deadShare(flock) >= rules.mortality_alert_pct)
      .map(flock => `${flock.name}: ${deadShare(flock)}% of the birds have died`),
    ...feeds
      .map(feedLine)
      .filter(({ days_left = Infinity }) => days_left <= rules.low_feed_alert_days)
      .map(({ name, days_left }) => `${name}: ${plural(days_left, 'day')} left`),
    ...vaccines
      .filter(one => !one.done && daysBetween(day(), one.due) <= rules.vaccine_reminder_days)
      .map(one => `${byId(flocks, one.flock_id).name}: ${one.vaccine} on ${formatDay(one.due)}`),
    ...(may('business', who) ? layers() : [])
      .filter(flock => eggCost(flock).below_cost)
      .map(({ name }) => `${name} lays below its cost`),
  ];

  return [
    on(calls.poultryDashboard, (_, who) => ({
      alerts: alerts(who).map(message => ({ message })),
      eggs_today: eggsOf(undefined, day()).total,
      trays_today: Math.floor(eggsOf(undefined, day()).good / rules.default_tray_size),
      feed_today_kg: fedTo(undefined, day()).kg,
      mortality_today: sum(records.of('mortality', undefined, day()), one => one.count),
      sales_today: cents(sum(sales.filter(isSince(day())), amountOf)),
      owed_total: owed(),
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
        feed_today_kg: fedTo(flock, day()).kg,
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
        return { success: true };
      },
      'name',
    ),
    on(calls.poultryFlockClose, ({ flock_id, close_date }) => {
      openFlock(flock_id).closed = close_date;
      // Nobody is left to be vaccinated.
      const kept = vaccines.filter(one => one.done || one.flock_id !== flock_id);
      vaccines.splice(0, Infinity, ...kept);
      return { success: true };
    }),
    on(calls.poultryFlockEconomics, ({ flock_id }) => {
      const flock = byId(flocks, flock_id, 'flock');
      const { cost_per_egg, margin_pct, total_eggs } = eggCost(flock);
      const breakdown = costOf(flock);
      if (typeOf(flock).category === 'layer')
        return { cost_per_egg, margin_pct, total_eggs, breakdown, hen_day_pct: henDay(flock) };
      const sold = sum(records.soldFrom(flock), amountOf);
      const worth = sold + (flock.closed ? 0 : aliveIn(flock) * records.priceOf('live_bird'));
      const fcr = feedRatio(flock);
      return { margin_pct: marginOf(worth, breakdown.total), total_eggs, breakdown, fcr };
    }),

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
      const flock = openFlock(flock_id);
      positive(count);
      if (count > aliveIn(flock)) refuse(`${flock.name} has only ${aliveIn(flock)} birds`);
      log.push({ type: 'mortality', flock_id, count, cause, at: now(), by: who.name });
      return { current_count: aliveIn(flock), cumulative_mortality_pct: deadShare(flock) };
    }),
    on(calls.poultryWeight, ({ flock_id, sample_count: birds, total_weight_g: grams }, who) => {
      const flock = openFlock(flock_id);
      positive(birds);
      if (birds > aliveIn(flock)) refuse(`${flock.name} has only ${aliveIn(flock)} birds`);
      log.push({ type: 'weight', flock_id, birds, grams, at: now(), by: who.name });
      return { average_weight_g: Math.round(grams / birds) };
    }),
    on(
      calls.poultryMedication,
      ({ flock_id, medication }, who) => {
        openFlock(flock_id);
        log.push({ type: 'medication', flock_id, medication, at: now(), by: who.name });
        return { success: true };
      },
      'medication',
    ),
    on(calls.poultryLog, ({ period }, who) => {
      const seesAll = may(period ? 'business' : 'day', who);
      const seen = log.filter(one => !one.taken_back && (seesAll || one.by === who.name));
      const first = period ? startOf(period) : day();
      return { date: formatDay(day()), entries: newest(seen.filter(isSince(first))).map(logLine) };
    }),
    on(calls.poultryLogBack, ({ id }, who) => {
      const entry = log[id - 1] ?? refuse('This entry is not there');
      if (entry.by !== who.name && !may('business', who)) refuse(`${entry.by} has recorded this`);
      if (entry.taken_back) refuse('This was taken back already');
      entry.taken_back = true;
      return { success: true };
    }),

    on(calls.poultrySale, ({ customer = '', client_ref: _, unit, ...sold }) => {
      positive(sold.quantity);
      positive(sold.unit_price);
      const entry = unit === 'bird' ? { ...sold, birds: sold.quantity } : sold;
      if (entry.birds) {
        const flock = openFlock(entry.flock_id);
        if (entry.birds > aliveIn(flock)) refuse(`${flock.name} has only ${aliveIn(flock)} birds`);
      }
      if (entry.payment_method !== 'credit') return { total: amountOf(records.sell(entry)) };
      if (!customer) refuse('Who owes it?');
      const isThem = ({ name }: { name: string }) => name.toLowerCase() === customer.toLowerCase();
      if (!customers.some(isThem))
        customers.push({ id: nextId(customers), name: customer, type: '', phone: '' });
      const customer_id = customers.find(isThem)?.id;
      return { total: amountOf(records.sell({ ...entry, customer_id })) };
    }),
    on(calls.poultrySalesToday, () => {
      const today = newest(sales.filter(isSince(day())));
      return { total: cents(sum(today, amountOf)), sales: today.map(saleLine) };
    }),
    on(calls.poultrySaleBack, ({ id }) => {
      if (records.takenBack.some(one => one.id === id)) refuse('This was taken back already');
      const sale = byId(sales, id, 'sale');
      if (settled.some(({ sale_id }) => sale_id === id)) refuse('This sale was paid for since');
      records.takenBack.push(...sales.splice(sales.indexOf(sale), 1));
      return { success: true };
    }),
    on(calls.poultryMoney, ({ period }) => {
      const isIn = isSince(period === 'today' ? day() : startOf(period));
      const paid = [
        ...sales
          .filter(one => one.payment_method !== 'credit')
          .map(sale => ({ at: sale.at, method: sale.payment_method, amount: amountOf(sale) })),
        ...settled,
      ].filter(isIn);
      const by = <T extends { amount: number }>(list: T[], key: (one: T) => string) =>
        Object.fromEntries(
          [...new Set(list.map(key))]
            .sort()
            .map(name => [name, total(list.filter(one => key(one) === name))]),
        );
      return {
        collected: total(paid),
        owed: owed(),
        by_method: by(paid, one => one.method),
        spent: by(expenses.filter(isIn), one => one.category),
      };
    }),
    on(calls.poultryOwed, () => {
      const unpaid = sales.filter(leftOf);
      return {
        total: owed(),
        count: unpaid.length,
        customers: customers
          .filter(({ id }) => owedBy(id) > 0)
          .map(({ id, name }) => ({
            name,
            total: owedBy(id),
            sales: salesOf(id)
              .filter(leftOf)
              .map(sale => ({
                id: sale.id,
                date: formatDay(sale.at),
                product_type: sale.product_type,
                remaining: leftOf(sale),
              })),
          })),
      };
    }),
    on(calls.poultrySettle, ({ sale_id, amount, method }) => {
      const sale = byId(sales, sale_id, 'sale');
      if (!leftOf(sale)) refuse('This sale is paid already');
      positive(amount);
      if (amount > leftOf(sale)) refuse(`Only KSh ${leftOf(sale)} is left to pay`);
      settled.push({ sale_id, amount, method, at: now() });
      return { remaining: leftOf(sale) };
    }),
    on(
      calls.poultryExpense,
      ({ client_ref: _, ...entry }) => {
        positive(entry.amount);
        expenses.push({ ...entry, at: now() });
        return { success: true };
      },
      'description',
    ),
    on(calls.poultryCost, ({ period }) => ({
      per_flock: layers(period && startOf(period)).map(flock =>
        eggCost(flock, period && startOf(period)),
      ),
    })),
    on(calls.poultryCustomers, () => ({
      customers: customers.map(one => ({ ...one, credit_balance: owedBy(one.id) })),
    })),
    on(calls.poultryCustomer, ({ customer_id }) => ({
      ...byId(customers, customer_id, 'customer'),
      credit_balance: owedBy(customer_id),
      sales_history: salesOf(customer_id).map(saleLine),
    })),

    on(calls.poultrySetup, () => ({
      ...rules,
      business_name: profile.business_name ?? '',
      bird_types: birdTypes,
      feed_types: feeds,
      selling_prices: prices,
      vaccines: [...vaccines]
        .sort((a, b) => Number(a.done) - Number(b.done) || a.due.localeCompare(b.due))
        .map(({ flock_id, ...one }) => ({ ...one, flock: byId(flocks, flock_id).name })),
      flock_count: flocks.length,
      vaccine_count: vaccines.length,
      staff_count: staff.length,
      egg_count: records.of('eggs').length,
    })),
    on(calls.poultrySetupSave, entry => {
      if (entry.day_rollover_hour > 23) refuse('The hour is from 0 to 23');
      Object.assign(rules, entry);
      return { success: true };
    }),
    on(
      calls.poultryBirdTypeSave,
      entry => {
        birdTypes.push({ ...entry, id: nextId(birdTypes) });
        return { success: true };
      },
      'name',
    ),
    on(calls.poultryPriceSave, ({ product_type, price }) => {
      positive(price);
      records.setPrice(product_type, price);
      return { success: true };
    }),
    on(calls.poultryVaccineSave, entry => {
      openFlock(entry.flock_id);
      vaccines.push({ ...entry, id: nextId(vaccines), done: false });
      return { success: true };
    }),
    on(calls.poultryVaccineDone, ({ id }) => {
      const vaccine = byId(vaccines, id, 'vaccination');
      if (vaccine.done) refuse('This was given already');
      vaccine.done = true;
      return { success: true };
    }),
    on(calls.poultryFeeds, () => ({ feeds: feeds.map(feedLine) })),
    on(
      calls.poultryFeedBought,
      ({ name, quantity_kg, amount }) => {
        positive(quantity_kg);
        positive(amount);
        const known = feeds.find(one => one.name.toLowerCase() === name.toLowerCase());
        const feed = known ?? { id: nextId(feeds), name, price_per_kg: 0, bought: 0 };
        if (!known) feeds.push(feed);
        feed.bought = cents(feed.bought + quantity_kg);
        feed.price_per_kg = cents(amount / quantity_kg);
        const description = `${quantity_kg}kg ${feed.name}`;
        expenses.push({ at: now(), category: 'feed', description, amount });
        return { success: true };
      },
      'name',
    ),
    on(calls.poultryPrograms, () => ({
      programs: birdTypes.map(({ id, name, category }) => ({
        id,
        name,
        category,
        feed_program: TYPES.slice(id - 1, id).map(({ feed, grams }) => ({
          feed_type: feed,
          grams_per_bird: grams,
        })),
      })),
    })),
    on(calls.poultryStaff, () => ({
      staff: staff.map(({ id, name, role = 'owner' }) => ({
        id,
        name,
        role,
        assigned_flocks: open()
          .filter(flock => FLOCKS[flock.id - 1]?.by === id)
          .map(flock => flock.name),
      })),
    })),
  ];
}
