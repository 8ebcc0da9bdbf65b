/*
 * Runs the gym floor: equipment, the small shop and a report on what empty hours cost. Products
 * and equipment are held inside the function and changed in place by sales and faults, while
 * expenses, visits and money come from or go to the shared records. A sale touches three places:
 * the stock here, the goods at cost and the income at selling price.
 */
import { daysBetween, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/gym/floor/calls';
import { byId, cents, day, during, now, on, refuse, startOf, totalOf } from '../practice';
import { RUNNING } from './history';
import type { Records } from './records';

export function floor(records: Records) {
  const { goods, expenses, visits } = records;
  const products = [
    { id: 1, name: 'Water 500 ml', price: 60, cost: 35, stock: 48, low_stock_threshold: 12 },
    { id: 2, name: 'Protein bar', price: 250, cost: 170, stock: 4, low_stock_threshold: 5 },
    { id: 3, name: 'Towel', price: 650, cost: 400, stock: 9 },
    { id: 4, name: 'Skipping rope', price: 500, cost: 280, stock: 0 },
  ];
  // The days in ago become the date of the last service; the bench press has none and gets an
  // empty text.
  const equipment = [
    { id: 1, name: 'Treadmill 1', location: 'Window', status: 'operational', ago: 11 },
    { id: 2, name: 'Treadmill 2', location: 'Window', status: 'maintenance', ago: 95 },
    { id: 3, name: 'Rowing machine', location: 'Back wall', status: 'operational', ago: 40 },
    { id: 4, name: 'Cable tower', location: 'Weights', status: 'out_of_service', ago: 130 },
    { id: 5, name: 'Bench press', location: 'Weights', status: 'operational' },
  ].map(({ ago, ...one }) => ({ ...one, last_serviced: ago === undefined ? '' : day(ago) }));

  return [
    on(calls.gymEquipment, () => ({ equipment })),
    on(
      calls.gymEquipmentFault,
      ({ equipment_id }) => {
        byId(equipment, equipment_id, 'equipment').status = 'out_of_service';
        return {};
      },
      'description',
    ),

    on(calls.gymRetailProducts, () => ({ products })),
    on(calls.gymRetailSell, ({ product_id, quantity, payment_method }) => {
      const product = byId(products, product_id, 'product');
      // Written as not greater than 0 so that NaN is refused too. Both checks come before the
      // stock changes, so a refused sale leaves nothing half done.
      if (!(quantity > 0)) refuse('Sell at least 1');
      if (quantity > product.stock) refuse(`Only ${product.stock} of ${product.name} left`);
      product.stock -= quantity;
      // Two bottles of water put 70 in goods and 120 in income.
      goods.push({ at: now(), amount: cents(product.cost * quantity) });
      records.receive({
        who: `${quantity} × ${product.name}`,
        what: 'Shop',
        payment_method,
        amount: cents(product.price * quantity),
      });
      return {};
    }),

    on(calls.gymEmptyRoom, () => {
      const { opening_time, closing_time } = records.hours;
      const [open = 5, close = 21] = [opening_time, closing_time].map(time =>
        Number.parseInt(time, 10),
      );
      // The closing hour is left out: 5 to 21 gives 16 entries. The minimum of 1 prevents a
      // division by zero below when both times are the same.
      const hours = Array.from({ length: Math.max(1, close - open) }, (_, i) => open + i);
      const costs = during(expenses, day(29)).filter(({ category }) => RUNNING.includes(category));
      // Day 29 back to today makes the 30 days. Running costs of 63200 over 16 hours a day are
      // 63200 / 480 = 131.67, rounded to 132.
      const cost_per_hour = Math.round(totalOf(costs) / (30 * hours.length));

      // An hour is quiet when nobody has come in it this week.
      const came = during(visits, one => one.at, startOf('week'));
      const slots = hours.map(hour => {
        const checkins = came.filter(({ at }) => new Date(at).getHours() === hour).length;
        return { hour: `${String(hour).padStart(2, '0')}:00`, checkins, quiet: !checkins };
      });
      // A quiet slot counts once for each day of the week so far, today included: 4 quiet slots on
      // the third day make 12 hours.
      const quiet_hours_this_week =
        slots.filter(({ quiet }) => quiet).length * (daysBetween(startOf('week'), today()) + 1);
      return {
        quiet_hours_this_week,
        quiet_cost_this_week: quiet_hours_this_week * cost_per_hour,
        cost_per_hour,
        slots,
      };
    }),
  ];
}
