/*
 * Answers the money calls out of two separate sources: payments, which show what was handed over
 * and when, and nights, which show what the stays have earned. Takings and the closing of a day
 * rest on payments; the figures by room and by channel and the statements rest on earned nights.
 * Periods run from their first day up to and including today. Closing a day marks cash as counted,
 * and a typed expense joins the list that statement adds up, so both change later answers.
 */
import { daysBetween, formatDay } from '../../src/kit/format';
import { bnbRevpar, type Period, type Source } from '../../src/verticals/bnb/calls';
import {
  bnbChannelRevenue,
  bnbCloseDay,
  bnbCommissions,
  bnbExpense,
  bnbOccupancy,
  bnbOwed,
  bnbOwnerStatement,
  bnbProfit,
  bnbRoomRevenue,
  bnbStaffPay,
  bnbTakings,
} from '../../src/verticals/bnb/money/calls';
import { cents, day, nextId, on, percent, refuse, startOf, sum, totalOf } from '../practice';
import { hasStayed, isOta, type Records } from './records';

/** The money: what came in today, who owes, and what is left of it. */
export function money(records: Records) {
  const { properties, rooms, payments, closings, expenses, roomOf, typeOf, guestOf } = records;
  const { owingOf, debts, nights, earned, team, shiftsSince, statement, tonight } = records;

  // Today counts as a full day: a period that began two days ago has 3 days, and one that begins
  // today has 1, so the divisions below do not meet a 0.
  const elapsed = (period: Period) => daysBetween(startOf(period), day()) + 1;
  const byRoom = (period: Period) => {
    const all = nights(startOf(period));
    return rooms.map(room => {
      const own = all.filter(({ booking }) => booking.room_id === room.id);
      // A no-show who had paid brings money into own but slept no night, so it raises gross
      // without raising this count.
      const slept = own.filter(({ booking }) => hasStayed(booking)).length;
      return { room: room.name, type: typeOf(room).name, nights: slept, ...earned(own) };
    });
  };
  const byChannel = (period: Period, only: (source: Source) => boolean = () => true) => {
    const all = nights(startOf(period));
    const sources = [...new Set(all.map(({ booking }) => booking.source))].filter(only);
    return sources.map(channel => {
      const own = all.filter(({ booking }) => booking.source === channel);
      // Each night carries its booking, so the ids go into a set: 3 nights of one stay make one
      // booking.
      const bookings = new Set(own.map(({ booking }) => booking.id)).size;
      return { channel, bookings, ...earned(own) };
    });
  };

  return [
    on(bnbTakings, () => {
      // A payment's date begins with its day, followed by the time. Deposits given back today are
      // below 0 and bring the totals down.
      const today = payments.filter(({ date }) => date.startsWith(day()));
      const by = (method: string) => totalOf(today.filter(payment => payment.method === method));
      return {
        total: totalOf(today),
        cash: by('cash'),
        mpesa: by('mpesa'),
        ota: by('ota'),
        owed: totalOf(debts(), owingOf),
        by_staff: [...new Set(today.map(payment => payment.by))].map(name => {
          const own = today.filter(payment => payment.by === name);
          return { name, total: totalOf(own), count: own.length };
        }),
      };
    }),
    on(bnbOwed, () => ({
      total: totalOf(debts(), owingOf),
      items: debts().map(booking => ({
        guest: guestOf(booking).name,
        amount_due: owingOf(booking),
        room: roomOf(booking).name,
        days_overdue: Math.max(0, daysBetween(booking.checkout, day())),
      })),
    })),
    on(
      bnbCloseDay,
      ({ counted_cash }) => {
        // Before check-out time this is still yesterday, so a count made after midnight closes the
        // evening that has just ended.
        const date = tonight();
        if (closings.includes(date)) refuse(`${formatDay(date)} is closed already`);
        if (!(counted_cash >= 0)) refuse('Count the cash first');
        // What comes in after the count belongs to the next one.
        const drawer = payments.filter(({ method, counted }) => method === 'cash' && !counted);
        const expected = totalOf(drawer);
        // Without this mark the same cash would be expected again at the next closing. With 8200
        // expected and 8000 in the drawer, the variance is -200.
        for (const payment of drawer) payment.counted = true;
        closings.push(date);
        return { expected, counted: counted_cash, variance: cents(counted_cash - expected) };
      },
      'counted_cash',
    ),

    on(bnbRevpar, ({ period }) => {
      const days = elapsed(period);
      const list = byRoom(period);
      // The house figures divide by all room nights: 9 rooms over 7 days make 63, so 126000 gives
      // 2000. Rooms out of use count as available too, and the figure by room is the net one.
      return {
        revpar_gross: sum(list, one => one.gross) / (days * rooms.length),
        revpar_net: sum(list, one => one.net) / (days * rooms.length),
        by_room: list.map(one => ({
          room: one.room,
          nights_sold: one.nights,
          nights_available: days,
          revpar: one.net / days,
        })),
      };
    }),
    on(bnbOccupancy, ({ period }) => {
      const days = elapsed(period);
      const list = byRoom(period);
      return {
        rate: percent(
          sum(list, one => one.nights),
          days * rooms.length,
        ),
        by_room: list.map(one => ({
          room: one.room,
          rate: percent(one.nights, days),
          nights_occupied: one.nights,
          nights_available: days,
        })),
      };
    }),
    on(bnbRoomRevenue, ({ period }) => ({ by_room: byRoom(period) })),
    on(bnbChannelRevenue, ({ period }) => ({
      by_channel: byChannel(period).map(one => ({
        ...one,
        commission_rate: percent(one.commission, one.gross),
      })),
    })),

    on(
      bnbExpense,
      ({ client_ref, ...entry }) => {
        if (!(entry.amount > 0)) refuse('Type what it cost');
        // client_ref was taken out above, so it is not stored with the expense.
        const expense = { id: nextId(expenses), ...entry, date: day() };
        expenses.unshift(expense);
        return { id: expense.id };
      },
      'description',
    ),
    on(bnbCommissions, ({ period }) => {
      const list = byChannel(period, source => isOta({ source }));
      return {
        total_commission: totalOf(list, one => one.commission),
        by_channel: list,
      };
    }),
    on(bnbProfit, ({ period }) => {
      const { gross, commission, cleaning, spent, profit } = statement(period);
      return {
        revenue: gross,
        ota_commission: commission,
        cleaning,
        expenses: spent,
        gross_profit: profit,
        margin_pct: percent(profit, gross),
      };
    }),
    on(bnbStaffPay, ({ period }) => {
      const worked = shiftsSince(startOf(period));
      return {
        by_staff: team.map(({ id, name, role }) => {
          const own = worked.filter(({ staff_id }) => staff_id === id);
          return { id, name, role, shifts: own.length, pay: totalOf(own) };
        }),
      };
    }),
    on(bnbOwnerStatement, ({ period }) => ({
      by_property: properties.map(({ id, name }) => {
        // With an id, only that property's nights and cleaning count; other expenses and wages
        // fall to the first property alone.
        const { gross, commission, cleaning, spent, profit } = statement(period, id);
        return {
          name,
          revenue: gross,
          commission,
          expenses: cents(cleaning + spent),
          net: profit,
        };
      }),
    })),
  ];
}
