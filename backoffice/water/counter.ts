/*
 * Answers for a water station, in two sets: sales over the counter with prepaid packages, and
 * customers with their debts, limits and messages. Both check the input here and leave the writing
 * of sales, packages and payments to the shared records, while products and existing customers are
 * changed in place. Balances are asked from the records whenever they are needed. Debts are split
 * by age from the balance and the dates of sales, without matching single payments to single
 * sales.
 */
import { may } from '../../src/api/rights';
import { dayOf, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/water/counter/calls';
import { cents, day, during, nextId, on, refuse, totalOf } from '../practice';
import { type Records, type StoredCustomer, WALK_IN } from './records';

/**
 * Without a moment it gives the empty value back, so a customer with no delivery or payment simply
 * has no date.
 */
const lastDay = (moment?: string) => moment && dayOf(new Date(moment));

/** Water and packages go over the counter. */
export function counter(records: Records) {
  const { products, packages, customerOf, productOf, nameOf } = records;
  // Products are sorted on a copy, by sequence and then by id; one without a sequence counts as 0.
  return [
    on(calls.waterProducts, () =>
      products.toSorted((a, b) => (a.sequence ?? 0) - (b.sequence ?? 0) || a.id - b.id),
    ),
    on(
      calls.waterProductSave,
      ({ product_id, ...entry }) => {
        // An id changes the stored product in place, and a missing one adds a new product.
        if (product_id) Object.assign(productOf(product_id), entry);
        else products.push({ id: nextId(products), ...entry });
        return {};
      },
      'name',
    ),
    on(calls.waterSell, entry => {
      // Without a customer the sale goes to WALK_IN. The two checks on customer_id below treat
      // that as "nobody", so they rely on WALK_IN being falsy.
      const { customer_id = WALK_IN, product_id, quantity, on_account } = entry;
      // The negated test also refuses NaN, besides 0 and less.
      if (!(quantity >= 1)) refuse('How many?');
      if (on_account && !customer_id) refuse('On account needs a customer');
      if (customer_id) customerOf(customer_id);
      // A sale on account ignores any payment method that was sent along; otherwise cash is
      // assumed.
      const method = on_account ? 'account' : (entry.payment_method ?? 'cash');
      // Comes before the sale, so if handing out is refused, no sale is written.
      if (entry.container_source === 'station') records.handOut(customer_id, product_id, quantity);
      const what = { customer_id, product_id, quantity };
      return { amount: records.sell({ ...what, method, channel: 'counter' }).amount };
    }),
    on(calls.waterPrepaid, () =>
      packages
        .map(({ customer_id, product_id, ...pack }) => ({
          ...pack,
          customer_name: nameOf(customer_id),
          product_name: productOf(product_id).name,
          status: pack.remaining ? 'active' : 'depleted',
        }))
        .reverse(),
    ),
    on(calls.waterPrepaidSave, entry => {
      // The customer and the product are looked up for the check alone, before the package is
      // sold.
      customerOf(entry.customer_id);
      productOf(entry.product_id);
      if (!(entry.total_quantity > 0)) refuse('A package needs at least one refill');
      records.sellPackage(entry);
      return {};
    }),
  ];
}

/** The customers, what they owe and what is written to them. */
export function accounts(records: Records) {
  const { customers, sales, payments, balanceOf, billed, paid, customerOf } = records;

  /** Everybody who may buy on account, and who did. */
  const buyers = () =>
    customers.filter(one => one.is_account || billed(one.id).length || one.credit_limit);

  /** Payments settle the oldest debt first, so what is owed is the youngest. */
  const agesOf = (id: number) => {
    // What is still to be spread over the ages; owedFor lowers it with each call.
    let left = balanceOf(id);
    // Takes what was sold in the window, but no more than is left. With 700 owed, 500 sold in the
    // last 29 days and 400 in the 30 days before, the first call gives 500 and the second 200,
    // leaving 0.
    const owedFor = (youngest: number, oldest: number) => {
      const sold = during(billed(id), sale => sale.sold_at, day(oldest), day(youngest));
      const part = Math.min(left, totalOf(sold));
      left = cents(left - part);
      return part;
    };
    // The order of these fields matters: they are evaluated from top to bottom, youngest first,
    // and aging_90plus takes what remains. Together they add up to the balance.
    return {
      aging_current: owedFor(0, 29),
      aging_30: owedFor(30, 59),
      aging_60: owedFor(60, 89),
      aging_90plus: left,
    };
  };

  // The last delivery and payment are found from the end of the lists, which is right as long as
  // rows are added in order of time.
  const account = ({ id, name, phone }: StoredCustomer): calls.Account => ({
    id,
    name,
    phone,
    account_balance: balanceOf(id),
    ...agesOf(id),
    total_billed: totalOf(billed(id), sale => sale.amount),
    total_paid: paid(id),
    last_delivery: lastDay(
      sales.findLast(sale => sale.customer_id === id && sale.channel === 'delivery')?.sold_at,
    ),
    last_payment: lastDay(payments.findLast(one => one.customer_id === id)?.paid_at),
  });

  // The customer list leaves out credit_limit; the call for limits gives it.
  return [
    on(calls.waterCustomers, () =>
      customers.map(({ credit_limit, ...customer }) => ({
        ...customer,
        account_balance: balanceOf(customer.id),
      })),
    ),
    on(
      calls.waterCustomerSave,
      ({ customer_id, ...entry }, who) => {
        // Sending any limit, even 0 or the same one, needs the right. Leaving the field out lets
        // others save the rest of the customer.
        if (entry.credit_limit !== undefined && !may('business', who))
          refuse('Ask the owner to change a credit limit');
        if (customer_id) Object.assign(customerOf(customer_id), entry);
        else records.newCustomer(entry);
        return {};
      },
      'name',
    ),
    on(calls.waterAccounts, () => ({
      accounts: buyers().map(account),
      total_owing: records.owed(),
    })),
    on(calls.waterPayment, ({ customer_id, amount }) => {
      // Read before the payment, as the most that can be taken.
      const balance = balanceOf(customerOf(customer_id).id);
      if (!(amount > 0)) refuse('How much was paid?');
      // Paying more than is owed is refused, so this call cannot bring a balance below zero. NaN
      // would slip through this comparison, which is why the check above comes first.
      if (amount > balance) refuse(`${customerOf(customer_id).name} owes only ${money(balance)}`);
      records.pay({ customer_id, amount });
      return { new_balance: balanceOf(customer_id) };
    }),
    on(calls.waterLimits, () =>
      buyers().map(({ id, name, credit_limit }) => {
        const account_balance = balanceOf(id);
        // A limit of 0 means there is none. Owing exactly the limit is still within it: at 1000, a
        // balance of 1000 passes and 1001 is over.
        const over_limit = credit_limit > 0 && account_balance > credit_limit;
        return { id, name, credit_limit, account_balance, over_limit };
      }),
    ),
    on(
      calls.waterMessage,
      ({ recipient_type, customer_id, route, template }) => {
        // A single customer is reached whatever their status, while a route or a wider group
        // includes active ones alone. Those without a phone are left out and not counted as sent.
        const wanted = customers.filter(
          one =>
            one.phone &&
            (recipient_type === 'customer' ? one.id === customer_id : one.status === 'active') &&
            (recipient_type !== 'route' || one.route === route),
        );
        if (!wanted.length) refuse('Nobody here has a phone number');
        return { sent_count: wanted.length, template };
      },
      'template',
    ),
  ];
}
