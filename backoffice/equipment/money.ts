import { formatAmount } from '../../src/kit/format';
import * as calls from '../../src/verticals/equipment/money/calls';
import { byId, cents, day, nextId, on, refuse, startOf, totalOf } from '../practice';
import { chargesOf, missingOf, type Records } from './records';

/** Deposits, which are held and given back, and the money that the yard earns and spends. */
export function money(records: Records) {
  const { hires, payments, expenses } = records;
  const { heldOf, owingOf, toDeposit, pay, settle } = records;
  const { bookingAnswer, byDay, statement } = records;

  /** Counted back in, with its deposit still held. */
  const isOpen = (hire: (typeof hires)[number]) => Boolean(hire.returned && !hire.settled);

  const take = (entry: calls.PaymentEntry, isDeposit: boolean) => {
    const hire = byId(hires, entry.booking_id, 'booking');
    const left = isDeposit ? toDeposit(hire) : owingOf(hire);
    if (!(entry.amount > 0)) refuse('Amount must be greater than 0');
    if (isDeposit && !left) refuse('This deposit is taken already');
    if (entry.amount > left) refuse(`Only KSh ${formatAmount(left)} is still to pay`);
    pay(hire, entry.amount, {
      isDeposit,
      method: entry.method ?? entry.payment_method,
      reference: entry.reference,
    });
    return { owing: owingOf(hire) };
  };

  return [
    on(calls.equipmentUnpaid, () => byDay(hires.filter(toDeposit))),
    on(calls.equipmentDeposit, entry => take(entry, true)),
    on(calls.equipmentOutstanding, () => hires.filter(owingOf).map(bookingAnswer)),
    on(calls.equipmentPayment, entry => take(entry, false)),

    on(calls.equipmentDamaged, () =>
      hires
        .filter(hire => missingOf(hire) || (isOpen(hire) && (hire.damage_notes || hire.short)))
        .map(bookingAnswer),
    ),
    on(calls.equipmentDamage, ({ booking_id, damage_charge }) => {
      const hire = byId(hires, booking_id, 'booking');
      if (!hire.returned) refuse('This booking is still out');
      if (hire.settled && !missingOf(hire)) refuse('This deposit is settled already');
      if (!(damage_charge > 0)) refuse('Charge must be greater than 0');
      hire.damage_charge = damage_charge;
      return { deposit_remaining: Math.max(0, cents(heldOf(hire) - chargesOf(hire))) };
    }),
    on(calls.equipmentUnsettled, () => hires.filter(isOpen).map(bookingAnswer)),
    on(calls.equipmentSettle, entry => {
      const hire = byId(hires, entry.booking_id, 'booking');
      if (!hire.returned) refuse('This booking is still out');
      if (hire.settled) refuse('This deposit is settled already');
      const { damage_charge = hire.damage_charge, cleaning_charge, late_charge } = entry;
      if (Math.min(damage_charge, cleaning_charge, late_charge) < 0)
        refuse('A charge is never below 0');
      Object.assign(hire, { damage_charge, cleaning_charge, late_charge });
      const deposit_amount = heldOf(hire);
      settle(hire, entry.refund_method);
      const total_deductions = chargesOf(hire);
      return {
        deposit_amount,
        total_deductions,
        refund_amount: cents(deposit_amount - hire.kept),
        customer_owes: cents(total_deductions - hire.kept),
      };
    }),

    on(
      calls.equipmentTakings,
      ({ target_date }) => {
        const all = payments.filter(({ date }) => date === target_date);
        const paid = all.filter(({ isDeposit }) => !isDeposit);
        const named = (list: typeof all) =>
          list.map(one => ({ ...one, customer_name: byId(hires, one.hire_id).customer_name }));
        const by = (method?: string) =>
          totalOf(paid, one => (one.method === (method ?? one.method) ? one.amount : 0));
        return {
          cash: by('cash'),
          mpesa: by('mpesa'),
          bank: by('bank'),
          total: by(),
          count: paid.length,
          payments: named(paid),
          deposits: named(all.filter(({ isDeposit }) => isDeposit)),
        };
      },
      'target_date',
    ),
    on(
      calls.equipmentProfit,
      ({ period }) => {
        const { hired, kept, spent, subhired, revenue, costs, net } = statement(startOf(period));
        return {
          hire_revenue: hired,
          damage_recovered: kept.damage,
          cleaning_recovered: kept.cleaning,
          late_fees: kept.late,
          total_revenue: revenue,
          expense_by_category: spent,
          subhire_cost: subhired,
          total_cost: costs,
          net_profit: net,
          revenue: {
            hire_revenue: hired,
            damage_recovered: kept.damage,
            cleaning_charges: kept.cleaning,
            late_fees: kept.late,
            subtotal: revenue,
          },
          costs: {
            expenses: Object.entries(spent).map(([category, amount]) => ({ category, amount })),
            subhire_cost: subhired,
            subtotal: costs,
          },
        };
      },
      'period',
    ),

    on(calls.equipmentExpenses, () => expenses.map(one => ({ ...one, description: one.note }))),
    on(
      calls.equipmentExpense,
      ({ category, amount, note, description, booking_id, reference = '' }) => {
        if (!(amount > 0)) refuse('Enter a valid amount');
        if (booking_id) byId(hires, booking_id, 'booking');
        expenses.unshift({
          id: nextId(expenses),
          category,
          amount,
          note: note ?? description ?? '',
          date: day(),
          reference: booking_id ? `#${booking_id}` : reference,
        });
        return { success: true };
      },
      'category',
      'amount',
    ),
  ];
}
