/*
 * Answers the questions about today's work, the whereabouts of containers, deposits and losses.
 * The handlers take a span of the log with since, or the whole log, and pass it to small summing
 * helpers, so figures are worked out afresh on each call. The board, holders and liability come
 * ready from the shared records. Only the settle call is handed on to change something; the rest
 * read.
 */
import * as calls from '../../src/verticals/container/calls';
import { cents, day, on, startOf, totalOf } from '../practice';
import { isLoss, type Movement, quantity, type Records } from './records';

/**
 * Splits a list by action and takes the quantity of each part, so an issue of 6 counts as 6 and
 * not as one entry. A "settled" movement falls into none of the four.
 */
const counts = (list: readonly Movement[]) => {
  const moved = (action: string) => quantity(list.filter(one => one.action === action));
  return {
    issued: moved('issued'),
    returned: moved('returned'),
    damaged: moved('damaged'),
    lost: moved('lost'),
  };
};

/**
 * A return and a settlement both count as money given back, while damaged and lost entries stay
 * out of both sums. With 1000 collected and 400 refunded, net is 600.
 */
const depositsOf = (list: readonly Movement[]) => {
  const moved = (...actions: string[]) => totalOf(list.filter(one => actions.includes(one.action)));
  const [collected, refunded] = [moved('issued'), moved('returned', 'settled')];
  return { collected, refunded, net: cents(collected - refunded) };
};

/** What was done today, and by whom. */
export function today({ log, board, holders, liability, shown, since }: Records) {
  return [
    on(calls.containerDashboard, () => ({
      board: board(),
      today: { ...counts(since(day())), deposits_net: depositsOf(since(day())).net },
      alerts: {
        overdue_60_days: holders(60).length,
        overdue_30_days: holders(30).length,
        total_deposit_liability: liability(),
      },
    })),
    on(calls.containerToday, () => ({
      entries: log.filter(one => one.date === day()).map(shown),
      summary: counts(since(day())),
    })),
    on(calls.containerDeposits, () => ({
      ...depositsOf(since(day())),
      entries: since(day())
        .filter(one => one.amount && !isLoss(one))
        .map(shown),
    })),
    on(calls.containerMyLog, (_, who) => ({
      staff_name: who.name,
      entries: since(day())
        .filter(one => one.by === who.id)
        .map(shown),
    })),
    on(calls.containerMySummary, (_, who) => {
      // From 29 days ago up to and including today makes 30 calendar days. Active days are
      // distinct dates, so three entries on two dates count as 2.
      const own = since(day(29)).filter(one => one.by === who.id);
      return {
        staff_name: who.name,
        ...counts(own),
        days_active: new Set(own.map(one => one.date)).size,
      };
    }),
  ];
}

/** Where the containers are, whose deposits are held for them, and what they earn and cost. */
export function reports(records: Records) {
  const { types, log, typeOf, placesOf, board, holders, liability } = records;
  const { settle, nameOf, shown, since } = records;
  // Prices each loss by its type's replacement cost, not by the deposit: 2 containers at 500 each
  // come to 1000.
  const costOf = (list: readonly Movement[]) =>
    totalOf(list, one => typeOf(one.type_id).replacement_cost * one.quantity);
  // Customers with a zero balance are left out and the largest balance comes first. The filter
  // makes a new array, so sorting in place does not reorder what holders returned. The owed and
  // liability answers both use this list.
  const owed = () =>
    holders()
      .filter(one => one.deposit_balance)
      .sort((a, b) => b.deposit_balance - a.deposit_balance);

  return [
    on(calls.containerBoard, () => ({ board: board() })),
    on(calls.containerReconciliation, () => ({
      board: board(),
      by_type: types.map(type => {
        // An empty depot still passes the check below; only a count under zero fails it.
        const { out, lost, at_depot } = placesOf(type);
        return {
          type_id: type.id,
          type_name: type.name,
          owned: type.owned_total,
          at_depot,
          out,
          lost_damaged: lost,
          check: at_depot >= 0,
        };
      }),
    })),
    on(calls.containerOut, () => ({
      totals: { total_held: board().out_customers, total_deposit: liability() },
      customers: holders(),
    })),
    on(calls.containerRecovery, ({ threshold_days }) =>
      holders(threshold_days).map(one => ({ ...one, days_since_activity: one.days_out })),
    ),
    on(calls.containerOwed, owed),
    on(calls.containerSettle, ({ customer_id, amount }, who) =>
      settle(customer_id, amount, who.id),
    ),
    on(calls.containerLiability, () => ({ total_liability: liability(), customers: owed() })),
    on(calls.containerLosses, ({ period }) => {
      // The same isLoss test picks the entries here and in the profit report, so both mean the
      // same thing by a loss.
      const losses = since(startOf(period)).filter(isLoss);
      return {
        totals: { quantity: quantity(losses), replacement_cost: costOf(losses) },
        entries: losses.map(shown),
      };
    }),
    on(calls.containerProfit, () => {
      // Deposits and losses are both drawn from this one list, so they cover the same span.
      const month = since(startOf('month'));
      const { collected, refunded } = depositsOf(month);
      const losses = month.filter(isLoss);
      // The first sums the amounts on the loss entries, the second what replacing those containers
      // costs. With 300 kept and 500 to replace, the month's net is -200.
      const [forfeitures, write_offs] = [totalOf(losses), costOf(losses)];
      return {
        deposits_collected: collected,
        deposits_refunded: refunded,
        forfeitures,
        write_offs,
        // Deposits that come and go are the customers' money.
        net: cents(forfeitures - write_offs),
      };
    }),
    on(calls.containerAudit, () =>
      log.flatMap(({ id, corrected, quantity, date }) =>
        corrected
          ? {
              id,
              correction_type: quantity ? 'quantity' : 'void',
              reason: corrected.reason,
              log_id: id,
              old_quantity: corrected.from,
              new_quantity: quantity,
              corrected_by: nameOf(2),
              correction_date: date,
            }
          : [],
      ),
    ),
  ];
}
