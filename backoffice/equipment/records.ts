import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, humanize } from '../../src/kit/format';
import type { QuoteLine } from '../../src/verticals/equipment/customers/calls';
import type {
  Booking,
  BookingEntry,
  HoldEntry,
  Item,
  Method,
} from '../../src/verticals/equipment/hire/calls';
import { factorOn, type SubhireEntry } from '../../src/verticals/equipment/stock/calls';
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
import { ITEMS, writeHistory } from './history';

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
  /** Both as agreed when it was booked. */
  price: number;
  deposit: number;
  dispatched?: string;
  returned?: string;
  /** Pieces that did not come back. With a damage charge they are paid for, and no longer the yard's. */
  short: number;
  damage_notes: string;
  damage_charge: number;
  cleaning_charge: number;
  late_charge: number;
  settled?: string;
  /** How much of the deposit went into the charges. */
  kept: number;
}

interface Payment {
  id: number;
  hire_id: number;
  /** A deposit is held and given back; the rest pays the hire. */
  isDeposit: boolean;
  amount: number;
  method: Method;
  reference: string;
  date: string;
}

interface Hold extends HoldEntry {
  placed_at: number;
}

const HOLD_HOURS = 48;
const CLEANING = 500;

const hireDays = (from: string, to: string) => Math.max(1, daysBetween(from, to));

export const missingOf = (hire: Hire) => (hire.damage_charge ? 0 : hire.short);
export const isOut = (hire: Hire) => Boolean(hire.dispatched && !hire.returned);
export const daysLate = (hire: Hire) =>
  Math.max(0, daysBetween(hire.return_date, hire.returned ?? day()));
export const chargesOf = (hire: Hire) =>
  cents(hire.damage_charge + hire.cleaning_charge + hire.late_charge);

/** From when to when the units of a hire can't be promised to anybody else. */
const spanOf = (hire: Hire) => {
  if (hire.returned) return { from: hire.returned, to: '9999', quantity: missingOf(hire) };
  const from = [hire.out_date, hire.dispatched ?? hire.out_date].sort()[0] ?? '';
  // Nobody knows when it comes back once it is late.
  const to = isOut(hire) && daysLate(hire) ? '9999' : hire.return_date;
  return { from, to, quantity: hire.quantity };
};

export const costOf = (subhire: {
  cost_per_day: number;
  quantity: number;
  out_date: string;
  return_date: string;
}) =>
  subhire.cost_per_day *
  subhire.quantity *
  hireDays(subhire.out_date, subhire.return_date || day());

/** What the yard hires out, and what it costs. */
function openItems() {
  const items = Object.entries(ITEMS).map(([category, { worth, ...item }], i) => ({
    id: i + 1,
    category,
    ...item,
    replacement_value: worth,
  }));
  const kits = [
    {
      id: 1,
      name: 'Wedding package',
      discount_pct: 10,
      items: [
        { item_id: 1, quantity: 100 },
        { item_id: 2, quantity: 1 },
        { item_id: 3, quantity: 10 },
      ],
    },
    {
      id: 2,
      name: 'Sound and light',
      discount_pct: 0,
      items: [4, 5].map(item_id => ({ item_id, quantity: 1 })),
    },
  ];
  const rates = [
    { id: 1, name: 'Wedding season', start: day(-40), end: day(-70), multiplier: 1.25 },
    { id: 2, name: 'Quiet weeks', start: day(90), end: day(50), multiplier: 0.8 },
  ].map(({ start, end, ...rate }) => ({ ...rate, start_date: start, end_date: end }));

  const itemOf = ({ item_id }: { item_id: number }) => byId(items, item_id, 'item');

  /** What units cost for some days, with the seasonal rate of each day. */
  const fullPriceOf = (line: QuoteLine, from: string) => {
    const days = Array.from({ length: line.days }, (_, i) => factorOn(addDays(from, i), rates));
    return itemOf(line).daily_rate * line.quantity * sum(days, one => one);
  };
  /** The same for several items, less the discount on every kit that is among them. */
  const priceOf = (lines: QuoteLine[], from: string) => {
    const full = (line: QuoteLine) => fullPriceOf(line, from);
    const rest = lines.map(line => ({ ...line }));
    let off = 0;
    for (const kit of kits) {
      const has = (id: number) => sum(rest, line => (line.item_id === id ? line.quantity : 0));
      const sets = Math.min(
        ...kit.items.map(part => Math.floor(has(part.item_id) / part.quantity)),
      );
      for (const part of kit.items) {
        let needed = sets * part.quantity;
        for (const line of rest.filter(({ item_id }) => item_id === part.item_id)) {
          const quantity = Math.min(line.quantity, needed);
          off += (full({ ...line, quantity }) * kit.discount_pct) / 100;
          line.quantity -= quantity;
          needed -= quantity;
        }
      }
    }
    return cents(sum(lines, full) - off);
  };

  return { items, kits, rates, itemOf, fullPriceOf, priceOf };
}
type Items = ReturnType<typeof openItems>;

/** What was hired, and the money that came in for it. */
function openHires({ itemOf }: Items) {
  const hires: Hire[] = [];
  const payments: Payment[] = [];

  const taken = (hire: Hire, isDeposit: boolean) =>
    totalOf(payments, payment =>
      payment.hire_id === hire.id && payment.isDeposit === isDeposit ? payment.amount : 0,
    );
  /** The hire, and what its deposit did not cover. */
  const billedFor = (hire: Hire) =>
    cents(hire.price + (hire.settled ? chargesOf(hire) - hire.kept : 0));
  const owingOf = (hire: Hire) => cents(billedFor(hire) - taken(hire, false));
  /** Nothing leaves before its deposit is taken. */
  const toDeposit = (hire: Hire) =>
    hire.dispatched ? 0 : Math.max(0, cents(hire.deposit - taken(hire, true)));
  const heldOf = (hire: Hire) => (hire.settled ? 0 : taken(hire, true));

  const pay = (
    hire: Hire,
    amount: number,
    { isDeposit = false, method = 'cash' as Method, reference = '', date = day() } = {},
  ) => {
    if (amount)
      payments.push({
        id: nextId(payments),
        hire_id: hire.id,
        isDeposit,
        amount,
        method,
        reference,
        date,
      });
  };

  const takeBack = (
    hire: Hire,
    { count = hire.quantity, notes = '', cleaning = false, date = day() } = {},
  ) => {
    hire.returned = date;
    hire.short = hire.quantity - count;
    hire.damage_notes = notes;
    hire.cleaning_charge = cleaning ? CLEANING : 0;
    hire.late_charge = daysLate(hire) * itemOf(hire).daily_rate * hire.quantity;
  };

  /** Keeps what was charged of the deposit, and gives the rest back. */
  const settle = (hire: Hire, method?: Method, date = day()) => {
    hire.settled = date;
    hire.kept = Math.min(taken(hire, true), chargesOf(hire));
    pay(hire, cents(hire.kept - taken(hire, true)), { isDeposit: true, method, date });
  };

  return { hires, payments, taken, billedFor, owingOf, toDeposit, heldOf, pay, takeBack, settle };
}
type Hires = ReturnType<typeof openHires>;

/** How many units there are, and who has them on which days. */
function openYard({ itemOf }: Items, { hires }: Hires) {
  const holds: Hold[] = [];

  const lostOf = (item_id: number) =>
    sum(hires, hire => (hire.item_id === item_id && hire.damage_charge ? hire.short : 0));
  const stockOf = (item_id: number) => itemOf({ item_id }).owned - lostOf(item_id);

  /** Pieces in customers' hands. */
  const outOf = (item_id: number) =>
    sum(hires, hire => (hire.item_id === item_id && isOut(hire) ? hire.quantity : 0));
  /** Those, and the ones that never came back. */
  const away = (item_id: number) =>
    outOf(item_id) + sum(hires, hire => (hire.item_id === item_id ? missingOf(hire) : 0));

  const isHeld = (hold: Hold) =>
    hold.quantity > 0 && Date.now() - hold.placed_at < HOLD_HOURS * 3_600_000;
  const holdsOn = (item_id: number, from = day(), to = from) =>
    holds.filter(
      hold =>
        hold.item_id === item_id && isHeld(hold) && hold.start_date <= to && hold.end_date >= from,
    );

  /** How many units are free on every one of these days: for anybody, or for who has some on hold. */
  const free = (item_id: number, from = day(), to = from, name = '', without?: Hire) => {
    const spans = [
      ...hires.filter(hire => hire.item_id === item_id && hire !== without).map(spanOf),
      ...holdsOn(item_id, from, to)
        .filter(hold => !isSame(hold.customer_name, name))
        .map(hold => ({ from: hold.start_date, to: hold.end_date, quantity: hold.quantity })),
    ];
    const busiest = [from, ...spans.map(span => span.from)]
      .filter(date => date >= from && date <= to)
      .map(date => sum(spans, span => (span.from <= date && span.to >= date ? span.quantity : 0)));
    return Math.max(0, stockOf(item_id) - Math.max(...busiest));
  };

  const checkDays = (from = '', to = '') => {
    if (!from) refuse('When does it go out?');
    if (!to) refuse('When does it come back?');
    if ([from, to].some(date => addDays(date, 0) !== date)) refuse('There is no such day');
    if (to < from) refuse('The return date is before the out date');
    if (to < day()) refuse('These days have passed');
  };

  /** Refuses what is promised to somebody else. */
  const checkFree = (item_id: number, quantity: number, from = '', to = '', name = '') => {
    if (!(Number.isInteger(quantity) && quantity > 0)) refuse('How many?');
    checkDays(from, to);
    const left = free(item_id, from, to, name);
    const why = holdsOn(item_id, from, to)
      .filter(hold => !isSame(hold.customer_name, name))
      .map(hold => `, ${hold.quantity} on hold for ${hold.customer_name}`);
    if (quantity > left)
      refuse(`${itemOf({ item_id }).name}: ${left || 'none'} free on these days${why.join('')}`);
  };

  return { holds, lostOf, stockOf, outOf, away, holdsOn, free, checkFree };
}
type Yard = ReturnType<typeof openYard>;

/** How a hire begins. */
function openBookings(
  { kits, itemOf, fullPriceOf, priceOf }: Items,
  { hires }: Hires,
  { holdsOn, checkFree }: Yard,
) {
  const lineOf = ({ item_id = 0, quantity, out_date = '', return_date = '' }: BookingEntry) => ({
    item_id,
    quantity,
    days: hireDays(out_date, return_date),
  });

  const book = (
    entry: BookingEntry,
    price = priceOf([lineOf(entry)], entry.out_date ?? ''),
  ): Hire => {
    const { item_id = 0, quantity, out_date = '', return_date = '' } = entry;
    // What the customer had on hold becomes the booking, and the rest stays on hold.
    let needed = quantity;
    for (const hold of holdsOn(item_id, out_date, return_date))
      if (isSame(hold.customer_name, entry.customer_name)) {
        const used = Math.min(hold.quantity, needed);
        hold.quantity -= used;
        needed -= used;
      }
    const known = new Set(
      hires
        .filter(hire => hire.phone && isSame(hire.customer_name, entry.customer_name))
        .map(hire => hire.phone),
    );
    const hire: Hire = {
      id: nextId(hires),
      customer_name: entry.customer_name,
      phone: entry.customer_phone || (known.size === 1 ? ([...known][0] ?? '') : ''),
      item_id,
      quantity,
      out_date,
      return_date,
      notes: entry.notes ?? '',
      price,
      deposit: entry.deposit_amount ?? itemOf({ item_id }).deposit * quantity,
      short: 0,
      damage_notes: '',
      damage_charge: 0,
      cleaning_charge: 0,
      late_charge: 0,
      kept: 0,
    };
    hires.push(hire);
    return hire;
  };

  /** Books each item of some kits by itself. Together they cost what the kits are quoted at. */
  const bookKit = (entry: BookingEntry) => {
    const { out_date = '', return_date, customer_name } = entry;
    const kit = byId(kits, entry.kit_id, 'kit');
    const parts = kit.items.map(({ item_id, quantity }) => ({
      ...entry,
      item_id,
      quantity: quantity * entry.quantity,
    }));
    for (const { item_id, quantity } of parts)
      checkFree(item_id, quantity, out_date, return_date, customer_name);
    let price = 0;
    return parts.map(part => {
      const before = cents(price);
      price += fullPriceOf(lineOf(part), out_date) * (1 - kit.discount_pct / 100);
      return book(part, cents(cents(price) - before));
    });
  };

  return { book, bookKit };
}

/** What the yard spends, and what is left of its money. */
function openCosts({ hires, payments }: Hires) {
  /** Newest first. */
  const expenses = table<{
    category: string;
    amount: number;
    ago: number;
    note?: string;
    hire?: number;
  }>()(`
    category  | amount | ago | hire | note
    transport | 3200   | 1   | 26   | Lorry fuel, Juja
    wages     | 6000   | 4   |      | Crew, week
    cleaning  | 1800   | 6   |      | Tents washed
    transport | 2500   | 9   | 17   | Lorry fuel
    wages     | 6000   | 11  |      | Crew, week
    repair    | 3500   | 15  |      | Generator 10 kVA: new carburettor
    wages     | 6000   | 18  |      | Crew, week
    storage   | 15000  | 20  |      | Yard rent
    insurance | 4200   | 23  |      |
    wages     | 6000   | 25  |      | Crew, week
    transport | 2800   | 28  |      | Lorry fuel, two trips
  `).map(({ ago, hire, note = '', ...expense }, i) => ({
    id: 11 - i,
    ...expense,
    note,
    date: day(ago),
    reference: hire ? `#${hire}` : '',
  }));
  /** Newest first. The cost is that of one unit for one day. */
  const subhires = table<
    Omit<SubhireEntry, 'out_date'> & { id: number; ago: number; days: number }
  >()(`
    id | vendor_name  | vendor_phone | item_description | quantity | cost_per_day | ago | days
    2  | Kito Tents   | 0700 300 412 | Tent 10 by 20    | 1        | 4000         | 1   | 2
    1  | Sherehe Yard | 0700 300 411 | Plastic chairs   | 100      | 8            | 12  | 2
  `).map(({ ago, days, vendor_name = '', vendor_phone = '', ...one }) => ({
    ...one,
    vendor_name,
    vendor_phone,
    out_date: day(ago),
    return_date: day(ago - days),
  }));

  /** What the yard earned and spent since a day. A deposit only counts for what was kept of it. */
  const statement = (from: string) => {
    const kept = { damage: 0, cleaning: 0, late: 0 };
    for (const hire of hires) {
      if (!hire.settled || hire.settled < from) continue;
      let left = hire.kept;
      for (const kind of ['damage', 'cleaning', 'late'] as const) {
        const part = Math.min(left, hire[`${kind}_charge`]);
        kept[kind] += part;
        left -= part;
      }
    }
    const spent: Record<string, number> = {};
    for (const { category, amount, date } of expenses)
      if (date >= from) spent[humanize(category)] = (spent[humanize(category)] ?? 0) + amount;
    const paid = payments.filter(({ isDeposit, date }) => !isDeposit && date >= from);
    const hired = totalOf(paid);
    const subhired = sum(subhires, one => (one.out_date >= from ? costOf(one) : 0));
    const revenue = cents(hired + kept.damage + kept.cleaning + kept.late);
    const costs = cents(sum(Object.values(spent), amount => amount) + subhired);
    return { paid, hired, kept, spent, subhired, revenue, costs, net: cents(revenue - costs) };
  };

  return { expenses, subhires, statement };
}

/** Records as the screens read them. */
function openAnswers(
  { itemOf }: Items,
  { hires, taken, billedFor, owingOf, toDeposit, heldOf }: Hires,
  { stockOf, outOf, away, holdsOn, free }: Yard,
) {
  /** An item with what is free of it: today, or on every day from one to another. */
  const itemAnswer = (
    item: Items['items'][number],
    from?: string,
    to?: string,
    name?: string,
  ): Item => {
    const { owned: _, ...rest } = item;
    const owned = stockOf(item.id);
    const promised = [
      ...hires.filter(
        hire => hire.item_id === item.id && !hire.dispatched && hire.return_date >= day(),
      ),
      ...holdsOn(item.id, day(), '9999').map(hold => ({
        ...hold,
        out_date: hold.start_date,
        return_date: hold.end_date,
      })),
    ];
    return {
      ...rest,
      quantity_total: owned,
      quantity_available: free(item.id, from, to, name),
      out: outOf(item.id),
      in_yard: owned - away(item.id),
      promised: promised.map(({ customer_name, quantity, out_date, return_date }) => ({
        customer_name,
        quantity,
        out_date,
        spare: free(item.id, out_date, return_date),
      })),
    };
  };

  const bookingAnswer = (hire: Hire): Booking => {
    const { name, replacement_value } = itemOf(hire);
    const late = isOut(hire) ? daysLate(hire) : 0;
    const { id, customer_name, phone, quantity, out_date, return_date } = hire;
    const { damage_notes, damage_charge, cleaning_charge, late_charge } = hire;
    return {
      id,
      customer_name,
      customer_phone: phone,
      phone,
      item: name,
      item_name: name,
      name,
      quantity,
      out_date,
      return_date,
      total_amount: billedFor(hire),
      total_paid: taken(hire, false),
      owing: owingOf(hire),
      deposit_required: toDeposit(hire),
      deposit_amount: heldOf(hire),
      overdue: late > 0,
      is_overdue: late > 0,
      days_overdue: late,
      damage_notes,
      damage_charge,
      cleaning_charge,
      late_charge,
      replacement_value,
      shortfall_qty: missingOf(hire),
    };
  };

  /** What leaves first stands first. */
  const byDay = (list: Hire[]) =>
    [...list].sort((a, b) => a.out_date.localeCompare(b.out_date)).map(bookingAnswer);

  return { itemAnswer, bookingAnswer, byDay };
}

export function openRecords(staff: Person[], profile: Profile) {
  const items = openItems();
  const hires = openHires(items);
  const yard = openYard(items, hires);
  const records = {
    staff,
    profile,
    /** Who works on which hire. */
    assignments: [] as { id: number; hire_id: number; staff_id: number }[],
    ...items,
    ...hires,
    ...yard,
    ...openBookings(items, hires, yard),
    ...openCosts(hires),
    ...openAnswers(items, hires, yard),
  };
  writeHistory(records);
  return records;
}

export type Records = ReturnType<typeof openRecords>;
