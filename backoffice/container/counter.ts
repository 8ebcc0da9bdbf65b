import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/container/calls';
import { day, digits, nextId, on, refuse } from '../practice';
import type { Records } from './records';

/** The customers, and the containers that go out to them and come back. */
export function counter(records: Records) {
  const { rules, customers, log, customerOf, customerWith, move, pay, shown } = records;
  const count = (qty: number) =>
    Number.isInteger(qty) && qty > 0 ? qty : refuse('How many containers?');

  return [
    on(calls.containerCustomers, ({ limit, search = '' }) =>
      customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .slice(0, limit)
        .map(customerWith),
    ),
    on(
      calls.containerSaveCustomer,
      ({ name, phone }) => {
        const known = customers.find(one => digits(phone) === digits(one.phone));
        if (known) refuse(`${known.name} has this number already`);
        const customer = { id: nextId(customers), name, phone, status: 'active' };
        customers.push(customer);
        return customerWith(customer);
      },
      'name',
      'phone',
    ),
    on(calls.containerCustomer, ({ customer_id }) => ({
      customer: customerWith(customerOf(customer_id)),
      logs: log
        .filter(one => one.customer_id === customer_id && (one.quantity || one.amount))
        .map(shown),
    })),

    on(calls.containerIssue, ({ customer_id, type_id, qty, payment_method }, who) => {
      const credit = payment_method === 'credit';
      if (credit && !rules.allow_credit_issue) refuse('Containers don’t go out on credit here');
      const { name, containers_held } = customerWith(customerOf(customer_id));
      const most = rules.max_containers_per_customer;
      if (most && containers_held + qty > most)
        refuse(`${name} holds ${containers_held}, and may hold ${most} at most`);
      const entry = { customer_id, type_id, action: 'issued', quantity: count(qty) };
      return move({ ...entry, date: day(), by: who.id }, credit);
    }),
    on(calls.containerReturn, ({ customer_id, type_id, qty }, who) => {
      const entry = { customer_id, type_id, action: 'returned', quantity: count(qty) };
      return move({ ...entry, date: day(), by: who.id });
    }),
    on(calls.containerDamage, ({ customer_id, type_id, qty, action, notes }, who) => {
      move({ customer_id, type_id, action, quantity: count(qty), notes, date: day(), by: who.id });
      return {};
    }),
    on(calls.containerTakeDeposit, ({ customer_id, amount }, who) =>
      pay(customer_id, amount, 'due', who),
    ),
  ];
}
