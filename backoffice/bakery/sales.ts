/*
 * Answers the calls from the counter: selling, customers, credit, the day's figures and closing.
 * Takings come from income, which joins the sales with the cash paid for orders, whereas debts and
 * customer figures are read from the sales alone. Customers are linked to their sales and orders
 * by name, so the spelling of a name has to be kept the same across the tables.
 */
import type { Person } from '../../src/core/staff';
import { dayOf, daysBetween, formatTime, money } from '../../src/kit/format';
import {
  bakeryCredit,
  bakeryCustomerSave,
  bakeryCustomers,
  bakeryDay,
  bakeryDayClose,
  bakerySell,
  bakeryToday,
  type Payment,
} from '../../src/verticals/bakery/sales/calls';
import { byId, day, isSame, nextId, on, refuse, startOf, totalOf } from '../practice';
import { COUNTER, isSince, isToday, type Records } from './records';

/**
 * Counts on top of the day's cash when the drawer is compared at closing. With 7500 taken in cash,
 * 9500 is expected.
 */
const FLOAT = 2000;

/** The counter, who buys on credit, and the drawer at the end of the day. */
export function sales(records: Records, [owner]: Person[]) {
  const { customers, income, nameOf } = records;
  const totalBy = (payment: Payment, list: { amount: number; payment: Payment }[]) =>
    totalOf(list.filter(sale => sale.payment === payment));
  // Looked up at each call, since both the day and the list of closes move on.
  const isClosed = () => records.closes.some(close => close.day === day());
  // Cash from orders is in here as well as cash sales. The float is not.
  const expected = () => totalBy('cash', income().filter(isToday));

  return [
    on(bakerySell, ({ recipe_id, quantity, payment, customer }, who) => {
      if (!(quantity >= 1)) refuse('How many were sold?');
      const recipe = byId(records.recipes, recipe_id, 'product');
      // A name that is known already is used in its stored spelling, so that the sales of one
      // customer stay together. A blank one goes to the counter.
      const name = nameOf(customer) || COUNTER;
      return records.sell(recipe, { quantity, payment, customer: name }, who.name);
    }),
    on(bakeryCustomers, () => ({
      customers: customers.map(customer => {
        // Matches the exact name, which is why saving a customer also rewrites the name in sales
        // and orders.
        const its = records.sales.filter(sale => sale.customer === customer.name);
        return {
          ...customer,
          order_count: records.orders.filter(order => order.customer_name === customer.name).length,
          sale_count: its.length,
          credit_balance: totalBy('not_paid', its),
        };
      }),
    })),
    on(
      bakeryCustomerSave,
      ({ id, ...entry }) => {
        const name = entry.name.trim();
        const namesake = customers.find(one => isSame(one.name, name));
        // The customer being saved may match their own name, for instance when just its capitals
        // change.
        if (namesake && namesake.id !== id) refuse(`There is a customer called ${name} already`);
        const old = id ? byId(customers, id, 'customer') : undefined;
        // What somebody bought before they were a customer is theirs, too.
        const isTheirs = (typed: string) => typed === old?.name || isSame(typed, name);
        // Has to run before the customer is updated below. isTheirs reads the old name from the
        // stored customer, and once that is overwritten, sales under the old name would no longer
        // be found.
        for (const sale of records.sales) if (isTheirs(sale.customer)) sale.customer = name;
        for (const order of records.orders)
          if (isTheirs(order.customer_name)) order.customer_name = name;
        if (old) Object.assign(old, entry);
        else customers.push({ ...entry, id: nextId(customers) });
        return {};
      },
      'name',
    ),
    on(bakeryToday, ({ period }) => {
      // One test for money and batches alike, so both parts of the answer cover the same days.
      const isIn = isSince(period === 'today' ? day() : startOf(period));
      const all = income().filter(isIn);
      // Credit sales are left out of what was collected. With ten records of which seven are paid,
      // sale_count is 7 and owed_count 3.
      const paid = all.filter(({ payment }) => payment !== 'not_paid');
      return {
        stats: {
          collected: totalOf(paid),
          cash: totalBy('cash', paid),
          mpesa: totalBy('mpesa', paid),
          owed: totalBy('not_paid', all),
          sale_count: paid.length,
          owed_count: all.length - paid.length,
        },
        breakdown: [...new Set(paid.map(sale => sale.by))].map(name => {
          // Grouped by who recorded it, so a payment for an order goes to the person who made the
          // change to that order.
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
    on(bakeryCredit, () => {
      const owed = records.sales.filter(({ payment }) => payment === 'not_paid');
      const names = [...new Set(owed.map(({ customer }) => customer))];
      // Each name comes from a sale that is still owed, so there is at least one day to take the
      // highest from. Debts of 5 and 2 days give 5.
      const rows = names.map(customer => {
        const its = owed.filter(sale => sale.customer === customer);
        const days = its.map(sale => daysBetween(dayOf(new Date(sale.at)), day()));
        return {
          customer,
          amount: totalOf(its),
          count: its.length,
          days_oldest: Math.max(...days),
        };
      });
      // Whoever has owed the longest comes first, whatever the amount.
      return {
        total_owed: totalOf(owed),
        customer_count: rows.length,
        rows: rows.sort((a, b) => b.days_oldest - a.days_oldest),
      };
    }),
    on(bakeryDay, () => ({
      expected_cash: expected(),
      float_at_open: FLOAT,
      mpesa_total: totalBy('mpesa', income().filter(isToday)),
      not_paid_total: totalBy('not_paid', income().filter(isToday)),
      shift_who: `${owner?.name} · opened 5:30am`,
      already_closed: isClosed(),
    })),
    on(bakeryDayClose, ({ counted }, who) => {
      // Allows one count a day, as a second would leave two for the same date.
      if (isClosed()) refuse('The day was closed already');
      records.closes.push({ day: day(), counted });
      // The expected sum is written down as it stands at closing, float included. The close itself
      // keeps just the counted amount, so this entry is where the two can be compared later.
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
