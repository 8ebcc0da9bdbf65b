/*
 * Answers the calls behind the car wash's daily work: recording washes, moving cars along,
 * bookings, payments, closing the shift, expenses, prices and the audit list. Reads go through
 * openViews or the period helpers of the records, while writes change the shared arrays and
 * objects in place, so the next read sees them. Writes check their input first and refuse before
 * anything is changed. Closing a shift adds a count, and that count starts the drawer afresh for
 * the next one.
 */
import { may } from '../../src/api/rights';
import { formatDay, join, money, today } from '../../src/kit/format';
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
  sum,
  totalOf,
} from '../practice';
import type { Records } from './records';
import { openViews, STOCK, timeOf, washOf } from './views';

/**
 * A car goes through these in order. After ready its stage becomes undefined, which takes it off
 * the queue while the wash stays in the log.
 */
const NEXT = { waiting: 'in_progress', in_progress: 'ready', ready: undefined } as const;

/** The day's work, its money and the set-up, for the car wash's own app. */
export function yard(records: Records, profile: Profile) {
  const { services, classes, log, washedFrom, paidFrom, unpaid } = records;
  const { inCash, counts, bookings, expenses, note } = records;
  const { onGround, accounts, late, owedToday, differences } = openViews(records);
  const spent = (from: string) => during(expenses, from);

  return [
    on(
      calls.carwashRecord,
      ({ payment_status, client_uuid, ...entry }, who) => {
        const recorded_at = now();
        // Both times come from the same moment, so the time in the queue starts at 0 on arrival.
        const wash = {
          ...entry,
          recorded_by: who.id,
          recorded_at,
          stage: 'waiting' as const,
          stage_at: recorded_at,
        };
        // Without a method the wash is recorded as unpaid.
        const method = payment_status === 'not_paid' ? undefined : payment_status;
        const { id, amount } = records.record(wash, method);
        return { id, amount };
      },
      'plate',
      'payment_status',
    ),
    on(calls.carwashToday, (_, who) => {
      // Whoever has the right to the day sees everybody's washes, the others only those they did
      // themselves.
      const isMine = (one: { attendant_id: number }) =>
        may('day', who) || one.attendant_id === who.id;
      const mine = washedFrom(today()).filter(isMine);
      return {
        washes: mine.map(washOf),
        total_cars: mine.length,
        collected: totalOf(paidFrom(today()).filter(isMine)),
        owed: owedToday(),
      };
    }),
    on(calls.carwashQueue, () => {
      const queue = onGround();
      const at = (stage: calls.Stage) => queue.filter(({ status }) => status === stage).length;
      return {
        queue,
        stats: { waiting: at('waiting'), washing: at('in_progress'), ready: at('ready') },
      };
    }),
    on(calls.carwashQueueAdvance, ({ id, status }) => {
      const car = byId(log, id, 'car');
      // The caller sends the stage it saw. If two people move a waiting car at once, the second
      // still says waiting while the car is in progress, and is refused instead of skipping a
      // stage.
      if (car.stage !== status) refuse(`${car.plate} was moved on already`);
      Object.assign(car, { stage: NEXT[status], stage_at: now() });
      return {};
    }),
    on(calls.carwashBookings, () => {
      const booked = bookings.filter(({ date }) => date === today());
      // No-shows are counted from the start of the week, unlike the other two figures, which are
      // about today.
      const missed = during(bookings, startOf('week')).filter(
        ({ arrival_status }) => arrival_status === 'no_show',
      );
      return {
        bookings: booked.map(({ service_id, class_id, ...booking }) => ({
          ...booking,
          service: byId(services, service_id).name,
          vehicle_class: byId(classes, class_id).name,
        })),
        stats: {
          booked: booked.length,
          arrived: booked.filter(({ arrival_status }) => arrival_status === 'arrived').length,
          no_shows_week: missed.length,
        },
      };
    }),
    on(calls.carwashBookingStatus, ({ id, status }) => {
      const booking = byId(bookings, id, 'booking');
      // A booking can be marked once only; after that its status is no longer booked and a second
      // mark is refused.
      if (booking.arrival_status !== 'booked') refuse('Somebody marked this booking already');
      booking.arrival_status = status;
      return {};
    }),
    on(calls.carwashDay, () => {
      const washed = washedFrom(today());
      const paid = paidFrom(today());
      // The board holds all of today's washes, collected only what was paid. The drawer starts
      // from the last count instead of the morning: with 3000 cash today, 2000 of it before a
      // count, it shows 1000.
      return {
        collected: totalOf(paid),
        owed: owedToday(),
        board: totalOf(washed),
        cash: totalOf(inCash(paid)),
        mpesa: totalOf(paid) - totalOf(inCash(paid)),
        total_cars: washed.length,
        paid_cars: washed.filter(({ owed }) => owed <= 0).length,
        drawer: totalOf(inCash(records.sinceCount())),
        shift_mpesa: totalOf(records.sinceCount()) - totalOf(inCash(records.sinceCount())),
      };
    }),
    on(calls.carwashOwed, () => ({
      washes: unpaid().map(washOf),
      accounts: accounts(),
      summary: {
        total_owed: sum(accounts(), one => one.amount_owed),
        overdue: sum(late(), one => one.amount_owed),
      },
    })),
    on(calls.carwashShiftClose, ({ counted, expected }, who) => {
      const cash = totalOf(inCash(records.sinceCount()));
      // No cash since the last count and a count made today mean that there is nothing left to
      // close. Without a count today, an empty drawer can still be closed.
      if (!cash && differences(today()).length) refuse('This shift is closed already');
      // The amount is worked out again, because a wash may have been paid during the counting. If
      // the app showed 2000 and 300 came in since, 2300 no longer matches and the count has to be
      // repeated.
      if (cash !== expected) refuse(`The app says ${money(cash)} by now. Count again.`);
      // A counted amount that differs from the expected one is accepted and kept. The gap shows up
      // later in differences and in the audit list.
      counts.push({ by: who.id, name: who.name, at: now(), expected, counted });
      return {};
    }),
    on(calls.carwashStock, () => ({
      items: STOCK,
      stats: {
        items_count: STOCK.length,
        low_stock: STOCK.filter(item => item.current_qty <= item.reorder_point).length,
      },
    })),
    on(calls.carwashExpenses, () => ({
      expenses: spent(day(30)).map(one => ({ ...one, date: formatDay(one.date) })),
      stats: { total: sum(spent(startOf('week')), one => one.amount) },
    })),
    on(
      calls.carwashExpenseSave,
      ({ category, amount, note: text }, who) => {
        // Written as a negated comparison so that NaN and a missing amount are refused too, which
        // amount <= 0 would let through.
        if (!(amount > 0)) refuse('Enter the amount');
        const id = nextId(expenses);
        // Goes in at the front, so the newest expense is listed first.
        expenses.unshift({ id, category, amount, note: text, date: today() });
        note(who, 'Expense', join(category, money(amount), text));
        return { id };
      },
      'category',
    ),
    on(
      calls.carwashServiceSave,
      ({ id, name, base_price }, who) => {
        if (!(base_price > 0)) refuse('Enter a price');
        const service = id ? byId(services, id, 'service') : { id: nextId(services) };
        // The new service is listed with only its id. The next line fills in that same object, so
        // new and existing services share one path.
        if (!id) services.push(service as (typeof services)[number]);
        // Changes the service in place, so bookings that look it up by id show the new name at
        // once.
        Object.assign(service, { name, price: base_price });
        note(who, 'Price', `${name}: ${money(base_price)}`);
        return { id: service.id };
      },
      'name',
    ),
    on(calls.carwashClasses, () => classes),
    on(
      calls.carwashClassSave,
      ({ id, name, multiplier }, who) => {
        // Checked before the class is looked up or added, so a refused multiplier leaves no
        // half-filled class behind.
        if (!(multiplier > 0)) refuse('Enter a multiplier');
        const kind = id ? byId(classes, id, 'vehicle class') : { id: nextId(classes) };
        if (!id) classes.push(kind as (typeof classes)[number]);
        Object.assign(kind, { name, multiplier });
        note(who, 'Price', `${name}: ×${multiplier}`);
        return { id: kind.id };
      },
      'name',
    ),
    on(calls.carwashAudit, () =>
      [
        ...records.changes,
        ...counts.map(({ name, at, counted, expected }) => {
          // Counted 4800 against 5000 expected gives -200, told as 200 short; 0 is told as level.
          const gap = counted - expected;
          const outcome = gap ? `${money(Math.abs(gap))} ${gap < 0 ? 'short' : 'over'}` : 'level';
          const description = `Drawer counted: ${money(counted)}, ${outcome}`;
          // Keeps the raw moment in at, because the list is sorted on it before timeOf turns it
          // into display text. The ids are given after sorting, so they are places in the list and
          // shift when something new is added.
          return { description, by: name, at, type: 'Shift' };
        }),
      ]
        .sort((a, b) => b.at.localeCompare(a.at))
        .map((change, i) => ({ ...change, id: i + 1, at: timeOf(change.at) })),
    ),
    on(calls.carwashSettings, () => ({
      business_name: profile.business_name,
      location: profile.city,
      currency: 'KES',
    })),
  ];
}
