/*
 * Fills empty butchery books with a month of trade by replaying it day by day, oldest first,
 * through the same receive, sell, repay and close methods that the records offer. The order within
 * a day matters: carcasses come in before the sales that are cut from them, repayments read the
 * balance after the day's sales, and the close counts both. Weights and gaps are worked out from
 * the day's number, so a replay gives the same amounts.
 */
import type { Payment } from '../../src/verticals/butchery/calls';
import { at, byId, byName, day } from '../practice';
import { grams, type Records, sumKg } from './records';

/** One lasts for so many days. */
const BOUGHT = [
  { animal: 'Beef', lasts: 5, cost_per_kg: 470, source: 'Kiamaiko Slaughterhouse' },
  { animal: 'Goat', lasts: 4, cost_per_kg: 640, source: 'Isiolo Livestock' },
  { animal: 'Mutton', lasts: 6, cost_per_kg: 620, source: 'Isiolo Livestock' },
];

/** What is sold every day, and to whom on credit every so many days. */
const SALES: {
  cut: string;
  kg: number;
  time: string;
  payment?: Payment;
  customer?: string;
  every?: number;
}[] = [
  { cut: 'Beef on bone', kg: 6.5, time: '08:20', payment: 'cash' },
  { cut: 'Steak', kg: 3.25, time: '09:45', payment: 'mpesa' },
  { cut: 'Goat on bone', kg: 2.6, time: '10:30', payment: 'mpesa' },
  { cut: 'Mince', kg: 2.4, time: '12:10', payment: 'cash' },
  { cut: 'Liver', kg: 1.2, time: '13:05', payment: 'cash' },
  { cut: 'Mutton on bone', kg: 2.6, time: '15:40', payment: 'cash' },
  { cut: 'Beef on bone', kg: 8.75, time: '17:30', payment: 'mpesa' },
  { cut: 'Goat ribs', kg: 1.2, time: '18:15', payment: 'cash' },
  { cut: 'Beef on bone', kg: 9, time: '07:15', customer: 'Samuel Kiprop', every: 3 },
  { cut: 'Goat on bone', kg: 2.5, time: '07:40', customer: 'Halima Abdi', every: 4 },
  { cut: 'Beef ribs', kg: 7, time: '07:50', customer: 'Sister Agnes', every: 7 },
  { cut: 'Mince', kg: 2, time: '16:10', customer: 'Joseph Kariuki', every: 5 },
];

/** They paid all that they owed so many days ago. */
const PAID: Record<string, number[]> = {
  'Samuel Kiprop': [21, 7],
  'Halima Abdi': [24, 16, 8],
  'Sister Agnes': [15],
  'Joseph Kariuki': [19, 3],
};

/** How far the drawer was off, day after day. */
const OFF = [0, -50, 0, 20, 0, 0, -120.5, 0, 10];

/** On the first of them every kind is bought. */
const DAYS = 32;

/** The days since the shop opened, each with what was bought, sold, paid and counted. */
export function writeHistory(records: Records) {
  const { staff, animals, cuts, customers } = records;
  const [owner, seller] = staff.map(({ name }) => name);
  // The remainder every - 1 picks the days: with every 3 the buyer comes 32, 29 and so on down to
  // 2 days ago, but not today, as 0 % 3 is 0. Weights shift by up to 0.3 kg: today's first order
  // is 6.5 - 0.3 = 6.2 kg. Sellers are counted from 1, so staff ids have to run from 1 without
  // gaps.
  const ordersOn = (ago: number) =>
    SALES.filter(({ every = 1 }) => ago % every === every - 1).map(
      ({ cut, kg, time, payment = 'credit', customer }, i) => ({
        cut_id: byName(cuts, cut).id,
        weight_kg: grams(kg + (((ago * 7 + i * 3) % 5) - 2) * 0.15),
        payment,
        customer_id: customer ? byName(customers, customer).id : undefined,
        by: 1 + ((ago + i) % staff.length),
        time,
      }),
    );
  for (let ago = DAYS; ago >= 0; ago--) {
    BOUGHT.forEach(({ animal, lasts, cost_per_kg, source }, i) => {
      // Beef lasts 5 days and 32 % 5 is 2, so it comes 32, 27 and so on down to 2 days ago.
      if (ago % lasts !== DAYS % lasts) return;
      const id = byName(animals, animal).id;
      const orders = [...Array(lasts).keys()]
        .flatMap(days => ordersOn(Math.abs(ago - days)))
        .filter(({ cut_id }) => byId(cuts, cut_id).animal_type_id === id);
      // The rest is bones and trimmings.
      const share = 0.84 + ((ago + i) % 4) * 0.02;
      // Rounded up to 100 g: orders of 80 kg at a share of 0.84 need 95.238 kg, so 95.3 is bought.
      // What remains is below a fifth, so the next delivery finishes this carcass.
      const weight_kg = Math.ceil((sumKg(orders, one => one.weight_kg) / share) * 10) / 10;
      const carcass = { animal_type_id: id, weight_kg, cost_per_kg, source };
      records.receive(carcass, owner, at(ago, '06:30'));
    });
    for (const { time, ...order } of ordersOn(ago)) records.sell(order, at(ago, time));
    customers.forEach(({ id, name }, i) => {
      const amount = records.balanceOf(id);
      if (!PAID[name]?.includes(ago) || amount <= 0) return;
      const method = i % 2 ? 'cash' : 'mpesa';
      const reference = method === 'mpesa' ? `TA${ago}K7QX${i}P` : '';
      records.repay({ customer_id: id, amount, method, reference }, at(ago, '17:00'));
    });
    // Today is not closed yet. The close comes after the repayments because its totals include
    // them.
    if (ago) {
      const { cash, mpesa } = records.totalsOf(day(ago));
      const counted = cash + mpesa + (OFF[ago % OFF.length] ?? 0);
      records.close(day(ago), counted, seller, at(ago, '20:05'));
    }
  }
}
