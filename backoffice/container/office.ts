import * as calls from '../../src/verticals/container/calls';
import { cents, day, on, startOf, sum, totalOf } from '../practice';
import { deposit, depositsIn, isLoss, type Movement, quantity, type Records } from './records';

const counts = (list: readonly Movement[]) => {
  const moved = (action: string) => quantity(list.filter(one => one.action === action));
  return {
    issued: moved('issued'),
    returned: moved('returned'),
    damaged: moved('damaged'),
    lost: moved('lost'),
  };
};

const costOf = (list: readonly Movement[]) => totalOf(list, one => one.cost);

/** What was done today, and by whom. */
export function today(records: Records) {
  const { log, held, board, over, shown, since, depositsSince } = records;
  return [
    on(calls.containerDashboard, () => ({
      board: board(),
      today: { ...counts(since(day())), deposits_net: depositsSince(day()).net },
      alerts: {
        overdue_60_days: over(60).length,
        overdue_30_days: over(30).length,
        total_deposit_liability: deposit(held),
      },
    })),
    on(calls.containerToday, () => ({
      entries: log.filter(one => one.date === day() && one.type_id).map(shown),
      summary: counts(since(day())),
    })),
    on(calls.containerDeposits, () => ({
      ...depositsSince(day()),
      entries: since(day())
        .filter(one => one.amount && !isLoss(one))
        .map(shown),
    })),
    on(calls.containerMyLog, (_, who) => ({
      staff_name: who.name,
      entries: since(day())
        .filter(one => one.by === who.id && one.type_id)
        .map(shown),
    })),
    on(calls.containerMySummary, (_, who) => {
      const own = since(day(29)).filter(one => one.by === who.id);
      return {
        staff_name: who.name,
        ...counts(own),
        days_active: new Set(own.map(one => one.date)).size,
      };
    }),
  ];
}

/** Where the containers are, and who has had theirs for long. */
export function places(records: Records) {
  const { types, held, balanceOf, board, holders, over } = records;
  return [
    on(calls.containerBoard, () => ({ board: board() })),
    on(calls.containerReconciliation, () => ({
      board: board(),
      by_type: types.map(type => {
        const { out, lost, at_depot } = balanceOf(type);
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
      totals: { total_held: quantity(held), total_deposit: deposit(held) },
      customers: holders(),
    })),
    on(calls.containerRecovery, ({ threshold_days }) =>
      over(threshold_days).map(one => ({ ...one, days_since_activity: one.days_out })),
    ),
  ];
}

/** The deposits that are held, and what the containers earn and cost. */
export function money(records: Records) {
  const { customers, log, held, nameOf, customerWith, pay, shown, since, depositsSince } = records;
  const owed = () =>
    customers
      .map(customerWith)
      .filter(one => one.deposit_balance)
      .sort((a, b) => b.deposit_balance - a.deposit_balance);

  return [
    on(calls.containerOwed, owed),
    on(calls.containerSettle, ({ customer_id, amount }, who) =>
      pay(customer_id, amount, 'deposit', who),
    ),
    on(calls.containerLiability, () => ({ total_liability: deposit(held), customers: owed() })),
    on(calls.containerLosses, ({ period }) => {
      const losses = since(startOf(period)).filter(isLoss);
      return {
        totals: { quantity: quantity(losses), replacement_cost: costOf(losses) },
        entries: losses.map(shown),
      };
    }),
    on(calls.containerProfit, () => {
      const month = since(startOf('month'));
      const { collected, refunded } = depositsSince(startOf('month'));
      const forfeitures = cents(
        depositsIn(month, 'damaged', 'lost') + sum(month, one => one.kept ?? 0),
      );
      const write_offs = costOf(month);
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
