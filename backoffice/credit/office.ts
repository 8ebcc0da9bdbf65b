/*
 * Answers the calls that read the credit book: customers with their ledgers and statements, the
 * reports on debt, and the terms. Customers and debtors are worked out anew by stand at each call,
 * so a sale or a changed threshold shows the next time somebody asks. The settings write into the
 * same terms and profile objects that the records hold.
 */
import { formatTime } from '../../src/kit/format';
import {
  AGES,
  type Age,
  type Customer,
  creditAging,
  creditCollectionRate,
  creditConfig,
  creditCustomers,
  creditDashboard,
  creditEntries,
  creditExposure,
  creditLedger,
  creditRemind,
  creditSaveBusiness,
  creditSaveConfig,
  creditStatement,
  type Period,
} from '../../src/verticals/credit/calls';
import { byId, cents, day, dayAt, on, percent, refuse, startOf, totalOf } from '../practice';
import { balanceOf, type Line, type Records, recorded, total } from './records';

const owedBy = (list: Pick<Customer, 'balance'>[]) => totalOf(list, one => one.balance);

/**
 * Calls the function once for each age and files the results under the age's name. Lists and
 * totals thus have the same keys, and an age added to AGES appears in both.
 */
const byAge = <T>(of: (age: Age) => T) =>
  Object.fromEntries(AGES.map(age => [age, of(age)])) as Record<Age, T>;

/** Each customer with their page of the book. */
export function customers({ people, linesOf, stand, debtors }: Records) {
  const find = (id: number) => byId(people, id, 'customer');

  return [
    on(creditCustomers, () => ({
      customers: people.map(stand),
      totals: { exposure: owedBy(debtors()), count_with_balance: debtors().length },
    })),
    on(creditLedger, ({ customer_id }) => {
      const customer = stand(find(customer_id));
      const lines = linesOf(customer_id);
      // Goes through the lines oldest first, adding up to and including each one, and only then
      // turns the copy round. A void line shows the same balance as the line before it.
      const entries = lines.map((line, i) => ({
        ...line,
        running_balance: balanceOf(lines.slice(0, i + 1)),
      }));
      return { customer, entries: entries.reverse() };
    }),
    on(creditStatement, ({ customer_id }) => {
      const customer = stand(find(customer_id));
      // From 29 days ago, which makes 30 days with today.
      const entries = recorded(linesOf(customer_id), day(29)).filter(line => !line.void);
      const credits = total(entries, 'credit');
      // What was owed before these entries. If 900 is owed now and they added 400, the opening is
      // 500. The payments below are found by subtraction, so write-offs are in them.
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
    on(creditRemind, ({ customer_id }) => {
      const { name, phone } = find(customer_id);
      if (!phone) refuse(`${name} has no phone number`);
      return { sent_at: formatTime(new Date()) };
    }),
  ];
}

/** Who owes and for how long, and how much of it comes in. */
export function reports({ book, people, linesOf, named, debtors }: Records) {
  const aged = (age: Age) => debtors().filter(({ status }) => status === age);
  const counted = (age: Age) => ({ count: aged(age).length, amount: owedBy(aged(age)) });

  const collection = (period: Period) => {
    const isNew = (line: Line) => dayAt(line.recorded_at) >= startOf(period);
    const debts = people.map(({ id }) => {
      const owed = Math.max(0, balanceOf(linesOf(id).filter(line => !isNew(line))));
      // What is paid beyond the old debt is for goods that were taken since.
      return { owed, paid: Math.min(owed, total(linesOf(id).filter(isNew), 'payment')) };
    });
    const billed = totalOf(debts, ({ owed }) => owed);
    // The rate is not collected divided by billed. Who owed 1000 before the period and brought
    // 1500 in it counts as 1000 of 1000 for the rate, while collected shows the full 1500.
    return {
      rate: percent(
        totalOf(debts, ({ paid }) => paid),
        billed,
      ),
      billed,
      collected: total(book.filter(isNew), 'payment'),
    };
  };

  return [
    on(creditDashboard, () => {
      const [behind, lapsed] = [counted('behind'), counted('lapsed')];
      const { rate, collected } = collection('month');
      return {
        exposure: owedBy(debtors()),
        collected,
        collection_rate: rate,
        behind_count: behind.count,
        behind_amount: behind.amount,
        lapsed_count: lapsed.count,
        lapsed_amount: lapsed.amount,
        alerts: [...aged('lapsed'), ...aged('behind')].map(({ id, status = '', ...rest }) => ({
          ...rest,
          customer_id: id,
          severity: status,
        })),
      };
    }),
    on(creditEntries, ({ offset = 0, limit }) => ({
      entries: book
        .map(named)
        .reverse()
        .slice(offset, offset + limit),
      total: book.length,
    })),
    on(creditExposure, () => ({
      total: owedBy(debtors()),
      by_customer: debtors(),
      over_limit: debtors().filter(({ over }) => over),
    })),
    on(creditAging, () => ({ ...byAge(aged), totals: byAge(counted) })),
    on(creditCollectionRate, ({ period }) => collection(period)),
  ];
}

/** The terms for everybody, and the business itself. */
export function settings({ profile, terms }: Records) {
  // Both saves change the objects in place. Putting new ones in their stead would leave stand and
  // customerFor with the old terms.
  return [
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
