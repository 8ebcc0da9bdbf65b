/*
 * Works out the reports, customer figures and crew pay of the car wash's own app. Three builders
 * take the same records, and their answers only read them, so every figure is derived anew on each
 * call. Washes are grouped by a key such as plate, service or day, then counted or added up.
 * Commission comes from one shared rule, so profit, crew and personal pay agree with each other.
 */
import { type Person, roleIn } from '../../src/core/staff';
import {
  addDays,
  daysBetween,
  formatDay,
  formatTime,
  money,
  plural,
  type Span,
  today,
} from '../../src/kit/format';
import * as calls from '../../src/verticals/carwash/standalone/calls';
import { cents, day, during, on, percent, startOf, sum, totalOf } from '../practice';
import type { Records } from './records';
import { openViews, STOCK, type Washed, washOf } from './views';

/** What a person earns of a wash, in percent. */
const rateOf = (staff_id: number) => (staff_id === 3 ? 30 : 25);

/** A customer has lapsed after so many days. */
const LAPSED = 30;

/**
 * Expenses in these categories count as cost of sales, and the rest as other expenses. The names
 * must match an expense's category exactly.
 */
const CONSUMABLES = ['Soap & chemicals', 'Cloths & sponges'];

const SPANS: Record<calls.Period, Span> = { today: 'day', week: 'week', month: 'month' };

const weekday = (date: string) => formatDay(date, { weekday: 'long' });
/** The washes by what they have in common, in the order of the first. */
const by = <K>(list: Washed, key: (one: Washed[number]) => K) => {
  // A Map keeps keys in the order they first appear, and each group keeps the order of the list.
  // Plates A, B, A give A with its two washes, then B with one. Callers rely on this to find the
  // newest wash first in a group.
  const groups = new Map<K, Washed>();
  for (const one of list) groups.set(key(one), [...(groups.get(key(one)) ?? []), one]);
  return [...groups];
};

/** What a person earns of these washes. */
const commission = (list: Washed) =>
  totalOf(list, wash => (wash.amount * rateOf(wash.attendant_id)) / 100);

/** The days, weeks and months, for the car wash's own app. */
export function reports(records: Records) {
  const { washedFrom, paidFrom, expenses } = records;
  // The differences are amounts counted at the drawer: below zero means money was short.
  const { onGround, late, owedToday, differences } = openViews(records);
  /** What reached the owner for these washes. */
  const handed = (list: Washed, found: ReturnType<typeof differences>) =>
    totalOf(list) + totalOf(found);
  // Counts distinct washes, so one that is listed twice is still one car.
  const carsOf = (list: Washed) => new Set(list.map(({ id }) => id)).size;

  const spent = (from: string, to?: string) => during(expenses, from, to);
  const cost = (list: typeof expenses) => totalOf(list);
  /** The same days of the period before. */
  const before = (span: Span): [string, string] => {
    const from = startOf(span, -1);
    // Length of the whole earlier period, which caps the end date below. On 31 March 30 days have
    // passed, but a February of 28 days allows only 27, so the range ends on 28 February. Without
    // the cap it would run into the current month.
    const length = daysBetween(from, startOf(span));
    const passed = daysBetween(startOf(span), today());
    return [from, addDays(from, Math.min(passed, length - 1))];
  };

  return [
    on(calls.carwashDashboard, () => {
      // Compares with the same stretch of last month, not the whole of it, so an early date in the
      // month isn't set against a full one.
      const [from, to] = before('month');
      const this_month = totalOf(paidFrom(startOf('month')));
      const last_month = totalOf(paidFrom(from, to));
      // Alerts come in a fixed order: short drawers, low stock, late accounts. Days of stock are
      // rounded down, so 10 left at 4 a day reads as 2 days.
      return {
        alerts: [
          ...differences(day(6))
            .filter(one => one.amount < 0)
            .map(
              one =>
                `${one.name} handed over ${money(-one.amount)} less than the board says on ${weekday(one.at)}`,
            ),
          ...STOCK.filter(item => item.current_qty <= item.reorder_point).map(
            ({ name, current_qty, a_day }) =>
              `${name}: ${current_qty} left, enough for about ${plural(Math.floor(current_qty / a_day), 'day')}`,
          ),
          ...late().map(
            one =>
              `${one.name} is ${plural(one.days_overdue, 'day')} late with ${money(one.amount_owed)}`,
          ),
        ],
        today: {
          cars: washedFrom(today()).length,
          collected: totalOf(paidFrom(today())),
          owed: owedToday(),
        },
        month: { this_month, last_month, diff: this_month - last_month },
        queue: onGround().map(({ service, ...car }) => ({ ...car, service_name: service })),
      };
    }),
    on(calls.carwashVariance, ({ days }) => {
      // Today is one of the days, so 7 days start at day(6). The by_day list counts down from the
      // same offset and ends on today.
      const from = day(days - 1);
      // Credit is nobody's shortfall: what was never taken can't be missing.
      const washed = paidFrom(from);
      const found = differences(from);
      // What was paid plus the drawer differences: a board of 5000 and a difference of -200 give
      // 4800. The summary's diff is then 200, so a positive diff means money is short.
      const collected = handed(washed, found);
      // Who left since still counts.
      const people = new Map([
        ...found.filter(one => one.amount).map(one => [one.by, one.name] as const),
        ...washed.map(one => [one.attendant_id, one.attendant] as const),
      ]);
      return {
        summary: {
          board: totalOf(washed),
          collected,
          diff: totalOf(washed) - collected,
          cars: carsOf(washed),
        },
        per_person: [...people].map(([id, name]) => {
          const own = washed.filter(one => one.attendant_id === id);
          // A difference falls on the person who counted the drawer, not on those who washed the
          // cars.
          const counted = found.filter(one => one.by === id);
          return { id, name, handed: handed(own, counted), board: totalOf(own), cars: carsOf(own) };
        }),
        by_day: Array.from({ length: days }, (_, i) => day(days - 1 - i)).map(date => ({
          day: formatDay(date, { weekday: 'short' }),
          collected: handed(paidFrom(date, date), differences(date, date)),
        })),
      };
    }),
    on(calls.carwashProfit, ({ period }) => {
      const span = SPANS[period];
      const from = startOf(span);
      const washed = washedFrom(from);
      // Profit goes by washes done, paid or not; only cash_in_hand below starts from payments.
      const revenue = totalOf(washed);
      const bought = spent(from);
      const cost_of_sales = cost(bought.filter(one => CONSUMABLES.includes(one.category)));
      const other_expenses = cost(bought) - cost_of_sales;
      const paid = commission(washed);
      const costs = cost(bought) + paid;
      // Zero here leaves vs_last_period undefined, since there is nothing to compare with.
      const last = totalOf(washedFrom(...before(span)));
      // The share of revenue left after consumables and commission. With revenue 10000,
      // consumables 1500 and commission 2500 it is 0.6, so other expenses of 3000 break even at
      // 5000. Without revenue it is 0, and break_even falls back to the costs.
      const kept = revenue ? (revenue - cost_of_sales - paid) / revenue : 0;
      // Values stay numbers here, because the split is filtered and sorted by size before they
      // become text.
      const parts = [...new Set(bought.map(one => one.category))].map(
        category => [category, cost(bought.filter(one => one.category === category))] as const,
      );
      // Undefined when nobody is late, which leaves credit_warn undefined too.
      const [worst] = late();
      // The cash_in_hand figure takes off commission only up to the day before this week began;
      // this week's is not deducted yet.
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
            sum(differences(''), one => one.amount) -
            cost(expenses) -
            commission(washedFrom('', addDays(startOf('week'), -1))),
        ),
        credit_owed: totalOf(records.unpaid()),
        credit_warn:
          worst &&
          `${worst.name} owes ${money(worst.amount_owed)} and is ${plural(worst.days_overdue, 'day')} late.`,
      };
    }),
  ];
}

/** Who comes, how often and for what. */
export function customers(records: Records) {
  const { washes, washedFrom, paidFrom, inCash } = records;
  /** Every car that ever came, its newest wash first. */
  const everyCar = () =>
    by(washes(), one => one.plate).map(([plate, own]) => {
      // On a tie the stable sort keeps the service that came first, which is that of the more
      // recent wash.
      const usual = by(own, one => one.service).sort((a, b) => b[1].length - a[1].length);
      // A group has at least one wash, so the fallback only satisfies the type.
      const last = own[0]?.recorded_at ?? '';
      return {
        plate,
        visits: own.length,
        usual_service: usual[0]?.[0],
        last_visit: formatDay(last),
        lifetime_value: totalOf(own),
        days_since: daysBetween(last, today()),
      };
    });
  // A car has come back from its second visit on: one such car among four makes 25 percent.
  const comeBack = (list: { visits: number }[]) =>
    percent(list.filter(({ visits }) => visits > 1).length, list.length, 0);

  return [
    on(calls.carwashCustomers, () => {
      const cars = everyCar();
      // Sorts a copy, so the customers in the reply keep their order. With no cars, best is
      // undefined and so are the fields taken from it.
      const [best] = [...cars].sort((a, b) => b.lifetime_value - a.lifetime_value);
      return {
        customers: cars,
        customer_summary: {
          total: cars.length,
          repeat_pct: comeBack(cars),
          best_plate: best?.plate,
          best_sub: best && `${money(best.lifetime_value)} so far`,
        },
      };
    }),
    on(calls.carwashRetention, () => {
      // Visits are counted over all washes, so a car seen this month counts as returned whether
      // its other visit was earlier or also this month.
      const here = new Set(washedFrom(startOf('month')).map(({ plate }) => plate));
      return {
        retention: {
          returned: everyCar().filter(({ plate, visits }) => here.has(plate) && visits > 1).length,
        },
        lapsed: everyCar().filter(({ days_since }) => days_since > LAPSED),
      };
    }),
    on(calls.carwashWeek, () => {
      const washed = washedFrom(startOf('week'));
      const paid = paidFrom(startOf('week'));
      // Sorts in place, which is harmless because by() builds a new array for each call.
      const most = <K>(groups: [K, Washed][]) => groups.sort((a, b) => b[1].length - a[1].length);
      const [busiest] = most(by(washed, one => weekday(one.recorded_at)));
      // The average is 0 in a week without washes, to avoid dividing by zero. Hours are cut from
      // the first two characters of the time and sorted as text, which needs two-digit hours:
      // 09:15 falls under 09:00.
      return {
        avg_ticket: washed.length ? Math.round(totalOf(washed) / washed.length) : 0,
        repeat_pct: comeBack(everyCar()),
        busiest_day: busiest?.[0],
        service_mix: most(by(washed, one => one.service)).map(([service_name, own]) => ({
          service_name,
          count: own.length,
          revenue: totalOf(own),
        })),
        by_hour: by(washed, one => `${formatTime(one.recorded_at).slice(0, 2)}:00`)
          .sort((a, b) => a[0].localeCompare(b[0]))
          .map(([hour, own]) => ({ hour, count: own.length })),
        payment_split: [
          { method: 'Cash', amount: totalOf(inCash(paid)) },
          { method: 'M-Pesa', amount: totalOf(paid) - totalOf(inCash(paid)) },
        ],
      };
    }),
  ];
}

/** What the crew earns. */
export function crew({ staff, services, washedFrom }: Records) {
  // Leaves out staff with another role, or none, in the car wash.
  const team = () =>
    staff.filter(one => ['supervisor', 'attendant'].includes(roleIn(one, 'carwash') ?? ''));
  /** The owner washes no cars: he is shown what an attendant sees. */
  const washerFor = (who: Person) =>
    (who.owner && staff.find(person => roleIn(person, 'carwash') === 'attendant')) || who;
  // Goes through washerFor, so an owner gets an attendant's washes, or their own if there is no
  // attendant.
  const ownFrom = (who: Person, from: string) =>
    washedFrom(from).filter(one => one.attendant_id === washerFor(who).id);

  return [
    on(calls.carwashCommissionRules, () => ({
      staff: team().map(({ id, name, role }) => ({ id, name, role, commission_rate: rateOf(id) })),
      commission_rules: [],
    })),
    on(calls.carwashCrew, () =>
      team().map(({ id, name }) => {
        // Everyone in the team gets a row, with zeros for a person who washed nothing this week.
        const own = washedFrom(startOf('week')).filter(one => one.attendant_id === id);
        return {
          id,
          name,
          cars_week: own.length,
          revenue: totalOf(own),
          commission_rate: rateOf(id),
          owed: commission(own),
        };
      }),
    ),
    on(calls.carwashMyJobs, (_, who) => ({
      jobs: ownFrom(who, today()).map(one => ({ ...washOf(one), commission: commission([one]) })),
      summary: {
        earned_today: commission(ownFrom(who, today())),
        earned_week: commission(ownFrom(who, startOf('week'))),
      },
    })),
    on(calls.carwashMyPay, (_, who) => {
      const { id } = washerFor(who);
      const rate = rateOf(id);
      // Days are reversed to run oldest first. The examples use the list price, so 500 at 25
      // percent shows 125, while real commission is taken from the amount of the wash.
      return {
        by_day: by(ownFrom(who, startOf('week')), one => formatDay(one.recorded_at))
          .reverse()
          .map(([date, own]) => ({ day: date, commission: commission(own), cars: own.length })),
        pay_rules: rate
          ? services.map(({ name, price }) => ({
              service_name: name,
              rate,
              example: cents((price * rate) / 100),
            }))
          : [],
        advances:
          id === 3
            ? [{ id: 1, description: 'Advance', amount: 300, note: 'Approved by the owner' }]
            : [],
      };
    }),
  ];
}
