/*
 * Answers the salon's money questions: shifts, tips, profit, commission, pay, vouchers, retail and
 * expenses. Most reports start from a list of finished sessions, narrowed by period or stylist,
 * and add it up with collected and earned. Changes to the till, the stock and the vouchers go
 * through functions of the shared records, which hold the rules for them. Commission rates and
 * expenses are written straight into the lists of those records.
 */
import { addDays, formatDay, today } from '../../src/kit/format';
import {
  salonCommission,
  salonCommissionSave,
  salonCrewPay,
  salonExpenseSave,
  salonExpenses,
  salonMyEarnings,
  salonProducts,
  salonProfit,
  salonRetailSell,
  salonShift,
  salonShiftClose,
  salonTips,
  salonVariance,
  salonVoucherRedeem,
  salonVoucherSell,
  salonVouchers,
} from '../../src/verticals/salon/money/calls';
import { byId, cents, day, nextId, on, percent, refuse, startOf, totalOf } from '../practice';
import { checkRate, collected, earned, type Records, type Session, written } from './records';

export function money(records: Records) {
  // These are the records' own lists, not copies. They are changed in place, so putting a new
  // array in their stead would leave the other holders with the old one.
  const { services, vouchers, products, expenses, shifts } = records;
  const { done, byStylist, inTill, serviceOf } = records;

  const gapOf = (list: readonly Session[]) => {
    // Expected counts unpaid sessions too, actual only paid ones. With sessions priced 800 and 500
    // and only the first paid in full, the gap is 1300 - 800 = 500.
    const expected = totalOf(list, session => session.price);
    const actual = collected(list);
    return { expected, actual, gap: cents(expected - actual) };
  };

  return [
    on(salonShift, () => ({
      already_closed: records.closedToday(),
      shift_id: shifts.length + 1,
      expected_cash: inTill('cash'),
      mpesa: inTill('mpesa'),
      card: inTill('card'),
    })),
    on(salonShiftClose, ({ float_next }) => records.closeShift(float_next), 'counted_cash'),
    on(salonTips, () => {
      const tipped = done(day()).filter(session => session.tip > 0);
      return {
        total_tips: earned(tipped).tips,
        per_stylist: byStylist(tipped).map(({ name, own }) => ({
          name,
          sessions_with_tips: own.length,
          tips: earned(own).tips,
        })),
      };
    }),

    on(salonVariance, () => {
      const all = done(day());
      const { expected, actual, gap } = gapOf(all);
      return {
        total_sessions: all.length,
        total_expected: expected,
        total_actual: actual,
        total_gap: gap,
        stylists: byStylist(all).map(({ name, own }) => ({
          name,
          sessions: own.length,
          ...gapOf(own),
        })),
      };
    }),
    on(salonProfit, ({ period }) => {
      const all = done(startOf(period));
      // Commission counts for unpaid sessions as well, so one unpaid session of 500 at 40% lowers
      // the net profit by 200.
      const { commission, tips } = earned(all);
      const revenue = collected(all);
      const net_profit = cents(revenue - commission);
      return {
        net_profit,
        net_margin_pct: percent(net_profit, revenue),
        session_count: all.filter(session => session.is_paid).length,
        service_revenue: revenue,
        commission_cost: commission,
        tips_passthrough: tips,
        date_start: written(startOf(period)),
        date_end: written(today()),
      };
    }),

    on(salonCommission, () => services),
    on(salonCommissionSave, ({ rates }) => {
      // All rates are checked before the first is written, so one rate above 100 leaves the whole
      // list as it was.
      for (const rate of rates) checkRate(rate.commission_percent);
      for (const { id, commission_percent } of rates)
        byId(services, id, 'service').commission_percent = commission_percent;
      return {};
    }),
    on(salonCrewPay, ({ period }) => {
      const crew = byStylist(done(startOf(period))).map(({ id, name, own }) => {
        const { pay, ...figures } = earned(own);
        return { id, name, ...figures, net_payable: pay };
      });
      return { crew, total_payable: totalOf(crew, one => one.net_payable) };
    }),
    on(salonMyEarnings, (_, who) => {
      const monday = startOf('week');
      // Days still to come are dropped: when the week began two days ago, three of the seven
      // remain.
      const days = Array.from({ length: 7 }, (_, i) => addDays(monday, i))
        .filter(date => date <= today())
        .map(date => ({
          date,
          day: formatDay(date, { weekday: 'short' }),
          ...earned(done(date, date, who.id)),
        }));
      const week = earned(done(monday, today(), who.id));
      return { weekly_total: week.pay, days, net_pay: week.pay };
    }),

    on(salonVouchers, () =>
      vouchers
        .filter(voucher => voucher.remaining > 0)
        .map(voucher => ({ ...voucher, status: 'Active' })),
    ),
    on(
      salonVoucherSell,
      ({ value_type: type, amount, service_id, purchaser_name }) =>
        records.sellVoucher({
          type,
          purchaser: purchaser_name.trim(),
          remaining: service_id ? serviceOf({ service_id }).price : amount,
        }),
      'purchaser_name',
    ),
    on(
      salonVoucherRedeem,
      ({ code, bill_amount }) => {
        // With a voucher of 450.5 and a bill of 1000, a session paid in cash puts 1000 into the
        // till, and taking out 450.5 leaves the 549.5 that the customer pays. Redeeming comes
        // first, because a refused code must not touch the till.
        const paid = records.redeem(code, bill_amount);
        // The session is recorded at its full price.
        records.take(-paid.applied, 'cash');
        return paid;
      },
      'code',
    ),

    on(salonProducts, () => products),
    on(salonRetailSell, ({ product_id, quantity, payment_status }) => {
      // Anything but Paid passes no method: the stock goes down, but neither a sale nor money is
      // entered.
      records.sell(product_id, quantity, payment_status === 'Paid' ? 'cash' : undefined);
      return {};
    }),

    on(salonExpenses, () => ({
      expenses: expenses.map(expense => ({ ...expense, date: written(expense.date) })),
    })),
    on(
      salonExpenseSave,
      entry => {
        // Written as a negation so that NaN is refused too.
        if (!(entry.amount > 0)) refuse('Enter a valid amount greater than zero.');
        expenses.unshift({ id: nextId(expenses), ...entry, date: day() });
        return {};
      },
      'category',
    ),
  ];
}
