import { type Person, roleIn } from '../../src/core/staff';
import { dayOf, daysBetween, parseDay } from '../../src/kit/format';
import type {
  Customer,
  Package,
  PaymentMethod,
  Product,
} from '../../src/verticals/water/counter/calls';
import type { Production, QualityTest, Vehicle } from '../../src/verticals/water/office/calls';
import type { StandingOrder, StopStatus } from '../../src/verticals/water/rounds/calls';
import { byId, cents, day, during, nextId, now, refuse, sum, totalOf } from '../practice';
import { writeHistory } from './history';

/** The water station's books: every figure on its screens follows from these tables. */

/** Whoever walks in has no record. */
export const WALK_IN = 0;

export interface Sale {
  id: number;
  customer_id: number;
  product_id: number;
  quantity: number;
  /** New money, or new debt. What a prepaid package paid for is 0. */
  amount: number;
  method: PaymentMethod | 'account';
  channel: 'counter' | 'delivery';
  /** Refills that were bought ahead. */
  is_package?: boolean;
  /** Water that left the station: none when a package was sold. */
  litres: number;
  sold_at: string;
  sold_by?: number;
  /** The round that was out with whoever sold it. */
  round_id?: number;
}

interface Payment extends Pick<Sale, 'id' | 'customer_id' | 'amount' | 'round_id'> {
  method: PaymentMethod;
  paid_at: string;
}

export interface Round {
  id: number;
  rider_id: number;
  rider_name: string;
  date: string;
  items: { product_id: number; quantity: number }[];
  closed?: { date: string; cash: number; empties: number };
}

export interface RoundStop {
  id: number;
  round_id: number;
  customer_id: number;
  product_id: number;
  quantity: number;
  /** The standing order that it came from. */
  order_id?: number;
  promised_time?: string;
  is_adhoc?: boolean;
  status: StopStatus;
  sale?: Sale;
  empties: number;
  reason?: string;
  reschedule?: boolean;
  /** Failed, and on a later round since. */
  again?: boolean;
}

/** One of the station's own containers, with a customer. */
interface Held {
  customer_id: number;
  type: string;
  since: string;
}

export interface Outcome {
  quantity: number;
  empties: number;
  method: Sale['method'];
}

const litresIn = (product: Product) => Number(/([\d.]+)\s*L\b/i.exec(product.name)?.[1] ?? 0);

const WEEK = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

function isDue({ frequency, delivery_day }: StoredOrder, date: string) {
  const weekday = parseDay(date).getDay();
  if (frequency === 'alternate') return daysBetween('2026-01-01', date) % 2 === 0;
  if (frequency === 'mon_wed_fri') return [1, 3, 5].includes(weekday);
  if (frequency === 'tue_thu_sat') return [2, 4, 6].includes(weekday);
  return frequency === 'daily' || delivery_day === WEEK[weekday];
}

export type StoredCustomer = Customer & { credit_limit: number; deposits: number };
type StoredOrder = Omit<StandingOrder, 'customer_name' | 'product_name'>;

/** Who buys what, and what they still owe for it. */
function openAccounts() {
  const customers: StoredCustomer[] = [];
  const products: Product[] = [];
  const packages: Omit<Package, 'customer_name' | 'product_name' | 'status'>[] = [];
  const sales: Sale[] = [];
  const payments: Payment[] = [];

  const customerOf = (id: number) => byId(customers, id, 'customer');
  const productOf = (id: number) => byId(products, id, 'product');
  const nameOf = (id: number) => (id === WALK_IN ? 'Walk-in' : customerOf(id).name);

  const newCustomer = (entry: { name: string } & Partial<StoredCustomer>) => {
    const customer = {
      customer_type: 'household',
      status: 'active',
      credit_limit: 0,
      deposits: 0,
      ...entry,
      id: nextId(customers),
    };
    customers.push(customer);
    return customer;
  };

  const billed = (id: number) =>
    sales.filter(sale => sale.customer_id === id && sale.method === 'account');
  const paid = (id: number) => totalOf(payments, one => (one.customer_id === id ? one.amount : 0));
  const balanceOf = (id: number) => cents(sum(billed(id), sale => sale.amount) - paid(id));
  const owed = () => totalOf(customers, ({ id }) => balanceOf(id));

  const soldFrom = (from: string, to?: string) => during(sales, sale => sale.sold_at, from, to);

  /** The packages that pay for this product, the oldest first. */
  const packagesFor = (customer_id: number, product_id: number) =>
    packages
      .filter(one => one.customer_id === customer_id && one.product_id === product_id)
      .toReversed();

  const sell = (entry: Omit<Sale, 'id' | 'amount' | 'litres' | 'sold_at'>, sold_at = now()) => {
    const { customer_id, product_id, quantity } = entry;
    const product = productOf(product_id);
    let unpaid = quantity;
    for (const pack of packagesFor(customer_id, product_id)) {
      const prepaid = Math.min(pack.remaining, unpaid);
      pack.remaining -= prepaid;
      unpaid -= prepaid;
    }
    const amount = cents((product.price ?? 0) * unpaid);
    const litres = litresIn(product) * quantity;
    const sale: Sale = { id: sales.length + 1, ...entry, amount, litres, sold_at };
    sales.push(sale);
    return sale;
  };

  const sellPackage = (
    entry: Omit<(typeof packages)[number], 'id' | 'remaining'> & Pick<Sale, 'round_id'>,
    sold_at = now(),
  ) => {
    const { round_id, ...pack } = entry;
    const { customer_id, product_id, total_quantity, price_paid: amount } = pack;
    const id = nextId(packages);
    packages.unshift({ id, ...pack, remaining: total_quantity });
    const what = { customer_id, product_id, quantity: 1, amount, litres: 0, is_package: true };
    const how = { method: 'cash', channel: 'counter', round_id, sold_at } as const;
    sales.push({ id: sales.length + 1, ...what, ...how });
    return id;
  };

  const pay = (entry: Omit<Payment, 'id' | 'paid_at'>, paid_at = now()) => {
    if (entry.amount > 0) payments.push({ id: nextId(payments), ...entry, paid_at });
  };

  return {
    customers,
    products,
    packages,
    sales,
    payments,
    customerOf,
    productOf,
    nameOf,
    newCustomer,
    billed,
    paid,
    balanceOf,
    owed,
    soldFrom,
    packagesFor,
    sell,
    sellPackage,
    pay,
  };
}
type Accounts = ReturnType<typeof openAccounts>;

/** The station's own containers, and who has them. */
function openContainers({ productOf }: Accounts) {
  /** What the station owns, by type, and what never came back. */
  const containers: { type: string; litres: number; owned: number; lost: number; cost: number }[] =
    [];
  const held: Held[] = [];

  const typeFor = (product_id: number) => {
    const litres = litresIn(productOf(product_id));
    return containers.find(one => one.litres === litres);
  };
  const handOut = (customer_id: number, product_id: number, count: number, moment: string) => {
    const type = typeFor(product_id)?.type;
    const since = dayOf(new Date(moment));
    if (type) for (let i = 0; i < count; i++) held.push({ customer_id, type, since });
  };
  /** The oldest come back first. Bottles of their own, which people give too, are not in the books. */
  const takeBack = (customer_id: number, product_id: number, count: number) => {
    const type = typeFor(product_id)?.type;
    for (let i = 0; i < count; i++) {
      const found = held.findIndex(one => one.customer_id === customer_id && one.type === type);
      if (found >= 0) held.splice(found, 1);
    }
  };

  /** Of what the customer has from here, as many as are brought full. */
  const holds = ({ customer_id, product_id, quantity }: RoundStop) => {
    const type = typeFor(product_id)?.type;
    const own = held.filter(one => one.customer_id === customer_id && one.type === type);
    return Math.min(own.length, quantity);
  };

  return { containers, held, typeFor, handOut, takeBack, holds };
}

/** What the riders take out, and what they bring back. */
function openRounds(
  staff: Person[],
  { customers, sales, payments, customerOf, productOf, sell }: Accounts,
  { held, typeFor, handOut, takeBack }: ReturnType<typeof openContainers>,
) {
  const orders: StoredOrder[] = [];
  const rounds: Round[] = [];
  const stops: RoundStop[] = [];

  /** Who takes water out: the people who work here and run nothing. */
  const riders = () => staff.filter(one => ['rider', 'attendant'].includes(roleIn(one, 'water')));
  /** Each rider has routes of his own. */
  const ridesFor = (rider_id: number, customer: Customer) => {
    const routes = [...new Set(customers.map(one => one.route).filter(Boolean))];
    const people = riders();
    return people[Math.max(0, routes.indexOf(customer.route)) % people.length]?.id === rider_id;
  };

  const roundOf = (id: number) => byId(rounds, id, 'round');
  /** Those that are out, and those reconciled today, also when they went out before. */
  const current = () => rounds.filter(({ closed }) => !closed || closed.date === day());
  const stopsOf = ({ id }: Round) => stops.filter(stop => stop.round_id === id);
  const statusOf = (round: Round) => {
    const own = stopsOf(round);
    const open = own.filter(stop => stop.status === 'pending').length;
    if (round.closed) return 'reconciled';
    if (own.length && !open) return 'completed';
    return open < own.length ? 'in_progress' : 'issued';
  };
  /** All the cash that its rider took while it was out, at a stop or anywhere else. */
  const cashOf = ({ id }: Round) =>
    totalOf([...sales, ...payments], one =>
      one.round_id === id && one.method === 'cash' ? one.amount : 0,
    );
  const emptiesOf = (round: Round) => sum(stopsOf(round), stop => stop.empties);
  const openRound = (rider_id: number) =>
    rounds.find(round => round.rider_id === rider_id && !round.closed);
  /** What a rider takes anywhere while his round is out, he hands in with it. */
  const roundWith = (who: Person) => openRound(who.id)?.id;

  /** What a rider still has on board of this size. */
  const aboard = (round: Round, product_id: number) => {
    const litres = litresIn(productOf(product_id));
    const count = (one?: { product_id: number; quantity: number }) =>
      one && litresIn(productOf(one.product_id)) === litres ? one.quantity : 0;
    return sum(round.items, count) - sum(stopsOf(round), ({ sale }) => count(sale));
  };
  /** Nobody takes out more containers than the station has. */
  const checkStation = (product_id: number, quantity: number) => {
    const found = typeFor(product_id);
    if (!found) return;
    const { type, owned, lost } = found;
    const out = held.filter(one => one.type === type).length;
    const onRoad = sum(rounds, round => (round.closed ? 0 : aboard(round, product_id)));
    const left = owned - lost - out - onRoad;
    if (quantity > left) refuse(`The station has only ${left} of the ${type}s`);
  };

  const addStop = (
    stop: Pick<RoundStop, 'round_id' | 'customer_id' | 'product_id' | 'quantity'> &
      Partial<RoundStop>,
  ) => stops.push({ status: 'pending', empties: 0, ...stop, id: stops.length + 1 });

  /** What was not served goes out again with the same rider, or with who has the route since he left. */
  const isLeftFor = (rider_id: number, stop: RoundStop) => {
    const round = roundOf(stop.round_id);
    const isOpen = stop.status === 'pending' ? round.closed : stop.reschedule && !stop.again;
    if (!isOpen) return false;
    return riders().some(({ id }) => id === round.rider_id)
      ? round.rider_id === rider_id
      : ridesFor(rider_id, customerOf(stop.customer_id));
  };

  /** Opens a rider's round, with what the last one left and what the standing orders bring. */
  const issue = (rider_id: number, items: Round['items'], date = day()) => {
    const rider = byId(riders(), rider_id, 'rider');
    const round: Round = { id: nextId(rounds), rider_id, rider_name: rider.name, date, items };
    const left = stops.filter(stop => isLeftFor(rider_id, stop));
    rounds.push(round);
    for (const stop of left)
      if (stop.status === 'pending') stop.round_id = round.id;
      else {
        const { reason, reschedule, ...order } = stop;
        addStop({ ...order, round_id: round.id, status: 'pending' });
        stop.again = true;
      }
    const planned = new Set(
      rounds
        .filter(one => one.date === date)
        .flatMap(one => stopsOf(one).map(stop => stop.order_id)),
    );
    const due = orders.filter(order => {
      const customer = customerOf(order.customer_id);
      const runs = order.active && customer.status === 'active' && isDue(order, date);
      return runs && !planned.has(order.id) && ridesFor(rider_id, customer);
    });
    for (const { id: order_id, customer_id, product_id, quantity } of due)
      addStop({ round_id: round.id, customer_id, product_id, quantity, order_id });
    return { round, planned: due.length, left: left.length };
  };

  const deliver = (stop: RoundStop, { quantity, empties, method }: Outcome, moment?: string) => {
    const { customer_id, product_id, round_id } = stop;
    const what = { customer_id, product_id, quantity, method, round_id };
    const sale = sell({ ...what, channel: 'delivery' }, moment);
    Object.assign(stop, { status: 'delivered', sale, empties });
    takeBack(customer_id, product_id, empties);
    handOut(customer_id, product_id, quantity, sale.sold_at);
    return sale;
  };

  /** Closes a round with what was counted. Empties that the rider took and did not bring are lost. */
  const reconcile = (round: Round, cash: number, empties: number, date = day()) => {
    if (round.closed) refuse(`${round.rider_name}'s round is reconciled already`);
    round.closed = { date, cash, empties };
    let missing = emptiesOf(round) - empties;
    for (const stop of stopsOf(round)) {
      const type = typeFor(stop.product_id);
      const lost = Math.max(0, Math.min(missing, stop.empties));
      if (type) type.lost += lost;
      missing -= lost;
    }
  };

  return {
    orders,
    rounds,
    stops,
    riders,
    roundOf,
    current,
    stopsOf,
    statusOf,
    cashOf,
    emptiesOf,
    openRound,
    roundWith,
    aboard,
    checkStation,
    addStop,
    issue,
    deliver,
    reconcile,
  };
}

export function openRecords(staff: Person[]) {
  const runs: (Production & { date: string })[] = [];
  const tests: (QualityTest & { id: number; date: string })[] = [];
  const vehicles: Omit<Vehicle, 'doc_status'>[] = [];
  const expenses: {
    id: number;
    category: string;
    amount: number;
    description: string;
    date: string;
  }[] = [];

  const accounts = openAccounts();
  const containers = openContainers(accounts);
  const trips = openRounds(staff, accounts, containers);
  const madeFrom = (from: string, to?: string) =>
    sum(during(runs, from, to), run => run.treated_litres);
  const plant = { runs, madeFrom, tests, vehicles, expenses };
  const records = { ...accounts, ...containers, ...trips, ...plant };
  writeHistory(records);
  return records;
}

export type Records = ReturnType<typeof openRecords>;
