/*
 * Answers the app's calls from one shared set of records. Each answer is worked out when its call
 * arrives, so a wash, payment or correction shows up in the next summary. Whether a wash is paid
 * follows from what is still owed on it. Corrections are added beside the log, and the balance is
 * read again afterwards.
 */
import { may } from '../../src/api/rights';
import { daysBetween, formatDay, formatTime, money, today } from '../../src/kit/format';
import {
  correctWash,
  getAttendantDetail,
  getDaySummary,
  getServices,
  getToday,
  getUnpaid,
  getWeekSummary,
  handOver,
  recordWash,
  settleWash,
} from '../../src/verticals/carwash/calls';
import { byId, day, now, on, refuse, startOf, sum, totalOf } from '../practice';
import type { Records } from './records';

/**
 * Ends the sentence in the payment note, as in "paid … in cash".
 */
const IN = { cash: 'in cash', mpesa: 'by M-Pesa' };

/** What the screens of its other app are told. */
export function host(records: Records) {
  const { services, log, corrections, washedFrom, paidFrom, inCash, note } = records;
  // Lives as long as this set of answers. The day summary reads only the last entry, which is
  // undefined until something is handed over.
  const handovers: string[] = [];

  type Washed = ReturnType<Records['washes']>;
  // An overpaid wash, with owed below zero, also counts as paid.
  const shown = (list: Washed) =>
    list.map(wash => ({
      ...wash,
      payment_status: wash.owed > 0 ? ('unpaid' as const) : ('paid' as const),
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
    on(getServices, () => services),
    on(getToday, (_, who) => {
      // Without the 'day' right a person gets only the washes they recorded, and the count below
      // follows that narrower list.
      const mine = washedFrom(today()).filter(
        wash => may('day', who) || wash.recorded_by === who.id,
      );
      return { washes: shown(mine), count: mine.length };
    }),
    on(
      recordWash,
      ({ plate, service_id, attendant_id, payment_status, method = 'cash', queued_at }, who) => {
        // A queued wash keeps its own moment, so it counts on the day it was entered and not on
        // the day it arrives.
        const recorded_at = queued_at ?? now();
        const wash = {
          plate,
          service_id,
          class_id: 1,
          attendant_id,
          recorded_by: who.id,
          recorded_at,
        };
        // The method defaults to cash even for an unpaid wash, so it is passed on only when
        // payment_status says paid.
        const { id } = records.record(wash, payment_status === 'paid' ? method : undefined);
        return { id };
      },
      'plate',
      'payment_status',
    ),
    on(getDaySummary, () => {
      const washed = washedFrom(today());
      const paid = paidFrom(today());
      return {
        collected: totalOf(paid),
        cash: totalOf(inCash(paid)),
        mobile: totalOf(paid) - totalOf(inCash(paid)),
        total_cars: washed.length,
        owed: totalOf(records.unpaid()),
        attendants: [
          ...new Map([...washed, ...paid].map(wash => [wash.attendant_id, wash.attendant])),
        ].map(([id, name]) => {
          // People come from both lists: someone whose older wash was paid today appears with 0
          // cars but with money collected.
          const isOwn = (wash: { attendant_id: number }) => wash.attendant_id === id;
          return {
            id,
            name,
            cars: washed.filter(isOwn).length,
            collected: totalOf(paid.filter(isOwn)),
          };
        }),
        handed_over_at: handovers.at(-1),
      };
    }),
    on(getWeekSummary, () => ({
      days: week(0),
      total: sum(week(0), ({ total }) => total),
      previous_total: sum(week(1), ({ total }) => total),
    })),
    on(getUnpaid, () => ({ washes: shown(records.unpaid()), total: totalOf(records.unpaid()) })),
    on(
      settleWash,
      ({ id, method }, who) => {
        // Plate and debt are read before settling, so the note states the amount that was open.
        const { plate, owed } = byId(records.washes(), id, 'wash');
        if (owed <= 0) refuse('This wash is paid already');
        records.settle(id, method);
        note(who, 'Payment', `${plate} paid ${money(owed)} ${IN[method]}`);
        return {};
      },
      'method',
    ),
    on(getAttendantDetail, ({ staff_id }) => {
      const isOwn = (wash: { attendant_id: number }) => wash.attendant_id === staff_id;
      const own = washedFrom(today()).filter(isOwn);
      const collected = totalOf(paidFrom(today()).filter(isOwn));
      const as_of = formatTime(new Date());
      return { as_of, cars: own.length, collected, washes: shown(own) };
    }),
    on(handOver, ({ collected }, who) => {
      const handed_over_at = now();
      handovers.push(handed_over_at);
      note(who, 'Handover', `${money(collected)} handed over`);
      return { handed_over_at };
    }),
    on(correctWash, ({ id, service_id, reason, back_by }, who) => {
      if (!reason) refuse('Why?');
      const { plate, class_id, paid } = byId(log, id, 'wash');
      const { name } = byId(services, service_id, 'service');
      // The new service is priced for the class the wash was logged with.
      corrections.push({ wash_id: id, service_id, amount: records.price(service_id, class_id) });
      note(who, 'Correction', `${plate} was ${name}: ${reason}`);
      // Has to be read after the push, from a new list, to take in the correction.
      const { owed: balance } = byId(records.washes(), id);
      // A negative balance is money to give back: by the way asked for, else the way of the last
      // payment, else in cash. The reply still carries the balance from before this step.
      if (balance < 0) records.settle(id, back_by ?? paid.at(-1)?.method ?? 'cash');
      return { balance };
    }),
  ];
}
