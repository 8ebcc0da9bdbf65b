/*
 * Takes in sales, payments and expenses, and tells what was collected and what is still owed. A
 * debt is not stored anywhere: leftOf works it out from a credit sale and the payments in settled
 * that carry its id. Settling therefore adds a payment and leaves the sale as it is, and the lists
 * of debts follow by themselves.
 */
import * as calls from '../../src/verticals/poultry/calls';
import { byId, byName, day, dayAt, now, on, refuse, startOf, totalOf } from '../practice';
import { amountOf, newest, positive, type Records, since } from './records';

/** What is sold, spent and owed. */
export function money(records: Records) {
  const { sales, settled, expenses, customers, leftOf, layers, eggCost } = records;

  const saleLine = ({ at, customer_id, ...sale }: (typeof sales)[number]) => ({
    ...sale,
    unit: calls.UNITS[sale.product_type],
    total: amountOf(sale),
    date: dayAt(at),
    customer: customers.find(({ id }) => id === customer_id)?.name,
  });
  const salesOf = (id: number) => newest(sales.filter(one => one.customer_id === id));
  // Sales that were paid at once count as 0 here, so the customer's whole list can be added up.
  const owedBy = (id: number) => totalOf(salesOf(id), leftOf);

  return [
    on(calls.poultrySale, ({ client_ref: _, unit, ...entry }) => {
      positive(entry.quantity);
      positive(entry.unit_price);
      // Nobody says who owes it.
      const customer_id =
        entry.payment_method === 'credit' ? byName(customers, 'Walk-in').id : undefined;
      return { total: amountOf(records.sell({ ...entry, customer_id })) };
    }),
    on(calls.poultrySalesToday, () => {
      const today = newest(since(day(), sales));
      return { total: totalOf(today, amountOf), sales: today.map(saleLine) };
    }),
    on(calls.poultryMoney, ({ period }) => {
      // A sale that is not on credit counts as paid when it is made, a credit sale when its
      // payment comes in. Credit given last month and paid today is thus part of today's money.
      // The period does not touch owed below, which covers all sales.
      const paid = since(period === 'today' ? day() : startOf(period), [
        ...sales
          .filter(one => one.payment_method !== 'credit')
          .map(sale => ({ at: sale.at, method: sale.payment_method, amount: amountOf(sale) })),
        ...settled,
      ]);
      // The set leaves one of each method, and sorting keeps their order the same whichever was
      // used first.
      const methods = [...new Set(paid.map(({ method }) => method))].sort();
      return {
        collected: totalOf(paid),
        owed: totalOf(sales, leftOf),
        by_method: Object.fromEntries(
          methods.map(name => [name, totalOf(paid.filter(({ method }) => method === name))]),
        ),
      };
    }),
    on(calls.poultryOwed, () => {
      // leftOf serves as the test: 0 drops the sale, any other amount keeps it.
      const unpaid = sales.filter(leftOf);
      return {
        total: totalOf(sales, leftOf),
        count: unpaid.length,
        customers: customers
          .filter(({ id }) => owedBy(id) > 0)
          .map(({ id, name }) => ({
            name,
            total: owedBy(id),
            sales: salesOf(id)
              .filter(leftOf)
              .map(sale => ({
                id: sale.id,
                date: dayAt(sale.at),
                product_type: sale.product_type,
                remaining: leftOf(sale),
              })),
          })),
      };
    }),
    on(calls.poultrySettle, ({ sale_id, amount, method }) => {
      const sale = byId(sales, sale_id, 'sale');
      // Sales that were not on credit have nothing left either, so they are refused here as well.
      if (!leftOf(sale)) refuse('This sale is paid already');
      positive(amount);
      // Keeps a debt from going below zero. Of 7,200 owed, 5,000 may be paid and then no more than
      // 2,200.
      if (amount > leftOf(sale)) refuse(`Only KSh ${leftOf(sale)} is left to pay`);
      settled.push({ sale_id, amount, method, at: now() });
      // leftOf reads settled again, so this is what remains after the payment just added.
      return { remaining: leftOf(sale) };
    }),
    on(
      calls.poultryExpense,
      ({ category, amount }) => {
        positive(amount);
        expenses.push({ category, amount, at: now() });
        return {};
      },
      'description',
    ),
    on(calls.poultryCost, () => ({ per_flock: layers().map(eggCost) })),
    on(calls.poultryCustomers, () => ({
      customers: customers.map(one => ({ ...one, credit_balance: owedBy(one.id) })),
    })),
    on(calls.poultryCustomer, ({ customer_id }) => ({
      ...byId(customers, customer_id, 'customer'),
      credit_balance: owedBy(customer_id),
      sales_history: salesOf(customer_id).map(saleLine),
    })),
  ];
}
