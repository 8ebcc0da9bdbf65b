/*
 * Answers the calls that add to the credit book or void a line in it, and shows what was written
 * today. The checks come first, then write adds one line at the end of the shared book and returns
 * the balance with that line in it. Nothing is taken out again: a void line stays and counts as 0.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import {
  creditRecordPayment,
  creditRecordSale,
  creditSettle,
  creditToday,
  creditVoid,
} from '../../src/verticals/credit/calls';
import { byId, cents, day, digits, isSame, nextId, now, on, refuse } from '../practice';
import { balanceOf, type Line, type Records, recorded, total } from './records';

const checkAmount = (amount: number) => amount > 0 || refuse('Amount must be positive');

/** What is written into the book: goods taken, money brought, and corrections. */
export function counter({ book, people, terms, linesOf, named, stand }: Records) {
  /** Finds who is meant by name and phone; a new name is a new customer. */
  const customerFor = (name: string, phone: string) => {
    const same = people.filter(person => isSame(person.name, name));
    if (!phone && same.length > 1)
      refuse(`There are several customers called ${name}. Add a phone`);
    // A phone has to match by its digits. Failing that, a namesake without a phone takes this
    // number over; otherwise a new customer is made.
    const known = phone
      ? (same.find(person => digits(person.phone) === digits(phone)) ??
        same.find(person => !person.phone))
      : same[0];
    if (known) return Object.assign(known, { phone: phone || known.phone });
    // The limit is copied at this moment, so a later change of the default doesn't reach customers
    // who are already here.
    const customer = { id: nextId(people), name, phone, credit_limit: terms.default_credit_limit };
    people.push(customer);
    return customer;
  };

  const write = (
    entry: Pick<Line, 'customer_id' | 'entry_type' | 'amount' | 'description'>,
    who: Person,
  ) => {
    const recorded_at = now();
    const line = { ...entry, id: nextId(book), recorded_at, staff_name: who.name };
    book.push(line);
    return { entry: named(line), balance: balanceOf(linesOf(line.customer_id)) };
  };

  return [
    on(
      creditRecordSale,
      ({ customer_name, customer_phone, amount, description }, who) => {
        // Comes before customerFor, which may add a customer: a refused amount must not leave a
        // new name behind.
        checkAmount(amount);
        const { id: customer_id } = customerFor(customer_name, customer_phone);
        return write({ customer_id, entry_type: 'credit', amount, description }, who);
      },
      'customer_name',
    ),
    on(creditRecordPayment, ({ customer_id, amount, method, mpesa_ref }, who) => {
      // The person is not used here. The look-up is made for its check of the id, before a line is
      // written for it.
      byId(people, customer_id, 'customer');
      if (method === 'mpesa' && !mpesa_ref) refuse('M-Pesa reference is required');
      checkAmount(amount);
      const description = { cash: 'Cash', bank: 'Bank', mpesa: `M-Pesa ${mpesa_ref}` }[method];
      return write({ customer_id, entry_type: 'payment', amount, description }, who);
    }),
    on(creditToday, (_, who) => {
      const entries = recorded(book, day()).filter(
        line => may('day', who) || line.staff_name === who.name,
      );
      const [given, payments] = [total(entries, 'credit'), total(entries, 'payment')];
      return {
        entries: entries.map(named).reverse(),
        totals: { credit: given, payments, net: cents(given - payments) },
      };
    }),
    on(
      creditVoid,
      ({ entry_id, reason }) => {
        const line = byId(book, entry_id, 'entry');
        if (line.void) refuse('This entry is void already');
        Object.assign(line, { void: true, void_reason: reason });
        return { balance: balanceOf(linesOf(line.customer_id)) };
      },
      'reason',
    ),
    on(
      creditSettle,
      ({ customer_id, reason, ...entry }, who) => {
        const { name, balance } = stand(byId(people, customer_id, 'customer'));
        // Without an amount the whole debt is written off. If the balance is 0, that default is 0
        // and checkAmount refuses it, so no empty line gets into the book.
        const { amount = balance } = entry;
        if (amount > balance) refuse(`${name} owes only KSh ${balance}`);
        checkAmount(amount);
        return write({ customer_id, entry_type: 'write-off', amount, description: reason }, who);
      },
      'reason',
    ),
  ];
}
