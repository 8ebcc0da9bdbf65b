/*
 * Shows who is behind with his payments and how well the fleet pays, and takes a debt to its next
 * step. The debts come from the records' standing and behind, the rates and statements from each
 * rider's ledger of days. Escalating is the one answer here that changes anything: it marks the
 * rider and may make him leave or write a message. The rest can be asked for at will.
 */
import { formatDay, money, today } from '../../src/kit/format';
import {
  bodaAging,
  bodaArrears,
  bodaCollectionRate,
  bodaEscalate,
  bodaStatement,
  STAGES,
} from '../../src/verticals/boda/arrears/calls';
import { day, during, on, refuse, sum, totalOf } from '../practice';
import type { LedgerDay, Records } from './records';

/**
 * Both ends belong to the bucket, and each starts the day after the one before ends, so a whole
 * number of days falls into one bucket. The large last end stands for no limit and is shown as
 * "15+ days".
 */
const BUCKETS: [label: string, from: number, to: number][] = [
  ['Fresh', 0, 3],
  ['This week', 4, 7],
  ['Last week', 8, 14],
  ['Old', 15, 9999],
];

/** In percent; what nobody owed was collected in full. */
const rateOf = (days: LedgerDay[]) => {
  // A target of 3000 with 2700 remitted gives 90. More than was asked gives more than 100, as
  // nothing caps it.
  const expected = sum(days, one => one.target);
  return expected ? (sum(days, one => one.remitted) / expected) * 100 : 100;
};
/** A few percent up or down are noise. */
const trend = <T>(now: number, before: number, [down, same, up]: [T, T, T]) =>
  now < before - 2 ? down : now > before + 2 ? up : same;

export const arrears = (records: Records) => [debts, accounts].flatMap(answers => answers(records));

/** Who is behind, and what is done about it. */
function debts({ riderOf, bikeWith, standing, behind, leave, send }: Records) {
  return [
    on(bodaArrears, () => {
      const all = behind();
      return {
        total_arrears: sum(all, one => one.owed),
        rider_count: all.length,
        riders: all.map(({ rider, owed, stage, days_outstanding, last_payment_date }) => ({
          id: rider.id,
          name: rider.name,
          bike_plate: bikeWith(rider.id)?.plate ?? '',
          days_outstanding,
          escalation_stage: stage,
          total_owed: owed,
          last_payment_date,
          phone: rider.phone,
        })),
      };
    }),
    on(bodaEscalate, ({ rider_id }) => {
      const rider = riderOf(rider_id);
      const { owed, stage: last } = standing(rider);
      // Without an earlier stage it is the first one, otherwise the one after. Past the last stage
      // the index runs off the list and gives undefined, which the next line refuses.
      const stage = STAGES[last ? STAGES.indexOf(last) + 1 : 0];
      if (!owed || !stage) return refuse(`There is no further step for ${rider.name}`);
      // Both refusals come before this, so a refused step leaves the rider as he was.
      rider.escalated = { to: stage, on: today() };
      if (stage === 'repossession') leave(rider);
      // Just two stages have somebody to write to. For the others, or when no guarantor is named,
      // the step is recorded and the answer is empty.
      const to = { reminder: rider.name, guarantor: rider.guarantor_name }[stage as 'reminder'];
      if (!to) return {};
      const text = `${rider.name} is ${money(owed)} behind. Please pay today.`;
      send(rider_id, `Hello ${to}, ${text}`);
      return { message_sent: `Sent to ${to}: ${text}` };
    }),
    on(bodaAging, () => {
      const all = behind();
      return {
        fleet_total: sum(all, one => one.owed),
        total_rider_count: all.length,
        buckets: BUCKETS.map(([label, from, to]) => {
          const own = all.filter(({ days_outstanding: days }) => days >= from && days <= to);
          return {
            label,
            days_range: to > 99 ? `${from}+ days` : `${from}-${to} days`,
            rider_count: own.length,
            total_amount: sum(own, one => one.owed),
            riders: own.map(({ rider, owed, days_outstanding }) => ({
              id: rider.id,
              name: rider.name,
              bike_plate: bikeWith(rider.id)?.plate ?? '',
              days_in_arrears: days_outstanding,
              note: rider.status === 'active' ? undefined : 'Has left the fleet',
              amount_owed: owed,
            })),
          };
        }),
      };
    }),
  ];
}

/** What each rider has paid of what he owed. */
function accounts({ riders, riderOf, bikeWith, ledgerOf }: Records) {
  return [
    on(bodaCollectionRate, ({ weeks }) => {
      // Each ledger is fetched once here and then cut into weeks for the fleet and for the rider
      // himself.
      const all = riders.map(rider => ({ rider, ledger: ledgerOf(rider) }));
      /** Whole weeks, the last of which ended yesterday. */
      const weeksOf = (ledger: LedgerDay[], week: number, length = 1) =>
        ledger.filter(({ date }) => date >= day(week * 7) && date < day((week - length) * 7));
      const fleet = all.flatMap(one => one.ledger);
      // Weeks are counted back from today and run from the oldest to the latest. With 8 weeks the
      // first covers the days 56 to 50 back, the last the days 7 to 1 back. Each is compared with
      // the week before it, even where that one is not shown. Weeks in which nothing was expected
      // are dropped at the end, since their rate of 100 would say nothing.
      const fleet_trend = Array.from({ length: weeks }, (_, i) => {
        const days = weeksOf(fleet, weeks - i);
        const rate = rateOf(days);
        return {
          week_label: formatDay(day((weeks - i) * 7), { day: 'numeric', month: 'short' }),
          expected: sum(days, one => one.target),
          collected: totalOf(days, one => one.remitted),
          rate,
          direction: trend(rate, rateOf(weeksOf(fleet, weeks - i + 1)), ['down', 'same', 'up']),
        };
      }).filter(({ expected }) => expected);
      // The last four weeks, 28 days back to yesterday, are set against the four before them, 56
      // to 29 days back.
      const fleet_current_rate = rateOf(weeksOf(fleet, 4, 4));
      return {
        fleet_current_rate,
        fleet_direction: trend(fleet_current_rate, rateOf(weeksOf(fleet, 8, 4)), [
          'declining',
          'steady',
          'improving',
        ]),
        fleet_trend,
        riders: all
          .filter(({ rider }) => rider.status === 'active' && rider.joined < day(7))
          .map(({ rider: { id, name }, ledger }) => {
            // Riders who joined in the last seven days have been filtered out by now, as they have
            // hardly a week to judge by.
            const [rate_4w, rate_prev_4w] = [
              rateOf(weeksOf(ledger, 4, 4)),
              rateOf(weeksOf(ledger, 8, 4)),
            ];
            // A rate of 91 after 94 is below 92 and counts as down; 92 after 94 is still the same.
            // The direction and the flag share this margin, so they agree.
            return {
              rider_id: id,
              name,
              plate: bikeWith(id)?.plate ?? '',
              rate_4w,
              rate_prev_4w,
              direction: trend(rate_4w, rate_prev_4w, ['down', 'same', 'up']),
              is_declining: trend(rate_4w, rate_prev_4w, [true, false, false]),
            };
          }),
      };
    }),
    on(
      bodaStatement,
      ({ rider_id, date_from: from, date_to: to }) => {
        if (from > to) refuse('The first day comes after the last');
        const daily_lines = during(ledgerOf(riderOf(rider_id)), from, to);
        const total = (of: (line: LedgerDay) => number) => totalOf(daily_lines, of);
        // The totals are taken from the very lines that are sent, so the summary matches the list
        // above it.
        return {
          daily_lines,
          period: { from, to },
          summary: {
            total_expected: total(line => line.expected),
            total_paid: total(line => line.paid),
            total_deducted: total(line => line.deducted),
            net_position: total(line => line.net),
          },
        };
      },
      'rider_id',
      'date_from',
      'date_to',
    ),
  ];
}
