/*
 * Holds the dairy's working data in memory, with the rules that turn it into money: milk priced by
 * band, debts taken off, payouts released, buyers' balances and costs. It is built in layers:
 * centre data first, then milk, then payouts and costs, which take arrays and helpers from the
 * layers before. The arrays are shared by reference, so they have to be changed in place; a new
 * array assigned in one spot would leave the other holders with the old one. Milk counts as unpaid
 * until a release stamps it with a payout_id.
 */
import type { Person } from '../../src/core/staff';
import { addDays, dayOf, daysBetween, humanize, money, today } from '../../src/kit/format';
import type { Buyer } from '../../src/verticals/dairy/buyers/calls';
import type { Band, Farmer, Shift } from '../../src/verticals/dairy/milk/calls';
import type {
  ExpenseEntry,
  Message,
  Route,
  TripEntry,
} from '../../src/verticals/dairy/office/calls';
import type { AdvanceEntry, AdvanceStatus, Product } from '../../src/verticals/dairy/payout/calls';
import { cycleOf, type Span } from '../../src/verticals/dairy/periods';
import type { CorrectedField, QualityEntry } from '../../src/verticals/dairy/quality/calls';
import {
  byId,
  cents,
  during,
  nextId,
  now,
  openOf,
  percent,
  refuse,
  sum,
  table,
  totalOf,
} from '../practice';

/**
 * The collection centre's books: every figure on its screens follows from these tables. Days are
 * "YYYY-MM-DD", moments ISO texts. Lists run from old to new.
 */

export interface Collection {
  id: number;
  farmer_id: number;
  date: string;
  shift: Shift;
  litres: number;
  quality_band: Band;
  /**
   * Copied from the band's rate when the milk comes in. Changed rates leave it alone until a test
   * or a band correction prices the milk anew.
   */
  price_per_litre: number;
  recorded_at: string;
  /** The clerk's id. */
  recorded_by: number;
  /** The payout that paid for it. Until then it can still be corrected. */
  payout_id?: number;
}

/**
 * Milk turned away. It has no price and stays out of the collections, so neither payouts nor the
 * litre balance see it.
 */
export interface Rejection {
  id: number;
  farmer_id: number;
  date: string;
  shift: Shift;
  litres_rejected: number;
  reason: string;
  recorded_at: string;
}

/**
 * The farmer is copied from the tested collection, so figures by farmer need no lookup there.
 */
export interface QualityTest extends QualityEntry {
  id: number;
  farmer_id: number;
  date: string;
  band: Band;
}

interface Correction {
  id: number;
  collection_id: number;
  field_changed: CorrectedField;
  /**
   * Both values are texts whatever the field is, and the old one is read when the correction is
   * asked for, not when it is approved.
   */
  old_value: string;
  new_value: string;
  reason: string;
  requested_by: string;
  /**
   * Goes from 'pending' to 'approved' or 'rejected', and no further.
   */
  status: string;
}

export interface Advance extends Omit<AdvanceEntry, 'advance_type'> {
  id: number;
  /**
   * The call's entry names this advance_type; the books keep it as type.
   */
  type: AdvanceEntry['advance_type'];
  /** Taken off payouts so far. */
  recovered: number;
  date: string;
  reason?: string;
  /**
   * Payouts take from an advance while this is 'active'. It becomes 'recovered' when nothing is
   * left to take.
   */
  status: AdvanceStatus;
}

/** Farm inputs that a farmer took on credit. */
interface InputIssue {
  id: number;
  farmer_id: number;
  product_id: number;
  quantity: number;
  amount: number;
  recovered: number;
  date: string;
}

/**
 * One farmer's part of a payout, fixed when it is calculated: deductions are advances plus inputs,
 * and net is gross less deductions.
 */
export interface PayoutLine {
  /**
   * The farmer's id again, which is unique here because a farmer gets at most one line in a
   * payout.
   */
  id: number;
  farmer_id: number;
  litres: number;
  gross: number;
  advances: number;
  inputs: number;
  deductions: number;
  net: number;
  payment_status: string;
  method: string;
}

export interface Payout extends Span {
  id: number;
  status: 'draft' | 'released';
  lines: PayoutLine[];
}

interface Delivery {
  id: number;
  buyer_id: number;
  date: string;
  litres: number;
  /**
   * Litres at the buyer's price when delivered; a later change of price does not touch it.
   */
  amount: number;
}

interface BuyerPayment {
  id: number;
  buyer_id: number;
  date: string;
  amount: number;
}

export interface Expense extends ExpenseEntry {
  id: number;
  date: string;
}

export interface Trip extends TripEntry {
  id: number;
  date: string;
  /**
   * Worked out from the cost model when the trip is saved, not entered.
   */
  total_cost: number;
}

export interface AuditEntry {
  model: string;
  record_id: number;
  detail: string;
  user: string;
  /**
   * A moment, unlike the plain day that `date` holds in the other tables.
   */
  date: string;
}

/**
 * The keys are the buyers' payment_terms. Terms not listed here are treated as 0 days.
 */
const TERM_DAYS: Record<string, number> = { cash: 0, '7_days': 7, '14_days': 14, '30_days': 30 };

export const inSpan = <T extends { date: string }>(
  list: readonly T[],
  { date_from = '', date_to }: Partial<Span>,
) => during(list, date_from, date_to);

/**
 * Prices collections and deliveries alike: 14.5 litres at 52 make 754. Each entry is rounded by
 * itself, before totals are formed.
 */
export const worthOf = ({ litres, price_per_litre }: { litres: number; price_per_litre: number }) =>
  cents(litres * price_per_litre);

/**
 * The order matters: payouts need the collections that openMilk makes, and all three later layers
 * need the centre.
 */
export function openRecords(staff: Person[]) {
  const centre = openCentre(staff);
  const milk = openMilk(centre);
  return { ...centre, ...milk, ...openPayouts(centre, milk), ...openCosts(centre) };
}

export type Records = ReturnType<typeof openRecords>;
type Centre = ReturnType<typeof openCentre>;

/** Who brings milk, who buys it, at what price, and who did what. */
function openCentre(staff: Person[]) {
  const settings = {
    business_name: 'Gatundu Dairy',
    county: 'Kiambu',
    kdb_licence: 'KDB/2024/0417',
    morning_start: '05:00',
    morning_end: '09:00',
    evening_start: '15:00',
    evening_end: '19:00',
    payout_cycle: 'biweekly',
    deduction_cap_pct: 40,
    sms_on_collection: true,
    sms_on_payout: true,
  };
  /** What a litre of each band brings the farmer. */
  const rates: { band: Band; rate: number }[] = [
    { band: 'a', rate: 52 },
    { band: 'b', rate: 48 },
    { band: 'c', rate: 44 },
  ];
  // The clerk's id is taken out of the row and his name put in, so the staff list has to contain
  // the ids used in ROUTES.
  const routes: (Route & { area?: string })[] = ROUTES.map(({ clerk, ...route }, i) => ({
    ...route,
    id: i + 1,
    pickup_am: '5:30am',
    pickup_pm: '4:00pm',
    assigned_clerk: byId(staff, clerk).name,
  }));
  /** A farmer's location is the name of his route. */
  const farmers: (Farmer & { location: string })[] = FARMERS.map((farmer, i) => ({
    ...farmer,
    id: i + 1,
    phone: farmer.payment_method === 'cash' ? '' : `+2547000002${String(i + 1).padStart(2, '0')}`,
    farmer_number: numberOf(i + 1),
    status: farmer.name === 'Mary Muthoni' ? 'dormant' : 'active',
  }));
  const buyers: (Buyer & { location?: string })[] = BUYERS.map((buyer, i) => ({
    ...buyer,
    id: i + 1,
    contact_phone: `+2547000003${String(i + 1).padStart(2, '0')}`,
  }));
  const products = PRODUCTS.map((product, i) => ({ ...product, id: i + 1 }));
  const messages: Message[] = [];
  const audit: AuditEntry[] = [];

  const farmer = (id: number) => byId(farmers, id, 'farmer');
  // The link goes by name, not by id: when a route is renamed, its farmers show 'No route' until
  // their location follows.
  const routeOf = (farmer_id: number) => {
    const { location } = farmer(farmer_id);
    return routes.some(route => route.name === location) ? location : 'No route';
  };
  const buyer = (id: number) => byId(buyers, id, 'buyer');
  // Refuses an unknown band instead of returning undefined, which would turn the price and every
  // sum over it into NaN.
  const rateOf = (band: Band) => rates.find(one => one.band === band)?.rate ?? refuse('No rate');

  // The date can be passed in, so that an event entered with an earlier moment is logged at that
  // moment.
  const log = (model: string, record_id: number, detail: string, user: string, date = now()) =>
    audit.push({ model, record_id, detail, user, date });

  return {
    staff,
    settings,
    rates,
    routes,
    farmers,
    buyers,
    products,
    messages,
    audit,
    farmer,
    routeOf,
    buyer,
    rateOf,
    log,
  };
}

/** The milk that came in and went out, and what the buyers paid. */
function openMilk({ farmer, buyer, rateOf, log }: Centre) {
  const collections: Collection[] = [];
  const rejections: Rejection[] = [];
  const tests: QualityTest[] = [];
  const corrections: Correction[] = [];
  const deliveries: Delivery[] = [];
  const payments: BuyerPayment[] = [];

  /** Takes milk in at the rate of its band. */
  const collect = (
    milk: Pick<Collection, 'farmer_id' | 'litres' | 'shift' | 'quality_band'>,
    who: Person,
    recorded_at = now(),
  ) => {
    // The day is taken from recorded_at, so the two agree for milk entered with an earlier moment.
    // The rate is looked up before the push, so a refused band leaves no collection behind.
    const collection: Collection = {
      id: nextId(collections),
      ...milk,
      price_per_litre: rateOf(milk.quality_band),
      date: dayOf(new Date(recorded_at)),
      recorded_at,
      recorded_by: who.id,
    };
    const { name } = farmer(milk.farmer_id);
    collections.push(collection);
    log('collection', collection.id, `${name}, ${milk.litres}L`, who.name, recorded_at);
    return collection;
  };

  const deliver = (buyer_id: number, litres: number, who: Person, moment = now()) => {
    const { name, price_per_litre } = buyer(buyer_id);
    const id = nextId(deliveries);
    const amount = worthOf({ litres, price_per_litre });
    deliveries.push({ id, buyer_id, date: dayOf(new Date(moment)), litres, amount });
    log('buyer.delivery', id, `${litres}L to ${name}`, who.name, moment);
    return amount;
  };

  // What a buyer owes in all; negative once he has paid more than his deliveries come to.
  const balanceOf = (buyer_id: number) =>
    cents(
      sum(deliveries, one => (one.buyer_id === buyer_id ? one.amount : 0)) -
        sum(payments, one => (one.buyer_id === buyer_id ? one.amount : 0)),
    );

  /** A buyer's unpaid deliveries, with the days past their terms. Payments settle the oldest first. */
  const unpaid = (buyer_id: number) => {
    const terms = TERM_DAYS[buyer(buyer_id).payment_terms] ?? 0;
    const isTheirs = (one: { buyer_id: number }) => one.buyer_id === buyer_id;
    // The payments are spread as one total over the deliveries, and those with nothing left open
    // drop out. Days count from the end of the terms: a delivery on the 1st with 14_days counts
    // from the 15th.
    return openOf(deliveries.filter(isTheirs), totalOf(payments.filter(isTheirs)))
      .filter(({ open }) => open)
      .map(({ date, open }) => ({
        date,
        amount: open,
        days: daysBetween(addDays(date, terms), today()),
      }));
  };

  /** The litres that came in and went out, and what was lost between. */
  const balance = (span: Span) => {
    const collected = litresOf(inSpan(collections, span));
    const delivered = litresOf(inSpan(deliveries, span));
    // Rounded because subtracting fractions leaves tiny remainders. The loss is negative when more
    // went out than came in, as when milk collected before the span is delivered within it.
    const lost = Math.round((collected - delivered) * 1000) / 1000;
    return { collected, delivered, lost, pct: percent(lost, collected) };
  };

  return {
    collections,
    rejections,
    tests,
    corrections,
    deliveries,
    payments,
    collect,
    deliver,
    balanceOf,
    unpaid,
    balance,
  };
}

/** What the farmers owe, and what they are paid. */
function openPayouts(
  { settings, farmers, log }: Centre,
  { collections }: ReturnType<typeof openMilk>,
) {
  const advances: Advance[] = [];
  const issues: InputIssue[] = [];
  const payouts: Payout[] = [];

  const outstanding = (debt: { amount: number; recovered: number }) =>
    cents(debt.amount - debt.recovered);
  const inputCredit = (farmer_id: number) =>
    totalOf(issues, issue => (issue.farmer_id === farmer_id ? outstanding(issue) : 0));

  // The lists are new but the debts in them are the real ones, so handing them to deduct changes
  // the books.
  const debtsOf = (farmer_id: number) => ({
    advances: advances.filter(one => one.farmer_id === farmer_id),
    issues: issues.filter(one => one.farmer_id === farmer_id),
  });

  /**
   * Takes off a farmer's milk money what he owes: advances by their own terms, then inputs on credit, in
   * all no more than the share that the settings allow. Who only wants to know gives a copy of the debts.
   */
  const deduct = ({ advances, issues }: ReturnType<typeof debtsOf>, gross: number) => {
    // With the cap at 40, a gross of 1,000 leaves room for 400. An advance of 500 with its own cap
    // of 30 takes the least of 500, 300 and 400, which is 300. Of 250 owed for inputs only the
    // remaining 100 is taken, and the farmer gets 600.
    let room = cents((gross * settings.deduction_cap_pct) / 100);
    const from = (debt: Advance | InputIssue, most: number) => {
      // Takes the least of what is owed, what this debt's terms allow and what room is left. The
      // lower limit of 0 keeps an overpaid debt from adding to the farmer's money.
      const part = cents(Math.max(0, Math.min(outstanding(debt), most, room)));
      room = cents(room - part);
      debt.recovered = cents(debt.recovered + part);
      // Input issues have no status, so this check also tells the two kinds of debt apart.
      if ('status' in debt && !outstanding(debt)) debt.status = 'recovered';
      return part;
    };
    // Advances have to go first, because inputs get the room that they leave. Within each kind the
    // older debts are served before the newer.
    const fromAdvances = sum(
      advances.filter(advance => advance.status === 'active'),
      advance => {
        // A fixed instalment still stops at the advance's own cap: 200 agreed with a cap of 150
        // takes 150. Other methods take up to the cap.
        const { recovery_method, instalment_amount, deduction_cap_pct } = advance;
        const cap = cents((gross * deduction_cap_pct) / 100);
        return from(advance, recovery_method === 'fixed' ? Math.min(instalment_amount, cap) : cap);
      },
    );
    const fromInputs = sum(issues, issue => from(issue, room));
    return { advances: cents(fromAdvances), inputs: cents(fromInputs) };
  };

  /** The milk of a span that no payout has paid for yet. */
  const unpaidMilk = (span: Span) => inSpan(collections, span).filter(one => !one.payout_id);

  /** What each farmer would get now for the unpaid milk of a span. */
  const payoutLines = (span: Span): PayoutLine[] => {
    const milk = unpaidMilk(span);
    return farmers.flatMap(({ id, payment_method = 'mpesa' }) => {
      // Milk corrected to 0 litres makes no line, and a farmer with nothing else is left out.
      const own = milk.filter(one => one.farmer_id === id && one.litres > 0);
      if (!own.length) return [];
      const gross = totalOf(own, worthOf);
      // Working on a clone keeps this a preview. On the real debts, each look at the figures would
      // take the money off again, and the comparison in release could no longer match.
      const taken = deduct(structuredClone(debtsOf(id)), gross);
      const deductions = cents(taken.advances + taken.inputs);
      return {
        id,
        farmer_id: id,
        litres: litresOf(own),
        gross,
        ...taken,
        deductions,
        net: cents(gross - deductions),
        payment_status: 'pending',
        method: payment_method,
      };
    });
  };

  /** The half month to pay next: the oldest with milk that nobody has paid for. */
  const due = () =>
    cycleOf(collections.find(one => !one.payout_id && one.litres > 0)?.date ?? today());

  const calculate = ({ date_from, date_to }: Span) => {
    // Picks out the two dates, so that a wider object passed as a span, such as a payout, does not
    // put its own id over the new one.
    const span = { date_from, date_to };
    // Each call adds a draft, and earlier drafts of the same span stay in the list. Debts and milk
    // are untouched until the release.
    const payout: Payout = {
      id: nextId(payouts),
      ...span,
      status: 'draft',
      lines: payoutLines(span),
    };
    payouts.push(payout);
    return payout;
  };

  /** Pays a payout, once, and only as it was looked at. */
  const release = (payout: Payout, who: Person, moment = now()) => {
    if (payout.status === 'released') refuse('This payout is released already');
    // Works the lines out again and compares them as text, so new milk, a correction, another debt
    // or a changed cap stops the payment. The keys must keep their order for this, so lines should
    // stay as payoutLines built them. It also stops a second draft with lines for a span already
    // paid, whose milk yields none any more.
    if (JSON.stringify(payoutLines(payout)) !== JSON.stringify(payout.lines))
      refuse('The figures have changed since. Nothing was paid: calculate again.');
    // Now the real debts are charged. They and the gross have just been found unchanged, so the
    // amounts taken are those in the lines.
    for (const { farmer_id, gross } of payout.lines) deduct(debtsOf(farmer_id), gross);
    // Has to come after the comparison: stamped milk no longer counts as unpaid, and the lines
    // would come out empty. Collections of 0 litres are stamped as well, though they have no line.
    for (const milk of unpaidMilk(payout)) milk.payout_id = payout.id;
    payout.status = 'released';
    for (const line of payout.lines) line.payment_status = 'sent';
    log('payout', payout.id, `${payout.date_from} to ${payout.date_to}`, who.name, moment);
  };

  return {
    advances,
    issues,
    payouts,
    outstanding,
    inputCredit,
    debtsOf,
    deduct,
    payoutLines,
    due,
    calculate,
    release,
  };
}

/** What the centre spends. */
function openCosts({ routes, log }: Centre) {
  const expenses: Expense[] = [];
  const trips: Trip[] = [];

  const spend = (expense: Omit<Expense, 'id' | 'date'>, who: Person, moment = now()) => {
    const id = nextId(expenses);
    expenses.push({ id, date: dayOf(new Date(moment)), ...expense });
    log(
      'expense',
      id,
      `${expense.description || categoryOf(expense.category)}, ${money(expense.amount)}`,
      who.name,
      moment,
    );
  };

  /** What a route's trip costs is an expense. */
  const drive = (trip: Omit<Trip, 'id' | 'date' | 'total_cost'>, who: Person, moment = now()) => {
    const route = byId(routes, trip.route_id, 'route');
    // The cost model picks one of the three quantities: per_km at a rate of 50 over 14.5 km costs
    // 725. A route without a distance costs 0 by the kilometre.
    const units = { per_trip: 1, per_litre: trip.litres_carried, per_km: route.distance_km ?? 0 };
    const amount = cents(trip.cost_rate * units[trip.cost_model]);
    const id = nextId(trips);
    const saved = { id, date: dayOf(new Date(moment)), ...trip, total_cost: amount };
    trips.push(saved);
    const description = `Trip ${route.name}, ${trip.shift}`;
    // The same moment is passed on, so the trip and its expense fall on the same day. The audit
    // entry comes from spend; the trip adds none of its own.
    spend({ category: 'transport', amount, description }, who, moment);
    return saved;
  };

  return { expenses, trips, spend, drive };
}

/**
 * Three decimals remove floating-point remainders, so 0.1 and 0.2 make 0.3.
 */
export const litresOf = (milk: readonly { litres: number }[]) =>
  Math.round(sum(milk, one => one.litres) * 1000) / 1000;

export const categoryOf = (category: string) =>
  category === 'kdb_levy' ? 'KDB Levy' : humanize(category);

/**
 * 7 gives F-007. From 1000 on the text simply grows longer, as padStart does not cut.
 */
export const numberOf = (id: number) => `F-${String(id).padStart(3, '0')}`;

/**
 * These tables stand below the functions that read them, so openRecords can run only once the
 * module has loaded. The clerk column holds staff ids.
 */
const ROUTES = table<{
  name: string;
  driver_name: string;
  vehicle_reg?: string;
  distance_km: number;
  clerk: number;
}>()(`
  name     | driver_name    | vehicle_reg | distance_km | clerk
  Gatundu  | James Mwangi   | KDA 417M    | 8           | 3
  Ichaweri | Daniel Karanja | KCX 902T    | 14.5        | 4
  Kiganjo  | Hired pickup   |             | 21          | 4
`);

/**
 * The row order gives the ids and farmer numbers, so new farmers belong at the end. A location has
 * to match a route's name. One name occurs twice, so a name alone does not identify a farmer.
 */
const FARMERS = table<Pick<Farmer, 'name' | 'payment_method'> & { location: string }>()(`
  name            | location | payment_method
  Grace Wambui    | Gatundu  | mpesa
  Peter Njoroge   | Ichaweri | bank
  Mary Muthoni    | Gatundu  | cash
  Samuel Kimani   | Gatundu  | mpesa
  Esther Nyambura | Ichaweri | mpesa
  David Gitau     | Kiganjo  | bank
  Lucy Wanjiru    | Kiganjo  | mpesa
  John Kariuki    | Ichaweri | mpesa
  Jane Njeri      | Gatundu  | cash
  John Kariuki    | Kiganjo  | mpesa
`);

/**
 * The payment_terms should be keys of TERM_DAYS; others would count as due on delivery.
 */
const BUYERS = table<Omit<Buyer, 'id' | 'contact_phone'>>()(`
  name                | price_per_litre | payment_terms | delivery_type
  Kilele Creamery     | 62              | 14_days       | bulk
  Bidii Milk Bar      | 65              | cash          | cans
  Green Valley School | 60              | 30_days       | cans
  Thika Road Yoghurt  | 63.5            | 7_days        | bulk
`);

/**
 * Ids follow the row order here too: a row put in between shifts the products after it.
 */
const PRODUCTS = table<Omit<Product, 'id'>>()(`
  name             | category   | unit_price | stock_qty
  Dairy meal 70kg  | feed       | 2600       | 34
  Maize germ 50kg  | feed       | 1450       | 5
  Mineral lick 2kg | minerals   | 380        | 41
  Dewormer 500ml   | drugs      | 750        | 0
  AI service       | ai_service | 1500       | 12
`);
