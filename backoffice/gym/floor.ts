import { addDays, parseDay, today } from '../../src/kit/format';
import * as calls from '../../src/verticals/gym/floor/calls';
import { byId, cents, day, during, now, on, refuse, startOf, sum, totalOf } from '../practice';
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

    on(calls.gymEquipmentFixed, ({ equipment_id }) => {
      const one = byId(equipment, equipment_id, 'equipment');
      Object.assign(one, { status: 'operational', last_serviced: today() });
      return {};
    }),

    on(calls.gymRetailProducts, () => ({
      products: products.map(({ cost, ...product }) => product),
    })),
    on(calls.gymRetailSell, ({ product_id, quantity, payment_method: method }) => {
      const product = byId(products, product_id, 'product');
      if (!(quantity > 0)) refuse('Sell at least 1');
      if (quantity > product.stock) refuse(`Only ${product.stock} of ${product.name} left`);
      product.stock -= quantity;
      goods.push({ at: now(), cost: cents(product.cost * quantity) });
      records.receive({
        who: `${quantity} × ${product.name}`,
        what: 'Shop',
        method,
        parts: [[method, cents(product.price * quantity)]],
      });
      return {};
    }),

    on(calls.gymRetailRestock, ({ product_id, quantity }) => {
      if (!(quantity > 0)) refuse('Enter how many came');
      byId(products, product_id, 'product').stock += quantity;
      return {};
    }),

    on(calls.gymEmptyRoom, () => {
      const { opening_time, closing_time } = records.hours;
      const [open = 5, close = 21] = [opening_time, closing_time].map(time =>
        Number.parseInt(time, 10),
      );
      const hours = Array.from({ length: Math.max(1, close - open) }, (_, i) => open + i);
      const costs = during(expenses, day(29)).filter(({ category }) => RUNNING.includes(category));
      const cost_per_hour = Math.round(totalOf(costs) / (30 * hours.length));

      const slots = hours.map(hour => {
        let [checkins, empty, past] = [0, 0, 0];
        for (let date = startOf('week'); date <= today(); date = addDays(date, 1)) {
          const start = parseDay(date).setHours(hour);
          if (start + 3_600_000 > Date.now()) continue;
          const came = visits.filter(({ at }) => {
            const moment = new Date(at).getTime();
            return moment >= start && moment < start + 3_600_000;
          }).length;
          past += 1;
          checkins += came;
          empty += came ? 0 : 1;
        }
        return { hour: `${String(hour).padStart(2, '0')}:00`, checkins, empty, past };
      });
      const quiet_hours_this_week = sum(slots, ({ empty }) => empty);
      return {
        quiet_hours_this_week,
        quiet_cost_this_week: quiet_hours_this_week * cost_per_hour,
        cost_per_hour,
        slots: slots.map(({ hour, checkins, empty, past }) => ({
          hour,
          checkins,
          quiet: empty * 2 > past,
        })),
      };
    }),
  ];
}
