/*
 * Answers the standalone app from the same records as the other screens, under other field names.
 * A small diary is built first: it merges bookings and walk-ins into one list of visits, finds a
 * free stylist for a booking and counts who comes back. The groups for desk, clients, shop, money,
 * reports and team then translate the records into what the app shows. Some steps are borrowed
 * from the office and the client books, so that both ways in follow the same rules. Nothing is
 * stored here: rates, expenses and formula cards go into the shared lists.
 */
import { may } from '../../src/api/rights';
import { daysBetween, formatDay, formatTime } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import { formatHours, readHours } from '../../src/verticals/salon/hours';
import * as calls from '../../src/verticals/salon/standalone/calls';
import {
  byId,
  cents,
  day,
  during,
  isSame,
  nextId,
  on,
  percent,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';
import type { clientBooks } from './clients';
import type { office } from './office';
import {
  type Appointment,
  checkRate,
  collected,
  earned,
  type Records,
  roleOf,
  type Session,
  written,
} from './records';

const SEGMENTS: Record<string, string> = {
  all: 'Everybody who has been here',
  birthday: 'An offer for their day',
  lapsed: 'Past their usual gap between visits',
};

/** The salon's standalone app asks for the same books in other words. */
export function standalone(records: Records, books: Books, back: Back) {
  // Built once and passed on, so the desk, the reports and the stylists' pages count the same
  // visits.
  const diary = openDiary(records);
  return [
    ...desk(records, diary),
    ...clients(records, books),
    ...shop(records, back),
    ...money(records),
    ...reports(records, diary, back),
    ...team(records, diary, back),
  ];
}

type Books = ReturnType<typeof clientBooks>;
type Back = ReturnType<typeof office>;
type Diary = ReturnType<typeof openDiary>;

function openDiary(records: Records) {
  const { staff, appointments, nameOf, serviceOf, done, walkedIn } = records;

  // Until a session is tied to the booking, the amount is the present price of the service;
  // afterwards it is what was charged. A status such as in_chair is sent as in-chair.
  const planned = (one: Appointment): calls.Visit => ({
    id: one.id,
    client_name: one.client.name,
    service_name: serviceOf(one).name,
    stylist_name: nameOf(one.stylist_id),
    time: formatHours(one.time_start),
    state: one.status.replace('_', '-'),
    amount: one.session?.amount ?? serviceOf(one).price,
  });
  // The negative id keeps walk-ins apart from bookings in the same list: session 7 becomes -7,
  // while booking 7 stays 7.
  const unplanned = (session: Session): calls.Visit => ({
    id: -session.id,
    client_name: session.client?.name ?? 'Walk-in',
    service_name: serviceOf(session).name,
    stylist_name: nameOf(session.stylist_id),
    time: formatTime(session.at),
    state: 'done',
    amount: session.amount,
  });
  /** Today's visits, planned or not. */
  const visits = (stylist_id?: number) => {
    // The filter makes a new array, so the sort below does not reorder the diary itself.
    const own = appointments.filter(
      one => one.date === day() && (!stylist_id || one.stylist_id === stylist_id),
    );
    // Bookings come first in order of time, then walk-ins in the order of the sessions. A session
    // that settled a booking is not added again, since the booking already stands for it.
    return [
      ...own.sort((a, b) => a.time_start - b.time_start).map(planned),
      ...walkedIn(done(day(), day(), stylist_id)).map(unplanned),
    ];
  };

  /** Puts a visit into the diary of the first who is free at "2027-01-31 14:30". */
  const book = (visit: Pick<Appointment, 'client' | 'service_id'>, moment: string, by: string) => {
    const [date = '', time] = moment.split(' ');
    if (!time) return refuse('Say the day and the time');
    const wanted = { ...visit, date, time_start: Number(readHours(time)) };
    // People are asked in the order of the staff list: if the first has a client at that time, the
    // second gets the visit. When everybody has one, nothing is written.
    const free =
      staff.find(({ id }) => !records.clashOf({ ...wanted, stylist_id: id })) ??
      refuse(`Nobody is free at ${formatHours(wanted.time_start)}`);
    // The date and the opening hours are checked only here, so finding a free stylist does not yet
    // mean that the visit can be booked.
    records.appoint({ ...wanted, stylist_id: free.id }, by);
    return {};
  };

  /** Of today's clients, how many come again. */
  const rebooking = () => {
    // A client with two sessions counts once, and a walk-in without a name is left out.
    const seen = new Set(done(day()).flatMap(session => session.client ?? []));
    const again = [...seen].filter(client =>
      appointments.some(one => one.client === client && one.date > day()),
    ).length;
    return {
      rate: percent(again, seen.size),
      rebooked: again,
      not_rebooked: seen.size - again,
    };
  };

  return { visits, book, rebooking };
}

function desk(records: Records, { visits, book, rebooking }: Diary) {
  const { services, clients, clientFor, done } = records;
  return [
    on(calls.salonStandaloneToday, (_, who) => {
      // A stylist sees her own day.
      const today = visits(may('day', who) ? undefined : who.id);
      return {
        appointments: today,
        total: today.length,
        done: today.filter(({ state }) => state === 'done').length,
        revenue: collected(done(day())),
      };
    }),
    on(calls.salonStandaloneServices, () =>
      services.map(({ id, name, duration, price }) => ({
        id,
        name,
        duration_min: duration,
        price: price || undefined,
      })),
    ),
    on(calls.salonStandaloneServiceSave, ({ id, price, duration_min }) => {
      const service = byId(services, id, 'service');
      // Without a new duration the old one stays. Recorded sessions keep their price, but bookings
      // that are not done show the new one at once.
      Object.assign(service, { price, duration: duration_min ?? service.duration });
      return {};
    }),
    on(
      calls.salonStandaloneBook,
      ({ client_name, service_id, date }, who) =>
        book({ client: clientFor(client_name), service_id }, date, who.name),
      'client_name',
    ),
    on(calls.salonStandaloneRecord, ({ client_name, service_id, payment_method, tip }, who) => {
      // A name of spaces only counts as none, and the session is then a walk-in.
      const name = client_name.trim();
      // No amount is passed, so the price of the service is charged. The person signed in is the
      // stylist, and a booking of this client with that person today is marked as done.
      records.record(
        {
          client: name ? clientFor(name) : undefined,
          stylist_id: who.id,
          service_id,
          tip,
          method: payment_method,
          is_paid: true,
        },
        who.name,
      );
      return {};
    }),
    on(calls.salonStandaloneRebooking, rebooking),
    on(calls.salonStandaloneRebook, ({ client_id, service_id, date }, who) =>
      book({ client: byId(clients, client_id, 'client'), service_id }, date, who.name),
    ),
  ];
}

function clients({ clients, formulas }: Records, books: Books) {
  return [
    on(calls.salonStandaloneClients, ({ search = '' }) =>
      books
        .everybody()
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(({ last, ...client }) => ({ ...client, last_visit: last && written(last) })),
    ),
    on(calls.salonStandaloneSegments, () =>
      books.segments().map(segment => ({ ...segment, description: SEGMENTS[segment.id] })),
    ),
    on(calls.salonStandaloneMessage, ({ segment, message }) => books.send(segment, message)),
    on(calls.salonStandaloneLapsed, () => {
      // The days are worked out first, while last is still a date to count with; written then
      // turns it into text for reading. Gaps of 40 and 55 days average 47.5 and show as 48, and an
      // empty list shows 0 instead of dividing by zero.
      const lapsed = books
        .lapsed()
        .map(client => ({ ...client, days_since: daysBetween(client.last, day()) }));
      return {
        clients: lapsed.map(client => ({ ...client, last_visit: written(client.last) })),
        count: lapsed.length,
        avg_days: lapsed.length
          ? Math.round(sum(lapsed, client => client.days_since) / lapsed.length)
          : 0,
      };
    }),
    on(calls.salonStandaloneFormulas, ({ client_id }) => {
      // The cards hold a client's name and no id, so the id is turned into the name before
      // searching.
      const { name } = byId(clients, client_id, 'client');
      return formulas
        .filter(card => isSame(card.client, name))
        .map(({ id, formula_text, notes, date }) => ({
          id,
          formula: formula_text,
          notes,
          date: written(date),
        }));
    }),
    on(
      calls.salonStandaloneFormulaSave,
      ({ client_id, formula, notes }, who) => {
        // New cards go in front. This call brings neither strength nor products, so both get fixed
        // values.
        formulas.unshift({
          id: nextId(formulas),
          client: byId(clients, client_id, 'client').name,
          formula_text: formula,
          relaxer_strength: 'none',
          products_used: '',
          notes,
          stylist_id: who.id,
          date: day(),
        });
        return {};
      },
      'formula',
    ),
  ];
}

function shop(records: Records, back: Back) {
  const { products, backBar } = records;
  return [
    on(calls.salonStandaloneProducts, () =>
      products.map(({ stock_qty, ...product }) => ({ ...product, stock: stock_qty })),
    ),
    on(calls.salonStandaloneSell, ({ product_id, quantity, payment_method }) => {
      records.sell(product_id, quantity, payment_method);
      return {};
    }),
    on(
      calls.salonStandaloneVoucherSell,
      ({ amount, buyer_name }) =>
        records.sellVoucher({ type: 'Amount', purchaser: buyer_name, remaining: amount }),
      'buyer_name',
    ),
    on(calls.salonStandaloneVoucherRedeem, ({ code }) => records.redeem(code), 'code'),
    on(calls.salonStandaloneBackbar, () =>
      backBar.map(({ qty, threshold, ...item }) => ({
        ...item,
        stock: qty,
        low_stock_threshold: threshold,
      })),
    ),
    on(calls.salonStandaloneRestock, ({ product_id, quantity }) =>
      back.restock(product_id, quantity),
    ),
  ];
}

function money(records: Records) {
  const { expenses, inTill, done } = records;
  return [
    on(calls.salonStandaloneDrawer, () => {
      // The answer has only cash and card, so M-Pesa is added to card: 1200 by card and 800 by
      // M-Pesa show as 2000. These sums count from the last close, while services below counts
      // today's sessions.
      const [cash, card] = [inTill('cash'), cents(inTill('card') + inTill('mpesa'))];
      return {
        expected_cash: cash,
        card,
        total: cents(cash + card),
        services: done(day()).length,
      };
    }),
    on(calls.salonStandaloneDrawerClose, ({ float_amount }) => records.closeShift(float_amount)),
    on(calls.salonStandaloneExpenses, ({ days }) =>
      during(expenses, day(days - 1)).map(({ note, date, ...expense }) => ({
        ...expense,
        description: note,
        date: written(date),
      })),
    ),
    on(
      calls.salonStandaloneExpenseSave,
      ({ category, amount, description }) => {
        if (!(amount > 0)) refuse('How much was it?');
        const entry = { category, amount, note: description, date: day() };
        expenses.unshift({ id: nextId(expenses), ...entry });
        return {};
      },
      'category',
    ),
  ];
}

function reports(records: Records, { visits, rebooking }: Diary, back: Back) {
  const { appointments, sales, backBar, expenses, done, walkedIn, byStylist } = records;
  // The sign is the reverse of the gap in the salon's other variance report: 1300 expected and 800
  // collected give -500 here and 500 there.
  const gapOf = (from: string, to?: string) => {
    const expected = totalOf(done(from, to), session => session.price);
    const actual = collected(done(from, to));
    return { expected, actual, variance: cents(actual - expected) };
  };

  return [
    on(calls.salonStandaloneDashboard, () => {
      const today = done(day());
      const unpaid = today.filter(session => !session.is_paid).length;
      // Booked and available hours are summed over the staff before the share is taken. With 4, 2
      // and 0 booked hours among three people, that is 6 of 24.
      const hours = back.utilisation(day());
      // The visits hold walk-ins too, so these are subtracted to leave the bookings. Supplies are
      // reported only below their threshold: 40 gloves against 50 are, 4 neck strips against 4 are
      // not.
      return {
        revenue_today: collected(today),
        revenue_month: collected(done(startOf('month'))),
        appointments_today: visits().length - walkedIn(today).length,
        walkins_today: walkedIn(today).length,
        utilisation: percent(
          sum(hours, one => one.booked_hours),
          sum(hours, one => one.available_hours),
        ),
        rebook_rate: rebooking().rate,
        alerts: [
          ...(unpaid ? [`Sessions not paid yet: ${unpaid}`] : []),
          ...backBar
            .filter(item => item.qty < item.threshold)
            .map(item => `${item.name}: ${item.qty} ${item.unit} left`),
        ],
        stylists: byStylist(today).map(({ id, name, own }) => ({
          id,
          name,
          appointments: appointments.filter(one => one.date === day() && one.stylist_id === id)
            .length,
          revenue: collected(own),
        })),
      };
    }),
    on(calls.salonStandaloneProfit, ({ period }) => {
      const from = startOf(period);
      const work = done(from);
      const sold = during(sales, sale => sale.at, from);
      const spent = during(expenses, from);
      // Costs are negative, so that adding up all four gives the profit.
      const parts = [
        { label: 'Services', amount: collected(work) },
        { label: 'Retail', amount: totalOf(sold) },
        { label: 'Commission', amount: -earned(work).commission },
        { label: 'Expenses', amount: -totalOf(spent) },
      ];
      const total = (list: typeof parts) => totalOf(list);
      // The first two parts are the income, so their order matters. Services 10000, retail 500,
      // commission -4000 and expenses -1500 give a revenue of 10500, a profit of 5000 and a cost
      // of 5500.
      const [revenue, profit] = [total(parts.slice(0, 2)), total(parts)];
      return {
        revenue,
        cost: cents(revenue - profit),
        profit,
        margin: percent(profit, revenue),
        lines: [...parts, { label: 'Gross profit', amount: profit, total: true }],
      };
    }),
    on(calls.salonStandaloneVariance, ({ days }) => ({
      ...gapOf(day(days - 1)),
      rows: Array.from({ length: days }, (_, ago) => ({
        date: written(day(ago)),
        ...gapOf(day(ago), day(ago)),
      })),
    })),
    on(calls.salonStandaloneTips, () => {
      // All sessions on record, not only this month's, so the list by stylist adds up to total and
      // not to month.
      const tipped = records.sessions.filter(session => session.tip > 0);
      return {
        total: earned(tipped).tips,
        week: earned(done(startOf('week'))).tips,
        month: earned(done(startOf('month'))).tips,
        tips: byStylist(tipped).map(({ id, name, own }) => ({
          id,
          stylist_name: name,
          count: own.length,
          tips: earned(own).tips,
        })),
      };
    }),
  ];
}

function team(records: Records, { visits }: Diary, back: Back) {
  const { staff, services, rates, done, byStylist } = records;
  /** What a stylist gets: her own rate, or what the services have come to. */
  const rateOf = (id: number) => {
    // Used when no own rate is set. A haircut of 500 at 40% and a retouch of 2000 at 35% earned
    // 200 + 700, which is 900 of 2500 or 36%.
    const own = records.sessions.filter(session => session.stylist_id === id);
    return (
      rates[id] ??
      percent(
        earned(own).commission,
        sum(own, session => session.amount),
      )
    );
  };

  return [
    on(calls.salonStandaloneAttendance, () =>
      staff.map(person => {
        const today = back.clocking(person.id);
        return {
          id: person.id,
          name: person.name,
          role: roleOf(person),
          clock_in: formatTime(today?.in),
          clock_out: formatTime(today?.out),
          status: !today ? 'absent' : today.out ? 'out' : 'in',
        };
      }),
    ),
    on(calls.salonStandaloneCrewPay, () => {
      // A stylist without a session this month does not appear, because byStylist starts from the
      // sessions.
      const crew = byStylist(done(startOf('month'))).map(({ id, name, own }) => {
        const { sessions, tips, pay } = earned(own);
        // The payout adds up the commissions stored with the sessions, so after a change of rate
        // it need not match the rate shown beside it.
        return { id, name, services: sessions, commission_rate: rateOf(id), tips, payout: pay };
      });
      return {
        crew,
        total: totalOf(crew, one => one.payout),
        count: crew.length,
        period: formatDay(day(), { month: 'long', year: 'numeric' }),
      };
    }),
    on(calls.salonStandaloneCommission, () =>
      staff.map(person => ({
        id: person.id,
        stylist_name: person.name,
        role: roleOf(person),
        rate: rateOf(person.id),
      })),
    ),
    on(calls.salonStandaloneCommissionSave, ({ stylist_id, rate }) => {
      checkRate(rate);
      // From now on this rate replaces that of the service in whatever this stylist does. Sessions
      // already recorded keep their commission.
      rates[byId(staff, stylist_id, 'stylist').id] = rate;
      return {};
    }),
    on(calls.salonStandaloneMyDiary, (_, who) => {
      const own = visits(who.id);
      // Earnings include tips and unpaid sessions, while revenue includes neither.
      const work = done(day(), day(), who.id);
      return {
        appointments: own,
        total: own.length,
        revenue: collected(work),
        earnings: earned(work).pay,
      };
    }),
    on(calls.salonStandaloneMyEarnings, (_, who) => {
      const work = done(startOf('month'), day(), who.id);
      const { sessions, tips, pay } = earned(work);
      // One line per service, and those that earned nothing are dropped below. Commissions of 200
      // and 700 with tips of 100 lead to net earnings of 1000, so the lines before the last add up
      // to it.
      const by = services.map(service => ({
        label: service.name,
        amount: earned(work.filter(session => session.service_id === service.id)).commission,
      }));
      return {
        gross: totalOf(work),
        commission_rate: rateOf(who.id),
        net: pay,
        tips,
        services: sessions,
        breakdown: [
          ...by.filter(part => part.amount),
          { label: 'Tips', amount: tips },
          { label: 'Net earnings', amount: pay, total: true },
        ],
      };
    }),
  ];
}
