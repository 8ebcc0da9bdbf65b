/*
 * Answers the standalone app's calls about the day's work, bookings, money, stock and set-up.
 * Lists are filtered from the shared records on each call, and changes go straight into those same
 * records. A car's stage drives the queue: it moves on step by step until it has none and drops
 * out. Changes to prices and expenses, and drawer counts, also leave a note that the audit call
 * shows.
 */
import { may } from '../../src/api/rights';
import {
  daysBetween,
  formatDay,
  formatTime,
  join,
  money,
  plural,
  today,
} from '../../src/kit/format';
import * as calls from '../../src/verticals/carwash/standalone/calls';
import {
  byId,
  day,
  during,
  nextId,
  now,
  on,
  type Profile,
  refuse,
  startOf,
  totalOf,
} from '../practice';
import { ACCOUNTS, type Records } from './records';

/**
 * After ready comes no stage at all, and that is what takes a car off the queue.
 */
const NEXT = { waiting: 'in_progress', in_progress: 'ready', ready: undefined } as const;

/** An account is late so many days after its oldest wash. */
const TERMS = 7;

export const STOCK = [
  { name: 'Car shampoo (litres)', reorder_point: 10, current_qty: 8 },
  { name: 'Tyre shine (litres)', reorder_point: 3, current_qty: 7 },
  { name: 'Microfibre cloths', reorder_point: 12, current_qty: 30 },
  { name: 'Engine degreaser (litres)', reorder_point: 4, current_qty: 9 },
];
/**
 * An item at its reorder point is already low: shampoo with 8 left against 10 counts, cloths with
 * 30 against 12 don't.
 */
export const lowStock = () => STOCK.filter(item => item.current_qty <= item.reorder_point);

/**
 * For a moment of today the day difference is 0, which counts on join to drop it and leave only
 * the time.
 */
const timeOf = (moment: string) =>
  join(daysBetween(moment, today()) && formatDay(moment), formatTime(moment));

/** A wash as the car wash's standalone app reads it. */
export const washOf = (wash: Records['log'][number]) => ({
  ...wash,
  time: timeOf(wash.recorded_at),
  payment_status: wash.method ?? ('not_paid' as const),
});

/**
 * The filter makes a new array, so reversing it puts the oldest car first without turning the log
 * around. The attendant stays blank while a car waits. Elapsed is in whole minutes, so 6 minutes
 * 50 seconds shows 6.
 */
export const onGround = ({ log }: Records) =>
  log
    .filter(({ stage }) => stage)
    .reverse()
    .map(({ stage = 'waiting', stage_at = '', ...car }) => ({
      ...car,
      attendant: stage === 'waiting' ? '' : car.attendant,
      elapsed: Math.floor((Date.now() - Date.parse(stage_at)) / 60_000),
      status: stage,
    }));

export const accountsOf = ({ unpaid }: Records) =>
  ACCOUNTS.map(({ name, plates }) => {
    const own = unpaid().filter(({ plate }) => plates.includes(plate));
    // The last one is the oldest, because unpaid washes keep the log's newest-first order. With an
    // oldest wash of 10 days ago the account is 3 days late; up to 7 days, or with nothing unpaid,
    // it is 0.
    const oldest = own.at(-1)?.recorded_at;
    return {
      name,
      description: plural(own.length, 'unpaid wash', 'unpaid washes'),
      amount_owed: totalOf(own),
      days_overdue: oldest ? Math.max(0, daysBetween(oldest, today()) - TERMS) : 0,
    };
  });

/** The day's work, its money and the set-up, for the car wash's standalone app. */
export function standalone(records: Records, profile: Profile) {
  const { services, classes, log, washedFrom, paidFrom, unpaid } = records;
  const { bookings, expenses, note } = records;
  // Only today's washes that are still unpaid; older debts are left to the call for what is owed.
  const owedToday = () => totalOf(washedFrom(today()).filter(({ paid_at }) => !paid_at));
  /** Changes a record, or adds one. */
  const save = <T extends { id: number }>(
    list: T[],
    id: number | undefined,
    entry: Omit<T, 'id'>,
  ) => {
    // Changing a record keeps the fields the entry doesn't name, such as a service's description.
    // A new id is worked out before the push, from the list as it stood.
    if (id) Object.assign(byId(list, id), entry);
    else list.push({ ...entry, id: nextId(list) } as T);
    return {};
  };

  return [
    on(calls.carwashStandaloneToday, (_, who) => {
      // Goes by who washed the car, not by who recorded it.
      const mine = washedFrom(today()).filter(
        wash => may('day', who) || wash.attendant_id === who.id,
      );
      return {
        washes: mine.map(washOf),
        total_cars: mine.length,
        collected: totalOf(paidFrom(today())),
        owed: owedToday(),
      };
    }),
    on(calls.carwashStandaloneQueue, () => {
      const queue = onGround(records);
      // Counts within the queue already read, so the figures match the cars sent with them.
      const at = (stage: calls.Stage) => queue.filter(({ status }) => status === stage).length;
      return {
        queue,
        stats: { waiting: at('waiting'), washing: at('in_progress'), ready: at('ready') },
      };
    }),
    on(calls.carwashStandaloneQueueAdvance, ({ id }) => {
      const car = byId(log, id, 'car');
      // A car without a stage stays without one. Renewing stage_at starts the elapsed minutes
      // again for the new stage.
      Object.assign(car, { stage: car.stage && NEXT[car.stage], stage_at: now() });
      return {};
    }),
    on(calls.carwashStandaloneBookings, () => {
      const booked = during(bookings, today());
      // Counts in today's and later bookings unless given another list; no-shows look back to the
      // start of the week.
      const are = (status: string, list = booked) =>
        list.filter(({ arrival_status }) => arrival_status === status).length;
      return {
        bookings: booked,
        stats: {
          booked: booked.length,
          arrived: are('arrived'),
          no_shows_week: are('no_show', during(bookings, startOf('week'))),
        },
      };
    }),
    on(calls.carwashStandaloneBookingStatus, ({ id, status }) => {
      byId(bookings, id, 'booking').arrival_status = status;
      return {};
    }),
    on(calls.carwashStandaloneDay, () => {
      const [washed, paid] = [washedFrom(today()), paidFrom(today())];
      // Cash is what came in since the drawer was last counted, not today's cash, so cash and
      // mpesa need not add up to collected.
      return {
        collected: totalOf(paid),
        owed: owedToday(),
        board: totalOf(washed),
        cash: records.inDrawer(),
        mpesa: totalOf(paid) - records.inCash(paid),
        total_cars: washed.length,
        paid_cars: washed.filter(({ paid_at }) => paid_at).length,
      };
    }),
    on(calls.carwashStandaloneOwed, () => {
      const accounts = accountsOf(records);
      // The summary adds up the accounts only, while washes lists every unpaid one. An account
      // that is late counts as overdue with its full amount.
      return {
        washes: unpaid().map(washOf),
        accounts,
        summary: {
          total_owed: totalOf(accounts, one => one.amount_owed),
          overdue: totalOf(
            accounts.filter(({ days_overdue }) => days_overdue),
            one => one.amount_owed,
          ),
        },
      };
    }),
    on(calls.carwashStandaloneShiftClose, ({ counted }, who) => {
      // Leaves the expected sum to its default, the cash since the last count: 1800 counted
      // against 2000 is stored as -200. The next count starts from this moment.
      records.count(who, counted);
      return {};
    }),
    on(calls.carwashStandaloneStock, () => ({
      items: STOCK,
      stats: { items_count: STOCK.length, low_stock: lowStock().length },
    })),
    on(calls.carwashStandaloneExpenses, () => ({
      expenses: during(expenses, day(30)).map(one => ({ ...one, date: formatDay(one.date) })),
      stats: { total: totalOf(during(expenses, startOf('week'))) },
    })),
    on(
      calls.carwashStandaloneExpenseSave,
      (entry, who) => {
        // Written as a negation so that a missing amount or NaN is refused as well, which a test
        // for <= 0 would let through.
        if (!(entry.amount > 0)) refuse('Enter the amount');
        // Put in front to keep the expenses newest first.
        expenses.unshift({ ...entry, date: today() });
        note(who, 'Expense', join(entry.category, money(entry.amount), entry.note));
        return {};
      },
      'category',
    ),
    on(
      calls.carwashStandaloneServiceSave,
      ({ id, name, base_price: price }, who) => {
        if (!(price > 0)) refuse('Enter a price');
        note(who, 'Price', `${name}: ${money(price)}`);
        // Washes already logged keep their amount, since each stores its own.
        return save(services, id, { name, price });
      },
      'name',
    ),
    on(calls.carwashStandaloneClasses, () => classes),
    on(
      calls.carwashStandaloneClassSave,
      ({ id, name, multiplier }, who) => {
        if (!(multiplier > 0)) refuse('Enter a multiplier');
        note(who, 'Price', `${name}: ×${multiplier}`);
        return save(classes, id, { name, multiplier });
      },
      'name',
    ),
    on(calls.carwashStandaloneAudit, () => ({
      audit: records.changes.map(change => ({ ...change, at: timeOf(change.at) })),
    })),
    on(calls.carwashStandaloneSettings, () => {
      const { business_name, city: location } = profile;
      return { settings: { business_name, location, currency: 'KES' } };
    }),
  ];
}
