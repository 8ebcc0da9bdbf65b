import { formatDay, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/butchery/calls';
import { byId, day, digits, on, refuse, totalOf } from '../practice';
import { checkName, isOn, keep, labelOf, newest, type Records, takeBack } from './records';

/** Who buys on credit, and what they owe. */
export function customerAnswers(records: Records) {
  const { customers, sales, repayments, log, balanceOf, saleLine } = records;
  return [
    on(calls.butcheryOwed, () => {
      const owing = customers
        .map(({ id, name, phone, business_name }) => {
          const last = newest(sales.filter(sale => sale.customer_id === id))[0];
          const last_purchase = last ? formatDay(last.at) : '';
          return { id, name, phone, business_name, owed: balanceOf(id), last_purchase };
        })
        .filter(({ owed }) => owed > 0)
        .sort((a, b) => b.owed - a.owed);
      return { total: totalOf(owing, one => one.owed), count: owing.length, customers: owing };
    }),
    on(calls.butcherySettle, ({ customer_id, amount, payment_method, owed }, who) => {
      const { name } = byId(customers, customer_id, 'customer');
      const balance = balanceOf(customer_id);
      if (owed !== balance) refuse(`${name} owes ${money(balance)} now. Look at it again.`);
      if (!(amount > 0)) refuse('Amount must be positive');
      records.repay({ customer_id, amount, method: payment_method, reference: '' });
      log(who.name, 'Customer', `${name} paid ${money(amount)}`);
      return {};
    }),
    on(calls.butcherySettleBack, ({ id }, who) => {
      const { customer_id, amount } = takeBack(repayments, id, 'payment');
      const { name } = byId(customers, customer_id, 'customer');
      log(who.name, 'Customer', `${name}: payment of ${money(amount)} taken back`);
      return {};
    }),
    on(calls.butcheryCustomers, () => ({
      customers: customers.map(one => ({ ...one, balance: balanceOf(one.id) })),
    })),
    on(calls.butcheryCustomerSave, entry => {
      // Two people may have one name.
      checkName(
        customers.filter(one => digits(one.phone) === digits(entry.phone)),
        entry.id,
        entry.name,
      );
      return keep(customers, entry, 'customer');
    }),
    on(calls.butcheryCustomerStatement, ({ id }) => ({
      customer: { name: byId(customers, id, 'customer').name, balance: balanceOf(id) },
      purchases: newest(sales.filter(sale => sale.customer_id === id)).map(saleLine),
      payments: newest(repayments.filter(one => one.customer_id === id)).map(one => ({
        id: one.id,
        today: isOn(day())(one),
        method: labelOf(one.method),
        reference: one.reference,
        amount: one.amount,
      })),
    })),
  ];
}
