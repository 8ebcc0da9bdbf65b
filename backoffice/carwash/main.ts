/*
 * Answers the main app's calls straight from the shared wash log. Recording puts a new entry at
 * the front, while settling and correcting change the logged entry itself. The summaries filter
 * the same log by day on each call, so no totals need updating.
 */
import { may } from '../../src/api/rights';
import { daysBetween, formatDay, formatTime, money, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/carwash/calls';
import { byId, day, now, on, refuse, startOf, sum, totalOf } from '../practice';
import type { Records } from './records';

/** What the main app is told. */
export function main(records: Records) {
  const { staff, services, log, washedFrom, paidFrom, unpaid, inCash, note } = records;

  // Goes by paid_at alone; the method plays no part.
  const shown = (list: Records['log']) =>
    list.map(wash => ({
      ...wash,
      payment_status: wash.paid_at ? ('paid' as const) : ('unpaid' as const),
    }));
  /** A week's days, as far as this week has come. */
  const week = (weeksAgo: number) =>
    Array.from({ length: daysBetween(startOf('week'), day()) + 1 }, (_, i) => i + weeksAgo * 7)
      .reverse()
      .map(daysAgo => ({
        day: formatDay(day(daysAgo), { weekday: 'short' }),
        total: totalOf(paidFrom(day(daysAgo), day(daysAgo))),
      }));

  return [
    on(calls.carwashServices, () => services),
    on(calls.carwashToday, (_, who) => {
      const mine = washedFrom(today()).filter(
        wash => may('day', who) || wash.recorded_by === who.id,
      );
      return { washes: shown(mine), count: mine.length };
    }),
    on(
      calls.carwashRecord,
      (entry: calls.WashEntry & { queued_at?: string }, who) => {
        // One moment serves as recorded_at, stage_at and, if paid, paid_at, so the wash and its
        // money fall on the same day.
        const { plate, service_id, attendant_id, payment_status, queued_at = now() } = entry;
        const service = byId(services, service_id, 'service');
        // Goes in front because the log runs newest first, and other code takes the last match as
        // the oldest. No vehicle class is stored, so a later correction uses multiplier 1, in line
        // with the plain price here.
        log.unshift({
          id: records.nextId(),
          plate,
          service: service.name,
          amount: service.price,
          attendant: byId(staff, attendant_id, 'attendant').name,
          attendant_id,
          recorded_by: who.id,
          recorded_at: queued_at,
          stage: 'waiting',
          stage_at: queued_at,
          ...(payment_status === 'paid' && { paid_at: queued_at, method: 'cash' }),
        });
        return {};
      },
      'plate',
      'payment_status',
    ),
    on(calls.carwashDay, () => {
      // Two different sets: cars go by when they were recorded, money by when it was paid.
      const [washed, paid] = [washedFrom(today()), paidFrom(today())];
      return {
        collected: totalOf(paid),
        cash: inCash(paid),
        mobile: totalOf(paid) - inCash(paid),
        total_cars: washed.length,
        owed: totalOf(unpaid()),
        attendants: [
          ...new Map([...washed, ...paid].map(wash => [wash.attendant_id, wash.attendant])),
        ].map(([id, name]) => {
          // A person may be in only one of the two lists, so either figure can be 0.
          const isOwn = (wash: { attendant_id: number }) => wash.attendant_id === id;
          return {
            id,
            name,
            cars: washed.filter(isOwn).length,
            collected: totalOf(paid.filter(isOwn)),
          };
        }),
      };
    }),
    on(calls.carwashWeek, () => ({
      days: week(0),
      total: sum(week(0), ({ total }) => total),
      previous_total: sum(week(1), ({ total }) => total),
    })),
    on(calls.carwashUnpaid, () => ({ washes: shown(unpaid()), total: totalOf(unpaid()) })),
    on(calls.carwashSettle, ({ id, method = 'cash' }, who) => {
      const wash = byId(log, id, 'wash');
      // Must come before the assignment: a second payment would overwrite paid_at and move the
      // money to another day.
      if (wash.paid_at) refuse('This wash is paid already');
      Object.assign(wash, { method, paid_at: now() });
      note(who, 'Payment', `${wash.plate} paid ${money(wash.amount)}`);
      return {};
    }),
    on(calls.carwashAttendant, ({ staff_id }) => {
      const isOwn = (wash: { attendant_id: number }) => wash.attendant_id === staff_id;
      const own = washedFrom(today()).filter(isOwn);
      const collected = totalOf(paidFrom(today()).filter(isOwn));
      return {
        as_of: formatTime(new Date()),
        cars: own.length,
        collected,
        washes: shown(own),
      };
    }),
    on(calls.carwashCorrect, ({ id, service_id, reason }, who) => {
      if (!reason) refuse('Why?');
      const wash = byId(log, id, 'wash');
      const service = byId(services, service_id, 'service');
      // Written before the wash changes, because it quotes the old service name.
      note(who, 'Correction', `${wash.plate}: ${wash.service} was ${service.name}. ${reason}`);
      // Priced for the logged vehicle: a Full wash at 500 becomes 700 for an SUV with multiplier
      // 1.4.
      const amount = records.priceOf(service, wash.vehicle_class);
      Object.assign(wash, { service: service.name, amount });
      return {};
    }),
  ];
}
