import { roleIn } from '../../src/core/staff';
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
import { byId, day, on, refuse, startOf, sum } from '../practice';
import type { Records } from './records';

/** What the host shell's screens are told. */
export function host(records: Records) {
  const { services, log, corrections, washedFrom, paidFrom, amount, inCash, note } = records;
  const handovers: string[] = [];

  type Washed = ReturnType<Records['washes']>;
  const shown = (list: Washed) =>
    list.map(wash => ({
      ...wash,
      payment_status: wash.paid_at ? ('paid' as const) : ('unpaid' as const),
    }));
  const taken = (list: Washed) => amount(list.filter(wash => wash.paid_at));
  /** A week's days, as far as this week has come. */
  const week = (weeksAgo: number) =>
    Array.from({ length: daysBetween(startOf('week'), day()) + 1 }, (_, i) => i + weeksAgo * 7)
      .reverse()
      .map(daysAgo => ({
        day: formatDay(day(daysAgo), { weekday: 'short' }),
        total: amount(paidFrom(day(daysAgo), day(daysAgo))),
      }));

  return [
    on(getServices, () => services),
    on(getToday, (_, who) => {
      const mine = washedFrom(today()).filter(
        wash => roleIn(who, 'carwash') !== 'attendant' || wash.recorded_by === who.id,
      );
      return { washes: shown(mine), count: mine.length };
    }),
    on(
      recordWash,
      ({ plate, service_id, attendant_id, payment_status, queued_at }, who) => {
        const recorded_at = queued_at ?? new Date().toISOString();
        const { id } = records.record({
          plate,
          service_id,
          class_id: 1,
          attendant_id,
          recorded_by: who.id,
          recorded_at,
          paid_at: payment_status === 'paid' ? recorded_at : undefined,
        });
        return { id };
      },
      'plate',
      'payment_status',
    ),
    on(getDaySummary, () => {
      const washed = washedFrom(today());
      const paid = paidFrom(today());
      return {
        collected: amount(paid),
        cash: amount(inCash(paid)),
        mobile: amount(paid) - amount(inCash(paid)),
        total_cars: washed.length,
        owed: amount(records.unpaid()),
        attendants: [...new Set(washed.map(wash => wash.attendant_id))].map(id => {
          const own = washed.filter(wash => wash.attendant_id === id);
          return { id, name: own[0]?.attendant ?? '', cars: own.length, collected: taken(own) };
        }),
        handed_over_at: handovers.at(-1),
      };
    }),
    on(getWeekSummary, () => ({
      days: week(0),
      total: sum(week(0), ({ total }) => total),
      previous_total: sum(week(1), ({ total }) => total),
    })),
    on(getUnpaid, () => ({ washes: shown(records.unpaid()), total: amount(records.unpaid()) })),
    on(settleWash, ({ id }, who) => {
      const wash = byId(records.washes(), id, 'wash');
      if (wash.paid_at) refuse('This wash is paid already');
      Object.assign(byId(log, id), { paid_at: new Date().toISOString(), mobile: false });
      note(who, 'Payment', `${wash.plate} paid ${money(wash.amount)} in cash`);
      return {};
    }),
    on(getAttendantDetail, ({ staff_id }) => {
      const own = washedFrom(today()).filter(wash => wash.attendant_id === staff_id);
      const as_of = formatTime(new Date());
      return { as_of, cars: own.length, collected: taken(own), washes: shown(own) };
    }),
    on(handOver, ({ collected }, who) => {
      const handed_over_at = new Date().toISOString();
      handovers.push(handed_over_at);
      note(who, 'Handover', `${money(collected)} handed over`);
      return { handed_over_at };
    }),
    on(correctWash, ({ id, service_id, reason }, who) => {
      if (!reason) refuse('Why?');
      const { plate, class_id } = byId(log, id, 'wash');
      const { name } = byId(services, service_id, 'service');
      corrections.push({ wash_id: id, service_id, amount: records.price(service_id, class_id) });
      note(who, 'Correction', `${plate} was ${name}: ${reason}`);
      return {};
    }),
  ];
}
