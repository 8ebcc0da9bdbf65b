/*
 * Answers the reporting calls of the car wash's standalone app, from the dashboard and shortfalls
 * to profit, customers and the crew's pay. A call cuts the shared records to a period, with
 * washedFrom for washes whether paid or not and paidFrom for what was paid, then groups them with
 * by, ranks them with most and adds them up with totalOf. Commission is worked out from the washes
 * each time instead of being stored. Nothing here writes to the records, so the calls can come in
 * any order.
 */
import { type Person, roleIn } from '../../src/core/staff';
import {
  addDays,
  cents,
  daysBetween,
  formatDay,
  formatTime,
  money,
  plural,
  type Span,
  today,
} from '../../src/kit/format';
import * as calls from '../../src/verticals/carwash/standalone/calls';
import { day, during, on, percent, startOf, totalOf } from '../practice';
import type { Records } from './records';
import { accountsOf, lowStock, onGround, washOf } from './standalone';

type Washed = Records['log'];

/** What a person earns of a wash, in percent. */
const rateOf = (staff_id: number) => (staff_id === 3 ? 30 : 25);
/**
 * Summed wash by wash, because the rate hangs on who did the work: a wash of 500 earns staff
 * member 3 150 and anybody else 125.
 */
const commission = (list: Washed) =>
  totalOf(list, wash => (wash.amount * rateOf(wash.attendant_id)) / 100);

/** A customer has lapsed after so many days. */
const LAPSED = 30;
/**
 * Matched against an expense's category by exact text. A category spelled differently would count
 * under other expenses and raise the gross profit.
 */
const CONSUMABLES = ['Soap & chemicals', 'Cloths & sponges'];
/**
 * Typed over calls.Period, so a new period doesn't compile until it has a span here.
 */
const SPANS: Record<calls.Period, Span> = { today: 'day', week: 'week', month: 'month' };

const weekday = (date: string) => formatDay(date, { weekday: 'long' });
/** The washes by what they have in common, in the order of the first. */
const by = (list: Washed, key: (one: Washed[number]) => string) => {
  // A Map keeps its keys in the order they were first set, which gives the order promised above.
  // Washes are appended, so a group keeps the order of the list as well, and everyCar relies on
  // that to find the newest wash.
  const groups = new Map<string, Washed>();
  for (const one of list) groups.set(key(one), [...(groups.get(key(one)) ?? []), one]);
  return [...groups];
};
/**
 * Sorts the array it is given, so pass it a fresh result of by. Groups of equal size stay in
 * order, and the one met first wins a tie.
 */
const most = (groups: [string, Washed][]) => groups.sort((a, b) => b[1].length - a[1].length);

/** The same days of the period before. */
function before(span: Span): [string, string] {
  const from = startOf(span, -1);
  // Keeps the end inside the earlier period. On 10 March, 9 days have passed and the range is 1 to
  // 10 February. On 31 March, 30 have passed, but a February of 28 days caps that at 27 and the
  // range ends on 28 February instead of 3 March.
  const length = daysBetween(from, startOf(span));
  return [from, addDays(from, Math.min(daysBetween(startOf(span), today()), length - 1))];
}

/** The days, weeks and months, the customers and the crew, for the car wash's standalone app. */
export function reports(records: Records) {
  // The arrays are picked up once, when the calls are set up. Whoever changes them has to do it in
  // place, since a replaced array would leave these calls reading the old one.
  const { staff, services, log, counts, expenses, washedFrom, paidFrom, inCash } = records;
  const late = () => accountsOf(records).filter(({ days_overdue }) => days_overdue > 0);
  const differences = (from: string, to?: string) => during(counts, one => one.at, from, to);

  /** Every car that ever came, its newest wash first. */
  const everyCar = () =>
    by(log, one => one.plate).map(([plate, own]) => {
      // The fallback only satisfies the type check: by never makes an empty group.
      const last = own[0]?.recorded_at ?? '';
      return {
        plate,
        visits: own.length,
        usual_service: most(by(own, one => one.service))[0]?.[0],
        last_visit: formatDay(last),
        lifetime_value: totalOf(own),
        days_since: daysBetween(last, today()),
      };
    });
  // Looks at visits of all time, not of a period: 3 cars with a second visit out of 12 make 25.
  const comeBack = () =>
    percent(everyCar().filter(({ visits }) => visits > 1).length, everyCar().length, 0);

  // Somebody without a role at the car wash becomes an empty text, which is not in the list, and
  // so drops out.
  const team = () =>
    staff.filter(one => ['supervisor', 'attendant'].includes(roleIn(one, 'carwash') ?? ''));
  const ownFrom = ({ id }: Person, from: string) =>
    washedFrom(from).filter(one => one.attendant_id === id);

  return [
    on(calls.carwashStandaloneDashboard, () => {
      const this_month = totalOf(paidFrom(startOf('month')));
      // Stops at the same day of last month, so that a month under way isn't held against a full
      // one.
      const last_month = totalOf(paidFrom(...before('month')));
      // The shortfall alerts cover today and the six days before. A count below zero means too
      // little was handed over, hence the flipped sign in the text: -200 reads as 200 less.
      return {
        alerts: [
          ...differences(day(6))
            .filter(one => one.amount < 0)
            .map(
              one =>
                `${one.name} handed over ${money(-one.amount)} less than the board says on ${weekday(one.at)}`,
            ),
          ...lowStock().map(({ name, current_qty }) => `${name}: ${current_qty} left`),
          ...late().map(
            one =>
              `${one.name} is ${plural(one.days_overdue, 'day')} late with ${money(one.amount_owed)}`,
          ),
        ],
        today: {
          cars: washedFrom(today()).length,
          collected: totalOf(paidFrom(today())),
          owed: totalOf(washedFrom(today()).filter(({ paid_at }) => !paid_at)),
        },
        month: { this_month, last_month, diff: this_month - last_month },
        queue: onGround(records),
      };
    }),
    on(calls.carwashStandaloneVariance, ({ days }) => {
      // day(0) is today, so 7 days begin at day(6).
      const from = day(days - 1);
      // Credit is nobody's shortfall: what was never taken can't be missing.
      const washed = paidFrom(from);
      const found = differences(from);
      // Differences are negative when money is short, so adding them gives what was really handed
      // over. With 5000 on the board and a count of -200, collected is 4800 and diff is 200: a
      // positive diff is money missing.
      const collected = totalOf(washed) + totalOf(found);
      // Who left since still counts.
      const people = new Map([
        ...found.filter(one => one.amount).map(one => [one.by, one.name] as const),
        ...washed.map(one => [one.attendant_id, one.attendant] as const),
      ]);
      // The days run from the oldest to today: for 7 days, the first is day(6) and the last
      // day(0).
      return {
        summary: {
          board: totalOf(washed),
          collected,
          diff: totalOf(washed) - collected,
          cars: washed.length,
        },
        per_person: [...people].map(([id, name]) => {
          const own = washed.filter(one => one.attendant_id === id);
          // A difference is booked to whoever counted the drawer, not to who washed. Somebody who
          // only counted shows a board of 0 and the difference alone as handed.
          const handed = totalOf(own) + totalOf(found.filter(one => one.by === id));
          return { name, handed, board: totalOf(own), cars: own.length };
        }),
        by_day: Array.from({ length: days }, (_, i) => day(days - 1 - i)).map(date => ({
          day: formatDay(date, { weekday: 'short' }),
          collected: totalOf(paidFrom(date, date)) + totalOf(differences(date, date)),
        })),
      };
    }),
    on(calls.carwashStandaloneProfit, ({ period }) => {
      const span = SPANS[period];
      const washed = washedFrom(startOf(span));
      // Unpaid washes are in here too, so revenue can be higher than the money collected.
      const revenue = totalOf(washed);
      const bought = during(expenses, startOf(span));
      const cost_of_sales = totalOf(bought.filter(one => CONSUMABLES.includes(one.category)));
      const other_expenses = totalOf(bought) - cost_of_sales;
      const paid = commission(washed);
      // The consumables are already part of bought, so only the commission is added.
      const costs = totalOf(bought) + paid;
      const last = totalOf(washedFrom(...before(span)));
      // The share of each sale left after consumables and commission. Revenue 8000, consumables
      // 2000 and commission 2000 keep 0.5, so other expenses of 1500 need sales of 3000 to break
      // even. Without revenue, or when nothing is kept, break_even falls back to the costs and no
      // division by zero can happen.
      const kept = revenue ? (revenue - cost_of_sales - paid) / revenue : 0;
      // Together with the commission these parts add up to costs, which is why costs is the base
      // of the percentages in expense_split.
      const parts = [...new Set(bought.map(one => one.category))].map(
        category => [category, totalOf(bought.filter(one => one.category === category))] as const,
      );
      const [worst] = late();
      // Cash in hand takes off commission only up to the day before this week, because the crew
      // call still shows this week's as owed. The comparison with the last period is left out if
      // that period had no sales.
      return {
        revenue,
        cost_of_sales,
        gross_profit: revenue - cost_of_sales,
        commission: paid,
        other_expenses,
        net_profit: cents(revenue - costs),
        break_even: kept > 0 ? Math.ceil(other_expenses / kept) : costs,
        vs_last_period: last ? percent(revenue - last, last, 0) : undefined,
        expense_split: [['Commission', paid] as const, ...parts]
          .filter(([, value]) => value)
          .sort((a, b) => b[1] - a[1])
          .map(([k, value]) => ({ k, v: money(value), w: `${percent(value, costs, 0)}%` })),
        cash_in_hand: cents(
          totalOf(paidFrom('')) +
            totalOf(counts) -
            totalOf(expenses) -
            commission(washedFrom('', addDays(startOf('week'), -1))),
        ),
        credit_owed: totalOf(records.unpaid()),
        credit_warn:
          worst &&
          `${worst.name} owes ${money(worst.amount_owed)} and is ${plural(worst.days_overdue, 'day')} late.`,
      };
    }),
    on(calls.carwashStandaloneCustomers, () => {
      const customers = everyCar();
      // Sorts a copy, since customers itself is returned in its own order. Without any cars best
      // is undefined, and so are both fields made from it.
      const [best] = [...customers].sort((a, b) => b.lifetime_value - a.lifetime_value);
      return {
        customers,
        customer_summary: {
          total: customers.length,
          repeat_pct: comeBack(),
          best_plate: best?.plate,
          best_sub: best && `${money(best.lifetime_value)} so far`,
        },
      };
    }),
    on(calls.carwashStandaloneRetention, () => {
      const here = new Set(washedFrom(startOf('month')).map(({ plate }) => plate));
      // A car counts as returned if it came this month and has more than one visit ever, even if
      // both were this month. Lapsed starts at 31 days, as 30 is not yet over the limit.
      return {
        retention: {
          returned: everyCar().filter(({ plate, visits }) => here.has(plate) && visits > 1).length,
        },
        lapsed: everyCar().filter(({ days_since }) => days_since > LAPSED),
      };
    }),
    on(calls.carwashStandaloneWeek, () => {
      const washed = washedFrom(startOf('week'));
      const paid = paidFrom(startOf('week'));
      // The hours are sorted as text, which works as long as formatTime starts with two digits.
      // M-Pesa is whatever was not cash, so the two amounts always add up to the total paid.
      return {
        avg_ticket: washed.length ? Math.round(totalOf(washed) / washed.length) : 0,
        repeat_pct: comeBack(),
        busiest_day: most(by(washed, one => weekday(one.recorded_at)))[0]?.[0],
        service_mix: most(by(washed, one => one.service)).map(([service_name, own]) => ({
          service_name,
          cars: own.length,
          revenue: totalOf(own),
        })),
        by_hour: by(washed, one => `${formatTime(one.recorded_at).slice(0, 2)}:00`)
          .sort((a, b) => a[0].localeCompare(b[0]))
          .map(([hour, own]) => ({ hour, cars: own.length })),
        payment_split: [
          { method: 'Cash', amount: inCash(paid) },
          { method: 'M-Pesa', amount: totalOf(paid) - inCash(paid) },
        ],
      };
    }),
    on(calls.carwashStandaloneCommission, () => ({
      staff: team().map(({ id, name, role }) => ({ name, role, commission_rate: rateOf(id) })),
      commission_rules: [],
    })),
    on(calls.carwashStandaloneCrew, () => ({
      crew_pay: team().map(person => {
        const own = ownFrom(person, startOf('week'));
        return {
          name: person.name,
          cars: own.length,
          revenue: totalOf(own),
          commission_rate: rateOf(person.id),
          owed: commission(own),
        };
      }),
    })),
    on(calls.carwashStandaloneMyJobs, (_, who) => {
      const own = ownFrom(who, today());
      return {
        jobs: own.map(one => ({ ...washOf(one), commission: commission([one]) })),
        summary: {
          earned_today: commission(own),
          earned_week: commission(ownFrom(who, startOf('week'))),
        },
      };
    }),
    on(calls.carwashStandaloneMyPay, (_, who) => {
      const rate = rateOf(who.id);
      // The washes come newest first, and so do the groups. Reversing them puts the oldest day of
      // the week first. In the rules, a price of 400 at a rate of 25 gives an example of 100.
      return {
        by_day: by(ownFrom(who, startOf('week')), one => formatDay(one.recorded_at))
          .reverse()
          .map(([date, own]) => ({ day: date, commission: commission(own), cars: own.length })),
        pay_rules: services.map(({ name, price }) => ({
          service: name,
          rate,
          example: cents((price * rate) / 100),
        })),
        advances:
          who.id === 3
            ? [{ description: 'Advance', amount: 300, note: 'Approved by the owner' }]
            : [],
      };
    }),
  ];
}
