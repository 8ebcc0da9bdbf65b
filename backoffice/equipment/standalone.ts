/*
 * Answers the yard app's dashboard and profit screens from the shared records and changes nothing
 * in them. Counts are taken afresh from the hires on each call, while the money totals come from
 * the statement in the records, cut off at the start of the month or of the chosen period.
 */
import * as calls from '../../src/verticals/equipment/standalone/calls';
import { byId, cents, day, on, startOf, sum, totalOf } from '../practice';
import { daysLate, isOut, type Records } from './records';

/** What only the yard's own app asks; all else it reads from the host shell's answers. */
export function standalone(records: Records) {
  const { items, hires, heldOf, statement } = records;

  return [
    on(calls.readDashboard, () => {
      // Counts hires, not units. One due back today is in returning_today but not in overdue,
      // because its daysLate is still 0.
      const out = hires.filter(isOut);
      return {
        out: out.length,
        returning_today: out.filter(hire => hire.return_date === day()).length,
        overdue: out.filter(daysLate).length,
        deposits_held: totalOf(hires, heldOf),
        revenue_mtd: statement(startOf('month')).revenue,
        unsettled: hires.filter(hire => hire.returned && !hire.settled).length,
      };
    }),
    on(
      calls.readProfit,
      ({ period }) => {
        const from = startOf(period);
        const { paid, revenue, costs, net } = statement(from);
        // The day of settling decides the period, not the day the goods left.
        const settled = hires.filter(hire => hire.settled && hire.settled >= from);
        const of = (item_id: number) =>
          cents(
            sum(paid, one => (byId(hires, one.hire_id).item_id === item_id ? one.amount : 0)) +
              sum(settled, hire => (hire.item_id === item_id ? hire.kept : 0)),
          );
        // Items that earned nothing are left out of by_item.
        return {
          revenue,
          expenses: costs,
          gross_profit: revenue,
          net_profit: net,
          by_item: items
            .map(({ id, name }) => ({ name, revenue: of(id) }))
            .filter(item => item.revenue),
        };
      },
      'period',
    ),
  ];
}
