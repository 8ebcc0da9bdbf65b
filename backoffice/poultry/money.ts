import { formatDay } from '../../src/kit/format';
import * as calls from '../../src/verticals/poultry/calls';
import { byId, day, isSame, nextId, now, on, refuse, startOf, totalOf } from '../practice';
import { amountOf, isSince, newest, positive, type Records } from './records';

/** What is sold, spent and owed. */
export function money(records: Records) {
  const { sales, settled, expenses, customers, openFlock, leftOf, owed, layers, eggCost } = records;

  const saleLine = ({ at, customer_id, flock_id, birds, ...sale }: (typeof sales)[number]) => ({
    ...sale,
    unit: calls.UNITS[sale.product_type],
    total: amountOf(sale),
    date: formatDay(at),
    customer: customers.find(({ id }) => id === customer_id)?.name,
  });
  const salesOf = (id: number) => newest(sales.filter(one => one.customer_id === id));
  const owedBy = (id: number) => totalOf(salesOf(id), leftOf);

  return [
    on(calls.poultrySale, ({ customer = '', client_ref: _, unit, ...sold }) => {
      positive(sold.quantity);
      positive(sold.unit_price);
      const entry = unit === 'bird' ? { ...sold, birds: sold.quantity } : sold;
      if (entry.birds) openFlock(entry.flock_id, entry.birds);
      if (entry.payment_method !== 'credit') return { total: amountOf(records.sell(entry)) };
      if (!customer) refuse('Who owes it?');
      const isThem = ({ name }: { name: string }) => isSame(name, customer);
      if (!customers.some(isThem))
        customers.push({ id: nextId(customers), name: customer, type: '', phone: '' });
      const customer_id = customers.find(isThem)?.id;
      return { total: amountOf(records.sell({ ...entry, customer_id })) };
    }),
    on(calls.poultrySalesToday, () => {
      const today = newest(sales.filter(isSince(day())));
      return { total: totalOf(today, amountOf), sales: today.map(saleLine) };
    }),
    on(calls.poultrySaleBack, ({ id }) => {
      if (records.takenBack.some(one => one.id === id)) refuse('This was taken back already');
      const sale = byId(sales, id, 'sale');
      if (settled.some(({ sale_id }) => sale_id === id)) refuse('This sale was paid for since');
      records.takenBack.push(...sales.splice(sales.indexOf(sale), 1));
      return {};
    }),
    on(calls.poultryMoney, ({ period }) => {
      const isIn = isSince(period === 'today' ? day() : startOf(period));
      const paid = [
        ...sales
          .filter(one => one.payment_method !== 'credit')
          .map(sale => ({ at: sale.at, method: sale.payment_method, amount: amountOf(sale) })),
        ...settled,
      ].filter(isIn);
      const by = <T extends { amount: number }>(list: T[], key: (one: T) => string) =>
        Object.fromEntries(
          [...new Set(list.map(key))]
            .sort()
            .map(name => [name, totalOf(list.filter(one => key(one) === name))]),
        );
      return {
        collected: totalOf(paid),
        owed: owed(),
        by_method: by(paid, one => one.method),
        spent: by(expenses.filter(isIn), one => one.category),
      };
    }),
    on(calls.poultryOwed, () => {
      const unpaid = sales.filter(leftOf);
      return {
        total: owed(),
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
                date: formatDay(sale.at),
                product_type: sale.product_type,
                remaining: leftOf(sale),
              })),
          })),
      };
    }),
    on(calls.poultrySettle, ({ sale_id, amount, method }) => {
      const sale = byId(sales, sale_id, 'sale');
      if (!leftOf(sale)) refuse('This sale is paid already');
      positive(amount);
      if (amount > leftOf(sale)) refuse(`Only KSh ${leftOf(sale)} is left to pay`);
      settled.push({ sale_id, amount, method, at: now() });
      return { remaining: leftOf(sale) };
    }),
    on(
      calls.poultryExpense,
      ({ client_ref: _, ...entry }) => {
        positive(entry.amount);
        expenses.push({ ...entry, at: now() });
        return {};
      },
      'description',
    ),
    on(calls.poultryCost, ({ period }) => ({
      per_flock: layers(period && startOf(period)).map(flock =>
        eggCost(flock, period && startOf(period)),
      ),
    })),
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
