/*
 * Answers the calls about selling, takings and customers from the shared records. The counter
 * writes sales into log, and the other two sections read them there: takings sums them by day,
 * customers groups them by name and derives the debts. Totals are computed at each call and not
 * stored. Debt numbers follow the order of credit sales in log, so rows may be marked as voided
 * but not removed or reordered.
 */
import { daysBetween, formatTime, money } from '../../src/kit/format';
import {
  type Customer,
  type Debt,
  merchantAddProduct,
  merchantCustomers,
  merchantDebts,
  merchantExpense,
  merchantExpenses,
  merchantHistory,
  merchantPayDebt,
  merchantProducts,
  merchantSale,
  merchantToday,
  merchantUpdateProduct,
  merchantVoidSale,
  type Sale,
} from '../../src/verticals/merchant/calls';
import {
  byId,
  cents,
  day,
  dayAt,
  during,
  nextId,
  now,
  on,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';
import { creditOf, priceOf, type Records } from './records';

/** What the shop sells, and each sale. */
export function counter({ products, log, sales }: Records) {
  // Has to run after the push or the void, as it sums whatever the log holds at that moment.
  const soFar = () => ({
    today_total: sum(
      during(sales(), sale => sale.at, day()),
      priceOf,
    ),
  });
  const shown = (product: (typeof products)[number]) => ({
    ...product,
    sale_count: sales().filter(({ lines }) => lines.some(line => line.product_id === product.id))
      .length,
  });

  return [
    on(merchantProducts, () => products.filter(product => product.active).map(shown)),
    on(
      merchantAddProduct,
      entry => {
        // sale_count is not stored on the product; shown adds it to each answer.
        const product = { id: nextId(products), ...entry, active: true };
        products.push(product);
        return { product: shown(product) };
      },
      'name',
      'sell_price',
    ),
    on(merchantUpdateProduct, ({ id, ...change }) =>
      Object.assign(byId(products, id, 'product'), change),
    ),

    on(merchantSale, ({ client_ref, ...sale }) => {
      // The difference goes through cents, so that a trace of floating point does not count as a
      // gap.
      if (cents(priceOf(sale) - sum(sale.payments, payment => payment.amount)))
        refuse('The payments do not add up to the sale.');
      // Debts are found by customer name, so a credit sale without one could be put down to
      // nobody.
      if (creditOf(sale) && !sale.customer_name) refuse('Who is taking it on credit?');
      const id = nextId(log);
      log.push({ ...sale, id, at: now() });
      return { ...soFar(), id };
    }),
    on(merchantVoidSale, ({ sale_id }) => {
      // Marking is enough: sales() leaves the row out, and its debt falls to an amount of 0.
      byId(log, sale_id, 'sale').voided = true;
      return soFar();
    }),
  ];
}

/** What came in and what was spent, today and before. */
export function takings({ products, sales, expenses }: Records) {
  // The date is both bounds, which limits the result to that one day.
  const salesOn = (date: string) => during(sales(), sale => sale.at, date, date);
  const soldOn = (date: string) => sum(salesOn(date), priceOf);
  const spentToday = () => during(expenses, expense => expense.at, day());
  const costOf = (id: number) => byId(products, id, 'product').buy_price;
  /** What a sale earned; nothing for products without a cost. */
  const marginOf = ({ lines }: Pick<Sale, 'lines'>) =>
    sum(lines, ({ product_id, quantity, unit_price }) => {
      // Looked up at the product's present cost. Two loaves of bread earn 2 * (70 - 60) = 20;
      // airtime has no cost and adds 0.
      const cost = costOf(product_id);
      return cost ? quantity * (unit_price - cost) : 0;
    });

  return [
    on(merchantToday, () => {
      const today = salesOn(day());
      // What the stock cost is already in the margin.
      const running = spentToday().filter(expense => expense.category !== 'stock');
      // Stock counts in spent but not against profit, so the two do not simply add up to sold.
      return {
        sold: soldOn(day()),
        spent: totalOf(spentToday()),
        profit: sum(today, marginOf) - totalOf(running),
        comparison: `All of yesterday was ${money(soldOn(day(1)))}.`,
        has_no_cost_items: today.some(({ lines }) => lines.some(line => !costOf(line.product_id))),
      };
    }),
    on(merchantHistory, ({ period }) => {
      // Days back from today, first to last: a period that began 2 days ago gives [2, 0] and three
      // entries.
      const [first, last] =
        period === 'yesterday' ? [1, 1] : [daysBetween(startOf(period), day()), 0];
      const days = Array.from({ length: first - last + 1 }, (_, i) => ({
        date: day(first - i),
        sold: soldOn(day(first - i)),
      }));
      // Today is not over yet.
      const over = days.filter(({ date }) => date < day()).sort((a, b) => b.sold - a.sold);
      // Without a finished day over[0] is undefined, and so is the name. A single finished day is
      // named as best only, or it would be best and worst at once.
      const name = (one = over[0]) => one && `${one.date}, ${money(one.sold)}`;
      return { days, best_day: name(), worst_day: over.length > 1 ? name(over.at(-1)) : undefined };
    }),
    on(merchantExpenses, () => ({ expenses: spentToday(), total: totalOf(spentToday()) })),
    on(merchantExpense, ({ client_ref, ...entry }) => {
      // The negation refuses NaN as well as 0 and negative amounts.
      if (!(entry.amount > 0)) refuse('How much was it?');
      expenses.push({ ...entry, at: now() });
      return {};
    }),
  ];
}

/** Who buys here, and what they still owe. */
export function customers({ log, sales, debtPayments }: Records) {
  /** The number that a customer gave last. */
  const phoneOf = (name?: string) =>
    log.findLast(sale => name && sale.customer_name === name && sale.customer_phone)
      ?.customer_phone;

  /** Every sale on credit is a debt of its own. */
  const debts = () =>
    log
      .filter(creditOf)
      .map((sale, i): Debt => {
        // A voided sale keeps its number and drops out only at the last filter. If it left before
        // the numbering, later debts would move up by one and take over each other's payments.
        const amount = sale.voided ? 0 : creditOf(sale);
        const paid = debtPayments.filter(payment => payment.debt_id === i + 1);
        return {
          id: i + 1,
          customer_name: sale.customer_name ?? '',
          customer_phone: phoneOf(sale.customer_name),
          amount,
          balance: cents(amount - sum(paid, payment => payment.amount)),
          days_outstanding: daysBetween(dayAt(sale.at), day()),
        };
      })
      .filter(debt => debt.balance > 0);
  const owed = (list: Debt[]) => sum(list, debt => debt.balance);

  return [
    on(merchantDebts, () => ({ debts: debts(), total_owed: owed(debts()) })),
    on(merchantPayDebt, ({ debt_id, amount }) => {
      // Looks among the open debts only. The payment becomes a row of its own, and the next
      // debts() subtracts it: 50 paid on the seeded debt 2 brings it to 0 and off the list.
      const { balance } = byId(debts(), debt_id, 'debt');
      if (!(amount > 0) || amount > balance) refuse(`Only ${money(balance)} is still owed.`);
      debtPayments.push({ debt_id, amount });
      return { balance: cents(balance - amount) };
    }),
    on(merchantCustomers, () =>
      [...new Set(sales().map(sale => sale.customer_name ?? ''))]
        .filter(Boolean)
        .map((name): Customer => {
          // Has at least one entry, since the name was taken from these same sales.
          const own = sales().filter(sale => sale.customer_name === name);
          const last = own.at(-1)?.at ?? '';
          return {
            name,
            phone: phoneOf(name),
            visit_count: own.length,
            total_spent: sum(own, priceOf),
            total_owed: owed(debts().filter(debt => debt.customer_name === name)),
            last_seen: `${dayAt(last)} ${formatTime(last)}:00`,
            inactive_30: daysBetween(dayAt(last), day()) >= 30,
          };
        }),
    ),
  ];
}
