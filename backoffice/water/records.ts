/*
 * Holds the station's tables and the rules that change them. openRecords builds three layers in
 * order: accounts, with customers, sales and payments; containers, which reads products from the
 * accounts; and rounds, which sells through the first and moves bottles through the second. A
 * delivery runs through all three: handOut, takeBack, sell, then the stop is marked. Balances,
 * free stock and round states are worked out from the rows on demand, while lost containers and
 * what remains of a package are kept as counts.
 */
import { type Person, roleIn } from '../../src/core/staff';
import { daysBetween, parseDay } from '../../src/kit/format';
import type {
  Customer,
  Package,
  PaymentMethod,
  Product,
} from '../../src/verticals/water/counter/calls';
import type { Production, QualityTest, Vehicle } from '../../src/verticals/water/office/calls';
import type { StandingOrder, StopStatus } from '../../src/verticals/water/rounds/calls';
import { byId, cents, day, dayAt, during, nextId, now, refuse, sum, totalOf } from '../practice';

/** The water station's books: every figure on its screens follows from these tables. */

/** Whoever walks in has no record. */
export const WALK_IN = 0;

export interface Sale {
  id: number;
  customer_id: number;
  product_id: number;
  quantity: number;
  /** What a prepaid package paid for is 0. */
  amount: number;
  method: PaymentMethod | 'account';
  channel: 'counter' | 'delivery';
  /** None when a package was sold. */
  litres: number;
  sold_at: string;
}

/**
 * Belongs to a customer and not to a sale: it lowers the whole balance, not one bill.
 */
interface Payment extends Pick<Sale, 'id' | 'customer_id' | 'amount'> {
  paid_at: string;
}

export interface Round {
  id: number;
  rider_id: number;
  rider_name: string;
  date: string;
  items: { product_id: number; quantity: number }[];
  /**
   * Once set, the round is reconciled. cash is the amount that was counted, which may differ from
   * cashOf.
   */
  closed?: { date: string; cash: number };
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
}

interface ContainerType {
  type: string;
  litres: number;
  owned: number;
  lost: number;
  cost: number;
}

export type StoredCustomer = Omit<Customer, 'account_balance'> & { credit_limit: number };
export type StoredOrder = Omit<StandingOrder, 'customer_name' | 'product_name'>;
type StoredPackage = Omit<Package, 'customer_name' | 'product_name' | 'status'> &
  Pick<Sale, 'customer_id' | 'product_id'>;

/**
 * Reads the size out of the name: 20L refill gives 20, and a name without a size gives 0. Litres
 * sold and the container type both depend on it.
 */
const litresIn = (product: Product) => Number(/([\d.]+)\s*L\b/i.exec(product.name)?.[1] ?? 0);

const WEEK = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

function isDue({ frequency, delivery_day }: StoredOrder, date: string) {
  const weekday = parseDay(date).getDay();
  // Counted from one fixed day, so all alternate orders fall on the same days, whenever they
  // began.
  if (frequency === 'alternate') return daysBetween('2026-01-01', date) % 2 === 0;
  if (frequency === 'mon_wed_fri') return [1, 3, 5].includes(weekday);
  if (frequency === 'tue_thu_sat') return [2, 4, 6].includes(weekday);
  // Weekly orders end here and go by the name of the day; a blank delivery_day matches none.
  return frequency === 'daily' || delivery_day === WEEK[weekday];
}

/** Who buys what, and what they still owe for it. */
function openAccounts() {
  const customers: StoredCustomer[] = [];
  const products: Product[] = [];
  const packages: StoredPackage[] = [];
  const sales: Sale[] = [];
  const payments: Payment[] = [];

  const customerOf = (id: number) => byId(customers, id, 'customer');
  const productOf = (id: number) => byId(products, id, 'product');
  const nameOf = (id: number) => (id === WALK_IN ? 'Walk-in' : customerOf(id).name);

  const newCustomer = (entry: { name: string } & Partial<StoredCustomer>) => {
    const usual = { customer_type: 'household', status: 'active', credit_limit: 0 };
    // The id comes last so that entry can't set it, while the usual values can be overridden.
    const customer = { ...usual, ...entry, id: nextId(customers) };
    customers.push(customer);
    return customer;
  };

  const billed = (id: number) =>
    sales.filter(sale => sale.customer_id === id && sale.method === 'account');
  const paid = (id: number) => totalOf(payments.filter(one => one.customer_id === id));
  // Above 0 the customer owes; below 0 they have paid ahead. Sales in cash or mpesa don't touch
  // it. 600 and 400 on account with 300 paid leave 700.
  const balanceOf = (id: number) => cents(totalOf(billed(id)) - paid(id));
  const owed = () => totalOf(customers, ({ id }) => balanceOf(id));
  const soldFrom = (from: string, to?: string) => during(sales, sale => sale.sold_at, from, to);

  const book = (entry: Omit<Sale, 'id'>) => {
    // The count gives the next id, which is unique only while no sale is taken out of the list.
    const sale = { id: sales.length + 1, ...entry };
    sales.push(sale);
    return sale;
  };
  /** The oldest package pays first. */
  const sell = (entry: Omit<Sale, 'id' | 'amount' | 'litres' | 'sold_at'>, sold_at = now()) => {
    const { customer_id, product_id, quantity } = entry;
    const product = productOf(product_id);
    let unpaid = quantity;
    for (const pack of packages)
      if (pack.customer_id === customer_id && pack.product_id === product_id) {
        // Packages stand in the order they were sold. For 3 bottles at 180 with 1 left in a
        // package, that one is used up, 2 stay unpaid and the amount is 360, while the litres
        // count all 3. A used-up package gives 0 and the loop goes on.
        const prepaid = Math.min(pack.remaining, unpaid);
        pack.remaining -= prepaid;
        unpaid -= prepaid;
      }
    const amount = cents((product.price ?? 0) * unpaid);
    return book({ ...entry, amount, litres: litresIn(product) * quantity, sold_at });
  };
  const sellPackage = (entry: Omit<StoredPackage, 'id' | 'remaining'>, sold_at = now()) => {
    // The money is booked now and the bottles later at 0, so income counts once; litres are 0 here
    // because the water leaves with those later sales.
    const { customer_id, product_id, total_quantity, price_paid: amount } = entry;
    packages.push({ id: nextId(packages), ...entry, remaining: total_quantity });
    const how = { method: 'cash', channel: 'counter' } as const;
    book({ customer_id, product_id, quantity: 1, amount, litres: 0, ...how, sold_at });
  };

  const pay = (entry: Omit<Payment, 'id' | 'paid_at'>, paid_at = now()) =>
    payments.push({ id: nextId(payments), ...entry, paid_at });

  const tables = { customers, products, packages, sales, payments };
  const selling = { billed, paid, balanceOf, owed, soldFrom, sell, sellPackage, pay };
  return { ...tables, ...selling, customerOf, productOf, nameOf, newCustomer };
}
type Accounts = ReturnType<typeof openAccounts>;

/** The station's own containers, and who has them. */
function openContainers({ productOf }: Accounts) {
  const containers: ContainerType[] = [
    { type: '20L bottle', litres: 20, owned: 80, lost: 3, cost: 950 },
    { type: '10L bottle', litres: 10, owned: 30, lost: 1, cost: 600 },
    { type: '5L bottle', litres: 5, owned: 20, lost: 0, cost: 350 },
  ];
  // One row per container, not per customer, so that each keeps its own date.
  const held: { customer_id: number; of: ContainerType; since: string }[] = [];

  const typeFor = (product_id: number) =>
    containers.find(({ litres }) => litres === litresIn(productOf(product_id)));
  const heldBy = (customer_id: number, product_id: number) =>
    held.filter(one => one.customer_id === customer_id && one.of === typeFor(product_id));

  const handOut = (customer_id: number, product_id: number, count: number, since = day()) => {
    const of = typeFor(product_id);
    if (!of) return;
    // What is neither lost nor with a customer: 80 owned, 3 lost and 29 held leave 48. The whole
    // count is checked before the first row is pushed.
    const left = of.owned - of.lost - held.filter(one => one.of === of).length;
    if (count > left) refuse(`The station has only ${left} of the ${of.type}s`);
    for (let i = 0; i < count; i++) held.push({ customer_id, of, since });
  };
  /** The oldest come back first. Bottles of their own, which people give too, are not in the books. */
  const takeBack = (customer_id: number, product_id: number, count: number) => {
    // heldBy returns a new list, so held can be spliced during the walk. slice ignores any count
    // beyond what the customer has.
    for (const one of heldBy(customer_id, product_id).slice(0, count))
      held.splice(held.indexOf(one), 1);
  };

  return { containers, held, typeFor, heldBy, handOut, takeBack };
}

/** What the riders take out, and what they bring back. */
function openRounds(
  staff: Person[],
  { customers, customerOf, sell }: Accounts,
  { containers, handOut, takeBack }: ReturnType<typeof openContainers>,
) {
  const orders: StoredOrder[] = [];
  const rounds: Round[] = [];
  const stops: RoundStop[] = [];

  /** Who takes water out: the people who work here and run nothing. */
  const riders = () => staff.filter(one => ['rider', 'attendant'].includes(roleIn(one, 'water')));
  /** Each rider has routes of his own. */
  const ridesFor = (rider_id: number, { route }: StoredCustomer) => {
    const routes = [...new Set(customers.map(one => one.route).filter(Boolean))];
    const people = riders();
    // Routes go round the riders in order of first appearance: with 3 routes and 2 riders, the
    // first rider has the first and the third. An unknown or blank route counts as the first.
    // Without riders nobody matches.
    return people[Math.max(0, routes.indexOf(route)) % people.length]?.id === rider_id;
  };

  const roundOf = (id: number) => byId(rounds, id, 'round');
  /** Those that are out, and those reconciled today, also when they went out before. */
  const current = () => rounds.filter(({ closed }) => !closed || closed.date === day());
  const stopsOf = ({ id }: Round) => stops.filter(stop => stop.round_id === id);
  const statusOf = (round: Round) => {
    const own = stopsOf(round);
    const open = own.filter(stop => stop.status === 'pending').length;
    // The order of the checks matters: closed wins over the stops, and a round without stops is
    // issued, not completed. Failed stops are no longer open. With 2 of 5 stops pending the round
    // is in_progress.
    if (round.closed) return 'reconciled';
    if (own.length && !open) return 'completed';
    return open < own.length ? 'in_progress' : 'issued';
  };
  const cashOf = (round: Round) =>
    totalOf(stopsOf(round), ({ sale }) => (sale?.method === 'cash' ? sale.amount : 0));
  const emptiesOf = (round: Round) => sum(stopsOf(round), stop => stop.empties);

  const addStop = (stop: Omit<RoundStop, 'id' | 'status' | 'empties'>) =>
    stops.push({ id: stops.length + 1, status: 'pending', empties: 0, ...stop });

  /** Opens a rider's round, with what the standing orders bring that are on no round of the day yet. */
  const issue = (rider_id: number, items: Round['items'], date = day()) => {
    const { name: rider_name } = byId(riders(), rider_id, 'rider');
    // Gathers the orders already on a round of this date, delivered or not, so a second round that
    // day repeats none of them. Stops without an order give undefined, which matches no order.
    const planned = rounds
      .filter(one => one.date === date)
      .flatMap(one => stopsOf(one).map(stop => stop.order_id));
    const round: Round = { id: nextId(rounds), rider_id, rider_name, date, items };
    rounds.push(round);
    for (const order of orders) {
      const { id: order_id, customer_id, product_id, quantity } = order;
      const customer = customerOf(customer_id);
      const runs = order.active && customer.status === 'active' && isDue(order, date);
      if (runs && ridesFor(rider_id, customer) && !planned.includes(order_id))
        addStop({ round_id: round.id, customer_id, product_id, quantity, order_id });
    }
    return round;
  };

  const deliver = (
    stop: RoundStop,
    { quantity, empties, method }: Pick<Sale, 'quantity' | 'method'> & { empties: number },
    moment = now(),
  ) => {
    const { customer_id, product_id } = stop;
    // handOut goes first, as it can refuse for want of bottles, and at that point nothing else is
    // written. takeBack then takes the oldest, so the new ones stay: 3 held, 3 more and 3 empties
    // back leave 3.
    handOut(customer_id, product_id, quantity, dayAt(moment));
    takeBack(customer_id, product_id, empties);
    const sale = sell({ customer_id, product_id, quantity, method, channel: 'delivery' }, moment);
    Object.assign(stop, { status: 'delivered', sale, empties });
  };

  /** Closes a round with what was counted. Empties that the rider took and did not bring are lost. */
  const reconcile = (round: Round, cash: number, empties: number, date = day()) => {
    if (round.closed) refuse(`${round.rider_name}'s round is reconciled already`);
    round.closed = { date, cash };
    const [big] = containers;
    // Empties taken at the stops less those counted: 12 and 10 make 2 lost. A surplus doesn't
    // lower lost. The count has no sizes, so all of it goes on the first row.
    if (big) big.lost += Math.max(0, emptiesOf(round) - empties);
  };

  const tables = { orders, rounds, stops, riders };
  const found = { roundOf, current, stopsOf, statusOf, cashOf, emptiesOf };
  return { ...tables, ...found, addStop, issue, deliver, reconcile };
}

export function openRecords(staff: Person[]) {
  const accounts = openAccounts();
  const containers = openContainers(accounts);
  const runs: (Production & { date: string })[] = [];
  // Spreads the three layers into one object that shares their arrays, so a table must be changed
  // in place: replacing one here would leave the closures on the old one.
  const records = {
    ...accounts,
    ...containers,
    ...openRounds(staff, accounts, containers),
    runs,
    madeFrom: (from: string, to?: string) =>
      sum(during(runs, from, to), ({ treated_litres }) => treated_litres),
    tests: [] as (QualityTest & { id: number; date: string })[],
    vehicles: [] as Omit<Vehicle, 'doc_status'>[],
    expenses: [] as Expense[],
  };
  return records;
}

export interface Expense {
  id: number;
  category: string;
  amount: number;
  description: string;
  date: string;
}

export type Records = ReturnType<typeof openRecords>;
