/*
 * Turns the car wash's records into the shapes its own app shows: washes, cars on the ground,
 * customer accounts and drawer differences. openViews closes over one set of records and hands out
 * functions, so a screen sees the records as they are when it asks. A wash with anything still
 * owed reads as not paid, even after a part payment; otherwise it shows the method of its last
 * payment.
 */
import { daysBetween, formatDay, formatTime, join, plural, today } from '../../src/kit/format';
import type { Wash } from '../../src/verticals/carwash/standalone/calls';
import { during, totalOf } from '../practice';
import { ACCOUNTS, type Records } from './records';

/** An account is late so many days after its oldest wash. */
const TERMS = 7;

/**
 * An item is low once its quantity is at or below its reorder point, as the shampoo is here with 8
 * against 10.
 */
export const STOCK = [
  { id: 1, name: 'Car shampoo (litres)', reorder_point: 10, current_qty: 8, a_day: 2 },
  { id: 2, name: 'Tyre shine (litres)', reorder_point: 3, current_qty: 7, a_day: 0.5 },
  { id: 3, name: 'Microfibre cloths', reorder_point: 12, current_qty: 30, a_day: 1 },
  { id: 4, name: 'Engine degreaser (litres)', reorder_point: 4, current_qty: 9, a_day: 0.5 },
];

export type Washed = ReturnType<Records['washes']>;

/**
 * For a moment of today daysBetween gives 0, which takes the place of the date, leaving the time
 * alone.
 */
export const timeOf = (moment: string) =>
  join(daysBetween(moment, today()) && formatDay(moment), formatTime(moment));

/** A wash as the car wash's own app reads it. */
export const washOf = (one: Washed[number]): Wash => ({
  id: one.id,
  plate: one.plate,
  vehicle_class: one.vehicle_class,
  service_name: one.service,
  attendant_name: one.attendant,
  time: timeOf(one.recorded_at),
  amount: one.amount,
  payment_status: one.owed > 0 ? 'not_paid' : (one.paid.at(-1)?.method ?? 'cash'),
});

/** What several screens of that app are told. */
export function openViews({ washes, unpaid, counts }: Records) {
  // Cars without a stage have left. The longest waiting comes first, and elapsed counts whole
  // minutes since the last change of stage, not since arrival.
  const onGround = () =>
    washes()
      .filter(({ stage }) => stage)
      .sort((a, b) => a.recorded_at.localeCompare(b.recorded_at))
      .map(one => ({
        id: one.id,
        plate: one.plate,
        vehicle_class: one.vehicle_class,
        service: one.service,
        attendant: one.stage === 'waiting' ? '' : one.attendant,
        elapsed: Math.floor((Date.now() - Date.parse(one.stage_at ?? '')) / 60_000),
        status: one.stage ?? 'waiting',
      }));

  const accounts = () =>
    ACCOUNTS.map(({ id, name, plates }) => {
      const own = unpaid().filter(({ plate }) => plates.includes(plate));
      // Relies on unpaid listing the newest first.
      const oldest = own.at(-1)?.recorded_at;
      // With the oldest wash 10 days back, the account is 3 days overdue; up to day 7 it stays at
      // 0.
      const days_overdue = oldest ? Math.max(0, daysBetween(oldest, today()) - TERMS) : 0;
      const description = join(
        plural(plates.length, 'vehicle'),
        plural(own.length, 'unpaid wash', 'unpaid washes'),
      );
      return { id, name, description, amount_owed: totalOf(own), days_overdue };
    });
  const late = () => accounts().filter(({ days_overdue }) => days_overdue > 0);

  const owedToday = () => totalOf(during(unpaid(), one => one.recorded_at, today()));

  /** What a count of the drawer found too much, or too little. */
  const differences = (from: string, to?: string) =>
    during(counts, count => count.at, from, to).map(({ counted, expected, ...count }) => ({
      ...count,
      amount: counted - expected,
    }));
  return { onGround, accounts, late, owedToday, differences };
}
