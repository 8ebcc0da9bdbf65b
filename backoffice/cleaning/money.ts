/*
 * Answers the calls about payments, debts, invoices and expenses. Payments are stored per client
 * and not per invoice; `covered` sets a client's payments against their invoices whenever a figure
 * is needed, so a new payment or invoice shows in the next answer without any totals to update.
 * `collection` and `debtors` build on that and also serve the office answers. What changes the
 * books goes straight into the shared record lists, after its checks.
 */
import { daysBetween, formatDay, spanFrom, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/cleaning/money/calls';
import { byId, cents, nextId, on, percent, refuse, startOf, sum, totalOf } from '../practice';
import { firstOf, type Invoice, monthName, newest, type Records } from './records';

/** Invoices up to so many days old are counted together. */
const AGES = [30, 60, 90, Number.POSITIVE_INFINITY];
/**
 * Counts from the first day of the billed month, not from the due date: an invoice for 1 March is
 * 30 days old on 31 March.
 */
const ageOf = ({ month }: Invoice) => daysBetween(month, today());

/** What was billed until today, and what of it is paid. */
export function collection({ covered }: Records) {
  // An invoice made ahead stays out until its month begins. Dates are year-first text, so
  // comparing them as text compares them as days.
  const begun = covered().filter(one => one.month <= today());
  const billed = totalOf(begun);
  const collected = totalOf(begun, one => one.paid);
  return {
    billed,
    collected,
    outstanding: cents(billed - collected),
    rate: percent(collected, billed),
  };
}

/** Who owes, most first; with `counts`, only for some of the invoices. */
export function debtors(records: Records, counts = (_: Invoice) => true) {
  const { clients, covered, paymentsOf } = records;
  const open = covered().filter(one => one.open && one.month <= today() && counts(one));
  return clients
    .flatMap(({ id, name }) => {
      const owed = open.filter(one => one.client_id === id);
      // Takes the first as the oldest, which relies on `invoicesOf` sorting by month and on
      // `covered` keeping that order. A client who owes nothing has no first one and drops out.
      const [oldest] = owed;
      return oldest
        ? [
            {
              client_id: id,
              client_name: name,
              amount: totalOf(owed, one => one.open),
              age: ageOf(oldest),
              last_payment_date: newest(paymentsOf(id))[0]?.date,
            },
          ]
        : [];
    })
    .sort((a, b) => b.amount - a.amount);
}

export const moneyAnswers = (records: Records) => [...paying(records), ...billing(records)];

/** What clients pay, and still owe. */
function paying(records: Records) {
  const { clients, payments, clientOf, covered, balanceOf } = records;
  return [
    on(
      calls.cleaningPayment,
      entry => {
        // The client found is not used; the lookup stands before the push, so that if it throws,
        // no payment is stored.
        clientOf(entry);
        // Written as a negation so that NaN is refused too, which `entry.amount <= 0` would let
        // through.
        if (!(entry.amount > 0)) refuse('The amount must be above 0');
        payments.push({ ...entry, id: nextId(payments), date: today() });
        return {};
      },
      'client_id',
    ),
    on(calls.cleaningReceipts, () => ({
      receipts: newest(payments).map(one => ({
        ...one,
        client_name: clientOf(one).name,
        for_month: monthName(firstOf(one)),
      })),
    })),
    on(calls.cleaningCredits, () => {
      // A balance is billed less paid, so below zero means overpaid: 5000 billed and 6000 paid
      // give -1000, shown as a credit of 1000. Invoices made ahead are in the balance and use up
      // credit.
      const credits = clients
        .filter(({ id }) => balanceOf(id) < 0)
        .map(({ id, name }) => {
          const last = newest(records.paymentsOf(id))[0];
          return {
            client_id: id,
            client_name: name,
            credit_amount: -balanceOf(id),
            source: last && monthName(firstOf(last)),
            last_payment_date: last?.date,
          };
        });
      return { total_credit: sum(credits, one => one.credit_amount), credits };
    }),

    on(calls.cleaningArrears, () => {
      // `age` is taken out of the row and sent as months of 30 days, rounded down: 75 days give 2.
      const arrears = debtors(records);
      return {
        total: totalOf(arrears),
        arrears: arrears.map(({ age, ...one }) => ({
          ...one,
          months_overdue: Math.floor(age / 30),
        })),
      };
    }),
    on(calls.cleaningAging, () => ({
      aging: Object.fromEntries(
        Object.keys(calls.AGES).map((key, i) => {
          // `findIndex` stops at the first limit that fits, so an invoice falls into one group: 45
          // days is over 30 but within 60, which is index 1. The keys of `calls.AGES` must stand
          // in the same order as the limits here. A client with invoices of different ages can
          // appear in several groups.
          const owing = debtors(records, one => AGES.findIndex(limit => ageOf(one) <= limit) === i);
          return [key, { total: totalOf(owing), count: owing.length, clients: owing }];
        }),
      ),
    })),
    on(calls.cleaningCollectionRate, () => ({
      ...collection(records),
      months: [0, -1, -2, -3]
        .map(steps => startOf('month', steps))
        .map(month => {
          // What is collected here belongs to the month that was billed, no matter when the money
          // came in.
          const billed = covered().filter(one => one.month === month);
          return {
            label: formatDay(month, { month: 'short', year: 'numeric' }),
            billed: totalOf(billed),
            collected: sum(billed, one => one.paid),
          };
        }),
    })),
  ];
}

/**
 * The order matters: an invoice paid ahead of its month is 'paid', not 'draft'. On the due day
 * itself it is still 'sent'.
 */
const statusOf = (one: Invoice & { open: number }) => {
  if (!one.open) return 'paid';
  if (one.month > today()) return 'draft';
  return one.due < today() ? 'overdue' : 'sent';
};
/** Adds up by a word. */
const groupBy = <T extends { amount: number }>(list: readonly T[], word: (one: T) => string) =>
  [...new Set(list.map(word))].map(name => ({
    name,
    amount: totalOf(list.filter(one => word(one) === name)),
  }));

/** What is billed and spent. */
function billing(records: Records) {
  const { invoices, expenses, services, clientOf, covered } = records;
  return [
    on(calls.cleaningInvoicePreview, period => {
      // Uses the same `toBill` as `bill` does, so the preview lists what generating would make,
      // and stores nothing.
      const items = records
        .toBill(firstOf(period))
        .map(({ id, name, amount }) => ({ client_id: id, client_name: name, amount }));
      return { count: items.length, total: totalOf(items), items };
    }),
    on(calls.cleaningInvoiceGenerate, period => ({ count: records.bill(firstOf(period)).length })),
    on(calls.cleaningInvoices, ({ status }) => ({
      invoices: covered()
        .sort((a, b) => b.month.localeCompare(a.month) || b.id - a.id)
        .map(one => ({
          ...one,
          client_name: clientOf(one).name,
          status: statusOf(one),
          period: monthName(one.month),
        }))
        .filter(one => !status || one.status === status),
    })),

    on(calls.cleaningExpenses, () => ({
      total: totalOf(expenses),
      expenses: newest(expenses),
    })),
    on(
      calls.cleaningExpenseSave,
      entry => {
        if (!(entry.amount > 0)) refuse('The amount must be above 0');
        expenses.push({ ...entry, id: nextId(expenses), date: today() });
        return {};
      },
      'description',
    ),
    on(calls.cleaningProfit, period => {
      const month = firstOf(period);
      // Revenue is what was billed for the month, paid or not, while expenses count by the month
      // of their own date.
      const billed = invoices.filter(one => one.month === month);
      const spent = expenses.filter(one => spanFrom(one.date, 'month') === month);
      return {
        total_revenue: totalOf(billed),
        total_expenses: totalOf(spent),
        revenue: { by_service: groupBy(billed, one => byId(services, one.service_id).name) },
        expenses: {
          by_category: groupBy(spent, one => one.category).map(({ name, amount }) => ({
            category: name,
            amount,
          })),
        },
      };
    }),
  ];
}
