/*
 * Tells who owes money, takes their repayments and shows each customer's purchases and payments.
 * Balances come from balanceOf at each call, so a repayment lowers what is owed without a stored
 * figure to update.
 */
import { formatDay, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/butchery/calls';
import { byId, on, totalOf } from '../practice';
import { keep, labelOf, newest, type Records } from './records';

/** Who buys on credit, and what they owe. */
export function customerAnswers(records: Records) {
  const { customers, sales, repayments, log, balanceOf, saleLine } = records;
  return [
    on(calls.butcheryOwed, () => {
      // Customers with nothing owing are dropped before the total and the count, and the largest
      // debt comes first.
      const owing = customers
        .map(({ id, name }) => {
          // Undefined for a customer without purchases, who then gets an empty date.
          const last = newest(sales.filter(sale => sale.customer_id === id))[0];
          const last_purchase = last ? formatDay(last.at) : '';
          return { id, name, owed: balanceOf(id), last_purchase };
        })
        .filter(({ owed }) => owed > 0)
        .sort((a, b) => b.owed - a.owed);
      return { total: totalOf(owing, one => one.owed), count: owing.length, customers: owing };
    }),
    on(calls.butcherySettle, ({ payment_method: method, ...payment }, who) => {
      // Looked up before the repayment is written, as the log line needs the name.
      const { name } = byId(customers, payment.customer_id, 'customer');
      // payment_method was renamed to method above, the name under which repayments keep it.
      records.repay({ ...payment, method, reference: '' });
      log(who.name, 'Customer', `${name} paid ${money(payment.amount)}`);
      return {};
    }),
    on(calls.butcheryCustomers, () => ({
      customers: customers.map(one => ({ ...one, balance: balanceOf(one.id) })),
    })),
    on(calls.butcheryCustomerSave, entry => keep(customers, entry, 'customer')),
    on(calls.butcheryCustomerStatement, ({ id }) => ({
      customer: { ...byId(customers, id, 'customer'), balance: balanceOf(id) },
      purchases: newest(sales.filter(sale => sale.customer_id === id)).map(saleLine),
      payments: newest(repayments.filter(one => one.customer_id === id)).map(
        ({ method, ...payment }) => ({ ...payment, method: labelOf(method) }),
      ),
    })),
  ];
}
