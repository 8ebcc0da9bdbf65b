/*
 * Runs a shop's credit book in memory and answers calls about it. Some months of sales and
 * payments are made up from a table of habits when it opens; after that sales, payments, voids and
 * write-offs change the same book. Balances, ages and reports are stored nowhere: they are worked
 * out from the lines at the moment of asking. The book has to stay oldest first, because paying
 * off the oldest goods, running balances and newest-first lists all go by its order.
 */
import { may } from '../src/api/rights';
import type { Person } from '../src/core/staff';
import { dayOf, daysBetween, formatDay, formatTime, money } from '../src/kit/format';
import {
  AGES,
  type Age,
  type BusinessProfile,
  type Customer,
  creditAging,
  creditCollectionRate,
  creditConfig,
  creditCustomers,
  creditDashboard,
  creditEntries,
  creditExposure,
  creditLedger,
  creditRecordPayment,
  creditRecordSale,
  creditRemind,
  creditSaveBusiness,
  creditSaveConfig,
  creditSettle,
  creditStatement,
  creditToday,
  creditVoid,
  type Entry,
  type Period,
  type Terms,
} from '../src/verticals/credit/calls';
import {
  at,
  byId,
  cameIn,
  cents,
  day,
  digits,
  nextId,
  on,
  type Practice,
  refuse,
  startOf,
  sum,
} from './practice';

/** A line of the book. Every balance and every report is worked out from these alone. */
interface Line extends Entry {
  customer_id: number;
}

/**
 * The order matters: a person's place here plus one is their id, HABITS is matched by the same
 * place, and the fixed lines in history name customers 1 and 5. A credit_limit of 0 means no
 * limit, since stand marks somebody as over only when the limit is above 0.
 */
const PEOPLE = [
  { name: 'Grace Wambui', phone: '0712 000 301', credit_limit: 10000 },
  { name: 'Peter Njoroge', phone: '0712 000 302', credit_limit: 10000 },
  { name: 'Mary Muthoni', phone: '0712 000 303', credit_limit: 5000 },
  { name: 'Joseph Kariuki', phone: '0712 000 304', credit_limit: 15000 },
  { name: 'Samuel Kiptoo', phone: '0712 000 305', credit_limit: 10000 },
  { name: 'Halima Abdi', phone: '0712 000 306', credit_limit: 0 },
  { name: 'Daniel Ouma', phone: '', credit_limit: 5000 },
  { name: 'Esther Chebet', phone: '0712 000 308', credit_limit: 4000 },
];

interface Habit {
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

/** What each of them takes, in the same order. */
const HABITS: Habit[] = [
  { goods: '2 bags cement', price: 1700, every: 8, last: 0, share: 0.8 },
  { goods: 'Paint and brushes', price: 2400, every: 14, last: 20, share: 1 },
  { goods: 'Roofing nails', price: 650, every: 9, last: 3, share: 0.6, quiet: 18 },
  { goods: '20 iron sheets', price: 9800, every: 30, last: 8, share: 0.5, quiet: 30 },
  { goods: 'Timber', price: 2200, every: 12, last: 62, share: 0.5, quiet: 70 },
  { goods: 'Water tank', price: 7500, every: 30, last: 65, share: 0 },
  { goods: 'Padlock and hinges', price: 850.5, every: 21, last: 2, share: 0.5 },
  { goods: '1 roll wire mesh', price: 3100, every: 7, last: 5, share: 0.9 },
];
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
  HABITS.forEach(({ goods, price, every, last, share, quiet = 0 }, i) => {
    const add = (entry_type: string, amount: number, description: string, recorded_at: string) =>
      lines.push({ customer_id: i + 1, entry_type, amount, description, recorded_at });
    // Walks back from the latest sale. For cement, ago is 0, 8, 16 and so on up to 104. Goods of
    // today would be paid for 5 days from now, so paid is -5 and no payment is written; those of 8
    // days ago brought 1360 of their 1700 3 days ago.
    for (let ago = last; ago <= DAYS; ago += every) {
      const paid = ago - PAYS_AFTER;
      add('credit', price, goods, at(ago, '07:10'));
      // As quiet is 0 unless given, this also keeps payments off days to come. With quiet at 30,
      // the iron sheets of 38 days ago were paid for 33 days ago, but those of 8 days ago were
      // not.
      if (share && paid >= quiet)
        add('payment', Math.round(price * share), 'Cash', at(paid, '07:40'));
    }
  });
  // Sorting the moments as text needs them all in one format. Ids are given after the sort, so
  // they rise with time. With no staff the index is NaN and the name stays undefined.
  return lines
    .sort((a, b) => a.recorded_at.localeCompare(b.recorded_at))
    .map((line, i) => ({ ...line, id: i + 1, staff_name: staff[i % staff.length]?.name }));
}

const dayIn = (line: Line) => dayOf(new Date(line.recorded_at));

/** Kept to the cent, so that a debt that was paid is 0. */
const change = (line: Line) =>
  line.void ? 0 : line.entry_type === 'credit' ? line.amount : -line.amount;
const balanceOf = (lines: Line[]) => cents(sum(lines, change));
const total = (lines: Line[], type: string) =>
  cents(sum(lines, line => (line.entry_type === type && !line.void ? line.amount : 0)));

/**
 * Hands the amount back, so that it can stand inside the entry that is built. NaN is refused as
 * well.
 */
const positive = (amount: number) => (amount > 0 ? amount : refuse('Amount must be positive'));

/** The oldest sale that is not paid yet: money pays for the oldest goods first. */
function oldestOwed(lines: Line[]) {
  // Payments and write-offs go into one pot, and the sales draw on it in turn. With 4300 in the
  // pot and sales of 2200, the first leaves 2100 and the second -100, so the second is the answer.
  // A sale that is covered exactly leaves 0 and counts as paid. If nothing goes below 0, the
  // result is undefined.
  let left = total(lines, 'payment') + total(lines, 'write-off');
  return lines.find(line => {
    left = cents(left - Math.max(0, change(line)));
    return left < 0;
  });
}

export const practice: Practice = {
  name: 'Mzee Hardware',
  location: 'Karatina',
  answers: credit,
};

function credit(staff: Person[], profile: Partial<BusinessProfile> = {}) {
  // All the answers share this book, the people and the terms. Change them in place: the functions
  // below hold on to these very objects, and new thresholds count from the next call.
  const book = history(staff);
  const people = PEOPLE.map((person, i) => ({ id: i + 1, ...person }));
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
  const named = (line: Line) => {
    const { name: customer_name, phone: customer_phone } = byId(people, line.customer_id);
    return { ...line, customer_name, customer_phone };
  };
  const newestFirst = (lines: Line[]) => lines.map(named).reverse();

  /** Where a customer stands. Who owes is quiet since the last payment, or since the goods that are owed. */
  const stand = (person: (typeof people)[number]) => {
    const lines = linesOf(person.id);
    const balance = balanceOf(lines);
    const payment = lines.findLast(line => line.entry_type === 'payment' && !line.void);
    const owed = oldestOwed(lines);
    // An empty text sorts before a date, so place 1 holds the later of the two days, or the one
    // there is. Who paid 33 days ago and owes for goods of 50 days ago is quiet for 33 days.
    const since = [payment, owed].map(line => (line ? dayIn(line) : '')).sort()[1];
    const quiet = since ? daysBetween(since, day()) : 0;
    // The first age that fits wins, so AGES has to run from the longest silence to the shortest,
    // with current last. By the terms above, 33 quiet days are short of 60 but reach 30, which is
    // behind.
    const age = AGES.find(one => one === 'current' || quiet >= terms[`${one}_threshold_days`]);
    // The 999 of somebody who never paid puts them at the top of the debtors; their status still
    // goes by the real number of days.
    return {
      ...person,
      balance,
      status: balance > 0 ? age : ('settled' as const),
      last_payment_date: payment && formatDay(payment.recorded_at, { dateStyle: 'medium' }),
      days_silent: payment ? quiet : 999,
      over: person.credit_limit > 0 && balance > person.credit_limit,
    };
  };
  const customers = () => people.map(stand);
  const debtors = () =>
    customers()
      .filter(({ balance }) => balance > 0)
      .sort((a, b) => b.days_silent - a.days_silent);
  const owedBy = (list: Pick<Customer, 'balance'>[]) => cents(sum(list, one => one.balance));
  const aged = (age: Age) => debtors().filter(({ status }) => status === age);
  const counted = (age: Age) => ({ count: aged(age).length, amount: owedBy(aged(age)) });

  // The debt from before the period is the target, and payments since then count towards it up to
  // that debt, person by person. Who owed 1000 and brought 1500 adds 1000 to collected and 1500 to
  // received, so their extra money can't cover somebody else's debt.
  const collection = (period: Period) => {
    const isNew = (line: Line) => dayIn(line) >= startOf(period);
    const debts = people.map(({ id }) => {
      const owed = Math.max(0, balanceOf(linesOf(id).filter(line => !isNew(line))));
      // What is paid beyond the old debt is for goods that were taken since.
      return { owed, paid: Math.min(owed, total(linesOf(id).filter(isNew), 'payment')) };
    });
    const billed = cents(sum(debts, ({ owed }) => owed));
    const collected = cents(sum(debts, ({ paid }) => paid));
    // Rounded to one decimal: 1000 of 3000 gives 333, then 33.3. With no old debt the rate is 0.
    const rate = billed ? Math.round((collected / billed) * 1000) / 10 : 0;
    return { rate, billed, collected, received: total(book.filter(isNew), 'payment') };
  };

  /** Finds who is meant by name and phone; a new name is a new customer. */
  const customerFor = (name: string, phone: string) => {
    const same = people.filter(person => person.name.toLowerCase() === name.toLowerCase());
    if (!phone && same.length > 1)
      refuse(`There are several customers called ${name}. Add a phone`);
    // A namesake with the same number comes first, then one without a phone, who is given this
    // number; Daniel Ouma starts out like that. If the name is known under other numbers only, a
    // new customer is made.
    const known = phone
      ? (same.find(person => digits(person.phone) === digits(phone)) ??
        same.find(person => !person.phone))
      : same[0];
    if (known) return Object.assign(known, { phone: phone || known.phone });
    const id = nextId(people);
    people.push({ id, name, phone, credit_limit: terms.default_credit_limit });
    return byId(people, id);
  };

  const write = (
    who: Person,
    entry: Pick<Entry, 'entry_type' | 'amount' | 'description'>,
    customer_id: number,
  ) => {
    const line = {
      ...entry,
      id: nextId(book),
      customer_id,
      recorded_at: new Date().toISOString(),
      staff_name: who.name,
    };
    // The new line is the latest, so adding it at the end keeps the book in order. The balance is
    // taken afterwards and includes it.
    book.push(line);
    return { entry: named(line), balance: balanceOf(linesOf(customer_id)) };
  };

  return [
    on(creditDashboard, () => {
      const [behind, lapsed] = [aged('behind'), aged('lapsed')];
      const { rate, received } = collection('month');
      return {
        exposure: owedBy(debtors()),
        collected: received,
        collection_rate: rate,
        behind_count: behind.length,
        behind_amount: owedBy(behind),
        lapsed_count: lapsed.length,
        lapsed_amount: owedBy(lapsed),
        alerts: [...lapsed, ...behind].map(({ id, status = '', ...rest }) => ({
          ...rest,
          customer_id: id,
          severity: status,
        })),
      };
    }),
    on(creditCustomers, () => ({
      customers: customers(),
      totals: { exposure: owedBy(debtors()), count_with_balance: debtors().length },
    })),
    on(creditLedger, ({ customer_id }) => {
      const customer = stand(byId(people, customer_id, 'customer'));
      const lines = linesOf(customer_id);
      // A running balance covers the lines up to and including its own, so it has to be made
      // before the order is turned round. Void lines are listed, but leave the balance as it was.
      const entries = lines.map((line, i) => ({
        ...line,
        running_balance: balanceOf(lines.slice(0, i + 1)),
      }));
      return { customer, entries: entries.reverse() };
    }),
    on(creditStatement, ({ customer_id }) => {
      const customer = stand(byId(people, customer_id, 'customer'));
      const lines = linesOf(customer_id).filter(line => !line.void);
      const entries = lines.filter(line => dayIn(line) > day(30));
      const credits = total(entries, 'credit');
      // Worked out backwards: what is owed now, without what these entries changed. The payments
      // are then whatever makes the statement add up, write-offs included: opening 500, credits
      // 300 and closing 600 give 200.
      const opening = cents(customer.balance - balanceOf(entries));
      return {
        customer,
        opening,
        credits,
        payments: cents(opening + credits - customer.balance),
        closing: customer.balance,
        entries,
      };
    }),
    cameIn(date =>
      total(
        book.filter(line => dayIn(line) === date),
        'payment',
      ),
    ),
    on(creditToday, (_, who) => {
      const entries = book.filter(
        line => dayIn(line) === day() && (may('day', who) || line.staff_name === who.name),
      );
      const [given, payments] = [total(entries, 'credit'), total(entries, 'payment')];
      return {
        entries: newestFirst(entries),
        totals: { credit: given, payments, net: cents(given - payments) },
      };
    }),
    on(creditEntries, ({ offset = 0, limit }) => ({
      entries: newestFirst(book).slice(offset, offset + limit),
      total: book.length,
    })),
    on(creditExposure, () => ({
      total: owedBy(debtors()),
      by_customer: debtors(),
      over_limit: debtors().filter(({ over }) => over),
    })),
    on(creditAging, () => ({
      lapsed: aged('lapsed'),
      behind: aged('behind'),
      due: aged('due'),
      current: aged('current'),
      totals: {
        lapsed: counted('lapsed'),
        behind: counted('behind'),
        due: counted('due'),
        current: counted('current'),
      },
    })),
    on(creditCollectionRate, ({ period }) => collection(period)),
    on(
      creditRecordSale,
      ({ customer_name, customer_phone, amount, description }, who) =>
        write(
          who,
          { entry_type: 'credit', amount: positive(amount), description },
          customerFor(customer_name, customer_phone).id,
        ),
      'customer_name',
    ),
    on(creditRecordPayment, ({ customer_id, amount, method, mpesa_ref, owed }, who) => {
      const { name, balance } = stand(byId(people, customer_id, 'customer'));
      // The caller sends the balance they were looking at. If that was 1000 and 400 has come in
      // since, 600 is less than 1000 and nothing is written. A balance that has grown is no
      // obstacle.
      if (balance < owed)
        refuse(`${name} owes ${money(Math.max(0, balance))} now. Look at it again.`);
      if (method === 'mpesa' && !mpesa_ref) refuse('M-Pesa reference is required');
      const description = { cash: 'Cash', bank: 'Bank', mpesa: `M-Pesa ${mpesa_ref}` }[method];
      return write(
        who,
        { entry_type: 'payment', amount: positive(amount), description },
        customer_id,
      );
    }),
    on(
      creditVoid,
      ({ entry_id, reason }) => {
        const line = byId(book, entry_id, 'entry');
        if (line.void) refuse('This entry is void already');
        // The line stays in the book but counts as 0 from now on, which changes past balances and
        // reports, too. Refusing a second void keeps the first reason.
        Object.assign(line, { void: true, void_reason: reason });
        return { balance: balanceOf(linesOf(line.customer_id)) };
      },
      'reason',
    ),
    on(
      creditSettle,
      ({ customer_id, amount, reason }, who) => {
        const { name, balance } = stand(byId(people, customer_id, 'customer'));
        // Keeps a write-off from pushing the balance below 0. Who owes nothing can't be settled at
        // all, since a positive amount is then always too much.
        if (amount > balance) refuse(`${name} owes only KSh ${balance}`);
        return write(
          who,
          { entry_type: 'write-off', amount: positive(amount), description: reason },
          customer_id,
        );
      },
      'reason',
    ),
    on(creditRemind, ({ customer_id }) => {
      const { name, phone } = byId(people, customer_id, 'customer');
      if (!phone) refuse(`${name} has no phone number`);
      return { sent_at: formatTime(new Date()) };
    }),
    on(creditConfig, () => ({ config: terms })),
    on(creditSaveConfig, entry => Object.assign(terms, entry)),
    on(
      creditSaveBusiness,
      entry => {
        Object.assign(profile, entry);
        return {};
      },
      'business_name',
    ),
  ];
}
