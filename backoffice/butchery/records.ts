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

/** Name, animal, price of a kilo. */
const CUTS: [string, string, number][] = [
  ['Beef on bone', 'Beef', 650],
  ['Steak', 'Beef', 800],
  ['Mince', 'Beef', 750],
  ['Beef ribs', 'Beef', 680],
  ['Liver', 'Beef', 700],
  ['Goat on bone', 'Goat', 900],
  ['Goat ribs', 'Goat', 950],
  ['Mutton on bone', 'Mutton', 880],
];

/** Animal, for how many days one lasts, price of a kilo, supplier. */
const BOUGHT: [string, number, number, string][] = [
  ['Beef', 5, 470, 'Kiamaiko Slaughterhouse'],
  ['Goat', 4, 640, 'Isiolo Livestock'],
  ['Mutton', 6, 620, 'Isiolo Livestock'],
];

/** Cut, kilos, hour, payment, who buys on credit, on every so-manieth day. */
const SALES: [string, number, string, Payment, number?, number?][] = [
  ['Beef on bone', 6.5, '08:20', 'cash'],
  ['Steak', 3.25, '09:45', 'mpesa'],
  ['Goat on bone', 2.6, '10:30', 'mpesa'],
  ['Mince', 2.4, '12:10', 'cash'],
  ['Liver', 1.2, '13:05', 'cash'],
  ['Mutton on bone', 2.6, '15:40', 'cash'],
  ['Beef on bone', 8.75, '17:30', 'mpesa'],
  ['Goat ribs', 1.2, '18:15', 'cash'],
  ['Beef on bone', 9, '07:15', 'credit', 1, 3],
  ['Goat on bone', 2.5, '07:40', 'credit', 2, 4],
  ['Beef ribs', 7, '07:50', 'credit', 3, 7],
  ['Mince', 2, '16:10', 'credit', 4, 5],
];

/** Name, phone, business, type, and the days ago on which all was paid. */
const CUSTOMERS: [string, string, string, CustomerEntry['customer_type'], number[]][] = [
  ['Samuel Kiprop', '0722 000 601', 'Kwetu Hotel', 'hotel', [21, 7]],
  ['Halima Abdi', '0722 000 602', 'Highway Grill', 'restaurant', [24, 16, 8]],
  ['Sister Agnes', '0722 000 603', "St. Mary's School", 'institution', [15]],
  ['Joseph Kariuki', '', '', 'walk_in', [19, 3]],
  ['Grace Wambui', '0722 000 605', 'Baraka Kiosk', 'kiosk', []],
];

/** What for, category, amount, days ago. */
const EXPENSES: [string, ExpenseEntry['category'], number, number][] = [
  ['Boda from the slaughterhouse', 'transport', 450, 0],
  ['Wrapping paper', 'supplies', 620.5, 2],
  ['Casual, one week', 'wages', 3500, 5],
  ['Electricity, cold room', 'utilities', 2800, 9],
  ['Casual, one week', 'wages', 3500, 12],
  ['Knives sharpened', 'other', 300, 14],
  ['Shop rent', 'rent', 15000, 18],
  ['Water', 'utilities', 750, 21],
  ['Pickup from Isiolo', 'transport', 2400, 26],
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

export function openRecords(staff: Person[]) {
  const animals: (Animal & { active: boolean })[] = ANIMALS.map((name, i) => ({
    id: i + 1,
    name,
    active: name !== 'Camel',
  }));
  const animalId = (name: string) => ANIMALS.indexOf(name) + 1;
  const cuts: Stored<CutEntry>[] = CUTS.map(([name, animal, price_per_kg], i) => ({
    id: i + 1,
    name,
    animal_type_id: animalId(animal),
    price_per_kg,
    active: true,
  }));
  const customers: Stored<CustomerEntry>[] = CUSTOMERS.map(
    ([name, phone, business_name, customer_type], i) => ({
      id: i + 1,
      name,
      phone,
      business_name,
      customer_type,
    }),
  );
  const rules: Stored<RuleEntry>[] = [
    { id: 1, rate: 2.5, type: 'percent', cut_id: 0, animal_type_id: 0 },
    { id: 2, rate: 20, type: 'flat', cut_id: 0, animal_type_id: animalId('Goat') },
    { id: 3, rate: 4, type: 'percent', cut_id: 2, animal_type_id: 0 },
  ];
  const carcasses: Carcass[] = [];
  const sales: Sale[] = [];
  const repayments: Repayment[] = [];
  const expenses = EXPENSES.map(([description, category, amount, ago], i) => ({
    id: i + 1,
    description,
    category,
    amount,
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

  const [owner, seller] = staff.map(({ name }) => name);
  const ordersOn = (ago: number) =>
    SALES.filter(([, , , , , every = 1]) => ago % every === every - 1).map(
      ([cut, kg, time, payment, customer_id], i) => ({
        cut_id: CUTS.findIndex(([name]) => name === cut) + 1,
        weight_kg: grams(kg + (((ago * 7 + i * 3) % 5) - 2) * 0.15),
        payment,
        customer_id,
        by: 1 + ((ago + i) % staff.length),
        time,
      }),
    );
  for (let ago = DAYS; ago >= 0; ago--) {
    BOUGHT.forEach(([animal, lasts, cost_per_kg, source], i) => {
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
    CUSTOMERS.forEach(([, , , , days], i) => {
      const amount = balanceOf(i + 1);
      if (!days.includes(ago) || amount <= 0) return;
      const method = i % 2 ? 'cash' : 'mpesa';
      const reference = method === 'mpesa' ? `TA${ago}K7QX${i}P` : '';
      repay({ customer_id: i + 1, amount, method, reference, at: at(ago, '17:00') });
    });
    if (ago) {
      const { cash, mpesa } = totalsOf(day(ago));
      close(day(ago), cash + mpesa + (OFF[ago % OFF.length] ?? 0), seller, at(ago, '20:05'));
    }
  }

  const settings = {
    business_name: 'Baraka Butchery',
    location: 'Ngong Road, Nairobi',
    mpesa_till: '522 900',
    currency_symbol: 'KSh',
  };

  return {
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
}
