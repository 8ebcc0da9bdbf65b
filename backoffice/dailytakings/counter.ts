/*
 * Answers the calls made at the till: recording and voiding sales, listing them by day or by
 * seller, and counting the cash. Both functions work on the one `Records` object, so a sale added
 * by `selling` is at once part of what `till` expects. Sales stay uncounted until `countTill`
 * stamps them with a count, and the unsettled list is built from those without a stamp.
 */
import { daysBetween, formatDay, money } from '../../src/kit/format';
import {
  dailyCount,
  dailyMoney,
  dailyMyEntries,
  dailyMyShifts,
  dailySale,
  dailyToday,
  dailyUnsettled,
  dailyVoid,
} from '../../src/verticals/dailytakings/calls';
import { byId, on, refuse } from '../practice';
import { type Records, type Sold, taken } from './records';

/** Each sale, on the lists of the day and of who made it. */
export function selling(records: Records) {
  const { sellerOf, sales, counts, profile, categories, day, sell, ofDays } = records;

  const shown = ({ id, amount, method, category_id, create_date }: Sold) => {
    // Inactive categories are still in the list, so an old sale keeps its category name; a sale
    // without a category gets undefined.
    const category_name = categories.find(one => one.id === category_id)?.name;
    return { id, amount, method, category_name, create_date };
  };
  const totals = (list: Sold[]) => ({
    total: taken(list),
    cash_total: taken(list, 'cash'),
    mpesa_total: taken(list, 'mpesa'),
  });

  return [
    on(dailySale, (entry, who, session) => {
      if (!Number.isInteger(entry.amount) || entry.amount <= 0) refuse('Enter a valid amount');
      if (entry.amount > profile.max_sale_amount)
        refuse(`One sale can be at most ${money(profile.max_sale_amount)}`);
      if (entry.method === 'card' && !profile.allow_card) refuse('Card payments are off');
      if (profile.require_category && !entry.category_id) refuse('Choose a category');
      // `sellerOf` runs first and refuses somebody removed from the staff, so no sale is recorded
      // for them.
      sell(entry, sellerOf(who, session));
      return {};
    }),
    on(dailyVoid, ({ sale_id }) => {
      const sale = byId(sales, sale_id, 'sale');
      if (sale.voided) refuse('This sale is void already');
      // The sale is only marked: it stays in the day's list, while `taken` counts it as 0.
      sale.voided = true;
      return {};
    }),
    on(dailyToday, ({ staff_id }) => {
      const list = ofDays(1).filter(({ by }) => !staff_id || by.id === staff_id);
      const sales = list.map(one => ({
        ...shown(one),
        staff_name: one.by.name,
        voided: one.voided,
      }));
      // `list.map` made a new array, so reversing it for newest first leaves the shared order
      // alone.
      return { ...totals(list), sales: sales.reverse() };
    }),
    on(dailyMyEntries, (_, who, session) => {
      const mine = ofDays(1).filter(sale => sale.by === sellerOf(who, session) && !sale.voided);
      return { ...totals(mine), sales: mine.map(shown).reverse() };
    }),
    on(dailyMyShifts, (_, who, session) => {
      const mine = sales.filter(sale => sale.by === sellerOf(who, session) && !sale.voided);
      // Today is left out, since its sales are in the answer to `dailyMyEntries`. Days compare as
      // strings.
      const days = [...new Set(mine.map(sale => sale.day))].filter(date => date < day());
      return {
        shifts: days.reverse().map(date => {
          // A count covers the whole till, so the result is the day's last count, whoever made it.
          const sold = mine.filter(sale => sale.day === date);
          return {
            date: formatDay(date),
            sales_count: sold.length,
            total: taken(sold),
            cash: taken(sold, 'cash'),
            mpesa: taken(sold, 'mpesa'),
            count_result: counts.findLast(count => count.day === date),
          };
        }),
      };
    }),
  ];
}

/** What should be in the till, and what was there when somebody counted. */
export function till(records: Records) {
  const { everybody, sellerOf, sales, counts, day, ofDays, byCategory } = records;
  const { uncounted, expectedCash, countTill } = records;

  const byPerson = (list: Sold[]) =>
    everybody()
      .map(person => ({
        staff_id: person.id,
        name: person.name,
        total: taken(list.filter(sale => sale.by === person)),
      }))
      .filter(({ total }) => total > 0);

  return [
    on(dailyMoney, () => {
      const list = ofDays(1);
      return {
        total: taken(list),
        cash: taken(list, 'cash'),
        mpesa: taken(list, 'mpesa'),
        card: taken(list, 'card'),
        last_count: counts.at(-1),
        by_person: byPerson(list),
        by_category: byCategory(list),
      };
    }),
    on(
      dailyCount,
      ({ counted_cash }, who, session) => {
        // 0 is allowed, for an empty till. With 4750 expected and 4500 counted, the variance is
        // -250. `countTill` stamps every uncounted sale, M-Pesa too, so the next count expects
        // only later cash.
        if (!Number.isInteger(counted_cash) || counted_cash < 0) refuse('Enter a valid amount');
        const { counted, expected, variance } = countTill(counted_cash, sellerOf(who, session));
        return { counted_cash: counted, expected_cash: expected, variance };
      },
      'counted_cash',
    ),
    on(dailyUnsettled, () => ({
      unsettled: byPerson(uncounted().filter(({ method }) => method === 'cash')).map(
        ({ total, ...person }) => {
          // A person's last count is the one stamped on their latest counted sale. Without one,
          // the date and the days since are both undefined.
          const last = sales.findLast(({ by, count }) => count && by.id === person.staff_id)?.count;
          return {
            ...person,
            expected_cash: total,
            last_count_date: last?.day,
            days_since_count: last && daysBetween(last.day, day()),
          };
        },
      ),
      total_unsettled: expectedCash(),
    })),
  ];
}
