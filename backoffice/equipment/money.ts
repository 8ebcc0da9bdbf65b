/*
 * Answers the calls about payments, deposits, damage, takings, profit and expenses. Money from a
 * customer is checked against what is left to pay and then written through earn, while the part
 * held as a deposit is also kept on the hire. After the return, charges are put on the hire and
 * settle closes the deposit. Takings read the income rows directly; the profit answers go through
 * statement, so they share one way of adding up.
 */
import { formatAmount } from '../../src/kit/format';
import * as calls from '../../src/verticals/equipment/money/calls';
import {
  equipmentStandaloneDashboard,
  equipmentStandaloneProfitSummary,
} from '../../src/verticals/equipment/standalone/calls';
import { byId, cents, day, nextId, on, refuse, startOf, totalOf } from '../practice';
import {
  chargesOf,
  daysLate,
  type Hire,
  isOut,
  isUnsettled,
  type Records,
  toDeposit,
} from './records';

/** What customers pay; the other kinds are kept of a deposit that was paid before. */
const PAID = ['hire', 'deposit'];

/** Deposits, which are held and given back, and the money that the yard earns and spends. */
export function money(records: Records) {
  const { items, hires, expenses, income, paidFor, owingOf, earn, settle } = records;
  const { statement, bookingAnswer, byDay } = records;

  /** In the yard's standalone app what is held of a deposit counts as paid. */
  const leftOf = (hire: Hire) => cents(owingOf(hire) - hire.held);
  // Runs before any payment is written. The first test also refuses a missing amount or NaN. What
  // is left can be below 0, so the message shows 0 instead.
  const check = (amount: number, left: number) => {
    if (!(amount > 0)) refuse('Amount must be greater than 0');
    if (amount > left) refuse(`Only KSh ${formatAmount(Math.max(0, left))} is still to pay`);
  };

  // The shape that damaged and unsettled hires share. Here deposit_amount is what is held now; in
  // the unpaid list the same name means what has been paid so far.
  const returned = (hire: Hire) => {
    const { damage_notes, damage_charge, cleaning_charge, late_charge, short } = hire;
    const charges = { damage_notes, damage_charge, cleaning_charge, late_charge };
    const { replacement_value } = records.itemOf(hire);
    return {
      ...bookingAnswer(hire),
      ...charges,
      replacement_value,
      shortfall_qty: short,
      deposit_amount: hire.held,
    };
  };

  return [
    on(calls.equipmentUnpaid, () =>
      byDay(hire => toDeposit(hire) || (hire.isListed && leftOf(hire) > 0)).map(hire => ({
        ...bookingAnswer(hire),
        deposit_required: toDeposit(hire),
        deposit_amount: cents(hire.price - leftOf(hire)),
      })),
    ),
    on(calls.equipmentDeposit, ({ booking_id, amount, payment_method, ...entry }) => {
      const hire = byId(hires, booking_id, 'booking');
      const method = entry.method ?? payment_method;
      // Only callers that send payment_method list the hire. The unpaid list then keeps it after
      // its deposit is taken, for as long as some of the price is left.
      if (payment_method) hire.isListed = true;
      // Sent as payment_method, an amount may run past the deposit into the price, up to the
      // larger of the two. Otherwise it may not go above the deposit still to take.
      check(amount, payment_method ? Math.max(leftOf(hire), toDeposit(hire)) : toDeposit(hire));
      // The deposit is filled first and the rest goes to the price: 1200 paid with 500 still to
      // deposit holds 500 and leaves 700 for the hire. Worked out before hire.held changes,
      // because both entries below need it.
      const held = Math.min(amount, toDeposit(hire));
      hire.held = cents(hire.held + held);
      earn(hire, held, { kind: 'deposit', method, reference: entry.reference });
      earn(hire, cents(amount - held), { method, reference: entry.reference });
      return { owing: leftOf(hire) };
    }),
    on(calls.equipmentOutstanding, () =>
      byDay(hire => owingOf(hire) > 0).map(hire => ({
        ...bookingAnswer(hire),
        total_paid: paidFor(hire),
        owing: owingOf(hire),
      })),
    ),
    on(calls.equipmentPayment, ({ booking_id, amount, method, reference }) => {
      const hire = byId(hires, booking_id, 'booking');
      // Measured against the hire's own debt, without taking off the deposit held as leftOf does.
      check(amount, owingOf(hire));
      earn(hire, amount, { method, reference });
      return { success: true };
    }),

    on(calls.equipmentDamaged, () =>
      byDay(hire => isUnsettled(hire) && (hire.damage_notes || hire.short)).map(returned),
    ),
    on(calls.equipmentDamage, ({ booking_id, damage_charge }) => {
      const hire = byId(hires, booking_id, 'booking');
      if (!isUnsettled(hire)) refuse('This deposit is settled already');
      if (!(damage_charge > 0)) refuse('Charge must be greater than 0');
      // Only notes the charge, in place of an earlier one; no money moves until the deposit is
      // settled. If 2000 is held and the charges come to 2700, the answer is 0 and not -700.
      hire.damage_charge = damage_charge;
      return { deposit_remaining: Math.max(0, cents(hire.held - chargesOf(hire))) };
    }),
    on(calls.equipmentUnsettled, () => byDay(isUnsettled).map(returned)),
    on(calls.equipmentSettle, ({ booking_id, ...charges }) => {
      const hire = byId(hires, booking_id, 'booking');
      // Settling twice would use one deposit two times, so this test has to come before the
      // charges are written.
      if (!isUnsettled(hire)) refuse('This deposit is settled already');
      // The charges sent are put on the stored hire itself before settle reads it. A charge that
      // is not sent keeps the value noted earlier.
      return settle(Object.assign(hire, charges));
    }),

    on(
      calls.equipmentTakings,
      ({ target_date }) => {
        // Money kept from a deposit is left out because it came in on an earlier day. Of a 1000
        // deposit taken on Monday, 300 kept for damage on Friday is income, but not Friday's
        // takings.
        const paid = income.filter(one => one.date === target_date && PAID.includes(one.kind));
        const by = (method: string) =>
          totalOf(paid, one => (one.method === method ? one.amount : 0));
        // The total covers every payment of the day, so one with another method, or none, counts
        // there but in none of the three lines.
        return {
          cash: by('cash'),
          mpesa: by('mpesa'),
          bank: by('bank'),
          total: totalOf(paid),
          count: paid.length,
          payments: paid.map(one => ({
            ...one,
            customer_name: byId(hires, one.hire_id).customer_name,
          })),
        };
      },
      'target_date',
    ),
    on(
      calls.equipmentProfit,
      ({ period }) => {
        const { of, spent, subhired, revenue, costs, net } = statement(startOf(period));
        const [hire_revenue, damage_recovered] = [of('hire'), of('damage')];
        const [cleaning, late_fees] = [of('cleaning'), of('late')];
        const earned = { hire_revenue, damage_recovered, late_fees };
        // The same figures are given twice, flat and grouped under revenue and costs. Both come
        // from the one statement, so a change to either shape should keep them equal.
        return {
          ...earned,
          cleaning_recovered: cleaning,
          total_revenue: revenue,
          expense_by_category: spent,
          subhire_cost: subhired,
          total_cost: costs,
          net_profit: net,
          revenue: { ...earned, cleaning_charges: cleaning, subtotal: revenue },
          costs: {
            expenses: Object.entries(spent).map(([category, amount]) => ({ category, amount })),
            subhire_cost: subhired,
            subtotal: costs,
          },
        };
      },
      'period',
    ),
    on(
      equipmentStandaloneProfitSummary,
      ({ period }) => {
        const { earned, revenue, costs, net } = statement(startOf(period));
        // An income row names a hire and not an item, so each amount is traced through its hire.
        // Kept charges count for the item too, as long as statement lists them as earned. Items
        // that earned nothing are left out.
        const of = (item_id: number) =>
          totalOf(earned, one => (byId(hires, one.hire_id).item_id === item_id ? one.amount : 0));
        return {
          revenue,
          expenses: costs,
          net_profit: net,
          by_item: items
            .map(({ id, name }) => ({ name, revenue: of(id) }))
            .filter(item => item.revenue),
        };
      },
      'period',
    ),
    on(equipmentStandaloneDashboard, () => ({
      out: hires.filter(isOut).length,
      returning_today: hires.filter(hire => isOut(hire) && hire.return_date === day()).length,
      overdue: hires.filter(hire => isOut(hire) && daysLate(hire)).length,
      deposits_held: totalOf(hires, hire => hire.held),
      revenue_mtd: statement(startOf('month')).revenue,
      unsettled: hires.filter(isUnsettled).length,
    })),

    on(calls.equipmentExpenses, () => expenses.map(one => ({ ...one, description: one.note }))),
    on(
      calls.equipmentExpense,
      ({ category, amount, note = '', booking_id, reference = '' }) => {
        if (!(amount > 0)) refuse('Enter a valid amount');
        // A booking is optional. When one is named it is looked up only for the check, before the
        // expense is added.
        if (booking_id) byId(hires, booking_id, 'booking');
        const id = nextId(expenses);
        // Put at the front, so the list reads newest first, and dated today whatever day the money
        // was spent.
        expenses.unshift({ id, category, amount, note, date: day(), reference });
        return { success: true };
      },
      'category',
      'amount',
    ),
  ];
}
