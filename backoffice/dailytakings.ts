/*
 * Runs the sales, till counts and staff PINs of a shop in memory and answers the calls about them.
 * A sale is put down to whoever typed their PIN last in the session, and stays uncounted until a
 * till count claims it; the cash of uncounted sales is what the next count expects. Totals and
 * reports are added up at the time of asking. The team has to be opened before the history is
 * written, because the PINs decide who sells in it.
 */
import { may } from '../src/api/rights';
import type { Person } from '../src/core/staff';
import { addDays, dayOf, daysBetween, formatDay, money, spanFrom } from '../src/kit/format';
import {
  type Category,
  dailyCategories,
  dailyCount,
  dailyDashboard,
  dailyLogin,
  dailyMoney,
  dailyMyEntries,
  dailyMyShifts,
  dailyProfile,
  dailyReport,
  dailySale,
  dailySetup,
  dailyStaff,
  dailyToday,
  dailyUnsettled,
  dailyVariance,
  dailyVoid,
  type LastCount,
  type Method,
  type Period,
  type Profile,
  type SaleEntry,
} from '../src/verticals/dailytakings/calls';
import {
  at,
  type Profile as Business,
  byId,
  type Handler,
  nextId,
  on,
  type Pins,
  type Practice,
  refuse,
  sum,
} from './practice';

/** The till counts of late; a report is about the calendar's own week and month. */
const DAYS = { week: 7, month: 30 };

interface Count extends LastCount {
  readonly day: string;
  by: Person;
}

interface Sold extends SaleEntry {
  id: number;
  /**
   * The same object as in the staff list: sales are matched to people with ===, and a new name
   * shows on old sales, too.
   */
  by: Person;
  readonly day: string;
  create_date: string;
  voided: boolean;
  /** The till count that found its money. */
  count?: Count;
}

const roleOf = ({ owner }: Person) => (owner ? 'owner' : 'staff');

/** Everybody reads the categories and the rules of a sale. */
const needsBusiness = (who: Person) =>
  may('business', who) || refuse('This is not yours to change. Ask the owner.');

/**
 * Void sales add 0, so callers may leave them in the list. Without a method, all methods count.
 */
const taken = (list: Sold[], method?: Method) =>
  sum(list, sale => (sale.voided || (method && sale.method !== method) ? 0 : sale.amount));

/** Who sells, and the PIN that says so at the till. */
function openTeam(staff: Person[], pins: Pins) {
  /** The PIN of the shared phone opens the till, too. The owner of a new business is alone, and has none yet. */
  if (staff.length > 1) Object.assign(pins, { 1: '1111', 2: '2222' });
  // Only an exact false hides a PIN; a person without the field counts as having theirs. That is
  // why choosePin sets the field along with the PIN.
  const pinOf = ({ id, has_pin }: Person) => (has_pin === false ? undefined : pins[id]);
  const choosePin = (person: Person, pin: string) => {
    pins[person.id] = pin;
    person.has_pin = true;
  };
  /** Who was removed stays on the list: what they sold is theirs. */
  const removed: Person[] = [];
  const everybody = () => [...new Set([...staff, ...removed])];

  // The id is that of the person whose PIN changes, so that they may choose the same one again. A
  // newcomer has none yet and is compared with all the staff. Removed people are not looked at,
  // which frees their PIN.
  const checkPin = (pin: string, id?: number) => {
    if (!/^\d{4}$/.test(pin)) refuse('A PIN has 4 digits');
    if (staff.some(one => one.id !== id && pinOf(one) === pin)) refuse('This PIN is taken');
  };

  /** Who typed their PIN last in a session: each phone at the till has its own. */
  const atTill = new WeakMap<object, Person>();
  // Falls back on who is signed in when nobody typed a PIN in this session. The staff list is
  // asked again at each call, so somebody who is removed while at the till can't go on selling.
  const sellerOf = (who: Person, session: object) => {
    const person = atTill.get(session) ?? byId(staff, who.id, 'person');
    return staff.includes(person) ? person : refuse(`${person.name} was removed from the staff`);
  };

  const answers = [
    on(
      dailyLogin,
      ({ pin }, _, session) => {
        // Two matches are taken out to see whether the PIN points to one person. With two, nobody
        // is put at the till, since their sales could go down under the wrong name.
        const [person = refuse('Invalid PIN'), twin] = staff.filter(one => pinOf(one) === pin);
        // On the shared phone people choose their PIN themselves, after their name.
        if (twin)
          refuse(`${person.name} and ${twin.name} have the same PIN. The owner can change it.`);
        atTill.set(session, person);
        return { user_id: person.id, user_name: person.name, role: roleOf(person) };
      },
      'pin',
    ),
    on(dailyStaff, params => {
      if (params.action === 'add') {
        const { name, pin } = params;
        checkPin(pin);
        // The id is chosen with removed people in view, as their sales still carry theirs.
        const person: Person = { id: nextId(everybody()), name, role: 'attendant', sign_in: 'pin' };
        staff.push(person);
        choosePin(person, pin);
      } else if (params.action === 'edit') {
        const { user_id, name, pin } = params;
        const person = byId(everybody(), user_id, 'person');
        // Comes before anything is changed, so a refused PIN leaves the name as it was, too.
        if (pin) checkPin(pin, user_id);
        if (pin) choosePin(person, pin);
        if (name) person.name = name;
      } else if (params.action === 'deactivate') {
        const person = byId(staff, params.user_id, 'person');
        person.roles = { ...person.roles, daily_takings: 'none' };
        // Cut out in place, because the other functions here, and whoever passed the array in,
        // hold the same one.
        removed.push(...staff.splice(staff.indexOf(person), 1));
      }
      return {
        staff: everybody().map(one => ({
          id: one.id,
          name: one.name,
          role: roleOf(one),
          pin_set: Boolean(pinOf(one)),
          active: staff.includes(one),
        })),
      };
    }),
  ];
  return { everybody, pinOf, sellerOf, answers };
}

/** What was sold, and what was in the till when somebody counted. */
function openTill(profile: Profile) {
  const sales: Sold[] = [];
  const counts: Count[] = [];

  /** The business day of a moment. One that begins after noon has the name of the day that follows. */
  const dayAt = (moment: string | Date) => {
    const hour = profile.day_rollover_hour;
    const date = new Date(moment);
    // With an hour of 3, 02:00 on Tuesday becomes 23:00 on Monday and belongs to Monday. With an
    // hour of 18, 19:00 on Monday moves 6 hours on, to 01:00 on Tuesday, and belongs to Tuesday.
    // setHours carries over into the next or the previous day by itself.
    date.setHours(date.getHours() - hour + (hour < 12 ? 0 : 24));
    return dayOf(date);
  };
  const day = (ago = 0) => addDays(dayAt(new Date()), -ago);

  // The length plus one stays unique as an id, because sales are voided and not taken out.
  const sell = (entry: SaleEntry, by: Person, create_date = new Date().toISOString()) =>
    sales.push({
      ...entry,
      id: sales.length + 1,
      by,
      // Worked out at each reading, so a new rollover hour regroups old sales. A copy made by
      // spreading a sale keeps the day it had then.
      get day() {
        return dayAt(create_date);
      },
      create_date,
      voided: false,
    });

  const uncounted = () => sales.filter(sale => !sale.count);
  const expectedCash = () => taken(uncounted(), 'cash');

  const countTill = (counted: number, by: Person, moment = new Date().toISOString()) => {
    // Has to be read before the sales are marked; afterwards it would be 0. With 3000 expected and
    // 2750 counted the variance is -250, so below 0 means that money is missing.
    const expected = expectedCash();
    const count = {
      counted,
      expected,
      variance: counted - expected,
      get day() {
        return dayAt(moment);
      },
      by,
    };
    // All of them are marked, M-Pesa and void ones too, and the next count starts from here. The
    // expected sum is stored, so a sale voided later doesn't change this count.
    for (const sale of uncounted()) sale.count = count;
    counts.push(count);
    return count;
  };

  /** The sales of some days up to today, or up to an earlier day. */
  const ofDays = (days: number, ago = 0) => {
    // The first of the two days is itself left out. ofDays(1) is today alone, and ofDays(3, 7) is
    // the three days that ended a week ago.
    const [before, last] = [day(days + ago), day(ago)];
    return sales.filter(sale => sale.day > before && sale.day <= last);
  };

  return { sales, counts, day, sell, uncounted, expectedCash, countTill, ofDays };
}

/** Three months: two people sell a little more each week, and the owner counts every evening. */
function writeHistory(
  { sell, countTill, expectedCash }: ReturnType<typeof openTill>,
  [owner, ...sellers]: Person[],
) {
  // The first person with a PIN is taken as the owner. If nobody has one, the loop doesn't run and
  // the shop starts without sales.
  for (let ago = 90; owner && ago >= 0; ago--) {
    for (let n = 0; n < (ago ? 6 : 3); n++) {
      // For the first sale of 90 days ago, 450 % 17 is 8, which gives 100 + 400 + 0 = 500. The
      // last term grows by 10 with each full week and is 120 today.
      const amount = 100 + 50 * ((ago * 5 + n * 7) % 17) + 10 * Math.floor((90 - ago) / 7);
      const method = n % 3 === 1 ? 'mpesa' : 'cash';
      const category_id = 1 + ((ago + n) % 3);
      sell({ amount, method, category_id }, sellers[n % 2] ?? owner, at(ago, `${7 + n}:15`));
    }
    const off = [0, -250, 0, 50, 0, -100, 0][ago % 7] ?? 0;
    // Follows the sales of its day, because a count takes in all that are uncounted. Today gets
    // none, so its sales stay open. Yesterday's is 250 short, which is enough for the alert on the
    // dashboard.
    if (ago) countTill(expectedCash() + off, owner, at(ago, '20:00'));
  }
}

const dailytakings = (staff: Person[], business: Business, pins: Pins): Handler[] => {
  const { everybody, pinOf, sellerOf, answers: teamAnswers } = openTeam(staff, pins);
  const categories: Category[] = [
    { id: 1, name: 'Groceries', active: true },
    { id: 2, name: 'Household', active: true },
    { id: 3, name: 'Drinks', active: true },
    { id: 4, name: 'Charcoal', active: false },
  ];
  const profile: Profile = {
    name: business.business_name ?? '',
    location: business.city ?? '',
    phone: '',
    day_rollover_hour: 0,
    max_sale_amount: 100000,
    require_category: false,
    allow_card: false,
  };
  const till = openTill(profile);
  const { sales, counts, day, sell, uncounted, expectedCash, countTill, ofDays } = till;
  writeHistory(till, staff.filter(pinOf));

  /** How many days of the calendar's week or month there were up to today. */
  const daysOf = (period: Period) => daysBetween(spanFrom(day(), period), day()) + 1;

  // Void sales stay on the list but not in the sums. Card sales are in the total alone, so it can
  // be more than cash and M-Pesa together.
  const daySales = (list: Sold[]) => ({
    sales: list
      .map(sale => ({
        ...sale,
        staff_name: sale.by.name,
        category_name: categories.find(({ id }) => id === sale.category_id)?.name,
      }))
      .reverse(),
    total: taken(list),
    cash_total: taken(list, 'cash'),
    mpesa_total: taken(list, 'mpesa'),
  });
  // Goes by everybody and not by the staff, so that the parts still add up after somebody was
  // removed.
  const byPerson = (list: Sold[], method?: Method) =>
    everybody()
      .map(person => ({
        staff_id: person.id,
        name: person.name,
        total: taken(
          list.filter(sale => sale.by === person),
          method,
        ),
      }))
      .filter(({ total }) => total > 0);
  // Sales without a category match the extra row, whose id is undefined. Categories that were
  // switched off are kept in, as older sales may be theirs.
  const byCategory = (list: Sold[]) =>
    [...categories, { id: undefined, name: 'No category' }]
      .map(({ id, name }) => ({
        id,
        name,
        total: taken(list.filter(sale => sale.category_id === id)),
      }))
      .filter(({ total }) => total > 0);

  return [
    ...teamAnswers,
    on(dailySale, (entry, who, session) => {
      // Whole amounts only. All the checks have to come before sell, which writes down whatever it
      // is given.
      if (!Number.isInteger(entry.amount) || entry.amount <= 0) refuse('Enter a valid amount');
      if (entry.amount > profile.max_sale_amount)
        refuse(`One sale can be at most ${money(profile.max_sale_amount)}`);
      if (entry.method === 'card' && !profile.allow_card) refuse('Card payments are off');
      if (profile.require_category && !entry.category_id) refuse('Choose a category');
      sell(entry, sellerOf(who, session));
      return {};
    }),
    on(dailyVoid, ({ sale_id }) => {
      const sale = byId(sales, sale_id, 'sale');
      if (sale.voided) refuse('This sale is void already');
      sale.voided = true;
      return {};
    }),
    on(dailyToday, ({ staff_id }) =>
      daySales(ofDays(1).filter(({ by }) => !staff_id || by.id === staff_id)),
    ),
    on(dailyMyEntries, (_, who, session) => {
      const mine = ofDays(1).filter(sale => sale.by === sellerOf(who, session) && !sale.voided);
      const { sales: list, ...totals } = daySales(mine);
      return { ...totals, sales: list.map(sale => ({ ...sale, staff_name: undefined })) };
    }),
    on(dailyMyShifts, (_, who, session) => {
      const mine = sales.filter(sale => sale.by === sellerOf(who, session) && !sale.voided);
      // The days come in the order of the sales, oldest first, and are turned round below. The
      // count that goes with a day is the last one of the whole till, whoever made it.
      const days = [...new Set(mine.map(sale => sale.day))].filter(date => date < day());
      return {
        shifts: days.reverse().map(date => {
          const sold = mine.filter(sale => sale.day === date);
          return {
            date: formatDay(date),
            sales_count: sold.length,
            total: taken(sold),
            cash: taken(sold, 'cash'),
            mpesa: taken(sold, 'mpesa'),
            count_result: counts.findLast(count => count.day === date),
          };
        }),
      };
    }),

    on(dailyDashboard, () => {
      const week_total = taken(ofDays(daysOf('week')));
      // The same number of days, one week earlier: on the third day of a week, 3 days are held
      // against 3 and not against a full week. 1500 after 1000 is a trend of 50.
      const last_week_total = taken(ofDays(daysOf('week'), 7));
      const last = counts.at(-1);
      return {
        today_total: taken(ofDays(1)),
        sales_count_today: ofDays(1).filter(sale => !sale.voided).length,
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
    on(dailyMoney, () => {
      const list = ofDays(1);
      return {
        total: taken(list),
        cash: taken(list, 'cash'),
        mpesa: taken(list, 'mpesa'),
        card: taken(list, 'card'),
        last_count: counts.at(-1),
        by_person: byPerson(list),
        by_category: byCategory(list),
      };
    }),
    on(
      dailyCount,
      ({ counted_cash }, who, session) => {
        // 0 is allowed, as the till may be empty.
        if (!Number.isInteger(counted_cash) || counted_cash < 0) refuse('Enter a valid amount');
        const { counted, expected, variance } = countTill(counted_cash, sellerOf(who, session));
        return { counted_cash: counted, expected_cash: expected, variance };
      },
      'counted_cash',
    ),
    on(dailyUnsettled, () => ({
      unsettled: byPerson(uncounted(), 'cash').map(({ total, ...person }) => {
        // Goes by way of the person's latest counted sale, since a count names who counted and not
        // whose sales it took in. For somebody who was never counted, date and days stay
        // undefined.
        const last = sales.findLast(({ by, count }) => count && by.id === person.staff_id)?.count;
        return {
          ...person,
          expected_cash: total,
          last_count_date: last?.day,
          days_since_count: last && daysBetween(last.day, day()),
        };
      }),
      total_unsettled: expectedCash(),
    })),

    on(dailyReport, ({ period }) => {
      const days = daysOf(period);
      const list = ofDays(days);
      // The average divides this by all days of the period, those without sales included. The
      // shares below need no guard against a total of 0, because byCategory then returns no rows.
      const total = taken(list);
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
          pct: Math.round((part.total / total) * 100),
        })),
      };
    }),
    on(dailyVariance, ({ period }) => {
      const list = counts.filter(count => count.day > day(DAYS[period])).reverse();
      // Short and over cancel out: -250 and 50 make -200.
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

    on(dailyCategories, (params, who) => {
      if (params.action !== 'list') needsBusiness(who);
      if (params.action === 'add')
        categories.push({ id: nextId(categories), name: params.name, active: true });
      else if (params.action === 'edit') byId(categories, params.category_id).name = params.name;
      else if (params.action === 'deactivate') byId(categories, params.category_id).active = false;
      return { categories };
    }),
    on(dailyProfile, (params, who) => {
      if (params.action === 'update') {
        needsBusiness(who);
        // The action is split off, so that it doesn't end up in the profile.
        const { action, ...entry } = params;
        if (entry.day_rollover_hour > 23) refuse('The rollover hour is between 0 and 23');
        Object.assign(profile, entry);
        // Name and place are held twice, in the profile and in the business that was passed in,
        // and have to change together.
        Object.assign(business, { business_name: entry.name, city: entry.location });
      }
      return profile;
    }),
    on(dailySetup, () => {
      // No step is stored as done; each is judged by what is there now.
      const steps = [
        { key: 'profile', label: 'Fill in the business profile', done: Boolean(profile.phone) },
        { key: 'categories', label: 'Add categories', done: categories.length > 0 },
        { key: 'staff', label: 'Add staff', done: staff.length > 1 },
        { key: 'first_sale', label: 'Record the first sale', done: sales.length > 0 },
      ];
      return { steps, completed: steps.filter(({ done }) => done).length, total: steps.length };
    }),
  ];
};

export const practice: Practice = {
  name: 'Corner Duka',
  location: 'Umoja, Nairobi',
  hint: 'then PIN 1111 (staff: 1234)',
  answers: dailytakings,
};
