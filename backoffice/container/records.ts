import type { Person } from '../../src/core/staff';
import { daysBetween, money } from '../../src/kit/format';
import { type ContainerType, type Holding, refundOf } from '../../src/verticals/container/calls';
import { byId, cents, day, nextId, refuse, sum, totalOf } from '../practice';

/** The depot's books: where the containers are, and whose deposits are held for them. */

/** What a customer has of one type, with the day on which each went out, oldest first. */
interface Held extends Holding {
  customer_id: number;
  out: string[];
  /** What went out on credit: still to be paid. */
  due: number;
  /** What is still to be paid for those on credit that were damaged or lost. */
  gone: number;
}

export interface Movement {
  id: number;
  date: string;
  customer_id: number;
  /** None for a deposit that was settled without containers. */
  type_id?: number;
  action: string;
  quantity: number;
  /** The deposit that came in, went back or was kept. */
  amount: number;
  /** The part of a payment that was for containers that are gone. */
  kept?: number;
  /** What it takes to replace what was damaged or lost. */
  cost: number;
  by: number;
  notes?: string;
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

export const isLoss = ({ action }: { action: string }) => action === 'damaged' || action === 'lost';
export const quantity = (list: readonly { quantity: number }[]) => sum(list, one => one.quantity);
export const deposit = (list: readonly Held[]) => totalOf(list, one => one.deposit);
export const depositsIn = (list: readonly Movement[], ...actions: string[]) =>
  totalOf(list, one => (actions.includes(one.action) ? one.amount : 0));

export function openRecords(staff: Person[]) {
  const tables = openTables(staff);
  const holdings = openHoldings(tables);
  return { ...tables, ...holdings, ...openMoves(tables, holdings), ...openLog(tables) };
}

export type Records = ReturnType<typeof openRecords>;

function openTables(staff: Person[]) {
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
  const held: Held[] = [];
  const typeOf = (id: unknown) => byId(types, id, 'container type');
  const customerOf = (id: unknown) => byId(customers, id, 'customer');
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name;
  return { staff, rules, types, customers, log, held, typeOf, customerOf, nameOf };
}

type Tables = ReturnType<typeof openTables>;

/** How many of each type are where, and what each customer has. */
function openHoldings({ types, customers, log, held }: Tables) {
  const balanceOf = ({ id, owned_total }: ContainerType) => {
    const out = quantity(held.filter(one => one.type_id === id));
    const lost = quantity(log.filter(one => one.type_id === id && isLoss(one)));
    return { out, lost, at_depot: owned_total - out - lost };
  };

  const customerWith = (customer: Tables['customers'][number]) => {
    const own = held.filter(one => one.customer_id === customer.id);
    return {
      ...customer,
      containers_held: quantity(own),
      deposit_balance: deposit(own),
      deposit_due: totalOf(own, one => one.due + one.gone),
      holdings: own.map(({ type_id, quantity, deposit }) => ({ type_id, quantity, deposit })),
      /** Since the oldest of what is out went out. */
      days_out: Math.max(
        0,
        ...own.flatMap(({ out: [first] }) => (first ? daysBetween(first, day()) : [])),
      ),
    };
  };
  const holders = () =>
    customers
      .map(customerWith)
      .filter(one => one.containers_held)
      .sort((a, b) => b.days_out - a.days_out);
  const over = (days: number) => holders().filter(one => one.days_out > days);

  const board = () => ({
    total_owned: sum(types, type => type.owned_total),
    at_depot: sum(types, type => balanceOf(type).at_depot),
    out_customers: quantity(held),
    lost: quantity(log.filter(isLoss)),
  });
  return { balanceOf, customerWith, holders, over, board };
}

/** Moves containers and money, and writes both down. */
function openMoves(
  { log, held, typeOf, customerOf }: Tables,
  { balanceOf, customerWith }: ReturnType<typeof openHoldings>,
) {
  /** Moves containers and the deposit with them. Gives the deposit. */
  const move = (
    entry: Omit<Movement, 'id' | 'amount' | 'cost' | 'type_id'> & { type_id: number },
    credit?: boolean,
  ) => {
    const { customer_id, type_id, action, quantity, date } = entry;
    const type = typeOf(type_id);
    const { name } = customerOf(customer_id);
    let holding = held.find(one => one.customer_id === customer_id && one.type_id === type_id);
    if (!holding) {
      holding = { customer_id, type_id, quantity: 0, deposit: 0, due: 0, gone: 0, out: [] };
      held.push(holding);
    }
    let amount = cents(type.deposit_value * quantity);
    if (action === 'issued') {
      const { at_depot } = balanceOf(type);
      if (quantity > at_depot) refuse(`Only ${at_depot} x ${type.name} left at the depot`);
      const paid = credit ? 'due' : 'deposit';
      holding[paid] = cents(holding[paid] + amount);
      holding.out.push(...Array<string>(quantity).fill(date));
    } else {
      if (quantity > holding.quantity)
        refuse(`${name} holds ${holding.quantity} x ${type.name}, not ${quantity}`);
      amount = refundOf(holding, quantity);
      holding.deposit = cents(holding.deposit - amount);
      const due = refundOf({ ...holding, deposit: holding.due }, quantity);
      holding.due = cents(holding.due - due);
      // Only what comes back need not be paid any more.
      if (isLoss(entry)) holding.gone = cents(holding.gone + due);
      holding.out.splice(0, quantity);
    }
    holding.quantity = holding.out.length;
    const cost = isLoss(entry) ? cents(type.replacement_cost * quantity) : 0;
    log.unshift({ ...entry, id: nextId(log), amount: credit ? 0 : amount, cost });
    return { amount };
  };

  /** Money without containers: a deposit goes back, or what is due of it comes in. */
  const pay = (customer_id: number, amount: number, from: 'deposit' | 'due', who: Person) => {
    const { name, deposit_balance, deposit_due } = customerWith(customerOf(customer_id));
    const isDue = from === 'due';
    const most = isDue ? deposit_due : deposit_balance;
    if (!(amount > 0)) refuse('Enter a valid amount');
    if (amount > most) refuse(`Only ${money(most)} is ${isDue ? 'due from' : 'held for'} ${name}`);
    const own = held.filter(one => one.customer_id === customer_id);
    let left = amount;
    const take = (one: Held, part: 'deposit' | 'due' | 'gone') => {
      const taken = Math.min(left, one[part]);
      one[part] = cents(one[part] - taken);
      left = cents(left - taken);
      return taken;
    };
    if (isDue) for (const one of own) take(one, 'gone');
    const kept = cents(amount - left);
    for (const one of own) {
      const taken = take(one, from);
      if (isDue) one.deposit = cents(one.deposit + taken);
    }
    const action = isDue ? 'paid' : 'settled';
    const entry = { customer_id, action, quantity: 0, amount, kept, cost: 0 };
    log.unshift({ ...entry, id: nextId(log), date: day(), by: who.id });
    return { new_balance: cents(most - amount) };
  };
  return { move, pay };
}

/** Reads the log: what happened since a day, and what came in and went back by it. */
function openLog({ log, typeOf, customerOf, nameOf }: Tables) {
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
  const depositsSince = (date: string) => {
    const collected = depositsIn(since(date), 'issued', 'paid');
    const refunded = depositsIn(since(date), 'returned', 'settled');
    return { collected, refunded, net: cents(collected - refunded) };
  };
  return { shown, since, depositsSince };
}
