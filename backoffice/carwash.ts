/*
 * Plays a car wash in memory: it makes up three weeks of washes and answers the calls from them.
 * The log holds the raw entries, newest first, and corrections are kept beside it. Reading goes
 * through one method that joins the two and adds service, price and payment status, so recording,
 * settling or correcting a wash shows in the next answer. Cars are counted on the day of the wash,
 * money on the day it was paid.
 */
import { type Person, roleIn } from '../src/core/staff';
import { dayOf, daysBetween, formatDay, formatTime } from '../src/kit/format';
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
  type Wash,
} from '../src/verticals/carwash/calls';
import { at, byId, day, nextId, on, type Practice, refuse, startOf, sum } from './practice';

/** A line of the log. Its service and its price follow from it and from its corrections. */
interface Logged extends Omit<Wash, 'service' | 'amount' | 'payment_status'> {
  /**
   * The service as first logged; a correction does not overwrite it.
   */
  service_id: number;
  attendant_id: number;
  /**
   * Decides which washes an attendant sees in today's list, while attendant_id says who washed the
   * car.
   */
  recorded_by: number;
  recorded_at: string;
  /**
   * Unset while money is owed. The payment status and the day the money counts for both follow
   * from it.
   */
  paid_at?: string;
  /** Paid by phone, not in cash. */
  mobile?: boolean;
}

const PLATES = [
  'KDG 412B',
  'KCA 123A',
  'KDA 558T',
  'KBZ 907C',
  'KMFB 221K',
  'KCY 640D',
  'KDK 318Q',
];
/**
 * Latest first, as the log is filled from the newest wash backwards.
 */
const TIMES = ['09:50', '09:15', '08:40', '08:05', '07:30'];
const WEEKS = 3;

/** Some weeks of washes, newest first. */
function history(staff: Person[]): Logged[] {
  const washers = staff.filter(person => person.role === 'attendant');
  const log: Logged[] = [];
  for (let daysAgo = 0; daysAgo < WEEKS * 7; daysAgo++) {
    // Leaves out the latest none, one or two times in turn, so days have 5, 4 and 3 washes: 84 in
    // three weeks.
    for (const time of TIMES.slice(daysAgo % 3)) {
      const id = log.length + 1;
      // Each washer gets three ids in a row, such as 3, 4 and 5. Without attendants the index is
      // NaN, no washer is found and the log stays empty.
      const washer = washers[Math.floor(id / 3) % washers.length];
      if (!washer) return log;
      // Every fourth wash of the last five days is unpaid: ids 1, 5, 9, 13, 17 and 21. Each third
      // id is marked as cash.
      log.push({
        id,
        plate: PLATES[id % PLATES.length] ?? '',
        service_id: [2, 1, 2, 1, 3][id % 5] ?? 1,
        attendant: washer.name,
        attendant_id: washer.id,
        recorded_by: washer.id,
        recorded_at: at(daysAgo, time),
        paid_at: id % 4 === 1 && daysAgo < 5 ? undefined : at(daysAgo, time),
        mobile: id % 3 !== 0,
      });
    }
  }
  return log;
}

export const practice: Practice = {
  name: 'Sparkle Car Wash',
  location: 'Ngong Road, Nairobi',
  answers: carwash,
};

function carwash(staff: Person[]) {
  const services = [
    { id: 1, name: 'Full wash', price: 500 },
    { id: 2, name: 'Exterior', price: 300 },
    { id: 3, name: 'Engine and interior', price: 1200 },
  ];
  const log = history(staff);
  const corrections: { wash_id: number; service_id: number; reason: string; by: number }[] = [];
  const handovers: { collected: number; by: number; at: string }[] = [];

  /** The washes as they stand: of several corrections the last one counts. */
  const washes = () =>
    log.map(entry => {
      // Corrections are looked up on every read and bring their own price: a full wash of 500
      // corrected to an exterior counts as 300 in each total, also for days gone by.
      const corrected = corrections.findLast(({ wash_id }) => wash_id === entry.id);
      const service = byId(services, (corrected ?? entry).service_id, 'service');
      const payment_status = entry.paid_at ? ('paid' as const) : ('unpaid' as const);
      return { ...entry, payment_status, service: service.name, amount: service.price };
    });
  type Washed = ReturnType<typeof washes>;
  // An unpaid wash has no moment to compare, so it falls on no day.
  const isOn = (daysAgo: number, moment?: string) =>
    moment && dayOf(new Date(moment)) === day(daysAgo);
  // By the day of the wash, paid or not. One washed yesterday and settled today is among
  // yesterday's cars and today's money.
  const washedOn = (daysAgo: number) => washes().filter(wash => isOn(daysAgo, wash.recorded_at));
  /** The money of a day is what came in on it, also for an older wash. */
  const paidOn = (daysAgo: number) => washes().filter(wash => isOn(daysAgo, wash.paid_at));
  const unpaid = () => washes().filter(wash => !wash.paid_at);
  const amount = (list: Washed) => sum(list, wash => wash.amount);
  // Whatever was paid for these washes, on whichever day.
  const taken = (list: Washed) => amount(list.filter(wash => wash.paid_at));
  /** A week's days, as far as this week has come. */
  const week = (weeksAgo: number) =>
    Array.from({ length: daysBetween(startOf('week'), day()) + 1 }, (_, i) => i + weeksAgo * 7)
      .reverse()
      .map(daysAgo => ({
        day: formatDay(day(daysAgo), { weekday: 'short' }),
        total: amount(paidOn(daysAgo)),
      }));

  return [
    on(getServices, () => services),
    on(getToday, (_, who) => {
      // An attendant sees the washes that he or she recorded, even if someone else washed the car;
      // other roles see all of them.
      const own = (wash: Logged) =>
        roleIn(who, 'carwash') !== 'attendant' || wash.recorded_by === who.id;
      const mine = washedOn(0).filter(own);
      return { washes: mine, count: mine.length };
    }),
    on(
      recordWash,
      ({ plate, service_id, attendant_id, payment_status, queued_at }, who) => {
        const id = nextId(log);
        // A wash that waited in a queue keeps its own moment, and so counts for the day it was
        // done.
        const recorded_at = queued_at ?? new Date().toISOString();
        // Put in front to keep the newest first. With mobile left out, a paid wash counts as cash.
        log.unshift({
          id,
          plate: plate.toUpperCase(),
          service_id: byId(services, service_id, 'service').id,
          attendant: byId(staff, attendant_id, 'attendant').name,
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
      const today = washedOn(0);
      const paid = paidOn(0);
      // What is owed covers all days, not just today. The attendants' sums cover today's cars
      // only, so an older wash of 500 settled today raises the total collected but no attendant's
      // share.
      return {
        collected: amount(paid),
        cash: amount(paid.filter(wash => !wash.mobile)),
        mobile: amount(paid.filter(wash => wash.mobile)),
        total_cars: today.length,
        owed: amount(unpaid()),
        attendants: [...new Set(today.map(wash => wash.attendant_id))].map(id => {
          const own = today.filter(wash => wash.attendant_id === id);
          return { id, name: own[0]?.attendant ?? '', cars: own.length, collected: taken(own) };
        }),
        handed_over_at: handovers.at(-1)?.at,
      };
    }),
    on(getWeekSummary, () => ({
      days: week(0),
      total: sum(week(0), ({ total }) => total),
      previous_total: sum(week(1), ({ total }) => total),
    })),
    on(getUnpaid, () => ({ washes: unpaid(), total: amount(unpaid()) })),
    on(settleWash, ({ id }) => {
      // Settled money counts as cash now, whatever mobile said before.
      Object.assign(byId(log, id, 'wash'), {
        paid_at: new Date().toISOString(),
        mobile: false,
      });
      return {};
    }),
    on(getAttendantDetail, ({ staff_id }) => {
      const own = washedOn(0).filter(wash => wash.attendant_id === staff_id);
      const as_of = formatTime(new Date());
      return { as_of, cars: own.length, collected: taken(own), washes: own };
    }),
    on(handOver, ({ collected }, who) => {
      const handed_over_at = new Date().toISOString();
      // Handovers are only added; the day's summary shows the time of the last one.
      handovers.push({ collected, by: who.id, at: handed_over_at });
      return { handed_over_at };
    }),
    on(correctWash, ({ id, service_id, reason }, who) => {
      if (!reason) refuse('Why?');
      // Added, not merged into the log, so the first entry and all earlier corrections are kept.
      corrections.push({
        wash_id: byId(log, id, 'wash').id,
        service_id: byId(services, service_id, 'service').id,
        reason,
        by: who.id,
      });
      return {};
    }),
  ];
}
