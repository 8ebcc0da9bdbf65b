/*
 * Runs the books of a business that lends out refillable containers against deposits. `openBooks`
 * keeps the types, customers, holdings and a log, and fills them by replaying a made-up past
 * through `move`, the same function that later issues, returns and losses go through. `pay`
 * handles money that moves without containers. `container` wraps these books in the answers to the
 * calls; its figures are worked out from the holdings and the log on each call, so both must
 * change together, as `move` and `pay` see to.
 */
import { may } from '../src/api/rights';
import type { Person } from '../src/core/staff';
import { daysBetween, money } from '../src/kit/format';
import { matches } from '../src/kit/matches';
import {
  type ContainerType,
  containerAudit,
  containerBoard,
  containerCustomer,
  containerCustomers,
  containerDamage,
  containerDashboard,
  containerDeposits,
  containerIssue,
  containerLiability,
  containerLosses,
  containerMe,
  containerMyLog,
  containerMySummary,
  containerOut,
  containerOwed,
  containerProfit,
  containerReconciliation,
  containerRecovery,
  containerReturn,
  containerSaveCustomer,
  containerSaveType,
  containerSettings,
  containerSettle,
  containerSetup,
  containerTakeDeposit,
  containerToday,
  containerTypes,
  type Holding,
  refundOf,
} from '../src/verticals/container/calls';
import {
  byId,
  byName,
  cents,
  day,
  digits,
  nextId,
  on,
  type Practice,
  type Profile,
  refuse,
  startOf,
  sum,
} from './practice';

export const practice: Practice = {
  name: 'Mto Safi Refills',
  location: 'Kawangware, Nairobi',
  answers: container,
};

/** What a customer has of one type, with the day on which each went out, oldest first. */
interface Held extends Holding {
  customer_id: number;
  /**
   * One date for each container that is out, so the length of this list is the quantity held.
   */
  out: string[];
  /** What went out on credit: still to be paid. */
  due: number;
  /** What is still to be paid for those on credit that were damaged or lost. */
  gone: number;
}

/**
 * One line of the log. Besides the moves 'issued', 'returned', 'damaged' and 'lost' there are
 * 'paid' and 'settled', which carry money but no containers.
 */
interface Movement {
  id: number;
  date: string;
  customer_id: number;
  /** None for a deposit that was settled without containers. */
  type_id?: number;
  action: string;
  /**
   * The quantity that counts, after any correction: 0 for a payment, and for an entry that was
   * voided.
   */
  quantity: number;
  /** The deposit that came in, went back or was kept. */
  amount: number;
  /** The part of a payment that was for containers that are gone. */
  kept?: number;
  /** What it takes to replace what was damaged or lost. */
  cost: number;
  by: number;
  notes?: string;
  /**
   * `from` is the quantity first written down. Together with a quantity of 0 it marks a voided
   * entry.
   */
  corrected?: { from: number; reason: string };
}

/**
 * The place in this list gives the id, beginning with 1, and the past refers to customers by these
 * names, so a changed name has to change there too.
 */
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
 * These must match the ids of the types that `openBooks` sets up.
 */
const [JERRYCAN, CRATE, DISPENSER] = [1, 2, 3];

/** What the books begin with. */
interface Past extends Pick<Movement, 'action' | 'quantity' | 'by' | 'corrected'> {
  /**
   * Days before today, so the past moves along with the calendar.
   */
  ago: number;
  customer: string;
  type: number;
  /**
   * The deposit was not paid when the containers went out, and is still due.
   */
  credit?: boolean;
}

/**
 * Must run from oldest to newest, since each line goes through `move`, which refuses to take back
 * more than a customer holds. The order within a day counts as well: 21 days ago one customer with
 * 10 jerrycans returns 9 and then loses 1, which leaves none.
 */
const PAST: Past[] = [
  { ago: 74, customer: 'Peter Mwangi', type: JERRYCAN, action: 'issued', quantity: 4, by: 3 },
  { ago: 66, customer: 'Samuel Kiprop', type: CRATE, action: 'issued', quantity: 2, by: 4 },
  { ago: 47, customer: 'Joyce Wambui', type: JERRYCAN, action: 'issued', quantity: 3, by: 3 },
  {
    ago: 38,
    customer: 'Daniel Musyoka',
    type: JERRYCAN,
    action: 'issued',
    quantity: 2,
    by: 4,
    credit: true,
  },
  { ago: 29, customer: 'Mama Njeri Shop', type: CRATE, action: 'issued', quantity: 6, by: 3 },
  { ago: 28, customer: 'Kibanda Hotel', type: JERRYCAN, action: 'issued', quantity: 10, by: 3 },
  { ago: 27, customer: 'Faith Academy', type: DISPENSER, action: 'issued', quantity: 4, by: 2 },
  { ago: 25, customer: 'Bidii Butchery', type: JERRYCAN, action: 'issued', quantity: 5, by: 4 },
  { ago: 22, customer: 'Mama Njeri Shop', type: CRATE, action: 'returned', quantity: 6, by: 3 },
  {
    ago: 22,
    customer: 'Mama Njeri Shop',
    type: CRATE,
    action: 'issued',
    quantity: 8,
    by: 3,
    corrected: { from: 9, reason: 'One crate stayed on the shelf' },
  },
  { ago: 21, customer: 'Kibanda Hotel', type: JERRYCAN, action: 'returned', quantity: 9, by: 4 },
  { ago: 21, customer: 'Kibanda Hotel', type: JERRYCAN, action: 'lost', quantity: 1, by: 4 },
  { ago: 20, customer: 'Kibanda Hotel', type: JERRYCAN, action: 'issued', quantity: 12, by: 4 },
  { ago: 18, customer: 'Bidii Butchery', type: JERRYCAN, action: 'returned', quantity: 5, by: 3 },
  { ago: 17, customer: 'Grace Achieng', type: JERRYCAN, action: 'issued', quantity: 2, by: 3 },
  { ago: 15, customer: 'Neema Clinic', type: JERRYCAN, action: 'issued', quantity: 6, by: 2 },
  { ago: 14, customer: 'Faith Academy', type: DISPENSER, action: 'returned', quantity: 2, by: 2 },
  { ago: 13, customer: 'Mama Njeri Shop', type: CRATE, action: 'returned', quantity: 7, by: 3 },
  { ago: 13, customer: 'Mama Njeri Shop', type: CRATE, action: 'damaged', quantity: 1, by: 3 },
  { ago: 12, customer: 'Mama Njeri Shop', type: CRATE, action: 'issued', quantity: 8, by: 3 },
  { ago: 10, customer: 'Hassan Ali', type: JERRYCAN, action: 'issued', quantity: 3, by: 4 },
  { ago: 9, customer: 'Grace Achieng', type: JERRYCAN, action: 'returned', quantity: 2, by: 3 },
  { ago: 8, customer: 'Neema Clinic', type: JERRYCAN, action: 'returned', quantity: 4, by: 4 },
  { ago: 6, customer: 'Uptown Salon', type: JERRYCAN, action: 'issued', quantity: 4, by: 3 },
  { ago: 5, customer: 'Bidii Butchery', type: CRATE, action: 'issued', quantity: 3, by: 4 },
  { ago: 4, customer: 'Kibanda Hotel', type: JERRYCAN, action: 'returned', quantity: 8, by: 3 },
  { ago: 3, customer: 'Hassan Ali', type: JERRYCAN, action: 'returned', quantity: 1, by: 4 },
  { ago: 2, customer: 'Faith Academy', type: DISPENSER, action: 'issued', quantity: 1, by: 2 },
  { ago: 1, customer: 'Grace Achieng', type: JERRYCAN, action: 'issued', quantity: 3, by: 3 },
  { ago: 1, customer: 'Bidii Butchery', type: CRATE, action: 'lost', quantity: 1, by: 4 },
  { ago: 0, customer: 'Kibanda Hotel', type: JERRYCAN, action: 'issued', quantity: 6, by: 3 },
  { ago: 0, customer: 'Mama Njeri Shop', type: CRATE, action: 'returned', quantity: 5, by: 4 },
  {
    ago: 0,
    customer: 'Uptown Salon',
    type: JERRYCAN,
    action: 'issued',
    quantity: 0,
    by: 3,
    corrected: { from: 2, reason: 'Recorded twice' },
  },
  { ago: 0, customer: 'Uptown Salon', type: JERRYCAN, action: 'issued', quantity: 2, by: 3 },
  { ago: 0, customer: 'Hassan Ali', type: JERRYCAN, action: 'damaged', quantity: 1, by: 4 },
  { ago: 0, customer: 'Neema Clinic', type: JERRYCAN, action: 'returned', quantity: 2, by: 1 },
];

const isLoss = ({ action }: { action: string }) => action === 'damaged' || action === 'lost';
const quantity = (list: readonly { quantity: number }[]) => sum(list, one => one.quantity);
/**
 * Adds up just what was paid in; deposits still due on credit are kept apart in `due`.
 */
const deposit = (list: readonly Held[]) => cents(sum(list, one => one.deposit));

/** Where the containers are, and whose deposits are held for them. */
function openBooks() {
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
  // One for each customer and type. It stays when the last container is back, because money for
  // lost ones may still be due in `gone`.
  const held: Held[] = [];

  const typeOf = (id: unknown) => byId(types, id, 'container type');
  const customerOf = (id: unknown) => byId(customers, id, 'customer');
  // Nothing stores what is at the depot: it is what is owned, less what is out and what was lost
  // or damaged. After the past below, 7 of the 40 crates are out and 2 are gone, which leaves 31.
  // A return raises the figure just by lowering what is out.
  const balanceOf = ({ id, owned_total }: ContainerType) => {
    const out = quantity(held.filter(one => one.type_id === id));
    const lost = quantity(log.filter(one => one.type_id === id && isLoss(one)));
    return { out, lost, at_depot: owned_total - out - lost };
  };

  /** Moves containers and the deposit with them. Gives the deposit. */
  const move = (
    entry: Omit<Movement, 'id' | 'amount' | 'cost' | 'type_id'> & { type_id: number },
    credit?: boolean,
  ) => {
    const { customer_id, type_id, action, quantity, date } = entry;
    // Both lookups come before the first change, so if either throws, the books are as they were.
    const type = typeOf(type_id);
    const { name } = customerOf(customer_id);
    let holding = held.find(one => one.customer_id === customer_id && one.type_id === type_id);
    // A first move of this type makes an empty holding. It stays even if the move is refused
    // further down, but with zeros it changes no sum.
    if (!holding) {
      holding = { customer_id, type_id, quantity: 0, deposit: 0, due: 0, gone: 0, out: [] };
      held.push(holding);
    }
    // The full deposit, which holds for an issue; the other actions replace it below with a share
    // of what is really held.
    let amount = cents(type.deposit_value * quantity);
    if (action === 'issued') {
      const { at_depot } = balanceOf(type);
      // Checked before the holding changes. Types run out separately: crates at the depot don't
      // help with jerrycans.
      if (quantity > at_depot) refuse(`Only ${at_depot} x ${type.name} left at the depot`);
      // Picks the field that grows: 2 jerrycans at 250 add 500 to `deposit` when paid, or to `due`
      // on credit.
      const paid = credit ? 'due' : 'deposit';
      holding[paid] = cents(holding[paid] + amount);
      // Adds the date once for each container, at the end, which keeps the oldest in front as long
      // as moves are entered in order of date. `Array` needs a whole number here; 0 adds nothing.
      holding.out.push(...Array<string>(quantity).fill(date));
    } else {
      if (quantity > holding.quantity)
        refuse(`${name} holds ${holding.quantity} x ${type.name}, not ${quantity}`);
      // The share comes from this holding and not from the type, so a deposit value that was
      // changed since the issue plays no part. `holding.quantity` must still be the old one here
      // and for `due` below; it is updated after both.
      amount = refundOf(holding, quantity);
      holding.deposit = cents(holding.deposit - amount);
      // Puts `due` in the place of the deposit to get the same kind of share of it. Say 500 is due
      // for 2 and the share of one is 250: a returned one takes 250 off, a lost one moves 250 from
      // `due` to `gone`, and the customer still owes 500.
      const due = refundOf({ ...holding, deposit: holding.due }, quantity);
      holding.due = cents(holding.due - due);
      // Only what comes back need not be paid any more.
      if (isLoss(entry)) holding.gone = cents(holding.gone + due);
      // Takes from the front: whatever comes back or is lost counts as the oldest, so the days out
      // run from the next one.
      holding.out.splice(0, quantity);
    }
    holding.quantity = holding.out.length;
    // Fixed in the log at today's replacement cost, so a later change of the type leaves past
    // losses as they were.
    const cost = isLoss(entry) ? cents(type.replacement_cost * quantity) : 0;
    // An issue on credit is logged with 0, since no money came in, while the caller is still told
    // the deposit. Goes in front, as the log is newest first.
    log.unshift({ ...entry, id: nextId(log), amount: credit ? 0 : amount, cost });
    return { amount };
  };

  const customerWith = (customer: (typeof customers)[number]) => {
    // Holdings without containers are kept in, because they may still carry money due in `gone`.
    const own = held.filter(one => one.customer_id === customer.id);
    return {
      ...customer,
      containers_held: quantity(own),
      deposit_balance: deposit(own),
      deposit_due: cents(sum(own, one => one.due + one.gone)),
      holdings: own.map(({ type_id, quantity, deposit }) => ({ type_id, quantity, deposit })),
      /** Since the oldest of what is out went out. */
      days_out: Math.max(
        0,
        ...own.flatMap(({ out: [first] }) => (first ? daysBetween(first, day()) : [])),
      ),
    };
  };

  /** Money without containers: a deposit goes back, or what is due of it comes in. */
  const pay = (customer_id: number, amount: number, from: 'deposit' | 'due', who: Person) => {
    const { name, deposit_balance, deposit_due } = customerWith(customerOf(customer_id));
    const isDue = from === 'due';
    const most = isDue ? deposit_due : deposit_balance;
    // Refuses NaN as well, which is not above 0.
    if (!(amount > 0)) refuse('Enter a valid amount');
    // With more than this refused, the loops below find a place for the whole amount.
    if (amount > most) refuse(`Only ${money(most)} is ${isDue ? 'due from' : 'held for'} ${name}`);
    const own = held.filter(one => one.customer_id === customer_id);
    let left = amount;
    // A payment first covers containers that are gone; for a refund the list is empty and this is
    // skipped. Paying 300 with 250 in `gone` and 500 in `due` settles the 250 and leaves 50 for
    // the next loop.
    for (const one of isDue ? own : []) {
      const part = Math.min(left, one.gone);
      one.gone = cents(one.gone - part);
      left = cents(left - part);
    }
    // What the first loop used up. It is 0 for a refund, where `left` is still the whole amount.
    const kept = cents(amount - left);
    // Goes through the holdings until `left` is 0; after that the parts are 0 and change nothing.
    for (const one of own) {
      const part = Math.min(left, one[from]);
      one[from] = cents(one[from] - part);
      // Money for containers that are still out becomes a deposit, which the customer can get back
      // on return. What went to `gone` does not.
      if (isDue) one.deposit = cents(one.deposit + part);
      left = cents(left - part);
    }
    // Without a `type_id`, which keeps payments out of the lists of container moves.
    const entry = {
      customer_id,
      action: isDue ? 'paid' : 'settled',
      quantity: 0,
      amount,
      kept,
      cost: 0,
    };
    log.unshift({ ...entry, id: nextId(log), date: day(), by: who.id });
    // The balance of the side that was asked for: still due after a payment, still held after a
    // refund.
    return { new_balance: cents(most - amount) };
  };

  // Turns names into ids and days ago into dates. A correction travels along in `entry` and ends
  // up in the log.
  for (const { ago, customer, type: type_id, credit, ...entry } of PAST) {
    const customer_id = byName(customers, customer).id;
    move({ ...entry, date: day(ago), customer_id, type_id }, credit);
  }

  return { types, customers, log, held, typeOf, customerOf, balanceOf, move, customerWith, pay };
}

function container(staff: Person[], profile: Profile) {
  // Opened once for each set of answers, so these calls share the same books and what one changes
  // the next one sees.
  const { types, customers, log, held, typeOf, customerOf, balanceOf, move, customerWith, pay } =
    openBooks();
  // Changed in place by the settings call, and read at each issue, so a new limit applies from the
  // next issue on.
  const rules = {
    allow_credit_issue: true,
    max_containers_per_customer: 30,
    aging_threshold_days: 30,
    day_rollover_hour: 18,
  };

  // `out_customers` counts the containers that customers have, not the customers.
  const board = () => ({
    total_owned: sum(types, type => type.owned_total),
    at_depot: sum(types, type => balanceOf(type).at_depot),
    out_customers: quantity(held),
    lost: quantity(log.filter(isLoss)),
  });

  // Lets whole numbers from 1 up through; 0, 2.5 and NaN are refused before they reach the books.
  const count = (qty: number) =>
    Number.isInteger(qty) && qty > 0 ? qty : refuse('How many containers?');

  const nameOf = (id: number) => staff.find(person => person.id === id)?.name;
  // A voided entry shows the quantity it once had: 0 corrected from 2 appears as 2 with `voided`
  // set. One corrected from 9 to 8 appears as 8 and is not voided.
  const shown = (one: Movement) => ({
    id: one.id,
    action: one.action,
    customer_name: customerOf(one.customer_id).name,
    quantity: one.corrected && !one.quantity ? one.corrected.from : one.quantity,
    type_name: one.type_id ? typeOf(one.type_id).name : '',
    deposit_amount: one.amount,
    recorded_by: nameOf(one.by),
    voided: Boolean(one.corrected && !one.quantity),
    date: one.date,
  });
  /** What still counts: a voided one moved nothing. */
  const since = (date: string) =>
    log.filter(one => one.date >= date && (one.quantity || one.amount));
  const moved = (list: Movement[], action: string) =>
    quantity(list.filter(one => one.action === action));
  const counts = (list: Movement[]) => ({
    issued: moved(list, 'issued'),
    returned: moved(list, 'returned'),
    damaged: moved(list, 'damaged'),
    lost: moved(list, 'lost'),
  });
  const amount = (list: Movement[], ...actions: string[]) =>
    cents(sum(list, one => (actions.includes(one.action) ? one.amount : 0)));
  // Issues on credit are in the log with 0, so their deposit counts as collected on the day it is
  // paid, and just once. Deposits kept for losses are not refunds and stay out of `refunded`.
  const depositsSince = (date: string) => {
    const collected = amount(since(date), 'issued', 'paid');
    const refunded = amount(since(date), 'returned', 'settled');
    return { collected, refunded, net: cents(collected - refunded) };
  };

  // Longest out first. Customers who brought everything back are left out, even if money is still
  // due from them.
  const holders = () =>
    customers
      .map(customerWith)
      .filter(one => one.containers_held)
      .sort((a, b) => b.days_out - a.days_out);
  // Strictly more: exactly 30 days is not over 30. The groups overlap, as who is over 60 is also
  // over 30; the past gives 2 and 4 customers.
  const over = (days: number) => holders().filter(one => one.days_out > days);
  const owed = () =>
    customers
      .map(customerWith)
      .filter(one => one.deposit_balance)
      .sort((a, b) => b.deposit_balance - a.deposit_balance);

  return [
    on(containerDashboard, () => ({
      board: board(),
      today: { ...counts(since(day())), deposits_net: depositsSince(day()).net },
      alerts: {
        overdue_60_days: over(60).length,
        overdue_30_days: over(30).length,
        total_deposit_liability: deposit(held),
      },
    })),
    on(containerToday, () => ({
      entries: log.filter(one => one.date === day() && one.type_id).map(shown),
      summary: counts(since(day())),
    })),
    on(containerBoard, () => ({ board: board() })),
    on(containerDeposits, () => ({
      ...depositsSince(day()),
      entries: since(day())
        .filter(one => one.amount && !isLoss(one))
        .map(shown),
    })),
    on(containerReconciliation, () => ({
      board: board(),
      by_type: types.map(type => {
        const { out, lost, at_depot } = balanceOf(type);
        // `check` fails once more containers are out or lost than are owned, which makes the
        // depot's figure negative.
        return {
          type_id: type.id,
          type_name: type.name,
          owned: type.owned_total,
          at_depot,
          out,
          lost_damaged: lost,
          check: at_depot >= 0,
        };
      }),
    })),

    on(containerTypes, () => types),
    on(
      containerSaveType,
      ({ type_id, ...entry }) => {
        if (!type_id) {
          types.push({ id: nextId(types), ...entry });
          return {};
        }
        const type = typeOf(type_id);
        const { out, lost } = balanceOf(type);
        // Anything lower would make the depot's figure negative. With 7 crates out and 2 lost, at
        // least 9 must be owned.
        if (entry.owned_total < out + lost)
          refuse(`${out} are out and ${lost} are lost: you own at least ${out + lost}`);
        // Deposits already held stand in the holdings, so new values count just for later issues
        // and losses.
        Object.assign(type, entry);
        return {};
      },
      'name',
    ),
    on(containerCustomers, ({ limit, search = '' }) =>
      customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .slice(0, limit)
        .map(customerWith),
    ),
    on(
      containerSaveCustomer,
      ({ name, phone }) => {
        // Compares the digits alone, so a number written with other spaces is still found.
        const known = customers.find(one => digits(phone) === digits(one.phone));
        if (known) refuse(`${known.name} has this number already`);
        const customer = { id: nextId(customers), name, phone, status: 'active' };
        customers.push(customer);
        return customerWith(customer);
      },
      'name',
      'phone',
    ),
    on(containerCustomer, ({ customer_id }) => ({
      customer: customerWith(customerOf(customer_id)),
      logs: log
        .filter(one => one.customer_id === customer_id && (one.quantity || one.amount))
        .map(shown),
    })),

    on(containerIssue, ({ customer_id, type_id, qty, payment_method }, who) => {
      // Credit is refused by the house rule before anything is looked up or moved.
      const credit = payment_method === 'credit';
      if (credit && !rules.allow_credit_issue) refuse('Containers don’t go out on credit here');
      const { name, containers_held } = customerWith(customerOf(customer_id));
      const most = rules.max_containers_per_customer;
      // Counts all types together: with 28 held, 3 more go over 30. A limit of 0 switches the
      // check off.
      if (most && containers_held + qty > most)
        refuse(`${name} holds ${containers_held}, and may hold ${most} at most`);
      const entry = { customer_id, type_id, action: 'issued', quantity: count(qty) };
      return move({ ...entry, date: day(), by: who.id }, credit);
    }),
    on(containerReturn, ({ customer_id, type_id, qty }, who) => {
      const entry = { customer_id, type_id, action: 'returned', quantity: count(qty) };
      return move({ ...entry, date: day(), by: who.id });
    }),
    on(containerDamage, ({ customer_id, type_id, qty, action, notes }, who) => {
      // The caller says whether it is 'damaged' or 'lost'. Both take the containers off the
      // customer and keep their share of the deposit.
      move({ customer_id, type_id, action, quantity: count(qty), notes, date: day(), by: who.id });
      return {};
    }),

    on(containerOut, () => ({
      totals: { total_held: quantity(held), total_deposit: deposit(held) },
      customers: holders(),
    })),
    on(containerRecovery, ({ threshold_days }) =>
      over(threshold_days).map(one => ({ ...one, days_since_activity: one.days_out })),
    ),
    on(containerOwed, owed),
    on(containerSettle, ({ customer_id, amount }, who) => pay(customer_id, amount, 'deposit', who)),
    on(containerTakeDeposit, ({ customer_id, amount }, who) =>
      pay(customer_id, amount, 'due', who),
    ),

    on(containerMyLog, (_, who) => ({
      staff_name: who.name,
      entries: since(day())
        .filter(one => one.by === who.id && one.type_id)
        .map(shown),
    })),
    on(containerMySummary, (_, who) => {
      // From 29 days ago up to and including today, which makes 30 days. Voided entries are out,
      // but payments count towards the active days.
      const own = since(day(29)).filter(one => one.by === who.id);
      return {
        staff_name: who.name,
        ...counts(own),
        days_active: new Set(own.map(one => one.date)).size,
      };
    }),

    on(containerLosses, ({ period }) => {
      const losses = since(startOf(period)).filter(isLoss);
      return {
        totals: {
          quantity: quantity(losses),
          replacement_cost: cents(sum(losses, one => one.cost)),
        },
        entries: losses.map(shown),
      };
    }),
    on(containerLiability, () => ({ total_liability: deposit(held), customers: owed() })),
    on(containerProfit, () => {
      const month = since(startOf('month'));
      const { collected, refunded } = depositsSince(startOf('month'));
      // Deposits kept for lost or damaged containers, plus what was paid later for ones that had
      // gone out on credit.
      const forfeitures = cents(
        amount(month, 'damaged', 'lost') + sum(month, one => one.kept ?? 0),
      );
      // What replacing them costs. A damaged crate with its deposit of 600 kept and a cost of 950
      // makes a net of -350.
      const write_offs = cents(sum(month, one => one.cost));
      return {
        deposits_collected: collected,
        deposits_refunded: refunded,
        forfeitures,
        write_offs,
        // Deposits that come and go are the customers' money.
        net: cents(forfeitures - write_offs),
      };
    }),
    on(containerAudit, () =>
      log.flatMap(({ id, corrected, quantity, date }) =>
        corrected
          ? {
              id,
              correction_type: quantity ? 'quantity' : 'void',
              reason: corrected.reason,
              log_id: id,
              old_quantity: corrected.from,
              new_quantity: quantity,
              corrected_by: nameOf(2),
              correction_date: date,
            }
          : [],
      ),
    ),

    on(containerSettings, ({ save, ...entry }, who) => {
      // Without `save` the call just reads the rules.
      if (!save) return rules;
      // Separates the business profile from the rules, so that names and phone numbers don't end
      // up among the rules.
      const { business_name, owner_name, owner_phone, city, ...changed } = entry;
      // `??` passes over what was not sent and stops at the first field that was; an empty text
      // counts as sent. Staff without the owner's right can still change the rules.
      if (!may('owner', who) && (business_name ?? owner_name ?? owner_phone ?? city) !== undefined)
        refuse('Only the owner changes the business profile');
      // Stands before the first write, like the check above, so a refused save changes nothing. An
      // hour that was not sent counts as 0 and passes.
      if ((changed.day_rollover_hour ?? 0) > 23) refuse('The day rolls over between 0 and 23');
      Object.assign(rules, changed);
      // Changes the person in the staff list itself, so entries recorded by the owner show the new
      // name too.
      const owner = staff.find(person => person.owner);
      if (owner)
        Object.assign(owner, { name: owner_name ?? owner.name, phone: owner_phone ?? owner.phone });
      // Fields that were not sent keep their old value.
      Object.assign(profile, {
        business_name: business_name ?? profile.business_name,
        owner_phone: owner_phone ?? profile.owner_phone,
        city: city ?? profile.city,
      });
      return rules;
    }),
    on(containerSetup, () => {
      // Worked out from the books on each call, so a step is ticked as soon as it is true. Staff
      // needs more than one person, as the owner is in the list too.
      const steps = [
        {
          key: 'profile',
          label: 'Fill in the business profile',
          done: Boolean(profile.business_name),
        },
        { key: 'types', label: 'Add a container type', done: types.length > 0 },
        { key: 'staff', label: 'Add your staff', done: staff.length > 1 },
        { key: 'customer', label: 'Add a customer', done: customers.length > 0 },
        { key: 'issue', label: 'Issue the first containers', done: log.length > 0 },
      ];
      // The steps weigh the same: 4 of 5 make 80.
      const done = steps.filter(step => step.done).length;
      return { progress_pct: Math.round((done / steps.length) * 100), steps };
    }),
    on(containerMe, (_, who) => ({
      name: who.name,
      phone: who.phone,
      business: { name: profile.business_name, city: profile.city },
    })),
  ];
}
