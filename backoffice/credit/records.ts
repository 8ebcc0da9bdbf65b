/*
 * Holds the credit book in memory and works out from it where a customer stands. History makes up
 * the first lines from a table of buyers, and openRecords puts the book, the people and the terms
 * together with the functions that read them. The lines have to stay oldest first, as the search
 * for the oldest unpaid sale goes by their order. The answers change these objects, and the
 * functions here read them again at each call.
 */
import type { Person } from '../../src/core/staff';
import { daysBetween, formatDay } from '../../src/kit/format';
import { AGES, type Entry, type Terms } from '../../src/verticals/credit/calls';
import { at, byId, day, dayAt, during, openOf, type Profile, table, totalOf } from '../practice';

/** A line of the book. Every balance and every report is worked out from these alone. */
export interface Line extends Entry {
  customer_id: number;
}

interface Buyer {
  name: string;
  phone?: string;
  credit_limit: number;
  goods: string;
  price: number;
  /** They take it every so many days, last so many days ago. */
  every: number;
  last: number;
  /** The part of the price that they bring some days later. */
  share: number;
  /** For so many days they have brought nothing. */
  quiet?: number;
}

/**
 * A row's place gives the customer's id, starting at 1, and the fixed lines in history name
 * customers 1 and 5, so moving rows changes whose lines those are. A credit_limit of 0 means no
 * limit.
 */
const BUYERS = table<Buyer>()(`
  name           | phone        | credit_limit | goods              | price | every | last | share | quiet
  Grace Wambui   | 0712 000 301 | 10000        | 2 bags cement      | 1700  | 8     | 0    | 0.8   |
  Peter Njoroge  | 0712 000 302 | 10000        | Paint and brushes  | 2400  | 14    | 20   | 1     |
  Mary Muthoni   | 0712 000 303 | 5000         | Roofing nails      | 650   | 9     | 3    | 0.6   | 18
  Joseph Kariuki | 0712 000 304 | 15000        | 20 iron sheets     | 9800  | 30    | 8    | 0.5   | 30
  Samuel Kiptoo  | 0712 000 305 | 10000        | Timber             | 2200  | 12    | 62   | 0.5   | 70
  Halima Abdi    | 0712 000 306 | 0            | Water tank         | 7500  | 30    | 65   | 0     |
  Daniel Ouma    |              | 5000         | Padlock and hinges | 850.5 | 21    | 2    | 0.5   |
  Esther Chebet  | 0712 000 308 | 4000         | 1 roll wire mesh   | 3100  | 7     | 5    | 0.9   |
`);
const DAYS = 110;
const PAYS_AFTER = 5;

/** Some months of the book, oldest first. */
function history(staff: Person[]): Line[] {
  const lines: Omit<Line, 'id'>[] = [
    {
      customer_id: 1,
      entry_type: 'credit',
      amount: 1700,
      description: '2 bags cement',
      recorded_at: at(8, '07:11'),
      void: true,
      void_reason: 'Entered twice',
    },
    {
      customer_id: 5,
      entry_type: 'write-off',
      amount: 1000,
      description: 'The timber was wet',
      recorded_at: at(60, '08:00'),
    },
  ];
  BUYERS.forEach(({ goods, price, every, last, share, quiet = 0 }, i) => {
    const add = (entry_type: string, amount: number, description: string, recorded_at: string) =>
      lines.push({ customer_id: i + 1, entry_type, amount, description, recorded_at });
    // Goes back in time from the latest sale. The timber is sold 62, 74, 86, 98 and 110 days ago;
    // with quiet at 70, the payments of 57 and 69 days ago are left out and those of 81, 93 and
    // 105 stay.
    for (let ago = last; ago <= DAYS; ago += every) {
      const paid = ago - PAYS_AFTER;
      add('credit', price, goods, at(ago, '07:10'));
      if (share && paid >= quiet)
        add('payment', Math.round(price * share), 'Cash', at(paid, '07:40'));
    }
  });
  return lines
    .sort((a, b) => a.recorded_at.localeCompare(b.recorded_at))
    .map((line, i) => ({ ...line, id: i + 1, staff_name: staff[i % staff.length]?.name }));
}

export const recorded = (lines: Line[], from: string, to?: string) =>
  during(lines, line => line.recorded_at, from, to);

/** Kept to the cent, so that a debt that was paid is 0. */
const change = (line: Line) =>
  line.void ? 0 : line.entry_type === 'credit' ? line.amount : -line.amount;
/**
 * Above 0 is a debt, below 0 is money paid ahead. Payments and write-offs both take away, and a
 * void line adds nothing.
 */
export const balanceOf = (lines: Line[]) => totalOf(lines, change);
export const total = (lines: Line[], type: string) =>
  totalOf(lines, line => (line.entry_type === type && !line.void ? line.amount : 0));

/** The oldest sale that is not paid yet. */
const oldestOwed = (lines: Line[]) =>
  openOf(
    lines.filter(line => line.entry_type === 'credit' && !line.void),
    total(lines, 'payment') + total(lines, 'write-off'),
  ).find(({ open }) => open);

/**
 * Taken from what openRecords returns, so a function added there is at once known to the makers of
 * answers.
 */
export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[], profile: Profile) {
  const book = history(staff);
  // New objects for each opening: a phone number that is added to a customer later doesn't change
  // the table.
  const people = BUYERS.map(({ name, phone, credit_limit }, i) => ({
    id: i + 1,
    name,
    phone,
    credit_limit,
  }));
  const terms: Terms = {
    default_credit_limit: 5000,
    payment_cycle: 'monthly',
    due_threshold_days: 14,
    behind_threshold_days: 30,
    lapsed_threshold_days: 60,
    auto_reminder_enabled: false,
    reminder_template: 'Hi {name}, you owe {business} {amount}. Please pay when you can.',
  };

  const linesOf = (id: number) => book.filter(line => line.customer_id === id);
  const named = (line: Line) => ({ ...line, customer_name: byId(people, line.customer_id).name });

  /** Where a customer stands. Who owes is quiet since the last payment, or since the goods that are owed. */
  const stand = (person: (typeof people)[number]) => {
    const lines = linesOf(person.id);
    const balance = balanceOf(lines);
    const payment = lines.findLast(line => line.entry_type === 'payment' && !line.void);
    const owed = oldestOwed(lines);
    // The later of the two days wins, as an empty text sorts before a date. With neither, it stays
    // empty and quiet is 0.
    const since = [payment, owed].map(line => (line ? dayAt(line.recorded_at) : '')).sort()[1];
    const quiet = since ? daysBetween(since, day()) : 0;
    // Takes the first age whose threshold is reached, so AGES must begin with the longest. With
    // these terms 81 quiet days are lapsed and 33 are behind.
    const age = AGES.find(one => one === 'current' || quiet >= terms[`${one}_threshold_days`]);
    return {
      ...person,
      balance,
      status: balance > 0 ? age : ('settled' as const),
      last_payment_date:
        payment &&
        formatDay(payment.recorded_at, {
          day: 'numeric',
          month: 'short',
          year: 'numeric',
        }),
      days_silent: payment ? quiet : 999,
      over: person.credit_limit > 0 && balance > person.credit_limit,
    };
  };
  const debtors = () =>
    people
      .map(stand)
      .filter(({ balance }) => balance > 0)
      .sort((a, b) => b.days_silent - a.days_silent);

  return { profile, book, people, terms, linesOf, named, stand, debtors };
}
