/*
 * Lists the shifts of the person at the till by date, with the number of sales, the total and its
 * split into cash and M-Pesa. A pill on the row gives the result of the till count in the tone
 * from looks.ts.
 */
import { join, money, plural, RecordList, useLoad } from '../../kit';
import { dailyMyShifts } from './calls';
import { varianceTone } from './looks';

/** The earlier days of the person at the till, and what the till count found on each. */
export function MyShiftsScreen() {
  // The date is the row's key, so two shifts of one date would clash. A variance of 250 reads
  // "+250", -250 brings its own sign, and 0 reads "OK". A day without a count gets no pill, which
  // keeps it apart from an exact one.
  const shifts = useLoad(dailyMyShifts);
  return (
    <RecordList
      title="My Shifts"
      load={shifts}
      rows={answer => answer.shifts}
      empty="No shift history yet"
      row={({ count_result: count, ...shift }) => ({
        key: shift.date,
        title: shift.date,
        lines: [
          join(plural(shift.sales_count, 'sale'), money(shift.total)),
          join(`Cash: ${money(shift.cash)}`, `M-Pesa: ${money(shift.mpesa)}`),
        ],
        pill: count
          ? {
              text: count.variance ? `${count.variance > 0 ? '+' : ''}${count.variance}` : 'OK',
              ink: varianceTone(count.variance),
            }
          : undefined,
      })}
    />
  );
}
