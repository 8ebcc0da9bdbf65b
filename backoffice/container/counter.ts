/*
 * Builds the handlers for finding and adding customers and for moving containers out and back.
 * Customers are read from the shared list and answered through customerOf, while issue, return and
 * damage all end in moveNow, which hands one dated movement to move.
 */
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/container/calls';
import { day, digits, nextId, on, refuse } from '../practice';
import type { Records } from './records';

/** The customers, and the containers that go out to them and come back. */
export function counter({ rules, customers, log, customerOf, move, shown }: Records) {
  // Fills in today's date and the acting staff id, so a caller cannot choose either. Only an issue
  // passes credit; returns and damage leave it undefined.
  const moveNow = (entry: calls.Move, action: string, by: number, credit?: boolean) => {
    const { customer_id, type_id, qty: quantity } = entry;
    // Turns away 0, -2 and 1.5 alike, before anything reaches move.
    if (!(Number.isInteger(quantity) && quantity > 0)) refuse('How many containers?');
    return move({ customer_id, type_id, action, quantity, by, date: day() }, credit);
  };

  return [
    on(calls.containerCustomers, ({ limit, search = '' }) =>
      customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .slice(0, limit)
        .map(({ id }) => customerOf(id)),
    ),
    on(
      calls.containerSaveCustomer,
      entry => {
        // Both numbers go through digits, so they are not compared as typed.
        const known = customers.find(one => digits(entry.phone) === digits(one.phone));
        if (known) refuse(`${known.name} has this number already`);
        // The status follows the spread, so it wins over one in the entry.
        const customer = { id: nextId(customers), ...entry, status: 'active' };
        customers.push(customer);
        return customerOf(customer.id);
      },
      'name',
      'phone',
    ),
    on(calls.containerCustomer, ({ customer_id }) => ({
      customer: customerOf(customer_id),
      logs: log.filter(one => one.customer_id === customer_id && one.quantity).map(shown),
    })),
    on(calls.containerIssue, ({ payment_method, ...entry }, who) => {
      const credit = payment_method === 'credit';
      if (credit && !rules.allow_credit_issue) refuse('Containers don’t go out on credit here');
      const { name, containers_held } = customerOf(entry.customer_id);
      const most = rules.max_containers_per_customer;
      // A limit of 0 or none means no limit. With a limit of 10 and 8 held, 2 more pass and 3 are
      // refused.
      if (most && containers_held + entry.qty > most)
        refuse(`${name} holds ${containers_held}, and may hold ${most} at most`);
      return moveNow(entry, 'issued', who.id, credit);
    }),
    on(calls.containerReturn, (entry, who) => moveNow(entry, 'returned', who.id)),
    on(calls.containerDamage, (entry, who) => moveNow(entry, entry.action, who.id)),
  ];
}
