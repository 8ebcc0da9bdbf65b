import type { Person } from '../../src/core/staff';
import { dayOf, formatDay, formatTime, money } from '../../src/kit/format';
import {
  type Animal,
  type CustomerEntry,
  type CutEntry,
  type ExpenseEntry,
  PAYMENTS,
  type Payment,
  type RuleEntry,
} from '../../src/verticals/butchery/calls';
import { at, byId, cents, day, nextId, refuse, sum } from '../practice';

/** The butchery's books: every figure on its screens follows from these tables. */

type Stored<T> = Omit<T, 'id'> & { id: number };

interface Carcass {
  id: number;
  animal_type_id: number;
  weight_kg: number;
  cost_per_kg: number;
  source: string;
  at: string;
  finished_at?: string;
}

interface Sale {
  id: number;
  cut_id: number;
  weight_kg: number;
  amount: number;
  payment: Payment;
  customer_id?: number;
  at: string;
  by: number;
  /** By the rule of that moment: what is earned stays, whatever the rules become. */
  commission: number;
  /** The carcasses that it was cut from. */
  from: { carcass: Carcass; kg: number }[];
}

interface Repayment {
  id: number;
  customer_id: number;
  amount: number;
  method: 'cash' | 'mpesa';
  reference: string;
  at: string;
}

const ANIMALS = ['Beef', 'Goat', 'Mutton', 'Camel'];

const CUTS = [
  { name: 'Beef on bone', animal: 'Beef', price_per_kg: 650 },
  { name: 'Steak', animal: 'Beef', price_per_kg: 800 },
  { name: 'Mince', animal: 'Beef', price_per_kg: 750 },
  { name: 'Beef ribs', animal: 'Beef', price_per_kg: 680 },
  { name: 'Liver', animal: 'Beef', price_per_kg: 700 },
  { name: 'Goat on bone', animal: 'Goat', price_per_kg: 900 },
  { name: 'Goat ribs', animal: 'Goat', price_per_kg: 950 },
  { name: 'Mutton on bone', animal: 'Mutton', price_per_kg: 880 },
];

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
  payment: Payment;
  customer_id?: number;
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
  { cut: 'Beef on bone', kg: 9, time: '07:15', payment: 'credit', customer_id: 1, every: 3 },
  { cut: 'Goat on bone', kg: 2.5, time: '07:40', payment: 'credit', customer_id: 2, every: 4 },
  { cut: 'Beef ribs', kg: 7, time: '07:50', payment: 'credit', customer_id: 3, every: 7 },
  { cut: 'Mince', kg: 2, time: '16:10', payment: 'credit', customer_id: 4, every: 5 },
];

/** They paid all that they owed so many days ago. */
const CUSTOMERS: (Omit<CustomerEntry, 'id' | 'phone'> & { phone?: string; paid: number[] })[] = [
  { name: 'Samuel Kiprop', business_name: 'Kwetu Hotel', customer_type: 'hotel', paid: [21, 7] },
  {
    name: 'Halima Abdi',
    business_name: 'Highway Grill',
    customer_type: 'restaurant',
    paid: [24, 16, 8],
  },
  {
    name: 'Sister Agnes',
    business_name: "St. Mary's School",
    customer_type: 'institution',
    paid: [15],
  },
  { name: 'Joseph Kariuki', phone: '', business_name: '', customer_type: 'walk_in', paid: [19, 3] },
  { name: 'Grace Wambui', business_name: 'Baraka Kiosk', customer_type: 'kiosk', paid: [] },
];

const EXPENSES: (Pick<ExpenseEntry, 'description' | 'category' | 'amount'> & { ago: number })[] = [
  { description: 'Boda from the slaughterhouse', category: 'transport', amount: 450, ago: 0 },
  { description: 'Wrapping paper', category: 'supplies', amount: 620.5, ago: 2 },
  { description: 'Casual, one week', category: 'wages', amount: 3500, ago: 5 },
  { description: 'Electricity, cold room', category: 'utilities', amount: 2800, ago: 9 },
  { description: 'Casual, one week', category: 'wages', amount: 3500, ago: 12 },
  { description: 'Knives sharpened', category: 'other', amount: 300, ago: 14 },
  { description: 'Shop rent', category: 'rent', amount: 15000, ago: 18 },
  { description: 'Water', category: 'utilities', amount: 750, ago: 21 },
  { description: 'Pickup from Isiolo', category: 'transport', amount: 2400, ago: 26 },
];

/** How far the drawer was off, day after day. */
const OFF = [0, -50, 0, 20, 0, 0, -120.5, 0, 10];

/** On the first of them every kind is bought. */
const DAYS = 32;

/** To the gram. */
export const grams = (kg: number) => Math.round(kg * 1000) / 1000;
export const sumKg = <T>(list: readonly T[], kg: (item: T) => number) => grams(sum(list, kg));

export const totalOf = (list: readonly { amount: number }[]) => cents(sum(list, one => one.amount));

export const isOn = (date: string) => (record: { at: string }) =>
  dayOf(new Date(record.at)) === date;
export const isSince = (first: string) => (record: { at: string }) =>
  dayOf(new Date(record.at)) >= first;

const animalId = (name: string) => ANIMALS.indexOf(name) + 1;

export function openRecords(staff: Person[]) {
  const animals: (Animal & { active: boolean })[] = ANIMALS.map((name, i) => ({
    id: i + 1,
    name,
    active: name !== 'Camel',
  }));
  const cuts: Stored<CutEntry>[] = CUTS.map(({ animal, ...cut }, i) => ({
    ...cut,
    id: i + 1,
    animal_type_id: animalId(animal),
    active: true,
  }));
  const customers: Stored<CustomerEntry>[] = CUSTOMERS.map(({ paid, ...customer }, i) => ({
    phone: `0722 000 ${601 + i}`,
    ...customer,
    id: i + 1,
  }));
  const rules: Stored<RuleEntry>[] = [
    { id: 1, rate: 2.5, type: 'percent', cut_id: 0, animal_type_id: 0 },
    { id: 2, rate: 20, type: 'flat', cut_id: 0, animal_type_id: animalId('Goat') },
    { id: 3, rate: 4, type: 'percent', cut_id: 2, animal_type_id: 0 },
  ];
  const carcasses: Carcass[] = [];
  const sales: Sale[] = [];
  const repayments: Repayment[] = [];
  const expenses = EXPENSES.map(({ ago, ...spent }, i) => ({
    ...spent,
    id: i + 1,
    at: at(ago, '11:00'),
  }));
  const closes: { day: string; expected: number; variance: number }[] = [];
  const audit: { at: string; user: string; model: string; action: string }[] = [];

  const log = (user: string, model: string, action: string, at = new Date().toISOString()) =>
    audit.push({ at, user, model, action });

  /** A number is never given twice, also when its record was taken back. */
  let lastId = 0;
  const repay = (entry: Omit<Repayment, 'id'>) => repayments.push({ ...entry, id: ++lastId });

  const soldOf = (carcass: Carcass) =>
    sumKg(
      sales.flatMap(sale => sale.from.filter(part => part.carcass === carcass)),
      part => part.kg,
    );
  const leftOf = (carcass: Carcass) =>
    carcass.finished_at ? 0 : grams(carcass.weight_kg - soldOf(carcass));
  const stockOf = (animal: number) =>
    carcasses.filter(one => one.animal_type_id === animal && leftOf(one) > 0);

  const receive = (entry: Omit<Carcass, 'id' | 'at'>, user = '', at = new Date().toISOString()) => {
    carcasses.push({ ...entry, id: nextId(carcasses), at });
    log(user, 'Carcass', `Received ${entry.weight_kg}kg from ${entry.source || 'unknown'}`, at);
    return cents(entry.weight_kg * entry.cost_per_kg);
  };

  /** A rule for the cut goes before one for the animal, and that before one for all. */
  const commissionOn = (
    { id, animal_type_id }: (typeof cuts)[number],
    kg: number,
    amount: number,
  ) => {
    const rule =
      rules.find(one => one.cut_id === id) ??
      rules.find(one => !one.cut_id && one.animal_type_id === animal_type_id) ??
      rules.find(one => !one.cut_id && !one.animal_type_id);
    if (!rule) return 0;
    return cents(rule.type === 'flat' ? rule.rate * kg : (rule.rate / 100) * amount);
  };

  /** The oldest carcass is sold first. */
  const sell = (
    { cut_id, weight_kg, ...entry }: Omit<Sale, 'id' | 'amount' | 'commission' | 'from' | 'at'>,
    at = new Date().toISOString(),
  ) => {
    const cut = byId(cuts, cut_id, 'cut');
    const stock = stockOf(cut.animal_type_id);
    const inStock = sumKg(stock, leftOf);
    if (weight_kg > inStock)
      refuse(
        `Only ${inStock}kg of ${byId(animals, cut.animal_type_id).name} is left. Receive the next carcass first.`,
      );
    let open = weight_kg;
    const from = stock.flatMap(carcass => {
      const kg = Math.min(open, leftOf(carcass));
      open = grams(open - kg);
      return kg > 0 ? [{ carcass, kg }] : [];
    });
    const amount = cents(weight_kg * cut.price_per_kg);
    const commission = commissionOn(cut, weight_kg, amount);
    const sale = { ...entry, id: ++lastId, cut_id, weight_kg, amount, commission, at, from };
    sales.push(sale);
    return sale;
  };

  const balanceOf = (id: number) =>
    cents(
      totalOf(sales.filter(sale => sale.customer_id === id)) -
        totalOf(repayments.filter(one => one.customer_id === id)),
    );

  const totalsOf = (date: string) => {
    const sold = sales.filter(isOn(date));
    const paid = repayments.filter(isOn(date));
    const came = (payment: Payment) =>
      totalOf([
        ...sold.filter(sale => sale.payment === payment),
        ...paid.filter(one => one.method === payment),
      ]);
    return {
      total_revenue: totalOf(sold),
      total_kg: sumKg(sold, sale => sale.weight_kg),
      cash: came('cash'),
      mpesa: came('mpesa'),
      credit: came('credit'),
      debts_paid: totalOf(paid),
    };
  };

  const close = (date: string, counted: number, user = '', at = new Date().toISOString()) => {
    const { cash, mpesa } = totalsOf(date);
    const expected = cents(cash + mpesa);
    const variance = cents(counted - expected);
    const old = closes.findIndex(one => one.day === date);
    if (old >= 0) closes.splice(old, 1);
    closes.push({ day: date, expected, variance });
    log(user, 'Day', `Closed with a variance of ${money(variance)}`, at);
    return variance;
  };

  const settings = {
    business_name: 'Baraka Butchery',
    location: 'Ngong Road, Nairobi',
    mpesa_till: '522 900',
    currency_symbol: 'KSh',
  };

  const records = {
    animals,
    cuts,
    customers,
    rules,
    carcasses,
    sales,
    repayments,
    expenses,
    closes,
    audit,
    settings,
    log,
    soldOf,
    leftOf,
    stockOf,
    receive,
    sell,
    repay,
    balanceOf,
    totalsOf,
    close,
    paymentLabel: (payment: Payment) =>
      PAYMENTS.find(({ value }) => value === payment)?.label ?? payment,
    moment: (when: string) => `${formatDay(when)} ${formatTime(when)}`,
  };
  writeHistory(records, staff);
  return records;
}

type Records = ReturnType<typeof openRecords>;

/** The days since the shop opened, each with what was bought, sold, paid and counted. */
function writeHistory(records: Records, staff: Person[]) {
  const { cuts, stockOf, receive, sell, balanceOf, repay, totalsOf, close } = records;
  const [owner, seller] = staff.map(({ name }) => name);
  const ordersOn = (ago: number) =>
    SALES.filter(({ every = 1 }) => ago % every === every - 1).map(
      ({ cut, kg, time, payment, customer_id }, i) => ({
        cut_id: CUTS.findIndex(({ name }) => name === cut) + 1,
        weight_kg: grams(kg + (((ago * 7 + i * 3) % 5) - 2) * 0.15),
        payment,
        customer_id,
        by: 1 + ((ago + i) % staff.length),
        time,
      }),
    );
  for (let ago = DAYS; ago >= 0; ago--) {
    BOUGHT.forEach(({ animal, lasts, cost_per_kg, source }, i) => {
      if (ago % lasts !== DAYS % lasts) return;
      const id = animalId(animal);
      for (const one of stockOf(id)) one.finished_at = at(ago, '06:10');
      const orders = [...Array(lasts).keys()]
        .flatMap(days => ordersOn(Math.abs(ago - days)))
        .filter(({ cut_id }) => byId(cuts, cut_id).animal_type_id === id);
      // The rest is bones and trimmings.
      const share = 0.84 + ((ago + i) % 4) * 0.02;
      const weight_kg = Math.ceil((sumKg(orders, one => one.weight_kg) / share) * 10) / 10;
      receive({ animal_type_id: id, weight_kg, cost_per_kg, source }, owner, at(ago, '06:30'));
    });
    for (const { time, ...order } of ordersOn(ago)) sell(order, at(ago, time));
    CUSTOMERS.forEach(({ paid }, i) => {
      const amount = balanceOf(i + 1);
      if (!paid.includes(ago) || amount <= 0) return;
      const method = i % 2 ? 'cash' : 'mpesa';
      const reference = method === 'mpesa' ? `TA${ago}K7QX${i}P` : '';
      repay({ customer_id: i + 1, amount, method, reference, at: at(ago, '17:00') });
    });
    if (ago) {
      const { cash, mpesa } = totalsOf(day(ago));
      close(day(ago), cash + mpesa + (OFF[ago % OFF.length] ?? 0), seller, at(ago, '20:05'));
    }
  }
}
