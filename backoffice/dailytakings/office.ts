/*
 * Answers the owner's side of the shop: figures and reports, the settings, and the staff with
 * their PINs. The three functions share one `Records` object and change it in place, because its
 * own helpers hold on to the same profile, staff list and PINs. Sales figures go through `ofDays`,
 * which picks sales by business day, and `taken`, which leaves out void ones. A login puts a
 * person in `atTill` for the session, and `sellerOf` later reads it to credit sales and counts.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { daysBetween, formatDay, money, spanFrom } from '../../src/kit/format';
import {
  dailyCategories,
  dailyDashboard,
  dailyLogin,
  dailyProfile,
  dailyReport,
  dailySetup,
  dailyStaff,
  dailyVariance,
  type Period,
} from '../../src/verticals/dailytakings/calls';
import { byId, type Hire, isSame, nextId, on, percent, refuse, sum } from '../practice';
import { type Count, type Records, taken } from './records';

/** The till counts of late; a report is about the calendar's own week and month. */
const DAYS = { week: 7, month: 30 };

/** How the business does, and how well its till is kept. */
export function reports({ counts, day, ofDays, byCategory }: Records) {
  /** How many days of the calendar's week or month there were up to today. */
  const daysOf = (period: Period) => daysBetween(spanFrom(day(), period), day()) + 1;

  return [
    on(dailyDashboard, () => {
      const week_total = taken(ofDays(daysOf('week')));
      // The same part of the week before: on the week's third day both totals cover 3 days, this
      // one shifted back by 7, so the trend compares like with like.
      const last_week_total = taken(ofDays(daysOf('week'), 7));
      const last = counts.at(-1);
      // Without sales last week the trend is 0, which avoids dividing by zero; 12000 after 10000
      // gives 20. The alert starts at 200 missing: a variance of -200 raises it, -199 does not.
      return {
        today_total: taken(ofDays(1)),
        sales_count_today: ofDays(1).length,
        yesterday_total: taken(ofDays(1, 1)),
        week_total,
        last_week_total,
        trend_pct: last_week_total ? Math.round((week_total / last_week_total - 1) * 100) : 0,
        last_variance: last && { amount: last.variance, staff: last.by.name },
        alerts:
          last && last.variance <= -200
            ? [{ message: `${money(-last.variance)} was missing at the last till count.` }]
            : [],
      };
    }),
    on(dailyReport, ({ period }) => {
      const days = daysOf(period);
      const list = ofDays(days);
      const total = taken(list);
      // The average divides by the days so far, those without sales too. `by_day` begins with
      // today and goes back.
      return {
        period_label:
          days > 1 ? `${formatDay(day(days - 1))} to ${formatDay(day())}` : formatDay(day()),
        total,
        cash: taken(list, 'cash'),
        mpesa: taken(list, 'mpesa'),
        avg_daily: Math.round(total / days),
        by_day: Array.from({ length: days }, (_, ago) => ({
          date: formatDay(day(ago)),
          total: taken(ofDays(1, ago)),
        })),
        by_category: byCategory(list).map(part => ({
          ...part,
          pct: percent(part.total, total, 0),
        })),
      };
    }),
    on(dailyVariance, ({ period }) => {
      // `day(7)` itself is excluded, so a week is today and the 6 days before. `filter` returns a
      // new array, so `reverse` leaves `counts` in order.
      const list = counts.filter(count => count.day > day(DAYS[period])).reverse();
      // Shortages and surpluses cancel out: -250 and 50 make -200.
      const off = (some: Count[]) => sum(some, ({ variance }) => variance);
      return {
        total_variance: off(list),
        by_person: [...new Set(list.map(({ by }) => by))].map(person => {
          const theirs = list.filter(({ by }) => by === person);
          return { name: person.name, count_count: theirs.length, total_variance: off(theirs) };
        }),
        counts: list.map(count => ({
          ...count,
          date: formatDay(count.day),
          staff_name: count.by.name,
        })),
      };
    }),
  ];
}

/** Everybody reads the categories and the rules of a sale. */
const needsBusiness = (who: Person) =>
  may('business', who) || refuse('This is not yours to change. Ask the owner.');

/** The business as its owner sets it up. */
export function settings({ staff, sales, business, profile, categories }: Records) {
  return [
    on(dailyCategories, (params, who) => {
      // Listing is open to all; the right is checked before anything changes.
      if (params.action !== 'list') needsBusiness(who);
      if ('name' in params) {
        // An edited category is not compared with itself, so it may keep its name. Inactive ones
        // do not block a name.
        const id = 'category_id' in params ? params.category_id : undefined;
        if (categories.some(one => one.active && one.id !== id && isSame(one.name, params.name)))
          refuse(`There is a category ${params.name} already`);
      }
      if (params.action === 'add')
        categories.push({ id: nextId(categories), name: params.name, active: true });
      else if (params.action === 'edit') byId(categories, params.category_id).name = params.name;
      else if (params.action === 'deactivate') byId(categories, params.category_id).active = false;
      return { categories };
    }),
    on(dailyProfile, (params, who) => {
      if (params.action === 'update') {
        needsBusiness(who);
        const { action, ...entry } = params;
        if (entry.day_rollover_hour > 23) refuse('The rollover hour is between 0 and 23');
        // A new rollover hour moves past sales and counts as well, since their `day` is worked out
        // from this profile at each reading.
        Object.assign(profile, entry);
        Object.assign(business, { business_name: entry.name, city: entry.location });
      }
      return profile;
    }),
    on(dailySetup, () => {
      const steps = [
        { key: 'profile', label: 'Fill in the business profile', done: Boolean(profile.phone) },
        { key: 'categories', label: 'Add categories', done: categories.length > 0 },
        { key: 'staff', label: 'Add staff', done: staff.length > 1 },
        { key: 'first_sale', label: 'Record the first sale', done: sales.length > 0 },
      ];
      return { steps, completed: steps.filter(({ done }) => done).length, total: steps.length };
    }),
  ];
}

const roleOf = ({ owner }: Person) => (owner ? 'owner' : 'staff');

/** Who sells, and how they say at the till who they are. */
export function team({ staff, pins, removed, everybody, atTill }: Records, hire: Hire) {
  // Login finds a person by PIN alone, so no two on the staff may share one. `id` is the person
  // being edited, whose own PIN is no clash.
  const checkPin = (pin: string, id?: number) => {
    if (!/^\d{4}$/.test(pin)) refuse('A PIN has 4 digits');
    if (staff.some(one => one.id !== id && pins[one.id] === pin)) refuse('This PIN is taken');
  };

  return [
    on(
      dailyLogin,
      ({ pin }, who, session) => {
        const person = staff.find(one => pins[one.id] === pin) ?? refuse('Invalid PIN');
        atTill.set(session, person);
        // A phone that somebody else signed in to opens no more than is theirs.
        const role = may('owner', who) ? roleOf(person) : 'staff';
        return { user_id: person.id, user_name: person.name, role };
      },
      'pin',
    ),
    on(dailyStaff, params => {
      if (params.action === 'add') {
        const { name, pin } = params;
        // Checked before `hire`, so a refused PIN adds nobody.
        checkPin(pin);
        pins[hire({ name, role: 'attendant', sign_in: 'pin' }).id] = pin;
      } else if (params.action === 'edit') {
        const { user_id, name, pin } = params;
        const person = byId(everybody(), user_id, 'person');
        // An empty PIN or name leaves the old one; the PIN is checked before either changes.
        if (pin) {
          checkPin(pin, user_id);
          pins[user_id] = pin;
        }
        if (name) person.name = name;
      } else if (params.action === 'deactivate') {
        const person = byId(staff, params.user_id, 'person');
        person.roles = { ...person.roles, daily_takings: 'none' };
        // The same object moves from one list to the other, so past sales still match this person,
        // while `sellerOf` refuses new ones.
        removed.push(...staff.splice(staff.indexOf(person), 1));
      }
      return {
        staff: everybody().map(one => ({
          id: one.id,
          name: one.name,
          role: roleOf(one),
          pin_set: Boolean(pins[one.id]),
          active: staff.includes(one),
        })),
      };
    }),
  ];
}
