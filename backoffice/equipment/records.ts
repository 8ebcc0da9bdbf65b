import type { Person } from '../../src/core/staff';
import { daysBetween, humanize } from '../../src/kit/format';
import type { equipmentBook, HoldEntry, Method } from '../../src/verticals/equipment/hire/calls';
import {
  byId,
  cents,
  day,
  isSame,
  nextId,
  type Profile,
  refuse,
  sum,
  table,
  totalOf,
} from '../practice';

/** What the yard hires out, one of each category, with the sums for one unit. */
export const ITEMS = table<{
  category: string;
  name: string;
  owned: number;
  daily_rate: number;
  deposit: number;
  replacement_value: number;
}>()(`
  category  | name             | owned | daily_rate | deposit | replacement_value
  chair     | Plastic chairs   | 400   | 15         | 10      | 900
  tent      | Tent 10 by 20    | 6     | 6000       | 3000    | 85000
  table     | Round tables     | 40    | 150        | 100     | 4500
  sound     | Sound system     | 2     | 8000       | 5000    | 180000
  lighting  | Stage lights     | 3     | 3500       | 2000    | 60000
  generator | Generator 10 kVA | 2     | 5000       | 5000    | 240000
  crockery  | Dinner plates    | 600   | 8          | 5       | 250
  other     | Red carpet 20 m  | 1     | 2000       | 1000    | 18000
`).map((item, i) => ({ id: i + 1, ...item }));

/** The yard's books: every figure on its screens follows from these tables. Days are "YYYY-MM-DD". */

export interface Hire {
  id: number;
  customer_name: string;
  phone: string;
  item_id: number;
  quantity: number;
  out_date: string;
  return_date: string;
  notes: string;
  /** What it costs; once it is settled, with what its deposit did not cover. */
  price: number;
  /** What is asked as a deposit, and what is held of it. */
  deposit: number;
  held: number;
  /** Its money is taken in the yard's standalone app, where it is listed until all is paid. */
  isListed: boolean;
  dispatched?: string;
  returned?: string;
  settled?: string;
  short: number;
  damage_notes: string;
  damage_charge: number;
  cleaning_charge: number;
  late_charge: number;
}

/** What came in: paid for a hire, or as its deposit, or kept of that for a charge. */
interface Income {
  id: number;
  hire_id: number;
  kind: 'hire' | 'deposit' | 'damage' | 'cleaning' | 'late';
  amount: number;
  method: Method;
  reference: string;
  date: string;
}

const HOLD_HOURS = 48;
const CLEANING = 500;

const hireDays = (from: string, to: string) => Math.max(1, daysBetween(from, to));

export const isOut = (hire: Hire) => Boolean(hire.dispatched && !hire.returned);
export const isUnsettled = (hire: Hire) => Boolean(hire.returned && !hire.settled);
export const daysLate = (hire: Hire) =>
  Math.max(0, daysBetween(hire.return_date, hire.returned ?? day()));
/** Nothing leaves before its deposit is taken. */
export const toDeposit = (hire: Hire) =>
  hire.dispatched ? 0 : Math.max(0, cents(hire.deposit - hire.held));
export const chargesOf = (hire: Hire) =>
  cents(hire.damage_charge + hire.cleaning_charge + hire.late_charge);

interface Subhire {
  id: number;
  vendor_name: string;
  vendor_phone: string;
  item_description: string;
  quantity: number;
  /** For one unit. */
  cost_per_day: number;
  out_date: string;
  return_date: string;
}

export const costOf = (one: Subhire) =>
  one.cost_per_day * one.quantity * hireDays(one.out_date, one.return_date || day());

export function openRecords(staff: Person[], profile: Profile) {
  const items = ITEMS.map(item => ({ ...item }));
  const rates = [
    { id: 1, name: 'Wedding season', start: day(-40), end: day(-70), multiplier: 1.25 },
    { id: 2, name: 'Quiet weeks', start: day(90), end: day(50), multiplier: 0.8 },
  ].map(({ start, end, ...rate }) => ({ ...rate, start_date: start, end_date: end }));
  const hires: Hire[] = [];
  const income: Income[] = [];
  const holds: (HoldEntry & { placed_at: number })[] = [];
  /** Who works on which hire. */
  const assignments: { id: number; hire_id: number; staff_id: number }[] = [];

  /** Newest first, as are the sub-hires. */
  const expenses = table<{ category: string; amount: number; ago: number; note?: string }>()(`
    category  | amount | ago | note
    transport | 3200   | 1   | Lorry fuel, Juja
    wages     | 6000   | 4   | Crew, week
    cleaning  | 1800   | 6   | Tents washed
    wages     | 6000   | 11  | Crew, week
    repair    | 3500   | 15  | Generator 10 kVA: new carburettor
    storage   | 15000  | 20  | Yard rent
    insurance | 4200   | 23  |
  `).map(({ ago, note = '', ...expense }, i) => ({
    id: 7 - i,
    ...expense,
    note,
    date: day(ago),
    reference: '',
  }));
  const subhires: Subhire[] = table<
    Omit<Subhire, 'out_date' | 'return_date'> & { ago: number; days: number }
  >()(`
    id | vendor_name  | vendor_phone | item_description | quantity | cost_per_day | ago | days
    2  | Kito Tents   | 0700 300 412 | Tent 10 by 20    | 1        | 4000         | 1   | 2
    1  | Sherehe Yard | 0700 300 411 | Plastic chairs   | 100      | 8            | 12  | 2
  `).map(({ ago, days, ...one }) => ({ ...one, out_date: day(ago), return_date: day(ago - days) }));

  const itemOf = ({ item_id }: { item_id: number }) => byId(items, item_id, 'item');

  /** The season in which a hire begins holds for all of it. */
  const priceOf = (line: { item_id: number; quantity: number; days: number }, from: string) => {
    const season = rates.find(({ start_date, end_date }) => start_date <= from && end_date >= from);
    const rate = itemOf(line).daily_rate * (season?.multiplier ?? 1);
    return cents(rate * line.quantity * line.days);
  };

  const paidFor = (hire: Hire) =>
    totalOf(income, one => (one.hire_id === hire.id && one.kind === 'hire' ? one.amount : 0));
  const owingOf = (hire: Hire) => cents(hire.price - paidFor(hire));
  const earn = (hire: Hire, amount: number, more: Partial<Income> = {}) => {
    const usual = { kind: 'hire', method: 'cash', reference: '', date: day() } as const;
    if (amount) income.push({ ...usual, ...more, id: nextId(income), hire_id: hire.id, amount });
  };

  /** Units of an item in customers' hands. */
  const outOf = (item_id: number) =>
    sum(hires, hire => (hire.item_id === item_id && isOut(hire) ? hire.quantity : 0));

  /** How many units are free on every one of these days. A hold does not bind who has placed it. */
  const free = (item_id: number, from = day(), to = from, name?: string) => {
    const spans = [
      ...hires
        .filter(hire => hire.item_id === item_id && !hire.returned)
        // Nobody knows when it comes back once it is late.
        .map(hire => (isOut(hire) && daysLate(hire) ? { ...hire, return_date: '9999' } : hire)),
      ...holds
        .filter(hold => hold.item_id === item_id && !isSame(hold.customer_name, name))
        .filter(hold => Date.now() - hold.placed_at < HOLD_HOURS * 3_600_000)
        .map(hold => ({ ...hold, out_date: hold.start_date, return_date: hold.end_date })),
    ];
    const busiest = [from, ...spans.map(span => span.out_date)]
      .filter(date => date >= from && date <= to)
      .map(date =>
        sum(spans, one => (one.out_date <= date && one.return_date >= date ? one.quantity : 0)),
      );
    return Math.max(0, itemOf({ item_id }).owned - Math.max(...busiest));
  };

  const checkFree = (item_id: number, quantity: number, from = '', to = '', name?: string) => {
    if (!(quantity > 0)) refuse('How many?');
    if (!from) refuse('When does it go out?');
    if (!to) refuse('When does it come back?');
    if (to < from) refuse('The return date is before the out date');
    if (to < day()) refuse('These days have passed');
    const left = free(item_id, from, to, name);
    if (quantity > left)
      refuse(`${itemOf({ item_id }).name}: ${left || 'none'} free on these days`);
  };

  const book = (entry: Parameters<typeof equipmentBook>[0]) => {
    const { item_id, quantity, out_date = '', return_date = '', customer_name } = entry;
    // What they had on hold for these days becomes the booking.
    const theirs = holds.find(
      hold =>
        hold.item_id === item_id &&
        isSame(hold.customer_name, customer_name) &&
        hold.start_date <= return_date &&
        hold.end_date >= out_date,
    );
    if (theirs) holds.splice(holds.indexOf(theirs), 1);
    const hire: Hire = {
      id: nextId(hires),
      customer_name,
      phone: entry.customer_phone ?? '',
      item_id,
      quantity,
      out_date,
      return_date,
      notes: entry.notes ?? '',
      price: priceOf({ item_id, quantity, days: hireDays(out_date, return_date) }, out_date),
      deposit: entry.deposit_amount ?? itemOf(entry).deposit * quantity,
      held: 0,
      isListed: entry.payment_status === 'unpaid',
      short: 0,
      damage_notes: '',
      damage_charge: 0,
      cleaning_charge: 0,
      late_charge: 0,
    };
    if (entry.deposit) hire.held = hire.deposit;
    hires.push(hire);
    return hire;
  };

  /** What did not come back is no longer the yard's. */
  const takeBack = (
    hire: Hire,
    { count = hire.quantity, notes = '', cleaning = false, date = day() } = {},
  ) => {
    const item = itemOf(hire);
    hire.returned = date;
    hire.short = hire.quantity - count;
    item.owned -= hire.short;
    hire.damage_notes = notes;
    hire.cleaning_charge = cleaning ? CLEANING : 0;
    hire.late_charge = daysLate(hire) * item.daily_rate * hire.quantity;
  };

  /** Keeps what was charged of the deposit and gives the rest back. What it does not cover is owed. */
  const settle = (hire: Hire, date = day()) => {
    const deposit_amount = hire.held;
    for (const kind of ['damage', 'cleaning', 'late'] as const) {
      const kept = Math.min(hire.held, hire[`${kind}_charge`]);
      hire.held = cents(hire.held - kept);
      earn(hire, kept, { kind, date });
    }
    const refund_amount = hire.held;
    const total_deductions = chargesOf(hire);
    const customer_owes = cents(total_deductions - deposit_amount + refund_amount);
    hire.price = cents(hire.price + customer_owes);
    hire.held = 0;
    hire.settled = date;
    return { deposit_amount, total_deductions, refund_amount, customer_owes };
  };

  /** What the yard earned and spent since a day. */
  const statement = (from: string) => {
    const earned = income.filter(one => one.date >= from && one.kind !== 'deposit');
    const of = (kind: Income['kind']) =>
      totalOf(earned, one => (one.kind === kind ? one.amount : 0));
    const spent: Record<string, number> = {};
    for (const { category, amount, date } of expenses)
      if (date >= from)
        spent[humanize(category)] = cents((spent[humanize(category)] ?? 0) + amount);
    const subhired = totalOf(subhires, one => (one.out_date >= from ? costOf(one) : 0));
    const revenue = totalOf(earned);
    const costs = cents(sum(Object.values(spent), amount => amount) + subhired);
    return { earned, of, spent, subhired, revenue, costs, net: cents(revenue - costs) };
  };

  /** What every list of bookings tells. */
  const bookingAnswer = (hire: Hire) => {
    const { id, customer_name, phone, quantity, out_date, return_date } = hire;
    const said = { id, customer_name, quantity, out_date, return_date };
    return { ...said, customer_phone: phone, item: itemOf(hire).name, total_amount: hire.price };
  };
  /** What leaves first stands first. */
  const byDay = (keep: (hire: Hire) => unknown) =>
    hires.filter(keep).sort((a, b) => a.out_date.localeCompare(b.out_date));

  const tables = { items, rates, hires, income, holds, assignments, expenses, subhires };
  const stock = { itemOf, priceOf, outOf, free, checkFree };
  const hiring = { book, takeBack, bookingAnswer, byDay };
  const owing = { paidFor, owingOf, earn, settle, statement };
  return { staff, profile, ...tables, ...stock, ...hiring, ...owing };
}

export type Records = ReturnType<typeof openRecords>;
