import { type Person, roleIn } from '../../src/core/staff';
import {
  addDays,
  daysBetween,
  formatDay,
  formatTime,
  join,
  money,
  plural,
  type Span,
  today,
} from '../../src/kit/format';
import * as calls from '../../src/verticals/carwash/standalone/calls';
import { byId, cents, day, nextId, on, type Profile, refuse, startOf, sum } from '../practice';
import { ACCOUNTS, during, type Records } from './records';

/** What each attendant earns of a wash, in percent. */
const RATES = [30, 25];

/** An account is late so many days after its oldest wash. */
const TERMS = 7;
/** A customer has lapsed after so many days. */
const LAPSED = 30;

const CONSUMABLES = ['Soap & chemicals', 'Cloths & sponges'];

const NEXT = { waiting: 'in_progress', in_progress: 'ready', ready: undefined } as const;

const SPANS: Record<calls.Period, Span> = { today: 'day', week: 'week', month: 'month' };

const STOCK = [
  { id: 1, name: 'Car shampoo (litres)', reorder_point: 10, current_qty: 8, a_day: 2 },
  { id: 2, name: 'Tyre shine (litres)', reorder_point: 3, current_qty: 7, a_day: 0.5 },
  { id: 3, name: 'Microfibre cloths', reorder_point: 12, current_qty: 30, a_day: 1 },
  { id: 4, name: 'Engine degreaser (litres)', reorder_point: 4, current_qty: 9, a_day: 0.5 },
];

const weekday = (date: string) => formatDay(date, { weekday: 'long' });
const percent = (part: number, whole: number) => (whole ? Math.round((part / whole) * 100) : 0);

type Washed = ReturnType<Records['washes']>;

/** The car wash's own app asks for the same books in other words. */
export function standalone(records: Records, profile: Profile) {
  const { staff, services, classes, log, washes, washedFrom, paidFrom, unpaid, amount } = records;
  const { inCash, counts, bookings, expenses, note } = records;

  const statusOf = ({ paid_at, mobile }: Washed[number]) =>
    !paid_at ? 'not_paid' : mobile ? 'mpesa' : 'cash';
  const attendants = staff.filter(person => person.role === 'attendant');
  const rateOf = (id: number) => RATES[attendants.findIndex(one => one.id === id)] ?? 0;
  const commission = (list: Washed) =>
    cents(sum(list, wash => (wash.amount * rateOf(wash.attendant_id)) / 100));
  const timeOf = (moment: string) =>
    join(daysBetween(moment, today()) && formatDay(moment), formatTime(moment));
  const wash = (one: Washed[number]): calls.Wash => ({
    id: one.id,
    plate: one.plate,
    vehicle_class: one.vehicle_class,
    service_name: one.service,
    attendant_name: one.attendant,
    time: timeOf(one.recorded_at),
    amount: one.amount,
    payment_status: statusOf(one),
  });
  const by = <K>(list: Washed, key: (one: Washed[number]) => K) => {
    const groups = new Map<K, Washed>();
    for (const one of list) groups.set(key(one), [...(groups.get(key(one)) ?? []), one]);
    return [...groups];
  };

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
    ACCOUNTS.flatMap(({ id, name, plates }) => {
      const own = unpaid().filter(({ plate }) => plates.includes(plate));
      const oldest = own.at(-1)?.recorded_at;
      const days_overdue = oldest ? Math.max(0, daysBetween(oldest, today()) - TERMS) : 0;
      const description = join(
        plural(plates.length, 'vehicle'),
        plural(own.length, 'unpaid wash', 'unpaid washes'),
      );
      return [{ id, name, description, amount_owed: amount(own), days_overdue }];
    });
  const late = () => accounts().filter(({ days_overdue }) => days_overdue > 0);

  const owedToday = () => amount(washedFrom(today()).filter(({ paid_at }) => !paid_at));

  /** What a count of the drawer found too much, or too little. */
  const differences = (from: string, to?: string) =>
    during(counts, count => count.at, from, to).map(({ by, at, counted, expected }) => ({
      by,
      at,
      amount: counted - expected,
    }));
  /** What reached the owner for these washes. */
  const handed = (list: Washed, found: ReturnType<typeof differences>) =>
    amount(list) + sum(found, one => one.amount);
  /** Credit is nobody's shortfall: what was never taken can't be missing. */
  const paidFor = (from: string, to?: string) =>
    washedFrom(from, to).filter(({ paid_at }) => paid_at);

  /** Every car that ever came, its newest wash first. */
  const customers = () =>
    by(washes(), one => one.plate).map(([plate, own]) => {
      const usual = by(own, one => one.service).sort((a, b) => b[1].length - a[1].length);
      const last = own[0]?.recorded_at ?? '';
      return {
        plate,
        visits: own.length,
        usual_service: usual[0]?.[0],
        last_visit: formatDay(last),
        lifetime_value: amount(own),
        days_since: daysBetween(last, today()),
      };
    });
  const comeBack = (list: { visits: number }[]) =>
    percent(list.filter(({ visits }) => visits > 1).length, list.length);

  /** The owner washes no cars: he is shown what the first attendant sees. */
  const washerFor = (who: Person) => (who.owner && attendants[0]) || who;
  const ownFrom = (who: Person, from: string) =>
    washedFrom(from).filter(one => one.attendant_id === washerFor(who).id);

  const spent = (from: string, to?: string) => during(expenses, one => one.date, from, to);
  const cost = (list: typeof expenses) => sum(list, one => one.amount);
  /** The same days of the period before. */
  const before = (span: Span): [string, string] => {
    const from = startOf(span, -1);
    const length = daysBetween(from, startOf(span));
    const passed = daysBetween(startOf(span), today());
    return [from, addDays(from, Math.min(passed, length - 1))];
  };

  return [
    on(
      calls.carwashRecord,
      ({ payment_status, queued_at, client_uuid, ...entry }, who) => {
        const recorded_at = queued_at ?? new Date().toISOString();
        const { id, amount: charged } = records.record({
          ...entry,
          recorded_by: who.id,
          recorded_at,
          paid_at: payment_status === 'not_paid' ? undefined : recorded_at,
          mobile: payment_status === 'mpesa',
          stage: 'waiting',
          stage_at: recorded_at,
        });
        return { id, amount: charged };
      },
      'plate',
      'payment_status',
    ),
    on(calls.carwashToday, (_, who) => {
      const mine = washedFrom(today()).filter(
        one => roleIn(who, 'carwash') !== 'attendant' || one.attendant_id === who.id,
      );
      return {
        washes: mine.map(wash),
        total_cars: mine.length,
        collected: amount(paidFrom(today())),
        owed: owedToday(),
      };
    }),
    on(calls.carwashQueue, () => {
      const queue = onGround();
      const at = (stage: calls.Stage) => queue.filter(({ status }) => status === stage).length;
      return {
        queue,
        stats: { waiting: at('waiting'), washing: at('in_progress'), ready: at('ready') },
      };
    }),
    on(calls.carwashQueueAdvance, ({ id, status }) => {
      const car = byId(log, id, 'car');
      if (car.stage !== status) refuse(`${car.plate} was moved on already`);
      Object.assign(car, { stage: NEXT[status], stage_at: new Date().toISOString() });
      return {};
    }),
    on(calls.carwashBookings, () => {
      const booked = bookings.filter(({ date }) => date === today());
      const missed = during(bookings, ({ date }) => date, startOf('week')).filter(
        ({ arrival_status }) => arrival_status === 'no_show',
      );
      return {
        bookings: booked.map(({ service_id, class_id, ...booking }) => ({
          ...booking,
          service: byId(services, service_id).name,
          vehicle_class: byId(classes, class_id).name,
        })),
        stats: {
          booked: booked.length,
          arrived: booked.filter(({ arrival_status }) => arrival_status === 'arrived').length,
          no_shows_week: missed.length,
        },
      };
    }),
    on(calls.carwashBookingStatus, ({ id, status }) => {
      const booking = byId(bookings, id, 'booking');
      if (booking.arrival_status !== 'booked') refuse('Somebody marked this booking already');
      booking.arrival_status = status;
      return {};
    }),

    on(calls.carwashDay, () => {
      const washed = washedFrom(today());
      const paid = paidFrom(today());
      return {
        collected: amount(paid),
        owed: owedToday(),
        board: amount(washed),
        cash: amount(inCash(paid)),
        mpesa: amount(paid) - amount(inCash(paid)),
        total_cars: washed.length,
        paid_cars: washed.filter(({ paid_at }) => paid_at).length,
        drawer: records.inDrawer(),
      };
    }),
    on(calls.carwashOwed, () => ({
      washes: unpaid().map(wash),
      accounts: accounts(),
      summary: {
        total_owed: sum(accounts(), one => one.amount_owed),
        overdue: sum(late(), one => one.amount_owed),
      },
    })),
    on(calls.carwashShiftClose, ({ counted, expected }, who) => {
      const cash = records.inDrawer();
      if (!cash && differences(today()).length) refuse('This shift is closed already');
      if (cash !== expected) refuse(`The app says ${money(cash)} by now. Count again.`);
      counts.push({ by: who.id, at: new Date().toISOString(), expected, counted });
      return {};
    }),
    on(calls.carwashDashboard, () => {
      const [from, to] = before('month');
      const this_month = amount(paidFrom(startOf('month')));
      const last_month = amount(paidFrom(from, to));
      return {
        alerts: [
          ...differences(day(6))
            .filter(one => one.amount < 0)
            .map(
              one =>
                `${byId(staff, one.by).name} handed over ${money(-one.amount)} less than the board says on ${weekday(one.at)}`,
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
          collected: amount(paidFrom(today())),
          owed: owedToday(),
        },
        month: { this_month, last_month, diff: this_month - last_month },
        queue: onGround().map(({ service, ...car }) => ({ ...car, service_name: service })),
      };
    }),
    on(calls.carwashVariance, ({ days }) => {
      const from = day(days - 1);
      const washed = paidFor(from);
      const found = differences(from);
      const collected = handed(washed, found);
      return {
        summary: {
          board: amount(washed),
          collected,
          diff: amount(washed) - collected,
          cars: washed.length,
        },
        per_person: staff.flatMap(({ id, name }) => {
          const own = washed.filter(one => one.attendant_id === id);
          const counted = found.filter(one => one.by === id);
          if (!own.length && !sum(counted, one => one.amount)) return [];
          return [{ id, name, handed: handed(own, counted), board: amount(own), cars: own.length }];
        }),
        by_day: Array.from({ length: days }, (_, i) => day(days - 1 - i)).map(date => ({
          day: formatDay(date, { weekday: 'short' }),
          collected: handed(paidFor(date, date), differences(date, date)),
        })),
      };
    }),
    on(calls.carwashProfit, ({ period }) => {
      const span = SPANS[period];
      const from = startOf(span);
      const washed = washedFrom(from);
      const revenue = amount(washed);
      const bought = spent(from);
      const cost_of_sales = cost(bought.filter(one => CONSUMABLES.includes(one.category)));
      const other_expenses = cost(bought) - cost_of_sales;
      const paid = commission(washed);
      const costs = cost(bought) + paid;
      const last = amount(washedFrom(...before(span)));
      const kept = revenue ? (revenue - cost_of_sales - paid) / revenue : 0;
      const parts = [...new Set(bought.map(one => one.category))].map(
        category => [category, cost(bought.filter(one => one.category === category))] as const,
      );
      const [worst] = late();
      return {
        revenue,
        cost_of_sales,
        gross_profit: revenue - cost_of_sales,
        commission: paid,
        other_expenses,
        net_profit: cents(revenue - costs),
        break_even: kept > 0 ? Math.ceil(other_expenses / kept) : costs,
        vs_last_period: last ? percent(revenue - last, last) : undefined,
        expense_split: [['Commission', paid] as const, ...parts]
          .filter(([, value]) => value)
          .sort((a, b) => b[1] - a[1])
          .map(([k, value]) => ({ k, v: money(value), w: `${percent(value, costs)}%` })),
        cash_in_hand: cents(
          amount(paidFrom('')) +
            sum(differences(''), one => one.amount) -
            cost(expenses) -
            commission(washedFrom('', addDays(startOf('week'), -1))),
        ),
        credit_owed: amount(unpaid()),
        credit_warn:
          worst &&
          `${worst.name} owes ${money(worst.amount_owed)} and is ${plural(worst.days_overdue, 'day')} late.`,
      };
    }),
    on(calls.carwashWeek, () => {
      const washed = washedFrom(startOf('week'));
      const paid = paidFrom(startOf('week'));
      const most = <K>(groups: [K, Washed][]) => groups.sort((a, b) => b[1].length - a[1].length);
      const [busiest] = most(by(washed, one => weekday(one.recorded_at)));
      return {
        avg_ticket: washed.length ? Math.round(amount(washed) / washed.length) : 0,
        repeat_pct: comeBack(customers()),
        busiest_day: busiest?.[0],
        service_mix: most(by(washed, one => one.service)).map(([service_name, own]) => ({
          service_name,
          count: own.length,
          revenue: amount(own),
        })),
        by_hour: by(washed, one => `${formatTime(one.recorded_at).slice(0, 2)}:00`)
          .sort((a, b) => a[0].localeCompare(b[0]))
          .map(([hour, own]) => ({ hour, count: own.length })),
        payment_split: [
          { method: 'Cash', amount: amount(inCash(paid)) },
          { method: 'M-Pesa', amount: amount(paid) - amount(inCash(paid)) },
        ],
      };
    }),

    on(calls.carwashCustomers, () => {
      const all = customers();
      const [best] = [...all].sort((a, b) => b.lifetime_value - a.lifetime_value);
      return {
        customers: all,
        customer_summary: {
          total: all.length,
          repeat_pct: comeBack(all),
          best_plate: best?.plate,
          best_sub: best && `${money(best.lifetime_value)} so far`,
        },
      };
    }),
    on(calls.carwashRetention, () => {
      const all = customers();
      const here = new Set(washedFrom(startOf('month')).map(({ plate }) => plate));
      return {
        retention: {
          returned: all.filter(({ plate, visits }) => here.has(plate) && visits > 1).length,
        },
        lapsed: all.filter(({ days_since }) => days_since > LAPSED),
      };
    }),

    on(calls.carwashCommissionRules, () => ({
      staff: attendants.map(({ id, name, role }) => ({
        id,
        name,
        role,
        commission_rate: rateOf(id),
      })),
      commission_rules: [],
    })),
    on(calls.carwashCrew, () =>
      attendants.map(({ id, name }) => {
        const own = washedFrom(startOf('week')).filter(one => one.attendant_id === id);
        return {
          id,
          name,
          cars_week: own.length,
          revenue: amount(own),
          commission_rate: rateOf(id),
          owed: commission(own),
        };
      }),
    ),
    on(calls.carwashMyJobs, (_, who) => ({
      jobs: ownFrom(who, today()).map(one => ({ ...wash(one), commission: commission([one]) })),
      summary: {
        earned_today: commission(ownFrom(who, today())),
        earned_week: commission(ownFrom(who, startOf('week'))),
      },
    })),
    on(calls.carwashMyPay, (_, who) => {
      const { id } = washerFor(who);
      const rate = rateOf(id);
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
          id === attendants[0]?.id
            ? [{ id: 1, description: 'Advance', amount: 300, note: 'Approved by the owner' }]
            : [],
      };
    }),

    on(calls.carwashStock, () => ({
      items: STOCK,
      stats: {
        items_count: STOCK.length,
        low_stock: STOCK.filter(item => item.current_qty <= item.reorder_point).length,
      },
    })),
    on(calls.carwashExpenses, () => ({
      expenses: spent(day(30)).map(one => ({ ...one, date: formatDay(one.date) })),
      stats: { total: cost(spent(startOf('week'))) },
    })),
    on(
      calls.carwashExpenseSave,
      ({ category, amount: paid, note: text }, who) => {
        if (!(paid > 0)) refuse('Enter the amount');
        const id = nextId(expenses);
        expenses.unshift({ id, category, amount: paid, note: text, date: today() });
        note(who, 'Expense', join(category, money(paid), text));
        return { id };
      },
      'category',
    ),

    on(
      calls.carwashServiceSave,
      ({ id, name, base_price }, who) => {
        if (!(base_price > 0)) refuse('Enter a price');
        const service = id ? byId(services, id, 'service') : { id: nextId(services) };
        if (!id) services.push(service as (typeof services)[number]);
        Object.assign(service, { name, price: base_price });
        note(who, 'Price', `${name}: ${money(base_price)}`);
        return { id: service.id };
      },
      'name',
    ),
    on(calls.carwashClasses, () => classes),
    on(
      calls.carwashClassSave,
      ({ id, name, multiplier }, who) => {
        if (!(multiplier > 0)) refuse('Enter a multiplier');
        const kind = id ? byId(classes, id, 'vehicle class') : { id: nextId(classes) };
        if (!id) classes.push(kind as (typeof classes)[number]);
        Object.assign(kind, { name, multiplier });
        note(who, 'Price', `${name}: ×${multiplier}`);
        return { id: kind.id };
      },
      'name',
    ),
    on(calls.carwashAudit, () =>
      [
        ...records.changes,
        ...counts.map(({ by: id, at, counted, expected }) => {
          const gap = counted - expected;
          const outcome = gap ? `${money(Math.abs(gap))} ${gap < 0 ? 'short' : 'over'}` : 'level';
          const description = `Drawer counted: ${money(counted)}, ${outcome}`;
          return { description, by: byId(staff, id).name, at, type: 'Shift' };
        }),
      ]
        .sort((a, b) => b.at.localeCompare(a.at))
        .map((change, i) => ({ ...change, id: i + 1, at: timeOf(change.at) })),
    ),
    on(calls.carwashSettings, () => ({
      business_name: profile.business_name,
      location: profile.city,
      currency: 'KES',
    })),
  ];
}
