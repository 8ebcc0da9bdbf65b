/*
 * Keeps in memory which containers each customer has out, the deposit held against them and a log
 * of movements. Both move and settle check the request, then change the held entry and put a row
 * at the head of the log. Totals such as the depot's stock or a customer's balance are worked out
 * anew from held and log at each call, so there is no stored count to keep in step. The tables are
 * handed out by reference, so whoever changes them changes the books.
 */
import type { Person } from '../../src/core/staff';
import { daysBetween, money } from '../../src/kit/format';
import type { ContainerType } from '../../src/verticals/container/calls';
import { byId, cents, day, nextId, openOf, refuse, sum, totalOf } from '../practice';

/** The depot's books: where the containers are, and whose deposits are held for them. */

/** What a customer has of one type. */
interface Held {
  customer_id: number;
  type_id: number;
  /** The day on which each went out, oldest first. */
  out: string[];
  /** What was paid for them and is still held: nothing for those on credit. */
  deposit: number;
}

/**
 * A row of the log. The amount carries no sign: the action tells which way the money went, in with
 * issued, out with settled.
 */
export interface Movement {
  id: number;
  date: string;
  customer_id: number;
  type_id: number;
  action: string;
  /** None, where it was voided. */
  quantity: number;
  /** The deposit that came in, went back or was kept. */
  amount: number;
  by: number;
  corrected?: { from: number; reason: string };
}

const CUSTOMERS = [
  'Mama Njeri Shop',
  'Kibanda Hotel',
  'Grace Achieng',
  'Uptown Salon',
  'Peter Mwangi',
  'Faith Academy',
  'Hassan Ali',
  'Joyce Wambui',
  'Bidii Butchery',
  'Samuel Kiprop',
  'Neema Clinic',
  'Daniel Musyoka',
];

/**
 * These two take a container from the customer without bringing it back, so placesOf must subtract
 * them from what is owned.
 */
export const isLoss = ({ action }: Movement) => action === 'damaged' || action === 'lost';
export const quantity = (list: readonly Movement[]) => sum(list, one => one.quantity);
const outOf = (list: readonly Held[]) => sum(list, one => one.out.length);
const depositOf = (list: readonly Held[]) => totalOf(list, one => one.deposit);

export function openRecords(staff: Person[]) {
  // One object for the life of the books, changed in place by setup, which also uses its keys to
  // tell a rule from a profile field.
  const rules = {
    allow_credit_issue: true,
    max_containers_per_customer: 30,
    aging_threshold_days: 30,
    day_rollover_hour: 18,
  };
  const types: ContainerType[] = [
    { id: 1, name: '20L Jerrycan', deposit_value: 250, replacement_cost: 350, owned_total: 120 },
    { id: 2, name: 'Soda crate', deposit_value: 600, replacement_cost: 950, owned_total: 40 },
    { id: 3, name: 'Dispenser', deposit_value: 3500, replacement_cost: 6200, owned_total: 8 },
  ];
  const customers = CUSTOMERS.map((name, i) => ({
    id: i + 1,
    name,
    phone: `0700 400 ${201 + i}`,
    status: 'active',
  }));
  /** Newest first. */
  const log: Movement[] = [];
  // One entry for each pair of customer and type, made at the first move and kept when all is
  // back. It is not handed out: other files reach it through move, settle and the figures.
  const held: Held[] = [];
  const typeOf = (id: number) => byId(types, id, 'container type');

  // What is at the depot is a remainder, not a count: of 120 owned with 10 out and 2 lost, 108 are
  // there. A returned container leaves out without entering lost, and so is back at the depot.
  const placesOf = ({ id, owned_total }: ContainerType) => {
    const out = outOf(held.filter(one => one.type_id === id));
    const lost = quantity(log.filter(one => one.type_id === id && isLoss(one)));
    return { out, lost, at_depot: owned_total - out - lost };
  };

  const customerOf = (id: number) => {
    const own = held.filter(one => one.customer_id === id);
    // The dates are sorted as text across all types, so they must be written year first. With
    // nothing out, today stands in and the span runs from today to today.
    const [first = day()] = own.flatMap(one => one.out).sort();
    return {
      ...byId(customers, id, 'customer'),
      containers_held: outOf(own),
      deposit_balance: depositOf(own),
      /** Since the oldest of what is out went out. */
      days_out: daysBetween(first, day()),
    };
  };

  /** Moves containers and the deposit with them. Gives the deposit. */
  const move = (entry: Omit<Movement, 'id' | 'amount'>, credit?: boolean) => {
    // Inside move this quantity is a number and hides the function of the same name.
    const { customer_id, type_id, action, quantity, date } = entry;
    const type = typeOf(type_id);
    const { name } = customerOf(customer_id);
    let own = held.find(one => one.customer_id === customer_id && one.type_id === type_id);
    if (!own) {
      own = { customer_id, type_id, out: [], deposit: 0 };
      held.push(own);
    }
    // out is the entry's own array, so push and splice change the books directly. deposit is only
    // a copied number and has to be written back to own.
    const { out, deposit } = own;
    // Uses the deposit value of today, not that of the day of issue. If 2 went out at 250 and the
    // value is now 300, the first one back gives 300 and the last the remaining 200.
    let amount = credit ? 0 : cents(type.deposit_value * quantity);
    if (action === 'issued') {
      // Counted before the push below, or the containers now being issued would already be missing
      // from the stock they are checked against.
      const { at_depot } = placesOf(type);
      if (quantity > at_depot) refuse(`Only ${at_depot} x ${type.name} left at the depot`);
      out.push(...Array<string>(quantity).fill(date));
      own.deposit = cents(deposit + amount);
    } else {
      // Any action but issued takes containers from the customer, so he must hold that many of
      // this type.
      if (quantity > out.length)
        refuse(`${name} holds ${out.length} x ${type.name}, not ${quantity}`);
      // With the last one, all that is left.
      amount = quantity < out.length ? Math.min(amount, deposit) : deposit;
      // The oldest dates go first, so after a part return days_out counts from the next oldest
      // container.
      out.splice(0, quantity);
      own.deposit = cents(deposit - amount);
    }
    // Written last, so a refused move leaves no row. The head of the log is the newest row, an
    // order that whoever adds to it must keep.
    log.unshift({ ...entry, id: nextId(log), amount });
    return { amount };
  };

  /** Pays deposits back without containers. */
  const settle = (customer_id: number, amount: number, by: number) => {
    const { name, deposit_balance } = customerOf(customer_id);
    // Written as a negation so that NaN is refused too, which a test for amount <= 0 would let
    // through.
    if (!(amount > 0)) refuse('Enter a valid amount');
    if (amount > deposit_balance) refuse(`Only ${money(deposit_balance)} is held for ${name}`);
    // Entries without a deposit are left out. As the last container takes the whole deposit with
    // it, an entry that still has money also has containers out.
    const own = held.filter(one => one.customer_id === customer_id && one.deposit);
    const parts = own.map(one => ({ one, amount: one.deposit }));
    for (const { one, paid, open } of openOf(parts, amount)) {
      if (!paid) continue;
      one.deposit = open;
      const { type_id, out } = one;
      // One row for each type whose deposit was touched. The quantity is what stays with the
      // customer: nothing is taken from out here.
      const entry = { customer_id, type_id, action: 'settled', quantity: out.length, amount: paid };
      log.unshift({ ...entry, id: nextId(log), date: day(), by });
    }
    // deposit_balance was read before the loop, so the amount comes off it once: 750 held and 250
    // settled leaves 500.
    return { new_balance: cents(deposit_balance - amount) };
  };

  const nameOf = (id: number) => staff.find(person => person.id === id)?.name;
  // A voided row has quantity 0, so the number it had before is shown instead: with corrected.from
  // at 5 it reads 5, marked as voided.
  const shown = (one: Movement) => ({
    id: one.id,
    action: one.action,
    customer_name: customerOf(one.customer_id).name,
    quantity: one.quantity || (one.corrected?.from ?? 0),
    type_name: typeOf(one.type_id).name,
    deposit_amount: one.amount,
    recorded_by: nameOf(one.by),
    voided: !one.quantity,
    date: one.date,
  });

  const tables = { staff, rules, types, customers, log };
  const rows = { typeOf, placesOf, customerOf, nameOf, shown };
  return {
    ...tables,
    ...rows,
    move,
    settle,
    liability: () => depositOf(held),
    /** Who has had containers for more than so many days. */
    holders: (days = -1) =>
      customers
        .map(({ id }) => customerOf(id))
        .filter(one => one.containers_held && one.days_out > days)
        .sort((a, b) => b.days_out - a.days_out),
    // Adds up all types. The depot, the customers and the losses together make total_owned,
    // because placesOf derives the depot's part from the other two.
    board: () => {
      const places = types.map(placesOf);
      return {
        total_owned: sum(types, type => type.owned_total),
        at_depot: sum(places, one => one.at_depot),
        out_customers: sum(places, one => one.out),
        lost: sum(places, one => one.lost),
      };
    },
    /** What counts since a day: a voided one moved nothing. */
    since: (date: string) => log.filter(one => one.date >= date && one.quantity),
  };
}

export type Records = ReturnType<typeof openRecords>;
