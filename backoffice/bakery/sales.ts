import { may } from '../../src/api/rights';
import { dayOf, daysBetween, formatTime, money } from '../../src/kit/format';
import {
  bakeryCredit,
  bakeryCreditPay,
  bakeryCustomerSave,
  bakeryCustomers,
  bakeryDay,
  bakeryDayClose,
  bakerySell,
  bakeryToday,
} from '../../src/verticals/bakery/sales/calls';
import { byId, cents, day, isSame, nextId, now, on, refuse, startOf, totalOf } from '../practice';
import { COUNTER, isSince, isToday, type Records } from './records';

const FLOAT = 2000;

/** The counter, who buys on credit, and the drawer at the end of the day. */
export function sales(records: Records) {
  const { customers, income, received, nameOf } = records;
  const paidBy = (payment: string, list: { amount: number; payment: string }[]) =>
    totalOf(list.filter(sale => sale.payment === payment));
  const owedOn = (sale: { amount: number; payment: string; paid?: number }) =>
    sale.payment === 'not_paid' ? cents(sale.amount - (sale.paid ?? 0)) : 0;
  const owedOf = (list: Parameters<typeof owedOn>[0][]) => totalOf(list, owedOn);

  /** What each customer still owes, and since when. */
  const debts = () =>
    [...new Set(records.sales.filter(owedOn).map(sale => sale.customer))]
      .map(customer => {
        const sales = records.sales.filter(sale => sale.customer === customer && owedOn(sale));
        const days = sales.map(sale => daysBetween(dayOf(new Date(sale.at)), day()));
        return {
          customer,
          amount: owedOf(sales),
          count: sales.length,
          days_oldest: Math.max(...days),
          sales,
        };
      })
      .sort((a, b) => b.days_oldest - a.days_oldest);
  const isClosed = () => records.closes.some(close => close.day === day());
  const expected = () => paidBy('cash', received().filter(isToday));

  return [
    on(bakerySell, ({ recipe_id, quantity, payment, customer }, who) => {
      if (!(quantity >= 1)) refuse('How many were sold?');
      const recipe = byId(records.recipes, recipe_id, 'product');
      const name = nameOf(customer) || COUNTER;
      return records.sell(recipe, { quantity, payment, customer: name }, who.name);
    }),
    on(bakeryCustomers, () => ({
      customers: customers.map(customer => {
        const isTheirs = ({ customer: name }: { customer: string }) => name === customer.name;
        return {
          ...customer,
          order_count: records.orders.filter(order => order.customer_name === customer.name).length,
          sale_count: records.sales.filter(sale => isTheirs(sale) && !sale.order_id).length,
          credit_balance: owedOf(records.sales.filter(isTheirs)),
        };
      }),
    })),
    on(
      bakeryCustomerSave,
      ({ id, ...entry }) => {
        const name = entry.name.trim();
        const namesake = customers.find(one => isSame(one.name, name));
        if (namesake && namesake.id !== id) refuse(`There is a customer called ${name} already`);
        const old = id ? byId(customers, id, 'customer') : undefined;
        // What somebody bought before they were a customer is theirs, too.
        const isTheirs = (typed: string) => typed === old?.name || isSame(typed, name);
        for (const sale of records.sales) if (isTheirs(sale.customer)) sale.customer = name;
        for (const order of records.orders)
          if (isTheirs(order.customer_name)) order.customer_name = name;
        if (old) Object.assign(old, entry);
        else customers.push({ ...entry, id: nextId(customers) });
        return {};
      },
      'name',
    ),
    on(bakeryToday, ({ period }, who) => {
      if (period !== 'today' && !may('business', who))
        refuse('A manager sees the week and the month');
      const isIn = isSince(period === 'today' ? day() : startOf(period));
      const paid = received().filter(isIn);
      const unpaid = income().filter(sale => isIn(sale) && owedOn(sale));
      return {
        stats: {
          collected: totalOf(paid),
          cash: paidBy('cash', paid),
          mpesa: paidBy('mpesa', paid),
          owed: owedOf(unpaid),
          sale_count: paid.length,
          owed_count: unpaid.length,
        },
        breakdown: [...new Set(paid.map(sale => sale.by))].map(name => {
          const its = paid.filter(sale => sale.by === name);
          return { name, count: its.length, total: totalOf(its) };
        }),
        batches: records.batches
          .filter(isIn)
          .reverse()
          .map(batch => ({
            recipe: byId(records.recipes, batch.recipe_id).name,
            actual_yield: batch.units,
            baker: batch.by,
            time: formatTime(batch.at),
            cost: batch.cost,
          })),
      };
    }),
    on(bakeryCredit, () => ({
      total_owed: owedOf(records.sales),
      customer_count: debts().length,
      rows: debts().map(({ sales: _, ...row }) => row),
    })),
    on(bakeryCreditPay, ({ customer, amount, payment }, who) => {
      const debt =
        debts().find(one => one.customer === customer) ?? refuse(`${customer} owes nothing`);
      if (!(amount > 0)) refuse('Amount must be positive');
      if (amount > debt.amount) refuse(`${customer} owes only ${money(debt.amount)}`);
      let left = amount;
      // Money pays for the oldest goods first.
      for (const sale of debt.sales) {
        const part = Math.min(left, owedOn(sale));
        sale.paid = cents((sale.paid ?? 0) + part);
        left = cents(left - part);
      }
      records.repaid.push({ amount, payment, at: now(), by: who.name });
      return { balance: cents(debt.amount - amount) };
    }),
    on(bakeryDay, (_, who) => ({
      expected_cash: expected(),
      float_at_open: FLOAT,
      mpesa_total: paidBy('mpesa', received().filter(isToday)),
      not_paid_total: owedOf(income().filter(isToday)),
      shift_who: `${who.name} · opened 5:30am`,
      already_closed: isClosed(),
    })),
    on(bakeryDayClose, ({ counted }, who) => {
      if (isClosed()) refuse('The day was closed already');
      records.closes.push({ day: day(), counted });
      records.log({
        type: 'day_close',
        description: 'Day closed',
        old_value: `${money(expected() + FLOAT)} expected`,
        new_value: `${money(counted)} counted`,
        who: who.name,
      });
      return {};
    }),
  ];
}
