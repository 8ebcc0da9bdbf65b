/*
 * Records sales, closes the day and reports its money from the shared records. Sales and closes go
 * through records.sell and records.close, under the id or name of whoever is asking; the other
 * answers only read.
 */
import { formatDay } from '../../src/kit/format';
import * as calls from '../../src/verticals/butchery/calls';
import { cents, day, on, totalOf } from '../practice';
import { isOn, newest, type Records } from './records';

/** What is sold, and the money of the day. */
export function counter(records: Records) {
  const { staff, sales, closes, totalsOf, saleLine } = records;
  // A sale keeps the id of its seller, who may no longer be on the staff, so a missing person gets
  // a general name.
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Former staff';

  return [
    on(calls.butcherySaleRecord, (entry, who) => ({
      amount: records.sell({ ...entry, by: who.id }),
    })),
    on(calls.butcheryToday, () => {
      const today = newest(sales.filter(isOn(day())));
      return {
        ...totalsOf(day()),
        sale_count: today.length,
        sales: today.map(sale => ({ ...saleLine(sale), butcher: nameOf(sale.by) })),
      };
    }),
    on(calls.butcheryDay, ({ day: asked = day() }) => ({
      ...totalsOf(asked),
      date: formatDay(asked),
    })),
    on(calls.butcheryCloseDay, ({ cash_counted, mpesa_confirmed }, who) => ({
      variance: records.close(day(), cents(cash_counted + mpesa_confirmed), who.name),
    })),
    on(calls.butcheryVariance, () => {
      // The seven latest entries, last one first; the variance above them adds up these alone.
      const days = closes.slice(-7).reverse();
      return {
        variance: totalOf(days, one => one.variance),
        days: days.map(({ day, ...close }) => ({ ...close, date: formatDay(day) })),
      };
    }),
  ];
}
